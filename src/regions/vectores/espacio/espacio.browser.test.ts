import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import '../../../core/evaluador';
import '../../../css/index.css';
import '../../../math/formulas/latex';
import { Document } from '../../../core/documento';
import { el } from '../../../kits/dom';
import '../../math';
import type { VectoresRegion } from '..';
import '..';
import { trae } from '../ajenos';
import { VistaEspacio } from './espacio';
import { enPixeles } from './rotulos/plan';
import type { P3 } from './tipos';

let doc: Document;
let r: VectoresRegion;
let e: VistaEspacio;

const pasos = (): string[] => doc.history.pila.map((c) => c.label);
const valores = (): string[] => r.data.vectores.map((v) => v.valor);
const suma = (): string | undefined => doc.regions.get('m')!.lastResult?.display?.texto;

/** The scene, once it is there and was shown whole. */
async function entra(): Promise<VistaEspacio> {
  await Promise.all((['operar', 'tabla', 'espacio'] as const).map(trae));
  const esta = (): VistaEspacio => {
    if (!(r._esp instanceof VistaEspacio) || !r._plan || !r.data.vista3d?.escala) throw new Error('aún no');
    return r._esp;
  };
  return vi.waitFor(esta, { timeout: 20_000 });
}

beforeEach(async () => {
  const papel = el('div', { style: { position: 'relative', width: '900px', height: '1100px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
  const vectores = [
    { id: 'v1', nombre: 'F_1', valor: '[3, 4, 2] N', desde: [0, 0, 0] },
    { id: 'v2', nombre: 'F_2', valor: '⟨0, -2, 1⟩ N' },
  ];
  doc.load({
    formato: 'torv-1',
    title: '',
    meta: {},
    regions: [
      { type: 'vectores', id: 'v', x: 10, y: 10, h: 900, modo: '3d', vectores },
      { type: 'math', id: 'm', x: 10, y: 950, latex: 'F_1+F_2=' },
    ],
  });
  r = doc.regions.get('v') as VectoresRegion;
  e = await entra();
});

const enVentana = (p: P3): { clientX: number; clientY: number } => {
  const [x, y] = enPixeles(e.esc!.camara())(p)!;
  const q = e.lienzo!.getBoundingClientRect();
  return { clientX: q.left + x, clientY: q.top + y };
};
const manda = (tipo: string, p: P3, resto = {}): void => {
  const donde = { ...enVentana(p), pointerId: 1, button: 0, buttons: 1, bubbles: true, cancelable: true };
  e.lienzo!.dispatchEvent(new PointerEvent(tipo, { ...donde, ...resto }));
};

test('a dragged tip keeps its height, snaps, takes the sheet along and is one step', async () => {
  manda('pointerdown', [3, 4, 2]);
  manda('pointermove', [5.1, 0.8, 2]);
  await vi.waitFor(() => expect(suma()).toBe('[5 N; -1 N; 3 N]'));
  expect([pasos(), valores()[0]]).toEqual([[], '[3, 4, 2] N']);
  manda('pointerup', [5.1, 0.8, 2]);
  expect([pasos(), valores()[0]]).toEqual([['Estirar el vector F_1 (en el espacio)'], '[5, 1, 2] N']);
  e.modoMover('z');
  manda('pointerdown', [5, 1, 2]);
  manda('pointermove', [5, 1, 4.9]);
  manda('pointerup', [5, 1, 4.9]);
  expect(valores()[0]).toBe('[5, 1, 5] N');
  doc.history.undo();
  expect(valores()[0]).toBe('[5, 1, 2] N');
});

test('what is taken away saves nothing: Escape, a long press, a second finger, which zooms', async () => {
  const { zoom } = e.esc!.getVista();
  manda('pointerdown', [3, 4, 2]);
  manda('pointermove', [1, 1, 2]);
  await vi.waitFor(() => expect(r.ahora.vectores[0]!.valor).toBe('[1, 1, 2] N'));
  await userEvent.keyboard('{Escape}');
  manda('pointerdown', [3, 4, 2]);
  manda('pointermove', [1, 1, 2]);
  manda('pointercancel', [0, 0, 0]);
  const dedo = { pointerType: 'touch' };
  manda('pointerdown', [3, 4, 2], dedo);
  manda('pointermove', [1, 1, 2], dedo);
  manda('pointerdown', [0, 0, 0], { ...dedo, pointerId: 2 });
  manda('pointermove', [-3, -4, -2], { ...dedo, pointerId: 2 });
  expect([pasos(), r.ahora.vectores[0]!.valor]).toEqual([[], '[3, 4, 2] N']);
  expect(e.esc!.getVista().zoom).toBeGreaterThan(1.2 * zoom);
  manda('pointerup', [0, 0, 0], { ...dedo, pointerId: 2 });
  manda('pointerup', [0, 0, 0], dedo);
});

test('a free vector is moved whole; its form stays, and so does what a card did not touch', async () => {
  manda('pointerdown', [0, -1, 0.5]);
  manda('pointermove', [2, 2, 0.5]);
  manda('pointerup', [2, 2, 0.5]);
  expect(r.data.vectores[1]).toMatchObject({ pos: [2, 3, 0], valor: '⟨0, -2, 1⟩ N' });
  r.abreTarjeta('v2');
  const campo = (clave: string): HTMLInputElement => document.querySelector(`.torv-vf [data-clave="${clave}"]`)!;
  await userEvent.fill(campo('m'), '5');
  await userEvent.keyboard('{Enter}');
  expect(pasos().at(-1)).toBe('El vector por su módulo y su dirección');
  const leido = r._lect.v2!;
  expect(leido.ok && [leido.modulo, leido.comps[1]! / leido.comps[2]!]).toEqual([
    expect.closeTo(5, 6),
    expect.closeTo(-2, 6),
  ]);
  await userEvent.fill(campo('ph'), '200');
  await userEvent.keyboard('{Enter}');
  expect(document.querySelector('.torv-vf-entendi')!.textContent).toContain('va de 0° a 180°');
  await userEvent.keyboard('{Escape}{Escape}');
  expect(pasos()).toHaveLength(2);
});

test('the slider of a height snaps as the tip does by hand', () => {
  r.abreTarjeta('v1');
  const salto = (ajuste: number): string => {
    r.cambiaVista({ ajuste }, 'Ajuste de los vectores');
    return document.querySelector<HTMLInputElement>('.torv-vf [data-clave="zr"]')!.step;
  };
  expect([1, 0.5, 0].map(salto)).toEqual(['1', '0.5', '0.01']);
});

test('where the user looks is kept without a step, outlives the plane and an undone removal', async () => {
  e.esc!.setVista({ azimut: 100 });
  await vi.waitFor(() => expect(r.data.vista3d?.azimut).toBe(100));
  expect(pasos()).toEqual([]);
  r.eligeModo('2d');
  await vi.waitFor(() => expect(r._esp).toBeNull());
  expect([r._lienzo.hidden, document.querySelector('.torv-ve')]).toEqual([false, null]);
  doc.history.undo();
  e = await entra();
  expect(e.esc!.getVista().azimut).toBe(100);
  doc.remove('v');
  expect(r._esp).toBeNull();
  doc.history.undo();
  r = doc.regions.get('v') as VectoresRegion;
  e = await entra();
  expect(e.esc!.getVista().azimut).toBe(100);
});

test('products are drawn and told, at any scale', () => {
  const con = (a: string, b: string): string[] => {
    const [v, w] = r.data.vectores;
    r.cambiaModelo({
      vectores: [
        { ...v!, valor: a },
        { ...w!, valor: b },
      ],
      operaciones: [{ id: 'o1', tipo: 'cruz', args: ['v1', 'v2'], color: '' }],
    });
    e.pinta();
    return e.dibujo.textos.flatMap((t) => ('texto' in t ? t.texto : t.tipo === 'producto' ? `${t.nA}×${t.nB}` : []));
  };
  expect(con('[1e-6, 0, 0]', '[0, 1e-6, 0]')).toEqual(['F_1×F_2', 'área = 1·10⁻¹²']);
  expect(con('[1, 2, 2]', '[2, 4, 4]')[0]).toContain('son paralelos');
  expect(con('[1, 0, 0] m', '[0, 3, 0] N')[1]).toMatch(/^\|M\| = 3/);
  expect(e.insignia.el.textContent).toContain('perpendiculares');
});
