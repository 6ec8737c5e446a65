import { isQuantity } from '../../../../core/evaluador/valores';
import { textoLlano } from '../../a-texto';
import { valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { corta } from '../otra-lectura';

const EJES = ['i', 'j', 'k'];
const TERMINO = /^([-+]?)((?:[^ijk\\]|\\(?:,|[a-z]+(?![a-z])))*?)(?:\\,|\\cdot|\\times|\s)*([ijk])$/;

/** How much of each axis a sum has; null when a term has none, or two have the same. */
function ejesDe(suma: string): Map<string, string> | null {
  const partes = new Map<string, string>();
  for (const t of corta(suma.trim(), /^[+-]$/).filter(Boolean)) {
    const [, signo, cuanto, eje] = TERMINO.exec(t) ?? [];
    if (!eje || partes.has(eje)) return null;
    partes.set(eje, `${signo === '-' ? '-' : ''}${cuanto?.trim() || '1'}`);
  }
  return partes;
}

const componentes = (partes: ReadonlyMap<string, string>, conK: boolean): string[] =>
  (conK ? EJES : EJES.slice(0, 2)).map((eje) => partes.get(eje) ?? '0');

const dicho = (suyas: readonly string[]): string =>
  suyas.every((s) => /^-?[\d{},.]+$/.test(s)) ? `[${suyas.join('; ').replaceAll('{,}', ',')}]` : 'un vector';

const GRUPO = /\\left\(((?:(?!\\left|\\right)[\s\S])*)\\right\)/g;

/** «(3i − 2j)·(i + j)», each in its parentheses. */
function multiplicados(latex: string): { latex: string; vector: string } | null {
  const grupos = [...latex.matchAll(GRUPO)].map(([, dentro]) => ejesDe(dentro!));
  const soloVectores = /^(?:\s|\d|\\cdot|\\times|[-+=])*$/.test(latex.replace(GRUPO, ''));
  if (grupos.length < 2 || !soloVectores || !grupos.every((g) => g !== null)) return null;
  const conK = grupos.some((g) => g.has('k'));
  const suyas = grupos.map((g) => componentes(g, conK));
  const signo = /\\right\)\s*\\times/.test(latex) ? '×' : '·';
  let n = 0;
  return {
    latex: latex.replace(GRUPO, () => `\\left\\lbrack ${suyas[n++]!.join(';')}\\right\\rbrack `),
    vector: grupos.length === 2 ? suyas.map(dicho).join(signo) : 'un producto de vectores',
  };
}

/** «v := 3i + 4j», as books write a vector by its components; null for anything else, such as the complex 3 + 4j. */
export function conVersores(latex: string, e: EstadoFormula): { latex: string; vector: string } | null {
  const [, cabeza = '', dentro, fin = ''] = /^(.*?(?:\\coloneq|=)\s*(?=[^\s=]))?([^=]+?)(=?)\s*$/.exec(latex) ?? [];
  if (!dentro || valorAqui('j', e) !== undefined) return null;
  const partes = ejesDe(dentro);
  if (!partes) return multiplicados(latex);
  if (!partes.has('j') && !(partes.has('i') && partes.has('k'))) return null;
  // P = 4j below a number P asks for the j
  const nombre = textoLlano(/^[^:=\\]+(?==)/.exec(cabeza)?.[0] ?? '');
  if (partes.size === 1 && isQuantity(valorAqui(nombre, e))) return null;
  const suyas = componentes(partes, partes.has('k'));
  const delante = cabeza.replace(/(?<!\\coloneq\s*)=\s*$/, '\\coloneq ');
  return { latex: `${delante}\\left\\lbrack ${suyas.join(';')}\\right\\rbrack${fin}`, vector: dicho(suyas) };
}
