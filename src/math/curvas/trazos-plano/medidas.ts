/** What the finer traces of a plane measure, in pixels; notches are fractions of the arrow's length. */
export const MED = {
  /** The shortest visible span that shows its direction. */
  sentidoMinimo: 34,
  /** Between two small arrows. */
  sentidoSepara: 26,
  sentidoMuesca: 0.24,
  /** How far from the edge of the view small arrows stay. */
  margenVista: 8,
  rayaPaso: 8.5,
  rayaLargo: 7,
  /** Radius of the disc of a distinctive number. */
  distintivo: 8,
} as const;

/** Where on its span a small arrow is tried: around the middle, nearest first. */
export const FRACCIONES: readonly number[] = [0.5, 0.42, 0.58, 0.34, 0.66, 0.26, 0.74, 0.18, 0.82];

/** An option that counts only as a positive number. */
export const positivo = (v: number | undefined, defecto: number): number => (v !== undefined && v > 0 ? v : defecto);
