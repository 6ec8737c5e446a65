/** Each row divides the step by this. */
const CON = 1.4;
const FILAS = 12;
/** Stop when the next order is this much worse than the best. */
const SEGURO = 2;

export interface Extrapolado {
  ans: number;
  err: number;
}

/**
 * Ridders' extrapolation of a difference quotient to a step of zero. `todas`: its error has all powers of the step,
 * as where two pieces of a function meet; otherwise only the even ones.
 */
export function ridders(cociente: (h: number) => number, paso: number, todas: boolean): Extrapolado {
  const factor = todas ? CON : CON * CON;
  let h = paso;
  let previa = [cociente(h)];
  let mejor: Extrapolado = { ans: previa[0]!, err: Number.POSITIVE_INFINITY };
  for (let i = 1; i < FILAS; i++) {
    h /= CON;
    const fila = [cociente(h)];
    let f = factor;
    for (let j = 1; j <= i; j++) {
      fila.push((fila[j - 1]! * f - previa[j - 1]!) / (f - 1));
      f *= factor;
      const err = Math.max(Math.abs(fila[j]! - fila[j - 1]!), Math.abs(fila[j]! - previa[j - 1]!));
      if (err <= mejor.err) mejor = { ans: fila[j]!, err };
    }
    if (Math.abs(fila[i]! - previa[i - 1]!) >= SEGURO * mejor.err) break;
    previa = fila;
  }
  return mejor;
}
