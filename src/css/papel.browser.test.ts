/*
 * Checks in a real browser that printing gives the page its light paper colour even under the dark
 * theme, while an element with a dark theme of its own keeps the dark one.
 */
import { afterEach, expect, test } from 'vitest';
import { cdp } from 'vitest/browser';
import './tokens.css';
import { el } from '../kits/dom';

const medio = (media: string): Promise<void> =>
  (cdp() as { send(m: string, p: object): Promise<void> }).send('Emulation.setEmulatedMedia', { media });

// Theme and media belong to the whole document, so what one test sets would otherwise reach the
// next.
afterEach(async () => {
  delete document.documentElement.dataset.theme;
  await medio('');
});

test('the printed page is light, and what is dark on it stays dark', async () => {
  const oscura = el('div', { dataset: { theme: 'dark' } });
  document.body.append(oscura);
  const papel = (donde: Element): string => getComputedStyle(donde).getPropertyValue('--paper');
  const claro = papel(document.body);
  document.documentElement.dataset.theme = 'dark';
  const oscuro = papel(document.body);
  await medio('print');
  expect(oscuro).not.toBe(claro);
  expect([papel(document.body), papel(oscura)]).toEqual([claro, oscuro]);
});
