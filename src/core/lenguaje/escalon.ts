import { recorre } from './arbol';
import { SIN_PARENTESIS, TAPABLES } from './funciones';
import { freeNames, nodosDe } from './nombres';
import type { Sentencia } from './tipos';

/** What a step or an impulse hangs on: H(t − 2), δ(x), H(at). */
const DE_SENAL = /^(?:[a-zA-Z]?[tx]|[nsz]|tau|omega|theta)$/;

/**
 * The letters that multiply a bracket in an equation: A = H(B + b)/2 is a trapezium, and H(H − 1) = 6 asks for H, where
 * nothing goes on in time.
 */
export function letrasAnteParentesis(s: Sentencia): Set<string> {
  const letras = new Set<string>();
  if (s.type !== 'equation' && !(s.type === 'eval' && s.expr.type === 'cmp')) return letras;
  for (const lado of nodosDe(s))
    recorre(lado, (n) => {
      if (n.type !== 'call' || !n.rawName || !TAPABLES.has(n.rawName) || SIN_PARENTESIS.has(n.rawName))
        return undefined;
      const dentro = n.args.flatMap((a) => [...freeNames(a).vars]);
      if (!dentro.some((l) => DE_SENAL.test(l))) letras.add(n.rawName);
      return undefined;
    });
  return letras;
}
