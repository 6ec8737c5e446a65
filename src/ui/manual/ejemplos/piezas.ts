import type { RegionRecord } from '../../../core/documento/tipos';
import { tex } from '../../../datos/ejemplos-comentados/escribe';
import { comaTex } from '../../../kits/comun';
import type { HojaEjemplo } from '../tipos';

/** The heading that every sheet opens with. */
export const cabeza = (titulo: string, ...parrafos: string[]): RegionRecord => ({
  type: 'text',
  x: 48,
  y: 40,
  caja: 'pagina',
  html: `<h3>${titulo}</h3>${parrafos.map((p) => `<p>${p}</p>`).join('')}`,
});

export const texto = (x: number, y: number, html: string, w = 700): RegionRecord => ({
  type: 'text',
  x,
  y,
  w,
  caja: 'libre',
  html: `<p>${html}</p>`,
});

export const gris = (x: number, y: number, html: string, w = 700): RegionRecord =>
  texto(x, y, `<span class="torv-c-muted">${html}</span>`, w);

/** What a handout leaves to who gets it. */
export const solucion = (x: number, y: number, html: string, w = 700): RegionRecord => ({
  ...texto(x, y, html, w),
  cuadro: { tipo: 'solucion', titulo: '', numerar: false },
});

/** With the decimal comma, as it is typed. */
export const f = (x: number, y: number, formula: string): RegionRecord => ({
  type: 'math',
  x,
  y,
  latex: comaTex(tex(formula)),
});

/** Formulas one below the other. */
export const columna = (x: number, y: number, paso: number, ...formulas: string[]): RegionRecord[] =>
  formulas.map((formula, i) => f(x, y + i * paso, formula));

/** x, y, w, h on the paper; x0, x1, y0, y1 of what it shows. */
type Cuatro = readonly [number, number, number, number];

export function grafica(
  [x, y, w, h]: Cuatro,
  [x0, x1, y0, y1]: Cuatro,
  traces: readonly object[],
  { iguales = false, ...opts }: { iguales?: boolean; [opcion: string]: unknown } = {},
): RegionRecord {
  return { type: 'plot', x, y, w, h, traces, view: { x0, x1, y0, y1, iguales, auto: false }, opts };
}

export const fx = (expr: string, mas: object = {}): object => ({ tipo: 'fx', expr, variable: 'x', ...mas });

export const resuelve = (x: number, y: number, op: string, datos: Record<string, string>): RegionRecord => ({
  type: 'solve',
  x,
  y,
  w: 700,
  modo: 'operacion',
  op,
  datos,
});

const CABEZA = 40;
/** Between the heading, which is rarely longer than two lines, and what the sheets place below it. */
const SOBRA = 36;
/** They are higher than what a page has left, and look better across its end than below a blank half. */
const ALTAS = /^(?:lab-|solve$|programa$)/;

export const hoja = (title: string, ...partes: (RegionRecord | RegionRecord[])[]): HojaEjemplo => {
  const regions = partes.flat().map((r) => (r.y! > CABEZA ? { ...r, y: r.y! - SOBRA } : r));
  return { title, regions, ...(!regions.some((r) => ALTAS.test(r.type)) && { encajar: true }) };
};
