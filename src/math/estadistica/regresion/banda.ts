import { tCritico } from './inferencia';
import type { Ajuste } from './tipos';

let ultimo = { conf: 0, gl: 0, t: 0 };
/** A band is drawn at many abscissas with one critical value. */
function critico(conf: number, gl: number): number {
  if (ultimo.conf !== conf || ultimo.gl !== gl) ultimo = { conf, gl, t: tCritico(conf, gl) };
  return ultimo.t;
}

/** The band at x0: of the curve, or with "prediccion" of a new point. Null where there is none. */
export function banda(aj: Ajuste, x0: number, conf = 0.95, tipo = ''): [number, number] | null {
  const { XtXinv, s, gl, gradiente } = aj.est;
  if (!XtXinv || !gradiente || !Number.isFinite(s) || gl <= 0) return null;
  const g = gradiente(x0);
  const q = g.reduce((t, a, i) => t + a * g.reduce((w, b, j) => w + XtXinv[i]![j]! * b, 0), 0);
  const y = aj.predice(x0);
  if (!(q >= 0 && q < Number.POSITIVE_INFINITY) || !Number.isFinite(y)) return null;
  const ancho = critico(conf, gl) * s * Math.sqrt(tipo === 'prediccion' ? 1 + q : q);
  return [y - ancho, y + ancho];
}
