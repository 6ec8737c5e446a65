/*
 * Solves y′ + P(x)y = Q(x) from a starting point by an integrating factor, and sets the result
 * against Runge-Kutta. One call to the engine yields μ, G, y and the Runge-Kutta values on a
 * shared mesh, so the same index means the same x in the chips, table and curves. The inputs are
 * checked before that call, and the finished result goes through the general-solution wrapper
 * last. When the integration stops early or the two answers differ, a warning is chosen from the
 * same lists.
 */
import { EdoMetodos, type Lineal } from '../../math/calculo/edo-metodos';
import { TexFmt } from '../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { type Colores, formulaTex, linea, PLANO, paraMotor } from '../comun';
import type { EdoLab } from '.';
import { campoPendientes } from './campos';
import {
  avisoDiscrepancia,
  avisoLargo,
  celdaDif,
  compruebaTramo,
  conGeneral,
  cotejaRK,
  curvas,
  esLargo,
  indices,
  puntosXY,
  rangoSolucion,
  rangoX,
} from './comun';

const { cif, cifTex } = LabRegion;

/** Beyond it, the next step has no room in a number. */
const ENORME = 1e280;

/**
 * Looks at the last finite value, since what follows it may be NaN or infinite: 1, 1e290, Infinity
 * counts as growth, while 1, 50, NaN does not and is put down to a pole. A list with no finite
 * value counts as 0.
 */
const creceSinFin = (y: readonly number[]): boolean => Math.abs(y.findLast(Number.isFinite) ?? 0) > ENORME;

/** Where the integration stopped, and why: a pole of P or Q, or a solution that grew too large. */
function avisoExplota({ xExplota, y }: Lineal): string {
  const donde = cif(xExplota, 5);
  return creceSinFin(y)
    ? `En x ≈ ${donde} la solución pasa de 10³⁰⁸ y ya no cabe en un número. De ahí en adelante no hay valores: acorta el intervalo.`
    : `La integración se desbordó en x ≈ ${donde}: P o Q tienen un polo dentro del intervalo. De ahí en adelante no hay valores y se dejan en blanco, nunca en cero. Acorta el intervalo hasta antes del polo.`;
}

/**
 * P and Q are the text of the fields here, for typesetting, whereas the solver below holds them as
 * functions.
 */
interface Datos {
  P: string;
  Q: string;
  x0: number;
  y0: number;
  xf: number;
}

/**
 * Writes the derivation with the data of the case. Both integrals start at x₀, so μ(x₀) = 1 and
 * G(x₀) = 0, which is why y₀ can stand for C in the last step.
 */
function pasos({ P, Q, x0, y0, xf }: Datos, { mu, G, y, yRK }: Lineal): PasoLab[] {
  const [X0, XF] = [cifTex(x0, 4), cifTex(xf, 4)];
  const [m, g, yf, rk] = [mu, G, y, yRK].map((l) => l.at(-1)!) as [number, number, number, number];
  // After an early stop the final entries may not be finite; the worked last step is then left
  // out.
  const conNumeros = [m, g, yf].every(Number.isFinite);
  return [
    {
      tex: `y' + P(x)\\,y = Q(x) \\qquad P(x) = ${formulaTex(P)},\\quad Q(x) = ${formulaTex(Q)}`,
      nota: 'El coeficiente de y′ tiene que ser 1: si la ecuación es a(x)y′ + b(x)y = c(x), se divide entre a(x). Donde a(x) se anula dentro del intervalo, el método no vale.',
    },
    {
      tex: `\\mu(x) = e^{\\int_{${X0}}^{x} P(s)\\,ds} \\;\\Rightarrow\\; \\mu(${X0}) = e^0 = 1`,
      nota: `De todas las primitivas de P se toma la que vale 0 en x₀ = ${cif(x0, 4)}: sumarle una constante solo multiplicaría μ, y eso se cancela. Así C sale sin hacer cuentas.`,
    },
    {
      tex: "(\\mu y)' = \\mu y' + \\mu' y = \\mu y' + \\mu P y = \\mu\\,(y' + P y) = \\mu Q",
      nota: 'Para esto se multiplica por μ: el lado izquierdo queda convertido en la derivada de un producto, porque μ′ = μP.',
    },
    {
      tex: '\\mu y = \\int \\mu Q\\,dx + C = G(x) + C \\;\\Rightarrow\\; y = \\dfrac{G(x) + C}{\\mu(x)}',
      nota: 'G también se toma desde x₀, así que G(x₀) = 0.',
    },
    {
      tex: `C = \\mu(x_0)\\,y_0 - G(x_0) = 1 \\cdot ${TexFmt.par(y0)} - 0 = ${cifTex(y0)}`,
      nota: 'La constante es el propio dato inicial. Con otra primitiva de P saldría otra C, pero la misma y.',
    },
    ...(conNumeros
      ? [
          {
            tex: `y(${XF}) = \\dfrac{G(${XF}) + C}{\\mu(${XF})} = \\dfrac{${cifTex(g, 7)} + ${TexFmt.par(y0)}}{${cifTex(m, 7)}} = ${cifTex(yf, 8)}`,
            nota: `Con los números del caso. Runge-Kutta 4 sobre la ecuación original da ${cif(rk, 8)}, con una diferencia de ${cif(Math.abs(yf - rk), 3)}.`,
          },
        ]
      : []),
  ];
}

export function lineal1(lab: EdoLab, T: Colores): ResultadoLab {
  const [P, Q] = [lab.funcion('l1P', 'x'), lab.funcion('l1Q', 'x')];
  const [x0, y0, xf] = [lab.numero('l1x0'), lab.numero('l1y0'), lab.numero('l1xf')];
  compruebaTramo(lab, 'l1x0', 'l1xf', x0, xf);
  const r = EdoMetodos.lineal1(P, Q, x0, y0, xf, { n: 400 });
  const { xs, mu, G, y, yRK } = r;
  const [m, g, yf] = [mu, G, y].map((l) => l.at(-1)!) as [number, number, number];
  const XF = cif(xf, 4);
  const resultados: ChipLab[] = [
    { rot: `y(${XF}) ≈`, tex: cifTex(yf, 8) },
    cotejaRK(r, xf, y, yRK, 'la fórmula cerrada contra Runge-Kutta 4 sobre la misma malla'),
    ...(Number.isFinite(m) ? [{ rot: `μ(${XF})`, tex: cifTex(m, 8) }] : []),
    ...(Number.isFinite(g) ? [{ rot: `∫μQ dx hasta ${XF}`, tex: cifTex(g, 8) }] : []),
    { rot: 'C = y₀ (porque μ(x₀) = 1)', tex: cifTex(y0, 8) },
  ];

  // First the range of the solution alone, which then decides how much of the family may widen the
  // window.
  const [lo, hi] = rangoSolucion(y, r.explota);
  const ancho = hi - lo;
  // The floor of 0.5 keeps the family apart when y₀ is 0. With y₀ = 3, d is 1.5 and the constants
  // move by ±1.5, ±3 and ±4.5.
  const d = Math.max(0.5, Math.abs(y0) / 2);
  // As y = (G + C)/μ, adding dif to C adds dif/μ to y, so no curve of the family needs an
  // integration of its own.
  const familia =
    lab.val('l1fam') === '1'
      ? [1, 2, 3].flatMap((k) => [k * d, -k * d]).map((dif) => y.map((v, i) => v + dif / mu[i]!))
      : [];
  // Values up to one height beyond the solution's range count: for 0 to 2, those from −2 to 4.
  // Without this limit a fast-growing neighbour would stretch the window and flatten the solution.
  // NaN fails both comparisons and drops out.
  const cercanos = familia.flat().filter((v) => v >= lo - ancho && v <= hi + ancho);
  const [y0v, y1v] = rangoSolucion(y, r.explota, ...cercanos);
  const [vx0, vx1] = rangoX(x0, xf);
  const vista = { x0: vx0, x1: vx1, y0: y0v, y1: y1v };
  const conCampo = lab.val('l1campo') === '1';
  const conMu = lab.val('l1mu') === '1';
  const fallo = r.explota ? avisoExplota(r) : avisoDiscrepancia(r, 'y(x)');
  // The length of the interval is considered only once something has failed, and it gives way to
  // the message about growth, which already explains the stop.
  const aviso =
    fallo &&
    !creceSinFin(y) &&
    esLargo(
      xs,
      xs.map((x) => P(x)),
      Q,
    )
      ? avisoLargo(xs)
      : fallo;
  const res: ResultadoLab = {
    resultados,
    pasos: pasos({ P: lab.val('l1P'), Q: lab.val('l1Q'), x0, y0, xf }, r),
    tabla: {
      cab: ['x', 'μ(x)', '∫μQ', 'y(x)', 'RK4', '|dif|'],
      cotejos: [4, 5],
      filas: indices(xs.length, 12).map((i) => [
        cif(xs[i], 5),
        cif(mu[i], 6),
        cif(G[i], 6),
        cif(y[i], 7),
        cif(yRK[i], 7),
        celdaDif(y[i]!, yRK[i]!),
      ]),
    },
    objetos: [
      ...(conCampo ? campoPendientes((x, v) => Q(x) - P(x) * v, vista, T.s) : []),
      ...familia.map((ys, i) =>
        linea(`fam${i}`, puntosXY(xs, ys), T.s, {
          grosor: 1.1,
          grupo: 'fam',
          encuadrar: false,
          nombre: 'otras C (la familia)',
          leyenda: i === 0,
        }),
      ),
      ...(conMu
        ? [
            linea('mu', puntosXY(xs, mu), T.b, {
              respuesta: true,
              grosor: 1.5,
              estilo: 'dash',
              nombre: 'μ(x) = e^(∫P)',
              encuadrar: false,
            }),
          ]
        : []),
      ...curvas(T, xs, y, yRK, [x0, y0]),
    ],
    vista,
    aviso,
    nota: `Las curvas grises son la misma fórmula con otras constantes C: todas resuelven la misma ecuación y solo se distinguen por dónde pasan. La condición inicial elige una.${conMu ? ' μ(x) crece o decrece como una exponencial: es normal que se salga del recuadro.' : ''}`,
    opcionesPlano: { ...PLANO, menor: !conCampo },
  };
  // The brackets keep a sum together: with x + 1 as P, the bare text would multiply only the 1 by
  // y.
  return conGeneral(
    lab,
    () => `y' + (${paraMotor(lab, lab.val('l1P'), 'x')})*y = ${paraMotor(lab, lab.val('l1Q'), 'x')}`,
    res,
  );
}
