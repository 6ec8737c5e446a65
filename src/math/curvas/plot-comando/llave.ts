import type { PiezaGrafica } from '../../../core/ajenos';
import { comaDecimal } from '../../formulas/lectura-llana';
import { numero } from './numero';
import { parteNivel0, ponParentesis } from './parentesis';

const LLAVE = /^(?:(?:y|[A-Za-z]\w*\s*\(\s*x\s*\))\s*=\s*)?\{(.*)\}$/s;
const RAMA = /^(.*?)\s*(?:,\s*(?:si|if|para)?|\s(?:si|if|para))\s+(.+)$/is;
const SIGNO = String.raw`\s*(<=|>=|≤|≥|<|>)\s*`;
const ENTRE = new RegExp(`^([^<>≤≥]+)${SIGNO}x${SIGNO}([^<>≤≥]+)$`);
const DESDE = new RegExp(`^x${SIGNO}([^<>≤≥]+)$`);

type Tramo = Omit<PiezaGrafica, 'expr'>;

/** «x < 1», «0 ≤ x < 3» as an interval; null when it is neither. An end without a number is the window's edge. */
function tramo(condicion: string): Tramo | null {
  const con = (s: string): boolean => /[=≤≥]/.test(s);
  const sube = (s: string): boolean => /[<≤]/.test(s);
  const [, lo = '', s1 = '', s2 = '', hi = ''] = ENTRE.exec(condicion) ?? [];
  const [a, b] = [numero(lo), numero(hi)];
  if (a !== null && b !== null && sube(s1) === sube(s2)) {
    return sube(s1) ? { a, b, ia: con(s1), ib: con(s2) } : { a: b, b: a, ia: con(s2), ib: con(s1) };
  }
  const [, signo = '', tope = ''] = DESDE.exec(condicion) ?? [];
  const n = numero(tope);
  if (n === null) return null;
  return sube(signo) ? { a: '', b: n, ia: false, ib: con(signo) } : { a: n, b: '', ia: con(signo), ib: false };
}

/** «y = {x^2 si x < 1; 2x − 1 si x ≥ 1}» as branches; null when it is no brace. Throws when one cannot be read. */
export function deLlave(texto: string): PiezaGrafica[] | null {
  const dentro = LLAVE.exec(texto.trim())?.[1];
  if (dentro === undefined) return null;
  return parteNivel0(dentro, ';').map((rama) => {
    const [, expr = '', condicion = ''] = RAMA.exec(rama) ?? [];
    const suyo = tramo(condicion.trim());
    if (!suyo || !expr) throw new Error(`escribe cada rama con su condición: «{x^2 si x < 1; 2x - 1 si x >= 1}».`);
    return { expr: ponParentesis(comaDecimal(expr)), ...suyo };
  });
}
