import { unidadEnFormula } from '../../../../core/escritura';
import { Units } from '../../../../core/unidades';
import { PREFIJOS as FACTORES } from '../../../../core/unidades/tabla';
import { CARAS, NOMBRES } from '../../../../datos/unidades-clase';

const esCompuesta = (sym: string): boolean => /[/^]/.test(sym);

/** How a unit is drawn on its button. */
export const caraDe = (sym: string): string =>
  CARAS[sym] ?? (esCompuesta(sym) ? unidadEnFormula(sym).replace(/^\\,/, '') : `\\mathrm{${sym}}`);

/** The Spanish name, without the registry's notes. */
export const nombreDe = (sym: string): string =>
  NOMBRES[sym] ?? (Units.resolveSym(sym)?.nombre.replace(/\s*\([^)]*\)$/, '') || sym);

/**
 * The unit with a prefix, or null when it takes none. Many letters put before a unit give another one: "m" and "in"
 * the minute, "c" and "d" the candela. So dimension and size must be those of the prefixed unit.
 */
export function conPrefijo(prefijo: string, sym: string): string | null {
  const factor = FACTORES.find(([p]) => p === prefijo)?.[1];
  const [base, junta] = [Units.resolveSym(sym), Units.resolveSym(prefijo + sym)];
  if (!factor || !base || !junta || junta.offset || !Units.dimEq(base.dim, junta.dim)) return null;
  return Math.abs(junta.factor / (base.factor * factor) - 1) < 1e-9 ? prefijo + sym : null;
}

export interface Escritura {
  latex: string;
  /** The prefix was left out. */
  sinPrefijo: boolean;
}

/** What a unit's button writes while a prefix is armed, or none. */
export function escribe(sym: string, prefijo: string | null): Escritura {
  const junta = prefijo ? conPrefijo(prefijo, sym) : null;
  return { latex: unidadEnFormula(junta ?? sym), sinPrefijo: !!prefijo && !junta };
}
