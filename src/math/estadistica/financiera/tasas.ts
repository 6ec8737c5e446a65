import { coma } from '../../../core/comun/texto';
import { hay } from './textos';

/** How many of each unit of time make a year. */
export const UNIDADES: Readonly<Record<string, number>> = {
  anos: 1,
  semestres: 2,
  cuatrimestres: 3,
  trimestres: 4,
  bimestres: 6,
  meses: 12,
  quincenas: 24,
  semanas: 52,
  dias: 365,
  dias360: 360,
};

/** Periods a year and the name of that capitalisation. */
export const PERIODOS: readonly (readonly [m: number, nombre: string])[] = [
  [1, 'anual'],
  [2, 'semestral'],
  [3, 'cuatrimestral'],
  [4, 'trimestral'],
  [6, 'bimestral'],
  [12, 'mensual'],
  [24, 'quincenal'],
  [52, 'semanal'],
  [365, 'diaria'],
];

/** The name of a capitalisation with m periods a year. */
export const nombrePeriodo = (m: number): string =>
  PERIODOS.find(([k]) => k === m)?.[1] ?? (m === 360 ? 'diaria (año de 360 días)' : `${coma(String(m))} veces al año`);

export const tasaDePorciento = (p: number | null): number | null => (hay(p) ? p / 100 : null);
export const porcientoDeTasa = (i: number): number => 100 * i;

export const montanteSimple = (C: number, i: number, t: number): number => C * (1 + i * t);
export const montanteCompuesto = (C: number, i: number, n: number): number => C * (1 + i) ** n;
export const montanteContinuo = (C: number, delta: number, t: number): number => C * Math.exp(delta * t);

/** (1 + i)^n − 1 without the digits that the 1 would take. */
export const crecimiento = (i: number, n: number): number =>
  i > -1 ? Math.expm1(n * Math.log1p(i)) : (1 + i) ** n - 1;

/** Between equivalent rates, all as fractions. */
export const tasas = {
  efectivaDePeriodica: (i: number, m: number): number => crecimiento(i, m),
  periodicaDeEfectiva: (E: number, m: number): number => crecimiento(E, 1 / m),
  efectivaDeNominal: (j: number, m: number): number => crecimiento(j / m, m),
  efectivaDeContinua: (delta: number): number => Math.expm1(delta),
  continuaDeEfectiva: (E: number): number => Math.log1p(E),
  vencidaDeAnticipada: (ia: number): number => ia / (1 - ia),
  anticipadaDeVencida: (i: number): number => i / (1 + i),
};
