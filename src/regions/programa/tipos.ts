import type { CampoPerezoso } from '../../kits/campo';
import type { ArbolPrograma } from '../../math/programa/bloques';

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
