import type { CampoPerezoso } from '../../kits/campo';
import type { ArbolPrograma, Corrida, NodoPrograma, TextoCampo } from '../../math/programa/bloques';
import type { RegionDe } from '../base';

export type PanelAbierto = 'flujo' | 'python';

/** What a block program saves besides the keys of every region. */
export interface DatosPrograma {
  prog: ArbolPrograma;
  /** By parameter: the value that the function is tried with, as typed. */
  prueba: Record<string, string>;
  verTraza: boolean;
  panel: PanelAbierto | null;
  /** The loops whose table of values is shown. */
  tablas: string[];
}

/** What a formula field is for; the buttons that it offers hang on it. */
export type PapelCampo = 'cond' | 'linea' | 'valor' | 'caso' | 'rango' | 'texto';

export interface OpcionesCampo {
  papeles: readonly PapelCampo[];
  /** Of the block, branch or case that the field belongs to. */
  id: string;
  /** Enter, Tab and Backspace act on the line. */
  linea?: boolean;
  /** For a number or a name. */
  corto?: boolean;
}

export interface CampoBloque extends OpcionesCampo {
  caja: HTMLElement;
  perezoso: CampoPerezoso;
  /** Takes in what the field shows, after something was written in it by program. */
  toma(): void;
  /** Draws upright what stands in it as a unit. */
  redondea(esUnidad: (nombre: string) => boolean): void;
}

/** The program's region, as the files of this folder see it. */
export interface RegionPrograma extends RegionDe<DatosPrograma> {
  /** What is on the screen, edited in place; the record and the undo steps hold copies. */
  prog: ArbolPrograma;
  /** The run that is shown. */
  _res: Corrida | null;
  /** The first parameter that has no value to be tried with. */
  _falta: string | null;
  readonly esFuncion: boolean;
  /** The cards, by the ids of their blocks. */
  readonly bloques: Map<string, HTMLElement>;
  /** The formula fields, in the order in which they are read. */
  readonly campos: CampoBloque[];
  /** Holds the cards. */
  readonly cuerpo: HTMLElement;

  /** Something was typed: its result and its undo step come after a pause. */
  _cambia(): void;
  /** Commits the program as one undo step; `repinta` makes the cards anew, and the caret goes to the block `enfocar`. */
  _guarda(label?: string, repinta?: boolean, enfocar?: string): void;
  _lista(lista: NodoPrograma[]): HTMLElement;
  _campo(obj: TextoCampo, pista: string, o: OpcionesCampo): HTMLElement;
  /** The caret goes on in the next field, or in the one before. */
  pasa(desde: CampoBloque, sentido: 1 | -1): void;
  _encienda(id: string | null, rama?: string): void;
  _señala(id: string): void;
  _alternaTabla(id: string): void;
  alternaPanel(panel: PanelAbierto): void;
  alternaTraza(label?: string): void;
  flotante(el: HTMLElement, cerrar?: () => void): void;
  abreAsistente(): void;
  abreEjemplos(): void;
}
