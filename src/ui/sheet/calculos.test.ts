import { expect, test } from 'vitest';
import type { Direccion } from '../../core/documento/tipos';
import type { AccionCapa, Reparto } from '../../core/servicios';
import { type Estirable, estirada } from './gestos/estira';
import { alinea } from './gestos/guias';
import { reordenaCapas } from './orden/capas';
import { posicionesReparto } from './orden/reparto';

const ITEMS = [
  { ini: 0, tam: 100 },
  { ini: 110, tam: 50 },
  { ini: 300, tam: 100 },
];

test.each<[Reparto, [number, number, boolean, number?], number[]]>([
  ['espacio', [0, 400, false], [0, 175, 300]],
  ['inicio', [0, 400, false], [0, 150, 300]],
  ['centro', [0, 400, false], [0, 175, 300]],
  ['fin', [0, 600, true], [0, 300, 500]],
  ['fijo', [20, 400, true, 10], [20, 130, 190]],
])('spread by %s', (modo, [A, B, conMarco, hueco], posiciones) => {
  expect(posicionesReparto(ITEMS, modo, A, B, conMarco, hueco)).toEqual(posiciones);
  expect(posicionesReparto([], modo, A, B, conMarco)).toEqual([]);
});

test.each<[string, AccionCapa, string | undefined]>([
  ['abCD', 'frente', undefined],
  ['aBcD', 'frente', 'acBD'],
  ['aBcD', 'fondo', 'BDac'],
  ['aBCd', 'subir', 'adBC'],
  ['aBCd', 'bajar', 'BCad'],
  ['AbC', 'bajar', 'ACb'],
  ['abc', 'frente', undefined],
])('layers %s, the capital ones %s: %s', (antes, accion, despues) => {
  const nuevo = reordenaCapas([...antes], (l) => l === l.toUpperCase(), accion);
  expect(nuevo?.join('')).toBe(despues);
});

test('guides join like edges only, the first that is near enough', () => {
  const otras = [
    { x: 100, y: 100, w: 200, h: 40 },
    { x: 104, y: 500, w: 10, h: 10 },
  ];
  expect(alinea({ x: 103, y: 300, w: 50, h: 20 }, otras)).toEqual({ x: 100, y: 300, v: 100, h: null });
  expect(alinea({ x: 245, y: 118, w: 50, h: 20 }, otras)).toEqual({ x: 250, y: 120, v: 300, h: 140 });
  expect(alinea({ x: 299, y: 300, w: 50, h: 20 }, otras)).toMatchObject({ x: 299, v: null });
});

const CAJA: Estirable = {
  x: 60,
  y: 60,
  w: 130,
  h: 50,
  alto: null,
  ejes: 'xy',
  razon: null,
  altoPara: (w) => w / 2,
  min: { w: 24, h: 24 },
};
const aDoce = (v: number): number => Math.round(v / 12) * 12;

test.each<[string, Partial<Estirable>, Direccion, [number, number], object]>([
  ['a side leaves the natural height', {}, 'e', [20, 99], { w: 156, h: null, x: 60, y: 60 }],
  ['the bottom leaves the width', {}, 's', [99, 20], { w: 130, h: 72, x: 60, y: 60 }],
  ['the opposite edge stays', {}, 'nw', [12, 500], { w: 120, h: 24, x: 70, y: 86 }],
  ['only the width', { ejes: 'x' }, 'se', [-500, 40], { w: 24, h: null, x: 60, y: 60 }],
  ['only the width of a low box', { ejes: 'x', h: 20 }, 'nw', [10, 40], { w: 120, h: null, x: 70, y: 60 }],
  ['a short one stays under the hand', { min: { w: 240, h: 24 } }, 'w', [30, 0], { w: 240, h: null, x: 60, y: 60 }],
  ['a short one goes with the hand', { min: { w: 240, h: 24 } }, 'w', [-30, 0], { w: 240, h: null, x: 30, y: 60 }],
  ['a kept ratio, by the top', { w: 100, razon: 2 }, 'n', [0, -10], { w: 120, h: 60, x: 60, y: 50 }],
])('resizing: %s', (_, parte, dir, [dx, dy], esperada) => {
  expect(estirada({ ...CAJA, ...parte }, dir, dx, dy, aDoce)).toEqual(esperada);
});
