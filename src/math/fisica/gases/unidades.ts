import { sinRuido } from '../../../core/numerico/ruido';
import { escalaDe } from '../termometria/escalas';

/** 0 °C in kelvin. */
export const CERO_C = 273.15;

/** Each unit in Pa, by its definition. */
export const PRESION: Readonly<Record<string, number>> = {
  Pa: 1,
  hPa: 100,
  kPa: 1000,
  MPa: 1e6,
  mbar: 100,
  bar: 1e5,
  atm: 101_325,
  mmHg: 133.322387415,
  torr: 101_325 / 760,
  psi: 6894.757293168,
};

/** Each unit in m³. */
export const VOLUMEN: Readonly<Record<string, number>> = {
  m3: 1,
  dm3: 1e-3,
  L: 1e-3,
  cL: 1e-5,
  mL: 1e-6,
  cm3: 1e-6,
};

const factor = (de: Readonly<Record<string, number>>, u: string): number =>
  Object.hasOwn(de, u) ? de[u]! : Number.NaN;

export const aPa = (x: number, u: string): number => x * factor(PRESION, u);
export const dePa = (x: number, u: string): number => x / factor(PRESION, u);
export const aM3 = (x: number, u: string): number => x * factor(VOLUMEN, u);
export const deM3 = (x: number, u: string): number => x / factor(VOLUMEN, u);

/** Temperatures in any of the thermometric scales, by its id. */
export function aK(x: number, u: string): number {
  if (u === 'K') return x;
  const { num, den, b } = escalaDe(u);
  return ((x - b) * den) / num + CERO_C;
}

export function deK(x: number, u: string): number {
  if (u === 'K') return x;
  const { num, den, b } = escalaDe(u);
  // there and back a 0 must be 0
  return sinRuido(((x - CERO_C) * num) / den + b, x);
}
