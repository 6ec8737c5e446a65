import { expect, test } from 'vitest';
import { el } from '../../../kits/dom';
import type { Aplicacion } from '../app';
import { activeMathField } from './campos';

test('a formula that was left for another region takes nothing more from panels', () => {
  const campo = el('math-field' as 'div');
  document.body.append(el('div', { class: 'torv-region', dataset: { id: 'f' } }, campo));
  const con = (...elegidas: string[]): boolean => {
    const doc = { regions: new Map([['f', { id: 'f' }]]), selection: new Set(elegidas) };
    const app = { doc, sheet: { crosshair: null }, _lastMF: campo, _lastMFTime: Date.now() };
    return activeMathField(app as unknown as Aplicacion) !== null;
  };
  expect([con(), con('f'), con('otra'), con('f', 'otra')]).toEqual([true, true, false, true]);
});
