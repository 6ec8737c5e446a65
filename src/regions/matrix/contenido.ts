import type { Bloque } from '../../core/documento/contenido';
import { nombreTex } from '../../core/evaluador/muestra';
import { comaEnTex } from '../../math/formulas/texfmt/coma';
import type { MatrixRegion } from './region';

/** The matrix under its name, once it can be calculated. */
export function contenido({ ahora, lastResult }: MatrixRegion): Bloque[] {
  const latex = lastResult?.display?.latex;
  return latex ? [{ es: 'formula', tex: `${nombreTex(ahora.name || 'M')} := ${comaEnTex(latex)}` }] : [];
}
