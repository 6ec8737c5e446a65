import '../../css/index.css';
import { beforeEach, expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import type { TrazoDe } from '../../core/ajenos';
import { Document } from '../../core/documento';
import { el } from '../../kits/dom';
import { PAD } from '../../math/dibujo/trazos';
import { TORV } from '../../torv';
import { DibujoRegion } from '.';
import { cambiaEstilo } from './estilo';

let doc: Document;
let papel: HTMLElement;
let avisos: string[];

const seg = (x: number, y: number, dx = 40, dy = 0) => ({ t: 'seg', p: [x, y, x + dx, y + dy] });
const texto = (txt: string, x = 50) => ({ t: 'texto', txt, o: [x, 50], tam: 20 });
const pon = (trazos: object[], resto: object = {}): DibujoRegion =>
  doc.add({ type: 'dibujo', x: 100, y: 100, w: 300, h: 200, trazos, ...resto }) as DibujoRegion;
const pasos = (): string[] => doc.history.pila.map((c) => c.label);
const objetos = (r: DibujoRegion): Element[] => [...r.svg.querySelectorAll('.torv-dib-obj')];

beforeEach(() => {
  papel = el('div', { class: 'torv-paper' });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
  avisos = [];
  TORV.Instrumentos = { para: () => null, CLAVES: [] };
  const sheet = {
    zoom: 1,
    on: () => () => undefined,
    els: { canvas: papel, ctxbar: el('div') },
    clearCrosshair() {},
    insertPoint: () => ({ x: 40, y: 400 }),
  };
  TORV.App = { doc, sheet, toast: (t: string) => avisos.push(t), modalOpen: () => false } as unknown as typeof TORV.App;
});

/** Presses an element and drags; `antes` runs before it is let go. */
async function arrastra(nodo: Element, dx: number, dy: number, antes?: () => void): Promise<void> {
  const caja = nodo.getBoundingClientRect();
  const en = (x: number, y: number): PointerEventInit => ({
    ...{ bubbles: true, cancelable: true, pointerId: 1, pointerType: 'mouse', isPrimary: true },
    ...{ clientX: caja.left + caja.width / 2 + x, clientY: caja.top + caja.height / 2 + y },
  });
  nodo.dispatchEvent(new PointerEvent('pointerdown', en(0, 0)));
  window.dispatchEvent(new PointerEvent('pointermove', en(dx, dy)));
  await new Promise((listo) => requestAnimationFrame(listo));
  antes?.();
  window.dispatchEvent(new PointerEvent('pointerup', en(dx, dy)));
}

test('a saved drawing comes back byte for byte, also what a later version drew', () => {
  const r = pon([seg(10, 20), texto('θ'), { t: 'curva3', k: [1] }]);
  const guardada = JSON.stringify(r.serialize());
  const otra = new DibujoRegion(doc, JSON.parse(guardada));
  expect(JSON.stringify(otra.serialize())).toBe(guardada);
  expect([objetos(r).length, r.el!.querySelector('.torv-dib-aviso')!.textContent]).toEqual([
    2,
    expect.stringContaining('1 objeto'),
  ]);
  expect(pon([], { w: null, h: null }).bounds()).toMatchObject({ w: 420, h: 260 });
});

test('a chosen label of one letter can be taken hold of again, and its handles stretch it from where they stand', async () => {
  const r = pon([texto('F')]);
  r.doc.select([r.id]);
  r.seleccionaTrazo(0);
  const letra = objetos(r)[0]!;
  const { left, top, width, height } = letra.querySelector('.torv-dib-linea')!.getBoundingClientRect();
  for (const x of [0.2, 0.5, 0.8])
    for (const y of [0.2, 0.5, 0.8])
      expect(letra.contains(document.elementFromPoint(left + x * width, top + y * height))).toBe(true);
  const esquina = r.svgAsas.querySelector('[data-asa="se"] > .torv-dib-asa-zona')!;
  await arrastra(esquina, 10, 20);
  expect(r.trazos[0]!.xf).toMatchObject({
    sx: expect.closeTo(1 + 10 / width, 0),
    sy: expect.closeTo(1 + 20 / height, 0),
  });
});

test.each([
  ['an upright line', seg(150, 40, 0, 120)],
  ['a level one', seg(90, 100, 120)],
  [
    'a narrow box',
    {
      t: 'poli',
      pts: [
        [140, 40],
        [160, 40],
        [160, 160],
        [140, 160],
      ],
      cerrado: true,
      relleno: 'acento',
    },
  ],
  [
    'a force with its name',
    { t: 'grupo', hijos: [seg(150, 40, 0, 120), { t: 'texto', txt: 'F', o: [137, 54], tam: 20 }] },
  ],
])('what is long and thin can be taken hold of where it is chosen: %s', (_, trazo) => {
  const r = pon([trazo]);
  r.doc.select([r.id]);
  r.seleccionaTrazo(0);
  const { left, top } = r.svg.getBoundingClientRect();
  expect(objetos(r)[0]!.contains(document.elementFromPoint(left + 150, top + 100))).toBe(true);
});

test('a low box is made higher at its upper side, and moved at its middle', async () => {
  const esquinas = [
    [100, 85],
    [200, 85],
    [200, 115],
    [100, 115],
  ];
  const r = pon([{ t: 'poli', pts: esquinas, cerrado: true, relleno: 'acento' }]);
  r.doc.select([r.id]);
  r.seleccionaTrazo(0);
  const { left, top } = r.svg.getBoundingClientRect();
  expect(objetos(r)[0]!.contains(document.elementFromPoint(left + 150, top + 100))).toBe(true);
  await arrastra(r.svgAsas.querySelector('[data-asa="n"] > .torv-dib-asa-zona')!, 0, -30);
  expect(r.trazos[0]!.xf).toEqual({ rot: 0, sx: 1, sy: 2 });
});

test('it lies over the sheet like tracing paper: only what is drawn takes the pointer', () => {
  const debajo = el('button', {
    style: { position: 'absolute', left: '100px', top: '100px', width: '300px', height: '200px' },
  });
  papel.prepend(debajo);
  const marco = [
    [50, 50],
    [150, 50],
    [150, 120],
    [50, 120],
  ];
  const r = pon([{ t: 'poli', pts: marco }]);
  const en = (x: number, y: number): Element | null => {
    const caja = r.el!.getBoundingClientRect();
    return document.elementFromPoint(caja.left + x, caja.top + y);
  };
  expect([en(200, 160), en(100, 85)]).toEqual([debajo, debajo]);
  expect(en(100, 51)!.closest('.torv-dib-obj')).toBe(objetos(r)[0]);
  // chosen, it is held by its inside too
  r.eligeVarios([0]);
  expect(en(100, 85)!.closest('.torv-dib-obj')).toBe(objetos(r)[0]);
});

test('a new stroke paints itself alone, and the paper grows without moving what is drawn', () => {
  const r = pon([seg(20, 20), seg(20, 60)]);
  const antes = objetos(r);
  expect(r.anadeTrazos([seg(80, 90)], 'Trazo')).toBe(true);
  // 20 px beyond the left edge and 10 above it, with half a line and one pixel
  expect([r.x, r.y, r.w, r.h]).toEqual([100 - 20 - PAD - 2, 100 - 10 - PAD - 2, 300 + 32, 200 + 22]);
  expect(r.trazosAbsolutos().map(({ t }) => (t as { p: number[] }).p.slice(0, 2))).toEqual([
    [120, 120],
    [120, 160],
    [80, 90],
  ]);
  doc.history.undo();
  expect([r.x, r.y, r.w, r.h, r.trazos.length]).toEqual([100, 100, 300, 200, 2]);
  r.anadeTrazos([seg(150, 150)]);
  r.anadeTrazos([seg(150, 170)]);
  const ahora = objetos(r);
  r.quitaTrazos([0]);
  expect(objetos(r)).toEqual(ahora.slice(1));
  expect(antes).toHaveLength(2);
});

test('a figure is chosen and dragged in one go; given up, or undone on its way, it goes back', async () => {
  const r = pon([seg(50, 50), seg(50, 120)]);
  const linea = (): Element => objetos(r)[0]!.querySelector('.torv-dib-hit')!;
  await arrastra(linea(), 2, 0);
  expect([r.sel, pasos()]).toEqual([0, ['Insertar dibujo']]);
  await arrastra(linea(), 30, 20);
  expect([(r.data.trazos[0] as { p: number[] }).p, pasos().at(-1)]).toEqual([[80, 70, 120, 70], 'Mover la figura']);
  await arrastra(linea(), 30, 20, () => doc.select([]));
  expect([(r.trazos[0] as { p: number[] }).p, pasos().length]).toEqual([[80, 70, 120, 70], 2]);
});

test('keys mean the chosen figures, and the whole paper when there are none', () => {
  const r = pon([seg(50, 50), seg(50, 120), seg(50, 160)]);
  const tecla = (key: string, o: KeyboardEventInit = {}): boolean =>
    !r.el!.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true, ...o }));
  expect(tecla('Delete')).toBe(false);
  r.eligeVarios([0]);
  // a Spanish keyboard types the bracket with AltGr
  expect(tecla(']', { ctrlKey: true, altKey: true, modifierAltGraph: true })).toBe(true);
  expect([r.sel, tecla('g', { ctrlKey: true, altKey: true }), tecla('c', { ctrlKey: true })]).toEqual([
    2,
    false,
    false,
  ]);
  tecla('ArrowRight', { shiftKey: true });
  expect((r.trazos[2] as { p: number[] }).p[0]).toBe(60);
  tecla('Delete');
  expect([r.trazos.length, r.elegidos()]).toEqual([2, []]);
  r.eligeVarios([0]);
  // all figures first, then all the sheet
  expect([tecla('a', { ctrlKey: true }), r.elegidos(), tecla('a', { ctrlKey: true })]).toEqual([true, [0, 1], false]);
});

test('groups keep their place, and one that could not be kept whole is refused', () => {
  const r = pon([0, 1, 2, 3, 4, 5].map((i) => seg(20, 20 + 20 * i)));
  r.eligeVarios([4, 1]);
  const tecla = (mayus: boolean): boolean =>
    r.el!.dispatchEvent(
      new KeyboardEvent('keydown', { key: 'g', ctrlKey: true, shiftKey: mayus, bubbles: true, cancelable: true }),
    );
  tecla(false);
  expect([r.trazos.map((t) => t.t), r.sel]).toEqual([['seg', 'seg', 'seg', 'grupo', 'seg'], 3]);
  tecla(true);
  expect([r.trazos.length, r.multi]).toEqual([6, [3, 4]]);
  for (let i = 0; i < 20 && r.trazos.length > 1; i++) {
    r.eligeVarios([0, 1]);
    tecla(false);
    r.anadeTrazos([seg(150, 150 + i)]);
  }
  const hojas = (t: { t: string; hijos?: unknown[] }): number =>
    t.t === 'grupo' ? t.hijos!.reduce((n: number, h) => n + hojas(h as typeof t), 0) : 1;
  // six of the start, and one for each round
  expect((r.trazos as unknown as { t: string }[]).reduce((n, t) => n + hojas(t), 0)).toBe(26);
  expect(avisos.at(-1)).toContain('demasiados grupos');
});

test('figures are pasted farther on each time, and travel as text', () => {
  const r = pon([seg(20, 20), seg(20, 60)]);
  const xs = (): number[] => r.trazos.map((t) => (t as { p: number[] }).p[0]!);
  r.eligeVarios([0]);
  const copia = DibujoRegion.papelConFiguras(doc)!.copiaFiguras(false)!;
  for (let i = 0; i < 2; i++) DibujoRegion.pegaFigurasEnHoja();
  expect(xs()).toEqual([20, 20, 32, 44]);
  r.eligeVarios([3]);
  r.copiaFiguras(true);
  for (let i = 0; i < 2; i++) DibujoRegion.pegaFigurasEnHoja();
  expect(xs()).toEqual([20, 20, 32, 44, 56]);
  // the paper grows for what stood at its very edge, and all of it moves there
  const junto = pon([seg(2, 20)]);
  junto.eligeVarios([0]);
  junto.copiaFiguras(false);
  for (let i = 0; i < 3; i++) DibujoRegion.pegaFigurasEnHoja();
  const [primera, ...copias] = junto.trazos.map((t) => (t as { p: number[] }).p[0]!);
  expect(copias.map((x) => x - primera!)).toEqual([12, 24, 36]);
  doc.select([r.id]);
  expect([
    DibujoRegion.desempaqueta(copia.texto)?.length,
    DibujoRegion.desempaqueta('{"trazos":[],"torv":"figuras-1"}'),
  ]).toEqual([1, null]);
  // with nothing chosen they get a paper of their own, where the next ones go on
  doc.select([]);
  DibujoRegion.pegaFigurasEnHoja();
  const nuevo = doc.selected()[0] as DibujoRegion;
  DibujoRegion.pegaFigurasEnHoja();
  expect(nuevo.trazos.map((t) => (t as { p: number[] }).p[0])).toEqual([PAD + 2, PAD + 2 + 12]);
  expect([nuevo.x, nuevo.y]).toEqual([40, 400]);
});

test('a locked drawing keeps what it has', async () => {
  const r = pon([seg(50, 50), texto('F')], { locked: true });
  r.eligeVarios([0]);
  expect([r.quitaTrazos([0]), r.anadeTrazos([seg(150, 150)]), r.copiaFiguras(true), r.editaTexto(1)]).toEqual([
    false,
    false,
    null,
    false,
  ]);
  await arrastra(objetos(r)[0]!.querySelector('.torv-dib-hit')!, 40, 40);
  expect([r.trazos.length, pasos()]).toEqual([2, ['Insertar dibujo']]);
});

test('a whole turn is seen, and letters stay upright in a group that is turned and mirrored', () => {
  const vuelta = { t: 'arco', o: [100, 100], r: 30, a0: 0, a1: 2 * Math.PI };
  const grupo = { t: 'grupo', hijos: [seg(0, 0, 200), texto('F', 100)], xf: { rot: 90, sx: -2, sy: 2 } };
  const r = pon([vuelta, grupo]);
  expect(r.svg.querySelector<SVGPathElement>('path.torv-dib-linea')!.getTotalLength()).toBeCloseTo(2 * Math.PI * 30, 0);
  const letra = r.svg.querySelector('text')!.getScreenCTM()!;
  expect([letra.a, letra.b, letra.c, letra.d].map((v) => Math.round(v * 1000) / 1000 || 0)).toEqual([2, 0, 0, 2]);
});

test('a label is written anew as one step; the same text is none', () => {
  const r = pon([{ t: 'grupo', hijos: [seg(20, 50, 100), texto('F')] }]);
  const escribe = (txt: string, key: string): void => {
    r.editaTexto(0);
    const campo = document.querySelector<HTMLInputElement>('.torv-dib-campo')!;
    campo.value = txt;
    campo.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }));
  };
  escribe('F', 'Enter');
  escribe('nada', 'Escape');
  escribe('  ', 'Enter');
  expect(pasos()).toEqual(['Insertar dibujo']);
  escribe('F = 3 N', 'Enter');
  expect([pasos().at(-1), r.svg.querySelector('text')!.textContent]).toEqual(['Escribir la etiqueta', 'F = 3 N']);
});

test('a label is not lost when keys lead out of its field', async () => {
  const r = pon([texto('F')]);
  r.editaTexto(0);
  const campo = document.querySelector<HTMLInputElement>('.torv-dib-campo')!;
  await expect.poll(() => document.activeElement).toBe(campo);
  campo.value = 'P';
  // over its three buttons, and away
  for (let i = 0; i < 4; i++) await userEvent.tab();
  await expect.poll(() => [campo.isConnected, pasos().at(-1)]).toEqual([false, 'Escribir la etiqueta']);
});

test('Escape puts the symbols of a label away, and gives it up when there are none', async () => {
  pon([texto('F')]).editaTexto(0);
  const campo = document.querySelector<HTMLInputElement>('.torv-dib-campo')!;
  await expect.poll(() => document.activeElement).toBe(campo);
  await userEvent.click(page.getByRole('button', { name: 'Letras griegas y símbolos' }));
  for (const queda of [true, false]) {
    await userEvent.keyboard('{Escape}');
    expect(campo.isConnected).toBe(queda);
  }
});

test('a new colour reaches the filled head of an arrow, and no other filling', () => {
  const cuadro = {
    t: 'poli',
    pts: [
      [0, 0],
      [20, 0],
      [20, 20],
    ],
    cerrado: true,
    c: 'tinta',
    ra: 1,
  };
  const flecha = { t: 'grupo', hijos: [seg(0, 0), { ...cuadro, relleno: 'tinta' }, { ...cuadro, relleno: 'acento' }] };
  const r = pon([flecha, { ...cuadro, relleno: 'tinta' }]);
  cambiaEstilo(r, { c: 'malo' });
  const rellenos = [...(r.trazos[0] as TrazoDe<'grupo'>).hijos, r.trazos[1]].map((t) => (t as TrazoDe<'poli'>).relleno);
  expect(rellenos).toEqual([undefined, 'malo', 'acento', 'tinta']);
  // the head of a dashed arrow is as sharp as before
  cambiaEstilo(r, { d: 'trazos' });
  const rayas = (r.trazos[0] as TrazoDe<'grupo'>).hijos.map((t) => (t as TrazoDe<'poli'>).d);
  expect(rayas).toEqual(['trazos', 'solida', 'trazos']);
});

test('the style of the whole drawing is changed beside it, and not over it', async () => {
  await page.viewport(1400, 700);
  papel.style.cssText = 'position: fixed; inset: 0 auto auto 0; width: 1400px; height: 600px';
  const r = pon([seg(10, 20)], { h: 100 });
  doc.select([r.id]);
  document.querySelector<HTMLElement>('[title="Estilo de todo el dibujo"]')!.click();
  const { top } = document.querySelector('.torv-dib-insp')!.getBoundingClientRect();
  expect(top).toBeGreaterThanOrEqual(r.svg.getBoundingClientRect().bottom);
});

test('a tool stays under the pointer when something is chosen', async () => {
  await page.viewport(1400, 700);
  papel.style.cssText = 'position: fixed; inset: 0 auto auto 0; width: 1400px; height: 500px';
  const r = pon([seg(10, 20)]);
  doc.select([r.id]);
  const barra = document.querySelector<HTMLElement>('.torv-dib-barra')!;
  const mide = async (): Promise<[izquierda: number, ancho: number]> => {
    for (let i = 0; i < 3; i++) await new Promise((listo) => requestAnimationFrame(listo));
    const { left, width } = barra.getBoundingClientRect();
    return [left, width];
  };
  const [antes, ancho] = await mide();
  r.eligeVarios([0]);
  const [despues, masAncho] = await mide();
  expect([despues, masAncho > ancho]).toEqual([antes, true]);
});
