/*
 * Tests the spring solver on 120 seeded mounts and on cases with known answers. The first test
 * asks each solution for its forces, energies and stretches and holds them against the laws of
 * motion, without a reference solution. The others fix textbook numbers, the limit on the number
 * of stops and the messages for refused data.
 */
import { describe, expect, it } from 'vitest';
import { mulberry32 } from '../../../core/numerico/azar';
import { MasaResorte } from '.';
import type { Montaje } from './tipos';

const { resuelve } = MasaResorte;
/**
 * The fixed seed gives the same mounts on each run; adding or moving a call to `azar` changes the
 * ones after it.
 */
const azar = mulberry32(29);

/** Springs of every kind: hanging or on a table, rough or smooth, from free to heavily damped. */
const MONTAJES = Array.from({ length: 120 }, (_, i): Montaje => {
  const [m, k] = [10 ** (azar() * 3 - 1), 10 ** (azar() * 3)];
  const mus = i % 4 === 0 ? 0 : azar();
  // `b` is a multiple of the critical 2·√(k·m), and 0 in every third mount. `muk` is a fraction of
  // `mus`, since a larger one is refused.
  return {
    m,
    k,
    b: i % 3 ? 2 * Math.sqrt(k * m) * [0, 0.05, 0.7, 1, 3, 1e4][i % 6]! : 0,
    x0: (azar() - 0.5) * 4,
    v0: i % 5 ? (azar() - 0.5) * 8 : 0,
    colgado: i % 7 === 0,
    mus,
    muk: mus * azar(),
    tf: 5,
  };
});

it('forces, energy and stops hold in every motion', () => {
  for (const p of MONTAJES) {
    const s = resuelve(p);
    const { m, k, fs, fk, conSeco } = s.datos;
    const que = JSON.stringify(p);
    const E = s.energia(0).total;
    // Adding k keeps the divisor above 0 for a mount that starts with hardly any energy.
    const talla = Math.abs(E) + k;
    for (let i = 0; i < 40; i++) {
      const t = (5 * (i + 0.4)) / 40;
      const e = s.estado(t);
      const tramo = s.tramos[e.tramo]!;
      expect(m * e.a, que).toBeCloseTo(e.Fe + e.Fb + e.Fr, 6);
      expect(s.energia(t).total / talla, que).toBeCloseTo(E / talla, 12);
      // `dis` is what the mechanical energy lacks of its first value, so a clearly negative one
      // would mean energy gained from nowhere.
      expect(s.energia(t).dis, que).toBeGreaterThan(-1e-9 * talla);
      if (tramo.tipo === 'desliza') expect(e.Fr * e.v, que).toBeLessThanOrEqual(0);
      if (tramo.tipo === 'reposo') expect(Math.abs(k * e.x), que).toBeLessThanOrEqual(fs * (1 + 1e-9));
      // The velocity and the acceleration are what the position says.
      const h = 1e-6 * Math.sqrt(m / k);
      // Dry friction changes sides at a stop and the acceleration jumps, so both neighbours must
      // lie in the same stretch.
      if (t - h < tramo.t0 || t + h > tramo.t1) continue;
      const [antes, luego] = [s.estado(t - h), s.estado(t + h)];
      // This is w0 + gam, a rate that covers stiff springs and heavy dampers alike; dividing by it
      // makes the errors comparable.
      const w = Math.sqrt(k / m) * (1 + s.datos.gam / s.datos.w0);
      expect(((luego.x - antes.x) / (2 * h) - e.v) / (w * 4), que).toBeCloseTo(0, 6);
      expect(((luego.v - antes.v) / (2 * h) - e.a) / (w * w * 4), que).toBeCloseTo(0, 6);
    }
    // `slice(1)` shifts the index, so `tramos[i]` is the stretch before `tr`. It has an `f`,
    // because only a rest lacks one and a rest comes last.
    s.tramos.slice(1).forEach((tr, i) => {
      const previo = s.tramos[i]!;
      expect(previo.t1, que).toBe(tr.t0);
      expect(Math.abs(previo.f!(tr.t0 - previo.t0)[1]) / Math.sqrt(k / m), que).toBeLessThan(1e-9);
      expect(tr.tipo === 'reposo', que).toBe(Math.abs(k * tr.x0) <= fs * (1 + 1e-12));
      // After a stop the spring pulls the mass back to the centre, so `sigma` is opposite to `x0`,
      // or 0 at rest.
      expect(Math.sign(tr.x0) * tr.sigma, que).toBeLessThanOrEqual(0);
    });
    expect(conSeco && fk >= 0, que).toBe(!p.colgado && p.mus! > 0);
  }
});

describe('what textbooks say', () => {
  it('each half swing costs 2·μk·m·g/k, until it rests', () => {
    const s = resuelve({ m: 1, k: 100, x0: 0.5, mus: 0.6, muk: 0.5, g: 10, tf: 60 });
    expect(s.datos).toMatchObject({ caidaSemiciclo: 0.1, zonaMuerta: 0.06 });
    // Each swing loses 2·5 / 100 = 0.1. At 0.1 the mass is still outside the dead zone of 0.06, so
    // it slides once more and ends at 0.
    expect(s.tramos.map((t) => Math.round(t.x0 * 1e9) / 1e9)).toEqual([0.5, -0.4, 0.3, -0.2, 0.1, 0]);
    expect(s.tramos.slice(1).map((t, i) => (t.t0 - s.tramos[i]!.t0) / Math.PI)).toEqual(
      [1, 2, 3, 4, 5].map(() => expect.closeTo(0.1, 12)),
    );
    expect(s.final.motivo).toBe('reposo');
    // All of the initial ½·100·0.5² = 12.5 J has gone into friction.
    expect(s.energia(60)).toMatchObject({ K: 0, Eseco: expect.closeTo(12.5, 9) });
  });

  it('a hanging mass swings round where its weight has pulled it', () => {
    const s = resuelve({ m: 0.5, k: 20, x0: 0.1, colgado: true, mus: 0.5, muk: 0.5 });
    expect(s.datos).toMatchObject({ dl: expect.closeTo(0.245, 12), fs: 0, conSeco: false });
    expect(s.datos.T0).toBeCloseTo(0.99345882657961, 12);
    expect(s.estado(s.datos.T0).x).toBeCloseTo(0.1, 12);
    expect(s.energia(0.3).Ug).toBeCloseTo(-4.9 * s.estado(0.3).x, 12);
  });

  it('a heavy damper lets it creep: the acceleration keeps its digits', () => {
    // Spring and damper forces are each about 0.99 and differ by about 1e-10, which leaves the
    // acceleration fewer digits than the velocity.
    const s = resuelve({ m: 1, k: 1, b: 1e5, x0: 1, tf: 1e4 });
    const { v, a } = s.estado(1000);
    // x ≈ e^(−t/b), v ≈ −x/b, a ≈ x/b²
    expect([v * -1e5, a * 1e10]).toEqual([expect.closeTo(Math.exp(-0.01), 6), expect.closeTo(Math.exp(-0.01), 3)]);
  });
});

it('ten thousand stops are no end; far more are refused', () => {
  const p = { m: 0.1, k: 1e4, x0: 0.1, mus: 0.2, muk: 0, tf: 60 };
  const s = resuelve(p);
  // Half a swing takes π·√(0.1 / 10 000) ≈ 0.00993 s, so 60 s begin 6040 of them; 5000 s would
  // need about 500 000, over the limit.
  expect([s.final.motivo, s.tramos.length]).toEqual(['fin', 6040]);
  expect(Math.max(...s.serie(4000).x.slice(-50).map(Math.abs))).toBeGreaterThan(0.09);
  expect(() => resuelve({ ...p, tf: 5000 })).toThrow('una duración más corta');
});

// `mal` overrides a valid mount, and the text needs to be just a part of the message.
it.each<[Partial<Montaje>, string]>([
  [{ m: Number.NaN }, 'Falta la masa m'],
  [{ m: 0, muk: 2 }, 'La masa m tiene'],
  [{ mus: 0.2, muk: 0.35 }, 'μk = 0,35 es mayor que μs = 0,2'],
  [{ tf: 10001 }, 'no más de 10 000 s'],
  [{ colgado: true, g: 0 }, 'La gravedad'],
])('%j is refused', (mal, mensaje) => expect(() => resuelve({ m: 1, k: 1, ...mal })).toThrow(mensaje));
