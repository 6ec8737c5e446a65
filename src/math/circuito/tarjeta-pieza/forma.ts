import { type Complejo, limpia, modulo, resta } from '../../../core/numerico/complejo';
import { dimEq } from '../../../core/unidades/dimension';
import type { Dim } from '../../../core/unidades/tipos';
import type { TipoPieza } from '../comun/tipos';
import { deCodigo, normaliza } from '../valor/normaliza';
import { leeNumero } from './numeros';

/** How a value is written; a plain number has neither prefix nor unit. */
export type Forma = { prefijo: string; unidad: string } & (
  | { forma: 'simple'; numero: number }
  /** In degrees. */
  | { forma: 'fasor'; modulo: number; angulo: number }
  | { forma: 'rect'; re: number; im: number }
);

export interface Valor extends Complejo {
  dim: Dim;
}

const N = String.raw`[+\-−]?\s*(?:\d+(?:[.,]\d*)?|[.,]\d+)(?:[eE][+-]?\d+)?`;
const UNIDAD = String.raw`(?<p>[pnuµμmkKMG]?)(?<u>[Ω\u2126HFVAS])`;
const I = String.raw`(?:(?<im>(?:\d+(?:[.,]\d*)?|[.,]\d+)?(?:[eE][+-]?\d+)?)\s*[·*]?\s*[ij]|[ij]\s*[·*]?\s*(?<ji>\d+(?:[.,]\d*)?))`;
const patron = (t: string): RegExp => new RegExp(`^${t}$`, 'u');

const PATRONES: readonly [Forma['forma'], RegExp][] = [
  ['fasor', patron(String.raw`(?<n>${N})\s*${UNIDAD}\s*∠\s*\(?(?<g>${N})\s*°\)?`)],
  ['fasor', patron(String.raw`\(?(?<n>${N})\s*∠\s*(?<g>${N})\s*°\)?\s*${UNIDAD}`)],
  ['simple', patron(String.raw`(?<n>${N})\s*${UNIDAD}`)],
  ['simple', patron(`(?<n>${N})`)],
  ['rect', patron(String.raw`\(?\s*(?<re>${N})\s*(?<s>[+\-−])\s*${I}\s*\)?\s*${UNIDAD}`)],
  ['rect', patron(String.raw`\(?\s*(?<s>[+\-−]?)\s*${I}\s*\)?\s*${UNIDAD}`)],
];

const PREFIJO: Readonly<Record<string, string>> = { u: 'µ', μ: 'µ', K: 'k' };
const numero = (t: string | undefined): number => leeNumero(t ?? '') ?? 0;

/** The form of a value's text; null for a name of the sheet or a calculation. */
export function forma(texto: string): Forma | null {
  for (const [cual, re] of PATRONES) {
    const g = re.exec(texto.trim())?.groups;
    if (!g) continue;
    const cola = { prefijo: PREFIJO[g.p ?? ''] ?? g.p ?? '', unidad: g.u === '\u2126' ? 'Ω' : (g.u ?? '') };
    if (cual === 'simple') return { forma: cual, numero: numero(g.n), ...cola };
    if (cual === 'fasor') return { forma: cual, modulo: numero(g.n), angulo: numero(g.g), ...cola };
    const im = g.ji || g.im ? numero(g.ji || g.im) : 1;
    return { forma: cual, re: numero(g.re), im: g.s === '-' || g.s === '−' ? -im : im, ...cola };
  }
  return null;
}

/** Without an exponent down to what parts are worth: drawings write the value as it stands. */
function num(x: number): string {
  const texto = String(Number(x.toPrecision(15)) + 0);
  const [, decimales = '', e] = /^-?\d(?:\.(\d+))?e-(\d+)$/.exec(texto) ?? [];
  return e && Number(e) <= 15 ? Number(texto).toFixed(Number(e) + decimales.length) : texto;
}

/** The text of a value as the core reads it: decimal point, complex numbers in brackets. */
export function recompone(d: Forma | null): string {
  if (!d) return '';
  const cola = d.unidad ? ` ${d.prefijo}${d.unidad}` : '';
  switch (d.forma) {
    case 'simple':
      return num(d.numero) + cola;
    case 'fasor':
      return `${num(d.modulo)}${cola}∠${num(d.angulo)}°`;
    case 'rect':
      if (d.im === 0) return num(d.re) + cola;
      if (d.re === 0) return `${num(d.im)}i${cola}`;
      return `(${num(d.re)} ${d.im < 0 ? '-' : '+'} ${num(Math.abs(d.im))}i)${cola}`;
  }
}

const esRegistro = (v: unknown): v is Record<string, unknown> => typeof v === 'object' && v !== null;

/** A value of the core as a complex number in SI units, without what rounding left; null for anything else. */
export function comoComplejo(v: unknown): Valor | null {
  if (!esRegistro(v) || !Array.isArray(v.dim)) return null;
  const dim = v.dim as Dim;
  if (typeof v.si === 'number') return { re: v.si, im: 0, dim };
  return typeof v.re === 'number' && typeof v.im === 'number' ? { ...limpia({ re: v.re, im: v.im }), dim } : null;
}

/** Same magnitude, same number up to rounding. */
export const mismoValor = (a: Valor | null, b: Valor | null): boolean =>
  a !== null && b !== null && dimEq(a.dim, b.dim) && modulo(resta(a, b)) <= 1e-9 * Math.max(modulo(a), modulo(b));

export type Lector = (texto: string) => unknown;

export type Descomposicion =
  | ({ ok: true; texto: string; valor: Valor } & Forma)
  | { ok: false; forma: 'libre'; texto: string; razon: string; valor: Valor | null };

function lee(texto: string, lector: Lector): Valor | null {
  try {
    return comoComplejo(lector(texto));
  } catch {
    return null;
  }
}

/** A value as its part reads it: the core alone knows neither «2,2 kΩ» nor «4k7». */
export const leeValor = (texto: string, tipo: TipoPieza, lector: Lector): Valor | null =>
  lee(texto, lector) ?? lee(normaliza(texto, { tipo }).texto, lector);

/** Whether a value may be shown as a number or a phasor: only when writing it that way leaves it as it is. */
export function descompone(texto: string, tipo: TipoPieza, lector: Lector | null): Descomposicion {
  const libre = (razon: string, valor: Valor | null = null): Descomposicion => ({
    ok: false,
    forma: 'libre',
    texto,
    razon,
    valor,
  });
  if (!texto.trim()) return libre('vacío');
  if (!lector) return libre('sin lector');
  const valor = leeValor(texto, tipo, lector);
  if (!valor) return libre('el núcleo no lo lee como un número');
  const d = forma(texto) ?? forma(deCodigo(texto, tipo) ?? '');
  if (!d) return libre('es una fórmula (una variable de la hoja o una cuenta)', valor);
  const reescrito = recompone(d);
  if (!mismoValor(valor, lee(reescrito, lector))) return libre('al reescribirlo no da lo mismo', valor);
  return { ok: true, ...d, texto: reescrito, valor };
}
