/** A formula that cannot be evaluated: the message is the Spanish text the user reads. */
export class EvalError extends Error {
  override name = 'EvalError';
  constructor(
    mensaje: string,
    /** The expression node it concerns, when there is one. */
    readonly nodo?: unknown,
  ) {
    super(mensaje);
  }
}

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
    super('NecesitaSimbolico');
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
  ) {
    super(mensaje);
  }
}
