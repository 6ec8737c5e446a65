/*
 * Handles functions x^k·e^(αx)·wave as lists of terms, so that differentiating is algebra on
 * coefficients and not a numerical difference. funcionFamilia starts from a single term with
 * coefficient 1, gets each higher order from the one before through derivaTerminos, and hands out
 * functions that sum the terms with evalTerminos. baseFundamental builds one such function per
 * real root and power of x, and a cosine and sine couple for a root with im > 0.
 */
import type { RaizAgrupada } from './grupos';
import type { Funcion } from './tipos';

export type TipoTermino = 'exp' | 'cos' | 'sen';

/** x^k·e^(αx) times 1, cos βx or sin βx. */
export interface Etiqueta {
  k: number;
  alfa: number;
  beta: number;
  tipo: TipoTermino;
}

export interface Termino extends Etiqueta {
  coef: number;
}

export interface FuncionFamilia {
  f: Funcion;
  /** The derivative of an order, as a function and as terms. */
  deriva: (orden: number) => Funcion;
  terminos: (orden: number) => Termino[];
  etiqueta: Etiqueta;
}

export interface MiembroBase extends Etiqueta {
  f: Funcion;
  df: Funcion;
  /** The derivatives of the orders 0 … n − 1. */
  d: Funcion[];
  etiqueta: Etiqueta;
  terminos: (orden: number) => Termino[];
}

const ONDA: Record<TipoTermino, Funcion> = { exp: () => 1, cos: Math.cos, sen: Math.sin };

/**
 * Skipping the exponential at alfa 0 also keeps 0·∞ from giving NaN at an infinite x.
 */
const valor = ({ coef, k, alfa, beta, tipo }: Termino, x: number): number =>
  coef * (k === 0 ? 1 : x ** k) * (alfa === 0 ? 1 : Math.exp(alfa * x)) * ONDA[tipo](beta * x);

export const evalTerminos = (terminos: readonly Termino[], x: number): number =>
  terminos.reduce((s, t) => s + valor(t, x), 0);

/** The product rule on one term. */
function derivaTermino(t: Termino): Termino[] {
  const lista: Termino[] = [];
  if (t.k > 0) lista.push({ ...t, coef: t.coef * t.k, k: t.k - 1 });
  if (t.alfa !== 0) lista.push({ ...t, coef: t.coef * t.alfa });
  if (t.tipo === 'cos') lista.push({ ...t, coef: -t.coef * t.beta, tipo: 'sen' });
  if (t.tipo === 'sen') lista.push({ ...t, coef: t.coef * t.beta, tipo: 'cos' });
  return lista;
}

/** The derivative of a sum of terms, again as terms: exact for any order. */
export function derivaTerminos(terminos: readonly Termino[]): Termino[] {
  const suma = new Map<string, Termino>();
  for (const t of terminos.flatMap(derivaTermino)) {
    const clave = `${t.k}|${t.alfa}|${t.beta}|${t.tipo}`;
    // Like terms must merge, or the list would grow with every order: the second derivative of
    // x·e^x gives e^x twice and x·e^x once, kept as 2·e^x + x·e^x.
    suma.set(clave, { ...t, coef: t.coef + (suma.get(clave)?.coef ?? 0) });
  }
  // A constant derives to an empty list, which evaluates to 0.
  return [...suma.values()].filter((t) => t.coef !== 0);
}

export function funcionFamilia(k: number, alfa: number, beta: number, tipo: string): FuncionFamilia {
  const onda = tipo === 'cos' || tipo === 'sen' ? tipo : 'exp';
  // An exponential ignores beta, so it is set to 0 and the label stays unambiguous.
  const etiqueta: Etiqueta = { k, alfa, beta: onda === 'exp' ? 0 : beta, tipo: onda };
  const ordenes: Termino[][] = [[{ coef: 1, ...etiqueta }]];
  const de = (orden: number): Termino[] => {
    // Orders are cached and filled in sequence, so orden must be a whole number from 0 up.
    while (ordenes.length <= orden) ordenes.push(derivaTerminos(ordenes.at(-1)!));
    return ordenes[orden]!;
  };
  const deriva = (orden: number): Funcion => {
    const terminos = de(orden);
    return (x) => evalTerminos(terminos, x);
  };
  // The terms go out as copies, since the cached ones are still read by f and the derivatives.
  return { f: deriva(0), deriva, terminos: (orden) => de(orden).map((t) => ({ ...t })), etiqueta };
}

/** The fundamental solutions that belong to the characteristic roots, in their order. */
export function baseFundamental(raices: readonly (Omit<RaizAgrupada, 'mult'> & { mult?: number })[]): MiembroBase[] {
  if (!Array.isArray(raices)) throw new Error('baseFundamental: hacen falta las raíces agrupadas [{re, im, mult}].');
  // The total order: roots ±i twice and 2 three times give 2·2 + 3 = 7. An im below 0 would count
  // as a real root, so a pair must come as its im > 0 member.
  const n = raices.reduce((s, { im, mult = 1 }) => s + mult * (im > 0 ? 2 : 1), 0);
  const miembro = (k: number, re: number, im: number, tipo: TipoTermino): MiembroBase => {
    const { f, deriva, terminos, etiqueta } = funcionFamilia(k, re, im, tipo);
    return { ...etiqueta, f, df: deriva(1), d: Array.from({ length: n }, (_, i) => deriva(i)), etiqueta, terminos };
  };
  return raices.flatMap(({ re, im, mult = 1 }) =>
    Array.from({ length: mult }, (_, k) => k).flatMap((k) =>
      im > 0 ? [miembro(k, re, im, 'cos'), miembro(k, re, im, 'sen')] : [miembro(k, re, 0, 'exp')],
    ),
  );
}
