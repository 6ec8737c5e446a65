import type { Modulos } from '../torv';
import type { GrupoInsertar } from './documento/tarjeta';
import type { Documento } from './documento/tipos';
import type { Cinta } from './paneles';
import type { ServiciosApp, VistaHoja } from './servicios';

/** A ribbon button. A press never takes the focus, so what it inserts lands in the field that was active. */
export interface OpcionesBoton {
  /** Caption; it names the button. */
  label?: string;
  /** Tooltip; without one, the caption. */
  title?: string;
  /** Typeset as the face. */
  tex?: string;
  /** Name in the icon set. */
  svg?: string;
  /** Icon font classes, used when there is no `svg`. */
  icon?: string;
  /**
   * Kind: is-big (picture over caption, both rows), is-row (one row, picture beside caption), is-ico (one row, picture
   * alone). With needs-sel it is dimmed, and says why, while no region is chosen.
   */
  cls?: string;
  /** Shortcut shown in the tooltip, as people read it: "Ctrl+L". */
  key?: string;
  /** Accessible name of a button without a caption. */
  aria?: string;
  /** Other words for it, which the command search knows too. */
  alias?: string;
  /** The command search does not list it. */
  sinIndice?: boolean;
  run?(boton: HTMLButtonElement, ev: MouseEvent): void;
}

/** A card of a gallery or a drop-down. */
export interface Ficha {
  seccion?: undefined;
  /** The face: formula, else icon of the set, else text. */
  tex?: string;
  svg?: string;
  txt?: string;
  label?: string;
  /** Second line under the caption. */
  sub?: string;
  title?: string;
  aria?: string;
  /** More words for the gallery's own search. */
  q?: string;
  /** Other names for it, which the command search knows when the card is a chip of the ribbon; without them, `q`. */
  alias?: string;
  /** is-ancha: a wide card. */
  cls?: string;
  /** What the card inserts, where lists find their cards by it. */
  ins?: string;
  run?(boton: HTMLButtonElement, ev: MouseEvent): void;
  /** The gallery stays open after a press. */
  mantiene?: boolean;
}

/** A card, or a heading over the cards that follow. */
export type FichaGaleria = Ficha | { seccion: string };

/** One line of the command search. Texts to compare are in lower case; accents are stripped by the search. */
export interface EntradaIndice {
  /** Every word it can be found by. */
  q: string;
  /** The bare name, which tells being called so from mentioning it. */
  rot: string;
  /** Synonyms, separated by spaces; may be empty. */
  ali: string;
  /** Keywords of a laboratory's tab that are not in its name. */
  bus?: string;
  /** As the list shows it. */
  rotulo: string;
  desc?: string;
  /** The kind or place, in small type. */
  area?: string;
  /** Ribbon buttons: their tab and the button that choosing presses. */
  tab?: string;
  b?: HTMLButtonElement;
  /** What choosing does; wins over `b`. */
  abrir?(): void;
  /** Panel entries: the panel's id. */
  panel?: string;
}

export interface OpcionesGaleria {
  /** Columns of the full gallery. */
  cols?: number;
  /** False: no search box, however many cards there are. */
  buscar?: boolean;
  placeholder?: string;
  titulo?: string;
  /** What the cards are made of, when it comes after the ribbon: the gallery opens once it is there. */
  espera?: keyof Modulos;
}

export interface OpcionesDesplegable extends OpcionesBoton, OpcionesGaleria {
  /** What the body does; without it the body opens the gallery. */
  principal?(boton: HTMLButtonElement): void;
  /** Asked for each time the gallery opens when it is a function. */
  items: FichaGaleria[] | (() => FichaGaleria[]);
}

export interface OpcionesChips extends OpcionesGaleria {
  label: string;
  /** The cards shown in the ribbon itself. */
  items: FichaGaleria[];
  /** The cards of the full gallery; without them, `items`. Asked for each time it opens when it is a function. */
  todos?: FichaGaleria[] | (() => FichaGaleria[]);
  /** How many are shown in the ribbon (9). */
  visibles?: number;
  /** Offer the full gallery even when everything fits. */
  siempreMas?: boolean;
}

export interface OpcionesPopover {
  cls?: string;
  titulo?: string;
  /** Takes the focus once it is open. */
  foco?: HTMLElement | null;
}

/** The ribbon as the groups and the command search build on it. */
export interface CintaAbierta extends Cinta {
  el: HTMLElement;
  app: ServiciosApp;
  doc: Documento;
  sheet: VistaHoja;
  /** The id of the tab on show. */
  tab: string | null;
  /** Folded: only the tab row is seen. */
  colapsada: boolean;
  /** Tab buttons by id, in the order of the row; their text is the tab's name. */
  tabs: Map<string, HTMLButtonElement>;
  /** The entries of all labelled buttons. */
  readonly _indice: EntradaIndice[];
  showTab(id: string): void;
  colapsa(on?: boolean): void;
  /** Shows or hides the panels over the sheet while the ribbon is folded. */
  _abreFlotante(on: boolean): void;
  syncSeleccion(): void;

  /** A button, not yet placed. */
  _btn(o: OpcionesBoton): HTMLButtonElement;
  /** A button that opens a gallery, or does its main thing and has an arrow for the rest. */
  _desplegable(grupo: HTMLElement, o: OpcionesDesplegable): HTMLElement;
  /** Chips in three rows, with an arrow to the full gallery. */
  _galeria(grupo: HTMLElement, o: OpcionesChips): HTMLElement;
  /** Two small buttons, one above the other. */
  _pila(grupo: HTMLElement, ...botones: HTMLElement[]): HTMLElement;
  _fichas(items: FichaGaleria[], o?: { cols?: number; cls?: string }): HTMLElement;
  _popover(ancla: HTMLElement, contenido: Node, o?: OpcionesPopover): HTMLElement;
  _cierraPopover(): void;
  /** Lit or not. */
  _toggle(control: HTMLElement, on: boolean): void;
}

/** The fixed tabs; `texto` is there while a text region is selected. */
export type PestanaCinta =
  'inicio' | 'texto' | 'diseno' | 'mates' | 'labs' | 'unidades' | 'constantes' | 'ver' | 'ayuda';

/** A group of a ribbon tab, registered by whoever owns what its buttons do. */
export interface GrupoCinta {
  tab: PestanaCinta;
  titulo: string;
  /** From left to right. The ribbon's own groups stand at 10, 20, 30… */
  orden: number;
  /** Asked once, while the ribbon is built: false, and the group is not there. */
  hay(): boolean;
  /** Fills the group: `grupo.append(cinta._btn({ … }))`. */
  monta(cinta: CintaAbierta, grupo: HTMLElement): void;
}

/** A button in a group that several modules share. Region types bring theirs with their card. */
export interface BotonCompartido {
  grupo: GrupoInsertar;
  /** From left to right, among those of the region types. */
  orden: number;
  /** Asked once, while the ribbon is built. */
  hay?(): boolean;
  boton(cinta: CintaAbierta): OpcionesBoton;
}

type Grupos = GrupoCinta | (() => GrupoCinta[]);

const grupos: Grupos[] = [];
const botones: BotonCompartido[] = [];

/**
 * Adds a group to the ribbon. To be called while its module loads: each tab is filled once, the first at the start and the
 * others after it. A function is asked then, for groups that depend on what other modules bring.
 */
export const registraGrupo = (grupo: Grupos): void => void grupos.push(grupo);

/** The groups of a tab, from left to right. */
export const gruposDe = (tab: string): GrupoCinta[] =>
  grupos
    .flatMap((g) => (typeof g === 'function' ? g() : g))
    .filter((g) => g.tab === tab)
    .sort((a, b) => a.orden - b.orden);

/** Adds a button to a shared group; like a group, while its module loads. */
export const registraBoton = (boton: BotonCompartido): void => void botones.push(boton);

/** The buttons of a shared group that are there and belong to no region type. */
export const botonesCompartidos = (grupo: GrupoInsertar): BotonCompartido[] =>
  botones.filter((b) => b.grupo === grupo && (b.hay?.() ?? true));

/** The command search. Its box stands at the right end of the tab row, and comes with the ribbon. */
export interface BuscadorCinta {
  /** Called once, when the ribbon is built; `sitio` holds the box. */
  monta(cinta: CintaAbierta, sitio: HTMLElement): void;
}

declare module '../torv' {
  interface Modulos {
    Buscador: BuscadorCinta;
  }
}
