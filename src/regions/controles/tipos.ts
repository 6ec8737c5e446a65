import type { TipoAviso } from '../../core/servicios';
import type { DatosControles } from '../../math/controles/tipos';
import type { RegionDe } from '../base';
import type { ItemVivo } from './mandos/tipos';

export interface PartesPanel {
  titulo: HTMLInputElement;
  cuenta: HTMLElement;
  anadir: HTMLButtonElement;
  editar: HTMLButtonElement;
  lista: HTMLElement;
  fallo: HTMLElement;
  editor: HTMLElement;
}

/** A panel as its player, its editor and its gallery see it. */
export interface PanelControles extends RegionDe<DatosControles> {
  items: ItemVivo[];
  ui: PartesPanel | null;
  /** The editor is open; its unfolded card, or −1; the gallery is in it. Never saved. */
  editando: boolean;
  abierto: number;
  fichas: boolean;
  readonly enHoja: boolean;
  vivo(): void;
  confirmar(etiqueta: string): void;
  avisa(texto: string, tipo?: TipoAviso): void;
  /** Shows the values of now in all controls. */
  sincroniza(): void;
  /** Builds the rows anew. */
  pinta(): void;
  /** Calculates with the values of now. */
  recalcula(): void;
  usados(): Set<string>;
  esVirgen(): boolean;
  /** The editor: shows its state, builds it anew, unfolds a card, goes into the unfolded one. */
  aplicaEdicion(): void;
  pintaEditor(): void;
  abreCard(i: number): void;
  entraEnCard(): void;
  eligeUnidad(it: ItemVivo, ancla: HTMLElement, tras?: () => void): void;
}
