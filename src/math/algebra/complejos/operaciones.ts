import { EvalError } from '../../../core/comun/errores';
import * as C from '../../../core/numerico/complejo';

const RUIDO = 1e-12;
const GRADOS = 180 / Math.PI;

/** The same number as a fresh record without other fields; a plain number has no imaginary part. */
export const de = (z: C.Complejo | number): C.Complejo =>
  typeof z === 'number' ? C.complejo(z) : C.complejo(z.re, z.im);

export function entre(a: C.Complejo, b: C.Complejo): C.Complejo {
  if (C.esCero(b)) {
    throw new EvalError('No se puede dividir por cero: el divisor vale 0 (ni parte real ni imaginaria).');
  }
  return C.entre(a, b);
}

export function inverso(z: C.Complejo): C.Complejo {
  if (C.esCero(z)) throw new EvalError('El cero no tiene inverso: no se puede dividir por cero.');
  return C.entre(C.complejo(1), z);
}

export const polar = (z: C.Complejo): { r: number; theta: number; grados: number } => {
  // A −0 would turn the angle of a negative real number into −180°.
  const theta = C.argumento({ re: z.re, im: z.im + 0 });
  return { r: C.modulo(z), theta, grados: theta * GRADOS };
};

/** r at an angle in degrees, exact at the multiples of 90°. */
export function rectGrados(r: number, grados: number): C.Complejo {
  const g = grados % 360;
  return g % 90 === 0 ? C.limpia(C.rect(r, g / GRADOS)) : C.rect(r, g / GRADOS);
}

export const esReal = (z: C.Complejo): boolean => Math.abs(z.im) <= RUIDO * Math.abs(z.re);

export const iguales = (a: C.Complejo, b: C.Complejo): boolean =>
  (a.re === b.re && a.im === b.im) || C.modulo(C.resta(a, b)) <= RUIDO * Math.max(C.modulo(a), C.modulo(b));

/** The n n-th roots, from the principal one on, counterclockwise. */
export function raices(a: C.Complejo, indice: number): C.Complejo[] {
  const n = Math.round(indice);
  if (!(n >= 1)) throw new EvalError('El índice de la raíz tiene que ser un entero de 1 en adelante.');
  if (n > 100) throw new EvalError('Cien raíces son más que suficientes: pide un índice menor.');
  const { r, theta } = polar(a);
  const m = n === 3 ? Math.cbrt(r) : r ** (1 / n);
  return Array.from({ length: n }, (_, k) => C.limpia(C.rect(m, (theta + 2 * Math.PI * k) / n)));
}
