import { volado } from '../comun/texto';
import { type Dim, I_ANG, NDIM } from './tipos';

/** The vector of a plain number. */
export const SIN_DIMENSION: Dim = Object.freeze(Array<number>(NDIM).fill(0));

/** A vector of nine exponents from the first ones; an empty list gives zeros that the caller may change. */
export function dimVec(exponentes: readonly number[] = []): number[] {
  const d = Array<number>(NDIM).fill(0);
  for (let i = 0; i < NDIM; i++) d[i] = exponentes[i] ?? 0;
  return d;
}

/** Exponents come from sums of fractions: 1/3 + 1/3 + 1/3 is a whole metre. */
const limpia = (e: number): number => {
  const r = Math.round(e);
  return Math.abs(e - r) < 1e-9 ? r + 0 : e;
};

const combina = (a: Dim, b: Dim, signo: 1 | -1): Dim => {
  const d = Array<number>(NDIM);
  for (let i = 0; i < NDIM; i++) d[i] = limpia((a[i] ?? 0) + signo * (b[i] ?? 0));
  return d;
};

export const dimMul = (a: Dim, b: Dim): Dim => combina(a, b, 1);
export const dimDiv = (a: Dim, b: Dim): Dim => combina(a, b, -1);
export const dimPow = (d: Dim, e: number): Dim => dimVec(d).map((x) => limpia(x * e));

/** Equal exponent by exponent; with `sinAngulo` the angle does not count. */
export function dimEq(a: Dim, b: Dim, sinAngulo = false): boolean {
  if (a === b) return true;
  for (let i = 0; i < NDIM; i++) {
    if (sinAngulo && i === I_ANG) continue;
    const resto = (a[i] ?? 0) - (b[i] ?? 0);
    if (resto > 1e-9 || resto < -1e-9) return false;
  }
  return true;
}

export const dimIsZero = (d: Dim, sinAngulo = false): boolean => dimEq(d, SIN_DIMENSION, sinAngulo);

/** A text that two equal vectors share. */
export const dimKey = (d: Dim): string => {
  let clave = '';
  for (let i = 0; i < NDIM; i++) {
    const e = d[i] ?? 0;
    clave += `${e === 0 ? 0 : Math.round(e * 1e6) / 1e6},`;
  }
  return clave;
};

/** An exponent as people write it: 2, -1, 1/3. */
function exponente(e: number): string {
  const limpio = limpia(e);
  for (let q = 1; q <= 12; q++) {
    const p = limpio * q;
    if (Math.abs(p - Math.round(p)) < 1e-8) return q === 1 ? `${Math.round(p)}` : `${Math.round(p)}/${q}`;
  }
  return `${Number(limpio.toFixed(6))}`;
}

const BASES = ['m', 'kg', 's', 'A', 'K', 'mol', 'cd', 'rad', 'bit'];
const NOMBRES = [
  'longitud',
  'masa',
  'tiempo',
  'corriente',
  'temperatura',
  'cantidad de sustancia',
  'intensidad luminosa',
  'ángulo',
  'información',
];

const cuenta = (d: Dim, i: number): boolean => Math.abs(d[i] ?? 0) > 1e-9;

/** The dimension in Spanish: "longitud · tiempo⁻²". The angle is named only when it stands alone. */
export function dimName(d: Dim): string {
  const conAngulo = dimIsZero(d, true);
  const partes = NOMBRES.flatMap((nombre, i) => {
    if (!cuenta(d, i) || (i === I_ANG && !conAngulo)) return [];
    const e = exponente(d[i]!);
    return e === '1' ? nombre : nombre + volado(e);
  });
  return partes.join(' · ') || 'sin dimensión';
}

/** One factor list over another: ["kg"], ["m", "s^2"] → "kg/(m·s^2)". */
export function fraccionDeUnidades(arriba: string[], abajo: string[]): string {
  if (!arriba.length && !abajo.length) return '';
  const numerador = arriba.join('·') || '1';
  if (!abajo.length) return numerador;
  return `${numerador}/${abajo.length > 1 ? `(${abajo.join('·')})` : abajo[0]}`;
}

function enBases(d: Dim, potencia: (e: string) => string): string {
  const arriba: string[] = [];
  const abajo: string[] = [];
  BASES.forEach((base, i) => {
    if (!cuenta(d, i)) return;
    const e = exponente(Math.abs(d[i]!));
    (d[i]! > 0 ? arriba : abajo).push(e === '1' ? base : base + potencia(e));
  });
  return fraccionDeUnidades(arriba, abajo);
}

/** The base units of a dimension, each with its exponent. */
export const simbolosDe = (d: Dim): [unidad: string, exponente: number][] =>
  BASES.flatMap((base, i): [string, number][] => (cuenta(d, i) ? [[base, d[i]!]] : []));

/** The dimension in base units, for reading: "m·kg/s²". */
export const siTexto = (d: Dim): string => enBases(d, volado);

/** The same in the registry's form: "m·kg/s^2". */
export const siRegistro = (d: Dim): string => enBases(d, (e) => (e.includes('/') ? `^(${e})` : `^${e}`));

const luminosa = dimVec([-2, 0, 0, 0, 0, 0, 1]);

/** Named dimensions: the rows of the tables refer to them by key. */
export const D = {
  fuerza: dimVec([1, 1, -2]),
  energia: dimVec([2, 1, -2]),
  potencia: dimVec([2, 1, -3]),
  presion: dimVec([-1, 1, -2]),
  volt: dimVec([2, 1, -3, -1]),
  ohm: dimVec([2, 1, -3, -2]),
  farad: dimVec([-2, -1, 4, 2]),
  henry: dimVec([2, 1, -2, -2]),
  tesla: dimVec([0, 1, -2, -1]),
  weber: dimVec([2, 1, -2, -1]),
  siemens: dimVec([-2, -1, 3, 2]),
  carga: dimVec([0, 0, 1, 1]),
  frec: dimVec([0, 0, -1]),
  iluminancia: luminosa,
  vel: dimVec([1, 0, -1]),
  acel: dimVec([1, 0, -2]),
  area: dimVec([2]),
  volumen: dimVec([3]),
  densidad: dimVec([-3, 1]),
  momento: dimVec([1, 1, -1]),
  velAng: dimVec([0, 0, -1, 0, 0, 0, 0, 1]),
  campoE: dimVec([1, 1, -3, -1]),
  viscosidad: dimVec([-1, 1, -1]),
  viscCin: dimVec([2, 0, -1]),
  calorEsp: dimVec([2, 0, -2, 0, -1]),
  entropia: dimVec([2, 1, -2, 0, -1]),
  condTermica: dimVec([1, 1, -3, 0, -1]),
  caudal: dimVec([3, 0, -1]),
  caudalMasa: dimVec([0, 1, -1]),
  tensionSup: dimVec([0, 1, -2]),
  campoH: dimVec([-1, 0, 0, 1]),
  molar: dimVec([2, 1, -2, 0, -1, -1]),
  concentracion: dimVec([-3, 0, 0, 0, 0, 1]),
  consumo: dimVec([-2]),
  dosis: dimVec([2, 0, -2]),
  info: dimVec([0, 0, 0, 0, 0, 0, 0, 0, 1]),
  longitud: dimVec([1]),
  masa: dimVec([0, 1]),
  tiempo: dimVec([0, 0, 1]),
  corriente: dimVec([0, 0, 0, 1]),
  temperatura: dimVec([0, 0, 0, 0, 1]),
  cantidad: dimVec([0, 0, 0, 0, 0, 1]),
  luz: dimVec([0, 0, 0, 0, 0, 0, 1]),
  angulo: dimVec([0, 0, 0, 0, 0, 0, 0, 1]),
  anguloSolido: dimVec([0, 0, 0, 0, 0, 0, 0, 2]),
  flujoInfo: dimVec([0, 0, -1, 0, 0, 0, 0, 0, 1]),
  catalitica: dimVec([0, 0, -1, 0, 0, 1]),
  dipolo: dimVec([1, 0, 1, 1]),
  vergencia: dimVec([-1]),
  numero: SIN_DIMENSION,
} as const satisfies Record<string, Dim>;

export type ClaveDim = keyof typeof D;
