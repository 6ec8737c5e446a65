import { redondoDesde } from '../../../kits/proyeccion3d/marcas';
import { serie125 } from '../../vectores/pulido/escala';
import { CERO_ABS, compruebaCelsius } from './escalas';

/** What a thermometer shows, in °C; `auto` follows the temperature. */
export const RANGOS: Readonly<Record<string, readonly [lo: number, hi: number]>> = {
  auto: [-20, 120],
  fiebre: [34, 43],
  ambiente: [-30, 50],
  agua: [-10, 110],
  horno: [0, 300],
  frio: [CERO_ABS, 50],
  fundicion: [0, 2000],
};

export type Rango = [lo: number, hi: number];

/** A range with room around a temperature, in round steps. */
export function amplia(lo0: number, hi0: number, c: number): Rango {
  let [lo, hi] = [lo0, hi0];
  const margen = 0.04 * (hi - lo);
  if (c > hi - margen) {
    const paso = serie125((c - lo) / 12);
    hi = Math.ceil((c + 0.1 * (c - lo)) / paso) * paso;
  }
  if (c < lo + margen) {
    const paso = serie125((hi - c) / 12);
    lo = Math.floor((c - 0.1 * (hi - c)) / paso) * paso;
  }
  // nothing lies below absolute zero: a range that comes near it ends there
  if (lo - CERO_ABS < 0.08 * (hi - lo)) lo = CERO_ABS;
  return [Math.max(CERO_ABS, lo), hi];
}

/** The range of a mode; a fixed one is only widened when the temperature lies outside. */
export function rango(modo: string, temperatura: number): { lo: number; hi: number; ampliado: boolean } {
  const fijo = modo !== 'auto' && Object.hasOwn(RANGOS, modo);
  const [lo, hi] = RANGOS[fijo ? modo : 'auto']!;
  const c = compruebaCelsius(temperatura);
  if (fijo && c >= lo && c <= hi) return { lo, hi, ampliado: false };
  const [desde, hasta] = amplia(lo, hi, c);
  return { lo: desde, hi: hasta, ampliado: fijo };
}

/** Into how many parts the step between two numbers may be divided, by its first digit. */
const PARTES: Readonly<Record<number, readonly number[]>> = { 1: [10, 5, 2], 2: [4, 2], 5: [5] };
const ENTRE_RAYAS = 4;

export interface PasosMarcas {
  mayor: number;
  menor: number;
  partes: number;
}

/** How far apart numbers and ticks stand, so that two numbers have at least `minPx` between them. */
export function pasosMarcas(pxPorUnidad: number, minPx = 30): PasosMarcas {
  const mayor = redondoDesde(minPx / pxPorUnidad);
  const partes = PARTES[Number(mayor.toExponential()[0])]!.find((d) => (mayor / d) * pxPorUnidad >= ENTRE_RAYAS) ?? 1;
  return { mayor, menor: mayor / partes, partes };
}

export interface Marca {
  v: number;
  /** v is k times the smaller step. */
  k: number;
  mayor: boolean;
}

const limpio = (x: number): number => Number(x.toPrecision(12)) + 0;

/** The ticks between two readings. */
export function marcas(vlo: number, vhi: number, mayor: number, menor: number): Marca[] {
  if (!(menor > 0 && vhi > vlo)) return [];
  const partes = Math.max(1, Math.round(mayor / menor));
  const [k0, k1] = [Math.ceil(vlo / menor - 1e-9), Math.floor(vhi / menor + 1e-9)];
  if (!(k1 - k0 <= 4000)) return [];
  return Array.from({ length: Math.max(0, k1 - k0 + 1) }, (_, n) => {
    const k = k0 + n + 0;
    return { v: limpio(k * menor), k, mayor: k % partes === 0 };
  });
}

/** The slider gives most of its way to the temperatures of every day: place, °C, and the step from there on. */
const NUDOS: readonly (readonly [s: number, c: number, paso: number])[] = [
  [0, CERO_ABS, 1],
  [150, -100, 1],
  [300, -20, 0.5],
  [600, 50, 0.5],
  [720, 120, 1],
  [860, 1000, 10],
  [1000, 6000, 50],
];

/** The temperature at a place of the slider, from 0 to 1000. */
export function deslizadorAC(lugar: number): number {
  const s = Math.min(1000, Math.max(0, lugar));
  const k = NUDOS.findIndex(([hasta]) => hasta >= s);
  if (k <= 0) return k < 0 ? NUDOS.at(-1)![1] : CERO_ABS;
  const [[s0, c0, paso], [s1, c1]] = [NUDOS[k - 1]!, NUDOS[k]!];
  const c = c0 + ((s - s0) / (s1 - s0)) * (c1 - c0);
  return Math.max(CERO_ABS, limpio(Math.round(c / paso) * paso));
}

/** The place of a temperature on the slider. */
export function deslizadorDeC(c: number): number {
  const k = NUDOS.findIndex(([, hasta]) => hasta >= c);
  if (k <= 0) return k < 0 ? 1000 : 0;
  const [[s0, c0], [s1, c1]] = [NUDOS[k - 1]!, NUDOS[k]!];
  return s0 + ((c - c0) / (c1 - c0)) * (s1 - s0);
}
