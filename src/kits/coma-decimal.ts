/**
 * Whether a comma between two digits is the decimal one. Formula fields, plain fields, lists and pasted text all ask here;
 * they only know where it stands. Two readers refuse what people write both ways: values of
 * parts, where «1,500» may be in thousands as on English schematics, and components of vectors, «1,5, 2».
 */

/** What a function takes between its parentheses: so many values, and what they are where that tells how to read them. */
export interface Toma {
  minimo: number;
  maximo: number;
  /** Nobody means a decimal by «mcd(12,8, 4)». */
  enteros?: true;
  /** The last one is a base: «log(8, 2)». */
  base?: true;
  /** The last one is a number of decimals: «redondea(3,14159; 2)». */
  decimales?: true;
  /** Its one value has several numbers itself: «norma(3, 4)» forgot the brackets. */
  enLista?: true;
}

/** Functions of many values, where people leave blanks between them: «media(5 7 8)». */
export const tomaDatos = (toma: Toma | undefined): boolean => toma?.maximo === Number.POSITIVE_INFINITY;

/**
 * `suelto`: nothing is parted there. `lista`: values are, by glued commas. `partido`: by semicolons or blanks. `holgado`:
 * by commas with a blank. `log`: a base may follow. `tecleado`: the same while it is being typed, where the answer is in
 * sight at once; a text that was kept goes on having its base 100. `redondeo`: a number of decimals may follow.
 */
export type Lugar = 'suelto' | 'lista' | 'log' | 'tecleado' | 'redondeo' | 'partido' | 'holgado';

/** What commas do behind the name of a function. One that nobody knows may take a list. */
export function lugarEn(toma: Toma | undefined): Lugar {
  if (toma?.maximo === 1 && !toma.enLista) return 'suelto';
  if (toma?.base) return 'log';
  return toma?.decimales ? 'redondeo' : 'lista';
}

/** «1,2,3» is a list whatever else is written: no number has two commas. */
export const enumera = (texto: string): boolean => /\d,\d+,\d/.test(texto);

/** The number before the comma begins there: behind a sign, and not in a name, an exponent or behind another comma. */
const EMPIEZA = String.raw`(?:^|[(+\-−*·×/\s])`;
const ENTERO = new RegExp(`${EMPIEZA}\\d+$`);

/**
 * «log(3,2)» has a base. What tells that the comma of a logarithm is decimal all the same: how the text before it ends, and
 * how it goes on.
 */
const EN_LOG: readonly (readonly [antes: RegExp, despues: RegExp])[] = [
  // no base follows a 0, and nobody asks for the logarithm of 1
  [/(?:(?:^|[^\d.])0|\(\s*1)$/, /^,/],
  // who has written a decimal with a comma does so again: «log(0,5x+1,5)»
  [new RegExp(String.raw`(?:${EMPIEZA}|\^)\d+,\d(?:[^,;()]|\([^()]*\))*[*·×/+\-−^]\s*\d+$`), /^,/],
  // «log(x/2,5)»: below letters, as formula fields read it; «log(1/8,2)» and «log(x/2,10)» have a base
  [/[\p{L})²³](?:\^\d+)?\s*\/\s*\d+$/u, /^,(?!10\s*\))/],
  // «log(11x+2,43)»: no such base is taken of a sum; 10, 12, 16, 20 and 60 are
  [/[\p{L}\d)²³]\s*[+\-−]\s*\d+$/u, /^,(?!(?:1[026]|[26]0)(?!\d))\d\d/],
  // a base is nothing calculated and no measure: «log(2,5·10^-3)», «log(x^2,5+1)», «log(2,5 mol/L)»
  [new RegExp(String.raw`(?:${EMPIEZA}|\^)\d+$`), /^,\d+\s*[\p{L}*·×/+\-−^(]/u],
];
/** Behind an exponent 10 is a base all the same: «log(2,5·10^3,10)», «log(1,6e-19,10)». */
const enDiez = (antes: string, despues: string): boolean =>
  /(?:\^|\de)[+\-−]?[1-9]\d*$/i.test(antes) && /^,10\s*\)/.test(despues);
const enLog = (antes: string, despues: string): boolean =>
  !enDiez(antes, despues) && EN_LOG.some(([como, sigue]) => como.test(antes) && sigue.test(despues));

/** Nobody types a base with three figures, or 0, either. */
const noEsBase = (antes: string, despues: string): boolean => /\(\d+$/.test(antes) && /^,(?:0|\d{3})/.test(despues);

/** «redondea(3,7)»: who asks for decimals asks for fewer than the number has. */
function enRedondeo(antes: string, despues: string): boolean {
  const [, escrito] = /\(([\d.,+\-−*·×\s]*)$/.exec(antes) ?? [];
  if (escrito === undefined || !ENTERO.test(escrito)) return false;
  const tiene = Math.max(0, ...[...escrito.matchAll(/[.,](\d+)/g)].map(([, d]) => d!.length));
  return Number.parseInt(despues.slice(1), 10) > tiene;
}

/** `antes` ends before the comma, `despues` begins with it. */
export function esComaDecimal(antes: string, despues: string, lugar: Lugar): boolean {
  if (lugar === 'log') return enLog(antes, despues);
  if (lugar === 'tecleado') return enLog(antes, despues) || noEsBase(antes, despues);
  if (lugar === 'redondeo') return enRedondeo(antes, despues);
  if (lugar === 'holgado') return !/,\d+$/.test(antes) && !/^,\d+,\d/.test(despues);
  return lugar !== 'lista';
}

/** The rows «3,5», «4,1», «5,5» of one matrix may be decimals; so may 1,5 and 2,5, but [1,2; 3,4] has two columns. */
export const parecenDecimales = (filas: readonly string[]): boolean =>
  filas.length > 1 &&
  filas.every((f) => f.includes(',')) &&
  // nobody writes the whole number 08
  (filas.length > 2 ||
    filas.some((f) => /,0\d/.test(f)) ||
    [/,(?:5|\d{2,})\s*$/, /^[^,]*\d\d[^,]*,\d+\s*$/].some((como) => filas.every((f) => como.test(f))));

/** Two values with a sign between them, which no coordinate of a point has. */
const SUMA = /[\p{L}\d)?]\s*[+\-−]/u;

/**
 * Whether a letter multiplies the parentheses behind it, and is neither a function nor a point: «x(4,5−x)», where it comes
 * again, and «12 = I(1,5+2,5)», where a sum stands in an equation. Whoever asks knows no function of that name.
 */
export const multiplica = (letra: string, dentro: string, enEcuacion: boolean): boolean =>
  /^\p{L}$/u.test(letra) &&
  !enumera(dentro) &&
  ((enEcuacion && SUMA.test(dentro)) || new RegExp(`(?<!\\p{L})${letra}(?![\\p{L}(])`, 'u').test(dentro));

/** A text where something else parts the values: «3,5; 4» with its decimals written as `signo` says. */
export const conDecimales = (texto: string, signo: string): string => texto.replace(/(?<=\d),(?=\d)/g, signo);
