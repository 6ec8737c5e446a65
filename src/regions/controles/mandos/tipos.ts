import type { Ambito } from '../../../core/evaluador/contexto';
import type { OpcionesAviso, TipoAviso } from '../../../core/servicios';
import type { ItemControl } from '../../../math/controles/tipos';

/** A player that is running. */
export interface Juega {
  raf: number;
  /** Time of the last frame, and of the last calculation. */
  ult: number | null;
  ultCalc: number;
  intervalo: number;
}

/** A control on the screen: its record, and what is never saved. */
export interface ItemVivo extends ItemControl {
  _ui?: { pon(): void; fila: HTMLElement } | null;
  _juega?: Juega;
  /** It was playing when the page was hidden. */
  _seguir?: boolean;
  /** Names that were typed and cannot be taken. */
  _nombreMalo?: string;
  _nombreMalo2?: string;
}

/** What a panel does for the controls on it. */
export interface ContextoMandos {
  idRegion: string;
  items(): readonly ItemVivo[];
  /** The names that the panel sees. */
  ambito(): Ambito;
  /** Calculates with the values of now, without a step. */
  vivo(): void;
  /** Ends a gesture: one step, when something changed. */
  confirmar(etiqueta: string): void;
  /** The same, once the keys or the wheel rest. */
  confirmaLuego(etiqueta: string): void;
  /** `accion`: a button in the notice. */
  avisa(mensaje: string, tipo?: TipoAviso, accion?: OpcionesAviso['accion']): void;
  uniBtn(it: ItemVivo, i: number): HTMLElement;
  nom(it: ItemVivo): HTMLElement;
  reproduce(it: ItemVivo): void;
  reproduciendo(it: ItemVivo): boolean;
  reiniciaTiempo(it: ItemVivo): void;
  pasoTiempo(it: ItemVivo, n: 1 | -1): void;
  ejecuta(boton: ItemVivo): void;
}

/** Fills the row of a control; the answer shows its values as they are now, and neither builds nor measures. */
export type PintorMando<T = unknown> = (
  ctx: ContextoMandos,
  it: ItemVivo & T,
  i: number,
  fila: HTMLElement,
) => () => void;
