import { nodoTxt } from './arbol';
import { err } from './error';
import { constanteDe, type Fraccion, inversa, mas, por } from './fraccion';
import { pConst, pEsCero, pNeg } from './poli';
import { CTES, R0, R1, type Rac, rEntero, rNum } from './rac';
import type { Estima, Nodo } from './tipos';

/** a + b·√g of root number k; a, b and g hold only earlier roots. Without roots, a quotient of polynomials. */
interface Doble {
  k: number;
  a: Elemento;
  b: Elemento;
}
type Elemento = Fraccion | Doble;

const EXPONENTE_MAX = 12;
const RAICES_MAX = 3;

const numero = (v: Rac): Fraccion => ({ P: pConst(v), Q: [R1] });
const CERO = numero(R0);

const nivel = (x: Elemento): number => ('k' in x ? x.k : -1);
const esNulo = (x: Elemento): boolean => ('k' in x ? esNulo(x.a) && esNulo(x.b) : pEsCero(x.P));
const opuesto = (x: Elemento): Elemento =>
  'k' in x ? { k: x.k, a: opuesto(x.a), b: opuesto(x.b) } : { P: pNeg(x.P), Q: x.Q };
/** The two parts of x seen from root k. */
const partes = (x: Elemento, k: number): [Elemento, Elemento] => ('k' in x && x.k === k ? [x.a, x.b] : [x, CERO]);

function suma(x: Elemento, y: Elemento): Elemento {
  if (!('k' in x || 'k' in y)) return mas(x, y);
  const k = Math.max(nivel(x), nivel(y));
  const [[a, b], [c, d]] = [partes(x, k), partes(y, k)];
  return { k, a: suma(a, c), b: suma(b, d) };
}

/** Arithmetic with square roots of one variable, each a letter whose square is known. */
export class Torre {
  private readonly raices: { texto: string; g: Elemento }[] = [];

  constructor(
    private readonly v: string,
    private readonly estima: Estima,
  ) {}

  private producto(x: Elemento, y: Elemento): Elemento {
    if (esNulo(x) || esNulo(y)) return CERO;
    if (!('k' in x || 'k' in y)) return por(x, y);
    const k = Math.max(nivel(x), nivel(y));
    const [[a, b], [c, d]] = [partes(x, k), partes(y, k)];
    const cuadrado = this.producto(this.producto(b, d), this.raices[k]!.g);
    return {
      k,
      a: suma(this.producto(a, c), cuadrado),
      b: suma(this.producto(a, d), this.producto(b, c)),
    };
  }

  /** x times its conjugate in its last root, which is gone from it. */
  private norma({ k, a, b }: Doble): Elemento {
    return suma(this.producto(a, a), opuesto(this.producto(this.producto(b, b), this.raices[k]!.g)));
  }

  private inverso(x: Elemento): Elemento {
    if (esNulo(x)) throw err('Aparece una división entre cero.');
    if (!('k' in x)) return inversa(x);
    return this.producto({ k: x.k, a: x.a, b: opuesto(x.b) }, this.inverso(this.norma(x)));
  }

  private potencia(base: Elemento, exponente: Nodo): Elemento | null {
    const k = constanteDe(exponente, this.estima);
    if (!k || !rEntero(k) || Math.abs(rNum(k)) > EXPONENTE_MAX) return null;
    const n = rNum(k);
    let r: Elemento = numero(R1);
    for (let i = 0; i < Math.abs(n); i++) r = this.producto(r, base);
    return n < 0 ? this.inverso(r) : r;
  }

  private raiz(dentro: Nodo): Elemento | null {
    const texto = nodoTxt(dentro);
    let k = this.raices.findIndex((r) => r.texto === texto);
    if (k < 0) {
      const g = this.lee(dentro);
      if (!g || this.raices.length === RAICES_MAX) return null;
      k = this.raices.push({ texto, g }) - 1;
    }
    return { k, a: CERO, b: numero(R1) };
  }

  private lee(n: Nodo): Elemento | null {
    switch (n.t) {
      case 'num':
        return numero(n.v);
      case 'cte':
        this.estima.aprox = true;
        return numero(CTES[n.n].v);
      case 'var':
        return n.n === this.v ? { P: [R0, R1], Q: [R1] } : null;
      case 'neg': {
        const a = this.lee(n.a);
        return a && opuesto(a);
      }
      case 'fn':
        return n.n === 'sqrt' ? this.raiz(n.a) : null;
      case 'op': {
        const a = this.lee(n.a);
        if (!a || n.o === '^') return a && this.potencia(a, n.b);
        const b = this.lee(n.b);
        if (!b) return null;
        if (n.o === '+' || n.o === '-') return suma(a, n.o === '+' ? b : opuesto(b));
        return this.producto(a, n.o === '*' ? b : this.inverso(b));
      }
    }
  }

  /**
   * A quotient of polynomials without roots that vanishes wherever the tree does: squaring, as often as there are roots.
   * It may vanish elsewhere too. Null when the tree holds anything else.
   */
  sinRaices(nodo: Nodo): Fraccion | null {
    let x = this.lee(nodo);
    while (x && 'k' in x) x = this.norma(x);
    return x;
  }
}
