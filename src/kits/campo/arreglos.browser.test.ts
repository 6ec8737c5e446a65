import { beforeAll, beforeEach, expect, test } from 'vitest';
import { cdp, userEvent } from 'vitest/browser';
import { paraElReloj, pasan } from '../../../tools/reloj';
import { BRVMF, type Campo, cargaCampo } from '.';

let mf: Campo;

beforeAll(cargaCampo);
beforeEach(() => {
  mf = document.createElement('math-field') as Campo;
  mf.value = 'x+y';
  mf.style.cssText = 'display: block; width: 300px; height: 120px; padding: 30px; border: 0';
  document.body.replaceChildren(mf);
});

test('a press outside the formula puts the caret at the nearest end, and the next key is written there', async () => {
  const casos = [
    [150, 170, 'x+y1'],
    [200, 5, '1x+y'],
    [5, 70, '1x+y'],
    [355, 70, 'x+y1'],
  ] as const;
  for (const [x, y, valor] of casos) {
    mf.value = 'x+y';
    mf.blur();
    await userEvent.click(mf, { position: { x, y } });
    await userEvent.keyboard('1');
    expect(mf.value).toBe(valor);
  }
});

test('a field that was hidden while it had the focus takes it again', async () => {
  paraElReloj();
  mf.focus();
  document.body.hidden = true;
  // its own way to the focus takes a while
  await pasan(100);
  document.body.hidden = false;
  mf.focus();
  await userEvent.keyboard('1');
  expect(mf.value).toContain('1');
});

test('a formula that was left right after a press in it does not take the focus back', async () => {
  paraElReloj();
  const hoja = document.createElement('div');
  hoja.tabIndex = -1;
  document.body.replaceChildren(hoja);
  hoja.append(mf);
  mf.focus();
  await pasan(100);
  hoja.focus();
  await userEvent.click(mf, { position: { x: 40, y: 40 } });
  hoja.focus();
  await pasan(100);
  await userEvent.keyboard('1');
  expect([document.activeElement, mf.value]).toEqual([hoja, 'x+y']);
});

test('the key beside the left Shift writes its own sign', async () => {
  mf.focus();
  mf.position = mf.lastOffset;
  await cdp().send('Input.dispatchKeyEvent', { type: 'keyDown', key: '<', code: 'IntlBackslash', text: '<' });
  expect(mf.value).toBe('x+y<');
  const atajo = { key: '[IntlBackslash]', command: ['switchMode', 'latex'] };
  const deUnTeclado = { ...atajo, ifLayout: ['apple.german'] };
  const otro = { key: '[Escape]', command: ['switchMode', 'latex'] };
  expect(BRVMF.sinAtajoBarraIntl([atajo, deUnTeclado, otro])).toEqual([deUnTeclado, otro]);
  expect(BRVMF.sinAtajoBarraIntl()).toEqual([]);
});
