/*
 * Writes the formulas of the orthogonal polynomial families as TeX: members, differential
 * equation, norm, recurrence, weight and Rodrigues formula. Each function receives a Caso and
 * branches on its `tipo`; only the Laguerre branches use `alfa`. The equation is joined from a
 * left part and a last term, and both ways of writing the recurrence draw on the same numbers. In
 * the switches `default` stands for the second Chebyshev kind, except in the recurrence, where it
 * covers both kinds, so a new family would fall into it unnoticed there.
 */
import type { Rac } from '../../../core/numerico/racional';
import type { Familia, Polinomio } from '../../../math/calculo/polinomios-ortogonales';
import { TexFmt } from '../../../math/formulas/texfmt';
import { LabRegion } from '../../../regions/lab';

const { cifTex } = LabRegion;

/** What the formulas ask of a family. */
export type Caso = Pick<Familia, 'tipo' | 'alfa' | 'poli'>;

/**
 * Sixteen digits, so that large numerators and denominators are not rounded like measured values.
 */
const entero = (n: number): string => cifTex(n, 16);

/** A polynomial with exact coefficients, those of low powers first. */
export function poliExactoTex(rac: readonly (Rac | null)[], v = 'x'): string {
  let tex = '';
  // Runs from the highest power down, although the array starts at the constant. [0, −12, 0, 8]
  // gives "8x^{3}", skips the square, and then adds " - 12x".
  for (let k = rac.length - 1; k >= 0; k--) {
    const c = rac[k];
    // A null coefficient is passed over just like a zero.
    if (!c || c.n === 0) continue;
    const potencia = k === 0 ? '' : k === 1 ? v : `${v}^{${k}}`;
    const a = Math.abs(c.n);
    // A coefficient of 1 is dropped only when a power follows it; the constant 1 has to be
    // written. The sign is taken from the numerator alone, so denominators must be positive.
    const numero = c.d !== 1 ? `\\tfrac{${entero(a)}}{${entero(c.d)}}` : a === 1 && potencia ? '' : entero(a);
    // The first term written gets a bare minus or nothing; the later ones get a spaced sign, which
    // is why the text so far is tested.
    const signo = tex ? (c.n < 0 ? ' - ' : ' + ') : c.n < 0 ? '-' : '';
    tex += signo + numero + potencia;
  }
  // Nothing was written if all the coefficients were zero or null, and an empty formula would show
  // nothing.
  return tex || '0';
}

/** The highest coefficient of L₃₀ is 1/30!: among the others the writer of sums would take it for what rounding left. */
export const poliTex = ({ c, racionales }: Polinomio): string =>
  racionales
    ? poliExactoTex(racionales)
    : TexFmt.poli(
        c.map((x) => (x !== 0 && Math.abs(x) < 1e-9 ? TexFmt.num(x, 6) : x)),
        'x',
        { asc: true, cifras: 6 },
      );

/** The last term of an equation, with its sign. */
const terminoY = (c: number): string =>
  c === 0 ? '' : ` ${c < 0 ? '-' : '+'} ${Math.abs(c) === 1 ? '' : `${cifTex(Math.abs(c), 6)}\\,`}y`;

/**
 * `n` may be a number or a letter, so the same symbol serves a given degree and the general
 * formulas. Laguerre shows its α only when it is not 0.
 */
export function simTex({ tipo, alfa }: Caso, n: number | string): string {
  switch (tipo) {
    case 'hermite':
      return `H_{${n}}`;
    case 'hermiteProb':
      return `\\mathrm{He}_{${n}}`;
    case 'laguerre':
      return `L_{${n}}${alfa === 0 ? '' : `^{(${cifTex(alfa, 4)})}`}`;
    case 'legendre':
      return `P_{${n}}`;
    case 'chebyshevT':
      return `T_{${n}}`;
    default:
      return `U_{${n}}`;
  }
}

/** A factor before y′: 1 is not written. */
const conX = (c: number): string => (c === 0 ? '-x' : `(${cifTex(c, 6)} - x)`);

/** The equation up to its last term. */
function izquierda({ tipo, alfa }: Caso): string {
  // Each branch stops after the y′ term without a trailing sign, because the last term brings its
  // own, or vanishes altogether for degree 0.
  switch (tipo) {
    case 'hermite':
      return "y'' - 2x\\,y'";
    case 'hermiteProb':
      return "y'' - x\\,y'";
    case 'laguerre':
      return `x\\,y'' + ${conX(alfa + 1)}\\,y'`;
    case 'legendre':
      return "(1 - x^2)\\,y'' - 2x\\,y'";
    case 'chebyshevT':
      return "(1 - x^2)\\,y'' - x\\,y'";
    default:
      return "(1 - x^2)\\,y'' - 3x\\,y'";
  }
}

/**
 * Each pair holds the same factor of y twice, as a function for a given degree and as text for any
 * n; change both together. Legendre with n = 3 gives 12, so its equation ends in "+ 12 y".
 */
const ULTIMO = {
  hermite: [(n: number) => 2 * n, '2n'],
  hermiteProb: [(n: number) => n, 'n'],
  laguerre: [(n: number) => n, 'n'],
  legendre: [(n: number) => n * (n + 1), 'n(n+1)'],
  chebyshevT: [(n: number) => n * n, 'n^2'],
  chebyshevU: [(n: number) => n * (n + 2), 'n(n+2)'],
} as const;

/** The differential equation of degree n, with its numbers. */
export const ecuacionTex = (F: Caso, n: number): string => `${izquierda(F)}${terminoY(ULTIMO[F.tipo][0](n))} = 0`;

/** The same for any n. */
export const ecuacionGeneralTex = (F: Caso): string =>
  `${F.tipo === 'laguerre' ? "x\\,y'' + (\\alpha + 1 - x)\\,y'" : izquierda(F)} + ${ULTIMO[F.tipo][1]}\\,y = 0`;

/** The integral of the weight times the member's square. */
export function normaTex({ tipo, alfa }: Caso): string {
  // Valid only for the weight that pesoTex writes. With α = 0 the Laguerre quotient is Γ(n + 1)/n!
  // = 1, hence the short form.
  switch (tipo) {
    case 'hermite':
      return '2^n\\,n!\\,\\sqrt{\\pi}';
    case 'hermiteProb':
      return 'n!\\,\\sqrt{2\\pi}';
    case 'laguerre':
      return alfa === 0 ? '1' : '\\frac{\\Gamma(n + \\alpha + 1)}{n!}';
    case 'legendre':
      return '\\frac{2}{2n + 1}';
    case 'chebyshevT':
      return '\\begin{cases} \\pi & n = 0 \\\\ \\pi/2 & n > 0 \\end{cases}';
    default:
      return '\\frac{\\pi}{2}';
  }
}

/**
 * Stands for factor·P_k = lineal·P_{k−1} − c·P_{k−2}; the minus is part of the shape, so c is
 * stored without it.
 */
interface Recurrencia {
  lineal: string;
  c: number;
  factor: number;
}

/**
 * Meant for k of 2 or more. Legendre with k = 3 gives 3·P₃ = 5x·P₂ − 2·P₁, and Laguerre with k = 2
 * and α = 0.5 gives 2·L₂ = (3.5 − x)·L₁ − 1.5·L₀. Both Chebyshev kinds share the default and
 * differ only in their member of degree 1.
 */
function recurrencia({ tipo, alfa }: Caso, k: number): Recurrencia {
  switch (tipo) {
    case 'hermite':
      return { lineal: '2x', c: 2 * (k - 1), factor: 1 };
    case 'hermiteProb':
      return { lineal: 'x', c: k - 1, factor: 1 };
    case 'legendre':
      return { lineal: `${2 * k - 1}x`, c: k - 1, factor: k };
    case 'laguerre':
      return { lineal: `(${cifTex(2 * k - 1 + alfa, 6)} - x)`, c: k - 1 + alfa, factor: k };
    default:
      return { lineal: '2x', c: 1, factor: 1 };
  }
}

/** The same with the names of the polynomials, for degrees whose formulas are too long. */
export function recurrenciaTex(F: Caso, k: number): string {
  // Needs k of at least 2, since it names degree k − 2 and has no special case for the first two
  // members.
  const { lineal, c, factor } = recurrencia(F, k);
  // Compared with a tolerance because α may be a decimal and leave c a rounding error away from 1.
  const coef = Math.abs(c - 1) < 1e-12 ? '' : `${cifTex(c, 6)}\\,`;
  return `${factor === 1 ? '' : `${factor}\\,`}${simTex(F, k)} = ${lineal}\\,${simTex(F, k - 1)} - ${coef}${simTex(F, k - 2)}`;
}

/** The recurrence that gives the member of degree k, written with the two before it. */
export function recurrenciaCaso(F: Caso, k: number): string {
  const s = (j: number): string => `${simTex(F, j)}(x)`;
  // The first two degrees have no two members before them, so they are given directly as the start
  // of the recurrence.
  if (k === 0) return `${s(0)} = 1`;
  if (k === 1) return `${s(1)} = ${poliTex(F.poli(1))}`;
  // Asks the family for all three polynomials: the result is not worked out from the recurrence
  // shown, so the two must agree.
  const [p, antes, otro] = [k, k - 1, k - 2].map((j) => poliTex(F.poli(j))) as [string, string, string];
  const { lineal, c, factor } = recurrencia(F, k);
  const coef = Math.abs(c - 1) < 1e-12 ? '' : `${cifTex(c, 6)}\\,`;
  const cuenta = `${factor === 1 ? '' : `${factor}\\,`}${s(k)} = ${lineal}\\left(${antes}\\right) - ${coef}\\left(${otro}\\right)`;
  // With factor 1 the left side is already the member and the polynomial just continues the
  // equality; otherwise it is k times the member, and the result needs its own statement after the
  // arrow.
  return factor === 1 ? `${cuenta} = ${p}` : `${cuenta}\\ \\Rightarrow\\ ${s(k)} = ${p}`;
}

/** Where the family comes from, in one line. */
export function rodriguesTex({ tipo }: Caso): string {
  // The Chebyshev kinds are given by their cosine identities instead of a repeated derivative, and
  // Laguerre keeps α as a letter even when it is 0.
  switch (tipo) {
    case 'hermite':
      return 'H_n(x) = (-1)^n\\,e^{x^2}\\,\\frac{d^n}{dx^n}\\,e^{-x^2}';
    case 'hermiteProb':
      return '\\mathrm{He}_n(x) = (-1)^n\\,e^{x^2/2}\\,\\frac{d^n}{dx^n}\\,e^{-x^2/2}';
    case 'laguerre':
      return 'L_n^{(\\alpha)}(x) = \\frac{x^{-\\alpha} e^{x}}{n!}\\,\\frac{d^n}{dx^n}\\left(e^{-x} x^{n + \\alpha}\\right)';
    case 'legendre':
      return 'P_n(x) = \\frac{1}{2^n\\,n!}\\,\\frac{d^n}{dx^n}\\,(x^2 - 1)^n';
    case 'chebyshevT':
      return 'T_n(\\cos\\theta) = \\cos n\\theta';
    default:
      return 'U_n(\\cos\\theta) = \\frac{\\operatorname{sen}\\,(n + 1)\\theta}{\\operatorname{sen}\\theta}';
  }
}

/**
 * For α = 0 the factor x⁰ is left out, which gives the plain Laguerre weight.
 */
export function pesoTex({ tipo, alfa }: Caso): string {
  switch (tipo) {
    case 'hermite':
      return 'e^{-x^2}';
    case 'hermiteProb':
      return 'e^{-x^2/2}';
    case 'laguerre':
      return alfa === 0 ? 'e^{-x}' : `x^{${cifTex(alfa, 4)}}\\,e^{-x}`;
    case 'legendre':
      return '1';
    case 'chebyshevT':
      return '\\frac{1}{\\sqrt{1 - x^2}}';
    default:
      return '\\sqrt{1 - x^2}';
  }
}
