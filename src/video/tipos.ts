/** Everything is drawn in a frame of 1280 × 720 units, whatever size it is shown in. */
export type Lienzo = CanvasRenderingContext2D;
export type Caja = readonly [x: number, y: number, w: number, h: number];
export type Punto = readonly [x: number, y: number];
/** Places by name. */
export type Zonas = Record<string, Caja>;

/** One sentence. */
export interface Beat {
  /** What is read, with symbols and subscripts such as v_1. */
  readonly t: string;
  /** What is said, when the text holds anything that cannot be read aloud. */
  readonly v?: string;
  /** Seconds, when neither a recording nor the length of the text tells them. */
  readonly d?: number;
}

export interface CapituloGuion {
  readonly ch: string;
  readonly icono: string;
  readonly beats: readonly Beat[];
}

/** Tells when each sentence falls, as a fraction of its chapter: the picture follows the voice, however long it takes. */
export interface Reloj {
  b(i: number, f?: number): number;
  /** The chapter's length in seconds. */
  readonly dur: number;
}

/**
 * Draws one frame. `u` is the chapter's time from 0 to 1, `lt` the same in seconds. It depends on nothing else, since the
 * player asks for any time in any order.
 */
export type Dibuja = (this: EscenaLinea, c: Lienzo, u: number, k: Reloj, lt: number) => void;

export interface EscenaVideo extends CapituloGuion {
  readonly n?: number;
  readonly draw: Dibuja;
  /** Its drawing is not ready: the sentences themselves are shown. */
  readonly borrador?: boolean;
  /** Nobody drew this chapter. */
  readonly pendiente?: boolean;
}

/** A sentence with its start and length in seconds, counted from the start of its chapter. */
export type BeatLinea = Beat & { readonly s: number; readonly d: number };

export interface EscenaLinea extends EscenaVideo {
  readonly beats: readonly BeatLinea[];
  readonly dur: number;
  readonly inicio: number;
  readonly k: Reloj;
}

/** The recording of a sentence: file and seconds. */
export type Clip = readonly [archivo: string, segundos: number];
