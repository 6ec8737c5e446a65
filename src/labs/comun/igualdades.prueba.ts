import '../../core/evaluador';
import { evaluate } from '../../core/evaluador/despacho';
import { isQuantity } from '../../core/evaluador/valores';
import { parse } from '../../core/lenguaje/sentencia';
import { BRVLATEX } from '../../math/formulas/latex';
import type { ResultadoLab } from '../../regions/lab';

/** What parts the equalities of one line. */
const SEPARA = /\\qquad|\\quad|\\Rightarrow|\\to|\\approx/;
const ORDENES = /\\(?:d?frac|sqrt|cdot|left|right|ln|times|binom|pi|sin)\b/g;
/** Numbers are written with so few digits that a sum of them may be off by this part. */
const HOLGURA = 5e-3;

/** The number that a piece of a formula comes to; null for one with letters or units. */
function valor(tex: string): number | null {
  const llano = tex
    .replaceAll('\\text{−}', '-')
    .replaceAll('{,}', '.')
    .replace(/(?:\\,)?\\%/g, '/100')
    .replace(/\\ \\text\{[^}]*\}/g, '')
    .replace(/\\[, ]/g, '')
    .trim();
  if (!llano || /[a-z]/i.test(llano.replace(ORDENES, ''))) return null;
  try {
    const s = parse(BRVLATEX.aPlano(llano), { isUnit: () => false, isFunction: () => false, esVariable: () => false });
    const v = 'expr' in s && s.expr ? evaluate(s.expr, { get: () => undefined }, { depth: 0 }) : null;
    return isQuantity(v) && Number.isFinite(v.si) ? v.si : null;
  } catch {
    return null;
  }
}

/** The sides of a chain a = b = c, without those inside brackets. */
function lados(tex: string): string[] {
  const partes = [''];
  let hondura = 0;
  for (const c of tex) {
    if ('{(['.includes(c)) hondura++;
    if ('})]'.includes(c)) hondura--;
    if (c === '=' && hondura === 0) partes.push('');
    else partes[partes.length - 1] += c;
  }
  return partes;
}

/** The sums among a result's steps that do not come out: «2 \cdot 3 = 7». What holds letters is not looked at. */
export function cuentasMalas({ pasos = [] }: ResultadoLab): string[] {
  return pasos.flatMap(({ tex = '' }) =>
    tex.split(SEPARA).filter((trozo) => {
      const valores = lados(trozo.replace(/[;,]\s*$/, '')).map(valor);
      return valores.some((b, i) => {
        const a = valores[i - 1] ?? null;
        return a !== null && b !== null && Math.abs(a - b) > HOLGURA * Math.max(Math.abs(a), Math.abs(b)) + 1e-9;
      });
    }),
  );
}
