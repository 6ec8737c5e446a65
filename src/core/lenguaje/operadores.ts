import { Rama } from './nodos';
import type { Nodo, NodoBin, NodoCmp, NodoLogic, NodoSetop, NodoSetrel } from './tipos';

type Clase = 'logic' | 'cmp' | 'setrel' | 'setop' | 'bin';

/** Levels of binding of the operators between two operands, from the loosest. */
export const LOGICA = 1;
export const RELACION = 5;

const FILAS: readonly (readonly [Clase, number, string])[] = [
  ['logic', LOGICA, '⇔'],
  ['logic', 2, '⇒'],
  ['logic', 3, '∨ ⊻'],
  ['logic', 4, '∧'],
  ['cmp', RELACION, '< > <= >= !='],
  ['setrel', RELACION, '∈ ∉ ∋ ⊂ ⊆ ⊃ ⊇ ⊄ ⊈ ⊅'],
  ['setop', 6, '∪ ∖ △'],
  ['setop', 7, '∩'],
  ['bin', 8, '+ - +- -+'],
  ['bin', 9, '* / × mod'],
];

export interface Operador {
  clase: Clase;
  nivel: number;
}
export const OPERADORES: ReadonlyMap<string, Operador> = new Map(
  FILAS.flatMap(([clase, nivel, escritos]) => escritos.split(' ').map((op) => [op, { clase, nivel }] as const)),
);

/** Joins two sides in the kind of node of their operator. */
export function une(clase: Clase, op: string, left: Nodo, right: Nodo): Nodo {
  return new Rama(clase, op, left, right) as NodoBin | NodoCmp | NodoSetop | NodoSetrel | NodoLogic;
}

const NOMBRES = new Map([
  ['∧', 'conjunción'],
  ['∨', 'disyunción'],
  ['⊻', 'disyunción exclusiva'],
  ['⇒', 'implicación'],
  ['⇔', 'doble implicación'],
  ['∪', 'unión'],
  ['∩', 'intersección'],
  ['∖', 'diferencia'],
  ['△', 'diferencia simétrica'],
]);

/** Why a connective or set operation cannot begin an operand; null for the other signs. */
export function vaEntreDos(signo: string): string | null {
  const nombre = NOMBRES.get(signo);
  if (!nombre) return null;
  const logico = OPERADORES.get(signo)?.clase === 'logic';
  const dos = logico ? `proposiciones: p ${signo} q` : `conjuntos: A ${signo} B`;
  const triangulo =
    ' (Si es el triángulo △ABC, la hoja solo lo escribe: para calcular con triángulos usa Laboratorios → Triángulos.)';
  return `«${signo}» (${nombre}) va ENTRE dos ${dos}.${signo === '△' ? triangulo : ''}`;
}
