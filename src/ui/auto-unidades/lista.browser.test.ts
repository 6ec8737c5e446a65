/*
 * Takes one unit list through its life in a real page: shown, placed, marked, pressed and closed.
 * A plain box near the bottom edge serves as the field, since the list only measures it.
 */
import { expect, test, vi } from 'vitest';
import '../../css/tokens.css';
import '../selector-unidades/estilo.css';
import { el } from '../../kits/dom';
import { candidatos } from './candidatos';
import { loQueEscribe } from './escrito';
import { Lista } from './lista';

test('the list shows what matches, previews the marked one and says what was pressed', () => {
  const elige = vi.fn();
  const lista = new Lista({ elige, cierra: vi.fn() });
  const campo = el('div', {
    style: { position: 'fixed', left: '30px', top: `${innerHeight - 40}px`, width: '90px', height: '30px' },
  });
  document.body.append(campo, lista.el);
  const escrito = loQueEscribe('3c')!;
  lista.muestra(escrito, candidatos('c'), campo);
  const filas = [...lista.el.querySelectorAll<HTMLElement>('[role=option]')];
  // The two heading elements join without a space, so `3 c` runs into the 40, the most units that
  // are offered.
  expect(lista.el.querySelector('header')?.textContent).toMatch(/^3 c40 unidades · \d constantes$/);
  expect(lista.el.querySelector('.torv-au-previa')?.textContent).toBe('3 cm = 0,03 m');
  expect(lista.el.getBoundingClientRect().bottom).toBeLessThanOrEqual(innerHeight - 40);
  lista.marca(1);
  expect([filas[0]!.className, filas[1]!.className]).toEqual(['', 'is-aqui']);
  filas[2]!.click();
  // One call, with the index as a number although the row stores it as text.
  expect(elige.mock.calls).toEqual([[2]]);
  lista.cierra();
  expect([lista.abierta, lista.el.offsetHeight]).toEqual([false, 0]);
});
