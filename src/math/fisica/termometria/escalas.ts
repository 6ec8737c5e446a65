import { numEs } from '../../../core/comun/texto';

export type IdEscala = 'C' | 'F' | 'K' | 'R' | 'Re';

/** A reading X and a temperature C in °C: X = C·num/den + b. */
export interface Escala {
  id: IdEscala;
  simbolo: string;
  nombre: string;
  num: number;
  den: number;
  /** num/den. */
  a: number;
  /** What it reads at 0 °C, and at absolute zero. */
  b: number;
  cero: number;
}

export const CERO_ABS = -273.15;
/** In °C: ten written digits may miss absolute zero by less. */
export const EPS = 1e-6;
/** Beyond it a reading in another scale would be infinite. */
const TOPE = 1e300;

export const ESCALAS: Readonly<Record<IdEscala, Escala>> = {
  C: { id: 'C', simbolo: '°C', nombre: 'Celsius', num: 1, den: 1, a: 1, b: 0, cero: CERO_ABS },
  F: { id: 'F', simbolo: '°F', nombre: 'Fahrenheit', num: 9, den: 5, a: 1.8, b: 32, cero: -459.67 },
  K: { id: 'K', simbolo: 'K', nombre: 'Kelvin', num: 1, den: 1, a: 1, b: 273.15, cero: 0 },
  R: { id: 'R', simbolo: '°R', nombre: 'Rankine', num: 9, den: 5, a: 1.8, b: 491.67, cero: 0 },
  Re: { id: 'Re', simbolo: '°Ré', nombre: 'Réaumur', num: 4, den: 5, a: 0.8, b: 0, cero: -218.52 },
};

/** An id that there is not counts as Celsius. */
export const escalaDe = (id: string): Escala => (Object.hasOwn(ESCALAS, id) ? ESCALAS[id as IdEscala] : ESCALAS.C);

/** A number inside a message. */
export const coma = (x: number): string => numEs(x, 10);

/** Refuses what is no number, or too large to calculate with. */
export function finito(v: number): number {
  if (!Number.isFinite(v)) throw new Error('Escribe un número finito.');
  if (Math.abs(v) <= TOPE) return v;
  throw new Error(`${coma(v)} es demasiado grande: por encima de 10³⁰⁰ las cuentas se desbordan. Usa un valor menor.`);
}

/** The temperature itself, or absolute zero when rounding put it below. */
export function compruebaCelsius(c: number): number {
  if (finito(c) >= CERO_ABS - EPS) return Math.max(CERO_ABS, c);
  throw new Error(
    `${coma(c)} °C no existe: está por debajo del cero absoluto (−273,15 °C). No hay nada más frío que 0 K.`,
  );
}

const sinComprobar = (v: number, { num, den, b }: Escala): number => (num === den ? v - b : ((v - b) * den) / num);

/** The temperature in °C that a scale reads as v. */
export function aCelsius(v: number, id: string): number {
  const e = escalaDe(id);
  const c = sinComprobar(finito(v), e);
  if (c >= CERO_ABS - EPS) return Math.max(CERO_ABS, c);
  const cero = e.id === 'K' ? '0 K' : `0 K = ${coma(e.cero)} ${e.simbolo}`;
  throw new Error(
    `${coma(v)} ${e.simbolo} no existe: está por debajo del cero absoluto (${cero}). No hay nada más frío que 0 K.`,
  );
}

export function deCelsius(c: number, id: string): number {
  const { num, den, b } = escalaDe(id);
  return (c * num) / den + b;
}

export interface Coincidencia {
  i: string;
  j: string;
  /** With equal degrees two scales never read the same. */
  paralelas: boolean;
  /** False when they would only meet below absolute zero. */
  existe: boolean;
  c: number | null;
  valor: number | null;
}

/** Where two scales show the same number. */
export function coincidencia(i: string, j: string): Coincidencia {
  const [A, B] = [escalaDe(i), escalaDe(j)];
  const cruce = A.num * B.den - B.num * A.den;
  if (cruce === 0) return { i, j, paralelas: true, existe: false, c: null, valor: null };
  const hallado = ((B.b - A.b) * A.den * B.den) / cruce;
  const c = Math.abs(hallado - CERO_ABS) < EPS ? CERO_ABS : hallado;
  const valor = c === CERO_ABS ? A.cero : deCelsius(c, A.id);
  return { i, j, paralelas: false, existe: c >= CERO_ABS, c, valor: Math.abs(valor) < 1e-9 ? 0 : valor };
}

/** Temperatures that everybody knows, in °C. */
export const REFERENCIAS: readonly { id: string; c: number; nombre: string }[] = [
  { id: 'cero', c: CERO_ABS, nombre: 'cero absoluto' },
  { id: 'nitrogeno', c: -195.8, nombre: 'nitrógeno líquido' },
  { id: 'hielo', c: 0, nombre: 'hielo que se funde' },
  { id: 'ambiente', c: 20, nombre: 'una habitación' },
  { id: 'cuerpo', c: 37, nombre: 'cuerpo humano' },
  { id: 'agua', c: 100, nombre: 'agua que hierve' },
  { id: 'horno', c: 200, nombre: 'horno de cocina' },
  { id: 'hierro', c: 1538, nombre: 'hierro que se funde' },
  { id: 'sol', c: 5499, nombre: 'superficie del Sol' },
];
