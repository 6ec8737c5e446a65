import type { TrazoGrafica, VistaGrafica } from '../../../core/ajenos';
import { numero } from './numero';
import { partePorIgual } from './parentesis';
import { DE_DATOS } from './trazo';

type Caja = readonly [x0: number, x1: number, y0: number, y1: number];

const CUADRADOS = /^(?:x(?:\^2|²)\s*\+\s*y(?:\^2|²)|y(?:\^2|²)\s*\+\s*x(?:\^2|²))$/i;

/** The radius of x² + y² = r², written in just this form: no curve is framed for something that it is not. */
export function radioDeCircunferencia(expr: string): number | null {
  const lados = partePorIgual(expr)?.map((l) => l.trim()) as [string, string] | undefined;
  if (!lados) return null;
  const [cuadrados, otro] = /[xy]/i.test(lados[0]) ? lados : [lados[1], lados[0]];
  const r2 = CUADRADOS.test(cuadrados) ? numero(otro) : null;
  return r2 !== null && Number.isFinite(r2) && r2 > 0 ? Math.sqrt(r2) : null;
}

/** Room around curves that reach 2 from the origin. */
const POLAR = 2.4;
const CORRIENTE: Caja = [-6, 6, -4, 4];
const POR_CLASE: Readonly<Record<string, Caja>> = {
  polar: [-POLAR, POLAR, -0.75 * POLAR, 0.75 * POLAR],
  param: [-1.9, 1.9, -1.45, 1.45],
  implicita: [-8, 8, -6, 6],
  campo: [-3, 3, -2.2, 2.2],
  gy: [-3, 9, -4, 4],
};

function ventanaDe({ tipo, expr }: TrazoGrafica): Caja {
  const r = tipo === 'implicita' ? radioDeCircunferencia(expr) : null;
  if (r !== null) return [-1.6 * r, 1.6 * r, -1.2 * r, 1.2 * r];
  return Object.hasOwn(POR_CLASE, tipo) ? POR_CLASE[tipo]! : CORRIENTE;
}

/** Kinds that look wrong unless both axes have one scale. */
const IGUALES = new Set(['polar']);
/** Kinds whose data say where they are. */
const CON_SITIO = new Set([...DE_DATOS, 'distribucion', 'trozos']);

const conAire = (a: number, b: number, parte: number): [number, number] => [a - (b - a) * parte, b + (b - a) * parte];

/** The window for the curves of one command; null leaves it to what they draw. */
export function vistaDe(trazos: readonly TrazoGrafica[]): VistaGrafica | null {
  if (trazos.some((t) => CON_SITIO.has(t.tipo))) return null;
  const cajas = trazos.map(ventanaDe);
  const extremo = (k: number, cual: 'min' | 'max'): number => Math[cual](...cajas.map((c) => c[k]!));
  let [x0, x1] = [extremo(0, 'min'), extremo(1, 'max')];
  const rangos = trazos.filter((t) => ['fx', 'area', 'riemann'].includes(t.tipo) && t.t0 !== null && t.t1 !== null);
  if (rangos.length === trazos.length) {
    [x0, x1] = conAire(Math.min(...rangos.map((t) => t.t0!)), Math.max(...rangos.map((t) => t.t1!)), 0.1);
  }
  const redonda = trazos.some((t) => IGUALES.has(t.tipo) || (t.tipo === 'implicita' && radioDeCircunferencia(t.expr)));
  const fija = trazos.some((t) => Object.hasOwn(POR_CLASE, t.tipo));
  const comun = { x0, x1, y0: extremo(2, 'min'), y1: extremo(3, 'max'), logx: false, logy: false };
  return { ...comun, auto: !fija, iguales: redonda };
}
