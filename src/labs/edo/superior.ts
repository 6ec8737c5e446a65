/*
 * Solves linear equations of higher order, either with constant coefficients or of Cauchy-Euler
 * type, through the roots of a polynomial. Two solvers, one per type, return the same shape: basis
 * functions, constants, sampled curve, Runge-Kutta curve and opening steps. From there on superior
 * builds the chips, steps, table and plot without caring much which one ran. A right-hand side
 * g(x) changes the path: the curve then comes from numerical integration, and what depends on a
 * closed formula or on checking against it is left out.
 */
import type { P2 } from '../../kits/plano/tipos';
import { EdoMetodos, type RaizAgrupada, type Resumen } from '../../math/calculo/edo-metodos';
import { TexFmt } from '../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { type Colores, exacto, formulaTex, linea, PLANO, paraMotor } from '../comun';
import type { EdoLab } from '.';
import {
  avisoDiscrepancia,
  avisoLargo,
  baseTex,
  compruebaTramo,
  conGeneral,
  cotejaRK,
  curvas,
  esLargo,
  indices,
  matriz,
  puntosXY,
  rangoSolucion,
  rangoX,
} from './comun';

const { cif, cifTex } = LabRegion;

/** y″, or y⁽⁴⁾ from the fourth derivative on. */
const derivada = (k: number): string => (k < 4 ? `y${"'".repeat(k)}` : `y^{(${k})}`);

/**
 * One entry stands for both roots of a complex pair, hence the ±. The terms are joined with a
 * plus, which is taken out before the ±: re = −1, im = 2 reads −1 ± 2i. An imaginary part of
 * exactly 1 is written as a bare i.
 */
const raizTex = ({ re, im, mult }: RaizAgrupada): string => {
  const r =
    im === 0
      ? cifTex(re, 6)
      : TexFmt.terminos([re, `\\pm ${im === 1 ? '' : cifTex(im, 6)}i`]).replace(' + \\pm', ' \\pm');
  return mult > 1 ? `${r}\\ \\text{(${mult} veces)}` : r;
};

/**
 * Writes a sum of coefficient times basis function. It serves the general solution, where the
 * coefficients are the letters C₁, C₂, …, and the particular one, where they are numbers. Both
 * lists must run in the same order and be equally long.
 */
const combina = (C: readonly (number | string)[], base: readonly string[]): string =>
  TexFmt.terminos(
    C.map((c, i) => {
      const f = base[i]!;
      if (typeof c === 'string') return f === '1' ? c : [c, `\\,${f}`];
      // a constant is 0 or 1 up to rounding
      const redondo = Number(c.toPrecision(10));
      // Rounding to ten digits turns 0.9999999999998 into 1. Such values, and those near 0, stay
      // plain numbers; others go through exacto for an exact form. Where the basis function is
      // '1', the coefficient stands alone.
      const coef = Math.abs(redondo) === 1 || Math.abs(redondo) < 1e-12 ? redondo : exacto(redondo, 6);
      return f === '1' ? coef : [coef, f];
    }),
  );

/** What both kinds of equation come to: a basis, its constants, and the curve. */
interface Hallado {
  /**
   * base, C and funciones run in parallel: entry i of each belongs to the same basis function,
   * first as TeX, then its constant, then something to evaluate.
   */
  base: string[];
  C: number[];
  /** How the roots are written. */
  raices: string;
  /**
   * The matrix of the initial conditions, W · C = (y(x₀), y′(x₀), …), with a row per derivative
   * and a column per basis function.
   */
  W: readonly (readonly number[])[];
  xs: number[];
  y: number[];
  /**
   * The numerical curve at the same abscissas as y. In the forced case it is the very same array,
   * so comparing the two would prove nothing.
   */
  yRK: number[];
  funciones: ((x: number) => number)[];
  /** The first steps, which lead to the roots. */
  camino: PasoLab[];
  r: Resumen & { explota: boolean };
  /**
   * A function, so the text is put together when it is called for and not on each solve.
   */
  ecuacion: () => string;
  /**
   * True when there is a right-hand side. C and base then describe the homogeneous part, not the
   * curve that is drawn.
   */
  forzada: boolean;
  /** How fast its solutions change. */
  rapidez: number[];
}

const REGLA =
  'Cada raíz real r da e^{rx}; un par α ± βi da e^{αx}cos βx y e^{αx}sen βx; una raíz repetida m veces da además esas funciones por x, x², …, x^{m−1}.';

function constantes(lab: EdoLab, coefs: number[], iniciales: number[], x0: number, xf: number): Hallado {
  // A blank box means 0 on the right and leaves g undefined. The option is then omitted from the
  // call rather than passed as undefined.
  const escrita = lab.val('ug').trim();
  const g = escrita ? lab.funcion('ug', 'x') : undefined;
  const r = EdoMetodos.ordenSuperior(coefs, x0, iniciales, xf, { n: 400, ...(g && { g }) });
  // The order of the equation is one less than the number of coefficients, as they run from the
  // highest derivative down to y. With 1, 2, 5 the order is 2 and the left side reads y″ + 2y′ +
  // 5y.
  const n = coefs.length - 1;
  const izquierda = TexFmt.terminos(coefs.map((c, i) => [c, derivada(n - i)]));
  // With a right-hand side yForzada replaces both curves. The rate is the largest modulus among
  // the roots: −1 ± 2i gives √5 ≈ 2.24, so decay and oscillation both count.
  return {
    base: r.base.map(baseTex),
    funciones: r.base.map((b) => b.f),
    C: r.C,
    raices: r.raices.map(raizTex).join(',\\quad '),
    W: r.W,
    xs: r.xs,
    y: r.yForzada ?? r.ys,
    yRK: r.yForzada ?? r.yRK,
    r,
    forzada: !!g,
    rapidez: [Math.max(...r.raices.map(({ re, im }) => Math.hypot(re, im)))],
    camino: [
      { tex: `${izquierda} = ${g ? formulaTex(escrita) : '0'}` },
      {
        tex: `y = e^{rx} \\;\\Rightarrow\\; ${TexFmt.poli(coefs, 'r')} = 0`,
        nota: g
          ? 'Primero la ecuación con 0 a la derecha. Al probar y = e^{rx}, cada derivada saca una r: queda un polinomio.'
          : 'Al probar y = e^{rx}, cada derivada saca una r, y e^{rx} nunca es 0: queda un polinomio, la ecuación característica.',
      },
    ],
    ecuacion: () => {
      // Brackets keep the sign of a negative coefficient from running into the plus before it. The
      // primes count down with the index, to none for y itself.
      const lado = coefs.map((c, i) => `(${LabRegion.cifCampo(c)})*y${"'".repeat(n - i)}`).join(' + ');
      return `${lado} = ${escrita ? paraMotor(lab, escrita, 'x') : '0'}`;
    },
  };
}

function cauchy(coefs: number[], iniciales: number[], x0: number, xf: number): Hallado {
  // The lengths are checked before the destructuring below, whose cast would otherwise hide a
  // missing coefficient as undefined.
  if (coefs.length !== 3) throw new Error('En ax²y″ + bxy′ + cy = 0 hacen falta tres coeficientes: a, b, c.');
  if (iniciales.length !== 2) throw new Error('Hacen falta dos condiciones iniciales: y(x₀), y′(x₀).');
  const [a, b, c] = coefs as [number, number, number];
  const r = EdoMetodos.cauchyEuler(a, b, c, x0, iniciales[0]!, iniciales[1]!, xf, { n: 400 });
  const { tipo, r1, r2, alfa, beta } = r;
  // Returns an empty string for exponent 0, so it can stand before a cosine, sine or logarithm
  // without a stray 1. Where the power stands alone, the callers add '1' themselves.
  const potencia = (e: number): string => (e === 0 ? '' : e === 1 ? 'x' : `x^{${cifTex(e, 6)}}`);
  const onda = (f: string): string => `${potencia(alfa ?? 0)}\\${f}(${beta === 1 ? '' : cifTex(beta, 6)}\\ln x)`;
  // The three cases of the indicial equation ar(r − 1) + br + c = 0. Coefficients 1, −2, 2 give r²
  // − 3r + 2 and the basis x, x²; coefficients 1, −1, 1 give the double root 1 and the basis x, x
  // ln x.
  const base =
    tipo === 'complejas'
      ? [onda('cos'), onda('sin')]
      : tipo === 'doble'
        ? [potencia(r1!) || '1', `${potencia(r1!)}\\ln x`]
        : [potencia(r1!) || '1', potencia(r2!) || '1'];
  const raices =
    tipo === 'complejas'
      ? raizTex({ re: alfa!, im: beta!, mult: 1 })
      : tipo === 'doble'
        ? `${cifTex(r1, 6)}\\ \\text{(doble)}`
        : `${cifTex(r1, 6)},\\quad ${cifTex(r2, 6)}`;
  // Here y comes from the closed formula and yRK from Runge-Kutta, so they can be checked against
  // each other. No rates are given for this type.
  return {
    base,
    funciones: [r.y1, r.y2],
    C: [r.C1, r.C2],
    raices,
    W: r.sistema2x2,
    xs: r.xs,
    y: r.ys,
    yRK: r.yRK,
    r,
    forzada: false,
    rapidez: [],
    camino: [
      {
        tex: `${TexFmt.terminos([
          [a, "x^2 y''"],
          [b, "x\\,y'"],
          [c, 'y'],
        ])} = 0`,
      },
      {
        tex: `y = x^r \\;\\Rightarrow\\; ${TexFmt.terminos([[a, 'r(r - 1)'], [b, 'r'], c])} = 0 \\;\\Rightarrow\\; ${TexFmt.poli(r.indicial, 'r')} = 0`,
        nota: 'Cada derivada baja un grado y la x de delante lo devuelve: por eso se prueba con una potencia.',
      },
    ],
    ecuacion: () => `(${a})*x**2*y'' + (${b})*x*y' + (${c})*y = 0`,
  };
}

export function superior(lab: EdoLab, T: Colores): ResultadoLab {
  const [coefs, iniciales] = [lab.lista('uc'), lab.lista('ui')];
  const [x0, xf] = [lab.numero('ux0'), lab.numero('uxf')];
  // The range is checked before either solver runs.
  compruebaTramo(lab, 'ux0', 'uxf', x0, xf);
  const esCauchy = lab.val('utipo') === 'cauchy';
  const s = esCauchy ? cauchy(coefs, iniciales, x0, xf) : constantes(lab, coefs, iniciales, x0, xf);
  const { base, C, xs, y, yRK, forzada } = s;
  const yf = y.at(-1)!;
  const XF = cif(xf, 4);
  const letras = C.map((_, i) => `C_{${i + 1}}`);
  const particular = combina(C, base);
  const resultados: ChipLab[] = [
    { rot: 'solución general', tex: `y = ${combina(letras, base)}${forzada ? ' + y_p' : ''}`, clase: 'ancho' },
    { rot: esCauchy ? 'raíces de la indicial' : 'raíces características', tex: s.raices },
    ...(forzada ? [] : [{ rot: 'la que pide el problema', tex: `y = ${particular}`, clase: 'ok ancho' }]),
    { rot: `y(${XF}) ≈`, tex: cifTex(yf, 8) },
    ...(forzada ? [] : [cotejaRK(s.r, xf, y, yRK, 'la fórmula contra Runge-Kutta 4 sobre la ecuación original')]),
  ];
  const conBase = lab.val('ubase') === '1';
  const [lo, hi] = rangoSolucion(y, s.r.explota);
  // Samples the basis at the curve's own abscissas, so both can be drawn and compared point by
  // point. Unticked, the list is empty and the steps below simply do nothing.
  const deBase = conBase ? s.funciones.map((f) => xs.map(f)) : [];
  // Basis functions may grow far beyond the solution. Values up to one window height above or
  // below still widen the view: for a window from 0 to 2, those between −2 and 4 count. The rest
  // run off the plot, which keeps the solution readable.
  const cercanos = deBase.flat().filter((v) => v >= lo - (hi - lo) && v <= hi + (hi - lo));
  const [vy0, vy1] = rangoSolucion(y, s.r.explota, ...cercanos);
  const [vx0, vx1] = rangoX(x0, xf);
  const inicio: P2 = [x0, iniciales[0]!];
  // Holds the notice about a mismatch between the curves. On a long range it gives way to
  // avisoLargo, and without a mismatch the length isn't mentioned.
  const fallo = avisoDiscrepancia(s.r, 'y(x)');
  const res: ResultadoLab = {
    resultados,
    pasos: [
      ...s.camino,
      {
        tex: `r = ${s.raices}`,
        nota: esCauchy
          ? 'Con raíces distintas, cada una da una potencia. Repetida, la segunda función lleva ln x; complejas α ± βi, salen x^α por cos y sen de β ln x.'
          : REGLA,
      },
      {
        tex: `y = ${combina(letras, base)}`,
        nota: 'La solución general: tantas constantes como el orden de la ecuación.',
      },
      ...(forzada
        ? [
            {
              txt: 'A esa solución se le suma una particular y_p, que depende del lado derecho. Aquí la curva se integra con Runge-Kutta sobre la ecuación completa; la fórmula, si la hay, llega con la solución de SymPy.',
            },
          ]
        : [
            {
              tex: `${matriz(s.W, 5)}\\begin{pmatrix} ${letras.join(' \\\\ ')} \\end{pmatrix} = \\begin{pmatrix} ${iniciales.map((v) => cifTex(v, 5)).join(' \\\\ ')} \\end{pmatrix} \\;\\Rightarrow\\; ${C.map((c, i) => `C_{${i + 1}} = ${exacto(Number(c.toPrecision(10)), 6)}`).join(',\\ ')}`,
              nota: 'Las condiciones iniciales dan un sistema lineal: cada fila es una derivada de la base en x₀.',
            },
            { tex: `y = ${particular}` },
          ]),
    ],
    tabla: {
      cab: ['x', 'y(x)'],
      filas: indices(xs.length, 12).map((i) => [cif(xs[i], 5), cif(y[i], 7)]),
    },
    objetos: [
      ...deBase.map((ys, i) =>
        linea(`b${i}`, puntosXY(xs, ys), T.s, {
          grosor: 1.2,
          grupo: 'base',
          nombre: 'la base',
          leyenda: i === 0,
          encuadrar: false,
        }),
      ),
      ...curvas(T, xs, y, yRK, inicio).filter((o) => o.id !== 'rk' || !forzada),
    ],
    vista: { x0: vx0, x1: vx1, y0: vy0, y1: vy1 },
    aviso: fallo && esLargo(xs, s.rapidez) ? avisoLargo(xs) : fallo,
    opcionesPlano: PLANO,
  };
  // The steps are offered to conGeneral just for the homogeneous case, where they reach a full
  // formula. With a right-hand side they stop at an unspecified y_p.
  return conGeneral(lab, s.ecuacion, res, forzada ? {} : { pasos: () => res.pasos! });
}
