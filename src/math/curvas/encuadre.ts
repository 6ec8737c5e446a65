import type { Ventana } from '../../kits/plano/tipos';
import { type Funcion, muestreo } from './explicita';
import { notables } from './notables';

const [DESDE, HASTA] = [-20, 20];
const redondo = (x: number): number => Number(x.toPrecision(2));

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
  const margen = xs.length === 1 || b - a < 1e-6 ? 4 : Math.max(1, 0.4 * (b - a));
  // a parabola is drawn with both its arms
  const vertices = marcas.filter((m) => m.clase !== 'cero').map((m) => m.en[0]);
  if (vertices.length === 1) {
    const brazo = Math.max(b - vertices[0]!, vertices[0]! - a);
    [a, b] = [vertices[0]! - brazo, vertices[0]! + brazo];
  }
  const [x0, x1] = [redondo(a - margen), redondo(b + margen)];
  const ys = [...marcas.map((m) => m.en[1]), 0, f(0)].filter((y) => Number.isFinite(y));
  const [lo, hi] = [Math.min(...ys), Math.max(...ys)];
  const bordes = [f(x0), f(x1)].filter(Number.isFinite);
  // some of the way that the curve takes out of the window
  const parte = hi > lo ? 0.35 : 1;
  const alto = Math.max(hi - lo, parte * (Math.max(...bordes, hi) - Math.min(...bordes, lo)), 1e-6);
  const sube = bordes.some((y) => y > hi);
  const baja = bordes.some((y) => y < lo);
  return { x0, x1, y0: redondo(lo - (baja ? 0.6 : 0.2) * alto), y1: redondo(hi + (sube ? 0.6 : 0.2) * alto) };
}
