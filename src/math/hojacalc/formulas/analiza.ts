import { nombreInterno } from './nombres';
import type { NodoHC, Operador, Token } from './tipos';

/** From the loosest to the tightest; all of them go from left to right. */
const NIVELES: readonly (readonly string[])[] = [
  ['=', '<>', '<', '>', '<=', '>='],
  ['&'],
  ['+', '-'],
  ['*', '/'],
  ['^'],
];

/** Deeper than anybody writes, and far from the end of the stack. */
const HONDURA = 250;

class Analizador {
  private i = 0;
  private hondo = 0;
  constructor(private readonly lista: readonly Token[]) {}

  private es(...ops: readonly string[]): string | null {
    const token = this.lista[this.i]!;
    return token.t === 'op' && ops.includes(token.v) ? token.v : null;
  }

  private pasa(op: string): boolean {
    if (!this.es(op)) return false;
    this.i++;
    return true;
  }

  private cierra(): void {
    if (!this.pasa(')')) throw new Error('Esperaba «)».');
  }

  todo(): NodoHC {
    const nodo = this.expresion();
    const resto = this.lista[this.i]!;
    if (resto.t !== 'fin') {
      throw new Error(`Sobra algo al final de la fórmula: «${'v' in resto ? visible(String(resto.v)) : ''}».`);
    }
    return nodo;
  }

  private expresion(nivel = 0): NodoHC {
    const ops = NIVELES[nivel];
    if (!ops) return this.unario();
    let nodo = this.expresion(nivel + 1);
    for (let op = this.es(...ops); op; op = this.es(...ops)) {
      this.i++;
      nodo = { t: 'bin', op: op as Operador, l: nodo, r: this.expresion(nivel + 1) };
    }
    return nodo;
  }

  private unario(): NodoHC {
    let signos = 0;
    for (let op = this.es('-', '+'); op; op = this.es('-', '+')) {
      if (op === '-') signos++;
      this.i++;
    }
    let nodo = this.primario();
    while (this.pasa('%')) nodo = { t: 'pct', a: nodo };
    for (; signos > 0; signos--) nodo = { t: 'neg', a: nodo };
    return nodo;
  }

  private primario(): NodoHC {
    const token = this.lista[this.i]!;
    switch (token.t) {
      case 'fin':
        throw new Error('La fórmula está incompleta.');
      case 'op':
        return this.parentesis(token.v);
      case 'nom':
        this.i++;
        return this.nombre(token.v);
    }
    this.i++;
    if (token.t === 'num') return { t: 'num', v: token.v };
    if (token.t === 'err') return { t: 'errlit', v: token.v };
    if (token.t === 'rng') return { t: 'rng', a: token.a, b: token.b };
    return token;
  }

  private parentesis(op: string): NodoHC {
    if (!this.pasa('(')) throw new Error(`No esperaba «${visible(op)}» aquí.`);
    const a = this.dentro(() => this.expresion());
    this.cierra();
    return { t: 'par', a };
  }

  private nombre(escrito: string): NodoHC {
    const n = nombreInterno(escrito);
    if (this.pasa('(')) return { t: 'fn', n, args: this.dentro(() => this.argumentos()) };
    if (n === 'TRUE' || n === 'FALSE') return { t: 'bool', v: n === 'TRUE' };
    return { t: 'nombre', v: escrito };
  }

  private argumentos(): NodoHC[] {
    const args: NodoHC[] = [];
    if (this.pasa(')')) return args;
    do args.push(this.es(',', ')') ? { t: 'vacio' } : this.expresion());
    while (this.pasa(','));
    this.cierra();
    return args;
  }

  private dentro<T>(lee: () => T): T {
    if (++this.hondo > HONDURA) throw new Error('La fórmula tiene demasiados paréntesis unos dentro de otros.');
    const leido = lee();
    this.hondo--;
    return leido;
  }
}

/** Users write the separator of lists as «;». */
const visible = (op: string): string => (op === ',' ? ';' : op);

/** The tree of a formula. */
export const analiza = (lista: readonly Token[]): NodoHC => new Analizador(lista).todo();
