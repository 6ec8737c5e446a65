/*
 * Shared types and small helpers for triangles, built on one convention: a side bears the
 * lower-case letter of the vertex it faces, so changing case leads from one to the other, and
 * angles stay in degrees until `sen`, `cos` or `tan` converts them.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { TexFmt } from '../../../math/formulas/texfmt';

export const VERTICES = ['A', 'B', 'C'] as const;
export type Vertice = (typeof VERTICES)[number];
export type Lado = 'a' | 'b' | 'c';

/** A vertex, the two others and the sides opposite all three. */
interface Rincon {
  V: Vertice;
  otros: [Vertice, Vertice];
  lado: Lado;
  lados: [Lado, Lado];
}

export const ladoDe = (V: Vertice): Lado => V.toLowerCase() as Lado;

export function rincon(V: Vertice): Rincon {
  // The filter keeps alphabetical order: B gives A, C and the sides a, c, which meet at B.
  const otros = VERTICES.filter((X) => X !== V) as [Vertice, Vertice];
  return { V, otros, lado: ladoDe(V), lados: [ladoDe(otros[0]), ladoDe(otros[1])] };
}

/** Sides, and the angle opposite each in degrees. */
export type Triangulo = Record<Lado | Vertice, number>;
/**
 * A null marks a value that was not given.
 */
export type Datos = Record<Lado | Vertice, number | null>;
export type Vertices = Record<Vertice, P2>;

const RAD = Math.PI / 180;

export const sen = (g: number): number => Math.sin(g * RAD);
export const cos = (g: number): number => Math.cos(g * RAD);
export const tan = (g: number): number => Math.tan(g * RAD);
export const enGrados = (rad: number): number => rad / RAD;

/** An angle in a formula. */
export const grados = (x: number, n?: number): string => TexFmt.grados(x, n);

export const frac = (n: string, d: string): string => `\\frac{${n}}{${d}}`;
