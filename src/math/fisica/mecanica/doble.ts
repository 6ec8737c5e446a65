/*
 * Integrates the full equations of a double pendulum and gives its state at any time, with the two
 * modes of small swings as extra data. One function supplies the derivatives both to the
 * integrator and to each state, so the accelerations shown match the motion computed. One energy
 * function likewise serves the start, the drift control and the final model. The starting energy
 * also helps to choose the step, so it has to be known before the run.
 */
import { avisosDe, mide } from './medida';
import { completa } from './modelo';
import { DOS_PI, exige, numeroDe, opcional, type Pedido, raicesCuadratica } from './numerico';
import { subida } from './pendulo';
import { type Derivada, integraRK4 } from './rk4';
import type { Energia, Estado, Modelo } from './tipos';

export interface Modo {
  w: number;
  T: number;
  /** θ₂/θ₁: positive when both swing to the same side. */
  forma: number;
}

export interface DatosDoble {
  E0: number;
  deriva: number;
  hmax: number;
  /** Of small oscillations, the slow one first. */
  modos: [Modo, Modo];
}

/**
 * The squares of the frequencies solve A·w⁴ − B·w² + C = 0, which comes from the equations for
 * small angles.
 */
function modosDe(m1: number, m2: number, L1: number, L2: number, g: number): [Modo, Modo] {
  const M = m1 + m2;
  const [A, B, C] = [m1 * L1 * L2, M * g * (L1 + L2), M * g * g];
  // Rounding could push the discriminant slightly below zero when the two frequencies nearly
  // coincide, and the clamp keeps the root real.
  const r = Math.sqrt(Math.max(0, B * B - 4 * A * C));
  const modo = (w: number, forma: number): Modo => ({ w, T: DOS_PI / w, forma });
  // without w, which a light lower mass leaves almost the same in both
  const formas = raicesCuadratica(m2 * L2, M * (L1 - L2), -M * L1);
  // The slow root is written as 2C/(B + r) to avoid subtracting near-equal numbers. The two shapes
  // have opposite signs, and the positive one belongs to the slow mode. With both masses 1, both
  // lengths 1 and g = 9.8, the frequencies are 2.396 and 5.784 rad/s and the shapes ±1.414.
  return [
    modo(Math.sqrt((2 * C) / (B + r)), Math.max(...formas)),
    modo(Math.sqrt((B + r) / (2 * A)), Math.min(...formas)),
  ];
}

/** A pendulum that hangs from another. */
export function pendDoble(
  p: Pedido<'m1' | 'm2' | 'L1' | 'L2' | 'g' | 'tf', 'th1' | 'th2' | 'w1' | 'w2'>,
): Modelo<DatosDoble> {
  const [m1, m2] = [numeroDe(p, 'm1', 'm₁'), numeroDe(p, 'm2', 'm₂')];
  const [L1, L2] = [numeroDe(p, 'L1', 'L₁'), numeroDe(p, 'L2', 'L₂')];
  const [g, tf] = [numeroDe(p, 'g', 'g'), numeroDe(p, 'tf', 'duración')];
  const u0 = [opcional(p.th1), opcional(p.th2), opcional(p.w1), opcional(p.w2)] as const;
  exige(m1 > 0 && m2 > 0, 'Las dos masas tienen que ser positivas.');
  exige(L1 > 0 && L2 > 0, 'Las dos longitudes tienen que ser mayores que cero.');
  exige(g > 0, 'La gravedad g tiene que ser positiva.');
  exige(tf > 0, 'La duración tiene que ser mayor que cero.');
  exige(
    u0.some((v) => v !== 0),
    'Colgando quietos, los dos péndulos no se mueven: dales un ángulo o una velocidad.',
  );
  const M = m1 + m2;
  // The state is θ₁, θ₂, ω₁, ω₂ in that order, and d receives their derivatives.
  const F: Derivada = (_, u, d) => {
    const a = u[0]!;
    const b = u[1]!;
    const w1 = u[2]!;
    const w2 = u[3]!;
    const si = Math.sin(a - b);
    const co = Math.cos(a - b);
    // 2m₁ + m₂ − m₂·cos 2(θ₁ − θ₂)
    const den = 2 * (m1 + m2 * si * si);
    const p1 = w1 * w1 * L1;
    const p2 = w2 * w2 * L2;
    d[0] = w1;
    d[1] = w2;
    d[2] =
      (-g * (2 * m1 + m2) * Math.sin(a) - m2 * g * Math.sin(a - 2 * b) - 2 * si * m2 * (p2 + p1 * co)) / (L1 * den);
    d[3] = (2 * si * (p1 * M + g * M * Math.cos(a) + p2 * m2 * co)) / (L2 * den);
  };
  const energia = (a: number, b: number, w1: number, w2: number): Energia => {
    // The cosine term appears because the lower mass also moves with the end of the upper rod;
    // without it the energy would not be conserved.
    const Ec = (M * L1 * L1 * w1 * w1 + m2 * L2 * L2 * w2 * w2) / 2 + m2 * L1 * L2 * w1 * w2 * Math.cos(a - b);
    const Ep = M * g * L1 * subida(a) + m2 * g * L2 * subida(b);
    return { Ec, Ep, Em: Ec + Ep };
  };
  const E0 = energia(...u0).Em;
  // The largest of several rates: the small swing of each rod alone, speeds worked out from the
  // whole E0, and the starting speeds. Counting E0 matters for a release from rest high up, where
  // the speeds at the start are zero but do not stay so.
  const Om = Math.max(
    Math.sqrt(g / L1),
    Math.sqrt(g / L2),
    Math.sqrt((2 * E0) / m2) / L2,
    Math.sqrt((2 * E0) / M) / L1,
    Math.abs(u0[2]),
    Math.abs(u0[3]),
  );
  const corrida = integraRK4({
    F,
    u0,
    tf,
    ...mide(tf, { Om, cota: true, paso: 0.005, pasosMax: 3e6, muestra: 0.01 }),
    energia: (u) => energia(u[0]!, u[1]!, u[2]!, u[3]!).Em,
    escalaEnergia: Math.max(E0, M * g * L1),
  });
  const avisos = avisosDe(corrida);
  const estado = (t: number): Estado => {
    // The integrated state holds angles and speeds but no accelerations, so these are computed
    // anew into a fresh array.
    const [u, d] = [corrida.estado(t), new Float64Array(4)];
    F(t, u, d);
    const [a, b, w1, w2] = u as unknown as [number, number, number, number];
    const [a1, a2] = [d[2]!, d[3]!];
    const [c1, s1, c2, s2] = [Math.cos(a), Math.sin(a), Math.cos(b), Math.sin(b)];
    return {
      t,
      x: L1 * s1 + L2 * s2,
      y: -L1 * c1 - L2 * c2,
      vx: L1 * w1 * c1 + L2 * w2 * c2,
      vy: L1 * w1 * s1 + L2 * w2 * s2,
      ax: L1 * (a1 * c1 - w1 * w1 * s1) + L2 * (a2 * c2 - w2 * w2 * s2),
      ay: L1 * (a1 * s1 + w1 * w1 * c1) + L2 * (a2 * s2 + w2 * w2 * c2),
      th: a,
      th2: b,
      w: w1,
      w2,
      x1: L1 * s1,
      y1: -L1 * c1,
    };
  };
  const [th1, th2, w1, w2] = u0;
  return completa({
    tipo: 'pendulo-doble',
    dim: 2,
    tf,
    estado,
    eventos: [],
    avisos,
    // Recomputed from the angles and speeds of the state given, not read from the run.
    energiaDe: (e) => energia(e.th!, e.th2!, e.w!, e.w2!),
    p: { m1, m2, L1, L2, g, th1, th2, w1, w2, tf, m: m2 },
    datos: { E0, deriva: corrida.deriva, hmax: corrida.hmax, modos: modosDe(m1, m2, L1, L2, g) },
  });
}
