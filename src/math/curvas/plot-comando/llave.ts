import type { PiezaGrafica, TrazoGrafica } from '../../../core/ajenos';
import { comaDecimal } from '../../formulas/lectura-llana';
import { parteNivel0 } from './niveles';
import { numero } from './numero';
import { ponParentesis } from './parentesis';

const LLAVE = /^(?:(?:y|[A-Za-z]\w*\s*\(\s*(\p{L})\s*\))\s*=\s*)?\{(.*)\}$/su;
const RAMA = /^(.*?)\s*(?:,\s*(?:si|if|para)?|\s(?:si|if|para))\s+(.+)$/is;
const SIGNO = String.raw`\s*(<=|>=|≤|≥|<|>)\s*`;
const ENTRE = new RegExp(`^([^<>≤≥]+)${SIGNO}(\\p{L})${SIGNO}([^<>≤≥]+)$`, 'u');
const DESDE = new RegExp(`^(\\p{L})${SIGNO}([^<>≤≥]+)$`, 'u');

type Tramo = Omit<PiezaGrafica, 'expr'>;

/** «x < 1», «0 ≤ x < 3» as an interval of x; null when it is neither. An end without a number is the window's edge. */
function tramo(condicion: string, x: string): Tramo | null {
  const con = (s: string): boolean => /[=≤≥]/.test(s);
  const sube = (s: string): boolean => /[<≤]/.test(s);
  const [, lo = '', s1 = '', entre, s2 = '', hi = ''] = ENTRE.exec(condicion) ?? [];
  const [a, b] = [numero(lo), numero(hi)];
  if (entre === x && a !== null && b !== null && sube(s1) === sube(s2)) {
    return sube(s1) ? { a, b, ia: con(s1), ib: con(s2) } : { a: b, b: a, ia: con(s2), ib: con(s1) };
  }
  const [, letra, signo = '', tope = ''] = DESDE.exec(condicion) ?? [];
  const n = numero(tope);
  if (letra !== x || n === null) return null;
  return sube(signo) ? { a: '', b: n, ia: false, ib: con(signo) } : { a: n, b: '', ia: con(signo), ib: false };
}

/** «f(t) = {t^2 si t < 1; 2t − 1 si t ≥ 1}» as branches; null when it is no brace. Throws when one cannot be read. */
export function deLlave(texto: string): Pick<TrazoGrafica, 'piezas' | 'variable'> | null {
  const [, variable = 'x', dentro] = LLAVE.exec(texto.trim()) ?? [];
  if (dentro === undefined) return null;
  const piezas = parteNivel0(dentro, ';').map((rama): PiezaGrafica => {
    const [, expr = '', condicion = ''] = RAMA.exec(rama) ?? [];
    const suyo = tramo(condicion.trim(), variable);
    if (!suyo || !expr) throw new Error(`escribe cada rama con su condición: «{x^2 si x < 1; 2x - 1 si x >= 1}».`);
    return { expr: ponParentesis(comaDecimal(expr)), ...suyo };
  });
  return { piezas, variable };
}
