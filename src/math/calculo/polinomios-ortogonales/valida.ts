export const TIPOS = ['hermite', 'hermiteProb', 'laguerre', 'legendre', 'chebyshevT', 'chebyshevU'] as const;
export type Tipo = (typeof TIPOS)[number];

/** The highest degree that any operation accepts, and the most points of a quadrature. */
export const TOPE_N = 400;

const ALIAS = new Map<string, Tipo>([
  ['hermite', 'hermite'],
  ['h', 'hermite'],
  ['hermiteprob', 'hermiteProb'],
  ['hermiteprobabilista', 'hermiteProb'],
  ['he', 'hermiteProb'],
  ['laguerre', 'laguerre'],
  ['l', 'laguerre'],
  ['legendre', 'legendre'],
  ['p', 'legendre'],
  ['chebyshevt', 'chebyshevT'],
  ['chebyshev', 'chebyshevT'],
  ['tchebyshev', 'chebyshevT'],
  ['t', 'chebyshevT'],
  ['chebyshevu', 'chebyshevU'],
  ['u', 'chebyshevU'],
]);

/** The family behind a name as people write it: "Chebyshev-T", "CHEBYSHEV_U", "He". */
export function normalizaTipo(tipo?: string): Tipo {
  const texto = String(tipo ?? '').trim();
  const familia = ALIAS.get(texto.toLowerCase().replace(/[\s_-]/g, ''));
  if (familia) return familia;
  throw new Error(`No conozco la familia «${texto}». Las que hay: ${TIPOS.join(', ')}.`);
}

/** A valid degree; `que` names it in the messages. */
export function compruebaN(n: unknown, que = 'n'): number {
  if (typeof n !== 'number' || !Number.isInteger(n)) {
    throw new Error(`El grado ${que} tiene que ser un entero (recibí ${n}).`);
  }
  if (n < 0) throw new Error(`El grado ${que} tiene que ser ≥ 0 (recibí ${n}): no hay polinomios de grado negativo.`);
  if (n > TOPE_N) throw new Error(`El grado ${que} = ${n} es demasiado alto: el tope es ${TOPE_N}.`);
  return n;
}

/** Laguerre's parameter, which may come as the text of a field; 0 when missing. */
export function compruebaAlfa(alfa?: unknown): number {
  if (alfa === undefined || alfa === null || alfa === '') return 0;
  const a = typeof alfa === 'string' && !alfa.trim() ? Number.NaN : Number(alfa);
  if (!Number.isFinite(a)) throw new Error(`α tiene que ser un número real (recibí ${alfa}).`);
  if (a <= -1) throw new Error(`α = ${a} no vale: el peso x^α e^(−x) solo es integrable con α > −1.`);
  return a;
}
