/*
 * Converts three resistors between a triangle and the star that behaves the same at nodes a, b and
 * c, and writes the working as LaTeX steps with a note each. The conversions return plain numbers
 * in ohms; pasosKennelly takes both shapes already worked out, plus a flag for which one was
 * given, and only formats them. Values are expected above 0, since sums and single resistances
 * serve as divisors.
 */
import { conUnidadTex, numTex } from './numeros';

/** Three resistors in a triangle, by the nodes that they join. */
export interface Delta {
  ab: number;
  bc: number;
  ca: number;
}

/** Three resistors from a common centre, by the node at their end. */
export interface Estrella {
  a: number;
  b: number;
  c: number;
}

export interface Paso {
  tex: string;
  nota: string;
}

/**
 * Each arm is the product of the two sides that meet at its node, over the sum. With ab 20, bc 30,
 * ca 50 the sum is 100, so a = 20·50/100 = 10, b = 6 and c = 15.
 */
export function deltaAEstrella({ ab, bc, ca }: Delta): Estrella & { suma: number } {
  const suma = ab + bc + ca;
  return { a: (ab * ca) / suma, b: (ab * bc) / suma, c: (bc * ca) / suma, suma };
}

/**
 * Each side is P over the arm of the node it does not touch. With 10, 6 and 15, P = 60 + 90 + 150
 * = 300, so ab = 300/15 = 20.
 */
export function estrellaADelta({ a, b, c }: Estrella): Delta & { P: number } {
  const P = a * b + b * c + c * a;
  return { ab: P / c, bc: P / a, ca: P / b, P };
}

const paralelo = (x: number, y: number): number => (x * y) / (x + y);

/** What an ohmmeter reads between each two nodes, the third one left open. */
export const paresDelta = ({ ab, bc, ca }: Delta): Delta => ({
  ab: paralelo(ab, bc + ca),
  bc: paralelo(bc, ca + ab),
  ca: paralelo(ca, ab + bc),
});
/**
 * The arm of the open node carries no current and drops out. For 10, 6, 15 the pair ab reads 16,
 * as does the matching triangle: 20 ∥ 80 = 16.
 */
export const paresEstrella = ({ a, b, c }: Estrella): Delta => ({ ab: a + b, bc: b + c, ca: c + a });

/**
 * The tolerance is relative to the largest, so rounding does not hide equality at any scale; three
 * zeros count as equal.
 */
export function equilibrada(x: number, y: number, z: number): boolean {
  const mayor = Math.max(x, y, z);
  return mayor - Math.min(x, y, z) <= 1e-9 * mayor;
}

const ohm = (x: number): string => conUnidadTex(x, 'Ω');

/**
 * The arms come in finished; just the sum is worked out again for the denominators. Numbers are
 * rounded as they are printed, not before.
 */
function desdeElTriangulo({ ab, bc, ca }: Delta, { a, b, c }: Estrella): Paso[] {
  const suma = ab + bc + ca;
  const producto = (x: number, y: number): string =>
    `\\frac{${numTex(x)}\\cdot ${numTex(y)}}{${numTex(suma)}}\\ \\Omega`;
  return [
    {
      tex: `\\Sigma = R_{ab} + R_{bc} + R_{ca} = ${[ab, bc, ca].map((x) => numTex(x)).join(' + ')}\\ \\Omega = ${ohm(suma)}`,
      nota: 'La suma de las tres del triángulo: es el denominador de las tres de la estrella.',
    },
    {
      tex: `R_a = \\frac{R_{ab}\\,R_{ca}}{\\Sigma} = ${producto(ab, ca)} = ${ohm(a)}`,
      nota: 'Regla: cada resistencia de la estrella es el PRODUCTO DE LAS DOS DEL TRIÁNGULO QUE TOCAN SU NUDO, ENTRE LA SUMA. Al nudo a llegan R_ab y R_ca.',
    },
    {
      tex: `R_b = \\frac{R_{ab}\\,R_{bc}}{\\Sigma} = ${producto(ab, bc)} = ${ohm(b)}`,
      nota: 'Al nudo b llegan R_ab y R_bc.',
    },
    {
      tex: `R_c = \\frac{R_{bc}\\,R_{ca}}{\\Sigma} = ${producto(bc, ca)} = ${ohm(c)}`,
      nota: 'Al nudo c llegan R_bc y R_ca.',
    },
  ];
}

function desdeLaEstrella({ ab, bc, ca }: Delta, { a, b, c }: Estrella): Paso[] {
  const P = a * b + b * c + c * a;
  const entre = (x: number): string => `\\frac{${numTex(P)}}{${numTex(x)}}\\ \\Omega`;
  return [
    {
      tex: `P = R_aR_b + R_bR_c + R_cR_a = ${[a * b, b * c, c * a].map((x) => numTex(x)).join(' + ')}\\ \\Omega^2 = ${numTex(P)}\\ \\Omega^2`,
      nota: 'La suma de los productos de dos en dos: es el numerador de las tres del triángulo.',
    },
    {
      tex: `R_{ab} = \\frac{P}{R_c} = ${entre(c)} = ${ohm(ab)}`,
      nota: 'Regla: cada resistencia del triángulo es P ENTRE LA RESISTENCIA DE LA ESTRELLA QUE VA AL NUDO DE ENFRENTE. Enfrente de R_ab está el nudo c.',
    },
    { tex: `R_{bc} = \\frac{P}{R_a} = ${entre(a)} = ${ohm(bc)}`, nota: 'Enfrente de R_bc está el nudo a.' },
    { tex: `R_{ca} = \\frac{P}{R_b} = ${entre(b)} = ${ohm(ca)}`, nota: 'Enfrente de R_ca está el nudo b.' },
  ];
}

/** How one was worked out from the other. */
export const pasosKennelly = (delta: Delta, estrella: Estrella, desdeDelta: boolean): Paso[] =>
  desdeDelta ? desdeElTriangulo(delta, estrella) : desdeLaEstrella(delta, estrella);
