/*
 * Checks the scene in a real browser, through the object that GG3D returns and through events sent
 * to its canvas. A test first calls monta, which fills the shared host and escena that the other
 * helpers read; afterEach takes both down again. Painting is judged by spying on fillText, by
 * reading pixels or by the info given to alPintar, and since frames are painted later, those tests
 * wait for them.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { paraElReloj, pasan } from '../../../tools/reloj';
import { el } from '../dom';
import { GG3D } from '.';
import type { ConfEscena, Escena3D, InfoCuadro, ObjetoEscena, P3 } from './tipos';

/**
 * U runs along x and V along y, so the middle of U at [1, 0, 0] is a place where a click can mean
 * U alone.
 */
const U: ObjetoEscena = { tipo: 'vector', id: 'u', a: [2, 0, 0], nombre: 'u' };
const V: ObjetoEscena = { tipo: 'vector', id: 'v', a: [0, 2, 0], nombre: 'v' };

let escena: Escena3D;
let host: HTMLElement;

function monta(objs: ObjetoEscena[], cfg: ConfEscena = {}): HTMLCanvasElement {
  // Held at the top left corner of the window, so a projected canvas pixel can be sent as clientX
  // and clientY without an offset.
  host = el('div', { style: { width: '400px', height: '300px', position: 'fixed', top: 0, left: 0 } });
  document.body.append(host);
  escena = GG3D(host, cfg).setObjetos(objs);
  return host.querySelector('canvas')!;
}

afterEach(() => {
  // The last test ends its scene itself, so destroy has to bear a second call here.
  escena.destroy();
  host.remove();
  vi.restoreAllMocks();
});

/**
 * Two frames, because the first callback may run before the paint that the scene has asked for; by
 * the second it is done.
 */
const fotograma = () => new Promise((listo) => requestAnimationFrame(() => requestAnimationFrame(listo)));
const pista = () => host.querySelector('.gg3-hint')!;

/** What a frame writes on the canvas. */
async function escrito(): Promise<string[]> {
  // The spy has to be in place before the redraw, or the texts of that frame would be missed.
  const escribe = vi.spyOn(CanvasRenderingContext2D.prototype, 'fillText');
  escena.redraw();
  await fotograma();
  return escribe.mock.calls.map(([t]) => t);
}

/**
 * The button counts as pressed unless mas says otherwise: a mouse move with buttons 0 is taken as
 * a lost release and cancels the gesture.
 */
const puntero = (en: EventTarget, tipo: string, x: number, y: number, mas: PointerEventInit = {}) =>
  en.dispatchEvent(
    new PointerEvent(tipo, {
      clientX: x,
      clientY: y,
      pointerId: 5,
      buttons: 1,
      bubbles: true,
      pointerType: 'mouse',
      ...mas,
    }),
  );

function enPantalla(p: P3): [number, number] {
  const { x, y } = escena.camara().proyecta(p);
  return [x, y];
}

test('a name has its subscript below the line, smaller', async () => {
  monta([{ ...U, nombre: 'F_12' }]);
  // The base and the subscript must come as two separate texts, and the raw name with its
  // underscore must not be written.
  const letras = new Set(await escrito());
  expect([letras.has('F'), letras.has('12'), letras.has('F_12')]).toEqual([true, true, false]);
});

test('an empty scene says why, and what could not be drawn is counted', async () => {
  // One component that is not a number is enough to keep the whole arrow from being drawn.
  const mal = (): ObjetoEscena => ({ tipo: 'vector', a: [1, Number.NaN, 0] });
  monta([]);
  // An exact match: nothing else is written, so an empty scene has no axis labels either.
  expect(await escrito()).toEqual(['Todavía no hay nada que dibujar.', 'Escribe un vector y vuelve a calcular.']);
  escena.setObjetos([mal()]);
  expect(await escrito()).toContain('Sus componentes no son números.');
  escena.setObjetos([mal(), mal()]);
  expect(await escrito()).toContain('Ninguno trae componentes que sean números.');
  escena.setObjetos([U, mal()]);
  // One good object is enough for a normal scene with its axes; the bad one becomes a notice,
  // worded in the singular for one and in the plural for three below.
  expect(await escrito()).toEqual(expect.arrayContaining(['u', 'x', 'y', 'z', '1', 'Falta 1 objeto: no son números']));
  escena.setObjetos([U, mal(), mal(), mal()]);
  expect(await escrito()).toContain('Faltan 3 objetos: no son números');
  expect(pista().textContent).toBe('az 32°  ·  el 22°  ·  perspectiva');
});

test('a scene is framed when its room changes, not at every recalculation', () => {
  monta([U]);
  escena.zoom(2);
  // Gives an arrow of length x and tells the zoom after it. Going from 2 to 2.01 keeps the user's
  // zoom of 2; 2.2 is enough of a change to frame anew, which puts it back to 1.
  const a = (x: number) => escena.setObjetos([{ ...U, a: [x, 0, 0] }] as ObjetoEscena[]).getVista().zoom;
  expect([a(2.01), a(2.2)]).toEqual([2, 1]);
  expect(escena.zoom(2).encuadrar().getVista()).toMatchObject({ zoom: 1, panX: 0, panY: 0 });
  escena.setOpciones({ autoEncuadre: false }).zoom(3);
  // With automatic framing off, even an arrow many times longer leaves the zoom alone.
  expect(a(50)).toBe(3);
});

test('a click chooses; a drag, the right button and a press that was taken away do not', () => {
  const canvas = monta([U, V]);
  const en = enPantalla([1, 0, 0]);
  const pulsa = (fin: string, dx = 0, mas: PointerEventInit = {}) => {
    // Clears what the press before chose, so the answer belongs to this press.
    escena.select(null);
    puntero(canvas, 'pointerdown', ...en, mas);
    if (dx) puntero(canvas, 'pointermove', en[0] + dx, en[1], mas);
    // The cancel is sent with x 0, away from the press, and any ending has buttons 0 because
    // nothing is held by then.
    puntero(canvas, fin, fin === 'pointercancel' ? 0 : en[0] + dx, en[1], { ...mas, buttons: 0 });
    return escena.getSelection();
  };
  expect(pulsa('pointerup')).toBe('u');
  expect(host.querySelector<HTMLElement>('.gg3-pal')!.hidden).toBe(false);
  expect(pulsa('pointercancel')).toBeNull();
  expect(pulsa('pointerup', 0, { button: 2, buttons: 2 })).toBeNull();
  // Shift makes the press a pan, and a press chooses only when it was a turn that did not move.
  expect(pulsa('pointerup', 0, { shiftKey: true })).toBeNull();
  // Five pixels are more than the four that pass as a tremble, so this is a drag.
  expect(pulsa('pointerup', 5)).toBeNull();
  // Only that drag turned the scene: 5 pixels at 0.42 degrees each take 2.1 from 32, which leaves
  // 29.9.
  expect(escena.getVista().azimut).toBeCloseTo(32 - 5 * 0.42);
});

test('a tap chooses with its click, which would else press the palette that opens under the finger', () => {
  const canvas = monta([U, V]);
  const en = enPantalla([1, 0, 0]);
  for (const tipo of ['pointerdown', 'pointerup']) puntero(canvas, tipo, ...en, { pointerType: 'touch' });
  // Lifting the finger just keeps the place of the tap; the choice waits for the click.
  expect(escena.getSelection()).toBeNull();
  // This click carries no position of its own, so u can be found only from the place that was
  // kept.
  canvas.click();
  expect(escena.getSelection()).toBe('u');
});

test('a second finger moves and zooms, and the first goes on from where it is', () => {
  const canvas = monta([U]);
  const dedo = (tipo: string, pointerId: number, x: number, y: number) =>
    puntero(canvas, tipo, x, y, { pointerId, pointerType: 'touch' });
  // The fingers start 100 pixels apart with their middle at 150. Moving the second to 300 doubles
  // the spread and brings the middle to 200: zoom 2 and a pan of 50, without any turn.
  dedo('pointerdown', 1, 100, 100);
  dedo('pointerdown', 2, 200, 100);
  dedo('pointermove', 2, 300, 100);
  expect(escena.getVista()).toMatchObject({ zoom: 2, panX: 50, azimut: 32 });
  // The gesture is measured again from the finger that stays. Without that, the middle would jump
  // from 200 back to 100 at the next move.
  dedo('pointerup', 2, 300, 100);
  // Ten pixels more on top of 50: the gesture goes on as a pan with one finger left.
  dedo('pointermove', 1, 110, 100);
  expect(escena.getVista()).toMatchObject({ panX: 60 });
  dedo('pointerup', 1, 110, 100);
  expect(escena.getSelection()).toBeNull();
});

test('the wheel belongs to the sheet until the scene has the focus', () => {
  const canvas = monta([U]);
  // Tells whether the scene took the turn for itself (suya) and whether it still went up to the
  // host (sube).
  const rueda = (mas: WheelEventInit) => {
    const ev = new WheelEvent('wheel', { clientX: 300, clientY: 100, bubbles: true, cancelable: true, ...mas });
    const alPadre = vi.fn();
    host.addEventListener('wheel', alPadre, { once: true });
    canvas.dispatchEvent(ev);
    // The once option removes the listener only if it fired; a turn that was stopped would leave
    // it there for the next one.
    host.removeEventListener('wheel', alPadre);
    return { suya: ev.defaultPrevented, sube: alPadre.mock.calls.length === 1 };
  };
  expect(rueda({ deltaY: -100 })).toEqual({ suya: false, sube: true });
  expect(pista().classList.contains('gg3-hint-aviso')).toBe(true);
  expect(escena.getVista().zoom).toBe(1);
  expect(rueda({ deltaY: -100, ctrlKey: true })).toEqual({ suya: true, sube: false });
  // A turn of 100 is too large to pass for a touchpad pinch, so the ordinary base applies even
  // with Ctrl: about 1.17.
  expect(escena.getVista().zoom).toBeCloseTo(1.0016 ** 100);
  canvas.focus();
  // Three lines, as other browsers count.
  rueda({ deltaY: 3, deltaMode: 1 });
  // Three lines of 33 pixels make 99, which nearly undoes the 100 from before: 1.0016 is left,
  // equal to 1 within one decimal.
  expect(escena.getVista().zoom).toBeCloseTo(1, 1);
});

test('who listens hears what the scene shows now, also without coming to it', async () => {
  const canvas = monta([]);
  // The label need not be there when the call returns, so it is polled for.
  await vi.waitFor(() => expect(canvas.getAttribute('aria-label')).toContain('Vacía'));
  escena.setObjetos([U]);
  await vi.waitFor(() => expect(canvas.getAttribute('aria-label')).toMatch(/u; vista/));
});

test('keys turn, zoom and choose views; those of the page pass', () => {
  const canvas = monta([U]);
  // dispatchEvent gives false when the default was prevented, so true here means that the scene
  // used the key.
  const tecla = (key: string, mas: KeyboardEventInit = {}) =>
    !canvas.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true, ...mas }));
  expect([tecla('+'), tecla('='), tecla('ArrowLeft'), tecla('ArrowUp')]).toEqual([true, true, true, true]);
  // Two steps of 1.18, then 6 degrees off the azimuth of 32 and 6 more on the elevation of 22.
  expect(escena.getVista()).toMatchObject({ zoom: expect.closeTo(1.18 ** 2), azimut: 26, elevacion: 28 });
  // Escape passes because nothing is chosen, and toString because names inherited from Object are
  // not commands.
  expect([tecla('+', { ctrlKey: true }), tecla('Escape'), tecla('a'), tecla('toString')]).toEqual([
    false,
    false,
    false,
    false,
  ]);
  tecla('1');
  expect(escena.getVista()).toMatchObject({ zoom: 1, azimut: 270, elevacion: 89.5 });
  tecla('0');
  expect(escena.getVista()).toMatchObject({ azimut: 32, elevacion: 22 });
  escena.select('u');
  expect([tecla('Escape'), escena.getSelection()]).toEqual([true, null]);
});

test('the palette styles a group, and gives it back its own style', () => {
  const onStyle = vi.fn();
  monta(
    [
      { ...U, grupo: 'G' },
      { ...V, grupo: 'G', grosor: 5 },
    ] as ObjetoEscena[],
    { onStyle },
  );
  escena.select('v');
  const caja = host.querySelector('.gg3-pal')!;
  const grosor = caja.querySelector<HTMLInputElement>('[aria-label="Grosor del trazo"]')!;
  // Setting the value from a script fires no event, so the input event is sent by hand.
  grosor.value = '7';
  grosor.dispatchEvent(new Event('input'));
  // The host hears the chosen object, its style and the ids of the whole group that took it.
  expect(onStyle).toHaveBeenLastCalledWith('v', expect.objectContaining({ grosor: 7 }), ['u', 'v']);
  expect([escena.getStyle('u')!.grosor, escena.getStyle('v')!.grosor]).toEqual([7, 7]);
  caja.querySelector<HTMLButtonElement>('.torv-btn')!.click();
  expect(onStyle).toHaveBeenLastCalledWith('v', null, ['u', 'v']);
  // Back to what each had alone: the default of 2.4 for an arrow, and the 5 that V declares.
  expect([escena.getStyle('u')!.grosor, escena.getStyle('v')!.grosor]).toEqual([2.4, 5]);
});

test('a slider of the palette is not let go when an animation gives new objects', () => {
  monta([U, V]);
  escena.select('v');
  const grosor = (): Element => host.querySelector('[aria-label="Grosor del trazo"]')!;
  const antes = grosor();
  for (const x of [1, 2, 3]) escena.setObjetos([U, { ...V, a: [0, x, 0] } as ObjetoEscena]);
  // The very same element is asked for, not an equal one: a rebuilt slider would lose the drag in
  // progress.
  expect(grosor()).toBe(antes);
  escena.setStyle('v', { grosor: 6 });
  expect((grosor() as HTMLInputElement).value).toBe('6');
});

test('a chosen colour lasts until its host declares another or the object goes', () => {
  monta([U, V]);
  // Both are chosen red. Then u only moves, so it keeps the red, while v comes back declaring
  // green, and that drops its choice.
  const rojo = { u: { color: '#ff0000' }, v: { color: '#ff0000' } };
  escena.setStyles(rojo).setObjetos([
    { ...U, a: [3, 0, 0] },
    { ...V, color: '#00ff00' },
  ] as ObjetoEscena[]);
  expect(escena.getStyles()).toEqual({ u: rojo.u });
  expect(escena.setObjetos([V]).getStyles()).toEqual({});
});

test('a style that no one can paint does not stop the frame', async () => {
  monta([{ tipo: 'punto', id: 'p', p: [1, 1, 1], nombre: 'P' }, U]);
  // The radius is held to 0, and a width that is no number gives way to the default of 2.
  escena.setStyles({ p: { radio: -5, grosor: 'ancho' as never, color: 'ningún color' } });
  expect(await escrito()).toEqual(expect.arrayContaining(['P', 'u']));
});

test('a picture holds what the host paints over the scene, at the size asked for', async () => {
  const infos: InfoCuadro[] = [];
  monta([U], { alPintar: (_, __, info) => void infos.push(info) });
  // Decodes the picture to learn its real size in pixels.
  const mide = async (url: string) => {
    const { width, height } = await createImageBitmap(await (await fetch(url)).blob());
    return [width, height];
  };
  // Forgets the frames painted while mounting, so what follows is counted from zero.
  infos.length = 0;
  // Without a scale the picture has twice the 400 by 300 of the host; with 1 it has the same size.
  expect(await mide(escena.toPNG())).toEqual([800, 600]);
  expect(await mide(escena.toPNG(1, { claro: true }))).toEqual([400, 300]);
  expect(infos.filter((i) => i.exportando)).toHaveLength(2);
  escena.redraw();
  await fotograma();
  // After exporting, an ordinary frame must again report the size on screen and not the picture's.
  expect(infos.at(-1)).toMatchObject({ exportando: false, W: 400, H: 300 });
  expect(infos.at(-1)!.cajasEjes.length).toBeGreaterThan(2);
});

test('an arrow through a ball shows what comes out of it, and hides what is behind', async () => {
  // A ball of radius 1: 17 rows from pole to pole and 17 columns around, the last on top of the
  // first, so the mesh closes.
  const bola = Array.from({ length: 17 }, (_, i) =>
    Array.from({ length: 17 }, (__, j): P3 => {
      const [t, f] = [(Math.PI * i) / 16, (Math.PI * j) / 8];
      return [Math.sin(t) * Math.cos(f), Math.sin(t) * Math.sin(f), Math.cos(t)];
    }),
  );
  const canvas = monta([
    { tipo: 'superficie', malla: bola, opacidad: 1, color: '#0000ff' },
    { tipo: 'vector', id: 'f', de: [-3, 0, 0], a: [3, 0, 0], color: '#ff0000' },
  ]);
  // Axes and grid would paint over the pixels that are sampled below.
  escena.setOpciones({ ejes: false, rejilla: false }).setVista({ azimut: 20, elevacion: 20 });
  await fotograma();
  const color = (x: number): string => {
    // The projection answers in CSS pixels; the bitmap may be denser, so they are scaled by its
    // real width.
    const [px, py] = enPantalla([x, 0, 0]).map((v) => Math.round((v * canvas.width) / 400)) as [number, number];
    const [r, , b] = canvas.getContext('2d')!.getImageData(px, py, 1, 1).data as unknown as [number, number, number];
    return r > b ? 'flecha' : 'bola';
  };
  // The view is from the side of positive x. 2.2 and 1.6 have come out towards the viewer, 0.5 and
  // -0.5 are inside, and -1.3 is out again but behind the ball.
  expect([2.2, 1.6, 0.5, -0.5, -1.3].map(color)).toEqual(['flecha', 'flecha', 'bola', 'bola', 'bola']);
});

test('buttons show how things stand, whoever changed them; an ended scene tells nothing more', async () => {
  paraElReloj();
  const onVista = vi.fn();
  monta([U], { onVista });
  const boton = (a: string) => host.querySelector(`[data-a="${a}"]`)!.getAttribute('aria-pressed');
  expect([boton('grid'), boton('proy'), boton('pal')]).toEqual(['true', 'false', 'false']);
  escena.setOpciones({ rejilla: false }).setVista({ tipo: 'ortografica' });
  expect([boton('grid'), boton('proy')]).toEqual(['false', 'true']);
  await vi.waitFor(() => expect(onVista).toHaveBeenCalledOnce());
  // The zoom leaves a notice waiting, and destroy has to drop it before its 120 milliseconds are
  // over.
  escena.zoom(2).destroy();
  await pasan(1000);
  expect(onVista).toHaveBeenCalledOnce();
  expect(host.childElementCount).toBe(0);
});
