import { punto } from '../../../core/comun/texto';
import { queToma } from '../../../core/evaluador/funciones/toma';
import { parecenDecimales } from '../../../kits/coma-decimal';
import { comaDecimal } from './coma';
import { avisoDeFraccion } from './fracciones';

const DENTRO = String.raw`(?:[^()]|\((?:[^()]|\((?:[^()]|\([^()]*\))*\))*\))*?`;
/** What ends with two numbers and a comma between them, and a name before its parentheses. Nobody writes a decimal as 2,10. */
const CON_DOS = new RegExp(String.raw`(?<![\p{L}_])(\p{L}+)\s*\(${DENTRO}(?<![\d.,])(\d+),(?!10\D)(\d+)\s*\)`, 'gu');

/** «log(8,2)» and «log(x+1,5)»: the comma was read as the one before a base, and shows it nowhere. */
export function avisoDeBase(texto: string): string | undefined {
  const leido = comaDecimal(texto);
  for (const { 0: todo, 1: nombre = '', 2: n, 3: base, index } of leido.matchAll(CON_DOS)) {
    // a semicolon says itself what it parts
    if (queToma(nombre)?.base && texto[index + todo.lastIndexOf(',')] === ',')
      return `El ${base} de «${n},${base}» se leyó como la base del logaritmo, no como decimales de ${n}. Si es un solo número, escríbelo con punto: ${n}.${base}.`;
  }
  return undefined;
}

/** How a plain text was read that people also write for something else: 1/2x, x^1/2, log(8,2). */
export const avisoDeEscritura = (texto: string): string | undefined => avisoDeFraccion(texto) ?? avisoDeBase(texto);

/** A matrix whose rows may be so many decimals. */
export const avisoDeColumnas = (fila: string): string =>
  `Matriz de dos columnas: «${fila}» son dos números. Si son decimales, escríbelos con punto: ${punto(fila)}.`;

const MATRIZ = /\[((?:\s*[+\-−]?\d+,\d+\s*;)+\s*[+\-−]?\d+,\d+\s*)\]/g;

/** How the commas of a program's formula were taken that may have been decimal ones: «[1,5; 2,5]», «log(x+2,5)». */
export function avisoDeComas(texto: string): string | undefined {
  const filas = [...texto.matchAll(MATRIZ)].map(([, dentro]) => dentro!.split(';')).find(parecenDecimales);
  return filas ? avisoDeColumnas(filas[0]!.trim()) : avisoDeBase(texto);
}
