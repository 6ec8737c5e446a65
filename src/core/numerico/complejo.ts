import { EvalError } from '../comun/errores';

/** Complex arithmetic on plain records. Multivalued functions give their principal value. */
export interface Complejo {
  readonly re: number;
  readonly im: number;
}

export const complejo = (re: number, im = 0): Complejo => ({ re, im });

export const suma = (a: Complejo, b: Complejo): Complejo => ({ re: a.re + b.re, im: a.im + b.im });
export const resta = (a: Complejo, b: Complejo): Complejo => ({ re: a.re - b.re, im: a.im - b.im });
export const por = (a: Complejo, b: Complejo): Complejo => ({
  re: a.re * b.re - a.im * b.im,
  im: a.re * b.im + a.im * b.re,
});
export const escala = (a: Complejo, k: number): Complejo => ({ re: a.re * k, im: a.im * k });
export const opuesto = (a: Complejo): Complejo => ({ re: -a.re, im: -a.im });
export const conjugado = (a: Complejo): Complejo => ({ re: a.re, im: -a.im });
export const modulo = (a: Complejo): number => Math.hypot(a.re, a.im);
/** In radians, from −π to π. */
export const argumento = (a: Complejo): number => Math.atan2(a.im, a.re);
export const esCero = (a: Complejo): boolean => a.re === 0 && a.im === 0;

/** a/b by Smith's method, which keeps the digits when the parts of b differ greatly in size. */
export function entre(a: Complejo, b: Complejo): Complejo {
  if (Math.abs(b.re) >= Math.abs(b.im)) {
    const r = b.im / b.re;
    const d = b.re + b.im * r;
    return { re: (a.re + a.im * r) / d, im: (a.im - a.re * r) / d };
  }
  const r = b.re / b.im;
  const d = b.re * r + b.im;
  return { re: (a.re * r + a.im) / d, im: (a.im * r - a.re) / d };
}

export const rect = (r: number, angulo: number): Complejo => ({ re: r * Math.cos(angulo), im: r * Math.sin(angulo) });

export const ln = (z: Complejo): Complejo => ({ re: Math.log(modulo(z)), im: argumento(z) });

/** The number without the last digits that only rounding put there: 0.30000000000000004 is 0.3. */
export function limpio(x: number): number {
  const corto = Number(x.toPrecision(14));
  return Math.abs(x - corto) <= 4 * Number.EPSILON * Math.abs(x) ? corto : x;
}

/** The same for both parts; a part that is nothing beside the other is 0. */
export function limpia(z: Complejo): Complejo {
  const ruido = 1e-15 * Math.max(Math.abs(z.re), Math.abs(z.im));
  const parte = (x: number) => (Math.abs(x) <= ruido ? 0 : limpio(x));
  return { re: parte(z.re), im: parte(z.im) };
}

/** Cleaned, so that e^(iπ) + 1 is 0. */
export const exp = (z: Complejo): Complejo => limpia(rect(Math.exp(z.re), z.im));

function potenciaEntera(z: Complejo, n: number): Complejo {
  let r: Complejo = { re: 1, im: 0 };
  let base = n < 0 ? entre(r, z) : z;
  for (let k = Math.abs(n); k > 0; k = Math.floor(k / 2)) {
    if (k % 2 === 1) r = por(r, base);
    base = por(base, base);
  }
  return r;
}

/** z to a real power, cleaned. Whole exponents go by squaring: (1 + i)² is exactly 2i. */
export function potencia(z: Complejo, n: number): Complejo {
  if (!Number.isFinite(n)) throw new EvalError('El exponente tiene que ser un número.');
  if (esCero(z)) {
    if (n > 0) return { re: 0, im: 0 };
    throw new EvalError('Cero elevado a un exponente que no es positivo no está definido.');
  }
  if (Number.isInteger(n) && Math.abs(n) <= 1024) return limpia(potenciaEntera(z, n));
  return limpia(rect(modulo(z) ** n, argumento(z) * n));
}

/** The principal square root, without subtracting nearly equal numbers. */
export function raizCuadrada(z: Complejo): Complejo {
  if (z.im === 0) return z.re >= 0 ? { re: Math.sqrt(z.re), im: 0 } : { re: 0, im: Math.sqrt(-z.re) };
  const t = Math.sqrt((modulo(z) + Math.abs(z.re)) / 2);
  const u = Math.abs(z.im) / (2 * t);
  const [re, im] = z.re >= 0 ? [t, u] : [u, t];
  return limpia({ re, im: z.im < 0 ? -im : im });
}
