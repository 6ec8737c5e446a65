import { expect, onTestFinished, test } from 'vitest';
import { cdp } from 'vitest/browser';
import { SISTEMAS, tecladoEspanol } from '../../../../tools/muertas';
import { el, tecladoDeCifras } from '../../../kits/dom';
import { TORV } from '../../../torv';
import './juntadas';

const { tecleaCon } = tecladoEspanol(cdp);

test.each(SISTEMAS)('a plain field keeps the powers of an expression as they are typed on %s', async (sistema) => {
  const [curva, titulo] = [el('input', { type: 'text' }), el('input', { type: 'text' })];
  const celda = el('input', { type: 'text', class: 'torv-hc-editor' });
  const numero = el('input', { type: 'text', inputmode: tecladoDeCifras(-5) });
  document.body.replaceChildren(
    el('div', { class: 'torv-region', dataset: { id: 'g' } }, curva, titulo, celda, numero),
  );
  const region = { enTexto: (campo: Element) => (campo === curva ? { texto: 'x' } : null) };
  TORV.App = { doc: { regions: new Map([['g', region]]) } } as never;
  onTestFinished(() => void delete TORV.App);
  const escrito = async (campo: HTMLInputElement, texto: string): Promise<string> => {
    campo.value = '';
    campo.focus();
    await tecleaCon(sistema, texto);
    return campo.value;
  };
  for (const texto of ['2^-x', '2^(x+1)+x^12', 'x^a-ángulo^0,5']) expect(await escrito(curva, texto)).toBe(texto);
  expect(await escrito(celda, '=A1^2')).toBe('=A1^2');
  expect(await escrito(numero, '-10^-3')).toBe('-10^-3');
  // where nothing is calculated, what the keyboard joins is what is meant
  const area = sistema === 'linux' ? 'Área (m²)' : 'Área (m^2)';
  expect([await escrito(titulo, 'Área (m^2)'), await escrito(celda, 'Área (m^2)')]).toEqual([area, area]);
});
