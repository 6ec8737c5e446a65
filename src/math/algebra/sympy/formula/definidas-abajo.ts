import { EvalError } from '../../../../core/comun/errores';
import type { Ambito } from '../../../../core/evaluador/contexto';
import { masAbajo } from '../../../../core/evaluador/variables';
import { conHijos } from '../../../../core/lenguaje/arbol';
import { BUILTIN_FUNCTIONS } from '../../../../core/lenguaje/funciones';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { funcionesDerivadas } from '../tareas/derivadas';
import type { Lugar } from '../texto/prepara';

/** Why a name has no value here, where that is because it gets one only further down. */
function faltaDe(nombre: string, ambito: Ambito | null): string | null {
  try {
    ambito?.get(nombre);
    return null;
  } catch (error) {
    return masAbajo(error) ? (error as Error).message : null;
  }
}

/**
 * f(3) above f(x) := x²: the function is not there yet, and the engine would take it for 3 times a letter f. The unknown of
 * f′(x) = 2x, f(0) = 3 is another function, and x(3 + 1) above x(t) := t² a product.
 */
export function sinFuncionesDeAbajo(formula: Nodo, lugar: Lugar): Nodo {
  const ambito = (lugar?.id && lugar.doc?.graph.scopeFor(lugar.id)) || null;
  let incognitas: readonly string[] | null = null;
  const va = (n: Nodo): Nodo => {
    const falta = n.type === 'call' && !BUILTIN_FUNCTIONS.has(n.name) ? faltaDe(n.name, ambito) : null;
    if (n.type !== 'call' || falta === null) return conHijos(n, va);
    const [arg, otro] = n.args;
    incognitas ??= funcionesDerivadas(formula, lugar);
    if (!arg || otro || !(incognitas.includes(n.name) || /^[xyz]$/.test(n.name))) throw new EvalError(falta);
    const left: Nodo = { type: 'id', name: n.name };
    return { type: 'bin', op: '*', left, right: { type: 'group', arg: va(arg) }, implicit: true };
  };
  return va(formula);
}
