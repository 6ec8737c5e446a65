/*
 * Reads a list of strokes of unknown origin and reports in words what did not survive. The list is
 * cut to its limit first; each record then has its long point lists shortened and goes through
 * limpiaTrazo. Both steps add to one shared tally, which becomes at most one notice per kind of
 * loss, after all strokes are read.
 */
import type { AlgunTrazo } from '../../../core/ajenos';
import { esObjeto } from '../../../core/hoja/copia';
import { MAX_PUNTOS, MAX_TRAZOS, PROF_MAX } from './limites';
import { limpiaTrazo } from './limpia';

interface Cuentas {
  cortados: number;
  ilegibles: number;
}

/** Pieces of a tree; a group too deep to be read counts as one. */
function piezas(t: unknown, nivel = 0): number {
  // Groups themselves do not count, only what hangs from them, so an empty group is worth 0.
  if (!esObjeto(t) || t.t !== 'grupo' || !Array.isArray(t.hijos) || nivel > PROF_MAX) return 1;
  return t.hijos.reduce((n: number, h) => n + piezas(h, nivel + 1), 0);
}

/** The record with no list of points longer than allowed. */
function conTope(t: unknown, cuentas: Cuentas, nivel = 0): unknown {
  if (!esObjeto(t) || nivel > PROF_MAX) return t;
  if (t.t === 'grupo' && Array.isArray(t.hijos)) {
    // Copies on the way down: the record that came in is left as it was.
    return { ...t, hijos: t.hijos.map((h) => conTope(h, cuentas, nivel + 1)) };
  }
  if (!Array.isArray(t.pts) || t.pts.length <= MAX_PUNTOS) return t;
  cuentas.cortados++;
  return { ...t, pts: t.pts.slice(0, MAX_PUNTOS) };
}

function lee(crudo: unknown, cuentas: Cuentas): AlgunTrazo[] {
  const corto = conTope(crudo, cuentas);
  const limpio = limpiaTrazo(corto);
  if (!limpio) cuentas.ilegibles++;
  else if (limpio.t === 'grupo') cuentas.ilegibles += Math.max(0, piezas(corto) - piezas(limpio));
  return limpio ? [limpio] : [];
}

/** The strokes of a record from outside. `avisa` takes what was cut, in Spanish. */
export function leeTrazos(v: unknown, avisa: (texto: string) => void = () => {}): AlgunTrazo[] {
  const todos = Array.isArray(v) ? v : [];
  const cuentas: Cuentas = { cortados: 0, ilegibles: 0 };
  if (todos.length > MAX_TRAZOS) avisa(`un dibujo tenía ${todos.length} trazos y se admiten ${MAX_TRAZOS}`);
  // Strokes beyond the limit are neither read nor tallied; the notice above is all that tells of
  // them.
  const trazos = todos.slice(0, MAX_TRAZOS).flatMap((t) => lee(t, cuentas));
  const { cortados, ilegibles } = cuentas;
  if (cortados === 1) avisa(`un trazo de un dibujo tenía más de ${MAX_PUNTOS} puntos y se cortó`);
  else if (cortados > 1) avisa(`${cortados} trazos de un dibujo tenían más de ${MAX_PUNTOS} puntos y se cortaron`);
  if (ilegibles === 1) avisa('un trazo ilegible de un dibujo se descartó');
  else if (ilegibles > 1) avisa(`${ilegibles} trazos ilegibles de un dibujo se descartaron`);
  return trazos;
}
