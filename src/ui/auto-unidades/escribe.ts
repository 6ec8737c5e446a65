import { nameToLatex, unidadEnFormula } from '../../core/escritura';
import type { Campo } from '../../kits/campo';
import type { Candidato } from './candidatos';
import type { Escrito } from './escrito';

/** Where the unit is written: in an open roman group, in a fraction or behind a slash, or after its number. */
export type Donde = boolean | 'fraccion';

/** What is put into the formula for a candidate. */
export function latexDe(c: Candidato, enRedonda: Donde): string {
  if (c.clase === 'constante') return nameToLatex(c.sym);
  const latex = unidadEnFormula(c.sym.replace(/[µμ]/g, 'u'));
  if (enRedonda === true) return latex.replace(/^\\,\\mathrm\{(.*)\}$/, '$1');
  return enRedonda === 'fraccion' ? latex.replace('\\,', '') : latex;
}

/** Replaces the typed letters by the candidate, the caret after it. */
export function escribe(mf: Campo, e: Escrito, c: Candidato): void {
  mf.focus();
  for (let i = 0; i < e.n; i++) mf.executeCommand('deleteBackward');
  const latex = latexDe(c, e.enRedonda || (e.enFraccion ? 'fraccion' : false));
  // the blank that was typed behind the number is there already
  const conHueco = mf.position > 0 && mf.getValue(mf.position - 1, mf.position, 'latex').trim() === '\\,';
  mf.insert(conHueco ? latex.replace(/^\\,/, '') : latex, {
    format: 'latex',
    selectionMode: 'after',
    silenceNotifications: true,
    feedback: false,
  });
  if (e.enRedonda) {
    mf.executeCommand('moveToGroupEnd');
    mf.executeCommand('moveAfterParent');
  }
}
