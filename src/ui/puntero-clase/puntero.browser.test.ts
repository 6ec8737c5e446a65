import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { trasMedir } from '../../../tools/fotogramas';
import { PunteroClase as P } from '.';

const avisos = vi.fn();
let t = 0;

beforeEach(() => {
  localStorage.clear();
  avisos.mockClear();
  document.body.innerHTML = '<input id="campo">';
  (globalThis as { TORV?: Record<string, unknown> }).TORV!.App = { toast: avisos };
  t = 1000;
  vi.spyOn(performance, 'now').mockImplementation(() => t);
});
afterEach(() => {
  P.apaga();
  vi.restoreAllMocks();
});

const lienzo = () => document.querySelector<HTMLCanvasElement>('.torv-puntero-lienzo')!;
const mueve = (tipo: string, x: number, y: number, o: PointerEventInit = {}) =>
  lienzo().dispatchEvent(
    new PointerEvent(tipo, { clientX: x, clientY: y, pointerType: 'mouse', bubbles: true, cancelable: true, ...o }),
  );
const fotograma = () => trasMedir(60);

/** Whether anything is painted at a point of the window. */
async function hay(x: number, y: number): Promise<boolean> {
  await fotograma();
  const c = lienzo();
  const ratio = c.width / Number.parseFloat(c.style.width);
  return c.getContext('2d')!.getImageData(Math.round(x * ratio), Math.round(y * ratio), 1, 1).data[3]! > 0;
}

test('a mouse leaves its trail by moving, a finger by dragging; nothing joins where the pointer came back', async () => {
  P.activa('laser');
  mueve('pointermove', 50, 50);
  mueve('pointermove', 90, 50);
  expect(await hay(70, 50)).toBe(true);
  mueve('pointerleave', 90, 50);
  mueve('pointermove', 90, 150);
  expect(await hay(90, 100)).toBe(false);
  t += 1000;
  expect(await hay(70, 50)).toBe(false);

  const dedo = { pointerType: 'touch' };
  mueve('pointermove', 200, 50, dedo);
  expect(await hay(200, 50)).toBe(false);
  mueve('pointerdown', 200, 50, dedo);
  mueve('pointermove', 240, 50, dedo);
  expect(await hay(220, 50)).toBe(true);
});

test('a stroke stays two seconds after it is lifted and is gone at three', async () => {
  P.activa('resaltador');
  mueve('pointerdown', 50, 100, { button: 2 });
  expect(await hay(50, 100)).toBe(false);
  mueve('pointerdown', 50, 100);
  t += 60_000;
  expect(await hay(50, 100)).toBe(true);
  mueve('pointerup', 50, 100);
  t += 2900;
  expect(await hay(50, 100)).toBe(true);
  t += 100;
  expect(await hay(50, 100)).toBe(false);
});

test('keys choose mode, colour and width, but not while somebody types; Escape always ends it', async () => {
  P.activa('laser');
  const estado = () => [P.modo, P.color, P.grosor];
  await userEvent.keyboard('6{Shift>}1{/Shift}{Alt>}2{/Alt}');
  expect(estado()).toEqual(['laser', 'amarillo', 'grueso']);
  await userEvent.keyboard('3g');
  expect(estado()).toEqual(['resaltador', 'rosa', 'fino']);
  document.getElementById('campo')!.focus();
  await userEvent.keyboard('l2{Escape}');
  expect([P.activo, document.querySelector('[class^=torv-puntero]')]).toEqual([false, null]);
  P.activa('resaltador');
  expect(estado()).toEqual(['resaltador', 'rosa', 'fino']);
  P.apaga();
  localStorage.setItem('torv-puntero-clase', '{"color":"malva","grosor":"toString"}');
  P.alterna('laser');
  expect(estado()).toEqual(['laser', 'amarillo', 'grueso']);
  P.alterna('laser');
  expect(P.activo).toBe(false);
});

test('who presses twice for the sheet is told once that the pointer is on', () => {
  const toques = (n: number) => {
    for (let i = 0; i < n; i++) {
      mueve('pointerdown', 9, 9);
      mueve('pointerup', 9, 9);
    }
    return avisos.mock.calls.filter(([, o]) => o.tipo === 'warn').length;
  };
  P.activa('laser');
  expect([toques(1), toques(1), toques(2)]).toEqual([0, 1, 1]);
  P.apaga();
  P.activa('laser');
  expect(toques(2)).toBe(2);
});
