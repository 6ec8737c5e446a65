import { coma, menos, volado } from '../../../core/comun/texto';
import { cifras } from '../../../core/unidades/formato';

/** A number for reading: decimal comma, long minus, raised exponents. */
const legible = (texto: string): string => menos(coma(texto.replace(/\^(-?\d+)/, (_, e: string) => volado(e))));

/** A rate as a percentage with so many significant digits: 0.055 → "5,5 %". */
export const porc = (i: number, digitos = 6): string =>
  Number.isFinite(i) ? `${legible(cifras(100 * i, digitos))} %` : '—';

/** An amount with two decimals; from five whole digits on, in groups of three. */
export function moneda(x: number): string {
  if (!Number.isFinite(x)) return '—';
  if (Math.abs(x) >= 1e15) return legible(cifras(x, 6));
  const [entera, decimales] = Math.abs(redondea(x)).toFixed(2).split('.') as [string, string];
  const grupos = entera.length > 4 ? entera.replace(/\B(?=(\d{3})+$)/g, '\u202f') : entera;
  return `${redondea(x) < 0 ? '−' : ''}${grupos},${decimales}`;
}

/**
 * Rounded as money is: a half goes away from zero. Fifteen digits are kept first, which takes away the error of the
 * binary form: 1.005 is 1.01.
 */
export function redondea(x: number, decimales = 2): number {
  const y = x * 10 ** decimales;
  // Also null, which would count as 0: a missing amount stays missing.
  if (!Number.isFinite(x) || !Number.isFinite(y)) return x;
  return (Math.sign(x) * Math.round(Math.abs(Number(y.toPrecision(15))))) / 10 ** decimales + 0;
}

/** A known value: a finite number. */
export const hay = (x: unknown): x is number => typeof x === 'number' && Number.isFinite(x);

/** A warning for a rate typed as 0.05 where 5 was meant, or far too large. It never changes the number. */
export function avisoDePorciento(p: number | null, rotulo?: string): string | null {
  if (!hay(p) || p === 0) return null;
  const sujeto = rotulo ? `«${rotulo}»` : 'La tasa';
  if (Math.abs(p) < 1) {
    const escribe = coma(String(Number((100 * p).toPrecision(6))));
    return `${sujeto} se ha leído como ${porc(p / 100)} (aquí las tasas van en tanto por ciento). Si querías el ${porc(p)}, escribe ${escribe}.`;
  }
  return Math.abs(p) > 100 ? `${sujeto} vale ${porc(p / 100)}: es correcto si de verdad es esa, pero repásala.` : null;
}
