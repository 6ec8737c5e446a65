import { escena } from '../escena';
import { lerp } from '../kit/tiempo';
import { filas } from '../pintores/filas';
import { lemas } from '../pintores/rotulo';
import { COL, rot } from '../pintores/vectores/comun';
import { type Mapa, planoVec, vec } from '../pintores/vectores/plano';
import { regionVec } from '../pintores/vectores/region';
import { filaVec } from '../pintores/vectores/tabla';
import type { Caja, Lienzo, Punto } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { ARRIBA, asa, hoja, IZQ } from './pintores/columna';

const O: Punto = [0, 0];
const [COLA, FIN]: [Punto, Punto] = [
  [9, 1],
  [13, 4],
];
const A1: Punto = [5, -1];
const W1: Punto = [6, 5];
const [V2, W] = [COL.paleta[3], COL.paleta[4]];

/** The moments that drawing, table and sheet share. */
const cuando = (m: Momento) => ({
  v1: m.entra([0, 'aparece', 0.86]),
  a1: m.entra([3, 'también', 0.74]),
  v2: m.entra([4, 'desde', 0.92]),
  w1: m.entra([5, 0.82, 0.9]),
  // the grid holds whole numbers
  x: lerp(3, 1, m.entra([2, 0.18, 0.52])),
});

type Estado = ReturnType<typeof cuando>;

const alLado = (E: Mapa, [x, y]: Punto, dx: number, dy: number): Punto => [E.X(x) + dx, E.Y(y) + dy];

function plano(c: Lienzo, r: Caja, m: Momento, e: Estado): Mapa {
  const E = planoVec(c, r, { x0: -3, x1: 22.6, yc: 1.5 });
  const v1: Punto = [Math.round(e.x), 4];
  vec(c, E, O, v1, COL.A, { p: e.v1 });
  rot(c, 'v_1', ...alLado(E, v1, 6, -6), COL.A, { a: (e.v1 - 0.8) / 0.2 });
  asa(c, [E.X(v1[0]), E.Y(4)], Math.min(m.entra([2, 0.08, 0.14]), 1 - m.entra([2, 0.6, 0.68])), COL.A);
  vec(c, E, O, A1, COL.B, { p: e.a1 });
  rot(c, 'A_1', ...alLado(E, A1, 9, 4), COL.B, { a: (e.a1 - 0.7) / 0.3 });
  vec(c, E, COLA, FIN, V2, { p: e.v2 });
  if (e.v2 > 0.98) rot(c, 'v_2', ...alLado(E, FIN, 6, -6), V2);
  vec(c, E, O, W1, W, { p: e.w1 });
  rot(c, 'w_1', ...alLado(E, W1, 8, 12), W, { a: (e.w1 - 0.7) / 0.3 });
  return E;
}

const cifras = (x: number): string => String(Number(x.toPrecision(6)));

/** What is being typed in the row for a new vector. */
function nueva(m: Momento) {
  const pasos = [
    ['nombre', 'w_1', 'nombre'],
    ['x', '6', 'componentes'],
    ['y', '5', 0.64],
  ] as const;
  if (m.u < m.en([5, 'nombre']) || m.u > m.en([5, 0.82])) return undefined;
  const hechos = pasos.filter(([, , en]) => m.u >= m.en([5, en]));
  return { ...Object.fromEntries(hechos.map(([id, s]) => [id, s])), foco: hechos.at(-1)![0] };
}

export const cap53 = escena(53, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      const e = cuando(m);
      const x = Math.round(e.x);
      let E: Mapa | undefined;
      const zonas = regionVec(c, IZQ, ARRIBA, 716, {
        alturaPlano: 213,
        tam: 13,
        on: { dibujar: m.u >= m.en([4, 'Dibujar']) && m.u < m.en([5]) },
        plano: (c, r) => {
          E = plano(c, r, m, e);
        },
        tabla: {
          filas: [
            ...(e.v1 > 0 ? [filaVec('v_1', COL.A, [x, 4])] : []),
            ...(e.a1 > 0 ? [filaVec('A_1', COL.B, A1, { deHoja: true })] : []),
            ...(e.v2 > 0.98 ? [filaVec('v_2', V2, [4, 3])] : []),
            ...(e.w1 > 0 ? [filaVec('w_1', W, W1)] : []),
          ],
          nueva: nueva(m),
        },
      });
      const en = (x: number, y: number): Caja => [E!.X(x) - 5, E!.Y(y) - 5, 10, 10];
      hoja(c, [800, 176, 420, 250], 'En la hoja, al lado', m.entra([0, 0.1]));
      const grande = { tam: 26 };
      lemas(c, m, [
        ['un vector es una variable', 'arrow-trend-up'],
        ['su módulo, entre barras', 'ruler'],
        ['mueva la punta', 'hand-pointer'],
        ['un vector de la hoja', 'link'],
        ['de la cola a la punta', 'pen'],
        ['o escrito en la tabla', 'table'],
      ]);
      return {
        ...zonas,
        punta: en(e.x, 4),
        trazo: en(lerp(COLA[0], FIN[0], e.v2), lerp(COLA[1], FIN[1], e.v2)),
        ...filas(c, m, 830, 226, 76, [
          ['modulo', { expr: '|v_1|', res: cifras(Math.hypot(x, 4)) }, [1, 'nombre'], [1, 'sale'], grande],
          ['defA', { def: 'A_1', val: '[5; −1]' }, [3, 0.02], undefined, grande],
          [
            'suma',
            { expr: '|v_1 + A_1|', res: cifras(Math.hypot(x + A1[0], 4 + A1[1])) },
            [3, 'se suma'],
            [4, 0.1],
            grande,
          ],
        ]),
      };
    },
    focos: [
      ['modulo.res', [1, 'sale'], [3]],
      ['fila-0', [0, 0.86], [1]],
      ['fila-1', [3, 'también'], [4]],
    ],
    raton: [
      [[0, 'Pulse'], 'vector', true],
      [[2, 0.1], 'punta', true, [2, 0.62]],
      [[3, 'Pulse'], 'deHoja', true],
      [[4, 'Dibujar'], 'dibujar', true],
      [[4, 'desde'], 'trazo', true, [4, 0.96]],
      [[5, 'nombre'], 'nueva-nombre', true],
      [[5, 0.8], 'nueva-boton', true],
    ],
  }),
});
