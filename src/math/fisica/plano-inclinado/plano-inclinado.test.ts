/*
 * Exercises `PlanoInclinado` through its public object. Random set-ups from a fixed seed are held
 * against laws that any motion must obey; then come planes whose answers can be worked out by
 * hand, the shape of the sampled graphs and the messages for refused input. The later cases start
 * from `BASE`, a rough 30° plane of 5 m, and override just the fields they need.
 */
import { describe, expect, it } from 'vitest';
import { mulberry32 } from '../../../core/numerico/azar';
import { PlanoInclinado } from '.';
import type { Montaje } from './tipos';

const { anguloCritico, resuelve, senCos } = PlanoInclinado;
const BASE: Montaje = { m: 1, theta: 30, mus: 0.3, muk: 0.2, L: 5 };

it('forces, energy and edges hold on every plane', () => {
  const azar = mulberry32(203);
  for (let i = 0; i < 1500; i++) {
    // The remainders of i mix the special cases. For i = 5 there is no friction, the angle is
    // random, and the block has a push, a force and a hanging mass; for i = 0 it starts at rest on
    // level ground.
    const mus = i % 5 ? azar() * 1.2 : 0;
    const p: Montaje = {
      m: 0.1 + 5 * azar(),
      theta: [0, 90, azar() * 90][i % 3]!,
      mus,
      muk: i % 4 ? mus * azar() : mus,
      v0: i % 2 ? (azar() - 0.5) * 12 : 0,
      s0: azar() * 5,
      L: 5,
      F: i % 3 === 2 ? azar() * 8 : 0,
      phi: azar() * 360,
      m2: i % 4 === 1 ? azar() * 4 : 0,
    };
    let plano: ReturnType<typeof resuelve>;
    try {
      plano = resuelve(p);
    } catch (e) {
      // Lifting off is the one refusal that these set-ups may meet; any other error fails the
      // test.
      expect((e as Error).message).toContain('se despega del plano');
      continue;
    }
    const que = JSON.stringify(p);
    const { D, fk, fsMax, M } = plano.datos;
    // `sin-fin` is left out on purpose of the pattern: a motion that used up its slides would fail
    // here.
    expect(plano.final.motivo, que).toMatch(/^(reposo|pie|cima)$/);
    // A block that comes to rest has an infinite tFin, so the samples stop at 10 s.
    const fin = Math.min(plano.tFin, 10);
    const E = plano.energia(0).total;
    for (let j = 0; j <= 12; j++) {
      const t = (fin * j) / 12;
      const e = plano.estado(t);
      expect(e.s, que).toBeGreaterThanOrEqual(-1e-9);
      expect(e.s, que).toBeLessThanOrEqual(5 + 1e-9);
      expect(plano.energia(t).total, que).toBeCloseTo(E, 8);
      expect(Math.abs(e.f), que).toBeLessThanOrEqual((e.tipo === 'reposo' ? fsMax : fk) * (1 + 1e-9));
      // With fin at 0 the block is pressed against an edge: its a is set to 0 although D + f is
      // not.
      if (fin > 0) expect(M * e.a, que).toBeCloseTo(D + e.f, 9);
      if (e.v) expect(Math.sign(e.f * e.v), que).toBeLessThanOrEqual(0);
    }
  }
});

describe('the block', () => {
  it('stays at the critical angle, and goes on at its own pace when pushed', () => {
    // Fifteen digits leave the angle a rounding away from the exact one, which the tolerances have
    // to absorb.
    const theta = Number(anguloCritico(0.3).toPrecision(15));
    expect(resuelve({ ...BASE, theta, muk: 0.3 }).final.motivo).toBe('reposo');
    const empujado = resuelve({ ...BASE, theta, muk: 0.3, v0: -1 });
    expect([empujado.tramos[0]!.a, empujado.tFin]).toEqual([0, 5]);
  });

  it('falls along a wall, which does not rub', () => {
    expect([0, 90, -90, 450].map(senCos)).toEqual([
      [0, 1],
      [1, 0],
      [-1, 0],
      [1, 0],
    ]);
    const e = resuelve({ ...BASE, theta: 90 }).estado(0.1);
    expect([e.N, e.f, e.a]).toEqual([0, 0, -9.8]);
  });

  it('goes up, turns and comes down to the very foot', () => {
    // Without friction it climbs 4² / (2 · 4.9) ≈ 1.63 m and returns with the speed it had.
    const p = resuelve({ ...BASE, mus: 0, muk: 0, s0: 0, v0: 4 });
    const alto = PlanoInclinado.distanciaSubida(4, 9.8, 30, 0);
    expect([p.tramos[1]!.s0, p.final.s, p.final.v]).toEqual([expect.closeTo(alto, 12), 0, expect.closeTo(-4, 12)]);
    expect(p.estado(p.tFin).s).toBe(0);
    const aspero = resuelve({ ...BASE, s0: 0, v0: 4 });
    expect(aspero.tramos.map((t) => t.a)).toEqual([
      expect.closeTo(PlanoInclinado.aceleracionSubiendo(9.8, 30, 0.2), 12),
      expect.closeTo(PlanoInclinado.aceleracionBajando(9.8, 30, 0.2), 12),
    ]);
  });

  it('at the foot and pushed down does not move', () => {
    const p = resuelve({ ...BASE, s0: 0 });
    expect([p.final, p.tramos.length]).toEqual([{ motivo: 'pie', t: 0, s: 0, v: 0 }, 1]);
  });

  it('is pulled up by a heavier one, and the rope feels it', () => {
    const p = resuelve({ ...BASE, mus: 0, muk: 0, s0: 0, m2: 2, sMax: 3, motivoMax: 'suelo' });
    // (19.6 − 4.9) / 3 = 4.9, so the rope pulls with 2 · (9.8 − 4.9) = 9.8 N.
    const a = (2 * 9.8 - 9.8 / 2) / 3;
    expect([p.estado(0.1).a, p.estado(0.1).T, p.final.motivo]).toEqual([
      expect.closeTo(a, 12),
      expect.closeTo(2 * (9.8 - a), 12),
      'suelo',
    ]);
  });
});

it('a graph jumps where a slide ends, and is flat after the foot', () => {
  const p = resuelve({ ...BASE, s0: 0, v0: 4 });
  const hasta = p.serie(p.tFin, 50);
  // The turning instant appears twice, once with the values before the jump and once with those
  // after it.
  expect([hasta.a.at(-1), hasta.t.filter((t) => t === p.tramos[1]!.t0).length]).toEqual([p.tramos[1]!.a, 2]);
  const despues = p.serie(p.tFin + 1, 50);
  expect([despues.a.at(-1), despues.f.at(-1), despues.v.at(-1)]).toEqual([0, 0, p.final.v]);
});

// Each message is matched as a part of the whole, with the decimal comma that Spanish uses.
it.each<[Partial<Montaje>, string]>([
  [{ theta: Number.NaN }, 'Falta el ángulo θ o no es un número.'],
  [{ theta: 91 }, 'entre 0° (horizontal) y 90°'],
  [{ muk: 0.4 }, 'μk = 0,4 es mayor que μs = 0,3. El rozamiento'],
  [{ s0: 5.1 }, 's₀ = 5,1 m tiene que estar sobre el plano (entre 0 y 5 m)'],
  [{ theta: 0, F: 10, phi: 90 }, 'F·sen φ = 10 N, más que lo que lo aprieta el peso (m·g·cos θ = 9,8 N)'],
  [{ sMin: 3, sMax: 2 }, 'No cabe el recorrido'],
])('%j is refused', (mal, mensaje) => expect(() => resuelve({ ...BASE, ...mal })).toThrow(mensaje));
