import type { P2 } from '../../../kits/plano/tipos';

/** What the pointer and the keys are doing over the plane. */
export interface Puntero {
  /** The handle under the pointer, as "id:handle". */
  sobre: string | null;
  /** Over a ruler: a drag there stretches that axis. */
  zona: 'ejeX' | 'ejeY' | null;
  /** The space bar is held: the hand. */
  mano: boolean;
  /** The vector was chosen with the keys, which go on with it although the region as a whole has the focus. */
  teclas: boolean;
  /** The plane is being moved. */
  panea: boolean;
  /** The arrow that is being drawn. */
  nuevo: { desde: P2; hasta: P2 } | null;
  /** The fingers that press the plane, each as it was last. */
  dedos: Map<number, PointerEvent>;
  /** Ends the gesture under way, and what it moved goes back. */
  corta: (() => void) | null;
  /** Tells the place under the pointer; without one, nothing. */
  lee(x?: number, y?: number): void;
}

export const punteroNuevo = (lee: Puntero['lee']): Puntero => ({
  sobre: null,
  zona: null,
  mano: false,
  teclas: false,
  panea: false,
  nuevo: null,
  dedos: new Map(),
  corta: null,
  lee,
});
