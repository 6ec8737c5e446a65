import { ajusteBase } from '../../estadistica/regresion/base';
import { num } from './escala';

export interface Ajuste {
  /** By the power of x that each one multiplies. */
  coef: number[];
  f(x: number): number;
  r2: number;
  ecuacion: string;
}

const POTENCIAS = ['', '·x', '·x²'];

/** Terms that are only rounding are left out. */
function escribe(coef: readonly number[], xs: readonly number[], ys: readonly number[]): string {
  const mayor = (lista: readonly number[], desde: number): number =>
    lista.reduce((m, v) => Math.max(m, Math.abs(v)), desde);
  const [x, y] = [mayor(xs, 1), mayor(ys, 0)];
  const terminos = coef
    .map((c, k) => ({ c, k }))
    .filter(({ c, k }) => c !== 0 && Math.abs(c) * x ** k >= 1e-9 * y)
    .toReversed()
    .map(({ c, k }, i) => `${c < 0 ? (i ? ' − ' : '−') : i ? ' + ' : ''}${num(Math.abs(c))}${POTENCIAS[k]}`);
  return `y = ${terminos.join('') || '0'}`;
}

/** The line or parabola that fits some points best; null when there is none. */
export function ajuste(xs: readonly (number | null)[], ys: readonly (number | null)[], grado: number): Ajuste | null {
  const x: number[] = [];
  const y: number[] = [];
  for (const [i, a] of xs.entries()) {
    const b = ys[i];
    if (!Number.isFinite(a) || !Number.isFinite(b)) continue;
    x.push(a!);
    y.push(b!);
  }
  const hallado = ajusteBase(x, y, null, grado === 2 ? 2 : 1);
  if ('error' in hallado) return null;
  const media = y.reduce((s, v) => s + v, 0) / y.length;
  const total = y.reduce((s, v) => s + (v - media) ** 2, 0);
  const resto = y.reduce((s, v, i) => s + (v - hallado.predice(x[i]!)) ** 2, 0);
  const { coef } = hallado;
  // The mean of equal values may lie a last digit beside them.
  const iguales = y.every((v) => v === y[0]);
  return { coef, f: hallado.predice, r2: iguales ? 1 : 1 - resto / total, ecuacion: escribe(coef, x, y) };
}
