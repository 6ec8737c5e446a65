import '../../core/evaluador';
import '../../math/formulas/latex';
import { expect, test } from 'vitest';
import { Document } from '../../core/documento';
import type { RegionRecord } from '../../core/documento/tipos';
import { el } from '../../kits/dom';
import '../../regions/math';
import '../../regions/vectores';
import { avisaNombresCopiados, separaCopias } from '.';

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
