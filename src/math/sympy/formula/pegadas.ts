/*
 * Hands the statement back unchanged, paired with an empty list of notices.
 */
import type { Region } from '../../../core/documento/tipos';
import type { Sentencia } from '../../../core/lenguaje/tipos';

export function partePegadas(st: Sentencia, _region: Region | null): { st: Sentencia; avisos: string[] } {
  return { st, avisos: [] };
}
