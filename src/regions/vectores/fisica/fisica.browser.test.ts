/*
 * Tests the physics set-ups in a real browser page, from the sentence that states the outcome down
 * to dragging with pointer events. Before each test a new document with one empty region is
 * loaded, and `doc` and `r` are replaced, so no test depends on another. Most checks read the
 * sentence, the texts of the vectors or the labels of the undo steps. Where the view follows
 * later, the helpers wait for it before they aim.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import '../../../core/evaluador';
import '../../../css/index.css';
import '../../../math/formulas/latex';
import { trasMedir } from '../../../../tools/fotogramas';
import { Document } from '../../../core/documento';
import { el } from '../../../kits/dom';
import { TORV } from '../../../torv';
import '../../math';
import '../../text';
import type { VectoresRegion } from '..';
import '..';
import '../operar';
import { VectoresFisicaUI } from '.';
import { datosDe } from './ordenes/datos';
import { equilibra } from './ordenes/equilibra';
import { escribe } from './ordenes/escribe';
import { aplicaPlantilla } from './ordenes/plantilla';

let doc: Document;
let r: VectoresRegion;

/**
 * The labels of the undo steps, oldest first, so the length tells how many steps an action made.
 */
const pasos = (): string[] => doc.history.pila.map((c) => c.label);
const valores = (): string[] => r.ahora.vectores.map((v) => v.valor);
const dice = (): string => VectoresFisicaUI.enPalabras(r);
const cambia = (i: number, valor: string): void => void r.cambiaVector(r.data.vectores[i]!.id, { valor });

beforeEach(async () => {
  const papel = el('div', { style: { position: 'relative', width: '900px', height: '900px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
  doc.load({
    formato: 'torv-1',
    title: '',
    meta: {},
    regions: [{ type: 'vectores', id: 'v', x: 10, y: 10, w: 700, h: 560 }],
  });
  r = doc.regions.get('v') as VectoresRegion;
  // Pointer events are aimed through the map, which does not exist until the region has been laid
  // out.
  await vi.waitFor(() => expect(r._mapa()).not.toBeNull());
});

type Punto = [number, number];
/**
 * Turns a point of the plane into client coordinates when it is called, so the same point stays
 * right after the view has moved.
 */
const ev = (tipo: string, [x, y]: Punto): PointerEvent => {
  const M = r._mapa()!;
  const q = r.plano!.canvas.getBoundingClientRect();
  const donde = { clientX: q.left + M.X(x), clientY: q.top + M.Y(y) };
  return new PointerEvent(tipo, { ...donde, pointerId: 1, button: 0, buttons: 1, bubbles: true, cancelable: true });
};
const manda = (tipo: string, p: Punto): void => void r.plano!.canvas.dispatchEvent(ev(tipo, p));
/**
 * The tip in plane coordinates: the tail plus the components times the scale of forces. It assumes
 * that the vector could be read.
 */
const puntaDe = (i: number): Punto => {
  const { v, comps } = r.leidos()[i]!;
  const [x, y] = r.colaDe(v);
  return [x + r._kF() * comps![0]!, y + r._kF() * comps![1]!];
};
/** Waits until the view stands still: a moment after a set-up came it is fitted once more, when the table has its room. */
async function quieta(): Promise<void> {
  await r.pintada();
  const donde = (): string => JSON.stringify([r.plano!.getView(), r.plano!.canvas.getBoundingClientRect()]);
  // The empty text differs from the first reading, so the loop waits at least once. It ends when
  // two readings 100 ms apart are equal.
  for (let antes = ''; antes !== donde(); ) {
    antes = donde();
    await trasMedir(100);
  }
}

/** Drags, and waits until the drawing has followed. */
async function arrastra(de: Punto, a: Punto): Promise<void> {
  await quieta();
  // A copy as text, because the wait below has to notice any change of the state that the drag
  // makes.
  const antes = JSON.stringify(r.ahora);
  manda('pointerdown', de);
  manda('pointermove', a);
  await vi.waitFor(() => expect(JSON.stringify(r.ahora)).not.toBe(antes));
  // what a drag makes longer below can move the view, and a hand follows it
  await quieta();
  // The same point again: if the view moved meanwhile, it now has other client coordinates.
  manda('pointermove', a);
  await trasMedir();
  manda('pointerup', a);
}

// Each row holds a template and the start of the sentence it must give. In «piso» the push of 40 N
// stays below the 49 N that friction can hold, so the crate does not move.
test.each([
  ['semaforo', /^EQUILIBRIO/],
  ['nudo', /^EQUILIBRIO/],
  ['libre', /^EQUILIBRIO/],
  ['piso', /^SE QUEDA.*lo empuja 40 N < μs·N = 49 N/],
  ['plano', /^SE QUEDA.*lo empuja 83,79 N < μs·N = 103,6 N/],
  ['barra', /^NO GIRA/],
  ['bote', /^\|v\| = 5 m\/s · rumbo N 36,87° E/],
  ['cadena', /^SE MUEVE · \|a\| = 2,271 m\/s² \(baja el bloque 1\).*T = 46,71 N/],
  ['polea', /^SE QUEDA.*T = 29,4 N/],
])('the set-up «%s» is one step and says what happens', (id, espera) => {
  expect(aplicaPlantilla(r, id)).toBe(true);
  expect(dice()).toMatch(espera);
  expect(pasos()).toHaveLength(1);
  // Every force is drawn inside the view.
  const { caja, X, Y } = r._mapa()!;
  // Tips exactly on the frame would fail too, as the comparisons are strict.
  for (const i of r.data.vectores.keys()) {
    const [x, y] = puntaDe(i);
    expect([X(x) > caja.x0, X(x) < caja.x1, Y(y) > caja.y0, Y(y) < caja.y1]).toEqual([true, true, true, true]);
  }
  // One undo has to take away both the set-up and its vectors, as they came in one step.
  doc.history.undo();
  expect([r.data.fisica, r.data.vectores]).toEqual([null, []]);
});

test('an angle of the set-up that is typed in radians is none of degrees', async () => {
  aplicaPlantilla(r, 'plano');
  // The prompt is replaced by one that answers at once. 0.5 rad is 0.5 · 180 / π = 28.65°, while a
  // value taken as degrees would stay 0.5.
  TORV.App = { prompt: () => Promise.resolve('0,5 rad') } as unknown as typeof TORV.App;
  // The replacement is global, so it is removed when the test ends, also after a failure.
  onTestFinished(() => void delete TORV.App);
  (datosDe(r, r.modelo.fisica!)[0] as { run(): void }).run();
  await vi.waitFor(() => expect(r.modelo.fisica!.theta).toBeCloseTo(28.65, 2));
});

test('a new force is measured as those of the scene are, and counts', () => {
  aplicaPlantilla(r, 'piso');
  // The push grows from 40 N to 60 N, more than the 49 N of friction. A force left out of the sum
  // would leave the crate at rest.
  r.agregaVector({ comps: [20, 0] });
  expect(dice()).toMatch(/^RESBALA/);
  aplicaPlantilla(r, 'barra');
  expect(r.agregaVector({ comps: [0, -10] }).valor).toMatch(/ N$/);
});

test('a dragged force opens the equilibrium; «Equilibrar» closes it, also in kilonewtons', async () => {
  aplicaPlantilla(r, 'semaforo');
  await arrastra(puntaDe(0), [0, -90]);
  expect(dice()).toMatch(/^NO HAY EQUILIBRIO/);
  // The load is 122 N written in kilonewtons, and the rope at 143° starts with a wrong size. With
  // the other rope at 53° the two are perpendicular, so the answer is 122 · sin 143° = 73.42 N, or
  // 0.07342 kN.
  cambia(0, '[0; -0,122] kN');
  cambia(1, '0,02 kN∠143°');
  expect(equilibra(r)).toMatchObject({ estado: 'unica' });
  expect(dice()).toMatch(/^EQUILIBRIO/);
  expect(valores()[1]).toMatch(/^0,07342143\d* kN∠143°$/);
  // Now both ropes point along 53°, and no sizes can hold a vertical load. The last label shows
  // that the failed attempt added no step.
  cambia(1, '50 N∠53°');
  expect(equilibra(r)).toMatchObject({ estado: 'incompatible' });
  expect(pasos().at(-1)).toBe('Cambiar el vector');
});

// Without a load the tension becomes 0, and as [0; 0] it would lose its direction. It is written
// in polar form instead, with the 126.87° of [-30; 40], so the next balance can still find its
// size.
test('an unknown force that turns out to be 0 keeps its direction for the next time', () => {
  aplicaPlantilla(r, 'semaforo');
  const antes = valores()[0]!;
  cambia(1, '[-30; 40] N');
  cambia(0, '[0; 0] N');
  expect(equilibra(r)).toMatchObject({ estado: 'unica' });
  expect(valores()[1]).toMatch(/^0 N∠126,8698\d*°$/);
  cambia(0, antes);
  expect(equilibra(r)).toMatchObject({ estado: 'unica' });
  expect(dice()).toMatch(/^EQUILIBRIO/);
});

test('«Equilibrar» leaves what the sheet defines alone', async () => {
  aplicaPlantilla(r, 'semaforo');
  doc.add({ type: 'math', id: 'a', x: 10, y: 0, latex: 'a_1\\coloneq 3' });
  // The drawing goes below the definition of `a_1`, and the wait then makes sure that the vector
  // is read with the value from the sheet.
  doc.move('v', 0, 100);
  cambia(1, '[-a_1; 2] N');
  await vi.waitFor(() => expect(r._lect[r.data.vectores[1]!.id]).toMatchObject({ ok: true, deHoja: true }));
  // Null means that nothing was solved, and the text with `a_1` has to survive as it was typed.
  expect(equilibra(r)).toBeNull();
  expect(valores()[1]).toBe('[-a_1; 2] N');
});

test('units are not mixed: a crate in kilonewtons slides as fast as in newtons, and a velocity is no force', () => {
  aplicaPlantilla(r, 'plano');
  r.cambiaModelo({ fisica: { ...r.data.fisica!, theta: 30 } });
  const enNewtons = dice();
  expect(enNewtons).toMatch(/^RESBALA plano abajo · \|a\| = 2,354 m\/s²/);
  // 0.245 kN is the same weight of 245 N, so the acceleration must not change. Its part along a
  // slope of 30° is 122.5 N, which the sentence shows as 0,122 kN.
  cambia(0, '[0; -0,245] kN');
  expect(dice()).toMatch(/\|a\| = 2,354 m\/s².*0,122 kN/);
  // A velocity among the forces has to be named as not counting, and the acceleration stays the
  // same.
  r.agregaVector({ nombre: 'v_1', valor: '[3; 0] m/s' });
  expect(dice()).toMatch(/\|a\| = 2,354 m\/s².*v_1 no cuenta: no es una fuerza/);
});

test('the pivot is dragged, and an undo in the middle leaves nothing behind', async () => {
  aplicaPlantilla(r, 'barra');
  // The moments cancel about [0, 0]. Moving the pivot 1 m to the right gives +500 N·m, which means
  // that the forces add up to 500 N downwards.
  await arrastra([0, 0], [1, 0]);
  expect([r.data.fisica!.pivote, pasos().at(-1)]).toEqual([[1, 0], 'Mover el pivote']);
  expect(dice()).toMatch(/^ΣM = \+500 N·m · ↺ antihorario/);
  manda('pointerdown', [1, 0]);
  // the view may still be settling: a hand goes on moving until the pivot is where it wants it
  await vi.waitFor(() => {
    manda('pointermove', [2, 0]);
    expect(r.ahora.fisica!.pivote).toEqual([2, 0]);
  });
  // The undo comes while the button is still down. The moves that follow must not write the pivot
  // again, so it stays at [1, 0], where the first drag left it.
  doc.history.undo();
  manda('pointermove', [3, 0]);
  manda('pointerup', [3, 0]);
  expect([r.ahora.fisica!.pivote, pasos().at(-1)]).toEqual([[1, 0], 'Mover el pivote']);
});

test('the polygon of forces closes, and operations are drawn as long as the forces', () => {
  aplicaPlantilla(r, 'piso');
  const k = r._kF();
  // The sum is put in and drawn before the view changes, so the polygon is also tried with an
  // operation present.
  r.ponOperaciones([{ id: 'o1', tipo: 'suma', args: ['v1', 'v2'], color: '#0e7490', metodo: 'puntaCola' }]);
  r._pintaCapa();
  r.cambiaModelo({ fisica: { ...r.data.fisica!, vista: 'poligono' } });
  const [w, F] = r.data.vectores as [(typeof r.data.vectores)[0], (typeof r.data.vectores)[0]];
  expect(k).toBeLessThan(1);
  // In the polygon the second force starts at the tip of the first. The weight of 98 N points
  // down, so that tail lies 98 times the scale below the tail of the weight.
  expect(r.colaDe(F)[1]).toBeCloseTo(r.colaDe(w)[1] - 98 * r._kF(), 9);
});

test('the solution is written below and follows a dragged force', async () => {
  aplicaPlantilla(r, 'semaforo');
  const ids = escribe(r)!;
  const resultado = (): string[] => ids.map((id) => doc.regions.get(id)?.lastResult?.display?.texto ?? '');
  // The results on the sheet are computed later, hence the wait. Doubling the load from 122 N to
  // 244 N doubles both tensions, from 73.42 to 146.84 and from 97.43 to 194.87.
  await vi.waitFor(() => expect(resultado()).toEqual(expect.arrayContaining(['73.4214 N', '97.4335 N'])));
  cambia(0, '[0; -244] N');
  await vi.waitFor(() => expect(resultado()).toEqual(expect.arrayContaining(['146.843 N', '194.867 N'])));
  // The last step is the change of the load, so the one before it must be the writing of the
  // solution.
  expect(pasos().at(-2)).toBe('Resolver la física en la hoja');
});

// With μs = 0.01 and μk = 0.9 the push exceeds what holds the body still but does not reach the
// sliding friction. The sentence must say so instead of choosing one of the two.
test.each(['plano', 'cadena'])('«%s»: coefficients that hold neither still nor moving are told', (id) => {
  aplicaPlantilla(r, id);
  r.cambiaModelo({ fisica: { ...r.data.fisica!, mu: { s: 0.01, k: 0.9 } } });
  expect(dice()).toMatch(/> μs·(ΣN|N) = .*pero no llega a μk/);
});

test.each(['plano', 'piso', 'polea'])('fitting «%s» again changes nothing', (id) => {
  aplicaPlantilla(r, id);
  // The first call may still change the view left by the template. Its result is the reference,
  // and a second call has to return exactly that.
  r.encuadra();
  const antes = r.plano!.getView();
  r.encuadra();
  expect(r.plano!.getView()).toEqual(antes);
});

test('a rope set-up gets the height in which its blocks can be read, and fits its view below the badge again', async () => {
  // 360 px is less than the set-up needs, so the template has to make the region higher.
  doc.resize('v', 620, 360);
  aplicaPlantilla(r, 'cadena');
  // the table below makes room a moment later
  await vi.waitFor(() => expect(r._mapa()!.sx).toBeGreaterThan(32));
  // A view 200 units wide makes the blocks tiny, which gives the fitting something to undo.
  r.plano!.setView({ x0: -100, x1: 100, y0: -50, y1: 50 });
  r.encuadra();
  const M = r._mapa()!;
  expect(M.sx).toBeGreaterThan(32);
  // The badge starts 8 px below the frame and is up to 40 px high, so the centre of the pulley has
  // to lie more than 48 px down.
  expect(M.Y(VectoresFisicaUI.geometriaMontaje(r)!.g.O[1]) - M.caja.y0).toBeGreaterThan(48);
  // One undo also gives back the old height, so the growth belongs to the step of the template.
  doc.history.undo();
  expect(r.h).toBe(360);
});
