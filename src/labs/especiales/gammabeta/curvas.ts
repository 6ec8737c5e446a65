/*
 * Calculates Γ at one point, or B(p, q) as the area under its curve, and turns it into results,
 * steps and a drawing. Both paths first refuse arguments where the function does not exist, then
 * look for an exact form of the decimal value and compare that value with a numerical integral
 * where one can be had. The curve of Γ is a list of points with nulls as gaps, so that no line
 * joins the two sides of a pole.
 */
import { factorial } from '../../../core/numerico/gamma';
import { mcd } from '../../../core/numerico/racional';
import type { P2, Pts } from '../../../kits/plano/tipos';
import { Eulerianas } from '../../../math/calculo/eulerianas';
import { TexFmt } from '../../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type PasoLab, type ResultadoLab } from '../../../regions/lab';
import { area, type Colores, coteja, linea, llano, PLANO, puntos, rangoY, rgba, texto } from '../../comun';
import type { EspecialesLab } from '..';

const { cif, cifTex } = LabRegion;
const { gamma, beta, gammaExacta, betaExacta, confirma, verifica } = Eulerianas;

/**
 * The default window for Γ: x from -4 to 5, heights up to 24, which is Γ(5), and 900 steps along
 * the curve.
 */
const [XA, XB, TOPE, MUESTRAS] = [-4, 5, 24, 900];

/** A pole of Γ, which are 0 and the negative whole numbers, between two places. */
const poloEntre = (a: number, b: number): boolean => Math.ceil(a) <= Math.min(0, Math.floor(b));
/**
 * The tolerance takes in values that rounding has left a hair away from a whole number. Positive
 * whole numbers are excluded by the first condition, as Γ is finite there.
 */
const esPolo = (x: number): boolean => x <= 0 && Math.abs(x - Math.round(x)) < 1e-12;

/** Farther left Γ is 0 to the eye, and its poles stand too close to be told apart. */
const ULTIMO_POLO = 40;
/**
 * Runs downwards from 0 and keeps what is not left of the start, so an interval that begins above
 * 0 gets no poles.
 */
const polosDesde = (x0: number): number[] =>
  Array.from({ length: ULTIMO_POLO + 1 }, (_, n) => -n).filter((p) => p >= x0);

/** Γ on an interval, cut at each of its poles and where it leaves the drawing. */
export function curvaGamma(xa: number, xb: number, tope: number, n: number): Pts {
  const pasos = Array.from({ length: n + 1 }, (_, i) => xa + ((xb - xa) * i) / n);
  // Beside −n, Γ is 1/(n!·d) at the distance d. Up there each branch ends, however far apart the other samples are.
  const bordes = polosDesde(xa).flatMap((p) => {
    // The factor 1.1 puts the sample just under the cut. At the pole -2 with a limit of 96, d is
    // about 0.0057 and Γ there is close to 87, so the branch reaches almost to 96 before it stops.
    const d = 1.1 / (factorial(-p) * tope);
    // The pole itself goes in as a sample too, and becomes the null that separates the two
    // branches.
    return [p - d, p, p + d].filter((x) => x >= xa && x <= xb);
  });
  let previo: number | null = null;
  return [...pasos, ...bordes]
    .sort((a, b) => a - b)
    .map((x): P2 | null => {
      const y = esPolo(x) ? Number.NaN : gamma(x);
      // Written as a negated comparison so that the NaN of a pole also cuts; a plain "greater
      // than" would let it through. The second condition cuts when a pole lies between two good
      // samples, as -1 does between -1.1 and -0.9.
      const corta = !(Math.abs(y) <= tope) || (previo !== null && poloEntre(previo, x));
      previo = corta ? null : x;
      return corta ? null : [x, y];
    });
}

/** B(p, q) of whole numbers as a fraction; null where it cannot be held exactly, or is not the value that was calculated. */
export function betaFraccionTex(p: number, q: number, valor: number): string | null {
  // With p + q = 19 the denominator is 18!, about 6.4e15, which still fits below the limit for
  // exact whole numbers in a double, near 9.007e15.
  if (![p, q].every((x) => Number.isInteger(x) && x >= 1) || p + q > 19) return null;
  const [n, d] = [factorial(p - 1) * factorial(q - 1), factorial(p + q - 1)];
  if (!(n <= 9e15 && d <= 9e15)) return null;
  // For B(2, 3) this is 1!·2!/4! = 2/24; the common divisor 2 reduces it to 1/12.
  const g = mcd(d, n);
  if (Math.abs(n / d - valor) > 1e-12 * Math.abs(valor)) return null;
  // When the denominator is the common divisor itself the fraction is whole, as in B(1, 1) = 1.
  return d === g ? String(n / g) : `\\frac{${n / g}}{${cifTex(d / g, 16)}}`;
}

/** The exact value beside the decimal one. */
const conExacto = (exacto: string | null, x: number): string =>
  exacto && exacto !== cifTex(x, 10) ? `${exacto} \\approx ${cifTex(x, 10)}` : cifTex(x, 10);

function deGamma(lab: EspecialesLab, T: Colores): ResultadoLab {
  const x = lab.numero('gux');
  if (esPolo(x)) throw new Error(`Γ no existe en x = ${llano(x)}: tiene un polo en el 0 y en cada entero negativo.`);
  const y = gamma(x);
  // The poles have been refused already, so a value that is not finite is taken for an overflow.
  if (!Number.isFinite(y)) throw new Error('Γ(x) pasa del mayor número que cabe (1,8×10³⁰⁸) desde x = 171,6.');
  const e = gammaExacta(x);
  const exacto = e && confirma(e.r, e.e, y).tex;
  // A whole x that gets here is at least 1, because 0 and the negative ones were refused above. So
  // (x - 1)! exists: x = 5 shows 4!.
  const resultados: ChipLab[] = [
    { rot: `Γ(${llano(x)})`, tex: conExacto(exacto, y), clase: 'ok' },
    ...(Number.isInteger(x) ? [{ rot: 'factorial', tex: `(${cif(x)} - 1)! = ${cif(x - 1)}!` }] : []),
  ];
  // The product can overflow although Γ(x) fits, as at x = 171.5. In that case the step shows the
  // rule without numbers.
  const conNumeros = `\\Gamma(${cifTex(x + 1)}) = ${TexFmt.par(x)} \\cdot ${TexFmt.par(y, 7)} = ${cifTex(x * y, 7)}`;
  const pasos: PasoLab[] = [
    {
      tex: '\\Gamma(x) = \\int_0^{\\infty} t^{x-1} e^{-t}\\,dt \\qquad (x > 0)',
      nota: 'Γ es el factorial para cualquier número: Γ(n) = (n − 1)! en los enteros, y una curva suave entre ellos.',
    },
    {
      tex: `\\Gamma(x + 1) = x\\,\\Gamma(x)${Number.isFinite(x * y) ? `: \\quad ${conNumeros}` : ''}`,
      nota: 'Integrando por partes. Leída al revés, Γ(x) = Γ(x + 1)/x, lleva Γ a los números negativos, y enseña por qué en 0, −1, −2… no existe: se divide entre 0.',
    },
    {
      tex: '\\Gamma\\left(\\tfrac{1}{2}\\right) = \\int_0^{\\infty} \\frac{e^{-t}}{\\sqrt{t}}\\,dt = 2\\int_0^{\\infty} e^{-u^2}\\,du = \\sqrt{\\pi}',
      nota: 'Con t = u² sale la campana de Gauss.',
    },
  ];
  // The integral converges for positive x alone, and the check is run below 150. The exponent goes
  // in parentheses because x - 1 is negative for x under 1.
  if (x > 0 && x < 150) {
    const v = verifica(y, `t^(${x - 1})*exp(-t)`, 't', '0', 'oo');
    if (v.numerico !== null) {
      resultados.push(coteja('la integral, por cuadratura', cifTex(v.numerico, 8), v.difRel ?? Number.NaN, 0, 1e-8));
    }
  }
  const enteros = [1, 2, 3, 4, 5].map((n): P2 => [n, gamma(n)]);
  const fuera = x < XA || x > XB || Math.abs(y) > TOPE;
  // The window stretches towards a point outside it: x = 7 gives [-4, 7.5], and x = -6.5 gives
  // [-7.2, 1.5]. A point that is merely too high keeps the default interval.
  const [x0, x1] = fuera && x > XB ? [XA, x + 0.5] : fuera && x < XA ? [x - 0.7, 1.5] : [XA, XB];
  // The height grows just for points to the right: Γ(7) = 720 raises it to 792. The curve itself
  // is cut at four times this height, so its branches leave the frame before they end.
  const tope = Math.max(TOPE, fuera && x > XB ? 1.1 * Math.abs(y) : 0);
  const polos = polosDesde(x0);
  return {
    resultados,
    tabla: {
      cab: ['x', 'Γ(x)'],
      filas: [0.5, 1, 1.5, 2, 2.5, 3, 4, 5, 6].map((z) => {
        // The assertion requires an exact form for each listed argument, here whole numbers and
        // halves. A value added to the list must have one too.
        const g = gammaExacta(z)!;
        return [llano(z), { tex: conExacto(confirma(g.r, g.e, gamma(z)).tex, gamma(z)) }];
      }),
    },
    pasos,
    objetos: [
      ...polos.map((p, i) =>
        linea(
          `po${i}`,
          [
            [p, -1e4],
            [p, 1e4],
          ],
          T.s,
          { estilo: 'dash', grosor: 1, grupo: 'po', nombre: 'polos', encuadrar: false, leyenda: false },
        ),
      ),
      linea('g', curvaGamma(x0, x1, 4 * tope, MUESTRAS), T.a, { grosor: 2.4, nombre: 'Γ(x)' }),
      puntos('n', enteros, T.c, { radio: 4.5, nombre: 'factoriales' }),
      puntos('x', [[x, y]], T.d, { radio: 6, simbolo: 'diamond', drag: true, nombre: 'x', leyenda: false }),
      texto('tx', [x, y], `Γ(${cif(x, 4)}) = ${cif(y, 5)}`, T.d),
    ],
    vista: fuera && Math.abs(y) <= TOPE ? { x0, x1, y0: -6, y1: 6 } : { x0, x1, y0: -0.3 * tope, y1: tope },
    opcionesPlano: PLANO,
    nota: 'Arrastra el rombo por la curva.',
  };
}

function deBeta(lab: EspecialesLab, T: Colores): ResultadoLab {
  const [p, q] = [lab.numero('gup'), lab.numero('guq')];
  // The negated form also refuses NaN, which a test for p <= 0 or q <= 0 would let pass.
  if (!(p > 0 && q > 0)) throw new Error('B(p, q) necesita p > 0 y q > 0: si no, la integral no converge.');
  const y = beta(p, q);
  const e = betaExacta(p, q);
  // The fraction for whole p and q is preferred; the general exact form is tried when that gives
  // null.
  const exacto = betaFraccionTex(p, q, y) ?? (e && confirma(e.r, e.e, y).tex);
  const f = (t: number): number => t ** (p - 1) * (1 - t) ** (q - 1);
  const pts = Array.from({ length: 401 }, (_, i): P2 => {
    // For p or q below 1 the curve is infinite at an end, so both ends are moved inwards by 1e-6.
    // With p = 0.5 the first height is then about 1000 instead of infinity.
    const t = i === 0 ? 1e-6 : i === 400 ? 1 - 1e-6 : i / 400;
    return [t, f(t)];
  });
  // Keeps a spike at an end from flattening the rest. With p = q = 0.5 the highest sample is about
  // 1000, but f(0.1) is 3.33, so the frame is built for 13.3.
  const alto = Math.min(Math.max(...pts.map((r) => r[1])), 4 * Math.max(f(0.5), f(0.1), f(0.9)));
  // Cut at three times the framed height, so the flat top that this makes stays out of sight.
  const recortados = pts.map(([t, v]): P2 => [t, Math.min(v, 3 * alto)]);
  const [y0, y1] = rangoY([], 0, alto);
  const v = verifica(y, `t^(${p - 1})*(1-t)^(${q - 1})`, 't', '0', '1');
  const G = [p, q, p + q].map((s) => cifTex(gamma(s), 7));
  return {
    resultados: [
      { rot: `B(${llano(p)}; ${llano(q)})`, tex: conExacto(exacto, y), clase: 'ok' },
      ...(v.numerico === null
        ? []
        : [coteja('el área, por cuadratura', cifTex(v.numerico, 8), v.difRel ?? Number.NaN, 0, 1e-8)]),
    ],
    pasos: [
      {
        tex: '\\mathrm{B}(p, q) = \\int_0^1 t^{p-1}(1 - t)^{q-1}\\,dt',
        nota: 'B es el área que hay bajo esa curva entre 0 y 1.',
      },
      {
        tex: `\\mathrm{B}(p, q) = \\frac{\\Gamma(p)\\,\\Gamma(q)}{\\Gamma(p + q)} = \\frac{${G[0]} \\cdot ${G[1]}}{${G[2]}} = ${cifTex(y, 8)}`,
        nota: 'Con factoriales: B(p, q) = (p − 1)!·(q − 1)!/(p + q − 1)!',
      },
      {
        tex: '\\mathrm{B}(p, q) = \\mathrm{B}(q, p)',
        nota: 'Cambiando t por 1 − t la curva se da la vuelta y el área es la misma.',
      },
    ],
    objetos: [
      area('zona', [[0, 0], ...recortados, [1, 0]], T.a, { fill: rgba(T.a, 0.16), borde: false, nombre: 'B(p, q)' }),
      linea('f', recortados, T.a, { grosor: 2.4, nombre: 't^{p−1}·(1 − t)^{q−1}' }),
    ],
    vista: { x0: -0.06, x1: 1.06, y0, y1 },
    opcionesPlano: { ...PLANO, xlab: 't' },
  };
}

/** Γ as the curve through the factorials, or B as an area. */
export const gbCurvas = (lab: EspecialesLab, T: Colores): ResultadoLab =>
  lab.val('guM') === 'beta' ? deBeta(lab, T) : deGamma(lab, T);
