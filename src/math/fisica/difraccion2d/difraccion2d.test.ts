/*
 * Checks the diffraction module at three levels: Bessel functions against tabulated values, single
 * patterns against known results, and whole pictures against a slow rendering made here. For the
 * pictures, pide fills in a request, and both imagenPantalla and aMano work from that same
 * request, so a change to exposure, glow or sampling has to be made in both. aMano still calls the
 * module's own patterns and tono, which is why these have tests of their own.
 */
import { describe, expect, test } from 'vitest';
import { Difraccion2D as D, type PatronCirc, type PatronRect, type PeticionPantalla } from '.';

test('the Bessel functions agree with the tables on both branches', () => {
  // The series serves up to 12 and the expansion beyond, so 11.999 and 12.001 would show a jump
  // where they meet.
  const tabla: [x: number, J0: number, J1: number][] = [
    [0.5, 0.938469807240813, 0.24226845767487387],
    [3, -0.2600519549019335, 0.33905895852593654],
    [9.7, -0.22179548203172275, 0.11663864790021315],
    [11.999, 0.04746583057345688, -0.2235133061948321],
    [12.001, 0.04791272471031469, -0.22338068641687717],
    [40, 0.007366890584236951, 0.126038318037585],
    [250.5, -0.0021425350229666057, -0.05037104019052768],
  ];
  for (const [x, j0, j1] of tabla) {
    expect(Math.abs(D.J0(x) - j0), `J0(${x})`).toBeLessThan(2e-12);
    // J1 is odd, so J1(−x) plus the tabulated value has to vanish.
    expect(Math.abs(D.J1(-x) + j1), `J1(${x})`).toBeLessThan(2e-12);
  }
  for (const cero of [D.J11, D.J12, D.J13]) expect(D.J1(cero)).toBeCloseTo(0, 14);
});

describe('patterns', () => {
  const circ = D.patronCirc({ D: 1e-4, lam: 500e-9, L: 2 });

  test('a round hole: rings, the angle that can be told apart, the light inside', () => {
    // The first dark ring lies at sin θ = J11 / π · λ / D, and 3.8317 / π is 1.2197.
    expect(circ.senRayleigh / (500e-9 / 1e-4)).toBeCloseTo(1.2197, 4);
    expect([circ.I(circ.r1), circ.I(circ.r2), circ.I(circ.r3)]).toEqual([0, 0, 0].map((x) => expect.closeTo(x, 15)));
    // A step of 1e-5 to either side must be darker, which shows that rAnillo is a crest and not
    // just a point on a slope.
    const ladera = [-1e-5, 1e-5].map((d) => circ.I(circ.rAnillo + d) < circ.IAnillo);
    expect([ladera, circ.IAnillo]).toEqual([[true, true], expect.closeTo(0.0175, 4)]);
    // the light within r₁ over that within a hundred times as much
    const dentro = (u1: number): number => {
      let s = 0;
      // A sum over 40,000 thin rings of airy(u) · u · du, each taken at its middle; one factor u1
      // / 40,000 belongs to u and the other to du.
      for (let k = 0; k < 40_000; k++) s += D.airy((u1 * (k + 0.5)) / 40_000) * (k + 0.5) * (u1 / 40_000) ** 2;
      return s;
    };
    // Out to infinity the same integral is 2, so half of it is the share of all the light.
    expect(dentro(D.J11) / 2).toBeCloseTo(circ.energiaCentral, 6);
  });

  test('a rectangle: its pattern is wide where it is narrow', () => {
    const r = D.patronRect({ a: 2e-4, b: 1e-4, lam: 500e-9, L: 2 });
    expect(r.x1 / r.y1).toBeCloseTo(0.5, 4);
    expect([r.I(r.x1, 0), r.I(0, 0), r.secundario]).toEqual([expect.closeTo(0, 15), 1, expect.closeTo(0.0472, 4)]);
    // Here a equals the wavelength, so the first dark line would need a sine of 1: it leaves at a
    // right angle and never meets the screen.
    expect(D.patronRect({ a: 5e-7, b: 1e-4, lam: 500e-9, L: 2 }).x1).toBe(Number.POSITIVE_INFINITY);
  });

  // The second case has both a bad diameter and a bad wavelength, and fixes which of them is
  // reported first.
  test.each<[() => unknown, string]>([
    [
      () => D.patronRect({ a: 0, b: 1, lam: 1, L: 1 }),
      'El ancho a y el alto b de la abertura tienen que ser mayores que cero.',
    ],
    [() => D.patronCirc({ D: -1, lam: 0, L: 1 }), 'El diámetro de la abertura tiene que ser mayor que cero.'],
    [() => D.patronCirc({ D: 1, lam: 0, L: 1 }), 'La longitud de onda tiene que ser positiva.'],
    [() => D.patronCirc({ D: 1, lam: 1, L: Number.NaN }), 'La distancia a la pantalla tiene que ser positiva.'],
  ])('refused: %#', (que, mensaje) => expect(que).toThrow(mensaje));
});

describe('the screen', () => {
  const lams = [450e-9, 550e-9, 650e-9];
  const colores = [
    [0.1, 0, 1],
    [0, 1, 0.05],
    [1, 0.02, 0],
  ] as const;
  const redondos = lams.map((lam) => D.patronCirc({ D: 1e-4, lam, L: 1 }));
  const cruzados = lams.map((lam) => D.patronRect({ a: 1e-4, b: 2e-4, lam, L: 1 }));
  // X and Y are half sizes. With 31 rows the width is round(31 · 0.02 / 0.015) = 41, so both
  // counts are odd and one pixel sits in the very middle.
  const pide = (mas: Partial<PeticionPantalla>): PeticionPantalla => ({
    X: 0.02,
    Y: 0.015,
    pats: redondos,
    colores,
    n: 31,
    ...mas,
  });

  /** The same by the definition, point after point. */
  function aMano(o: PeticionPantalla): number[] {
    const alto = o.n;
    const ancho = Math.round((alto * o.X) / o.Y!);
    // Pixels are square: the height sets their side, and the width is rounded to whole pixels.
    const p = (2 * o.Y!) / alto;
    const canales = [0, 1, 2].map(() => new Array<number>(ancho * alto).fill(0));
    for (let j = 0; j < alto; j++) {
      for (let i = 0; i < ancho; i++) {
        // Nine samples for each pixel, at 1/6, 3/6 and 5/6 of its side both ways; s % 3 picks the
        // column and s / 3 the row.
        for (let s = 0; s < 9; s++) {
          const x = (-p * ancho) / 2 + p * (i + ((s % 3) + 0.5) / 3);
          // y grows upwards while rows are stored from the top, hence alto − 1 − j when the sample
          // is added.
          const y = -o.Y! + p * (j + (Math.floor(s / 3) + 0.5) / 3);
          for (const [n, pat] of o.pats.entries()) {
            const I = pat.forma === 'rect' ? (pat as PatronRect).I(x, y) : (pat as PatronCirc).I(Math.hypot(x, y));
            for (let k = 0; k < 3; k++)
              canales[k]![(alto - 1 - j) * ancho + i]! += (o.colores[n]![k]! * (o.pesos?.[n] ?? 1) * I) / 9;
          }
        }
      }
    }
    // One maximum for all three channels: a maximum for each would change the hues.
    const mayor = Math.max(...canales.flat());
    // On the logarithmic scale the brightest value gives exactly 1 and a hundredth of it about
    // 0.15; the exposure plays no part there.
    const expuesto = canales.map((c) =>
      c.map((v) => (o.log ? Math.log(1 + (99 * v) / mayor) / Math.log(100) : (v / mayor) * (o.expo ?? 1))),
    );
    // With about 30 rows 0.012 · alto is below 1, so sigma is 1 here and the glow reaches 3
    // pixels.
    const sigma = Math.max(1, 0.012 * alto);
    const R = Math.ceil(3 * sigma);
    const peso = (d: number): number => Math.exp(-(d * d) / (2 * sigma * sigma));
    let total = 0;
    for (let d = -R; d <= R; d++) total += peso(d);
    // Past an edge the pixel on the edge is repeated, as difumina does.
    const acota = (v: number, n: number): number => Math.min(n - 1, Math.max(0, v));
    const conHalo = !o.halo
      ? expuesto
      : expuesto.map((c) =>
          c.map((v, k) => {
            let s = 0;
            for (let dy = -R; dy <= R; dy++) {
              for (let dx = -R; dx <= R; dx++) {
                const en = acota(Math.floor(k / ancho) + dy, alto) * ancho + acota((k % ancho) + dx, ancho);
                // Only what exceeds 1 spreads, so a picture that is not burnt gets no glow.
                s += peso(dx) * peso(dy) * Math.max(0, c[en]! - 1);
              }
            }
            // total is the sum along one direction; the weights of the square window add up to its
            // square.
            return v + (0.35 * s) / total ** 2;
          }),
        );
    return conHalo[0]!.flatMap((_, k) => [...D.tono(conHalo[0]![k]!, conHalo[1]![k]!, conHalo[2]![k]!), 255]);
  }

  // The even sizes have no middle row or column, so the mirrored halves meet without sharing a
  // pixel.
  test.each<[string, Partial<PeticionPantalla>]>([
    ['round', {}],
    ['rectangular', { pats: cruzados, pesos: [1, 0.5, 2] }],
    ['an even number of pixels', { pats: cruzados, n: 30, X: 0.015 }],
    ['logarithmic', { log: true, expo: 9 }],
    ['burnt, with its glow', { expo: 20, halo: true }],
    ['burnt rectangles', { pats: cruzados, expo: 20, halo: true, n: 28 }],
  ])('%s: as point by point', (_, mas) => {
    const o = pide(mas);
    const { rgba, ancho, alto } = D.imagenPantalla(o);
    const otra = aMano(o);
    // Lengths come first, because the comparison below would not notice extra bytes at the end of
    // rgba.
    expect([ancho * alto * 4, rgba.length]).toEqual([otra.length, otra.length]);
    expect(Math.max(...otra.map((v, k) => Math.abs(v - rgba[k]!)))).toBeLessThan(2);
  });

  test('light is burnt only by its exposure', () => {
    const una = { pats: redondos.slice(0, 1), colores: colores.slice(0, 1) };
    // With the default exposure the brightest value is exactly 1, which does not yet count as
    // burnt.
    expect(D.imagenPantalla(pide({ ...una, halo: true })).quemado).toBe(0);
    expect(D.imagenPantalla(pide({ ...una, expo: 4 })).quemado).toBeGreaterThan(0);
    expect(D.imagenPantalla(pide({ ...una, expo: 4, log: true })).quemado).toBe(0);
    // Without any light the maximum is 0, and dividing by it must not spoil the picture: black,
    // still opaque.
    const negra = D.imagenPantalla(pide({ pesos: [0, 0, 0] }));
    expect(negra.rgba.every((v, k) => v === (k % 4 === 3 ? 255 : 0))).toBe(true);
    // 31 · 0.0201 / 0.015 = 41.54 becomes 42 columns, and the X returned is the half width that
    // these really cover, about 0.0203.
    expect(D.imagenPantalla(pide({ X: 0.0201 })).X).toBeCloseTo((0.015 * 42) / 31, 12);
  });

  test('too small, too large, or not the same number of things', () => {
    expect(() => D.imagenPantalla(pide({ n: 7 }))).toThrow('entre 8 y 2048 píxeles');
    // The rows are allowed here, but the width would be 80,000 pixels.
    expect(() => D.imagenPantalla(pide({ X: 1, Y: 1e-4, n: 8 }))).toThrow('entre 8 y 2048 píxeles');
    expect(() => D.imagenPantalla(pide({ X: -1 }))).toThrow('El tamaño de la pantalla tiene que ser positivo.');
    expect(() => D.imagenPantalla(pide({ colores: colores.slice(1) }))).toThrow(
      'necesita su patrón, su color y su peso',
    );
  });
});

test('a displayed colour keeps its hue until it is burnt', () => {
  const gamma = (c: number): number => Math.round(255 * c ** (1 / 2.2));
  // Blue stays at full strength, so red has to follow its own curve right up to 1 without being
  // scaled by its neighbour.
  for (let k = 0; k <= 5000; k++) expect(D.tono(k / 5000, 0, 1)[0], String(k)).toBe(gamma(k / 5000));
  // Red is cut at 255 and the excess whitens the colour: green and blue rise to 0.5, which is 186
  // after gamma.
  expect(D.tono(2, 0, 0)).toEqual([255, gamma(0.5), gamma(0.5)]);
  expect(D.tono(0, -1, 0)).toEqual([0, 0, 0]);
});
