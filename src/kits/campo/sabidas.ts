let unidad = (_: string): boolean => false;
let sigue = (_grande: string, _chica: string): boolean => false;

/**
 * Tells the fields which words are units, and which of them go on with a measure in another, as «3 h 20 min»: this folder
 * knows none.
 */
export function conoceUnidades(prueba: (palabra: string) => boolean, sigueCon = sigue): void {
  unidad = prueba;
  sigue = sigueCon;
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

export const sigueMedida = (grande: string, chica: string): boolean => sigue(grande, chica);
export const esUnidad = (palabra: string): boolean => unidad(palabra);
export const tieneValor = (latex: string): boolean => conValor(latex);
export const esNombre = (latex: string): boolean => nombre(latex);

/** Whether a name, in LaTeX, is a variable of the sheet. */
export const esVariable = (latex: string): boolean => /^[a-z]/i.test(latex) && tieneValor(latex);

type Unidades = readonly string[];
type Cociente = 'de-libro' | 'de-oficio' | 'raro' | 'repetido';
let cociente = (_arriba: Unidades, _abajo: Unidades, _mas: Unidades): Cociente => 'raro';

/**
 * Tells the fields what becomes of a quotient of units when more of them go below: what every book measures, what a trade
 * does, something rare, or nothing, since such a unit stands there already.
 */
export function conoceCocientes(prueba: typeof cociente): void {
  cociente = prueba;
}

export const cocienteDe: typeof cociente = (...unidades) => cociente(...unidades);

let partida = (_dentro: string, _fuera: string, _nombre?: string): boolean => false;

/**
 * Tells the fields whether a root ends behind its number: that of a voltage leaves half units, and no area is the root of
 * another. `fuera`: the piece with the rest behind the root; `nombre`: what the formula calculates.
 */
export function conoceRaices(prueba: typeof partida): void {
  partida = prueba;
}

export const raizPartida: typeof partida = (...piezas) => partida(...piezas);
