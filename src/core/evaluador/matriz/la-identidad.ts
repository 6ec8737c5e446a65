import { nombreSinValor } from '../../comun/errores';
import { recorre } from '../../lenguaje/arbol';
import { letrasDe } from '../../lenguaje/letras';
import { freeNames } from '../../lenguaje/nombres';
import type { Nodo } from '../../lenguaje/tipos';
import { type Ambito, capa } from '../contexto';
import { isMatrix, type Matrix } from '../valores';
import { variableOFallo } from '../variables';
import { identidad } from './forma';

const letras = (n: Nodo): string[] => [...freeNames(n).vars].flatMap((v) => [v, ...(letrasDe(v) ?? [])]);

function matrizEn(n: Nodo, ambito: Ambito | null): Matrix | undefined {
  for (const letra of letras(n)) {
    const v = variableOFallo(letra, ambito, undefined);
    if (v !== undefined && isMatrix(v) && v.rows === v.cols) return v;
  }
  return undefined;
}

const JUNTAN = new Set(['+', '-', '=']);

/** The size of the I in A − 2I: so many times an I without value, added to a square matrix or equal to it. Null for any other I. */
export function ordenDeI(expr: Nodo, ambito: Ambito | null): number | null {
  let matriz: Matrix | undefined;
  recorre(expr, (n) => {
    if ((n.type !== 'bin' && n.type !== 'cmp') || !JUNTAN.has(n.op)) return;
    const [conI, otro] = letras(n.right).includes('I') ? [n.right, n.left] : [n.left, n.right];
    if (letras(conI).includes('I') && !matrizEn(conI, ambito)) matriz ??= matrizEn(otro, ambito);
  });
  return matriz && variableOFallo('I', ambito, null) === undefined ? matriz.rows : null;
}

/** The scope in which the I that a calculation lacked is the identity. */
export function conIdentidad(expr: Nodo, ambito: Ambito | null, error: unknown): Ambito | null {
  const falta = nombreSinValor(error);
  if (falta === null || !(falta === 'I' || letrasDe(falta)?.includes('I'))) return null;
  const n = ordenDeI(expr, ambito);
  return n === null ? null : capa(ambito, 'I', identidad(n));
}
