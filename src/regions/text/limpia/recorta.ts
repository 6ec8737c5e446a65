import { principio } from '../../../core/comun/texto';
import { TOPES_TEXTO } from './tablas';

export { principio };

export interface OpcionesLimpia {
  /** It comes from another program or page: its typography stays behind. */
  externo?: boolean;
  /** Takes a Spanish note for each text that had to be cut. */
  recorta?(nota: string): void;
}

const QUE = {
  tex: 'una fórmula del texto',
  vivo: 'la expresión de un valor vivo',
  celda: 'la fórmula de una celda',
  todo: 'el texto',
} as const;

/** Keeps a text within the limit of its kind, and tells when it did not fit. */
export function recorta(texto: string, clase: keyof typeof QUE, opciones: OpcionesLimpia): string {
  const tope = TOPES_TEXTO[clase];
  if (texto.length <= tope) return texto;
  try {
    opciones.recorta?.(`${QUE[clase]} tenía ${texto.length} caracteres y se admiten ${tope}`);
  } catch (error) {
    // a notice never keeps a text from being cleaned
    console.error('aviso de un texto recortado', error);
  }
  return principio(texto, tope);
}
