import { coma } from '../../../core/comun/texto';
import { isComplex, isQuantity } from '../../../core/evaluador/valores';

/** Beyond it the next product would be infinite. */
const TOPE = 1e300;
const ALTOS = '⁰¹²³⁴⁵⁶⁷⁸⁹';

/** A value of the sheet as a plain number, in SI units; NaN when it is none. */
export function aNumero(v: unknown): number {
  if (v === null || v === undefined) return Number.NaN;
  if (isQuantity(v)) return v.si;
  if (isComplex(v)) return Math.abs(v.im) < 1e-12 ? v.re : Number.NaN;
  return Number(v);
}

function escrito(n: number): string {
  if (!Number.isFinite(n)) return n < 0 ? '−∞' : '∞';
  const [mantisa = '', orden = ''] = n.toExponential(2).split('e+');
  const alto = [...orden].map((c) => ALTOS[Number(c)]).join('');
  return `${coma(mantisa.replace(/\.?0+$/, '')).replace('-', '−')}×10${alto}`;
}

/** The number itself, unless calculating with it would end at infinity. */
export function dentroDelTope(n: number, rot: string): number {
  if (!(Math.abs(n) > TOPE)) return n;
  throw new Error(
    `«${rot}» = ${escrito(n)} es demasiado grande: por encima de 10³⁰⁰ las cuentas se desbordan (el mayor número que cabe es 1,8×10³⁰⁸) y saldría infinito. Usa un valor menor.`,
  );
}
