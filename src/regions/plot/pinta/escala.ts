import type { SerieTrazo, VistaGrafica } from '../../../core/ajenos';
import { volado } from '../../../core/comun/texto';
import type { P2, Pts, Ventana } from '../../../kits/plano/tipos';

/** What the plane shows of a number: in the unit of the axis, or its power of ten on a logarithmic one. */
export interface Eje {
  factor: number;
  offset: number;
  log: boolean;
  /** The power of ten that was taken out, with its sign: "×10⁻¹² ". */
  potencia: string;
}

/** Planes show spans from 1e-9 to 1e12; picofarads and terahertz are counted in theirs. */
const [CORTO, LARGO] = [1e-6, 1e9];

function eje(desde: number, hasta: number, log: boolean, factor = 1, offset = 0): Eje {
  if (log) return { factor, offset: 0, log, potencia: '' };
  const tramo = Math.abs(hasta - desde) / factor;
  const e = tramo < CORTO || tramo > LARGO ? 3 * Math.floor(Math.log10(tramo) / 3) : 0;
  return { factor: factor * 10 ** e, offset, log, potencia: e ? `×10${volado(e)} ` : '' };
}

export interface Escala {
  x: Eje;
  y: Eje;
}

const visibles = (series: readonly SerieTrazo[]): SerieTrazo[] => series.filter((s) => s.formas.length > 0);

/** The unit that all curves of a plot share. */
function medidaComun(series: readonly SerieTrazo[]): SerieTrazo | undefined {
  const conUnidad = visibles(series).filter((s) => s.unidad);
  return conUnidad.every((s) => s.unidad === conUnidad[0]!.unidad) ? conUnidad[0] : undefined;
}

/** How the heights of a plot are counted: what one is in SI, and where 0 stands. */
export function cuentaY(
  series: readonly SerieTrazo[],
  { logy }: Pick<VistaGrafica, 'logy'>,
): { unidad: string; factor: number; offset: number } {
  const { unidad = '', medida } = medidaComun(series) ?? {};
  // powers of ten need a true zero, which 0 °C is not
  if (logy && medida?.offset) return { unidad: 'K', factor: 1, offset: 0 };
  return { unidad, factor: 1, offset: 0, ...medida };
}

export function escalaDe(series: readonly SerieTrazo[], v: VistaGrafica): Escala {
  const { factor, offset } = cuentaY(series, v);
  return { x: eje(v.x0, v.x1, v.logx), y: eje(v.y0, v.y1, v.logy, factor, offset) };
}

const ida = ({ factor, offset, log }: Eje, x: number): number => (log ? Math.log10(x / factor) : (x - offset) / factor);
const vuelta = ({ factor, offset, log }: Eje, x: number): number => (log ? 10 ** x * factor : x * factor + offset);
/** The same between the edges of a saved window, exponents on a logarithmic axis, and the plane. */
const bordeIda = (e: Eje, x: number): number => (e.log ? x - Math.log10(e.factor) : ida(e, x));
const bordeVuelta = (e: Eje, x: number): number => (e.log ? x + Math.log10(e.factor) : vuelta(e, x));

export const aPlano = ({ x, y }: Escala, v: Ventana): Ventana => ({
  x0: bordeIda(x, v.x0),
  x1: bordeIda(x, v.x1),
  y0: bordeIda(y, v.y0),
  y1: bordeIda(y, v.y1),
});

export const dePlano = ({ x, y }: Escala, v: Ventana): Ventana => ({
  x0: bordeVuelta(x, v.x0),
  x1: bordeVuelta(x, v.x1),
  y0: bordeVuelta(y, v.y0),
  y1: bordeVuelta(y, v.y1),
});

/** The abscissa of the data under one of the plane. */
export const IX = (e: Escala, x: number): number => vuelta(e.x, x);

/** A point of the data on the plane; null where an axis has no place for it. */
export function punto(e: Escala, p: P2 | null): P2 | null {
  if (!p) return null;
  const q: P2 = [ida(e.x, p[0]), ida(e.y, p[1])];
  return Number.isFinite(q[0] + q[1]) ? q : null;
}

const esLaMisma = ({ factor, offset, log }: Eje): boolean => factor === 1 && offset === 0 && !log;

/** The same list where the plane counts as the data do: most curves, and every one while a value is dragged. */
export const conHuecos = (e: Escala, pts: Pts): Pts =>
  esLaMisma(e.x) && esLaMisma(e.y) ? pts : pts.map((p) => punto(e, p));
export const sinHuecos = (e: Escala, pts: Pts): P2[] => pts.map((p) => punto(e, p)).filter((p) => p !== null);
