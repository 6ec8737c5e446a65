/*
 * Differentiates an expression tree by one letter and hands back a new tree. Names that are glued
 * letters are first split into products, then a recursive walk applies the sum, product, quotient,
 * power and chain rules. The small builders above the walk fold zeros and ones while they join
 * nodes, which keeps results short. A gap in the rules throws from whatever depth it is met, and
 * the entry point turns that into null, so no partial result gets out.
 */
import { conHijos, hijos } from '../../lenguaje/arbol';
import { letrasDe } from '../../lenguaje/letras';
import type { Nodo, NodoNum } from '../../lenguaje/tipos';
import type { Ambito } from '../contexto';
import { PREFIJADAS_CORRIENTES, SIN_PREFIJO_CORRIENTES } from '../corrientes';
import { isFn } from '../valores';
import { variableOFallo } from '../variables';

/** Larger than this a derivative takes longer than numbers do. */
const MAX_NODOS = 3000;

const numero = (value: number): NodoNum => ({ type: 'num', value });
/**
 * Results share these two objects, so a derivative's tree must not be changed in place.
 */
const [CERO, UNO] = [numero(0), numero(1)];

/** The number that a node is, when it is written as one. */
function escrito(n: Nodo): number | null {
  if (n.type === 'num') return n.value;
  if (n.type === 'group') return escrito(n.arg);
  // Signs and brackets are seen through: −(2) reads as −2, while 1 + 1 is not reduced and gives
  // null.
  const dentro = n.type === 'neg' ? escrito(n.arg) : null;
  return dentro === null ? null : -dentro;
}
/**
 * Stricter than `escrito`: a 1 in brackets or behind a sign does not match.
 */
const es = (n: Nodo, valor: number): boolean => n.type === 'num' && n.value === valor;

const bin = (op: '+' | '-' | '*' | '/', left: Nodo, right: Nodo): Nodo => ({ type: 'bin', op, left, right });
const grupo = (n: Nodo): Nodo => (n.type === 'bin' || n.type === 'neg' ? { type: 'group', arg: n } : n);
const llama = (name: string, ...args: Nodo[]): Nodo => ({ type: 'call', name, args });
const menos = (n: Nodo): Nodo => (es(n, 0) ? CERO : { type: 'neg', arg: grupo(n) });

const mas = (a: Nodo, b: Nodo): Nodo => (es(a, 0) ? b : es(b, 0) ? a : bin('+', a, b));
/**
 * The right side is bracketed because a − (b + c) would otherwise read as a − b + c when written
 * out.
 */
const resta = (a: Nodo, b: Nodo): Nodo => (es(b, 0) ? a : es(a, 0) ? menos(b) : bin('-', a, grupo(b)));
function por(a: Nodo, b: Nodo): Nodo {
  // Zero goes before one, and the other factor is dropped unseen.
  if (es(a, 0) || es(b, 0)) return CERO;
  if (es(a, 1)) return b;
  return es(b, 1) ? a : bin('*', grupo(a), grupo(b));
}
const entre = (a: Nodo, b: Nodo): Nodo => (es(a, 0) ? CERO : bin('/', grupo(a), grupo(b)));
function elevado(base: Nodo, exp: Nodo): Nodo {
  const n = escrito(exp);
  if (n === 0) return UNO;
  return n === 1 ? base : { type: 'pow', base: grupo(base), exp: grupo(exp) };
}
const cuadrado = (u: Nodo): Nodo => elevado(u, numero(2));
/**
 * Gives n − 1: 3 becomes the number 2, so `elevado` can fold what follows; a letter n stays as the
 * tree n − 1.
 */
const unoMenos = (n: Nodo): Nodo => {
  const valor = escrito(n);
  return valor === null ? resta(n, UNO) : numero(valor - 1);
};

/** The derivative of each function, in its argument. */
const FUNCIONES: Readonly<Record<string, (u: Nodo, otro?: Nodo) => Nodo | null>> = {
  // Entries give only the outer derivative; `cadena` multiplies by that of u.
  sin: (u) => llama('cos', u),
  cos: (u) => menos(llama('sin', u)),
  tan: (u) => entre(UNO, cuadrado(llama('cos', u))),
  cot: (u) => menos(entre(UNO, cuadrado(llama('sin', u)))),
  sec: (u) => entre(llama('sin', u), cuadrado(llama('cos', u))),
  csc: (u) => menos(entre(llama('cos', u), cuadrado(llama('sin', u)))),
  asin: (u) => entre(UNO, llama('sqrt', resta(UNO, cuadrado(u)))),
  acos: (u) => menos(entre(UNO, llama('sqrt', resta(UNO, cuadrado(u))))),
  atan: (u) => entre(UNO, mas(UNO, cuadrado(u))),
  sinh: (u) => llama('cosh', u),
  cosh: (u) => llama('sinh', u),
  tanh: (u) => entre(UNO, cuadrado(llama('cosh', u))),
  asinh: (u) => entre(UNO, llama('sqrt', mas(cuadrado(u), UNO))),
  acosh: (u) => entre(UNO, llama('sqrt', resta(cuadrado(u), UNO))),
  atanh: (u) => entre(UNO, resta(UNO, cuadrado(u))),
  exp: (u) => llama('exp', u),
  ln: (u) => entre(UNO, u),
  // The base is taken as constant, which `llamada` checks before using the entry.
  log: (u, base = numero(10)) => entre(UNO, por(u, llama('ln', base))),
  log10: (u) => entre(UNO, por(u, llama('ln', numero(10)))),
  log2: (u) => entre(UNO, por(u, llama('ln', numero(2)))),
  sqrt: (u) => entre(UNO, por(numero(2), llama('sqrt', u))),
  cbrt: (u) => entre(UNO, por(numero(3), cuadrado(llama('cbrt', u)))),
  // For n = 3 this is 1/(3·raizn(u, 3)²). Without an index there is no rule.
  raizn: (u, n) => (n ? entre(UNO, por(n, elevado(llama('raizn', u, n), unoMenos(n)))) : null),
};

/** Something that no rule covers. */
class SinRegla extends Error {}

class Derivador {
  /**
   * Counts visits over the whole walk, second derivatives included, so each derivation needs its
   * own instance.
   */
  private nodos = 0;

  constructor(
    private readonly x: string,
    private readonly ambito: Ambito | null,
  ) {}

  /** The letters of a name that is a product with x among them: the ax of f(x) := ax². */
  private pegadas(nombre: string): string[] | null {
    const letras = nombre === this.x ? null : letrasDe(nombre);
    // A name that already stands for something in the scope stays whole.
    if (!letras?.includes(this.x) || variableOFallo(nombre, this.ambito, null) !== undefined) return null;
    // behind a number it could be the unit
    if (PREFIJADAS_CORRIENTES.has(nombre) || SIN_PREFIJO_CORRIENTES.has(nombre)) throw new SinRegla();
    return letras;
  }

  /** The tree with its glued letters written out. A power belongs to the last of them. */
  separa(n: Nodo): Nodo {
    const letras = n.type === 'id' && !n.unitHint ? this.pegadas(n.name) : null;
    if (letras) return grupo(letras.map((name): Nodo => ({ type: 'id', name })).reduce((a, b) => bin('*', a, b)));
    // Must come before the general descent, which would split the base alone and turn ax² into
    // (a·x)².
    if (n.type === 'pow' && n.base.type === 'id') {
      const deBase = this.pegadas(n.base.name);
      if (deBase) {
        const [ultima, ...otras] = deBase.map((name): Nodo => ({ type: 'id', name })).reverse();
        const potencia: Nodo = { type: 'pow', base: ultima!, exp: this.separa(n.exp) };
        // The letters were reversed, so abx² grows from x² to b·x² and then a·(b·x²).
        return grupo(otras.reduce((a, b) => bin('*', b, a), potencia));
      }
    }
    return conHijos(n, (h) => this.separa(h));
  }

  private depende(n: Nodo): boolean {
    return n.type === 'id' ? n.name === this.x && !n.unitHint : hijos(n).some((h) => this.depende(h));
  }

  deriva(n: Nodo): Nodo {
    if (++this.nodos > MAX_NODOS) throw new SinRegla();
    // Comes before the switch so that a node without x gives 0 even when its type has no rule.
    if (!this.depende(n)) return CERO;
    switch (n.type) {
      case 'id':
        return UNO;
      case 'group':
        return this.deriva(n.arg);
      case 'neg':
        return menos(this.deriva(n.arg));
      case 'bin':
        return this.dosLados(n.op, n.left, n.right);
      case 'pow':
        return this.potencia(n.base, n.exp);
      case 'prime':
        // f′(u) becomes f″(u)·u′.
        return n.args?.length === 1 ? this.cadena({ ...n, orden: n.orden + 1 }, n.args[0]!) : this.sinRegla();
      case 'call':
        return this.llamada(n.name, n.args);
      default:
        return this.sinRegla();
    }
  }

  private sinRegla(): never {
    throw new SinRegla();
  }

  private cadena(fuera: Nodo, dentro: Nodo): Nodo {
    return por(fuera, this.deriva(dentro));
  }

  private dosLados(op: string, u: Nodo, v: Nodo): Nodo {
    const [du, dv] = [this.deriva(u), this.deriva(v)];
    if (op === '+') return mas(du, dv);
    if (op === '-') return resta(du, dv);
    if (op === '*') return mas(por(du, v), por(u, dv));
    if (op !== '/') return this.sinRegla();
    // A constant divisor stays as it is: x/2 gives 1/2, not 2/2².
    return es(dv, 0) ? entre(du, v) : entre(resta(por(du, v), por(u, dv)), cuadrado(v));
  }

  private potencia(base: Nodo, exp: Nodo): Nodo {
    const todo: Nodo = { type: 'pow', base, exp };
    const [db, de] = [this.deriva(base), this.deriva(exp)];
    // Constant exponent: x³ gives (3·x²)·1, and `por` drops the 1.
    if (es(de, 0)) return por(por(exp, elevado(base, unoMenos(exp))), db);
    const logaritmo = base.type === 'id' && base.name === 'e' ? UNO : llama('ln', base);
    const porExponente = por(todo, por(logaritmo, de));
    // 2^x needs only the first term, 2^x·ln(2). With x in both places, x^x adds x^x·(x/x).
    return es(db, 0) ? porExponente : mas(porExponente, por(todo, entre(por(exp, db), base)));
  }

  private llamada(name: string, args: Nodo[]): Nodo {
    const [u, otro, donde] = args;
    if (!u) return this.sinRegla();
    // f″ comes as the derivative of f′
    const mismaLetra = [otro, donde].every((a) => a?.type === 'id' && a.name === this.x);
    // Holds only when both the letter and the place are x; other three-argument calls end without
    // a rule.
    if (name === 'deriv' && mismaLetra) return this.deriva(this.deriva(u));
    // `hasOwn` keeps a name like toString from finding an inherited member.
    const conocida = Object.hasOwn(FUNCIONES, name) ? FUNCIONES[name]!(u, otro) : null;
    // With x in the second argument, as in log(2, x), the table does not apply, and two arguments
    // then end in `sinRegla`.
    if (conocida && (!otro || !this.depende(otro))) return this.cadena(conocida, u);
    const f = conFormula(name, this.ambito);
    if (!f || args.length !== 1) return this.sinRegla();
    // The sheet's function is not expanded: f(x²) gives f′(x²)·(2·x).
    return this.cadena({ type: 'prime', arg: { type: 'id', name }, orden: 1, args: [u] }, u);
  }
}

/** Whether the sheet has a function of that name whose formula is known. */
function conFormula(nombre: string, ambito: Ambito | null): boolean {
  // A lookup that throws counts as having no formula.
  try {
    const f = ambito?.get(nombre);
    return !!f && isFn(f) && !f.nativo && f.params.length === 1;
  } catch {
    return false;
  }
}

/** The derivative of an expression by a letter, as an expression; null where no rule applies. */
export function derivaArbol(cuerpo: Nodo, x: string, ambito: Ambito | null): Nodo | null {
  try {
    const d = new Derivador(x, ambito);
    // Splitting goes first because `depende` compares whole names: an unsplit ax would count as
    // constant and give 0.
    return d.deriva(d.separa(cuerpo));
  } catch (error) {
    // Other errors are passed on, so a real failure is not mistaken for a missing rule.
    if (error instanceof SinRegla) return null;
    throw error;
  }
}
