import { expect, test } from 'vitest';
import '../../../core/evaluador';
import { Graph } from '../../../core/grafo';
import { parse } from '../../../core/lenguaje/sentencia';
import * as leer from './campos';

/** What a field reads below some definitions. */
function sitio(...definiciones: string[]): leer.Sitio & { grafo: Graph } {
  const grafo = new Graph();
  definiciones.forEach((d, i) => {
    grafo.set(`d${i}`, { statement: parse(d), order: [i, 0] });
  });
  grafo.recompute();
  return { grafo, ambito: grafo.scopeFor([100, 0]), ctx: {}, hoja: grafo };
}

const S = sitio('k := 3', 'f(x) := x^2');
const campo = (texto: string, rot = 'm'): leer.Leido => ({ texto, rot });

test.each<[texto: string, rot: string, unidad: string | undefined, valor: number | null | string]>([
  ['12', 'm', undefined, 12],
  [' ', 'm', undefined, null],
  ['k + f(2)', 'm', undefined, 7],
  ['600 nm', 'λ (nm)', 'nm', 600],
  ['6 km', 'd (m)', undefined, 6000],
  ['600', 'λ (nm)', 'nm', 600],
  ['30°', 'θ (°)', undefined, 30],
  ['1000,50 €', 'capital', undefined, 1000.5],
  ['$ 250', 'capital', undefined, 250],
  ['15 %', 'p (%)', '%', 15],
  ['0,5 %', 'tolerancia (%)', undefined, 0.5],
  ['2 kg', 'λ (nm)', 'nm', '«λ (nm)»: '],
  ['2,5', 'masa', undefined, 2.5],
  ['x = 2,5', 'masa', undefined, 2.5],
  ['1,5k', 'masa', undefined, 4.5],
  ['sqrt(-1)', 'm', undefined, '«m» no da un número real.'],
  ['10^301', 'm', undefined, '«m» = 1×10³⁰¹ es demasiado grande'],
  ['-9.999*10^305', 'm', undefined, '«m» = −1×10³⁰⁶ es demasiado grande'],
  ['1e300', 'm', undefined, 1e300],
])('«%s» in the field %s', (texto, rot, unidad, valor) => {
  const lee = (): number | null => leer.numero(campo(texto, rot), S, unidad);
  if (typeof valor === 'string') expect(lee).toThrow(valor);
  else expect(lee()).toBe(valor);
});

test('lists and whole numbers', () => {
  expect(leer.lista(campo('1, 2; 3 4'), S)).toEqual([1, 2, 3, 4]);
  expect(leer.lista(campo('2,24 2,25'), S)).toEqual([2.24, 2.25]);
  expect(leer.lista(campo('k, f(2)'), S)).toEqual([3, 4]);
  expect(() => leer.lista(campo('1, oo'), S)).toThrow('«oo» = ∞ es demasiado grande');
  expect(leer.entero(campo('0.1*30'), S)).toBe(3);
  expect(() => leer.entero(campo('2.5'), S)).toThrow('«m» tiene que ser un número entero.');
});

test('a function follows the sheet, and has no value where it fails', () => {
  const s = sitio('k := 3');
  const f = leer.funcion(campo('x^2 + k'), ['x'], s);
  expect(f(2)).toBe(7);
  s.grafo.set('d0', { statement: parse('k := 5'), order: [0, 0] });
  s.grafo.recompute();
  expect(f(2)).toBe(9);
  expect(leer.funcion(campo('1/x'), ['x'], s)(0)).toBeNaN();
  expect(leer.funcion(campo('y = 20 t + v'), ['t', 'v'], s)(2, 1)).toBe(41);
  expect(leer.funcion(campo('h(x) = x² + 1'), ['x'], s)(2)).toBe(5);
  expect(leer.funcion(campo("x' = 3y"), ['x', 'y'], s)(1, 2)).toBe(6);
  for (const ecuacion of ['x = cos x', 'cos x = x', 'x² = 2']) {
    expect(() => leer.funcion(campo(ecuacion), ['x'], s)).toThrow('sin el signo «=»');
  }
  expect(() => leer.funcion(campo('g(x)'), ['x'], s)).toThrow('«g» no es una función de la hoja');
  expect(leer.funcion(campo('a x^2 + pi k'), ['x'], s, { a: 2 })(3)).toBeCloseTo(18 + 5 * Math.PI);
});

test('a function may be constant: a number, a quantity, what the sheet defines', () => {
  for (const [texto, valor] of [
    ['5 km', 5000],
    ['2pi', 2 * Math.PI],
    ['k', 3],
  ] as const) {
    expect(leer.funcion(campo(texto), ['x'], S)(1)).toBe(valor);
  }
});

test.each([
  [
    '2xy',
    ['x', 'y'],
    '«m»: no sé qué vale «xy». Ojo: «xy» se lee como UNA variable con ese nombre, no como x·y (aquí los nombres pueden tener varias letras). Escribe x*y o x·y.',
  ],
  [
    'q x + q_0',
    ['x'],
    '«m»: no sé qué vale «q», «q_0». Defínelo más arriba en la hoja con «q := …» o escribe la fórmula solo con x.',
  ],
  [
    't^2',
    ['x'],
    '«m»: no sé qué vale «t». Defínelo más arriba en la hoja con «t := …» o escribe la fórmula solo con x.',
  ],
])('«%s» says which of its names have no value', (texto, variables, error) => {
  expect(() => leer.funcion(campo(texto), variables, S)).toThrow(error);
});
