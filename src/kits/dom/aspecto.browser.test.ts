import { expect, test } from 'vitest';
import { cdp } from 'vitest/browser';
import { otroTurno } from '../../../tools/fotogramas';
import { el } from '.';
import { vigilaAspecto } from './aspecto';

test('who paints by hand learns of a theme, anywhere on the page, and of paper', async () => {
  const dicho: string[] = [];
  const deja = vigilaAspecto(({ cambio, enPapel }) => void dicho.push(`${cambio} ${enPapel}`));
  const caja = el('div');
  document.body.append(caja);
  caja.dataset.theme = 'dark';
  await otroTurno();
  expect(dicho).toEqual(['tema false']);
  const medio = (media: string) =>
    (cdp() as { send(m: string, p: object): Promise<void> }).send('Emulation.setEmulatedMedia', { media });
  await medio('print');
  await expect.poll(() => dicho.at(-1)).toBe('papel true');
  await medio('');
  await expect.poll(() => dicho.at(-1)).toBe('papel false');
  deja();
  caja.dataset.theme = 'light';
  await otroTurno();
  expect(dicho).toHaveLength(3);
});
