import { ocultaEtiqueta, ocultaLinea, ocultaTrazo } from './capas';

/** There is one pointer: what it is doing with a table. */
export const estado = {
  /** Dotted lines show where a table draws none. */
  cuadricula: true,
  /** A line or a whole table is being dragged. */
  arrastre: false,
  /** Whole columns or rows are being chosen. */
  eligiendo: false,
  /** The pencil is down. */
  trazando: false,
  /** The label tells of the line under the pointer, for whoever put it there. */
  etiquetaFija: false,
};

/** Hides what follows the pointer, except what a drag or a stroke still needs. */
export function ocultaLineas(): void {
  ocultaLinea();
  if (!estado.trazando) ocultaTrazo();
  if (!estado.arrastre && !estado.trazando && !estado.etiquetaFija) ocultaEtiqueta();
}
