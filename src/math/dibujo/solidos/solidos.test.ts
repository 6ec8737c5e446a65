/*
 * Checks the table of solids and what is computed from it: closed surfaces, edge lengths, measures
 * and visibility. The expected edge lengths follow the order of the table.
 */
import { expect, test } from 'vitest';
import { arista, medidas, proyecta } from '.';
import { claveArista, ladosDe, SOLIDOS } from './tabla';

test('every edge belongs to two faces, and the counts obey Euler', () => {
  for (const s of SOLIDOS) {
    const veces = new Map<string, number>();
    for (const [a, b] of s.caras.flatMap(ladosDe))
      veces.set(claveArista(a, b), (veces.get(claveArista(a, b)) ?? 0) + 1);
    // A wrongly chosen face corner would leave some edge with one face or with three.
    expect([...new Set(veces.values())], s.id).toEqual([2]);
    // For the cube: 8 − 12 + 6 = 2, and 6 · 4 / 2 = 12 edges.
    expect([s.V - s.A + s.C, s.A], s.id).toEqual([2, (s.C * s.lados) / 2]);
  }
});

test('edges in the sphere of radius 1, and a measure', () => {
  const largos = SOLIDOS.map((s) => arista(s.id, 1).toFixed(6));
  expect(largos).toEqual(['1.632993', '1.154701', '1.414214', '0.713644', '1.051462']);
  expect([medidas('cubo', 2), medidas('cono', 1), arista('cono', 1)]).toEqual([{ area: 24, volumen: 8 }, null, 0]);
});

test('a cube seen from the front shows one face; turned as it is born, three and its top', () => {
  const frente = proyecta('cubo')!;
  // The four side faces are edge-on here and count as hidden.
  expect([frente.caras.filter((c) => c.visible).length, frente.aristas.filter((a) => a.visible).length]).toEqual([
    1, 4,
  ]);
  // The tilt of 0.38 leaves the top's normal with a y of cos 0.38, about 0.93.
  const vivo = proyecta('cubo', { rot: [0.38, 0.62, 0], r: 50 })!;
  const vistas = vivo.caras.filter((c) => c.visible);
  expect(vistas).toHaveLength(3);
  // the top: it looks upwards, and gets most of the light
  expect(Math.max(...vistas.map((c) => c.n[1]))).toBeGreaterThan(0.9);
  expect(Math.min(...vivo.caras.map((c) => c.luz))).toBeGreaterThanOrEqual(0.35);
});
