import { escena } from '../escena';
import { box, circulo, linea } from '../kit/formas';
import { A } from '../kit/paletas';
import { con } from '../kit/pincel';
import { txt } from '../kit/texto';
import { lerp, vis } from '../kit/tiempo';
import type { Pieza } from '../kit/tipos';
import { centro } from '../pintores/momentos';
import { lemas } from '../pintores/rotulo';
import { COL, GR, rot } from '../pintores/vectores/comun';
import { arco, planoVec, vec } from '../pintores/vectores/plano';
import { regionVec } from '../pintores/vectores/region';
import { filaVec } from '../pintores/vectores/tabla';
import type { Caja, Lienzo, Punto, Zonas } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { ARRIBA, IZQ, lupa } from './pintores/columna';
import { ficha } from './pintores/ficha';

const E1: Punto = [-5, 4];
const km = (eje: string): Pieza[] => [{ v: eje }, { u: '(km)' }];

/** The vector of the bearing N 30° E with a length. */
const d1 = (r: number): Punto => [r * Math.cos(60 * GR), r * Math.sin(60 * GR)];

/** The four directions, as on a map. */
function rosa(c: Lienzo, [x, y]: Punto, r: number, a: number): void {
  con(c, a, () => {
    circulo(c, x, y, r, { stroke: A.lineStrong, lw: 1.5 });
    for (const [s, dx, dy] of [
      ['N', 0, -1],
      ['E', 1, 0],
      ['S', 0, 1],
      ['O', -1, 0],
    ] as const) {
      const [cerca, lejos] = [r - 6, r + 4];
      linea(c, x + cerca * dx, y + cerca * dy, x + lejos * dx, y + lejos * dy, { color: A.ink3, w: 1.5 });
      txt(c, s, x + (r + 16) * dx, y + (r + 16) * dy, { size: 15, w: 600, color: A.ink2, align: 'center' });
    }
  });
}

function plano(c: Lienzo, r: Caja, m: Momento, largo: number, zonas: Zonas): void {
  const E = planoVec(c, r, { x0: -9, x1: 21, yc: 4.6, cada: 5, rotX: km('x'), rotY: km('y') });
  const O: Punto = [E.X(0), E.Y(0)];
  vec(c, E, [0, 0], E1, COL.B);
  rot(c, 'e_1', E.X(E1[0]) - 8, E.Y(E1[1]) - 6, COL.B, { align: 'right' });
  const punta = d1(largo);
  vec(c, E, [0, 0], punta, COL.A);
  const rumbo = vis(m.u, m.k, 1, 2, 0.5);
  arco(c, O, 0, 60, 34, '60°', COL.arco, { a: rumbo, tam: 12 });
  arco(c, O, 60, 90, 56, '30°', A.copper, { a: rumbo, tam: 12 });
  rosa(c, [r[0] + r[2] - 76, r[1] + 66], 30, m.ve([1], [2]));
  const va = m.entra([2, 'tómelo', 0.74]);
  const [x, y] = [E.X(punta[0]) + 8 + 64 * va, E.Y(punta[1]) - 4 + 40 * va];
  const { caja, w } = rot(c, 'd_1', x, y, COL.A);
  const elegido = m.ve([2, 'tómelo'], [2, 0.92]);
  box(c, x - 4, y - 18, w + 8, 24, { r: 3, stroke: A.accent, lw: 1, dash: [3, 2], a: elegido });
  zonas.rotulo = caja;
  zonas.punta = [E.X(punta[0]), E.Y(punta[1]), 0, 0];
  zonas.flecha = [E.X(punta[0] * 0.6) - 4, E.Y(punta[1] * 0.6) - 4, 8, 8];
}

export const cap54 = escena(54, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      const suyas: Zonas = {};
      const escrito = m.u >= m.en([3, 0.66]);
      const largo = lerp(8, 10, m.entra([3, 0.7, 0.82]));
      const pinta = (c: Lienzo): Zonas =>
        regionVec(c, IZQ, ARRIBA, 610, {
          plano: (c, r) => plano(c, r, m, largo, suyas),
          tabla: {
            filas: [filaVec('d_1', COL.A, d1(escrito ? 10 : 8), { u: 'km' }), filaVec('e_1', COL.B, E1, { u: 'km' })],
            marca: m.u >= m.en([3, 'Cambie']) && m.u < m.en([3, 0.9]) ? [0, 'mod'] : undefined,
          },
          res: [],
          tam: 11,
        });
      const zonas = pinta(c);
      const abre = m.ve([0, 'su tarjeta'], [2]);
      const tarjeta = ficha(c, [690, ARRIBA, 530, 384], {
        ...{ nombre: 'd_1', color: COL.A, modulo: 8, rumbo: 30, unidad: 'km' },
        a: abre,
        foco: m.u < m.en([1]) ? 'texto' : 'rumbo',
      });
      const cerca = (donde: Punto, zoom: number, a: number): void =>
        lupa(c, donde, [950, 350], 180, zoom, a, () => pinta(c));
      cerca([suyas.punta![0] + 30, suyas.punta![1] + 14], 2.6, m.ve([2, 0.1], [3]));
      cerca(centro(zonas['mod-0']!), 2.6, m.entra([3, 0.1]));
      lemas(c, m, [
        ['cuatro maneras de decirlo', 'id-card'],
        ['del rumbo al ángulo', 'compass'],
        ['el nombre, donde se lea', 'up-down-left-right'],
        ['todo en una tabla', 'table'],
      ]);
      return { ...zonas, ...tarjeta, ...suyas };
    },
    focos: [
      ['texto', [0, 'de cuatro'], [0, 0.74]],
      ['comps', [0, 0.74], [0, 0.81]],
      ['polares', [0, 0.81], [0, 0.88]],
      ['rumbo', [0, 0.88], [1, 'sesenta']],
      ['polares', [1, 'sesenta'], [2]],
    ],
    raton: [
      [[0, 'doble clic'], 'flecha', true],
      [[2, 'tómelo'], 'rotulo', true, [2, 0.84]],
      [[3, 'Cambie'], 'mod-0', true],
    ],
  }),
});
