import { coma } from '../../../core/comun/texto';
import { LIM, NF } from './limites';
import { textoCelda } from './texto';
import type { CeldaCal, FormatoCelda, TipoNumero } from './tipos';

const COLOR = /^#[0-9a-f]{6}$/i;

export const color = (v: unknown): string | undefined =>
  typeof v === 'string' && COLOR.test(v) ? v.toLowerCase() : undefined;

/** A whole number brought into a range; undefined when it is none. */
export function entero(v: unknown, min: number, max: number): number | undefined {
  if (v === null || v === undefined || v === '') return undefined;
  const n = Math.round(Number(v));
  return Number.isFinite(n) ? Math.min(max, Math.max(min, n)) : undefined;
}

/** A clean format, or null when nothing of it is left. */
export function validaFormato(v: unknown): FormatoCelda | null {
  if (typeof v !== 'object' || v === null) return null;
  const de = v as Record<string, unknown>;
  const fmt: FormatoCelda = {};
  for (const k of ['b', 'i', 'u'] as const) if (de[k]) fmt[k] = 1;
  for (const k of ['c', 'f'] as const) {
    const valor = color(de[k]);
    if (valor) fmt[k] = valor;
  }
  if (de.a === 'l' || de.a === 'c' || de.a === 'r') fmt.a = de.a;
  if (NF.includes(de.nf as TipoNumero)) fmt.nf = de.nf as TipoNumero;
  const d = entero(de.d, 0, 10);
  if (d !== undefined) fmt.d = d;
  return Object.keys(fmt).length > 0 ? fmt : null;
}

export const decimalesDe = (fmt: FormatoCelda): number => fmt.d ?? 2;

const GRUPOS = /\B(?=(\d{3})+$)/g;

/** Above 10²¹ the browser's own text is in exponent form. */
const fijo = (n: number, d: number): string =>
  n < 1e21 ? n.toFixed(d) : `${BigInt(n)}${d > 0 ? `.${'0'.repeat(d)}` : ''}`;

/** The number as its format shows it; null when there is no number format. */
export function numeroConFormato(n: number, fmt: FormatoCelda | null | undefined): string | null {
  if (!fmt?.nf || !Number.isFinite(n)) return null;
  const d = decimalesDe(fmt);
  if (fmt.nf === 'cien') {
    const [mantisa = '', exponente = ''] = n.toExponential(d).split('e');
    return `${coma(mantisa)}E${exponente[0]}${exponente.slice(1).padStart(2, '0')}`;
  }
  const [parteEntera = '', decimales] = fijo(Math.abs(fmt.nf === 'pct' ? n * 100 : n), d).split('.');
  const cuerpo = fmt.nf === 'mil' ? parteEntera.replace(GRUPOS, '.') : parteEntera;
  const texto = decimales ? `${cuerpo},${decimales}` : cuerpo;
  return `${n < 0 && /[1-9]/.test(texto) ? '-' : ''}${texto}${fmt.nf === 'pct' ? '%' : ''}`;
}

/** What the grid shows of a cell. */
export function textoConFormato(celda: CeldaCal | null | undefined, fmt: FormatoCelda | null | undefined): string {
  const valor = celda?.[1];
  return (typeof valor === 'number' ? numeroConFormato(valor, fmt) : null) ?? textoCelda(celda);
}

/** The key of a cell's format, and back; null for one that points outside the sheet. */
export const claveFmt = (r: number, c: number): string => `${r},${c}`;

export function deClaveFmt(clave: string): [r: number, c: number] | null {
  const partes = /^(\d{1,5}),(\d{1,3})$/.exec(clave);
  const [r, c] = [Number(partes?.[1]), Number(partes?.[2])];
  return partes && r < LIM.filas && c < LIM.cols ? [r, c] : null;
}
