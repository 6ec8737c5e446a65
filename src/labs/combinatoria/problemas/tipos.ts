import type { Piel } from '../objetos/pinta';

export const TEC = {
  M: 'principio multiplicativo',
  V: 'variaciones',
  VR: 'variaciones con repetición',
  P: 'permutaciones',
  PR: 'permutaciones con repetición',
  PC: 'permutaciones circulares',
  C: 'combinaciones',
  CR: 'combinaciones con repetición',
  palomar: 'principio del palomar',
} as const;

export type Azar = () => number;

/** A row of the drawn example. */
export interface FilaMuestra {
  rot: string;
  els: (readonly [elemento: string, piel: Piel])[];
  /** Round a table. */
  ronda?: true;
  /** On a number plate. */
  placa?: true;
}

export interface ProblemaConteo {
  id: string;
  /** The answer. */
  r(): bigint;
  tec: keyof typeof TEC;
  orden: string;
  rep: string;
  /** What is asked; the formula that answers it, and why. */
  e: string;
  f: string;
  por: string;
  /** One of those with a drawing of their own. */
  especial?: 'poligono' | 'triangulo' | 'nidos';
  m?(azar: Azar): FilaMuestra[];
  /** Its short name, and what decides it. */
  g: string;
  t: string;
}

/** k different ones in the order in which they were drawn. */
export function sinRep<T>(azar: Azar, lista: readonly T[], k = lista.length): T[] {
  const quedan = [...lista];
  return Array.from({ length: k }, () => quedan.splice(Math.floor(azar() * quedan.length), 1)[0]!);
}

export const unoDe = <T>(azar: Azar, lista: readonly T[]): T => lista[Math.floor(azar() * lista.length)]!;

export const conRep = <T>(azar: Azar, lista: readonly T[], k: number): T[] =>
  Array.from({ length: k }, () => unoDe(azar, lista));

export const con = (piel: Piel, els: readonly string[]): FilaMuestra['els'] => els.map((e) => [e, piel] as const);
