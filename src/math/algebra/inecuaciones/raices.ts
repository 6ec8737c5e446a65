import { raicesZ } from './aisla';
import { aEnteros, aMonico, divideZ, libreCuadrados, type PolZ } from './enteros';
import { err } from './error';
import { raicesCuadratica } from './nombres';
import { type Pol, pLimpia, pMul, pPot } from './poli';
import { compara, exacto, suelto } from './punto';
import { R1, type Rac, rac, rNum } from './rac';
import type { Punto } from './tipos';

export interface Raiz {
  pt: Punto;
  mult: number;
  /** Its factor could not be split: it stands whole in `enteros`. */
  junta?: boolean;
}

export interface Raices {
  lead: Rac;
  raices: Raiz[];
  /** The product of the factors without real roots, or null when there is none. */
  irreducible: Rac[] | null;
  /** Factors of degree 3 or more whose real roots have no exact form. */
  enteros: { pol: Rac[]; mult: number }[];
  aprox: boolean;
}

interface Libres {
  raices: { pt: Punto; junta?: boolean }[];
  irreducible: Rac[] | null;
  entero: Rac[] | null;
}

const racional = (q: PolZ): Rac[] => q.map((c) => rac(c));

/** A quadratic factor with whole coefficients that has two of these roots, and the rest; null when no pair has one. */
function parCuadratico(q: PolZ, xs: readonly number[]): { factor: PolZ; resto: bigint[] } | null {
  const lead = Number(q[q.length - 1]!);
  const entero = (x: number): bigint | null =>
    Math.abs(x) < 1e12 && Math.abs(x - Math.round(x)) < 1e-3 ? BigInt(Math.round(x)) : null;
  for (let i = 0; i < xs.length; i++) {
    for (let j = i + 1; j < xs.length; j++) {
      const suma = entero(lead * (xs[i]! + xs[j]!));
      const producto = entero(lead * xs[i]! * xs[j]!);
      if (suma === null || producto === null) continue;
      const factor = aEnteros([rac(producto), rac(-suma), rac(q[q.length - 1]!)]);
      const resto = divideZ(q, factor);
      if (resto) return { factor, resto };
    }
  }
  return null;
}

const cuadratica = (q: PolZ): Punto[] => {
  const [c, b, a] = racional(q);
  return raicesCuadratica(a!, b!, c!);
};

/** What is left without rational roots: quadratic factors are named, the others keep the decimals of their roots. */
function raicesDelResto(q: PolZ, xs: readonly number[]): Libres {
  if (q.length <= 1) return { raices: [], irreducible: null, entero: null };
  if (!xs.length) return { raices: [], irreducible: aMonico(q), entero: null };
  if (q.length === 3) return { raices: cuadratica(q).map((pt) => ({ pt })), irreducible: null, entero: null };
  const par = parCuadratico(q, xs);
  if (!par) return { raices: xs.map((x) => ({ pt: suelto(x), junta: true })), irreducible: null, entero: aMonico(q) };
  const nombradas = cuadratica(par.factor);
  const otras = xs.filter((x) => !nombradas.some((p) => Math.abs(p.x - x) <= 1e-12 * Math.abs(x)));
  const resto = raicesDelResto(par.resto, otras);
  return { ...resto, raices: [...nombradas.map((pt) => ({ pt })), ...resto.raices] };
}

/** The real roots of a polynomial with whole coefficients and without repeated roots. */
function raicesLibres(p: PolZ): Libres {
  if (p.length === 2) return { raices: [{ pt: exacto(rac(-p[0]!, p[1]!)) }], irreducible: null, entero: null };
  if (p.length === 3) {
    const raices = cuadratica(p).map((pt) => ({ pt }));
    return { raices, irreducible: raices.length ? null : aMonico(p), entero: null };
  }
  const halladas = raicesZ(p);
  const exactas = halladas.filter((r) => r.racional).map((r) => r.valor);
  const resto = exactas.reduce<bigint[]>((q, { n, d }) => divideZ(q, [-n, d])!, [...p]);
  const xs = halladas.filter((r) => !r.racional).map((r) => rNum(r.valor));
  const libres = raicesDelResto(resto, xs);
  return { ...libres, raices: [...exactas.map((r) => ({ pt: exacto(r) })), ...libres.raices] };
}

/** Every real root with its multiplicity, ascending: exact where a classroom writes it exactly. */
export function raicesReales(pol: Pol): Raices {
  const p = pLimpia(pol);
  if (!p.length) throw err('El polinomio cero no tiene puntos críticos.');
  const r: Raices = { lead: p[p.length - 1]!, raices: [], irreducible: null, enteros: [], aprox: false };
  for (const { q, mult } of libreCuadrados(aEnteros(p))) {
    const { raices, irreducible, entero } = raicesLibres(q);
    r.raices.push(...raices.map((x) => ({ ...x, mult })));
    if (irreducible) r.irreducible = pMul(r.irreducible ?? [R1], pPot(irreducible, mult));
    if (entero) r.enteros.push({ pol: entero, mult });
  }
  r.aprox = r.enteros.length > 0;
  r.raices.sort((a, b) => compara(a.pt, b.pt) || a.pt.x - b.pt.x);
  return r;
}
