import type { Region } from '../core/documento/tipos';
import type { ServiciosApp } from '../core/servicios';
import { enfocaCampo } from '../kits/campo';
import type { MathRegion } from '../regions/math/region';

/**
 * A new formula with a text typed into it key by key, the caret at its end. As LaTeX, «x^12» would be x¹·2 and
 * «{1, 2}» would lose its braces.
 */
export function escribeFormula(app: ServiciosApp, texto: string): Region {
  const { x, y } = app.sheet.insertPoint();
  const formula = app.createMathAt(x, y) as MathRegion;
  enfocaCampo(formula.mf, texto);
  return formula;
}

/** A command that needs a formula of its own, whatever is being written. */
export function formulaNueva(app: ServiciosApp, latex: string): void {
  const { x, y } = app.sheet.insertPoint();
  (app.createMathAt(x, y) as MathRegion).insert(latex);
}

/** A new plot that draws a line of the plot command. One that it cannot read leaves the plot as it was born. */
export async function dibujaLinea(app: ServiciosApp, linea: string): Promise<void> {
  const grafica = (await app.nuevaRegion('plot')) as (Region & { aplicaLinea?(linea: string): unknown }) | null;
  try {
    grafica?.aplicaLinea?.(linea);
  } catch (error) {
    console.warn('Gráfica', error);
  }
}
