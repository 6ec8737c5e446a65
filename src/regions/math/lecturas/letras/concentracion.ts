import { constanteFisica } from '../../../../core/evaluador/fisicas';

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

/** Copper that is heated has a c_Cu too, in the tables: [Cu⁺] is c_Cu1, as [Cu²⁺] is c_Cu2. */
const sinTablas = (nombre: string, dentro: string): string =>
  constanteFisica(`c_${nombre}`) ? `${nombre}${CARGA.test(dentro) ? 1 : 0}` : nombre;

/** What has to stand between the name and what was written before its bracket. */
function enlace(antes: string): string {
  const orden = /\\([a-zA-Z]+)\s*$/.exec(antes)?.[1];
  if (orden) return orden === 'rbrack' ? '\\cdot ' : ' ';
  return /[a-zA-Z\d})]$/.test(antes) && !/\\(?:frac|sqrt)\{[^{}]*\}$/.test(antes) ? '\\cdot ' : '';
}

/** «[A] = 0,5 M»: in v = k·[A]·[B] a letter between brackets is the letter. */
const DADA =
  /^\s*\\left(?:\\lbrack|\[)\s*([A-Z])\\right(?:\\rbrack|\])\s*(?==|\\coloneq)(?=[^=\d]*=?\s*(?:\\frac\{)?\d)/;

/** A formula whose concentrations are names: [H⁺] is c_H. */
export const conConcentraciones = (latex: string): string =>
  latex.replace(DADA, '$1').replace(ENTRE_CORCHETES, (escrito, dentro: string, en: number) => {
    const formula = sustancia(dentro);
    if (formula === null) return escrito;
    const nombre = sinTablas(formula, dentro);
    const antes = latex.slice(0, en);
    return /\\(?:log|ln)\s*$/.test(antes) ? `\\left(c_{${nombre}}\\right)` : `${enlace(antes)}c_{${nombre}}`;
  });
