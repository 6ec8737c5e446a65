let unidad = (_: string): boolean => false;

/** Tells the fields which words are units: this folder knows none. */
export function conoceUnidades(prueba: (palabra: string) => boolean): void {
  unidad = prueba;
}

let conValor = (_: string): boolean => false;
let nombre = conValor;

/**
 * Tells the fields which pieces of a formula name something that the sheet has given a value, and which are names at all:
 * «cuota = 3·k» has none until its sign is changed.
 */
export function conoceValores(prueba: (latex: string) => boolean, nombrado = prueba): void {
  conValor = prueba;
  nombre = nombrado;
}

export const esUnidad = (palabra: string): boolean => unidad(palabra);
export const tieneValor = (latex: string): boolean => conValor(latex);
export const esNombre = (latex: string): boolean => nombre(latex);

/** Whether a name, in LaTeX, is a variable of the sheet. */
export const esVariable = (latex: string): boolean => /^[a-z]/i.test(latex) && tieneValor(latex);

let magnitud = (_arriba: readonly string[], _abajo: readonly string[], _conNombres: boolean): boolean => false;

/**
 * Tells the fields whether units above a stroke and others below it measure something known; `conNombres` when some may as
 * well be variables.
 */
export function conoceMagnitudes(prueba: typeof magnitud): void {
  magnitud = prueba;
}

export const sonMagnitud: typeof magnitud = (...medida) => magnitud(...medida);
