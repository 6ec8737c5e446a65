/*
 * Drives a lab-tiro region in a browser, with the slider, playback, undo, speeds and big window.
 * After loading, the frame functions of the browser are replaced by a queue that pasan() empties,
 * so motion advances by exact steps. The stone thrown at 9.8 m/s is at height 9.8t − 4.9t², from
 * which the expected heights follow.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import '../../core/evaluador';
import '../../css/index.css';
import { Document } from '../../core/documento';
import type { RegionRecord } from '../../core/documento/tipos';
import { el } from '../../kits/dom';
import { TORV } from '../../torv';
import '../lab/ejemplos/tiro.prueba';
import type { LabTiro } from '../lab/ejemplos/tiro.prueba';

/** Up at 9.8 m/s: it lands after 2 s. */
const TIRO: RegionRecord = { type: 'lab-tiro', id: 'r', x: 0, y: 0, campos: { v: '9.8' } };

let doc: Document;
let r: LabTiro;
let ahora: number;
/**
 * Callbacks waiting for the next painted frame, by the id that cancels them.
 */
let fotogramas: Map<number, FrameRequestCallback>;

/**
 * Looks in the card unless given another root, such as that of the big window.
 */
const pieza = <E extends HTMLElement>(clase: string, en = r.el!): E => en.querySelector<E>(`.torv-fis-${clase}`)!;
/**
 * NaN when the stone is not drawn as points, so a comparison with a height fails.
 */
const altura = (plano = r.plano!): number => {
  const piedra = plano.getObjects().find((o) => o.id === 'piedra');
  return piedra?.tipo === 'puntos' ? piedra.pts[0]![1] : Number.NaN;
};
const pasos = (): string[] => doc.history.pila.map((c) => c.label);

/** The page paints so many frames, 50 ms apart. */
function pasan(cuantos: number): void {
  // The queue is copied and emptied before the callbacks run: a frame asked for by one of them
  // waits for the next round. The first frame after a start advances nothing, so 21 frames make 20
  // × 50 ms = 1 s.
  for (let i = 0; i < cuantos; i++) {
    ahora += 50;
    const suyos = [...fotogramas.values()];
    fotogramas.clear();
    for (const f of suyos) f(ahora);
  }
}

/** Moves the slider to a share of the whole, and lets it go. */
function desliza(parte: number): void {
  const desl = pieza<HTMLInputElement>('desl');
  desl.focus();
  // The slider runs from 0 to 1000, so a quarter is 250. The input event moves the drawing, and
  // change lets the slider go, which stores the instant.
  desl.value = String(1000 * parte);
  desl.dispatchEvent(new Event('input'));
  desl.dispatchEvent(new Event('change'));
}

/**
 * Replaces r as well, since loading creates the region anew.
 */
async function carga(registro: RegionRecord): Promise<void> {
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [registro] });
  r = doc.regions.get('r') as LabTiro;
  await vi.waitFor(() => expect(r.plano).not.toBeNull());
}

beforeEach(async () => {
  const papel = el('div', { style: { position: 'relative', width: '900px', height: '900px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
  await carga(TIRO);
  // the clock of the motion is the test's, and nobody else's
  ahora = 0;
  fotogramas = new Map();
  let ultimo = 0;
  vi.spyOn(globalThis, 'requestAnimationFrame').mockImplementation((f) => {
    fotogramas.set(++ultimo, f);
    return ultimo;
  });
  // Cancelling must empty the queue too, or a paused motion would go on in pasan().
  vi.spyOn(globalThis, 'cancelAnimationFrame').mockImplementation((id) => void fotogramas.delete(id));
  // Vitest runs the returned function after each test, which gives the browser its own frames
  // back.
  return () => vi.restoreAllMocks();
});

// Playing 30 frames from 1 s would reach 2.45 s, but the time is held at the end, 2 s. Pressing
// play there starts from 0, and three frames bring it to 0.1 s.
test('it waits for ▶, plays in real time to its end, and then from the start', () => {
  expect([altura(), pieza('lect').textContent]).toEqual([0, 't = 0 s · 1×']);
  pieza('play').click();
  pasan(21);
  expect([r._t, altura()]).toEqual([expect.closeTo(1), expect.closeTo(4.9)]);
  expect(pieza<HTMLInputElement>('desl').value).toBe('500');
  pieza('play').click();
  pasan(3);
  expect(r._t).toBeCloseTo(1);
  pieza('play').click();
  pasan(30);
  expect([r._t, r._reloj, pieza('play').ariaPressed]).toEqual([2, null, 'false']);
  pieza('play').click();
  pasan(3);
  expect(r._t).toBeCloseTo(0.1);
  expect(pasos()).toEqual([]);
});

// A quarter of 2 s is 0.5 s, at height 4.9 − 1.225 = 3.675. Letting go twice at the same place
// stores one step, because guardaT() skips an instant that is already stored. The second undo
// leaves nothing stored, so the motion returns to its start.
test('the slider stops it; where it is let go is one step, stored with the sheet and taken back by undo', async () => {
  pieza('play').click();
  pasan(5);
  desliza(0.25);
  expect([r._t, r._reloj, altura()]).toEqual([0.5, null, expect.closeTo(3.675)]);
  desliza(0.25);
  desliza(0.75);
  expect(pasos()).toEqual(['Instante de la animación', 'Instante de la animación']);
  doc.history.undo();
  expect([r._t, pasos().length]).toEqual([0.5, 1]);
  doc.history.undo();
  expect([r._t, altura()]).toEqual([0, 0]);
  doc.history.redo();
  // Changing tabs and loading again happen with the browser's own frames, as in the setup.
  vi.restoreAllMocks();
  // Instants are stored by tab: this one has none and shows 0, while the other finds its 0.5
  // again.
  r.cambiaPestana('oblicuo');
  await vi.waitFor(() => expect(r._t).toBe(0));
  r.cambiaPestana('vertical');
  await vi.waitFor(() => expect(r._t).toBe(0.5));
  await carga(r.serialize());
  expect(altura()).toBeCloseTo(3.675);
});

// At 4.9 m/s the flight lasts 1 s, so the instant 1 still fits and is kept. A negative speed gives
// no motion to show, which stops the clock and disables the button.
test('a field that changes meanwhile leaves it playing; an error stops it', () => {
  pieza('play').click();
  pasan(21);
  r.pon('v', 4.9);
  r.recalcula();
  expect([r._t, r._reloj !== null]).toEqual([1, true]);
  r.pon('v', -1);
  r.recalcula();
  expect([r._reloj, pieza<HTMLButtonElement>('play').disabled, pieza('lect').textContent]).toEqual([null, true, '—']);
});

test('a run that nobody can follow gets a speed that shows it; who chose another is told', () => {
  const toast = vi.fn();
  TORV.App = { toast } as unknown as typeof TORV.App;
  const vel = pieza<HTMLSelectElement>('vel');
  r.pon('v', 0.98);
  r.recalcula();
  expect([vel.value, toast.mock.calls.length]).toEqual(['0.25', 0]);
  vel.value = '1';
  vel.dispatchEvent(new Event('change'));
  pieza('play').click();
  expect(toast).toHaveBeenCalledWith('A esta velocidad dura 0,2 s: se sigue mejor a 0,25×.', expect.anything());
  r.para();
  r.pon('v', 9.8);
  r.recalcula();
  pieza('play').click();
  expect(toast).toHaveBeenCalledOnce();
  delete TORV.App;
});

// Both drawings follow one clock: from 1 s, 11 frames lead to 1.5 s, where the stone is again at
// 3.675. Closing the big window stops the motion and drops its bar.
test('the big window shows the same instant and has a bar of its own', async () => {
  desliza(0.5);
  r.ampliar();
  const { raiz, plano } = r._grande!;
  expect([altura(plano!), pieza('lect', raiz).textContent]).toEqual([expect.closeTo(4.9), 't = 1 s · 1×']);
  pieza('play', raiz).click();
  pasan(11);
  expect([altura(plano!), altura()]).toEqual([expect.closeTo(3.675), expect.closeTo(3.675)]);
  r.cerrarGrande();
  expect([r._reloj, r._barras.length]).toEqual([null, 1]);
});

// The arrow stays within the slider, while Ctrl+Z reaches the sheet. Of the stored instants only
// 'vertical' remains: −1 is negative and 'otra' is no tab of this laboratory. A value that is not
// an object gives an empty record.
test('keys of the slider are its own, and what a file says of instants is read clean', async () => {
  const teclas = vi.fn();
  doc.layer!.addEventListener('keydown', teclas);
  pieza('desl').focus();
  await userEvent.keyboard('{ArrowRight}{Control>}z{/Control}');
  expect(teclas.mock.calls.map(([ev]) => (ev as KeyboardEvent).key)).toEqual(['Control', 'z']);
  const tAnim = { vertical: 2.5, oblicuo: -1, otra: 1, __proto__: { vertical: 1 } };
  expect(doc.create({ type: 'lab-tiro', tAnim }).serialize().tAnim).toEqual({ vertical: 2.5 });
  expect(doc.create({ type: 'lab-tiro', tAnim: 'x' }).serialize().tAnim).toEqual({});
});
