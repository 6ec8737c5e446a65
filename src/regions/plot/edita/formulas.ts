import type { TrazoGrafica } from '../../../core/ajenos';
import { formulaDeCurva } from '../../../math/curvas/plot-comando/curva';
import { DE_DATOS } from '../../../math/curvas/plot-comando/trazo';
import { DISTRIB, DISTRIB_ORDEN } from '../../../math/estadistica/distribuciones/catalogo';
import { variableSeguida } from '../../../math/formulas/variable-sugerida';
import { plantillaDe } from '../ejemplos';
import { paraVariable, puedeCorrer } from '../muestrea';
import { leyDe } from '../muestrea/distribucion';
import { CON_DOS, localesDe } from '../muestrea/lee';
import type { PlotRegion } from '../region';
import { comoCifra, conTrazo, entrada, menu, type Opcion, pegaTabla, rotulado } from './campos';

const leyes = (disc: boolean): Opcion[] =>
  DISTRIB_ORDEN.filter((id) => Boolean(DISTRIB[id]!.disc) === disc).map((id) => [id, DISTRIB[id]!.nombre]);

const LEYES: readonly Opcion[] = [
  ['Continuas', leyes(false)],
  ['Discretas', leyes(true)],
];

/** The numbers that a law is given. */
export function parametros(r: PlotRegion, i: number, t: TrazoGrafica): HTMLElement[] {
  if (t.tipo !== 'distribucion') return [];
  const { p, def } = DISTRIB[leyDe(t)]!;
  return (['par1', 'par2', 'par3'] as const).slice(0, p.length).map((clave, j) =>
    rotulado(
      `${p[j]} =`,
      entrada(r, {
        clave: `${clave}${i}`,
        etiqueta: `Parámetro ${p[j]}: un número o un nombre de la hoja`,
        placeholder: comoCifra(def[j]),
        texto: () => comoCifra(r.ahora.traces[i]?.[clave]),
        toma: (escrito) => conTrazo(r, i, { [clave]: escrito.trim() }),
      }),
    ),
  );
}

/** Writes formulas of a curve, which then runs over their letter; `dicha`: the one that the text itself names. */
type Escribe = (cambios: Partial<TrazoGrafica>, dicha?: string) => { traces: TrazoGrafica[] };

export function escribeFormulas(r: PlotRegion, i: number): Escribe {
  const sigue = variableSeguida();
  return (cambios, dicha) => {
    const nuevo = { ...r.ahora.traces[i]!, ...cambios };
    if (localesDe(nuevo).length === 0) return conTrazo(r, i, cambios);
    const [texto, hoja] = paraVariable(nuevo, r.lugar().hoja);
    const variable = sigue(texto, nuevo.variable, hoja, dicha);
    const corre = variable === dicha || puedeCorrer(nuevo.tipo, variable);
    return conTrazo(r, i, { ...cambios, ...(corre && { variable }) });
  };
}

/** The first field of a row: data, a formula, or the law of a distribution. */
function primera(r: PlotRegion, i: number, t: TrazoGrafica, escribe: Escribe): HTMLElement {
  if (t.tipo === 'distribucion') {
    return menu('Distribución de probabilidad', `expr${i}`, leyDe(t), LEYES, (id) => r.cambiaDist(i, id));
  }
  const campo = DE_DATOS.has(t.tipo) ? 'datos' : 'expr';
  const { ph1, lab1 } = plantillaDe(t.tipo);
  const nodo = entrada(r, {
    clave: `expr${i}`,
    etiqueta: lab1,
    placeholder: ph1,
    texto: () => r.ahora.traces[i]?.[campo] ?? '',
    toma: (escrito) => {
      if (campo === 'datos') return conTrazo(r, i, { datos: escrito });
      const { expr, variable } = formulaDeCurva(escrito, t.tipo);
      return escribe({ expr }, variable);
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
  const escribe = escribeFormulas(r, i);
  const una = primera(r, i, t, escribe);
  if (!CON_DOS.has(t.tipo)) return [una];
  const { ph2 = '', lab2 = '' } = plantillaDe(t.tipo);
  const otra = entrada(r, {
    clave: `segunda${i}`,
    etiqueta: lab2,
    placeholder: ph2,
    texto: () => r.ahora.traces[i]?.expr2 ?? '',
    toma: (escrito) => escribe({ expr2: formulaDeCurva(escrito, t.tipo).expr }),
  });
  return [una, otra];
}
