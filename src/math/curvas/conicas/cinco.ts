import type { P2 } from '../../../kits/plano/tipos';
import { limpia } from './limpia';
import type { Coeficientes } from './tipos';

function coinciden(pts: readonly P2[], talla: number): void {
  for (let i = 0; i < 5; i++) {
    for (let j = i + 1; j < 5; j++) {
      if (Math.hypot(pts[i]![0] - pts[j]![0], pts[i]![1] - pts[j]![1]) > 1e-12 * talla) continue;
      throw new Error(`Los puntos ${i + 1} y ${j + 1} coinciden: con cuatro puntos distintos pasan infinitas cónicas.`);
    }
  }
}

/** The only solution of five equations in six unknowns, up to a factor; null when there are more. */
function nucleo(filas: number[][]): number[] | null {
  const escala = Math.max(...filas.flat().map(Math.abs)) || 1;
  const pivotes: number[] = [];
  for (let col = 0; col < 6 && pivotes.length < 5; col++) {
    const r = pivotes.length;
    let mejor = r;
    for (let i = r + 1; i < 5; i++) if (Math.abs(filas[i]![col]!) > Math.abs(filas[mejor]![col]!)) mejor = i;
    const pivote = filas[mejor]!;
    if (Math.abs(pivote[col]!) < 1e-11 * escala) continue;
    [filas[r], filas[mejor]] = [pivote, filas[r]!];
    for (const fila of filas) {
      if (fila === pivote) continue;
      const k = fila[col]! / pivote[col]!;
      for (let j = col; j < 6; j++) fila[j]! -= k * pivote[j]!;
    }
    pivotes.push(col);
  }
  if (pivotes.length < 5) return null;
  const libre = [0, 1, 2, 3, 4, 5].find((col) => !pivotes.includes(col))!;
  const v = new Array<number>(6).fill(0);
  v[libre] = 1;
  pivotes.forEach((col, i) => {
    v[col] = -filas[i]![libre]! / filas[i]![col]!;
  });
  return v;
}

/** The conic through five points. Throws when there is none, or more than one. */
export function porCincoPuntos(pts: readonly P2[]): Coeficientes {
  if (!Array.isArray(pts) || pts.length !== 5) throw new Error('Hacen falta exactamente cinco puntos.');
  if (!pts.every((p) => Number.isFinite(p[0]) && Number.isFinite(p[1]))) {
    throw new Error('Un punto no tiene coordenadas numéricas.');
  }
  // One of the points as origin and a power of two as unit: far from the origin nothing is lost, and nothing is rounded.
  const [h, k] = pts[0]!;
  const lejos = Math.max(...pts.map(([x, y]) => Math.max(Math.abs(x - h), Math.abs(y - k))));
  coinciden(pts, lejos);
  const s = 2 ** Math.ceil(Math.log2(lejos));
  const v = nucleo(
    pts.map(([x, y]) => {
      const [u, w] = [(x - h) / s, (y - k) / s];
      return [u * u, u * w, w * w, u, w, 1];
    }),
  );
  if (!v) {
    throw new Error(
      'Con estos puntos hay INFINITAS cónicas (cuatro de ellos están alineados, o hay tres en una recta y dos en otra): no queda una sola. Mueve alguno.',
    );
  }
  const [A, B, C, D, E, F] = v as [number, number, number, number, number, number];
  const [Ds, Es] = [D * s, E * s];
  const c: Coeficientes = {
    A,
    B,
    C,
    D: Ds - 2 * A * h - B * k,
    E: Es - 2 * C * k - B * h,
    F: F * s * s - Ds * h - Es * k + A * h * h + B * h * k + C * k * k,
  };
  const L = Math.max(...pts.flat().map(Math.abs));
  const limpio = limpia(c, L);
  if (Object.values(limpio).every(Number.isInteger)) return limpio;
  // Up to a factor: the last one that is not 0 becomes 1.
  const ultimo = Object.values(limpio).findLast((k) => k !== 0)!;
  const { A: a, B: b, C: q, D: d, E: e, F: f } = limpio;
  return limpia({ A: a / ultimo, B: b / ultimo, C: q / ultimo, D: d / ultimo, E: e / ultimo, F: f / ultimo }, L);
}
