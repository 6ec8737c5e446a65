import type { Trozo } from '../../../core/documento/contenido';
import { limpiaLatex } from '../../../math/formulas/exporta-tex';

/** Any text as it stands among words. */
export const escMd = (s: string): string => s.replace(/[\\`*_[\]<>#|$~]/g, '\\$&').replace(/&(?=#?\w+;)/g, '\\&');

/** What would begin a list, or make a title of the line before. */
export const alPrincipio = (t: string): string =>
  t
    .replace(/^([\s>\ufdd4\ufdd5]*)(\d+)([.)])(?=\s|$)/gm, '$1$2\\$3')
    .replace(/^([\s>\ufdd4\ufdd5]*)([-+=])(?=\s|[-+=]+$|$)/gm, '$1\\$2');

const unaLinea = (latex: string): string => limpiaLatex(latex).replace(/\s+/g, ' ').trim();

/** In a table a bar would end the cell. */
const sinBarras = (tex: string): string => tex.replaceAll('\\|', '\\Vert ').replaceAll('|', '\\vert ');

export const enLinea = (latex: string, enTabla = false): string => {
  const tex = unaLinea(latex);
  return tex && `$${enTabla ? sinBarras(tex) : tex}$`;
};

export const aparte = (latex: string): string => {
  const tex = unaLinea(latex);
  return tex && `$$${tex}$$`;
};

export const trozoMd = (t: Trozo): string => (typeof t === 'string' ? escMd(t) : enLinea(t.tex));

/** Code between marks that it does not hold itself. */
export function cerca(texto: string, lengua = ''): string {
  const largo = Math.max(2, ...Array.from(texto.matchAll(/^\s*(`{3,})/gm), ([, marca]) => marca!.length)) + 1;
  const marca = '`'.repeat(largo);
  return `${marca}${lengua}\n${texto}\n${marca}`;
}

export const fila = (celdas: readonly string[]): string => `| ${celdas.join(' | ')} |`;
