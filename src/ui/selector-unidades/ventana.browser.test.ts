import { afterEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { el } from '../../kits/dom';
import { abre, cierra } from './ventana';

const ventana = () => document.querySelector<HTMLElement>('.torv-su');
/** The window is there, and keys go to it. */
const conFoco = () => vi.waitFor(() => expect(ventana()?.contains(document.activeElement)).toBe(true));
const marcada = () => ventana()?.querySelector<HTMLElement>('button.is-aqui[role=option]')?.dataset.sym;

afterEach(() => {
  cierra();
  document.body.replaceChildren();
});

async function abierta(valor = '') {
  const onElige = vi.fn();
  const alCerrar = vi.fn();
  const ancla = el('button', null, 'unidad');
  document.body.append(ancla);
  const abreDeNuevo = () => abre({ ancla, valor, onElige, alCerrar });
  ancla.addEventListener('click', abreDeNuevo);
  ancla.click();
  await conFoco();
  return { onElige, alCerrar, ancla };
}

test('typing and Enter choose a unit by its symbol, and the focus goes back', async () => {
  const { onElige, alCerrar, ancla } = await abierta('km');
  expect(marcada()).toBe('km');
  await userEvent.keyboard('newton{Enter}');
  expect(onElige.mock.calls).toEqual([['N']]);
  expect(alCerrar).toHaveBeenCalledOnce();
  expect([ventana(), document.activeElement]).toEqual([null, ancla]);
});

test('arrows walk the grid, and no key leaves the window', async () => {
  const { onElige } = await abierta('m');
  const fuera = vi.fn();
  document.addEventListener('keydown', fuera);
  await userEvent.keyboard('{ArrowRight}');
  expect(marcada()).toBe('km');
  await userEvent.keyboard('{ArrowDown}{ArrowUp}{ArrowLeft}{ArrowLeft}');
  expect(marcada()).toBe('m');
  await userEvent.keyboard('{Escape}');
  document.removeEventListener('keydown', fuera);
  expect([ventana(), fuera.mock.calls.length, onElige.mock.calls.length]).toEqual([null, 0, 0]);
});

test('a press on the anchor closes the window and does not open it again; one elsewhere closes it too', async () => {
  const { ancla } = await abierta();
  await userEvent.click(ancla);
  expect(ventana()).toBeNull();
  ancla.click();
  await conFoco();
  expect(ventana()).not.toBeNull();
  // a slow hand, or a slow machine
  ancla.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  const reloj = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 2000);
  ancla.dispatchEvent(new PointerEvent('pointerup', { bubbles: true }));
  ancla.click();
  reloj.mockRestore();
  expect(ventana()).toBeNull();
  ancla.click();
  await conFoco();
  document.body.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  expect(ventana()).toBeNull();
});

test('without a unit', async () => {
  const { onElige } = await abierta('kg');
  const boton = [...ventana()!.querySelectorAll('button')].find((b) => b.textContent === 'Sin unidad')!;
  boton.click();
  expect(onElige.mock.calls).toEqual([['']]);
});
