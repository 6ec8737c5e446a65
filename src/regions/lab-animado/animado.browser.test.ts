/*
 * Drives a lab-muelle region in a browser with the browser's own frames, so the tests wait for
 * conditions and count no frames. Every test gets a fresh sheet and region through the shared
 * variables, and begins with the motion already under way.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import '../../core/evaluador';
import '../../css/index.css';
import { provoca } from '../../../tools/fallos';
import { Document } from '../../core/documento';
import { el } from '../../kits/dom';
import '../lab/ejemplos/muelle.prueba';
import type { LabMuelle } from '../lab/ejemplos/muelle.prueba';

let doc: Document;
let r: LabMuelle;
let papel: HTMLElement;

/**
 * A pending frame is what running means: para() cancels it and leaves null.
 */
const corre = (): boolean => r._raf !== null;
const boton = (clase: string): HTMLButtonElement => r.el!.querySelector(`.torv-anim-barra ${clase}`)!;
const lectura = (): string => r.el!.querySelector('.torv-anim-lect')!.textContent!;

beforeEach(async () => {
  papel = el('div', { style: { position: 'relative', width: '900px', height: '3000px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [{ type: 'lab-muelle', id: 'r', x: 0, y: 0 }] });
  r = doc.regions.get('r') as LabMuelle;
  // Model time must have left 0, since the first test expects a reading such as 0,02.
  await vi.waitFor(() => expect(r._tAnim).toBeGreaterThan(0.01), { timeout: 5000 });
});

// recalcula() paints again, which would restart the motion if the pause button had not set
// _pausaUsuario. Going back sets the time to 0 without starting it, and none of this adds an undo
// step.
test('it moves by itself, and what the user stopped stays so', async () => {
  expect(lectura()).toMatch(/^t = 0,\d+ s · 1×$/);
  boton('.torv-anim-play').click();
  const parada = r._tAnim;
  r.recalcula();
  r._quizaArranca();
  expect([corre(), boton('.torv-anim-play').title]).toEqual([false, 'Animar']);
  boton('[title="Volver a empezar"]').click();
  expect([parada > 0, r._tAnim, corre(), lectura()]).toEqual([true, 0, false, 't = 0 s · 1×']);
  boton('.torv-anim-play').click();
  await vi.waitFor(() => expect(r._tAnim).toBeGreaterThan(0));
  expect(doc.history.pila).toHaveLength(0);
});

// A negative mass yields a result with an error, so pinta() stops the motion and disables the
// button. The user paused nothing, so the next good result starts it again.
test('an error stops it', () => {
  r.pon('m', '-1');
  r.recalcula();
  expect([corre(), boton('.torv-anim-play').disabled, r._res?.error]).toEqual([
    false,
    true,
    expect.stringContaining('positivas'),
  ]);
  r.pon('m', '1');
  r.recalcula();
  expect(corre()).toBe(true);
});

// The margin pushes the drawing out of view. Closing the big window stops the motion again because
// _visible is still false.
test('off the screen it rests, unless the big window shows it', async () => {
  papel.style.marginTop = '6000px';
  await vi.waitFor(() => expect(corre()).toBe(false));
  r.ampliar();
  expect(corre()).toBe(true);
  r.cerrarGrande();
  expect(corre()).toBe(false);
  papel.style.marginTop = '';
  await vi.waitFor(() => expect(corre()).toBe(true));
});

// The error is thrown once, inside redibuja(); fotograma() catches it, stops and logs it. A later
// anima() can therefore run again, until removal cancels its frame.
test('a frame that fails stops it, and a deleted one no longer asks for any', async () => {
  provoca(/La animación se detuvo/);
  vi.spyOn(r._res!.anim!, 'moviles').mockImplementationOnce(() => {
    throw new Error('mal');
  });
  await vi.waitFor(() => expect(corre()).toBe(false));
  r.anima();
  expect(corre()).toBe(true);
  doc.remove('r');
  expect(corre()).toBe(false);
});
