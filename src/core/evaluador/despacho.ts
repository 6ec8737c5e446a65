import { EvalError } from '../comun/errores';
import { toText } from '../lenguaje/imprime';
import type { Nodo, TipoNodo } from '../lenguaje/tipos';
import type { Ambito, Contexto } from './contexto';
import { isTexto, type Texto, type Valor } from './valores';

export type Manejador<T extends TipoNodo> = (
  nodo: Extract<Nodo, { type: T }>,
  ambito: Ambito | null,
  ctx: Contexto,
) => Valor;

/** What evaluates each kind of node. The handlers import this file; `evaluador/index.ts` fills the table. */
export const MANEJADORES: { [T in TipoNodo]?: Manejador<T> } = {};

const MAX_DEPTH = 200;
/** Node evaluations that one statement may spend: nested sums and branching recursion end in words. */
export const MAX_GASTO = 1e7;

/** Hands a node to its handler. */
function ev(nodo: Nodo, ambito: Ambito | null, ctx: Contexto): Valor {
  const maneja = MANEJADORES[nodo.type] as Manejador<TipoNodo> | undefined;
  if (!maneja) throw new EvalError(`Nodo desconocido: ${nodo.type}`);
  return maneja(nodo as never, ambito, ctx);
}

/** The failure of a text used inside a calculation. */
export function textoEnCuenta(nodo: Nodo, { texto }: Texto): EvalError {
  const corto = texto.length > 40 ? `${texto.slice(0, 40)}…` : texto;
  const escrito = toText(nodo);
  return new EvalError(
    `${escrito ? `«${escrito}» es un texto` : 'Aquí hay un texto'} («${corto}»): con un texto no se hacen cuentas ni entra en una función. Un texto se guarda, se compara con = o ≠ y se muestra; para ponerlo junto a un número usa llaves dentro de las comillas: "… {x} …".`,
    nodo,
  );
}

/** The value of one expression in a scope. Throws Spanish errors. */
export function evaluate(nodo: Nodo, ambito: Ambito | null, ctx: Contexto = {}): Valor {
  const antes = ctx.depth ?? 0;
  ctx.depth = antes + 1;
  // A plot evaluates thousands of points in one context: each of them has the whole budget.
  if (antes === 0) ctx.gasto = { n: 0 };
  try {
    if (ctx.depth > MAX_DEPTH) {
      throw new EvalError(
        'La expresión es demasiado profunda (¿una función que se llama a sí misma sin fin?).',
        undefined,
        { clase: 'sin-fin' },
      );
    }
    const gasto = (ctx.gasto ??= { n: 0 });
    if (++gasto.n > MAX_GASTO) {
      throw new EvalError(
        'La cuenta es demasiado larga: se detuvo para que la hoja siga respondiendo. Reduce los límites de la suma o las repeticiones.',
      );
    }
    const valor = ev(nodo, ambito, ctx);
    if (isTexto(valor) && ctx.depth > 1 && ctx.depth !== ctx.textoEn) throw textoEnCuenta(nodo, valor);
    return valor;
  } finally {
    ctx.depth = antes;
  }
}
