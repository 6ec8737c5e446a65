import 'katex/dist/katex.min.css';
import '../../css/index.css';
import { beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import type { BarraLateral } from '../../core/paneles';
import { monta, type Teclado } from './teclado';

const definiciones: unknown[] = [];
const oyentes = new Map<string, () => void>();
const insertLatex = vi.fn();

let teclado: Teclado;
beforeEach(() => {
  localStorage.clear();
  localStorage.setItem('torv-kbd', '1');
  insertLatex.mockClear();
  definiciones.length = 0;
  const barra = document.createElement('aside');
  barra.style.cssText = 'width: 300px; height: 700px; display: flex; flex-direction: column; justify-content: end';
  document.body.replaceChildren(barra);
  const doc = { graph: { definitions: () => definiciones }, on: (ev: string, fn: () => void) => oyentes.set(ev, fn) };
  const sheet = { on: () => {}, crosshair: null };
  const app = { doc, sheet, insertLatex, activeMathField: () => null };
  teclado = monta({ el: barra, doc, app, toggleCollapsed: () => {} } as unknown as BarraLateral);
  barra.append(teclado.el);
  teclado.mide();
});

test('a key writes, and leaves the focus where it was', async () => {
  const campo = document.createElement('input');
  document.body.append(campo);
  campo.focus();
  await userEvent.click(page.getByRole('button', { name: 'Raíz cuadrada' }));
  await userEvent.click(page.getByRole('button', { name: 'Cifra 7' }));
  expect(insertLatex.mock.calls.map(([latex, o]) => [latex, o.typed])).toEqual([
    ['\\sqrt{#0}', undefined],
    ['7', true],
  ]);
  expect(document.activeElement).toBe(campo);
});

test('the names of the sheet are keys, and follow it', async () => {
  await userEvent.click(page.getByRole('tab', { name: 'Variables de la hoja' }));
  await expect.element(page.getByText('Todavía no hay nada definido en la hoja.')).toBeVisible();
  const def = (id: string, error: string | null) => ({ name: 'v_0', id, value: undefined, order: [0, 0], error });
  definiciones.push(def('a', 'x'), def('b', null));
  oyentes.get('result')!();
  await expect.element(page.getByRole('button', { name: /^Variable v_0 = ⚠/ })).toBeVisible();
  await userEvent.click(page.getByRole('button', { name: /^Variable v_0/ }));
  expect(insertLatex).toHaveBeenCalledWith('v_{0} ', expect.anything());
});

test('no face overflows its key on any tab', async () => {
  for (const tab of page.getByRole('tab').elements()) {
    await userEvent.click(tab);
    const fuera = [...teclado.el.querySelectorAll<HTMLElement>('.torv-kbd-fila .torv-kbd-cara')]
      .filter((cara) => cara.getBoundingClientRect().width > cara.parentElement!.clientWidth + 1)
      .map((cara) => cara.parentElement!.ariaLabel);
    expect(fuera, tab.ariaLabel!).toEqual([]);
  }
});

test('it floats, goes back to its place, and remembers being folded', async () => {
  await userEvent.click(page.getByRole('button', { name: 'Hacer flotante el teclado' }));
  expect(teclado.el.parentElement).toBe(document.body);
  expect(teclado.el.getBoundingClientRect().width).toBe(Math.min(420, innerWidth - 16));
  await userEvent.click(page.getByRole('button', { name: 'Hacer flotante el teclado' }));
  expect([teclado.el.parentElement!.tagName, teclado.el.getAttribute('style') || '']).toEqual(['ASIDE', '']);
  await userEvent.click(page.getByRole('button', { name: 'Plegar o desplegar el teclado' }));
  expect(localStorage.getItem('torv-kbd')).toBe('0');
  await expect.element(page.getByRole('button', { name: 'Cifra 7' })).not.toBeInTheDocument();
});
