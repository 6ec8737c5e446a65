/*
 * Turns the syntax tree of a formula into Python text, from the leaves up. A piece travels with
 * the level at which its outermost operator binds, and whoever places it inside another asks al
 * for parentheses against the level that place needs. trozo picks the writer by node type, and the
 * writers call it again for their children. Modules, helpers and notices gather in the shared
 * Estado as a side effect. A number with units becomes a plain number in SI, and a node without a
 * translation becomes an ellipsis plus a notice, so the rest of the script still parses.
 */
import { unidadesCorrientes } from '../../../core/evaluador/medidas';
import { AST } from '../../../core/lenguaje';
import { BUILTIN_FUNCTIONS } from '../../../core/lenguaje/funciones';
import type { Nodo, NodoBin, NodoCall, NodoIndex, TipoNodo } from '../../../core/lenguaje/tipos';
import { parseUnit } from '../../../core/unidades/lee';
import { claseDe } from './clases';
import type { Estado } from './estado';
import { nombreEnPython } from './nombres';

/** How tightly a piece of Python holds together, from loosest to tightest. */
export enum Nivel {
  /**
   * The order counts: al compares these as numbers, and operacion adds 1 to mean the next tighter
   * place. A new member has to go in where Python ranks it, or parentheses get lost.
   */
  o,
  y,
  no,
  compara,
  union,
  suma,
  producto,
  signo,
  potencia,
  suelto,
}

export interface Trozo {
  py: string;
  nivel: Nivel;
}

const suelto = (py: string): Trozo => ({ py, nivel: Nivel.suelto });

/** In parentheses when it holds less tightly than its place. */
export const al = ({ py, nivel }: Trozo, minimo: Nivel): string => (nivel < minimo ? `(${py})` : py);

const AVISO_SI = 'Python no lleva unidades: cada cantidad se escribió en unidades del SI (m, kg, s…).';
const AVISO_CERO =
  'Una unidad con cero desplazado (°C, °F) no se traduce bien a un número: revisa esa cuenta en Python.';

const DE_MATH = new Set(
  'sin cos tan asin acos atan atan2 sinh cosh tanh asinh acosh atanh exp sqrt cbrt log10 log2 floor ceil trunc factorial gcd lcm comb perm erf erfc'.split(
    ' ',
  ),
);
const OTRO_NOMBRE: Readonly<Record<string, string>> = {
  ln: 'log',
  intpart: 'trunc',
  Gamma: 'gamma',
  lngamma: 'lgamma',
};
const DE_STATISTICS: Readonly<Record<string, string>> = {
  mean: 'mean',
  median: 'median',
  moda: 'mode',
  std: 'stdev',
  stdp: 'pstdev',
  var: 'variance',
  varp: 'pvariance',
};
/** Calls that take their numbers one by one or in a list, in the sheet as here. */
const DE_DATOS = new Set(['sum', 'min', 'max', 'length', 'ordena', 'prod', ...Object.keys(DE_STATISTICS)]);

/**
 * The arguments come already written and without their level, so a writer that puts an operator
 * next to one adds its own parentheses. A string result counts as suelto; one with an operator
 * outermost must give its level in a Trozo.
 */
type Llamada = (a: string[], e: Estado) => string | Trozo;

const PROPIAS: Readonly<Record<string, Llamada>> = {
  abs: ([a]) => `abs(${a})`,
  length: ([a]) => `len(${a})`,
  sum: ([a]) => `sum(${a})`,
  min: ([a]) => `min(${a})`,
  max: ([a]) => `max(${a})`,
  ordena: ([a]) => `sorted(${a})`,
  prod: ([a], e) => `${e.math('prod')}(${a})`,
  mod: ([a, b]) => ({ py: `(${a}) % (${b})`, nivel: Nivel.producto }),
  cociente: ([a, b]) => ({ py: `(${a}) // (${b})`, nivel: Nivel.producto }),
  log: ([a, b], e) => (b ? `${e.math('log')}(${a}, ${b})` : `${e.math('log10')}(${a})`),
  // Halves go up, where Python's own goes to the even one.
  round: ([a, b], e) => (b ? `round(${a}, ${b})` : `${e.math('floor')}(${a} + 0.5)`),
  // With the level of a product, a/cot(x) comes out as a/(1/tan(x)); as suelto it would be
  // a/1/tan(x), which divides twice.
  cot: ([a], e) => ({ py: `1/${e.math('tan')}(${a})`, nivel: Nivel.producto }),
  sec: ([a], e) => ({ py: `1/${e.math('cos')}(${a})`, nivel: Nivel.producto }),
  csc: ([a], e) => ({ py: `1/${e.math('sin')}(${a})`, nivel: Nivel.producto }),
  norm: ([a], e) => `${e.math('hypot')}(*${a})`,
  cardinal: ([a]) => `len(${a})`,
  // The unit was left behind already.
  value: ([a]) => `${a}`,
  SI: ([a]) => `${a}`,
};

const CONSTANTES: Readonly<Record<string, string>> = { pi: 'pi', π: 'pi', e: 'e', inf: 'inf', oo: 'inf', '∞': 'inf' };
const CONJUNTOS: Readonly<Record<string, string>> = { '∪': '|', '∩': '&', '∖': '-', '△': '^' };
const COMPARA: Readonly<Record<string, string>> = {
  '=': '==',
  '∈': 'in',
  '∉': 'not in',
  '⊂': '<',
  '⊆': '<=',
  '⊃': '>',
  '⊇': '>=',
};
const LOGICA: Readonly<Record<string, readonly [string, Nivel]>> = { '∧': ['and', Nivel.y], '∨': ['or', Nivel.o] };

type Escribe<T extends TipoNodo> = (n: Extract<Nodo, { type: T }>) => Trozo;

/** Writes formulas of the sheet as Python. Texts, written already, come back in the place of the names that stand for them. */
export class Expresion {
  constructor(
    private readonly e: Estado,
    private readonly textos: readonly string[],
  ) {}

  /** Names that a unit claims whatever variable has them: the m of 2 m/s². */
  private readonly compuestas = new Set<Nodo>();

  /**
   * Looks at the whole subtree: km/h is a unit because both sides are, and m^2 because its
   * exponent is numeric. The bare name e stays out unless it is marked or claimed as a unit.
   */
  private esUnidad(n: Nodo): boolean {
    if (this.compuestas.has(n)) return true;
    if (n.type === 'id') return Boolean(n.unitHint) || (this.e.esUnidad(n.name) && n.name !== 'e');
    if (n.type === 'group') return this.esUnidad(n.arg);
    if (n.type === 'pow') return this.esUnidad(n.base) && AST.cadenaNumerica(n.exp);
    return n.type === 'bin' && (n.op === '*' || n.op === '/') && this.esUnidad(n.left) && this.esUnidad(n.right);
  }

  /** Whether what stands before a bar ends in a unit: the s of 2·7 m/s goes on with it. */
  private acabaEnUnidad(n: Nodo): boolean {
    if (n.type === 'group') return this.acabaEnUnidad(n.arg);
    if (n.type !== 'bin' || (n.op !== '*' && n.op !== '/')) return false;
    return this.esUnidad(n.right) ? AST.cadenaNumerica(n) : n.op === '*' && this.acabaEnUnidad(n.right);
  }

  /** A number followed by a unit, as one number in SI; null when it is something else. */
  private medida({ op, left, right, implicit }: NodoBin): Trozo | null {
    if (!this.esUnidad(right)) return null;
    // A product needs a number on its left and a unit that follows without a sign or is marked as
    // one. A division counts only when its left side already ends in a unit, as in 7 m/s.
    const junta = op === '*' && (implicit || (right.type === 'id' && right.unitHint)) && AST.cadenaNumerica(left);
    if (!junta && !(op === '/' && this.acabaEnUnidad(left))) return null;
    const unidad = parseUnit(AST.toText(right).replace(/[\s()]/g, ''));
    this.e.avisos.add(AVISO_SI);
    if (unidad.offset) {
      this.e.avisos.add(AVISO_CERO);
      return { py: `${al(this.trozo(left), Nivel.suma)} + ${unidad.offset}`, nivel: Nivel.suma };
    }
    const numero = this.trozo(left);
    if (unidad.factor === 1) return numero;
    // The operator stays with its factor: in 3*20 km/h the km gives 20*1000 and the h then gives
    // /3600, so the result is 3*(20*1000)/3600.
    return { py: `${al(numero, Nivel.producto)}${op}${numeroPy(unidad.factor)}`, nivel: Nivel.producto };
  }

  /**
   * On Python lists + would join and * would repeat or fail, so the helper cada takes the operator
   * as a function of two elements: [1, 2] + [1, 1] has to give [2, 3], not four elements.
   */
  private conListas({ op, left, right }: NodoBin): Trozo {
    const signo = op === 'mod' ? '%' : op;
    return suelto(`${this.e.usa('cada')}(lambda a, b: a ${signo} b, ${this.py(left)}, ${this.py(right)})`);
  }

  private operacion(n: NodoBin): Trozo {
    // Has to come before medida: esUnidad looks in compuestas first, and this is where the nodes
    // get there. The keys are nodes, not texts, so another m in the same formula can still be a
    // variable.
    for (const nombre of unidadesCorrientes(n).keys()) this.compuestas.add(nombre);
    const medida = this.medida(n);
    if (medida) return medida;
    const { op, left, right } = n;
    if (!['+', '-', '*', '/', 'mod'].includes(op)) return this.nada(n);
    if ([left, right].some((h) => claseDe(h, this.e.clases) === 'lista')) return this.conListas(n);
    const nivel = op === '+' || op === '-' ? Nivel.suma : Nivel.producto;
    const signo = nivel === Nivel.suma ? ` ${op} ` : op === 'mod' ? ' % ' : op;
    // The right side needs one level more, because these operators group to the left: a - (b - c)
    // keeps its parentheses, while (a - b) - c becomes a - b - c.
    return { py: al(this.trozo(left), nivel) + signo + al(this.trozo(right), nivel + 1), nivel };
  }

  /** The sheet counts from 1, and Python from 0. */
  private indice(n: Nodo): string {
    const py = this.py(n);
    if (/^\d+$/.test(py)) return String(Number(py) - 1);
    // A value such as 4/2 is a float in Python, which cannot index a list, so anything but the
    // classes entero and dato goes through int.
    if (!['entero', 'dato'].includes(claseDe(n, this.e.clases))) return `int(${py}) - 1`;
    // k + 1 gives k instead of k + 1 - 1. With another sign or a parenthesis before it nothing is
    // cut, and - 1 is added at the end.
    const mas = py.endsWith(' + 1') && !/[-+(]/.test(py.slice(0, -4));
    return mas ? py.slice(0, -4) : `${al(this.trozo(n), Nivel.suma)} - 1`;
  }

  private elemento({ base, index }: NodoIndex): Trozo {
    return suelto(al(this.trozo(base), Nivel.suelto) + index.map((i) => `[${this.indice(i)}]`).join(''));
  }

  private argumento = (n: Nodo): string =>
    n.type === 'nombrado' ? `${nombreEnPython(n.name)}=${this.py(n.value)}` : this.py(n);

  private llamada(n: NodoCall): Trozo {
    const { name, args, rawName = name } = n;
    const propia = this.e.lectura.isFunction?.(rawName);
    if (propia || !BUILTIN_FUNCTIONS.has(name)) {
      return suelto(`${nombreEnPython(rawName)}(${args.map(this.argumento).join(', ')})`);
    }
    // max(2, 5) becomes max([2, 5]), so the writers below find one list in py[0]; a single
    // argument is taken to be that list already.
    const varios = DE_DATOS.has(name) && args.length > 1;
    const py = varios ? [`[${args.map((a) => this.py(a)).join(', ')}]`] : args.map((a) => this.py(a));
    if (Object.hasOwn(DE_STATISTICS, name)) {
      this.e.modulos.add('statistics');
      return suelto(`statistics.${DE_STATISTICS[name]}(${py[0]})`);
    }
    const escribe = Object.hasOwn(PROPIAS, name) ? PROPIAS[name]! : null;
    if (escribe) {
      const hecho = escribe(py, this.e);
      return typeof hecho === 'string' ? suelto(hecho) : hecho;
    }
    const otro = Object.hasOwn(OTRO_NOMBRE, name) ? OTRO_NOMBRE[name]! : name;
    if (DE_MATH.has(name) || otro !== name) return suelto(`${this.e.math(otro)}(${py.join(', ')})`);
    this.e.avisos.add(`«${rawName}» no tiene traducción a Python: escríbela tú, o cambia esa cuenta.`);
    return suelto(`${nombreEnPython(rawName)}(${py.join(', ')})`);
  }

  private nombre(name: string): Trozo {
    const texto = /^_tx(\d+)$/.exec(name);
    if (texto) return suelto(this.textos[Number(texto[1])]!);
    // Variables come before the constants, so a program that assigns e or i gets its own value
    // back.
    if (this.e.esVariable(name)) return suelto(nombreEnPython(name));
    if (name === 'verdadero' || name === 'true') return suelto('True');
    if (name === 'falso' || name === 'false') return suelto('False');
    if (name === 'i' || name === 'iu') return suelto('1j');
    return suelto(Object.hasOwn(CONSTANTES, name) ? this.e.math(CONSTANTES[name]!) : nombreEnPython(name));
  }

  /** What Python has no words for. */
  private nada(n: Nodo): Trozo {
    const escrito = AST.toText(n).replace(/\s+/g, ' ');
    this.e.avisos.add(`No se pudo traducir «${escrito}»: revisa esa cuenta.`);
    return suelto('...');
  }

  private lista = (nodos: readonly Nodo[]): string => nodos.map((n) => this.py(n)).join(', ');

  private readonly escribe: { readonly [T in TipoNodo]?: Escribe<T> } = {
    num: ({ text, value }) => suelto(text && Number(text) === value ? text : String(value)),
    id: ({ name }) => this.nombre(name),
    group: ({ arg }) => this.trozo(arg),
    neg: ({ arg }) => ({ py: `-${al(this.trozo(arg), Nivel.signo)}`, nivel: Nivel.signo }),
    not: ({ arg }) => ({ py: `not ${al(this.trozo(arg), Nivel.no)}`, nivel: Nivel.no }),
    bin: (n) => this.operacion(n),
    // a**b**c groups to the right in Python, so a power as base gets parentheses and one as
    // exponent does not. A minus in the exponent also stays bare, as in a**-1.
    pow: ({ base, exp }) => ({
      py: `${al(this.trozo(base), Nivel.suelto)}**${al(this.trozo(exp), Nivel.signo)}`,
      nivel: Nivel.potencia,
    }),
    cmp: ({ op, left, right }) => ({
      py: `${al(this.trozo(left), Nivel.compara)} ${COMPARA[op] ?? op} ${al(this.trozo(right), Nivel.union)}`,
      nivel: Nivel.compara,
    }),
    call: (n) => this.llamada(n),
    index: (n) => this.elemento(n),
    matrix: ({ rows }) =>
      suelto(rows.length === 1 ? `[${this.lista(rows[0]!)}]` : `[${rows.map((f) => `[${this.lista(f)}]`).join(', ')}]`),
    // {} would be an empty dict.
    set: ({ elems }) => suelto(elems.length ? `{${this.lista(elems)}}` : 'set()'),
    // Python ranks -, &, ^ and | differently. A nested operation on either side gets parentheses,
    // since union is below suma, so those ranks never decide: (A | B) & C.
    setop: ({ op, left, right }) => ({
      py: `${al(this.trozo(left), Nivel.suma)} ${CONJUNTOS[op]} ${al(this.trozo(right), Nivel.suelto)}`,
      nivel: Nivel.union,
    }),
    setrel: (n) => {
      const signo = COMPARA[n.op];
      if (!signo) return this.nada(n);
      return {
        py: `${al(this.trozo(n.left), Nivel.union)} ${signo} ${al(this.trozo(n.right), Nivel.union)}`,
        nivel: Nivel.compara,
      };
    },
    logic: (n) => {
      const [signo, nivel] = LOGICA[n.op] ?? [];
      // nivel is compared with undefined because Nivel.o is 0, and a plain truth test would turn
      // away every ∨.
      if (!signo || nivel === undefined) return this.nada(n);
      return { py: `${al(this.trozo(n.left), nivel)} ${signo} ${al(this.trozo(n.right), nivel)}`, nivel };
    },
  };

  trozo(n: Nodo): Trozo {
    const escribe = this.escribe[n.type] as Escribe<TipoNodo> | undefined;
    return escribe ? escribe(n) : this.nada(n);
  }

  py(n: Nodo): string {
    return this.trozo(n).py;
  }
}

/** A factor with no more digits than it has. */
const numeroPy = (x: number): string => {
  // Fifteen significant digits remove the rounding tail of a computed factor: 0.30000000000000004
  // gives 0.3.
  const corto = Number(x.toPrecision(15));
  return String(corto);
};
