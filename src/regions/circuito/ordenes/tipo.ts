import { fichaDe, type TipoPieza } from '../../../datos/piezas-circuito';
import { EsquemaCircuito } from '../../../math/circuito/solucion';
import type { TarjetaPieza } from '../../../math/circuito/tarjeta-pieza';
import { pide } from '../../../torv';
import { avisa } from '../avisa';
import { leeOmega } from '../omega';
import { nombrePieza } from '../pinta/nombres';
import type { CircuitoRegion } from '../region';
import { lectorDe } from './deslizador';

type Cambio = ReturnType<(typeof TarjetaPieza)['cambiaTipo']>;

const nombre = (t: TipoPieza): string => fichaDe(t).nombre.toLowerCase();

/** Makes another part of one, in its place and with what of its value still holds. */
export async function cambiaTipoPieza(r: CircuitoRegion, id: string, nuevo: TipoPieza): Promise<Cambio | null> {
  const { cambiaTipo } = await pide('TarjetaPieza');
  const { modelo, doc } = r;
  const p = modelo.piezas.find((x) => x.id === id);
  if (!p) return null;
  const { w } = modelo.analisis.modo === 'ca' ? leeOmega(modelo, doc.graph.scopeFor(r.id), doc.graph) : { w: null };
  const cambio = cambiaTipo(p, nuevo, { lee: lectorDe(r), papel: EsquemaCircuito.papel, w, modelo });
  if (cambio.error !== undefined) {
    avisa(cambio.error, 'warn', 4000);
    return cambio;
  }
  const piezas = modelo.piezas.map((x) => (x.id === id ? cambio.pieza : x));
  r._guarda({ ...modelo, piezas }, `Cambiar ${nombre(p.tipo)} por ${nombre(nuevo)}`);
  const quien = p.rotulo ? nombrePieza(p) : 'La pieza';
  const nota = cambio.nota ? `: ${cambio.nota}` : '';
  avisa(`${quien} era ${nombre(p.tipo)} y ahora es ${nombre(nuevo)}${nota}. (Ctrl+Z lo devuelve.)`, 'ok', 5000);
  return cambio;
}
