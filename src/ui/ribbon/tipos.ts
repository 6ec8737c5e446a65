/** The contracts that others build on stand in `core/cinta`, where regions and laboratories can reach them too. */
export type {
  BuscadorCinta,
  CintaAbierta,
  EntradaIndice,
  Ficha,
  FichaGaleria,
  GrupoCinta,
  OpcionesBoton,
  OpcionesChips,
  OpcionesDesplegable,
  OpcionesGaleria,
  OpcionesPopover,
  PestanaCinta,
} from '../../core/cinta';
export { gruposDe, registraGrupo } from '../../core/cinta';

import type { CintaAbierta, EntradaIndice } from '../../core/cinta';

/** The controls of the Texto tab that show the format at the caret. */
export interface ControlesTexto {
  /** By the name of the page's editing command. */
  ordenes: Record<string, HTMLElement>;
  familia: HTMLButtonElement;
  tamano: HTMLSelectElement;
  estilo: HTMLSelectElement;
}

/** Controls that follow the sheet, the page, the instruments and the selection. Those that a page lacks are skipped. */
export interface Controles {
  /** Lists the patterns of the paper, or the sheet's own grids while there is no page design. */
  grid: HTMLSelectElement;
  gridEsFondo: boolean;
  snap: HTMLInputElement;
  rulers: HTMLInputElement;
  reglaBtn: HTMLButtonElement;
  page: HTMLSelectElement;
  /** In percent. */
  zoom: HTMLInputElement;
  zoomLab: HTMLElement;
  /** With their value in `data-orient`. */
  orientBtns: HTMLButtonElement[];
  /** With their pattern in `data-fondo`. */
  fondoBtns: HTMLButtonElement[];
  puntero: HTMLButtonElement;
  negrita: HTMLButtonElement;
  cursiva: HTMLButtonElement;
  tamSel: HTMLSelectElement;
  bloquear: HTMLButtonElement;
  texto: ControlesTexto;
}

/** The open popover and how to close it. */
export interface PopoverAbierto {
  el: HTMLElement;
  ancla: HTMLElement;
  cierra(): void;
  /** Closes it without a choice: the focus goes back to where it was. */
  deja(): void;
  /** What is chosen in it goes where one was writing, also when its search has the focus. */
  vuelve(): void;
}

/** The ribbon as its own files see it. */
export interface CintaPropia extends CintaAbierta {
  readonly panels: Map<string, HTMLElement>;
  readonly ctl: Partial<Controles>;
  readonly _indice: EntradaIndice[];
  /** The panels scroll sideways in it. */
  panelsEl: HTMLElement;
  btnColapsar: HTMLButtonElement;
  _pop: PopoverAbierto | null;
  /** The tab being built; its buttons are listed under it. */
  _tabActual: string | null;
  /** Where each tab was left, in pixels. */
  readonly _scroll: Map<string, number>;
  _textoElegido: boolean;
  /** The tab to go back to when the text tab closes. */
  _tabAntes: string | null;
  _instSub: boolean;
  _pintaFlechas(): void;
  _syncPagina(): void;
  /** The drawing tool is put down. */
  modoPuntero(): void;
  sincronizaPuntero(): void;
}
