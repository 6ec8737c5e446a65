import type { Libro } from '../libro/tipos';
import { lee, noSoportadasEs } from './compila';

const MOTIVOS: Readonly<Record<string, string>> = {
  '#DIV/0!': 'Se divide entre cero (o se promedia un rango sin números).',
  '#VALUE!': 'Hay un texto donde va un número, o faltan argumentos.',
  '#REF!': 'Una referencia apunta fuera de la hoja o a una hoja que no existe.',
  '#NAME?': 'Hay un nombre que no es una función ni una celda (¿mal escrito?).',
  '#NUM!': 'El resultado no es un número real (raíz o logaritmo de un negativo…).',
  '#CIRC!': 'La fórmula depende de sí misma: una referencia circular.',
  '#N/A': 'No hay un valor disponible.',
};

/** Functions in which other programs take * and ? for any signs. */
const CON_COMODINES = /\b(?:(?:COUNT|SUM|AVERAGE|MIN|MAX)IFS?|X?MATCH|[HVX]?LOOKUP)\(/;

/** Why a formula's cell shows an error; empty when it shows none. */
export function porQue(libro: Libro, hoja: number, r: number, c: number): string {
  const celda = libro.hojas[hoja]?.celdas[r]?.[c];
  if (celda?.[0] !== 'e' || celda[3] === undefined) return '';
  const { fallo } = lee(celda[3]);
  if (fallo) return fallo;
  const faltan = noSoportadasEs(celda[3]);
  if (faltan.length === 1) return `La función ${faltan[0]} no se calcula aquí.`;
  if (faltan.length > 1) return `Las funciones ${faltan.join(', ')} no se calculan aquí.`;
  if (celda[1] === '#NAME?' && CON_COMODINES.test(celda[3]))
    // the name may be missing in the cell that it has found
    return 'Lo que se busca lleva un * o un ?, y aquí no hay comodines; o hay un nombre que no es una función ni una celda.';
  return MOTIVOS[String(celda[1])] ?? '';
}
