/*
 * Handles finite sets as arrays of distinct texts in the order of writing. lee makes such an array
 * from typed text, and the operations build new arrays without altering their arguments. Elements
 * are compared as exact strings, so both operands must have been normalised alike. The functions
 * that filter or count rely on their input having no repeats and do not check it.
 */
import { partirPalabras } from '../../formulas/lectura-llana';

/** A finite set: its elements as texts, each once, in the order in which they were written. */
export type Conjunto = string[];

/** One element as it is compared: blanks and the typographic minus make no difference. */
export const normaliza = (texto: string): string => texto.trim().replace(/\s+/g, ' ').replaceAll('−', '-');

/**
 * A Set keeps the place of the first appearance, so the order of writing survives.
 */
const unicos = (lista: Iterable<string>): Conjunto => [...new Set(lista)];

/**
 * Letters and digits of any script pass, the subscript in ℕ₀ included.
 */
const NOMBRE = /^[\p{L}_][\p{L}\p{N}_]*\s*$/u;

/** "{1, 2, 3}", "1; 2; 3", "A = {a, b}" */
export function lee(texto: unknown): Conjunto {
  let t = String(texto ?? '').trim();
  const igual = t.indexOf('=');
  // The text before the equals sign goes only if it is a name: "A = {a, b}" loses it, "{a=b}"
  // starts with a brace and stays whole.
  if (igual > 0 && NOMBRE.test(t.slice(0, igual))) t = t.slice(igual + 1).trim();
  // Takes at most one bracket from each end, and the two need not match: [1, 2) reads as 1 and 2.
  t = t.replace(/^[{[(]/, '').replace(/[}\])]$/, '');
  // Repeats are removed after normalising, so that −1 and -1 become one element.
  return unicos(partirPalabras(t).map(normaliza));
}

export const cardinal = (A: readonly string[]): number => A.length;
export const union = (A: readonly string[], B: readonly string[]): Conjunto => unicos([...A, ...B]);

export function interseccion(A: readonly string[], B: readonly string[]): Conjunto {
  const en = new Set(B);
  return A.filter((x) => en.has(x));
}

export function diferencia(A: readonly string[], B: readonly string[]): Conjunto {
  const en = new Set(B);
  return A.filter((x) => !en.has(x));
}

/**
 * The two differences share no element, so joining them needs no removal of repeats.
 */
export const simetrica = (A: readonly string[], B: readonly string[]): Conjunto => [
  ...diferencia(A, B),
  ...diferencia(B, A),
];

/**
 * The empty set is a subset of any set, since nothing is left over.
 */
export const subconjunto = (A: readonly string[], B: readonly string[]): boolean => diferencia(A, B).length === 0;
export const iguales = (A: readonly string[], B: readonly string[]): boolean => subconjunto(A, B) && subconjunto(B, A);
export const disjuntos = (A: readonly string[], B: readonly string[]): boolean => interseccion(A, B).length === 0;

export function complemento(A: readonly string[], U?: readonly string[] | null): Conjunto {
  if (!U?.length) throw new Error('Para el complemento hace falta decir cuál es el conjunto universal.');
  // Checked before subtracting: an element outside U would otherwise disappear without notice from
  // the answer.
  const fuera = diferencia(A, U);
  if (fuera.length) {
    throw new Error(`«${fuera.join(', ')}» no está en el universal: el complemento solo tiene sentido dentro de él.`);
  }
  return diferencia(U, A);
}

export const escribe = (A: readonly string[]): string => (A.length ? `{${A.join(', ')}}` : '∅');

const PARTES_MAX = 12;

/** Every subset, the smaller ones first. */
export function potencia(A: readonly string[]): Conjunto[] {
  const n = A.length;
  if (n > PARTES_MAX) {
    throw new Error(
      `El conjunto de partes de ${n} elementos tiene ${2 ** n} subconjuntos: demasiados para enseñarlos. Prueba con ${PARTES_MAX} o menos.`,
    );
  }
  // Each number m from 0 to 2^n − 1 stands for one subset, where bit i says whether element i is
  // in it. For a, b, c the number 5, binary 101, gives {a, c}. The limit on n keeps the shift
  // within 32 bits.
  const partes = Array.from({ length: 2 ** n }, (_, m) => A.filter((_, i) => m & (1 << i)));
  // The sort is stable, so subsets of one size stay in the order of their numbers: {a, b}, {a, c},
  // {b, c}.
  return partes.sort((p, q) => p.length - q.length);
}

export const cartesiano = (A: readonly string[], B: readonly string[]): [string, string][] =>
  A.flatMap((a) => B.map((b): [string, string] => [a, b]));

/**
 * The keys of the regions depend on the number of sets: three for two sets, seven for three.
 */
export interface InclusionExclusion {
  /** How many elements each region of the diagram holds. */
  piezas: Record<string, number>;
  cardUnion: number;
  formula: string;
}

export function inclusionExclusion(
  A: readonly string[],
  B: readonly string[],
  C?: readonly string[],
): InclusionExclusion {
  const AB = interseccion(A, B);
  // An empty third set is still an array and takes the path for three sets.
  if (!C) {
    return {
      piezas: { soloA: A.length - AB.length, soloB: B.length - AB.length, ambos: AB.length },
      cardUnion: A.length + B.length - AB.length,
      formula: `|A ∪ B| = |A| + |B| − |A ∩ B| = ${A.length} + ${B.length} − ${AB.length}`,
    };
  }
  const [a, b, c] = [A.length, B.length, C.length];
  // These pairwise counts still include what lies in all three sets, which is why abc is
  // subtracted from them below and added back for the elements of one set alone.
  const [ab, ac, bc] = [AB.length, interseccion(A, C).length, interseccion(B, C).length];
  const abc = interseccion(AB, C).length;
  return {
    piezas: {
      abc,
      ab: ab - abc,
      ac: ac - abc,
      bc: bc - abc,
      soloA: a - ab - ac + abc,
      soloB: b - ab - bc + abc,
      soloC: c - ac - bc + abc,
    },
    cardUnion: a + b + c - ab - ac - bc + abc,
    formula: '|A∪B∪C| = |A|+|B|+|C| − |A∩B| − |A∩C| − |B∩C| + |A∩B∩C|',
  };
}
