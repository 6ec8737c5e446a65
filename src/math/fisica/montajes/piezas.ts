import type { P2 } from '../../../kits/plano/tipos';
import type { Arco, Bloque, Falda } from './tipos';

export const suma = ([a, b]: P2, [c, d]: P2): P2 => [a + c, b + d];
export const resta = ([a, b]: P2, [c, d]: P2): P2 => [a - c, b - d];
export const por = ([a, b]: P2, k: number): P2 => [a * k + 0, b * k + 0];
export const punto = ([a, b]: P2, [c, d]: P2): number => a * c + b * d;
export const cruz = ([a, b]: P2, [c, d]: P2): number => a * d - b * c;
export const largo = ([a, b]: P2): number => Math.hypot(a, b);

/** A length that is given, else the usual one. */
export const medida = (x: unknown, usual: number): number => {
  const n = Number(x);
  return Number.isFinite(n) && n > 0 ? n : usual;
};

export function bloque(S: P2, u: P2, n: P2, h: number): Bloque {
  const CM = suma(S, por(n, h));
  const [abajo, arriba] = [resta(S, por(u, h)), suma(S, por(u, h))];
  const alto = por(n, 2 * h);
  return {
    ...{ S, CM, u, n, h },
    A: suma(CM, por(u, h)),
    esquinas: [abajo, arriba, suma(arriba, alto), suma(abajo, alto)],
  };
}

/** The way from one tangent point to the other over the top of the wheel. */
export function arco(O: P2, r: number, T1: P2, T2: P2): Arco {
  const angulo = (T: P2): number => Math.atan2(T[1] - O[1], T[0] - O[0]);
  const desde = angulo(T1);
  let d = angulo(T2) - desde;
  if (d > Math.PI) d -= 2 * Math.PI;
  else if (d <= -Math.PI) d += 2 * Math.PI;
  if (Math.sin(desde + d / 2) < 0) d += d > 0 ? -2 * Math.PI : 2 * Math.PI;
  return { O, r, desde, barrido: d, angulo: Math.abs(d), largo: Math.abs(d) * r };
}

/** How far behind its block a flat slope is drawn, in half sides of the block. */
const DETRAS = 4;

/** Where the slope of a plane ends: on the floor, or behind the block when it would meet it too far away. */
export function faldaDe(u: P2, s: number, h: number, suelo: number): Falda {
  const corte = s + DETRAS * h;
  const hasta = u[1] > 0 ? -suelo / u[1] : Infinity;
  const cortada = hasta > 3 * corte;
  return { pie: por(u, cortada ? -corte : -hasta), cortada };
}
