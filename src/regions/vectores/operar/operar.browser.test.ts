import { beforeEach, expect, test, vi } from 'vitest';
import '../../../core/evaluador';
import '../../../css/index.css';
import '../../../math/formulas/latex';
import { Document } from '../../../core/documento';
import type { OpcionMenu } from '../../../core/documento/tipos';
import { el } from '../../../kits/dom';
import '../../math';
import '../../slider';
import '../../text';
import { registra } from '../../../torv';
import type { VectoresRegion } from '..';
import '..';
import { VectoresResolver as R } from '.';
import { DATOS } from './datos';

/** The parts of a region come one after the other, and a busy machine takes its time. */
const hasta = (fn: () => void): Promise<void> => vi.waitFor(fn, { timeout: 20_000 });

let doc: Document;
let r: VectoresRegion;
const avisos: string[] = [];
let menu: OpcionMenu[] = [];
registra('App', {
  toast: (texto: string) => void avisos.push(texto),
  menu: (opciones: OpcionMenu[]) => {
    menu = opciones;
  },
} as never);

const pasos = (): string[] => doc.history.pila.map((c) => c.label);
const formula = (empieza: string): string | undefined =>
  [...doc.regions.values()].find((x) => x.type === 'math' && String(x.data.latex).startsWith(empieza))?.lastResult
    ?.display?.texto;

beforeEach(async () => {
  avisos.length = 0;
  const papel = el('div', { style: { position: 'relative', width: '900px', height: '900px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
  doc.load({
    formato: 'torv-1',
    title: '',
    meta: {},
    regions: [
      {
        type: 'vectores',
        id: 'v',
        x: 10,
        y: 10,
        vectores: [
          { id: 'v1', nombre: 'F_1', valor: '[3, 4] N', desde: [0, 0] },
          { id: 'v2', nombre: 'F_2', valor: '[1, 1] N', desde: [0, 0] },
          { id: 'v3', nombre: 'd_1', valor: '[2, 0] m', desde: [0, 0] },
        ],
      },
      { type: 'math', id: 'm', x: 10, y: 900, latex: 'p\\coloneq R' },
    ],
  });
  r = doc.regions.get('v') as VectoresRegion;
  await hasta(() => expect(r._mapa()).not.toBeNull());
});

test('an operation is one step, is never drawn twice, and what cannot be computed is not added', () => {
  const suma = R.anade(r, { tipo: 'suma', args: ['v1', 'v2'], metodo: 'puntaCola' });
  expect(suma).toMatchObject({ id: 'o1', nombre: 'R' });
  expect(R.anade(r, { tipo: 'suma', args: ['v2', 'v1'], metodo: 'puntaCola' })?.id).toBe('o1');
  R.anade(r, { tipo: 'suma', args: ['v1', 'v2'], metodo: 'paralelogramo' });
  expect(R.anade(r, { tipo: 'suma', args: ['v1', 'v3'] })).toBeNull();
  expect(R.anade(r, { tipo: 'cruz', args: ['v3', 'v1'] })?.nombre).toBe('C_1');
  expect(pasos()).toEqual(['Añadir: suma', 'Dibujar R por el paralelogramo', 'Añadir: producto cruz']);
  expect(avisos).toEqual([
    'F_1 + F_2 ya está en el dibujo como R: no se repite.',
    'La suma F_1 + F_2 ya es R: ahora se dibuja por el paralelogramo.',
    expect.stringMatching(/^Suma: No se puede sumar/),
  ]);
});

test('the solution calculates below the region and follows a dragged vector; the name that is read stays free', async () => {
  R.anade(r, { tipo: 'suma', args: ['v1', 'v2'] });
  R.escribe(r);
  await hasta(() => expect(formula('\\vec{R}_{b}')).toBe('[4 N; 5 N]'));
  r.cambiaVector('v1', { valor: '[0, 0] N' });
  await hasta(() => expect(formula('\\vec{R}_{b}')).toBe('[1 N; 1 N]'));
  expect(avisos.at(-1)).toContain('con la letra «b»');
  doc.history.undo();
  doc.history.undo();
  expect([doc.regions.size, pasos()]).toEqual([2, ['Añadir: suma']]);
});

test('two chosen vectors are summed, and no others that are drawn', () => {
  const suma = (): OpcionMenu => {
    R.abreMenu(r, document.body);
    return menu.find((o) => 'label' in o && o.label?.startsWith('Suma punta con cola'))!;
  };
  expect(suma()).toMatchObject({ label: 'Suma punta con cola (F_1, F_2, d_1)' });
  r.vectoresElegidos = () => ['v2', 'v1'];
  const elegida = suma();
  expect(elegida).toMatchObject({ label: 'Suma punta con cola (F_2, F_1)' });
  (elegida as { run(): void }).run();
  expect(r.modelo.operaciones[0]?.args).toEqual(['v2', 'v1']);
});

test('an equation follows the sliders that it was given, in one step', async () => {
  R.anade(r, { tipo: 'ecuacion', args: ['v1', 'v2'], coef: [2, -3] });
  R.escribe(r);
  const deslizadores = [...doc.regions.values()].filter((x) => x.type === 'slider');
  expect(deslizadores.every((s) => s.y < r.y)).toBe(true);
  expect(r.data.operaciones[0]!.coef).toEqual(['k_1', 'k_2']);
  await hasta(() => expect(formula('\\vec{c}\\coloneq')).toBe('[3 N; 5 N]'));
  doc.update(deslizadores[0]!.id, { value: 0 });
  await hasta(() => expect(formula('\\vec{c}\\coloneq')).toBe('[-3 N; -3 N]'));
  doc.history.undo();
  doc.history.undo();
  expect([r.data.operaciones[0]!.coef, doc.regions.size]).toEqual([[2, -3], 2]);
});

test('a perpendicular vector is perpendicular when it is read again', () => {
  const gira = DATOS.find((d) => d.nombre === 'A ⊥ B')!;
  for (const valor of ['[3,7; 1,3] N', '[0,1; 7] N', '7 N∠33°']) {
    r.cambiaVector('v1', { valor });
    gira.haz(r);
    expect(R.anade(r, { tipo: 'punto', args: ['v1', 'v2'] })).not.toBeNull();
    const [a, b] = [r._lect.v1!, r._lect.v2!];
    if (!a.ok || !b.ok) throw new Error('unread');
    const punto = a.comps[0]! * b.comps[0]! + a.comps[1]! * b.comps[1]!;
    expect(Math.abs(punto)).toBeLessThanOrEqual(1e-12 * a.modulo * b.modulo);
    expect(b.modulo).toBeCloseTo(Math.SQRT2, 9);
    r.ponOperaciones([]);
  }
});
