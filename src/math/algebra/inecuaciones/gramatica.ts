/*
 * Turns the text of an expression into a tree by recursive descent over the tokens of tokeniza.
 * Each level of Lector calls the next tighter one, and primario goes back to suma for whatever
 * stands inside parentheses, bars or a function. All levels share one cursor, a count of open bars
 * and a depth count, so a Lector serves for one text. Bases of logarithms are worked out to
 * numbers while reading, and tokens left over at the end are an error.
 */
import { num } from './arbol';
import { err } from './error';
import { constanteDe } from './fraccion';
import { type Ficha, FUNCS, tokeniza } from './lee';
import { CTES, R1, type Rac, rDeTexto, rEs, rNum, rSig, rTxt } from './rac';
import type { Nodo, NodoFn } from './tipos';

/**
 * Sums and powers share this limit, so deep nesting ends in a readable message and not in an
 * exhausted call stack.
 */
const HONDO_MAX = 100;
const BASE = 'La base de un logaritmo debe ser un número: ';

/** Reads one side of an inequality, from the loosest operator to the tightest. */
class Lector {
  private i = 0;
  /**
   * Bars open within the current parenthesis; this tells a closing bar from an opening one.
   */
  private barras = 0;
  private hondo = 0;

  constructor(
    private readonly fichas: Ficha[],
    private readonly texto: string,
  ) {}

  lee(): Nodo {
    const nodo = this.suma();
    const sobra = this.fichas[this.i];
    if (sobra) throw err(`Sobra algo al final de «${this.texto}» (cerca de «${sobra.v ?? sobra.t}»).`);
    return nodo;
  }

  /**
   * The cursor moves only on a match, so callers can test one token after another.
   */
  private toma(t: Ficha['t'], v?: string): boolean {
    const f = this.fichas[this.i];
    const es = f?.t === t && (v === undefined || f.v === v);
    if (es) this.i++;
    return es;
  }

  private suma(): Nodo {
    if (++this.hondo > HONDO_MAX) throw err('Hay demasiados paréntesis unos dentro de otros.');
    let a = this.producto();
    for (;;) {
      const o = this.toma('op', '+') ? '+' : this.toma('op', '-') ? '-' : null;
      if (!o) break;
      a = { t: 'op', o, a, b: this.producto() };
    }
    this.hondo--;
    return a;
  }

  /**
   * Groups to the left, so 6/2*3 is 9, but factors side by side bind tighter: 1/2x is 1/(2x).
   */
  private producto(): Nodo {
    let a = this.conSigno();
    for (;;) {
      const o = this.toma('op', '*') ? '*' : this.toma('op', '/') ? '/' : null;
      if (!o) return a;
      a = { t: 'op', o, a, b: this.conSigno() };
    }
  }

  /** Any number of signs and what they stand before. */
  private signos(sigue: () => Nodo): Nodo {
    let menos = 0;
    for (;;) {
      if (this.toma('op', '-')) menos++;
      else if (!this.toma('op', '+')) break;
    }
    let a = sigue();
    // Each minus adds a level to the tree, and code that walks it recursively would go as deep.
    if (menos > HONDO_MAX) throw err('Hay demasiados signos seguidos.');
    for (; menos > 0; menos--) a = { t: 'neg', a };
    return a;
  }

  private readonly conSigno = (): Nodo => this.signos(this.pegados);

  /** Factors side by side: 2x, 3(x − 1)√x. */
  private readonly pegados = (): Nodo => {
    let ultimo = this.factor();
    let a = ultimo;
    while (this.empieza()) {
      // The last factor is tested, not the product so far, so x·2 3 is refused too, while x2 is
      // read as x·2.
      if (ultimo.t === 'num' && this.fichas[this.i]!.t === 'num') {
        throw err(`Dos números seguidos: falta un operador antes de «${this.fichas[this.i]!.v}».`);
      }
      ultimo = this.factor();
      a = { t: 'op', o: '*', a, b: ultimo, implicito: true };
    }
    return a;
  };

  /**
   * Inside bars a bar after a factor closes them. In |x − |x|| the inner one opens because it
   * follows an operator, where primario takes it directly.
   */
  private empieza(): boolean {
    const f = this.fichas[this.i];
    return !!f && (['num', 'var', 'cte', 'fn', '('].includes(f.t) || (f.t === '|' && this.barras === 0));
  }

  /**
   * The exponent is read by factor itself, so 2^3^2 is 2^(3^2). An arrow field keeps its this when
   * handed to signos.
   */
  private readonly factor = (): Nodo => {
    const a = this.primario();
    if (!this.toma('op', '^')) return a;
    if (++this.hondo > HONDO_MAX) throw err('Hay demasiadas potencias unas sobre otras.');
    // After "^" a sign takes one factor: 10^-3x is 10⁻³·x.
    const b = this.signos(this.factor);
    this.hondo--;
    return { t: 'op', o: '^', a, b };
  };

  private primario(): Nodo {
    const f = this.fichas[this.i];
    if (!f) throw err('La inecuación se corta antes de tiempo: falta algo al final.');
    // Signs get this far after a root without parentheses, as in √−x; elsewhere signos has already
    // taken them.
    if (f.t === 'op' && (f.v === '-' || f.v === '+')) return this.signos(this.pegados);
    this.i++;
    switch (f.t) {
      case 'num':
        return num(rDeTexto(f.v));
      case 'cte':
        return { t: 'cte', n: f.v };
      case 'var':
        return { t: 'var', n: f.v };
      case '(':
        return this.cerrado('Falta cerrar un paréntesis.');
      case '|':
        return this.absoluto();
      case 'fn':
        return this.funcion(f);
      default:
        throw err(`Esperaba un número, una variable o un paréntesis y encontré «${f.v ?? f.t}».`);
    }
  }

  /** Up to the closing parenthesis; bars opened outside do not close inside. */
  private dentro(): Nodo {
    // In |3(2|x|)| the count restarts at the parenthesis, so the bar after 2 opens a new pair.
    const fuera = this.barras;
    this.barras = 0;
    const a = this.suma();
    this.barras = fuera;
    return a;
  }

  private cerrado(falta: string): Nodo {
    const a = this.dentro();
    if (!this.toma(')')) throw err(falta);
    return a;
  }

  private absoluto(): Nodo {
    this.barras++;
    const a = this.suma();
    this.barras--;
    if (!this.toma('|')) throw err('Falta cerrar una barra del valor absoluto: |x − 1|.');
    return { t: 'fn', n: 'abs', a };
  }

  private funcion(f: Ficha & { t: 'fn' }): Nodo {
    const n = FUNCS.get(f.v)!;
    let base: Base | null = f.base ? baseDe(num(rDeTexto(String(f.base)))) : null;
    if (this.toma('_')) base = this.subindice();
    if (!this.toma('(')) {
      if (f.v !== 'sqrt') throw err(`A «${f.v}» le faltan los paréntesis: ${f.v}(x).`);
      // The root takes the whole run of factors: √2x is √(2x).
      return { t: 'fn', n, a: this.pegados() };
    }
    const a = this.dentro();
    if (this.toma(',')) {
      if (n !== 'log') {
        throw err(
          `«${f.v}» lleva un solo argumento: ${f.v}(x). Solo el logaritmo admite dos, log(x, b), con la base detrás.`,
        );
      }
      if (base) throw err('La base del logaritmo está escrita dos veces: usa log_b(x) o log(x, b), no las dos.');
      base = baseDe(this.dentro());
    }
    if (!this.toma(')')) throw err(`Falta cerrar el paréntesis de ${f.v}( ).`);
    if (n !== 'log' || !base) return { t: 'fn', n, a };
    return Math.abs(base.base - Math.E) < 1e-15 ? { t: 'fn', n: 'ln', a } : { t: 'fn', n, a, ...base };
  }

  private subindice(): Base {
    const f = this.fichas[this.i++];
    if (f?.t === 'num') return baseDe(num(rDeTexto(f.v)));
    if (f?.t !== '(') throw err(`${BASE}log_2(x).`);
    return baseDe(this.cerrado('Falta cerrar la llave de la base del logaritmo.'));
  }
}

type Base = Required<Pick<NodoFn, 'base' | 'baseR'>>;

/**
 * The approximation flag goes to a throwaway object, so π or e in a base does not mark the
 * caller's estimate.
 */
function baseDe(nodo: Nodo): Base {
  const baseR: Rac | null = constanteDe(nodo, { aprox: false });
  if (!baseR) throw err(`${BASE}log_2(x), log_{1/2}(x) o log(x, 2).`);
  const base = nodo.t === 'cte' ? CTES[nodo.n].x : rNum(baseR);
  // The double is tested besides the rational: a tiny base may round to 0, and one too near 1 has
  // a logarithm useless as a divisor.
  if (rSig(baseR) <= 0 || rEs(baseR, R1) || Math.abs(base - 1) <= 1e-15 || base === 0) {
    throw err(`La base de un logaritmo tiene que ser positiva y distinta de 1 (llegó ${rTxt(baseR)}).`);
  }
  return { base, baseR };
}

export const parseExpr = (texto: string, vars: readonly string[] = ['x', 'y']): Nodo =>
  new Lector(tokeniza(texto, vars), texto).lee();
