import { beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { paraElReloj, pasan } from '../../../tools/reloj';
import type { OpcionMenu, Region } from '../../core/documento/tipos';
import { plano } from '../../kits/plano';
import type { BaseRegion } from '../../regions/base';
import '../../regions/circuito';
import { TORV } from '../../torv';
import { arrastra, banco, fotograma } from './banco.prueba';
import { updateCtxbar } from './orden/ctxbar';

await page.viewport(1000, 700);
const { doc, hoja, els, app, pon, pasos, dicho, menus } = banco();
let [a, b, c]: [Region, Region, Region] = [] as never;
const clics = (r: Region): number => (r as unknown as { clics: number[][] }).clics.length;
const sitios = () => [a, b, c].map((r) => [r.x, r.y]);
const asa = (r: Region, dir: string): Element => r.el!.querySelector(`:scope > .torv-handle.is-${dir}`)!;
/** A point of the paper in the window. */
const en = (x: number, y: number) => {
  const papel = els.paper.getBoundingClientRect();
  return { clientX: papel.left + x * hoja.zoom, clientY: papel.top + y * hoja.zoom };
};

/** A finger, or the sheet, has rested long enough. */
const reposa = (): Promise<void> => pasan(500);

beforeEach(() => {
  doc.load(null);
  hoja.zoomA('100');
  [a, b, c] = [pon({ x: 60, y: 60 }), pon({ x: 300, y: 200 }), pon({ x: 500, y: 350, boton: true })];
  doc.history.clear();
});

test('what is selected moves together, the locked stay; one step to undo', async () => {
  doc.setLocked(c.id, true);
  doc.select([a.id, b.id, c.id]);
  await arrastra(a.el!, 48, 96);
  const movidas = [
    [108, 156],
    [348, 296],
    [500, 350],
  ];
  expect([sitios(), pasos()]).toEqual([movidas, ['Bloquear', 'Mover']]);
  doc.history.undo();
  expect(sitios()[0]).toEqual([60, 60]);
});

test('when the choice leaves the region that has the focus, the sheet takes it', async () => {
  const boton = c.el!.querySelector('button')!;
  const foco = async (elige: () => void) => {
    boton.focus();
    doc.select([c.id]);
    elige();
    await fotograma();
    return document.activeElement;
  };
  expect(await foco(() => hoja.duplicate([c.id]))).toBe(doc.selected()[0]!.el);
  expect(await foco(() => doc.select([a.id, b.id]))).toBe(els.canvas);
  expect(await foco(() => doc.select([a.id], true))).toBe(boton);
  doc.remove(b.id);
  expect(await foco(() => void doc.history.undo())).toBe(doc.regions.get(b.id)!.el);
});

test.each([
  ['moved', () => b.el!],
  ['stretched', () => asa(b, 's')],
])('what makes room below itself while another region is being %s is taken back whole', async (_, coge) => {
  doc.resize(a.id, 600, 80);
  doc.select([b.id]);
  doc.history.clear();
  const antes = sitios();
  const crece = (): void => {
    doc.resize(a.id, 600, 300);
    doc.apartaDebajo(a);
  };
  await arrastra(coge(), 0, 48, { antes: crece });
  expect(c.y).toBeGreaterThan(antes[2]![1]!);
  while (doc.history.undo());
  expect(sitios()).toEqual(antes);
});

test('the sheet keeps still below what a hand carries: who has grown makes room afterwards, and it goes back with that step', async () => {
  const alta = pon({ x: 60, y: 130, h: null }) as BaseRegion;
  const abajo = pon({ x: 60, y: 300 });
  alta.vigilaCrecimiento();
  await fotograma();
  doc.select([b.id]);
  await arrastra(b.el!, 48, 96, {
    antes: async () => {
      alta.body!.style.height = '200px';
      for (let i = 0; i < 4; i++) await fotograma();
      expect(abajo.y).toBe(300);
    },
  });
  await expect.poll(() => abajo.y).toBeGreaterThan(300);
  doc.history.undo();
  expect([abajo.y, b.x]).toEqual([300, 300]);
});

test('a right press in a field chooses its region, and opens no menu but the browser’s', async () => {
  const campo = document.createElement('input');
  c.el!.append(campo);
  // regions keep the presses of their fields to themselves
  campo.addEventListener('pointerdown', (ev) => ev.stopPropagation());
  doc.select([a.id]);
  await userEvent.click(campo, { button: 'right' });
  await fotograma();
  expect([[...doc.selection], document.activeElement, menus.length]).toEqual([[c.id], campo, 0]);
});

test('the sheet takes the focus of a field that goes away, with its region or with the whole sheet', async () => {
  for (const quita of [() => doc.remove(c.id), () => doc.load(null)]) {
    c = pon({ x: 500, y: 350, boton: true });
    c.el!.querySelector('button')!.focus();
    quita();
    await fotograma();
    expect(document.activeElement).toBe(els.canvas);
  }
});

test('what lies out of sight follows when the drag ends', async () => {
  const lejos = pon({ x: 60, y: 3000 });
  doc.history.clear();
  doc.select([a.id, lejos.id]);
  await arrastra(a.el!, 48, 96, { antes: () => expect([a.y, lejos.y]).toEqual([156, 3000]) });
  expect([a.y, lejos.x, lejos.y, pasos()]).toEqual([156, 108, 3096, ['Mover']]);
  doc.history.undo();
  expect(lejos.y).toBe(3000);
});

test('a region is pulled to the edge of another, and Escape takes the drag back', async () => {
  let guias = 0;
  await arrastra(a.el!, 237, 300, { altKey: true, antes: () => (guias = els.guides.childElementCount) });
  expect([a.x, guias, els.guides.childElementCount]).toEqual([300, 1, 0]);
  const antes = pasos().length;
  await arrastra(a.el!, 50, 50, {
    antes: () => window.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true })),
  });
  expect([a.x, pasos().length, doc.selection.size]).toEqual([300, antes, 1]);
});

test('undo in the middle of a drag puts the region back, then takes back the step before', async () => {
  doc.move(a.id, 96, 200);
  await arrastra(a.el!, 48, 96, { antes: () => void doc.history.undo() });
  expect([a.x, a.y, doc.history.rehacer.length]).toEqual([60, 60, 1]);
});

test('a press that is no drag belongs to the region, but not with Shift', async () => {
  await arrastra(a.el!, 2, 1);
  expect([clics(a), pasos(), [...doc.selection]]).toEqual([1, [], [a.id]]);
  await arrastra(b.el!, 0, 0, { shiftKey: true });
  expect([clics(b), doc.selection.size]).toEqual([0, 2]);
  await arrastra(b.el!, 0, 0, { shiftKey: true });
  expect([...doc.selection]).toEqual([a.id]);
});

test('with Shift a field is chosen with its region: the next key is for all that have a frame', async () => {
  const campo = document.createElement('input');
  c.el!.append(campo);
  const pulsa = async (...modifiers: 'Shift'[]) => {
    await userEvent.click(campo, { modifiers });
    return [[...doc.selection], document.activeElement];
  };
  doc.select([a.id]);
  expect(await pulsa('Shift')).toEqual([[a.id, c.id], els.canvas]);
  // whoever writes there chooses letters with it
  expect([await pulsa(), await pulsa('Shift')].map(([, foco]) => foco)).toEqual([campo, campo]);
  doc.select([b.id]);
  els.canvas.focus();
  await pulsa('Shift');
  await userEvent.keyboard('{Delete}');
  expect([...doc.regions.keys()]).toEqual([a.id]);
});

test('a control keeps its press; with Alt it moves its region', async () => {
  const boton = c.el!.querySelector('button')!;
  await arrastra(boton, 60, 0);
  expect([c.x, c.selected]).toEqual([500, true]);
  await arrastra(boton, 60, 0, { altKey: true });
  expect(c.x).toBe(560);
  // a drawing does not follow the pointer as well
  const p = plano(a.el!, { view: { x0: -1, x1: 1, y0: -1, y1: 1 } });
  const vista = p.getView();
  await arrastra(p.canvas, 60, 0, { altKey: true, buttons: 1 });
  expect([a.x, p.getView()]).toEqual([120, vista]);
  p.destroy();
});

test('handles resize in one step; a mere press on one leaves nothing', async () => {
  doc.select([a.id]);
  await arrastra(asa(a, 'se'), 1, 1);
  expect(pasos()).toEqual([]);
  await arrastra(asa(a, 'nw'), -24, -12);
  expect([a.x, a.y, a.w, a.h, pasos()]).toEqual([36, 48, 144, 60, ['Cambiar tamaño']]);
  doc.history.undo();
  expect([a.x, a.y, a.w, a.h]).toEqual([60, 60, 120, 48]);
});

test('a rectangle over empty paper selects what it touches; a click puts the crosshair', async () => {
  await arrastra(els.paper, 400, 260, { ...en(20, 20) });
  expect([...doc.selection]).toEqual([a.id, b.id]);
  await arrastra(els.paper, 0, 0, { ...en(301, 500) });
  expect([doc.selection.size, hoja.crosshair]).toEqual([0, { x: 300, y: 504 }]);
  // a hand that trembles has clicked
  hoja.clearCrosshair();
  await arrastra(els.paper, 12, 4, { ...en(420, 500) });
  expect(hoja.crosshair).toEqual({ x: 420, y: 504 });
});

test('the handle that moves a region, pressed over free paper, lets go of it: the next line begins there', async () => {
  const agarra = async (dx: number): Promise<void> => {
    doc.select([b.id]);
    await expect.poll(() => els.ctxbar.hidden).toBe(false);
    await arrastra(els.ctxbar.querySelector('.torv-ctx-region')!, dx, 0);
  };
  await agarra(48);
  expect([b.x, hoja.crosshair]).toEqual([348, null]);
  await agarra(0);
  expect([b.x, clics(b), doc.selection.size, document.activeElement]).toEqual([348, 0, 0, els.canvas]);
  expect(hoja.crosshair).not.toBeNull();
});

test('a press above a region is not for the formula whose field rises out of it', async () => {
  const campo = document.createElement('math-field');
  Object.assign(campo.style, { position: 'absolute', top: '-9px', width: '60px', height: '40px' });
  b.el!.append(campo);
  const recibe = vi.fn();
  campo.addEventListener('pointerdown', recibe);
  await arrastra(campo, 0, 0, { ...en(b.x + 20, b.y + 3) });
  expect([recibe.mock.calls.length, hoja.crosshair]).toEqual([1, null]);
  await arrastra(campo, 0, 0, { ...en(b.x + 20, b.y - 7) });
  expect([recibe.mock.calls.length, hoja.crosshair, doc.selection.size]).toEqual([1, { x: 324, y: 192 }, 0]);
});

test('a finger that scrolls leaves everything as it was; one that rests takes the region along', async () => {
  paraElReloj();
  const dedo = { pointerType: 'touch' };
  doc.select([b.id]);
  hoja.clearCrosshair();
  const di = (tipo: string, donde: Element) =>
    donde.dispatchEvent(
      new PointerEvent(tipo, { ...dedo, isPrimary: true, pointerId: 9, bubbles: true, ...en(70, 70) }),
    );
  for (const donde of [els.paper, a.el!]) {
    di('pointerdown', donde);
    di('pointercancel', donde);
  }
  expect([[...doc.selection], hoja.crosshair]).toEqual([[b.id], null]);
  di('pointerdown', a.el!);
  await reposa();
  window.dispatchEvent(new PointerEvent('pointermove', { pointerId: 9, ...en(130, 70) }));
  await fotograma();
  window.dispatchEvent(new PointerEvent('pointerup', { pointerId: 9, ...en(130, 70) }));
  expect([a.x, [...doc.selection]]).toEqual([120, [a.id]]);
});

test('a finger that rests on a point of a drawing keeps the point, not the region', async () => {
  paraElReloj();
  const p = plano(a.el!, { view: { x0: -1, x1: 1, y0: -1, y1: 1 } });
  p.setObjects([{ tipo: 'puntos', id: 'q', pts: [[0, 0]], drag: true }]);
  const { left, top, width, height } = p.canvas.getBoundingClientRect();
  const di = (tipo: string, dx: number) =>
    p.canvas.dispatchEvent(
      new PointerEvent(tipo, {
        ...{ pointerType: 'touch', isPrimary: true, pointerId: 9, bubbles: true },
        ...{ clientX: left + width / 2 + dx, clientY: top + height / 2 },
      }),
    );
  doc.select([a.id]);
  di('pointerdown', 0);
  await reposa();
  di('pointermove', 30);
  await fotograma();
  di('pointerup', 30);
  expect([a.x, pasos()]).toEqual([60, []]);
  p.destroy();
});

test('a finger that held a region and lifts where it was opens its menu', async () => {
  paraElReloj();
  for (const elegida of [false, true]) {
    doc.select(elegida ? [a.id] : []);
    menus.length = 0;
    const di = (tipo: string, donde: EventTarget, x: number) =>
      donde.dispatchEvent(
        new PointerEvent(tipo, { pointerType: 'touch', isPrimary: true, pointerId: 9, bubbles: true, ...en(x, 70) }),
      );
    di('pointerdown', a.el!, 70);
    await reposa();
    // a hand trembles
    di('pointermove', window, 72);
    await fotograma();
    di('pointerup', window, 72);
    expect([menus.length, a.x, [...doc.selection]]).toEqual([1, 60, [a.id]]);
  }
});

test('the bar of a row that is used in turn with others stands beside it', async () => {
  const lado = (): boolean => els.ctxbar.getBoundingClientRect().left > a.el!.getBoundingClientRect().right;
  doc.select([a.id]);
  await expect.poll(() => [els.ctxbar.hidden, lado()]).toEqual([false, false]);
  doc.select([]);
  Object.assign(a, { barraAlLado: true });
  doc.select([a.id]);
  await expect.poll(lado).toBe(true);
});

/** Whether the bar lies on a region. */
const encima = (r: Region): boolean => {
  const [p, q] = [els.ctxbar.getBoundingClientRect(), r.el!.getBoundingClientRect()];
  return p.left < q.right && q.left < p.right && p.top < q.bottom && q.top < p.bottom;
};

test('the bar of a region covers no other one, and leaves what is chosen free', async () => {
  const [arriba, grande] = [pon({ x: 300, y: 120, w: 60 }), pon({ x: 40, y: 20, w: 400, h: 900 })];
  doc.select([b.id]);
  await expect.poll(() => [els.ctxbar.hidden, encima(arriba), encima(b)]).toEqual([false, false, false]);
  doc.select([grande.id]);
  await expect.poll(() => [els.ctxbar.hidden, encima(grande)]).toEqual([false, false]);
});

test('a dialog over the sheet leaves the bar of the chosen region where it is', async () => {
  paraElReloj();
  const donde = (): number[] => [els.ctxbar.getBoundingClientRect().left, els.ctxbar.getBoundingClientRect().top];
  // a place that is taken in part looks better than one below the dialog
  pon({ x: b.x + b.w! + 45, y: b.y });
  doc.select([b.id]);
  await expect.poll(() => els.ctxbar.hidden).toBe(false);
  await reposa();
  const antes = donde();
  const velo = document.createElement('div');
  velo.style.cssText = 'position: fixed; inset: 0; z-index: 99999';
  document.body.append(velo);
  const abierto = vi.spyOn(hoja.app, 'modalOpen').mockReturnValue(true);
  onTestFinished(() => {
    velo.remove();
    abierto.mockRestore();
  });
  updateCtxbar(hoja);
  await fotograma();
  await fotograma();
  expect(donde()).toEqual(antes);
});

test('the bar of a region makes way while the editor of that region is open', async () => {
  const r = pon({ x: 0, y: 0 });
  doc.select([r.id]);
  await expect.poll(() => els.ctxbar.hidden).toBe(false);
  Object.assign(r, { sinBarra: true });
  updateCtxbar(hoja);
  await expect.poll(() => els.ctxbar.hidden).toBe(true);
  Object.assign(r, { sinBarra: false });
  updateCtxbar(hoja);
  await expect.poll(() => els.ctxbar.hidden).toBe(false);
});

test('the bar of a region that grows under it makes way', async () => {
  paraElReloj();
  // alone: nothing that it moves down tells of the change
  for (const r of [...doc.regions.keys()]) doc.remove(r);
  const crece = pon({ x: 0, y: 0, w: els.canvas.clientWidth, h: null }) as BaseRegion;
  TORV.Sheet = { instancia: hoja } as never;
  onTestFinished(() => void delete TORV.Sheet);
  crece.body!.style.height = '40px';
  crece.vigilaCrecimiento();
  doc.select([crece.id]);
  await reposa();
  await expect.poll(() => [els.ctxbar.hidden, encima(crece)]).toEqual([false, false]);
  crece.body!.style.height = '150px';
  await fotograma();
  await fotograma();
  await expect.poll(() => encima(crece)).toBe(false);
});

test('Escape leaves a box of a region, and the next keys are the region’s', async () => {
  const caja = document.createElement('input');
  a.el!.append(caja);
  caja.focus();
  await userEvent.keyboard('3{Escape}{ArrowRight}');
  expect([caja.value, a.x, [...doc.selection], document.activeElement === caja]).toEqual(['3', 61, [a.id], false]);
  caja.remove();
});

test('keys of the sheet', async () => {
  // keys that follow each other at once are one step, however long a busy machine takes between them
  paraElReloj(['Date']);
  els.canvas.focus();
  await userEvent.keyboard('{Tab}');
  expect([...doc.selection]).toEqual([a.id]);
  await userEvent.keyboard('{ArrowRight}{ArrowRight}{Shift>}{ArrowDown}{/Shift}');
  expect([a.x, a.y, pasos()]).toEqual([62, 84, ['Mover']]);
  await userEvent.keyboard('{Tab}{ArrowLeft}');
  expect([b.x, a.x, pasos()]).toEqual([299, 62, ['Mover', 'Mover']]);
  await userEvent.keyboard('{Control>}d{/Control}{Control>}l{/Control}{Delete}');
  expect([doc.regions.size, pasos().slice(2)]).toEqual([4, ['Duplicar', 'Bloquear']]);
  hoja.setCrosshair(96, 600);
  doc.select([]);
  await userEvent.keyboard('{Escape}');
  expect(hoja.crosshair).toBeNull();
  await userEvent.keyboard('{Escape}');
  await userEvent.keyboard('7');
  expect(dicho.at(-1)).toBe('fórmula 96,600 7');
  // with no crosshair, what is typed goes on where it was, or below what is chosen
  hoja.clearCrosshair();
  await userEvent.keyboard('6');
  expect(dicho.at(-1)).toBe('fórmula 96,600 6');
  hoja.clearCrosshair();
  // what an accent and its letter write is known only once they have written it
  for (const [tipo, key] of [
    ['keydown', 'Dead'],
    ['keydown', 'a'],
    ['keypress', 'á'],
  ] as const)
    els.canvas.dispatchEvent(new KeyboardEvent(tipo, { key, bubbles: true }));
  expect(dicho.slice(-2)).toEqual(['fórmula 96,600 6', 'fórmula 96,600 á']);
  // Option writes signs on a Mac, and Alt with a letter none
  for (const key of ['[', 'f'])
    els.canvas.dispatchEvent(new KeyboardEvent('keydown', { key, altKey: true, bubbles: true }));
  expect(dicho.at(-1)).toBe('fórmula 96,600 [');
  hoja.clearCrosshair();
  doc.select([a.id]);
  await userEvent.keyboard('8');
  expect(dicho.at(-1)).toBe(`fórmula ${a.x},${a.y + 60} 8`);
  hoja.clearCrosshair();
  const baja = pon({ x: 60, y: 800 });
  doc.select([a.id, baja.id, b.id]);
  await userEvent.keyboard('9');
  expect([dicho.at(-1), doc.selection.size]).toEqual([`fórmula 60,${Math.round(baja.bounds().h) + 812} 9`, 0]);
  doc.load(null);
  await userEvent.keyboard('v');
  expect(dicho.at(-1)).toBe('fórmula 48,40 v');
});

test('Supr after a press beside the parts of a chosen circuit leaves it; pressed to be chosen, it goes', async () => {
  const r = doc.add(
    { type: 'circuito', x: 20, y: 20, piezas: [{ tipo: 'R', a: [0, 0], b: [4, 0] }] },
    { select: false },
  );
  const pulsa = () => userEvent.click(document.querySelector('.torv-cir-lienzo')!, { position: { x: 9, y: 9 } });
  await pulsa();
  await pulsa();
  await userEvent.keyboard('{Delete}');
  expect([doc.regions.has(r.id), dicho.at(-1)]).toEqual([true, expect.stringContaining('dentro de la región')]);
  await userEvent.keyboard('{Escape}{Delete}');
  expect(doc.regions.has(r.id)).toBe(false);
  doc.history.undo();
  doc.select([]);
  await pulsa();
  await userEvent.keyboard('{Delete}');
  expect(doc.regions.has(r.id)).toBe(false);
});

test('while a pointer lies over the sheet, keys neither write nor delete', async () => {
  TORV.PunteroClase = { activo: true } as never;
  onTestFinished(() => void delete TORV.PunteroClase);
  doc.select([a.id]);
  await userEvent.keyboard('{Delete}{Backspace}6');
  expect([doc.regions.size, pasos()]).toEqual([3, []]);
});

test('keys change the size, and the focus follows the selection', async () => {
  els.canvas.focus();
  await userEvent.keyboard('{Tab}');
  const { w, h } = a.bounds();
  await userEvent.keyboard('{Control>}{Shift>}{ArrowRight}{ArrowDown}{/Shift}{/Control}');
  expect([a.bounds().w - w, a.bounds().h - h, document.activeElement]).toEqual([12, 12, a.el]);
  await userEvent.keyboard('{Control>}d{/Control}');
  const [copia] = doc.selected();
  expect([copia === a, document.activeElement]).toEqual([false, copia!.el]);
  await userEvent.keyboard('{Delete}');
  expect([hoja.crosshair, document.activeElement]).toEqual([{ x: copia!.x, y: copia!.y }, els.canvas]);
  await userEvent.keyboard('{Tab}{Shift>} {/Shift}');
  expect([...doc.selection]).toEqual([a.id, b.id]);
});

test('arrow keys that move nothing leave the steps before them alone', async () => {
  paraElReloj(['Date']);
  doc.move(a.id, 0, 60);
  doc.setLocked(c.id, true);
  const antes = pasos();
  els.canvas.focus();
  for (const [r, teclas] of [
    [a, '{ArrowLeft}{ArrowLeft}{ArrowLeft}'],
    [b, '{ArrowLeft}{ArrowRight}{ArrowLeft}{ArrowRight}'],
    [c, '{ArrowLeft}{ArrowLeft}'],
  ] as const) {
    doc.select([r.id]);
    await userEvent.keyboard(teclas);
  }
  expect([pasos(), sitios()]).toEqual([
    antes,
    [
      [0, 60],
      [300, 200],
      [500, 350],
    ],
  ]);
});

test('a larger letter makes room for itself, as part of its step', () => {
  doc.load(null);
  const lineas = [60, 100, 140].map((y) => pon({ x: 60, y, h: null, texto: 'línea' }));
  const huecos = () => lineas.slice(1).map((r, i) => r.y - lineas[i]!.y - lineas[i]!.bounds().h);
  const antes = huecos();
  doc.select(lineas.slice(0, 2).map((r) => r.id));
  hoja.ponAspecto({ tam: 64 }, 'Tamaño 64 px');
  expect([huecos(), pasos().at(-1)]).toEqual([[12, 12], 'Tamaño 64 px']);
  doc.history.undo();
  expect(huecos()).toEqual(antes);
});

test('a region made narrower makes room for its lines, as part of that step', async () => {
  doc.load(null);
  const [alta, debajo] = [
    pon({ x: 60, y: 60, w: 400, h: null, texto: 'palabra '.repeat(10), soloAncho: true }),
    pon({ x: 60, y: 130 }),
  ];
  doc.history.clear();
  doc.select([alta.id]);
  await arrastra(asa(alta, 'e'), -300, 0, { antes: () => expect(debajo.y).toBe(130) });
  expect([debajo.y, pasos()]).toEqual([60 + alta.bounds().h + 12, ['Cambiar tamaño']]);
  doc.history.undo();
  expect(debajo.y).toBe(130);
  els.canvas.focus();
  await userEvent.keyboard(`{Control>}{Shift>}${'{ArrowLeft}'.repeat(25)}{/Shift}{/Control}`);
  expect([alta.w, debajo.y]).toEqual([100, 60 + alta.bounds().h + 12]);
  // several steps, where the keys come slowly
  expect(new Set(pasos())).toEqual(new Set(['Cambiar tamaño']));
  while (pasos().length > 0) doc.history.undo();
  expect([alta.w, debajo.y]).toEqual([400, 130]);
});

test('without a crosshair a new region goes below the others, in line with them', () => {
  expect(hoja.nextFreeSpot()).toEqual({ x: 60, y: 350 + 48 + 24 });
});

test('the pages follow their content, and the crosshair has paper below it', async () => {
  const alto = hoja.pageSize().h;
  doc.move(a.id, 60, alto - 48 - 60);
  hoja.alDia();
  expect(hoja.pages).toBe(1);
  doc.move(a.id, 60, alto - 48 - 59);
  await expect.poll(() => hoja.pages).toBe(2);
  expect(els.cuts.textContent).toBe('Página 21 de 22 de 2');
  // printed, the room to go on writing would be an empty page
  hoja.enPapel(true);
  const impresas = hoja.pages;
  hoja.enPapel(false);
  expect([impresas, hoja.pages]).toEqual([1, 2]);
  doc.history.undo();
  hoja.setCrosshair(60, alto - 39);
  expect(hoja.pages).toBe(2);
  hoja.clearCrosshair();
  hoja.fitPages();
  expect(hoja.pages).toBe(1);
  // a region that grows by its result takes the paper along
  const crece = pon({ x: 60, y: 600, h: null }) as BaseRegion;
  crece.vigilaCrecimiento();
  hoja.nextLine(crece);
  const linea = hoja.crosshair!.y;
  crece.body!.style.height = `${alto}px`;
  // and the line that waits below it
  await expect.poll(() => [hoja.pages, hoja.crosshair!.y > linea + alto - 100]).toEqual([2, true]);
});

test('the line below the last one of a page begins on the next page, inside its margins', () => {
  const { h: alto, w } = hoja.pageSize();
  const margenes = { arriba: 90, abajo: 100, izq: 0, der: 0 };
  const nada = () => {};
  const pagina = { doc, get: nada, medidas: () => ({ wpx: w, hpx: alto }), margenesPx: () => margenes };
  TORV.Pagina = { ...pagina, pintaMargenes: nada, pintaFondo: nada } as never;
  const linea = (y: number): number => {
    doc.move(a.id, 60, y);
    hoja.nextLine(a);
    return hoja.crosshair!.y;
  };
  const cabe = alto - 100 - 40 - 12 - a.bounds().h;
  try {
    expect([linea(cabe), linea(cabe + 1), linea(alto + 5)]).toEqual([alto - 140, alto + 90, alto + 5 + 48 + 12]);
    // but it jumps over nothing that follows, however far down that was pushed
    const sigue = pon({ x: 60, y: alto - 60 });
    expect(linea(cabe + 1)).toBe(alto - 139);
    doc.move(sigue.id, 60, alto + 89);
    expect(linea(cabe + 1)).toBe(alto - 139);
    doc.move(sigue.id, 60, alto + 90);
    expect(linea(cabe + 1)).toBe(alto + 90);
    // nor does a formula lie on the first of the next page
    dicho.length = 0;
    els.canvas.dispatchEvent(new KeyboardEvent('keydown', { key: 'x', bubbles: true }));
    expect([dicho.at(-1), sigue.y]).toEqual([`fórmula 60,${alto + 90} x`, alto + 90 + 34 + 12]);
  } finally {
    TORV.Pagina = undefined;
  }
});

test('what comes without a key, as from a list of characters, is not written in the region that was left', async () => {
  const cuerpo = (a as BaseRegion).body!;
  cuerpo.contentEditable = 'true';
  cuerpo.textContent = 'm';
  cuerpo.focus();
  getSelection()!.selectAllChildren(cuerpo);
  getSelection()!.collapseToEnd();
  await userEvent.keyboard('α');
  hoja.nextLine(a);
  await userEvent.keyboard('β');
  expect(cuerpo.textContent).toBe('mα');
});

test.each([
  ['', []],
  [', also when Escape has hidden its mark', ['Escape']],
  [', also when Escape has brought its mark back', ['Escape', 'Escape']],
])('a line inserted between two others pushes the next one down, as part of its own step%s', (_, antes) => {
  doc.move(a.id, 60, 60);
  const siguiente = pon({ x: 60, y: 60 + 48 + 14 });
  const estaba = siguiente.y;
  hoja.nextLine(a);
  for (const key of [...antes, 'x']) els.canvas.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
  expect(dicho.at(-1)).toBe(`fórmula 60,${60 + 48 + 12} x`);
  expect(siguiente.y).toBe(60 + 48 + 12 + 34 + 12);
  doc.history.undo();
  expect(siguiente.y).toBe(estaba);
});

test('a formula typed right above another begins clearly above it, so that the other makes room', () => {
  doc.move(a.id, 60, 60);
  for (const [x, y, queda] of [
    [60, 58, 54],
    [60, 52, 52],
    // what is written beside it stays on its line
    [40, 58, 58],
  ] as const) {
    hoja.setCrosshair(x, y);
    els.canvas.dispatchEvent(new KeyboardEvent('keydown', { key: 'x', bubbles: true }));
    expect(dicho.at(-1)).toBe(`fórmula ${x},${queda} x`);
  }
});

test('a formula typed on the paper beside another stands in one line with it, unless it would lie on a third', () => {
  doc.move(a.id, 60, 60);
  pon({ x: 60, y: 200, h: 120 });
  pon({ x: 400, y: 30, h: 40 });
  for (const [x, y, queda] of [
    [240, 96, 67],
    [240, 60, 67],
    // what lies in its way, what stands on its right, and what has room for several lines
    [420, 96, 96],
    [24, 96, 96],
    [240, 240, 240],
  ] as const) {
    hoja.setCrosshair(x, y);
    els.canvas.dispatchEvent(new KeyboardEvent('keydown', { key: 'x', bubbles: true }));
    expect(dicho.at(-1)).toBe(`fórmula ${x},${queda} x`);
  }
});

test('the sheet goes to what a step has changed out of sight, and stays where that can be seen', async () => {
  const abajo = pon({ x: 60, y: 3000 });
  for (const cambia of [
    () => doc.update(a.id, { texto: 'otro' }),
    () => doc.move(a.id, 80, 80),
    () => doc.remove(a.id),
    () => pon({ x: 60, y: 200 }),
  ]) {
    cambia();
    await fotograma();
    els.canvas.scrollTo(0, 2800);
    doc.history.undo();
    expect(els.canvas.scrollTop, doc.history.rehacer[0]!.label).toBeLessThan(300);
  }
  doc.history.batch('Varias', () => {
    for (const r of [a, abajo]) doc.update(r.id, { texto: 'otro' });
  });
  els.canvas.scrollTo(0, 2450);
  doc.history.undo();
  expect(els.canvas.scrollTop).toBe(2450);
});

test.each<[number | string, number, number]>([
  [150, 1, 1.5],
  ['80', 1, 0.8],
  [2, 1, 2],
  ['mas', 0.46, 0.75],
  ['menos', 1, 0.75],
  ['nada', 0.9, 0.9],
  [99, 1, 0.99],
  [0.001, 1, 0.25],
])('zoom %s from %d is %d', (q, desde, z) => {
  hoja.setZoom(desde);
  expect(hoja.zoomA(q)).toBe(z);
});

test('the wheel zooms around the pointer', async () => {
  hoja.setZoom(2);
  els.canvas.scrollTo(400, 400);
  const punto = { clientX: 500, clientY: 300 };
  const antes = hoja.paperPoint(punto);
  for (let i = 0; i < 2; i++) {
    els.canvas.dispatchEvent(
      new WheelEvent('wheel', { deltaY: -100, ctrlKey: true, bubbles: true, cancelable: true, ...punto }),
    );
  }
  await fotograma();
  await fotograma();
  expect([hoja.zoom, hoja.zoomModo]).toEqual([2.42, 'fijo']);
  expect(hoja.paperPoint(punto).x).toBeCloseTo(antes.x, 0);
  expect(hoja.paperPoint(punto).y).toBeCloseTo(antes.y, 0);
});

test('an enlarged sheet scrolls as far as its paper, and no further', () => {
  for (const z of [2, 0.5]) {
    hoja.setZoom(z);
    const { canvas, paper } = els;
    canvas.scrollTo(1e5, 1e5);
    const [papel, vista] = [paper.getBoundingClientRect(), canvas.getBoundingClientRect()];
    expect([vista.right - papel.right < 500, vista.bottom - papel.bottom < 250]).toEqual([true, true]);
    expect(canvas.scrollWidth).toBeLessThan(Math.max(1001, papel.width + 100));
  }
});

test('two fingers zoom the paper, but not when they are on a chosen drawing', async () => {
  const pellizca = async (target: Element): Promise<number> => {
    hoja.setZoom(1);
    for (const lejos of [50, 60, 100]) {
      const touches = [-lejos, lejos].map(
        (dx, identifier) => new Touch({ identifier, target, clientX: 400 + dx, clientY: 300 }),
      );
      target.dispatchEvent(new TouchEvent('touchmove', { touches, bubbles: true, cancelable: true }));
      await fotograma();
    }
    target.dispatchEvent(new TouchEvent('touchend', { bubbles: true }));
    return hoja.zoom;
  };
  const dibujo = document.createElement('div');
  dibujo.className = 'ggl';
  a.el!.append(dibujo);
  expect(await pellizca(dibujo)).toBeCloseTo(2, 1);
  expect(await pellizca(els.paper)).toBeCloseTo(2, 1);
  doc.select([a.id]);
  expect(await pellizca(dibujo)).toBe(1);
});

test('the menu of a region acts on the whole selection', () => {
  doc.select([a.id, b.id]);
  a.el!.dispatchEvent(new MouseEvent('contextmenu', { bubbles: true, cancelable: true }));
  const entrada = (rotulo: string) => menus.at(-1)!.find((o) => 'label' in o && o.label === rotulo) as { run(): void };
  entrada('Bloquear').run();
  expect([a.locked, b.locked, c.locked]).toEqual([true, true, false]);
  expect(a.el!.querySelector('.torv-lock-badge')).not.toBeNull();
  entrada('Eliminar').run();
  expect(doc.regions.size).toBe(3);
});

describe('the menu of a region while somebody writes in another one', () => {
  /** Chooses an entry; by then the focus is back in the field, and a text has the frame with it. */
  const elige = async (texto: boolean, ...rotulos: string[]) => {
    const campo = document.createElement('input');
    a.el!.append(campo);
    doc.select([c.id]);
    let entrada: { run?(): void; sub?: OpcionMenu[] } = { sub: hoja._menuItems(c) };
    for (const rotulo of rotulos)
      entrada = entrada.sub!.find((o) => 'label' in o && o.label === rotulo) as typeof entrada;
    if (texto) doc.select([a.id]);
    campo.focus();
    entrada.run!();
    await fotograma();
    return [[...doc.selection], document.activeElement === campo];
  };

  test.each([
    ['text', true],
    ['formula', false],
  ])('an order leaves who writes a %s there, unless it has opened something of its region', async (_, texto) => {
    const boton = c.el!.querySelector('button')!;
    c.contextActions = () => [{ label: 'Editar', run: () => boton.focus() }];
    expect(await elige(texto, 'Bloquear')).toEqual([[a.id], true]);
    expect([await elige(texto, 'Editar'), document.activeElement]).toEqual([[[c.id], false], boton]);
  });

  test('the colour that it asks for is for its region', async () => {
    app.modal = () => Promise.resolve(true);
    await elige(true, 'Aspecto', 'Color de fondo', 'Otro color…');
    expect([a, c].map((r) => r.style.fondo)).toEqual([undefined, '#fef3c7']);
  });
});
