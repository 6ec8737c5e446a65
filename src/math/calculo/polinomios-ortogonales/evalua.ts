import { coefsRecurrencia } from './familias';
import { compruebaAlfa, compruebaN, normalizaTipo, type Tipo } from './valida';

/** Values that share a power of two, so that high degrees do not overflow on the way. */
export interface Escalados {
  d: number[];
  exp: number;
}

const PASO = 512;

/** y·2^exp */
export function conEscala(y: number, exp: number): number {
  let r = y;
  for (let e = exp; e > 0; e -= PASO) r *= 2 ** PASO;
  return r;
}

/**
 * The member of degree n and its first m derivatives at x, by the recurrence and its own derivatives. Nothing is
 * expanded into powers, whose sum loses every digit from degree 40 on.
 */
export function derivadas(tipo: Tipo, alfa: number, n: number, x: number, m: number): Escalados {
  const { num } = coefsRecurrencia(tipo, alfa);
  let antes = new Array<number>(m + 1).fill(0);
  let d = antes.map((_, j): number => (j === 0 ? 1 : 0));
  let exp = 0;
  for (let k = 0; k < n; k++) {
    const { a, b, c } = num(k);
    const nuevo = d.map((y, j) => (a * x + b) * y + (j ? j * a * d[j - 1]! : 0) - c * antes[j]!);
    [antes, d] = [d, nuevo];
    if (d.some((y) => Math.abs(y) > 2 ** PASO)) {
      antes = antes.map((y) => y / 2 ** PASO);
      d = d.map((y) => y / 2 ** PASO);
      exp += PASO;
    }
  }
  return { d, exp };
}

export function valorYDerivada(tipo: Tipo, alfa: number, n: number, x: number): { p: number; dp: number } {
  const { d, exp } = derivadas(tipo, alfa, n, x, 1);
  return { p: conEscala(d[0]!, exp), dp: conEscala(d[1]!, exp) };
}

/** p_n(x) and p_n′(x) of a family. */
export function evalua(tipo: string, n: number, x: number, alfa?: number): { p: number; dp: number } {
  const t = normalizaTipo(tipo);
  const grado = compruebaN(n);
  return valorYDerivada(t, compruebaAlfa(alfa), grado, x);
}
