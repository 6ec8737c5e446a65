/** What a message is about, for whoever acts on it: its words may change. */
export type Motivo =
  /** A name that nobody gave a value. `calculable`: what stands behind it has one, and «=» was written for «:=». */
  | { clase: 'sin-valor'; nombre: string; calculable?: true }
  /** Nothing stands behind «:=» yet. */
  | { clase: 'incompleta' }
  /** A function got more or fewer arguments than it takes. */
  | { clase: 'argumentos'; caben: number; hay: number }
  /** What stands behind «=» was read as a unit, though its letters are variables above. */
  | { clase: 'letra-tapada' }
  /** Several letters have no value, or all have one, and any of them may be asked for. */
  | { clase: 'que-letra'; letra: string; conValor?: string[] }
  /** In letters the answer fills a page: with values for these it is short. */
  | { clase: 'muy-larga'; letra: string; faltan: string[] }
  /** Nothing was asked but whether two things are the same, and the message says it. */
  | { clase: 'comprobada' }
  /** The letter of C(5, 2) is a variable of the sheet. */
  | { clase: 'letra-de-libro'; letra: string }
  /** No function is called so. */
  | { clase: 'sin-funcion'; nombre: string }
  /** The f′ of a lens: no function f is there to have a derivative. */
  | { clase: 'letra-con-prima'; letra: string }
  /** A function that stands without its argument was raised to a power, as in f⁻¹(3). */
  | { clase: 'funcion-elevada' }
  /** A number, where only matrices and vectors have places to ask for. */
  | { clase: 'sin-indices' }
  /** It goes too deep, as a function does that calls itself without end. */
  | { clase: 'sin-fin' }
  /** The formula was over, and this sign followed. */
  | { clase: 'sobra'; signo: string }
  /** A sign stands where another one was due. */
  | { clase: 'esperaba-otro'; signo: string }
  /** Something is still to be filled. */
  | { clase: 'huecos' }
  /** A sign that is written to be read: nothing is calculated with it. */
  | { clase: 'solo-escritura' }
  /** A number that may be read in two ways, and has to be written otherwise. */
  | { clase: 'ambiguo' }
  /** The rows of a matrix are so nearly dependent that no figure of its inverse can be trusted. */
  | { clase: 'casi-singular' }
  /** A whole number has lost its last digits, which the algebra engine knows. */
  | { clase: 'sin-cifras' }
  /** There was no algebra engine to do it. */
  | { clase: 'sin-motor' };

/** A formula that cannot be evaluated: the message is the Spanish text the user reads. */
export class EvalError extends Error {
  override name = 'EvalError';
  constructor(
    mensaje: string,
    /** The expression node it concerns, when there is one. */
    readonly nodo?: unknown,
    public motivo?: Motivo,
  ) {
    super(mensaje);
  }
}

/**
 * For what may fail at thousands of places of a curve, or in hundreds of formulas while a slider moves: noting where each
 * error came from takes far longer than the calculation, and nobody reads it.
 */
export function sinRastro<T>(calcula: () => T): T {
  const donde = Error as { stackTraceLimit?: number };
  const antes = donde.stackTraceLimit;
  donde.stackTraceLimit = 0;
  try {
    return calcula();
  } finally {
    donde.stackTraceLimit = antes;
  }
}

/** What an error is about, where it says so. */
export const motivoDeError = (error: unknown): Motivo | undefined =>
  error instanceof Error ? (error as { motivo?: Motivo }).motivo : undefined;

/** An error that is not of the evaluator and says what it is about. */
export const conMotivo = (mensaje: string, motivo: Motivo): Error => Object.assign(new Error(mensaje), { motivo });

/** The name whose missing value made something fail. */
export const nombreSinValor = (error: unknown): string | null => {
  const motivo = motivoDeError(error);
  return motivo?.clase === 'sin-valor' ? motivo.nombre : null;
};

/** A true value too large for a double. */
export class Desborde extends EvalError {
  override name = 'Desborde';
}

/** Values of different classes combined. */
export class ErrorDimensional extends EvalError {
  override name = 'ErrorDimensional';
}

/** Not a failure: the work belongs to the algebra engine. Recognised by its name. */
export class NecesitaSimbolico extends Error {
  override name = 'NecesitaSimbolico';
  constructor() {
    super('Esto lo responde el motor simbólico, y aquí va un número.');
  }
}

/** A name that cannot be read from here: its definition failed or stands further down. */
export class DependencyError extends Error {
  override name = 'DependencyError';
  constructor(
    mensaje: string,
    /** Id of the region at fault, where there is one. */
    readonly dependencia?: string,
    /** The name is defined only further down the sheet. */
    readonly masAbajo = false,
    /** Its definition waits for a letter's value, as a law does, or is no number. */
    readonly sinValor = false,
  ) {
    super(mensaje);
  }
}
