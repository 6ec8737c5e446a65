/** A mass on a spring with a damper, −k·u − b·u′, known at any instant. */

export type Regimen = 'libre' | 'sub' | 'critico' | 'sobre';

/** The name of the motion: the tolerance decides nothing else. */
export function regimen(m: number, k: number, b: number): Regimen {
  if (!(b > 0)) return 'libre';
  const [w0, gam] = [Math.sqrt(k / m), b / (2 * m)];
  if (Math.abs(gam - w0) <= 1e-9 * w0) return 'critico';
  return gam < w0 ? 'sub' : 'sobre';
}

/** e^(−γt) times the two solutions that start with (1, 0) and (0, 1) when there is no damper. */
function nucleo(w0: number, gam: number, t: number): [C: number, S: number] {
  const D = (w0 - gam) * (w0 + gam);
  const z = D * t * t;
  const e = Math.exp(-gam * t);
  // One function of D: the critical case comes out by continuity.
  if (Math.abs(z) < 1e-4) {
    return [e * (1 - z / 2 + (z * z) / 24 - z ** 3 / 720), e * t * (1 - z / 6 + (z * z) / 120 - z ** 3 / 5040)];
  }
  if (D > 0) {
    const wd = Math.sqrt(D);
    return [e * Math.cos(wd * t), (e * Math.sin(wd * t)) / wd];
  }
  const kap = Math.sqrt(-D);
  if (kap * t < 1) return [e * Math.cosh(kap * t), (e * Math.sinh(kap * t)) / kap];
  // γ − κ, without subtracting two numbers that are almost equal.
  const lento = Math.exp((-w0 * w0 * t) / (gam + kap));
  const rapido = Math.exp(-(gam + kap) * t);
  return [(lento + rapido) / 2, (lento - rapido) / (2 * kap)];
}

/** The displacement and the velocity after a time, from u₀ and v₀. */
export function osciladorLibre(
  m: number,
  k: number,
  b: number,
  u0: number,
  v0: number,
): (t: number) => [u: number, v: number] {
  const [w0, gam] = [Math.sqrt(k / m), b / (2 * m)];
  return (t) => {
    if (t === 0) return [u0, v0];
    const [C, S] = nucleo(w0, gam, t);
    return [u0 * C + (v0 + gam * u0) * S, v0 * C - (gam * v0 + w0 * w0 * u0) * S];
  };
}

/** When the velocity is 0 for the first time after the start; Infinity when it never is again. */
export function primeraParada(m: number, k: number, b: number, u0: number, v0: number): number {
  const [w0, gam] = [Math.sqrt(k / m), b / (2 * m)];
  const D = (w0 - gam) * (w0 + gam);
  const raiz = Math.sqrt(Math.abs(D));
  if (v0 === 0) return D > 0 ? Math.PI / raiz : Number.POSITIVE_INFINITY;
  // v₀·C = q·S
  const s = Math.sign(v0);
  const q = s * (gam * v0 + w0 * w0 * u0);
  if (D > 0) return Math.atan2(s * v0 * raiz, q) / raiz;
  if (q <= s * v0 * raiz) return Number.POSITIVE_INFINITY;
  return D === 0 ? (s * v0) / q : Math.atanh((s * v0 * raiz) / q) / raiz;
}
