export const ZMIN = 0.25;
export const ZMAX = 4;
/** Fixed zoom levels of the menu. */
export const NIVELES = [0.5, 0.75, 1, 1.25, 1.5, 2, 3, 4];
/** Step of positions and sizes while snapping is on: half a square of the paper. */
export const SNAP = 12;
/** Screen pixels that turn a press into a drag. */
export const UMBRAL = 4;
/** Paper pixels within which an alignment guide pulls. */
export const GUIA = 6;

/** What the rulers cover of the canvas, at most. */
export const REGLA = 30;

/** Page sizes in pixels, for a sheet without page design. */
export const PAGES: Record<string, { w: number; h: number }> = {
  carta: { w: 816, h: 1056 },
  a4: { w: 794, h: 1123 },
  libre: { w: 816, h: 1056 },
};

export const GRIDS = ['ninguna', 'cuadricula', 'puntos', 'milimetrada'];

/** Parts of a region that answer the pointer and the keys by themselves. */
export const INTERACTIVOS = [
  'input',
  'textarea',
  'select',
  'button',
  'a[href]',
  'label',
  'summary',
  'math-field',
  '.torv-mf-sitio',
  '[contenteditable]:not([contenteditable="false"])',
  '.torv-interactive',
  '.ggl',
].join(',');
