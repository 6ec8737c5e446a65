import { isFn, isQuantity, type Valor } from '../../../../core/evaluador/valores';
import type { Sentencia } from '../../../../core/lenguaje/tipos';
import { Units } from '../../../../core/unidades';
import { dimEq } from '../../../../core/unidades/dimension';
import { parseUnit } from '../../../../core/unidades/lee';
import type { Quantity } from '../../../../core/unidades/tipos';
import { resultadoAqui, valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Lee, Remedio } from '../lecturas';

const LLAMADA = /((?<![a-zA-Z\\])([a-zA-Z])(?:\^\{?(?:\\prime)+\}?)*)\\left\(((?:(?!\\left|\\right)[\s\S])+)\\right\)/g;
const MEDIDA = /^(-?(?:\d|\{,\}|\.)+)(?:\\,|\s)*[a-zA-Z]+$/;

/** What moves, and voltages and currents: their rules count seconds, while people may count in hours. */
const POR_SEGUNDO = /^[vxysaruieqh]$/;
const SEGUNDO = parseUnit('s').dim;

/** v(1 min) is v(60) below v(t) := 10 + 2t, and u(2 ms) is u(0,002): nobody writes a rule for milliseconds. */
const cuentaSegundos = (f: string, unidad: string, q: Quantity): boolean =>
  dimEq(q.dim, SEGUNDO) && (/^\D+s$/.test(unidad) || (unidad === 'min' && POR_SEGUNDO.test(f)));

/** h(t) below h(t) := 20t − 5t² and t := 2 s: such a rule counts with the number of seconds. */
export function reglaSinUnidades(e: EstadoFormula, lee: Lee): Remedio | null {
  const { latex, lastResult } = e;
  if (lastResult?.errorName !== 'ErrorDimensional') return null;
  const vale = (s: Sentencia | null): Valor | undefined => resultadoAqui(s, e).value;
  let primera: { f: string; unidad: string } | undefined;
  const otro = latex.replace(LLAMADA, (todo, cabeza: string, f: string, arg: string) => {
    const regla = valorAqui(f, e);
    const q = regla && isFn(regla) && regla.params.length === 1 ? vale(lee(`${arg}=`)) : undefined;
    if (!isQuantity(q) || q.isDimensionless()) return todo;
    const escrita = q.unit?.texto ?? Units.format(q).unidadCruda;
    const enSegundos = cuentaSegundos(f, escrita, q);
    const unidad = enSegundos ? 's' : escrita;
    primera ??= { f, unidad };
    const cifras = enSegundos ? String(Number(q.si.toPrecision(12))).replace('.', '{,}') : MEDIDA.exec(arg)?.[1];
    const numero = (cifras?.includes('e') ? undefined : cifras) ?? `\\frac{${arg}}{1\\,\\mathrm{${unidad}}}`;
    return `${cabeza}\\left(${numero}\\right)`;
  });
  if (!primera || vale(lee(otro)) === undefined) return null;
  return {
    pide: `la fórmula de «${primera.f}» no lleva unidades`,
    boton: `Contar en ${Units.bonito(primera.unidad)}`,
    ayuda: 'Deja entre los paréntesis solo el número',
    latex: otro,
  };
}
