/*
 * Fits a least-squares line to the typed pairs and reports its slope and intercept with their
 * uncertainties. If a formula in m and b was written, its value is worked out too, with an
 * uncertainty that takes in both and their covariance. `recta` comes first, as the derived
 * quantity, the worked steps, the table and the drawing all read the `Recta` it returns. Input
 * that cannot be used ends in an exception with a message for the user.
 */
import { mayorDe, menorDe } from '../../core/comun/mayor';
import { Regresion } from '../../math/estadistica/regresion';
import { TexFmt } from '../../math/formulas/texfmt';
import { LabRegion, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { acorta, colores, leePares, linea, puntos } from '../comun';
import { conPlural } from '../comun/plural';
import type { IncertidumbreLab } from '.';
import { compila, derivada } from './formula';
import { compacta, conUnidad, redondea, resultadoTex } from './redondea';
import { tStudent } from './student';

const { cif, cifTex } = LabRegion;

/** The line y = m·x + b and what its slope and intercept are uncertain by. */
interface Recta {
  x: number[];
  y: number[];
  m: number;
  b: number;
  /**
   * Standard uncertainties, with no coverage factor in them. `ajuste` applies the factor later,
   * and only to the derived quantity.
   */
  um: number;
  ub: number;
  /** They are not independent: a steeper line begins lower. */
  cov: number;
  s: number;
  sse: number;
  r2: number;
  /**
   * One residual per pair, in the order of `x` and `y`; the table matches them by index.
   */
  res: readonly number[];
  mediaX: number;
  sxx: number;
}

function recta(lab: IncertidumbreLab): Recta {
  const { x, y } = leePares(lab, lab.val('pares'), true);
  // s divides by n - 2, which would be zero with two pairs.
  if (x.length < 3)
    throw new Error(
      'Hacen falta al menos tres pares x, y: con dos, la recta pasa por ellos y no queda dispersión que medir.',
    );
  const aj = Regresion.ajustar('lineal', x, y);
  if ('error' in aj) throw new Error(aj.error);
  // The intercept comes first in the coefficients and the slope second. Swapping the names would
  // still compile and give a wrong line.
  const [b, m] = aj.coefs as [(typeof aj.coefs)[0], (typeof aj.coefs)[0]];
  // Also needed for the covariance, -x̄·u²(m). For x = 1, 2, 3 and u(m) = 0.1, the mean is 2, S_xx
  // is 2 and the covariance is -2 · 0.01 = -0.02.
  const mediaX = Regresion.media(x);
  const { s, sse, r2, res } = aj.est;
  return {
    x,
    y,
    m: m.valor,
    b: b.valor,
    um: m.se,
    ub: b.se,
    cov: -mediaX * m.se ** 2,
    s,
    sse,
    r2,
    res,
    mediaX,
    sxx: x.reduce((t, v) => t + (v - mediaX) ** 2, 0),
  };
}

interface Cobertura {
  factor: number;
  texto: string;
}

/**
 * `nu` counts the degrees of freedom and matters only in mode 't'. Any mode other than 't' and '2'
 * falls to k = 1.
 */
function cobertura(modo: string, nu: number): Cobertura {
  if (modo === 't') return { factor: tStudent(nu), texto: `t de Student con ν = ${nu}, 95 %` };
  return modo === '2' ? { factor: 2, texto: 'k = 2, 95 %' } : { factor: 1, texto: 'k = 1, ≈ 68 %' };
}

interface Derivada {
  valor: number;
  u: number;
  nombre: string;
  pasos: PasoLab[];
  /**
   * Names in the formula that are neither m nor b and were read as units or constants; `ajuste`
   * turns each into a notice.
   */
  ajenos: string[];
}

/** The quantity that was written in terms of m and b, with the uncertainty that it takes from both. */
function magnitud(lab: IncertidumbreLab, { m, b, um, ub, cov }: Recta): Derivada | null {
  const escrita = lab.val('deriv').trim();
  // An empty formula is not an error: null makes `ajuste` leave out the derived quantity, its
  // steps and its coverage.
  if (!escrita) return null;
  const { f, tex, ajenos, nombre: suyo } = compila(lab, escrita, ['m', 'b'], '4*pi^2/m');
  const valores = { m, b };
  const valor = f(valores);
  if (!Number.isFinite(valor)) throw new Error('La magnitud derivada no da un número con esta recta.');
  const [cm, cb] = [derivada(f, valores, 'm', m, um), derivada(f, valores, 'b', b, ub)];
  if (!Number.isFinite(cm) || !Number.isFinite(cb)) {
    throw new Error('No se pudo derivar la magnitud respecto de m y b: la fórmula no es suave en ese punto.');
  }
  // The covariance term can be negative and large. With x = 1, 2, 3, u(m) = 0.1 and u(b) ≈ 0.216,
  // q = m + b gives 0.01 + 0.0467 - 0.04 = 0.0167, so u ≈ 0.129; without that term it would be
  // 0.238. The floor at 0 keeps a sum that rounding pushed just below zero from becoming NaN.
  const u = Math.sqrt(Math.max(0, (cm * um) ** 2 + (cb * ub) ** 2 + 2 * cm * cb * cov));
  // A name given in the formula itself wins over the one in the field, and "q" serves when both
  // are empty.
  const llamada = suyo || lab.val('nomDeriv').trim() || 'q';
  const nombre = TexFmt.texto(llamada);
  // When b has no influence, both terms with its derivative are zero, so dropping them shortens
  // the written formula without changing u.
  const conB = cb !== 0;
  const terminos = [
    `\\left(\\frac{\\partial ${nombre}}{\\partial m}\\right)^2 u^2(m)`,
    ...(conB
      ? [
          `\\left(\\frac{\\partial ${nombre}}{\\partial b}\\right)^2 u^2(b)`,
          `2\\,\\frac{\\partial ${nombre}}{\\partial m}\\,\\frac{\\partial ${nombre}}{\\partial b}\\,u(m, b)`,
        ]
      : []),
  ];
  return {
    valor,
    u,
    ajenos,
    nombre: llamada,
    pasos: [
      { tex: `${nombre} = ${tex ?? 'f(m, b)'} = ${cifTex(valor, 8)}` },
      {
        tex: `u(${nombre}) = \\sqrt{${terminos.join(' + ')}} = ${cifTex(u, 4)}`,
        nota: conB
          ? 'm y b salen de los mismos datos y no son independientes: una recta más empinada corta más abajo. Por eso entra su covarianza, u(m, b) = −x̄·u²(m).'
          : `Con la derivada ∂${llamada}/∂m = ${cif(cm, 4)}.`,
      },
    ],
  };
}

function pasosDe(r: Recta): PasoLab[] {
  const n = r.x.length;
  const mediaY = Regresion.media(r.y);
  // Recovered from m = S_xy / S_xx instead of being summed again, so the steps shown agree with
  // the fitted slope.
  const sxy = r.m * r.sxx;
  return [
    {
      tex: `\\bar{x} = ${cifTex(r.mediaX)},\\quad \\bar{y} = ${cifTex(mediaY)},\\quad S_{xx} = \\sum(x_i - \\bar{x})^2 = ${cifTex(r.sxx)},\\quad S_{xy} = ${cifTex(sxy)}`,
    },
    {
      tex: `m = \\frac{S_{xy}}{S_{xx}} = ${cifTex(r.m)},\\qquad b = \\bar{y} - m\\,\\bar{x} = ${cifTex(r.b)}`,
      nota: 'La recta de mínimos cuadrados pasa siempre por el punto medio (x̄, ȳ).',
    },
    {
      tex: `s = \\sqrt{\\frac{\\sum(y_i - m x_i - b)^2}{n - 2}} = \\sqrt{\\frac{${cifTex(r.sse, 4)}}{${n - 2}}} = ${cifTex(r.s, 4)}`,
      nota: 'Lo que se apartan los puntos de la recta. Se divide por n − 2 porque la recta ya ha gastado dos datos: m y b.',
    },
    {
      tex: `u(m) = \\frac{s}{\\sqrt{S_{xx}}} = ${cifTex(r.um, 4)},\\qquad u(b) = s\\,\\sqrt{\\frac{1}{n} + \\frac{\\bar{x}^2}{S_{xx}}} = ${cifTex(r.ub, 4)}`,
      nota: 'Cuanto más separadas estén las x, mejor queda la pendiente: S_xx está dividiendo.',
    },
  ];
}

function dibujo(r: Recta): Pick<ResultadoLab, 'objetos' | 'vista' | 'opcionesPlano'> {
  const T = colores();
  const [aireX, aireY] = [0.1 * rango(r.x), 0.12 * rango(r.y)];
  const [x0, x1] = [menorDe(r.x), mayorDe(r.x)];
  // Every line turns about the mean point, since b + m·x̄ = ȳ. With m = 2, b = 1 and x̄ = 2 that
  // height is 5, and a slope of 2.1 gives 5 + 2.1 · 1 = 7.1 at x = 3, where the fit gives 7.
  // Keeping b fixed instead would turn the dashed lines about x = 0.
  const en = (x: number, m = r.m): number => r.b + r.m * r.mediaX + m * (x - r.mediaX);
  // The lines run three times the data's span beyond each end, so they cross the whole opening
  // view; `encuadrar: false` goes with that length.
  const lejos = 3 * (x1 - x0);
  const por = (m: number): [number, number][] => [x0 - lejos, x1 + lejos].map((x) => [x, en(x, m)]);
  // The fitted line's ends count too, so the view holds it even where it passes above or below all
  // the points.
  const ys = [...r.y, en(x0), en(x1)];
  return {
    objetos: [
      linea('mas', por(r.m + r.um), T.s, { grosor: 1.2, estilo: 'dash', nombre: 'm ± u(m)', encuadrar: false }),
      linea('menos', por(r.m - r.um), T.s, {
        grosor: 1.2,
        estilo: 'dash',
        nombre: 'm ± u(m)',
        leyenda: false,
        encuadrar: false,
      }),
      linea('recta', por(r.m), T.a, { grosor: 2.4, nombre: 'y = m·x + b', encuadrar: false }),
      ...r.x.map((x, i) =>
        linea(
          `res${i}`,
          [
            [x, r.y[i]!],
            [x, en(x)],
          ],
          T.d,
          {
            grosor: 1.4,
            nombre: 'residuos',
            grupo: 'residuos',
            leyenda: false,
          },
        ),
      ),
      puntos(
        'datos',
        r.x.map((x, i) => [x, r.y[i]!]),
        T.b,
        { radio: 4.5, nombre: 'datos' },
      ),
    ],
    vista: { x0: x0 - aireX, x1: x1 + aireX, y0: menorDe(ys) - aireY, y1: mayorDe(ys) + aireY },
    opcionesPlano: { ejes: true, rejilla: true, leyenda: true },
  };
}

/**
 * Equal values have no spread, which would leave the view without height. Then the size of the
 * first value serves, or 1 if that is zero: for 5, 5, 5 the range is 5 and the vertical margin
 * 0.6.
 */
const rango = (v: readonly number[]): number => mayorDe(v) - menorDe(v) || Math.abs(v[0]!) || 1;

export function ajuste(lab: IncertidumbreLab): ResultadoLab {
  const r = recta(lab);
  // Two degrees of freedom are spent on m and b.
  const nu = r.x.length - 2;
  const { factor, texto } = cobertura(lab.val('nivelA'), nu);
  const q = magnitud(lab, r);
  const unidad = lab.val('unidadA').trim();
  const nombre = q?.nombre ?? '';
  // Rounded with their standard uncertainties whatever coverage is chosen, as the labels m ± u(m)
  // and b ± u(b) say.
  const [rm, rb] = [redondea(r.m, r.um), redondea(r.b, r.ub)];
  // Rounding goes by the expanded uncertainty, the one that is written beside the value. `rq`
  // stays null without a formula, and the results and the boxed last step depend on it.
  const rq = q && redondea(q.valor, factor * q.u);
  const avisos = (q?.ajenos ?? []).map(
    (n) => `«${n}» no está en la hoja: se ha leído como la unidad o la constante que se llama así.`,
  );
  // True for three or four pairs; from five on there is no warning.
  if (nu < 3) {
    avisos.push(
      `Con ${r.x.length} puntos ${nu === 1 ? 'queda' : 'quedan'} ${conPlural(nu, 'grado')} de libertad: u(m) y u(b) son muy inseguras. Unos cuantos pares más las mejoran mucho.`,
    );
  }
  // The derived quantity leads when there is one, and the coverage chip goes with it because the
  // factor touches nothing else. `aviso` is left out altogether when no notice was gathered.
  return {
    resultados: [
      ...(rq
        ? [
            { rot: nombre, tex: resultadoTex(rq, unidad), clase: 'ok', copia: compacta(rq) + conUnidad(unidad) },
            { rot: 'cobertura', txt: texto },
          ]
        : []),
      { rot: 'pendiente m ± u(m)', tex: resultadoTex(rm, '') },
      { rot: 'intercepto b ± u(b)', tex: resultadoTex(rb, '') },
      { rot: 'r²', tex: cifTex(r.r2) },
      { rot: 'dispersión s', tex: cifTex(r.s, 4) },
      ...(rq ? [{ rot: 'compacta', txt: compacta(rq) + conUnidad(unidad) }] : []),
    ],
    pasos: [
      ...pasosDe(r),
      ...(q?.pasos ?? []),
      ...(q && rq
        ? [
            {
              tex: `\\boxed{${TexFmt.texto(nombre)} = ${resultadoTex(rq, unidad)}}`,
              nota: `La incertidumbre escrita es ${cif(factor, 4)}·u = ${cif(factor * q.u, 4)} (${texto}).`,
            },
          ]
        : []),
    ],
    tabla: {
      dadas: [0, 1],
      cab: ['x', 'y', 'm·x + b', 'residuo'],
      filas: acorta(r.x.map((x, i) => [cif(x), cif(r.y[i]), cif(r.m * x + r.b, 5), cif(r.res[i], 3)])),
    },
    nota: 'u(m) y u(b) son incertidumbres estándar (k = 1). Las rectas de trazos, con la pendiente una incertidumbre arriba y abajo, pasan por el punto medio de los datos.',
    ...dibujo(r),
    ...(avisos.length && { aviso: avisos.join(' ') }),
  };
}
