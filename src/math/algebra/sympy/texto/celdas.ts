import type { Nodo, NodoBin } from '../../../../core/lenguaje/tipos';
import { filasDe } from './funciones';

/** The cells of what is calculated from matrices, u + 2v or A·B, each as engine text. */
type Celdas = string[][];

const cadaUna = (m: Celdas, cambia: (celda: string, i: number, j: number) => string): Celdas =>
  m.map((fila, i) => fila.map((c, j) => cambia(c, i, j)));

function suma(a: Celdas | null, b: Celdas | null, signo: string): Celdas | null {
  if (!a || !b || a.length !== b.length || a[0]!.length !== b[0]!.length) return null;
  return cadaUna(a, (c, i, j) => `(${c}) ${signo} (${b[i]![j]})`);
}

function producto(a: Celdas, b: Celdas): Celdas | null {
  if (a[0]!.length !== b.length) return null;
  return a.map((fila) => b[0]!.map((_, j) => fila.map((c, k) => `(${c})*(${b[k]![j]})`).join(' + ')));
}

function deBinario({ op, left, right }: NodoBin, escribe: (n: Nodo) => string): Celdas | null {
  const [a, b] = [celdasDe(left, escribe), celdasDe(right, escribe)];
  if (op === '+' || op === '-') return suma(a, b, op);
  if (op === '/') return a && !b ? cadaUna(a, (c) => `(${c})/(${escribe(right)})`) : null;
  if (op !== '*' && op !== '×') return null;
  // u × v is written out as the vector that it is
  if (a && b) return op === '*' ? producto(a, b) : null;
  const [m, veces] = a ? [a, right] : [b, left];
  return m && cadaUna(m, (c) => `(${escribe(veces)})*(${c})`);
}

/** A², A³: nobody writes a higher power of a matrix with letters. */
function potencia(m: Celdas | null, exp: Nodo): Celdas | null {
  const veces = exp.type === 'num' ? exp.value : 0;
  if (!m || !(veces === 2 || veces === 3)) return null;
  const doble = producto(m, m);
  return veces === 2 ? doble : doble && producto(doble, m);
}

/** Null for what is no matrix, and for one whose cells only the engine can tell. */
export function celdasDe(n: Nodo, escribe: (n: Nodo) => string): Celdas | null {
  if (n.type === 'group') return celdasDe(n.arg, escribe);
  if (n.type === 'neg') {
    const m = celdasDe(n.arg, escribe);
    return m && cadaUna(m, (c) => `-(${c})`);
  }
  const calculada =
    n.type === 'bin' ? deBinario(n, escribe) : n.type === 'pow' ? potencia(celdasDe(n.base, escribe), n.exp) : null;
  return calculada ?? filasDe(escribe(n));
}

export const matrizDeCeldas = (m: Celdas): string => `Matrix([${m.map((f) => `[${f.join(', ')}]`).join(', ')}])`;
