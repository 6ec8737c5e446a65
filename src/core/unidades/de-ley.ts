import { dimEq } from './dimension';
import { parseUnit } from './lee';
import type { Dim } from './tipos';

/**
 * What laws call by a letter. Who asks wants different things, each with a column of its own: what a value of that name
 * measures, what the variable of a plot counts, and which plain number lacks its unit.
 */
export interface LetraDeLey {
  /** In what it is measured, the usual unit first. */
  readonly mide: readonly string[];
  /** A value called so measures nothing else. */
  readonly solo: boolean;
  /**
   * Running through a law, it counts its unit: always; where the result then is something that laws have a name for, as
   * with the m of m·g and not of m·λ·L/d; or it may be a plain count as well, as the x of 2 kg·x.
   */
  readonly corre: 'siempre' | 'nombrado' | 'quizas' | null;
  /** Given as a plain number among quantities, it lacks its unit. */
  readonly falta: boolean;
}

const MODOS = ['siempre', 'nombrado', 'quizas'] as const;

type Uso = 'solo' | 'falta' | (typeof MODOS)[number];

const FILAS: readonly (readonly [letras: string, mide: string, ...usos: Uso[]])[] = [
  ['F', 'N', 'solo', 'nombrado'],
  ['P', 'Pa W N', 'solo', 'nombrado'],
  ['E W', 'J', 'solo', 'nombrado'],
  ['U', 'V', 'solo', 'nombrado'],
  ['V', 'V m^3', 'solo', 'nombrado'],
  ['I', 'A W/m^2', 'solo', 'nombrado'],
  ['p', 'kg*m/s', 'solo'],
  ['s', 'm', 'solo'],
  ['x', 'm', 'solo', 'quizas', 'falta'],
  ['d h', 'm', 'solo', 'siempre', 'falta'],
  ['v', 'm/s', 'solo', 'siempre', 'falta'],
  ['a', 'm/s^2', 'solo', 'siempre', 'falta'],
  ['t', 's', 'siempre', 'falta'],
  ['L', 'm H', 'siempre'],
  ['r', 'm', 'quizas', 'falta'],
  ['y', 'm', 'quizas'],
  ['T', 'K s', 'nombrado'],
  ['m', 'kg', 'nombrado', 'falta'],
  ['g', 'm/s^2', 'falta'],
  ['G', 'N*m^2/kg^2', 'falta'],
  ['k', 'N*m^2/C^2 N/m', 'falta'],
  ['R', 'J/(mol*K) ohm', 'nombrado', 'falta'],
  ['M', 'kg'],
  ['b l D', 'm', 'nombrado'],
  ['A S', 'm^2', 'nombrado'],
  ['q', 'C', 'nombrado'],
  ['Q', 'J C', 'nombrado'],
  ['c', 'J/(kg*K)'],
  ['alpha', '1/K'],
  // a way, a charge or what a battery gives, and a current: no numbers
  ['e', 'm C V'],
  ['i', 'A'],
];

const LETRAS: ReadonlyMap<string, LetraDeLey> = new Map(
  FILAS.flatMap(([letras, mide, ...usos]) => {
    const fila: LetraDeLey = {
      mide: mide.split(' '),
      solo: usos.includes('solo'),
      corre: MODOS.find((modo) => usos.includes(modo)) ?? null,
      falta: usos.includes('falta'),
    };
    return letras.split(' ').map((letra) => [letra, fila] as const);
  }),
);

/** The name that P(A ∪ B) has. */
const PROBABILIDAD = /^[Pp]_de(?:no)?[A-Zǂƻƍ]/;

/** The acidity of K_a·C is no bulk of anything: books give it without its unit. */
const ACIDEZ: LetraDeLey = { mide: ['mol/L'], solo: false, corre: null, falta: true };

/** A name is called after its letter: v_0 is a speed as v is, but a probability is no pressure. */
export const letraDeLey = (nombre: string): LetraDeLey | undefined =>
  PROBABILIDAD.test(nombre) ? undefined : nombre === 'K_a' ? ACIDEZ : LETRAS.get(nombre.replace(/[_₀-₉(].*$/u, ''));

/** Whether laws call what is measured so by that name; null where the name leaves it open. */
export function mideComo(nombre: string, dim: Dim): boolean | null {
  const letra = letraDeLey(nombre);
  if (letra?.mide.some((unidad) => dimEq(parseUnit(unidad).dim, dim))) return true;
  return letra?.solo ? false : null;
}

/** Whether laws have something called so that is measured like this; a name that they don't know may be anything. */
export const puedeMedir = (nombre: string, dim: Dim): boolean =>
  letraDeLey(nombre.replace(/^Delta/, ''))?.mide.some((unidad) => dimEq(parseUnit(unidad).dim, dim)) ?? true;
