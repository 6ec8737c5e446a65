import { volado } from '../../../../core/comun/texto';
import type { GrafoHoja } from '../../../../core/documento/tipos';
import { COMANDOS, FUNC_TEX, TAPABLES } from '../../../../core/lenguaje/funciones';
import { conSubindices, esReaccion } from './reaccion';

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

const ABRE_FRACCION = /^(?:\\[,;])*\\frac\{/;
/** «Glucosa en g» becomes the upper part with the stroke of «g/L»; that of «9,8 m/s» is one word. */
const CABE_ARRIBA = /^(?:\\[,;])*(?:\d+\.$|\p{L}{3})/u;

function tomaArriba(resto: string, palabra: string): number {
  const abre = CABE_ARRIBA.test(palabra) ? (ABRE_FRACCION.exec(resto)?.[0].length ?? 0) : 0;
  const hasta = abre ? toma(resto.slice(abre), palabra.replace(/^(?:\\[,;])+/, '')) : -1;
  return hasta < 0 ? -1 : abre + hasta;
}

/** The field makes \tan of the first word of «tangente 2 a la curva», which stays the word in a sentence. */
const comoFuncion = (palabra: string): string =>
  palabra.replace(/\p{L}+$/u, (nombre) => FUNC_TEX.get(TAPABLES.get(nombre) ?? '') ?? nombre);

/** The words of a formula that has changed since `antes`; what was edited is one word. */
export function enPalabras(latex: string, antes: readonly string[]): string[] {
  const inicio: string[] = [];
  let resto = latex;
  for (const p of antes.slice(0, -1)) {
    const funcion = comoFuncion(p);
    if (funcion !== p && resto.startsWith(funcion)) {
      inicio.push(p);
      resto = resto.slice(funcion.length);
      continue;
    }
    const entera = toma(resto, p);
    const hasta = entera < 0 ? tomaArriba(resto, p) : entera;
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
const enLinea = (_: string, ...lados: string[]): string =>
  lados
    .slice(0, 2)
    .map((lado) => lado.replace(/^\{|\}$/g, ''))
    .map((lado, i) => ((i ? /[-+·×]/ : /[-+]/).test(lado) ? `(${lado})` : lado))
    .join('/');
const FRACCION = /\\frac(\{[^{}]*\}|\d)(\{[^{}]*\}|\d)/g;

const SIGNOS: readonly [RegExp, string][] = [
  [/<\\to(?![a-zA-Z]) ?/g, '⇌'],
  [/\\(?:left|right)(?=[()[\]])/g, ''],
  [/\\cdot(?![a-zA-Z]) ?/g, '·'],
  [/\\(?:to|rightarrow)(?![a-zA-Z]) ?/g, '→'],
  [/\\leq?(?![a-zA-Z]) ?/g, '≤'],
  [/\\geq?(?![a-zA-Z]) ?/g, '≥'],
  [/\\pm(?![a-zA-Z]) ?/g, '±'],
  [/\\times(?![a-zA-Z]) ?/g, '×'],
];

/** The field makes signs of some letters: «muy» begins with a μ. Those that calculate stand in no sentence. */
const enLetras = (palabra: string): string =>
  SIGNOS.reduce((p, [que, signo]) => p.replace(que, signo), palabra)
    .replace(/\\operatorname\{([a-z]+)\}/g, '$1')
    .replace(/\{,\}/g, ',')
    .replace(/\^(?:(\d)(?!\d)|\{(-?\d+|\d?[+-])\})/g, (_, n?: string, varias?: string) => volado(n ?? varias!))
    .replace(FRACCION, enLinea)
    .replace(FRACCION, enLinea)
    .replace(/\\[,;]/g, ' ')
    .replace(/\.\\degree ?/g, '.º')
    .replace(/\\degree ?/g, '°')
    .replace(/\\%/g, '%')
    .replace(/\\(?!(?:coloneq|div|sqrt|frac|neq?|approx|int|sum|infty)(?![a-zA-Z]))(?:var)?([a-zA-Z]+) ?/g, '$1');

const DE_FRASE = /^[\p{L}\d.,:;¿?¡!()"'%°º/²³ -]*$/u;
const CON_FORMULA = /^[\p{L}\d.,:;¿?¡!()"'%°º/²³¹⁰⁴-⁹⁺⁻=+·→⇌<>≤≥±×_ -]*$/u;
const PALABRA = /^[¿¡("]*\p{L}{3,}(?:\/\p{L}{3,})?[.,:;?!)"]*$/u;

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

const sinHueco = (palabra: string): string => palabra.replace(/^(?:\\[,;]| )+/, '');

/** What the words say without the number of an exercise before them; null for «5 min» and «1.5 mol». */
function sinRotulo(palabras: readonly string[]): readonly string[] | null {
  const [primera = '', segunda = ''] = palabras;
  if (ROTULO.test(primera) || (APARTADO.test(primera) && TITULO.test(segunda))) return palabras.slice(1);
  return /^\d/.test(primera) ? null : palabras;
}

const OPERA = /[=+<>]|\\(?:cdot|times|to|rightarrow|[lg]eq?|pm)(?![a-zA-Z])/;

/** Where a stroke parts two words. */
const PARTE = /^((?:\\[,;])*)(?:\\frac\{)?(\p{L}{3,})?\}\{(\p{L}{3,})\}([.,:;]?)$/u;
const DE_TITULO = /^\p{Lu}\p{Ll}{3}/u;

/** «Equilibrio ácido/base», «2) Bernoulli / continuidad»: a title with a stroke. «espacio recorrido/tiempo» calculates. */
function conBarra(palabras: readonly string[]): readonly string[] | null {
  const parte = palabras.findIndex((p) => PARTE.test(p));
  if (parte < 0) return null;
  const enLugar = (_: string, hueco: string, arriba: string | undefined, abajo: string, tras: string): string =>
    `${hueco}${arriba ? `${arriba}/` : '/ '}${abajo}${tras}`;
  const linea = [...palabras];
  linea[parte] = linea[parte]!.replace(PARTE, enLugar);
  const abre = linea.findIndex((p) => ABRE_FRACCION.test(p));
  if (abre >= 0) linea[abre] = linea[abre]!.replace('\\frac{', '');
  const [primera = ''] = sinRotulo(linea.map(sinHueco)) ?? [];
  return DE_TITULO.test(primera) && !esOrden(primera) && !/[{}]/.test(linea.join('')) && !OPERA.test(linea.join(''))
    ? linea
    : null;
}

/** Words that a stroke took along stand on the line again where it parts two units: «Glucosa en g/L». Else null. */
function enSuLinea(palabras: readonly string[]): readonly string[] | null {
  const titulo = conBarra(palabras);
  if (titulo) return titulo;
  const abre = palabras.findIndex((p) => ABRE_FRACCION.test(p) && !p.includes('}{'));
  if (abre < 0) return palabras;
  const parte = palabras.findIndex((p, i) => i > abre && p.includes('}{'));
  const unidades = /^(?:\\[,;])*(\p{L}{1,3})\}\{(\p{L}{1,3})\}$/u.exec(palabras[parte] ?? '');
  if (!unidades || palabras[parte - 1] !== 'en') return null;
  const linea = [...palabras];
  linea[abre] = linea[abre]!.replace('\\frac{', '');
  linea[parte] = `${unidades[1]}/${unidades[2]}`;
  return linea;
}

const ARTICULO = /^(?:una?|el|l[ao]s?)$/i;
/** «velocidad de la luz» is a name; «Halla la fuerza» is none. */
const ANTE_ARTICULO = /^(?:de|en|a|por|para|desde|hasta|sobre|entre|y|o)$/i;
const ENLAZA = /^(?:si|que|se|con|cuando|donde)$/i;
/** Before a letter alone they tell when, or of which line: «Posición en t = 2 s», «Paralela a y = 4x». A name ends otherwise. */
const ANTE_LETRA = /^(?:en|a|si|con|cuando|para|hasta|desde)$/i;

/** «Combustión del metano CH4 + 2 O2 → CO2 + 2 H2O» */
function anunciaReaccion(dichas: readonly string[]): boolean {
  const desde = dichas.findIndex((_, i) => {
    const resto = dichas.slice(i).join('');
    return esReaccion(resto) || conSubindices(resto) !== null;
  });
  const antes = dichas.slice(0, Math.max(desde, 0));
  return antes.some((p) => PALABRA.test(p)) && DE_FRASE.test(antes.join(' '));
}

/**
 * Whether words tell something around a formula: «Un carro de m = 1200 kg frena», and no «velocidad media v = 20 m/s».
 * `ilegible`: «En la Luna: g = 1,6» has no other reading, and «Recta r: x + y = 5» has one.
 */
function cuentaDeFormula(dichas: readonly string[], ilegible: boolean): boolean {
  if (anunciaReaccion(dichas)) return true;
  const antes = dichas
    .join(' ')
    .split(OPERA, 1)[0]!
    .replace(/\\[,;]/g, ' ')
    .trim()
    .split(/ +/);
  const titulo = antes.findIndex((p) => /^\p{L}.*:$/u.test(p));
  if (titulo >= 0) {
    const encabeza = titulo > 0 ? antes.slice(0, titulo + 1).some((p) => PALABRA.test(p)) : ENCABEZA.test(antes[0]!);
    return ilegible && encabeza && /^\p{Lu}/u.test(antes[0]!) && (titulo > 0 || !dichas.join('').includes('='));
  }
  const letra = antes.pop()!.replace(/\\[a-zA-Z]+/g, '');
  // «Velocidad en x = 20 m/s» is a component
  const componente =
    /^[xyz]$/.test(letra) && antes.at(-1) === 'en' && /=.*[a-z]/i.test(dichas.join('').replace(/\\pi/g, ''));
  const titular = antes.some((p) => TITULO.test(p)) && ANTE_LETRA.test(antes.at(-1) ?? '') && /^\p{Ll}?$/u.test(letra);
  if (titular && !componente) return true;
  const deNombre = (p: string, i: number): boolean =>
    !ENLAZA.test(p) && (!ARTICULO.test(p) || (i > 0 && ANTE_ARTICULO.test(antes[i - 1]!)));
  return antes.length > 2 && !/\p{L}{3}/u.test(letra) && !antes.every(deNombre);
}

/** The sentence that the words make, if they are one: «Tarea para el lunes», and neither «5 min» nor «sen x». */
export function fraseDe(latex: string, palabras: readonly string[] = [], ilegible = false): string | null {
  const tecleadas = palabras.filter(Boolean);
  let hasta = 0;
  const escritas = tecleadas.map((p) => {
    const escrita = latex.startsWith(p, hasta) ? p : comoFuncion(p);
    hasta += escrita.length;
    return escrita;
  });
  // p := 30 PSI gives a value, whatever its unit is called
  if (escritas.join('') !== latex || latex.includes('\\coloneq')) return null;
  const llenas = enSuLinea(escritas);
  if (!llenas) return null;
  const dichas = sinRotulo(llenas.map(sinHueco));
  if (!dichas) return null;
  const [primera = ''] = dichas;
  const orden = esOrden(primera);
  const sola =
    dichas.length < 2 && !ENCABEZA.test(primera) && (dichas.length === llenas.length || !DE_TITULO.test(primera));
  if (sola || !dichas.slice(orden ? 1 : 0).some((p) => PALABRA.test(p))) return null;
  const letras = llenas.map((p, i) => enLetras(p === escritas[i] ? tecleadas[i]! : p));
  const frase = letras.join(' ').replace(/ +/g, ' ').trim();
  if (!DE_FRASE.test(frase))
    return !orden && CON_FORMULA.test(frase) && cuentaDeFormula(dichas, ilegible) ? frase : null;
  // «mitad de 3/4» may be meant to calculate; «Un tren va a 90 km/h» tells something, and so does a date
  const calcula = llenas === escritas && /[/²³]/.test(frase.replace(/\d+\/\d+\/\d{4}/g, ''));
  return calcula && (orden || dichas.filter((p) => /^\p{L}+[.,:;]?$/u.test(p)).length < 3) ? null : frase;
}
