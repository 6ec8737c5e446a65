/*
 * Solves y″ = f(x, y, y′) numerically by treating it as a first-order system in the pair u = (y,
 * v), with v standing for y′. The typed formula is first tidied into a bare right-hand side in x,
 * y and v, then integrated with the chosen method. The resulting nodes feed everything shown:
 * result chips, steps, table, curves and window. At the end v is turned back into y' so that
 * conGeneral receives the equation in its usual form.
 */
import { EdoMetodos } from '../../math/calculo/edo-metodos';
import { type ChipLab, LabRegion, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { type Colores, formulaTex, junta, linea, PLANO, paraMotor, puntos } from '../comun';
import type { EdoLab } from '.';
import { conGeneral, rangoSolucion, rangoX, TRAS_DESBORDE } from './comun';
import { integra, metodoDe, type Nodo } from './integra';

const { cif, cifTex } = LabRegion;

/**
 * Anchored at the start and without the g flag. A global pattern would remember its position
 * between calls to test, and ladoDerecho could then give a wrong answer.
 */
const Y_SEGUNDA = /^\s*y\s*(?:''|″|′′|’’)\s*=\s*/;
/** y' itself, which the formula calls v. */
const Y_PRIMA = /(?<![\p{L}_])y\s*['′’](?!['′’])/gu;

/** The text without a «y'' =» before it. */
function ladoDerecho(escrito: string, patron: RegExp): { texto: string; quitado: boolean } {
  // Cuts off what the pattern matches, if anything, and trims the rest. The flag lets the caller
  // tell the user that part of the text was dropped.
  const texto = escrito.replace(patron, '').trim();
  return { texto, quitado: patron.test(escrito) };
}

/** With many steps, the first, the last and some between. */
function filas(nodos: readonly Nodo[]): number[] {
  // Up to 60 nodes are shown in full. Beyond that come the first eleven, the last five and the
  // multiples of cada: 201 nodes give cada = 6 and 47 rows.
  const n = nodos.length;
  const cada = Math.ceil(n / 36);
  return [...nodos.keys()].filter((i) => n <= 60 || i <= 10 || i >= n - 5 || i % cada === 0);
}

export function segundo(lab: EdoLab, T: Colores): ResultadoLab {
  // The single prime is replaced first. Y_PRIMA skips a doubled prime, so «y'' = -y - 0.3y'»
  // becomes «y'' = -y - 0.3v», and then loses its left side to leave «-y - 0.3v».
  const { texto, quitado } = ladoDerecho(lab.val('g').replace(Y_PRIMA, 'v'), Y_SEGUNDA);
  const f = lab.funcionTexto(texto, lab.rotDe('g'), ['x', 'y', 'v']);
  const [x0, y0, v0] = [lab.numero('x02'), lab.numero('y02'), lab.numero('v02')];
  const [xf, h] = [lab.numero('xf2'), lab.numero('h2')];
  if (xf === x0) throw new Error(`«hasta x» debe ser distinto de x₀ = ${cif(x0, 4)}.`);
  const metodo = metodoDe(lab.val('met2'));
  // The system form of the equation: y changes at rate v, and v at rate f. Kept as a function of
  // the method so that the same problem can be run again with Runge-Kutta 4 for comparison.
  const con = (cual: string) => integra(cual, (x, [y, v]) => [v!, f(x, y!, v!)], x0, [y0, v0], xf, h);
  const r = con(lab.val('met2'));
  const { nodos } = r;
  // Where the run really ended. After an overflow this can lie short of xf, so the labels use
  // fin.x.
  const fin = nodos.at(-1)!;
  const XL = cif(fin.x, 4);
  // The step used may differ from the typed one. The tolerance is relative to h, so plain rounding
  // doesn't bring up the notice.
  const ajustado = Math.abs(r.h - h) > 1e-9 * h;
  // The highest node, not a maximum between nodes. The strict comparison keeps the earliest one on
  // a tie.
  const alto = nodos.reduce((a, b) => (b.u[0]! > a.u[0]! ? b : a));
  const resultados: ChipLab[] = [
    { rot: `y(${XL}) ≈`, tex: cifTex(fin.u[0], 7) },
    { rot: `y'(${XL}) ≈`, tex: cifTex(fin.u[1], 7) },
    { rot: 'máximo de y', tex: `${cifTex(alto.u[0], 5)}\\ \\text{en } x = ${cifTex(alto.x, 4)}` },
    { rot: 'método', pide: false, txt: `${metodo.nombre}, ${nodos.length - 1} pasos de h = ${cif(r.h, 5)}` },
    ...(r.explota || metodo === metodoDe('rk4')
      ? []
      : [
          {
            rot: 'con Runge-Kutta 4 sale',
            pide: false,
            tex: `y(${cifTex(fin.x, 4)}) \\approx ${cifTex(con('rk4').nodos.at(-1)!.u[0], 7)}`,
            title: `la diferencia es casi toda el error de ${metodo.nombre} con este paso`,
          },
        ]),
  ];
  // The second node may be missing, and the first may carry no slopes; in either case the step
  // that shows y₁ and v₁ is left out.
  const [primero, otro] = nodos as [Nodo, Nodo?];
  const pasos: PasoLab[] = [
    {
      tex: `\\text{Con } v = y':\\quad \\begin{cases} y' = v \\\\ v' = ${formulaTex(texto)} \\end{cases}`,
      nota: 'Toda ecuación de segundo orden es un sistema de dos de primer orden, y eso es lo que integra el método.',
    },
    {
      tex: 'u_{n+1} = u_n + h\\,\\Phi(x_n, u_n, h),\\qquad u = (y, v)',
      nota: 'Φ es la pendiente del método (la propia f en Euler, la media de las cuatro k en RK4), aplicada a las dos componentes a la vez.',
    },
    ...(otro && primero.k
      ? [
          {
            tex: `y_1 = ${cifTex(otro.u[0])},\\qquad v_1 = ${cifTex(otro.u[1])}`,
            nota: `El primer paso, con h = ${cif(r.h, 5)}.`,
          },
        ]
      : []),
  ];
  const conV = lab.val('verv') === '1';
  const [ys, vs] = [0, 1].map((i) => nodos.map((n) => n.u[i]!)) as [number[], number[]];
  // The values of y' widen the window just when that curve is drawn; otherwise a steep slope would
  // flatten y(x).
  const [vy0, vy1] = rangoSolucion(conV ? [...ys, ...vs] : ys, r.explota);
  const [vx0, vx1] = rangoX(x0, xf);
  const res: ResultadoLab = {
    resultados,
    pasos,
    tabla: {
      cab: ['n', 'xₙ', 'yₙ', "y'ₙ", "y''ₙ"],
      filas: filas(nodos).map((i) => {
        const { x, u, k } = nodos[i]!;
        // The second component of the first slope is v', which is y″. A node without slopes gets a
        // blank cell.
        return [String(i), cif(x, 5), cif(u[0], 6), cif(u[1], 6), k ? cif(k[0]![1], 5) : ''];
      }),
    },
    objetos: [
      ...(conV
        ? [
            linea(
              'v',
              nodos.map((n) => [n.x, n.u[1]!]),
              T.b,
              { grosor: 1.6, estilo: 'dash', nombre: "y'(x)", respuesta: true },
            ),
          ]
        : []),
      linea(
        'y',
        nodos.map((n) => [n.x, n.u[0]!]),
        T.a,
        { grosor: 2.4, nombre: 'y(x)' },
      ),
      puntos('p0', [[x0, y0]], T.d, { radio: 5, nombre: 'condición inicial (x₀, y₀)', leyenda: false }),
    ],
    vista: { x0: vx0, x1: vx1, y0: vy0, y1: vy1 },
    aviso: junta(
      quitado && `En f solo va el lado derecho: se tomó «${texto}».`,
      ajustado && `El intervalo no es múltiplo de h = ${cif(h, 5)}: se usaron ${r.n} pasos de h = ${cif(r.h, 5)}.`,
      r.explota && `La solución se desbordó en x = ${XL}: ${TRAS_DESBORDE}`,
    ),
    opcionesPlano: PLANO,
  };
  return conGeneral(
    lab,
    () => `y'' = ${EdoMetodos.sustituyeVars(paraMotor(lab, texto, 'x', 'y', 'v'), { v: "y'" })}`,
    res,
  );
}
