import type { Trozo } from '../../../core/documento/contenido';
import { escTex, texSeguro } from '../../../math/formulas/exporta-tex';

/** Letters and signs that a formula shows, about. */
export const largoDe = (tex: string): number =>
  tex
    .replace(/\\(?:left|right|,|;|mathrm|text|begin|end)(?![a-zA-Z])/g, '')
    .replace(/\\[a-zA-Z]+/g, 'm')
    .replace(/[{}\s^_&]/g, '').length;

const LARGA = 55;

/** A formula on a line of its own, which shrinks when it would leave the paper. */
export function enLinea(tex: string): string {
  const dentro = largoDe(tex) > LARGA && !/\\tag|\\displaylines/.test(tex) ? `\\cabe{${tex}}` : tex;
  return `\\[${dentro}\\]`;
}

/** For documents in which `enLinea` met a long one. */
export const CABE =
  '\\newcommand{\\cabe}[1]{\\resizebox{\\ifdim\\width>\\linewidth\\linewidth\\else\\width\\fi}{!}{$\\displaystyle #1$}}';

export const entrePalabras = (latex: string): string => {
  const tex = texSeguro(latex).trim();
  return tex ? `$${tex}$` : '';
};

export const trozoTex = (t: Trozo): string => (typeof t === 'string' ? escTex(t) : entrePalabras(t.tex));

export const largoDeTrozo = (t: Trozo): number => (typeof t === 'string' ? t.length : largoDe(t.tex));
