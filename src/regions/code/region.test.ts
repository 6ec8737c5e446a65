/*
 * Puts Python cells on small sheets and checks what goes in and what comes out: the values a
 * program receives, the value it publishes, the name it gets and the reading of saved outputs.
 * `hoja` stacks formulas 50 apart and `celda` adds a cell at height 220, so the order on the sheet
 * decides what a program sees. No Python runs here; where a result is needed, it is given as saved
 * `outputs`. The bare imports are needed for what they register when loaded.
 */
import '../../core/evaluador';
import { expect, test } from 'vitest';
import { Document } from '../../core/documento';
import { Bool, Texto } from '../../core/evaluador/valores';
import { parse } from '../../core/lenguaje/sentencia';
import { scalar } from '../../core/unidades/magnitud';
import { isUnit } from '../../core/unidades/registro';
import type { DatoPy } from '../../math/algebra/sympy/celdas/tipos';
import '../../math/algebra/sympy';
import { porqueFalta } from './entradas';
import './index';
import type { CodeRegion } from './region';
import { leeSalidas } from './salida';

/** A sheet with formulas one below the other. */
function hoja(...formulas: string[]): Document {
  const doc = new Document();
  const { graph } = doc;
  // Asks the graph anew for each formula, so a function defined by an earlier one is known when a
  // later one is parsed.
  const isFunction = (n: string): boolean => graph.isFunction(n);
  for (const [i, f] of formulas.entries()) {
    // Formulas stand at heights 0, 50, 100 and so on. For a cell at 220 the first five are above
    // and the sixth, at 250, is below.
    graph.set(`f${i}`, { statement: parse(f, { isFunction, isUnit }), order: [i * 50, 0] });
  }
  return doc;
}

/**
 * `datos` is spread last, so a test may move the cell with its own `y`. The recalculation makes
 * `lastResult` ready to read.
 */
const celda = (doc: Document, datos: object = {}): CodeRegion => {
  const r = doc.add({ type: 'code', x: 0, y: 220, ...datos }) as CodeRegion;
  doc.recompute();
  return r;
};

test('the program receives what is defined above it, in SI units', () => {
  const doc = hoja('v := 72 km/h', 'M := [1, 2; 3, 4] cm', 'alpha := 0.5', 'v_0 := 1/0', 'f(x) := x^2', 'k := 9');
  doc.graph.set('sí', { evalFn: () => ({ value: new Bool(true) }), writes: 'tamaño', order: [200, 200] });
  doc.graph.set('e', { evalFn: () => ({ value: new Texto('hola') }), writes: 'E', order: [200, 400] });
  // 72 km/h arrives as 20 and centimetres as hundredths of a metre. `v_0` failed, `f` is a
  // function and `k` stands at 250, below the cell, so none of them is among the values.
  expect(celda(doc).variables()).toEqual({
    vars: {
      v: 20,
      M: [
        [0.01, 0.02],
        [0.03, 0.04],
      ],
      alpha: 0.5,
      tamaño: true,
      E: 'hola',
    },
    unidades: { v: 'm/s', M: 'm', alpha: '' },
    preludio: '',
    funciones: [],
  });
});

test('a program learns why it misses a name that the sheet has', () => {
  const r = celda(hoja('f(x) := x^2', 'z := 3 + 4i', 'n := 500 nm'));
  // Only the part of each message before the verb is compared. `q` is not on the sheet, so there
  // is nothing to explain.
  expect(['f', 'z', 'q'].map((n) => porqueFalta(r, n)?.split(/ no llegan| solo llegan/)[0])).toEqual([
    'las funciones de la hoja',
    'de la hoja',
    undefined,
  ]);
  expect(r.variables().vars).toEqual({ n: 5e-7 });
});

test('of two definitions the nearest above counts, and a failed one hides the others as in a formula', () => {
  // The second `a`, at 50, wins over the first, and the one at 250 is too low to count. The failed
  // `b` at 150 hides the good one at 100.
  expect(celda(hoja('a := 1', 'a := 2', 'b := 1', 'b := 1/0', 'c := 3', 'a := 7')).variables().vars).toEqual({
    a: 2,
    c: 3,
  });
});

test('what an equation has found since counts in a program that reads it; of several answers none', () => {
  // The equations are nodes `f3` and `f4`, at 150 and 200, both above the cells at 300.
  const doc = hoja('x := 1', 'a := 7', 'b := 7', '2*x = 10', 'a^2 = 9');
  doc.graph.halla('f3', { nombres: ['x'], soluciones: [{ x: scalar(5) }] });
  doc.graph.halla('f4', { nombres: ['a'], soluciones: [{ a: scalar(-3) }, { a: scalar(3) }] });
  const r = celda(doc, { y: 300, code: 'print(x, a)' });
  expect(r.variables().vars).toEqual({ x: 5, b: 7 });
  expect(r.lastResult?.varias).toHaveLength(2);
  // This program does not read `a`, so its two answers do not matter and the defined 7 stays.
  const otra = celda(doc, { y: 300, code: 'print(x, b)' });
  expect([otra.variables().vars, otra.lastResult?.varias]).toEqual([{ x: 5, a: 7, b: 7 }, undefined]);
});

test('what the program leaves in «resultado» is a value of the sheet', () => {
  // Null as the expected text means that the cell shows no value and gives an error instead.
  const casos: [resultado: DatoPy, valor: string | null][] = [
    [2.5, '2.5'],
    [false, 'falso'],
    [[1, 2, 3], '[1; 2; 3]'],
    [
      [
        [1, 2],
        [3, 4],
      ],
      '[1, 2; 3, 4]',
    ],
    [[[1, 2], [3]], null],
    [[1, [2]], null],
    [[], null],
    ['hola', null],
    [{ a: 1 }, null],
    [null, null],
  ];
  for (const [resultado, valor] of casos) {
    const doc = new Document();
    const r = celda(doc, { code: 'resultado = 1', name: 'R', outputs: { resultado } });
    expect(r.lastResult?.display?.texto ?? null, JSON.stringify(resultado)).toBe(valor);
    expect(Boolean(r.lastResult?.error)).toBe(valor === null);
  }
  // `resultados` is a longer word than `resultado`, so the saved 5 is not published and its
  // absence is no error.
  const callada = celda(new Document(), { code: 'resultados = 1', name: 'R', outputs: { resultado: 5 } });
  expect(callada.lastResult).toMatchObject({ writes: null, error: null });
});

test('a cell publishes under a name that formulas can write, and a copy under another', () => {
  const doc = hoja('py_1 := 3');
  const a = celda(doc);
  expect(a.name).toBe('py_2');
  // The copy brings the name `py_2`, which its original holds, and so gets the next free one.
  expect(celda(doc, { ...a.serialize(), id: undefined }).name).toBe('py_3');
  expect(celda(doc, { name: 'area' }).name).toBe('area');
  expect(celda(doc, { name: 'mi área' }).name).toBe('py_4');
});

test('the outputs of an opened sheet are read field by field', () => {
  const png = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAA=';
  // The cut picture has 30 characters and the pattern asks for at least 32; the other false ones
  // fail on their beginning, a foreign character or their type.
  const ajenas = {
    stdout: ['no'],
    repr: 5,
    resultado: { a: [1, () => 1, Number.NaN] },
    error: { tipo: 'X', msg: '<b>', linea: '3); alert(1', traza: null },
    figuras: [png, 'data:text/html,x', 'javascript:1', `${png}" onerror="x`, png.slice(0, 30), 7],
  };
  expect(leeSalidas(ajenas)).toEqual({
    stdout: '',
    repr: null,
    resultado: { a: [1, null, null] },
    error: { tipo: 'X', msg: '<b>', linea: null, traza: '' },
    figuras: [png],
    fecha: '',
  });
  expect(['', null, [], 3].map(leeSalidas)).toEqual([null, null, null, null]);
});
