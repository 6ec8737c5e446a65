import { unidadEnFormula } from '../../../core/escritura';
import { Evaluator } from '../../../core/evaluador';
import { isQuantity } from '../../../core/evaluador/valores';
import { conLocales } from '../../../core/grafo/ambito';
import { AST } from '../../../core/lenguaje';
import { letraDeLey } from '../../../core/unidades/de-ley';
import { parseUnit } from '../../../core/unidades/lee';
import { Quantity } from '../../../core/unidades/tipos';
import { formulaDe, ultimoAntes, valorAqui } from '../definiciones/sitio';
import type { EstadoFormula } from '../vista';
import { tieneSentido } from './con-sentido';
import type { Duda, Lee } from './lecturas';
import { avisoDeLetra, letrasComoUnidades } from './sin-numero';

const GRAVEDAD_TIERRA = new Quantity(9.8, parseUnit('m/s^2').dim);

/** A definition of a plain number. */
const SOLO_NUMERO = /^[^=]*\\coloneq\s*-?[\d{},.]+(?:\\cdot\s*10\^(?:\d|\{-?\d+\}))?\s*$/;

/** The definition of a plain number with its unit; null where the name has its value otherwise. */
export function conUnidadEscrita(
  nombre: string,
  unidad: string,
  e: EstadoFormula,
): { latex: string; en: string } | null {
  const en = ultimoAntes(e, (nodo) => [nodo.writes].flat().includes(nombre))?.id;
  const latex = en === undefined ? null : formulaDe(en, e);
  if (latex === null || !SOLO_NUMERO.test(latex)) return null;
  return { latex: `${latex}\\,${unidadEnFormula(unidad).replace(/^\\,/, '')}`, en: en! };
}

export const ayudaDeUnidad = (nombre: string): string => `Pone la unidad donde «${nombre}» tiene su valor`;

/** Gravity given as 9.8: m·g would be so many kilograms, which makes sense and is no weight. */
const esGravedad = (n: string, si: number): boolean => n === 'g' && si >= 9.7 && si <= 10;

/**
 * P := m·g in kilograms, below m := 5 kg and g := 9.8: one plain number among magnitudes lacks its unit, and with it the
 * result is what its name says.
 */
export function sinSuUnidad(e: EstadoFormula, lee: Lee): Duda[] | null {
  const { _st: s, lastResult, id, doc } = e;
  const valor = lastResult?.value;
  if (!s || !isQuantity(valor) || valor.isDimensionless() || id === undefined || !doc) return null;
  const nombre = typeof lastResult?.writes === 'string' ? lastResult.writes : undefined;
  const conSentido = tieneSentido(valor, nombre);
  const ambito = doc.graph.scopeFor(id);
  // v²/(2g) and 70 kg·g in grams, which measure nothing that has a name
  const leidas = lastResult?.unidades ?? [];
  const dicha = 'expr' in s && s.expr ? letrasComoUnidades(s.expr, e, leidas).includes('g') : true;
  if (!dicha && !tieneSentido(valor, undefined) && leidas.includes('g') && valorAqui('g', e) === undefined) {
    const { value } = Evaluator.runStatement(s, conLocales(ambito, { g: GRAVEDAD_TIERRA }));
    if (isQuantity(value) && tieneSentido(value, undefined)) return [{ aviso: avisoDeLetra('g') }];
  }
  // «kqQ» is a product of three
  const nombres = [...AST.statementReads(s).vars].flatMap((n) => (valorAqui(n, e) === undefined ? [...n] : [n]));
  for (const n of nombres) {
    const suyo = valorAqui(n, e);
    const letra = letraDeLey(n);
    if (!letra?.falta || !isQuantity(suyo) || !suyo.isDimensionless() || suyo.unit) continue;
    if (conSentido && !esGravedad(n, suyo.si)) continue;
    for (const unidad of letra.mide) {
      const u = parseUnit(unidad);
      const { value } = Evaluator.runStatement(
        s,
        conLocales(ambito, { [n]: new Quantity(suyo.si * u.factor, u.dim, u) }),
      );
      if (!isQuantity(value) || !tieneSentido(value, nombre)) continue;
      const cambia = conUnidadEscrita(n, unidad, e);
      const boton = `${n} en ${unidad.replaceAll('*', '·').replaceAll('^2', '²')}`;
      return [
        {
          aviso: `«${n}» no lleva unidad, y por eso el resultado tampoco tiene la suya.`,
          ...(cambia && { otra: { boton, ayuda: ayudaDeUnidad(n), ...cambia } }),
        },
      ];
    }
  }
  return conSentido ? null : conGravedad(e, lee, nombre);
}

const GRAVEDAD = /(?<![\d.}])9(?:\{,\}|\.)81?(?=\s*(?:$|\\(?:cdot|times|sin|cos|operatorname)|[)}+=-]))/;

/** W := m·9,8·h, where the number is the gravity. */
function conGravedad(e: EstadoFormula, lee: Lee, nombre: string | undefined): Duda[] | null {
  const latex = e.latex.replace(GRAVEDAD, (n) => `${n}\\,\\mathrm{m/s^2}`);
  // «m := 9,8» and a sum of measures are what they are
  const leida = latex === e.latex || !/\\(?:cdot|times)/.test(latex) ? null : lee(latex);
  const { value } = leida ? Evaluator.runStatement(leida, e.doc!.graph.scopeFor(e.id!)) : {};
  if (!isQuantity(value) || !tieneSentido(value, nombre)) return null;
  const aviso = 'A la gravedad le falta su unidad, y por eso el resultado tampoco tiene la suya.';
  const ayuda = 'Pone la unidad de la gravedad en esta fórmula';
  return [{ aviso, otra: { boton: 'Son m/s²', latex, ayuda } }];
}
