/*
 * Interpolates one function f on [-1, 1] twice, through equally spaced nodes and through
 * Chebyshev's, and sets the two polynomials side by side. intenta does the work for one set of
 * nodes: it takes f there, builds the polynomial and scans a fine grid for the largest gap.
 * interpolaRunge runs it for the n that was asked, then errorCon repeats it for a fixed ladder of
 * node counts. seDispara reads the equispaced errors of that ladder to choose which explanation
 * the result carries.
 */
import { Interpolacion } from '../../../math/calculo/interpolacion';
import { type ChipLab, LabRegion, type ObjetoPlano, type ResultadoLab } from '../../../regions/lab';
import { type Colores, curva, funcionTex, linea, PLANO, puntos, rangoY } from '../../comun';
import type { CalculoLab } from '..';

const { cif, cifTex } = LabRegion;
const [A, B] = [-1, 1];
const MAX = 40;
const MUESTRAS = 800;

type F = (x: number) => number;

interface Intento {
  xs: number[];
  f: F;
  error: number;
  /** Where the error is greatest. */
  donde: number;
}

function intenta(f: F, xs: number[]): Intento {
  const ys = xs.map((x) => f(x));
  // A single node without a finite value would spoil the whole polynomial, so it stops here and
  // names the node. For the n that was asked the error leaves interpolaRunge; in the ladder
  // errorCon turns it into NaN.
  const mal = ys.findIndex((y) => !Number.isFinite(y));
  if (mal >= 0) throw new Error(`f no tiene valor en el nodo x = ${cif(xs[mal], 5)}: cambia la función o los nodos.`);
  const p = Interpolacion.curva(xs, ys);
  let [error, donde] = [0, A];
  // These are 801 places, 0.0025 apart, both ends included. The error is the largest gap on that
  // grid, and the true maximum may lie slightly higher between two of them.
  for (let i = 0; i <= MUESTRAS; i++) {
    const x = A + ((B - A) * i) / MUESTRAS;
    const e = Math.abs(p(x) - f(x));
    // Where f is NaN between nodes so is e, the comparison is false and the place is skipped. With
    // no gap at all donde stays at A.
    if (e > error) [error, donde] = [e, x];
  }
  return { xs, f: p, error, donde };
}

const CUANTOS = [3, 5, 9, 13, 17, 21];

/** NaN where f has no value at a node. */
function errorCon(f: F, xs: number[]): number {
  try {
    return intenta(f, xs).error;
  } catch {
    return NaN;
  }
}

/** More nodes end above what fewer of them did: Runge's phenomenon, which functions such as sen x don't show. */
const seDispara = (errores: readonly number[], nada: number): boolean => {
  const validos = errores.filter(Number.isFinite);
  const ultimo = validos.at(-1) ?? 0;
  // With no valid errors ultimo is 0, which is not above nada, so the test ends before validos[0]
  // and the empty minimum matter. Errors 0.5, 0.4, 0.9 count as running off (0.9 > 0.5 and 0.9 >
  // 0.8); 1, 0.4, 0.9 do not, since the last stays below the first.
  return ultimo > nada && ultimo > validos[0]! && ultimo > 2 * Math.min(...validos);
};

const NODOS = { iguales: Interpolacion.nodosEquiespaciados, chebyshev: Interpolacion.nodosChebyshev };

/** Runge's phenomenon: the same function through equally spaced nodes and through Chebyshev's. */
export function interpolaRunge(lab: CalculoLab, T: Colores): ResultadoLab {
  const f = lab.funcion('irf', 'x');
  const n = lab.entero('irn');
  if (n < 2 || n > MAX) throw new Error(`Entre 2 y ${MAX} nodos.`);
  const [e, c] = [intenta(f, NODOS.iguales(n, A, B)), intenta(f, NODOS.chebyshev(n, A, B))];
  const pts = curva(f, A, B, 500);
  // The heights come from f and from the Chebyshev polynomial at its own nodes, so a wild
  // equispaced polynomial can't flatten f in the plot.
  const [y0, y1] = rangoY(pts, ...c.xs.map((x) => c.f(x)));
  const alto = y1 - y0;
  const dibuja = (id: string, p: Intento, color: string, nombre: string): ObjetoPlano[] => [
    linea(id, curva(p.f, A, B, 600), color, { grosor: 1.8, nombre, encuadrar: false }),
    puntos(
      `n${id}`,
      p.xs.map((x) => [x, p.f(x)]),
      color,
      { radio: 3.5, leyenda: false, nombre: `nodos: ${nombre}` },
    ),
  ];
  // rounding alone makes differences too: of two that are nothing beside f neither is the worse
  const nada = 1e-12 * Math.max(...pts.map((p) => Math.abs(p?.[1] ?? 0)));
  const chip = (rot: string, p: Intento, mejor: boolean): ChipLab => ({
    rot,
    tex: cifTex(p.error < nada ? 0 : p.error, 4),
    clase: mejor ? 'ok' : 'bad',
    title: `el mayor |P(x) − f(x)| en [−1, 1], cerca de x = ${cif(p.donde, 3)}`,
  });
  // Errors within nada of each other tie, and then both chips get 'ok'.
  const [me, mc] = [e.error <= c.error + nada, c.error <= e.error + nada];
  const errores = CUANTOS.map((k) => [NODOS.iguales, NODOS.chebyshev].map((nodos) => errorCon(f, nodos(k, A, B))));
  const empeora = seDispara(
    errores.map(([iguales]) => iguales!),
    nada,
  );
  const filas = CUANTOS.map((k, i) => [
    k,
    ...errores[i]!.map((y) => (Number.isFinite(y) ? cif(y < nada ? 0 : y, 3) : '—')),
  ]);
  return {
    resultados: [
      { rot: 'f(x)', dado: true, tex: funcionTex(lab.val('irf')) },
      chip('error con nodos equiespaciados', e, me),
      chip('error con nodos de Chebyshev', c, mc),
    ],
    tabla: { cab: ['nodos', 'error: equiespaciados', 'error: Chebyshev'], filas },
    pasos: [
      {
        tex: 'f(x) - P(x) = \\frac{f^{(n)}(\\xi)}{n!}\\,(x - x_1)(x - x_2)\\cdots(x - x_n)',
        nota: 'El error tiene dos culpables: las derivadas de f y el producto de las distancias a los nodos.',
      },
      {
        txt: empeora
          ? 'Con nodos equiespaciados ese producto se hace enorme cerca de los extremos: por eso el polinomio se dispara ahí, y más cuantos más nodos se ponen (fenómeno de Runge).'
          : 'Con nodos equiespaciados ese producto es mayor cerca de los extremos. Con esta función no importa, y el polinomio no se dispara.',
      },
      {
        tex: `x_k = \\cos\\left(\\frac{2k - 1}{2 \\cdot ${n}}\\,\\pi\\right), \\quad k = 1, \\dots, ${n}`,
        nota: 'Los nodos de Chebyshev se aprietan hacia los extremos y hacen ese producto lo menor posible.',
      },
    ],
    objetos: [
      linea('f', pts, T.a, { grosor: 2.6, nombre: 'f(x)' }),
      ...dibuja('e', e, T.d, 'equiespaciados'),
      ...dibuja('c', c, T.c, 'Chebyshev'),
    ],
    vista: { x0: A - 0.08, x1: B + 0.08, y0: y0 - 0.35 * alto, y1: y1 + 0.35 * alto },
    opcionesPlano: PLANO,
    nota: empeora
      ? 'Sube el número de nodos: con los equiespaciados empeora, con los de Chebyshev mejora.'
      : 'Con esta función tampoco los equiespaciados empeoran al subir el número. Prueba con 1/(1 + 25x²) y verás la diferencia.',
  };
}
