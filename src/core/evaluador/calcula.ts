import { Desborde, EvalError } from '../comun/errores';
import type { Nodo } from '../lenguaje/tipos';
import type { Ambito, Contexto } from './contexto';
import { noCabe, sinDesborde } from './desborde';
import { evaluate } from './despacho';
import { conIdentidad } from './matriz/la-identidad';
import { conLetraSuelta, funcionSinArgumento, letraSinValor, numeroDeLey, pideArgumento, SIN_VALOR } from './sueltas';
import type { Valor } from './valores';

/** Refuses a value in which a letter was taken for what nobody means there: its notices tell which. */
function exigeValores(valor: Valor, expr: Nodo, ambito: Ambito | null, ctx: Contexto): void {
  const funcion = funcionSinArgumento(expr, ambito, ctx);
  const letra = funcion ?? letraSinValor(expr, valor, ambito, ctx);
  if (letra === null) return;
  // the message says it already
  ctx.avisos!.length = 0;
  if (funcion !== null) throw new EvalError(pideArgumento(funcion));
  throw new EvalError(`«${letra}» ${SIN_VALOR}. Dáselo más arriba, por ejemplo ${letra} := 2.`, undefined, {
    clase: 'sin-valor',
    nombre: letra,
  });
}

/** The value of a whole formula, also when a step of it does not fit in a double; its failures are told to a person. */
export function calcula(expr: Nodo, ambito: Ambito | null, ctx: Contexto): Valor {
  let valor: Valor;
  try {
    valor = evaluate(expr, ambito, ctx);
  } catch (error) {
    const suyo = conIdentidad(expr, ambito, error);
    if (suyo) return calcula(expr, suyo, ctx);
    const rescatado = error instanceof Desborde ? sinDesborde(expr, ambito, ctx) : null;
    if (!rescatado) throw conLetraSuelta(error, expr, ambito, ctx);
    return rescatado;
  }
  const deLey = ctx.marcas?.abajo ? numeroDeLey(expr, ambito) : null;
  // the sheet tells where it is defined
  if (deLey !== null) ambito!.get(deLey);
  if (ctx.avisos?.length) exigeValores(valor, expr, ambito, ctx);
  return noCabe(valor, expr, ambito, ctx);
}
