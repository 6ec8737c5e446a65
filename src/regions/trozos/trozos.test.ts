import '../../core/evaluador';
import { expect, test } from 'vitest';
import { Document, type RegionRecord } from '../../core/documento';
import { isQuantity } from '../../core/evaluador/valores';
import { candidatosPaleta } from '../../kits/plano/panel/entradas';
import { lee } from '../../math/formulas/lectura-llana';
import { normaliza } from './datos';
import { dibuja } from './dibujo';
import { cuerpoDe, desarrolladaLatex, escalonesLatex, llaveLatex, sentenciaDe } from './formas';
import { tarjeta } from './tarjeta';
import type { Modo, Rama } from './tipos';

const rama = (expr: string, desde = '', hasta = ''): Rama => ({ expr, desde, hasta });
const { ramas } = normaliza({ type: 'trozos' });

test('a new one takes a name that the sheet has no use for', () => {
  const doc = new Document();
  const nace = tarjeta.cinta![0]!.nace as (d: Document) => Partial<RegionRecord>;
  const nombres = ['f(x) := x^2', 'f_1(x) := x'].map((texto, i) => {
    const { name } = nace(doc);
    doc.graph.set(`${i}`, { statement: lee(texto), order: [i, 0] });
    return name;
  });
  expect([...nombres, nace(doc).name]).toEqual(['f', 'f_1', 'f_2']);
});

test('the definition, as steps and as conditions', () => {
  expect(sentenciaDe('f', 't', ramas, 'escalones')).toBe(
    'f(t) := (t + 1)*(1 - heaviside(t - (1), 1)) + (4)*(heaviside(t - (1), 1) - heaviside(t - (5), 1)) + (t - 1)*heaviside(t - (5), 1)',
  );
  const casos: [Rama[], string][] = [
    [ramas, 'trozos(t < (1), (t + 1), t < (5), (4), (t - 1))'],
    [[rama('2', '1', '3')], 'trozos(t < (1), 0, t < (3), (2), 0)'],
    [[rama('1', '', '2'), rama('3', '4')], 'trozos(t < (2), (1), t < (4), 0, (3))'],
    // an open branch that others follow
    [[rama('1', '', '2'), rama('3', '2'), rama('0')], 'trozos(t < (2), (1), t >= (2), (3), (0))'],
    [[rama(' ')], ''],
  ];
  for (const [lista, cuerpo] of casos) expect(cuerpoDe(lista, 't', 'tramos')).toBe(cuerpo);
});

test('both ways give the sheet the same function, at the jumps too', () => {
  const doc = new Document();
  const suyas = [rama('0,5t', '', '1'), rama('4', '1', '5'), rama('t-1', '5')];
  for (const modo of ['escalones', 'tramos'] satisfies Modo[]) {
    doc.graph.set('f', { statement: lee(sentenciaDe('f', 't', suyas, modo)), order: [0, 0] });
    doc.graph.recompute();
    const f = (x: number): unknown => {
      const v = doc.graph.evalAt([900, 0], `f(${x})`);
      return isQuantity(v) && v.si;
    };
    expect([0, 1, 4.9, 5, 7].map(f), modo).toEqual([0, 4, 4, 4, 6]);
  }
});

test('the drawing runs over its Greek letter, whatever the sheet calls so', () => {
  const doc = new Document();
  doc.graph.set('a', { statement: lee('θ := 7'), order: [0, 0] });
  doc.graph.recompute();
  const lugar = { ambito: doc.graph.scopeFor([900, 0]), ctx: doc.graph.ctx, hoja: {} };
  const d = { ...normaliza({ type: 'trozos' }), variable: 'θ', ramas: [rama('2θ')] };
  const linea = dibuja(d, lugar, null).objetos.find((o) => o.tipo === 'linea');
  expect(linea).toMatchObject({ pts: expect.arrayContaining([[-5, -10]]) });
});

test('the palette of the drawing calls each branch by its formula, and all jumps by one name', () => {
  const doc = new Document();
  const lugar = { ambito: doc.graph.scopeFor([0, 0]), ctx: doc.graph.ctx, hoja: {} };
  const { objetos } = dibuja(normaliza({ type: 'trozos' }), lugar, null);
  expect(candidatosPaleta(objetos).map((e) => e.nombre)).toEqual(['t + 1', '4', 't − 1', 'saltos']);
});

test('the three forms', () => {
  expect(llaveLatex('f', 't', ramas)).toBe(
    'f(t) = \\begin{cases}t + 1 & \\text{si } t < 1 \\\\ 4 & \\text{si } 1 \\le t < 5 \\\\ t - 1 & \\text{si } t \\ge 5\\end{cases}',
  );
  expect(escalonesLatex('f', 't', ramas)).toMatch(
    / \\\\ &\\quad \+ \\left\(t - 1\\right\)\\,H\\!\\left\(t - 5\\right\)\\end/,
  );
  expect(desarrolladaLatex('f', 't', ramas)).toBe(
    '\\begin{aligned}f(t) &= \\left(t + 1\\right) - \\left(t + 1\\right)\\,H\\!\\left(t - 1\\right) + 4\\,H\\!\\left(t - 1\\right) \\\\ &\\quad - 4\\,H\\!\\left(t - 5\\right) + \\left(t - 1\\right)\\,H\\!\\left(t - 5\\right)\\end{aligned}',
  );
  expect([llaveLatex('f', 't', []), escalonesLatex('f', 't', []), desarrolladaLatex('f', 't', [rama('1')])]).toEqual([
    'f(t) = \\text{(sin tramos)}',
    '',
    '',
  ]);
  // the variable is no unit, and a limit may be negative
  expect(escalonesLatex('f', 't', [rama('2t', '-2')])).toBe('f(t) = 2\\,t\\,H\\!\\left(t + 2\\right)');
});

test('records from anywhere', () => {
  const avisos: string[] = [];
  const r = { type: 'trozos', name: '2f', variable: 't x', vista: { x0: 1, x1: 1, y0: 0, y1: 1 } };
  const limpio = normaliza({ ...r, ramas: [null, { expr: 5 }, ...Array(200).fill({ expr: '1' })] }, (t) =>
    avisos.push(t),
  );
  expect([limpio.name, limpio.variable, limpio.vista, limpio.ramas.length, limpio.ramas[0]!.expr]).toEqual([
    'f',
    't',
    null,
    200,
    '5',
  ]);
  expect(avisos).toEqual(['la función a trozos «f» tenía 201 tramos y se admiten 200']);
  expect(normaliza({ ...r, ramas: [] }).ramas).toEqual(ramas);
});
