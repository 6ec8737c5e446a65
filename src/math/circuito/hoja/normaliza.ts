import { type Expr, eDiv, eNeg, ePor, eSuma, eZ, NUM } from '../ecuaciones/expresion';

function niega(x: Expr): Expr {
  switch (x.t) {
    case 'neg':
      return normaliza(x.x);
    case 'num':
      return NUM(-x.v);
    case '+':
      return normaliza(eSuma(x.a.map((y) => normaliza(eNeg(y)))));
    case '*': {
      const [primero, ...resto] = x.a;
      return primero?.t === '+' && resto.length ? ePor([niega(primero), ...resto]) : eNeg(x);
    }
    case '/':
      return x.a.t === '+' ? eDiv(niega(x.a), x.b) : eNeg(x);
    default:
      return eNeg(x);
  }
}

const esInverso = (x: Expr): boolean => x.t === '/' && x.a.t === 'num' && x.a.v === 1;

/** A product with one division in it is that division: X·(1/Z) is X/Z. */
function entreImpedancia(e: Extract<Expr, { t: '*' }>): Expr {
  for (const es of [esInverso, (x: Expr) => x.t === 'Y']) {
    const [i, otro] = e.a.flatMap((x, k) => (es(x) ? [k] : []));
    if (i === undefined || otro !== undefined || e.a.length < 2) continue;
    const x = e.a[i]!;
    return eDiv(ePor(e.a.toSpliced(i, 1)), x.t === '/' ? x.b : eZ(x as Extract<Expr, { t: 'Y' }>));
  }
  return e;
}

/** One step towards how a teacher writes it: no minus before a sum, no product with an inverse. */
export function normaliza(e: Expr): Expr {
  if (e.t === 'neg') return niega(e.x);
  if (e.t === '+') return eSuma(e.a.flatMap((x) => (x.t === '+' ? x.a : [x])));
  return e.t === '*' ? entreImpedancia(e) : e;
}
