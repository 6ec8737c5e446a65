import { constanteFisica } from '../../../../core/evaluador/fisicas';
import type { Medida, Sentencia } from '../../../../core/lenguaje/tipos';

/** [H⁺], [NH₃], as chemistry writes how much there is of something in a litre. */
const ENTRE_CORCHETES =
  /\\left(?:\\lbrack|\[)\s*((?:(?!\\left(?:\\lbrack|\[)|\\right(?:\\rbrack|\])).)*?)\s*\\right(?:\\rbrack|\])/g;

const CARGA = /\^?\{?(\d*)\s*[+-]\s*\}?$/;
const ELEMENTO = 'A[cglsu]|B[aer]?|C[adlorsu]?|F[e]?|H[eg]?|I|K|Li|M[gn]|N[ai]?|O|P[bt]?|S[inr]?|Zn';
/** The acid HA and its base, as laws name them. */
const ACIDO = /^(?:H[AB]|BH|BOH|[AB])$/;
const SUSTANCIA = new RegExp(`^(?:(?:${ELEMENTO})\\d*)+$`);

/** What a list with one name in it says of: «NH3» for [NH₃], null for any other. A letter alone may be a matrix. */
function sustancia(dentro: string): string | null {
  const [carga, cuanta = ''] = CARGA.exec(dentro) ?? [];
  const formula = (carga ? dentro.slice(0, -carga.length) : dentro).replace(/\\left\(|\\right\)|[\s{}_]/g, '');
  return (SUSTANCIA.test(formula) || ACIDO.test(formula)) && (carga || formula.length > 1) ? formula + cuanta : null;
}

/**
 * Copper that is heated has a c_Cu too, in the tables: [Cu⁺] is c_Cu1, as [Cu²⁺] is c_Cu2, unless the sheet says how much of
 * it there is as c_Cu.
 */
const sinTablas = (nombre: string, dentro: string, seDa: (medida: Medida) => boolean): string =>
  constanteFisica(`c_${nombre}`) && !seDa({ nombre: `c_${nombre}`, f: 'c', de: nombre })
    ? `${nombre}${CARGA.test(dentro) ? 1 : 0}`
    : nombre;

/** What only a heat is calculated from, or measured in. */
const DE_CALOR = /[JQT]|cal|\\Delta/;

/** «c_Ag := 0,01 M»: how much silver there is, and not what heats it. */
export function daDisuelto(latex: string, s: Sentencia): boolean {
  const nombre = s.type === 'define' && !s.params ? s.name : '';
  return nombre.startsWith('c_') && !!constanteFisica(nombre) && !DE_CALOR.test(latex);
}

/** What has to stand between the name and what was written before its bracket. */
function enlace(antes: string): string {
  const orden = /\\([a-zA-Z]+)\s*$/.exec(antes)?.[1];
  if (orden) return orden === 'rbrack' ? '\\cdot ' : ' ';
  return /[a-zA-Z\d})]$/.test(antes) && !/\\(?:frac|sqrt)\{[^{}]*\}$/.test(antes) ? '\\cdot ' : '';
}

/** «[A] = 0,5 M»: in v = k·[A]·[B2] a letter between brackets is the letter, and so is the name of any A₂ or AB₃. */
const DADA =
  /^\s*\\left(?:\\lbrack|\[)\s*((?:[A-Z]\d?){1,3})\s*\\right(?:\\rbrack|\])\s*(?==|\\coloneq)(?=[^=\d]*=?\s*(?:\\frac\{)?\d)/;

/** [AB₃], by whatever name it is kept. */
const esConcentracion = (dentro: string): boolean => sustancia(dentro) !== null || /^(?:[A-Z]\d?)+$/.test(dentro);

/** A formula without its concentrations: in [NH3] the digit counts atoms. */
export const sinConcentraciones = (latex: string): string =>
  latex.replace(ENTRE_CORCHETES, (escrito, dentro: string) => (esConcentracion(dentro) ? ' ' : escrito));

/** A formula whose concentrations are names: [H⁺] is c_H. */
export const conConcentraciones = (latex: string, seDa: (medida: Medida) => boolean = () => false): string =>
  latex
    .replace(DADA, (escrito, nombre: string) => (sustancia(nombre) === null ? nombre : escrito))
    .replace(ENTRE_CORCHETES, (escrito, dentro: string, en: number) => {
      const formula = sustancia(dentro);
      if (formula === null) return escrito;
      const nombre = sinTablas(formula, dentro, seDa);
      const antes = latex.slice(0, en);
      return /\\(?:log|ln)\s*$/.test(antes) ? `\\left(c_{${nombre}}\\right)` : `${enlace(antes)}c_{${nombre}}`;
    });
