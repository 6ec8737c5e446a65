/** Bounds against foreign or damaged files, far above what a sheet made in class holds. */
export const MAX_REGIONES = 20_000;
export const MAX_COORD = 1e6;
/** Wider or taller than twenty pages, in px, is no region that somebody made: it comes as one that can be seen whole. */
export const MAX_MEDIDA = 20_000;
export const MEDIDA_EN_VEZ = 4000;
export const MAX_PROF = 200;
export const TOPE_TITULO = 300;
export const TOPE_FORMULA = 20_000;
export const MAX_NOTAS = 50;

export const ARCHIVO_VACIO =
  'El archivo está vacío: no contiene ninguna hoja. Si la perdiste, búscala en Abrir → Hojas autoguardadas.';
