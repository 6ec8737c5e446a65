import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { FilasDeBloques } from '../../../core/ajenos';
import { Document, type RegionRecord } from '../../../core/documento';
import '../../../core/evaluador';
import { parse } from '../../../core/lenguaje/sentencia';
import { BaseRegion } from '..';
import { nombresDeOtros, ponEncima, ponFilas } from '.';
import { reparte, trasSalto } from './reparte';

/** A box as large as its record says, or as it has grown since. */
class Caja extends BaseRegion {
  crecida = 0;
  override bounds() {
    return { x: this.x, y: this.y, w: this.w ?? 300, h: (this.h ?? 34) + this.crecida };
  }
}
for (const tipo of ['caja', 'math', 'text', 'slider']) Document.register(tipo, Caja as never);

let doc: Document;
const caja = (id: string, y: number, resto: Partial<RegionRecord> = {}) => ({ type: 'caja', id, x: 0, y, ...resto });
const abre = (...regions: RegionRecord[]) => doc.load({ formato: 'torv-1', title: '', meta: {}, regions });
const la = (id: string) => doc.regions.get(id) as Caja;
const alturas = (...ids: string[]) => ids.map((id) => la(id).y);
const formulas = (...latex: string[]): FilasDeBloques => latex.map((l) => [{ tipo: 'math', latex: l }]);

/** Pairs of regions that lie over each other. */
const tapadas = (): string[] => {
  const todas = [...doc.regions.values()].map((r) => ({ id: r.id, ...r.bounds() }));
  return todas.flatMap((a, i) =>
    todas
      .slice(i + 1)
      .filter((b) => a.x < b.x + b.w && b.x < a.x + a.w && a.y < b.y + b.h && b.y < a.y + a.h)
      .map((b) => `${a.id} ${b.id}`),
  );
};

beforeEach(() => {
  vi.useFakeTimers();
  doc = new Document();
});
afterEach(() => void vi.useRealTimers());

test('rows are one step that covers nothing, also when they grow and when the step is made again', async () => {
  abre(caja('v', 0, { w: 400, h: 100 }), caja('foto', 50, { x: 450, h: 200 }), caja('a', 120), caja('b', 300));
  const ids = ponFilas(la('v'), formulas('1', '2', '3'), 'Resolver en la hoja', () => doc.update('v', { coef: 'k' }));
  expect([ids.length, tapadas(), doc.history.pila.length]).toEqual([3, [], 1]);
  await vi.advanceTimersByTimeAsync(20);
  la(ids[1]!).crecida = 90;
  await vi.advanceTimersByTimeAsync(100);
  // what has grown pushes by itself too, with another gap than rows have
  doc.apartaDebajo(la(ids[1]!));
  await vi.advanceTimersByTimeAsync(1500);
  const luego = alturas(...ids, 'a', 'b');
  expect(tapadas()).toEqual([]);
  expect(la('b').y - la('a').y).toBe(180);
  doc.history.undo();
  await vi.advanceTimersByTimeAsync(1500);
  expect([alturas('a', 'b'), doc.regions.size, la('v').data.coef]).toEqual([[120, 300], 4, undefined]);
  doc.history.redo();
  expect([alturas(...ids, 'a', 'b'), tapadas()]).toEqual([luego, []]);
});

test('what the user moves right after stays where it was put', async () => {
  abre(caja('v', 0, { h: 100 }), caja('a', 120));
  const [primera] = ponFilas(la('v'), formulas('1', '2'), 'Filas');
  await vi.advanceTimersByTimeAsync(20);
  doc.move('a', 0, 900);
  la(primera!).crecida = 50;
  await vi.advanceTimersByTimeAsync(1500);
  expect(alturas('a')).toEqual([900]);
});

test('sliders go above the region, with what now reads them, in one step', () => {
  abre(caja('alta', 0, { x: 200, w: 200, h: 130 }), caja('v', 100, { w: 150 }), caja('lado', 100, { x: 500 }));
  const [uno, dos] = ponEncima(la('v'), [{ name: 'k_1' }, { name: 'k_2', unit: 'N' }], () => {
    doc.update('v', { coef: 'k_1' });
  });
  expect([uno!.data.name, dos!.data.unit, la('v').data.coef]).toEqual(['k_1', 'N', 'k_1']);
  expect([tapadas(), uno!.y < dos!.y && dos!.y < la('v').y, doc.history.pila.length]).toEqual([[], true, 1]);
  doc.history.undo();
  expect([alturas('v', 'lado'), doc.regions.size, la('v').data.coef]).toEqual([[100, 100], 3, undefined]);
});

test('sliders above and rows below make one step inside a batch of the caller', async () => {
  abre(caja('v', 50, { h: 100 }), caja('a', 160));
  doc.history.batch('Todo', () => {
    ponEncima(la('v'), [{ name: 'k' }], () => {});
    ponFilas(la('v'), formulas('k'), 'Filas');
  });
  await vi.advanceTimersByTimeAsync(1500);
  expect([tapadas(), doc.history.pila.length]).toEqual([[], 1]);
  doc.history.undo();
  expect(alturas('v', 'a')).toEqual([50, 160]);
});

test('a name is taken when another region defines it, and when one only reads it', () => {
  abre(caja('v', 0));
  doc.graph.set('v', { statement: parse('F := 3'), order: [0, 0] });
  doc.graph.set('f', { statement: parse('p := n*R*T'), order: [50, 0] });
  const { definidos, leidos } = nombresDeOtros(la('v'));
  expect([[...definidos], leidos.has('R'), leidos.has('F')]).toEqual([['p'], true, false]);
});

test('a row too wide is set in lines, and no line straddles a page', () => {
  const medidas = [
    { w: 300, h: 30 },
    { w: 300, h: 50 },
    { w: 300, h: 20 },
  ];
  const sinPaginas = { alto: 0, bandas: false };
  expect(reparte([medidas], { x: 10, y: 100, ancho: 700, paginas: sinPaginas })).toEqual({
    sitios: [
      { x: 10, y: 100 },
      { x: 338, y: 100 },
      { x: 10, y: 160 },
    ],
    fin: 192,
  });
  const casos: [y: number, h: number, alto: number, bandas: boolean, va: number][] = [
    [940, 36, 1000, false, 940],
    [941, 36, 1000, false, 1034],
    [941, 36, 1000, true, 1096],
    [1941, 36, 1000, false, 2034],
    [500, 880, 1000, false, 500],
    [941, 36, 0, false, 941],
  ];
  for (const [y, h, alto, bandas, va] of casos) expect(trasSalto(y, h, { alto, bandas })).toBe(va);
});

test('a heading goes to the next page with what it heads', () => {
  const filas = [[{ w: 300, h: 50, titulo: true }], [{ w: 300, h: 80 }]];
  const en = (y: number): number[] =>
    reparte(filas, { x: 0, y, ancho: 700, paginas: { alto: 1000, bandas: false } }).sitios.map((s) => s.y);
  expect([en(800), en(900)]).toEqual([
    [800, 862],
    [1034, 1096],
  ]);
});
