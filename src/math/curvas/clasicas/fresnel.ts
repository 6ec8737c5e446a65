import { gaussLegendre } from '../../../core/numerico/cuadratura';

const CASILLA = 1 / 16;
/** From here on the asymptotic series is exact to the last digits. */
const LEJOS = 6;

/** The integrals from t to t + h, over which their integrands hardly turn. */
function trozo(t: number, h: number): [number, number] {
  const { x, w } = gaussLegendre(8);
  let [c, s] = [0, 0];
  for (let i = 0; i < 8; i++) {
    const u = t + (h / 2) * (1 + x[i]!);
    const fi = (Math.PI / 2) * u * u;
    c += w[i]! * Math.cos(fi);
    s += w[i]! * Math.sin(fi);
  }
  return [(c * h) / 2, (s * h) / 2];
}

let tabla: [number, number][] | undefined;

function hazTabla(): [number, number][] {
  const t: [number, number][] = [[0, 0]];
  for (let i = 0; i < LEJOS / CASILLA; i++) {
    const [c, s] = trozo(i * CASILLA, CASILLA);
    t.push([t[i]![0] + c, t[i]![1] + s]);
  }
  return t;
}

function lejos(t: number): [number, number] {
  const z = Math.PI * t * t;
  let [f, g, a, b] = [0, 0, 1, 1 / z];
  for (let m = 0; m < 8; m++) {
    f += a;
    g += b;
    a *= -((4 * m + 1) * (4 * m + 3)) / (z * z);
    b *= -((4 * m + 3) * (4 * m + 5)) / (z * z);
  }
  const k = 1 / (Math.PI * t);
  const [co, si] = [Math.cos(z / 2), Math.sin(z / 2)];
  return [0.5 + k * (f * si - g * co), 0.5 - k * (f * co + g * si)];
}

/** C(t) and S(t): the integrals of cos(πu²/2) and sin(πu²/2) from 0 to t. */
export function fresnel(t: number): [C: number, S: number] {
  const a = Math.abs(t);
  const signo = t < 0 ? -1 : 1;
  if (a >= LEJOS) {
    const [c, s] = lejos(a);
    return [signo * c, signo * s];
  }
  tabla ??= hazTabla();
  const i = Math.floor(a / CASILLA);
  const [c, s] = trozo(i * CASILLA, a - i * CASILLA);
  return [signo * (tabla[i]![0] + c), signo * (tabla[i]![1] + s)];
}
