import type { Ventana } from '../../../kits/plano/tipos';
import { type Funcion, muestreo } from './explicita';
import { notables } from './notables';

const [DESDE, HASTA] = [-20, 20];
const redondo = (x: number): number => Number(x.toPrecision(2));

/** Of the heights that a curve has, the outermost parts run away to a pole, or up a steep arm. */
const COLA = 0.06;

/** Heights that show most of a curve between two places, and all from `lo` to `hi`. */
function alturas(f: Funcion, x0: number, x1: number, lo: number, hi: number): Pick<Ventana, 'y0' | 'y1'> {
  const ys = Array.from({ length: 401 }, (_, k) => f(x0 + ((x1 - x0) * k) / 400)).filter(Number.isFinite);
  ys.sort((a, b) => a - b);
  const en = (parte: number): number => ys[Math.round((ys.length - 1) * parte)] ?? 0;
  const [abajo, arriba] = [Math.min(lo, en(COLA)), Math.max(hi, en(1 - COLA))];
  const aire = 0.12 * (arriba - abajo) || 1;
  return { y0: redondo(abajo - aire), y1: redondo(arriba + aire) };
}

/**
 * The window in which a teacher would draw a function: around its zeros and turns, with the axes when they are near. Null
 * when it has none, or so many that the usual window shows them.
 */
export function ventanaDeFuncion(f: Funcion): Ventana | null {
  const marcas = notables(f, muestreo(f, DESDE, HASTA, 1601, 40)).filter((m) => m.clase !== 'infl');
  if (!marcas.length || marcas.length > 8) return null;
  const xs = marcas.map((m) => m.en[0]);
  let [a, b] = [Math.min(...xs), Math.max(...xs)];
  const ancho = Math.max(b - a, 1);
  // the axes are seen too when they are near, and always beside a lone zero
  const cerca = xs.length === 1 ? HASTA : 4 * ancho;
  if (a > 0 && a < cerca) a = 0;
  if (b < 0 && -b < cerca) b = 0;
  // √(x² − 4) has no values between its zeros: what is to be seen lies outside
  const hueco = xs.length > 1 && !Number.isFinite(f((Math.min(...xs) + Math.max(...xs)) / 2));
  const margen = xs.length === 1 || b - a < 1e-6 ? 4 : Math.max(1, (hueco ? 1 : 0.4) * (b - a));
  // a parabola is drawn with both its arms
  const vertices = marcas.filter((m) => m.clase !== 'cero').map((m) => m.en[0]);
  if (vertices.length === 1) {
    const brazo = Math.max(b - vertices[0]!, vertices[0]! - a);
    [a, b] = [vertices[0]! - brazo, vertices[0]! + brazo];
  }
  const [x0, x1] = [redondo(a - margen), redondo(b + margen)];
  const corta = x0 <= 0 && x1 >= 0 ? f(0) : 0;
  const ys = [...marcas.map((m) => m.en[1]), 0, corta].filter((y) => Number.isFinite(y));
  const [lo, hi] = [Math.min(...ys), Math.max(...ys)];
  // marks in one place tell nothing of how high the curve goes
  if (hueco || (ancho === 1 && Math.max(...xs) - Math.min(...xs) < 1e-6))
    return { x0, x1, ...alturas(f, x0, x1, lo, hi) };
  const bordes = [f(x0), f(x1)].filter(Number.isFinite);
  // some of the way that the curve takes out of the window
  const alto = Math.max(hi - lo, 0.35 * (Math.max(...bordes, hi) - Math.min(...bordes, lo)), 1e-6);
  const sube = bordes.some((y) => y > hi);
  const baja = bordes.some((y) => y < lo);
  return { x0, x1, y0: redondo(lo - (baja ? 0.6 : 0.2) * alto), y1: redondo(hi + (sube ? 0.6 : 0.2) * alto) };
}
