/** The largest of any number of values. `Math.max(...valores)` fails with some hundred thousand of them. */
export const mayorDe = (valores: readonly number[], desde = Number.NEGATIVE_INFINITY): number =>
  valores.reduce((a, b) => Math.max(a, b), desde);

export const menorDe = (valores: readonly number[], desde = Number.POSITIVE_INFINITY): number =>
  valores.reduce((a, b) => Math.min(a, b), desde);
