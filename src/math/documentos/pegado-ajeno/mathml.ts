import { texEscapa } from '../../../core/evaluador/muestra/escrito';
import { comoCampo } from '../../formulas/lectura-llana';
import { conDecimal, FUNCIONES, signoLatex } from '../../formulas/signos-latex';
import { decodifica, recorreMarcas } from '../marcas';
import { ACENTO, DELIM, ENTORNOS, GRANDES } from '../omml/tablas';

interface Nodo {
  n: string;
  /** The start tag, for the few attributes that count. */
  marca: string;
  h: Nodo[];
  t: string;
}

/** Deeper ones are no formula that a person wrote, and would exhaust the stack. */
const MAX_HONDO = 200;

function arbol(fuente: string): Nodo {
  const raiz: Nodo = { n: 'mrow', marca: '', h: [], t: '' };
  const abiertos = [raiz];
  const corto = (nombre: string): string => nombre.replace(/^.*:/, '').toLowerCase();
  recorreMarcas(fuente, {
    abre(nombre, desde, hasta, vacia) {
      const nuevo = { n: corto(nombre), marca: fuente.slice(desde, hasta), h: [], t: '' };
      abiertos.at(-1)!.h.push(nuevo);
      if (!vacia) abiertos.push(nuevo);
      if (abiertos.length > MAX_HONDO) throw new RangeError('fórmula anidada demasiado hondo');
    },
    cierra(nombre) {
      const i = abiertos.findLastIndex((a) => a.n === corto(nombre));
      if (i > 0) abiertos.length = i;
    },
    texto(desde, hasta) {
      abiertos.at(-1)!.t += decodifica(fuente.slice(desde, hasta));
    },
  });
  return raiz;
}

const signos = (t: string): string => [...t].map((c) => signoLatex(c) ?? c).join('');

/** A letter, or a name such as «sen». */
function nombre(t: string): string {
  if (!/^\p{L}{2,}$/u.test(t)) return signos(t);
  return FUNCIONES.has(t) ? `\\${t} ` : `\\operatorname{${t}}`;
}

/** Chemical symbols and units stand upright. */
const redonda = ({ marca, t }: Nodo): string => {
  const letra = t.trim();
  return /mathvariant=["']?normal/.test(marca) && /^[A-Za-zµ]+$/.test(letra) ? `\\mathrm{${letra}}` : nombre(letra);
};

const SUELTA = /^(?:[a-z\d]|\\[a-z]+|\\mathrm\{[^{}]*\})?$/i;
const base = (latex: string): string => (SUELTA.test(latex.trim()) ? latex.trim() : `{${latex}}`);

/** Pages keep room with things that nobody sees: a letter without width carries the 2 of H₂O. */
const esHueco = ({ marca, h }: Nodo): boolean => /width=["']?0/.test(marca) && h.every((d) => d.n === 'mphantom');

/** The pieces of a row: upright letters together, and a script without a letter before it on nothing. */
const junta = (piezas: readonly string[]): string =>
  piezas
    .join('')
    .replace(/^(?=[_^])/, '{}')
    .replace(/(?:\\mathrm\{[^{}]*\}){2,}/g, (todas) => `\\mathrm{${todas.replace(/\\mathrm\{|\}/g, '')}}`);

/** What stands between two fences grows with them. */
function fila(hijos: readonly Nodo[]): string {
  const [abre, cierra] = [hijos[0], hijos.at(-1)];
  const entre = hijos.length > 2 && abre?.n === 'mo' && cierra?.n === 'mo';
  const [izq, der] = entre ? [abre.t.trim(), cierra.t.trim()] : ['', ''];
  const dentro = entre ? junta(hijos.slice(1, -1).map(escribe)) : '';
  if (!(izq || der) || !DELIM.has(izq) || !DELIM.has(der) || !/\\(?:d?frac|begin)\b/.test(dentro)) {
    return junta(hijos.map(escribe));
  }
  const tabla = /^\\begin\{matrix\}((?:(?!\\begin).)*)\\end\{matrix\}$/s.exec(dentro)?.[1];
  const entorno = ENTORNOS.get(izq + der);
  if (tabla !== undefined && entorno) return `\\begin{${entorno}}${tabla}\\end{${entorno}}`;
  return `\\left${DELIM.get(izq)}${dentro}\\right${DELIM.get(der)}`;
}

const marcas = (...pares: (readonly [marca: string, latex: string | undefined])[]): string =>
  pares
    .map(([marca, latex = '']) => (marca === '^' && /^'+$/.test(latex) ? latex : latex.trim() && `${marca}{${latex}}`))
    .join('');

const CON_LIMITES = /^\\(?:lim|liminf|limsup|max|min|sup|inf)$/;
const conLimites = (a: Nodo | undefined, latex: string): boolean =>
  GRANDES.has(a?.t.trim() ?? '') || CON_LIMITES.test(latex);

const RAYA = /^[_¯―‾]$/;

/** Limits of a sum, an accent, or what stands above and below something else. */
function encima([a, b, c]: readonly Nodo[], bajo: boolean): string {
  const [e, uno] = [a ? escribe(a).trim() : '', b ? escribe(b) : ''];
  if (!uno.trim() && !(c && escribe(c).trim())) return e;
  if (conLimites(a, e)) return e + (bajo ? marcas(['_', uno], ['^', c && escribe(c)]) : marcas(['^', uno]));
  if (c) return `\\underset{${uno}}{\\overset{${escribe(c)}}{${e}}}`;
  const signo = b?.t.trim() ?? '';
  if (signo === '⏟' || signo === '⏞') return `${bajo ? '\\underbrace' : '\\overbrace'}{${e}}`;
  if (bajo) return RAYA.test(signo) ? `\\underline{${e}}` : `\\underset{${uno}}{${e}}`;
  if (RAYA.test(signo)) return e.length > 1 ? `\\overline{${e}}` : `\\bar{${e}}`;
  const acento = ACENTO.get(signo);
  if (!acento) return `\\overset{${uno}}{${e}}`;
  return `${acento === '\\vec' && /^\w{2,}$/.test(e) ? '\\overrightarrow' : acento}{${e}}`;
}

const tabla = ({ h }: Nodo): string =>
  `\\begin{matrix}${h.map((f) => f.h.map((celda) => fila(celda.h)).join('&')).join('\\\\')}\\end{matrix}`;

const de = (n: Nodo | undefined): string => (n ? escribe(n) : '');

const REGLAS: ReadonlyMap<string, (n: Nodo) => string> = new Map<string, (n: Nodo) => string>([
  ...['mrow', 'math', 'mstyle', 'mtd'].map((n): [string, (n: Nodo) => string] => [n, ({ h }) => fila(h)]),
  ['mpadded', (n) => (esHueco(n) ? '' : fila(n.h))],
  ['semantics', ({ h }) => de(h[0])],
  ['mi', redonda],
  ['mn', ({ t }) => conDecimal(signos(t.trim()), '{,}')],
  ['mo', ({ t }) => nombre(t.trim())],
  ['mtext', ({ t }) => (t.trim() ? `\\text{${texEscapa(t)}}` : '\\ ')],
  ['mspace', () => '\\ '],
  ['mphantom', () => ''],
  ['msup', ({ h: [a, b] }) => base(de(a)) + marcas(['^', de(b)])],
  ['msub', ({ h: [a, b] }) => base(de(a)) + marcas(['_', de(b)])],
  ['msubsup', ({ h: [a, b, c] }) => base(de(a)) + marcas(['_', de(b)], ['^', de(c)])],
  [
    'mfrac',
    ({ marca, h: [a, b] }) =>
      `${/linethickness=["']?0/.test(marca) ? '\\genfrac{}{}{0pt}{}' : '\\frac'}{${de(a)}}{${de(b)}}`,
  ],
  ['msqrt', ({ h }) => `\\sqrt{${fila(h)}}`],
  ['mroot', ({ h: [a, b] }) => `\\sqrt[${de(b)}]{${de(a)}}`],
  ['munder', ({ h }) => encima(h, true)],
  ['mover', ({ h }) => encima(h, false)],
  ['munderover', ({ h }) => encima(h, true)],
  ['mtable', tabla],
]);

function escribe(n: Nodo): string {
  const regla = REGLAS.get(n.n);
  if (!regla) throw new RangeError(`un elemento «${n.n}»`);
  return regla(n);
}

/** A formula of a page that tells only how it looks; empty when some of it is not known. Its text alone would lose powers and fractions. */
export function latexDeAspecto(mathml: string): string {
  try {
    return comoCampo(escribe(arbol(mathml)).trim());
  } catch {
    return '';
  }
}
