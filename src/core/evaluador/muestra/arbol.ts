import { BUILTIN_FUNCTIONS, FUNC_TEX } from '../../lenguaje/funciones';
import { cadenaNumerica } from '../../lenguaje/nombres';
import type { Nodo, NodoBin, NodoCall, NodoId } from '../../lenguaje/tipos';
import { isUnit } from '../../unidades/lee';
import { unitLatex } from '../../unidades/rotulo';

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
  const m = NOMBRE.exec(nombre);
  if (!m) return nombre;
  const [, base, sub] = m;
  if (/^Delta[A-Za-z]/.test(base)) return `\\Delta ${nombreTex(nombre.slice(5))}`;
  const escrita = GRIEGAS.get(base) ?? (base.length > 1 ? `\\mathrm{${base}}` : base);
  // a second subscript inside the first would not typeset
  return sub === undefined ? escrita : `${escrita}_{${sub.replaceAll('_', ',')}}`;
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
  n.unitHint === true || (isUnit(n.name) && (trasNumero || (n.name.length > 1 && !n.name.includes('_'))));

const nombre = (n: NodoId, u: boolean): string =>
  esNombreDeUnidad(n, u) ? unitLatex(n.name).slice(2) : nombreTex(n.name);

const lista = (nodos: readonly Nodo[], entre = ', '): string => nodos.map((n) => toLatex(n)).join(entre);

function llamada(n: NodoCall): string {
  const [a] = n.args;
  if (n.name === 'sqrt') return `\\sqrt{${toLatex(a)}}`;
  if (n.name === 'abs') return `\\left|${toLatex(a)}\\right|`;
  if (n.name === 'factorial' || n.name === 'factorial2') return `${toLatex(a)}${n.name === 'factorial' ? '!' : '!!'}`;
  const escrita = n.rawName ?? n.name;
  const propia = BUILTIN_FUNCTIONS.has(n.name) ? `\\operatorname{${escrita}}` : nombreTex(escrita);
  return `${FUNC_TEX.get(n.name) ?? propia}\\left(${lista(n.args)}\\right)`;
}

/** Above, below and raised, parentheses around the whole piece say nothing. */
const desnudo = (n: Nodo): Nodo => (n.type === 'group' ? desnudo(n.arg) : n);

const esSuma = (n: Nodo): boolean => n.type === 'bin' && ['+', '-', '+-', '-+'].includes(n.op);
/** A tree that was not read from a text may have sums where a text needs parentheses. */
const factor = (tex: string, n: Nodo): string => (esSuma(n) ? `\\left(${tex}\\right)` : tex);

/** One step of a chain of operations; `u` is true while writing what follows a number. */
function operacion(n: NodoBin, izquierda: string, u: boolean): string {
  if (n.op === '/') return `\\frac{${izquierda}}{${toLatex(desnudo(n.right), u)}}`;
  if (n.op === '^' || n.op === '**') return `${factor(izquierda, n.left)}^{${toLatex(desnudo(n.right))}}`;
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
      return `${factor(toLatex(n.base, u), n.base)}^{${toLatex(desnudo(n.exp))}}`;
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
    case 'not':
      return `\\neg ${toLatex(n.arg, u)}`;
    default:
      return `${toLatex(n.left, u)} ${OP_TEX[n.op] ?? n.op} ${toLatex(n.right, u)}`;
  }
}
