/*
 * Drives the ruler in a real browser, with pointer and keyboard, and checks margins, indents, tab
 * stops and focus. The tests share one sheet and its undo history, so they depend on their order:
 * what one leaves is there for the next. That is why steps are compared from a starting count or
 * from the end of the list, and why one test begins with a reset.
 */
import { expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { Pagina } from '../pagina';
import { arrastra, banco, fotograma } from '../sheet/banco.prueba';
import { Regla } from '.';

await page.viewport(1000, 700);
const { doc, els, dicho, pasos } = banco();
const asa = (nombre: string): HTMLElement => els.rulers.querySelector<HTMLElement>(`[aria-label^="${nombre}"]`)!;

test('a margin dragged on the ruler is one step, and its undo is heard', async () => {
  const oido: number[] = [];
  const calla = Regla.on('cambio', (e) => oido.push(e.margenes.izqPx));
  const antes = pasos().length;
  await arrastra(asa('Margen izquierdo'), -48, 0);
  // The margin goes from 96 pixels to 48, and however many movements the drag had, the history
  // gains a single step.
  expect([Pagina.margenesPx().izq, pasos().slice(antes)]).toEqual([48, ['Márgenes']]);
  expect(oido.at(-1)).toBe(48);
  doc.history.undo();
  // Gives the undo two frames to reach the listeners.
  await fotograma();
  await fotograma();
  expect(oido.at(-1)).toBe(96);
  calla();
});

test('indents by drag and by key', async () => {
  await arrastra(asa('Sangría izquierda'), 96, 0);
  expect(Regla.sangrias().izquierdaPx).toBeCloseTo(96, 0);
  asa('Sangría de primera línea').focus();
  // Shift makes the step 0.5 cm, so one press from 0 gives -0.5: the first line may start to the
  // left of the indent.
  await userEvent.keyboard('{Shift>}{ArrowLeft}{/Shift}');
  expect(doc.meta.regla).toMatchObject({ primera: -0.5 });
  expect(pasos().slice(-2)).toEqual(['Sangría', 'Sangría de primera línea']);
});

test('stops: a press on the band puts one between the margins; a press on it takes it away', async () => {
  const banda = page.elementLocator(els.rulers.querySelector('.torv-regla.is-h')!);
  const cero = (): number => els.paper.getBoundingClientRect().left + 96;
  // Four presses leave two stops: -30 falls in the left margin and 700 beyond the right one.
  for (const dx of [-30, 200, 300, 700]) await banda.click({ position: { x: cero() + dx, y: 12 } });
  expect(Regla.tabs()).toHaveLength(2);
  await fotograma();
  const primera = els.rulers.querySelector<HTMLElement>('.torv-regla-tab')!;
  await arrastra(primera, 150, 0);
  // The stop at 200 moved by 150 to 350 and now comes second, since limpia sorts the stops by
  // position.
  expect(Regla.tabs().map(Math.round)).toEqual([300, 350]);
  // Queried again because the order has changed. A move of just 2 pixels counts as a press and
  // removes the stop.
  await arrastra(els.rulers.querySelector<HTMLElement>('.torv-regla-tab')!, 2, 0);
  expect(Regla.tabs()).toHaveLength(1);
  expect(dicho.at(-1)).toBe('Tabulador eliminado.');

  // a finger that passes over the band presses and lifts elsewhere; only its tap is a click
  const toca = (tipo: string): boolean =>
    els.rulers
      .querySelector('.torv-regla.is-h')!
      .dispatchEvent(
        new PointerEvent(tipo, { pointerType: 'touch', bubbles: true, clientX: cero() + 500, clientY: 12 }),
      );
  toca('pointerdown');
  toca('pointerup');
  expect(Regla.tabs()).toHaveLength(1);
  toca('click');
  expect(Regla.tabs()).toHaveLength(2);
  // Takes back the stop of the tap, so that one is left for the reset to clear.
  doc.history.undo();

  Regla.reset();
  expect([Regla.tabs(), Regla.sangrias().izquierdaPx]).toEqual([[], 0]);
  // One undo is enough to bring the stop back, so a reset counts as a single step.
  doc.history.undo();
  expect(Regla.tabs()).toHaveLength(1);
});

test('each of the three handles at the left margin has room of its own to be gripped', async () => {
  // With the indents at 0 the three handles share the same horizontal position, which is where
  // they could cover one another.
  Regla.reset();
  await fotograma();
  await fotograma();
  const { left, top, height } = asa('Margen izquierdo').getBoundingClientRect();
  const [x, y] = [left + 6, top + height / 2];
  // Names the topmost element at an offset from the grip point, which is the one that would
  // receive a press there.
  const quien = (dx: number, dy: number): string | null | undefined =>
    document.elementFromPoint(x + dx, y + dy)?.getAttribute('aria-label');
  // The margin has the middle and the left side, the first-line indent the top and the upper
  // right, the left indent the bottom.
  expect([quien(0, 0), quien(-26, -10), quien(-26, 10)]).toEqual(Array(3).fill('Margen izquierdo'));
  expect([quien(0, -9), quien(28, -10)]).toEqual(Array(2).fill('Sangría de primera línea'));
  expect(quien(0, 9)).toBe('Sangría izquierda');
});

test('a press on the rulers leaves whoever is writing where they are', async () => {
  const campo = document.createElement('input');
  document.body.append(campo);
  const { width } = els.rulers.querySelector('.torv-regla.is-h')!.getBoundingClientRect();
  const tipo = page.elementLocator(els.rulers.querySelector('.torv-regla-tipo')!);
  const banda = page.elementLocator(els.rulers.querySelector('.torv-regla.is-h')!);
  for (const pulsa of [() => tipo.click(), () => banda.click({ position: { x: width / 2, y: 12 } })]) {
    // Focused anew before each press, so that each one is checked by itself.
    campo.focus();
    await pulsa();
    expect(document.activeElement).toBe(campo);
  }
  campo.remove();
  // A handle is the exception: it has to take the focus, or the arrow keys would not reach it.
  await page.elementLocator(asa('Margen izquierdo')).click();
  expect(document.activeElement).toBe(asa('Margen izquierdo'));
});
