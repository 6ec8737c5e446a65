/*
 * Turns set literals, set operators, set relations and power sets into values. Tree nodes enter
 * through conjuntoLiteral, setop and setrel, which evaluate the sides and pass the values on to be
 * checked and combined. Lists become sets in hazConjunto, which refuses unfit elements, drops
 * repeats, limits the size and sorts. Later steps lean on that: strict inclusion compares element
 * counts, and partes picks subsets without sorting their elements again. A name without a value is
 * a letter inside braces but an error as an operand of ∪ or ⊆. No state is kept here; notices go
 * out through the context.
 */
import { EvalError } from '../comun/errores';
import type { Nodo, NodoSet, NodoSetop, NodoSetrel, OpBinario, OpConjunto, OpRelacion } from '../lenguaje/tipos';
import { dimEq } from '../unidades/dimension';
import { cifras } from '../unidades/formato';
import type { Quantity } from '../unidades/tipos';
import { type Ambito, avisa, type Contexto } from './contexto';
import { evaluate } from './despacho';
import { mismoElemento, pertenece, subconjunto } from './igualdad';
import { textoConjunto } from './muestra';
import { VALOR_LOGICO } from './nombres';
import {
  Bool,
  Conjunto,
  isBool,
  isConjunto,
  isLetra,
  isMatrix,
  isQuantity,
  Letra,
  type Matrix,
  tipo,
  type Valor,
  vec,
} from './valores';
import { variableQueTapa } from './variables';

const MAX_CONJUNTO = 2000;
/**
 * The message in partes has 4096 = 2^12 written out, so it has to change together with this limit.
 */
const MAX_PARTES = 12;

/**
 * Classes come out in the order in which their first member appears: 3 m, 2 s, 1 m gives [3 m, 1
 * m] and [2 s]. A class is created with one member, so c[0] exists.
 */
const agrupaClases = (magnitudes: Quantity[]): Quantity[][] => {
  const clases: Quantity[][] = [];
  for (const q of magnitudes) {
    const clase = clases.find((c) => dimEq(c[0]!.dim, q.dim, true));
    if (clase) clase.push(q);
    else clases.push([q]);
  }
  return clases;
};

const ALFABETO = new Intl.Collator('es');
/**
 * Truth values, then matrices, then sets. Equal ranks with equal sizes keep the order they came
 * in, because the sort is stable.
 */
const rangoDeResto = (v: Valor): number => (isBool(v) ? 0 : isMatrix(v) ? 1 : 2);
const tamano = (v: Valor): number => (isConjunto(v) ? v.elems.length : 0);

/** Numbers by class and size, then letters by the alphabet, then truth values, vectors and sets by their size. */
function ordenCanonico(lista: readonly Valor[]): Valor[] {
  const letras = lista.filter(isLetra).sort((a, b) => ALFABETO.compare(a.letra, b.letra));
  const resto = lista.filter((v) => !isQuantity(v) && !isLetra(v));
  resto.sort((a, b) => rangoDeResto(a) - rangoDeResto(b) || tamano(a) - tamano(b));
  // The sort works on the fresh arrays of agrupaClases, so the caller's list keeps its order.
  const numeros = agrupaClases(lista.filter(isQuantity)).flatMap((clase) => clase.sort((a, b) => a.si - b.si));
  return [...numeros, ...letras, ...resto];
}

function exigeElemento(v: Valor): void {
  if (![isQuantity, isLetra, isConjunto, isMatrix, isBool].some((es) => es(v))) {
    throw new EvalError(
      `Un conjunto tiene números, letras, vectores u otros conjuntos; ${tipo(v)} no puede ser un elemento.`,
    );
  }
  // NaN has no place in an order by size, and the search for repeats among neighbours depends on
  // such an order.
  if (isQuantity(v) && Number.isNaN(v.si)) {
    throw new EvalError('Un elemento de un conjunto no puede ser un número indefinido.');
  }
}

/** Drops the quantities that repeat, comparing neighbours in the order of size instead of each pair. */
function magnitudesDistintas(lista: Quantity[]): Quantity[] {
  return agrupaClases(lista).flatMap((clase) => {
    // The original position i breaks ties. It also decides between two equal infinities, whose
    // difference is NaN and therefore falls through to the second term.
    const orden = clase.map((q, i) => ({ q, i })).sort((a, b) => a.q.si - b.q.si || a.i - b.i);
    const distintas: { q: Quantity; i: number }[] = [];
    for (const uno of orden) {
      const previo = distintas.at(-1);
      // Of two equal quantities the one written first stays, even when rounding noise sorts it
      // second; that keeps the form in which the user first wrote it.
      if (!previo || !mismoElemento(previo.q, uno.q)) distintas.push(uno);
      else if (uno.i < previo.i) distintas[distintas.length - 1] = uno;
    }
    return distintas.map(({ q }) => q);
  });
}

function distintos(lista: readonly Valor[]): Valor[] {
  const quedan: Valor[] = magnitudesDistintas(lista.filter(isQuantity));
  const letras = new Map(lista.filter(isLetra).map((l) => [l.letra, l]));
  const otros: Valor[] = [];
  // These values have no order by size to bring equal ones together, so a new one is compared with
  // those already kept.
  for (const v of lista) if (!isQuantity(v) && !isLetra(v) && !otros.some((o) => mismoElemento(o, v))) otros.push(v);
  return [...quedan, ...letras.values(), ...otros];
}

/** A list made into a set. */
export function hazConjunto(lista: readonly Valor[]): Conjunto {
  lista.forEach(exigeElemento);
  const elems = distintos(lista);
  // The limit counts distinct elements: a list of 3000 numbers with 1500 different ones passes.
  if (elems.length > MAX_CONJUNTO) {
    throw new EvalError(`El conjunto tendría ${elems.length} elementos: el máximo en la hoja es ${MAX_CONJUNTO}.`);
  }
  return new Conjunto(ordenCanonico(elems));
}

/**
 * These spellings go to evaluate even when the sheet defines nothing by that name, so {π, ∞} holds
 * no letters.
 */
const NUNCA_LETRA = new Set(['pi', 'π', 'inf', 'oo', 'infty', '∞']);

/** A name in braces stands for itself unless the sheet gives it a value: {a, e, i, o, u} are the vowels. */
export const esLetraSuelta = (nodo: Nodo, ambito: Ambito | null): nodo is Extract<Nodo, { type: 'id' }> =>
  nodo.type === 'id' &&
  !NUNCA_LETRA.has(nodo.name) &&
  !VALOR_LOGICO.has(nodo.name) &&
  !ambito?.isLocal?.(nodo.name) &&
  variableQueTapa(nodo.name, ambito) === undefined;

function avisaLetras(letras: string[], ctx: Contexto): void {
  const varias = letras.length > 1;
  const nombres = letras.map((l) => `«${l}»`).join(', ');
  avisa(
    ctx,
    `letras:${letras.join(',')}`,
    `${nombres} ${varias ? 'se tomaron como letras' : 'se tomó como una letra'} del conjunto: no hay variables con ${varias ? 'esos nombres' : 'ese nombre'}. Si querías el valor de una variable, defínela más arriba.`,
  );
}

export function conjuntoLiteral(nodo: NodoSet, ambito: Ambito | null, ctx: Contexto): Conjunto {
  const letras: string[] = [];
  const elems = nodo.elems.map((elem) => {
    if (!esLetraSuelta(elem, ambito)) return evaluate(elem, ambito, ctx);
    // A name is listed once for the notice, while its letter may repeat among the elements: {a, 2,
    // a} warns about «a» once and ends as {2, a}.
    if (!letras.includes(elem.name)) letras.push(elem.name);
    return new Letra(elem.name);
  });
  if (letras.length && !ctx.sinAvisoLetras) avisaLetras(letras, ctx);
  return hazConjunto(elems);
}

const NOMBRE: Record<OpConjunto | OpRelacion, string> = {
  '∪': 'unión',
  '∩': 'intersección',
  '∖': 'diferencia',
  '△': 'diferencia simétrica',
  '∈': 'pertenece a',
  '∉': 'no pertenece a',
  '∋': 'contiene a',
  '⊆': 'contenido o igual',
  '⊂': 'contenido',
  '⊇': 'contiene o es igual',
  '⊃': 'contiene',
  '⊈': 'no contenido ni igual',
  '⊄': 'no contenido',
  '⊅': 'no contiene',
};

/**
 * Returns the value narrowed to a set or throws. For a number or a letter the message also shows
 * the braces to write, as {a} for the letter a.
 */
function exigeConjunto(v: Valor, op: OpConjunto | OpRelacion, lado: 'izquierda' | 'derecha'): Conjunto {
  if (isConjunto(v)) return v;
  const clase = isQuantity(v) ? 'un número' : isLetra(v) ? 'una letra' : tipo(v);
  const suelto = isQuantity(v) ? cifras(v.value(), 6) : isLetra(v) ? v.letra : null;
  const remedio = suelto === null ? '.' : `: si es un solo elemento, escríbelo entre llaves, {${suelto}}.`;
  throw new EvalError(`«${op}» (${NOMBRE[op]}) necesita un conjunto a la ${lado} y aquí hay ${clase}${remedio}`);
}

function operaConjuntos(op: OpConjunto, a: Valor, b: Valor): Conjunto {
  const A = exigeConjunto(a, op, 'izquierda');
  const B = exigeConjunto(b, op, 'derecha');
  const sin = (x: Conjunto, y: Conjunto): Valor[] => x.elems.filter((e) => !pertenece(e, y));
  // The entries are functions, so just the chosen operation runs. With A = {1, 2, 3} and B = {2,
  // 3, 4} they give {1, 2, 3, 4}, {2, 3}, {1} and {1, 4}; the repeated 2 and 3 of the union fall
  // out in hazConjunto.
  const resultado: Record<OpConjunto, () => Valor[]> = {
    '∪': () => [...A.elems, ...B.elems],
    '∩': () => A.elems.filter((e) => pertenece(e, B)),
    '∖': () => sin(A, B),
    '△': () => [...sin(A, B), ...sin(B, A)],
  };
  return hazConjunto(resultado[op]());
}

function esElemento(x: Valor, S: Conjunto, ctx: Contexto): boolean {
  const esta = pertenece(x, S);
  // {1} ∈ {1, 2} is false but probably meant as ⊆, hence the notice. The empty set is left out
  // because it is contained in every set, so the hint would tell nothing.
  if (!esta && isConjunto(x) && x.elems.length && subconjunto(x, S)) {
    avisa(
      ctx,
      'pertenece-conjunto',
      `${textoConjunto(x)} no es un ELEMENTO de ${textoConjunto(S)} (sus elementos sí lo son). Si querías decir «está contenido en», usa ⊆ o ⊂.`,
    );
  }
  return esta;
}

/**
 * Comparing counts is enough for strictness because neither set has repeats: {1, 2} ⊂ {1, 2} fails
 * on 2 < 2.
 */
const propio = (a: Conjunto, b: Conjunto): boolean => subconjunto(a, b) && a.elems.length < b.elems.length;
/**
 * The mirrored signs swap their arguments and the crossed ones negate. ⊄ denies strict inclusion,
 * so A ⊄ A is true while A ⊈ A is false.
 */
const INCLUSION: Record<Exclude<OpRelacion, '∈' | '∉' | '∋'>, (a: Conjunto, b: Conjunto) => boolean> = {
  '⊆': subconjunto,
  '⊂': propio,
  '⊇': (a, b) => subconjunto(b, a),
  '⊃': (a, b) => propio(b, a),
  '⊈': (a, b) => !subconjunto(a, b),
  '⊄': (a, b) => !propio(a, b),
  '⊅': (a, b) => !propio(b, a),
};

function relacionConjuntos(op: OpRelacion, a: Valor, b: Valor, ctx: Contexto): Bool {
  if (op === '∈') return new Bool(esElemento(a, exigeConjunto(b, op, 'derecha'), ctx));
  if (op === '∉') return new Bool(!esElemento(a, exigeConjunto(b, op, 'derecha'), ctx));
  // ∋ asks pertenece directly and so gives no notice about a subset taken for an element, unlike ∈
  // and ∉.
  if (op === '∋') return new Bool(pertenece(b, exigeConjunto(a, op, 'izquierda')));
  return new Bool(INCLUSION[op](exigeConjunto(a, op, 'izquierda'), exigeConjunto(b, op, 'derecha')));
}

/** One side of a set operation. A name that nobody defined is missing its set, whatever unit it may be. */
function lado(nodo: Nodo, ambito: Ambito | null, ctx: Contexto): Valor {
  if (!esLetraSuelta(nodo, ambito)) return evaluate(nodo, ambito, ctx);
  throw new EvalError(
    `«${nodo.name}» todavía no tiene un valor definido. Dáselo más arriba, por ejemplo ${nodo.name} := {1, 2, 3}.`,
    nodo,
    { clase: 'sin-valor', nombre: nodo.name },
  );
}

export const setop = (nodo: NodoSetop, ambito: Ambito | null, ctx: Contexto): Conjunto =>
  operaConjuntos(nodo.op, lado(nodo.left, ambito, ctx), lado(nodo.right, ambito, ctx));

/** What is asked to belong to a set. Among letters a name stands for itself, as it does inside the braces. */
function elemento(nodo: Nodo, conjunto: Valor, ambito: Ambito | null, ctx: Contexto): Valor {
  // In a ∈ {a, b} the a is a letter; in a ∈ {1, 2} it is evaluated like any other expression. A
  // right side that is no set also leads to evaluate, and exigeConjunto refuses it afterwards.
  const entreLetras = isConjunto(conjunto) && conjunto.elems.some(isLetra);
  return entreLetras && esLetraSuelta(nodo, ambito) ? new Letra(nodo.name) : evaluate(nodo, ambito, ctx);
}

export function setrel(nodo: NodoSetrel, ambito: Ambito | null, ctx: Contexto): Bool {
  const { op, left, right } = nodo;
  if (op === '∋') {
    const conjunto = lado(left, ambito, ctx);
    return relacionConjuntos(op, conjunto, elemento(right, conjunto, ambito, ctx), ctx);
  }
  const derecha = lado(right, ambito, ctx);
  // The right side has to be known first, since its elements decide how a bare name on the left is
  // read. For ⊆ and its kin a bare name is a missing set instead.
  const izquierda = op === '∈' || op === '∉' ? elemento(left, derecha, ambito, ctx) : lado(left, ambito, ctx);
  return relacionConjuntos(op, izquierda, derecha, ctx);
}

/** What the arithmetic operators answer when a side is a set or one of its letters. */
export function aritmeticaConjuntos(op: OpBinario | '^' | '**', a: Valor, b: Valor): Valor {
  const dos = isConjunto(a) && isConjunto(b);
  // The one case with a result: {1, 2, 3} − {2} is {1, 3}. Everything below throws, with the most
  // specific message first.
  if (dos && op === '-') return operaConjuntos('∖', a, b);
  const letra = [a, b].find(isLetra);
  if (letra)
    throw new EvalError(`«${letra.letra}» es una letra de un conjunto, no un número: con ella no se hacen cuentas.`);
  if (dos && op === '+') {
    throw new EvalError('Dos conjuntos no se suman: para juntarlos se usa la unión, A ∪ B.');
  }
  if (dos && (op === '*' || op === '×')) {
    throw new EvalError(
      'El producto de dos conjuntos (el cartesiano A × B) no se calcula en la hoja: está en Laboratorios → Conjuntos y lógica. Para los elementos comunes se usa la intersección, A ∩ B.',
    );
  }
  throw new EvalError(
    `Con un conjunto no se hacen cuentas (${op}): se une (∪), se corta (∩), se resta (∖ o −) y se pregunta (∈, ⊂, |A|).`,
  );
}

/** The set of all subsets, by size. */
export function partes(A: Conjunto): Conjunto {
  const n = A.elems.length;
  if (n > MAX_PARTES) {
    const total = n < 50 ? ` = ${new Intl.NumberFormat('es').format(2 ** n)}` : '';
    throw new EvalError(
      `𝒫(A) de un conjunto de ${n} elementos tendría 2^${n}${total} subconjuntos: la hoja los calcula hasta ${MAX_PARTES} elementos (4096 subconjuntos).`,
    );
  }
  // Bit i of the mask says whether element i is taken: for {1, 2, 3} mask 5 (binary 101) gives {1,
  // 3}, and mask 0 the empty set.
  const subconjuntos = Array.from(
    { length: 2 ** n },
    // The elements are in canonical order already, and so is every choice of them.
    (_, mascara) => new Conjunto(A.elems.filter((_e, i) => (mascara >> i) & 1)),
  );
  // Built without hazConjunto, whose limit of 2000 would refuse the 4096 subsets of 12 elements.
  // Distinct masks already give distinct subsets, and the stable sort keeps mask order within one
  // size.
  return new Conjunto(subconjuntos.sort((x, y) => x.elems.length - y.elems.length));
}

/** The numbers of a set as a column, for the calls that take lists. */
export function conjuntoAVector(A: Conjunto, para: string): Matrix {
  // Needed before the next test, because every() is true for an empty list and an empty column
  // would be built.
  if (!A.elems.length) throw new EvalError(`${para} de un conjunto vacío no existe.`);
  if (!A.elems.every(isQuantity)) {
    throw new EvalError(`${para} necesita un conjunto de números; ${textoConjunto(A)} tiene otros elementos.`);
  }
  // The column follows the canonical order and has no repeats: {5, 2, 2} becomes 2, 5, so a mean
  // over it is 3.5 and not 3.
  return vec(A.elems as Quantity[]);
}
