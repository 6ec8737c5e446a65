/*
 * Evaluates a vector expression while reading it, with no tree in between. Each level of
 * precedence is a method that calls the next tighter one: sums, products and quotients, cross
 * products, signs and powers, and last numbers, names, parentheses and bars, the last two starting
 * again from sums. They share the position in the text and the count of open bars. The position is
 * never reset, so a reader serves for one reading.
 */
import { numeroEscrito } from '../../../../core/comun/bloque';
import {
  cociente,
  esVector,
  medida,
  opuesto,
  potencia,
  producto,
  suma,
  type ValorExpresion,
  vectorial,
} from './cuenta';

const NUMERO = /\d+(?:[.,]\d+)?(?:e[+-]?\d+)?/iy;
const NOMBRE = /[A-Za-z_]\w*/y;
/** An x that multiplies two vectors. */
const ASPA = /x(?=\s*[A-Za-z_(|])/y;
const EMPIEZA_FACTOR = /[\w(]/;

/** Reads and computes at once an expression over vectors: × binds tighter than ·, and what stands side by side multiplies. */
export class Lector {
  private i = 0;
  private barras = 0;

  constructor(
    private readonly texto: string,
    private readonly vector: (nombre: string) => ValorExpresion | null,
    private readonly escalar: (nombre: string) => ValorExpresion,
  ) {}

  todo(): ValorExpresion {
    const valor = this.suma();
    const resto = this.resto();
    if (resto) throw new Error(`Sobra «${resto.trim()}» al final.`);
    return valor;
  }

  private resto(): string {
    while (this.texto[this.i] === ' ') this.i++;
    return this.texto.slice(this.i);
  }

  private toma(signos: string): string | null {
    const c = this.resto()[0];
    if (!c || !signos.includes(c)) return null;
    this.i++;
    return c;
  }

  /**
   * The patterns are sticky and shared by all readers, so the position has to be set before each
   * use. Only a match moves the reader on.
   */
  private casa(patron: RegExp): string | null {
    this.resto();
    patron.lastIndex = this.i;
    const hallado = patron.exec(this.texto)?.[0] ?? null;
    if (hallado) this.i += hallado.length;
    return hallado;
  }

  private suma(): ValorExpresion {
    let a = this.termino();
    for (let signo = this.toma('+-'); signo; signo = this.toma('+-'))
      a = suma(a, this.termino(), signo === '+' ? 1 : -1);
    return a;
  }

  /**
   * Works from left to right, also where the sign is left out: 6/2A is (6/2)·A.
   */
  private termino(): ValorExpresion {
    let a = this.cruz();
    for (;;) {
      const signo = this.toma('*·/');
      if (signo === '/') a = cociente(a, this.cruz());
      else if (signo || this.sigueFactor()) a = producto(a, this.cruz());
      else return a;
    }
  }

  /**
   * While bars are open a «|» can only close them; otherwise it begins a factor, as in 2|A|.
   */
  private sigueFactor(): boolean {
    const c = this.resto()[0];
    return !!c && (EMPIEZA_FACTOR.test(c) || (c === '|' && this.barras === 0));
  }

  private cruz(): ValorExpresion {
    let a = this.conSigno();
    // The letter x is a product only behind a vector; behind a number it is read as a name.
    while (this.toma('×') || (esVector(a) && this.casa(ASPA))) a = vectorial(a, this.conSigno());
    return a;
  }

  /**
   * A sign covers the whole power: -2^2 is -4. The exponent comes through here too, so 2^-1 is
   * valid and 2^3^2 is 2^9 = 512.
   */
  private conSigno(): ValorExpresion {
    const signo = this.toma('+-');
    if (signo) return signo === '-' ? opuesto(this.conSigno()) : this.conSigno();
    const base = this.primario();
    return this.toma('^') ? potencia(base, this.conSigno()) : base;
  }

  private primario(): ValorExpresion {
    if (this.toma('(')) {
      // bars that were open outside do not close in here
      const fuera = this.barras;
      this.barras = 0;
      const dentro = this.suma();
      this.barras = fuera;
      if (!this.toma(')')) throw new Error('Falta un paréntesis de cierre.');
      return dentro;
    }
    if (this.toma('|')) {
      this.barras++;
      const dentro = this.suma();
      this.barras--;
      if (!this.toma('|')) throw new Error('Falta la barra de cierre de |…|.');
      return medida(dentro);
    }
    const numero = this.casa(NUMERO);
    if (numero) return { s: numeroEscrito(numero), d: null };
    const nombre = this.casa(NOMBRE);
    if (nombre) return this.valorDe(nombre);
    const resto = this.resto();
    throw new Error(resto ? `No entiendo «${resto.slice(0, 6)}».` : 'La operación está incompleta.');
  }

  private valorDe(nombre: string): ValorExpresion {
    const entero = this.vector(nombre);
    if (entero) return entero;
    // «AxB»: the first vector is taken, and the x read as the product
    const x = /(?<=.)x(?=[A-Za-z_])/.exec(nombre)?.index ?? 0;
    const primero = x > 0 && this.vector(nombre.slice(x + 1)) ? this.vector(nombre.slice(0, x)) : null;
    if (!primero) return this.escalar(nombre);
    // In «AxB» 3 characters were taken and the x is at 1: 2 are given back, and cruz finds the
    // product there.
    this.i -= nombre.length - x;
    return primero;
  }
}
