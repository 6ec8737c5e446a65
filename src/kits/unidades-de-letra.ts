/** Units that people write with one letter and that few mean as a name behind a number: 2a/3 b is algebra, 12 V/2 A is not. */
export const UNIDADES_DE_LETRA: ReadonlySet<string> = new Set('mgshlLNJWVAKCFHTS');
