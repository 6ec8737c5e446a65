import { expect, test } from 'vitest';
import type { Pieza } from '../comun/tipos';
import { apilados } from './apilados';
import { textoDe } from './pieza';

const R = (id: string, x: number, y = 0, lado: 1 | -1 = 1): Pieza =>
  ({ id, tipo: 'R', a: [x, y], b: [x, y + 4], valor: '100 Ω', rotulo: `R_${id}`, lado }) as Pieza;

test.each<[string, Pieza[], string]>([
  ['side by side', [R('1', 0), R('2', 4), R('3', 8)], '1 2'],
  ['with room enough', [R('1', 0), R('2', 8)], ''],
  ['one below the other', [R('1', 0), R('2', 4, 4)], ''],
  ['labels that look at each other', [R('1', 0), R('2', 7, 0, -1)], '1 2'],
  ['labels that look away', [R('1', 0, 0, -1), R('2', 4)], ''],
])('upright parts %s: whose label takes two lines', (_, piezas, ids) => {
  expect([...apilados(piezas, (p) => textoDe(p))].join(' ')).toBe(ids);
});
