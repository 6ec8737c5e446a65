import { tarjetaDe } from './registro';

/** The name that the user reads: "math" → "fórmula"; a type without a card goes by its own. */
export const nombreTipo = (tipo: string): string => tarjetaDe(tipo)?.nombre ?? tipo;

/** The same at the head of a list: "math" → "Fórmula". */
export function tituloTipo(tipo: string): string {
  const nombre = tarjetaDe(tipo)?.nombre;
  return nombre ? nombre.charAt(0).toUpperCase() + nombre.slice(1) : tipo;
}
