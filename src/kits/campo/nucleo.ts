import type { MathfieldElement } from 'mathlive';

/** The formula field's element. */
export type Campo = MathfieldElement;

/** A branch of a structure: a name, or row and column in a matrix. */
export type Rama = string | [fila: number, columna: number];

/** A node of the field's formula tree. The first of each branch is an empty one of type `first`. */
export interface Atomo {
  type: string;
  value?: string;
  command?: string;
  /** How it is written, when not as the field would. */
  verbatimLatex?: string;
  mode: string;
  parent?: Atomo;
  parentBranch?: Rama;
  leftSibling?: Atomo;
  rightSibling?: Atomo;
  firstSibling: Atomo;
  siblings: Atomo[];
  isLastSibling: boolean;
  /** The caret stands before or behind it, never inside. */
  captureSelection?: boolean;
  /** `variant` is set in what is written upright. */
  style: { variant?: string; variantStyle?: string };
  branch(rama: Rama): Atomo[] | undefined;
  /** Where scripts stand, on atoms that carry their own: \sin, \sum. */
  subsupPlacement?: 'auto' | 'adjacent' | 'over-under';
  /** Of a delimiter pair. */
  leftDelim?: string;
  /** «?» while nothing closes the pair. */
  rightDelim?: string;
  matchingRightDelim?(): string;
  /** To be drawn again. */
  isDirty?: boolean;
  /** Of a matrix. */
  rows?: Atomo[][][];
  environmentName?: string;
}

/** What an atom is drawn as; the type decides the air on both sides. */
export interface Caja {
  type: string;
  /** Air before it, in em, which its width does not count. */
  left: number;
  _width: number;
  children?: Caja[];
}

/** What the public side of the field does not offer. Only this folder reaches for it. */
export interface Nucleo {
  model: {
    at(posicion: number): Atomo;
    offsetOf(atomo: Atomo): number;
    getState(): unknown;
    setState(estado: unknown): void;
    getValue(rango: unknown, formato: 'latex'): string;
  };
  options: Record<string, unknown>;
  setOptions(opciones: Record<string, unknown>): void;
  /** The field's own idea of not having the focus. */
  blurred: boolean;
  onBlur(opciones: { dispatchEvents: boolean }): void;
  onInput(texto: string): void;
  onCompositionEnd(texto: string): void;
  onCopy(ev: ClipboardEvent): void;
  /** What was typed lately, for the words that become symbols. */
  inlineShortcutBuffer: { keystrokes: string[]; state: unknown }[];
  flushInlineShortcutBuffer(): void;
  /** Measures the field after every change, to place buttons that this program hides. */
  updateToggleLayout(): void;
  /** Scrolls the page and the field to the caret. */
  scrollIntoView(): void;
  /** Its formula is not drawn yet as it is now. */
  dirty: boolean;
  /** What screen readers are told of the caret. */
  ariaLiveText?: HTMLElement;
}

/** The editing component; null until the field stands in the page. */
export const nucleo = (mf: Element): Nucleo | null => (mf as { _mathfield?: Nucleo | null })._mathfield ?? null;

const parte = (mf: Element, nombre: string): HTMLElement | null =>
  mf.shadowRoot?.querySelector<HTMLElement>(`[part=${nombre}]`) ?? null;

/** The hidden element that receives the keys. */
export const sumidero = (mf: Element): HTMLElement | null => parte(mf, 'keyboard-sink');

/** The box where the formula is drawn. */
export const contenido = (mf: Element): HTMLElement | null => parte(mf, 'content') ?? parte(mf, 'container');

/** Draws at once what waits for the next frame: by its drawn signs alone the field tells where a press is. */
export function dibujaYa(mf: Element): void {
  const n = nucleo(mf);
  const caja = contenido(mf);
  if (!n?.dirty || !caja) return;
  const { scrollLeft } = caja;
  // nothing else that the field offers draws without a frame; its own one waits for it too
  Object.getPrototypeOf(n).scrollIntoView.call(n);
  caja.scrollLeft = scrollLeft;
}
