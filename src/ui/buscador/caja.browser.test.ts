import { beforeAll, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import '../../css/tokens.css';
import '../../css/componentes.css';
import './estilo.css';
import type { CintaAbierta, EntradaIndice } from '../../core/cinta';
import { el } from '../../kits/dom';
import { alPedir, registra } from '../../torv';
import { cajaDeOrdenes } from '../ribbon/buscador';
import { Caja } from './caja';

const pulsado = vi.fn();
const showTab = vi.fn();
const boton = el('button', { type: 'button', onclick: pulsado }, 'Tabla de valores');
const sitio = el('div', { class: 'torv-rbusca' });
const hoja = el('button', { type: 'button' }, 'Hoja');
let modal = false;

const tabla: EntradaIndice = {
  q: 'tabla de valores',
  rot: 'tabla de valores',
  ali: '',
  rotulo: 'Tabla de valores',
  tab: 'inicio',
  b: boton,
};
const doc = { regions: new Map(), graph: { definitions: () => [] } };
const cinta = {
  app: { doc, modalOpen: () => modal, command: vi.fn() },
  _indice: [tabla],
  tabs: new Map([['inicio', el('button', null, 'Inicio')]]),
  showTab,
} as unknown as CintaAbierta;

beforeAll(() => {
  document.body.append(hoja, boton, sitio);
  alPedir({ Buscador: async () => {} });
  cajaDeOrdenes(cinta, sitio);
});

const filas = (): string[] =>
  [...document.querySelectorAll('.torv-rfind [role=option]')].map((f) => f.querySelector('span')!.textContent!);
const abierta = (): boolean => !document.querySelector<HTMLElement>('.torv-rfind')!.hidden;

test('what is typed before the search has come is found when it does', async () => {
  hoja.focus();
  await userEvent.keyboard('{Control>}k{/Control}tabla{Enter}');
  expect(pulsado).not.toHaveBeenCalled();
  registra('Buscador', { monta: (...partes) => void new Caja(...partes) });
  expect([pulsado.mock.calls.length, document.activeElement]).toEqual([1, hoja]);
  pulsado.mockClear();
  showTab.mockClear();
});

test('Ctrl+K, a misspelt name and Enter press the button that was meant', async () => {
  hoja.focus();
  await userEvent.keyboard('{Control>}k{/Control}t');
  expect([document.activeElement?.getAttribute('type'), abierta()]).toEqual(['search', false]);
  await userEvent.keyboard('alba');
  expect(filas()).toEqual(['Tabla de valores']);
  await userEvent.keyboard('{Enter}');
  expect([pulsado.mock.calls.length, showTab.mock.calls, abierta()]).toEqual([1, [['inicio']], false]);
  expect(document.activeElement, 'what was being written goes on').toBe(hoja);
});

test('the arrows walk through the answers; Escape goes back to where one was', async () => {
  hoja.focus();
  await userEvent.keyboard('{Control>}k{/Control}guardar');
  expect(filas().slice(0, 2)).toEqual(['Guardar', 'Guardar como']);
  await userEvent.keyboard('{ArrowDown}{ArrowDown}');
  expect(document.querySelector('.torv-rfind .is-sel span')?.textContent).toBe('Guardar como');
  await userEvent.keyboard('{Escape}');
  expect([document.activeElement, abierta()]).toEqual([hoja, false]);
});

test('a dialog, a spreadsheet and a header keep the key', async () => {
  modal = true;
  await userEvent.keyboard('{Control>}k{/Control}');
  expect(document.activeElement).toBe(hoja);
  modal = false;
  const rejilla = el('div', { class: 'torv-hc-rejilla' }, el('input'));
  document.body.append(rejilla);
  rejilla.querySelector('input')!.focus();
  await userEvent.keyboard('{Control>}k{/Control}');
  expect(document.activeElement).toBe(rejilla.firstChild);
});
