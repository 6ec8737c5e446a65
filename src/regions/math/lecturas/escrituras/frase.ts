import { volado } from '../../../../core/comun/texto';
import type { GrafoHoja } from '../../../../core/documento/tipos';
import { COMANDOS } from '../../../../core/lenguaje/funciones';

/** A sentence typed into a formula: its letters close up there, so its words are kept beside it. */

/** How much of `texto` a word takes, or −1: the field sets words apart that were typed before. */
function toma(texto: string, palabra: string): number {
  let hasta = 0;
  for (const signo of palabra.replace(/\\[,;]/g, '')) {
    while (/^\\[,;]/.test(texto.slice(hasta, hasta + 2))) hasta += 2;
    if (!texto.startsWith(signo, hasta)) return -1;
    hasta += signo.length;
  }
  return hasta;
}

/** The words of a formula that has changed since `antes`; what was edited is one word. */
export function enPalabras(latex: string, antes: readonly string[]): string[] {
  const inicio: string[] = [];
  let resto = latex;
  for (const p of antes.slice(0, -1)) {
    const hasta = toma(resto, p);
    if (hasta < 0) break;
    inicio.push(resto.slice(0, hasta));
    resto = resto.slice(hasta);
  }
  const fin: string[] = [];
  for (const p of antes.slice(inicio.length + 1).reverse()) {
    if (!p || !resto.endsWith(p)) break;
    fin.unshift(p);
    resto = resto.slice(0, -p.length);
  }
  return [...inicio, resto, ...fin];
}

/** «90 km/h», «9,8 m/s²» and «12/05/2026» in a line */
const enLinea = (_: string, arriba: string, abajo: string): string => `${arriba}/${abajo}`.replace(/[{}]/g, '');
const FRACCION = /\\frac(\{[^{}]*\}|\d)(\{[^{}]*\}|\d)/g;

/** The field makes signs of some letters: «muy» begins with a μ. Those that calculate stand in no sentence. */
const enLetras = (palabra: string): string =>
  palabra
    .replace(/\\operatorname\{([a-z]+)\}/g, '$1')
    .replace(/\{,\}/g, ',')
    .replace(/\^([23])(?!\d)/g, (_, n: string) => volado(n))
    .replace(FRACCION, enLinea)
    .replace(FRACCION, enLinea)
    .replace(/\\[,;]/g, ' ')
    .replace(/\.\\degree ?/g, '.º')
    .replace(/\\degree ?/g, '°')
    .replace(/\\%/g, '%')
    .replace(/\\(?!(?:coloneq|cdot|times|div|to|pm|sqrt|frac)(?![a-zA-Z]))(?:var)?([a-zA-Z]+) ?/g, '$1');

const DE_FRASE = /^[\p{L}\d.,:;¿?¡!()"'%°º/²³ -]*$/u;
const PALABRA = /^[¿¡("]*\p{L}{3,}[.,:;?!)"]*$/u;

/** «Datos:», «Solución:» */
const ENCABEZA = /^\p{Lu}\p{Ll}{3,}:$/u;

const TITULO = /^\p{Lu}\p{Ll}{3,}$/u;

/** «3.», «a)», «1.-», «2.ª» and «3.1.» number what follows; «1.2» does before a title, and else it is 1,2. */
const ROTULO = /^(?:\p{L}\)|\d+(?:\.\d+)*(?:\)|\.[-−ª]?|\.?\\degree))$/u;
const APARTADO = /^\d+(?:\.\d+)*$/;

/** «Submarinista»: who asks for a value writes a name that the sheet knows. */
export const esTitulo = (latex: string, graph: Pick<GrafoHoja, 'quienesDefinen'>): boolean =>
  TITULO.test(latex) && graph.quienesDefinen(latex).length === 0;

/** «derivada de sen x» asks for something; «Derivada de una función» has another word. */
const esOrden = (palabra: string): boolean => COMANDOS.has(palabra.toLowerCase());

/** What the words say without the number of an exercise before them; null for «5 min» and «1.5 mol». */
function sinRotulo(palabras: readonly string[]): readonly string[] | null {
  const [primera = '', segunda = ''] = palabras;
  if (ROTULO.test(primera) || (APARTADO.test(primera) && TITULO.test(segunda))) return palabras.slice(1);
  return /^\d/.test(primera) ? null : palabras;
}

/** The sentence that the words make, if they are one: «Tarea para el lunes», and neither «5 min» nor «sen x». */
export function fraseDe(latex: string, palabras: readonly string[] = []): string | null {
  const llenas = palabras.filter(Boolean);
  // p := 30 PSI gives a value, whatever its unit is called
  if (llenas.join('') !== latex || latex.includes('\\coloneq')) return null;
  const dichas = sinRotulo(llenas.map((p) => p.replace(/^(?:\\[,;]| )+/, '')));
  if (!dichas) return null;
  const [primera = ''] = dichas;
  const orden = esOrden(primera);
  const sola =
    dichas.length < 2 && !ENCABEZA.test(primera) && (dichas.length === llenas.length || !TITULO.test(primera));
  if (sola || !dichas.slice(orden ? 1 : 0).some((p) => PALABRA.test(p))) return null;
  const letras = llenas.map(enLetras);
  if (!letras.every((p) => DE_FRASE.test(p))) return null;
  const frase = letras.join(' ').replace(/ +/g, ' ').trim();
  // «mitad de 3/4» may be meant to calculate; «Un tren va a 90 km/h» tells something, and so does a date
  const calcula = /[/²³]/.test(frase.replace(/\d+\/\d+\/\d{4}/g, ''));
  return calcula && (orden || dichas.filter((p) => /^\p{L}+[.,:;]?$/u.test(p)).length < 3) ? null : frase;
}
