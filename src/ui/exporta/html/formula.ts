import type { Trozo } from '../../../core/documento/contenido';
import { escapaXml } from '../../../kits/dom';
import { texEnHTML } from '../../../kits/tipografia';
import { limpiaLatex } from '../../../math/formulas/exporta-tex';

/** A formula typeset; what cannot be is its LaTeX, as text. */
export function kx(latex: string, display = false): string {
  const limpio = limpiaLatex(latex);
  return limpio.trim() ? texEnHTML(limpio, { display }) : '';
}

export const trozoHTML = (t: Trozo): string => (typeof t === 'string' ? escapaXml(t) : kx(t.tex));

/** The place of an answer in a handout. */
export const raya = (ancho: number): string => `<span class="raya" style="min-width:${ancho}px"></span>`;
