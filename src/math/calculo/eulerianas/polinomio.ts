import { recorre } from '../../../core/lenguaje/arbol';
import type { Nodo } from '../../../core/lenguaje/tipos';
import { mul, type Poli, suma } from '../../../core/numerico/polinomio';
import { type Entorno, evalua } from './evalua';

const MAX_EXPONENTE = 8;

export function usaVariable(n: Nodo, v: string): boolean {
  let usa = false;
  recorre(n, (m) => {
    usa ||= m.type === 'id' && m.name === v;
    return usa ? [] : undefined;
  });
  return usa;
}

/** The value of a piece that does not hold the variable; null for any other. */
export function constante(n: Nodo, ent: Entorno): number | null {
  if (usaVariable(n, ent.v)) return null;
  try {
    return evalua(n, ent);
  } catch {
    return null;
  }
}

function deOperacion(op: string, izquierda: Nodo, derecha: Nodo, ent: Entorno): Poli | null {
  const a = polinomio(izquierda, ent);
  if (!a) return null;
  if (op === '/') {
    const d = constante(derecha, ent);
    return d ? a.map((c) => c / d) : null;
  }
  const b = polinomio(derecha, ent);
  if (!b) return null;
  if (op === '+') return suma(a, b);
  if (op === '-')
    return suma(
      a,
      b.map((c) => -c),
    );
  return op === '*' || op === '×' ? mul(a, b) : null;
}

/** The coefficients, the constant term first, of an expression that is a polynomial in the variable; else null. */
export function polinomio(n: Nodo, ent: Entorno): Poli | null {
  const c = constante(n, ent);
  if (c !== null) return c === 0 ? [] : [c];
  if (n.type === 'id') return n.name === ent.v ? [0, 1] : null;
  if (n.type === 'group') return polinomio(n.arg, ent);
  if (n.type === 'neg') return polinomio(n.arg, ent)?.map((k) => -k) ?? null;
  if (n.type === 'bin') return deOperacion(n.op, n.left, n.right, ent);
  if (n.type !== 'pow') return null;
  const [base, e] = [polinomio(n.base, ent), constante(n.exp, ent)];
  if (!base || e === null || !Number.isInteger(e) || e < 0 || e > MAX_EXPONENTE) return null;
  return Array.from({ length: e }, () => base).reduce<Poli>(mul, [1]);
}

/** Whether it is the variable by itself. */
export const esVariable = (p: Poli | null): boolean => p?.length === 2 && p[0] === 0 && p[1] === 1;
