import type { ObjetoEscena, RayaEscena } from '../../../../kits/escena3d/tipos';
import { encuadra } from '../../../../kits/proyeccion3d/encuadre';
import { modulo, normaliza, por, suma } from '../../../../kits/proyeccion3d/vectores';
import { Vectores3D } from '../../../../math/vectores/3d';
import { R3 } from '../../../../math/vectores/base/aritmetica';
import { grados } from '../../../../math/vectores/base/escribe';
import type { Vector } from '../../../../math/vectores/base/modelo';
import { TarjetaVector as T } from '../../../../math/vectores/tarjeta';
import { GROSOR } from '../../pinta/vector';
import type { VectoresRegion } from '../../region';
import type { Construido, Dibujado, P3 } from '../tipos';
import { conAlfa, enPapel, TINTA } from './colores';
import { operaciones } from './operaciones';

/** What is being built, and what of the view the building asks for. */
export interface Obra extends Construido {
  r: VectoresRegion;
  /** Pixels per unit. */
  escala: number;
  /** How long a segment is on the screen. */
  largoPx(a: P3, b: P3): number;
  /** How much of the right hand each cross product shows, from 0 to 1. */
  mano: ReadonlyMap<string, number>;
  /** Lines without end wait until it is known how large the scene is. */
  rectas: { p: P3; d: P3; linea: Omit<Extract<ObjetoEscena, { tipo: 'linea' }>, 'pts'> }[];
}

export interface Encargo extends Pick<Obra, 'r' | 'escala' | 'largoPx' | 'mano'> {
  papel: string;
  /** The vector in the hand of the user. */
  enMano: string | null;
  /** Points that the box of the scene keeps while something is dragged. */
  reserva: P3[];
}

/** The kit's normal arrow is a little thinner than the plane's. */
const FINO = 2.6 / GROSOR;
/** How the plane's dashes are called in space. */
const RAYAS: Readonly<Record<string, RayaEscena | undefined>> = { rayas: 'dash', puntos: 'dot' };
const TROZOS_RECTA = 64;

const colaEn = (v: Vector): P3 => R3(v.desde ?? v.pos ?? []);

function dibujados(r: VectoresRegion): Dibujado[] {
  return r.leidos().flatMap(({ v, r: leido, comps: cs, f }): Dibujado[] => {
    if (!cs || !leido?.ok || v.oculto) return [];
    const [cola, comps] = [colaEn(v), R3(cs)];
    return [{ id: v.id, v, r: leido, cola, comps, punta: suma(cola, comps), nulo: !(modulo(comps) > 0), f }];
  });
}

function componentes({ objs, textos }: Obra, { id, cola, comps, f }: Dibujado): void {
  for (const [k, { de, a, componente }] of Vectores3D.caja(cola, comps).aristas.entries()) {
    const linea = componente
      ? ({ color: TINTA[componente], grosor: 1.4, estilo: 'dash' } as const)
      : ({ color: TINTA.caja, grosor: 1, estilo: 'dot' } as const);
    objs.push({ tipo: 'linea', id: `c:${id}:${k}`, pts: [de, a], ...linea });
    if (!componente) continue;
    const texto = `${componente} = ${T.coma(comps['xyz'.indexOf(componente)]! / f, 3)}`;
    textos.push({ tipo: 'lado', de, a, clave: `v:${id}:c${componente}`, texto, color: TINTA[componente] });
  }
}

function angulos({ objs, textos }: Obra, { id, cola, comps }: Dibujado): void {
  for (const { eje, letra, clave, grados: g, pts, medio } of Vectores3D.arcosDirectores(
    cola,
    comps,
    0.3 * modulo(comps),
    36,
  )) {
    objs.push({ tipo: 'linea', id: `a:${id}:${eje}`, pts, color: TINTA.arco, grosor: 2.2, encuadrar: false });
    const texto = `${letra} = ${grados(g)}`;
    const color = TINTA.angulo;
    textos.push({ tipo: 'angulo', centro: cola, medio, arco: pts, clave: `v:${id}:${clave}`, texto, color });
  }
}

/** Where the tip of the chosen vector is: its shadow on the floor, and the way to the axes. */
function guias({ objs, textos }: Obra, { id, v, cola, comps }: Dibujado, enMano: boolean): void {
  const { apoyo, aEjeX, aEjeY, aEjeZ, sombra } = Vectores3D.guias(cola, comps);
  for (const [k, pts] of [apoyo, aEjeX, aEjeY, aEjeZ].entries()) {
    if (!pts) continue;
    const linea = k
      ? ({ color: TINTA.guia, grosor: 1, estilo: 'dot' } as const)
      : ({ color: conAlfa(v.color, 0.85), grosor: 1.2, estilo: 'dash' } as const);
    objs.push({ tipo: 'linea', id: `g:${id}:${k}`, pts, encuadrar: false, ...linea });
  }
  objs.push({ tipo: 'punto', id: `g:${id}:s`, p: sombra, color: conAlfa(v.color, 0.6), radio: 3.2, encuadrar: false });
  if (enMano) textos.push({ tipo: 'sombra', p: sombra });
}

function vector(o: Obra, g: Dibujado, elegido: boolean, enMano: boolean): void {
  const { id, v, cola: de, punta: a } = g;
  const grosor = (v.grosor ?? GROSOR) * FINO;
  o.objs.push({
    tipo: 'vector',
    id: `v:${id}`,
    de,
    a,
    color: v.color,
    grosor,
    fino: true,
    estilo: RAYAS[v.trazo ?? ''],
  });
  o.textos.push({ tipo: 'vector', g });
  if (g.nulo) return;
  if (v.ver.componentes) componentes(o, g);
  if (v.ver.angulo) angulos(o, g);
  if (elegido || enMano) guias(o, g, enMano);
}

/** As far as anybody looks, in pieces: what lies behind the eye takes only its own piece away. */
function rectas({ objs, rectas: lista }: Obra): void {
  if (!lista.length) return;
  const puntos = objs.flatMap((o) => (o.tipo === 'vector' ? [o.de!, o.a] : o.tipo === 'punto' ? [o.p] : []));
  const { radio } = encuadra([[0, 0, 0], ...puntos]);
  for (const { p, d, linea } of lista) {
    const u = por(normaliza(d), 8 * radio);
    const pts = Array.from({ length: TROZOS_RECTA }, (_, i) => suma(p, por(u, (2 * i) / (TROZOS_RECTA - 1) - 1)));
    objs.push({ ...linea, pts });
  }
}

const invisible = (id: string, pts: P3[]): ObjetoEscena => ({
  tipo: 'linea',
  id,
  pts,
  visible: false,
  encuadrar: true,
});

/** All that the model on show draws in space. */
export function construye({ papel, enMano, reserva, ...vista }: Encargo): Construido {
  const { r } = vista;
  const o: Obra = {
    ...vista,
    objs: [],
    geo: dibujados(r),
    textos: [],
    avisos: [],
    errores: [],
    pareja: null,
    rectas: [],
  };
  for (const g of o.geo) vector(o, g, r.selId === g.id && !r.enPapel, enMano === g.id);
  operaciones(o);
  rectas(o);
  if (reserva.length) o.objs.push(invisible('reserva', reserva));
  // Room for the first vector.
  if (!o.objs.length) {
    o.objs.push(
      invisible('partida', [
        [-1, -1, -1],
        [5, 5, 5],
      ]),
    );
  }
  const objs = o.objs.map((x) => ({ ...enPapel(x, papel), seleccionable: false }));
  const { geo, textos, avisos, errores, pareja } = o;
  return { objs, geo, textos, avisos, errores, pareja };
}
