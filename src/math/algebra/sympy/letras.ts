/** Names that are constants for the engine and never unknowns. */
export const CONSTANTES_LIBRES: ReadonlySet<string> = new Set(['e', 'pi', 'i', 'inf', 'oo']);

/** Letters that a formula derives or integrates by when it does not say. */
export const INDEPENDIENTES: readonly string[] = ['x', 't', 's', 'r', 'z', 'u'];

/** Letters that are solved for first: a line 3x + 4y = 12 is y = 3 − 3x/4. */
export const PREFERIDAS: readonly string[] = ['y', 'x', 'z', 't', 'u', 'v', 'w'];

export interface Transformada {
  operacion: string;
  /** The variable of the question and the one of the answer. */
  de: string;
  a: string;
}

export const TRANSFORMADAS: Readonly<Record<string, Transformada>> = {
  laplace: { operacion: 'laplace', de: 't', a: 's' },
  ilaplace: { operacion: 'laplace_inversa', de: 's', a: 't' },
  fourier: { operacion: 'fourier_transformada', de: 'x', a: 'k' },
  ifourier: { operacion: 'fourier_inversa', de: 'k', a: 'x' },
};
