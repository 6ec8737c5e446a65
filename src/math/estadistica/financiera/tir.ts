import { aurea, biseca } from '../../../core/numerico/ceros';
import { porc } from './textos';

type Funcion = (x: number) => number;

/** A root between two ends of opposite signs, or null. */
export const biseccion = (f: Funcion, lo: number, hi: number, vueltas?: number): number | null =>
  biseca(f, lo, hi, { vueltas: vueltas || 200 });

const cerca = (lista: readonly number[], x: number, margen: number): boolean =>
  lista.some((r) => Math.abs(r - x) < margen);

/** Every root that shows as a change of sign on a sweep of n pieces, ascending. */
export function raices(f: Funcion, lo: number, hi: number, n = 4000): number[] {
  const halladas: number[] = [];
  const anota = (r: number | null): void => {
    if (r !== null && !cerca(halladas, r, 1e-9)) halladas.push(r);
  };
  let a = lo;
  let fa = f(a);
  if (fa === 0) anota(a);
  for (let k = 1; k <= n; k++) {
    const b = lo + (k * (hi - lo)) / n;
    const fb = f(b);
    if (fb === 0) anota(b);
    else if (fa * fb < 0 && Number.isFinite(fa) && Number.isFinite(fb)) anota(biseccion(f, a, b));
    [a, fa] = [b, fb];
  }
  return halladas;
}

interface Valle {
  a: number;
  x: number;
  b: number;
  /** f at the bottom, positive on the side where the valley comes from. */
  fondo: number;
}

/** Where f comes near zero and turns back between grid points of one sign. */
function valles(f: Funcion, lo: number, hi: number, n: number): Valle[] {
  const x = (k: number): number => lo + (k * (hi - lo)) / n;
  const salida: Valle[] = [];
  let [y0, y1] = [f(x(0)), f(x(1))];
  for (let k = 2; k <= n; k++) {
    const y2 = f(x(k));
    const bajo = Math.abs(y1) <= Math.abs(y0) && Math.abs(y1) <= Math.abs(y2) && Number.isFinite(y1);
    if (bajo && y0 * y2 > 0) {
      const signo = Math.sign(y0);
      // Lifted above zero, so that the search goes to the bottom and not to one of two roots beside it.
      const alza = Math.min(Math.abs(y0), Math.abs(y2));
      const fondo = aurea((t) => signo * f(t) + alza, x(k - 2), x(k));
      salida.push({ a: x(k - 2), x: fondo, b: x(k), fondo: signo * f(fondo) });
    }
    [y0, y1] = [y1, y2];
  }
  return salida;
}

/** Roots that f touches without changing its sign; `escala` is the size against which a value counts as zero. */
export function raicesTangentes(
  f: Funcion,
  lo: number,
  hi: number,
  n: number,
  escala: number,
  conocidas: readonly number[] = [],
): number[] {
  const halladas: number[] = [];
  // The bottom is flat: where the slope changes its sign it is known to more digits than where f is least.
  const cuesta = (x: number): number => f(x + 1e-5) - f(x - 1e-5);
  for (const { x, fondo } of valles(f, lo, hi, n)) {
    const fino = biseccion(cuesta, x - 1e-6, x + 1e-6) ?? x;
    const r = Math.round(fino * 1e8) / 1e8 + 0;
    if (Math.abs(fondo) <= 1e-12 * escala && !cerca([...conocidas, ...halladas], r, 1e-6)) halladas.push(r);
  }
  return halladas;
}

/** Pairs of roots so close that the sweep stepped over both. */
const raicesJuntas = (f: Funcion, lo: number, hi: number, n: number, escala: number): number[] =>
  valles(f, lo, hi, n)
    .filter((v) => v.fondo < -1e-12 * escala)
    .flatMap((v) => [biseccion(f, v.a, v.x), biseccion(f, v.x, v.b)])
    .filter((r) => r !== null);

/** Net present value of the flows at the rate i; the first one is not discounted. */
export const van = (flujos: readonly number[], i: number): number =>
  flujos.reduceRight((s, flujo) => s / (1 + i) + flujo, 0);

/** How often the sign changes along the flows; zeros have none. */
export function cambiosDeSigno(flujos: readonly number[]): number {
  const signos = flujos.map(Math.sign).filter(Boolean);
  return signos.filter((s, k) => k > 0 && s !== signos[k - 1]).length;
}

export interface Tir {
  /** Every rate at which the net present value is zero, ascending. */
  raices: number[];
  cambios: number;
  aviso: string | null;
  /** The rate when there is exactly one. */
  tir: number | null;
  dobles: number[];
}

const PIEZAS = 6000;
/** Two sweeps over more flows than these would hold the page. */
const MAX_FLUJOS = 2000;

const lista = (tasas: readonly number[]): string => tasas.map((i) => porc(i, 4)).join(', ');

function explica(todas: number[], cambios: number, dobles: number[]): string | null {
  const partes: string[] = [];
  if (!todas.length) {
    return cambios
      ? 'No se ha encontrado ninguna TIR entre −99,99 % y 1000 %.'
      : 'No hay TIR: todos los flujos tienen el mismo signo, así que el VAN nunca vale cero (un proyecto sin inversión, o sin ningún ingreso).';
  }
  if (todas.length > 1) {
    partes.push(
      `Hay ${todas.length} TIR (${lista(todas)}): los flujos cambian de signo ${cambios} veces, así que la ecuación del VAN tiene varias raíces. Con varias TIR el criterio «TIR > tasa mínima» NO decide nada: hay que mirar el VAN.`,
    );
  } else if (cambios > 1) {
    partes.push(
      `Los flujos cambian de signo ${cambios} veces: podría haber más de una TIR aunque aquí solo se vea una. Decide con el VAN.`,
    );
  }
  if (dobles.length) {
    partes.push(
      `La TIR ${lista(dobles)} es DOBLE: el VAN toca el cero y se vuelve sin cambiar de signo, así que el proyecto no pasa de perder a ganar en ella (el VAN tiene el mismo signo a los dos lados). Con una raíz doble solo se aseguran unas ocho cifras.`,
    );
  }
  return partes.join(' ') || null;
}

/** Every internal rate of return of some flows, and what it means for the decision. */
export function tir(flujos: readonly number[], lo = -0.9999, hi = 10): Tir {
  const cambios = cambiosDeSigno(flujos);
  const nada = (aviso: string | null): Tir => ({ raices: [], cambios, aviso, tir: null, dobles: [] });
  if (flujos.length > MAX_FLUJOS)
    return nada(`La TIR se busca con ${MAX_FLUJOS} flujos como mucho: júntalos por periodos más largos.`);
  if (!cambios) return nada(explica([], 0, []));
  const f = (i: number): number => van(flujos, i);
  const escala = flujos.reduce((s, x) => s + Math.abs(x), 0);
  const simples = raices(f, lo, hi, PIEZAS);
  for (const r of raicesJuntas(f, lo, hi, PIEZAS, escala)) if (!cerca(simples, r, 1e-9)) simples.push(r);
  const dobles = raicesTangentes(f, lo, hi, PIEZAS, escala, simples);
  // 2·10⁻¹⁸ is the rounding of a rate of 0
  const todas = [...simples, ...dobles].map((r) => (Math.abs(r) < 1e-12 ? 0 : r)).sort((a, b) => a - b);
  return {
    raices: todas,
    cambios,
    aviso: explica(todas, cambios, dobles),
    tir: todas.length === 1 ? todas[0]! : null,
    dobles,
  };
}
