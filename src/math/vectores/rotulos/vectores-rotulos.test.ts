/*
 * Checks where labels are placed, through the `VectoresRotulos` object and, for the cell index, by
 * calling `celdas` directly. The cases build requests and obstacles, plan them, and compare the
 * places with distances worked out from the geometry or with the full scan of `mira`. Planning
 * writes into what it is given: boxes go into `obst.cajas` and places into `memoria`. Cases that
 * reuse either one therefore depend on the order of their calls.
 */
import { expect, it } from 'vitest';
import type { Obstaculos, P2, PedidoRotulo } from '../../../kits/plano/tipos';
import { VectoresRotulos as R } from '.';
import { celdas } from './celdas';
import type { MemoriaRotulos } from './planea';

/**
 * The tail lies 50 pixels to the left of the tip, so the default place is to its right. `resto` is
 * spread last and can replace any of these fields.
 */
const punta = (clave: string, x: number, y: number, resto: Partial<PedidoRotulo> = {}): PedidoRotulo =>
  ({ clave, tipo: 'punta', punta: [x, y], cola: [x - 50, y], w: 30, h: 16, ...resto }) as PedidoRotulo;

/** Numbers that look like chance and are the same every time. */
function azar(semilla: number): (hasta: number) => number {
  let s = semilla;
  return (hasta) => {
    // The product stays below 2^53, so the remainder is exact. A seed of 0 would give 0 for ever.
    s = (s * 48271) % 2147483647;
    return (s / 2147483647) * hasta;
  };
}

it('obstacles in cells weigh as much as all of them looked at', () => {
  const r = azar(7);
  const punto = (): P2 => [r(1400) - 400, r(1000) - 300];
  const obst: Obstaculos = {
    limites: { x0: 10, y0: 20, x1: 610, y1: 390 },
    cajas: Array.from({ length: 40 }, (_, i) => ({ ...R.caja(punto(), r(90), r(40)), tipo: i % 3 ? 'texto' : 'raya' })),
    tramos: Array.from({ length: 80 }, (_, i) => {
      const a = punto();
      // Every fourth segment is steep and up to 9000 high, far past the last row of cells; the
      // other even ones are flat and at most 10 long, and the odd ones run anywhere.
      const b: P2 = i % 2 ? punto() : [a[0] + r(20) - 10, i % 4 ? a[1] : a[1] + r(9000)];
      return { a, b, r: r(9), eje: i % 5 === 0 };
    }),
  };
  // With limits given the origin is not used, and the 0 reserves no room for later boxes.
  const cerca = celdas(obst, [0, 0], 0);
  for (let i = 0; i < 600; i++) {
    const q = R.caja(punto(), 60, 20);
    const suave = i % 2 === 0;
    const { libre, tapa } = R.mira(q, obst, null, suave);
    // Both add up the same weights, but in a different order, so the last digits may differ.
    expect(cerca.tapa(q, suave)).toBeCloseTo(tapa, 6);
    expect(cerca.libre(q, suave)).toBe(libre);
  }
});

it('a label stands next to its tip, and turns around it where it is taken', () => {
  const pedido = punta('v:1', 100, 100);
  expect(R.base(pedido)).toEqual([100 + R.HUECO + 15, 100]);
  for (const [x, y] of R.candidatos(pedido).slice(0, 14)) {
    const lejos = Math.hypot(Math.max(0, Math.abs(x - 100) - 15), Math.max(0, Math.abs(y - 100) - 8));
    expect(lejos).toBeCloseTo(R.HUECO, 6);
  }
  // The obstacle spans x 120 to 130 and y 106 to 108, the default box x 106 to 136 and y 92 to
  // 108. They share 10 by 2 pixels, enough to send the label to place 1.
  const [sitio] = R.planea([pedido], { cajas: [R.caja([125, 107], 10, 2)] });
  expect(sitio).toMatchObject({ i: 1, choca: false, omitido: false, base: [121, 100] });
});

it('the plan comes in the order of the requests; those placed by hand first, then by priority', () => {
  const obst: Obstaculos = {};
  const plan = R.planea(
    [
      punta('b', 100, 100, { prio: 1 }),
      punta('a', 100, 100),
      punta('mano', 100, 100, { manual: { dx: 3, dy: 0 }, prio: 9, opcional: true }),
      punta('cero', 300, 300, { manual: { dx: 0, dy: 0 } }),
    ],
    obst,
  );
  expect(plan.map((s) => s.clave)).toEqual(['b', 'a', 'mano', 'cero']);
  expect(plan[2]).toMatchObject({ c: [124, 100], manual: true, i: -1 });
  // An offset of zero is no placement by hand: the label goes through the normal search, though
  // still in the first turn.
  expect(plan[3]).toMatchObject({ manual: false, i: 0 });
  // A missing priority counts as 0, so `a` chooses before `b`, which has 1, although it was
  // requested later.
  expect(plan[1]!.i).toBeLessThan(plan[0]!.i);
  expect(obst.cajas).toHaveLength(4);
  const cajas = plan.map((s) => s.caja!);
  expect(cajas.some((a, i) => cajas.some((b, j) => i < j && R.solapa(a, b)))).toBe(false);
});

it('a label keeps its place while that is free, and stays beside its tip when it has to leave it', () => {
  const memoria: MemoriaRotulos = {};
  const estorbo = R.caja([121, 100], 10, 10);
  const sitio = (cajas: Obstaculos['cajas'], x = 100) => R.planea([punta('v', x, 100)], { cajas }, { memoria })[0]!;
  const primero = sitio([estorbo]);
  expect(primero.i).toBeGreaterThan(0);
  // The default place is free again, but the remembered index is tried before the others.
  expect(sitio([]).i).toBe(primero.i);
  // The view moved: the label goes with its tip.
  expect(sitio([], 300).c![0]).toBeCloseTo(primero.c![0] + 200);
  // the nearest free place alone would drive it further out with every step
  for (let k = 0; k < 40; k++) {
    // The inner call meets no obstacles and returns the remembered place; a small box on its
    // centre then forces the label to move from there.
    const { c } = sitio([R.caja(R.planea([punta('v', 100, 100)], {}, { memoria })[0]!.c!, 4, 4)]);
    const hueco = Math.hypot(Math.max(0, Math.abs(c![0] - 100) - 15), Math.max(0, Math.abs(c![1] - 100) - 8));
    expect(hueco).toBeCloseTo(R.HUECO, 6);
  }
});

it('an angle goes back to its bisector, and may lie on an axis', () => {
  const pedido: PedidoRotulo = { clave: 'α', tipo: 'angulo', centro: [100, 100], u: [3, 0], radio: 20, w: 20, h: 12 };
  const memoria: MemoriaRotulos = {};
  const lista = R.candidatos(pedido);
  const eje: Obstaculos = { tramos: [{ a: [0, 100], b: [400, 100], eje: true }] };
  expect(R.planea([pedido], eje)[0]).toMatchObject({ i: 0, choca: false, fueraDeBisectriz: false });
  expect(lista.slice(0, lista.nBisectriz).every((c) => Math.abs(c[1] - 100) < 1e-9)).toBe(true);
  // With its radius of 2 the line reaches y 95, while a label 12 high centred on 100 begins at 94,
  // so the bisector is blocked.
  const linea: Obstaculos = { tramos: [{ a: [0, 93], b: [400, 93], r: 2 }] };
  expect(R.planea([pedido], linea, { memoria })[0]).toMatchObject({ fueraDeBisectriz: true, choca: false });
  // The remembered index lies off the bisector, but the places on it are searched first.
  expect(R.planea([pedido], {}, { memoria })[0]).toMatchObject({ fueraDeBisectriz: false });
});

it('with no room an optional label goes, a needed one covers as little as it can', () => {
  // Built anew for each use, because planning adds the placed label to `cajas` and a later
  // weighing would count it as an obstacle.
  const lleno = (): Obstaculos => ({
    cajas: [{ x0: -900, y0: -900, x1: 900, y1: 96 }],
    tramos: [{ a: [0, 110], b: [300, 110], r: 60 }],
  });
  const memoria: MemoriaRotulos = {};
  const obst = lleno();
  expect(R.planea([punta('v', 100, 90, { opcional: true })], obst, { memoria })[0]).toMatchObject({
    c: null,
    omitido: true,
    choca: false,
    i: -1,
  });
  expect([obst.cajas!.length, memoria]).toEqual([1, {}]);
  const [sitio] = R.planea([punta('v', 100, 90)], obst);
  expect(sitio).toMatchObject({ choca: true, omitido: false });
  const tapa = (c: P2): number => R.mira(R.caja(c, 30, 16), lleno()).tapa;
  // The default place, centred on [121, 90], overlaps the big box by 30 by 14 and touches the
  // segment: 1 + 420 + 40 = 461. No candidate may weigh less than the chosen one.
  expect(tapa(sitio!.c!)).toBeCloseTo(Math.min(...R.candidatos(punta('v', 100, 90)).map(tapa)), 6);
  expect([R.planea(null, obst), R.planea([], null)]).toEqual([[], []]);
});

it('the name of a curve stands beside its end, clear of it', () => {
  const pts = Array.from({ length: 120 }, (_, i): P2 => [i * 4, 200 - 60 * Math.sin(i / 12)]);
  const obst = { tramos: R.tramosLinea(pts, 2), limites: { x0: 0, y0: 0, x1: 480, y1: 400 } };
  const [sitio] = R.planea([{ clave: 'c:f', tipo: 'curva', pts: [null, ...pts], w: 50, h: 17 }], obst);
  expect(sitio).toMatchObject({ choca: false });
  // The label is 50 wide and has to end by x 480, so its centre lies between 350 and 455.
  expect(sitio!.c![0]).toBeGreaterThan(350);
});

it('arrows leave room at their tip; offsets from files are cleaned', () => {
  const flecha = R.tramosFlecha([0, 0], [100, 0]);
  expect(R.tramosFlecha([0, 0], [1, 0])).toHaveLength(1);
  expect(R.mira(R.caja([100 + R.HUECO + 15, 0], 30, 16), { tramos: flecha }).libre).toBe(true);
  expect(R.mira(R.caja([90, 0], 4, 4), { tramos: flecha }).libre).toBe(false);
  expect([{ dx: 250, dy: -0.4 }, { dx: 0.3, dy: 0 }, { dx: 'no', dy: '7' }, 3, null].map(R.saneaCorrimiento)).toEqual([
    { dx: 200, dy: 0 },
    null,
    { dx: 0, dy: 7 },
    null,
    null,
  ]);
  const uno = { dx: 1, dy: 1 };
  // `JSON.parse` makes `__proto__` an ordinary key, which an object literal would not. It fits the
  // key pattern, so only the list of forbidden names stops it.
  expect(R.saneaMapa(JSON.parse('{"__proto__":{"dx":1},"a b":{"dx":1},"cx":{"dx":2,"dy":0},"cy":{}}'))).toEqual({
    cx: { dx: 2, dy: 0 },
  });
  expect(
    Object.keys(R.saneaMapa(Object.fromEntries(Array.from({ length: 30 }, (_, i) => [`k${i}`, uno])))!),
  ).toHaveLength(24);
  expect([R.saneaMapa([uno]), R.saneaMapa({})]).toEqual([null, null]);
});
