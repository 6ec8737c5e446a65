import { argumento, type Complejo, complejo, entre, modulo } from '../../../core/numerico/complejo';
import { evaluaC, type Poli } from '../../../core/numerico/polinomio';
import type { Transferencia } from './escalera';

export interface Bode {
  /** −∞ where nothing passes. */
  db: number[];
  /** In degrees, without the jumps that only whole turns make. */
  fase: number[];
  /** Where the phase does jump, by half a turn: the curve is not joined between i − 1 and i. */
  saltos: number[];
}

/** What rounding leaves of a polynomial where it is zero, beside its terms. */
const RUIDO = 1e-14;

function valor(p: Poli, w: number): Complejo {
  const z = evaluaC(p, complejo(0, w));
  let talla = 0;
  for (let k = p.length - 1; k >= 0; k--) talla = talla * w + Math.abs(p[k]!);
  return modulo(z) > RUIDO * talla ? z : complejo(0);
}

/** H at a frequency in Hz; 0 at a zero on the axis, and infinite where nothing holds a resonance back. */
export function respuesta(h: Transferencia, f: number): Complejo {
  const w = 2 * Math.PI * f;
  const den = valor(h.den, w);
  return den.re === 0 && den.im === 0 ? complejo(Number.POSITIVE_INFINITY) : entre(valor(h.num, w), den);
}

export const ganancia = (h: Transferencia, f: number): number => 20 * Math.log10(modulo(respuesta(h, f)));

const GRADOS = 180 / Math.PI;
const SALTO = 150;

/** The phase towards frequency 0, by the zeros and poles that lie there. */
function faseInicial({ num, den }: Transferencia): number {
  const [z0, p0] = [num, den].map((p) => p.findIndex((c) => c !== 0)) as [number, number];
  return 90 * (z0 - p0) + (num[z0]! / den[p0]! < 0 ? 180 : 0);
}

/** Gain and phase at rising frequencies, in Hz. */
export function bode(h: Transferencia, fs: readonly number[]): Bode {
  const db: number[] = [];
  const fase: number[] = [];
  const saltos: number[] = [];
  let antes: number | undefined;
  for (const [i, f] of fs.entries()) {
    const H = respuesta(h, f);
    const mod = modulo(H);
    db.push(20 * Math.log10(mod));
    // neither a zero nor a pole has a phase: the sample behind it finds the jump
    if (mod > 0 && mod < Number.POSITIVE_INFINITY) {
      const grados = argumento(H) * GRADOS;
      const ahora: number = antes === undefined ? grados : grados + 360 * Math.round((antes - grados) / 360);
      if (antes !== undefined && Math.abs(ahora - antes) > SALTO) saltos.push(i);
      antes = ahora;
    }
    fase.push(antes ?? Number.NaN);
  }
  const primera = fase.find((x) => !Number.isNaN(x)) ?? 0;
  const vueltas = 360 * Math.round((faseInicial(h) - primera) / 360);
  return { db, fase: fase.map((x) => (Number.isNaN(x) ? primera : x) + vueltas), saltos };
}

/** The frequency between two others at which the gain is so many dB; null when it does not pass through it. */
export function cruce(h: Transferencia, nivel: number, fa: number, fb: number): number | null {
  const g = (f: number): number => ganancia(h, f) - nivel;
  const [ga, gb] = [g(fa), g(fb)];
  if (!Number.isFinite(ga) || !Number.isFinite(gb) || Math.sign(ga) === Math.sign(gb)) return null;
  let [a, b] = [fa, fb];
  for (let k = 0; k < 200 && b / a - 1 > 1e-14; k++) {
    const m = Math.sqrt(a * b);
    if (Math.sign(g(m)) === Math.sign(ga)) a = m;
    else b = m;
  }
  return Math.sqrt(a * b);
}
