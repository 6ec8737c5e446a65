import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { el } from '../../../kits/dom';
import type { Aplicacion } from '../app';
import { enlazaCopia } from './clip';

test('a selection left in a field is dropped before the sheet pastes, and one that is in use stays', async () => {
  enlazaCopia({ modalOpen: () => true } as unknown as Aplicacion);
  const texto = el('div', { contenteditable: 'true' }, 'uno dos');
  const hoja = el('div', { tabindex: 0 });
  document.body.append(texto, hoja);
  texto.focus();
  getSelection()!.selectAllChildren(texto);
  await userEvent.keyboard('{Control>}c{/Control}');
  expect(getSelection()!.toString()).toBe('uno dos');
  hoja.focus();
  getSelection()!.selectAllChildren(texto);
  await userEvent.keyboard('{Control>}v{/Control}');
  expect(getSelection()!.rangeCount).toBe(0);
});
