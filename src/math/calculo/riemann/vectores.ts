import { RiemannError } from './error';

/** Two or three plain numbers. */
export type Vector = readonly number[];
export type PuntoPlano = [x: number, y: number];

const GRADOS = 180 / Math.PI;

function parejo(verbo: string, a: Vector, b: Vector): void {
  if (a.length === b.length) return;
  throw new RiemannError(
    `No se puede ${verbo} un vector de ${a.length} componentes con uno de ${b.length}: escriba el del plano con z = 0.`,
  );
}

export function suma(a: Vector, b: Vector): number[] {
  parejo('sumar', a, b);
  return a.map((x, i) => x + b[i]!);
}

export function resta(a: Vector, b: Vector): number[] {
  parejo('restar', a, b);
  return a.map((x, i) => x - b[i]!);
}

export const porEscalar = (a: Vector, k: number): number[] => a.map((x) => x * k);

export function punto(a: Vector, b: Vector): number {
  if (a.length !== b.length) {
    throw new RiemannError('Para el producto punto los dos vectores deben tener el mismo número de componentes.');
  }
  return a.reduce((s, x, i) => s + x * b[i]!, 0);
}

/** The z component of the cross product of two plane vectors. */
export const cruz2 = (a: Vector, b: Vector): number => a[0]! * b[1]! - a[1]! * b[0]!;

export function cruz3(a: Vector, b: Vector): number[] {
  if (a.length !== 3 || b.length !== 3) {
    throw new RiemannError('El producto cruz de tres componentes necesita dos vectores de tres componentes.');
  }
  const [ax, ay, az] = a as [number, number, number];
  const [bx, by, bz] = b as [number, number, number];
  return [ay * bz - az * by, az * bx - ax * bz, ax * by - ay * bx];
}

export const modulo = (a: Vector): number => Math.hypot(...a);

export function unitario(a: Vector): number[] {
  const m = modulo(a);
  if (m === 0) throw new RiemannError('El vector nulo no tiene dirección: no se puede normalizar.');
  return a.map((x) => x / m);
}

/** The angle in degrees, with all its digits also for vectors that are nearly parallel. */
export function anguloEntre(a: Vector, b: Vector): number {
  punto(a, b);
  if (modulo(a) === 0 || modulo(b) === 0) throw new RiemannError('El vector nulo no forma ángulo con nada.');
  const [u, v] = [unitario(a), unitario(b)];
  return 2 * Math.atan2(modulo(resta(u, v)), modulo(suma(u, v))) * GRADOS;
}

export interface FichaVector {
  componentes: number[];
  modulo: number;
  dim: number;
  /** Of a plane vector, in degrees from 0 up to 360. */
  angulo?: number;
  /** The angles of a vector in space with the axes, in degrees. */
  alfa?: number;
  beta?: number;
  gamma?: number;
}

export function analizaVector(v: Vector): FichaVector {
  // Adding 0 turns −0 into 0, whose angle is another.
  const componentes = v.map((x) => x + 0);
  const ficha: FichaVector = { componentes, modulo: modulo(v), dim: v.length };
  if (v.length === 2) {
    const grados = Math.atan2(componentes[1]!, componentes[0]!) * GRADOS;
    ficha.angulo = (grados < 0 ? grados + 360 : grados) % 360;
  }
  if (v.length === 3 && ficha.modulo > 0) {
    ficha.alfa = anguloEntre(v, [1, 0, 0]);
    ficha.beta = anguloEntre(v, [0, 1, 0]);
    ficha.gamma = anguloEntre(v, [0, 0, 1]);
  }
  return ficha;
}

export interface Flecha {
  astil: [PuntoPlano, PuntoPlano];
  /** The tip and both barbs; empty for an arrow without a length. */
  punta: PuntoPlano[];
}

/**
 * The arrow from one point to another. The length of its head is in the units of the data, so that the head stays
 * in place when the plot is zoomed.
 */
export function flecha(x0: number, y0: number, x1: number, y1: number, tam?: number): Flecha {
  const largo = Math.hypot(x1 - x0, y1 - y0);
  const talla = Math.max(Math.abs(x0), Math.abs(y0), Math.abs(x1), Math.abs(y1));
  if (largo <= 1e-12 * talla) {
    return {
      astil: [
        [x0, y0],
        [x1, y1],
      ],
      punta: [],
    };
  }
  const w = Math.min(tam ?? 0.13 * largo, largo / 2);
  const [ux, uy] = [(x1 - x0) / largo, (y1 - y0) / largo];
  const base: PuntoPlano = [x1 - w * ux, y1 - w * uy];
  const barba = (lado: number): PuntoPlano => [base[0] - lado * w * uy, base[1] + lado * w * ux];
  return { astil: [[x0, y0], base], punta: [[x1, y1], barba(0.42), barba(-0.42)] };
}
