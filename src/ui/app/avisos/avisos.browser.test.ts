import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { provoca } from '../../../../tools/fallos';
import { cierraModal, closeMenus, confirm, cubre, duracionAviso, menu, modal, modalOpen, prompt, toast } from '.';

beforeEach(() => {
  document.body.innerHTML = '<input id="fuera"><div id="torv-toasts"></div><div id="torv-modal-root" hidden></div>';
  document.getElementById('fuera')!.focus();
});
afterEach(closeMenus);

const enfocado = () => document.activeElement as HTMLElement;
/** A dialog takes the focus a moment after it is there. */
const conFoco = () => vi.waitFor(() => expect(enfocado().closest('.torv-modal')).not.toBeNull());

test('a notice stays long enough to be read', () => {
  const palabras = (n: number) => Array(n).fill('a').join(' ');
  const casos: [number, number | undefined, number][] = [
    [1, undefined, 2600],
    [10, undefined, 4000],
    [47, undefined, 15_000],
    [1, 20_000, 20_000],
    [1, 2000, 2000],
    [5, 1000, 2500],
    [1, -4, 2600],
  ];
  for (const [n, pedido, ms] of casos) expect(duracionAviso(palabras(n), pedido)).toBe(ms);
});

test('a press on a notice takes it out of the way, and one goes on typing where one was', async () => {
  const fuera = document.getElementById('fuera') as HTMLInputElement;
  fuera.focus();
  await userEvent.click(toast('Hecho', { tipo: 'ok', ms: 60_000 }));
  await userEvent.keyboard('sigue');
  expect(fuera.value).toBe('sigue');
  await expect.poll(() => document.querySelector('.torv-toast')).toBeNull();
});

test('the fifth notice pushes out the oldest; only those that matter can be closed', () => {
  for (const tipo of ['ok', 'info', 'warn', 'bad', 'ok'] as const) toast(`<b>${tipo}</b>`, { tipo });
  const pila = [...document.getElementById('torv-toasts')!.children];
  expect(pila.map((t) => [t.textContent, t.querySelector('button') !== null])).toEqual([
    ['<b>info</b>', false],
    ['<b>warn</b>', true],
    ['<b>bad</b>', true],
    ['<b>ok</b>', false],
  ]);
});

test('a dialog takes the keys, answers Enter and Escape, and gives the focus back', async () => {
  const oida = vi.fn();
  const nombre = prompt({ label: 'Nombre', value: 'viejo' });
  await conFoco();
  expect(document.getElementById('fuera')!.inert).toBe(true);
  enfocado().addEventListener('keydown', oida);
  await userEvent.keyboard('nuevo{Enter}');
  expect(await nombre).toBe('nuevo');
  expect(oida).not.toHaveBeenCalled();
  expect(enfocado().id).toBe('fuera');

  const borra = confirm('¿Borrar?', { danger: true });
  await conFoco();
  await userEvent.keyboard('{Escape}');
  expect(await borra).toBe(false);
});

test('after a question one goes on writing where one was in a text', async () => {
  const texto = document.createElement('div');
  texto.contentEditable = 'true';
  texto.textContent = 'uno tres';
  document.body.append(texto);
  texto.focus();
  getSelection()!.collapse(texto.firstChild, 4);
  const respuesta = prompt({ label: 'Dirección' });
  await conFoco();
  await userEvent.keyboard('x{Escape}');
  await respuesta;
  await userEvent.keyboard('dos ');
  expect(texto.textContent).toBe('uno dos tres');
  texto.remove();
});

test('a new dialog dismisses the one before; Tab stays inside', async () => {
  const primero = modal({ title: 'Uno' });
  const segundo = modal({ title: 'Dos', body: '<i>texto</i>' });
  expect(await primero).toBeNull();
  await conFoco();
  expect(document.querySelector('.torv-modal-b')!.textContent).toBe('<i>texto</i>');
  for (let i = 0; i < 5; i++) {
    await userEvent.keyboard('{Tab}');
    expect(enfocado().closest('.torv-modal')).not.toBeNull();
  }
  await userEvent.keyboard('{Escape}');
  expect(await segundo).toBeNull();
  expect(modalOpen()).toBe(false);
});

test('closing answers when the focus is back and a frame has been drawn without the dialog', async () => {
  void modal({ title: 'Uno' });
  await conFoco();
  let dibujado = false;
  const cerrado = cierraModal();
  requestAnimationFrame(() => {
    dibujado = true;
  });
  await cerrado;
  expect([enfocado().id, modalOpen(), dibujado]).toEqual(['fuera', false, true]);
});

test('a whole click beside the dialog dismisses it, not a press that began in a field', async () => {
  const raiz = document.getElementById('torv-modal-root')!;
  const pulsa = (desde: Element, tipo: string) => desde.dispatchEvent(new MouseEvent(tipo, { bubbles: true }));
  const respuesta = prompt({ value: 'largo' });
  pulsa(raiz.querySelector('input')!, 'pointerdown');
  pulsa(raiz, 'click');
  expect(modalOpen()).toBe(true);
  pulsa(raiz, 'pointerdown');
  // closed now, a finger's click would fall on the page
  expect(modalOpen()).toBe(true);
  pulsa(raiz, 'click');
  expect(await respuesta).toBeNull();
});

test('what covers the page holds back the rest; dialogs open over it, and the two may close in any order', async () => {
  const raiz = document.createElement('section');
  raiz.innerHTML = '<button>Dentro</button>';
  const casa = document.createElement('main');
  casa.append(document.createElement('input'), raiz);
  document.body.append(casa);
  const [fuera, vecino] = [document.getElementById('fuera')!, casa.querySelector('input')!];
  const estado = () => [fuera, vecino, casa, raiz].map((n) => n.inert);

  const descubre = cubre(raiz);
  expect([estado(), modalOpen(), modalOpen(raiz)]).toEqual([[true, true, false, false], true, false]);
  const respuesta = confirm('¿Seguro?');
  await conFoco();
  expect([estado()[2], modalOpen(raiz), enfocado().closest('.torv-modal') !== null]).toEqual([true, true, true]);
  descubre();
  descubre();
  expect([estado(), modalOpen()]).toEqual([[true, false, true, false], true]);
  await userEvent.keyboard('{Enter}');
  expect([await respuesta, estado(), modalOpen()]).toEqual([true, [false, false, false, false], false]);

  fuera.focus();
  const otra = cubre(raiz);
  raiz.querySelector('button')!.focus();
  otra();
  expect(enfocado()).toBe(fuera);
});

test('a menu stays in the window, skips what is off and opens submenus', async () => {
  const hecho = vi.fn();
  const lista = menu(
    [
      { label: 'Apagada', disabled: true, run: hecho },
      { label: 'Más', sub: [{ label: 'Dentro', run: hecho }] },
      { sep: true },
      {
        label: 'Falla',
        run: () => {
          throw new Error('no había');
        },
      },
    ],
    9999,
    -50,
  );
  lista.style.position = 'fixed';
  expect(enfocado().textContent).toBe('Más');
  await userEvent.keyboard('{ArrowUp}');
  expect(enfocado().textContent).toBe('Falla');
  await userEvent.keyboard('{ArrowDown}{ArrowRight}');
  expect(enfocado().textContent).toBe('Dentro');
  await userEvent.keyboard('{ArrowLeft}');
  expect(enfocado().textContent).toBe('Más');
  await userEvent.keyboard('{Enter}{Enter}');
  expect(hecho).toHaveBeenCalledOnce();
  expect(document.querySelector('.torv-menu')).toBeNull();
  expect(enfocado().id).toBe('fuera');

  provoca(/no había/);
  menu(
    [
      {
        label: 'Falla',
        run: () => {
          throw new Error('no había');
        },
      },
    ],
    0,
    0,
  );
  await userEvent.keyboard('{Enter}');
  expect(document.querySelector('.torv-toast')!.textContent).toBe('No se pudo completar la acción: no había');
});
