/*
 * Solves a·x² + b·x + c = 0 step by step and draws its parabola. The coefficients are read and
 * checked once, and the discriminant and roots are stored with them in one record. The result
 * chips, the written steps and the drawing all take their values from that record, so they agree
 * on whether there are two roots, one or none. The steps go from the general formula to the
 * solutions and, where b or c is 0, end with a shorter way.
 */
import { TexFmt } from '../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { type Colores, conDecimal, curva, exacto, linea, PLANO, par, puntos, rangoDe, suma, texto } from '../comun';
import { type Raiz, raicesReales } from '../comun/cuadratica';
import type { AritmeticaLab } from '.';
import { poliTxt } from './polinomio';

const { cif } = LabRegion;

/**
 * Here a is never 0, since the formula and the vertex divide by it. D and raices belong together:
 * the roots are computed from this same D.
 */
interface Cuadratica {
  a: number;
  b: number;
  c: number;
  /** The discriminant, 0 when it is no more than rounding. */
  D: number;
  /** The one with +√Δ first; one when it is double. */
  raices: Raiz[];
}

function lee(lab: AritmeticaLab): Cuadratica {
  const [a, b, c] = [lab.numero('ea'), lab.numero('eb'), lab.numero('ec')];
  if (a === 0) throw new Error('Con a = 0 no hay x²: usa la plantilla lineal.');
  const exacta = b * b - 4 * a * c;
  // A difference this small beside the two products is only rounding. With a = 1, b = 0.2, c =
  // 0.01 the subtraction leaves about 7e-18 instead of 0, and without the tolerance a double root
  // would be shown as two. Other values are cut to 14 digits to drop the noise at their end.
  const D = Math.abs(exacta) <= 4 * Number.EPSILON * (b * b + Math.abs(4 * a * c)) ? 0 : Number(exacta.toPrecision(14));
  return { a, b, c, D, raices: raicesReales(a, b, c, D) };
}

const ecuacion = ({ a, b, c }: Cuadratica): string =>
  suma([
    [a, 'x^{2}'],
    [b, 'x'],
    [c, ''],
  ]);

/** Without the formula, where something is missing. */
function atajo({ a, b, c }: Cuadratica): PasoLab[] {
  // For x² - 9 = 0 this gives x² = 9. It is shown in addition to the formula, after its solutions.
  if (b === 0 && c !== 0) {
    return [
      {
        tex: `x^{2} = ${exacto(-c / a)}`,
        nota: 'Como no hay término en x, también sale sin fórmula: se despeja x² y se saca la raíz, con sus dos signos.',
      },
    ];
  }
  // What passes has c = 0 and b not 0: 2x² - 6x becomes x·(2x - 6) = 0. With b and c both 0 there
  // is no shortcut to add.
  if (c !== 0 || b === 0) return [];
  const dentro = suma([
    [a, 'x'],
    [b, ''],
  ]);
  return [
    {
      tex: `x \\cdot (${dentro}) = 0`,
      nota: 'Como no hay término independiente, también sale sin fórmula: se saca x factor común y uno de los dos factores es 0.',
    },
  ];
}

/** x − r, with its sign resolved. */
const factor = (r: number): string => (r === 0 ? 'x' : `\\left(x ${r < 0 ? '+' : '-'} ${exacto(Math.abs(r))}\\right)`);

/**
 * Writes the end of the solution: the complex pair when there are no real roots, otherwise the
 * roots, the factored form and a check by sum and product.
 */
function final(q: Cuadratica): PasoLab[] {
  const { a, b, c, D, raices } = q;
  if (!raices.length) {
    // For x² + 2x + 5, D is -16, so the real part is -1 and the imaginary part 4/2 = 2. The
    // absolute value in the divisor keeps the imaginary part positive when a is negative.
    const [re, im] = [-b / (2 * a) + 0, Math.sqrt(-D) / Math.abs(2 * a)];
    return [
      {
        tex: `x = ${re === 0 ? '' : `${exacto(re)} `}\\pm ${im === 1 ? '' : exacto(im)}i`,
        nota: 'No hay número real cuyo cuadrado sea negativo. Con números complejos las soluciones son estas dos.',
      },
    ];
  }
  // A double root stands in for both, so the sum still holds: x² - 6x + 9 gives 3 + 3 = 6.
  const [x1, x2 = x1] = raices as [Raiz, Raiz?];
  // The leading coefficient goes before the factors; 1 is left out and -1 is only a sign.
  const guia = Math.abs(a) === 1 ? (a < 0 ? '-' : '') : exacto(a);
  // roots that only a square root can name keep their letters
  const conLetras = raices.some((r) => r.tex.includes('sqrt'));
  // A root of 0 goes first so that the bare x leads: x² - 3x is written x(x - 3).
  const dos = conLetras ? '(x - x_1)(x - x_2)' : (x2.x === 0 ? [x2, x1] : [x1, x2]).map((r) => factor(r.x)).join('');
  const factores = raices.length > 1 ? dos : `${factor(x1.x)}^{2}`;
  // The product is taken from c/a and not from the two roots, so their rounding does not reach it.
  return [
    ...raices.map((r, i) => ({
      tex: `${raices.length > 1 ? `x_${i + 1}` : 'x'} = ${r.tex}`,
      nota: raices.length > 1 ? `Con el signo ${i ? '−' : '+'} de la raíz.` : 'Una sola solución, doble.',
    })),
    { tex: `${ecuacion(q)} = ${guia}${factores}`, nota: 'Cada solución r da un factor (x − r).' },
    {
      tex: `x_1 + x_2 = ${exacto(x1.x + x2.x)} = -\\frac{b}{a},\\qquad x_1 \\cdot x_2 = ${exacto(c / a)} = \\frac{c}{a}`,
      nota: 'Comprobación rápida: la suma y el producto de las soluciones se leen en los coeficientes.',
    },
  ];
}

function pasosDe(q: Cuadratica): PasoLab[] {
  const { a, b, c, D } = q;
  const cuantas =
    D > 0
      ? 'es positivo: hay dos soluciones reales.'
      : D === 0
        ? 'es 0: hay una solución, doble.'
        : 'es negativo: no hay soluciones reales.';
  // The fraction is written once with the root sign and, if the root comes out neatly, again with
  // its value. A b of 0 leaves only the ± part.
  const arriba = (raiz: string): string => `\\frac{${b === 0 ? '' : `${exacto(-b)} `}\\pm ${raiz}}{${exacto(2 * a)}}`;
  const s = Math.sqrt(D);
  // True when the root, cut to 6 significant digits, squares back to exactly D: 49 gives 7 and
  // 2.25 gives 1.5, but 2 gives 1.41421 and fails.
  const sale = D > 0 && Number(s.toPrecision(6)) ** 2 === D;
  return [
    {
      tex: `${ecuacion(q)} = 0`,
      nota: `Se leen los coeficientes con su signo: a = ${cif(a)}, b = ${cif(b)}, c = ${cif(c)}.`,
    },
    {
      tex: `\\Delta = b^{2} - 4ac = ${TexFmt.base(exacto(b))}^{2} - 4 \\cdot ${par(a)} \\cdot ${par(c)} = ${exacto(D)}`,
      nota: `El discriminante ${cuantas}`,
    },
    {
      tex: `x = \\frac{-b \\pm \\sqrt{\\Delta}}{2a} = ${arriba(`\\sqrt{${exacto(D)}}`)}${sale ? ` = ${arriba(exacto(s))}` : ''}`,
      nota: 'La fórmula general, con los números puestos.',
    },
    ...final(q),
    ...atajo(q),
  ];
}

/** What the drawing shows of the roots. */
const enElDibujo = ({ D }: Cuadratica): string =>
  D > 0
    ? 'La parábola corta al eje x en las soluciones; su eje de simetría pasa por el vértice, en medio de las dos.'
    : D === 0
      ? 'La parábola toca al eje x en un solo punto, su vértice: por eso la solución es doble.'
      : 'La parábola no llega a cortar al eje x: por eso no hay soluciones reales.';

function chips(q: Cuadratica, vertice: readonly [number, number]): ChipLab[] {
  const { D, raices } = q;
  // Empty without real roots, in which case a single chip saying so takes their place below.
  const soluciones = raices.map((r, i) => ({
    rot: raices.length > 1 ? `x${'₁₂'[i]}` : 'x (doble)',
    tex: r.tex,
    clase: 'ok',
  }));
  return [
    { rot: 'ecuación', dado: true, tex: `${ecuacion(q)} = 0` },
    { rot: 'discriminante Δ', tex: conDecimal(D) },
    ...(soluciones.length ? soluciones : [{ rot: 'soluciones reales', txt: 'ninguna (Δ < 0)', clase: 'bad' }]),
    { rot: 'vértice', tex: `\\left(${exacto(vertice[0])};\\ ${exacto(vertice[1])}\\right)` },
  ];
}

/** a·x² + b·x + c = 0 */
export function cuadratica(lab: AritmeticaLab, T: Colores): ResultadoLab {
  const q = lee(lab);
  const { a, b, c, D, raices } = q;
  const f = (x: number): number => (a * x + b) * x + c;
  // The height comes from D and not from f(xv), so a double root puts the vertex exactly on the
  // axis. Adding 0 turns a negative zero into a plain one.
  const [xv, yv] = [-b / (2 * a) + 0, -D / (4 * a) + 0];
  // as far from the vertex as the roots, or as they would be
  const ancho = 1.8 * Math.sqrt(Math.abs(yv / a)) || Math.max(1, 0.5 * Math.abs(xv));
  // The square root in ancho is half the distance between the roots. For x² - 4 it is 2, so the
  // view runs from -3.6 to 3.6 with the roots at ±2 inside it. A double root makes it 0, and the
  // fallback width applies.
  const [x0, x1] = [xv - ancho, xv + ancho];
  // One end is enough because the parabola is symmetric about xv; the 0 keeps the x axis in view.
  const [y0, y1] = rangoDe([f(x0), yv, 0]);
  // The curve is computed over five times the half-width on each side, so it continues beyond the
  // initial view.
  return {
    resultados: chips(q, [xv, yv]),
    pasos: pasosDe(q),
    objetos: [
      linea('p', curva(f, xv - 5 * ancho, xv + 5 * ancho, 800), T.a, {
        grosor: 2.2,
        encuadrar: false,
        nombre: `y = ${poliTxt([a, b, c], 'x')}`,
      }),
      puntos('v', [[xv, yv]], T.b, { radio: 4.5, nombre: 'vértice' }),
      ...(raices.length
        ? [
            puntos(
              's',
              raices.map((r) => [r.x, 0]),
              T.d,
              { radio: 5.5, nombre: 'soluciones' },
            ),
          ]
        : []),
      ...raices.map((r, i) => texto(`ts${i}`, [r.x, 0], `x = ${cif(r.x, 5)}`, T.d)),
    ],
    vista: { x0, x1, y0, y1 },
    opcionesPlano: PLANO,
    nota: enElDibujo(q),
  };
}
