/*
 * Gathers the LaTeX writers for formulas and for whole figures into one object and registers it
 * with torv under its own name.
 */
import { registra } from '../../../torv';
import { aLatex, nombreLatex, unidadLatex } from './latex';
import { preambulo, tex } from './tex';

export type { OpcionesLatex } from './latex';
export type { OpcionesTex } from './tex';

/** Circuits and their values as LaTeX. */
export const CircuitikzExport = { tex, aLatex, preambulo, unidadLatex, nombreLatex };

declare module '../../../torv' {
  interface Modulos {
    CircuitikzExport: typeof CircuitikzExport;
  }
}
registra('CircuitikzExport', CircuitikzExport);
