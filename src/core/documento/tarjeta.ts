import type { Documento, OpcionMenu, Region, RegionRecord } from './tipos';

/** The groups of the ribbon that region types share, each with its tab. */
export type GrupoInsertar = 'Insertar' | 'Dibujo y medios' | 'Bloques';

/** What a new region is born with; a function is asked when the button is pressed. */
type Nace = Partial<RegionRecord> | ((doc: Documento) => Partial<RegionRecord>);

/** A ribbon button that puts a region on the sheet. */
export interface BotonInsertar {
  grupo: GrupoInsertar;
  /** From left to right; the program's own stand at 10, 20, 30… */
  orden: number;
  /** Name in the icon set. */
  svg: string;
  label: string;
  /** Tooltip: what it is for. */
  title: string;
  /** Other words for it, which the command search knows too. */
  alias: string;
  /** One row, two of them one above the other; without it the button takes both rows. */
  pequeno?: boolean;
  nace?: Nace;
  /** What the button does with the one region that is chosen; with false it inserts a new one as ever. */
  conElegida?(r: Region): boolean;
  /** The button opens a menu with these instead of inserting at once. */
  variantes?: readonly (Pick<OpcionMenu & { sep?: undefined }, 'label' | 'icon' | 'hint'> & { nace?: Nace })[];
}

/** A laboratory in the ribbon and in the command search. */
export interface FichaLab {
  titulo: string;
  largo?: string;
  desc?: string;
  /** Classes of the icon font. */
  icono?: string;
  /** Name in the icon set of the drawing on its card; wins over `icono`. */
  dibujo?: string;
  grupo: string;
  /** Everything that its fields and tabs are called. */
  busca: string;
  pestanas: readonly { id: string; nombre: string; busca: string }[];
}

/** With its region type. */
export type EntradaLab = FichaLab & { type: string };

/** What the program says of a region type without asking its code, which may come later. */
export interface Tarjeta {
  /** Inside a sentence: «fórmula». */
  nombre: string;
  /** Classes of the icon font, for lists. */
  icono?: string;
  cinta?: readonly BotonInsertar[];
  /** A new one is chosen, but the caret does not go into it. */
  sinFoco?: boolean;
  /** Nearly every sheet has one: the code comes as soon as the page is at rest. */
  frecuente?: boolean;
  /** What tells a region from others of its type in a list, in a few words. */
  detalle?(r: Region): string;
  /**
   * What a record says, for the search of the open sheet: the name that the list shows and, when there is more to find
   * it by, all of it. Without this the search reads the texts of the record.
   */
  dice?(datos: RegionRecord): string | readonly [nombre: string, buscable: string];
  laboratorio?: FichaLab;
}
