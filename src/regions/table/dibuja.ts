import type { EspecGrafica, TrazoGrafica } from '../../core/ajenos';
import { constanteFisica } from '../../core/evaluador/fisicas';
import { isUnit, parseUnit } from '../../core/unidades/registro';
import { type Hoja, nombreDeHoja } from '../../math/formulas/lectura-llana';
import { TORV } from '../../torv';
import { creaGrafica } from '../math/graficas/crea-grafica';
import { tituloDe } from './datos';
import { valoresDeRango } from './filas';
import type { TableRegion } from './region';
import { sinNombre } from './sin-nombre';
import type { DatosTabla, ExtraTabla } from './tipos';

const SIN_UNIDAD = /\s*=.*$/s;

/** The unit in which a column shows the variable itself: x, or x*m. Null for any other column. */
function unidadDeVariable(expr: string, variable: string): string | null {
  const [sola = '', ...unidad] = expr.split('*');
  if (nombreDeHoja(sola.trim()) !== variable) return null;
  return unidad.every(isUnit) ? unidad.join('*') : null;
}

/** A measure: what stands behind its number is a unit in a plot too. */
const MEDIDA = /\d\s*[\p{L}°%]+(?:\^?-?\d+)?(?:\/[\p{L}°%]+(?:\^?-?\d+)?)*/uy;
const NOMBRE = /[\p{L}_°][\p{L}\p{N}_°]*/uy;

/** A unit with so many letters, «hora», is nothing else. */
const PALABRA = 4;

/** The units of a column as a plot takes them: beside a variable it looks for values, t·s/km, so they get their number. */
function conUnidades(expr: string, { variable }: DatosTabla, hoja: Hoja): string {
  let nueva = '';
  for (let i = 0; i < expr.length; ) {
    const casa = (patron: RegExp): string => {
      patron.lastIndex = i;
      return patron.exec(expr)?.[0] ?? '';
    };
    const nombre = casa(NOMBRE);
    const suelta =
      nombre !== variable &&
      nombre.length < PALABRA &&
      isUnit(nombre) &&
      !parseUnit(nombre).offset &&
      !constanteFisica(nombre) &&
      !hoja.esVariable?.(nombre);
    const trozo = nombre || casa(MEDIDA) || expr[i]!;
    nueva += nombre && suelta && expr[i + nombre.length] !== '(' ? `(1 ${nombre})` : trozo;
    i += trozo.length;
  }
  return nueva;
}

/** The curve of a column over the table's range, with its rows as points. */
function curva(t: DatosTabla, expr: string, label: string, hoja: Hoja, xunit = ''): Partial<TrazoGrafica> {
  const n = valoresDeRango(t).length;
  const rango = { t0: t.from, t1: t.to, n: Math.max(2, n) };
  const regla = expr.replace(SIN_UNIDAD, '');
  const escrita = conUnidades(regla, t, hoja);
  return {
    tipo: 'fx',
    expr: escrita,
    variable: t.variable,
    // the column may get another rule later: the curve is called by its own
    label: label === 'y' && escrita === regla ? '' : label,
    marcador: 'circle',
    ...(xunit && { xunit }),
    ...rango,
  };
}

/** The rows of a column as they stand. */
function puntos({ rows }: ExtraTabla, x: number, y: number, label: string): Partial<TrazoGrafica> | null {
  const pares = rows.flatMap((f) => {
    const [a, b] = [f[x]?.num, f[y]?.num];
    return Number.isFinite(a) && Number.isFinite(b) ? [`${a},${b}`] : [];
  });
  return pares.length ? { tipo: 'puntos', datos: pares.join('; '), label, marcador: 'circle' } : null;
}

/** What a value table draws: each column over its variable. Null when there is nothing to draw. */
export function graficaDeTabla(conNombres: DatosTabla, extra: ExtraTabla | null, hoja?: Hoja): EspecGrafica | null {
  const columns = conNombres.columns.map((c) => ({
    ...c,
    expr: hoja ? sinNombre(c.expr, conNombres.variable, hoja) : c.expr,
  }));
  const t = { ...conNombres, columns };
  const variable = nombreDeHoja(t.variable) ?? t.variable;
  const x = t.columns.findIndex((c) => unidadDeVariable(c.expr, variable) !== null);
  const conRango = t.values.trim() === '' && t.to > t.from;
  const traces = t.columns.flatMap((c, j) => {
    if (j === x || !c.expr.trim() || extra?.colErrors[j]) return [];
    const label = tituloDe(c);
    return (
      (conRango
        ? curva(t, c.expr, label, hoja ?? {}, extra?.falta?.columnas.includes(j) ? extra.falta.unidad : '')
        : extra && puntos(extra, Math.max(0, x), j, label)) ?? []
    );
  });
  if (!traces.length) return null;
  const aire = 0.06 * (t.to - t.from);
  const ylab = (traces.length === 1 && traces[0]!.label) || 'y';
  const unidad = x < 0 ? '' : unidadDeVariable(t.columns[x]!.expr, variable);
  const xlab = x < 0 ? t.variable : `${tituloDe(t.columns[x]!)}${unidad ? ` (${unidad})` : ''}`;
  return {
    traces,
    ...(conRango && { view: { x0: t.from - aire, x1: t.to + aire, auto: true } }),
    titulo: '',
    pie: 'Dibujar la tabla en una gráfica',
    ejes: { xlab, ylab },
  };
}

export function dibujaTabla(r: TableRegion): void {
  const espec = graficaDeTabla(r.ahora, (r.lastResult?.extra as ExtraTabla | undefined) ?? null, r.hoja);
  if (espec) creaGrafica(r, espec);
  else TORV.App?.toast('La tabla no tiene todavía valores que dibujar.', { tipo: 'info' });
}
