/*
 * Solves y′ + P y = Q yⁿ from the fields of the laboratory and turns the answer into chips, steps,
 * a table and curves. The numbers come from one call that returns both the way through w = y^(1−n)
 * and a Runge-Kutta run on the original equation, and the two are compared throughout. Input is
 * checked before anything is drawn, and the window is settled before the slope field, which needs
 * it. The general solution is added last, around a result that is already complete without it.
 */
import { type Bernoulli, EdoMetodos } from '../../math/calculo/edo-metodos';
import { TexFmt } from '../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { type Colores, formulaTex, junta, linea, PLANO, paraMotor } from '../comun';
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

/**
 * Only a point between two digits becomes a comma: «0.5» turns into «0,5», while a full stop and
 * the point of «1.º» stay.
 */
const conComa = (t: string): string => t.replace(/(?<=\d)\.(?=\d)/g, ',');

/**
 * P and Q are the texts of the fields here, for typesetting, not the functions that are
 * integrated.
 */
interface Datos {
  P: string;
  Q: string;
  n: number;
  xf: number;
}

/**
 * For P = 1, Q = 0, n = 3 and y(0) = 0.5 the exponent is −2, w starts at 0.5^(−2) = 4 and grows to
 * 4e² ≈ 29.56 at x = 1, and the way back gives 29.56^(−0.5) ≈ 0.1839. The last step, with such
 * numbers, is left out if w or y does not end in a finite value.
 */
function pasos({ P, Q, n, xf }: Datos, r: Bernoulli): PasoLab[] {
  const { exponente: e, w0, w, y, yRK } = r;
  const [E, N, XF] = [cifTex(e), cifTex(n), cifTex(xf, 4)];
  const [wf, yf, rk] = [w, y, yRK].map((l) => l.at(-1)!) as [number, number, number];
  return [
    {
      tex: `y' + P(x)\\,y = Q(x)\\,y^{n} \\qquad P(x) = ${formulaTex(P)},\\quad Q(x) = ${formulaTex(Q)},\\quad n = ${N}`,
      nota: 'Es la forma de Bernoulli. Con n = 0 o n = 1 ya es lineal y se resuelve en la pestaña «Lineal 1.º».',
    },
    {
      tex: "y^{-n}\\,y' + P\\,y^{1-n} = Q",
      nota: 'Se divide entre yⁿ, y para eso y no puede ser 0: y ≡ 0 es una solución aparte. Como las soluciones no se cruzan, la que empieza con y₀ > 0 no atraviesa el eje.',
    },
    {
      tex: `w = y^{1-n} = y^{${E}} \\;\\Rightarrow\\; w' = (1-n)\\,y^{-n}\\,y'`,
      nota: 'Se elige ese exponente porque su derivada produce justo el y^{−n}y′ que ya está en la ecuación.',
    },
    {
      tex: `w' + (1-n)P\\,w = (1-n)Q \\;\\Rightarrow\\; w' + ${TexFmt.par(e)}\\left(${formulaTex(P)}\\right)w = ${TexFmt.par(e)}\\left(${formulaTex(Q)}\\right)`,
      nota: `Multiplicando la anterior por (1 − n) = ${cif(e, 6)}. Ya es lineal en w: no queda ninguna potencia de w.`,
    },
    {
      tex: `\\mu(x) = e^{(1-n)\\int P\\,dx},\\qquad w = \\dfrac{\\int \\mu\\,(1-n)Q\\,dx + C}{\\mu},\\qquad C = w(x_0) = y_0^{1-n} = ${cifTex(w0, 7)}`,
      nota: 'Se resuelve como en la pestaña «Lineal 1.º», con μ(x₀) = 1.',
    },
    {
      tex: `y = w^{1/(1-n)} = w^{${cifTex(1 / e, 6)}}`,
      nota: 'La vuelta. Si 1 − n es par (n = 3, w = y^{−2}), w no guarda el signo de y, y se toma el de y₀. Si 1 − n no es entero, w tiene que ser ≥ 0; donde w cruza el cero la solución llegó a y = 0 y se deja en blanco, nunca se inventa un número.',
    },
    ...([wf, yf].every(Number.isFinite)
      ? [
          {
            tex: `w(${XF}) = ${cifTex(wf, 7)} \\;\\Rightarrow\\; y(${XF}) = ${TexFmt.base(wf, 7)}^{${cifTex(1 / e, 6)}} = ${cifTex(yf, 8)}`,
            nota: `Con los números del caso. Runge-Kutta 4 sobre la ecuación original (sin sustituir) da ${cif(rk, 8)}: diferencia ${cif(Math.abs(yf - rk), 3)}.`,
          },
        ]
      : []),
  ];
}

export function bernoulli(lab: EdoLab, T: Colores): ResultadoLab {
  const [P, Q] = [lab.funcion('bP', 'x'), lab.funcion('bQ', 'x')];
  const [n, x0, y0, xf] = [lab.numero('bn'), lab.numero('bx0'), lab.numero('by0'), lab.numero('bxf')];
  compruebaTramo(lab, 'bx0', 'bxf', x0, xf);
  const r = EdoMetodos.bernoulli(P, Q, n, x0, y0, xf, { n: 400 });
  // The message names the field at fault, y₀ or else n. The replacement puts in the name that the
  // steps use for the tab.
  if (!r.ok) {
    throw new Error(
      `«${lab.rotDe(r.dato === 'y0' ? 'by0' : 'bn')}»: ${conComa(r.motivo).replace('Lineal de 1.º orden', 'Lineal 1.º')}`,
    );
  }
  const { xs, w, y, yRK, w0, exponente } = r;
  const [wf, yf] = [w.at(-1)!, y.at(-1)!];
  const XF = cif(xf, 4);
  const resultados: ChipLab[] = [
    { rot: `y(${XF}) ≈`, tex: cifTex(yf, 8) },
    cotejaRK(r, xf, y, yRK, 'la vía de la sustitución contra Runge-Kutta 4 sobre la ecuación original'),
    { rot: 'exponente 1 − n', tex: cifTex(exponente) },
    { rot: 'w(x₀) = y₀^(1−n)', tex: cifTex(w0, 8) },
    { rot: `w(${XF})`, tex: cifTex(wf, 8) },
  ];
  const [lo, hi] = rangoSolucion(y, r.explota);
  const ancho = hi - lo;
  const conW = lab.val('bw') === '1';
  // Values of w widen the window only if they lie within one height of the solution's range. With
  // y between 0 and 4, a w of 7 counts and a w of 30 does not, so a steep w cannot flatten y.
  // Values that are not numbers fail both comparisons and drop out.
  const cercanos = conW ? w.filter((v) => v >= lo - ancho && v <= hi + ancho) : [];
  const [vy0, vy1] = rangoSolucion(y, r.explota, ...cercanos);
  const [vx0, vx1] = rangoX(x0, xf);
  const vista = { x0: vx0, x1: vx1, y0: vy0, y1: vy1 };
  const conCampo = lab.val('bcampo') === '1';
  const potencia = LabRegion.cifCampo(n);
  // After a blow-up a discrepancy is to be expected, so only the method's own warning is kept.
  const fallo = junta(conComa(r.aviso ?? ''), !r.explota && avisoDiscrepancia(r, 'y(x)'));
  // The length of the interval is looked at only when something is already wrong, and then its
  // message replaces the other. With steps of 0.1, a median |P| above 16 is enough to pass the
  // limit of 1.6.
  const aviso =
    fallo &&
    esLargo(
      xs,
      xs.map((x) => P(x)),
      Q,
    )
      ? avisoLargo(xs)
      : fallo;
  // The slope field comes from the equation solved for y′. Where a negative height meets a
  // fractional n the power is NaN, and `campo` draws no segment there.
  const res: ResultadoLab = {
    resultados,
    pasos: pasos({ P: lab.val('bP'), Q: lab.val('bQ'), n, xf }, r),
    tabla: {
      cab: ['x', 'w(x)', 'y(x)', 'RK4', '|dif|'],
      cotejos: [3, 4],
      filas: indices(xs.length, 12).map((i) => [
        cif(xs[i], 5),
        cif(w[i], 7),
        cif(y[i], 7),
        cif(yRK[i], 7),
        celdaDif(y[i]!, yRK[i]!),
      ]),
    },
    objetos: [
      ...(conCampo ? campoPendientes((x, v) => Q(x) * v ** n - P(x) * v, vista, T.s) : []),
      ...(conW
        ? [
            linea('w', puntosXY(xs, w), T.b, {
              respuesta: true,
              grosor: 1.6,
              estilo: 'dash',
              nombre: 'w = y^(1−n)',
              encuadrar: false,
            }),
          ]
        : []),
      ...curvas(T, xs, y, yRK, [x0, y0]),
    ],
    vista,
    aviso,
    nota: 'La curva a trazos es w = y^(1−n), que es la que de verdad resuelve una ecuación lineal; la azul es y, que se obtiene de ella elevando a 1/(1 − n).',
    opcionesPlano: { ...PLANO, menor: !conCampo },
  };
  // The equation is written inside a function because `conGeneral` catches what it throws and then
  // returns the numbers alone. A negative n goes in brackets after the power sign.
  return conGeneral(
    lab,
    () =>
      `y' + (${paraMotor(lab, lab.val('bP'), 'x')})*y = (${paraMotor(lab, lab.val('bQ'), 'x')})*y**${n < 0 ? `(${potencia})` : potencia}`,
    res,
  );
}
