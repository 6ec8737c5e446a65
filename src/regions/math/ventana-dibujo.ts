import type { EspecGrafica, VistaGrafica } from '../../core/ajenos';
import type { Contexto } from '../../core/evaluador/contexto';
import { compilaReal } from '../../core/evaluador/real';
import { ventanaDeFuncion } from '../../math/curvas/funciones';
import type { Dibujo } from './dibuja';
import type { MathRegion } from './region';

/** Far enough to be in the next row of the sheet. */
const ABAJO = 40;
const CURVA: Partial<VistaGrafica> = { x0: -8, x1: 8, y0: -6, y1: 6, auto: false, iguales: true };

function vista({ expr, trazo }: Dibujo, r: MathRegion): Partial<VistaGrafica> | undefined {
  if (!expr) return CURVA;
  const { graph } = r.doc;
  // a function that the formula defines is seen from below it
  const { y, h } = r.bounds();
  const f = compilaReal(expr, [trazo.variable], graph.scopeFor([y + h + ABAJO, r.x]), graph.ctx as Contexto);
  const caja = f && ventanaDeFuncion(f);
  return caja ? { ...caja, auto: false } : undefined;
}

/** The plot of a formula as it stands. */
export const graficaDeFormula = (d: Dibujo, r: MathRegion): EspecGrafica => ({
  traces: [d.trazo],
  view: vista(d, r),
  titulo: '',
  pie: 'Dibujar esta fórmula en una gráfica',
  ejes: { xlab: d.trazo.variable, ylab: d.y },
});
