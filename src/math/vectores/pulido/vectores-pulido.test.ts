/*
 * Checks the drawing helpers through the `VectoresPulido` object, mostly by properties such as
 * minimum lengths, contrast or free room, so that exact scales and positions may change.
 */
import { expect, test } from 'vitest';
import { VectoresPulido as P } from '.';

test('coordinates are short', () => {
  expect([2.589, 3.1, 5, -0.001, Number.NaN].map((x) => P.numCorto(x, 2))).toEqual(['2,59', '3,1', '5', '0', '—']);
  const vista = { xmin: -8, xmax: 8, ymin: -5, ymax: 5 };
  expect(P.lecturaCoord(2.5901, -0.4912, vista)).toBe('x = 2,59   y = −0,49');
});

test('a bar first loses texts, then buttons, and never what it needs', () => {
  const items = [
    { id: 'nuevo', ancho: 80, corto: 30 },
    { id: 'tikz', ancho: 70, corto: 30, prio: 3 },
    { id: 'dibuja', ancho: 80, corto: 30, prio: 1 },
    { id: 'fisica', ancho: 70, corto: 30, prio: 3 },
  ];
  const plan = (ancho: number) => P.planBarra(items, ancho, 30);
  expect(plan(300)).toEqual({ compacta: false, cortos: [], ocultos: [], cabe: true });
  expect(plan(220)).toMatchObject({ cortos: ['tikz', 'fisica'], ocultos: [], cabe: true });
  // All short takes 120, and the button for hidden items adds 30. Without «fisica» it is 90 + 30,
  // still too long; without «tikz» too, 60 + 30 fits. Among equal priorities the later one goes
  // first.
  expect(plan(100)).toMatchObject({
    cortos: ['nuevo', 'tikz', 'dibuja', 'fisica'],
    ocultos: ['fisica', 'tikz'],
    cabe: true,
  });
  // «nuevo» has no priority and stays, though 30 + 30 exceeds 40.
  expect(plan(40)).toMatchObject({ ocultos: ['fisica', 'tikz', 'dibuja'], cabe: false });
});

test('steps of 1, 2 and 5', () => {
  expect([1, 3, 5, 10, 9.99, Number.NaN].map((q) => P.paso125(q, 1))).toEqual([2, 5, 10, 20, 10, 2]);
  expect([1, 3, 0.3].map((q) => P.paso125(q, -1))).toEqual([0.5, 2, 0.2]);
  for (const k of [1e-4, 0.02, 0.3, 1, 47]) {
    const { F, px } = P.barritaEscala(k, 40)!;
    expect(px).toBeCloseTo(F * k * 40, 9);
    expect(px >= 40 && px <= 110).toBe(true);
  }
});

test('the force scale shows what matters', () => {
  // The force of 5 is under a tenth of the largest and does not count. The one of 20 limits q to
  // 800 / 30 ≈ 26.7, which rounds to 20.
  const q = P.autoEscala([{ F: 100, tapa: 20 }, { F: 20 }, { F: 5 }], 40)!;
  expect([(100 * 40) / q >= 50, (20 * 40) / q >= 30]).toEqual([true, true]);
  expect(P.autoEscala([{ F: 0 }], 40)).toBeNull();
  expect((100 * 40) / P.autoEscala([{ F: 100 }, { F: 11 }], 40, { capPx: 90 })!).toBeLessThanOrEqual(140);
});

test('colours stay themselves on white, and can be read on a dark paper', () => {
  const noche = '#151C25';
  expect(P.enTema('#1a237e', '#ffffff')).toBe('#1a237e');
  const azul = P.enTema('#1a237e', noche);
  expect(P.contraste(azul, noche)).toBeGreaterThanOrEqual(4.5);
  // A precision of −1 allows 5° of difference, since rounded channels shift the hue a little.
  expect(P.aHsl(P.rgbaDe(azul)!)[0]).toBeCloseTo(P.aHsl(P.rgbaDe('#1a237e')!)[0], -1);
  // At 0.2 even white stays too faint here, so opacity must rise.
  expect(P.contraste(P.enTema('rgba(20, 20, 40, 0.2)', noche), noche)).toBeGreaterThanOrEqual(4.5);
  expect(P.deHsl(...P.aHsl([12, 200, 99]))).toEqual([12, 200, 99]);
});

test('a label finds room near its tip', () => {
  const cajas = [{ x0: 100, y0: 40, x1: 200, y1: 200 }];
  const [x, y] = P.colocaRotulo([100, 100], [1, 0], 30, 16, cajas);
  // Half the label is 15 by 8: it must end left of the box or above it.
  expect(x + 15 <= 100 || y + 8 <= 40).toBe(true);
  expect(cajas).toHaveLength(2);
});
