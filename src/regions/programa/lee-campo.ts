import { latexToPlain } from '../../core/lenguaje/latex';
import { Programa, type TextoCampo } from '../../math/programa/bloques';
import { CampoMatematico } from '../math/campo';
import type { PapelCampo } from './tipos';

const { prepareLatex, fixPlain } = CampoMatematico;

/** How the field writes the braces that are typed in a text. */
const LLAVES: readonly [RegExp, string][] = [
  [/\\textbraceleft(?:\{\}|\s)?/g, '\\{'],
  [/\\textbraceright(?:\{\}|\s)?/g, '\\}'],
];

const HUECO = /\\placeholder(?:\[[^\]]*\])?\s*\{\s*\}/g;

const conLlaves = (tex: string): string => LLAVES.reduce((t, [re, por]) => t.replace(re, por), tex);

/** Read as the sheet's own formulas are. One with holes is still being written: the engine says what it lacks. */
function plano(tex: string): string {
  try {
    return fixPlain(latexToPlain(prepareLatex(tex)));
  } catch {
    return fixPlain(latexToPlain(tex.replace(HUECO, '')));
  }
}

/** The plain text of what a field holds, which the engine reads. */
export const leeCampo = (tex: string, papeles: readonly PapelCampo[]): string =>
  Programa.textoDeCampo(conLlaves(tex), { lista: papeles.includes('caso') || papeles.includes('rango'), plano });

/** The LaTeX with which a field begins. */
export const texDe = ({ tex, txt }: TextoCampo): string => Programa.texParaCampo(tex ?? txt);
