import type { EspecGrafica, VistaGrafica } from '../../../core/ajenos';
import { nombreTecleado } from '../../../core/escritura';
import type { Contexto } from '../../../core/evaluador/contexto';
import { compilaReal } from '../../../core/evaluador/real';
import { parseUnit } from '../../../core/unidades/registro';
import type { Unit } from '../../../core/unidades/tipos';
import { desdeSuCero, type Funcion, ventanaDeFuncion, ventanaDeLey } from '../../../math/curvas/funciones';
import { conSusUnidades, conUnidadEnNumero, datosLlanos } from '../../../math/formulas/dato-llano';
import {
  ceroDe,
  enSuMedida,
  unidadDeSuNombre,
  unidadPorSuLetra,
  unidadPorSuValor,
  unidadQueFalta,
  valoresEnUso,
} from '../../../math/formulas/unidad-de-variable';
import { ponEncima } from '../../base/filas';
import { nuevoGasto, Sonda } from '../../plot/muestrea/sonda';
import type { MathRegion } from '../region';
import type { Dibujo } from './dibuja';

/** Far enough to be in the next row of the sheet. */
const ABAJO = 40;
const CURVA: Partial<VistaGrafica> = { x0: -8, x1: 8, y0: -6, y1: 6, auto: false, iguales: true };

/** Where a function is seen best, and the unit of its variable when it is a law that asks for one. */
function encuadre(
  { expr: escrita, trazo, y }: Dibujo,
  r: MathRegion,
): { view?: Partial<VistaGrafica>; xunit?: string; expr?: string } {
  if (!escrita) return { view: CURVA };
  const { graph } = r.doc;
  // a function that the formula defines is seen from below it
  const caja = r.bounds();
  const ambito = graph.scopeFor([caja.y + caja.h + ABAJO, r.x]);
  const ctx = graph.ctx as Contexto;
  const { variable } = trazo;
  const llanos =
    unidadQueFalta(escrita, variable, 1.5, ambito, ctx)?.datos && datosLlanos(escrita, variable, ambito, ctx);
  const expr = llanos ? conSusUnidades(escrita, llanos) : escrita;
  const compila = (unidades?: Record<string, Unit>): Funcion | null =>
    compilaReal(expr, [variable], ambito, ctx, unidades);
  const leyDe = (unidad: string): Funcion => {
    const unidades = { [variable]: parseUnit(unidad) };
    // degrees Celsius are no real number for the compiler
    return compila(unidades) ?? new Sonda(expr, { ambito, ctx }, nuevoGasto(), [variable], unidades).en;
  };
  const f = compila();
  const falta = unidadQueFalta(expr, variable, 1.5, ambito, ctx);
  const pedida =
    (falta && enSuMedida(falta, expr, ambito, ctx, variable).unidad) ??
    unidadDeSuNombre(expr, variable, ambito, ctx) ??
    unidadPorSuValor(expr, variable, y, ambito, ctx) ??
    unidadPorSuLetra(expr, variable, ambito, ctx)?.unidad ??
    null;
  // sen(2πt/T) below a period T that was found wants no teslas
  const aqui = graph.nodes.get(r.id);
  const esLetra = pedida !== null && !!aqui && !!graph._resuelve(pedida, aqui.order, r.id).hallado;
  const unidad = esLetra ? null : pedida;
  const cero = ceroDe(expr, variable, unidad, ambito, ctx);
  const ley = unidad && leyDe(unidad);
  const conDatos = llanos && { expr: llanos.datos.reduce(conUnidadEnNumero, trazo.expr) };
  if (ley) {
    const usados = valoresEnUso(graph, unidad, expr, ambito, ctx);
    return { view: { ...ventanaDeLey(ley, usados, cero), auto: false, crece: true }, xunit: unidad, ...conDatos };
  }
  const ventana = f && desdeSuCero(f, cero, ventanaDeFuncion);
  return ventana ? { view: { ...ventana, auto: false, crece: true } } : {};
}

/** The plot of a formula as it stands. */
export function graficaDeFormula(d: Dibujo, r: MathRegion): EspecGrafica {
  const { view, ...suyas } = encuadre(d, r);
  return {
    traces: [{ ...d.trazo, ...suyas, de: { id: r.id, expr: d.trazo.expr } }],
    view: view && { ...view, aMano: [] },
    titulo: '',
    pie: 'Dibujar esta fórmula en una gráfica',
    ejes: { xlab: nombreTecleado(d.trazo.variable), ylab: nombreTecleado(d.y) },
  };
}

/** Draws a formula whose letters without value get a slider each, as in y = mx + n: the plot follows them. */
export function conDeslizadores({ faltan = [] }: Dibujo, r: MathRegion, dibuja: () => void): void {
  if (faltan.length === 0) {
    dibuja();
    return;
  }
  r.doc.history.batch('Dibujar con deslizadores', () => {
    const deslizadores = faltan.map((name) => ({ name, value: 1, min: -5, max: 5, step: 0.1 }));
    ponEncima(r, deslizadores, () => {});
    dibuja();
  });
}
