import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { Document } from '../../../core/documento';
import { focoHondo } from '../../../kits/dom';
import { BaseRegion } from '../../../regions/base';
import '../../../math/formulas/latex';
import { TORV } from '../../../torv';
import { banco, fotograma } from '../../sheet/banco.prueba';
import type { Aplicacion } from '../app';
import '../../../regions/tarjetas';
import { regionOf } from './campos';
import { insertLatex } from './formula';
import { insertRegion, nuevaRegion } from './region';

class Escrita extends BaseRegion {
  override render(): void {
    this.body!.append(document.createElement('input'));
  }
  override focus(): void {
    this.body!.querySelector('input')!.focus();
  }
}

/** Born 500 px wide, as a table or a cell has a width of its own. */
class Ancha extends BaseRegion {
  constructor(...args: ConstructorParameters<typeof BaseRegion>) {
    super(...args);
    this.w ??= 500;
  }
}
Document.register('ancha', Ancha as never);

/** As wide as what it shows. */
class Natural extends BaseRegion {
  override render(): void {
    this.body!.style.maxWidth = '380px';
    this.body!.textContent = 'palabra '.repeat(40);
  }
}
Document.register('natural', Natural as never);

test('a new region fits on the paper where it is put, and comes back so', () => {
  const { hoja, doc, app } = banco();
  Object.assign(app, { sheet: hoja });
  const pon = (x: number) => insertRegion(app as Aplicacion, 'ancha', {}, { x, y: 50 })!;
  // the paper is 816 px wide
  const sitios = [100, 400, 700].map((x) => pon(x)).map((r) => [r.x, r.w]);
  expect(sitios).toEqual([
    [100, 500],
    [308, 500],
    [308, 500],
  ]);
  doc.history.undo();
  doc.history.redo();
  expect([...doc.regions.values()].at(-1)).toMatchObject({ x: 308, w: 500 });
  const natural = insertRegion(app as Aplicacion, 'natural', {}, { x: 700, y: 50 })!.bounds();
  expect(natural.w).toBeGreaterThanOrEqual(380);
  expect(natural.x + natural.w).toBe(808);
});

test('with nothing beside it, a new region begins farther left and ends at the margin', () => {
  const { hoja, app } = banco();
  Object.assign(app, { sheet: hoja });
  const antes = TORV.Pagina;
  TORV.Pagina = { margenesPx: () => ({ arriba: 96, abajo: 96, izq: 96, der: 96 }) } as unknown as typeof antes;
  const sitio = ({ x, w }: { x: number; w: number | null }) => [x, w];
  const pon = (x: number, y: number) => sitio(insertRegion(app as Aplicacion, 'ancha', {}, { x, y })!);
  expect([pon(400, 50), pon(120, 700), pon(740, 1400)]).toEqual([
    [220, 500],
    [120, 500],
    [308, 500],
  ]);
  TORV.Pagina = antes;
});

test('nothing new lies over what is there, wherever the crosshair was left', () => {
  const { hoja, doc, app } = banco();
  Object.assign(app, { sheet: hoja });
  const pon = (x: number, y: number, extra = {}) => {
    hoja.setCrosshair(x, y);
    return insertRegion(app as Aplicacion, 'ancha', { h: 100, ...extra })!;
  };
  const primera = pon(48, 48, { w: 500 });
  // on a region that stands there, and right of one where it does not fit
  const sitios = [pon(48, 48), pon(600, 48)].map((r) => r.bounds());
  // the last one has all of its width there
  expect(sitios.map((b) => b.w)).toEqual([500, 500]);
  for (const [i, b] of sitios.entries()) {
    const anterior = [primera.bounds(), ...sitios][i]!;
    expect(b.y).toBeGreaterThanOrEqual(anterior.y + anterior.h);
  }
  expect(doc.regions.size).toBe(3);
  // what begins below makes room, and comes back with an undo
  const encima = pon(48, 10);
  expect(primera.y).toBeGreaterThanOrEqual(encima.y + 100);
  doc.history.undo();
  expect(primera.y).toBe(48);
});

test.each<[que: string, hace: (otra: HTMLElement) => void]>([
  ['a press', (otra) => otra.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))],
  ['the wheel', () => document.body.dispatchEvent(new WheelEvent('wheel', { bubbles: true }))],
  ['a key that moves on', () => document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'PageUp' }))],
  ['the focus of another region', (otra) => otra.focus()],
])('a new region is seen whole however late it gets its room, until %s gives the sheet back', async (_, hace) => {
  const { hoja, app, els, pon } = banco();
  Object.assign(app, { sheet: hoja });
  const otra = pon({ x: 50, y: 50 }).el!;
  const r = insertRegion(app as Aplicacion, 'ancha', { h: 200 }, { x: 50, y: 450 })!;
  const ponAlto = async (alto: number): Promise<void> => {
    els.canvas.style.height = `${alto}px`;
    await fotograma();
    await fotograma();
  };
  const entera = (): boolean =>
    r.el!.getBoundingClientRect().bottom <= els.canvas.getBoundingClientRect().top + els.canvas.clientHeight;
  // longer than a page that is not busy needs
  await new Promise((listo) => setTimeout(listo, 700));
  await ponAlto(400);
  expect(entera()).toBe(true);
  r.el!.focus();
  hace(otra);
  els.canvas.scrollTo(0, 0);
  await ponAlto(380);
  expect([els.canvas.scrollTop, entera()]).toEqual([0, false]);
});

test.each([
  ['plot', 'x^2', /^x\^2$/],
  ['table', '1,5', /^1,5$/],
  ['code', 'a = 1{Enter}b', /^a = 1\s+b$/],
])(
  'what is typed before the code of the first region of type %s has come is written in it',
  async (tipo, teclas, queda) => {
    const { hoja, app } = banco();
    Object.assign(app, { sheet: hoja });
    const llega = nuevaRegion(app as Aplicacion, tipo, {}, { x: 50, y: 50 });
    await userEvent.keyboard(teclas);
    const region = await llega;
    const campo = focoHondo() as HTMLInputElement;
    expect(regionOf(app as Aplicacion, campo)).toBe(region);
    // biome-ignore lint/performance/useDomNodeTextContent: with the breaks between paragraphs
    expect(campo.value ?? campo.innerText).toMatch(queda);
  },
);

/** A type whose code comes when the test says so. */
function lenta(tipo: string): () => void {
  let llega = (): void => {};
  const codigo = new Promise<void>((listo) => {
    llega = listo;
  });
  Document.registraPendiente(tipo, () => codigo.then(() => Document.register(tipo, Escrita as never)), tipo);
  return llega;
}

test('a press on the paper before the code of texts has come says where the text goes, and typing goes on', async () => {
  const { hoja, app } = banco();
  Object.assign(app, { sheet: hoja });
  const llega = lenta('text');
  const puesta = nuevaRegion(app as Aplicacion, 'text');
  await userEvent.keyboard('un');
  await userEvent.click(hoja.els.paper, { position: { x: 300, y: 200 } });
  const { x, y } = hoja.crosshair!;
  await userEvent.keyboard('o');
  llega();
  const region = (await puesta)!;
  expect([region.x, region.y, region.el!.querySelector('input')!.value]).toEqual([x, y, 'uno']);
});

test('who presses elsewhere before the code has come goes on there, and what was typed stays in the new region', async () => {
  const { hoja, app } = banco();
  Object.assign(app, { sheet: hoja });
  const llega = lenta('lenta');
  const otro = document.body.appendChild(document.createElement('input'));
  otro.style.cssText = 'position:fixed;inset:auto 0 0 auto;z-index:99';
  const puesta = nuevaRegion(app as Aplicacion, 'lenta', {}, { x: 50, y: 50 });
  await userEvent.keyboard('uno');
  await userEvent.click(otro);
  await userEvent.keyboard('do');
  llega();
  const region = await puesta;
  await userEvent.keyboard('s');
  expect([region!.el!.querySelector('input')!.value, otro.value]).toEqual(['uno', 'dos']);
});

test('in a plain field a function waits for its argument', () => {
  const { app } = banco();
  const campo = document.createElement('input');
  campo.className = 'torv-lab-in';
  document.body.append(campo);
  campo.focus();
  for (const tecla of ['5', '\\sqrt{#0}', '2']) insertLatex(app as Aplicacion, tecla);
  expect(campo.value).toBe('5sqrt(2)');
  campo.remove();
});
