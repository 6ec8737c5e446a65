/*
 * Works out what the sets tab shows for A and B, with C and the universal set U as options. The
 * fields become one record of sets, and the operations, laws and table columns are then
 * expressions in text that are parsed and evaluated against it. Complements are offered on their
 * own only when U is there, is not empty and holds every element typed. An expression typed by the
 * user adds its own chip, steps and table column.
 */
import { Conjuntos } from '../../math/algebra/conjuntos';
import type { CeldaLab, ChipLab, PasoLab, ResultadoLab, TablaLab } from '../../regions/lab';
import { type Colores, claveDe, PAPEL } from '../comun';
import type { ConjuntosLab } from '.';
import { conj, elTxt, fichaConj } from './escribe';
import { escribeSets, evaluaSets, leeSets, type NodoSets, type Sets } from './expresion';
import { leeConjuntos } from './lee';
import { venn } from './venn';

/** What is shown of two sets, and of three. The complements need the universal set. */
const OPERACIONES = ['A ∪ B', 'A ∩ B', 'A − B', 'B − A', 'A △ B'];
/**
 * Each string is both the chip's label and the expression that gets parsed. It has to be spelled
 * just as escribeSets writes it, spaces and parentheses included, or an expression the user asks
 * for would appear twice.
 */
const DE_TRES = ['A ∪ B ∪ C', 'A ∩ B ∩ C', 'A ∩ B', 'A ∩ C', 'B ∩ C', 'A − (B ∪ C)', 'B − (A ∪ C)', 'C − (A ∪ B)'];
const COMPLEMENTOS = ['Aᶜ', 'Bᶜ'];

/**
 * The first and last entries are for reading; the two in the middle are parsed and evaluated.
 */
type Ley = readonly [nombre: string, izquierda: string, derecha: string, porque: string];

const LEYES: readonly Ley[] = [['diferencia simétrica', 'A △ B', '(A ∪ B) − (A ∩ B)', 'todos menos los comunes']];
const LEYES_DE_TRES: readonly Ley[] = [
  ['distributiva', 'A ∩ (B ∪ C)', '(A ∩ B) ∪ (A ∩ C)', 'la ∩ se reparte como el producto sobre la suma'],
  ['distributiva', 'A ∪ (B ∩ C)', '(A ∪ B) ∩ (A ∪ C)', 'entre conjuntos también la ∪ se reparte'],
];
/**
 * Shown only with a usable U, since each of them has a complement on some side.
 */
const LEYES_CON_U: readonly Ley[] = [
  ['De Morgan', '(A ∪ B)ᶜ', 'Aᶜ ∩ Bᶜ', 'no estar en ninguno es no estar en A ni en B'],
  ['De Morgan', '(A ∩ B)ᶜ', 'Aᶜ ∪ Bᶜ', 'no estar en los dos es faltar en alguno'],
  ['diferencia', 'A − B', 'A ∩ Bᶜ', 'los de A que no están en B'],
];

/** In the order in which the elements were typed, those of U first: two equal sets look alike. */
function enOrden(X: readonly string[], S: Sets): readonly string[] {
  // X may hold only elements of S, as any other would have no place to sort by. With U = {3, 1,
  // 2}, the set {1, 3} comes out as 3, 1.
  const lugar = new Map(enTodos(S).map((x, i) => [x, i]));
  return X.toSorted((x, y) => lugar.get(x)! - lugar.get(y)!);
}

/**
 * A Set keeps the first place of a repeated element, so the order of U rules and the other sets
 * add only what it lacks.
 */
const enTodos = ({ U = [], A = [], B = [], C = [] }: Sets): string[] => [...new Set([...U, ...A, ...B, ...C])];

/** Both sides of a law, worked out. */
function ley([nombre, izquierda, derecha, porque]: Ley, S: Sets): PasoLab {
  const lados = [izquierda, derecha].map((t) => {
    const n = leeSets(t);
    return { tex: escribeSets(n, 'tex'), vale: enOrden(evaluaSets(n, S), S) };
  });
  const [i, d] = lados as [(typeof lados)[0], (typeof lados)[0]];
  // The tick is worked out from the user's sets and not taken for granted. Both sides are in the
  // same order, so equal ones also read the same.
  const bien = Conjuntos.iguales(i.vale, d.vale);
  return {
    tex: `${i.tex} = ${conj(i.vale)}\\quad ${d.tex} = ${conj(d.vale)}\\quad ${bien ? '\\checkmark' : '\\text{no coincide}'}`,
    nota: `${bien ? '✓' : '✗'} ${nombre}: ${izquierda} = ${derecha} — ${porque}`,
  };
}

/** An expression from the inside out: each operation with its set, once. */
function pasosDe(n: NodoSets, S: Sets, vistos = new Set<string>()): PasoLab[] {
  // A leaf needs no step. Operands come before their operation, and the set of those seen is
  // shared by the whole recursion: (A ∪ B) ∩ (A ∪ B)ᶜ gives three steps, with A ∪ B written once.
  if ('v' in n) return [];
  const partes = [...pasosDe(n.a, S, vistos), ...('b' in n ? pasosDe(n.b, S, vistos) : [])];
  const tex = escribeSets(n, 'tex');
  if (vistos.has(tex)) return partes;
  vistos.add(tex);
  return [...partes, { tex: `${tex} = ${conj(enOrden(evaluaSets(n, S), S))}`, nota: COMO[n.op] }];
}

const COMO = {
  comp: 'Complemento: los de U que no están en él.',
  union: 'Unión: los que están en uno o en otro, sin repetir.',
  inter: 'Intersección: los que están en los dos.',
  dif: 'Diferencia: los del primero que no están en el segundo.',
  sim: 'Diferencia simétrica: los que están en uno solo de los dos.',
};

/** How many the union has, from how many the parts have. */
function cuantos({ A = [], B = [], C }: Sets): PasoLab {
  // With A = {1, 2, 3, 4} and B = {3, 4, 5, 6} this reads 4 + 4 − 2 = 6. With three sets, an
  // element in all of them is added three times, subtracted three times and added once more.
  const n = Conjuntos.cardinal;
  const { cardUnion, piezas } = Conjuntos.inclusionExclusion(A, B, C);
  if (!C) {
    return {
      tex: `|A \\cup B| = |A| + |B| - |A \\cap B| = ${n(A)} + ${n(B)} - ${piezas.ambos} = ${cardUnion}`,
      nota: 'Los comunes se cuentan dos veces al sumar, así que se restan una.',
    };
  }
  const dos = [Conjuntos.interseccion(A, B), Conjuntos.interseccion(A, C), Conjuntos.interseccion(B, C)].map(n);
  return {
    tex: `|A \\cup B \\cup C| = ${n(A)} + ${n(B)} + ${n(C)} - ${dos.join(' - ')} + ${piezas.abc} = ${cardUnion}`,
    nota: 'Inclusión-exclusión: se suman los tres, se restan las intersecciones de dos en dos y se vuelve a sumar la de los tres.',
  };
}

/** How two sets lie to each other. */
function comoEstan(A: readonly string[], B: readonly string[]): ChipLab[] {
  // The order matters. Equal sets are also subsets of each other, so equality goes first, and an
  // empty A beside a filled B is told as A ⊂ B before disjointness is asked. Sets that overlap
  // only in part get no chip.
  const { subconjunto, disjuntos, iguales } = Conjuntos;
  const txt = iguales(A, B)
    ? 'A = B'
    : subconjunto(A, B)
      ? 'A ⊂ B'
      : subconjunto(B, A)
        ? 'B ⊂ A'
        : disjuntos(A, B)
          ? 'A y B son disjuntos'
          : '';
  return txt ? [{ rot: 'relación', txt }] : [];
}

/** Elements that are followed one by one. */
const MAX_FILAS = 60;

/** Which element is in which set. */
function tabla(S: Sets, E: NodoSets | null): TablaLab | undefined {
  // The user's expression takes the place of the union and the intersection. Its written form is
  // parsed again on the next line, so escribeSets must give text that leeSets can read.
  const columnas = ['A', 'B', ...(S.C ? ['C'] : []), ...(E ? [escribeSets(E, 'txt')] : ['A ∪ B', 'A ∩ B'])];
  const sets = columnas.map((t) => new Set(evaluaSets(leeSets(t), S)));
  const todos = enTodos(S);
  if (todos.length > MAX_FILAS) return undefined;
  const celda = (si: boolean): CeldaLab => (si ? { txt: '✓', clase: 'v' } : { txt: '–' });
  return {
    dadas: [],
    cab: ['elemento', ...columnas],
    filas: todos.map((x) => [elTxt(x), ...sets.map((X) => celda(X.has(x)))]),
  };
}

/**
 * A blank C or U stays out of the record, which differs from typing ∅: an empty C is still a set,
 * and an empty list counts as true, so the tab then works with three sets. A and B are required,
 * even if only as ∅.
 */
function leeCampos(lab: ConjuntosLab): Sets {
  const escritos = (['A', 'B', 'C', 'U'] as const).filter((k) => lab.val(k).trim());
  for (const k of ['A', 'B'] as const) {
    if (!escritos.includes(k)) throw new Error(`Escribe el conjunto ${k}, por ejemplo {1, 2, 3}; si está vacío, ∅.`);
  }
  // The results are matched to their names by position, so both lists must keep the order of
  // escritos.
  const leidos = leeConjuntos(escritos.map((k) => lab.val(k)));
  return Object.fromEntries(escritos.map((k, i) => [k, leidos[i]!]));
}

/** Two or three sets: their operations, their laws and their diagram. */
export function conjuntos(lab: ConjuntosLab, T: Colores): ResultadoLab {
  const S = leeCampos(lab);
  const ajenos = S.U ? Conjuntos.diferencia(enTodos(S), S.U) : [];
  // One element outside U is enough to hold back the complement chips and laws; the notice at the
  // end then names the strays.
  const completo = S.U !== undefined && S.U.length > 0 && !ajenos.length;
  const texto = lab.val('E').trim();
  const E = texto ? leeSets(texto) : null;
  // The normal spelling lets «a u b» match the standard «A ∪ B», which is then left out of the
  // list below.
  const pedida = E && escribeSets(E, 'txt');
  const ficha = (t: string): ChipLab => {
    const X = enOrden(evaluaSets(leeSets(t), S), S);
    return { rot: t, ...fichaConj(X), title: `${X.length} elemento${X.length === 1 ? '' : 's'}` };
  };
  // With a third set its laws replace those for two, while the laws with complements are added to
  // either list.
  const leyes = [...(S.C ? LEYES_DE_TRES : LEYES), ...(completo ? LEYES_CON_U : [])];
  const dibujo = venn(S, E, T);
  return {
    resultados: [
      ...(pedida ? [{ ...ficha(pedida), clase: 'ok ancho' }] : []),
      ...[...(S.C ? DE_TRES : OPERACIONES), ...(completo ? [...COMPLEMENTOS, ...(S.C ? ['Cᶜ'] : [])] : [])]
        .filter((t) => t !== pedida)
        .map(ficha),
      ...(S.C ? [] : comoEstan(S.A!, S.B!)),
    ],
    pasos: [...(E ? pasosDe(E, S) : []), cuantos(S), ...leyes.map((l) => ley(l, S))],
    tabla: tabla(S, E),
    ...dibujo,
    claveVista: claveDe(dibujo.vista),
    opcionesPlano: PAPEL,
    ...(ajenos.length && {
      aviso: `«${ajenos.map(elTxt).join(', ')}» no ${ajenos.length > 1 ? 'están en el universal U: escríbelos' : 'está en el universal U: escríbelo'} también allí para tener los complementos.`,
    }),
  };
}
