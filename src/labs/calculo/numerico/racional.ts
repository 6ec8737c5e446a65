import { aEnteros, mcdZ, type PolZ } from '../../../math/algebra/inecuaciones/enteros';
import type { Fraccion } from '../../../math/algebra/inecuaciones/fraccion';
import { type Pol, pDivMod, pEsc, pIgual, pLimpia, pMul, pRes } from '../../../math/algebra/inecuaciones/poli';
import { compara, sinRepetir } from '../../../math/algebra/inecuaciones/punto';
import { rac, rMul, rNeg, rNum, rSig } from '../../../math/algebra/inecuaciones/rac';
import { type Raiz, raicesReales } from '../../../math/algebra/inecuaciones/raices';
import type { Punto as Lugar } from '../../../math/algebra/inecuaciones/tipos';
import type { Oblicua } from '../../../math/curvas/funciones/asintotas';
import type { Evento } from '../../../math/curvas/funciones/singulares';
import { type Analisis, corta, dominioDe, type Extremo, type Pieza, type Punto, une } from './estudio';

/** Beyond it the roots of f″ take too long. */
const GRADO_MAX = 24;

/**
 * Entry i of a polynomial is the coefficient of xⁱ: [2, 3, 5] gives [3, 10]. A constant gives the
 * empty list, which is the zero polynomial and has degree −1.
 */
const deriva = (p: Pol): Pol => p.slice(1).map((c, i) => rMul(c, rac(i + 1)));
const grado = (p: Pol): number => p.length - 1;
const espejo = (p: Pol): Pol => p.map((c, i) => (i % 2 ? rNeg(c) : c));

/** The sign of a polynomial at any double, without rounding. */
function signoDe(p: Pol): (x: number) => -1 | 0 | 1 {
  if (!p.length) return () => 0;
  const z: PolZ = aEnteros(p);
  const lead = rSig(p.at(-1)!);
  return (x) => {
    // Writes x as n/d with d a power of two: 0.75 becomes 3/4 after two doublings. It needs a
    // finite x, since NaN and infinity never turn into integers and the loop would not end.
    let [n, d] = [x, 1n];
    while (!Number.isInteger(n)) [n, d] = [2 * n, 2n * d];
    const arriba = BigInt(n);
    let [y, escala] = [0n, 1n];
    // Horner's rule multiplied through by powers of d, which are positive and keep the sign. For
    // x² − 1 at 3/4, y goes 1, 3, 9 − 16 = −7.
    for (let i = z.length - 1; i >= 0; i--) {
      y = y * arriba + z[i]! * escala;
      escala *= d;
    }
    // `lead` puts back the sign of the original leading coefficient; this relies on the integer
    // form having a positive one.
    return y === 0n ? 0 : ((y > 0n ? lead : -lead) as -1 | 1);
  };
}

/** Without the factors that both have. */
function reduce({ P, Q }: Fraccion): Fraccion {
  const comun = mcdZ(aEnteros(P), aEnteros(Q)).map((c) => rac(c));
  return comun.length > 1 ? { P: pDivMod(P, comun).cociente, Q: pDivMod(Q, comun).cociente } : { P, Q };
}

const raices = (p: Pol): Raiz[] => (p.length > 1 ? raicesReales(p).raices : []);

class Estudia {
  /** f without its holes. */
  private readonly p: Pol;
  private readonly q: Pol;
  private readonly ceros: Raiz[];
  private readonly polos: Lugar[];
  private readonly huecos: Lugar[];
  private readonly signo: (x: number) => number;
  /** Every place found so far, so that one that several polynomials have is one number. */
  private lugares: Lugar[] = [];

  constructor(
    private readonly entera: Fraccion,
    private readonly a: number,
    private readonly b: number,
  ) {
    const { P, Q } = reduce({ P: pLimpia(entera.P), Q: pLimpia(entera.Q) });
    [this.p, this.q] = [P, Q];
    this.polos = raices(Q).map((r) => this.lugar(r.pt));
    // The roots of the uncancelled denominator that are no longer poles. (x² − 1)/(x − 1) has a
    // hole at 1, while (x − 1)/(x − 1)² keeps a pole there. `includes` compares objects, which
    // works because `lugar` returns the same one for equal places.
    this.huecos = raices(pLimpia(entera.Q))
      .map((r) => this.lugar(r.pt))
      .filter((pt) => !this.polos.includes(pt));
    this.ceros = raices(P).map((r) => ({ ...r, pt: this.lugar(r.pt) }));
    const [sp, sq] = [signoDe(P), signoDe(Q)];
    this.signo = (x) => sp(x) * sq(x);
  }

  private lugar(pt: Lugar): Lugar {
    const ya = this.lugares.find((o) => compara(o, pt) === 0);
    if (!ya) this.lugares.push(pt);
    return ya ?? pt;
  }

  private dentro = ({ x }: { x: number }): boolean => x > this.a && x < this.b;

  private y(x: number): number {
    // Horner's rule on a rounded root could leave a tiny residue, so a zero is answered directly.
    if (this.ceros.some((r) => r.pt.x === x)) return 0;
    const en = (p: Pol): number => p.reduceRight((s, c) => s * x + rNum(c), 0);
    return en(this.p) / en(this.q);
  }

  /** What stands beside a place: the middle between it and the next one where something changes its sign. */
  private junto(x: number, lado: -1 | 1): number {
    // The step is also capped at half of max(1, |x|). For a pole at 2 and a zero at 5, the right
    // side is probed at 3, halfway through the cap of 2.
    const cortes = [...this.polos, ...this.ceros.map((r) => r.pt)].map((pt) => lado * (pt.x - x)).filter((d) => d > 0);
    return x + (lado * Math.min(...cortes, Math.max(1, Math.abs(x)))) / 2;
  }

  private eventos(): Evento[] {
    const en = ({ x }: Lugar): boolean => x >= this.a && x <= this.b;
    const polo = ({ x }: Lugar): Evento => {
      const [izq, der] = ([-1, 1] as const).map((lado) => this.signo(this.junto(x, lado)) as -1 | 1);
      // A pole on an end of the interval has no side outside it, hence null there.
      return { x, tipo: 'polo', izq: x > this.a ? izq! : null, der: x < this.b ? der! : null };
    };
    const hueco = ({ x }: Lugar): Evento => ({ x, tipo: 'hueco', izq: 0, der: 0 });
    return [...this.polos.filter(en).map(polo), ...this.huecos.filter(en).map(hueco)].sort((s, t) => s.x - t.x);
  }

  todo(): Analisis {
    const { a, b, p, q } = this;
    const eventos = this.eventos();
    const rotos = new Set(eventos.map((e) => e.x));
    const dominio = dominioDe((x) => (rotos.has(x) ? Number.NaN : 0), a, b, eventos);
    // f′ = n1/q² and f″ = n2/q³
    const n1 = pRes(pMul(deriva(p), q), pMul(p, deriva(q)));
    // The quotient rule on n1/q² with one factor q cancelled. For 1/x, n1 = −1 and n2 = 2, so f″ =
    // 2/x³.
    const n2 = pRes(pMul(deriva(n1), q), pMul(pEsc(n1, rac(2)), deriva(q)));
    // A root of odd multiplicity changes the sign, one of even multiplicity only touches zero. For
    // x³, f′ = 3x² has a double root at 0, which ends up in `llanos` and not among the extremes.
    const de = (n: Pol): { x: number; cambia: boolean }[] =>
      raices(n)
        .map((r) => ({ x: this.lugar(r.pt).x, cambia: r.mult % 2 === 1 }))
        .filter((r) => this.dentro(r) && !rotos.has(r.x));
    const [criticos, dobles] = [de(n1), de(n2).filter((r) => r.cambia)];
    const marcas = [...new Set([...criticos, ...dobles].map((r) => r.x))].sort((s, t) => s - t);
    const [s1, s2, sq] = [signoDe(n1), signoDe(n2), signoDe(q)];
    const piezas = corta(dominio, marcas).map((t): Pieza => {
      // No sign changes inside a piece, so its midpoint speaks for all of it. The slope can ignore
      // q², which is positive, but the curvature needs the sign of q because of q³.
      const m = t.p + (t.q - t.p) / 2;
      return { ...t, pendiente: s1(m), curvatura: s2(m) * sq(m) };
    });
    const punto = ({ x }: { x: number }): Punto => ({ x, y: this.y(x) });
    const extremos = criticos
      .filter((r) => r.cambia)
      .map((r): Extremo => {
        // Every critical place is also a cut, so some piece must end exactly there.
        const antes = piezas.find((t) => t.q === r.x)!;
        return { ...punto(r), tipo: antes.pendiente > 0 ? 'max' : 'min', pico: false };
      });
    const enteras = une(piezas, () => true);
    return {
      a,
      b,
      eventos,
      picos: [],
      verticales: [],
      dominio,
      piezas,
      continua: enteras,
      derivable: enteras,
      raices: this.ceros
        .map((r) => r.pt.x)
        .filter((x) => x >= a && x <= b && !rotos.has(x))
        .sort((s, t) => s - t),
      nula: p.length ? [] : dominio,
      extremos,
      inflexiones: dobles.map(punto),
      bruscas: [],
      llanos: criticos.filter((r) => !r.cambia).map(punto),
      asintotas: this.asintotas(),
      simetria: this.simetria(),
    };
  }

  /** What is left of f for large x, if it is a straight line and not f itself. */
  private asintotas(): Oblicua[] {
    const { p, q } = this;
    if (grado(q) < 1 || grado(p) > grado(q) + 1) return [];
    // The quotient lists its constant first: (2x² + 1)/(x − 1) leaves 2x + 2. A shorter one lacks
    // m or both, and they count as 0.
    const [n, m] = pDivMod(p, q).cociente.map(rNum) as [number?, number?];
    return p.length ? [{ m: m ?? 0, n: n ?? 0, lados: ['−∞', '+∞'] }] : [];
  }

  private simetria(): Analisis['simetria'] {
    const { p, q, entera } = this;
    const igual = (s: Pol, t: Pol): boolean => pIgual(pLimpia(s), pLimpia(t));
    // Cross products compare f(x) with f(−x) without dividing.
    const [fx, fmx] = [pMul(p, espejo(q)), pMul(espejo(p), q)];
    // The uncancelled denominator is used, so a lone hole at 1 already rules out symmetry.
    const sitios = sinRepetir(raices(pLimpia(entera.Q)), (r) => r.pt).map((r) => r.pt.x);
    if (!sitios.every((x) => sitios.some((o) => Math.abs(o + x) <= 1e-11 * Math.abs(x)))) return null;
    if (igual(fx, fmx)) return 'par';
    return igual(fx, pEsc(fmx, rac(-1))) ? 'impar' : null;
  }
}

/** The study of a quotient of polynomials, where nothing is rounded but the places that have no exact form. Null for large ones. */
export function analizaRacional(f: Fraccion, a: number, b: number): Analisis | null {
  // The numerator of f″ has degree at most grado(P) + 2·grado(Q) − 2, so this bounds the hardest
  // root search before any work starts.
  if (grado(f.P) + 2 * grado(f.Q) > GRADO_MAX) return null;
  try {
    return new Estudia(f, a, b).todo();
  } catch {
    // numbers too long to go on exactly
    return null;
  }
}
