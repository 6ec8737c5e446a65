import { fraccionDe } from '../../core/unidades/numero';
import { raicesCuadratica } from '../../math/algebra/inecuaciones/nombres';
import { rac } from '../../math/algebra/inecuaciones/rac';
import { LabRegion } from '../../regions/lab';
import { conDecimal } from './exacto';

const { cifTex } = LabRegion;

export interface Raiz {
  x: number;
  tex: string;
}

const aRac = (x: number): ReturnType<typeof rac> | null => {
  const f = fraccionDe(x, 1e-14, 10_000);
  return f && rac(f.p, f.q);
};

/**
 * The real roots of ax² + bx + c, whose discriminant is `D`, with their square roots where the coefficients are fractions.
 * The one with +√D comes first; there is one when it is double.
 */
export function raicesReales(a: number, b: number, c: number, D: number): Raiz[] {
  if (D < 0) return [];
  if (D === 0) return [{ x: -b / (2 * a) + 0, tex: conDecimal(-b / (2 * a) + 0, 8) }];
  const [A, B, C] = [aRac(a), aRac(b), aRac(c)];
  if (A && B && C) {
    const lista = raicesCuadratica(A, B, C).map(({ x, tex, radical }) => ({
      x,
      // a name that would be too long comes as the decimals themselves
      tex: radical && tex.includes('sqrt') ? `${tex} \\approx ${cifTex(x, 8)}` : conDecimal(x, 8),
    }));
    return a > 0 ? lista.reverse() : lista;
  }
  // the larger root first: the other one would lose its digits in the difference
  const q = -(b + (b < 0 ? -1 : 1) * Math.sqrt(D)) / 2;
  const [x, y] = [q / a, c / q];
  const mas = b < 0 ? [x, y] : [y, x];
  return mas.map((r) => ({ x: r, tex: conDecimal(r, 8) }));
}
