/*
 * Exercises the side bar in a real browser, from the outside: panels are registered through
 * Palettes, a bar is built on a stub document and app, and the checks read the page, localStorage
 * and the bar's own state. The setup before each test leaves three panels docked and the first one
 * drawn. Each render adds a line to a shared log, so a test can tell which panel was drawn, with
 * what search, and that nothing else was. The bar is destroyed after each test, so its listeners
 * do not reach the next one.
 */
import '../../css/index.css';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { provoca } from '../../../tools/fallos';
import { paraElReloj, pasan } from '../../../tools/reloj';
import type { Documento } from '../../core/documento/tipos';
import type { ServiciosApp } from '../../core/servicios';
import { el } from '../../kits/dom';
import { Palettes } from '.';
import type { Barra } from './barra';

/** A document that only sends events. */
function documento() {
  const oyentes: Record<string, (() => void)[]> = {};
  return {
    on: (ev: string, fn: () => void) => {
      (oyentes[ev] ??= []).push(fn);
      // Unsubscribing does nothing here; each test gets its own document, so old listeners are
      // never called by a later one.
      return () => {};
    },
    emit: (ev: string) => oyentes[ev]?.forEach((fn) => void fn()),
    history: { onChange: () => {} },
  };
}

let barra: Barra;
let doc: ReturnType<typeof documento>;
/**
 * One entry per drawing, as panel id, colon and search text: 'uno:' is a drawing with an empty
 * search.
 */
const pintado: string[] = [];

/**
 * What comes in mas is spread last, so a test can replace render or add refrescar to the default
 * panel.
 */
function registra(id: string, orden: number, mas = {}): void {
  Palettes.registrar({
    id,
    orden,
    titulo: id.toUpperCase(),
    render: (host, api) => {
      pintado.push(`${id}:${api.consulta()}`);
      host.append(el('input', { 'aria-label': `campo ${id}` }));
    },
    ...mas,
  });
}

beforeEach(async () => {
  localStorage.clear();
  // The log is a constant shared by all tests, so it is emptied in place.
  pintado.length = 0;
  registra('uno', 1);
  registra('dos', 2, { buscar: true });
  registra('tres', 3);
  // The left margin leaves free page beside the bar, where the dragging test puts its drop target.
  const lado = el('aside', { class: 'torv-side', style: { height: '600px', width: '300px', marginLeft: '400px' } });
  document.body.append(lado);
  doc = documento();
  const app = { sheet: { fitPages() {}, updateCtxbar() {} }, menu: vi.fn(), toast: vi.fn() };
  barra = new Palettes({ el: lado, doc: doc as unknown as Documento, app: app as unknown as ServiciosApp }) as Barra;
  // The constructor puts off the first drawing, so a test that started sooner would find the log
  // still empty.
  await vi.waitFor(() => expect(pintado).toEqual(['uno:']));
});
afterEach(() => {
  barra.destruye();
  document.body.replaceChildren();
});

/**
 * Tabs come in page order, so those of the upper dock precede those of the lower one.
 */
const pestanas = () => [...barra.el.querySelectorAll('[role="tab"]')].map((t) => t.textContent).join(' ');

test('a panel is drawn when it is first shown, and again when its search changes', async () => {
  expect(pintado).toEqual(['uno:']);
  // The second visit to 'dos' adds no entry: a panel already drawn is shown again as it was.
  barra.mostrar('dos').mostrar('uno').mostrar('dos');
  expect(pintado).toEqual(['uno:', 'dos:']);
  // The spaces around the word are trimmed by the search box before the panel sees them.
  await userEvent.fill(barra.docks.a.campo, ' seno ');
  expect(pintado.at(-1)).toBe('dos:seno');
  await userEvent.keyboard('{Escape}');
  expect([pintado.at(-1), barra.docks.a.campo.value]).toEqual(['dos:', '']);
});

test('a burst of changes refreshes what is on show once, and keeps what is being typed', async () => {
  // The clock is stopped before the events, so the delayed refresh cannot run until the test lets
  // time pass.
  paraElReloj();
  let veces = 0;
  registra('uno', 1, {
    refrescar: (host: HTMLElement) => {
      veces++;
      host.replaceChildren(el('input', { 'aria-label': 'campo uno' }));
    },
  });
  const campo = barra.el.querySelector<HTMLInputElement>('[aria-label="campo uno"]')!;
  await userEvent.type(campo, '12');
  for (let i = 0; i < 10; i++) doc.emit('result');
  expect(veces).toBe(0);
  await pasan(1000);
  expect(veces).toBe(1);
  // The refresh has replaced the input by a new one. Reaching '123' needs the focus, the typed
  // '12' and the caret at its end all carried over.
  await userEvent.keyboard('3');
  expect((document.activeElement as HTMLInputElement).value).toBe('123');
});

test('a panel that fails says so, and is tried again', () => {
  provoca(/sin datos/);
  let falla = true;
  registra('tres', 3, {
    render: (host: HTMLElement) => {
      if (falla) throw new Error('sin datos');
      host.append('bien');
    },
  });
  barra.mostrar('tres');
  expect(barra.docks.a.cuerpo.textContent).toContain('Este panel no se pudo dibujar: sin datos');
  falla = false;
  // Leaving the panel and coming back is what makes it draw again; the exact text 'bien' also
  // proves that the message is gone.
  barra.mostrar('uno').mostrar('tres');
  expect(barra.docks.a.cuerpo.textContent).toBe('bien');
});

test('a tab is dragged out into a window, and goes back with its arrangement stored', async () => {
  const fuera = el('div', { style: { position: 'fixed', left: '60px', top: '200px', width: '20px', height: '20px' } });
  document.body.append(fuera);
  await userEvent.dragAndDrop(barra.tabs.get('dos')!, fuera);
  const ventana = document.querySelector<HTMLElement>('.torv-ventana')!;
  expect([ventana.dataset.panel, pestanas()]).toEqual(['dos', 'UNO TRES']);
  expect(JSON.parse(localStorage.getItem('torv-paneles')!).flot.dos).toMatchObject({ w: 360, h: 440 });
  // Escape docks the window when the key reaches it, hence the focus first.
  ventana.focus();
  await userEvent.keyboard('{Escape}');
  expect([document.querySelector('.torv-ventana'), pestanas()]).toEqual([null, 'UNO DOS TRES']);
  expect(barra.estado.activo.a).toBe('dos');
});

test('tabs are dropped before or after others, and the lower dock shows while it has panels', async () => {
  await userEvent.dragAndDrop(barra.tabs.get('uno')!, barra.tabs.get('tres')!, { targetPosition: { x: 30, y: 10 } });
  expect(pestanas()).toBe('DOS TRES UNO');
  barra.acopla('tres', 'b');
  // 'DOS UNO TRES' is DOS and UNO above, then TRES alone below.
  expect([pestanas(), barra.docks.b.seccion.hidden]).toEqual(['DOS UNO TRES', false]);
  barra.restablece();
  expect([pestanas(), barra.docks.b.seccion.hidden]).toEqual(['UNO DOS TRES', true]);
});

test('a folded bar draws nothing until it opens', () => {
  barra.toggleCollapsed(true);
  // Docking makes 'tres' the active panel of the upper dock, yet its drawing has to wait for the
  // bar to open.
  barra.acopla('tres', 'a');
  expect(pintado).toEqual(['uno:']);
  barra.toggleCollapsed();
  expect([pintado.at(-1), localStorage.getItem('torv-side')]).toEqual(['tres:', '1']);
});
