import { libre, parametros, type Regimen } from './regimen';

/** A circuit of direct current at one instant, in SI units. */
export interface EstadoDC {
  /** In the capacitor; in a circuit without one, what has passed. */
  q: number;
  i: number;
  VC: number;
  VR: number;
  VL: number;
  UC: number;
  UL: number;
  /** What the source has given since the start, and what has become heat. */
  Wf: number;
  WR: number;
}

/** Resistor, coil and capacitor in series, with a source of V volts (0: a discharge) from t = 0 on. */
export function rlcDC(
  R: number,
  L: number,
  C: number,
  V: number,
  q0: number,
  i0: number,
  t: number,
): EstadoDC & { p: Regimen } {
  const p = parametros(R, L, C);
  const final = C * V;
  const { x, v: i, a } = libre(p, q0 - final, i0, t);
  const q = final + x;
  const [UC, UL] = [(q * q) / (2 * C), (L * i * i) / 2];
  const Wf = V * (q - q0);
  return {
    q,
    i,
    VC: q / C,
    VR: R * i,
    VL: L * a,
    UC,
    UL,
    Wf,
    WR: Wf - (UC - (q0 * q0) / (2 * C)) - (UL - (L * i0 * i0) / 2),
    p,
  };
}

export function rlDC(R: number, L: number, V: number, i0: number, t: number): EstadoDC & { tau: number } {
  const tau = L / R;
  const final = V / R;
  const hecho = -Math.expm1(-t / tau);
  const i = R === 0 ? i0 + (V * t) / L : i0 + (final - i0) * hecho;
  const q = R === 0 ? i0 * t + (V * t * t) / (2 * L) : final * t + (i0 - final) * tau * hecho;
  const UL = (L * i * i) / 2;
  const Wf = V * q;
  return { q, i, VC: 0, VR: R * i, VL: V - R * i, UC: 0, UL, Wf, WR: Wf - (UL - (L * i0 * i0) / 2), tau };
}

export function rcDC(R: number, C: number, V: number, q0: number, t: number): EstadoDC {
  const final = C * V;
  const queda = (q0 - final) * Math.exp(-t / (R * C));
  const q = final + queda;
  const i = -queda / (R * C);
  const UC = (q * q) / (2 * C);
  const Wf = V * (q - q0);
  return { q, i, VC: q / C, VR: R * i, VL: 0, UC, UL: 0, Wf, WR: Wf - (UC - (q0 * q0) / (2 * C)) };
}
