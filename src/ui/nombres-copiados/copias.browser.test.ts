import '../../core/evaluador';
import '../../math/formulas/latex';
import { expect, test, vi } from 'vitest';
import { Document } from '../../core/documento';
import type { RegionRecord } from '../../core/documento/tipos';
import { conoceValores } from '../../kits/campo';
import { el } from '../../kits/dom';
import '../../regions/circuito';
import '../../regions/code';
import '../../regions/math';
import '../../regions/text';
import '../../regions/vectores';
import { avisaNombresCopiados, separaCopias } from '.';
import { daOtrosNombres } from './renombra';

test('a copied drawing gets names of its own at once, formulas when one says so, and what belongs together stays so', () => {
  const papel = el('div', { style: { position: 'relative', width: '900px', height: '900px' } });
  document.body.replaceChildren(papel);
  const doc = new Document({ layer: papel });
  let otros = (): void => {};
  const toast = (_: string, o?: { accion?: { run(): void } }): HTMLElement => {
    otros = o!.accion!.run;
    return papel;
  };
  const app = { doc, toast };
  const hoja: RegionRecord[] = [
    { type: 'vectores', x: 0, y: 0, vectores: [{ nombre: 'w_1', valor: '[3; 4] N' }] },
    { type: 'math', x: 0, y: 500, latex: 'm:=5' },
    { type: 'math', x: 0, y: 550, latex: '|w_{1}|+m N=' },
  ];
  const pon = (dy: number): string[] => hoja.map((r) => doc.add({ ...r, y: r.y! + dy }).id);
  const dice = (): unknown[] => copias.map((id) => doc.regions.get(id)!.data).map((d) => d.latex ?? d.vectores);
  pon(0);
  const copias = pon(700);
  separaCopias(app, copias);
  expect(dice()).toEqual([[expect.objectContaining({ nombre: 'w_2' })], 'm:=5', '|w_{2}|+m N=']);
  avisaNombresCopiados(app, copias);
  otros();
  expect(dice().slice(1)).toEqual(['m_{2}:=5', '|w_{2}|+m_{2} N=']);
  doc.history.undo();
  expect(dice()[1]).toBe('m:=5');
  doc.history.undo();
  expect(dice()[2]).toBe('|w_{1}|+m N=');
});

test('the units of a copied exercise stay units: 5 m is no mass', async () => {
  const papel = el('div', { style: { position: 'relative', width: '900px', height: '900px' } });
  document.body.replaceChildren(papel);
  const doc = new Document({ layer: papel });
  conoceValores((nombre) => doc.graph.esVariable(nombre));
  const formulas = [
    String.raw`m\coloneq2\,kg`,
    String.raw`h\coloneq5\,m`,
    String.raw`d\coloneq3\,\mathrm{m}+\left(1+2\right)\,m`,
    String.raw`M\coloneq\frac{40\,g}{mol}`,
    String.raw`c\coloneq0{,}5M`,
    String.raw`E\coloneq m\cdot\frac{9{,}8\,m}{s^2}\cdot h`,
    String.raw`a\coloneq\frac{\left(m\cdot\frac{9{,}8\,m}{s^2}-3\,N\right)}{m}=\frac{m}{s^2}`,
    String.raw`L\coloneq5\,\mathrm{\mu m}+\frac{m\cdot3\,m}{2\,kg}`,
    String.raw`r\coloneq\left\lbrack3;4\right\rbrack\,m`,
    String.raw`v\coloneq\frac{\left(3+2\right)\,m}{s}`,
    String.raw`s\coloneq3`,
    String.raw`b\coloneq8\,m/s^2`,
    String.raw`N\coloneq6\,mol^{-1}`,
    // waits for its g
    String.raw`P\coloneq m\cdot g`,
    String.raw`V\coloneq12\,V`,
    String.raw`k\coloneq\frac{6\,V}{V}`,
  ];
  const pon = (dy: number): string[] =>
    formulas.map((latex, i) => doc.add({ type: 'math', x: 0, y: 50 * i + dy, latex }).id);
  pon(0);
  const copias = pon(400);
  let otros = (): void => {};
  const toast = (_: string, o?: { accion?: { run(): void } }): HTMLElement => {
    otros = o!.accion!.run;
    return papel;
  };
  await vi.waitFor(() => expect(doc.regions.get(copias.at(-1)!)!.lastResult?.value).toMatchObject({ si: 0.5 }));
  avisaNombresCopiados({ doc, toast }, copias);
  otros();
  expect(copias.map((id) => doc.regions.get(id)!.data.latex)).toEqual([
    String.raw`m_{2}\coloneq2\,\mathrm{kg}`,
    String.raw`h_{2}\coloneq5\,\mathrm{m}`,
    String.raw`d_{2}\coloneq3\,\mathrm{m}+\left(1+2\right)\,\mathrm{m}`,
    String.raw`M_{2}\coloneq\frac{40\,\mathrm{g}}{\mathrm{mol}}`,
    String.raw`c_{2}\coloneq0{,}5\,\mathrm{M}`,
    String.raw`E_{2}\coloneq m_{2}\cdot\frac{9{,}8\,\mathrm{m}}{\mathrm{s}^2}\cdot h_{2}`,
    String.raw`a_{2}\coloneq\frac{\left(m_{2}\cdot\frac{9{,}8\,\mathrm{m}}{\mathrm{s}^2}-3\,\mathrm{N}\right)}{m_{2}}=\frac{\mathrm{m}}{\mathrm{s}^2}`,
    String.raw`L_{2}\coloneq5\,\mathrm{\mu m}+\frac{m_{2}\cdot3\,\mathrm{m}}{2\,\mathrm{kg}}`,
    String.raw`r_{2}\coloneq\left\lbrack3;4\right\rbrack\,\mathrm{m}`,
    String.raw`v_{2}\coloneq\frac{\left(3+2\right)\,\mathrm{m}}{\mathrm{s}}`,
    String.raw`s_{2}\coloneq3`,
    String.raw`b_{2}\coloneq8\,\mathrm{m}/\mathrm{s}^2`,
    String.raw`N_{2}\coloneq6\,mol^{-1}`,
    String.raw`P_{2}\coloneq m_{2}\cdot g`,
    String.raw`V_{2}\coloneq12\,\mathrm{V}`,
    String.raw`k_{2}\coloneq\frac{6\,\mathrm{V}}{V_{2}}`,
  ]);
});

test('a text, a circuit and a program in Python go on with the values that were copied with them', () => {
  const papel = el('div', { style: { position: 'relative', width: '900px', height: '900px' } });
  document.body.replaceChildren(papel);
  const doc = new Document({ layer: papel });
  doc.add({ type: 'math', x: 0, y: 0, latex: 'a:=2' });
  const copias = [
    { type: 'math', latex: 'a:=5' },
    { type: 'text', html: '<p>la a vale <span class="torv-vivo" data-expr="a*2"></span></p>' },
    { type: 'circuito', piezas: [{ tipo: 'R', valor: 'a', a: [0, 0], b: [4, 0] }] },
    { type: 'code', code: 'print("a", a)' },
  ].map((r, i) => doc.add({ ...r, x: 0, y: 100 + 300 * i }).id);
  const [, texto, circuito, programa] = copias.map((id) => doc.regions.get(id)!);
  // Python would tell
  Object.assign(doc.graph.nodes.get(programa!.id)!, { reads: new Set(['a']) });
  daOtrosNombres(doc, copias, ['a']);
  expect(texto!.data.html).toMatch(/^<p>la a vale <span.* data-expr="a_2\*2"/);
  expect(circuito!.data.piezas).toEqual([expect.objectContaining({ valor: 'a_2' })]);
  expect(programa!.data.code).toBe('a = a_2\nprint("a", a)');
});

test('a copied program in Python that gives its result another name goes on running', () => {
  const doc = new Document({ layer: el('div') });
  const celdas = [0, 300].map((y) => doc.add({ type: 'code', x: 0, y, name: 'total', code: 'resultado = 2*3' }));
  daOtrosNombres(doc, [celdas[1]!.id], ['total']);
  expect(celdas[1]!.data).toMatchObject({ name: 'total_2', code: 'resultado = 2*3' });
});
