import { sinSubindice } from '../../../../core/lenguaje/letras';
import { Units } from '../../../../core/unidades';
import { letraDeLey } from '../../../../core/unidades/de-ley';
import { D, dimEq } from '../../../../core/unidades/dimension';
import { magnitudDe } from '../../../../core/unidades/familias';
import { parseUnit } from '../../../../core/unidades/lee';
import { isQuantity } from '../../../../core/unidades/magnitud';
import { type Dim, Quantity } from '../../../../core/unidades/tipos';

/**
 * What books call by a letter besides what `de-ley` says of it: which result can have its name, and which plain number lacks a
 * unit. Of how a formula is read only that hangs on it of which `letras-dichas` tells.
 */
const ADEMAS: Readonly<Record<string, string>> = {
  A: 'm',
  B: 'T m',
  C: 'F mol/L J/K m',
  D: 'kg/m^3',
  E: 'N/C V Pa N J/mol',
  F: 'C/mol',
  G: 'S J J/mol',
  H: 'A/m J m mol/L',
  I: 'kg*m^2 N*s cd',
  K: 'N/m mol/L J N*m^2/C^2',
  L: 'J/kg kg*m^2/s',
  M: 'N*m g/mol mol/L H',
  N: 'N',
  P: 'kg*m/s m 1/m',
  Q: 'm^3/s W',
  R: 'm N',
  S: 'W J/K mol/L',
  T: 'N N*m J',
  U: 'J W/(m^2*K)',
  V: 'm/s J/kg',
  W: 'N',
  X: 'ohm m',
  Z: 'ohm m',
  a: 'm mol/L',
  b: 'mol/kg m*K',
  c: 'mol/L m/s m',
  d: 'kg/m^3',
  f: 'Hz m N',
  g: 'm',
  h: 'J*s J/kg W/(m^2*K) mol/L',
  k: '1/s J/K W/(m*K) W/(m^2*K) 1/m',
  m: 'mol/kg',
  n: 'mol rpm',
  p: 'Pa W m',
  q: 'J m',
  r: 'ohm',
  s: 'mol/L',
  t: 'K',
  v: 'mol/(L*s)',
  x: 'mol/L mol',
  y: 'mol/L mol',
  alpha: 'rad/s^2',
  lambda: 'm 1/s W/(m*K) kg/m C/m',
  omega: 'rad/s',
  rho: 'kg/m^3 ohm*m',
  sigma: 'Pa',
  tau: 'N*m s Pa',
  Phi: 'Wb',
};

/** The acidity of Ka·c, and the product Kps of two or three concentrations: books give them without their unit. */
const EN_EQUILIBRIO: readonly (readonly [nombre: RegExp, mide: readonly string[]])[] = [
  // Kb is ebullioscopic too
  [/^K_?[ab]$/, ['mol/L', 'K*kg/mol']],
  [/^K_?(?:w|ps)$/, ['mol^2/L^2', 'mol^3/L^3']],
];
export const enEquilibrio = (nombre: string): readonly string[] | undefined =>
  EN_EQUILIBRIO.find(([suyo]) => suyo.test(nombre))?.[1];

/** In what a value of that name may be measured, the usual unit first; empty for a name that no law has. */
export function unidadesDeLibro(nombre: string): readonly string[] {
  const deEquilibrio = enEquilibrio(nombre);
  if (deEquilibrio) return deEquilibrio;
  // V1, and Ec as people type E_c
  const letra = nombre.replace(/^Delta(?=.)/, '').replace(/^([a-zA-Z](?=\d)|E(?=[ckmp]$))(\d+|.)$/, '$1_$2');
  const base = sinSubindice(letra);
  const deLey = letraDeLey(letra);
  // P(A) is no pressure
  const otras = (deLey || !letraDeLey(base)) && Object.hasOwn(ADEMAS, base) ? ADEMAS[base] : undefined;
  return [...(deLey?.mide ?? []), ...(otras?.split(' ') ?? [])];
}

/** 1/(2bh) in 1/cm² is no consumption, as km/L are. */
const esPorArea = (q: Quantity): boolean => /^1\/[a-z]*m\^?2$/.test(Units.format(q).unidadCruda);

/**
 * Whether a value is what its name stands for. No: books use that name for other things, or it measures nothing that has a
 * name. Null where nobody can tell. All notices and presses ask this; what a value hangs on asks `de-ley`, which says less.
 */
export function loMide(nombre: string | undefined, que: Quantity | Dim): boolean | null {
  const q = isQuantity(que) ? que : new Quantity(1, que);
  const suyas = nombre === undefined ? [] : unidadesDeLibro(nombre);
  if (suyas.some((u) => dimEq(parseUnit(u).dim, q.dim, true))) return true;
  return q.isDimensionless() || (suyas.length === 0 && Units.magnitudDe(q.dim) && !esPorArea(q)) ? null : false;
}

const LARGOS =
  /^(?:per[ií]metro|lado|largo|ancho|alto|altura|anchura|distancia|di[aá]metro|diagonal|radio|base|cateto|hipotenusa|profundidad|espesor)/;

/** A perimeter is a length, and «tiempo» a time: the name says it in words. */
export const seLlama = (nombre: string | undefined, { dim }: Quantity): boolean =>
  nombre !== undefined && (nombre === magnitudDe(dim) || (dimEq(dim, D.longitud) && LARGOS.test(nombre)));
