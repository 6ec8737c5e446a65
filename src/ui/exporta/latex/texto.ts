/*
 * Turns formatted HTML into LaTeX in three passes. `Paseo` walks the nodes: each element is tried
 * as an atom, then as a mark such as bold, and last as a block or as plain words, depending on the
 * `Lugar` handed down. It leaves every `br` as a private character, because only the finished text
 * shows what stands on both sides. `conSaltos` then drops or writes those breaks, and `sinHuecos`
 * squeezes blank lines outside verbatim.
 */
import type { Region } from '../../../core/documento/tipos';
import { escTex, texSeguro } from '../../../math/formulas/exporta-tex';
import { rejillaDeTabla } from '../rejilla';
import { conProgramas, valorVivo } from '../texto';
import { literal } from './bloques';
import { enLinea, entrePalabras, largoDe } from './formula';
import { escribeTabla } from './tabla';

/** Where a line was broken by hand; what comes of it hangs on what stands beside it. */
const SALTO = '\ue000';

/**
 * Copied with changes for the children, never altered in place, so what holds inside an element
 * does not leak to its siblings.
 */
interface Lugar {
  /** Inside a run of words, where no paragraph may begin. */
  palabras?: boolean;
  /** How many lists are around it: LaTeX knows four. */
  listas: number;
  /** Titles are only bold there. */
  sangrado?: boolean;
}

const LISTAS_MAX = 4;

const ORDENES: Readonly<Record<string, string>> = {
  b: '\\textbf',
  strong: '\\textbf',
  i: '\\textit',
  em: '\\textit',
  u: '\\underline',
  sub: '\\textsubscript',
  sup: '\\textsuperscript',
  code: '\\texttt',
  kbd: '\\texttt',
};

/**
 * Smaller titles, `h4` to `h6`, have no entry and fall back to `\paragraph` in `titulo`.
 */
const TITULOS: Readonly<Record<string, string>> = { h1: '\\section*', h2: '\\subsection*', h3: '\\subsubsection*' };

/**
 * The blank lines are the paragraph break itself; where two paragraphs meet, `sinHuecos` makes one
 * gap of them.
 */
const parrafo = (dentro: string): string => (dentro.trim() ? `\n\n${dentro.trim()}\n\n` : '');

/**
 * Empty content gives no environment, since LaTeX stops at a list without items. The pattern takes
 * away leading blank lines but keeps the indent of the first full one.
 */
const entorno = (nombre: string, dentro: string): string =>
  dentro.trim() ? `\n\\begin{${nombre}}\n${dentro.replace(/^\s*\n|\s+$/g, '')}\n\\end{${nombre}}\n` : '';

/** An address inside the argument of a command, which may be inside another one. */
const direccion = (url: string): string =>
  url
    .replaceAll('\\', '')
    .replaceAll('^', '%5E')
    .replace(/[%#{}]/g, (c) => `\\${c}`);

class Paseo {
  constructor(private readonly r: Region | null) {}

  hijos(nodo: Node, l: Lugar): string {
    return Array.from(nodo.childNodes, (hijo) => {
      // Only the blanks that HTML collapses are listed; `\s` would also swallow no-break spaces.
      if (hijo instanceof Text) return escTex(hijo.data.replace(/[\t\n\r ]+/g, ' '));
      return hijo instanceof HTMLElement ? this.elemento(hijo, l) : '';
    }).join('');
  }

  private elemento(el: HTMLElement, l: Lugar): string {
    // An empty string from `atomo` is an answer, and only null means that the element has to be
    // opened; `||` would mix up the two.
    return this.atomo(el, l) ?? (l.palabras ? this.enPalabras(el, l) : this.bloque(el, l));
  }

  /** What stands for more than its text. */
  private atomo(el: HTMLElement, l: Lugar): string | null {
    const { classList, dataset } = el;
    if (classList.contains('torv-vivo')) {
      // A value that has no LaTeX, or whose LaTeX comes out blank, is written as text.
      const valor = valorVivo(this.r, dataset.expr);
      return valor ? (valor.latex && entrePalabras(valor.latex)) || escTex(valor.texto) : '---';
    }
    if (classList.contains('torv-tex')) {
      const latex = dataset.latex ?? '';
      // Among words a displayed formula becomes an inline one, because `\[` cannot stand inside
      // the argument of a text command.
      const tex = dataset.display === 'block' && !l.palabras ? texSeguro(latex).trim() : '';
      return tex ? `\n${enLinea(tex)}\n` : entrePalabras(latex);
    }
    if (classList.contains('torv-chk')) return dataset.done === '1' ? '$\\boxtimes$ ' : '$\\square$ ';
    if (classList.contains('torv-tab')) return '\\quad ';
    return el.localName === 'img' ? '[imagen]' : null;
  }

  private marca(el: HTMLElement, l: Lugar): string | null {
    const orden = ORDENES[el.localName];
    // Called only once the element proves to be a mark. From here down everything counts as words:
    // a blank line in the argument of `\textbf` is an error.
    const dentro = (): string => this.hijos(el, { ...l, palabras: true });
    if (orden) {
      const tex = dentro();
      // Bold around a mere blank loses the command but keeps the blank, so that the words beside
      // it do not join.
      return tex.trim() ? `${orden}{${tex}}` : tex;
    }
    if (el.localName !== 'a') return null;
    const url = el.getAttribute('href') ?? '';
    // Other kinds of address, relative ones among them, leave just their words.
    return /^https?:\/\//i.test(url) ? `\\href{${direccion(url)}}{${dentro()}}` : dentro();
  }

  private enPalabras(el: HTMLElement, l: Lugar): string {
    const marca = this.marca(el, l);
    if (marca !== null) return marca;
    if (el.localName === 'br') return SALTO;
    // Verbatim cannot be used inside an argument, so the program goes on one line in typewriter
    // letters.
    if (el.localName === 'pre') return `\\texttt{${escTex(el.textContent.replace(/\s+/g, ' '))}}`;
    const dentro = this.hijos(el, l);
    // The blank stands for the lost paragraph break: two paragraphs in a cell, `a` and `b`, give
    // `a b` and not `ab`.
    return /^(?:p|div|li|h[1-6]|td|th)$/.test(el.localName) ? `${dentro} ` : dentro;
  }

  private bloque(el: HTMLElement, l: Lugar): string {
    const marca = this.marca(el, l);
    if (marca !== null) return marca;
    switch (el.localName) {
      case 'p':
      case 'div':
      case 'li':
        return parrafo(this.hijos(el, l));
      case 'br':
        return SALTO;
      case 'pre':
        // Taken as raw text, without a walk or escapes, as verbatim prints commands literally.
        return `\n${literal(el.textContent)}\n`;
      case 'table':
        return this.tabla(el, l);
      case 'hr':
        return '\n\\par\\noindent\\rule{\\linewidth}{0.4pt}\\par\n';
      case 'blockquote':
        return entorno('quote', this.hijos(el, { ...l, sangrado: true }));
      case 'ul':
      case 'ol':
        return this.lista(el, l);
      default:
        return /^h[1-6]$/.test(el.localName) ? this.titulo(el, l) : this.hijos(el, l);
    }
  }

  private titulo(el: HTMLElement, l: Lugar): string {
    const dentro = this.hijos(el, { ...l, palabras: true })
      .replaceAll(SALTO, ' ')
      .trim();
    if (!dentro) return '';
    if (l.sangrado) return parrafo(`\\textbf{${dentro}}`);
    const orden = TITULOS[el.localName];
    // what follows a small title goes on in its line, and without anything there it would not be printed
    return `\n\n${orden ? `${orden}{${dentro}}` : `\\paragraph{${dentro}}\\mbox{}`}\n\n`;
  }

  private lista(el: HTMLElement, l: Lugar): string {
    const dentro: Lugar = { listas: l.listas + 1, sangrado: true };
    let items = '';
    // Text directly under the list, outside its items, is not visited.
    for (const hijo of el.children) {
      const anidada = hijo.localName === 'ul' || hijo.localName === 'ol';
      const tex = (anidada ? this.elemento(hijo as HTMLElement, dentro) : this.hijos(hijo, dentro)).trim();
      if (!tex) continue;
      // A list placed beside the items, not within one, continues the item before it. When it
      // comes first it needs an `\item` of its own.
      if (anidada && items) items += `${tex}\n`;
      // behind an item a bracket would be its label
      else items += `  \\item ${tex.startsWith('[') ? '{}' : ''}${tex}\n`;
    }
    // A fifth list arrives here with `listas` at 4: its items go without an environment and join
    // those of the fourth.
    if (l.listas >= LISTAS_MAX) return items && `\n${items}`;
    return entorno(el.localName === 'ul' ? 'itemize' : 'enumerate', items);
  }

  private tabla(el: HTMLElement, l: Lugar): string {
    // Lengths are kept by element, since the grid gives back its cells along with their text.
    const largos = new WeakMap<Element, number>();
    const rejilla = rejillaDeTabla(el, (celda) => {
      // In a table `\\` would end the row, so breaks become `\newline` here, before `conSaltos`
      // could see them.
      const tex = this.hijos(celda, { ...l, palabras: true })
        .trim()
        .replaceAll(SALTO, '\\newline ');
      largos.set(celda, this.largo(celda, tex));
      return celda.localName === 'th' && tex ? `\\textbf{${tex}}` : tex;
    });
    if (!rejilla) return '';
    const filas = rejilla.filas.map((fila) =>
      fila.map(({ t, cs, celda }) => ({ tex: t, cs, largo: (celda && largos.get(celda)) ?? 0 })),
    );
    // A lone row of `th` cells stays in the body, as a head needs something below it.
    const conCabeza = filas.length > 1 && rejilla.filas[0]!.every(({ celda }) => celda?.localName === 'th');
    const tabla = escribeTabla({
      ...(conCabeza && { cab: filas[0]! }),
      filas: filas.slice(conCabeza ? 1 : 0),
      alinea: 'l',
      rayada: true,
    });
    return `\n\n${tabla}\n\n`;
  }

  /** A line broken by hand needs a box of its own, which long cells have. */
  private largo(celda: HTMLElement, tex: string): number {
    const formulas = [...celda.querySelectorAll<HTMLElement>('.torv-tex')];
    const deFormulas = formulas.reduce((n, f) => n + largoDe(f.dataset.latex ?? ''), 0);
    // Dollar signs and commands must not widen the column: `area $x^2$` counts 5 for the words and
    // 2 for the formula, 7 in all.
    return tex.includes('$') ? deFormulas + tex.replace(/\$[^$]*\$/g, '').length : celda.textContent.length;
  }
}

/**
 * A break at the start of a paragraph, even behind opened commands: `\textbf{`, break, `a` becomes
 * `\textbf{a`. The edge and the commands are captured to be put back.
 */
const ABRE = /(^|\n\s*\n|\\(?:begin|end)\{\w+\}|\\item|\\\]|\\par)(\s*(?:(?:\\[a-z]+|\{\})?\{)*)\s*\ue000[\s\ue000]*/g;
/**
 * The same at the end, where closing braces may come between. The lookahead leaves the edge in
 * place for the next match.
 */
const CIERRA = /[\s\ue000]*\ue000(?=[\s}]*(?:$|\n\s*\n|\\(?:begin|end)\{|\\item|\\\[|\\par))/g;

/** Broken lines: one at the edge of a paragraph breaks nothing, and LaTeX refuses it. */
const conSaltos = (tex: string): string =>
  tex
    .replace(ABRE, '$1$2')
    .replace(CIERRA, '')
    .replace(/[ \ue000]*\ue000[ \ue000]*/g, '\\\\{}\n');

/** Empty lines in a program are its own. */
const sinHuecos = (tex: string): string =>
  tex
    .split(/(\\begin\{verbatim\}[\s\S]*?\\end\{verbatim\})/)
    .map((parte, i) => (i % 2 === 1 ? parte : parte.replace(/\n[ \t]*(?:\n[ \t]*)+/g, '\n\n')))
    .join('')
    .trim();

/** Formatted text in LaTeX. `r`: the region whose live values stand among the words. */
export function htmlATex(html: string | Element, r: Region | null = null): string {
  const raiz = typeof html === 'string' ? conProgramas(html) : html;
  return sinHuecos(conSaltos(new Paseo(r).hijos(raiz, { listas: 0 })));
}
