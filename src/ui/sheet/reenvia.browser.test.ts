import { expect, onTestFinished, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { el } from '../../kits/dom';
import { reenvia } from './reenvia';

test('a press on the cover puts the caret where one pressed', async () => {
  const texto = el('input', { value: 'mmmmmmmm', style: { position: 'fixed', left: '0', top: '0', width: '300px' } });
  const numero = el('input', { type: 'number', value: '12', style: { position: 'fixed', left: '0', top: '60px' } });
  const tapa = el('div', { style: { position: 'fixed', inset: '0' } });
  const casa = el('div', null, texto, numero, tapa);
  document.body.append(casa);
  onTestFinished(() => casa.remove());
  reenvia(tapa, casa, () => (tapa.hidden = true));
  await userEvent.click(tapa, { position: { x: 150, y: 10 } });
  expect([document.activeElement, texto.selectionStart]).toEqual([texto, 8]);
  tapa.hidden = false;
  await userEvent.click(tapa, { position: { x: 3, y: 10 } });
  expect(texto.selectionStart).toBe(0);
  tapa.hidden = false;
  await userEvent.click(tapa, { position: { x: 10, y: 70 } });
  expect(document.activeElement).toBe(numero);
});
