import { biseca } from '../../../core/numerico/ceros';
import type { Ventana } from '../../../kits/plano/tipos';
import { esAsintota } from './asintotas';
import { type Funcion, muestreo } from './explicita';
import { type Notable, notables } from './notables';
import { singularidadesEn } from './singulares';

const [DESDE, HASTA] = [-20, 20];
/** Two figures, and more where the window is far from 0: 296 and 304 are no 300. */
const redondo = (x: number, ancho = Math.abs(x)): number =>
  Number(x.toPrecision(2 + Math.max(0, Math.floor(Math.log10(Math.abs(x) / ancho)) || 0)));

/** Of the heights that a curve has, the outermost parts run away to a pole, or up a steep arm. */
const COLA = 0.06;
/** Where a window was widened for its poles, more of them do. */
const COLA_CON_POLOS = 0.12;

/**
 * Whether a curve begins with a height that one can look at, given that one and the next two: it leaves it at an even pace.
 * Beside a pole each step is a small part of the one before.
 */
export const empieza = (a: number, b: number, c: number): boolean =>
  Number.isFinite(a) && Math.abs(c - b) >= 0.7 * Math.abs(b - a);

/** Heights that show most of a curve between two places, and all from `lo` to `hi`. */
function alturas(f: Funcion, x0: number, x1: number, lo: number, hi: number, cola = COLA): Pick<Ventana, 'y0' | 'y1'> {
  const ys = Array.from({ length: 401 }, (_, k) => f(x0 + ((x1 - x0) * k) / 400)).filter(Number.isFinite);
  ys.sort((a, b) => a - b);
  const en = (parte: number): number => ys[Math.round((ys.length - 1) * parte)] ?? 0;
  const [abajo, arriba] = [Math.min(lo, en(cola)), Math.max(hi, en(1 - cola))];
  const aire = 0.12 * (arriba - abajo) || 1;
  // an arm that ends soon is seen to its end: those of arcsin x
  const fondo = ys[0]! > abajo - 2 * aire ? Math.min(abajo, ys[0]!) : abajo;
  const cumbre = ys.at(-1)! < arriba + 2 * aire ? Math.max(arriba, ys.at(-1)!) : arriba;
  return { y0: redondo(fondo - aire), y1: redondo(cumbre + aire) };
}

/** How much farther one looks when a function has a single mark nearby: a ball thrown hard lands there. */
const LEJOS = [10, 100];

/** Where a function runs to infinity, and on which sides it has an arm. */
interface Polo {
  x: number;
  izq: boolean;
  der: boolean;
}

interface Visto {
  marcas: Notable[];
  polos: Polo[];
}

/** Zeros, turns and poles of a function, looked at `k` times as far as usual. */
function mira(f: Funcion, k: number): Visto {
  const m = muestreo(f, k * DESDE, k * HASTA, 1601, 40 * k);
  const polos = singularidadesEn(f, m.xs, m.ys)
    .eventos.filter(esAsintota)
    .map(
      (e): Polo => ({ x: e.x, izq: !(e.tipo === 'borde' && e.dentro > 0), der: !(e.tipo === 'borde' && e.dentro < 0) }),
    );
  const paso = m.xs[1]! - m.xs[0]!;
  // beside its pole 1/(x − 1)² has a highest sample, which is no turn
  const esPolo = ({ clase, en }: Notable): boolean =>
    clase !== 'cero' && polos.some(({ x }) => Math.abs(x - en[0]) < paso);
  return { marcas: notables(f, m).filter((n) => n.clase !== 'infl' && !esPolo(n)), polos };
}

/** Zeros and turns to be seen; null when there are none, or so many that the usual window shows them. */
function marcasDe(f: Funcion, marcas: Notable[]): Notable[] | null {
  const lejos = (k: number): Notable[] => mira(f, k).marcas;
  if (!marcas.length) {
    // ln(x − 100) begins farther away, and (x − 300)² turns there; what only crosses the axis there, as x + 500, is seen here
    const nadaAqui = !muestreo(f, DESDE, HASTA, 401, 40).ys.some(Number.isFinite);
    const sirven = (m: Notable[]): boolean => m.length <= 8 && m.some((n) => nadaAqui || n.clase !== 'cero');
    return LEJOS.map(lejos).find(sirven) ?? null;
  }
  if (marcas.length > 8) return null;
  if (marcas.length > 1 || marcas[0]!.clase !== 'cero') return marcas;
  for (const k of LEJOS) {
    const mas = lejos(k);
    if (mas.length > 1) return mas.length > 8 ? marcas : mas;
  }
  return marcas;
}

/** What is seen to each side of a lone mark. */
const JUNTO = 4;

/** A bell as wide as that of a school's marks is seen down to its foot; a parabola has none. */
function brazoDe(f: Funcion, x: number): number {
  const baja = (h: number): number => Math.min(...[-h, h].map((k) => Math.abs(f(x + k) - f(x))));
  const todo = baja(1e4);
  if (!(Math.abs(baja(2e4) - todo) <= 0.01 * todo) || baja(JUNTO) > todo / 2) return JUNTO;
  let brazo = JUNTO;
  while (baja(brazo) < 0.98 * todo) brazo *= 1.25;
  return brazo;
}

/** The usual window of a plot, from left to right. */
const USUAL = [-6, 6] as const;
/** More poles than these are a pattern, which the usual window shows. */
const POLOS = 4;

/** The same window with both arms of the poles that stand outside it, or so near to its side that one arm would be lost. */
function conSusPolos(f: Funcion, v: Ventana | null, polos: readonly Polo[]): Ventana | null {
  const [a, b] = v ? [v.x0, v.x1] : USUAL;
  const ancho = b - a;
  const [junto, brazo] = [0.15 * ancho, Math.max(1, 0.25 * ancho)];
  // beside one that is far away the zeros and turns would be tiny
  const cerca = polos.filter(({ x }) => x > a - 2 * ancho && x < b + 2 * ancho);
  const izq = Math.min(...cerca.flatMap((p) => (p.izq ? p.x : [])));
  const der = Math.max(...cerca.flatMap((p) => (p.der ? p.x : [])));
  if (polos.length > POLOS || !(izq < a + junto || der > b - junto)) return v;
  const [x0, x1] = [Math.min(a, redondo(izq - brazo, ancho)), Math.max(b, redondo(der + brazo, ancho))];
  return { x0, x1, ...alturas(f, x0, x1, 0, 0, COLA_CON_POLOS) };
}

/**
 * The window in which a teacher would draw a function: around its zeros, turns and poles, with the axes when they are near.
 * Null when it has none, or so many that the usual window shows them.
 */
export function ventanaDeFuncion(f: Funcion): Ventana | null {
  const { marcas: cerca, polos } = mira(f, 1);
  const marcas = marcasDe(f, cerca);
  return conSusPolos(f, marcas && ventanaDeMarcas(f, marcas), polos);
}

function ventanaDeMarcas(f: Funcion, marcas: readonly Notable[]): Ventana {
  const xs = marcas.map((m) => m.en[0]);
  let [a, b] = [Math.min(...xs), Math.max(...xs)];
  const ancho = Math.max(b - a, 1);
  // the axes are seen too when they are near, and always beside a lone zero
  const cerca = xs.length === 1 ? HASTA : 4 * ancho;
  if (a > 0 && a < cerca) a = 0;
  if (b < 0 && -b < cerca) b = 0;
  // √(x² − 4) has no values between its zeros: what is to be seen lies outside
  const hueco = xs.length > 1 && !Number.isFinite(f((Math.min(...xs) + Math.max(...xs)) / 2));
  const junto = marcas[0]!.clase === 'cero' ? JUNTO : brazoDe(f, xs[0]!);
  const margen = xs.length === 1 || b - a < 1e-6 ? junto : Math.max(1, (hueco ? 1 : 0.4) * (b - a));
  // a parabola is drawn with both its arms
  const vertices = marcas.filter((m) => m.clase !== 'cero').map((m) => m.en[0]);
  if (vertices.length === 1) {
    const brazo = Math.max(b - vertices[0]!, vertices[0]! - a);
    [a, b] = [vertices[0]! - brazo, vertices[0]! + brazo];
  }
  const [x0, x1] = [a - margen, b + margen].map((x) => redondo(x, b - a + 2 * margen)) as [number, number];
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

/** Frames a function whose axis has its 0 elsewhere than its numbers: degrees Celsius begin at 273.15 K. */
export function desdeSuCero<V extends Ventana | null>(f: Funcion, cero: number, encuadra: (f: Funcion) => V): V {
  const v = encuadra(cero ? (x) => f(x) - cero : f);
  return v && { ...v, y0: v.y0 + cero, y1: v.y1 + cero };
}

/** Decades from which the first zero of a law may lie, and steps in each. */
const [MENOR, MAYOR, PASOS] = [-12, 12, 40];
/** Turns of an oscillation that are shown. */
const VUELTAS = 8;
const SIN_REFERENCIA = 10;

/** The places in order where a function crosses the axis, each between two of those asked; a pole is no crossing. */
function cruces(f: Funcion, xs: readonly number[]): number[] {
  const ys = xs.map(f);
  const alto = Math.max(...ys.map((y) => (Number.isFinite(y) ? Math.abs(y) : 0)));
  return xs.slice(1).flatMap((b, i) => {
    const [ya, yb] = [ys[i]!, ys[i + 1]!];
    if (ya === 0 || !Number.isFinite(ya + yb) || ya < 0 === yb < 0) return [];
    const x = biseca(f, xs[i]!, b);
    return x !== null && Math.abs(f(x)) <= 1e-3 * alto ? [x] : [];
  });
}

/**
 * The window of a law of physics, whose variable begins at 0: up to where it comes to nothing, as a thrown ball does, some
 * turns of what swings, and else over the values that the sheet uses. `cero`: where the axis of its values has its 0.
 */
export function ventanaDeLey(f: Funcion, usados: readonly number[] = [], cero = 0): Ventana {
  const decadas = Array.from({ length: (MAYOR - MENOR) * PASOS + 1 }, (_, k) => 10 ** (MENOR + k / PASOS));
  const [primero] = cruces(f, decadas);
  const varias = Array.from({ length: 401 }, (_, k) => ((primero ?? 0) * VUELTAS * k) / 400);
  const oscila = primero !== undefined && cruces(f, varias).length > 2;
  const hasta = primero ? (oscila ? VUELTAS : 1) * primero : Math.max(0, ...usados.filter(Number.isFinite));
  const x1 = 1.08 * (hasta || SIN_REFERENCIA);
  const paso = x1 / 400;
  return desdeSuCero(f, cero, (g) => {
    // what dies away begins with all that it has
    const alto = empieza(g(0), g(paso), g(2 * paso)) ? g(0) : 0;
    return { x0: redondo(-0.06 * x1), x1: redondo(x1), ...alturas(g, 0, x1, Math.min(0, alto), Math.max(0, alto)) };
  });
}
