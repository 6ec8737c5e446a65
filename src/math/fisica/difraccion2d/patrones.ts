import { airy, B_SINC1, J0, J11, J12, J13, sinc, U_ANILLO1 } from './bessel';

/** Lengths in metres; the light is relative to the middle of the screen. */
interface Comun {
  lam: number;
  /** From the aperture to the screen. */
  L: number;
}

export interface PatronRect extends Comun {
  forma: 'rect';
  a: number;
  b: number;
  fx(x: number): number;
  fy(y: number): number;
  I(x: number, y: number): number;
  /** The first dark places on each axis. */
  x1: number;
  y1: number;
  /** How bright the first maximum beside the middle is. */
  secundario: number;
}

export interface PatronCirc extends Comun {
  forma: 'circ';
  D: number;
  I(r: number): number;
  /** The dark rings, and the bright one between the first two. */
  r1: number;
  r2: number;
  r3: number;
  rAnillo: number;
  IAnillo: number;
  /** The sine of the least angle between two points that are seen apart. */
  senRayleigh: number;
  /** The part of the light inside the first dark ring. */
  energiaCentral: number;
}

export type Patron = PatronRect | PatronCirc;

const vale = (...xs: number[]): boolean => xs.every((x) => x > 0 && Number.isFinite(x));

const seno = (y: number, L: number): number => y / Math.hypot(y, L);
/** Where light arrives that leaves at an angle of this sine; from 90° on it never does. */
const lugar = (s: number, L: number): number => (s < 1 ? L * Math.tan(Math.asin(s)) : Number.POSITIVE_INFINITY);

function comprueba(lam: number, L: number): void {
  if (!vale(lam)) throw new Error('La longitud de onda tiene que ser positiva.');
  if (!vale(L)) throw new Error('La distancia a la pantalla tiene que ser positiva.');
}

/** Light through a rectangle a wide and b high. */
export function patronRect({ a, b, lam, L }: { a: number; b: number } & Comun): PatronRect {
  if (!vale(a, b)) throw new Error('El ancho a y el alto b de la abertura tienen que ser mayores que cero.');
  comprueba(lam, L);
  const factor = (lado: number) => (s: number) => sinc((Math.PI * lado * seno(s, L)) / lam) ** 2;
  const [fx, fy] = [factor(a), factor(b)];
  return {
    forma: 'rect',
    a,
    b,
    lam,
    L,
    fx,
    fy,
    I: (x, y) => fx(x) * fy(y),
    x1: lugar(lam / a, L),
    y1: lugar(lam / b, L),
    secundario: sinc(B_SINC1) ** 2,
  };
}

/** Light through a round hole of diameter D. */
export function patronCirc({ D, lam, L }: { D: number } & Comun): PatronCirc {
  if (!vale(D)) throw new Error('El diámetro de la abertura tiene que ser mayor que cero.');
  comprueba(lam, L);
  const k = (Math.PI * D) / lam;
  return {
    forma: 'circ',
    D,
    lam,
    L,
    I: (r) => airy(k * seno(Math.abs(r), L)),
    r1: lugar(J11 / k, L),
    r2: lugar(J12 / k, L),
    r3: lugar(J13 / k, L),
    rAnillo: lugar(U_ANILLO1 / k, L),
    IAnillo: airy(U_ANILLO1),
    senRayleigh: J11 / k,
    energiaCentral: 1 - J0(J11) ** 2,
  };
}
