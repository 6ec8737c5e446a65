import { escena } from '../escena';
import { curva, ejes, punto } from '../kit/ejes';
import { flecha, linea, recorte, trazo, vidrio } from '../kit/formas';
import { formula } from '../kit/formula';
import { A, C } from '../kit/paletas';
import { con } from '../kit/pincel';
import { txt } from '../kit/texto';
import type { Pieza } from '../kit/tipos';
import { lab, type OpcionesLab } from '../pintores/lab';
import { letreroLab } from '../pintores/letrero-lab';
import { plano } from '../pintores/plano';
import type { Caja, Lienzo, Punto } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { cotaH } from './pintores/formulas';
import { lotka } from './pintores/planos';

/** Methods by how often they look at the slope in a step. */
const METODOS = [
  ['Euler', [0], 0.74, C.rayo1],
  ['Heun', [0, 1], 0.8, C.acento],
  ['Runge-Kutta 4', [0, 0.5, 0.5, 1], 0.86, C.ok],
] as const;

/** y′ = y from (0, 1), in two steps. */
function pasosEdo(metodo: 'euler' | 'rk4'): readonly Punto[] {
  const h = 0.5;
  const puntos: Punto[] = [[0, 1]];
  for (let i = 0; i < 2; i++) {
    const [x, y] = puntos[i]!;
    const crece = metodo === 'euler' ? 1 + h : 1 + h + h ** 2 / 2 + h ** 3 / 6 + h ** 4 / 24;
    puntos.push([x + h, y * crece]);
  }
  return puntos;
}

function tiles(c: Lienzo, m: Momento): void {
  for (const [i, [nombre, muestras, f0, color]] of METODOS.entries()) {
    const [x, y] = [560 + 220 * i, 338];
    con(c, m.entra([0, f0 - 0.04, f0 + 0.02]), () => {
      vidrio(c, x, y, 206, 240, { stroke: color });
      txt(c, nombre, x + 103, y + 24, { size: 19, w: 600, color, align: 'center' });
      const n = muestras.length;
      txt(c, n === 1 ? '1 pendiente' : `${n} pendientes`, x + 103, y + 222, {
        size: 16,
        w: 500,
        color: C.mut,
        align: 'center',
      });
      const X = (t: number): number => x + 30 + 150 * t;
      const Y = (v: number): number => y + 192 - 80 * (v - 1);
      recorte(c, [x, y + 40, 206, 170], () => {
        const pts = Array.from({ length: 31 }, (_, j): Punto => [X(j / 30), Y(Math.exp(j / 30))]);
        trazo(c, pts, 1, { color: C.acento, w: 2, a: 0.7 });
      });
      punto(c, X(0), Y(1), null, { r: 5, color: C.ink });
      for (const [j, t] of muestras.entries()) {
        const pendiente = Math.exp(0.95 * t);
        const d = 32 / Math.sqrt(1 + 0.3 * pendiente ** 2);
        const [ax, ay] = [X(t), Y(pendiente)];
        const a = m.entra([0, f0 + 0.015 * j, f0 + 0.03 + 0.015 * j]);
        flecha(c, ax, ay, ax + d, ay - 0.55 * pendiente * d, { color, w: 2.5, punta: 9, a });
      }
    });
  }
}

function edo(c: Lienzo, r: Caja, campo: boolean, m: Momento): void {
  if (campo) {
    const E = plano(c, r, { x: [-0.3, 3.2], y: [-0.4, 2.4] }, 1, 1);
    for (let i = 0; i <= 10; i++) {
      for (let j = 0; j <= 7; j++) {
        const [x, y] = [0.3 * i, 0.3 * j];
        const pendiente = x - y;
        const d = 0.1 / Math.sqrt(1 + pendiente ** 2);
        const a = [E.X(x - d), E.Y(y - pendiente * d), E.X(x + d), E.Y(y + pendiente * d)] as const;
        linea(c, ...a, { color: A.ink4, w: 0.9 });
      }
    }
    curva(c, E, (x) => x - 1 + 2 * Math.exp(-x), 0, 3.2, m.entra([2, 'solución', 0.95]), { color: A.accent, w: 2 });
    return;
  }
  const E = plano(c, r, { x: [-0.05, 1.08], y: [0.9, 2.85] }, 0.5, 0.5);
  curva(c, E, Math.exp, 0, 1.08, 1, { color: A.accent, w: 2 });
  for (const [metodo, color] of [
    ['rk4', A.ok],
    ['euler', A.optRayo1],
  ] as const) {
    const pts = pasosEdo(metodo).map(([x, y]): Punto => [E.X(x), E.Y(y)]);
    trazo(c, pts, m.entra([1, metodo === 'euler' ? 0.1 : 0.4, metodo === 'euler' ? 0.35 : 0.65]), { color, w: 1.6 });
    for (const [x, y] of pts) punto(c, x, y, null, { r: 2.6, color });
  }
}

/** Prey and predators round their balance. */
function presas(c: Lienzo, r: Caja, m: Momento): void {
  const E = plano(c, r, { x: [0, 7], y: [0, 4.4] }, 1, 1);
  const camino = lotka();
  const p = m.entra([3, 0.1, 0.95]);
  trazo(
    c,
    camino.map(([x, y]): Punto => [E.X(x), E.Y(y)]),
    p,
    { color: A.accent, w: 2 },
  );
  punto(c, E.X(3), E.Y(2), null, { r: 4, color: A.copper });
  const [x, y] = camino[Math.floor((camino.length - 1) * p)]!;
  punto(c, E.X(x), E.Y(y), null, { r: 5, color: A.ok });
}

const LEGENDRE: readonly (readonly [(x: number) => number, 'ink4' | 'accent' | 'copper'])[] = [
  [(x) => 1.5 * x * x - 0.5, 'ink4'],
  [(x) => (5 * x ** 3 - 3 * x) / 2, 'accent'],
  [(x) => (35 * x ** 4 - 30 * x * x + 3) / 8, 'copper'],
];

function especiales(c: Lienzo, r: Caja, m: Momento): void {
  const E = plano(c, r, { x: [-1.15, 1.15], y: [-1.2, 1.2] }, 0.5, 0.5);
  for (const [i, [f, color]] of LEGENDRE.entries()) {
    curva(c, E, f, -1, 1, m.entra([4, 0.1 + 0.2 * i, 0.35 + 0.2 * i]), { color: A[color], w: 1.8 });
  }
}

/** What the card shows with each sentence after the first. */
function fichas(m: Momento): readonly OpcionesLab[] {
  const euler = m.u < m.en([1, 'cuatro']);
  return [
    {
      ...letreroLab('edo', 'segundo'),
      campos: [
        ['y″ = f(x, y, v)', 'y'],
        ['y(x₀)', '1'],
        ['y′(x₀)', '1'],
        ['hasta x', '1'],
        ['paso h', '0.5'],
        ['método', euler ? 'Euler' : 'Runge-Kutta 4'],
      ],
      resultados: [['y(1) ≈', euler ? '2,25' : '2,717346']],
    },
    {
      ...letreroLab('edo', 'lineal1'),
      campos: [
        ['P(x)', '1'],
        ['Q(x)', 'x'],
        ['x₀', '0'],
        ['y(x₀)', '1'],
        ['hasta x', '3'],
      ],
      resultados: [['y(3) ≈', '2,0995741']],
    },
    {
      ...letreroLab('edo', 'sistema'),
      campos: [
        ['x′ = f(t, x, y)', 'x - 0.5x*y'],
        ['y′ = g(t, x, y)', '0.25x*y - 0.75y'],
        ['x(0)', '2'],
        ['y(0)', '1'],
      ],
      resultados: [
        ['x entre', [{ t: '1,174 y 6,135' }]],
        ['y entre', [{ t: '0,9021 y 3,754' }]],
      ],
    },
    {
      ...letreroLab('especiales', 'legendre'),
      campos: [
        ['grado n', '4'],
        ['dibujar', 'los polinomios'],
      ],
      resultados: [['norma²', '0,22222222']],
    },
  ];
}

const prima: Pieza = { op: '′' };
const y = { v: 'y' };

export const cap24 = escena(24, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      con(c, m.ve([0], [1]), () => {
        formula(c, [y, prima, { op: '=' }, y], 60, 250, { tam: 54, a: m.entra([0, 0.1]) });
        txt(c, 'se conoce la pendiente,', 60, 320, { size: 25, color: C.mut, a: m.entra([0, 'pendiente']) });
        txt(c, 'y se busca la curva', 60, 356, { size: 25, color: C.mut, a: m.entra([0, 'curva']) });
        const E = ejes(c, [660, 142, 420, 170], { x: [0, 1.05], y: [0.8, 2.9] }, { sinNumeros: true, rejilla: false });
        curva(c, E, Math.exp, 0, 1, m.entra([0, 0.2, 0.5]), { w: 3 });
        cotaH(c, E.X(0), E.X(0.5), 330, m.entra([0, 'pasos']));
        tiles(c, m);
      });
      const beat = Math.max(1, [1, 2, 3, 4].findLastIndex((i) => m.u >= m.en([i])) + 1);
      con(c, m.entra([1]), () => {
        lab(c, 60, 132, 634, 456, {
          ...fichas(m)[beat - 1],
          dibujo: (cc, r) =>
            beat === 4 ? especiales(cc, r, m) : beat === 3 ? presas(cc, r, m) : edo(cc, r, beat === 2, m),
        });
      });
      const tema = (i: number, s: string, dice: string, cuando: number | string): void => {
        con(c, m.ve([i, cuando], i < 4 ? [i + 1] : undefined), () => {
          txt(c, s, 952, 310, { size: 32, w: 600, align: 'center', color: C.acentoHi, max: 500 });
          txt(c, dice, 952, 362, { size: 22, w: 500, color: C.mut, align: 'center', max: 500 });
        });
      };
      tema(1, 'dos pasos: 2,25 y 2,7173', 'la respuesta exacta es 2,7183', 0.45);
      tema(2, 'cada raya es una pendiente', 'la solución las va siguiendo', 0.1);
      tema(3, 'presas y depredadores', 'dan vueltas alrededor de (3, 2)', 0.1);
      tema(4, 'polinomios de Legendre', 'todos valen 1 en x = 1', 0.1);
      return undefined;
    },
  }),
});
