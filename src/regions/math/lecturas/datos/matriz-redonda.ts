import { isUnit } from '../../../../core/unidades/lee';

/** «B := (5, −1; 2, 7)», as books print a matrix. */

/** In no function's parentheses: max(1, 2; 3, 4) is none. */
const GRUPO =
  /(?:(?<![a-zA-Z}])|(?<=\\(?:coloneq|cdot|times)))\\left\(((?:(?!\\left[([]|\\right)[^;])*;(?:(?!\\left[([]|\\right)[\s\S])*)\\right\)/g;
const DADA = /^((?:\\?[a-zA-Z]+)(?:_(?:\w|\{\w+\}))?)\s*=(?=\s*\\left\\lbrack)(?![^=]*=)/;

/** How the numbers of a row may be parted: as it is marked, by every comma, by blanks, and before a sign, which takes its blank. */
const CORTES = [/(?<!\{),(?!\})/, /\{,\}|,/, /\s+/, /\s+|(?<=[\d}])(?=-)/];

/** A number with two commas; and a sum of numbers, which (50 − 0,7; 50 + 0,7) has when its decimals are taken apart. */
const NO_ES_CELDA = /\{,\}.*\{,\}|^[\d{},.]+[-+]\d+$/;

/** «3 N» and «5 m/s», where a blank parts no cells. */
function sonMedidas(escritas: readonly string[]): boolean {
  const unidades = escritas.map((f) => /^-?[\d{},.]+ ([a-zA-Z]+)$/.exec(f)?.[1] ?? '');
  return unidades.every(isUnit) && (new Set(unidades).size === 1 || unidades.some((u) => u.length > 1));
}

const estaCerrada = (celda: string): boolean => celda.split('{').length === celda.split('}').length;

/** The rows where all are as long; `segura`: nobody could mean decimals. */
function filasDe(dentro: string): { filas: string[][]; segura: boolean } | null {
  const escritas = dentro.split(';').map((f) => f.replaceAll('\\,', ' ').trim());
  if (sonMedidas(escritas)) return null;
  for (const corte of CORTES) {
    const filas = escritas.map((f) => f.split(corte).map((c) => c.trim()));
    const largo = filas[0]!.length;
    const entera = filas.every(
      (f) => f.length === largo && f.every((c) => c && estaCerrada(c) && !NO_ES_CELDA.test(c)),
    );
    if (largo < 2 || !entera) continue;
    return { filas, segura: largo > 2 || !escritas.every((f) => /^-?\d+\{,\}\d+$/.test(f)) };
  }
  return null;
}

/** The same with brackets; null when no matrix stands in round ones. A pair such as (1,2; 3,4) may be a point. */
export function conMatrizRedonda(latex: string): { latex: string; segura: boolean } | null {
  let segura = true;
  let hay = false;
  const otro = latex.replace(GRUPO, (todo, dentro: string) => {
    const matriz = filasDe(dentro);
    if (!matriz) return todo;
    hay = true;
    segura &&= matriz.segura;
    return `\\left\\lbrack ${matriz.filas.map((f) => f.join(',')).join(';')}\\right\\rbrack `;
  });
  return hay ? { latex: otro.replace(DADA, '$1\\coloneq').trim(), segura } : null;
}
