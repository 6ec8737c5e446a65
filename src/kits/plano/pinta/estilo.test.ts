import { expect, test } from 'vitest';
import { candidatosPaleta } from '../panel/entradas';
import type { ObjetoPlano } from '../tipos';
import { estiloDe } from './estilo';

const linea: ObjetoPlano = { tipo: 'linea', id: 'f', pts: [], color: 'red', alpha: 0, grosor: 0 };

test("the user's choice comes first, then the object's own, then the default; 0 and false are choices of opacity", () => {
  const e = estiloDe(linea, { color: 'blue', visible: false }, 'green');
  expect(e).toMatchObject({ color: 'blue', alpha: 0, grosor: 2.2, estilo: 'solid', visible: false, relleno: null });
  expect(estiloDe({ ...linea, color: undefined }, undefined, 'green').color).toBe('green');
  expect(estiloDe({ ...linea, alpha: 0.4 }, { alpha: 0 }, '').alpha).toBe(0);
});

test('what a damaged sheet holds is brought to what can be painted', () => {
  const puntos: ObjetoPlano = { tipo: 'puntos', id: 'p', pts: [], radio: 20 };
  const malo = { radio: -5, color: 7, alpha: 9, simbolo: null } as never;
  expect(estiloDe(puntos, malo, 'red')).toMatchObject({ radio: 1.5, color: 'red', alpha: 1, simbolo: 'circle' });
  // The host's own size is kept, though the palette offers none so large.
  expect(estiloDe(puntos, { radio: 20 }, 'red').radio).toBe(20);
});

test('the palette has one entry for each group, and counts unnamed ones by kind', () => {
  const objs: ObjetoPlano[] = [
    { tipo: 'linea', id: 'a', pts: [] },
    { tipo: 'area', id: 'b1', pts: [], grupo: 'h', nombre: 'Histograma' },
    { tipo: 'area', id: 'b2', pts: [], grupo: 'h' },
    { tipo: 'area', id: 'c', pts: [] },
    { tipo: 'linea', id: 'd', pts: [] },
    { tipo: 'linea', pts: [] },
    { tipo: 'texto', id: 't', x: 0, y: 0, txt: 'suelto' },
  ];
  expect(candidatosPaleta(objs).map((e) => [e.nombre, e.propio, ...e.ids])).toEqual([
    ['Curva 1', false, 'a'],
    ['Histograma', true, 'b1', 'b2'],
    ['Área 1', false, 'c'],
    ['Curva 2', false, 'd'],
  ]);
});
