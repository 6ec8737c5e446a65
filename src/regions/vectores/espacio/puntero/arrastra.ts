import type { P2 } from '../../../../kits/plano/tipos';
import { modulo, resta } from '../../../../kits/proyeccion3d/vectores';
import { Vectores3D } from '../../../../math/vectores/3d';
import type { EstadoArrastre, Motivo } from '../../../../math/vectores/3d/arrastre';
import type { Vector } from '../../../../math/vectores/base/modelo';
import type { Corrimiento } from '../../../../math/vectores/rotulos/sanea';
import { TarjetaVector as T } from '../../../../math/vectores/tarjeta';
import { avisa } from '../../avisa';
import { atado, correRotulo, pasoUtil } from '../../puntero/arrastra';
import type { GestoVector } from '../../tipos';
import { comoSeVe } from '../camara';
import type { VistaEspacio } from '../espacio';
import type { Asa, Dibujado, P3 } from '../tipos';

/** A drag in space, with how things stood when it began. */
export interface Agarre extends GestoVector, Asa {
  tipo: Asa['asa'];
  px0: P2;
  etq0: Corrimiento;
  /** Of a vector: null when it cannot be dragged from here. */
  g: Dibujado | null;
  estado: EstadoArrastre | null;
  motivo: Motivo | null;
  alcance: number;
  avisado?: boolean;
}

const { MOTIVOS } = Vectores3D;
const ETIQUETA = {
  punta: 'Estirar el',
  cola: 'Mover el punto de aplicación del',
  cuerpo: 'Trasladar el',
  rotulo: '',
};
/** So many times the size of the scene a point may go. */
const LEJOS = 60;

const limpio = (x: number): number => Number(x.toPrecision(12)) + 0;

/** The grid of the region; without one, no finer than the pixels. */
export function pasoDe({ r, esc }: VistaEspacio): number {
  const { ajuste, ajusteModo } = r.modelo.vista;
  const { escala } = comoSeVe(esc!);
  if (ajuste === 0 && ajusteModo !== 'polar') return 10 ** Math.floor(-Math.log10(escala));
  return pasoUtil(ajuste === 0.5 && ajusteModo !== 'polar' ? 0.5 : 1, escala, 'ejes');
}

/** Takes hold of something that lies under the pointer. */
export function agarra(e: VistaEspacio, asa: Asa, px: P2, etq0: Corrimiento): Agarre {
  const esc = e.esc!;
  const g = asa.asa === 'rotulo' ? null : (e.dibujo.geo.find((x) => x.id === asa.id) ?? null);
  const punto = g && (asa.asa === 'punta' ? g.punta : g.cola);
  const ini = punto && Vectores3D.iniciaArrastre(punto, e.mover, Vectores3D.rayo(esc.getVista(), ...px));
  const [estado, motivo] = ini?.ok ? [ini.estado, null] : [null, ini?.motivo ?? null];
  const alcance = LEJOS * Math.max(esc.getCaja().radio, pasoDe(e));
  return { ...asa, tipo: asa.asa, px0: px, etq0, g, estado, motivo, alcance };
}

/** The vector as the pointer would have it; or why not. */
function nuevo(e: VistaEspacio, { asa, g, estado, alcance }: Agarre, px: P2): Vector | Motivo {
  const { v, cola, comps, punta, f, r } = g!;
  const enPunta = asa === 'punta';
  const paso = Vectores3D.arrastra(estado, Vectores3D.rayo(e.esc!.getVista(), ...px), {
    ajuste: pasoDe(e),
    alcance,
    // Of a tip the components fall on the grid.
    ...(enPunta && { relativo: cola }),
  });
  if (!paso.ok) return paso.motivo;
  const en = paso.p.map(limpio) as P3;
  const cambio = { ...v };
  if (asa !== 'cuerpo') {
    const cs = enPunta ? resta(en, cola) : resta(punta, en);
    if (!(modulo(cs) > 1e-12 * modulo(comps))) return 'nulo';
    cambio.valor = Vectores3D.reescribe(
      v.valor,
      cs.map((c) => limpio(c / f)),
      r.unidad,
    );
  }
  if (enPunta) return cambio;
  if (v.desde) cambio.desde = en;
  else if (en.some(Boolean)) cambio.pos = en;
  else delete cambio.pos;
  return cambio;
}

/** One move of a drag. What cannot be done is told, and the last place holds. */
export function arrastra(e: VistaEspacio, a: Agarre, px: P2): void {
  const { r } = e;
  const { g, asa } = a;
  if (asa === 'rotulo') {
    correRotulo(r, a.clave, a, px, 'Correr un rótulo (en el espacio)');
    return;
  }
  const leido = g && r.leidos().find(({ v }) => v.id === g.id);
  if (!g || !leido || (asa !== 'cuerpo' && atado(a, leido))) return;
  const hecho = a.motivo ?? nuevo(e, a, px);
  if (typeof hecho === 'string') {
    e.dice(MOTIVOS[hecho]);
    if (a.motivo && !a.avisado) avisa(MOTIVOS[hecho]);
    a.avisado = true;
    return;
  }
  const vectores = r._vigente().vectores.map((v) => (v.id === g.id ? { ...hecho, ver: v.ver } : v));
  r.arrastra({ vectores }, `${ETIQUETA[asa]} vector ${g.v.nombre} (en el espacio)`);
  const ahora = r.leidos().find(({ v }) => v.id === g.id);
  if (ahora?.r?.ok)
    e.dice(`${asa === 'cuerpo' ? 'Trasladando' : 'Estirando'} ${T.plano(g.v.nombre)}: ${ahora.r.legible}`);
}

/** The ends of every arrow: the axes do not shrink while one is dragged. */
export const puntosDeReserva = ({ dibujo }: VistaEspacio): P3[] =>
  dibujo.objs.flatMap((o) => (o.tipo === 'vector' ? [o.de ?? o.a, o.a] : []));
