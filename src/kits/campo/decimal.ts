import { type Atomo, type Campo, nucleo } from './nucleo';

const FUNCION_DE_UNO = /^\\(sin|cos|tan|cot|sec|csc|arc\w+|\w+h|ln|exp|operatorname)$/;

/** Whether a comma at the atom can only be decimal: nothing around it takes a list. */
export function esComaDecimal(atomo: Atomo): boolean {
  for (let a = atomo, p = a.parent; p; a = p, p = p.parent) {
    if (p.type === 'array') return true;
    if (a.parentBranch === 'subscript') return false;
    if (p.type === 'leftright' && !esParentesisSimple(p)) return false;
  }
  return true;
}

/** «2·(3,5+1)», «sen(0,5)»; but not «f(1,2)», «[1,2]» nor «{1,2}». */
function esParentesisSimple(par: Atomo): boolean {
  if (par.leftDelim === '|') return true;
  if (par.leftDelim !== '(') return false;
  const antes = par.leftSibling;
  if (!antes || antes.type === 'first') return true;
  if (FUNCION_DE_UNO.test(antes.command ?? '')) return true;
  return /^(mbin|mrel|mpunct|genfrac|leftright)$/.test(antes.type) || /^\d$/.test(antes.value ?? '');
}

const esCifra = (a?: Atomo): boolean => a?.mode === 'math' && /^\d$/.test(a.value ?? '');

/**
 * Before a digit is typed: a comma between two digits, where it cannot separate, becomes the decimal comma, which
 * LaTeX writes in braces.
 */
export function cierraDecimal(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const coma = modelo?.at(mf.position);
  if (coma?.value !== ',' || !esCifra(coma.leftSibling) || !esComaDecimal(coma)) return;
  mf.selection = { ranges: [[mf.position - 1, mf.position]] };
  mf.insert('{,}', { silenceNotifications: true, insertionMode: 'replaceSelection', selectionMode: 'after' });
}
