import type { Region } from '../../../core/documento/tipos';
import { nombreUnico } from '../../../core/grafo/nombres';
import { isUnit } from '../../../core/unidades/registro';
import type { Pieza } from '../../../math/circuito/comun/tipos';
import { pide, TORV } from '../../../torv';
import { ponEncima } from '../../base/filas';
import { avisa } from '../avisa';
import { lectorEn } from '../lectura';
import { nombrePieza } from '../pinta/nombres';
import type { CircuitoRegion } from '../region';
import { cambiaPieza } from './ediciones';

const IDENTIFICADOR = /^[A-Za-z_\u00c0-\u024f\u0370-\u03ff][\w\u00c0-\u024f\u0370-\u03ff]*$/;

/** Reads a text where the circuit stands on its sheet. */
export const lectorDe = (r: CircuitoRegion): ((texto: string) => unknown) => {
  const { graph } = r.doc;
  const lee = lectorEn(graph.scopeFor(r.id), graph);
  return (texto) => lee(texto, {});
};

/** The part's own label when the sheet can use it. With a slider called L, «3 L» would no longer be litres. */
function propone({ rotulo }: Pieza, tomados: ReadonlySet<string>): string {
  const suyo = rotulo.replace(/[{}]/g, '');
  if (!IDENTIFICADOR.test(suyo)) return 'x';
  return tomados.has(nombreUnico(suyo)) || isUnit(suyo) ? `${suyo}_v` : suyo;
}

function revisa(n: string, tomados: ReadonlySet<string>): boolean {
  if (!n) return false;
  if (!IDENTIFICADOR.test(n)) {
    avisa(`El nombre «${n}» no vale para una variable: letras, cifras y _, sin empezar por cifra (por ejemplo R_1).`);
  } else if (tomados.has(nombreUnico(n))) {
    avisa(`La hoja ya tiene una variable «${n}»: elija otro nombre para el deslizador.`);
  } else return true;
  return false;
}

/** Makes a slider of a part's value, above the circuit: the part is then worth what it shows. */
export async function hazDeslizador(r: CircuitoRegion, id: string, nombre?: string): Promise<Region | null> {
  const { descompone, rangoDeslizador } = await pide('TarjetaPieza');
  const p = r.modelo.piezas.find((x) => x.id === id);
  if (!p) return null;
  const d = descompone(p.valor, p.tipo, lectorDe(r));
  if (!d.ok || d.forma !== 'simple') {
    const quien = p.rotulo ? nombrePieza(p) : 'esta pieza';
    avisa(
      `«Hacer deslizador» necesita un número con su unidad (por ejemplo 2.2 kΩ); ${quien} vale «${p.valor}».`,
      'warn',
      6000,
    );
    return null;
  }
  const tomados = new Set(r.doc.graph.definitions().map((x) => nombreUnico(x.name)));
  const value = propone(p, tomados);
  const label = 'Nombre de la variable (la pieza valdrá lo que marque el deslizador):';
  const escrito =
    nombre ?? (TORV.App ? await TORV.App.prompt({ title: 'Hacer deslizador', label, value, ok: 'Crear' }) : value);
  const n = escrito?.trim() ?? '';
  if (!revisa(n, tomados) || !r.modelo.piezas.some((x) => x.id === id)) return null;
  const datos = { name: n, ...rangoDeslizador(d.numero), unit: `${d.prefijo}${d.unidad}` };
  // the drawing then says what the slider shows, and not «R₁ = R₁»
  const cambio = { valor: n, letrero: p.letrero ?? { modo: 'evaluado' } };
  const [hecho] = ponEncima(r, [datos], () => cambiaPieza(r, id, cambio, 'La pieza vale el deslizador'));
  const quien = p.rotulo ? nombrePieza(p) : 'la pieza';
  avisa(
    `Deslizador «${n}» puesto encima del circuito: ${quien} vale ahora ${n} y el circuito se recalcula al arrastrarlo. (Ctrl+Z lo quita.)`,
    'ok',
    6000,
  );
  return hecho ?? null;
}
