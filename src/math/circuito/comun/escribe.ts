import { coma, menos } from '../../../core/comun/texto';
import { type Complejo, modulo } from '../../../core/numerico/complejo';
import { potenciaDe, prefijoDe } from './si';

/** «4,7 kΩ» */
export function conPrefijo(x: number, unidad: string): string {
  if (!Number.isFinite(x)) return '—';
  if (Math.abs(x) < 1e-15) return `0 ${unidad}`;
  const e = potenciaDe(x);
  return `${coma(String(Number((x / 10 ** e).toPrecision(4))))} ${prefijoDe(e)}${unidad}`;
}

/** «9,95 V ∠1,84°»; a dash for what is missing. */
export function formatea(z: Complejo | null | undefined, unidad: string, ca: boolean): string {
  if (!z || !Number.isFinite(z.re) || !Number.isFinite(z.im)) return '—';
  if (!ca) return conPrefijo(z.re, unidad);
  const r = modulo(z);
  const grados = r < 1e-15 ? 0 : Math.round((Math.atan2(z.im, z.re) * 18000) / Math.PI) / 100 + 0;
  return `${conPrefijo(r, unidad)} ∠${coma(String(grados))}°`;
}

/** The same where it is read: with the minus of the sheet, and on one line. */
export const enUnaLinea = (valor: string): string => menos(valor).replaceAll(' ', '\u00a0');
