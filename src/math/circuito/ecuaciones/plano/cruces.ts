import type { P2 } from '../../comun/tipos';

export interface Segmento {
  A: P2;
  B: P2;
}

const aparte = (s: Segmento, t: Segmento, eje: 0 | 1): boolean =>
  Math.max(s.A[eje], s.B[eje]) < Math.min(t.A[eje], t.B[eje]) ||
  Math.max(t.A[eje], t.B[eje]) < Math.min(s.A[eje], s.B[eje]);

/** On which side of a segment's line a point lies. */
const lado = ({ A, B }: Segmento, P: P2): number =>
  Math.sign((B[0] - A[0]) * (P[1] - A[1]) - (B[1] - A[1]) * (P[0] - A[0]));

const centesimas = (x: number): number => Math.round(x * 100) / 100 + 0;

/** Where two segments cross, to two decimals; null when they only touch, lie on one line or are apart. */
export function seCruzan(s: Segmento, t: Segmento): P2 | null {
  if (aparte(s, t, 0) || aparte(s, t, 1)) return null;
  if (lado(s, t.A) * lado(s, t.B) >= 0 || lado(t, s.A) * lado(t, s.B) >= 0) return null;
  const [sx, sy, tx, ty] = [s.B[0] - s.A[0], s.B[1] - s.A[1], t.B[0] - t.A[0], t.B[1] - t.A[1]];
  const u = ((t.A[0] - s.A[0]) * ty - (t.A[1] - s.A[1]) * tx) / (sx * ty - sy * tx);
  return [centesimas(s.A[0] + u * sx), centesimas(s.A[1] + u * sy)];
}

/** Cells of this side hold what may cross. */
const CELDA = 8;
const celda = (x: number): number => Math.floor(x / CELDA);

/** The cells that a segment runs through, column by column. */
function* celdas({ A, B }: Segmento): Generator<string> {
  const [I, D] = A[0] <= B[0] ? [A, B] : [B, A];
  const alturaEn = (x: number): number =>
    D[0] === I[0] ? I[1] : I[1] + ((D[1] - I[1]) * (Math.min(Math.max(x, I[0]), D[0]) - I[0])) / (D[0] - I[0]);
  for (let c = celda(I[0]); c <= celda(D[0]); c++) {
    const ys = D[0] === I[0] ? [I[1], D[1]] : [alturaEn(c * CELDA), alturaEn((c + 1) * CELDA)];
    for (let f = celda(Math.min(...ys)); f <= celda(Math.max(...ys)); f++) yield `${c},${f}`;
  }
}

/** The first crossing among many segments. */
export function primerCruce(segmentos: readonly Segmento[]): P2 | null {
  const en = new Map<string, Segmento[]>();
  for (const s of segmentos) {
    for (const c of celdas(s)) {
      const vecinos = en.get(c);
      for (const t of vecinos ?? []) {
        const cruce = seCruzan(s, t);
        if (cruce) return cruce;
      }
      if (vecinos) vecinos.push(s);
      else en.set(c, [s]);
    }
  }
  return null;
}
