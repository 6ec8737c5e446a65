/**
 * Exponents of m, kg, s, A, K, mol, cd, rad and bit, in this order. The radian has a place of its own so that
 * degrees and turns can be told apart, but counts as 1 wherever two values are asked to be of the same class.
 */
export type Dim = readonly number[];

export const NDIM = 9;
/** The place of the angle in a dimension vector. */
export const I_ANG = 7;

/** A unit a value can be shown in: v of it is v × factor + offset in SI. */
export class Unit {
  constructor(
    readonly dim: Dim,
    readonly factor: number,
    readonly offset = 0,
    /** In the registry's form: "kg·m/s^2", "degC", "ohm"; empty for no unit. */
    readonly texto = '',
    /** Of a computed result in a named unit: the user's own units behind it, as atm·L behind J. */
    readonly origen: readonly (readonly [sym: string, exponente: number])[] | null = null,
  ) {}
}

/** A number with a dimension: the value kind of every real number of the sheet. */
export class Quantity {
  constructor(
    /** In SI base units; a temperature on a shifted scale is held as absolute kelvin. */
    readonly si: number,
    readonly dim: Dim,
    /** Display unit; null lets the registry choose one for the dimension. */
    readonly unit: Unit | null = null,
  ) {}

  /** The number in its display unit. */
  value(): number {
    return this.unit ? this.valueIn(this.unit) : this.si;
  }

  valueIn(u: Unit): number {
    return (this.si - u.offset) / u.factor;
  }

  /** True when every exponent is zero, the angle's not counted. */
  isDimensionless(): boolean {
    return this.dim.every((e, i) => i === I_ANG || e === 0);
  }
}

/** An entry of the registry, keyed by its symbol. */
export interface EntradaUnidad {
  readonly sym: string;
  readonly dim: Dim;
  readonly factor: number;
  readonly offset: number;
  /** Spanish name, lower case, singular. */
  readonly nombre: string;
  readonly prefijable: boolean;
  /** A prefix put before another unit, generated or built on the fly. */
  readonly prefijado: boolean;
  /** Only on aliases that stand for a unit expression: the text to show and the expression. */
  readonly muestra?: string;
  readonly compuesto?: string;
}

/** How numbers are written. A region's own number format is merged into it. */
export interface Formato {
  /** Significant digits; 6 when absent. */
  sig?: number;
  /** Fixed number of decimals, only in decimal form. */
  dec?: number | null;
  modo?: null | 'fraccion' | 'cientifica' | 'ingenieria';
  /** Up to this size, in SI units, the value is what rounding leaves of a sum that gives zero. */
  nada?: number;
}

export interface OpcionesFormato extends Formato {
  tolFraccion?: number;
  /** Unit text to show the quantity in instead of its own display unit. */
  unidad?: string;
  /** Choose the SI prefix that makes the number natural. */
  auto?: boolean;
}

export interface TextoNumero {
  texto: string;
  latex: string;
  /** Fraction form was asked for and no fraction is close enough. */
  sinFraccion?: true;
}

export interface TextoMagnitud extends TextoNumero {
  /** The number shown. */
  valor: number;
  /** The unit as shown, and as it stands in the registry. */
  unidad: string;
  unidadCruda: string;
}
