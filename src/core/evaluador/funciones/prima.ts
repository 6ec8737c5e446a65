import { EvalError, NecesitaSimbolico } from '../../comun/errores';
import type { Nodo, NodoPrima } from '../../lenguaje/tipos';
import { CONSTANTES } from '../constantes';
import type { Ambito, Contexto } from '../contexto';
import { evaluate } from '../despacho';
import { constanteFisica } from '../fisicas';
import { esNumeroReal } from '../nombres';
import { Fn, isFn, type Valor } from '../valores';
import { aplicar } from './aplica';

/** f′ as a function: its body is the numeric derivative of f's, once per mark. */
export function derivada(f: Fn, orden: number, ambito: Ambito | null): Fn {
  const [p] = f.params;
  if (f.params.length !== 1 || p === undefined) {
    throw new EvalError(
      `La comilla deriva funciones de UNA variable; «${f.name}» tiene ${f.params.length}. Usa ∂/∂x para las parciales.`,
    );
  }
  const variable: Nodo = { type: 'id', name: p };
  let cuerpo = f.body;
  for (let k = 0; k < orden; k++) cuerpo = { type: 'call', name: 'deriv', args: [cuerpo, variable, variable] };
  return new Fn(f.name + '′'.repeat(orden), f.params, cuerpo, f.scope ?? ambito);
}

/** A letter that nobody has given a value: f′(x) is a formula then, not a number. */
const esLetraLibre = (n: Nodo, ambito: Ambito | null): boolean =>
  n.type === 'id' &&
  !n.unitHint &&
  !esNumeroReal(n.name) &&
  !CONSTANTES[n.name] &&
  !constanteFisica(n.name) &&
  !ambito?.get(n.name);

/** f′ and f′(3). The prime of anything else belongs to the algebra engine. */
export function prima(nodo: NodoPrima, ambito: Ambito | null, ctx: Contexto): Valor {
  const nombre = nodo.arg.type === 'id' ? nodo.arg.name : null;
  const valor = nombre === null ? undefined : ambito?.get(nombre);
  if (valor === undefined) throw new NecesitaSimbolico();
  if (!isFn(valor)) {
    throw new EvalError(
      `«${nombre}» no es una función: la comilla deriva funciones. Defínela con «${nombre}(x) := …».`,
    );
  }
  const f = derivada(valor, nodo.orden, ambito);
  if (!nodo.args) return f;
  if (nodo.args.some((n) => esLetraLibre(n, ambito))) throw new NecesitaSimbolico();
  const args = nodo.args.map((n) => evaluate(n, ambito, ctx));
  return aplicar(f, args, ambito, ctx);
}
