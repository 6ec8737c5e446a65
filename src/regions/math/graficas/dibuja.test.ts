import '../../../core/evaluador';
import { expect, test } from 'vitest';
import { Graph } from '../../../core/grafo';
import { parse } from '../../../core/lenguaje/sentencia';
import { isUnit } from '../../../core/unidades/registro';
import { sitioLibre } from './crea-grafica';
import { dibujoDe } from './dibuja';

test('which formulas are curves, and of which letter', () => {
  const graph = new Graph();
  const lee = (t: string) => parse(t, { isUnit, isFunction: (n) => graph.isFunction(n) });
  for (const [i, t] of ['a := 2', 'v_0 := 3 m/s', 'f(x) := x^2'].entries()) {
    graph.set(`${i}`, { statement: lee(t), order: [i * 50, 0] });
  }
  graph.recompute();
  const casos: [string, string | null][] = [
    ['y = x^2 - 5x + 6', 'fx x^2 - 5x + 6 x'],
    ['y = 3x^(2) - e^(x)', 'fx 3x^2 - e^x x'],
    ['h = v_0 t', 'fx v_0*t t'],
    ['g(t) := 3t', 'fx g(t) t'],
    ['x^2 - a', 'fx x^2 - a x'],
    ['x^2 + y^2 = 25', 'implicita x^2 + y^2 = 25 x'],
    ['y = ax + 1', 'fx a*x + 1 x'],
    ['y = 3 - ax^2', 'fx 3 - a*x^2 x'],
    ['xy = 4', 'implicita x*y = 4 x'],
    ['y = mx + 1', 'fx m*x + 1 x'],
    ['x^2 - 4 < 0', 'fx x^2 - 4 x'],
    ['x^2 >= x + 2', 'fx x^2 - (x + 2) x'],
    ['x/(x - 1) > 2', 'fx x/(x - 1) - 2 x'],
    ['x > 2', null],
    ['x ∈ [1, 3]', null],
    ['r(t) := [t, 2t]', null],
    ['1 < x^2 < 4', null],
    ['v = v_i + b t', null],
    ['2 + 3', null],
    ['a x =', null],
    ['x = 3', null],
    ['5 kg', null],
    ['q(x)', null],
    ['w := 3', null],
  ];
  for (const [texto, esperado] of casos) {
    const d = dibujoDe(lee(texto), { graph });
    expect([texto, d && `${d.trazo.tipo} ${d.trazo.expr} ${d.trazo.variable}`]).toEqual([texto, esperado]);
  }
});

test('y = x² is a curve whatever x is worth elsewhere', () => {
  const graph = new Graph();
  graph.set('x', { statement: parse('x := 4'), order: [0, 0] });
  graph.recompute();
  const de = (t: string) => dibujoDe(parse(t, { isUnit }), { graph });
  expect(de('y = x^2')).toMatchObject({ trazo: { expr: 'x^2', variable: 'x' }, pedida: true });
  expect(de('b = x^2')).toBeNull();
});

test('a plot stays on the paper, and near what it draws', () => {
  const ancha = { x: 600, y: 100, w: 150, h: 40 };
  expect(sitioLibre(ancha, [], 816)).toEqual({ x: 326, y: 158, lugar: 'debajo' });
  const debajo = { x: 300, y: 200, w: 100, h: 40 };
  expect(sitioLibre(ancha, [debajo], 816)).toEqual({ x: 326, y: 158, lugar: 'debajo', lleno: true });
  // what stands beside the formula and reaches lower stays where it is
  const alta = { x: 400, y: 90, w: 100, h: 200 };
  expect(sitioLibre(ancha, [alta, debajo], 816)).toEqual({ x: 326, y: 308, lugar: 'debajo', lleno: true });
});
