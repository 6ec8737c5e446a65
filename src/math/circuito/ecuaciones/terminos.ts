import { type Expr, eDiv, eNeg, ePor, eSuma, eZ, NUM } from './expresion';

/** c times the product of its factors. */
export interface Termino {
  c: number;
  f: readonly Expr[];
}

/** An expression times a number, as a sum of terms. Sums inside a product stay whole: Z·(I₁ − I₂) is one term. */
function terminos(e: Expr, c = 1): Termino[] {
  if (c === 0) return [];
  switch (e.t) {
    case 'num':
      return e.v === 0 ? [] : [{ c: c * e.v, f: [] }];
    case 'neg':
      return terminos(e.x, -c);
    case '+':
      return e.a.flatMap((x) => terminos(x, c));
    case '*':
      return deProducto(e.a, c);
    case '/':
      return deCociente(e.a, e.b, c);
    default:
      return [{ c, f: [e] }];
  }
}

function deProducto(factores: readonly Expr[], c: number): Termino[] {
  const f: Expr[] = [];
  for (const x of factores) {
    const suyos = junta(terminos(x));
    if (suyos.length === 0) return [];
    if (suyos.length > 1) f.push(suma(suyos));
    else {
      c *= suyos[0]!.c;
      f.push(...suyos[0]!.f);
    }
  }
  return [{ c, f }];
}

function deCociente(a: Expr, b: Expr, c: number): Termino[] {
  const arriba = junta(terminos(a));
  const abajo = simplifica(b);
  if (abajo.t === 'num' && abajo.v !== 0) return arriba.map((t) => ({ c: (c * t.c) / abajo.v, f: t.f }));
  if (arriba.length === 0) return [];
  if (arriba.length > 1) return [{ c, f: [eDiv(suma(arriba), abajo)] }];
  const [{ c: suyo, f }] = arriba as [Termino];
  return [{ c: c * suyo, f: [eDiv(producto({ c: 1, f }), abajo)] }];
}

/** Names an expression; the order of factors and of summands plays no part. */
function clave(e: Expr): string {
  switch (e.t) {
    case 'num':
      return String(e.v);
    case 'x':
      return `x${e.k}`;
    case 'neg':
      return `-(${clave(e.x)})`;
    case '/':
      return `(${clave(e.a)})/(${clave(e.b)})`;
    case '+':
    case '*':
      return `(${claves(e.a, e.t)})`;
    default:
      return `${e.t}:${e.id}`;
  }
}
const claves = (f: readonly Expr[], signo: string): string => f.map(clave).sort().join(signo);

/** Terms with the same factors become one; those that cancel are gone. */
function junta(ts: readonly Termino[]): Termino[] {
  const juntos = new Map<string, Termino>();
  for (const { c, f } of ts) {
    const k = claves(f, '*');
    const antes = juntos.get(k);
    juntos.set(k, antes ? { c: antes.c + c, f: antes.f } : { c, f });
  }
  return [...juntos.values()].filter((t) => t.c !== 0);
}

function producto({ c, f }: Termino): Expr {
  if (c < 0) return eNeg(producto({ c: -c, f }));
  return c === 1 && f.length > 0 ? ePor(f) : ePor([NUM(c), ...f]);
}
const suma = (ts: readonly Termino[]): Expr => (ts.length ? eSuma(ts.map(producto)) : NUM(0));

export const simplifica = (e: Expr): Expr => suma(junta(terminos(e)));

/** The same value, written with divisions by impedances: E·(1/Z₁) is E/Z₁. */
export function comoDivision(e: Expr): Expr {
  if (e.t === '+') return eSuma(e.a.map(comoDivision));
  if (e.t === 'neg') return eNeg(comoDivision(e.x));
  if (e.t === 'Y') return eDiv(NUM(1), eZ(e));
  if (e.t !== '*') return e;
  const i = e.a.findIndex((x) => x.t === 'Y');
  return i < 0 ? e : eDiv(ePor(e.a.toSpliced(i, 1)), eZ(e.a[i] as Extract<Expr, { t: 'Y' }>));
}

/** What changes from one branch to the next; all else is what a branch multiplies it by. */
const esCantidad = (e: Expr): boolean => e.t === 'x' || e.t === 'fuente' || e.t === 'num';

/** Sums inside products, one term for each of their own. */
function abierto({ c, f }: Termino): Termino[] {
  const i = f.findIndex((x) => x.t === '+');
  if (i < 0) return [{ c, f }];
  return terminos(f[i]!, c).flatMap((t) => abierto({ c: t.c, f: [...t.f, ...f.toSpliced(i, 1)] }));
}

/**
 * The same value, branch by branch: Y₁·(E − V₂) − Y₂·V₂. So a teacher writes it, and so rounding leaves no more than in the
 * branches themselves: (−Y₁ − Y₂)·V₂ + Y₁·E takes large numbers from each other.
 */
export function porRamas(e: Expr): Expr {
  const ramas = new Map<string, { de: Expr[]; suma: Termino[] }>();
  for (const { c, f } of junta(terminos(e).flatMap(abierto))) {
    const de = f.filter((x) => !esCantidad(x));
    const k = claves(de, '*');
    const rama = ramas.get(k) ?? { de, suma: [] };
    rama.suma.push({ c, f: f.filter(esCantidad) });
    ramas.set(k, rama);
  }
  const escritas = [...ramas.values()].flatMap(({ de, suma: suyos }) =>
    de.length === 0 || suyos.length === 1
      ? suyos.map(({ c, f }) => producto({ c, f: [...de, ...f] }))
      : [ePor([...de, suma(suyos)])],
  );
  return escritas.length ? eSuma(escritas) : NUM(0);
}
