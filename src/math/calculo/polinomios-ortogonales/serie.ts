/*
 * Builds polynomials as lists of ascending coefficients, kept as fractions while these fit and as
 * doubles otherwise. The members of a family come from its three-term recurrence and stay in a
 * shared cache, one series per family and α, which grows to the highest degree asked for. Single
 * members and tables are read from that cache and copied on the way out. Polynomials given by
 * their coefficients skip the cache, but end in the same constructor.
 */
import { deriva, escalaRac, evalua as horner, mulRac, type PoliRac, sumaRac } from '../../../core/numerico/polinomio';
import { neg, type Rac, racional, rDesde, valor } from '../../../core/numerico/racional';
import { valorYDerivada } from './evalua';
import { type Coeficientes, coefsRecurrencia } from './familias';
import { compruebaAlfa, compruebaN, normalizaTipo, type Tipo } from './valida';

export interface Polinomio {
  /** Ascending, with at least one coefficient. */
  c: number[];
  grado: number;
  /**
   * True exactly when racionales is not null.
   */
  exacto: boolean;
  /** The same as fractions, or null. */
  racionales: Rac[] | null;
  f: (x: number) => number;
  df: (x: number) => number;
  /**
   * Set for members of a family only, as is n; alfa is there just for Laguerre.
   */
  tipo?: Tipo;
  n?: number;
  alfa?: number;
  /** Why there are no fractions. */
  aviso?: string;
}

interface Miembro {
  c: number[];
  racionales: PoliRac | null;
}

/**
 * The index of a member is its degree, so members are only ever appended, in order.
 */
interface Serie {
  coefs: Coeficientes;
  miembros: Miembro[];
}

type Evaluacion = Pick<Polinomio, 'f' | 'df'>;

/** Dragging α would otherwise leave a series behind at each step. */
const SERIES_MAX = 64;
const memoria = new Map<string, Serie>();

function serieDe(tipo: Tipo, alfa: number): Serie {
  const clave = `${tipo}|${alfa}`;
  const hecha = memoria.get(clave);
  if (hecha) return hecha;
  const coefs = coefsRecurrencia(tipo, alfa);
  const nueva = { coefs, miembros: [{ c: [1], racionales: coefs.rac && [{ n: 1, d: 1 }] }] };
  // A Map iterates in insertion order, so the first key is the series created longest ago, even if
  // it was read a moment ago.
  if (memoria.size >= SERIES_MAX) memoria.delete(memoria.keys().next().value!);
  memoria.set(clave, nueva);
  return nueva;
}

/**
 * Computes (a·x + b)·p − c·q from the last two members p and q. With a = 2, b = 0, c = 1, p = [0,
 * 1] and q = [1] the result is [−1, 0, 2]. At k = 0 there is no q, and an empty one stands in for
 * it.
 */
function siguiente({ coefs, miembros }: Serie): Miembro {
  const k = miembros.length - 1;
  const [p, q] = [miembros[k]!, miembros[k - 1] ?? { c: [], racionales: [] }];
  const r = coefs.rac?.(k);
  const lineal = r?.a && r.b ? mulRac(p.racionales, [r.b, r.a]) : null;
  const racionales = r ? sumaRac(lineal, escalaRac(q.racionales, neg(r.c))) : null;
  // Each double is rounded once from its fraction, so no error builds up from degree to degree
  // while the fractions last.
  if (racionales) return { c: racionales.map(valor), racionales };
  const { a, b, c } = coefs.num(k);
  // Index i − 1 is the multiplication by x; the zeros fill in beyond the ends of the shorter
  // lists.
  const reales = Array.from({ length: k + 2 }, (_, i) => a * (p.c[i - 1] ?? 0) + b * (p.c[i] ?? 0) - c * (q.c[i] ?? 0));
  return { c: reales, racionales: null };
}

/** The members of a family up to a degree, kept from one call to the next: copy what leaves this module. */
export function serie(tipo: Tipo, alfa: number, hasta: number): Serie {
  // The other families ignore α, so fixing it at 0 lets all their calls share one series.
  const s = serieDe(tipo, tipo === 'laguerre' ? alfa : 0);
  while (s.miembros.length <= hasta) s.miembros.push(siguiente(s));
  return s;
}

/** A polynomial object; without an evaluation of its own it sums its powers. */
export function armaPoli(c: readonly number[], racionales: PoliRac | null, evaluacion?: Evaluacion): Polinomio {
  // Without an evaluation of its own, the object reads the list passed in, not the copy it hands
  // out: writing to its c changes neither f nor df.
  const dc = deriva(c);
  return {
    c: [...c],
    grado: c.length - 1,
    exacto: racionales !== null,
    racionales: racionales && [...racionales],
    f: evaluacion?.f ?? ((x) => horner(c, x)),
    df: evaluacion?.df ?? ((x) => horner(dc, x)),
  };
}

/** The member of degree n of a family, which evaluates through the recurrence. */
export function polinomio(tipo: string, n: number, alfa?: unknown): Polinomio {
  const t = normalizaTipo(tipo);
  compruebaN(n);
  const a = compruebaAlfa(alfa);
  const { coefs, miembros } = serie(t, a, n);
  const { c, racionales } = miembros[n]!;
  // Summing the powers would lose digits at high degrees, where large coefficients of opposite
  // sign cancel.
  const p = armaPoli(c, racionales, {
    f: (x) => valorYDerivada(t, a, n, x).p,
    df: (x) => valorYDerivada(t, a, n, x).dp,
  });
  Object.assign(p, { tipo: t, n });
  if (t === 'laguerre') p.alfa = a;
  if (!racionales) {
    // A family that has fractions can lack them here only because they grew too large; otherwise α
    // itself had none.
    p.aviso = coefs.rac
      ? `Los coeficientes de grado ${n} se pasan de 2^53: van en coma flotante (redondeados en la 16.ª cifra).`
      : `α = ${a} no es un racional sencillo: los coeficientes van en coma flotante.`;
  }
  return p;
}

/** T_n (type "T") or U_n (type "U"). */
export function chebyshev(n: number, tipo?: string): Polinomio {
  // Missing or empty means T, and " u " is read as U; full names such as "chebyshevU" are
  // rejected.
  const especie = (tipo || 'T').trim().toUpperCase();
  if (especie !== 'T' && especie !== 'U') {
    throw new Error(`chebyshev(n, tipo): el tipo es «T» (primera especie) o «U» (segunda), no «${tipo}».`);
  }
  return polinomio(`chebyshev${especie}`, n);
}

export const legendre = (n: number): Polinomio => polinomio('legendre', n);

export interface FilaTabla {
  n: number;
  c: number[];
  exacto: boolean;
  racionales: Rac[] | null;
}

/** The coefficients of all members up to a degree. */
export function tabla(tipo: string, hasta: number, alfa?: unknown): FilaTabla[] {
  const t = normalizaTipo(tipo);
  compruebaN(hasta, 'máximo');
  const { miembros } = serie(t, compruebaAlfa(alfa), hasta);
  // The shared series may already reach beyond this degree, hence the slice.
  return miembros.slice(0, hasta + 1).map(({ c, racionales }, n) => {
    return { n, c: [...c], exacto: racionales !== null, racionales: racionales && [...racionales] };
  });
}

const esPar = (x: unknown): x is Rac => typeof x === 'object' && x !== null && 'n' in x;

function deFracciones(c: readonly unknown[]): Polinomio {
  const pares = c.map((r) => {
    if (esPar(r) && Number.isInteger(r.n) && Number.isInteger(r.d) && r.d !== 0) return r;
    throw new Error('poli(c): los racionales tienen que ser {n, d} con enteros y d ≠ 0.');
  });
  // A null marks a fraction that does not fit; its value is then taken from the pair as given. One
  // null is enough to leave the whole polynomial without fractions.
  const exactos = pares.map((r) => racional(r.n, r.d));
  const p = sinCeros(
    exactos.map((r, i) => valor(r ?? pares[i]!)),
    exactos,
  );
  const fuera = exactos.filter((r) => !r).length;
  if (fuera) {
    const sujeto = fuera === 1 ? 'coeficiente se pasa de 2^53: ese va' : 'coeficientes se pasan de 2^53: esos van';
    p.aviso = `${fuera} ${sujeto} en coma flotante (redondeados en la 16.ª cifra).`;
  }
  return p;
}

function sinCeros(c: number[], exactos: (Rac | null)[]): Polinomio {
  // Drops zeros at the high end but keeps one coefficient: [1, 2, 0] becomes [1, 2], and [0, 0]
  // becomes [0].
  const largo = Math.max(1, c.findLastIndex((x) => x !== 0) + 1);
  const todos = exactos.every((r) => r !== null) ? exactos.slice(0, largo) : null;
  return armaPoli(c.slice(0, largo), todos ?? null);
}

/** A polynomial from ascending coefficients, given as reals or as fractions {n, d}. */
export function poli(c: readonly number[] | readonly Rac[]): Polinomio {
  if (!Array.isArray(c) || c.length === 0) {
    throw new Error('poli(c) necesita una lista de coeficientes ascendentes (c[0] es el término independiente).');
  }
  const lista: readonly unknown[] = c;
  // The first entry decides how the whole list is read, so a mixture of reals and fractions throws
  // in either order.
  if (esPar(lista[0])) return deFracciones(lista);
  const reales = lista.map((x) => {
    if (typeof x === 'number' && Number.isFinite(x)) return x;
    throw new Error('poli(c): todos los coeficientes tienen que ser números finitos.');
  });
  return sinCeros(reales, reales.map(rDesde));
}
