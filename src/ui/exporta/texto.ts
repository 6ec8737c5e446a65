import type { ValorVivo } from '../../core/ajenos';
import type { Trozo } from '../../core/documento/contenido';
import type { Documento, Region } from '../../core/documento/tipos';
import { Cuadros } from '../../math/textos/cuadros';
import { symbolDeVerdad } from '../../regions/text/kit/symbol';
import { enInerte } from '../../regions/text/limpia';
import type { TextRegion } from '../../regions/text/region';

/** The stored text, apart from the page; letters of the Symbol font are the signs that they show. */
export function divDeTexto(html: string): HTMLElement {
  const raiz = enInerte(html)!;
  symbolDeVerdad(raiz);
  return raiz;
}

/**
 * The stored text for a format that has blocks of code: a program that was pasted is a paragraph that keeps its lines. One
 * with formulas in it is none.
 */
export function conProgramas(html: string): HTMLElement {
  const raiz = divDeTexto(html);
  for (const p of raiz.querySelectorAll<HTMLElement>('p[style*="pre-wrap"]')) {
    if (p.querySelector('.torv-tex, .torv-vivo, img')) continue;
    for (const br of p.querySelectorAll('br')) br.replaceWith('\n');
    const pre = p.ownerDocument.createElement('pre');
    pre.textContent = p.textContent;
    p.replaceWith(pre);
  }
  return raiz;
}

export const htmlDe = (r: Region): string => (r as TextRegion).html;

type Valor = Exclude<ValorVivo, { error: string }>;

/** The last value of an expression among the words; null without a sound one. */
export function valorVivo(r: Region | null, expr: string | undefined): Valor | null {
  const valor = (r as TextRegion | null)?._vivos?.[expr?.trim() ?? ''];
  return valor && !('error' in valor) ? valor : null;
}

/** The coloured boxes of one export: their numbers, and the look that they share in LaTeX. */
export class CuadrosDeHoja {
  private readonly numeros: Record<string, number>;
  readonly tex = Cuadros.contexto();

  constructor(doc: Documento) {
    const textos = Array.from(doc.regions.values(), (r) => {
      const { id, type, x, y } = r;
      return { id, type, x, y, cuadro: (r as Partial<TextRegion>).cuadro };
    });
    this.numeros = Cuadros.numeros(textos);
  }

  /** A text in its region's box, if it has one. `trozo` writes the words and formulas of its title. */
  pon(r: Region, formato: 'latex' | 'html' | 'markdown', dentro: string, trozo: (t: Trozo) => string): string {
    const { cuadro } = r as TextRegion;
    if (!cuadro) return dentro;
    const titulo = Cuadros.trozos(cuadro.titulo)
      .map((t) => trozo('t' in t ? t.t : t))
      .join('');
    const n = this.numeros[r.id] ?? 0;
    return formato === 'latex'
      ? Cuadros.latex(cuadro, dentro, titulo, n, this.tex)
      : Cuadros[formato](cuadro, dentro, titulo, n);
  }
}
