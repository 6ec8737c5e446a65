import { funcionDe } from './dibujable';

export interface Ventana {
  x0: number;
  x1: number;
  y0: number;
  y1: number;
  auto: boolean;
}

const DESDE = -2;
const PASO = 0.025;
const MUESTRAS = 201;
/** A solution is followed while it stays within this many times its usual size. */
const VECES = 4;
const MINIMO_ANCHO = 1;

const redondea = (v: number): number => Math.round(v * 1000) / 1000;

/** What a curve usually measures, so that one point beside an asymptote does not count. */
function tamano(ys: number[], enX0: number): number {
  const medidas = ys
    .filter(Number.isFinite)
    .map(Math.abs)
    .sort((a, b) => a - b);
  return Math.max(1, Number.isFinite(enX0) ? Math.abs(enX0) : 0, medidas[medidas.length >> 1]!);
}

/**
 * The window that shows the shape of a particular solution around its initial point: a blow-up stays out, a large
 * oscillation stays in. Null when it cannot be followed from there.
 */
export function vistaDeParticular(expr: string, ind: string, x0: number): Ventana | null {
  const f = funcionDe(expr, ind);
  const xs = Array.from({ length: MUESTRAS }, (_, i) => x0 + DESDE + i * PASO);
  const ys = xs.map(f);
  if (ys.filter(Number.isFinite).length < MUESTRAS >> 1) return null;
  const limite = VECES * tamano(ys, f(x0));
  const cabe = (i: number): boolean => Number.isFinite(ys[i]) && Math.abs(ys[i]!) <= limite;
  let a = Math.round(-DESDE / PASO);
  let b = a;
  if (!cabe(a)) return null;
  while (cabe(a - 1)) a--;
  while (cabe(b + 1)) b++;
  if (xs[b]! - xs[a]! < MINIMO_ANCHO) return null;
  const vistas = ys.slice(a, b + 1);
  const [lo, hi] = [Math.min(...vistas), Math.max(...vistas)];
  const alto = hi - lo;
  const aire = alto > 1e-9 ? alto * 0.1 : Math.max(1, Math.abs(hi)) / 2;
  const [izquierda, derecha, abajo, arriba] = [xs[a]!, xs[b]!, lo - aire, hi + aire].map(redondea) as [
    number,
    number,
    number,
    number,
  ];
  return { x0: izquierda, x1: derecha, y0: abajo, y1: arriba, auto: false };
}
