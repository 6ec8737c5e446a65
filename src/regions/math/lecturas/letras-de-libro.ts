import { sinSubindice } from '../../../core/lenguaje/letras';
import { letraDeLey } from '../../../core/unidades/de-ley';
import { dimEq } from '../../../core/unidades/dimension';
import { isUnit, parseUnit } from '../../../core/unidades/lee';
import type { Dim } from '../../../core/unidades/tipos';

/**
 * What books call by a letter besides what `de-ley` says of it. How a formula is read doesn't hang on it: it tells which
 * result can have its name, and which plain number lacks a unit.
 */
const ADEMAS: Readonly<Record<string, string>> = {
  A: 'm',
  B: 'T',
  C: 'F mol/L J/K m',
  D: 'kg/m^3',
  E: 'N/C V Pa',
  F: 'C/mol',
  G: 'S',
  H: 'A/m J',
  I: 'kg*m^2 N*s cd',
  K: 'N/m mol/L',
  L: 'J/kg kg*m^2/s',
  M: 'N*m g/mol mol/L H',
  N: 'N',
  P: 'kg*m/s m',
  Q: 'm^3/s W',
  R: 'm N',
  S: 'W J/K',
  T: 'N N*m J',
  U: 'J',
  V: 'm/s J/kg',
  W: 'N',
  X: 'ohm',
  Z: 'ohm',
  a: 'm',
  c: 'mol/L m/s m',
  d: 'kg/m^3',
  f: 'Hz m',
  h: 'J*s J/kg',
  k: '1/s J/K',
  m: 'mol/kg',
  n: 'mol rpm',
  p: 'Pa W',
  q: 'J',
  r: 'ohm',
  s: 'mol/L',
  t: 'K',
  v: 'mol/(L*s)',
  x: 'mol/L mol',
  y: 'mol/L mol',
  lambda: 'm 1/s',
  omega: 'rad/s',
  rho: 'kg/m^3 ohm*m',
  sigma: 'Pa',
  tau: 'N*m s Pa',
  Phi: 'Wb',
};

/** In what a value of that name may be measured, the usual unit first; empty for a name that no law has. */
export function unidadesDeLibro(nombre: string): readonly string[] {
  const letra = nombre.replace(/^Delta(?=.)/, '');
  const base = sinSubindice(letra);
  const deLey = letraDeLey(letra);
  // P(A) is no pressure
  const otras = deLey || !letraDeLey(base) ? ADEMAS[base] : undefined;
  return [...(deLey?.mide ?? []), ...(otras?.split(' ') ?? [])];
}

/** Whether books call what is measured so by that name; null where they don't know it. */
export function seLlamaEnLibros(nombre: string, dim: Dim): boolean | null {
  const suyas = unidadesDeLibro(nombre);
  return suyas.length > 0 ? suyas.some((u) => dimEq(parseUnit(u).dim, dim, true)) : null;
}

/** Plain numbers that nobody means in the usual unit: 27 degrees, light of 500 nm, 1,2 g/cm³, copper of 0,0172 Ω·mm²/m, the 2 atm of a gas. */
const POR_TAMANO: readonly (readonly [letra: RegExp, unidad: string, desde: number, hasta: number, suya: string])[] = [
  [/^T/, 'K', -273, 200, 'degC'],
  [/^lambda/, 'm', 100, 2000, 'nm'],
  [/^(?:rho|d|D)/, 'kg/m^3', 0, 25, 'g/cm^3'],
  [/^rho/, 'ohm*m', 0.001, 10, 'ohm*mm^2/m'],
  [/^[Pp]/, 'Pa', 0, 50, 'atm'],
  [/^[Pp]/, 'Pa', 700, 800, 'mmHg'],
];

/** In what a plain number was given whose usual unit is known: grams beside g/mol, centimetres beside others. */
export function comoSeDa(nombre: string, unidad: string, numero: number, junto: readonly string[]): string {
  const { dim } = parseUnit(unidad);
  const otras = junto.flatMap((u) => u.match(/[a-zA-Zµμ]+/g) ?? []).filter(isUnit);
  const suya = otras.flatMap((u) => [u, `${u}^2`, `${u}^3`]).find((u) => dimEq(parseUnit(u).dim, dim));
  if (suya && suya !== 'K') return suya;
  // the volume of a gas or of a solution
  if (unidad === 'm^3' && otras.includes('mol')) return 'L';
  const fila = POR_TAMANO.find(
    ([l, u, desde, hasta]) => l.test(nombre) && u === unidad && numero >= desde && numero < hasta,
  );
  return fila?.[4] ?? unidad;
}
