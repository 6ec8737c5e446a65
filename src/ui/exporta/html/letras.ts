import letrasKatex from 'katex/dist/katex.min.css?inline';
import { FAMILIAS } from '../../../regions/text/catalogo';

/** The typesetter's fonts as data: a page that somebody was sent finds no other file beside it. */
const CORTES = import.meta.glob<string>('/node_modules/katex/dist/fonts/*.woff2', {
  query: '?inline',
  import: 'default',
  eager: true,
  exhaustive: true,
});

/** The classes in a typeset formula that ask for each font. */
const PIDE: Readonly<Record<string, RegExp>> = {
  'KaTeX_AMS-Regular': /amsrm|mathbb|textbb/,
  'KaTeX_Caligraphic-Bold': /mathcal[^"]*mathbf|boldcal/,
  'KaTeX_Caligraphic-Regular': /mathcal/,
  'KaTeX_Fraktur-Bold': /boldfrak/,
  'KaTeX_Fraktur-Regular': /mathfrak|textfrak/,
  'KaTeX_Main-Bold': /mathbf|textbf/,
  'KaTeX_Main-BoldItalic': /textbf[^"]*textit|textit[^"]*textbf/,
  'KaTeX_Main-Italic': /mathit|textit/,
  'KaTeX_Main-Regular': /katex/,
  'KaTeX_Math-BoldItalic': /boldsymbol/,
  'KaTeX_Math-Italic': /mathnormal|mathdefault/,
  'KaTeX_SansSerif-Bold': /boldsf/,
  'KaTeX_SansSerif-Italic': /itsf/,
  'KaTeX_SansSerif-Regular': /mathsf|textsf/,
  'KaTeX_Script-Regular': /mathscr|textscr/,
  'KaTeX_Size1-Regular': /size1|small-op/,
  'KaTeX_Size2-Regular': /size2|large-op/,
  'KaTeX_Size3-Regular': /size3/,
  'KaTeX_Size4-Regular': /size4/,
  'KaTeX_Typewriter-Regular': /mathtt|texttt/,
};

function corte(nombre: string, datos: string): string {
  const [familia, estilo = ''] = nombre.split('-');
  const [peso, postura] = [estilo.includes('Bold') ? 700 : 400, estilo.includes('Italic') ? 'italic' : 'normal'];
  return `@font-face{font-family:${familia};font-weight:${peso};font-style:${postura};src:url(${datos}) format("woff2")}`;
}

const REGLAS = letrasKatex.replace(/@font-face\s*\{[^}]*\}/g, '');

/** The typesetter's rules with the fonts that a page uses, as the address of a style sheet. */
export function hojaDeFormulas(cuerpo: string): string {
  const clases = Array.from(new Set(cuerpo.match(/class="[^"]*"/g))).join(' ');
  const cortes = Object.entries(CORTES).flatMap(([ruta, datos]) => {
    const nombre = ruta.replace(/^.*\/|\.woff2$/g, '');
    return PIDE[nombre]?.test(clases) ? [corte(nombre, datos)] : [];
  });
  return `data:text/css;charset=utf-8,${encodeURIComponent(cortes.join('') + REGLAS)}`;
}

/** The fonts that the words of a page were given, by their names. The three of the paper have rules of their own. */
export function letrasDelTexto(cuerpo: string): string {
  if (!cuerpo.includes('var(--letra-')) return '';
  const usadas = FAMILIAS.filter(([valor]) => valor.startsWith('var(--letra-') && cuerpo.includes(valor));
  return usadas.map(([valor, , , familia]) => `${valor.slice(4, -1)}:"${familia}",sans-serif;`).join('');
}
