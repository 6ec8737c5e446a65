import { Evaluator } from '../../../core/evaluador';
import { isFn, isQuantity, type Valor } from '../../../core/evaluador/valores';
import type { Sentencia } from '../../../core/lenguaje/tipos';
import { Units } from '../../../core/unidades';
import { valorAqui } from '../definiciones/sitio';
import type { EstadoFormula } from '../vista';
import type { Lee, Remedio } from './lecturas';

const LLAMADA = /((?<![a-zA-Z\\])([a-zA-Z])(?:\^\{?(?:\\prime)+\}?)*)\\left\(((?:(?!\\left|\\right)[\s\S])+)\\right\)/g;
const MEDIDA = /^(-?(?:\d|\{,\}|\.)+)(?:\\,|\s)*[a-zA-Z]+$/;

/** h(t) below h(t) := 20t − 5t² and t := 2 s: such a rule counts with the number of seconds. */
export function reglaSinUnidades(e: EstadoFormula, lee: Lee): Remedio | null {
  const { latex, lastResult, id, doc } = e;
  if (lastResult?.errorName !== 'ErrorDimensional' || id === undefined || !doc) return null;
  const vale = (s: Sentencia | null): Valor | undefined => Evaluator.runStatement(s, doc.graph.scopeFor(id)).value;
  let primera: { f: string; unidad: string } | undefined;
  const otro = latex.replace(LLAMADA, (todo, cabeza: string, f: string, arg: string) => {
    const regla = valorAqui(f, e);
    const q = regla && isFn(regla) && regla.params.length === 1 ? vale(lee(`${arg}=`)) : undefined;
    if (!isQuantity(q) || q.isDimensionless()) return todo;
    const unidad = q.unit?.texto ?? Units.format(q).unidadCruda;
    primera ??= { f, unidad };
    const numero = MEDIDA.exec(arg)?.[1] ?? `\\frac{${arg}}{1\\,\\mathrm{${unidad}}}`;
    return `${cabeza}\\left(${numero}\\right)`;
  });
  if (!primera || vale(lee(otro)) === undefined) return null;
  return {
    pide: `la fórmula de «${primera.f}» no lleva unidades`,
    boton: `Contar en ${Units.bonito(primera.unidad)}`,
    ayuda: 'Deja entre los paréntesis solo el número',
    cambia: { latex: otro },
  };
}
