/**
 * Whether a comma between two digits is the decimal one. Formula fields, plain fields, lists and pasted text all ask here;
 * they only know where it stands. Two readers refuse what people write both ways: values of
 * parts, where «1,500» may be in thousands as on English schematics, and components of vectors, «1,5, 2».
 */

/** Functions of whole numbers: nobody means a decimal by «mcd(12,8, 4)». */
export const SOLO_ENTEROS = /^(?:mcd|mcm|gcd|lcm|[CPV]|nCr|nPr|comb|perm)$/i;

/** Functions of many values, where people leave blanks between them: names for a pattern. */
export const DE_DATOS =
  'max|min|maximo|minimo|sum|suma|prod|producto|mean|media|promedio|median|mediana|moda|mode|mediageo|mediaarm|rms|std|desv|desviacion|stdp|desvp|var|varianza|varp|varianzap|cv|iqr|recorrido|cuenta|ordena|gcd|mcd|lcm|mcm';

/**
 * `suelto`: nothing is parted there. `lista`: values are, by glued commas. `partido`: by semicolons. `holgado`: by commas
 * with a blank. `log`: a base may follow. `tecleado`: the same while it is being typed, where the answer is in sight at once;
 * a text that was kept goes on having its base 100.
 */
export type Lugar = 'suelto' | 'lista' | 'log' | 'tecleado' | 'partido' | 'holgado';

/** «1,2,3» is a list whatever else is written: no number has two commas. */
export const enumera = (texto: string): boolean => /\d,\d+,\d/.test(texto);

/** «log(3,2)» has a base. But no base follows a 0, nobody asks for the logarithm of 1, and «2e-5» or a product is none. */
const enLog = (antes: string, despues: string): boolean =>
  /(?:^|[^\d.])0$/.test(antes) || /\(\s*1$/.test(antes) || (/\(\s*\d+$/.test(antes) && /^,\d+\s*[e*·/]/.test(despues));

/** Nobody types a base with three figures, or 0, either. */
const noEsBase = (antes: string, despues: string): boolean => /\(\d+$/.test(antes) && /^,(?:0|\d{3})/.test(despues);

/** `antes` ends before the comma, `despues` begins with it. */
export function esComaDecimal(antes: string, despues: string, lugar: Lugar): boolean {
  if (lugar === 'log') return enLog(antes, despues);
  if (lugar === 'tecleado') return enLog(antes, despues) || noEsBase(antes, despues);
  if (lugar === 'holgado') return !/,\d+$/.test(antes) && !/^,\d+,\d/.test(despues);
  return lugar !== 'lista';
}

/** A text where something else parts the values: «3,5; 4» with its decimals written as `signo` says. */
export const conDecimales = (texto: string, signo: string): string => texto.replace(/(?<=\d),(?=\d)/g, signo);
