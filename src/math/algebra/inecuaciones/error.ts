/** Everything that the solver refuses; the message is the Spanish sentence that the student reads. */
export class InecuacionError extends Error {
  override name = 'InecuacionError';
}

export const err = (mensaje: string): InecuacionError => new InecuacionError(mensaje);

/** Other letters than the unknown stand in it, without a value. */
export class ConOtrasLetras extends InecuacionError {}

/** No formula solves it: another method may take over. */
export class SinFormula extends InecuacionError {}

/** Exact numbers or polynomials beyond what is worked with. */
export class Crecido extends SinFormula {
  constructor() {
    super(
      'Los números han crecido demasiado para el cálculo exacto: simplifica la inecuación o usa coeficientes más pequeños.',
    );
  }
}
