import { EvalError } from '../../../../core/comun/errores';
import { type Celda, isBool, isComplex, isMatrix, isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { fraccionDe } from '../../../../core/unidades/numero';

/** Decimals as people type them: 9.8 stays 9.8, and its answers are decimals too. */
const CIFRAS_ESCRITAS = 9;
const TOL = 4e-16;
const Q_MAX = 1000;
const Q_ANGULO = 360;

/** The fraction that a number is, of 1 or of another number. */
function fraccion(x: number, maxQ: number, de = ''): string | null {
  const f = fraccionDe(x, TOL, maxQ);
  if (!f) return null;
  const arriba = !de ? `${f.p}` : Math.abs(f.p) === 1 ? `${f.p < 0 ? '-' : ''}${de}` : `${f.p}*${de}`;
  return f.q === 1 ? arriba : `${arriba}/${f.q}`;
}

/** A finite number as engine text: whole, as typed, as the fraction or the multiple of π that it is, else in full. */
export function numeroPy(x: number): string {
  if (Number.isNaN(x)) return 'nan';
  if (!Number.isFinite(x)) return x > 0 ? 'oo' : '-oo';
  const decimal = String(x);
  if (Number.isInteger(x) || decimal.replace(/^-?[0.]*|e.*|\./g, '').length <= CIFRAS_ESCRITAS) return decimal;
  return fraccion(x, Q_MAX) ?? fraccion(x / Math.PI, Q_ANGULO, 'pi') ?? decimal;
}

const complejo = (re: number, im: number): string => `(${numeroPy(re)} + (${numeroPy(im)})*I)`;

/** A cell as engine text. Throws when it is no number. */
export function celdaPy(c: Celda): string {
  if (isComplex(c)) return complejo(c.re, c.im);
  if (Number.isNaN(c.si)) throw new EvalError('celda no numérica');
  return numeroPy(c.si);
}

/** Engine text of a sheet value, in SI and without its units; null when it has none. */
export function valorAPy(v: Valor): string | null {
  if (isQuantity(v)) return Number.isNaN(v.si) ? null : numeroPy(v.si);
  if (isComplex(v)) return complejo(v.re, v.im);
  if (isMatrix(v)) return `Matrix([${v.data.map((fila) => `[${fila.map(celdaPy).join(', ')}]`).join(', ')}])`;
  return isBool(v) ? (v.bool ? 'True' : 'False') : null;
}
