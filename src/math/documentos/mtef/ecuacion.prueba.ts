/** Equations in the binary format of the old equation programs, written piece by piece. */
export type Bytes = number[];

/**
 * Low byte first: «x», code 120, becomes [120, 0]. A code above 0xffff does not fit in the two
 * bytes.
 */
const par = (n: number): Bytes => [n & 255, n >> 8];

/** Version 5. */
export const v5 = {
  cabecera: [5, 1, 0, 5, 2, ...[...'DSMT5'].map((c) => c.charCodeAt(0)), 0, 0],
  // One record per character, with a zero for its options: c('2', 8) gives [2, 0, 136, 50, 0].
  c: (letra: string, cara = 3): Bytes => [...letra].flatMap((l) => [2, 0, 128 + cara, ...par(l.codePointAt(0)!)]),
  /** With embellishments. */
  adornada: (letra: string, ...adornos: number[]): Bytes => [
    ...[2, 1, 131, ...par(letra.codePointAt(0)!)],
    ...adornos.flatMap((a) => [6, 0, a]),
    0,
  ],
  linea: (...dentro: Bytes[]): Bytes => [1, 0, ...dentro.flat(), 0],
  nula: [1, 1],
  plantilla: (sel: number, variante: number, ...dentro: Bytes[]): Bytes => [
    3,
    0,
    sel,
    variante,
    0,
    ...dentro.flat(),
    0,
  ],
  // The 1 is read as `halign`, which the writer turns into a left-aligned column.
  pila: (...lineas: Bytes[]): Bytes => [4, 0, 1, 0, ...lineas.flat(), 0],
  normal: [10],
  indice: [11],
};

/**
 * Tag and options share one byte here, so these records lack the options byte that v5 puts behind
 * the tag.
 */
export const v3 = {
  cabecera: [3, 1, 1, 3, 10],
  c: (letra: string, cara = 3): Bytes => [...letra].flatMap((l) => [2, 128 + cara, ...par(l.codePointAt(0)!)]),
  linea: (...dentro: Bytes[]): Bytes => [1, ...dentro.flat(), 0],
  plantilla: (sel: number, variante: number, ...dentro: Bytes[]): Bytes => [3, sel, variante, 0, ...dentro.flat(), 0],
};

/**
 * The last zero closes the outermost list; the pieces inside close only their own.
 */
export const ecuacion = (...dentro: Bytes[]): Uint8Array => Uint8Array.from([...v5.cabecera, ...dentro.flat(), 0]);
export const ecuacion3 = (...dentro: Bytes[]): Uint8Array => Uint8Array.from([...v3.cabecera, ...dentro.flat(), 0]);

/** As it stands in its stream, behind a header. */
export const nativa = (mtef: Uint8Array): Uint8Array => Uint8Array.from([28, ...Array<number>(27).fill(0), ...mtef]);
