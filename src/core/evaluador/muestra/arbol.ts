import { BUILTIN_FUNCTIONS, FUNC_TEX } from '../../lenguaje/funciones';
import { cadenaNumerica } from '../../lenguaje/nombres';
import type { Nodo, NodoBin, NodoCall, NodoId } from '../../lenguaje/tipos';
import { isUnit } from '../../unidades/lee';
import { unitLatex } from '../../unidades/rotulo';
import { texEscapa } from './escrito';

const GRIEGAS: ReadonlyMap<string, string> = new Map([
  ...'alpha beta gamma delta epsilon zeta eta theta iota kappa lambda mu nu xi pi rho sigma tau upsilon chi psi omega'
    .split(' ')
    .map((n): [string, string] => [n, `\\${n}`]),
  ...'Gamma Delta Theta Lambda Xi Pi Sigma Upsilon Phi Psi Omega'
    .split(' ')
    .map((n): [string, string] => [n, `\\${n}`]),
  ['lamda', '\\lambda'],
  ['phi', '\\varphi'],
  ['eps', '\\varepsilon'],
  ['hbar', '\\hbar'],
]);

const NOMBRE = /^([A-Za-zÀ-ÖØ-öø-ɏ]+|[\u0370-\u03ff])(?:_([^\\{}$&#%~^]+))?$/;

/** A name of the sheet in LaTeX, to be shown: Greek letters by their sign, words upright, the subscript below. */
export function nombreTex(nombre: string): string {
  const conRaya = /^([A-Za-z]+)(?:_(\w+))?_bar$/.exec(nombre);
  if (conRaya) return `\\bar{${nombreTex(conRaya[1]!)}}${conRaya[2] ? `_{${conRaya[2]}}` : ''}`;
  const m = NOMBRE.exec(nombre);
  if (!m) return nombre;
  const [, base, sub] = m;
  if (/^(?:Delta|Sigma)[A-Za-z]/.test(base!)) {
    return `${base!.startsWith('D') ? '\\Delta' : '\\sum'} ${nombreTex(nombre.slice(5))}`;
  }
  const escrita = GRIEGAS.get(base!) ?? (base!.length > 1 ? `\\mathrm{${base}}` : base);
  if (sub === undefined) return escrita!;
  // a second subscript inside the first would not typeset
  const debajo = GRIEGAS.get(sub) ?? sub.replaceAll('_', ',').replace(/^frac(\d)(\d)$/, '$1/$2');
  return `${escrita}_{${debajo}}`;
}

const OP_TEX: Readonly<Record<string, string>> = {
  '*': '\\cdot ',
  '×': '\\times',
  mod: '\\bmod',
  '+-': '\\pm',
  '-+': '\\mp',
  '<=': '\\le',
  '>=': '\\ge',
  '!=': '\\ne',
  '∪': '\\cup',
  '∩': '\\cap',
  '∖': '\\setminus',
  '△': '\\triangle',
  '∈': '\\in',
  '∉': '\\notin',
  '∋': '\\ni',
  '⊂': '\\subset',
  '⊆': '\\subseteq',
  '⊃': '\\supset',
  '⊇': '\\supseteq',
  '⊄': '\\not\\subset',
  '⊈': '\\nsubseteq',
  '⊅': '\\not\\supset',
  '∧': '\\land',
  '∨': '\\lor',
  '⊻': '\\veebar',
  '⇒': '\\Rightarrow',
  '⇔': '\\Leftrightarrow',
};

const esNombreDeUnidad = (n: NodoId, trasNumero: boolean): boolean =>
  n.unitHint ?? (isUnit(n.name) && (trasNumero || (n.name.length > 1 && !n.name.includes('_'))));

const nombre = (n: NodoId, u: boolean): string =>
  esNombreDeUnidad(n, u) ? unitLatex(n.name).slice(2) : nombreTex(n.name);

const lista = (nodos: readonly Nodo[], entre = ', '): string => nodos.map((n) => toLatex(n)).join(entre);

const entre = (abre: string, tex: string, cierra = abre): string => `\\left${abre}${tex}\\right${cierra}`;

/** A value behind a factorial or under a T, in parentheses unless it is one sign. */
const junto = (n: Nodo): string =>
  ['num', 'id', 'group', 'matrix'].includes(n.type) ? toLatex(n) : entre('(', toLatex(n), ')');

type Escribe = (...args: Nodo[]) => string;
const acumulado =
  (signo: string): Escribe =>
  (f, i, a, b) =>
    `${signo}_{${toLatex(i)}=${toLatex(desnudo(a))}}^{${toLatex(desnudo(b))}} ${factor(toLatex(f), f)}`;

/** Calls that people write with a sign of their own, by how many arguments they must have. */
const CON_SIGNO: Readonly<Record<string, readonly [minimo: number, escribe: Escribe]>> = {
  sqrt: [1, (x) => `\\sqrt{${toLatex(desnudo(x))}}`],
  cbrt: [1, (x) => `\\sqrt[3]{${toLatex(desnudo(x))}}`],
  raizn: [2, (x, n) => `\\sqrt[${toLatex(desnudo(n))}]{${toLatex(desnudo(x))}}`],
  log: [2, (x, b) => `\\log_{${toLatex(desnudo(b))}}${entre('(', toLatex(x), ')')}`],
  abs: [1, (x) => entre('|', toLatex(x))],
  norm: [1, (x) => entre('\\|', toLatex(x))],
  floor: [1, (x) => entre('\\lfloor ', toLatex(x), '\\rfloor ')],
  ceil: [1, (x) => entre('\\lceil ', toLatex(x), '\\rceil ')],
  conj: [1, (x) => `\\overline{${toLatex(x)}}`],
  transpose: [1, (x) => `${junto(x)}^{T}`],
  factorial: [1, (x) => `${junto(x)}!`],
  factorial2: [1, (x) => `${junto(x)}!!`],
  comb: [2, (n, r) => `\\binom{${toLatex(n)}}{${toLatex(r)}}`],
  Sum: [4, acumulado('\\sum')],
  Product: [4, acumulado('\\prod')],
  Integral: [
    4,
    (f, x, a, b) => `\\int_{${toLatex(desnudo(a))}}^{${toLatex(desnudo(b))}} ${factor(toLatex(f), f)}\\,d${toLatex(x)}`,
  ],
};

function llamada(n: NodoCall): string {
  const propio = Object.hasOwn(CON_SIGNO, n.name) ? CON_SIGNO[n.name] : undefined;
  if (propio && n.args.length === propio[0]) return propio[1](...n.args);
  const escrita = n.rawName ?? n.name;
  const nombrada = BUILTIN_FUNCTIONS.has(n.name) ? `\\operatorname{${escrita}}` : nombreTex(escrita);
  return `${FUNC_TEX.get(n.name) ?? nombrada}\\left(${lista(n.args)}\\right)`;
}

/** Above, below and raised, parentheses around the whole piece say nothing. */
const desnudo = (n: Nodo): Nodo => (n.type === 'group' ? desnudo(n.arg) : n);

const esSuma = (n: Nodo): boolean => n.type === 'bin' && ['+', '-', '+-', '-+'].includes(n.op);
/** A tree that was not read from a text may have sums where a text needs parentheses. */
const factor = (tex: string, n: Nodo): string => (esSuma(n) ? `\\left(${tex}\\right)` : tex);

const CON_COLA = new Set(['transpose', 'Sum', 'Product', 'Integral']);
/** What is raised as a whole: of a·b^2 only the b would be. */
const base = (tex: string, n: Nodo): string =>
  ['bin', 'pow', 'neg'].includes(n.type) || (n.type === 'call' && CON_COLA.has(n.name)) ? `\\left(${tex}\\right)` : tex;

/** One step of a chain of operations; `u` is true while writing what follows a number. */
function operacion(n: NodoBin, izquierda: string, u: boolean): string {
  if (n.op === '/') return `\\frac{${izquierda}}{${toLatex(desnudo(n.right), u)}}`;
  if (n.op === '^' || n.op === '**') return `${base(izquierda, n.left)}^{${toLatex(desnudo(n.right))}}`;
  const signo = OP_TEX[n.op] ?? n.op;
  if (esSuma(n)) return `${izquierda} ${signo} ${toLatex(n.right, u)}`;
  const derecha = factor(toLatex(n.right, u), n.right);
  if (n.op === '*') return `${factor(izquierda, n.left)}${n.implicit ? '\\,' : signo}${derecha}`;
  return `${factor(izquierda, n.left)} ${signo} ${derecha}`;
}

/** Long sums lean left: their left side is written in a loop, and what it is told about numbers goes along. */
function cadena(raiz: NodoBin, u: boolean): string {
  const pasos: NodoBin[] = [];
  let n: Nodo = raiz;
  for (; n.type === 'bin'; n = n.left) pasos.push(n);
  let tex = toLatex(pasos.at(-1)!.op === '/' ? desnudo(n) : n, u);
  let numerica = cadenaNumerica(n);
  for (const paso of pasos.reverse()) {
    const esProducto = paso.op === '*' || paso.op === '/';
    tex = operacion(paso, tex, u || (esProducto && numerica));
    const unidad = paso.right.type === 'id' && paso.right.unitHint === true;
    numerica &&= paso.op === '/' || (paso.op === '*' && (paso.implicit === true || unidad));
  }
  return tex;
}

/** An expression in LaTeX, to be shown. `u`: a name that is a unit is written upright. */
export function toLatex(n: Nodo | null | undefined, u = false): string {
  if (!n) return '';
  switch (n.type) {
    case 'num':
      return (n.text ?? String(n.value)).replace(/e\+?(-?\d+)/i, '\\times 10^{$1}');
    case 'id':
      return nombre(n, u);
    case 'group':
      return `\\left(${toLatex(n.arg, u)}\\right)`;
    case 'neg':
      return `-${factor(toLatex(n.arg, u), n.arg)}`;
    case 'bin':
      return cadena(n, u);
    case 'pow':
      return `${base(toLatex(n.base, u), n.base)}^{${toLatex(desnudo(n.exp))}}`;
    case 'call':
      return llamada(n);
    case 'prime':
      return `${toLatex(n.arg)}${"'".repeat(n.orden)}${n.args?.length ? `\\left(${lista(n.args)}\\right)` : ''}`;
    case 'index':
      return `${toLatex(n.base)}_{${lista(n.index, ',')}}`;
    case 'nombrado':
      return `${nombreTex(n.name)}=${toLatex(n.value)}`;
    case 'matrix':
      return `\\begin{bmatrix}${n.rows.map((fila) => lista(fila, ' & ')).join(' \\\\ ')}\\end{bmatrix}`;
    case 'set':
      return n.elems.length ? `\\left\\{${lista(n.elems, ',\\ ')}\\right\\}` : '\\varnothing';
    case 'texto':
      return `\\text{“${texEscapa(n.texto)}”}`;
    case 'not':
      return `\\neg ${toLatex(n.arg, u)}`;
    default:
      return `${toLatex(n.left, u)} ${OP_TEX[n.op] ?? n.op} ${toLatex(n.right, u)}`;
  }
}
