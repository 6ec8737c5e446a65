import { seCompone } from '../../../kits/tipografia';
import { registra } from '../../../torv';
import { texHTML } from '../../textos/html';
import { atributos, decodifica } from '../marcas';
import { OmmlLatex } from '../omml';
import { latexDeAspecto } from './mathml';
import { origen } from './origen';
import { cambia, finDe, quitaRevelados } from './trozos';

/** HTML whose formulas are ours now, and what became of them. */
export interface HtmlPreparado {
  html: string;
  /** Equations of word processors, and formulas of pages. */
  ecuaciones: number;
  web: number;
  /** Old equations, which come as a picture that nobody can read. */
  noLegibles: number;
  problemas: string[];
}

const SIN_LEER = '<b>[ecuación que no se puede leer]</b>';
const FIN = /<!\[endif\]-->/;
const DE_ECUACION = /\bProgID\s*=\s*["']?(?:Equation\.(?:DSMT\d*|2|3)(?![\w.])|MathType)/i;
/** What the typesetter draws, beside what it says to machines. */
const COPIA = /<span\b[^<>]*\sclass=["'](?:[^"'<>]*\s)?katex-html(?:\s[^"'<>]*)?["'][^<>]*>/gi;

/** A formula of a text. One that cannot be typeset shows as it is written, and is told. */
function formula(r: HtmlPreparado, latex: string, bloque: boolean): string {
  if (!seCompone(latex)) r.problemas.push('una fórmula que no se puede componer');
  return texHTML(latex, bloque);
}

function deWord(r: HtmlPreparado, decimal?: string): void {
  r.html = cambia(r.html, /<!--\[if gte msEquation 12\]>/, FIN, ({ dentro }) => {
    const { latex, display, problemas } = OmmlLatex.convierte(dentro, { decimal });
    if (!latex) {
      r.problemas.push('una ecuación vacía');
      return { texto: '' };
    }
    r.ecuaciones++;
    r.problemas.push(...problemas);
    return { texto: formula(r, latex, display) };
  });
  r.html = quitaRevelados(r.html, (condicion) => condicion.toLowerCase() === '!msequation');
}

function deObjetos(r: HtmlPreparado): void {
  const { html } = r;
  const dibujo = /\s*<!\[if !vml\]>/iy;
  const cierre = /<!\[endif\]>/gi;
  r.html = cambia(html, /<!--\[if gte vml 1\]>/, FIN, ({ dentro, hasta }) => {
    if (!DE_ECUACION.test(dentro)) return null;
    r.noLegibles++;
    dibujo.lastIndex = hasta;
    cierre.lastIndex = hasta;
    const conDibujo = dibujo.test(html) && cierre.test(html);
    return { texto: SIN_LEER, hasta: conDibujo ? cierre.lastIndex : hasta };
  });
}

/** Mostly an object is told of behind its picture, which names the same shape. */
function deObjetosAparte(r: HtmlPreparado): void {
  const formas = new Set<string | undefined>();
  r.html = cambia(r.html, /<!--\[if gte mso \d+\]>/, FIN, ({ dentro }) => {
    if (!/<o:OLEObject\b/i.test(dentro) || !DE_ECUACION.test(dentro)) return null;
    formas.add(/\bShapeID\s*=\s*["']?([\w.-]+)/i.exec(dentro)?.[1]);
    r.noLegibles++;
    return { texto: SIN_LEER };
  });
  if (formas.size === 0) return;
  r.html = r.html.replace(/<img\b[^<>]*\sv:shapes=["']?([\w.-]+)[^<>]*>/gi, (img, forma: string) =>
    formas.has(forma) ? '' : img,
  );
}

const sinMarcas = (html: string): string => html.replace(/<[^<>]*>/g, '');

/** What a page says of the LaTeX behind one of its formulas. */
function latexDe(marca: string, dentro: string): string {
  let anotado = '';
  cambia(dentro, /<annotation\b[^<>]*encoding=["']application\/x-tex["'][^<>]*>/, /<\/annotation>/, (b) => {
    anotado ||= sinMarcas(b.dentro);
    return null;
  });
  const latex = (anotado ? decodifica(anotado) : (atributos(marca).get('alttext') ?? '')).trim();
  return latex ? sinEnvoltura(latex) : latexDeAspecto(dentro);
}

/** Some pages wrap the whole formula in its size: only then do the first and the last brace belong together. */
function sinEnvoltura(latex: string): string {
  const abre = /^\{\\displaystyle(?![a-z])/i.exec(latex)?.[0];
  if (!abre) return latex;
  let abiertas = 0;
  for (let i = 0; i < latex.length; i++) {
    if (latex[i] === '\\') i++;
    else if (latex[i] === '{') abiertas++;
    else if (latex[i] === '}' && --abiertas === 0)
      return i === latex.length - 1 ? latex.slice(abre.length, -1).trim() : latex;
  }
  return latex;
}

function dePaginas(r: HtmlPreparado): void {
  r.html = cambia(r.html, /<math(?=[\s>])/, /<\/math\s*>/, ({ dentro }) => {
    const fin = dentro.indexOf('>') + 1;
    const marca = `<math${dentro.slice(0, fin)}`;
    const latex = latexDe(marca, dentro.slice(fin));
    if (!latex) {
      r.problemas.push('una fórmula MathML sin LaTeX');
      return { texto: sinMarcas(dentro.slice(fin)) };
    }
    r.web++;
    return { texto: formula(r, latex, /\bdisplay=["']block["']/i.test(marca + dentro)) };
  });
}

/** The drawn copy of a formula would bring it twice. */
function sinCopias(entrada: string): string {
  const html = cambia(entrada, /<nobr\b[^<>]*\saria-hidden=["']true["'][^<>]*>/, /<\/nobr>/, () => ({ texto: '' }));
  const partes: string[] = [];
  let i = 0;
  for (const m of html.matchAll(COPIA)) {
    if (m.index < i) continue;
    const fin = finDe(html, m.index, 'span');
    if (fin < 0) break;
    partes.push(html.slice(i, m.index));
    i = fin;
  }
  return (partes.join('') + html.slice(i)).replace(/<img\b[^<>]*\bmwe-math-fallback-image[^<>]*>/gi, '');
}

function prepara(entrada: string | null | undefined, { decimal }: { decimal?: string } = {}): HtmlPreparado {
  const r: HtmlPreparado = { html: String(entrada ?? ''), ecuaciones: 0, web: 0, noLegibles: 0, problemas: [] };
  deWord(r, decimal);
  deObjetos(r);
  deObjetosAparte(r);
  dePaginas(r);
  r.html = sinCopias(r.html);
  return r;
}

/** Reads the HTML that other programs and pages copy: where it comes from, and its formulas. */
export const PegadoAjeno = { origen, prepara, quitaRevelados };

declare module '../../../torv' {
  interface Modulos {
    PegadoAjeno: typeof PegadoAjeno;
  }
}
registra('PegadoAjeno', PegadoAjeno);
