import { MAX_PROF } from './limites';

/** Key names to which objects give a meaning of their own. */
const PROHIBIDAS = new Set(['__proto__', 'constructor', 'prototype', '__defineGetter__', '__defineSetter__']);

export type Objeto = Record<string, unknown>;

export const esObjeto = (v: unknown): v is Objeto => typeof v === 'object' && v !== null && !Array.isArray(v);

/** What a record holds as text: numbers are written out, and anything else is empty. */
export const comoTexto = (v: unknown): string => (typeof v === 'string' || typeof v === 'number' ? String(v) : '');

/** A deep copy without dangerous keys; absurd nesting is an error. */
export function sinClavesPeligrosas(v: unknown, prof = 0): unknown {
  if (typeof v !== 'object' || v === null) return v;
  if (prof > MAX_PROF) throw new Error('anidamiento excesivo');
  if (Array.isArray(v)) return v.map((e) => sinClavesPeligrosas(e, prof + 1));
  const copia: Objeto = {};
  for (const clave of Object.keys(v)) {
    if (!PROHIBIDAS.has(clave)) copia[clave] = sinClavesPeligrosas((v as Objeto)[clave], prof + 1);
  }
  return copia;
}

/** A value read as a number and brought into the range; `def` when it is none. */
export function finito<D>(v: unknown, min: number, max: number, def: D): number | D {
  const n = typeof v === 'object' && v !== null ? Number.NaN : v === undefined ? Number.NaN : Number(v);
  return Number.isFinite(n) ? Math.min(max, Math.max(min, n)) : def;
}

export const uno = <T extends string>(v: unknown, opciones: readonly T[], def: T): T =>
  opciones.includes(v as T) ? (v as T) : def;

/** The beginning of a text. A character of two units is never cut in half: half of one breaks what it is handed to. */
export const corta = (texto: string, tope: number): string => texto.slice(0, tope).replace(/[\uD800-\uDBFF]$/, '');

/** What a record holds as text, at most so long: what is endless would hold the page. `que` is told with what was cut. */
export function textoHasta(v: unknown, tope: number, que: string, avisa?: (texto: string) => void): string {
  const escrito = comoTexto(v);
  if (escrito.length <= tope) return escrito;
  avisa?.(`${que} tenía ${escrito.length} caracteres y se admiten ${tope}`);
  return corta(escrito, tope);
}
