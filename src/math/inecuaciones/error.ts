/** Everything that the solver refuses; the message is the Spanish sentence that the student reads. */
export class InecuacionError extends Error {
  override name = 'InecuacionError';
}

export const err = (mensaje: string): InecuacionError => new InecuacionError(mensaje);

/** Exact numbers or polynomials beyond what is worked with: the only failure that another method may take over. */
export class Crecido extends InecuacionError {
  constructor() {
    super(
      'Los números han crecido demasiado para el cálculo exacto: simplifica la inecuación o usa coeficientes más pequeños.',
    );
  }
}
