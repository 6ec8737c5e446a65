/*
 * Writes out how a fit is worked out, as a list of steps with TeX formulas and Spanish notes.
 * Nothing is fitted here: coefficients and statistics come from the Ajuste, while means, sums and
 * normal equations are worked out again from the data to be shown. pasosAjuste lets delModelo
 * choose the steps of the model and then adds R². The data must be those the fit was made from, or
 * the printed sums would contradict the printed coefficients.
 */
import { sinRuido } from '../../core/numerico/ruido';
import { type Ajuste, Regresion } from '../../math/estadistica/regresion';
import { TexFmt } from '../../math/formulas/texfmt';
import { LabRegion, type PasoLab } from '../../regions/lab';
import type { Pares } from '../comun';
import { ecuacion, sumando } from './comun';

const { cif, cifTex } = LabRegion;
const { media } = Regresion;

/**
 * Enough to write a line by hand. For x = 1, 2, 3 and y = 2, 4, 6 the means are 2 and 4, sxx = 2,
 * sxy = 4 and syy = 8, so the slope is 4/2 = 2 and the intercept 4 − 2·2 = 0.
 */
interface Sumas {
  mx: number;
  my: number;
  sxx: number;
  sxy: number;
  syy: number;
}

/** Means and sums of squares about them. */
export function sumas(x: readonly number[], y: readonly number[]): Sumas {
  const [mx, my] = [media(x), media(y)];
  // Walks the indices of x, so y must be at least as long.
  const suma = (f: (i: number) => number): number => x.reduce((s, _, i) => s + f(i), 0);
  const [sxx, syy] = [suma((i) => (x[i]! - mx) ** 2), suma((i) => (y[i]! - my) ** 2)];
  const sxy = suma((i) => (x[i]! - mx) * (y[i]! - my));
  // Products of both signs that should cancel can leave a tiny remainder. It is judged against
  // √(sxx·syy), the largest size that sxy can reach.
  return { mx, my, sxx, sxy: sinRuido(sxy, Math.sqrt(sxx * syy)), syy };
}

const n = (x: number, cifras = 6): string => cifTex(x, cifras);

/** The slope and the intercept of a line in z, as they are worked out. */
const recta = ({ mx, my, sxx, sxy }: Sumas, a: number, b: number, z = 'x'): string =>
  `b = \\frac{S_{${z}y}}{S_{${z}${z}}} = \\frac{${n(sxy)}}{${n(sxx)}} = ${n(b)},\\qquad a = \\bar{y} - b\\,\\bar{${z}} = ${n(my)} - ${TexFmt.par(b)} \\cdot ${TexFmt.par(mx)} = ${n(a)}`;

/**
 * The step for r is left out when all y are equal: syy is then 0 and r would be 0/0.
 */
function lineal({ coef: [a = 0, b = 0] }: Ajuste, { x, y }: Pares): PasoLab[] {
  const s = sumas(x, y);
  return [
    {
      tex: `\\bar{x} = ${n(s.mx)},\\quad \\bar{y} = ${n(s.my)},\\quad S_{xy} = \\sum(x_i - \\bar{x})(y_i - \\bar{y}) = ${n(s.sxy)},\\quad S_{xx} = ${n(s.sxx)}`,
    },
    {
      tex: recta(s, a, b),
      nota: 'Mínimos cuadrados: la recta que hace MÍNIMA la suma de los residuos al cuadrado. Siempre pasa por el centroide (x̄, ȳ).',
    },
    ...(s.syy > 0
      ? [
          {
            tex: `r = \\frac{S_{xy}}{\\sqrt{S_{xx}\\,S_{yy}}} = ${n(s.sxy / Math.sqrt(s.sxx * s.syy))}`,
            nota: 'Coeficiente de correlación de Pearson: entre −1 y 1; su signo es el de la pendiente.',
          },
        ]
      : []),
  ];
}

/** Up to this degree the normal equations are written out. */
const GRADO_A_MANO = 3;

function polinomica(aj: Ajuste, { x, y }: Pares, g: number): PasoLab[] {
  // Gives Σxⁱ, or Σxⁱy when the second list is passed. A datum at x = 0 still counts in Σx⁰,
  // because 0 ** 0 is 1 in JavaScript.
  const suma = (i: number, con?: readonly number[]): number =>
    x.reduce((s, v, k) => s + v ** i * (con ? con[k]! : 1), 0);
  // One row for each coefficient, from a₀ to the one of degree g. With x = 0, 1, 2 and g = 1 the
  // matrix has the rows 3, 3 and 3, 5.
  const filas = Array.from({ length: g + 1 }, (_, i) => i);
  const matriz = (celdas: readonly string[]): string => `\\begin{pmatrix} ${celdas.join(' \\\\ ')} \\end{pmatrix}`;
  const normales: PasoLab = {
    tex: `${matriz(filas.map((i) => filas.map((j) => n(suma(i + j), 5)).join(' & ')))} ${matriz(filas.map((i) => `a_${i}`))} = ${matriz(filas.map((i) => n(suma(i, y), 5)))}`,
    nota: 'Ecuaciones normales: derivar la suma de cuadrados respecto a cada aᵢ e igualar a cero. Las entradas son Σxⁱ⁺ʲ y Σxⁱy. (La máquina NO resuelve así: usa QR sobre la x centrada, que no pierde cifras.)',
  };
  const conQR: PasoLab = {
    txt: `Se minimiza Σ(yᵢ − (a₀ + a₁xᵢ + … + a${g}xᵢ^${g}))² por QR de Householder sobre la variable centrada u = (x − x̄)/s: las ecuaciones normales con estos números perderían casi todas las cifras.`,
  };
  // The equations are shown only for a low degree and a fit not marked enU; otherwise a text about
  // QR takes their place. The fitted equation closes the steps in both cases.
  return [g <= GRADO_A_MANO && !aj.enU ? normales : conQR, { tex: ecuacion(aj) }];
}

function conLogaritmo(aj: Ajuste, { x, y }: Pares): PasoLab[] {
  const { trans, coef, real, est } = aj;
  // Without the coefficients of the shortcut there is no straight line to show, so the equation
  // stands alone.
  if (!trans?.atajo) return [{ tex: ecuacion(aj) }];
  const expo = aj.id === 'exponencial';
  const [a = 0, b = 0] = trans.atajo;
  const t = expo ? 'x' : '\\ln x';
  // The shortcut's sum of squares measured on y itself, not on ln y, because only then can it be
  // compared with est.sse. With a = 2 and b = 3 in a power law, the datum (2, 16) adds 0.
  const delAtajo = x.reduce((s, v, i) => s + (y[i]! - a * (expo ? Math.exp(b * v) : v ** b)) ** 2, 0);
  // A negative a puts the curve below the axis, where ln y does not exist, so the line is that of
  // ln |y|. The sign comes back in front of the exponential: with trans.a = 0.693147 the step
  // reads a = −e^0.693147 = −2.
  const negativa = a < 0 ? '|y|' : 'y';
  return [
    {
      tex: expo
        ? `y = a\\,e^{b x}\\ \\Rightarrow\\ \\ln ${negativa} = \\ln ${a < 0 ? '|a|' : 'a'} + b\\,x`
        : `y = a\\,x^b\\ \\Rightarrow\\ \\ln ${negativa} = \\ln ${a < 0 ? '|a|' : 'a'} + b\\,\\ln x`,
      nota: `Tomando logaritmos el modelo queda como una RECTA en las variables (${trans.X}, ${trans.Y}): es el papel ${expo ? 'semilogarítmico' : 'log-log'} (ver la pestaña «Papel log»).`,
    },
    {
      tex: `\\ln ${negativa} = ${n(trans.a)}${sumando(trans.b)}\\,${t},\\qquad r = ${n(trans.r)}`,
      nota: 'La recta de mínimos cuadrados en esas variables.',
    },
    {
      tex: `a = ${a < 0 ? '-' : ''}e^{${n(trans.a)}} = ${n(a)},\\qquad b = ${n(b)}`,
      nota: 'El atajo clásico: deshacer el logaritmo.',
    },
    ...(real
      ? [
          {
            tex: `a = ${n(coef[0]!)},\\quad b = ${n(coef[1]!)},\\qquad SCE:\\ ${n(delAtajo, 5)} \\to ${n(est.sse, 5)}`,
            nota: 'Mínimos cuadrados REALES (Levenberg-Marquardt): el atajo minimiza los residuos de ln y, no los de y, y da demasiado peso a los valores pequeños. Afinado sobre y, la suma de cuadrados baja.',
          },
        ]
      : []),
  ];
}

function conCambio({ id, coef: [a = 0, b = 0], trans }: Ajuste, { x, y }: Pares): PasoLab[] {
  const log = id === 'logaritmica';
  // The sums are taken over z, not x, so that the slope and intercept formulas of a plain line
  // hold as they are. For the hyperbola x = 1, 2, 4 turns into z = 1, 0.5, 0.25. The logarithm
  // needs x > 0, and 1/x needs x other than 0.
  const s = sumas(
    x.map((v) => (log ? Math.log(v) : 1 / v)),
    y,
  );
  return [
    {
      tex: `y = a + b\\,z,\\qquad z = ${log ? '\\ln x' : '\\frac{1}{x}'}`,
      nota: `Cambio de variable: el modelo es una recta en (z, y) y LINEAL en a y b, así que el ajuste es exacto (no hay atajo). r(z, y) = ${cif(trans?.r, 5)}.`,
    },
    { tex: recta(s, a, b, 'z') },
  ];
}

/** Where k and L differ in sign the curve falls. */
const logistica = ({ coef: [L = 0, k = 0, x0 = 0] }: Ajuste): PasoLab[] => [
  {
    tex: `L = ${n(L)},\\quad k = ${n(k)},\\quad x_0 = ${n(x0)}`,
    nota: `${k * L < 0 ? 'La curva baja entre dos niveles, 0 y L; x₀ es el punto de inflexión —donde y vale L/2 y baja más deprisa— y k dice cómo de deprisa' : 'L es el techo (la capacidad de carga), x₀ el punto de inflexión —donde y vale L/2 y crece más deprisa— y k la tasa de crecimiento'}. Se ajusta por Levenberg-Marquardt desde 97 semillas y se queda la mejor.`,
  },
  {
    tex: `\\frac{k\\,L}{4} = ${n((k * L) / 4)}`,
    nota: `La pendiente en x = x₀: ahí ${k * L < 0 ? 'decrece' : 'crece'} más deprisa que en ningún otro sitio.`,
  },
];

function sinusoidal({ coef: [A = 0, w = 0, fi = 0, C = 0] }: Ajuste): PasoLab[] {
  // The absolute value keeps the period positive when the fitted ω is negative: ω = −π gives T =
  // 2.
  const T = (2 * Math.PI) / Math.abs(w);
  return [
    {
      tex: `A = ${n(A)},\\quad \\omega = ${n(w)},\\quad \\varphi = ${n(fi)},\\quad C = ${n(C)}`,
      nota: 'Para cada ω del barrido, y = P·sen ωx + Q·cos ωx + C es lineal en P, Q y C; se elige la ω de menor suma de cuadrados y se afina con Levenberg-Marquardt. A = √(P² + Q²).',
    },
    {
      tex: `T = \\frac{2\\pi}{|\\omega|} = ${n(T)},\\quad f = \\frac{1}{T} = ${n(1 / T)},\\quad y_{\\text{máx}} = C + A = ${n(C + Math.abs(A))}`,
      nota: 'Periodo, frecuencia y valor máximo. C es el nivel medio alrededor del que oscila.',
    },
  ];
}

function delModelo(aj: Ajuste, D: Pares, g: number): PasoLab[] {
  switch (aj.id) {
    case 'lineal':
      return lineal(aj, D);
    case 'polinomica':
      return polinomica(aj, D, g);
    case 'exponencial':
    case 'potencial':
      return conLogaritmo(aj, D);
    case 'logaritmica':
    case 'hiperbolica':
      return conCambio(aj, D);
    case 'logistica':
      return logistica(aj);
    // Whatever has no case above is written as a wave, so a new model needs a case of its own. The
    // degree g matters to the polynomial alone.
    default:
      return sinusoidal(aj);
  }
}

/** How the fit is worked out, and what it explains. */
export function pasosAjuste(aj: Ajuste, D: Pares, g: number): PasoLab[] {
  const { sse, sst, r2, r2aj, p, s } = aj.est;
  // Written as a negation so that NaN also ends here, which sst <= 0 would let through. The steps
  // of the model are kept, and a text takes the place of R².
  if (!(sst > 0)) {
    return [
      ...delModelo(aj, D, g),
      { txt: 'Todas las y valen lo mismo: no hay variación que explicar, y R² sería 1 − 0/0, que no está definido.' },
    ];
  }
  // R² is taken from the fit and not from the rounded sums beside it. SCE = 2 and SCT = 10 would
  // give 1 − 0.2 = 0.8.
  return [
    ...delModelo(aj, D, g),
    {
      tex: `R^2 = 1 - \\frac{SCE}{SCT} = 1 - \\frac{${n(sse, 5)}}{${n(sst, 5)}} = ${n(r2, 5)}`,
      nota: `Qué parte de la variación de y explica el modelo. Subir el grado o los parámetros SIEMPRE lo sube; el R² ajustado (${cif(r2aj, 4)}) descuenta los ${p} parámetros. s = √(SCE/(n − ${p})) = ${cif(s, 4)} es la dispersión típica de los datos alrededor de la curva, en unidades de y.`,
    },
  ];
}
