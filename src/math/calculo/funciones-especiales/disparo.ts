import { peso, type Red, ventana } from './pozo';

export interface Disparo {
  /** How often the solution changes its sign. */
  nodos: number;
  /** Unnormalised, 0 outside what was computed; null unless asked for. */
  psi: number[] | null;
  /** The angle of (ψ, ψ′) at each place, which no rescaling touches; NaN where it was not computed. */
  fases: number[] | null;
  /** The indices between which the equation was integrated. */
  lo: number;
  hi: number;
}

export interface Onda {
  psi: number[];
  /** Where the pieces from both ends meet, and how much their derivatives differ there. */
  empalme: { x: number; desajuste: number } | null;
  /** Where the solution was cut; null when it covers the whole interval. */
  recorte: [number, number] | null;
}

const GRANDE = 1e250;

/** What brings a value back into the range of doubles; 1 for one that is well inside. */
function reescala(y: number): number {
  const talla = Math.abs(y);
  if (talla > GRANDE) return 1 / GRANDE;
  return talla > 0 && talla < 1 / GRANDE ? GRANDE : 1;
}

/** The solution for an energy that starts from 0 at one end of the window and goes on to the index `hasta`. */
export function dispara(r: Red, E: number, guardar = false, atras = false, hasta?: number): Disparo {
  const [lo, hi] = ventana(r, E);
  const [k0, dir] = atras ? [hi, -1] : [lo, 1];
  const fin = Math.min(Math.max(hasta ?? (atras ? lo : hi), lo), hi);
  const psi = guardar ? new Array<number>(r.N + 1).fill(0) : null;
  const fases = guardar ? new Array<number>(r.N + 1).fill(Number.NaN) : null;
  if (fin === k0) return { nodos: 0, psi, fases, lo, hi };
  let [antes, ahora, signo, nodos] = [0, 1e-6, 1, 0];
  let [w0, w1] = [peso(r, k0, E), peso(r, k0 + dir, E)];
  // At a pole ψ is 0, but its product with the potential is not: that of the neighbour is as good.
  let arranque = (k0 === 0 && r.polos[0]) || (k0 === r.N && r.polos[1]) ? w1 * ahora : 0;
  if (psi) psi[k0 + dir] = ahora;
  // ψ and ψ′ weigh alike for a wave as long as the window.
  const paso = 1 / (hi - lo);
  for (let k = k0 + dir; k !== fin; k += dir) {
    const w2 = peso(r, k + dir, E);
    const nuevo = (2 * (1 - 5 * w1) * ahora - (1 + w0) * antes - arranque) / (1 + w2);
    arranque = 0;
    if (fases) fases[k] = Math.atan2(dir * (nuevo - antes), ahora * (2 * Math.PI) * paso);
    const escala = reescala(nuevo);
    [antes, ahora, w0, w1] = [ahora * escala, nuevo * escala, w1, w2];
    if (psi && escala !== 1) for (let i = k0; i !== k + dir; i += dir) psi[i]! *= escala;
    if (psi) psi[k + dir] = ahora;
    if (ahora * signo < 0) {
      signo = -signo;
      nodos++;
    }
  }
  return { nodos, psi, fases, lo, hi };
}

/**
 * Where the motion is allowed and the pieces from both ends go the same way best; −1 when there is no such place. In a
 * double well each piece is only right as far as the well where the particle is.
 */
function mejorEmpalme(r: Red, E: number, lo: number, hi: number): number {
  const [izq, der] = [dispara(r, E, true).fases!, dispara(r, E, true, true).fases!];
  let [mejor, menor] = [-1, Number.POSITIVE_INFINITY];
  for (let k = hi - 2; k >= lo + 2; k--) {
    // beside a node both pieces are nearly 0, and nothing tells how large one is for the other
    const giro = Math.abs(Math.sin(izq[k]! - der[k]!)) / Math.max(1e-300, Math.abs(Math.cos(izq[k]!)));
    if (E > r.Vs[k]! && giro < menor) [mejor, menor] = [k, giro];
  }
  return mejor;
}

/** The wave function of a level whose energy is known, joined from both ends. */
export function funcionDeOnda(r: Red, E: number): Onda {
  const [lo, hi] = ventana(r, E);
  const recorte: Onda['recorte'] = lo > 0 || hi < r.N ? [r.xs[lo]!, r.xs[hi]!] : null;
  const km = mejorEmpalme(r, E, lo, hi);
  if (km < 0) return { psi: dispara(r, E, true).psi!, empalme: null, recorte };
  // Both pieces stop at the junction: carried on, the growing solution would drown what matters.
  const L = dispara(r, E, true, false, km + 1).psi!;
  const R = dispara(r, E, true, true, km - 1).psi!;
  const s = L[km]! / R[km]!;
  if (L[km] === 0 || !Number.isFinite(s)) return { psi: L, empalme: null, recorte };
  const dL = L[km + 1]! - L[km - 1]!;
  const dR = s * (R[km + 1]! - R[km - 1]!);
  const desajuste = Math.abs(dL - dR) / Math.max(Math.abs(dL), Math.abs(dR), 1e-300);
  return { psi: L.map((y, k) => (k <= km ? y : s * R[k]!)), empalme: { x: r.xs[km]!, desajuste }, recorte };
}
