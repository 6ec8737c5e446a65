import { unidadEnFormula } from '../../../../core/escritura';
import { Evaluator } from '../../../../core/evaluador';
import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { conLocales } from '../../../../core/grafo/ambito';
import { AST } from '../../../../core/lenguaje';
import { letraDeLey } from '../../../../core/unidades/de-ley';
import { parseUnit } from '../../../../core/unidades/lee';
import { Quantity } from '../../../../core/unidades/tipos';
import { ambitoAqui, dondeSeDa, resultadoAqui, valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { nombreDe } from '../con-sentido';
import type { Duda, Lee } from '../lecturas';
import { gravedadComoUnidad } from '../letras/falta-gravedad';
import { comoSeDa, loMide } from '../letras/letras-de-libro';

/** A definition of a plain number, and what it is worth. */
const SOLO_NUMERO = /^([^=]*\\coloneq)\s*(-?[\d{},.]+(?:\\cdot\s*10\^(?:\d|\{-?\d+\}))?)\s*(=?)\s*$/;
/** T := 27 + 273, ω := 2·π·1450/60 = */
const CUENTA = /^([^=]*\\coloneq)\s*([^=]+?)\s*(=?)\s*$/;

/** The definition of a plain number with its unit; null where the name has its value otherwise. */
export function conUnidadEscrita(
  nombre: string,
  unidad: string,
  e: EstadoFormula,
): { latex: string; en: string } | null {
  const { id: en, escrita } = dondeSeDa(nombre, e) ?? {};
  if (!en || !escrita) return null;
  const conUnidad = `\\,${unidadEnFormula(unidad).replace(/^\\,/, '')}`;
  const latex = SOLO_NUMERO.test(escrita)
    ? escrita.replace(SOLO_NUMERO, (_, antes, numero, pide) => antes + numero + conUnidad + pide)
    : escrita.replace(CUENTA, (_, antes, cuenta, pide) => `${antes}\\left(${cuenta}\\right)${conUnidad}${pide}`);
  return latex === escrita ? null : { latex, en };
}

export const ayudaDeUnidad = (nombre: string): string => `Pone la unidad donde «${nombre}» tiene su valor`;

/** Gravity given as 9.8: m·g would be so many kilograms, which makes sense and is no weight. */
const esGravedad = (n: string, si: number): boolean => n === 'g' && si >= 9.7 && si <= 10;

/** The units in which names have their values. */
export const unidadesDadas = (nombres: readonly string[], e: EstadoFormula): string[] =>
  nombres.flatMap((n) => {
    const q = valorAqui(n, e);
    return (isQuantity(q) && q.unit?.texto) || [];
  });

const esLlana = (nombre: string, e: EstadoFormula): boolean => {
  const q = valorAqui(nombre, e);
  return isQuantity(q) && q.isDimensionless() && !q.unit;
};
const mideEn = (nombre: string, unidad: string): boolean => letraDeLey(nombre)?.mide[0] === unidad;

/**
 * P := m·g in kilograms, below m := 5 kg and g := 9.8: one plain number among magnitudes lacks its unit, and with it the
 * result is what its name says.
 */
export function sinSuUnidad(e: EstadoFormula, lee: Lee): Duda[] | null {
  const { _st: s, lastResult } = e;
  const valor = lastResult?.value;
  if (!s || !isQuantity(valor) || valor.isDimensionless()) return null;
  const nombre = nombreDe(e);
  if (gravedadComoUnidad(e)) return null;
  const conSentido = loMide(nombre, valor) !== false;
  const ambito = ambitoAqui(e);
  // «kqQ» is a product of three, and the g of 5 kg is none of the sheet's
  const letras = [...AST.statementReads(s).vars].filter((n) => !lastResult?.unidades?.includes(n));
  const nombres = letras.flatMap((n) => (valorAqui(n, e) === undefined ? [...n] : [n]));
  for (const n of nombres) {
    const suyo = valorAqui(n, e);
    const letra = letraDeLey(n);
    if (!letra?.falta || !isQuantity(suyo) || !suyo.isDimensionless() || suyo.unit) continue;
    if (conSentido && !esGravedad(n, suyo.si)) continue;
    for (const unidad of letra.mide) {
      const u = parseUnit(unidad);
      const con = (suyas: readonly string[]): Valor | undefined => {
        const medidas = suyas.map((l) => [l, new Quantity((valorAqui(l, e) as Quantity).si * u.factor, u.dim, u)]);
        return Evaluator.runStatement(s, conLocales(ambito, Object.fromEntries(medidas))).value;
      };
      const sola = con([n]);
      // m·(g + a), where both lack it
      const juntas = sola ? [n] : [n, ...nombres.filter((l) => l !== n && esLlana(l, e) && mideEn(l, unidad))];
      const value = juntas.length > 1 ? con(juntas) : sola;
      if (!isQuantity(value) || loMide(nombre, value) === false) continue;
      // m/(M·V) is no density where it is called c
      if (nombre !== undefined && !value.isDimensionless() && loMide(nombre, value) === false) continue;
      const suya = comoSeDa(n, unidad, suyo.si, unidadesDadas(nombres, e));
      const cambia = conUnidadEscrita(n, suya, e);
      const boton = `${n} en ${suya.replaceAll('*', '·').replaceAll('^2', '²')}`;
      return [
        {
          aviso: `«${juntas.join('» y «')}» no lleva${sola ? '' : 'n'} unidad, y por eso el resultado tampoco tiene la suya.`,
          ...(!sola && { aLaVista: true }),
          ...(cambia && { otra: { boton, ayuda: ayudaDeUnidad(n), ...cambia } }),
        },
      ];
    }
  }
  const latex = conGravedad(e, lee, nombre, conSentido ? valor : undefined);
  const aviso = 'A la gravedad le falta su unidad, y por eso el resultado tampoco tiene la suya.';
  return latex === null ? null : [{ aviso, otra: { boton: 'Son m/s²', latex, ayuda: AYUDA_GRAVEDAD } }];
}

export const AYUDA_GRAVEDAD = 'Pone la unidad de la gravedad en esta fórmula';

export const GRAVEDAD = /(?<![\d.}])9(?:\{,\}|\.)81?(?=\s*(?:$|\\(?:cdot|times|sin|cos|operatorname)|[)}+=-]))/;

/** The formula with the unit of its gravity, where that makes sense: W := m·9,8·h, and P = m·9,8 = N. `sinElla`: what it comes to without, if that makes sense too. */
export function conGravedad(e: EstadoFormula, lee: Lee, nombre?: string, sinElla?: Quantity): string | null {
  const latex = e.latex.replace(GRAVEDAD, (n) => `${n}\\,\\mathrm{m/s^2}`);
  // «m := 9,8» and a sum of measures are what they are
  const leida = latex === e.latex || !/\\(?:cdot|times|frac)/.test(latex) ? null : lee(latex);
  const { value, error } = leida ? resultadoAqui(leida, e) : {};
  if (error || !isQuantity(value) || loMide(nombre, value) === false) return null;
  // p = d·9,8·h in kg/m² may be something; its name says that it is a pressure
  const loDiceElNombre = (q: Quantity): boolean => nombre !== undefined && loMide(nombre, q.dim) !== false;
  return !sinElla || (loDiceElNombre(value) && !loDiceElNombre(sinElla)) ? latex : null;
}
