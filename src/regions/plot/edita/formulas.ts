import type { TrazoGrafica } from '../../../core/ajenos';
import { formulaDeCurva } from '../../../math/curvas/plot-comando/curva';
import { DE_DATOS } from '../../../math/curvas/plot-comando/trazo';
import { DISTRIB, DISTRIB_ORDEN } from '../../../math/estadistica/distribuciones/catalogo';
import { variableSeguida } from '../../../math/formulas/variable-sugerida';
import { plantillaDe } from '../ejemplos';
import { leyDe } from '../muestrea/distribucion';
import type { PlotRegion } from '../region';
import { conTrazo, entrada, menu, pegaTabla } from './campos';

const CON_DOS = new Set(['param', 'campo', 'area']);

const leyes = (disc: boolean): [string, string][] =>
  DISTRIB_ORDEN.filter((id) => Boolean(DISTRIB[id]!.disc) === disc).map((id) => [id, DISTRIB[id]!.nombre]);

/** The first field of a row: data, a formula, or the law of a distribution. */
function primera(r: PlotRegion, i: number, t: TrazoGrafica): HTMLElement {
  if (t.tipo === 'distribucion') {
    const opciones = [...leyes(false), ...leyes(true)];
    return menu('Distribución de probabilidad', `expr${i}`, leyDe(t), opciones, (id) => r.cambiaDist(i, id));
  }
  const campo = DE_DATOS.has(t.tipo) ? 'datos' : 'expr';
  const { ph1, lab1 } = plantillaDe(t.tipo);
  const sigue = variableSeguida();
  const nodo = entrada(r, {
    clave: `expr${i}`,
    etiqueta: lab1,
    placeholder: ph1,
    texto: () => r.ahora.traces[i]?.[campo] ?? '',
    toma: (escrito) => {
      const actual = r.ahora.traces[i];
      if (campo === 'datos' || !actual) return conTrazo(r, i, { [campo]: escrito });
      const { expr, variable: dicha } = formulaDeCurva(escrito, t.tipo);
      const variable =
        t.tipo === 'fx' || t.tipo === 'gy'
          ? sigue(expr, actual.variable, r.lugar().hoja, dicha)
          : (dicha ?? actual.variable);
      return conTrazo(r, i, { expr, variable });
    },
    alDejar: () => r.leeFila(i),
  });
  nodo.addEventListener('keydown', (ev) => {
    if (ev.key === 'Enter' && !ev.isComposing) r.leeFila(i);
  });
  nodo.disabled = t.tipo === 'trozos';
  if (campo === 'datos') nodo.addEventListener('paste', pegaTabla);
  return nodo;
}

/** What a curve is written with: one field, or two. */
export function formulas(r: PlotRegion, i: number, t: TrazoGrafica): HTMLElement[] {
  const una = primera(r, i, t);
  if (!CON_DOS.has(t.tipo)) return [una];
  const { ph2 = '', lab2 = '' } = plantillaDe(t.tipo);
  const otra = entrada(r, {
    clave: `segunda${i}`,
    etiqueta: lab2,
    placeholder: ph2,
    texto: () => r.ahora.traces[i]?.expr2 ?? '',
    toma: (escrito) => conTrazo(r, i, { expr2: formulaDeCurva(escrito, t.tipo).expr }),
  });
  return [una, otra];
}
