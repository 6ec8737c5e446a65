import { type Complejo, limpia } from '../../../core/numerico/complejo';
import { polar } from './operaciones';

/** So many significant digits, a decimal point, and e-notation for the very large and the very small. */
function cifras(x: number, n: number): string {
  const corto = Number(x.toPrecision(n)) + 0;
  const talla = Math.abs(corto);
  return talla !== 0 && (talla < 1e-4 || talla >= 1e6) ? corto.toExponential() : String(corto);
}

/** The coefficient of i: nothing for 1. */
const conI = (coeficiente: string): string => `${coeficiente === '1' ? '' : coeficiente}\\,i`;

/** Binomial form in LaTeX: 3 − 4\,i. */
export function latex(z: Complejo, n = 4): string {
  const { re, im } = limpia(z);
  const a = (re < 0 ? '−' : '') + cifras(Math.abs(re), n);
  const b = cifras(Math.abs(im), n);
  if (im === 0) return a;
  if (re === 0) return (im < 0 ? '−' : '') + conI(b);
  return `${a} ${im < 0 ? '−' : '+'} ${conI(b)}`;
}

/** Polar form as plain text: 4.472 ∠ 26.57°. */
export function textoPolar(z: Complejo, n = 4): string {
  const { r, grados } = polar(limpia(z));
  return `${cifras(r, n)} ∠ ${cifras(grados, n)}°`;
}
