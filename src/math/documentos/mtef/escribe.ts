/*
 * Turns the tree of an equation into raw LaTeX. Control goes down recursively: a line joins its
 * nodes, a node that is a template is handed to `plantilla`, and that calls back into `casilla`
 * for what fills its places. All of them share one `Escrito`, to which they add the characters
 * written and the problems met, so writing a node twice would note it twice. The result still
 * holds BLANCO marks and empty scripts, which the caller tidies.
 */
import { texEscapa } from '../../../core/evaluador/muestra/escrito';
import { FUNCIONES, signoLatex } from '../../formulas/signos-latex';
import { type Caracter, type Casilla, esCasilla, type NodoMtef } from './arbol';
import { anota, type Escrito } from './escrito';
import { plantilla } from './plantillas';
import { ADORNOS, CON_NOMBRE } from './tablas';

/** Stands for a blank inside \text{…} while the others are tidied. */
export const BLANCO = '\ue020';

const hexa = (codigo: number): string => `U+${codigo.toString(16).toUpperCase()}`;
/**
 * This range lies inside that of `esPrivado`, so it has to be tested first; otherwise a blank
 * would be reported as an unknown sign.
 */
const esEspacio = (codigo: number): boolean => codigo >= 0xef00 && codigo <= 0xef0f;
const esPrivado = (codigo: number): boolean => codigo >= 0xe000 && codigo <= 0xf8ff;

/** The character of a code; empty for a blank, «?» for one that only its maker knows. */
function letraDe({ codigo }: Caracter, e: Escrito): string {
  if (esEspacio(codigo)) return '';
  if (!esPrivado(codigo)) return String.fromCodePoint(codigo);
  e.problemas.push(`un signo de uso privado de MathType (${hexa(codigo)})`);
  return '?';
}

/**
 * Two codes give nothing, two a wide blank, and the remaining ones a thin blank.
 */
function deEspacio(codigo: number): string {
  if (codigo === 0xef00 || codigo === 0xef01) return '';
  return codigo === 0xef04 || codigo === 0xef05 ? '\\;' : '\\,';
}

function letraTex(n: Caracter, e: Escrito): string {
  if (n.cara === 'espacio') return deEspacio(n.codigo);
  if (n.cara === 'marca' || n.cara === 'expandir') return '';
  const c = letraDe(n, e);
  if (!c) return '';
  if (c === ' ') return '\\,';
  // Notes the plain character, not its LaTeX. Blanks have returned before this point and leave no
  // glyph.
  anota(e, c, n);
  if (n.menor) e.problemas.push(`una letra hecha pequeña a mano («${c}»)`);
  const conocido = signoLatex(c);
  // A sign without LaTeX that is neither printable ASCII nor a letter is reported, but still
  // written as it is.
  if (conocido === undefined && !/[!-~]|\p{L}/u.test(c)) e.problemas.push(`el signo «${c}» (${hexa(n.codigo)})`);
  const latex = conocido ?? c;
  // The first adornment ends up innermost, around the bold letter if it is a vector. An unknown
  // code leaves the text unwrapped and adds a problem.
  return n.adornos.reduce(
    (dentro, codigo) => {
      const adorno = ADORNOS.get(codigo);
      if (!adorno) e.problemas.push(`un adorno de letra desconocido (${codigo})`);
      return adorno ? `${adorno[0]}${dentro}${adorno[1]}` : dentro;
    },
    n.cara === 'vector' ? `\\mathbf{${latex.trim()}}` : latex,
  );
}

/**
 * Known commands win over names that need \operatorname: «ln» gives «\ln », «sen» gives
 * «\operatorname{sen}». A single letter or a mixture with signs is translated character by
 * character.
 */
function nombreFuncion(nombre: string): string {
  const n = nombre.trim();
  if (FUNCIONES.has(n)) return `\\${n} `;
  if (CON_NOMBRE.has(n)) return `\\operatorname{${n}}`;
  return /^[a-z]{2,}$/i.test(n) ? `\\mathrm{${n}}` : [...nombre].map((c) => signoLatex(c) ?? c).join('');
}

/** Characters of one style that stand together as a word. */
const enPalabra = (n: NodoMtef | undefined, cara: string): n is Caracter =>
  n?.t === 'car' && n.cara === cara && n.adornos.length === 0 && n.codigo < 0xe000 && !n.menor;

/**
 * Needs at least one letter, and all of one style, since the first decides for the whole word.
 */
function palabra(letras: Caracter[], e: Escrito): string {
  const nombre = letras.map((n) => String.fromCodePoint(n.codigo)).join('');
  for (const n of letras) anota(e, String.fromCodePoint(n.codigo), n);
  return letras[0]!.cara === 'texto' ? `\\text{${texEscapa(nombre).replace(/\s/g, BLANCO)}}` : nombreFuncion(nombre);
}

/** Two pieces one after another: a command does not run into a letter. */
const pega = (antes: string, pieza: string): string =>
  /\\[a-z]+$/i.test(antes) && /^[a-z]/i.test(pieza) ? `${antes} ${pieza}` : antes + pieza;

/**
 * Joins a run of function or text characters before writing, so that s, e, n become one name and
 * not three letters. An accented or shrunken letter ends the run and goes through `nodo`.
 */
function renglon(items: readonly NodoMtef[], e: Escrito): string {
  let texto = '';
  for (let i = 0; i < items.length; i++) {
    const n = items[i]!;
    const cara = n.t === 'car' && (n.cara === 'funcion' || n.cara === 'texto') ? n.cara : '';
    if (cara && enPalabra(n, cara)) {
      const letras = [n];
      // Moves `i` on, so the outer loop resumes behind the word; past the end `enPalabra` gets
      // undefined and says no.
      while (enPalabra(items[i + 1], cara)) letras.push(items[++i] as Caracter);
      texto = pega(texto, palabra(letras, e));
    } else texto = pega(texto, nodo(n, e, texto));
  }
  return texto;
}

const filas = (lineas: readonly string[]): string =>
  // «\\[» would begin the height of a row
  lineas.map((linea, i) => (i > 0 && /^\s*[[*]/.test(linea) ? `{}${linea}` : linea)).join(' \\\\ ');

/** What fills a place, without braces around it. */
function casilla(n: Casilla | undefined, e: Escrito): string {
  // A missing place and a null line both write nothing, so templates may ask for places that are
  // not there.
  if (!n) return '';
  if (n.t === 'renglon') return n.nulo ? '' : renglon(n.items, e);
  const alinea = n.halign === 1 ? 'l' : n.halign === 3 ? 'r' : 'c';
  return `\\begin{array}{${alinea}}${filas(n.lineas.map((linea) => casilla(linea, e)))}\\end{array}`;
}

/**
 * `antes` matters only to templates, some of which need to know whether anything stands before
 * them. Unlike in `casilla`, a line found here gets braces, so that it stays one group within its
 * surroundings.
 */
function nodo(n: NodoMtef, e: Escrito, antes: string): string {
  switch (n.t) {
    case 'tam':
      return '';
    case 'car':
      return letraTex(n, e);
    case 'tmpl':
      return plantilla(n, e, antes, casilla);
    case 'pila':
      return casilla(n, e);
    case 'renglon':
      return n.nulo ? '' : `{${renglon(n.items, e)}}`;
    case 'matriz': {
      // Cells lie row by row: with 2 columns, row 1 takes cells 2 and 3. Too few cells give short
      // or empty rows, not an error.
      const lineas = Array.from({ length: n.filas }, (_, f) =>
        n.celdas
          .slice(f * n.cols, (f + 1) * n.cols)
          .map((celda) => casilla(celda, e))
          .join(' & '),
      );
      return `\\begin{matrix}${filas(lineas)}\\end{matrix}`;
    }
  }
}

/** A whole equation, which may have several lines. */
export const escribe = (nodos: readonly NodoMtef[], e: Escrito): string =>
  filas(nodos.filter(esCasilla).map((linea) => casilla(linea, e)));
