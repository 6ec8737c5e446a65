import { beforeEach, expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import type { TrazoDe } from '../../core/ajenos';
import type { DibujoRegion } from '../../regions/dibujo';
import { menuFiguras } from '../../regions/dibujo/barra/figuras';
import { cierraDesplegable } from '../../regions/dibujo/desplegable';
import { TORV } from '../../torv';
import { banco, fotograma } from '../sheet/banco.prueba';
import { Instrumentos } from './capa';
import { REGLA_ALTO, vertsEsc } from './medidas';
import '.';

await page.viewport(1000, 700);
const { doc, hoja, els, app, pon, pasos } = banco();
app.sheet = hoja;
TORV.App = app;
const c = Instrumentos.para(app)!;

beforeEach(() => {
  doc.load(null);
  doc.history.clear();
  c.cierraTodo();
  c.setModo('puntero');
  c.conPluma = false;
  c.region();
});

type Punto = [x: number, y: number];
const evento = (tipo: string, [x, y]: Punto, o: PointerEventInit): PointerEvent => {
  const papel = els.paper.getBoundingClientRect();
  const clientX = papel.left + x * hoja.zoom;
  const clientY = papel.top + y * hoja.zoom;
  return new PointerEvent(tipo, {
    pointerId: 1,
    pointerType: 'mouse',
    isPrimary: true,
    bubbles: true,
    cancelable: true,
    clientX,
    clientY,
    ...o,
  });
};
/** Draws with a pointer from place to place; `antes` runs before it is lifted. */
async function traza(pts: Punto[], o: PointerEventInit = {}, antes?: () => void): Promise<void> {
  const ini = evento('pointerdown', pts[0]!, o);
  (document.elementFromPoint(ini.clientX, ini.clientY) ?? els.paper).dispatchEvent(ini);
  for (const p of pts.slice(1)) {
    window.dispatchEvent(evento('pointermove', p, o));
    await fotograma();
  }
  antes?.();
  window.dispatchEvent(evento('pointerup', pts.at(-1)!, o));
}
const papeles = (): DibujoRegion[] => [...doc.regions.values()] as DibujoRegion[];
/** The last stroke, in places of the sheet. */
const ultimo = () => papeles().at(-1)!.trazosAbsolutos().at(-1)!.t;

test('ink lands where the pen was, every place of it, and goes on in one drawing', async () => {
  c.setModo('lapiz');
  await traza([
    [100, 100],
    [110, 104],
    [120, 100],
    [130, 110],
  ]);
  c.setModo('pluma');
  await traza([
    [300, 200],
    [310, 210],
    [320, 200],
  ]);
  expect(papeles()).toHaveLength(1);
  expect(
    papeles()[0]!
      .trazosAbsolutos()
      .map(({ t }) => (t as TrazoDe<'trazo'>).pts),
  ).toEqual([
    [
      [100, 100],
      [110, 104],
      [120, 100],
      [130, 110],
    ],
    [
      [300, 200],
      [310, 210],
      [320, 200],
    ],
  ]);
  expect(pasos()).toEqual(['Trazo a mano', 'Trazo de pluma']);
  doc.history.undo();
  doc.history.undo();
  expect(papeles()).toEqual([]);
});

test('a pen leaves a dot where it touches, a click of the mouse nothing', async () => {
  c.setModo('lapiz');
  await traza([[100, 100]]);
  expect(papeles()).toEqual([]);
  await traza([[100, 100]], { pointerType: 'pen' });
  expect((ultimo() as TrazoDe<'trazo'>).pts).toEqual([
    [100, 100],
    [100.2, 100],
  ]);
});

test('a pen writes on a drawing that it touches, also where it is bare; a mouse moves the sheet as ever', async () => {
  const lugar = { x: 90, y: 90, w: 300, h: 200 };
  doc.add({ type: 'dibujo', trazos: [], ...lugar }, { select: false });
  const raya: Punto[] = [
    [200, 150],
    [260, 160],
  ];
  await traza(raya);
  expect([papeles()[0]!.trazos.length, c.modo]).toEqual([0, 'puntero']);
  doc.select([]);
  await traza(raya, { pointerType: 'pen' });
  expect([papeles().length, papeles()[0]!.trazos.length, c.modo]).toEqual([1, 1, 'lapiz']);
  // chosen, and the pencil put down: the pen points
  c.setModo('puntero');
  await traza(raya, { pointerType: 'pen' });
  expect(papeles()[0]!.trazos).toHaveLength(1);
});

test('a palm beside the pen draws nothing, and the second finger of a zoom drops the line', async () => {
  const dedo = (pointerId: number, isPrimary = true) => ({ pointerId, pointerType: 'touch', isPrimary });
  c.setModo('lapiz');
  await traza(
    [
      [100, 100],
      [150, 100],
    ],
    dedo(5),
    () => {
      c.el.dispatchEvent(evento('pointerdown', [300, 300], dedo(6, false)));
    },
  );
  expect(papeles()).toEqual([]);
  await traza(
    [
      [100, 100],
      [150, 100],
    ],
    { pointerId: 2, pointerType: 'pen' },
    () => {
      c.el.dispatchEvent(evento('pointerdown', [300, 300], dedo(7)));
      window.dispatchEvent(evento('pointermove', [350, 350], dedo(7)));
    },
  );
  await traza(
    [
      [300, 300],
      [350, 350],
    ],
    dedo(7),
  );
  expect(papeles()[0]!.trazos).toHaveLength(1);
  // who takes the pencil up with a finger draws with it again
  document.body.dispatchEvent(evento('pointerdown', [0, 0], dedo(8)));
  c.setModo('pluma');
  await traza(
    [
      [300, 300],
      [350, 350],
    ],
    dedo(9),
  );
  expect(papeles()[0]!.trazos).toHaveLength(2);
});

test('the ruler guides a line along its edge, and its body is moved', async () => {
  c.abre('regla');
  c.pon('regla', { cx: 400, cy: 300, ang: 0, len: 400 });
  c.setModo('lapiz');
  await traza([
    [300, 262],
    [450, 240],
  ]);
  expect((ultimo() as TrazoDe<'seg'>).p).toEqual([300, 268, 450, 268].map((v) => expect.closeTo(v, 3)));
  await traza([
    [400, 300],
    [420, 350],
  ]);
  expect([c.sobre.regla!.cx, c.sobre.regla!.cy, c.seleccionados()]).toEqual([
    expect.closeTo(420),
    expect.closeTo(350),
    ['regla'],
  ]);
  await traza(
    [
      [420, 350],
      [500, 400],
    ],
    {},
    () => {
      window.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', cancelable: true }));
    },
  );
  expect(c.sobre.regla!.cx).toBeCloseTo(420);
});

test.each(['regla', 'escuadra', 'cartabon'] as const)('a line along an edge stays in sight beside it: %s', (clave) => {
  c.abre(clave);
  const o = c.sobre[clave]!;
  // an edge without a scale
  const [a, b] = 'len' in o ? [-9, 9].map((x): Punto => [x, REGLA_ALTO / 2]) : vertsEsc(o).slice(1);
  const punto = new DOMPoint((a![0] + b![0]) / 2, (a![1] + b![1]) / 2);
  const partes = [...document.querySelectorAll<SVGGeometryElement>(`[data-inst=${clave}] :is(path, rect)`)];
  expect(partes.filter((n) => n.isPointInFill(punto) || n.isPointInStroke(punto))).toEqual([]);
});

test('who takes hold of an instrument writes no more; who draws beside a formula goes on in it', async () => {
  const conRegla = () => c.abre('regla').pon('regla', { cx: 400, cy: 300, ang: 0, len: 400 });
  const empieza: [que: string, prepara: () => unknown, sigue: boolean, o?: PointerEventInit][] = [
    ['an instrument', conRegla, false],
    ['an instrument, with Shift', conRegla, false, { shiftKey: true }],
    ['the pencil', () => c.setModo('lapiz'), true],
  ];
  for (const [que, prepara, sigue, o] of empieza) {
    const r = pon({ x: 20, y: 20 });
    const campo = document.createElement('input');
    r.el!.append(campo);
    prepara();
    doc.select([r.id]);
    campo.focus();
    await traza(
      [
        [400, 300],
        [420, 310],
      ],
      o,
    );
    const queda = [document.activeElement === (sigue ? campo : els.canvas), doc.selection.has(r.id)];
    expect(queda, que).toEqual([true, sigue]);
    // one press lets go of the tool, and nothing else
    if (sigue) await userEvent.keyboard('{Escape}');
    expect([c.modo, document.activeElement === campo], que).toEqual(['puntero', sigue]);
    c.cierraTodo();
  }
});

test('a tool that is let go of at once leaves no room on the sheet for its bar', async () => {
  c.setModo('lapiz');
  // the bar has its size now, and its place comes with the next frame
  await fotograma();
  await new Promise((listo) => setTimeout(listo));
  c.setModo('puntero');
  await fotograma();
  expect(els.canvas.style.scrollPaddingBottom).toBe('');
});

test('put away below a mouse that stands still, the last instrument gives the sheet its presses back', async () => {
  c.abre('regla');
  c.pon('regla', { cx: 400, cy: 300, ang: 0, len: 400 });
  const ev = evento('pointermove', [400, 300], {});
  const debajo = (): boolean => c.el.contains(document.elementFromPoint(ev.clientX, ev.clientY));
  els.paper.dispatchEvent(ev);
  expect(debajo()).toBe(true);
  c.cierra('regla');
  await fotograma();
  expect(debajo()).toBe(false);
});

test('the compass draws an arc as far as it is swung, and one circle for more than a turn', async () => {
  c.abre('compas');
  c.pon('compas', { cx: 400, cy: 350, r: 100, fi: 0 });
  const en = (g: number): Punto => [
    400 + 100 * Math.cos((g * Math.PI) / 180),
    350 + 100 * Math.sin((g * Math.PI) / 180),
  ];
  const gira = (hasta: number): Promise<void> => traza(Array.from({ length: 1 + hasta / 30 }, (_, i) => en(30 * i)));
  await gira(90);
  expect(ultimo()).toMatchObject({
    t: 'arco',
    r: 100,
    a0: expect.closeTo(0),
    a1: expect.closeTo(Math.PI / 2),
    anti: false,
  });
  c.pon('compas', { fi: 0 });
  await gira(720);
  expect(ultimo().t).toBe('circ');
});

test('pointing at the protractor marks an angle, which is drawn from its vertex', async () => {
  c.abre('transportador');
  c.pon('transportador', { cx: 400, cy: 400, r: 190, ang: 0 });
  const a = (60 * Math.PI) / 180;
  await traza([[400 + 150 * Math.cos(a), 400 - 150 * Math.sin(a)]]);
  expect(c.angulo()).toBe(60);
  expect([c.marcaAngulo(-30).angulo(), c.marcaAngulo(37.54).angulo()]).toEqual([180, 37.5]);
  expect(c.el.textContent).toContain('37,5°');
  c.setModo('lapiz');
  const b = (39 * Math.PI) / 180;
  await traza([
    [400, 400],
    [400 + 100 * Math.cos(b), 400 - 100 * Math.sin(b)],
  ]);
  const [x0, y0, x1, y1] = (ultimo() as TrazoDe<'seg'>).p;
  // the marked angle is met exactly
  expect((Math.atan2(y0 - y1, x1 - x0) * 180) / Math.PI).toBeCloseTo(37.5, 3);
});

test('a quick sweep of the eraser misses nothing, and is one step over two drawings', async () => {
  for (const [x, y] of [
    [100, 100],
    [300, 300],
  ])
    c.anade([{ t: 'seg', p: [x!, y!, x!, y! + 60] }], 'x', true);
  c.setModo('borrador');
  await traza(
    [
      [60, 110],
      [400, 340],
    ],
    {},
    () => {
      window.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', cancelable: true }));
    },
  );
  expect(papeles()).toHaveLength(2);
  await traza([
    [60, 110],
    [160, 110],
    [200, 330],
    [400, 330],
  ]);
  expect([papeles().length, pasos().at(-1)]).toEqual([0, 'Borrar trazos']);
  doc.history.undo();
  expect(papeles()).toHaveLength(2);
});

test('a figure keeps how it was made, and arrows change its sides while it is drawn', async () => {
  c.setFigura('poligono', null, { lados: 6 });
  await traza(
    [
      [100, 100],
      [200, 200],
    ],
    {},
    () => {
      window.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowUp', cancelable: true }));
    },
  );
  expect([ultimo(), pasos()]).toMatchObject([{ t: 'poli', fig: { k: 'poligono', n: 7, r: [50, 50] } }, ['Heptágono']]);
  expect([c.setFigura('poligono', undefined, { lados: 2.9 }).figuraLados, c.figuraRelleno]).toEqual([3, null]);
});

test('an arrow is one figure: the eraser takes it whole', async () => {
  c.setFigura('flecha');
  await traza([
    [100, 100],
    [200, 100],
  ]);
  expect(ultimo()).toMatchObject({ t: 'grupo', nom: 'Flecha', hijos: [{ t: 'poli' }, { t: 'poli' }] });
  c.setModo('borrador');
  await traza([
    [130, 90],
    [130, 110],
  ]);
  expect(papeles()).toEqual([]);
});

test('the menu marks the figure that a count has made the current one', () => {
  menuFiguras(c, els.paper);
  const menu = document.querySelector('.torv-dib-menu')!;
  const marcada = () => [...menu.querySelectorAll('.torv-dib-mi[aria-pressed="true"]')].map((b) => b.ariaLabel);
  expect(marcada()).toEqual([]);
  menu.querySelectorAll<HTMLElement>('[title="Uno más"]')[1]!.click();
  expect(marcada()).toEqual(['Estrella']);
  cierraDesplegable();
});

test('what is put down lands in view, chosen, and a locked drawing takes nothing', () => {
  expect([c.ponePieza('vector'), c.ponePieza('nada')]).toEqual([true, false]);
  const [r] = papeles();
  expect([r!.selected, r!.sel, c.modo]).toEqual([true, 0, 'puntero']);
  doc.setLocked(r!.id, true);
  expect(c.poneEmoji('⭐')).toBe(true);
  expect([papeles().length, papeles()[1]!.w, papeles()[1]!.h]).toEqual([2, 300, 220]);
  // the chosen drawing takes what comes, not the one drawn on last
  doc.setLocked(r!.id, false);
  doc.select([r!.id]);
  c.poneEmoji('⭐');
  expect(papeles().map((p) => p.trazos.length)).toEqual([2, 1]);
});
