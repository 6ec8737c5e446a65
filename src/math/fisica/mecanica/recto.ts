/*
 * Gives motion on a line in closed form, at constant velocity or constant acceleration. Both
 * functions check their input, build a state for any instant and hand it to completa with the
 * summary figures. With acceleration, the instant of rest is found first, because the state, the
 * event and the distance travelled all depend on it.
 */
import { sinRuido } from '../../../core/numerico/ruido';
import { completa, enRecta } from './modelo';
import { exige, numeroDe, type Pedido } from './numerico';
import type { Evento, Modelo } from './tipos';

export interface DatosMru {
  xf: number;
  desplazamiento: number;
  /**
   * Length of the path, never negative, whereas desplazamiento has a sign.
   */
  recorrido: number;
}

const DURACION = 'La duración tiene que ser mayor que cero.';

/** Uniform motion on a line. */
export function mru(p: Pedido<'x0' | 'v' | 'tf', 'm'>): Modelo<DatosMru> {
  const [x0, v, tf] = [numeroDe(p, 'x0', 'x₀'), numeroDe(p, 'v', 'v'), numeroDe(p, 'tf', 'duración')];
  exige(tf > 0, DURACION);
  return completa({
    tipo: 'mru',
    dim: 1,
    tf,
    estado: (t) => enRecta(t, x0 + v * t, v, 0),
    eventos: [],
    avisos: [],
    p: { x0, v, tf, m: p.m ?? Number.NaN, g: 0 },
    datos: { xf: x0 + v * tf, desplazamiento: v * tf, recorrido: Math.abs(v) * tf },
  });
}

export interface DatosMrua extends DatosMru {
  vf: number;
  /** When and where the velocity is 0. */
  td: number | null;
  xd: number | null;
  /** It stays there. */
  congela: boolean;
}

/** Constant acceleration on a line; a body that stops stays (`queda`) or turns back. */
export function mrua(
  p: Pedido<'x0' | 'v0' | 'a' | 'tf', 'm'> & { alDetenerse?: 'queda' | 'sigue' | undefined },
): Modelo<DatosMrua> {
  const [x0, v0] = [numeroDe(p, 'x0', 'x₀'), numeroDe(p, 'v0', 'v₀')];
  const [a, tf] = [numeroDe(p, 'a', 'a'), numeroDe(p, 'tf', 'duración')];
  exige(tf > 0, DURACION);
  const alDetenerse = p.alDetenerse === 'queda' ? 'queda' : 'sigue';
  // Only opposite signs lead to a stop; a zero a or v0 gives null and avoids dividing by 0. With
  // v0 = 6 and a = −2, td = 3 and xd = x0 + 9.
  const td = Math.sign(a) * Math.sign(v0) < 0 ? -v0 / a : null;
  const xd = td === null ? null : x0 + (v0 * td) / 2;
  // Strictly before the end: a stop exactly at tf is still told as an event, but freezes nothing.
  const congela = alDetenerse === 'queda' && td !== null && td < tf;
  const rapidez = (t: number): number => sinRuido(v0 + a * t, v0);
  const estado = (t: number) =>
    congela && t >= td ? enRecta(t, xd!, 0, 0) : enRecta(t, x0 + v0 * t + (a * t * t) / 2, rapidez(t), a);
  const eventos: Evento[] = [];
  if (td !== null && td <= tf) {
    const nombre = alDetenerse === 'queda' ? 'se detiene' : 'se detiene y da la vuelta';
    eventos.push({ id: 'detencion', nombre, t: td, x: xd!, y: 0 });
  }
  // Read through estado, so a body that stays ends at xd with velocity 0.
  const { x: xf, vx: vf } = estado(tf);
  // The path then has two legs. With v0 = 6, a = −2 and tf = 5 it covers 9 + 4 = 13 if it turns
  // back, and 9 + 0 if it stays.
  const gira = td !== null && td < tf;
  return completa({
    tipo: 'mrua',
    dim: 1,
    tf,
    estado,
    eventos,
    avisos: [],
    p: { x0, v0, a, tf, m: p.m ?? Number.NaN, g: 0, alDetenerse },
    datos: {
      xf,
      vf,
      desplazamiento: xf - x0,
      recorrido: gira ? Math.abs(xd! - x0) + Math.abs(xf - xd!) : Math.abs(xf - x0),
      td,
      xd,
      congela,
    },
  });
}
