/** Units that people write with one letter and that few mean as a name behind a number: 2a/3 b is algebra, 12 V/2 A is not. */
export const UNIDADES_DE_LETRA: ReadonlySet<string> = new Set('mgshlLNJWVAKCFHTS');

/** Those in which people give data as well, 12 t, 30 d, 235 u, though more often they mean the letter once it has a value. */
export const UNIDADES_DE_DATOS: ReadonlySet<string> = new Set('tdu');
