import { coma, menos, volado } from '../../core/comun/texto';
import { parseUnit } from '../../core/unidades/lee';
import { unitLatex } from '../../core/unidades/rotulo';
import { comaTex } from '../../kits/comun';
import { LabRegion } from '../../regions/lab';

const { cif, cifTex } = LabRegion;

/** A value and its uncertainty, rounded to be written. */
export interface RedondeoMedida {
  v: number;
  u: number;
  /** Significant digits that the uncertainty keeps; 0 when there was nothing to round. */
  sig: number;
  /** Decimals of the last place that counts; null when there was nothing to round. */
  dec: number | null;
  /** The power of ten that both share; 0 for none. */
  e: number;
  /** Decimals that are written. */
  decS: number;
  /** The rounding step. */
  pot: number;
  /** Without the power of ten, with a decimal point. */
  vTxt: string;
  uTxt: string;
  /** As formulas and for reading, each with the power of ten. */
  vTex: string;
  uTex: string;
  vLlano: string;
  uLlano: string;
  /** The power of ten alone. */
  eTex: string;
  eTxt: string;
  /** The uncertainty lies below the digits that the value has: each is written by itself. */
  aparte: boolean;
}

/** Digits that a double holds for certain. */
const CIFRAS = 15;
/** From 10⁶ on, and from more decimals than these, with a power of ten. */
const [MAX_ORDEN, MAX_DECIMALES] = [5, 6];

/** What a division leaves after the last certain digit is taken away: 0.35/0.1 is 3.5. */
const limpio = (x: number): number => Number(x.toPrecision(CIFRAS));
const orden = (x: number): number => Number(limpio(x).toExponential().split('e')[1]);
/** The nearest multiple of a step, a power of ten. */
export const aPaso = (x: number, paso: number): number => limpio(Math.round(limpio(x / paso)) * paso);

const llano = (x: number, n: number): string => String(Number(x.toPrecision(n)));

/** The first digit of an uncertainty of two: 0,0296 begins with 3. */
export const primeraCifra = (u: number): number => (u > 0 && Number.isFinite(u) ? Number(u.toExponential(1)[0]) : 0);

const sueltos = (v: number, u: number, cifrasV: number, cifrasU: number) => ({
  vTxt: llano(v, cifrasV),
  uTxt: llano(u, cifrasU),
  vTex: cifTex(v, cifrasV),
  uTex: cifTex(u, cifrasU),
  vLlano: cif(v, cifrasV),
  uLlano: cif(u, cifrasU),
  eTex: '',
  eTxt: '',
});

/** Rounds the uncertainty to so many digits (0: two when it begins with 1 or 2, else one) and the value to its last place. */
export function redondea(valor: number, u: number, cifras = 0): RedondeoMedida {
  if (!(u > 0 && Number.isFinite(u))) {
    return { v: valor, u, sig: 0, dec: null, e: 0, decS: 0, pot: 0, aparte: false, ...sueltos(valor, u, 8, 2) };
  }
  const sig = cifras || (primeraCifra(u) <= 2 ? 2 : 1);
  const uR = aPaso(u, 10 ** (orden(u) - sig + 1));
  // 0,097 with one digit becomes 0,1: the place that counts is that of the rounded one
  const ultima = orden(uR) - sig + 1;
  const pot = 10 ** ultima;
  const vR = aPaso(valor, pot);
  const dec = Math.max(0, -ultima);
  const mayor = Math.max(vR === 0 ? orden(uR) : orden(vR), orden(uR));
  const cientifica = dec > MAX_DECIMALES || mayor > MAX_ORDEN;
  const e = cientifica ? mayor : 0;
  const decS = cientifica ? Math.max(0, mayor - ultima) : dec;
  if (decS > CIFRAS) {
    return { v: valor, u: uR, sig, dec: decS, e: 0, decS, pot, aparte: true, ...sueltos(valor, uR, CIFRAS, sig) };
  }
  const mantisa = (x: number): string => limpio(x / 10 ** e).toFixed(decS);
  const [vTxt, uTxt] = [mantisa(vR + 0), mantisa(uR)];
  const eTex = e === 0 ? '' : `\\times 10^{${e < 0 ? '\\text{−}' : ''}${Math.abs(e)}}`;
  const eTxt = e === 0 ? '' : ` × 10${volado(e)}`;
  const enTex = (t: string): string => comaTex(t.replace('-', '\\text{−}')) + eTex;
  const leido = (t: string): string => menos(coma(t)) + eTxt;
  return {
    v: vR,
    u: uR,
    sig,
    dec,
    e,
    decS,
    pot,
    aparte: false,
    vTxt,
    uTxt,
    vTex: enTex(vTxt),
    uTex: enTex(uTxt),
    vLlano: leido(vTxt),
    uLlano: leido(uTxt),
    eTex,
    eTxt,
  };
}

/** 9,79(6): the uncertainty counted in units of the last digit. */
export function compacta(r: RedondeoMedida): string {
  if (r.dec === null) return r.vLlano;
  if (r.aparte) return `${r.vLlano} ± ${r.uLlano}`;
  return `${menos(coma(r.vTxt))}(${Math.round(Number(r.uTxt) * 10 ** r.decS)})${r.eTxt}`;
}

const EN_FORMULA = /[^\p{L}\d ^/·*°%()⁰¹²³⁴-⁹⁻-]/gu;

/** A unit that somebody typed, in a formula. */
const unidadTex = (unidad: string): string => {
  const limpia = unidad
    .replace(/[{}]/g, '')
    .replaceAll('−', '-')
    .replace(EN_FORMULA, '')
    .replace(/\^(?!-?\d|\(-?\d+\))/g, '')
    .trim();
  return (
    limpia && `\\;${unitLatex(limpia.replaceAll('%', 'percent')).replace(/^\\,/, '').replaceAll('percent', '\\%')}`
  );
};

/** «(9,79 ± 0,06) m/s²» as a formula: the unit multiplies both. */
export function resultadoTex(r: RedondeoMedida, unidad: string): string {
  if (r.dec === null) return cifTex(r.v, 6) + unidadTex(unidad);
  if (r.aparte) return `(${r.vTex} \\pm ${r.uTex})${unidadTex(unidad)}`;
  const sinPotencia = (tex: string): string => (r.eTex ? tex.slice(0, -r.eTex.length) : tex);
  return `(${sinPotencia(r.vTex)} \\pm ${sinPotencia(r.uTex)})${r.eTex}${unidadTex(unidad)}`;
}

const unidadLlana = (unidad: string): string =>
  unidad
    .trim()
    .replace(/\^\s*\{?\s*([-−]?)\s*(\d+)\s*\}?/g, (_, signo: string, n: string) => volado((signo && '-') + n))
    .replace(/\s*\*\s*/g, '·');

/** A unit as quantities can be brought to it: none where nobody knows it, or where 0 is not nothing, as in °C. */
export function unidadConocida(unidad: string): string | undefined {
  try {
    return unidad.trim() && parseUnit(unidad).offset === 0 ? unidad.trim() : undefined;
  } catch {
    return undefined;
  }
}

/** A blank and the unit, for reading; nothing where there is none. */
export const conUnidad = (unidad: string): string => (unidad.trim() ? ` ${unidadLlana(unidad)}` : '');
