import { transforma } from '../../../core/numerico/fourier';
import type { Lista } from './tipos';

const PICOS = 24;

/**
 * The multiples of `paso`, up to so many of them, at which a wave is most likely to explain y: the highest peaks of
 * the spectrum. The data are laid on cells so narrow that no phase moves by more than half a radian.
 */
export function frecuenciasAltas(x: Lista, y: Lista, paso: number, cuantas: number): number[] {
  const N = 2 ** Math.ceil(Math.log2(2 * Math.PI * cuantas));
  const [re, im] = [new Float64Array(N), new Float64Array(N)];
  const celda = (2 * Math.PI) / paso / N;
  for (let i = 0; i < x.length; i++) {
    const k = Math.round(x[i]! / celda) % N;
    re[k < 0 ? k + N : k]! += y[i]!;
  }
  transforma(re, im);
  const alto = re.subarray(0, cuantas + 2).map((r, k) => r * r + im[k]! ** 2);
  const picos: number[] = [];
  for (let k = 1; k <= cuantas; k++) if (alto[k]! >= alto[k - 1]! && alto[k]! >= alto[k + 1]!) picos.push(k);
  return picos
    .sort((a, b) => alto[b]! - alto[a]!)
    .slice(0, PICOS)
    .map((k) => k * paso);
}
