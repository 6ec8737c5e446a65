import { beforeAll, expect, test } from 'vitest';
import { cdp, userEvent } from 'vitest/browser';
import { SISTEMAS, tecladoEspanol } from '../../../../tools/muertas';
import { enfocaCampo } from '../../../kits/campo';
import { nuevo, preparaCampo } from '../../../kits/campo/campo.prueba';
import { el } from '../../../kits/dom';
import './perdidos';

const { tecleaCon, tecleaOlvidando } = tecladoEspanol(cdp);

beforeAll(preparaCampo);

test.each([
  ['2', '^', '3', '2^{31}', '2^31'],
  ['e', '^', '-', 'e^{-1}', 'e^-1'],
  ['m', '´', 'a', 'má1', 'má1'],
  ['g', '¨', 'u', 'gü1', 'gü1'],
  ['f', '´', '(', String.raw`f^{\prime}\left(1\right)`, 'f´(1'],
])('%s%s%s keeps the accent that the system forgets', async (antes, muerta, signo, latex, texto) => {
  for (const seVe of [false, true]) {
    const mf = nuevo();
    enfocaCampo(mf, antes);
    await tecleaOlvidando(muerta, signo, seVe);
    await tecleaCon('linux', '1');
    const campo = el('input', { type: 'text', value: antes });
    document.body.append(campo);
    campo.focus();
    campo.setSelectionRange(1, 1);
    await tecleaOlvidando(muerta, signo, seVe);
    await tecleaCon('linux', '1');
    expect([mf.value, campo.value]).toEqual([latex, texto]);
  }
});

test('a circumflex that was taken back, or written by itself, is no longer waited for', async () => {
  const mf = nuevo();
  enfocaCampo(mf, '2');
  await tecleaOlvidando('^', '', true);
  await userEvent.keyboard('{Backspace}3');
  expect(mf.value).toBe('23');
  await tecleaCon('linux', '^^4');
  expect(mf.value).toBe('23^4');
});

test.each(SISTEMAS)('what %s joins by itself stays as it is', async (sistema) => {
  const campo = el('input', { type: 'text' });
  document.body.replaceChildren(campo);
  campo.focus();
  await tecleaCon(sistema, 'él´x^x');
  expect(campo.value).toBe('él´x^x');
});

test('the first letter of what is no field gets its accent back', async () => {
  const hoja = el('div', { tabIndex: 0 });
  document.body.replaceChildren(hoja);
  hoja.focus();
  const teclas: string[] = [];
  hoja.addEventListener('keypress', ({ key }) => teclas.push(key));
  await tecleaOlvidando('´', 'e', false);
  await tecleaOlvidando('^', '2', false);
  expect(teclas).toEqual(['é', '2']);
});
