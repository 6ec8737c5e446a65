/*
 * Simulates the mean of n values of a law. simulaMedias checks the request, takes the law's
 * generator, feeds it the seeded stream and sums up the means it gets; the same arguments give the
 * same result. What cannot be done is thrown as a sentence in Spanish. histograma stands apart: it
 * turns the class counts of a list of values into densities.
 */
import { mulberry32 } from '../../../core/numerico/azar';
import { type Clases, Estadistica, type Ley } from '../distribuciones';
import { type Generador, generador } from './tablas';
import type { Simulacion } from './tipos';

/** A simulation is drawn again while somebody types. */
const TOPE_SORTEOS = 4_000_000;
/** From state 0 the first numbers are poor. */
const SIN_CERO = 0x9e3779b9;

/** Numbers in [0, 1) that depend only on the seed. */
export const aleatorio = (semilla: number): (() => number) => mulberry32(Math.round(semilla) >>> 0 || SIN_CERO);

/**
 * A sample whose sum stops being finite is abandoned and left out, so the list may be shorter than
 * m.
 */
function medias(genera: Generador, n: number, m: number, azar: () => number): number[] {
  const lista: number[] = [];
  for (let j = 0; j < m; j++) {
    let suma = 0;
    for (let i = 0; i < n && Number.isFinite(suma); i++) {
      // The stream can give exactly 0, where a quantile may be infinite; the clamp keeps u
      // strictly inside (0, 1).
      suma += genera(Math.min(1 - 1e-12, Math.max(1e-12, azar())));
    }
    if (Number.isFinite(suma)) lista.push(suma / n);
  }
  return lista;
}

function revisa(d: Ley | undefined, pars: readonly number[], n: number, m: number): void {
  const error = Estadistica.valida(d, pars);
  if (error) throw new Error(error);
  // Written as a negation so that NaN sizes are refused too.
  if (!(n >= 1 && m >= 2)) throw new Error('Para simular hacen falta n ≥ 1 y al menos 2 muestras.');
  if (n * m > TOPE_SORTEOS) {
    throw new Error(
      `n × m = ${n * m} sorteos son demasiados para dibujarlos mientras escribes (el tope es ${TOPE_SORTEOS}). Baja el número de muestras m o el tamaño n.`,
    );
  }
}

/** Draws m samples of n values and answers with their means. Throws a sentence when it cannot. */
export function simulaMedias(
  clave: string,
  pars: readonly number[],
  tamano: number,
  muestras: number,
  semilla: number,
): Simulacion {
  const d = Estadistica.DISTRIB[clave];
  const [n, m] = [Math.round(tamano), Math.round(muestras)];
  revisa(d, pars, n, m);
  const genera = generador(clave, pars);
  if (!genera) {
    throw new Error(
      `Con estos parámetros la ${d!.nombre} no se puede muestrear: su acumulada no se deja tabular (el soporte es enorme o la masa se escapa). Prueba con parámetros más moderados o quita la simulación.`,
    );
  }
  const lista = medias(genera, n, m, aleatorio(semilla));
  // The deviation below divides by the number of means less one, so two are needed.
  if (lista.length < 2) throw new Error('La simulación no pudo sacar valores finitos con estos parámetros.');
  const media = lista.reduce((s, x) => s + x, 0) / lista.length;
  const cuadrados = lista.reduce((s, x) => s + (x - media) ** 2, 0);
  return {
    medias: lista,
    media,
    desv: Math.sqrt(cuadrados / (lista.length - 1)),
    min: lista.reduce((a, b) => Math.min(a, b)),
    max: lista.reduce((a, b) => Math.max(a, b)),
    n,
    m: lista.length,
    exacto: Boolean(d!.Q),
    semilla: Math.round(semilla),
  };
}

export interface Histograma extends Clases {
  /** Height of each bar as a density: the areas add up to 1. */
  dens: number[];
  total: number;
}

export function histograma(valores: readonly number[], k?: number): Histograma | null {
  const c = Estadistica.clases(valores, k);
  if (!c) return null;
  const total = valores.length;
  // Ten of 40 values in a class of width 0.5 give 10 / (40 · 0.5) = 0.5, an area of 0.25.
  return { ...c, dens: c.frec.map((f) => f / (total * c.w)), total };
}
