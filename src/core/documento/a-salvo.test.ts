import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { BaseRegion } from '../../regions/base';
import { Document, type RegionRecord } from '.';

const GANCHOS = [
  ...['bounds', 'ocupa', 'order', 'applyGeometry', 'applyStyle', 'setSelected', 'ponNombre', 'unmount', 'focus'],
  ...['graphSpec', 'onResult', 'serialize', 'applyPatch', '_patchStyle', '_commitNow', 'escribiendo', 'conBorrador'],
] as const;

/** A region with a value for the sheet, which throws in the one call that is named here. */
let falla = '';
class Rota extends BaseRegion<{ valor: number }> {
  static validateData = ({ valor }: RegionRecord) => ({ valor: Number(valor) });
  ocupa() {
    return this.bounds();
  }
  override graphSpec() {
    return { writes: 'k', evalFn: () => ({}) };
  }
  override onResult(): void {}
}
for (const gancho of GANCHOS) {
  const suyo =
    Object.getOwnPropertyDescriptor(Rota.prototype, gancho) ??
    Object.getOwnPropertyDescriptor(BaseRegion.prototype, gancho)!;
  const oFalla = <F extends (...d: never[]) => unknown>(fn: F) =>
    function (this: Rota, ...dados: Parameters<F>) {
      if (falla === gancho) throw new Error(gancho);
      return fn.apply(this, dados);
    };
  const { get, value } = suyo;
  Object.defineProperty(
    Rota.prototype,
    gancho,
    get ? { ...suyo, get: oFalla(get) } : { ...suyo, value: oFalla(value) },
  );
}
Document.register('rota', Rota as never);

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'error').mockImplementation(() => {});
});
afterEach(() => {
  falla = '';
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/** What a sheet holds after each of the things that people do to it. */
function unDia(): string[] {
  const doc = new Document();
  const otra = (id: string, y: number): RegionRecord => ({ id, type: 'rota', x: 0, y, w: 90, h: 20, valor: 1 });
  const regions = [otra('a', 10), otra('b', 15), otra('c', 60)];
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions });
  const pasos: (() => unknown)[] = [
    () => doc.update('b', { valor: 7, w: 120 }),
    () => doc.select(['a', 'b', 'c']),
    () => doc.regions.get('b')!.focus(),
    () => doc.recoloca([{ id: 'b', x: 40, y: 18 }]),
    () => doc.history.undo(),
    () => doc.history.redo(),
    () => doc.resize('b', 130, 44),
    () => doc.apartaDebajo(doc.regions.get('b')!),
    () => doc.setLocked(['a', 'b'], true),
    () => doc.update('c', { style: { tam: 20 } }),
    () => (doc.regions.get('b') as unknown as Rota).escribe({ valor: 9 }),
    () => doc.asienta(),
    () => doc.remove(['a', 'b']),
    () => doc.history.undo(),
  ];
  return pasos.map((paso) => {
    paso();
    return JSON.stringify(doc.serialize().regions);
  });
}

test.each(GANCHOS)('a region that throws in %s loses nothing, and holds up no other', (gancho) => {
  falla = '';
  const sana = unDia();
  falla = gancho;
  expect(unDia()).toEqual(sana);
  expect(console.error).toHaveBeenCalled();
});

test('the formulas below count with no older value of its name', () => {
  falla = '';
  const doc = new Document();
  doc.load({
    formato: 'torv-1',
    title: '',
    meta: {},
    regions: [{ id: 'b', type: 'rota', y: 20, valor: 1 }],
  });
  falla = 'graphSpec';
  doc.update('b', { valor: 2 });
  doc.recompute();
  expect(doc.graph.definitions()).toMatchObject([{ name: 'k', error: 'Esta región no se pudo calcular' }]);
});
