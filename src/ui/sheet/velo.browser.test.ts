import { expect, onTestFinished, test } from 'vitest';
import { cdp } from 'vitest/browser';
import { banco } from './banco.prueba';

const medio = (media: string): Promise<void> =>
  (cdp() as { send(m: string, p: object): Promise<void> }).send('Emulation.setEmulatedMedia', { media });

test('the veil that Ctrl+P itself brings is not on paper, where a page would shrink to hold it', async () => {
  const { els } = banco();
  els.canvas.dispatchEvent(new KeyboardEvent('keydown', { key: 'p', ctrlKey: true, bubbles: true }));
  const velo = els.canvas.querySelector<HTMLElement>('.torv-velo')!;
  expect(velo.hidden).toBe(false);
  onTestFinished(() => medio(''));
  await medio('print');
  expect(velo.checkVisibility()).toBe(false);
});
