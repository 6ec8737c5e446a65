/*
 * Pins down the numbers that the projection kit answers: pixel and depth of a point, the limits of
 * a view, framing, boxes, drawing order and face normals. Cases that need a camera build their
 * own, so none depends on what another changed. Within a case the order of calls matters, since
 * the operations change one camera and answer it.
 */
import { describe, expect, it } from 'vitest';
import { Proyeccion3D as P, type P3, type VistaCamara } from '.';

/**
 * The eye stands on the +x axis: y runs to the right, z runs up, and depth falls as x grows.
 */
const DE_LADO: Partial<VistaCamara> = { azimut: 0, elevacion: 0 };

describe('camera', () => {
  it.each([
    ['perspectiva', [0, 1, 0], { x: 340, y: 200, z: 10, detras: false }],
    ['perspectiva', [5, 1, 0], { x: 380, y: 200, z: 5, detras: false }],
    ['perspectiva', [10, 0, 0], { z: 0, detras: true }],
    ['ortografica', [5, 1, 0], { x: 340, y: 200, z: 5, detras: false }],
    ['ortografica', [50, 0, 1], { x: 300, y: 160, z: -40, detras: false }],
    ['perspectiva', [0, Number.NaN, 0], { x: Number.NaN, detras: true }],
  ] as const)('%s shows %j at %j', (tipo, p, donde) => {
    // At distance 10 a point at x = 5 has half the depth, so perspective doubles its 40 pixels per
    // unit and lands on 300 + 80 = 380; the orthographic view stays at 340.
    expect(P.camara({ ...DE_LADO, tipo }).proyecta([...p] as P3)).toMatchObject(donde);
  });

  it('takes what is sound of a view and leaves the rest', () => {
    const cam = P.camara({ centro: [1, 2, 3], panX: 9 });
    const vista = { elevacion: 120, zoom: 1000, tipo: 'otra', centro: [0, Number.NaN, 0], escala: Infinity, otra: 3 };
    expect(cam.setVista(vista as never).vista()).toMatchObject({
      elevacion: 89.5,
      zoom: 400,
      tipo: 'perspectiva',
      centro: [1, 2, 3],
      escala: 40,
    });
    expect(cam.vista()).not.toHaveProperty('otra');
    expect(cam.preset('XY').vista()).toMatchObject({ azimut: 270, elevacion: 89.5, panX: 0, zoom: 400 });
    // Plain objects inherit this name, so a bare lookup would find something; it has to end at the
    // oblique view.
    expect(cam.preset('constructor').vista()).toMatchObject({ azimut: 32, elevacion: 22 });
    cam.vista().centro[0] = 99;
    expect(cam.vista().centro).toEqual([1, 2, 3]);
  });

  it('zooms about a pixel, and pans only as much as it zoomed', () => {
    const cam = P.camara({ ...DE_LADO, zoom: 300 });
    cam.acerca(2, 400, 250);
    expect(cam.vista().zoom).toBe(400);
    // Zoom stops at 400, so the factor is 4/3 and not 2: the pixel 100 right of the middle needs a
    // pan of 100 - 133.3 = -33.3.
    expect(cam.vista().panX).toBeCloseTo(100 - (100 * 4) / 3);
    const antes = cam.vista();
    for (const f of [0, -1, Number.NaN, Infinity]) cam.acerca(f, 1, 1);
    expect(cam.vista()).toEqual(antes);
  });

  it.each([1e-12, 1e-7, 1, 1e15])('frames a scene of size %d and sees into it', (t) => {
    const puntos: P3[] = [
      [0, 0, 0],
      [t, 0, 0],
      [0, t, t],
    ];
    const cam = P.camara().encuadraEn(P.encuadra(puntos), undefined, puntos);
    for (const p of puntos) {
      const { x, y, detras } = cam.proyecta(p);
      expect(detras).toBe(false);
      expect(x > 0 && x < 600 && y > 0 && y < 400).toBe(true);
    }
    const vista = cam.cajaVista()!;
    expect(vista.max[0] - vista.min[0]).toBeGreaterThan(t / 2);
  });
});

it('boxes have depth also around one point, and say when there was none', () => {
  const uno = P.encuadra([[1, 2, 3], null, [Number.NaN, 0, 0]]);
  expect(uno.tamano.every((l) => Math.abs(l - 1.24) < 1e-12)).toBe(true);
  expect(uno).toMatchObject({ centro: [1, 2, 3], vacia: false });
  expect(uno.radio).toBeCloseTo(1.0739, 4);
  expect(P.encuadra([])).toMatchObject({ min: [-1, -1, -1], max: [1, 1, 1], vacia: true });
});

it('far things come first, equal ones in their order', () => {
  const [a, b] = [{ z: 5 }, { z: 5 }];
  const orden = P.ordenaPorProfundidad([{ z: 1 }, a, b, { z: 2 }, {}]);
  expect(orden.map((e: { z?: number }) => e.z)).toEqual([5, 5, 2, 1, undefined]);
  expect([orden[0], orden[1]]).toEqual([a, b]);
  // `toEqual` can't tell the two apart; only identity shows that equal depths keep their order.
  expect(orden[0]).toBe(a);
});

it('directions, normals and faces', () => {
  const { V } = P;
  for (const e of [
    [0, 0, 1],
    [1, 2, 3],
    [0, -4, 0],
  ] as P3[]) {
    const [p, q] = V.perpendiculares(e);
    expect([V.modulo(p), V.modulo(q), V.punto(p, q), V.punto(p, e), V.punto(q, e)]).toEqual(
      [1, 1, 0, 0, 0].map((n) => expect.closeTo(n, 12)),
    );
  }
  expect(V.normaliza([0, 0, 0])).toEqual([0, 0, 0]);
  const cara = (t: number): [P3, P3, P3] => [
    [0, 0, 0],
    [t, 0, 0],
    [0, t, 0],
  ];
  // With sides of 1e-9 the raw cross product is 1e-18, below the 1e-14 under which `normaliza`
  // answers zero.
  for (const t of [1, 1e-9]) {
    expect(P.normal(...cara(t))).toEqual([0, 0, 1]);
    expect([P.caraVisible(...cara(t), [0, 0, 1]), P.caraVisible(...cara(t), [0, 0, -1])]).toEqual([true, false]);
  }
  expect(P.caraVisible([0, 0, 0], [1, 0, 0], [2, 0, 0], [0, 0, 1])).toBe(false);
});
