/*
 * Solves a quadratic equation with real or complex coefficients and explains the solution.
 * `cuadratica` rejects a = 0 and passes the coefficients to `resuelve`, whose discriminant, square
 * root and two roots feed the chips, the steps, the checks and the drawing. The arithmetic is
 * complex in both cases; real coefficients only change how things are written, with exact square
 * roots where there are any, and whether the roots are called conjugate. The checks use the
 * numeric roots, not the written ones.
 */
import { Complejos } from '../../math/algebra/complejos';
import { TexFmt } from '../../math/formulas/texfmt';
import { LabRegion, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { type Colores, linea } from '../comun';
import { raicesReales } from '../comun/cuadratica';
import type { ComplejosLab } from '.';
import { nombra, punto, vector, vistaPara } from './dibuja';
import { paren, sinRestos, solo, sumando, type Z, zcampo, ztex, zvale } from './escribe';

const { cif } = LabRegion;
const { C, entre, esReal, limpiaZ, modulo, opuesto, por, resta, suma } = Complejos;

const DESBORDA =
  'Los coeficientes son tan grandes que b² − 4ac se desborda (pasa de 1,8×10³⁰⁸, el mayor número que cabe) y no hay cuenta que hacer. Divide los tres coeficientes por un mismo número: la ecuación es la misma y las raíces no cambian.';
const SE_PIERDE =
  'Los coeficientes son tan pequeños que b² − 4ac no cabe (queda por debajo de 10⁻³⁰⁰). Multiplica los tres coeficientes por un mismo número: la ecuación es la misma y las raíces no cambian.';

/** Squares of smaller numbers lose their digits. */
const MINIMO = 1e-150;

/** Beside the other root one this small is what two almost equal numbers leave of each other. */
const SE_ANULAN = 1e-4;

const veces = (k: number, z: Z): Z => C(k * z.re, k * z.im);

interface Solucion {
  D: Z;
  /** One of the two square roots of the discriminant; the other is its opposite. */
  s: Z;
  /**
   * x1 goes with +s and x2 with −s in the general formula, whichever of them was computed first.
   */
  x1: Z;
  x2: Z;
}

/**
 * The discriminant and the roots. Of b² and 4ac only their difference may be left, so rounding decides what is 0; and the
 * smaller root comes from the product of both, since −b and √Δ would cancel each other in it.
 */
function resuelve(a: Z, b: Z, c: Z): Solucion {
  const [b2, ac4] = [por(b, b), veces(4, por(a, c))];
  // Infinity and NaN both fail this test, so it must come before anything is derived from the
  // products.
  if (!Number.isFinite(modulo(b2) + modulo(ac4))) throw new Error(DESBORDA);
  const resto = resta(b2, ac4);
  // A few rounding units of what was subtracted. For 1, 1.4 and 0.49 both products are about 1.96
  // and the threshold about 3.5·10⁻¹⁵, so a difference of some 10⁻¹⁶ counts as a double root.
  const ruido = 4 * Number.EPSILON * (modulo(b2) + modulo(ac4));
  const D = modulo(resto) <= ruido ? C(0) : limpiaZ(resto);
  // The roots are taken apart because a·c could already vanish: with 10⁻¹⁷⁰ for both, the product
  // is 0, but this way the size stays 10⁻¹⁷⁰.
  const talla = Math.max(modulo(b), Math.sqrt(modulo(a)) * Math.sqrt(modulo(c)));
  // A size of exactly 0 means b = c = 0, which is no loss of digits: the double root is 0.
  if (talla !== 0 && talla < MINIMO) throw new Error(SE_PIERDE);
  const s = Complejos.raizCuadrada(D);
  const a2 = veces(2, a);
  // True when s points away from b, so that −b and +s reinforce each other. Otherwise −b and −s
  // do, and the larger root is the one with the minus.
  const mas = b.re * s.re + b.im * s.im < 0;
  const mayor = entre(mas ? resta(s, b) : opuesto(suma(b, s)), a2);
  // For x² − 3x + 2, s = 1 gives the larger root (3 + 1)/2 = 2, and the other is c/(a · 2) = 1. A
  // larger root of 0 cannot be a divisor, and a zero discriminant repeats the same root exactly.
  const menor = modulo(mayor) === 0 || modulo(D) === 0 ? mayor : entre(c, por(a, mayor));
  // Puts the root with +s back in first place.
  const [x1, x2] = (mas ? [mayor, menor] : [menor, mayor]).map(limpiaZ) as [Z, Z];
  // Dividing by a very small a can overflow even when the squares did fit.
  if (!Number.isFinite(modulo(x1) + modulo(x2))) throw new Error(DESBORDA);
  return { D, s, x1, x2 };
}

function notaDe(reales: boolean, D: Z): string {
  if (!reales) {
    return 'Con coeficientes complejos el discriminante suele serlo también, y sus dos raíces cuadradas se calculan en polar.';
  }
  // Only reached with real coefficients, where the sign of the real part decides. The comparison
  // with 0 is exact because `resuelve` has already turned rounding noise into 0.
  if (D.re < 0) return 'El discriminante es negativo: no hay raíces reales, pero sí dos complejas conjugadas.';
  return D.re === 0 ? 'Discriminante cero: una raíz doble.' : 'Discriminante positivo: dos raíces reales.';
}

/** The factor of a root: (x − 3), (x + 1 − 2i), x. */
function factor(x: Z): string {
  if (modulo(x) === 0) return 'x';
  const t = ztex(opuesto(x));
  // Only the leading sign moves out, as the later ones already belong to −x: the root 1 + 2i gives
  // −1 − 2i and is written (x - 1 - 2i).
  return /^(?:-|\\text\{−\})/.test(t) ? `(x - ${t.replace(/^(?:-|\\text\{−\})/, '')})` : `(x + ${t})`;
}

/** A coefficient before parentheses: nothing for 1, a minus for −1. */
function delante(a: Z): string {
  // A real or purely imaginary coefficient is a single term and needs no parentheses; one with
  // both parts does.
  if (a.im === 0) return Math.abs(a.re) === 1 ? (a.re < 0 ? '-' : '') : ztex(a);
  return a.re === 0 ? ztex(a) : paren(a);
}

/** The roots as they are written, with square roots where these name a real one. */
function escritas(a: Z, b: Z, c: Z, { D, x1, x2 }: Solucion, reales: boolean): [string, string] {
  // The exact roots are paired with x1 and x2 by position. If just one comes back it serves for
  // both, and with an empty list the decimals are written.
  const [r1, r2 = r1] = reales && D.re > 0 ? raicesReales(a.re, b.re, c.re, D.re) : [];
  return [r1?.tex.includes('sqrt') ? `= ${r1.tex}` : zvale(x1), r2?.tex.includes('sqrt') ? `= ${r2.tex}` : zvale(x2)];
}

/** A formula and its value, which may be the same formula with its decimals. */
function sigue(formula: string, vale: string): string {
  const liso = (t: string): string => t.replace(/\s|d(?=frac)/g, '');
  // Avoids writing the same fraction twice: if the exact part equals the formula, apart from
  // spaces and \dfrac for \frac, only the decimals follow it.
  const [exacto = '', ...resto] = vale.replace(/^= /, '').split(' \\approx ');
  return `${formula} ${liso(exacto) === liso(formula) ? `\\approx ${resto.join('')}` : vale}`;
}

function pasosDe(a: Z, b: Z, c: Z, r: Solucion, reales: boolean): PasoLab[] {
  const { D, s, x1, x2 } = r;
  const [menosB, a2] = [modulo(b) === 0 ? '' : ztex(opuesto(b)), ztex(veces(2, a))];
  // The formula with its numbers put in, leaving out what is zero: without b there is no leading 0
  // nor a plus sign, and without a root only −b/2a remains.
  const mitad = (signo: string): string => {
    if (modulo(s) === 0) return `\\frac{${menosB || '0'}}{${a2}}`;
    return `\\frac{${signo === '+' && !menosB ? '' : `${menosB} ${signo} `}${sumando(s)}}{${a2}}`;
  };
  const [t1, t2] = escritas(a, b, c, r, reales);
  // Shows the general formula unless this root is below 10⁻⁴ of the other, where it shows c/(a·x)
  // with the other root instead; 3 − i turns 1 into 2 and 2 into 1. For 10⁻⁹, 1, 1 that happens to
  // x₁ = −1, beside −999999999.
  const raiz = (i: 1 | 2, x: Z, otra: Z, signo: string, t: string): PasoLab =>
    modulo(s) === 0 || modulo(x) > SE_ANULAN * modulo(otra) || modulo(x) === 0
      ? { tex: `x_${i} = ${sigue(mitad(signo), t)}` }
      : {
          tex: `x_${i} = \\frac{c}{a \\cdot x_${3 - i}} ${t}`,
          nota: 'En la fórmula, −b y √Δ casi se anulan y se perderían las cifras: sale mejor del producto de las dos raíces, c/a.',
        };
  // Roots written with square roots would make long factors, so the names x₁ and x₂ stand in for
  // them.
  const conLetras = /sqrt/.test(t1) && reales && D.re > 0;
  const factores = conLetras ? '(x - x_1)(x - x_2)' : factor(x1) + factor(x2);
  return [
    { tex: 'x = \\frac{-b \\pm \\sqrt{b^2 - 4ac}}{2a}', nota: 'Fórmula general de la ecuación cuadrática.' },
    {
      tex: `\\Delta = b^2 - 4ac = ${TexFmt.base(paren(b))}^2 - 4 \\cdot ${sumando(a)} \\cdot ${sumando(c)} ${zvale(D)}`,
      nota: notaDe(reales, D),
    },
    { tex: modulo(s) === 0 ? '\\sqrt{\\Delta} = 0' : `\\sqrt{\\Delta} = \\pm ${sumando(s)}` },
    raiz(1, x1, x2, '+', t1),
    raiz(2, x2, x1, '-', t2),
    {
      tex: `x_1 + x_2 ${zvale(sinRestos(suma(x1, x2), x1, x2))} = -\\frac{b}{a},\\qquad x_1 \\cdot x_2 ${zvale(producto(x1, x2))} = \\frac{c}{a}`,
      nota: 'Comprobación de Vieta: la suma de las raíces es −b/a y el producto es c/a.',
    },
    {
      tex: `a x^2 + b x + c = ${delante(a)}${factores === 'xx' ? 'x^2' : factores}`,
      nota: 'Factorización: cada raíz da un factor (x − xₖ).',
    },
  ];
}

/**
 * The size passed along is the product of the moduli, so leftovers are judged beside the numbers
 * that were multiplied.
 */
const producto = (x1: Z, x2: Z): Z => sinRestos(por(x1, x2), C(modulo(x1) * modulo(x2)));

/** The difference of two numbers beside the size of what they were made of. */
const relativa = (u: Z, v: Z, talla: number): number => modulo(resta(u, v)) / Math.max(talla, 1e-300);

/**
 * What is left on substituting the root, relative to the largest of the three terms. The floor of
 * 10⁻³⁰⁰ avoids 0/0 when x and c are both 0.
 */
function comprueba(a: Z, b: Z, c: Z, x: Z): number {
  const terminos = [por(a, por(x, x)), por(b, x), c];
  return modulo(terminos.reduce(suma)) / Math.max(...terminos.map(modulo), 1e-300);
}

/** A quadratic equation, with real or complex coefficients. */
export function cuadratica(lab: ComplejosLab, T: Colores): ResultadoLab {
  const [a, b, c] = [lab.complejo('a'), lab.complejo('b'), lab.complejo('c')];
  // Has to come before `resuelve`, which divides by 2a.
  if (modulo(a) === 0) throw new Error('Con a = 0 no es una ecuación cuadrática (sería b·x + c = 0, de primer grado).');
  const r = resuelve(a, b, c);
  const { D, x1, x2 } = r;
  const reales = [a, b, c].every(esReal);
  const conjugadas = reales && D.re < 0;
  const [S, P] = [sinRestos(suma(x1, x2), x1, x2), producto(x1, x2)];
  const enCero = Math.max(comprueba(a, b, c, x1), comprueba(a, b, c, x2));
  // The sum is measured against |x₁| + |x₂| and not against itself, because with b = 0 the roots
  // cancel and the sum is 0.
  const vieta = Math.max(
    relativa(S, opuesto(entre(b, a)), modulo(x1) + modulo(x2)),
    relativa(P, entre(c, a), modulo(P)),
  );
  const ficha = (rot: string, z: Z, tex = zvale(z)) => ({ rot, tex: solo(tex), copia: zcampo(z) });
  const [t1, t2] = escritas(a, b, c, r, reales);
  return {
    resultados: [
      { ...ficha('x₁', x1, t1), clase: 'ok' },
      { ...ficha('x₂', x2, t2), clase: 'ok' },
      ficha('Δ', D),
      ficha('x₁ + x₂ = −b/a', S),
      ficha('x₁·x₂ = c/a', P),
      {
        rot: 'comprobación',
        txt: `a·x² + b·x + c da 0 salvo un error relativo de ${cif(enCero, 2)} en las dos raíces; Vieta se cumple con error relativo ${cif(vieta, 2)}`,
        title: 'Relativo al tamaño de los términos: un error de 26 sobre 10⁹ es 2,6·10⁻⁸, no un fallo.',
        clase: Math.max(enCero, vieta) < 1e-6 ? 'ok' : 'warn',
      },
    ],
    pasos: pasosDe(a, b, c, r, reales),
    objetos: [
      ...(conjugadas
        ? [
            linea('eje', [punto(x1), punto(x2)], T.s, {
              grosor: 1,
              estilo: 'dot',
              seleccionable: false,
              leyenda: false,
            }),
          ]
        : []),
      vector('x1', x1, T.a, { nombre: 'x₁', grosor: 2.6 }),
      vector('x2', x2, T.b, { nombre: 'x₂', grosor: 2.6 }),
      nombra('r1', x1, 'x₁', T.a),
      nombra('r2', x2, 'x₂', T.b),
    ],
    vista: vistaPara([x1, x2]),
    ...(conjugadas && {
      nota: 'Las dos raíces son conjugadas: mismo módulo, argumentos opuestos, simétricas respecto al eje real.',
    }),
  };
}
