/*
 * Gives the exact motion of a damped, driven spring as the sum of a free motion and the part that
 * the force adds. The forced part is settled first, because its position and velocity at t = 0 are
 * taken off the initial data before the free motion is built from the rest. Nothing is integrated
 * step by step, so a state can be asked for at any instant and in any order. completa then adds
 * samples and energy.
 */
import { osciladorLibre, type Regimen, regimen } from '../oscilador-exacto';
import { completa, enRecta } from './modelo';
import { DOS_PI, exige, numeroDe, opcional, type Pedido } from './numerico';
import type { Modelo } from './tipos';

/**
 * null marks what does not exist for the given data: wd, Td and decremento without oscillation,
 * wRes without a force or with strong damping.
 */
export interface DatosOscilador {
  w0: number;
  T0: number;
  f0: number;
  gam: number;
  regimen: Regimen;
  wd: number | null;
  Td: number | null;
  /** The critical damping. */
  bc: number;
  /**
   * Infinite without damping, since b divides.
   */
  Q: number;
  decremento: number | null;
  /**
   * Amplitude and phase that the initial data would give without damping or force.
   */
  A0: number;
  fase: number;
  E0: number;
  forzado: boolean;
  /** Of the steady motion: its amplitude, and how far it lags behind the force. */
  X: number;
  /**
   * From 0 to π for the allowed data; it passes π/2 when the force has the natural rate.
   */
  delta: number;
  resonancia: boolean;
  /** The free motion stays within ±this·e^(−γt). */
  envolvente: number | null;
  wRes: number | null;
  XRes: number | null;
}

/** The steady amplitude that a force of one frequency keeps up. */
export function amplitudForzada(m: number, k: number, b: number, F0: number, w: number): number {
  // k − m·w² is formed as (√k − √m·w)·(√k + √m·w), which keeps its digits near resonance.
  const [a, c] = [Math.sqrt(k), Math.sqrt(m) * w];
  // A difference of a few rounding units counts as zero, so an exact resonance without damping
  // gives infinity and not some huge number.
  const den = Math.abs(a - c) <= 2 * Number.EPSILON * a ? 0 : (a - c) * (a + c);
  return Math.abs(F0) / Math.hypot(den, b * w);
}

type Movimiento = (t: number) => [x: number, v: number];

/** What the force adds to the free motion. */
function forzada(m: number, k: number, b: number, F0: number, wf: number, resonancia: boolean) {
  const quieto = { X: 0, delta: 0 };
  if (F0 === 0) return { ...quieto, de: ((): [number, number] => [0, 0]) as Movimiento };
  // The steady formula would divide by zero here. This solution swings within ±q·t, growing
  // without end, and starts from rest at 0.
  if (resonancia) {
    const w0 = Math.sqrt(k / m);
    const q = F0 / (2 * m * w0);
    const de: Movimiento = (t) => [q * t * Math.sin(w0 * t), q * (Math.sin(w0 * t) + w0 * t * Math.cos(w0 * t))];
    return { ...quieto, de };
  }
  // The sign of F0 goes into the amplitude and not into the lag; the amplitude is reported as
  // positive further down.
  const [X, delta] = [Math.sign(F0) * amplitudForzada(m, k, b, F0, wf), Math.atan2(b * wf, k - m * wf * wf)];
  const de: Movimiento = (t) => [X * Math.cos(wf * t - delta), -X * wf * Math.sin(wf * t - delta)];
  return { X: Math.abs(X), delta, de };
}

/** A mass on a spring, with a damper and a force F₀·cos(ω_f·t); x is measured from the equilibrium. */
export function oscilador(p: Pedido<'m' | 'k' | 'tf', 'b' | 'x0' | 'v0' | 'F0' | 'wf'>): Modelo<DatosOscilador> {
  const [m, k, tf] = [numeroDe(p, 'm', 'masa'), numeroDe(p, 'k', 'constante k'), numeroDe(p, 'tf', 'duración')];
  const [b, x0, v0] = [opcional(p.b), opcional(p.x0), opcional(p.v0)];
  const [F0, wf] = [opcional(p.F0), opcional(p.wf)];
  exige(m > 0, 'La masa tiene que ser positiva.');
  exige(k > 0, 'La constante del resorte k tiene que ser positiva.');
  exige(b >= 0, 'El coeficiente b no puede ser negativo: el amortiguador frena, no empuja.');
  exige(tf > 0, 'La duración tiene que ser mayor que cero.');
  exige(wf >= 0, 'La frecuencia de la fuerza externa ω_f no puede ser negativa.');
  exige(
    x0 !== 0 || v0 !== 0 || F0 !== 0,
    'Está en reposo en el equilibrio y nada lo empuja: no se mueve. Dale una posición o una velocidad inicial (o una fuerza externa).',
  );
  const [w0, gam] = [Math.sqrt(k / m), b / (2 * m)];
  // w0² − γ² as a product, more exact near the critical damping: positive when it oscillates, zero
  // at the critical value, negative beyond.
  const D = (w0 - gam) * (w0 + gam);
  // Only without damping, and within a billionth of the natural rate; so close to it the steady
  // amplitude would be enormous and cancel against the free motion.
  const resonancia = F0 !== 0 && b === 0 && Math.abs(wf - w0) <= 1e-9 * w0;
  const { X, delta, de } = forzada(m, k, b, F0, wf, resonancia);
  // The forced part seldom starts where the mass does. The free motion takes up the difference, so
  // that the sum meets x0 and v0.
  const [xp0, vp0] = de(0);
  const [A, w] = [x0 - xp0, v0 - vp0];
  const libre = osciladorLibre(m, k, b, A, w);
  const estado = (t: number) => {
    const [u, v] = libre(t);
    const [xp, vp] = de(t);
    // At t = 0 the data are returned as given, since subtracting and adding the forced part could
    // change the last digit.
    const [x, vx] = t === 0 ? [x0, v0] : [u + xp, v + vp];
    // Without a force this stays a plain 0, where the product could give −0.
    const Fext = F0 && F0 * Math.cos(wf * t);
    return { ...enRecta(t, x, vx, (Fext - k * x - b * vx) / m), Fext };
  };
  const wd = D > 0 ? Math.sqrt(D) : null;
  // The steady amplitude has a peak only if w0² > 2γ². For k = 4, m = 1, b = 0.2 this is 4 − 0.02,
  // so the peak lies at about 1.995.
  const pico = w0 * w0 - 2 * gam * gam;
  const wRes = F0 !== 0 && pico > 0 ? Math.sqrt(pico) : null;
  return completa({
    tipo: 'oscilador',
    dim: 1,
    tf,
    estado,
    eventos: [],
    avisos: resonancia
      ? [
          'Resonancia sin amortiguamiento: la fuerza empuja justo al ritmo propio del resorte y la amplitud CRECE sin límite (en la realidad, hasta que algo se rompe o el rozamiento lo frena).',
        ]
      : [],
    // Supplies the energy of the spring, which the general formula does not know. With a force or
    // a damper Em is not constant.
    energiaDe: ({ x, vx }) => {
      const [Ec, Ep] = [(m * vx * vx) / 2, (k * x * x) / 2];
      return { Ec, Ep, Em: Ec + Ep };
    },
    p: { m, k, b, x0, v0, F0, wf, tf, g: 0 },
    datos: {
      w0,
      T0: DOS_PI / w0,
      f0: w0 / DOS_PI,
      gam,
      regimen: regimen(m, k, b),
      wd,
      Td: wd && DOS_PI / wd,
      bc: 2 * Math.sqrt(k * m),
      Q: (m * w0) / b,
      decremento: wd && b > 0 ? (gam * DOS_PI) / wd : null,
      A0: Math.hypot(x0, v0 / w0),
      fase: Math.atan2(-v0 / w0, x0),
      E0: (m * v0 * v0 + k * x0 * x0) / 2,
      forzado: F0 !== 0,
      X,
      delta,
      resonancia,
      envolvente: F0 === 0 && b > 0 && wd ? Math.hypot(A, (w + gam * A) / wd) : null,
      wRes,
      XRes: wRes && b > 0 ? amplitudForzada(m, k, b, F0, wRes) : null,
    },
  });
}
