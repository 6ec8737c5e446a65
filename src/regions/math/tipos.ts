import type { Formato } from '../../core/unidades/tipos';

/** What a formula saves besides the keys of every region. */
export interface DatosFormula {
  latex: string;
  /** How its result is written, where the user chose it. */
  formato?: Formato;
  /** The words of a sentence that was typed here, as LaTeX that joined is the formula. */
  palabras?: string[];
  /** The formula as a press wrote it that took an answer of an equation above, or that equation itself. */
  elegida?: string;
}
