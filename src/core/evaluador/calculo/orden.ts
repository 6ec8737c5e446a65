import { EvalError } from '../../comun/errores';
import { coma } from '../../comun/texto';
import { div, sub } from '../../unidades/aritmetica';
import { cifras } from '../../unidades/formato';
import type { Quantity } from '../../unidades/tipos';
import type { Contexto } from '../contexto';
import { AL_MOTOR, type FuncionReal, lugar, magnitud, noExiste, tallas } from './punto';
import { type Extrapolado, ridders } from './ridders';

/** Coefficients of the central difference of an order: 1, −2, 1 for the second. */
function binomios(n: number): number[] {
  const c = [1];
  for (let k = 1; k <= n; k++) c.push((-c[k - 1]! * (n - k + 1)) / k);
  return c;
}

/** Starting steps of the extrapolation, as parts of the point's size. */
const PASOS = [0.1, 0.02, 4e-3, 1e-3, 1e-4, 1e-5];

/** The derivative of an order at a point, extrapolated to a step of zero. It refuses what does not settle. */
export function derivadaNumN(f: FuncionReal, x0: Quantity, orden: number, _ctx: Contexto): Quantity {
  const muestra = new Muestra(f, x0, orden);
  for (const talla of tallas(x0)) {
    const r = muestra.extrapola(talla);
    if (r !== null) return conUnidades(muestra.clase!, x0, orden, r);
  }
  if (!muestra.clase && muestra.causa) throw muestra.causa;
  throw noExiste(x0, `al acercarse, la pendiente no se asienta en ningún número. ${AL_MOTOR}`);
}

/** Difference quotients of one order around a point. */
class Muestra {
  clase: Quantity | null = null;
  causa: EvalError | null = null;
  private mayor = 0;
  private readonly c: number[];

  constructor(
    private readonly f: FuncionReal,
    private readonly x0: Quantity,
    private readonly orden: number,
  ) {
    this.c = binomios(orden);
  }

  private valor(si: number): number {
    const v = magnitud(this.f(lugar(this.x0, si)));
    if (!Number.isFinite(v.si)) throw new EvalError(`la función no es finita en x = ${coma(cifras(si, 6))}`);
    this.clase ??= v;
    this.mayor = Math.max(this.mayor, Math.abs(v.si));
    return v.si;
  }

  /** `lado`: 0 around the point, 1 from it to the right, −1 to the left. */
  private cociente(h: number, lado: -1 | 0 | 1): number {
    const { orden, c, x0 } = this;
    const desde = (orden / 2) * (lado + 1);
    return c.reduce((s, ck, k) => s + ck * this.valor(x0.si + (desde - k) * h), 0) / h ** orden;
  }

  /** The derivative when some step makes it settle, with places of about this size around the point. */
  extrapola(talla: number): number | null {
    let mejor = { ans: Number.NaN, err: Number.POSITIVE_INFINITY, paso: 0 };
    for (const parte of PASOS) {
      for (const todas of [false, true]) {
        const r = this.intenta(parte * talla, 0, todas);
        if (r && r.err < mejor.err) mejor = { ...r, paso: parte * talla };
      }
      if (mejor.err <= 1e-9 * Math.abs(mejor.ans)) break;
    }
    const nada = (1e-9 * this.mayor) / talla ** this.orden;
    const asentada = mejor.err <= Math.max(1e-6 * Math.abs(mejor.ans), nada);
    if (!asentada || !this.coincidenLosLados(mejor.paso, nada)) return null;
    // A number no farther from 0 than its own error, or than the rounding of f, is 0.
    return Math.abs(mejor.ans) <= Math.max(mejor.err, 1e-5 * nada) ? 0 : mejor.ans;
  }

  private intenta(h: number, lado: -1 | 0 | 1, todas: boolean): Extrapolado | null {
    try {
      return ridders((paso) => this.cociente(paso, lado), h, todas);
    } catch (error) {
      if (!(error instanceof EvalError)) throw error;
      this.causa = error;
      return null;
    }
  }

  /** Symmetric places do not see a corner. */
  private coincidenLosLados(h: number, nada: number): boolean {
    const [izq, der] = [this.intenta(h, -1, true), this.intenta(h, 1, true)];
    if (!izq || !der) return false;
    const margen = 1e-2 * Math.max(Math.abs(izq.ans), Math.abs(der.ans)) + 10 * (izq.err + der.err) + nada;
    return Math.abs(izq.ans - der.ans) <= margen;
  }
}

/** The derivative's number with the class and display unit of f over x, once for each order. */
function conUnidades(f: Quantity, x: Quantity, orden: number, si: number): Quantity {
  let q = sub(f, f);
  const uno = sub(lugar(x, x.si + (x.unit?.factor ?? 1)), x);
  for (let k = 0; k < orden; k++) q = div(q, uno.si === 0 ? lugar(uno, 1) : uno);
  return lugar(q, si);
}
