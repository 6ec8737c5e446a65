/*
 * Estimates the height of a region from its type and fields alone, without drawing it. A table
 * maps each known type to a formula, altoDe picks one, and other types fall back on their own h,
 * or 120, plus 20.
 */
import type { RegionRecord } from '../../../core/documento/tipos';

type Campos = Readonly<Record<string, unknown>>;

/**
 * The lookahead keeps longer commands out: \int counts as tall, \intercal doesn't.
 */
const ALTA = /matrix|cases|\\(?:frac|int|sum|prod|lim|sqrt)(?![a-z])/;
const LETRAS_POR_LINEA = 95;

const num = (v: unknown, def: number): number => (typeof v === 'number' && Number.isFinite(v) ? v : def);
const largo = (v: unknown): number => (Array.isArray(v) ? Math.max(1, v.length) : 1);
/**
 * Tags don't count: 200 visible letters make 3 lines, so a text of 30 + 66 = 96.
 */
const lineas = (html: unknown): number =>
  Math.ceil(String(html ?? '').replace(/<[^>]*>/g, '').length / LETRAS_POR_LINEA);

const ALTOS: Readonly<Record<string, (r: Campos) => number>> = {
  math: (r) => (ALTA.test(String(r.latex)) ? 62 : 42),
  text: (r) => 30 + 22 * lineas(r.html),
  plot: (r) => num(r.h, 300) + 24,
  plot3d: (r) => num(r.h, 300) + 24,
  slider: () => 44,
  solve: () => 430,
  controles: (r) => 56 + 52 * Math.ceil(largo(r.items) / Math.max(1, num(r.columnas, 1))),
  matrix: (r) => 44 + 34 * num(r.rows, 2),
  table: (r) => {
    // Both ends count: 0 to 5 by 1 makes 6 rows.
    const filas = Math.round((num(r.to, 5) - num(r.from, 0)) / (num(r.step, 1) || 1)) + 1;
    return 70 + 28 * Math.min(16, filas);
  },
  programa: (r) => 90 + 34 * String((r.programa as { codigo?: string } | undefined)?.codigo ?? '').split('\n').length,
  trozos: (r) => 120 + 40 * largo(r.ramas),
};

/** What a region will take on the paper, rather less than more: the layout passes only make room where it is missing. */
export const altoDe = (r: RegionRecord): number => ALTOS[r.type]?.(r) ?? num(r.h, 120) + 20;
