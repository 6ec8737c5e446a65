import { EvalError } from '../../../../core/comun/errores';
import { Evaluator } from '../../../../core/evaluador';
import { exigeCuantos } from '../../../../core/evaluador/funciones/llama';
import { type Fn, isBool, isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { recorre } from '../../../../core/lenguaje/arbol';
import { BUILTIN_FUNCTIONS, COMANDOS } from '../../../../core/lenguaje/funciones';
import type { Nodo, NodoBin, NodoCall, NodoCmp, NodoPrima } from '../../../../core/lenguaje/tipos';
import { dimIsZero } from '../../../../core/unidades/dimension';
import { parseUnit } from '../../../../core/unidades/lee';
import { celdasDe, matrizDeCeldas } from './celdas';
import { ATOMO, ajeno, atomo, COMPARA, con, type Escrito, LOGICO, POTENCIA, PRODUCTO, SUMA } from './escrito';
import { NO_LLEGAN, SoloNumerico } from './faltas';
import { FUNC_PY, filasDe, laConoce, llamada, sonVectores } from './funciones';
import { CONSTANTES_PY, funcionPy, nombrePy } from './nombres';
import { numeroPy, valorAPy } from './valores';

export interface OpcionesTexto {
  /** Sheet name → engine text that stands for it. */
  sub?: Readonly<Record<string, string>>;
  /** The sheet's functions, written out in place of their calls. */
  fns?: Readonly<Record<string, Fn>>;
  /** Variable by which a prime differentiates. */
  varEDO?: string;
  /** Unknown function → its variable. */
  incognitas?: Readonly<Record<string, string>>;
  /** Names that are letters here although they are constants elsewhere. */
  letras?: ReadonlySet<string>;
  /** The value that the sheet gives to a part of the formula. Throws when it has none. */
  calcula?: (nodo: Nodo) => Valor;
}

const MAX_LLAMADAS = 40;
/** What the engine reads at most. */
const MAX_TEXTO = 20_000;

const letra = (name: string): Nodo => ({ type: 'id', name });

const BINARIOS: Readonly<Record<string, [texto: string, nivel: number]>> = {
  '+': [' + ', SUMA],
  '-': [' - ', SUMA],
  '*': ['*', PRODUCTO],
  '×': ['*', PRODUCTO],
  '/': ['/', PRODUCTO],
};
const LOGICOS: Readonly<Record<string, (a: string, b: string) => string>> = {
  '∧': (a, b) => `(${a}) and (${b})`,
  '∨': (a, b) => `(${a}) or (${b})`,
  '⇒': (a, b) => `(not (${a})) or (${b})`,
};

/** Calculus inside a larger expression. The second argument is a letter of its own. */
const DE_CALCULO: Readonly<Record<string, string>> = {
  Integral: 'Integral',
  integral: 'Integral',
  integ: 'Integral',
  Derivative: 'Derivative',
  derivada: 'Derivative',
  deriv: 'deriv',
  Limit: 'Limit',
  limite: 'Limit',
  Sum: 'Sum',
  sumatoria: 'Sum',
  Product: 'Product',
  productorio: 'Product',
};
/** What they are worth hangs on the size of what they take. */
const DE_CELDAS = new Set(['abs', 'norm', 'dot', 'cross']);
/** Orders that change the form of an expression and not its value. */
const DE_FORMA = new Set(['factor', 'expand', 'simplify', 'apart', 'together', 'cancel', 'trigsimp']);

function exigeFormula(fn: Fn): void {
  if (fn.esPrograma || fn.nativo || fn.nativoNodos) throw new SoloNumerico(fn.name);
}

class Impresor {
  constructor(
    private readonly o: OpcionesTexto,
    /** Sheet functions opened one inside another. */
    private readonly hondo = 0,
    /** Names that mean something else here than on the sheet: parameters, the letter of an integral. */
    private readonly propias: readonly string[] = [],
    /** What stands for the names of the sheet, whatever they mean here. */
    private readonly deHoja = o.sub,
    /** The parameters of the function that is being written out. */
    private readonly parametros: readonly string[] = [],
  ) {}

  va(n: Nodo): Escrito {
    const grados = temperatura(n);
    if (grados !== null) return ajeno(numeroPy(grados));
    switch (n.type) {
      case 'num':
        return atomo(n.text && /^[\d.]+(?:[eE][+-]?\d+)?$/.test(n.text) ? n.text : numeroPy(n.value));
      case 'id':
        return this.nombre(n.name, n.unitHint);
      case 'group':
        return this.va(n.arg);
      case 'neg':
        return { t: `-${con(this.va(n.arg), PRODUCTO)}`, p: SUMA };
      case 'not':
        return { t: `not (${this.va(n.arg).t})`, p: LOGICO };
      case 'pow':
        return this.potencia(n.base, n.exp);
      case 'bin':
        return this.binario(n);
      case 'cmp':
        return this.compara(n);
      case 'logic':
        return this.logico(n.op, this.va(n.left).t, this.va(n.right).t);
      case 'prime':
        return this.prima(n);
      case 'call':
        return this.llamada(n);
      case 'matrix':
        return atomo(this.matriz(n.rows));
      case 'index':
        return this.elemento(n);
      default:
        throw new EvalError(NO_LLEGAN[n.type] ?? 'El motor simbólico no trabaja con esto.');
    }
  }

  /** A single row is a vector, which the sheet stands upright. */
  private matriz(filas: readonly (readonly Nodo[])[]): string {
    // d/dx [x·eˣ]: brackets around one thing only group it
    if (filas.length === 1 && filas[0]!.length === 1) return `(${this.va(filas[0]![0]!).t})`;
    const deVector = filas.length === 1 ? filas[0]!.map((c) => [c]) : filas;
    const celdas = deVector.map((fila) => fila.map((c) => this.va(c).t));
    if (celdas.flat().some((c) => filasDe(c))) {
      throw new EvalError('Has puesto una matriz dentro de otra: escribe sus números o sus letras uno a uno.');
    }
    return matrizDeCeldas(celdas);
  }

  private nombre(nombre: string, esUnidad = false): Escrito {
    if (esUnidad) return unidad(nombre);
    const { sub, incognitas, letras, fns } = this.o;
    // integral(f, x): the function's own formula, in its own letters
    const fn = fns && !letras?.has(nombre) && Object.hasOwn(fns, nombre) ? fns[nombre] : undefined;
    if (fn) return this.abre(fn, fn.params.map(letra));
    if (sub && Object.hasOwn(sub, nombre)) return ajeno(sub[nombre]!);
    if (incognitas && Object.hasOwn(incognitas, nombre)) {
      return atomo(`${funcionPy(nombre)}(${nombrePy(incognitas[nombre]!)})`);
    }
    const constante = letras?.has(nombre) ? undefined : CONSTANTES_PY.get(nombre);
    return atomo(constante ?? nombrePy(nombre));
  }

  private potencia(base: Nodo, exp: Nodo): Escrito {
    return { t: `${con(this.va(base), ATOMO)}**${con(this.va(exp), ATOMO)}`, p: POTENCIA };
  }

  /** Long sums lean left: they are written in a loop. */
  private binario(raiz: NodoBin): Escrito {
    const espina: NodoBin[] = [];
    let n: Nodo = raiz;
    for (; n.type === 'bin' && BINARIOS[n.op] && temperatura(n) === null; n = n.left) espina.push(n);
    if (espina.length === 0) return this.otroBinario(raiz);
    let escrito = this.va(n);
    for (const { op, left, right } of espina.reverse()) {
      const [signo, nivel] = BINARIOS[op]!;
      const deVectores = signo === '*' ? this.deVectores(op, this.enCeldas(left, escrito.t), right) : null;
      if (deVectores) {
        escrito = deVectores;
        continue;
      }
      const otro = this.va(right);
      // What stands behind "−" and "/" keeps its own parentheses.
      escrito = { t: `${con(escrito, nivel)}${signo}${con(otro, nivel + 1)}`, p: nivel };
    }
    return escrito;
  }

  /** The product of two vectors, also of u·v/(|u|·|v|), of which only v was drawn above the stroke. */
  private deVectores(op: string, u: string, right: Nodo): Escrito | null {
    if (!sonVectores(u, u)) return null;
    const dentro = right.type === 'group' ? right.arg : right;
    const cociente = dentro.type === 'bin' && dentro.op === '/' ? dentro : null;
    const otro = cociente?.left ?? right;
    const v = this.enCeldas(otro, this.va(otro).t);
    if (!sonVectores(u, v)) return null;
    const producto = ajeno(llamada(op === '×' ? 'cross' : 'dot', [u, v]));
    if (!cociente) return producto;
    return { t: `${con(producto, PRODUCTO)}/${con(this.va(cociente.right), PRODUCTO + 1)}`, p: PRODUCTO };
  }

  /** Where it has to be seen what an expression of matrices is: |u + 2v| is a length. `t`: how it is written. */
  private enCeldas(n: Nodo, t: string): string {
    const celdas = t.includes('Matrix(') && !filasDe(t) ? celdasDe(n, (h) => this.va(h).t) : null;
    return celdas ? matrizDeCeldas(celdas) : t;
  }

  private otroBinario({ op, left, right }: NodoBin): Escrito {
    if (op === '^' || op === '**') return this.potencia(left, right);
    if (op === 'mod') return atomo(`Mod(${this.va(left).t}, ${this.va(right).t})`);
    throw new EvalError(
      `El símbolo «${op === '+-' ? '±' : '∓'}» son dos valores a la vez y el motor simbólico solo trabaja con uno. Para ver los dos, escribe solo la expresión y termina en «=» (sin el «x =» de delante).`,
    );
  }

  private compara({ op, left, right }: NodoCmp): Escrito {
    const [a, b] = [this.va(left), this.va(right)];
    // 0 < x < 3 is two comparisons
    if (left.type === 'cmp') {
      return { t: `(${a.t}) and (${this.compara({ type: 'cmp', op, left: left.right, right }).t})`, p: LOGICO };
    }
    if (op === '=') return atomo(`Eq(${a.t}, ${b.t})`);
    return { t: `${con(a, SUMA)} ${op} ${con(b, SUMA)}`, p: COMPARA };
  }

  private logico(op: string, a: string, b: string): Escrito {
    const escribe = LOGICOS[op];
    if (!escribe) throw new EvalError(`El motor simbólico no trabaja con «${op}».`);
    return { t: escribe(a, b), p: LOGICO };
  }

  /** f′ of a sheet function, or the derivative of an unknown one. */
  private prima({ arg, orden, args }: NodoPrima): Escrito {
    const nombre = arg.type === 'id' ? arg.name : null;
    const fn = nombre ? this.o.fns?.[nombre] : undefined;
    const x = nombre ? this.o.incognitas?.[nombre] : undefined;
    if (fn) return this.primaDe(fn, orden, args);
    const variable = nombrePy(x ?? this.o.varEDO ?? 'x');
    const derivada = `Derivative(${this.va(arg).t}, (${variable}, ${orden}))`;
    const [donde] = args ?? [];
    // y′(x) is y′ itself
    if (!donde || (donde.type === 'id' && nombrePy(donde.name) === variable)) return atomo(derivada);
    return atomo(`Subs(${derivada}, ${variable}, ${this.va(donde).t})`);
  }

  /** A function is derived in its own letter, and only then that letter gets a value: below t := 3, s′(t) is s′(3). */
  private primaDe(fn: Fn, orden: number, args: readonly Nodo[] | null): Escrito {
    const letras = fn.params.map(nombrePy);
    const variable = letras[0] ?? 'x';
    const [donde] = (args ?? []).map((a) => this.va(a).t);
    const derivada = `Derivative(${this.enTexto(fn, letras).t}, (${variable}, ${orden}))`;
    return atomo(donde === undefined || donde === variable ? derivada : `Subs(${derivada}, ${variable}, ${donde})`);
  }

  /** ∇f(1, 2) and ∇²f(1, 2): f is derived in its own letters, and only then they get their values. */
  private enPunto({ name, args: [campo] }: NodoCall): Escrito | null {
    if ((name !== 'grad' && name !== 'lap') || campo?.type !== 'call') return null;
    const fn = this.o.fns?.[campo.name];
    if (!fn || fn.params.length < 2 || !campo.args.some((a) => this.valor(a))) return null;
    const letras = fn.params.map(nombrePy);
    const f = this.enTexto(fn, letras).t;
    const donde = campo.args.map((a) => this.va(a).t);
    const alli = (t: string): string => `Subs(${t}, (${letras.join(', ')}), (${donde.join(', ')}))`;
    if (name === 'lap') return atomo(alli(llamada(name, [f])));
    return atomo(matrizDeCeldas(letras.map((x) => [alli(`Derivative(${f}, ${x})`)])));
  }

  private llamada(n: NodoCall): Escrito {
    const { name, args } = n;
    const fn = this.o.fns && Object.hasOwn(this.o.fns, name) ? this.o.fns[name] : undefined;
    if (fn) return this.deLaHoja(fn, n);
    const enPunto = this.enPunto(n);
    if (enPunto) return enPunto;
    const signo = Object.hasOwn(DE_CALCULO, name) ? DE_CALCULO[name] : undefined;
    if (signo && args[1]?.type === 'id') return this.calculo(signo, args, args[1].name);
    if (DE_FORMA.has(name) && args[0]) return this.va(args[0]);
    if (COMANDOS.has(name) && !Object.hasOwn(FUNC_PY, name)) {
      throw new EvalError(`«${name}(…)» es un encargo entero para el motor simbólico: escríbelo solo en su fórmula.`);
    }
    if (BUILTIN_FUNCTIONS.has(name) && !laConoce(name)) return this.conNumeros(n);
    if (name === 'value' || name === 'SI') {
      const valor = this.valor(n);
      if (valor && isQuantity(valor)) return ajeno(valorAPy(valor)!);
    }
    exigeCuantos(n);
    const escritos = args.map((a) => (DE_CELDAS.has(name) ? this.enCeldas(a, this.va(a).t) : this.condicion(a)));
    return ajeno(llamada(name, escritos));
  }

  /** A function that has no formula to write out may still have a value for these arguments. */
  private deLaHoja(fn: Fn, n: NodoCall): Escrito {
    try {
      return this.abre(fn, n.args);
    } catch (error) {
      const texto = this.numero(n);
      if (texto) return ajeno(texto);
      throw error;
    }
  }

  private elemento(n: Nodo): Escrito {
    const texto = this.numero(n);
    if (!texto) throw new EvalError(NO_LLEGAN.index!);
    return ajeno(texto);
  }

  /** What the sheet makes of a part of the formula; null when it holds a letter without a value, or one of its own. */
  private valor(n: Nodo): Valor | null {
    const { letras, calcula = deNinguna } = this.o;
    let ajena = false;
    recorre(n, (h) => {
      if (h.type === 'id') ajena ||= !!letras?.has(h.name) || this.propias.includes(h.name);
      return undefined;
    });
    try {
      return ajena ? null : calcula(n);
    } catch {
      return null;
    }
  }

  /** The same as engine text. Null also for what would lose its units on the way. */
  private numero(n: Nodo): string | null {
    const valor = this.valor(n);
    if (!valor || isBool(valor) || (isQuantity(valor) && !dimIsZero(valor.dim, true))) return null;
    return valorAPy(valor);
  }

  /** Functions that only give numbers are calculated by the sheet, and their value goes into the formula. */
  private conNumeros(n: NodoCall): Escrito {
    const texto = this.numero(n);
    if (texto !== null) return ajeno(texto);
    const porque = this.valor(n)
      ? 'termina la fórmula en «=»'
      : 'aquí hay letras sin valor, con las que no puede trabajar';
    throw new EvalError(`«${n.rawName ?? n.name}(…)» se calcula con números: ${porque}.`);
  }

  /** 5 > 3 between numbers is already true. */
  private condicion(n: Nodo): string {
    const valor = n.type === 'cmp' ? this.valor(n) : null;
    return valor && isBool(valor) ? valorAPy(valor)! : this.va(n).t;
  }

  /** A sheet function's body with the arguments in the place of its parameters. */
  private abre(fn: Fn, args: readonly Nodo[]): Escrito {
    // before its arguments: a program takes texts, for which the engine has no words
    exigeFormula(fn);
    return this.enTexto(
      fn,
      args.map((a) => this.va(a).t),
    );
  }

  private enTexto(fn: Fn, args: readonly string[]): Escrito {
    exigeFormula(fn);
    if (this.hondo > MAX_LLAMADAS) {
      throw new EvalError(`«${fn.name}» se llama a sí misma: el motor simbólico no puede escribirla con una fórmula.`);
    }
    if (args.length !== fn.params.length) {
      const cuantos = fn.params.length === 1 ? 'un argumento' : `${fn.params.length} argumentos`;
      throw new EvalError(`«${fn.name}» lleva ${cuantos}: ${fn.name}(${fn.params.join(', ')}).`);
    }
    const propios = Object.fromEntries(fn.params.map((p, k) => [p, args[k]!]));
    const sub = { ...this.deHoja, ...propios };
    const dentro = new Impresor({ ...this.o, sub }, this.hondo + 1, fn.params, this.deHoja, fn.params);
    const escrito = dentro.va(fn.body);
    // Functions of functions double their text at each step.
    if (escrito.t.length > MAX_TEXTO) {
      throw new EvalError(`Escrita entera, «${fn.name}» es demasiado larga para el motor simbólico.`);
    }
    return escrito;
  }

  private calculo(signo: string, args: readonly Nodo[], propia: string): Escrito {
    const { [propia]: dada, ...fuera } = this.o.sub ?? {};
    // f(t) with f(x) := ∫ t·x dt: the letter of the integral is not the argument's.
    const choca =
      this.hondo > 0 && Object.values(fuera).some((t) => t.split(/[^\p{L}\p{N}_]+/u).includes(nombrePy(propia)));
    const x = nombrePy(choca ? `${propia}_0` : propia);
    const dentro = new Impresor(
      { ...this.o, sub: { ...fuera, [propia]: x } },
      this.hondo,
      [...this.propias, propia],
      this.deHoja,
    );
    const f = dentro.va(args[0]!).t;
    const resto = args.slice(2).map((a) => this.va(a).t);
    // with F(x) := ∫ f(x) dx, F(3) is the value at 3 of what comes out
    const esFuncionDeElla = this.parametros.includes(propia) && (signo === 'Derivative' || resto.length === 0);
    if (esFuncionDeElla && dada !== undefined && dada !== x && (signo === 'Derivative' || signo === 'Integral')) {
      return atomo(`Subs(${signo}(${[f, x, ...resto].join(', ')}), ${x}, ${dada})`);
    }
    switch (signo) {
      case 'Derivative':
        return atomo(`Derivative(${[f, x, ...resto].join(', ')})`);
      case 'deriv':
        return atomo(`Subs(Derivative(${f}, ${x}), ${x}, ${resto[0] ?? x})`);
      case 'Limit':
        return atomo(`Limit(${[f, x, ...resto].join(', ')})`);
      default:
        return atomo(`${signo}(${f}, ${resto.length ? `(${[x, ...resto].join(', ')})` : x})`);
    }
  }
}

const deNinguna = (n: Nodo): Valor => Evaluator.evaluate(n, { get: () => undefined }, {});

/** 80 °C in kelvin; null for anything else. */
function temperatura(n: Nodo): number | null {
  if (n.type === 'neg' && temperatura(n.arg) !== null) return temperatura(negada(n.arg));
  if (n.type !== 'bin' || n.op !== '*' || n.right.type !== 'id' || !n.right.unitHint) return null;
  const numero = n.left.type === 'neg' ? n.left.arg : n.left;
  if (numero.type !== 'num') return null;
  const { offset, factor } = parseUnit(n.right.name);
  const grados = numero === n.left ? numero.value : -numero.value;
  return offset ? Number((offset + grados * factor).toPrecision(15)) : null;
}

/** -(5 °C) is -5 °C, not the opposite in kelvin. */
const negada = (n: Nodo): Nodo => (n.type === 'bin' ? { ...n, left: { type: 'neg', arg: n.left } } : n);

/** A unit written upright is its factor in SI; an angle's, a multiple of π. Behind no number a °C is a degree of difference. */
const unidad = (nombre: string): Escrito => ajeno(numeroPy(parseUnit(nombre).factor));

/** The cells of an expression that is a matrix; null for any other. */
export function celdasPy(nodo: Nodo, opciones: OpcionesTexto = {}): string[][] | null {
  const impresor = new Impresor(opciones);
  return celdasDe(nodo, (n) => impresor.va(n).t);
}

/** An expression in engine text. Throws in words for the user when it has none. */
export const aPy = (nodo: Nodo, opciones: OpcionesTexto = {}): string => new Impresor(opciones).va(nodo).t;
