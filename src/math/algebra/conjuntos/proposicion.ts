/*
 * Parses a proposition into a tree, evaluates the tree under given truth values and writes it back
 * with symbols. Lector walks the tokens by recursive descent, one level of binding strength at a
 * time, and gathers the variables on the way. The writer relies on how the parser groups, so a
 * change to the side on which chains group must be matched there.
 */
import { type Conectivo, type Ficha, SIMBOLO, tokLogica } from './lexico';

export type Arbol = { cte: boolean } | { v: string } | { op: Conectivo; a: Arbol; b?: Arbol };

export interface Proposicion {
  arbol: Arbol;
  /** In order of appearance. */
  vars: string[];
}

/** How tightly each connective holds; only the implication groups to the right. */
const NIVEL: Record<Conectivo, number> = { sii: 1, si: 2, o: 3, nor: 3, xor: 4, y: 5, nand: 5, no: 6 };
/**
 * One above the tightest binary level; nivel stops climbing here and reads a single operand.
 */
const PRIMARIO = 6;
/**
 * Bounds the recursion of the parser; a chain such as p ∧ q ∧ r grows in a loop and does not count
 * towards it.
 */
const HONDO_MAX = 300;

/**
 * Good for one reading: the position, the depth and the variables are not reset.
 */
class Lector {
  private i = 0;
  private hondo = 0;
  readonly vars = new Set<string>();

  constructor(private readonly fichas: Ficha[]) {}

  lee(): Arbol {
    const arbol = this.nivel(1);
    const sobra = this.fichas[this.i];
    if (!sobra) return arbol;
    const nombre = nombreDe(sobra);
    throw new Error(
      sobra.t === 'cte'
        ? `Falta un conectivo antes de «${nombre}»: dos proposiciones seguidas hay que unirlas con ∧, ∨, →…`
        : `Sobra algo al final de la proposición (cerca de «${nombre}»).`,
    );
  }

  private conectivo(n: number): Conectivo | null {
    const f = this.fichas[this.i];
    if (f?.t !== 'op' || NIVEL[f.v] !== n || f.v === 'no') return null;
    this.i++;
    return f.v;
  }

  /**
   * In «p ∨ q ∧ r», level 3 takes p and ∨ and asks level 4 for the right side, which reaches level
   * 5 and returns q ∧ r whole.
   */
  private nivel(n: number): Arbol {
    if (n === PRIMARIO) return this.primario();
    let a = this.nivel(n + 1);
    for (let op = this.conectivo(n); op; op = this.conectivo(n)) {
      // Calling the same level again takes in the rest of the chain, so p → q → r becomes p → (q →
      // r); the other connectives climb one level and group to the left.
      if (op === 'si') return { op, a, b: this.baja(() => this.nivel(n)) };
      a = { op, a, b: this.nivel(n + 1) };
    }
    return a;
  }

  private baja(lee: () => Arbol): Arbol {
    if (++this.hondo > HONDO_MAX) throw new Error('La proposición tiene demasiadas partes unas dentro de otras.');
    const a = lee();
    this.hondo--;
    return a;
  }

  private primario(): Arbol {
    const f = this.fichas[this.i++];
    if (!f) throw new Error('La proposición se corta antes de tiempo.');
    if (f.t === '(') {
      const a = this.baja(() => this.nivel(1));
      if (this.fichas[this.i++]?.t !== ')') throw new Error('Falta cerrar un paréntesis.');
      return a;
    }
    if (f.t === 'cte') return { cte: f.v };
    if (f.t === 'var') {
      this.vars.add(f.v);
      return { v: f.v };
    }
    // Takes just one operand, so ¬p ∧ q is (¬p) ∧ q.
    if (f.t === 'op' && f.v === 'no') return { op: 'no', a: this.baja(() => this.primario()) };
    // Only connectives written as words carry orig, so «y ∧ p» gets this hint and «∧ p» the
    // general message.
    if (f.t === 'op' && f.orig) {
      throw new Error(
        `La palabra «${f.orig}» se lee como el conectivo ${SIMBOLO.get(f.v)}, no como variable: usa otras letras (p, q, r, s, t…).`,
      );
    }
    throw new Error(`Esperaba una proposición y encontré «${f.v ?? f.t}».`);
  }
}

const nombreDe = (f: Ficha): string => ('orig' in f && f.orig ? f.orig : String(f.v ?? f.t));

/** Reads a proposition. */
export function analiza(texto: string): Proposicion {
  const fichas = tokLogica(texto);
  if (!fichas.length) throw new Error('Escribe una proposición, por ejemplo «p ∧ (q → r)».');
  const lector = new Lector(fichas);
  const arbol = lector.lee();
  return { arbol, vars: [...lector.vars] };
}

const TABLAS: Record<Conectivo, (a: boolean, b: boolean) => boolean> = {
  no: (a) => !a,
  y: (a, b) => a && b,
  o: (a, b) => a || b,
  xor: (a, b) => a !== b,
  si: (a, b) => !a || b,
  sii: (a, b) => a === b,
  nand: (a, b) => !(a && b),
  nor: (a, b) => !(a || b),
};

export function opera(op: Conectivo, a: boolean, b: boolean): boolean {
  if (!Object.hasOwn(TABLAS, op)) throw new Error(`Conectivo desconocido: ${op}`);
  return TABLAS[op](a, b);
}

export type Valores = Readonly<Record<string, boolean>>;

/** The truth value; a variable without one counts as false. */
export function evalua(n: Arbol, valores: Valores): boolean {
  if ('cte' in n) return n.cte;
  // hasOwn keeps a variable called toString from finding the inherited method, which would count
  // as true.
  if ('v' in n) return Object.hasOwn(valores, n.v) && !!valores[n.v];
  return opera(n.op, evalua(n.a, valores), n.b ? evalua(n.b, valores) : false);
}

/** Connectives whose chains nobody reads in two ways. */
const EN_CADENA = new Set<Conectivo>(['y', 'o']);

/** The proposition with its symbols; compound parts stand in parentheses, as on the board. */
export function aTexto(n: Arbol): string {
  if ('cte' in n) return n.cte ? '⊤' : '⊥';
  if ('v' in n) return n.v;
  const lado = (hijo: Arbol, sigue: boolean): string => {
    // A chain of ∧ or ∨ drops its parentheses only on the left, where the parser would group it
    // anyway.
    const suelto = !('op' in hijo) || hijo.op === 'no' || (sigue && hijo.op === n.op && EN_CADENA.has(n.op));
    return suelto ? aTexto(hijo) : `(${aTexto(hijo)})`;
  };
  const simbolo = SIMBOLO.get(n.op);
  return n.b ? `${lado(n.a, true)} ${simbolo} ${lado(n.b, false)}` : simbolo + lado(n.a, false);
}
