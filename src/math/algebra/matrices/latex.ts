import { comaTex } from '../../../kits/comun';
import { type Filas, llano } from './revisa';

/** A number with a decimal comma, and a power of ten in place of the exponent form. */
export function numTex(x: number): string {
  const [mantisa, exponente] = llano(x).split('e') as [string, string | undefined];
  const m = comaTex(mantisa);
  return exponente ? `${m}\\cdot 10^{${Number(exponente)}}` : m;
}

/** A bracket matrix; with a bar before column `raya` when it lies inside. `cifra` writes its numbers. */
export function aLatex(A: Filas, raya = 0, cifra: (x: number) => string = numTex): string {
  if (!Array.isArray(A) || !A.length) return '[\\;]';
  const filas = A.map((f) => (f as number[]).map((x) => cifra(x)).join(' & ')).join(' \\\\ ');
  const c = A[0]!.length;
  const r = Math.trunc(raya);
  if (!(r > 0 && r < c)) return `\\begin{bmatrix}${filas}\\end{bmatrix}`;
  return `\\left[\\begin{array}{${'c'.repeat(r)}|${'c'.repeat(c - r)}}${filas}\\end{array}\\right]`;
}
