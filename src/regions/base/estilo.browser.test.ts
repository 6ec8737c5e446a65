import { expect, test } from 'vitest';
import { el } from '../../kits/dom';
import { aplicaEstilo, mezclaEstilo } from './estilo';

test.each([
  [{ tam: 120 }, 'fontSize', '96px'],
  [{ tam: 5 }, 'fontSize', '8px'],
  [{ tam: 'x' as never }, 'fontSize', '18px'],
  [{ tam: 0 }, 'fontSize', ''],
  [{ borde: '#ff0000' }, 'borderWidth', '1px'],
  [{ borde: '#ff0000' }, 'padding', '8px'],
  [{ borde: '#ff0000', aire: 0 }, 'padding', '0px'],
  [{ borde: '#ff0000', bordeAncho: 20 }, 'borderWidth', '12px'],
  [{ borde: '#ff0000', bordeAncho: -3 }, 'borderWidth', ''],
  [{ borde: '#ff0000', bordeEstilo: 'wavy' as never }, 'borderStyle', 'solid'],
  [{ radio: 0 }, 'borderRadius', '0px'],
  [{ radio: '' as never }, 'borderRadius', ''],
] as const)('the style %o gives %s «%s»', (estilo, propiedad, valor) => {
  const nodo = el('div');
  aplicaEstilo(nodo, estilo);
  expect(nodo.style[propiedad]).toBe(valor);
});

test('on a background of its own a region can be read in both themes, and goes back to the theme without it', () => {
  const nodo = el('div');
  for (const [fondo, tema, tinta] of [
    ['#FEF3C7', 'light', 'rgb(20, 24, 29)'],
    ['#101820', 'dark', 'rgb(247, 249, 251)'],
    ['#d74742', 'light', 'rgb(0, 0, 0)'],
  ]) {
    aplicaEstilo(nodo, { fondo });
    expect([nodo.dataset.theme, nodo.style.color]).toEqual([tema, tinta]);
  }
  aplicaEstilo(nodo, {});
  expect([nodo.dataset.theme, nodo.style.color, nodo.style.getPropertyValue('--ink')]).toEqual([undefined, '', '']);
  expect(mezclaEstilo({ negrita: true, tam: 20 }, { negrita: false, tam: null as never })).toEqual({});
});
