import { unidadEnFormula } from '../../../core/escritura';
import { Evaluator } from '../../../core/evaluador';
import { isQuantity } from '../../../core/evaluador/valores';
import { conLocales } from '../../../core/grafo/ambito';
import { AST } from '../../../core/lenguaje';
import { letraDeLey, puedeMedir } from '../../../core/unidades/de-ley';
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
  const dicho = s.type === 'eval' ? s.nombre : undefined;
  const nombre = typeof lastResult?.writes === 'string' ? lastResult.writes : dicho;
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
  const latex = conGravedad(e, lee, nombre, conSentido ? valor : undefined);
  const aviso = 'A la gravedad le falta su unidad, y por eso el resultado tampoco tiene la suya.';
  return latex === null ? null : [{ aviso, otra: { boton: 'Son m/s²', latex, ayuda: AYUDA_GRAVEDAD } }];
}

export const AYUDA_GRAVEDAD = 'Pone la unidad de la gravedad en esta fórmula';

const GRAVEDAD = /(?<![\d.}])9(?:\{,\}|\.)81?(?=\s*(?:$|\\(?:cdot|times|sin|cos|operatorname)|[)}+=-]))/;

/** The formula with the unit of its gravity, where that makes sense: W := m·9,8·h, and P = m·9,8 = N. `sinElla`: what it comes to without, if that makes sense too. */
export function conGravedad(e: EstadoFormula, lee: Lee, nombre?: string, sinElla?: Quantity): string | null {
  const latex = e.latex.replace(GRAVEDAD, (n) => `${n}\\,\\mathrm{m/s^2}`);
  // «m := 9,8» and a sum of measures are what they are
  const leida = latex === e.latex || !/\\(?:cdot|times|frac)/.test(latex) ? null : lee(latex);
  const { value, error } = leida ? Evaluator.runStatement(leida, e.doc!.graph.scopeFor(e.id!)) : {};
  if (error || !isQuantity(value) || !tieneSentido(value, nombre)) return null;
  // p = d·9,8·h in kg/m² may be something; its name says that it is a pressure
  const loDiceElNombre = (q: Quantity): boolean => nombre !== undefined && puedeMedir(nombre, q.dim);
  return !sinElla || (loDiceElNombre(value) && !loDiceElNombre(sinElla)) ? latex : null;
}
