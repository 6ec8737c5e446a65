import { encuadra } from '../proyeccion3d/encuadre';
import { finito } from '../proyeccion3d/vectores';
import type { Caja3, ObjetoEscena, P3, Pts3 } from './tipos';

export const ORIGEN: P3 = [0, 0, 0];
const MARGEN = 0.06;

function muestrea(u: readonly number[], v: readonly number[], f: (u: number, v: number) => P3): Pts3[] {
  const en = (a: number, b: number): P3 | null => {
    try {
      return f(a, b);
    } catch {
      // a hole in the surface
      return null;
    }
  };
  return u.map((a) => v.map((b) => en(a, b)));
}

/**
 * What a host gave, ready to be drawn: surfaces sampled once, never in a frame, and an id for what has none. Both are
 * written into the host's objects, so that the same ones come back as they are.
 */
export function completa(lista: readonly (ObjetoEscena | null | undefined)[]): ObjetoEscena[] {
  const presentes = lista.filter((o) => !!o);
  const cuentas = new Map<string, number>();
  for (const o of presentes) {
    const n = (cuentas.get(o.tipo) ?? 0) + 1;
    cuentas.set(o.tipo, n);
    if (o.id === undefined || o.id === null || o.id === '') o.id = `${o.tipo}#${n}`;
    if (o.tipo === 'superficie' && !o.malla && o.u && o.v && typeof o.f === 'function') {
      o.malla = muestrea(o.u, o.v, o.f);
    }
  }
  return presentes;
}

/** The points that place an object in the scene. */
export function puntosDe(o: ObjetoEscena): Pts3 {
  switch (o.tipo) {
    case 'vector':
      return [o.de ?? ORIGEN, o.a];
    case 'punto':
    case 'texto':
      return [o.p];
    case 'arco':
      return [o.centro ?? ORIGEN, o.de, o.a];
    case 'superficie':
      return (o.malla ?? []).flat();
    default:
      return o.pts ?? [];
  }
}

/** How many sound points an object needs; of vectors and arcs every one must be. */
const NECESITA: Record<string, number> = { vector: 2, punto: 1, texto: 1, arco: 3, poligono: 3, superficie: 1 };

export function seDibuja(o: ObjetoEscena): boolean {
  if (!o.tipo || (o.tipo === 'superficie' && !(o.malla && o.malla.length > 1))) return false;
  return puntosDe(o).filter(finito).length >= (NECESITA[o.tipo] ?? 2);
}

/** The box of a scene and the points that framing measures. The origin always belongs to it. */
export function marcoDe(
  objs: readonly ObjetoEscena[],
  seVe: (o: ObjetoEscena) => boolean,
): { caja: Caja3; puntos: P3[] } {
  const puntos: P3[] = [ORIGEN];
  for (const o of objs) {
    if (o.encuadrar ?? seVe(o)) for (const p of puntosDe(o)) if (finito(p)) puntos.push(p);
  }
  const caja = { ...encuadra(puntos, MARGEN), vacia: objs.length === 0 };
  // The ends of the axes stick out of what is drawn, with their tips, letters and numbers.
  for (const k of [0, 1, 2] as const) {
    for (const v of [caja.min[k], caja.max[k]]) puntos.push(ORIGEN.map((c, i) => (i === k ? v : c)) as P3);
  }
  return { caja, puntos };
}

/** Whether a new box asks for another framing. */
export function cambioDeMarco(antes: Caja3 | null, ahora: Caja3): boolean {
  if (!antes) return true;
  const tope = 0.02 * antes.radio;
  const corrido = Math.hypot(...ahora.centro.map((c, k) => c - antes.centro[k]!));
  return Math.abs(ahora.radio - antes.radio) > tope || corrido > tope;
}
