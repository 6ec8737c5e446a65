/*
 * Reads typed set expressions into trees, and from a tree writes text or LaTeX, computes the
 * elements, or tells whether a place lies inside. The text first becomes a flat list of tokens,
 * where the meaning of «U» is settled, and a recursive reader then builds the tree. The functions
 * that use a tree walk it from the root and share no state. Input that cannot be read or evaluated
 * throws an Error whose message is meant for the student.
 */
import { Conjuntos } from '../../math/algebra/conjuntos';

export type Nombre = 'A' | 'B' | 'C';
type Hoja = Nombre | 'U' | 'vacio';
type Operador = 'union' | 'inter' | 'dif' | 'sim';

/** An expression of sets. */
export type NodoSets = { v: Hoja } | { op: 'comp'; a: NodoSets } | { op: Operador; a: NodoSets; b: NodoSets };

type Ficha = { t: '(' | ')' | 'comp' | 'no' } | { t: 'set'; v: Hoja } | { t: 'op'; v: Operador };

/**
 * A higher nivel binds tighter: A ∪ B ∩ C is read as A ∪ (B ∩ C). Lector.nivel climbs from 1 to 3,
 * so a level beyond 3 would need its bound changed too.
 */
const SIMBOLOS: Record<Operador, { txt: string; tex: string; nivel: number }> = {
  union: { txt: '∪', tex: '\\cup', nivel: 1 },
  dif: { txt: '−', tex: '-', nivel: 2 },
  sim: { txt: '△', tex: '\\,\\triangle\\,', nivel: 2 },
  inter: { txt: '∩', tex: '\\cap', nivel: 3 },
};

const op = (v: Operador): Ficha => ({ t: 'op', v });
const hoja = (v: Hoja): Ficha => ({ t: 'set', v });

/**
 * Words are stored in lower case, because the second lookup lowers the token. «U» has no entry, as
 * its meaning depends on the token before it, while «u» is always the union.
 */
const SIGNOS = new Map<string, Ficha>([
  ...['(', ')'].map((t) => [t, { t }] as [string, Ficha]),
  ...['^c', '^C', 'ᶜ', "'", '′', '’'].map((t) => [t, { t: 'comp' }] as [string, Ficha]),
  ...['¬', '~'].map((t) => [t, { t: 'no' }] as [string, Ficha]),
  ...['∪', '+', 'u', 'union', 'unión'].map((t) => [t, op('union')] as [string, Ficha]),
  ...['∩', '&', '·', 'n', 'inter', 'int'].map((t) => [t, op('inter')] as [string, Ficha]),
  ...['−', '-', '\\', '∖'].map((t) => [t, op('dif')] as [string, Ficha]),
  ...['△', 'Δ', '⊕', '⊻', 'xor', 'sim'].map((t) => [t, op('sim')] as [string, Ficha]),
  ...['∅', 'Ø', '{}', 'vacio', 'vacío'].map((t) => [t, hoja('vacio')] as [string, Ficha]),
  ...['no', 'not'].map((t) => [t, { t: 'no' }] as [string, Ficha]),
  ['a', hoja('A')],
  ['b', hoja('B')],
  ['c', hoja('C')],
]);

/**
 * The alternatives are tried in order. Letters are taken as a run, so «AB» is one unknown word and
 * not two sets, and the last alternative takes whatever is left, so that no character is skipped
 * unnoticed.
 */
const FICHA = /\s+|\^[cC](?![A-Za-z])|\{\s*\}|[A-Za-zíó]+|[\s\S]/gu;
/**
 * The limit also bounds how deep parentheses can nest, and with that the recursion over tokens and
 * tree.
 */
const LARGO_MAX = 1000;

/** After an operand an operator is due: there «U» is the union, and where a set is due it is the universal one. */
const trasOperando = (f: Ficha | undefined): boolean => f?.t === 'set' || f?.t === ')' || f?.t === 'comp';

function fichas(texto: string): Ficha[] {
  if (texto.length > LARGO_MAX) throw new Error('La expresión es demasiado larga.');
  const lista: Ficha[] = [];
  for (const [t] of texto.matchAll(FICHA)) {
    if (!t.trim()) continue;
    if (t === 'U') {
      // «A U B» gives A, union, B, but in «U − A» nothing comes before the «U», so it is the
      // universal set.
      lista.push(trasOperando(lista.at(-1)) ? op('union') : hoja('U'));
      continue;
    }
    // The first lookup finds «{ }» as «{}», the second finds «XOR» or «Unión».
    const ficha = SIGNOS.get(t.replace(/\s/g, '')) ?? SIGNOS.get(t.toLowerCase());
    if (ficha) lista.push(ficha);
    else if (/^[A-Za-zíó]/.test(t)) {
      throw new Error(`No entiendo «${t}». Los conjuntos son A, B, C y U; el complemento se escribe Aᶜ, A' o A^c.`);
    } else throw new Error(`No entiendo el símbolo «${t}» en la expresión.`);
  }
  return lista;
}

/** A token as messages name it. */
function nombre(f: Ficha): string {
  if (f.t === 'op') return SIMBOLOS[f.v].txt;
  if (f.t === 'set') return f.v;
  return f.t === 'comp' ? 'ᶜ' : f.t;
}

class Lector {
  private i = 0;
  constructor(private readonly lista: readonly Ficha[]) {}

  todo(): NodoSets {
    if (!this.lista.length) throw new Error('La expresión está vacía.');
    const n = this.nivel(1);
    const sobra = this.lista[this.i];
    // In «A B» no operator joins the two, so B is left over and named here.
    if (sobra) throw new Error(`Sobra algo al final de la expresión (cerca de «${nombre(sobra)}»).`);
    return n;
  }

  private nivel(n: number): NodoSets {
    if (n > 3) return this.sufijos();
    let a = this.nivel(n + 1);
    for (let f = this.lista[this.i]; f?.t === 'op' && SIMBOLOS[f.v].nivel === n; f = this.lista[this.i]) {
      this.i++;
      // The right side is read one level tighter, which leaves operators of the same level to this
      // loop: A − B − C becomes (A − B) − C.
      a = { op: f.v, a, b: this.nivel(n + 1) };
    }
    return a;
  }

  private sufijos(): NodoSets {
    let a = this.primario();
    for (; this.lista[this.i]?.t === 'comp'; this.i++) a = { op: 'comp', a };
    return a;
  }

  private primario(): NodoSets {
    const f = this.lista[this.i++];
    if (!f) throw new Error('La expresión se corta antes de tiempo.');
    if (f.t === 'set') return { v: f.v };
    // The negation takes its operand with any suffixes but no binary operator: ¬A ∩ B is (¬A) ∩ B,
    // and ¬Aᶜ negates Aᶜ.
    if (f.t === 'no') return { op: 'comp', a: this.sufijos() };
    if (f.t !== '(') throw new Error(`Esperaba un conjunto (A, B, C, U) y encontré «${nombre(f)}».`);
    // Parentheses start again at the loosest level and leave no node in the tree, so escribeSets
    // has to work out where they belong.
    const a = this.nivel(1);
    if (this.lista[this.i++]?.t !== ')') throw new Error('Falta cerrar un paréntesis.');
    return a;
  }
}

/** Reads (A ∪ B)ᶜ ∩ C. */
export const leeSets = (texto: string): NodoSets => new Lector(fichas(texto)).todo();

const dosOperandos = (n: NodoSets): n is Extract<NodoSets, { b: NodoSets }> => 'b' in n;

/** The expression with the parentheses that a student needs, in plain text or in LaTeX. */
export function escribeSets(n: NodoSets, modo: 'txt' | 'tex'): string {
  if ('v' in n) return n.v !== 'vacio' ? n.v : modo === 'txt' ? '∅' : '\\varnothing';
  if (!dosOperandos(n)) {
    const a = dosOperandos(n.a) ? `(${escribeSets(n.a, modo)})` : escribeSets(n.a, modo);
    if (modo === 'txt') return `${a}ᶜ`;
    // a power of a power needs its braces
    return `${'op' in n.a && !dosOperandos(n.a) ? `{${a}}` : a}^{c}`;
  }
  const lado = (hijo: NodoSets): string => {
    // Union and intersection are associative, so A ∪ (B ∪ C) can drop its parentheses. A − (B − C)
    // cannot, and mixed operators keep theirs even where precedence would do.
    const suelto = !dosOperandos(hijo) || (hijo.op === n.op && (n.op === 'union' || n.op === 'inter'));
    return suelto ? escribeSets(hijo, modo) : `(${escribeSets(hijo, modo)})`;
  };
  return `${lado(n.a)} ${SIMBOLOS[n.op][modo]} ${lado(n.b)}`;
}

export type Sets = Partial<Record<Nombre | 'U', readonly string[]>>;

/**
 * The functions are called through this table, so they must not expect Conjuntos as their `this`.
 */
const OPERACIONES = {
  union: Conjuntos.union,
  inter: Conjuntos.interseccion,
  dif: Conjuntos.diferencia,
  sim: Conjuntos.simetrica,
};

function valorDe(v: Hoja, S: Sets): readonly string[] {
  if (v === 'vacio') return [];
  const A = S[v];
  // An empty array is truthy: a set given with no elements is accepted, and only one absent from S
  // throws.
  if (A) return A;
  throw new Error(
    v === 'U'
      ? 'Para usar U en la expresión hay que escribir el universal.'
      : `La expresión usa ${v}, pero ${v} está vacío: escríbelo o quítalo de la expresión.`,
  );
}

/** The set that an expression gives. */
export function evaluaSets(n: NodoSets, S: Sets): readonly string[] {
  if ('v' in n) return valorDe(n.v, S);
  if (dosOperandos(n)) return OPERACIONES[n.op](evaluaSets(n.a, S), evaluaSets(n.b, S));
  if (!S.U) throw new Error('Para el complemento (ᶜ) hace falta el universal U.');
  return Conjuntos.complemento(evaluaSets(n.a, S), S.U);
}

const DENTRO: Record<Operador, (a: boolean, b: boolean) => boolean> = {
  union: (a, b) => a || b,
  inter: (a, b) => a && b,
  dif: (a, b) => a && !b,
  sim: (a, b) => a !== b,
};

/** Whether a place belongs to the expression, told in which sets it lies. */
export function perteneceA(n: NodoSets, en: Partial<Record<Nombre, boolean>>): boolean {
  // A set that `en` does not name counts as not containing the place. With only C true, (A ∪ B)ᶜ ∩
  // C gives !(false || false) && true, so the place is inside.
  if ('v' in n) return n.v === 'U' || (n.v !== 'vacio' && !!en[n.v]);
  if (dosOperandos(n)) return DENTRO[n.op](perteneceA(n.a, en), perteneceA(n.b, en));
  return !perteneceA(n.a, en);
}
