import { pelado } from '../../../../core/comun/texto';
import { comparaNumeros } from '../../../../core/evaluador/compara';
import { mismoElemento } from '../../../../core/evaluador/igualdad';
import {
  isBool,
  isComplex,
  isConjunto,
  isLetra,
  isMatrix,
  isQuantity,
  isTexto,
  type Matrix,
  type Valor,
} from '../../../../core/evaluador/valores';
import { dimEq } from '../../../../core/unidades/dimension';
import type { Quantity } from '../../../../core/unidades/tipos';
import { Alto } from './cuenta';
import { corto } from './escribe';

/** The form in which texts are compared: «Lunes» is «lunes». */
export const normalizaTexto = (t: string): string => pelado(t.trim());

function deUnaClase(a: Quantity, b: Quantity): void {
  if (dimEq(a.dim, b.dim, true)) return;
  throw new Alto(
    `Comparas magnitudes de distinta clase (${corto(a)} y ${corto(b)}): no pueden ser iguales ni distintas.`,
  );
}

/** Plain numbers that came near each other with rounding noise are equal; tiny quantities with units are real. */
const casi = (a: Quantity, b: Quantity): boolean => {
  if (a.si === b.si) return true;
  if (!a.isDimensionless()) return comparaNumeros('=', a.si, b.si, false);
  return Math.abs(a.si - b.si) <= 1e-12 * Math.max(1, Math.abs(a.si), Math.abs(b.si));
};

function textoYOtro(texto: string, otro: Valor): Alto {
  const que = isQuantity(otro) ? `un número (${corto(otro)})` : `algo que no es texto (${corto(otro)})`;
  return new Alto(
    `Comparas un texto («${corto(texto)}») con ${que}: no se pueden comparar. ¿Faltan o sobran comillas?`,
  );
}

const mismaMatriz = (a: Matrix, b: Matrix): boolean =>
  a.rows === b.rows &&
  a.cols === b.cols &&
  a.data.every((fila, i) => fila.every((celda, j) => iguales(celda, b.data[i]![j]!)));

/** What «=» says in a program. Values of kinds that have nothing in common are an error. */
export function iguales(a: Valor, b: Valor): boolean {
  if (isConjunto(a) || isConjunto(b) || isLetra(a) || isLetra(b)) return mismoElemento(a, b);
  if (isTexto(a) && isTexto(b)) return normalizaTexto(a.texto) === normalizaTexto(b.texto);
  if (isTexto(a)) throw textoYOtro(a.texto, b);
  if (isTexto(b)) throw textoYOtro(b.texto, a);
  if (isBool(a) && isBool(b)) return a.bool === b.bool;
  if (isBool(a) || isBool(b)) throw new Alto('Comparas un valor lógico con un número: no se pueden comparar.');
  if (isMatrix(a) || isMatrix(b)) return isMatrix(a) && isMatrix(b) && mismaMatriz(a, b);
  if (isQuantity(a) && isQuantity(b)) {
    deUnaClase(a, b);
    return casi(a, b);
  }
  if ((isComplex(a) || isQuantity(a)) && (isComplex(b) || isQuantity(b))) return mismoElemento(a, b);
  throw new Alto(`No sé comparar ${corto(a)} con ${corto(b)}.`);
}

/** −1, 0 or 1: which of two numbers is less. */
export function ordena(a: Valor, b: Valor): -1 | 0 | 1 {
  if (isTexto(a) || isTexto(b)) {
    throw new Alto('Los textos no se ordenan con <, >, ≤ o ≥: solo se comparan con = o ≠.');
  }
  if (!isQuantity(a) || !isQuantity(b)) throw new Alto(`Solo se ordenan números: ${corto(a)} y ${corto(b)}.`);
  deUnaClase(a, b);
  return casi(a, b) ? 0 : a.si < b.si ? -1 : 1;
}
