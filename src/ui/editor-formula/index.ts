import { ponEstilo } from '../../kits/dom';
import { registra } from '../../torv';
import { busca } from './busca';
import { abre } from './dialogo';
import estilo from './estilo.css?inline';
import { RAPIDAS } from './rapidas';

export type { FormulaEditada, ModoFormula, OpcionesEditor } from './dialogo';

ponEstilo(estilo, 'pantallas');

/** The dialog in which the formulas of a text are written. */
export const EditorFormula = { abre, busca, RAPIDAS };

declare module '../../torv' {
  interface Modulos {
    EditorFormula: typeof EditorFormula;
  }
}
registra('EditorFormula', EditorFormula);
