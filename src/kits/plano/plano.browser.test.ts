import '../../css/tokens.css';
import '../../css/base.css';
import '../dibujo/estilo.css';
import './estilo.css';
import { afterEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { trasMedir } from '../../../tools/fotogramas';
import { paraElReloj, pasan } from '../../../tools/reloj';
import { el, ponComoPapel } from '../dom';
import { plano } from '.';
import type { ConfPlano, ObjetoPlano, Plano } from './tipos';

const vivos: Plano[] = [];
afterEach(() => {
  for (const p of vivos.splice(0)) p.destroy();
  document.body.replaceChildren();
});

// 400 × 200 pixels of plot area: 20 px are one unit, and (220, 110) is the origin.
const VISTA = { x0: -10, x1: 10, y0: -5, y1: 5 };
function haz(cfg: ConfPlano = {}, estilo: Record<string, string> = {}): Plano {
  const host = el('div', {
    style: { position: 'fixed', left: '0', top: '0', width: '420px', height: '218px', ...estilo },
  });
  document.body.append(host);
  const p = plano(host, { view: VISTA, ...cfg });
  // its name tells what it shows, and is another one a frame later
  p.canvas.dataset.testid = 'plano';
  vivos.push(p);
  return p;
}
const px = (x: number, y: number): [number, number] => [208 + 20 * x, 110 - 20 * y];

interface Toque {
  tipo?: string;
  id?: number;
  button?: number;
  buttons?: number;
}
function puntero(
  p: Plano,
  ev: string,
  [x, y]: [number, number],
  { tipo = 'mouse', id = 1, button = 0, buttons = 1 }: Toque = {},
) {
  const r = p.canvas.getBoundingClientRect();
  const zoom = r.width / p.canvas.offsetWidth;
  const donde = { clientX: r.left + x * zoom, clientY: r.top + y * zoom };
  p.canvas.dispatchEvent(
    new PointerEvent(`pointer${ev}`, {
      ...donde,
      pointerId: id,
      pointerType: tipo,
      button,
      buttons,
      bubbles: true,
      cancelable: true,
    }),
  );
}
const arrastra = (p: Plano, a: [number, number], b: [number, number], toque?: Toque) => {
  puntero(p, 'down', a, toque);
  puntero(p, 'move', b, toque);
  puntero(p, 'up', b, toque);
};
const redondo = (v: object) => Object.fromEntries(Object.entries(v).map(([k, n]) => [k, Math.round(n * 1000) / 1000]));

test('dragging moves the view with the pointer, and the host hears it once', async () => {
  const onView = vi.fn();
  const p = haz({ onView });
  puntero(p, 'down', px(0, 0));
  for (const x of [1, 2, 3]) puntero(p, 'move', px(x, 1));
  puntero(p, 'up', px(3, 1));
  expect(redondo(p.getView())).toEqual({ x0: -13, x1: 7, y0: -6, y1: 4 });
  await vi.waitFor(() => expect(onView).toHaveBeenCalledOnce());
  expect(onView.mock.calls[0]!.slice(1)).toEqual(['mano', {}]);
});

test.each([
  ['the mouse', 2, 3, 'mouse'],
  ['a finger', 7, 9, 'touch'],
])('with %s a press that trembles is a click, one that travels is none', (_, tiembla, viaja, tipo) => {
  const onClick = vi.fn();
  const p = haz({ onClick });
  const [x, y] = px(2, 1);
  arrastra(p, [x - tiembla, y], [x, y], { tipo });
  expect(onClick).toHaveBeenCalledWith(expect.closeTo(2), expect.closeTo(1), null);
  arrastra(p, [x - viaja, y], [x, y], { tipo });
  arrastra(p, [x, y], [x, y], { tipo, button: 2 });
  expect(onClick).toHaveBeenCalledOnce();
});

test('a press that is taken away is no click; what it had moved is told', async () => {
  const dicho = { onClick: vi.fn(), onPuntoClic: vi.fn(), onDragEnd: vi.fn(), onDrag: vi.fn() };
  const p = haz(dicho);
  p.setObjects([{ tipo: 'puntos', id: 'a', pts: [[1, 1]], drag: true }]);
  for (const donde of [px(5, 3), px(1, 1)]) {
    puntero(p, 'down', donde);
    p.canvas.dispatchEvent(new PointerEvent('pointercancel', { pointerId: 1, bubbles: true }));
  }
  expect(Object.values(dicho).map((f) => f.mock.calls.length)).toEqual([0, 0, 0, 0]);
  puntero(p, 'down', px(1, 1));
  puntero(p, 'move', px(2, 1));
  p.canvas.dispatchEvent(new PointerEvent('pointercancel', { pointerId: 1, bubbles: true }));
  expect(dicho.onDragEnd).toHaveBeenCalledWith('a', 0);
});

test('a press whose release a dialog took ends with the next move of the free mouse', () => {
  const p = haz();
  puntero(p, 'down', px(0, 0));
  puntero(p, 'move', px(4, 0), { buttons: 0 });
  expect(p.getView()).toEqual(VISTA);
});

test('a point is dragged while its host sends new records; one on a curve keeps its height', () => {
  const onDrag = vi.fn();
  const objs = (x: number): ObjetoPlano[] => [
    { tipo: 'puntos', id: 'libre', pts: [[x, 1]], drag: true },
    { tipo: 'puntos', id: 'curva', pts: [[-4, 2]], drag: true, sobreCurva: true },
  ];
  const p = haz({ onDrag });
  onDrag.mockImplementation((id: string, _k, x: number) => id === 'libre' && p.setObjects(objs(x)));
  p.setObjects(objs(1));
  puntero(p, 'down', px(1, 1));
  for (const x of [2, 3, 4]) puntero(p, 'move', px(x, 3));
  puntero(p, 'up', px(4, 3));
  expect(onDrag.mock.calls.map((c) => Math.round(c[2]))).toEqual([2, 3, 4]);
  arrastra(p, px(-4, 2), px(-6, 4));
  expect(onDrag).toHaveBeenLastCalledWith('curva', 0, expect.closeTo(-6), null);
  expect(p.getObjects()[1]).toMatchObject({ pts: [[expect.closeTo(-6), 2]] });
});

test('two fingers zoom what lies between them; flat ones give x a scale of its own; the one that stays starts nothing', () => {
  let p = haz();
  const pinza = (a: [number, number], b: [number, number], c: [number, number], d: [number, number]) => {
    p.setView(VISTA, true);
    puntero(p, 'down', a, { tipo: 'touch', id: 1 });
    puntero(p, 'down', b, { tipo: 'touch', id: 2 });
    puntero(p, 'move', c, { tipo: 'touch', id: 1 });
    puntero(p, 'move', d, { tipo: 'touch', id: 2 });
    puntero(p, 'up', d, { tipo: 'touch', id: 2 });
    const v = redondo(p.getView());
    puntero(p, 'move', px(0, 0), { tipo: 'touch', id: 1 });
    expect(redondo(p.getView())).toEqual(v);
    puntero(p, 'up', px(0, 0), { tipo: 'touch', id: 1 });
    return v;
  };
  expect(pinza(px(-1, -1), px(1, 1), px(-2, -2), px(2, 2))).toEqual({ x0: -5, x1: 5, y0: -2.5, y1: 2.5 });
  p.setOpts({ iguales: true });
  expect(pinza(px(-1, 0), px(1, 0), px(-2, 0), px(2, 1))).toMatchObject({ x0: -5, x1: 5 });
  expect(p.getOpts().iguales).toBe(false);

  p = haz({ conAngulos: true });
  p.setOpts({ iguales: true });
  expect(pinza(px(-1, 0), px(1, 0), px(-2, 0), px(2, 0))).toEqual({ x0: -5, x1: 5, y0: -2.5, y1: 2.5 });
  expect(p.getOpts().iguales).toBe(true);
});

test('the wheel is for the sheet until the plane is clicked; the sheet does not zoom with it', async () => {
  const p = haz();
  const hoja = vi.fn();
  document.body.addEventListener('wheel', hoja);
  const rueda = (o: WheelEventInit): boolean => {
    const [clientX, clientY] = px(0, 0);
    return p.canvas.dispatchEvent(new WheelEvent('wheel', { clientX, clientY, bubbles: true, cancelable: true, ...o }));
  };
  const ancho = () => p.getView().x1 - p.getView().x0;
  const alto = () => p.getView().y1 - p.getView().y0;
  expect(rueda({ deltaY: 100 })).toBe(true);
  expect([ancho(), hoja.mock.calls.length]).toEqual([20, 1]);
  expect(p.el.querySelector('.ggl-hint-aviso')?.textContent).toContain('Ctrl');
  expect(rueda({ deltaY: 100, ctrlKey: true })).toBe(false);
  expect([ancho(), hoja.mock.calls.length]).toEqual([expect.closeTo(22.4), 1]);
  p.canvas.focus();
  rueda({ deltaY: -100 });
  expect([ancho(), alto()]).toEqual([expect.closeTo(20), expect.closeTo(10)]);
  // Browsers turn Shift and the wheel sideways.
  rueda({ deltaX: 100, shiftKey: true });
  expect([ancho(), alto()]).toEqual([expect.closeTo(22.4), expect.closeTo(10)]);
  rueda({ deltaX: -100, shiftKey: true });
  for (let i = 0; i < 60; i++) rueda({ deltaY: 2 });
  expect(ancho()).toBeLessThan(30);
  document.body.removeEventListener('wheel', hoja);
});

test('keys zoom, move and reset; with Ctrl they are not the plane’s', async () => {
  const p = haz();
  p.canvas.focus();
  const tecla = (key: string, o: KeyboardEventInit = {}) =>
    p.canvas.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true, ...o }));
  expect(tecla('+')).toBe(false);
  expect(redondo(p.getView())).toEqual({ x0: -8, x1: 8, y0: -4, y1: 4 });
  tecla('ArrowUp');
  expect(redondo(p.getView())).toEqual({ x0: -8, x1: 8, y0: -3.36, y1: 4.64 });
  tecla('0');
  expect(p.getView()).toEqual(VISTA);
  expect(tecla('+', { ctrlKey: true })).toBe(true);
  expect(tecla('a')).toBe(true);
  for (let i = 0; i < 200; i++) tecla('+');
  expect(p.el.querySelector('.ggl-hint')?.textContent).toBe(
    'ya no se puede acercar más: los números perderían precisión',
  );
});

test('points are moved with the keys too, to round places, and their host hears where they stay', async () => {
  const [onDrag, onDragEnd] = [vi.fn(), vi.fn()];
  const p = haz({ onDrag, onDragEnd });
  p.setObjects([
    {
      tipo: 'puntos',
      id: 'a',
      nombre: 'Foco',
      pts: [
        [1.234, 1],
        [3, 0],
      ],
      drag: true,
    },
  ]);
  await userEvent.click(p.canvas, { position: { x: 40, y: 40 } });
  await userEvent.keyboard('{Enter}{ArrowRight}{ArrowUp}');
  expect(onDrag.mock.calls.map((c) => c.slice(1))).toEqual([
    [0, 1.3, 1],
    [0, 1.3, 1.1],
  ]);
  expect(p.getView()).toEqual(VISTA);
  await userEvent.keyboard('{Enter}');
  // told once more where somebody rests between two keys
  expect(new Set(onDragEnd.mock.calls.map(String))).toEqual(new Set(['a,0']));
  await userEvent.keyboard('{Escape}{ArrowRight}');
  expect(onDrag).toHaveBeenCalledTimes(2);
  expect(p.getView().x0).toBeGreaterThan(-10);
  await vi.waitFor(() => expect(p.canvas.getAttribute('aria-label')).toMatch(/Foco.*x de -8,4 a 11,6/));
});

test('a key moves a point as far as its host needs to see a move', async () => {
  const en = { x: 3, y: 40 };
  const punto = (): ObjetoPlano => ({ tipo: 'puntos', id: 'a', pts: [[en.x, en.y]], drag: true });
  const p = haz({
    onDrag: (_id, _k, x, y) => {
      const [antes, ahora] = [`${en.x} ${en.y}`, `${Math.round(x)} ${10 * Math.round((y ?? 0) / 10)}`];
      [en.x, en.y] = ahora.split(' ').map(Number) as [number, number];
      p.setObjects([punto()]);
      return ahora !== antes;
    },
  });
  p.setObjects([punto()]);
  await userEvent.click(p.canvas, { position: { x: 40, y: 40 } });
  await userEvent.keyboard('{Enter}{ArrowRight}{ArrowRight}{ArrowLeft}');
  expect(en).toEqual({ x: 4, y: 40 });
  await userEvent.keyboard('{ArrowDown}');
  expect(en).toEqual({ x: 4, y: 40 });
});

test('a double click resets the view, two quick presses of a button do not', async () => {
  const p = haz();
  p.setView({ x0: 0 }, true);
  await userEvent.dblClick(p.el.querySelector('[data-accion="zin"]')!);
  expect(redondo(p.getView())).toEqual({ x0: 1.8, x1: 8.2, y0: -3.2, y1: 3.2 });
  await userEvent.dblClick(p.canvas, { position: { x: 30, y: 30 } });
  expect(p.getView()).toEqual(VISTA);
});

test('a rectangle and the rulers stretch the axes, also on a sheet that is zoomed', () => {
  const p = haz({}, { transform: 'scale(0.5)', transformOrigin: '0 0' });
  p.setMode('zoom');
  arrastra(p, px(1, 1), px(5, 3));
  expect(redondo(p.getView())).toEqual({ x0: 1, x1: 5, y0: 1, y1: 3 });
  arrastra(p, px(1, 1), px(5, 1.3));
  expect(redondo(p.getView())).toEqual({ x0: 1, x1: 5, y0: 1, y1: 3 });
  p.setView(VISTA, true);
  p.setOpts({ reglas: true, iguales: true });
  arrastra(p, [100, 205], [260, 205]);
  expect(p.getView().x1).toBeCloseTo(10 / Math.E);
  expect(p.getOpts().iguales).toBe(false);
});

test('the window: given bounds only, null for missing, nothing unsound, equal scales', async () => {
  paraElReloj();
  const onView = vi.fn();
  const p = haz({ onView });
  p.setView({ y0: 2, y1: 5 }, true);
  expect(p.getView()).toEqual({ x0: -10, x1: 10, y0: 2, y1: 5 });
  for (const v of [{ x0: 10 }, { x1: 1e31 }, { x0: 1000, x1: 1000 + 1e-10 }]) p.setView(v);
  p.setView({ x0: null, y0: null } as never);
  expect(p.getView()).toEqual({ x0: -10, x1: 10, y0: 2, y1: 5 });
  p.setOpts({ iguales: true });
  expect(redondo(p.getView())).toEqual({ x0: -10, x1: 10, y0: -1.5, y1: 8.5 });
  p.setEqual(false);
  p.reset();
  expect(p.getOpts().iguales).toBe(true);
  p.destroy();
  await pasan(1000);
  expect(onView).not.toHaveBeenCalled();
});

test('the host is told who changed the view', async () => {
  const onView = vi.fn();
  const p = haz({ onView });
  p.setObjects([{ tipo: 'vector', de: [0, 0], a: [3, 4] }]);
  const boton = (accion: string) => p.el.querySelector<HTMLElement>(`[data-accion="${accion}"]`)!.click();
  const casos: [() => void, string, object][] = [
    [() => p.fit(), 'medida', { iguales: false, fit: true }],
    [() => p.reset(), 'medida', { iguales: false, reset: true }],
    [() => boton('eq'), 'mano', { iguales: true }],
    [() => boton('zin'), 'mano', {}],
    [() => p.setView({ x0: -1 }), 'mano', {}],
  ];
  for (const [cambia, quien, extra] of casos) {
    onView.mockClear();
    cambia();
    await vi.waitFor(() => expect(onView).toHaveBeenCalledOnce());
    expect(onView.mock.calls[0]).toEqual([p.getView(), quien, extra]);
    expect(p.quien()).toBe(quien);
  }
});

test('a window that was asked for whole stays whole in every size, and comes back as it was', async () => {
  const onView = vi.fn();
  const p = haz({ onView });
  const v = { x0: 0, x1: 4, y0: 0, y1: 30 };
  p.muestra(v, { entera: true, casa: true, iguales: true });
  const antes = p.getView();
  expect(antes).toMatchObject({ y0: 0, y1: 30 });
  expect(antes.x1 - antes.x0).toBeGreaterThan(30);
  const { width } = p.el.parentElement!.style;
  p.el.parentElement!.style.width = '200px';
  await vi.waitFor(() => expect(p.getView().x1).toBeLessThan(antes.x1));
  expect(p.getView().y1 - p.getView().y0).toBeGreaterThanOrEqual(30);
  p.el.parentElement!.style.width = width;
  await vi.waitFor(() => expect(p.getView()).toEqual(antes));
  p.setView({ x0: -1 });
  p.reset();
  expect(p.getView()).toEqual(antes);
  expect(p.quien()).toBe('medida');
});

test('a plane that was too small for any scale comes back to life', async () => {
  const p = haz();
  p.setOpts({ reglas: true, iguales: true });
  const host = p.el.parentElement!;
  host.style.width = '58px';
  await trasMedir();
  host.style.width = '420px';
  await trasMedir();
  expect(Object.values(p.getView()).every(Number.isFinite)).toBe(true);
});

test('a choice of colour holds for the whole group until the owner changes the object', async () => {
  const onStyle = vi.fn();
  const p = haz({ onStyle });
  const barras = (color: string, x = 0): ObjetoPlano[] =>
    [0, 1, 2].map((i) => ({
      tipo: 'area',
      id: `b${i}`,
      grupo: 'h',
      nombre: 'Histograma',
      color,
      pts: [
        [x + i, 0],
        [x + i + 1, 0],
        [x + i + 1, 2],
      ],
    }));
  p.setObjects(barras('#112233'));
  p.setMode('select');
  arrastra(p, px(2.8, 0.5), px(2.8, 0.5));
  expect(p.getSelection()).toBe('b2');
  await userEvent.click(p.el.querySelector('.torv-pal-sw')!);
  expect(onStyle).toHaveBeenLastCalledWith('b2', expect.objectContaining({ color: '#3b73d9' }), ['b0', 'b1', 'b2']);
  expect(Object.values(p.getStyles()).map((e) => [e.color, e.grosor])).toEqual(Array(3).fill(['#3b73d9', 1]));
  const guardado = p.getStyles();
  p.setStyles(structuredClone(guardado));
  expect(JSON.stringify(p.getStyles())).toBe(JSON.stringify(guardado));
  p.setObjects(barras('#112233', 1));
  expect(p.getStyle('b0')!.color).toBe('#3b73d9');
  p.setObjects(barras('#445566', 1));
  expect(p.getStyles()).toEqual({});
});

test('what is chosen is marked on the screen, and not on paper', () => {
  const p = haz();
  const pts: [number, number][] = [
    [-5, 0],
    [5, 2],
  ];
  p.setObjects([
    { tipo: 'linea', id: 'raya', pts },
    { tipo: 'puntos', id: 'puntos', pts },
  ]);
  const enPapel = (): string => {
    ponComoPapel(true);
    const foto = p.canvas.toDataURL();
    ponComoPapel(false);
    return foto;
  };
  const limpio = enPapel();
  const enPantalla = p.canvas.toDataURL();
  for (const id of ['raya', 'puntos']) {
    p.select(id);
    expect(enPapel() === limpio).toBe(true);
    expect(p.canvas.toDataURL() === enPantalla).toBe(false);
  }
});

test('a slider of the palette is not let go when its host answers a change with new objects', () => {
  const linea = (grosor: number): ObjetoPlano[] => [
    {
      tipo: 'linea',
      id: 'l',
      grosor,
      pts: [
        [0, 0],
        [1, 1],
      ],
    },
  ];
  const p = haz({ onStyle: (_, estilo) => p.setObjects(linea(estilo!.grosor!)) });
  p.setObjects(linea(2));
  p.select('l');
  const grosor = () => p.el.querySelector<HTMLInputElement>('[aria-label="Grosor del trazo"]')!;
  const antes = grosor();
  antes.value = '5';
  antes.dispatchEvent(new Event('input'));
  expect(p.getStyle('l')!.grosor).toBe(5);
  expect(grosor()).toBe(antes);
});

test('one damaged object costs only itself, and its sheet can hold no name that breaks the plane', () => {
  const onDibuja = vi.fn();
  const p = haz({ onDibuja });
  p.setObjects([
    { tipo: 'linea', id: '__proto__' } as never,
    { tipo: 'imagen', id: 'roto', x0: 0, x1: 1, y0: 0, y1: 1, rgba: 3, ancho: 1, alto: 1 } as never,
    null as never,
    { tipo: 'puntos', id: 'constructor', pts: [[0, 0]], color: '#00ff00', radio: 9 },
  ]);
  p.setStyles({ constructor: { radio: -5 } } as never);
  p.setStyles(null);
  p.redraw();
  expect(onDibuja).toHaveBeenCalled();
  const [x, y] = px(0, 0);
  const escala = p.canvas.width / 420;
  const pixel = p.canvas.getContext('2d')!.getImageData(x * escala, y * escala, 1, 1).data;
  expect([...pixel.slice(0, 3)]).toEqual([0, 255, 0]);
});

test('an export shows circles as circles, in the colours of white paper when asked', async () => {
  const p = haz();
  p.el.parentElement!.dataset.theme = 'dark';
  p.setOpts({ iguales: true, ejes: false, rejilla: false });
  p.setObjects([
    {
      tipo: 'puntos',
      pts: [
        [0, 0],
        [4, 0],
        [0, 4],
      ],
      color: 'var(--ink)',
    },
  ]);
  const svg = (o = {}) => new DOMParser().parseFromString(p.toSVG({ w: 900, h: 900, ...o }), 'image/svg+xml');
  const puntos = [...svg().querySelectorAll('circle')].map((c) => [
    Number(c.getAttribute('cx')),
    Number(c.getAttribute('cy')),
  ]);
  const [[ox, oy], [ax], [, by]] = puntos as [[number, number], [number, number], [number, number]];
  expect(ax - ox).toBeCloseTo(oy - by, 0);
  const colores = (o = {}) => ['rect', 'circle'].map((n) => svg(o).querySelector(n)!.getAttribute('fill'));
  expect(colores()).toEqual(['#18212d', '#e3e9f0']);
  expect(colores({ claro: true })).toEqual(['#ffffff', '#16202b']);
  p.setObjects([{ tipo: 'puntos', pts: [[0, 0]] }]);
  p.redraw();
  expect(colores({ claro: true })[1]).toBe('#1f4fb5');
  const dibujo = new Image();
  dibujo.src = p.toPNG();
  await dibujo.decode();
  expect([dibujo.width, dibujo.height]).toEqual([840, 436]);
});

test('texts count their offset downwards, or upwards where the host says so', () => {
  const alto = (dyArriba: boolean) => {
    const p = haz({ dyArriba });
    p.setObjects([{ tipo: 'texto', x: 0, y: 0, txt: 'aquí', dy: 30 }]);
    const textos = new DOMParser().parseFromString(p.toSVG(), 'image/svg+xml').querySelectorAll('text');
    return Number([...textos].find((t) => t.textContent === 'aquí')!.getAttribute('y'));
  };
  expect([alto(false), alto(true)]).toEqual([140, 80]);
});

test('a line of text that the upper or the lower edge would cut is written inside', () => {
  const p = haz();
  p.setObjects([5, -5].map((y) => ({ tipo: 'texto', x: 0, y, txt: `a ${y}` })));
  const textos = new DOMParser().parseFromString(p.toSVG(), 'image/svg+xml').querySelectorAll('text');
  const alto = (y: number): number =>
    Number([...textos].find((t) => t.textContent === `a ${y}`)!.getAttribute('y')) - px(0, y)[1];
  expect(alto(5)).toBeGreaterThan(5);
  expect(alto(-5)).toBeLessThan(-5);
});

test('a number of an axis goes to the other side of it where a point would lie on it', () => {
  const p = haz();
  const lado = (y: number): number => {
    p.setObjects([{ tipo: 'puntos', id: 'a', pts: [[4, y]] }]);
    const textos = new DOMParser().parseFromString(p.toSVG(), 'image/svg+xml').querySelectorAll('text');
    return Math.sign(Number([...textos].find((t) => t.textContent === '4')!.getAttribute('y')) - px(4, 0)[1]);
  };
  const bajo = 14 / (px(0, -1)[1] - px(0, 0)[1]);
  expect([lado(3), lado(-bajo), lado(0)]).toEqual([1, -1, 1]);
});

test('a plane never shown says so in its picture', () => {
  const p = haz({}, { display: 'none' });
  expect(p.toSVG()).toMatch(/^<svg [^>]*width="0"/);
  expect(p.toSVG(300, 200)).toMatch(/^<svg [^>]*width="300"/);
});

test('a plane that follows another is painted in the same frame', async () => {
  const b = haz();
  const orden: string[] = [];
  const a = haz({
    onDibuja: (v) => {
      orden.push('a');
      if (b.getView().x0 !== v.x0) b.setView({ x0: v.x0, x1: v.x1 }, true);
    },
  });
  await trasMedir();
  orden.length = 0;
  requestAnimationFrame(() => orden.push('fotograma'));
  a.setView({ x0: -3, x1: 3 }, true);
  await new Promise(requestAnimationFrame);
  const imagen = b.toSVG();
  expect(b.getView()).toMatchObject({ x0: -3, x1: 3 });
  expect(imagen).toContain('<svg');
  expect(orden.filter((o) => o === 'a')).toHaveLength(1);
});

test('the panel stays inside, moves with keys, and the wheel of hints tells the coordinates', async () => {
  const p = haz();
  const panel = p.el.querySelector<HTMLElement>('.ggl-panel')!;
  const asa = p.el.querySelector<HTMLElement>('.ggl-grip')!;
  asa.focus();
  for (let i = 0; i < 30; i++)
    asa.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowLeft', shiftKey: true, bubbles: true }));
  expect(panel.offsetLeft).toBe(0);
  puntero(p, 'move', px(2.5, -1), { buttons: 0 });
  expect(p.el.querySelector('.ggl-hint')!.textContent).toBe('x = 2,5   y = -1');
});

const conNombres = (n: number): ObjetoPlano[] =>
  Array.from({ length: n }, (_, i) => ({ tipo: 'linea', id: `c${i}`, pts: [[0, i]], nombre: `Curva número ${i}` }));
/** The texts of a picture, with their places. */
const textos = (svg: string) =>
  [...svg.matchAll(/<text x="([\d.-]+)" y="([\d.-]+)"[^>]*>([^<]*)/g)].map(([, x, y, t]) => ({ x: +x!, y: +y!, t }));

test('the legend stands above the drawing, in three lines at most, and a corner that is asked for still holds', async () => {
  const p = haz();
  const alto = (n: number): number[] => {
    p.setOpts({ leyenda: true });
    p.setObjects(conNombres(n));
    return textos(p.toSVG())
      .filter(({ t }) => /^Curva|^y /.test(t!))
      .map(({ y }) => y);
  };
  expect(new Set(alto(3))).toEqual(new Set([14]));
  expect(Math.max(...alto(40))).toBeLessThanOrEqual(14 + 2 * 18);
  expect(textos(p.toSVG()).some(({ t }) => /^y \d+ más$/.test(t!))).toBe(true);
  // what is drawn begins below it, also for the hand
  const arriba = p.toSVG().match(/<clipPath[^>]*><rect x="8" y="(\d+)"/)![1];
  expect(Number(arriba)).toBeGreaterThan(40);
  p.setOpts({ leyendaEn: 'abajo-derecha' });
  expect(p.toSVG()).toContain('<clipPath');
  expect(p.toSVG().match(/<clipPath[^>]*><rect x="8" y="(\d+)"/)![1]).toBe('10');
});

test('the name of a point stands beside its disc, and goes along while it moves', async () => {
  // pictures that follow at once are a movement, however long a busy machine takes for them
  paraElReloj(['performance']);
  await import('../../math/vectores/rotulos');
  const p = haz();
  const pinta = (x: number): void => {
    p.setObjects([
      { tipo: 'puntos', id: 'p', pts: [[x, 0]], radio: 6 },
      {
        tipo: 'linea',
        id: 'l',
        pts: [
          [4, -5],
          [4, 5],
        ],
      },
      { tipo: 'texto', id: 't', x, y: 0, txt: 'P' },
    ]);
    p.redraw();
  };
  const cajas: number[][] = [];
  await trasMedir();
  await pasan(250);
  for (let x = -3; x < 8; x += 0.25) {
    pinta(x);
    const { x0, x1, y0, y1 } = p.getLabels()[0]!.caja!;
    const [cx, cy] = px(x, 0);
    expect(x0 > cx + 6 || x1 < cx - 6 || y0 > cy + 6 || y1 < cy - 6).toBe(true);
    cajas.push([Math.round(x0 - cx), Math.round(y0 - cy)]);
  }
  expect(new Set(cajas.map(String)).size).toBe(1);
});

test('a finger takes a point from as far as it covers, and of two the nearest', () => {
  const onPuntoClic = vi.fn();
  const p = haz({ onPuntoClic });
  p.setObjects([
    {
      tipo: 'puntos',
      id: 'p',
      pts: [
        [0, 0],
        [1, 0],
      ],
      drag: true,
    },
  ]); // 20 px apart
  const toca = (x: number, tipo: string): void => {
    const en: [number, number] = [px(0, 0)[0] + x, px(0, 0)[1]];
    puntero(p, 'down', en, { tipo });
    puntero(p, 'up', en, { tipo });
  };
  toca(14, 'touch');
  expect(onPuntoClic).toHaveBeenLastCalledWith('p', 1);
  toca(-21, 'touch');
  expect(onPuntoClic).toHaveBeenLastCalledWith('p', 0);
  toca(-21, 'mouse');
  expect(onPuntoClic).toHaveBeenCalledTimes(2);
});

test('letters measured in world units grow with the drawing, and stay within their width', () => {
  const p = haz();
  p.setObjects([
    { tipo: 'texto', id: 'a', x: 0, y: 0, txt: 'alto', alto: 1 },
    { tipo: 'texto', id: 'b', x: 0, y: 2, txt: 'muchas letras en poco sitio', alto: 1, ancho: 4 },
    { tipo: 'texto', id: 'c', x: 0, y: -2, txt: 'encoge', size: 12, encoge: 30 },
  ]);
  const tam = (txt: string): number => {
    const hoja = new DOMParser().parseFromString(p.toSVG(), 'image/svg+xml');
    const suyo = [...hoja.querySelectorAll('text')].find((t) => t.textContent === txt);
    return Number.parseFloat(suyo!.getAttribute('font-size')!);
  };
  expect(tam('alto')).toBeCloseTo(20, 0);
  expect(tam('encoge')).toBeCloseTo(8, 0);
  const apretado = tam('muchas letras en poco sitio');
  expect(apretado).toBeLessThan(9);
  p.setView({ x0: -5, x1: 5, y0: -2.5, y1: 2.5 });
  expect([tam('alto'), tam('muchas letras en poco sitio') / apretado]).toEqual([
    expect.closeTo(40, 0),
    expect.closeTo(2, 1),
  ]);
  expect(tam('encoge')).toBe(12);
});

test('a finger scrolls the page until it has tapped the plane; points and two fingers are the plane’s at once', () => {
  const [onClick, onDrag] = [vi.fn(), vi.fn()];
  let elegido = false;
  const p = haz({ onClick, onDrag, trasToque: () => elegido });
  p.setObjects([{ tipo: 'puntos', id: 'p', pts: [[5, 2]], drag: true }]);
  const dedo = { tipo: 'touch' };
  const vista = (): string => JSON.stringify(redondo(p.getView()));
  const antes = vista();
  const toca = (): void => {
    for (const ev of ['down', 'up']) puntero(p, ev, px(-3, 1), dedo);
  };
  const touch = (): string => getComputedStyle(p.canvas).touchAction;
  arrastra(p, px(0, 0), px(4, 0), dedo);
  expect([vista(), touch()]).toEqual([antes, 'pan-x pan-y']);
  // the first tap chooses what it lies in, and is no press yet
  toca();
  expect([onClick.mock.calls.length, touch()]).toEqual([0, 'none']);
  elegido = true;
  document.body.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  expect(touch()).toBe('pan-x pan-y');
  arrastra(p, px(5, 2), px(6, 3), dedo);
  expect(onDrag).toHaveBeenCalled();
  puntero(p, 'down', px(-1, -1), { ...dedo, id: 1 });
  puntero(p, 'down', px(1, 1), { ...dedo, id: 2 });
  puntero(p, 'move', px(3, 3), { ...dedo, id: 2 });
  for (const id of [1, 2]) puntero(p, 'up', px(0, 0), { ...dedo, id });
  expect(vista()).not.toBe(antes);
  toca();
  expect([onClick.mock.calls.length, touch()]).toEqual([1, 'none']);
  const ahora = vista();
  arrastra(p, px(0, 0), px(4, 0), dedo);
  expect(vista()).not.toBe(ahora);
});
