/** How far from its default place the user moved a label, in whole pixels; never nothing at all. */
export interface Corrimiento {
  dx: number;
  dy: number;
}

const TOPE = 200;
const MAX_CLAVES = 24;
const CLAVE = /^[\w:-]{1,24}$/;
const PROHIBIDAS = new Set(['__proto__', 'constructor', 'prototype']);

function entero(v: unknown): number {
  const n = Math.round(Number(v));
  return Number.isFinite(n) ? Math.min(TOPE, Math.max(-TOPE, n)) || 0 : 0;
}

/** A stored offset, cleaned; null when it moves nothing. */
export function saneaCorrimiento(e: unknown): Corrimiento | null {
  if (typeof e !== 'object' || e === null) return null;
  const { dx, dy } = e as Partial<Record<keyof Corrimiento, unknown>>;
  const limpio = { dx: entero(dx), dy: entero(dy) };
  return limpio.dx || limpio.dy ? limpio : null;
}

/** Stored offsets by label, cleaned; null when none is left. */
export function saneaMapa(m: unknown): Record<string, Corrimiento> | null {
  if (typeof m !== 'object' || m === null || Array.isArray(m)) return null;
  const limpias = Object.entries(m)
    .filter(([clave]) => CLAVE.test(clave) && !PROHIBIDAS.has(clave))
    .map(([clave, e]) => [clave, saneaCorrimiento(e)] as const)
    .filter((par): par is [string, Corrimiento] => par[1] !== null)
    .slice(0, MAX_CLAVES);
  return limpias.length ? Object.fromEntries(limpias) : null;
}
