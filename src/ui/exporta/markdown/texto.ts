import type { Region } from '../../../core/documento/tipos';
import { rejillaDeTabla } from '../rejilla';
import { conProgramas, htmlDe, valorVivo } from '../texto';
import { alPrincipio, aparte, cerca, enLinea, escMd, fila } from './escapa';
import { type Marca, marca, ponMarcas } from './marcas';

interface Lugar {
  /** The marks that these words have already. */
  marcas?: string;
  /** Inside a run of words, where no paragraph may begin. */
  palabras?: boolean;
  enTabla?: boolean;
}

const MARCAS: Readonly<Record<string, Marca>> = { b: 'b', strong: 'b', i: 'i', em: 'i' };
const marcaDe = (nodo: Node): Marca | undefined => (nodo instanceof HTMLElement ? MARCAS[nodo.localName] : undefined);

/** Until the end these stand for what begins an item or a link, and for a line: the same signs among words are escaped. */
const [GUION, NUMERO, RAYA, ENLACE] = ['\ufdd4', '\ufdd5', '\ufdd6', '\ufdd7'] as const;
const PUNTOS = { [GUION]: '- ', [NUMERO]: '1. ', [RAYA]: '---', [ENLACE]: '[' } as const;

const parrafo = (dentro: string): string => (dentro.trim() ? `\n\n${dentro.trim()}\n\n` : '');

/** What follows the first line of an item belongs to it only when it stands below its words. */
const sangra = (texto: string, n: number): string => texto.replace(/\n(?=[^\n])/g, `\n${' '.repeat(n)}`);

/** A break at the end of a paragraph breaks nothing. */
const sinSaltoFinal = (t: string): string => t.replace(/(?: {2}\n)+$/, '');

const direccion = (url: string): string =>
  url.replace(/[()\s]/g, (c) => (c === '(' ? '%28' : c === ')' ? '%29' : encodeURIComponent(c)));

class Paseo {
  constructor(private readonly r: Region) {}

  hijos(nodo: Node, l: Lugar): string {
    let texto = '';
    const todos = Array.from(nodo.childNodes);
    for (let i = 0; i < todos.length; i++) {
      const cual = marcaDe(todos[i]!);
      if (!cual || l.marcas?.includes(cual)) {
        texto += this.nodo(todos[i]!, l);
        continue;
      }
      // neighbours with one mark are one run: their marks would touch
      const suyo = { ...l, palabras: true, marcas: (l.marcas ?? '') + cual };
      let dentro = this.hijos(todos[i]!, suyo);
      while (todos[i + 1] && marcaDe(todos[i + 1]!) === cual) dentro += this.hijos(todos[++i]!, suyo);
      const [, antes = '', palabras = '', despues = ''] = /^(\s*)([\s\S]*?)(\s*)$/.exec(dentro) ?? [];
      texto += palabras ? `${antes}${marca(cual, palabras)}${despues}` : dentro;
    }
    return texto;
  }

  private nodo(nodo: Node, l: Lugar): string {
    if (nodo instanceof Text) return escMd(nodo.data.replace(/\s*\n\s*/g, ' '));
    if (!(nodo instanceof HTMLElement)) return '';
    return this.atomo(nodo, l) ?? (l.palabras ? this.enPalabras(nodo, l) : this.bloque(nodo, l));
  }

  private atomo(el: HTMLElement, l: Lugar): string | null {
    const { classList, dataset, localName } = el;
    if (classList.contains('torv-vivo')) {
      const valor = valorVivo(this.r, dataset.expr);
      return valor ? (valor.latex && enLinea(valor.latex, l.enTabla)) || escMd(valor.texto) : '—';
    }
    if (classList.contains('torv-tex')) {
      const latex = dataset.latex ?? '';
      return dataset.display === 'block' && !l.palabras ? `\n\n${aparte(latex)}\n\n` : enLinea(latex, l.enTabla);
    }
    if (classList.contains('torv-chk')) return dataset.done === '1' ? '[x] ' : '[ ] ';
    if (localName === 'img') return '[imagen]';
    if (localName === 'pre') return l.enTabla ? escMd(el.textContent) : `\n\n${cerca(el.textContent)}\n\n`;
    if (localName === 'hr') return `\n\n${RAYA}\n\n`;
    if (localName === 'code' || localName === 'kbd') return this.codigo(el.textContent);
    // 10⁸ is not 108
    if (localName === 'sub' || localName === 'sup') {
      const dentro = this.hijos(el, { ...l, palabras: true });
      return dentro.trim() && `<${localName}>${dentro}</${localName}>`;
    }
    if (localName !== 'a') return null;
    const url = el.getAttribute('href') ?? '';
    const dentro = this.hijos(el, { ...l, palabras: true });
    return /^https?:\/\//i.test(url) ? `${ENLACE}${dentro}](${direccion(url)})` : dentro;
  }

  private codigo(texto: string): string {
    const marca = texto.includes('`') ? '``' : '`';
    return texto.trim() ? `${marca}${texto}${marca}` : texto;
  }

  private enPalabras(el: HTMLElement, l: Lugar): string {
    if (el.localName === 'br') return ' ';
    const dentro = this.hijos(el, l);
    return /^(?:p|div|li|h[1-6]|td|th)$/.test(el.localName) ? `${dentro} ` : dentro;
  }

  private bloque(el: HTMLElement, l: Lugar): string {
    const dentro = (): string => this.hijos(el, l);
    switch (el.localName) {
      case 'p':
      case 'div':
        return parrafo(sinSaltoFinal(dentro()));
      case 'br':
        return '  \n';
      case 'table':
        return this.tabla(el);
      case 'blockquote':
        return `\n\n${limpia(dentro())
          .split('\n')
          .map((linea) => (linea.trim() ? `> ${linea}` : '>'))
          .join('\n')}\n\n`;
      case 'li':
        return this.item(el, l);
      case 'ul':
      case 'ol':
        return `\n${dentro()}\n\n`;
      default: {
        const nivel = /^h([1-6])$/.exec(el.localName)?.[1];
        if (!nivel) return dentro();
        const titulo = this.hijos(el, { palabras: true }).trim();
        return titulo && `\n\n${'#'.repeat(Math.min(6, Number(nivel) + 1))} ${titulo}\n\n`;
      }
    }
  }

  private item(el: HTMLElement, l: Lugar): string {
    const punto = el.parentElement?.localName === 'ol' ? NUMERO : GUION;
    // an empty line before a list inside an item would spread out all of them
    const dentro = limpia(this.hijos(el, l)).replace(/\n\n(?=[\ufdd4\ufdd5])/g, '\n');
    return `\n${punto}${sangra(dentro, PUNTOS[punto].length)}`;
  }

  private tabla(el: HTMLElement): string {
    const rejilla = rejillaDeTabla(el, (celda) =>
      this.hijos(celda, { palabras: true, enTabla: true }).replace(/\s+/g, ' ').trim(),
    );
    if (!rejilla) return '';
    // cells cannot be merged: what a wide one says stands in its first column
    const filas = rejilla.filas.map((huecos) => {
      const celdas = huecos.flatMap(({ t, cs }) => [t, ...Array<string>(cs - 1).fill('')]);
      return fila(Array.from({ length: rejilla.cols }, (_, c) => celdas[c] ?? ''));
    });
    return `\n\n${[filas[0], `|${' --- |'.repeat(rejilla.cols)}`, ...filas.slice(1)].join('\n')}\n\n`;
  }
}

/** Changes a text and leaves the programs in it as they are. */
const fueraDeCodigo = (md: string, cambia: (parte: string) => string): string =>
  md
    .split(/(^ *(`{3,})[^`]*\n[\s\S]*?\n *\2$)/m)
    .filter((parte) => !/^`{3,}$/.test(parte))
    .map((parte) => (/^ *`{3,}/.test(parte) ? parte : cambia(parte)))
    .join('');

const limpia = (md: string): string =>
  fueraDeCodigo(md, (parte) => parte.replace(/\n(?:[ \t]*\n){2,}/g, '\n\n')).trim();

const acaba = (parte: string): string =>
  ponMarcas(alPrincipio(parte))
    // a picture would begin like this
    .replaceAll(`!${ENLACE}`, `\\!${ENLACE}`)
    .replace(/[\ufdd4-\ufdd7]/g, (c) => PUNTOS[c as keyof typeof PUNTOS]);

/** The words of a text region in Markdown. */
export const htmlAMd = (r: Region): string =>
  fueraDeCodigo(limpia(new Paseo(r).hijos(conProgramas(htmlDe(r)), {})), acaba);
