import type { GrafoHoja } from '../../../../core/documento/tipos';
import { COMANDOS } from '../../../../core/lenguaje/funciones';

/** A sentence typed into a formula: its letters close up there, so its words are kept beside it. */

/** The words of a formula that has changed since `antes`; what was edited is one word. */
export function enPalabras(latex: string, antes: readonly string[]): string[] {
  const inicio: string[] = [];
  let resto = latex;
  for (const p of antes.slice(0, -1)) {
    if (!resto.startsWith(p)) break;
    inicio.push(p);
    resto = resto.slice(p.length);
  }
  const fin: string[] = [];
  for (const p of antes.slice(inicio.length + 1).reverse()) {
    if (!p || !resto.endsWith(p)) break;
    fin.unshift(p);
    resto = resto.slice(0, -p.length);
  }
  return [...inicio, resto, ...fin];
}

/** The field makes signs of some letters: «muy» begins with a μ. Those that calculate stand in no sentence. */
const enLetras = (palabra: string): string =>
  palabra
    .replace(/\\operatorname\{([a-z]+)\}/g, '$1')
    .replace(/\\,/g, ' ')
    .replace(/\.\\degree ?/g, '.º')
    .replace(/\\degree ?/g, '°')
    .replace(/\\%/g, '%')
    .replace(/\\(?!(?:coloneq|cdot|times|div|to|pm|sqrt|frac)(?![a-zA-Z]))(?:var)?([a-zA-Z]+) ?/g, '$1');

const DE_FRASE = /^[\p{L}\d.,:;¿?¡!()"'%° -]*$/u;
const PALABRA = /^[¿¡("]*\p{L}{3,}[.,:;?!)"]*$/u;

/** «Datos:», «Solución:» */
const ENCABEZA = /^\p{Lu}\p{Ll}{3,}:$/u;

const TITULO = /^\p{Lu}\p{Ll}{3,}$/u;

/** «Submarinista»: who asks for a value writes a name that the sheet knows. */
export const esTitulo = (latex: string, graph: Pick<GrafoHoja, 'quienesDefinen'>): boolean =>
  TITULO.test(latex) && graph.quienesDefinen(latex).length === 0;

/** «derivada de sen x» asks for something; «Derivada de una función» has another word. */
const esOrden = (palabra: string): boolean => COMANDOS.has(palabra.toLowerCase());

/** The sentence that the words make, if they are one: «Tarea para el lunes», and neither «5 min» nor «sen x». */
export function fraseDe(latex: string, palabras: readonly string[] = []): string | null {
  const llenas = palabras.filter(Boolean);
  const dePalabras = llenas.slice(esOrden(llenas[0] ?? '') ? 1 : 0).some((p) => PALABRA.test(p));
  if ((llenas.length < 2 && !ENCABEZA.test(latex)) || llenas.join('') !== latex || /^\d/.test(latex) || !dePalabras)
    return null;
  // p := 30 PSI gives a value, whatever its unit is called
  if (latex.includes('\\coloneq')) return null;
  const letras = llenas.map(enLetras);
  return letras.every((p) => DE_FRASE.test(p)) ? letras.join(' ').replace(/ +/g, ' ').trim() : null;
}
