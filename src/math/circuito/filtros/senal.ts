import { argumento, modulo } from '../../../core/numerico/complejo';
import { respuesta } from './bode';
import type { Transferencia } from './escalera';

export interface Armonico {
  k: number;
  /** Its amplitude in the input. */
  a: number;
  /** What the filter does to it: |H|, and the angle in rad. */
  m: number;
  fi: number;
}

export interface SenalFiltro {
  entrada(t: number): number;
  /** Once the start is over. */
  salida(t: number): number;
  armonicos: Armonico[];
}

/** A sine or a square wave of amplitude A through a filter; the square one as its harmonics up to n. */
export function senal(h: Transferencia, forma: string, A: number, f: number, n = 201): SenalFiltro {
  const ordenes =
    forma === 'cuadrada' ? Array.from({ length: Math.max(1, Math.ceil(n / 2)) }, (_, j) => 2 * j + 1) : [1];
  const armonicos = ordenes.map((k) => {
    const H = respuesta(h, k * f);
    return { k, a: forma === 'cuadrada' ? (4 * A) / (Math.PI * k) : A, m: modulo(H), fi: argumento(H) };
  });
  const w = 2 * Math.PI * f;
  return {
    entrada: (t) => armonicos.reduce((s, { k, a }) => s + a * Math.sin(k * w * t), 0),
    salida: (t) => armonicos.reduce((s, { k, a, m, fi }) => s + a * m * Math.sin(k * w * t + fi), 0),
    armonicos,
  };
}
