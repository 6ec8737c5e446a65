/*
 * Compares the ripple tank with formulas worked out apart from it: the field with two cosines, its
 * mean square with theory, the line counts with orders counted by hand. One tank of two sources is
 * prepared once and only read afterwards, so the water tests can run in any order. The lines are
 * checked as a round trip: points drawn by ramas go back through lectura. Exposicion is fed by
 * hand, with no grid.
 */
import { describe, expect, it } from 'vitest';
import { Cubeta } from '.';
import type { RejillaCubeta } from './tipos';

const { campo, cuenta, estadoOrden, Exposicion, lectura, ordenes, prepara, ramas } = Cubeta;
const { PI } = Math;

const TANQUE = { x0: 0, x1: 30, y0: -12, y1: 12 };
const F1 = { x: 5, y: 3.5 };
const F2 = { x: 5, y: -3.5 };
const tanque = { fuentes: [F1, F2], lam: 2.4, region: TANQUE, gx: 60, gy: 48 };
/**
 * prepara returns an error object instead of throwing, so a tank made invalid here would show only
 * later, as missing fields.
 */
const G = prepara(tanque) as RejillaCubeta;

describe('the water', () => {
  it('is the sum of two circular waves', () => {
    const E = campo(G, [0, 0.7], 1.3);
    const [i, j] = [40, 11];
    const onda = (f: typeof F1, fase: number): number => {
      const r = Math.hypot(G.xs[i]! - f.x, G.ys[j]! - f.y);
      // The plain root equals amplitud only beyond lam / 4 = 0.6. This cell lies at (20.25, 6.25),
      // about 15.5 and 18.1 from the sources.
      return Math.sqrt(2.4 / r) * Math.cos((2 * PI * r) / 2.4 + fase - 1.3);
    };
    expect(E[j * 60 + i]! / (1.25 * G.esc)).toBeCloseTo(onda(F1, 0) + onda(F2, 0.7), 4);
  });

  it('has the mean that theory says, with fringes or without', () => {
    const fases = [0, 0.7];
    const N = 16;
    const media = new Float64Array(48);
    // A squared wave is a constant plus a part at twice the phase, which cancels over 16 equal
    // steps, so few instants are enough.
    for (let k = 0; k < N; k++) {
      const E = campo(G, fases, (2 * PI * k) / N);
      for (let j = 0; j < 48; j++) media[j]! += E[j * 60 + 59]! ** 2 / N;
    }
    const teoria = Cubeta.teorico(G, fases, true, 59);
    for (let j = 0; j < 48; j++) expect(media[j]).toBeCloseTo(teoria[j]!, 5);
    const contraste = (v: Float64Array) => Math.min(...v) / Math.max(...v);
    expect(contraste(teoria)).toBeLessThan(0.05);
    expect(contraste(Cubeta.teorico(G, fases, false, 59))).toBeGreaterThan(0.7);
  });

  it('stays within the palette in nine of ten cells', () => {
    // The height if all crests met in the cell. esc is one over the sorted sum at index floor(0.9
    // · 2879) = 2591, so about 2592 of 2880 cells stay at or below 1.
    const altas = G.Cs[0]!.Cr.map((_, c) => G.Cs.reduce((s, { Cr, Ci }) => s + Math.hypot(Cr[c]!, Ci[c]!), 0) * G.esc);
    expect(altas.filter((v) => v <= 1.0001).length / altas.length).toBeCloseTo(0.9, 2);
  });

  it.each([
    [{ lam: 0 }, 'La longitud de onda'],
    [{ region: { ...TANQUE, x1: 0 } }, 'La región'],
    [{ gx: 2000, gy: 2001 }, 'La rejilla'],
    [{ fuentes: [{ x: Number.NaN, y: 0 }] }, 'Falta la posición'],
  ])('%j is told', (mal, texto) =>
    expect(prepara({ ...tanque, ...mal })).toEqual({ error: expect.stringContaining(texto) }),
  );
});

describe('colours', () => {
  const chica = prepara({ ...tanque, gx: 3, gy: 3 }) as RejillaCubeta;
  const pinta = (E: number[]) => Cubeta.pintaAgua(chica, Float32Array.from(E), new Uint8ClampedArray(36));
  const brillo = (rgba: Uint8ClampedArray, c = 4) => rgba[4 * c]! + rgba[4 * c + 1]! + rgba[4 * c + 2]!;

  it('light comes from the upper left, and crests shine', () => {
    // The middle cell is 0 in both fields, so only the slope around it can change its brightness.
    const baja = pinta([0.2, 0, -0.2, 0.2, 0, -0.2, 0.2, 0, -0.2]);
    const sube = pinta([-0.2, 0, 0.2, -0.2, 0, 0.2, -0.2, 0, 0.2]);
    expect(brillo(sube)).toBeGreaterThan(brillo(baja));
    const [cresta, valle] = [1, -1].map((e) => brillo(pinta(new Array(9).fill(e))));
    expect(cresta).toBeGreaterThan(2 * valle!);
  });

  it('no intensity is black, and the most is pale', () => {
    const rgba = Cubeta.pintaIntensidad(chica, Float32Array.of(0, 0, 0, 0, 0, 0, 0, 0, 0), new Uint8ClampedArray(36));
    expect([...rgba.slice(0, 4)]).toEqual([0, 0, 4, 255]);
    Cubeta.pintaIntensidad(chica, Float32Array.of(9, 0, 0, 0, 0, 0, 0, 0, 0), rgba);
    expect([...rgba.slice(0, 4)]).toEqual([252, 255, 164, 255]);
  });
});

describe('lines', () => {
  // 7.2 / 2.4 = 3: orders −2 to 2 give five antinodal lines, while ±3 fall on the limit that
  // existeRama shuts out. Nodal lines lie at −2.5 to 2.5, which makes six.
  it.each([
    [7.2, 2.4, 0, 5, 6],
    [0, 2.4, 0, 0, 0],
    [7, 2.4, 0, 5, 6],
    // Whole turns of the phase change nothing but the numbers.
    [7, 2.4, 6 * PI, 5, 6],
    [7, 2.4, 20 * PI, 5, 6],
  ])('sources %d apart with λ = %d and Δφ = %d', (d, lam, df, ventrales, nodales) =>
    expect(cuenta(d, lam, df)).toEqual({ ventrales, nodales }),
  );

  it('are where the probe reads their order', () => {
    const df = 2;
    const lista = ramas(F1, F2, 2.4, df, TANQUE);
    expect(lista.map((r) => r.m)).toEqual([...ordenes(7, 2.4, df, 'ventral'), ...ordenes(7, 2.4, df, 'nodal')]);
    for (const { tipo, m, trozos } of lista) {
      // Without this, a branch with no points would pass the loop below unchecked.
      expect(trozos.length).toBeGreaterThan(0);
      for (const p of trozos.flat()) {
        const { orden, estado } = lectura(p, F1, F2, 2.4, df);
        // For m = 2, antinodal, D is (2 + 2 / 2π) · 2.4 ≈ 5.564; lectura divides by 2.4 and takes
        // the phase off again, which gives 2.
        expect(orden).toBeCloseTo(m + (tipo === 'nodal' ? 0.5 : 0), 8);
        expect(estado).toContain(tipo === 'nodal' ? 'mínimo' : 'máximo');
      }
    }
  });

  // 0.08 itself is already outside the maximum, as the comparison is strict.
  it('in between it is neither', () =>
    expect([0.08, -0.5, 2.03].map(estadoOrden).map((t) => t[0])).toEqual(['i', 'm', 'm']));
});

it('a screen is exposed over whole cycles, however they are cut', () => {
  const seno = (th: number) => [Math.sin(th), 2];
  const juntas = Exposicion(2);
  // 3π is one whole cycle and half of the next. The mean counts only the finished one, and squares
  // the field: 3 gives 9.
  juntas.suma([3, 1], 3 * PI);
  expect([juntas.ciclos(), juntas.fraccion(), [...juntas.media()]]).toEqual([1, 0.5, [9, 1]]);
  // An infinite step is dropped before it touches the sums; the huge finite one after it adds
  // whole cycles and leaves the mean at 9.
  juntas.suma([3, 1], Number.POSITIVE_INFINITY);
  juntas.suma([3, 1], 1e300);
  expect(juntas.media()[0]).toBeCloseTo(9, 9);
  juntas.reinicia();
  expect([...juntas.media()]).toEqual([0, 0]);
  const e = Exposicion(2);
  // 572 steps of 0.07 make 40.04, or 6.37 cycles. 0.07 does not divide 2π, so cycles end inside a
  // step, which has to be split.
  for (let th = 0; th < 40; th += 0.07) e.suma(seno(th + 0.035), 0.07);
  expect([e.ciclos(), [...e.media()]]).toEqual([6, [expect.closeTo(0.5, 3), expect.closeTo(4, 9)]]);
});
