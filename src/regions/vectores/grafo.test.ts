/*
 * Checks what a vectors region gives the sheet and reads from it, through a real document with its
 * graph. Each test starts from a new document, places regions with `pon` and asks for expressions
 * with `vale`. Both go by height: a region is read by what stands below it.
 */
import { beforeEach, expect, test } from 'vitest';
import '../../core/evaluador';
import { Document, type RegionRecord } from '../../core/documento';
import { isMatrix } from '../../core/evaluador/valores';
import { parse } from '../../core/lenguaje/sentencia';
import { BaseRegion } from '../base';
import { especDe, responde } from './grafo';
import { sanea } from './modelo/sanea';

/** What of the region takes part in the sheet, without its screen. */
class Vectores extends BaseRegion<ReturnType<typeof sanea>> {
  static validateData = sanea;
  /**
   * The arrow reads `this.data` when the graph evaluates, so it answers with the data of that
   * moment.
   */
  override graphSpec() {
    const { graph } = this.doc;
    return especDe(this.data, graph, (ambito, ctx) => responde(this.data, { ambito, ctx, hoja: graph }));
  }
}
Document.register('vectores', Vectores as never);

let doc: Document;
beforeEach(() => {
  doc = new Document();
});

const v = (nombre: string, valor: string, resto = {}) => ({ nombre, valor, ...resto });
/**
 * `y` places the region in the reading order. The region is returned so that a test can change it
 * or look at its last result.
 */
const pon = (y: number, ...vectores: object[]) => {
  const r = doc.add({ type: 'vectores', y, vectores } as RegionRecord);
  doc.recompute();
  return r;
};
/**
 * The default `y` of 500 is below every region of these tests. The result is in SI, with up to
 * three decimals and no trailing zeros; an error comes back as its message, so that values and
 * failures are compared alike.
 */
const vale = (expr: string, y = 500): string => {
  try {
    const m = doc.graph.evalAt([y, 0], expr);
    if (!isMatrix(m)) return String((m as { si?: number }).si);
    return m.data.map((f) => (f[0] as { si: number }).si.toFixed(3).replace(/\.?0+$/, '')).join('; ');
  } catch (error) {
    return (error as Error).message;
  }
};
const errores = (r: { lastResult: unknown }): string[] =>
  (r.lastResult as { extra: { errores: { texto: string }[] } }).extra.errores.map((e) => e.texto);

test('each vector is a name of the sheet, in its unit and also by its Greek name', () => {
  // 3 km is 3000 in SI, and N 90° E points along x, so adding 5 m gives 3005; 4000.
  pon(0, v('F_1', '[3, 4] km'), v('ω', '2∠90°'), v('d_1', 'N 90° E 5 m'));
  expect([vale('F_1'), vale('omega'), vale('ω·3'), vale('F_1 + d_1')]).toEqual([
    '3000; 4000',
    '0; 2',
    '0; 6',
    '3005; 4000',
  ]);
});

test('one that cannot be read has no value, and says why; the others keep theirs', () => {
  // Four of the five fail, each for its own reason: a component without unit, the name of a unit,
  // a repeated name and the name of a function. The first F_1 keeps its value.
  const r = pon(0, v('F_1', '[3, 4] N'), v('F_2', '3, 4 N'), v('N', '1, 1'), v('F_1', '9, 9'), v('sin', '1, 1'));
  expect(vale('F_1')).toBe('3; 4');
  expect(vale('F_2')).toMatch(/«3» es un número sin unidad/);
  expect(errores(r)).toEqual([
    expect.stringMatching(/^F_2: /),
    expect.stringMatching(/es una unidad/),
    expect.stringMatching(/Hay dos vectores llamados F_1/),
    expect.stringMatching(/función de la hoja/),
  ]);
  pon(100, v('F_3', '1, 1'));
  expect(vale('F_3')).toBe('1; 1');
});

test('texts follow the names above, whatever their form; own vectors are refused', () => {
  const arriba = pon(0, v('a_1', '[1, 2]'));
  // `b_1` may use `a_1`, which is in the region above; `e_1` may not use `b_1`, its neighbour. `w`
  // only draws `a_1` and gives the sheet no name.
  pon(100, v('b_1', '2·a_1'), v('w', 'a_1', { deHoja: true }), v('e_1', '2·b_1'));
  const x = doc.add({ type: 'vectores', y: 50, vectores: [] } as RegionRecord);
  expect([vale('b_1'), vale('e_1')]).toEqual(['2; 4', expect.stringMatching(/vector de esta misma región/)]);
  doc.update(arriba.id, { vectores: sanea({ vectores: [v('a_1', '[5, 5]')] }).vectores });
  doc.recompute();
  expect(vale('b_1')).toBe('10; 10');
  expect(doc.graph.nodes.get(x.id)?.reads.size).toBe(0);
});

test('a vector times k follows k, which is no unit vector there', () => {
  const k = (valor: number): void => {
    // Order 50 puts `k` between the regions at 0 and 100, so that `b_1` finds it defined.
    doc.graph.set('k', { statement: parse(`k := ${valor}`), order: [50, 0] });
    doc.recompute();
  };
  pon(0, v('a_1', '[1, 2]'));
  k(2);
  pon(100, v('b_1', 'a_1 k'));
  expect(vale('b_1')).toBe('2; 4');
  k(5);
  expect(vale('b_1')).toBe('5; 10');
});

test('in space plane vectors have z = 0', () => {
  doc.add({
    type: 'vectores',
    y: 0,
    modo: '3d',
    vectores: [v('u_1', '[1, 2, 3]'), v('p_1', '[3, 4]')],
  } as RegionRecord);
  doc.recompute();
  expect([vale('u_1'), vale('p_1')]).toEqual(['1; 2; 3', '3; 4; 0']);
});
