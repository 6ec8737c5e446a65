/*
 * Checks the geometry of strokes through concrete drawings: boxes and outlines, dragging by
 * handles, splitting linear parts, releasing groups and touch. The strokes are built through
 * limpiaTrazo, so they carry the same defaults as drawings that were read, and the expected
 * numbers depend on these. Where a transform is involved, what counts is where the stroke is seen,
 * not how its record is written. That is why many checks compare outlines before and after an
 * operation instead of fields.
 */
import { describe, expect, test } from 'vitest';
import type { AlgunTrazo, Trazo, TrazoDe, XF } from '../../../../core/ajenos';
import type { P2 } from '../../../../kits/plano/tipos';
import { limpiaTrazo } from '../limpia';
import { escalaConAsa, giraConAsa, posAsas } from './asas';
import { cajaBase, cajaDe, puntosHoja, puntosVista, vista } from './cajas';
import { descompone, svd2 } from './lineal';
import { mueve } from './mueve';
import { esEnvuelto, reancla, rutaTexto, sueltaGrupo } from './suelta';
import { toca } from './toca';

/**
 * The cleaner fills in what the record leaves out, such as a line width of 2. A record it refuses
 * would come out as null behind the cast.
 */
const hace = <K extends Trazo['t']>(t: K, resto: object): TrazoDe<K> => limpiaTrazo({ t, ...resto }) as TrazoDe<K>;
/**
 * A rectangle from its top left corner, as a polygon that the cleaner closes by default.
 */
const caja = (x: number, y: number, w: number, h: number, resto: object = {}) =>
  hace('poli', {
    pts: [
      [x, y],
      [x + w, y],
      [x + w, y + h],
      [x, y + h],
    ],
    ...resto,
  });
/**
 * Turned points carry the noise of sines and cosines, so they are compared to six decimals.
 */
const cerca = (p: P2 | undefined) => p?.map((v) => expect.closeTo(v, 6));
const xf = (rot: number, sx = 1, sy = 1): XF => ({ rot, sx, sy });

test('boxes', () => {
  // A flat line has a box without height, which is widened by half a unit to each side: -0.5 to
  // 0.5. The painted box adds half the width of 2 plus 1, so 2 on every side.
  const raya = hace('seg', { p: [0, 0, 10, 0] });
  expect([cajaBase(raya), cajaDe([raya])]).toEqual([
    [0, -0.5, 10, 0.5],
    [-2, -2, 12, 2],
  ]);
  // A kind that is not known has no box, and a list of nothing else has none either.
  expect(cajaDe([{ t: 'curva3' }])).toBeNull();
  const arco = { o: [0, 0], r: 10, a0: 0, a1: Math.PI / 2 };
  // Between 0 and a quarter turn no coordinate is negative; the small allowance is for the
  // rounding of cos(π/2).
  expect(puntosHoja(hace('arco', arco)).every(([x, y]) => x > -1e-9 && y > -1e-9)).toBe(true);
  // The other way round, the same ends are three quarters of a turn apart, -1.5π. Point 24 of the
  // 49 lies halfway, at -0.75π.
  expect(puntosHoja(hace('arco', { ...arco, anti: true }))[24]).toEqual(
    cerca([10 * Math.cos(-0.75 * Math.PI), 10 * Math.sin(-0.75 * Math.PI)]),
  );
});

describe('handles', () => {
  test('the opposite corner stays where it was seen, also beyond it', () => {
    // With a turn and unequal scales, a new size also moves the middle about which the stroke
    // turns, so the fixed corner holds only if the stroke is shifted as well.
    const t = caja(0, 0, 100, 50, { xf: xf(30, 2, 1) });
    for (const P of [
      [300, 200],
      [-80, -90],
    ] as P2[]) {
      const otra = escalaConAsa(t, 'se', P);
      expect(posAsas(otra)!.nw.map((v) => Math.round(v * 100))).toEqual(posAsas(t)!.nw.map((v) => Math.round(v * 100)));
    }
    // The corner goes from (100, 50) to (-100, -50) while the opposite one stays at the origin:
    // both scales become -1.
    const volteada = escalaConAsa(caja(0, 0, 100, 50), 'se', [-100, -50]);
    expect(volteada.xf).toEqual(xf(0, -1, -1));
    // A side handle changes its own axis only, so the 999 has no effect, even with the proportions
    // held.
    expect(escalaConAsa(caja(0, 0, 100, 50), 'e', [200, 999], true).xf).toEqual(xf(0, 2, 1));
    // The pointer asks for 200/100 = 2 across and 60/50 = 1.2 down; with the last argument set,
    // both scales take the larger.
    expect(escalaConAsa(caja(0, 0, 100, 50), 'se', [200, 60], true).xf).toEqual(xf(0, 2, 2));
  });

  test.each([
    [22, 15],
    [23, 30],
    [7.4, undefined],
  ])('a turn of %s° with the key held: %s', (grados, sale) => {
    // The square is centred on the origin, so the pointer's angle is the turn itself. In steps of
    // 15, 22 goes to 15 and 23 to 30, while 7.4 goes to 0, which leaves no transform at all.
    const a = (grados * Math.PI) / 180;
    const t = giraConAsa(caja(-5, -5, 10, 10), [50, 0], [50 * Math.cos(a), 50 * Math.sin(a)], 15);
    expect(t.xf?.rot).toBe(sale);
  });
});

test('linear parts', () => {
  // The columns (1, 0) and (0.5, 1) are not at right angles: no turn with two scales gives this.
  expect(descompone({ a: 1, b: 0, c: 0.5, d: 1 })).toBeNull();
  // One matrix has two readings: a turn of 90 with positive scales, or of -90 with both negative.
  expect(descompone({ a: 0, b: 2, c: -3, d: 0 })).toEqual({ rot: 90, sx: 2, sy: expect.closeTo(3) });
  expect(descompone({ a: 0, b: 2, c: -3, d: 0 }, true)).toEqual({ rot: -90, sx: -2, sy: expect.closeTo(-3) });
  // The determinant is 1·4 - 2·3 = -2, so the second value has to be negative.
  const { s1, s2, theta, phi } = svd2({ a: 1, b: 2, c: 3, d: 4 });
  // singular values of [[1, 3], [2, 4]]
  expect([s1, s2]).toEqual([expect.closeTo(5.4649857), expect.closeTo(-0.3659662)]);
  // Multiplying the three factors back gives the upper left number of the matrix, 1.
  expect(Math.cos(phi) * s1 * Math.cos(theta) - Math.sin(phi) * s2 * Math.sin(theta)).toBeCloseTo(1);
});

describe('groups', () => {
  const emoji = hace('emoji', { ch: '⭐', o: [40, 0], s: 20, xf: xf(45) });
  const grupo = (hijos: Trazo[], t: XF) => hace('grupo', { hijos, xf: t });

  test('a released child is seen where it was, whatever its kind', () => {
    // The kinds take in a shear differently: points are moved one by one, a circle becomes an
    // ellipse, an arc keeps a transform, and an emoji or a group has to be wrapped.
    const hijos = [
      hace('circ', { o: [0, 0], r: 10, xf: xf(0, 1, 1.00001) }),
      hace('circ', { o: [0, 0], r: 10, xf: xf(45) }),
      hace('arco', { o: [5, 5], r: 10, a0: 0.3, a1: 2, xf: xf(20, 1, 3) }),
      caja(0, 0, 30, 20, { xf: xf(45), fig: { k: 'poligono', c: [0, 0], r: [9, 9] } }),
      hace('seg', { p: [0, 0, 9, 7], xf: xf(10, 1, -2) }),
      emoji,
      grupo([caja(3, 3, 8, 5)], xf(30, 2, 1)),
    ];
    for (const t of [xf(0, 2, 1), xf(25, -1.5, 0.5)]) {
      const g = grupo(hijos, t);
      const sueltos = sueltaGrupo(g);
      // The box of the outline points as seen, without line widths.
      const limites = (ts: AlgunTrazo[]): number[] => {
        const [xs, ys] = [0, 1].map((k) => ts.flatMap((s) => vista(s).pts).map((p) => p[k]!)) as [number[], number[]];
        return [Math.min(...xs), Math.min(...ys), Math.max(...xs), Math.max(...ys)];
      };
      const [junto, aparte] = [limites([g]), limites(sueltos)];
      // Curves are measured at sampled points, which fall elsewhere once the shape is rewritten,
      // so the sides agree only within half a unit.
      for (const [i, lado] of junto.entries())
        expect(Math.abs(lado - aparte[i]!), `side ${i} of ${t.rot}°`).toBeLessThan(0.5);
    }
    const sueltos = sueltaGrupo(grupo(hijos, xf(0, 2, 1)));
    expect(sueltos.map((s) => s.t)).toEqual(['circ', 'elipse', 'arco', 'poli', 'seg', 'grupo', 'grupo']);
    // A circle of radius 10 stretched to double along x has radii 20 and 10, whatever its own turn
    // was.
    expect(sueltos[1]).toMatchObject({ rx: expect.closeTo(20), ry: expect.closeTo(10) });
    // The polygon's points have absorbed the shear, so it keeps neither transform nor regular
    // figure. The emoji cannot absorb it and comes back inside a group.
    expect([sueltos[3]!.xf, (sueltos[3] as { fig?: object }).fig, esEnvuelto(sueltos[5]!)]).toEqual([
      undefined,
      undefined,
      true,
    ]);
  });

  test('labels stay upright and grow with the group', () => {
    const letra = hace('texto', { txt: 'F', o: [50, 0], tam: 20 });
    // The label lies within the rectangle's width, so the group turns about the origin: (50, 0)
    // doubled and turned by 90 is seen at (0, 100).
    const g = grupo([caja(-100, -15, 200, 30), letra], xf(90, 2, 2));
    expect(vista(g).txt[0]).toMatchObject({ c: cerca([0, 100]), s: 2 });
    expect(sueltaGrupo(g)[1]).toMatchObject({ t: 'texto', o: cerca([0, 100]), xf: xf(0, 2, 2) });
    // A longer label can reach past the rectangle and shift the middle of the group, which would
    // move everything else under the turn.
    const largo = hace('grupo', { ...g, hijos: [g.hijos[0], { ...letra, txt: 'Fuerza neta' }] });
    const antes = puntosVista({ ...g, hijos: [g.hijos[0]!] });
    expect(antes).toHaveLength(4);
    const fija = reancla(g, largo);
    // The points of a view leave labels out, so this compares the rectangle alone.
    expect(vista(fija).pts.map((p) => p.map(Math.round))).toEqual(vista(g).pts.map((p) => p.map(Math.round)));
  });

  test('the one label of a stroke', () => {
    const [s, f] = [hace('seg', { p: [0, 0, 1, 1] }), hace('texto', { txt: 'F', o: [0, 0] })];
    const g = (...hijos: Trazo[]) => hace('grupo', { hijos });
    // An empty path means that the stroke is itself the label, which is not the same as null, for
    // none or several.
    expect([
      rutaTexto(f),
      rutaTexto(g(s, s, f)),
      rutaTexto(g(g(s, f), s)),
      rutaTexto(g(f, g(f))),
      rutaTexto(s),
    ]).toEqual([[], [2], [0, 1], null, null]);
  });
});

test('what a finger touches', () => {
  const lleno = caja(0, 0, 100, 60, { relleno: 'ok' });
  const arco = hace('arco', { o: [0, 0], r: 50, a0: 0, a1: 1 });
  const solido = hace('solido', { s: 'cubo', o: [0, 0], r: 40 });
  // A filled polygon is touched at its edge only: 5 away counts, the middle does not. An arc
  // answers along its whole circle, also where nothing is drawn, and a solid anywhere inside.
  expect([
    toca(lleno, [50, -5], 6),
    toca(lleno, [50, 30], 6),
    toca(arco, [-50, 0], 6),
    toca(solido, [0, 0], 6),
  ]).toEqual([true, false, true, true]);
  // Turned about its middle (50, 0), the line stands upright at x = 50, from -50 to 50. Moving it
  // by 40 takes the centre of the turn along, to x = 90.
  const girado = hace('seg', { p: [0, 0, 100, 0], xf: xf(90) });
  expect([toca(girado, [50, 40], 3), toca(girado, [90, 0], 3), toca(mueve(girado, 40, 0), [90, 40], 3)]).toEqual([
    true,
    false,
    true,
  ]);
});
