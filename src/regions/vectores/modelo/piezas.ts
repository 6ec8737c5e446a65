import { esObjeto } from '../../../core/hoja';
import type { P2 } from '../../../kits/plano/tipos';

/** Coordinates beyond it are damage, not drawing: stars stand within, in metres too. */
export const TOPE = 1e24;

const ID = /^[A-Za-z][\w-]{0,23}$/;
export const idOk = (id: unknown): id is string => typeof id === 'string' && ID.test(id) && !(id in {});

const cabe = (x: unknown): x is number => typeof x === 'number' && Math.abs(x) <= TOPE;

/** A point of so many coordinates, as a new list. */
export function punto(p: unknown, n: readonly number[] = [2, 3]): number[] | undefined {
  return Array.isArray(p) && n.includes(p.length) && p.every(cabe) ? [...p] : undefined;
}
export const punto2 = (p: unknown): P2 | undefined => punto(p, [2]) as P2 | undefined;

const ESCALAR =
  /^(?:[+−-]?\d+(?:[.,]\d+)?(?:\/\d+(?:[.,]\d+)?)?|[A-Za-z\u0370-\u03ff][A-Za-z\d\u0370-\u03ff]*(?:_\{?[A-Za-z\d\u0370-\u03ff]+\}?)?)$/;

/** A factor as it is saved: a number, its text, or the name of a scalar of the sheet. Null: none. */
export function escalarOk(a: unknown): string | number | null {
  if (typeof a === 'number') return Number.isFinite(a) ? a : null;
  const texto = typeof a === 'string' ? a.trim() : '';
  return texto.length <= 24 && ESCALAR.test(texto) ? texto : null;
}

/** A number, or the text of one, within limits; nothing when it is none. */
export function medida(v: unknown, min: number, max: number, sinMin = false): number | undefined {
  if (v === undefined || v === '' || typeof v === 'object') return undefined;
  const n = Number(v);
  return Number.isFinite(n) && n <= max && (sinMin ? n > min : n >= min) ? n : undefined;
}

/** The record without the keys that have nothing. */
export const conValor = <T extends object>(o: T): T =>
  Object.fromEntries(Object.entries(o).filter(([, v]) => v !== undefined)) as T;

export { esObjeto };
