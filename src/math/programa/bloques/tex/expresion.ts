import { AST } from '../../../../core/lenguaje';
import { BUILTIN_FUNCTIONS, FUNC_TEX } from '../../../../core/lenguaje/funciones';
import { GRIEGA_A_LATEX, NOMBRE_GRIEGO } from '../../../../core/lenguaje/griegas';
import type { Nodo, NodoBin, NodoCall, TipoNodo } from '../../../../core/lenguaje/tipos';
import { isUnit } from '../../../../core/unidades/registro';
import { unitLatex } from '../../../../core/unidades/rotulo';

/** Names that the field reads back from a Greek letter's command: never units. */
const GRIEGOS = new Set([...GRIEGA_A_LATEX.values(), ...NOMBRE_GRIEGO.values()]);

const letraGriega = (base: string): string | null =>
  GRIEGA_A_LATEX.has(base)
    ? `\\${GRIEGA_A_LATEX.get(base)} `
    : GRIEGOS.has(base) && base !== 'eps'
      ? `\\${base} `
      : null;

const trozoDeNombre = (trozo: string): string => (letraGriega(trozo) ?? trozo).trim();

/** A name as the field shows it and gives it back: x_1 with its subscript, omega as its letter. */
export function nombreTex(nombre: string): string {
  const primas = /′*$/.exec(nombre)![0];
  const [base, ...debajo] = nombre.slice(0, nombre.length - primas.length).split('_');
  const conPrimas = '\\prime '.repeat(primas.length);
  if (!base || !debajo.length)
    return (letraGriega(nombre) ?? nombre.slice(0, nombre.length - primas.length)) + conPrimas;
  return `${trozoDeNombre(base)}_{${debajo.map(trozoDeNombre).join('_')}}${conPrimas}`;
}

const entre = (abre: string, dentro: string, cierra: string): string => `\\left${abre}${dentro}\\right${cierra}`;
const parentesis = (dentro: string): string => entre('(', dentro, ')');

const SIGNOS: Readonly<Record<string, string>> = {
  '<=': '\\le ',
  '>=': '\\ge ',
  '!=': '\\ne ',
  '×': '\\times ',
  '+-': '\\pm ',
  '-+': '\\mp ',
  '∪': '\\cup ',
  '∩': '\\cap ',
  '∖': '\\setminus ',
  '△': '\\triangle ',
  '∈': '\\in ',
  '∉': '\\notin ',
  '∋': '\\ni ',
  '⊂': '\\subset ',
  '⊆': '\\subseteq ',
  '⊃': '\\supset ',
  '⊇': '\\supseteq ',
  '⊄': '\\not\\subset ',
  '⊈': '\\nsubseteq ',
  '⊅': '\\not\\supset ',
  '∧': '\\land ',
  '∨': '\\lor ',
  '⊻': '\\veebar ',
  '⇒': '\\Rightarrow ',
  '⇔': '\\Leftrightarrow ',
};

/** Calls of one argument that have a sign of their own. */
const CON_SIGNO: Readonly<Record<string, (a: string) => string>> = {
  sqrt: (a) => `\\sqrt{${a}}`,
  abs: (a) => entre('|', a, '|'),
  Abs: (a) => entre('|', a, '|'),
  floor: (a) => entre('\\lfloor ', a, '\\rfloor '),
  ceil: (a) => entre('\\lceil ', a, '\\rceil '),
};

const SUELTOS: ReadonlySet<TipoNodo> = new Set(['id', 'num', 'group']);

type Escribe<T extends TipoNodo> = (n: Extract<Nodo, { type: T }>) => string;

/** Writes formulas in LaTeX. The names of `propios` belong to the program: they are no units. */
class Escritor {
  constructor(private readonly propios: ReadonlySet<string>) {}

  private esUnidad(n: Nodo): boolean {
    if (n.type === 'id') return !this.propios.has(n.name) && n.name !== 'e' && !GRIEGOS.has(n.name) && isUnit(n.name);
    if (n.type === 'group') return this.esUnidad(n.arg);
    if (n.type === 'pow') return this.esUnidad(n.base) && AST.cadenaNumerica(n.exp);
    return n.type === 'bin' && (n.op === '*' || n.op === '/') && this.esUnidad(n.left) && this.esUnidad(n.right);
  }

  private unidad(n: Nodo): string {
    if (n.type === 'id') return n.name === 'percent' ? '\\%' : unitLatex(n.name).slice(2);
    if (n.type === 'group') return this.unidad(n.arg);
    if (n.type === 'pow') return `${this.unidad(n.base)}^{${this.exponente(n.exp)}}`;
    const { op, left, right } = n as NodoBin;
    return `${this.unidad(left)}${op === '/' ? '/' : '\\cdot '}${this.unidad(right)}`;
  }

  /** Raised, the parentheses around the whole say nothing. */
  private exponente(n: Nodo): string {
    return this.tex(n.type === 'group' ? n.arg : n);
  }

  private suelto(n: Nodo): string {
    return SUELTOS.has(n.type) ? this.tex(n) : parentesis(this.tex(n));
  }

  private lista(nodos: readonly Nodo[], separador = ','): string {
    return nodos.map((n) => this.tex(n)).join(separador);
  }

  private operacion({ op, left, right, implicit }: NodoBin): string {
    const izq = this.tex(left);
    if (op === '/') {
      const medida = left.type !== 'num' && AST.cadenaNumerica(left) && this.esUnidad(right);
      return medida ? `${izq}/${this.unidad(right)}` : `\\frac{${this.sinGrupo(left)}}{${this.sinGrupo(right)}}`;
    }
    if (op === 'mod') return `${izq}\\bmod ${this.tex(right)}`;
    if (op !== '*') return izq + (SIGNOS[op] ?? op) + this.tex(right);
    if (implicit && this.esUnidad(right) && !this.esUnidad(left)) return `${izq}\\,${this.unidad(right)}`;
    return izq + (implicit && left.type === 'num' ? '' : '\\cdot ') + this.tex(right);
  }

  /** Above and below a bar the parentheses around the whole say nothing. */
  private sinGrupo(n: Nodo): string {
    return this.tex(n.type === 'group' ? n.arg : n);
  }

  private llamada({ name, rawName = name, args }: NodoCall): string {
    const [uno] = args;
    if (uno && args.length === 1) {
      if (name === 'factorial') return `${this.suelto(uno)}!`;
      if (Object.hasOwn(CON_SIGNO, name)) return CON_SIGNO[name]!(this.sinGrupo(uno));
    }
    const orden = rawName === name ? FUNC_TEX.get(name) : undefined;
    const propia = BUILTIN_FUNCTIONS.has(name) || !/[_\u0370-\u03ff]/.test(rawName);
    return (orden ?? (propia ? `\\operatorname{${rawName}}` : nombreTex(rawName))) + parentesis(this.lista(args));
  }

  private readonly escribe: { readonly [T in TipoNodo]?: Escribe<T> } = {
    num: ({ text, value }) =>
      (text ?? String(value)).replace(/e([+-]?)\+?(\d+)/i, '\\times10^{$1$2}').replace('^{+', '^{'),
    id: ({ name }) => nombreTex(name),
    group: ({ arg }) => parentesis(this.tex(arg)),
    neg: ({ arg }) => `-${this.tex(arg)}`,
    not: ({ arg }) => `\\neg ${this.suelto(arg)}`,
    bin: (n) => this.operacion(n),
    pow: ({ base, exp }) => `${this.suelto(base)}^{${this.exponente(exp)}}`,
    cmp: ({ op, left, right }) => this.tex(left) + (SIGNOS[op] ?? op) + this.tex(right),
    call: (n) => this.llamada(n),
    index: ({ base, index }) => this.tex(base) + entre('[', this.lista(index), ']'),
    matrix: ({ rows }) =>
      rows.length === 1
        ? entre('[', this.lista(rows[0]!), ']')
        : `\\begin{bmatrix}${rows.map((f) => this.lista(f, '&')).join('\\\\')}\\end{bmatrix}`,
    prime: ({ arg, orden, args }) =>
      this.tex(arg) + '\\prime '.repeat(orden || 1) + (args ? parentesis(this.lista(args)) : ''),
    set: ({ elems }) => (elems.length ? entre('\\{', this.lista(elems), '\\}') : '\\varnothing '),
    setop: ({ op, left, right }) => this.tex(left) + SIGNOS[op] + this.tex(right),
    setrel: ({ op, left, right }) => this.tex(left) + SIGNOS[op] + this.tex(right),
    logic: ({ op, left, right }) => this.tex(left) + SIGNOS[op] + this.tex(right),
  };

  tex(n: Nodo): string {
    const escribe = this.escribe[n.type] as Escribe<TipoNodo> | undefined;
    if (!escribe) throw new Error(`sin LaTeX para ${n.type}`);
    return escribe(n);
  }
}

/** A formula in LaTeX, as a field shows it and gives it back. Throws for what it cannot write. */
export const exprATex = (arbol: Nodo, propios: ReadonlySet<string> = new Set()): string =>
  new Escritor(propios).tex(arbol);
