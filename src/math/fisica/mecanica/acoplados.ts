/*
 * Follows two equal pendulums joined by a spring by integrating their full equations numerically,
 * and sets beside that the exact solution of the linear model. The input is checked first, then
 * the integrator gives angles and speeds at any time, from which each state is built. Energies are
 * computed by the same small functions for the start, for the drift control and for each state, so
 * they must agree with the equations of motion.
 */
import { avisosDe, mide } from './medida';
import { completa } from './modelo';
import { DOS_PI, exige, numeroDe, opcional, type Pedido } from './numerico';
import { subida } from './pendulo';
import { integraRK4 } from './rk4';
import type { Estado, Modelo } from './tipos';

export interface DatosAcoplados {
  /** Both to the same side, and against each other. */
  w1: number;
  w2: number;
  T1: number;
  T2: number;
  E0: number;
  deriva: number;
  hmax: number;
  /** Of the beats, and the time in which the energy passes from one to the other. */
  Tpulso: number;
  tCambio: number;
}

/** Two equal pendulums with a spring between them, which is taken as horizontal. */
export function acoplados(
  p: Pedido<'m' | 'L' | 'k' | 'l' | 'g' | 'tf', 'th1' | 'th2' | 'w1' | 'w2'>,
): Modelo<DatosAcoplados> {
  const [m, L, k] = [numeroDe(p, 'm', 'masa'), numeroDe(p, 'L', 'longitud'), numeroDe(p, 'k', 'k')];
  const [l, g, tf] = [numeroDe(p, 'l', 'l'), numeroDe(p, 'g', 'g'), numeroDe(p, 'tf', 'duración')];
  const u0 = [opcional(p.th1), opcional(p.th2), opcional(p.w1), opcional(p.w2)] as const;
  const [th1, th2, v1, v2] = u0;
  exige(m > 0, 'La masa tiene que ser positiva.');
  exige(L > 0, 'La longitud tiene que ser mayor que cero.');
  exige(k >= 0, 'La constante del resorte k no puede ser negativa.');
  exige(l > 0 && l <= L, 'El resorte se engancha entre el pivote y la masa: l tiene que estar entre 0 y L.');
  exige(g > 0, 'La gravedad g tiene que ser positiva.');
  exige(tf > 0, 'La duración tiene que ser mayor que cero.');
  exige(
    Math.max(Math.abs(th1), Math.abs(th2)) <= Math.PI / 2,
    'Con el resorte horizontal el modelo vale para ángulos moderados: usa ángulos entre −90° y 90°.',
  );
  // All four starting values at zero is the equilibrium, where the result would be a motionless
  // run.
  exige(
    u0.some((v) => v !== 0),
    'Colgando quietos, los dos péndulos no se mueven: dales un ángulo o una velocidad.',
  );
  const W2 = g / L;
  // The spring pulls with k·l·(sin θ₂ − sin θ₁) at an arm l·cos θ; dividing the torque by the
  // inertia m·L² leaves q = k·l²/(m·L²). With m = 1, L = 1, k = 2 and l = 0.5, q is 0.5.
  const q = (k * l * l) / (m * L * L);
  // Swinging together the spring keeps its length and only gravity counts; against each other it
  // acts twice, hence 2q. With g = 9.8 and q = 0.5 they are 3.130 and 3.286 rad/s, which gives
  // beats of about 40.3 s.
  const [w1, w2] = [Math.sqrt(W2), Math.sqrt(W2 + 2 * q)];
  const uno = (th: number, w: number) => (m * L * L * w * w) / 2 + m * g * L * subida(th);
  const resorte = (a: number, b: number) => (k * l * l * (Math.sin(b) - Math.sin(a)) ** 2) / 2;
  const total = (a: number, b: number, wa: number, wb: number) => uno(a, wa) + uno(b, wb) + resorte(a, b);
  const E0 = total(...u0);
  const corrida = integraRK4({
    F: (_, u, d) => {
      const sa = Math.sin(u[0]!);
      const sb = Math.sin(u[1]!);
      // The same pull enters both equations with opposite signs, which is what keeps the total
      // energy constant.
      const e = q * (sb - sa);
      d[0] = u[2]!;
      d[1] = u[3]!;
      d[2] = -W2 * sa + e * Math.cos(u[0]!);
      d[3] = -W2 * sb - e * Math.cos(u[1]!);
    },
    u0,
    tf,
    ...mide(tf, { Om: Math.max(w2, Math.abs(v1), Math.abs(v2)), paso: 0.005, pasosMax: 3e6, muestra: 0.02 }),
    energia: (u) => total(u[0]!, u[1]!, u[2]!, u[3]!),
    escalaEnergia: Math.max(E0, 1e-300),
  });
  const avisos = avisosDe(corrida);
  const modo = (q0: number, v0: number, w: number, t: number) => q0 * Math.cos(w * t) + (v0 / w) * Math.sin(w * t);
  const estado = (t: number): Estado => {
    const [a, b, wa, wb] = corrida.estado(t) as unknown as [number, number, number, number];
    // Half the sum and half the difference of the angles oscillate independently, each with its
    // own frequency. Their sum gives back the first angle and their difference the second, so at t
    // = 0 xlin is th1 and xlin2 is th2.
    const Q1 = modo((th1 + th2) / 2, (v1 + v2) / 2, w1, t);
    const Q2 = modo((th1 - th2) / 2, (v1 - v2) / 2, w2, t);
    const [co, si] = [Math.cos(a), Math.sin(a)];
    return {
      t,
      x: L * si,
      y: -L * co,
      vx: L * wa * co,
      vy: L * wa * si,
      ax: 0,
      ay: 0,
      th: a,
      th2: b,
      w: wa,
      w2: wb,
      E1: uno(a, wa),
      E2: uno(b, wb),
      Ek: resorte(a, b),
      xlin: Q1 + Q2,
      xlin2: Q1 - Q2,
    };
  };
  // ω₂ − ω₁, which for a weak spring is a difference of almost equal numbers.
  const dif = (2 * q) / (w1 + w2);
  return completa({
    tipo: 'acoplados',
    dim: 2,
    tf,
    estado,
    eventos: [],
    avisos,
    // The potential part is what remains of the total after the kinetic one, so it includes the
    // energy of the spring.
    energiaDe: (e) => {
      const Em = e.E1! + e.E2! + e.Ek!;
      const Ec = (m * L * L * (e.w! * e.w! + e.w2! * e.w2!)) / 2;
      return { Ec, Ep: Em - Ec, Em };
    },
    p: { m, L, k, l, g, th1, th2, w1: v1, w2: v2, tf },
    datos: {
      w1,
      w2,
      T1: DOS_PI / w1,
      T2: DOS_PI / w2,
      E0,
      deriva: corrida.deriva,
      hmax: corrida.hmax,
      Tpulso: DOS_PI / dif,
      tCambio: Math.PI / dif,
    },
  });
}
