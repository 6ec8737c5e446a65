import { escena } from '../escena';
import { curva, ejes } from '../kit/ejes';
import { box, linea, vidrio } from '../kit/formas';
import { A, C } from '../kit/paletas';
import { piezasDe } from '../kit/piezas-de';
import { con } from '../kit/pincel';
import { txt } from '../kit/texto';
import type { MapaEjes, Pieza } from '../kit/tipos';
import { lab } from '../pintores/lab';
import { letreroLab } from '../pintores/letrero-lab';
import { plano } from '../pintores/plano';
import type { Caja, Lienzo } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { formInt, type ParteInt } from './pintores/formulas';
import { planoDer } from './pintores/planos';

const f = (x: number): number => x ** 3 - 3 * x;
const sq = (x: number): number => x * x - 2;
/** Newton's way to the root of two, from 2. */
const NEWTON = [2, 1.5, 17 / 12, 577 / 408] as const;
const P5 = (x: number): number => x - x ** 3 / 6 + x ** 5 / 120;
const x2 = (x: number): number => x * x;

const TILES = [
  ['Derivada', 0.42],
  ['Integral', 0.55],
  ['Método de Newton', 0.68],
  ['Serie de Taylor', 0.84],
] as const;

function newton(c: Lienzo, E: MapaEjes, color: string, w: number, dash: readonly number[]): void {
  for (const i of [0, 1, 2] as const) {
    linea(c, E.X(NEWTON[i]), E.Y(sq(NEWTON[i])), E.X(NEWTON[i + 1]!), E.Y(0), { color, w, dash, cap: 'butt' });
  }
}

function barras(c: Lienzo, E: MapaEjes, lado: 0 | 1, fill: string, stroke: string, lw: number): void {
  for (let i = 0; i < 10; i++) {
    const alto = E.Y(0) - E.Y(x2((i + lado) / 10));
    box(c, E.X(i / 10), E.Y(0) - alto, E.X(0.1) - E.X(0), alto, { r: 0, fill, stroke, lw });
  }
}

/** Four small pictures of what the laboratory does, while they are named. */
function intro(c: Lienzo, m: Momento): void {
  for (const [i, [nombre, f0]] of TILES.entries()) {
    const [x, y] = [560 + (i % 2) * 330, 140 + Math.floor(i / 2) * 200];
    con(c, m.entra([0, f0 - 0.04, f0 + 0.04]), () => {
      const activo = m.u >= m.en([0, f0]) && m.u < m.en([0, TILES[i + 1]?.[1] ?? 0.97]);
      vidrio(c, x, y, 316, 186, { stroke: activo ? C.cobre : C.linea });
      txt(c, nombre, x + 16, y + 22, { size: 18, w: 600 });
      const r: Caja = [x + 22, y + 42, 276, 128];
      const o = { sinNumeros: true, rejilla: false };
      if (i === 0) {
        const E = ejes(c, r, { x: [-2.2, 2.5], y: [-3, 4] }, o);
        curva(c, E, f, -2.2, 2.5);
        curva(c, E, (t) => -1.125 + 3.75 * (t - 1.5), -2.2, 2.5, 1, { color: C.cobre, w: 2 });
      } else if (i === 1) {
        const E = ejes(c, r, { x: [-0.1, 1.15], y: [-0.1, 1.15] }, o);
        barras(c, E, 0, 'rgba(224,144,78,.3)', C.cobre, 1);
        curva(c, E, x2, 0, 1.15);
      } else if (i === 2) {
        const E = ejes(c, r, { x: [0.8, 2.2], y: [-1.3, 2.4] }, o);
        curva(c, E, sq, 0.8, 2.2);
        newton(c, E, C.cobre, 2, [5, 4]);
      } else {
        const E = ejes(c, r, { x: [-6.5, 6.5], y: [-2, 2] }, o);
        curva(c, E, Math.sin, -6.5, 6.5);
        curva(c, E, P5, -6.5, 6.5, 1, { color: C.cobre, w: 2 });
      }
    });
  }
}

function dibujo(c: Lienzo, r: Caja, fase: number, met: 'izq' | 'der' | 'simpson'): void {
  if (fase === 1) {
    planoDer(c, r, A, { x0: 1.5, dx: 0.5 });
    return;
  }
  if (fase === 2) {
    const E = plano(c, r, { x: [-0.15, 1.2], y: [-0.12, 1.15] }, 0.5, 0.5);
    if (met === 'simpson') curva(c, E, x2, 0, 1, 1, { color: A.copper, w: 1, relleno: 'rgba(180,97,29,.25)' });
    else barras(c, E, met === 'izq' ? 0 : 1, 'rgba(180,97,29,.22)', A.copper, 0.8);
    curva(c, E, x2, -0.15, 1.2, 1, { color: A.accent, w: 2 });
  } else if (fase === 3) {
    const E = plano(c, r, { x: [0.8, 2.2], y: [-1.3, 2.4] }, 0.5, 1);
    curva(c, E, sq, 0.8, 2.2, 1, { color: A.accent, w: 2 });
    newton(c, E, A.copper, 1.2, [4, 3]);
  } else {
    const E = plano(c, r, { x: [-6.5, 6.5], y: [-2.2, 2.2] }, 2, 1);
    curva(c, E, Math.sin, -6.5, 6.5, 1, { color: A.accent, w: 2 });
    curva(c, E, P5, -6.5, 6.5, 1, { color: A.copper, w: 1.6 });
  }
}

const v = (s: string): Pieza => ({ v: s });
const AREA: readonly ParteInt[] = [
  { int: ['0', '1'] },
  [v('x'), { sup: [{ n: 2 }] }, { t: ' d' }, v('x')],
  [{ op: '=' }, { frac: [[{ n: 1 }], [{ n: 3 }]] }],
];

export const cap22 = escena(22, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      con(c, m.ve([0], [1]), () => {
        txt(c, 'Cuatro ideas,', 60, 260, { size: 42, w: 600 });
        txt(c, 'una sola tarjeta', 60, 314, { size: 42, w: 600, color: C.acentoHi });
        intro(c, m);
      });
      const fase = Math.max(1, [1, 2, 3, 4].findLastIndex((beat) => m.u >= m.en([beat])) + 1);
      const met = m.u > m.en([2, 'en medio']) ? 'simpson' : m.u > m.en([2, 'derecha']) ? 'der' : 'izq';
      con(c, m.entra([1]), () => {
        const campos = [
          [
            ['f(x)', 'x^3 - 3x'],
            ['desde x =', '-2.3'],
            ['hasta x =', '2.8'],
            ['tangente en x =', '1.5'],
            ['secante hasta x =', '2'],
          ],
          [
            ['f(x)', 'x^2'],
            ['desde', '0'],
            ['hasta', '1'],
            ['suma', { izq: 'por la izquierda', der: 'por la derecha', simpson: 'ninguna: solo el área' }[met]],
            ['partes', '10'],
          ],
          [
            ['f(x)', 'x^2 - 2'],
            ['x₀', '2'],
            ['iteraciones', '20'],
          ],
          [
            ['función', 'sen x'],
            ['centro a', '0'],
            ['orden', '5'],
          ],
        ] as const;
        const suma = { izq: '0,285', der: '0,385', simpson: '0,3333333333' }[met];
        const resultados = [
          [
            ['de la secante', '6,25'],
            ['de la tangente', '3,75'],
          ],
          [[{ izq: 'suma por la izquierda', der: 'suma por la derecha', simpson: 'integral' }[met], suma]],
          [['raíz', '1,414213562']],
          [['polinomio de orden 5', 'x − x³/6 + x⁵/120']],
        ] as const;
        lab(c, 60, 132, 634, 456, {
          ...letreroLab('calculo', ['analisis', 'integral', 'newton', 'taylor'][fase - 1]!),
          campos: campos[fase - 1],
          resultados: resultados[fase - 1],
          dibujo: (cc, r) => dibujo(cc, r, fase, met),
        });
      });
      const tema = (beat: number, partes: readonly ParteInt[], dice: string, cuando: number | string): void => {
        con(c, m.ve([beat, cuando], beat < 4 ? [beat + 1] : undefined), () => {
          formInt(c, partes, 952, 320, { tam: 34, align: 'center', color: C.acentoHi });
          txt(c, dice, 952, 400, { size: 23, w: 500, color: C.mut, align: 'center', max: 490 });
        });
      };
      tema(1, [piezasDe('6,25 → 3,75')], 'la secante se vuelve tangente', 'secante');
      tema(2, AREA, 'el área exacta', 0.35);
      tema(3, [[{ raiz: [{ n: 2 }] }, ...piezasDe('≈ 1,4142')]], 'tres tangentes bastan', 0.4);
      tema(4, [piezasDe('x − x³/6 + x⁵/120')], 'se parece al seno, cerca de cero', 0.3);
      return undefined;
    },
  }),
});
