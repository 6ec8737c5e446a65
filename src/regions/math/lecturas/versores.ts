import { isQuantity } from '../../../core/evaluador/valores';
import { textoLlano } from '../a-texto';
import { valorAqui } from '../definiciones/sitio';
import type { EstadoFormula } from '../vista';

const EJES = ['i', 'j', 'k'];
const TERMINO =
  /^([-+]?)((?:[^ijk\\]|\\(?:frac|sqrt|cdot|times|left|right|,|[a-z]+))*?)(?:\\,|\\cdot|\\times|\s)*([ijk])$/;

/** The terms of a sum, each with its sign. */
function terminos(latex: string): string[] {
  const salida: string[] = [];
  let [hondura, desde] = [0, 0];
  for (let n = 0; n < latex.length; n++) {
    if (/[({]/.test(latex[n]!)) hondura++;
    else if (/[)}]/.test(latex[n]!)) hondura--;
    else if (hondura === 0 && n > desde && /[-+]/.test(latex[n]!)) {
      salida.push(latex.slice(desde, n));
      desde = n;
    }
  }
  return [...salida, latex.slice(desde)];
}

/** «v := 3i + 4j», as books write a vector by its components; null for anything else, such as the complex 3 + 4j. */
export function conVersores(latex: string, e: EstadoFormula): { latex: string; vector: string } | null {
  const [, cabeza = '', dentro, fin = ''] = /^(.*?(?:\\coloneq|=)\s*(?=[^\s=]))?([^=]+?)(=?)\s*$/.exec(latex) ?? [];
  if (!dentro || valorAqui('j', e) !== undefined) return null;
  const partes = new Map<string, string>();
  for (const t of terminos(dentro.trim())) {
    const [, signo, cuanto, eje] = TERMINO.exec(t) ?? [];
    if (!eje || partes.has(eje)) return null;
    partes.set(eje, `${signo === '-' ? '-' : ''}${cuanto?.trim() || '1'}`);
  }
  if (!partes.has('j') && !(partes.has('i') && partes.has('k'))) return null;
  // P = 4j below a number P asks for the j
  const nombre = textoLlano(/^[^:=\\]+(?==)/.exec(cabeza)?.[0] ?? '');
  if (partes.size === 1 && isQuantity(valorAqui(nombre, e))) return null;
  const ejes = partes.has('k') ? EJES : EJES.slice(0, 2);
  const suyas = ejes.map((eje) => partes.get(eje) ?? '0');
  const delante = cabeza.replace(/(?<!\\coloneq\s*)=\s*$/, '\\coloneq ');
  return {
    latex: `${delante}\\left\\lbrack ${suyas.join(';')}\\right\\rbrack${fin}`,
    vector: suyas.every((s) => /^-?[\d{},.]+$/.test(s)) ? `[${suyas.join('; ').replaceAll('{,}', ',')}]` : 'un vector',
  };
}
