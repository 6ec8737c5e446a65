import { coma } from '../../../core/comun/texto';
import type { CeldaCal } from './tipos';

/** Error codes as a Spanish spreadsheet shows them. */
export const ERROR_ES: Readonly<Record<string, string>> = {
  '#DIV/0!': '#¡DIV/0!',
  '#VALUE!': '#¡VALOR!',
  '#REF!': '#¡REF!',
  '#NAME?': '#¿NOMBRE?',
  '#NUM!': '#¡NUM!',
  '#NULL!': '#¡NULO!',
  '#N/A': '#N/A',
  '#CIRC!': '#¡CIRCULAR!',
};

const errorEs = (codigo: string): string => (Object.hasOwn(ERROR_ES, codigo) ? ERROR_ES[codigo]! : codigo);

/** All digits of a number, with the decimal comma. */
export const numeroEntero = (n: number): string => coma(String(n));

/** The same rounded to some significant digits, so that 0.1 + 0.2 reads 0,3. */
export const numeroRedondo = (n: number, cifras = 12): string => numeroEntero(Number(n.toPrecision(cifras)));

export const logicoEs = (v: unknown): string => (v ? 'VERDADERO' : 'FALSO');

/** What a cell shows without a number format. */
export function textoCelda(celda: CeldaCal | null | undefined): string {
  if (!celda) return '';
  const [t, v, texto, formula] = celda;
  if (texto !== null && texto !== undefined) return texto;
  switch (t) {
    case 'b':
      return logicoEs(v);
    case 'n':
      return numeroRedondo(Number(v));
    case 'd':
      return String(v).slice(0, 10);
    case 'f':
      return `=${formula ?? ''}`;
    case 'e':
      return errorEs(String(v));
    case 's':
      return String(v);
  }
}
