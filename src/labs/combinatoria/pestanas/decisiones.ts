/*
 * Draws the tree of choices behind one kind of count: a root on top, one row for each choice, and
 * each full path down is one result. `decisiones` checks that the kind and the sizes fit, then
 * builds a `Dibujante`, which counts the leaves while it is constructed and later pushes branches,
 * dots and letters into its own `objetos`. Counting, measuring and drawing all take their children
 * from `hijos`, so they follow one rule. A tree with too many leaves keeps its exact count but
 * opens only its first branch.
 */
import type { P2, Ventana } from '../../../kits/plano/tipos';
import type { ObjetoPlano } from '../../../regions/lab';
import { type Colores, puntos } from '../../comun';
import type { Cuenta } from './cuentas';
import { CALLADO, letrero, rama } from './piezas';

/** What is counted, when the user names nothing. */
export const NOMBRES = ['a', 'b', 'c', 'd', 'e', 'f'];

const TIPOS = {
  V: 'variación',
  VR: 'variación con repetición',
  P: 'permutación',
  C: 'combinación (solo ramas en orden: ab sí, ba no)',
  CR: 'combinación con repetición (ramas en orden, se puede repetir)',
} as const;

type ConArbol = keyof typeof TIPOS;
/**
 * Narrows the kind to a key of `TIPOS`, which the note at the end looks up; a PC gets an empty
 * drawing and an empty note.
 */
const conArbol = (que: Cuenta): que is ConArbol => que !== 'PC';

/**
 * At n = 5 and r = 3, V has 60 leaves and CR has 35, so both are pruned; C has 10 and is drawn
 * whole.
 */
const [MAX_N, MAX_HONDO, MAX_HOJAS] = [5, 3, 30];
/** A child that is not opened, beside those that are. */
const CERRADO = 1.2;

/** What may follow a path. */
function hijos(tipo: ConArbol, n: number, camino: readonly number[]): number[] {
  const todos = Array.from({ length: n }, (_, i) => i);
  // With no choice made yet, -1 lets each index pass both comparisons below.
  const ultimo = camino.at(-1) ?? -1;
  // With n = 3 and the path [1], VR gives 0, 1, 2; C gives 2; CR gives 1, 2; V and P give 0, 2.
  if (tipo === 'VR') return todos;
  if (tipo === 'C') return todos.filter((i) => i > ultimo);
  if (tipo === 'CR') return todos.filter((i) => i >= ultimo);
  return todos.filter((i) => !camino.includes(i));
}

interface Arbol {
  objetos: ObjetoPlano[];
  vista: Ventana | null;
  nota: string;
}

class Dibujante {
  readonly objetos: ObjetoPlano[] = [];
  readonly hojas: number;
  readonly podado: boolean;

  constructor(
    private readonly tipo: ConArbol,
    private readonly n: number,
    private readonly hondo: number,
    private readonly T: Colores,
  ) {
    // The count walks the whole tree without looking at `podado`, so it stays exact when the
    // drawing is cut, and it has to come before the line that compares it.
    this.hojas = this.cuenta([]);
    this.podado = this.hojas > MAX_HOJAS;
  }

  private cuenta(camino: number[]): number {
    if (camino.length === this.hondo) return 1;
    // A path that runs out of children early adds 0: for C with n = 3 and two levels, the first
    // choices give 2 + 1 + 0 = 3 leaves.
    return hijos(this.tipo, this.n, camino).reduce((s, i) => s + this.cuenta([...camino, i]), 0);
  }

  /** Of a large tree only the first branch is opened. */
  private cerrado(camino: readonly number[]): boolean {
    return this.podado && camino.length === 1 && camino[0] !== 0;
  }

  ancho(camino: number[]): number {
    if (this.cerrado(camino)) return CERRADO;
    const suyos = camino.length === this.hondo ? [] : hijos(this.tipo, this.n, camino);
    // A leaf or a dead end still takes one unit. For V with n = 5 and r = 3 the open branch is 12
    // wide and the four closed ones 1.2 each, 16.8 together.
    return suyos.reduce((s, i) => s + this.ancho([...camino, i]), 0) || 1;
  }

  /** The children of a path, side by side from x0 to x1 and one row below `padre`. */
  abre(camino: number[], padre: P2, x0: number, x1: number): void {
    if (camino.length === this.hondo || this.cerrado(camino)) return;
    const suyos = hijos(this.tipo, this.n, camino).map((i) => [...camino, i]);
    // Each child is at least 1 wide, so the division below never meets a zero; without children
    // the loop does not run.
    const total = suyos.reduce((s, c) => s + this.ancho(c), 0);
    let x = x0;
    for (const hijo of suyos) {
      // Each child gets a strip in proportion to its width and stands in the middle of it, so
      // subtrees do not overlap.
      const fin = x + ((x1 - x0) * this.ancho(hijo)) / total;
      this.nudo(hijo, padre, [(x + fin) / 2, this.hondo - camino.length - 0.1]);
      this.abre(hijo, [(x + fin) / 2, this.hondo - camino.length - 0.1], x, fin);
      x = fin;
    }
  }

  private nudo(camino: number[], padre: P2, aqui: P2): void {
    const { T } = this;
    const id = camino.join('-');
    const hoja = camino.length === this.hondo;
    const como = hoja
      ? { radio: 5, nombre: 'resultados', grupo: 'hojas' }
      : { radio: 6, nombre: 'nodos', grupo: 'nodos' };
    this.objetos.push(
      rama(`r${id}`, padre, aqui, T.s),
      puntos(`n${id}`, [aqui], hoja ? T.c : T.a, { ...como, ...CALLADO }),
      // below a leaf there is more room than beside it
      letrero(`t${id}`, aqui, NOMBRES[camino.at(-1)!]!, T.tinta, 12, hoja ? { dy: -14 } : { dx: 10, align: 'left' }),
    );
    if (!hoja && this.cerrado(camino)) this.objetos.push(letrero(`m${id}`, [aqui[0], aqui[1] - 0.55], '…', T.s, 13));
  }
}

/** The decisions from top to bottom: each way down is one of what is counted. */
export function decisiones(que: Cuenta, n: number, r: number, T: Colores): Arbol {
  const nada = { objetos: [], vista: null };
  if (!conArbol(que)) return { ...nada, nota: '' };
  // A permutation takes all the elements, so `r` is ignored and n = 4 is already too deep to draw.
  const hondo = que === 'P' ? n : r;
  const d = n >= 1 && n <= MAX_N && hondo >= 1 && hondo <= MAX_HONDO ? new Dibujante(que, n, hondo, T) : null;
  // of 2 elements no group of 3 begins
  if (!d?.hojas) return { ...nada, nota: 'El árbol se dibuja con n ≤ 5 y r ≤ 3.' };
  const ancho = Math.max(6, 0.9 * d.ancho([]));
  const raiz: P2 = [ancho / 2, hondo + 0.4];
  d.abre([], raiz, 0, ancho);
  const mas = d.podado ? ` Con ${d.hojas} hojas solo se abre completo el primer subárbol; los demás son iguales.` : '';
  return {
    objetos: [
      ...d.objetos,
      puntos('raiz', [raiz], T.b, { radio: 7, nombre: 'inicio', leyenda: false }),
      letrero('traiz', raiz, 'inicio', T.b, 11, { dy: 14 }),
    ],
    vista: { x0: -0.6, x1: ancho + 0.6, y0: 0.35, y1: hondo + 0.9 },
    nota: `Árbol de decisiones: cada camino de arriba abajo es una ${TIPOS[que]}; ${d.hojas === 1 ? 'la hoja verde es el único resultado' : `las hojas verdes son los ${d.hojas} resultados`}.${mas}`,
  };
}
