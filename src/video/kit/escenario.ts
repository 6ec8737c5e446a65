/** The frame, in the units that every drawing uses. */
export const ANCHO = 1280;
export const ALTO = 720;

/** Where things stand in every chapter: one stage, so that nothing jumps from one to the next. */
export const ESCENARIO = {
  titulo: { x: 60, y: 40, w: 640, h: 76 },
  /** What the sentence is about: its right edge, the line it stands on and the middle of a caption. */
  tema: { x: 1200, base: 100, medio: 76 },
  ventana: [60, 132, 1160, 456],
  /** Tops inside the window. */
  pestanas: 156,
  cinta: 177,
  hoja: 227,
  papel: 248,
  estado: 572,
  anchoPapel: 640,
  /** The paper's left edge beside a side panel, and without one. */
  papelConLateral: 219,
  papelSolo: 320,
  lateral: [1030, 240, 180, 324],
  tarjetaOscura: [872, 194, 338, 330],
  /** The card of a laboratory, and the column beside it. */
  laboratorio: [60, 132, 634, 456],
  columna: [706, 132, 514, 456],
} as const;

/** Seconds, whatever a chapter's length: an appearance, a click, the pointer's way. */
export const RITMO = { aparece: 0.3, clic: 0.5, raton: 0.7 } as const;

/** Sizes of letters: what one is to read stands in `lectura` or more. */
export const LETRA = { titulo: 34, lectura: 20, rotulo: 17, apunte: 14 } as const;

const GRIEGA = '"Serif griega", "Noto Sans Math"';

/** The page's own typefaces, and those that typeset its formulas. */
export const F = {
  sans: `"IBM Plex Sans", ${GRIEGA}, sans-serif`,
  serif: `"IBM Plex Serif", ${GRIEGA}, serif`,
  mono: `"IBM Plex Mono", ${GRIEGA}, monospace`,
  math: `KaTeX_Math, ${GRIEGA}, serif`,
  main: `KaTeX_Main, ${GRIEGA}, serif`,
} as const;
