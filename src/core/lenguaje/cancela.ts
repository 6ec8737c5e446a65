import { recorre } from './arbol';
import type { Nodo, NodoCmp } from './tipos';

const RAICES: Readonly<Record<string, number>> = { sqrt: 1 / 2, cbrt: 1 / 3 };

const esCero = (n: Nodo): boolean => (n.type === 'group' ? esCero(n.arg) : n.type === 'num' && n.value === 0);

/** With which exponent a letter multiplies a whole expression; null where its terms don't share one. */
function grado(n: Nodo, letra: string): number | null {
  const de = (m: Nodo): number | null => grado(m, letra);
  switch (n.type) {
    case 'id':
      return n.name === letra && !n.unitHint ? 1 : 0;
    case 'group':
    case 'neg':
      return de(n.arg);
    case 'pow': {
      const [base, exp] = [de(n.base), n.exp.type === 'group' ? n.exp.arg : n.exp];
      if (exp.type === 'num') return base === null ? null : base * exp.value;
      return base === 0 && de(exp) === 0 ? 0 : null;
    }
    case 'bin': {
      const [a, b] = [de(n.left), de(n.right)];
      if (a === null || b === null) return null;
      if (n.op === '*' || n.op === '/') return n.op === '*' ? a + b : a - b;
      if (esCero(n.left) || esCero(n.right)) return esCero(n.left) ? b : a;
      return a === b ? a : null;
    }
    default: {
      const raiz = n.type === 'call' && Object.hasOwn(RAICES, n.name) ? RAICES[n.name] : undefined;
      if (raiz !== undefined && n.type === 'call') {
        const dentro = de(n.args[0]!);
        return dentro === null ? null : dentro * raiz;
      }
      let esta = false;
      recorre(n, (m) => void (esta ||= m.type === 'id' && m.name === letra && !m.unitHint));
      return esta ? null : 0;
    }
  }
}

/** The mass of m·g·sen α = m·a: a letter that both sides are multiplied by, or that goes away on each of them. */
export function seCancela({ left, right }: Pick<NodoCmp, 'left' | 'right'>, letra: string): boolean {
  const [a, b] = [grado(left, letra), grado(right, letra)];
  if (a === null || b === null) return false;
  return a === b || esCero(left) || esCero(right);
}
