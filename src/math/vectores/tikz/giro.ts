import { acota } from '../../../kits/comun';
import { redondo } from '../base/aritmetica';
import { cruz, largo, porK, punto, resta } from '../base/cuentas';

const GR = 180 / Math.PI;

/** The three turns about z, y and z that make a matrix, in degrees. */
export function eulerZYZ(R: readonly (readonly number[])[]): [alfa: number, beta: number, gamma: number] {
  const [[r11, , r13], [r21, , r23], [r31, r32, r33]] = R as [number[], number[], number[]];
  const beta = Math.acos(acota(r33!, -1, 1));
  const angulos =
    Math.abs(Math.sin(beta)) > 1e-9
      ? [Math.atan2(r23!, r13!), beta, Math.atan2(r32!, -r31!)]
      : [0, beta, Math.atan2(r21!, r33! > 0 ? r11! : -r11!)];
  return angulos.map((a) => a * GR) as [number, number, number];
}

/** The frame in which the arc from one direction to another lies flat, starting at its x axis. */
export function marcoArco(u: readonly number[], v: readonly number[]) {
  const x = porK(1 / largo(u), u);
  let w = resta(v, porK(punto(v, x), x));
  // Parallel ones: any direction across does.
  if (largo(w) < 1e-9 * Math.max(1, largo(v))) w = cruz(x, Math.abs(x[2]!) < 0.9 ? [0, 0, 1] : [1, 0, 0]);
  const y = porK(1 / largo(w), w);
  const z = cruz(x, y);
  const R = [0, 1, 2].map((i) => [x[i]!, y[i]!, z[i]!]);
  const angulo = Math.acos(acota(punto(u, v) / (largo(u) * largo(v)), -1, 1)) * GR;
  return { R, euler: eulerZYZ(R), angulo: redondo(angulo) };
}
