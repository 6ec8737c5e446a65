import { cruce, ganancia } from './bode';
import type { Transferencia } from './escalera';
import { formulas, redDe, type ValoresFiltro } from './redes';

export interface MedidasFiltro {
  /** The gain of what passes, in dB. */
  paso: number;
  /** 3 dB below. */
  nivel: number;
  /** Where the gain crosses that level, in Hz. */
  cortes: number[];
  /** The middle of a band, or a resonance above what passes. */
  fPico: number | null;
  /** The notch, and how deep it is below what passes. */
  fMin: number | null;
  profundidad: number | null;
}

const MITAD = 10 * Math.log10(2);
const PUNTOS = 2000;
/** Decades on each side. */
const DECADAS = 5;
/** A gain above the pass band that is no rounding. */
const RESONANCIA = 0.01;

/** The extreme of the gain around one of the points, by thirds. */
function afina(h: Transferencia, fs: readonly number[], k: number, signo: 1 | -1): number {
  let a = Math.log10(fs[Math.max(0, k - 1)]!);
  let b = Math.log10(fs[Math.min(fs.length - 1, k + 1)]!);
  for (let vuelta = 0; vuelta < 100; vuelta++) {
    const tercio = (b - a) / 3;
    if (signo * ganancia(h, 10 ** (a + tercio)) < signo * ganancia(h, 10 ** (b - tercio))) a += tercio;
    else b -= tercio;
  }
  return 10 ** ((a + b) / 2);
}

/** All crossings of a level. A peak or a notch may be thinner than the step between two points: it is looked at from both sides. */
function cortes(h: Transferencia, nivel: number, fs: readonly number[], especial: number | null): number[] {
  const puntos =
    especial === null
      ? fs
      : [...fs.filter((f) => Math.abs(f / especial - 1) > 1e-9), especial * (1 - 1e-9), especial * (1 + 1e-9)].sort(
          (a, b) => a - b,
        );
  const g = puntos.map((f) => ganancia(h, f) - nivel);
  return puntos.slice(1).flatMap((f, i) => {
    const [antes, ahora] = [g[i]!, g[i + 1]!];
    if (antes === 0 || !Number.isFinite(antes + ahora) || Math.sign(antes) === Math.sign(ahora)) return [];
    return cruce(h, nivel, puntos[i]!, f) ?? [];
  });
}

/** What is read off the Bode diagram, ten decades around a frequency. */
export function medidas(id: string, h: Transferencia, fRef: number, v?: ValoresFiltro): MedidasFiltro {
  const tipo = redDe(id)?.tipo ?? 'pasa banda';
  const fs = Array.from({ length: PUNTOS + 1 }, (_, k) => fRef * 10 ** ((2 * DECADAS * k) / PUNTOS - DECADAS));
  const g = fs.map((f) => ganancia(h, f));
  const mayor = g.reduce((m, x, k) => (x > g[m]! ? k : m), 0);
  let fPico: number | null = null;
  let fMin: number | null = null;
  let paso: number;
  if (tipo === 'pasa banda') {
    fPico = afina(h, fs, mayor, 1);
    paso = ganancia(h, fPico);
  } else {
    // the limit: at the edge of the ten decades a first-order network has already lost something
    paso = ganancia(h, fRef * (tipo === 'pasa altos' ? 1e12 : 1e-12));
    if (tipo !== 'rechaza banda' && g[mayor]! > paso + RESONANCIA) fPico = afina(h, fs, mayor, 1);
  }
  let profundidad: number | null = null;
  if (tipo === 'rechaza banda') {
    const f0 = v && formulas(id, v).f0;
    const menor = g.reduce((m, x, k) => (x < g[m]! ? k : m), 0);
    fMin = f0 && ganancia(h, f0) === Number.NEGATIVE_INFINITY ? f0 : afina(h, fs, menor, -1);
    profundidad = ganancia(h, fMin) - paso;
  }
  const nivel = paso - MITAD;
  return { paso, nivel, cortes: cortes(h, nivel, fs, fPico ?? fMin), fPico, fMin, profundidad };
}
