import { nCr } from '../../math/estadistica/combinatoria';
import type { CeldaLab, TablaLab } from '../../regions/lab';

/** Pascal's triangle down to row n, with C(n, r) marked. */
export function tablaPascal(n: number, r: number): TablaLab {
  const lados = Array.from({ length: n + 1 }, (_, i) => i);
  return {
    cab: ['n \\ r', ...lados],
    filas: lados.map((i) => [
      i,
      ...lados.map((j): string | CeldaLab => {
        const txt = j > i ? '' : String(nCr(i, j));
        return i === n && j === r ? { txt, clase: 'v' } : txt;
      }),
    ]),
  };
}
