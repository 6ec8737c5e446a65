/*
 * Reads a typed formula into a tree by recursive descent. `fichas` cuts the text into numbers,
 * names and signs, and `Lector` goes through that list with one index that never moves back. Sums
 * call products, products call factors and factors call atoms, so what binds tighter ends up
 * deeper in the tree. Unknown characters, unclosed brackets and leftovers throw a SyntaxError,
 * with no partial tree.
 */
import { SIN_PARENTESIS } from '../../../core/lenguaje/funciones';

/** What somebody typed, as it was put together: parentheses are kept, since they say what belongs together. */
export type Arbol =
  | { tipo: 'numero' | 'nombre'; texto: string }
  | { tipo: 'grupo' | 'barras' | 'menos'; de: Arbol }
  | { tipo: 'llamada'; nombre: string; args: Arbol[] }
  /** sen 2x */
  | { tipo: 'suelta'; nombre: string; de: Arbol }
  | { tipo: '+' | '-' | '*' | '/' | '^' | 'junto'; a: Arbol; b: Arbol };

/**
 * The sticky flag makes each match start where the last one ended, so a foreign character fails
 * instead of being skipped. `2e3` is one number, while `2ex` is 2 and the name `ex`.
 */
const FICHA = /\s*(?:((?:\d*\.?\d+)(?:[eE][+-]?\d+)?)|([\p{L}_][\p{L}\d_]*)|([-+*/^(),|·×−]))/uy;
const IGUALES: Readonly<Record<string, string>> = { '·': '*', '×': '*', '−': '-' };

interface Ficha {
  clase: 'numero' | 'nombre' | 'signo';
  texto: string;
}

function fichas(texto: string): Ficha[] {
  const lista: Ficha[] = [];
  // The expression is shared between calls, and a finished run leaves its position at the end of
  // the previous text.
  FICHA.lastIndex = 0;
  for (let hasta = 0; hasta < texto.length; hasta = FICHA.lastIndex) {
    const m = FICHA.exec(texto);
    if (!m) throw new SyntaxError(texto);
    const [, numero, nombre, signo = ''] = m;
    if (numero !== undefined) lista.push({ clase: 'numero', texto: numero });
    else if (nombre !== undefined) lista.push({ clase: 'nombre', texto: nombre });
    else lista.push({ clase: 'signo', texto: IGUALES[signo] ?? signo });
  }
  return lista;
}

class Lector {
  private i = 0;

  constructor(private readonly lista: readonly Ficha[]) {}

  todo(): Arbol {
    const suma = this.suma();
    // Catches what no rule consumed, such as the closing parenthesis in `x)`.
    if (this.i < this.lista.length) throw new SyntaxError();
    return suma;
  }

  /**
   * Moves on only when the next sign is one of those asked for, so a null leaves the position as
   * it was and another rule can be tried.
   */
  private toma(...signos: string[]): string | null {
    const f = this.lista[this.i];
    if (f?.clase !== 'signo' || !signos.includes(f.texto)) return null;
    this.i++;
    return f.texto;
  }

  private espera(signo: string): void {
    if (!this.toma(signo)) throw new SyntaxError(signo);
  }

  /**
   * Groups to the left: `a - b - c` is (a − b) − c.
   */
  private suma(): Arbol {
    let a = this.producto();
    for (let op = this.toma('+', '-'); op; op = this.toma('+', '-')) {
      a = { tipo: op as '+' | '-', a, b: this.producto() };
    }
    return a;
  }

  /**
   * Side by side ranks the same as `*` and `/`, from left to right: `1/2x` is read as 1/2 times x.
   */
  private producto(): Arbol {
    let a = this.factor();
    for (;;) {
      const op = this.toma('*', '/');
      if (!op && !this.sigueOtro()) return a;
      a = { tipo: (op as '*' | '/' | null) ?? 'junto', a, b: this.factor() };
    }
  }

  /** A factor right after another, with nothing between them. */
  private sigueOtro(): boolean {
    const f = this.lista[this.i];
    // A bar does not count as the start of a factor, since it may be the one that closes `|x|`.
    return f !== undefined && (f.clase !== 'signo' || f.texto === '(');
  }

  /**
   * The sign is taken before the power, so `-x^2` is the negative of x². The exponent is a factor
   * again, which allows `2^-1` and makes `2^3^2` mean 2^(3^2).
   */
  private factor(): Arbol {
    const signo = this.toma('-', '+');
    if (signo) return signo === '-' ? { tipo: 'menos', de: this.factor() } : this.factor();
    const a = this.atomo();
    return this.toma('^') ? { tipo: '^', a, b: this.factor() } : a;
  }

  private atomo(): Arbol {
    if (this.toma('(')) return this.cerrado('grupo', ')');
    if (this.toma('|')) return this.cerrado('barras', '|');
    const f = this.lista[this.i++];
    if (!f || f.clase === 'signo') throw new SyntaxError();
    // Any name right before a parenthesis is a call, `x(x-2)` included; whether it multiplies is
    // not decided here.
    if (f.clase === 'nombre' && this.toma('(')) return { tipo: 'llamada', nombre: f.texto, args: this.argumentos() };
    if (f.clase === 'nombre' && SIN_PARENTESIS.has(f.texto) && this.sigueLetra()) return this.suelta(f.texto);
    return { tipo: f.clase, texto: f.texto };
  }

  private sigueLetra(): boolean {
    const f = this.lista[this.i];
    return f !== undefined && f.clase !== 'signo';
  }

  /** Its argument goes on up to a sign or the next function. */
  private suelta(nombre: string): Arbol {
    let de = this.factor();
    // In `ln 2x cos x` the logarithm takes 2 and x, then stops at `cos`, which `producto` picks up
    // as the next factor.
    while (this.sigueLetra() && !SIN_PARENTESIS.has(this.lista[this.i]!.texto)) {
      de = { tipo: 'junto', a: de, b: this.factor() };
    }
    return { tipo: 'suelta', nombre, de };
  }

  /**
   * The opening sign has been taken already; this reads the inside and demands the closing one.
   */
  private cerrado(tipo: 'grupo' | 'barras', cierre: string): Arbol {
    const de = this.suma();
    this.espera(cierre);
    return { tipo, de };
  }

  private argumentos(): Arbol[] {
    // `f()` has an empty list of arguments, but `f(a,)` throws, since a sum must follow each
    // comma.
    if (this.toma(')')) return [];
    const args = [this.suma()];
    while (this.toma(',')) args.push(this.suma());
    this.espera(')');
    return args;
  }
}

/** Throws when the text is no formula. */
export const lee = (texto: string): Arbol => new Lector(fichas(texto)).todo();
