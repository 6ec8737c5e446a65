import type { Bloque } from '../../core/documento/contenido';
import { comaEnTex } from '../../math/formulas/texfmt/coma';
import type { MathRegion } from './region';

/** A formula with its result, as they stand on the sheet. */
export function contenido({ latex, frase, lastResult, _st: leida }: MathRegion): Bloque[] {
  if (frase) return [{ es: 'texto', trozos: [frase] }];
  if (!latex.trim()) return [];
  const da = lastResult?.display?.latex;
  // the unit that was asked for stands in the result
  const pedida = da && leida && 'unit' in leida && leida.unit;
  return [
    {
      es: 'formula',
      tex: pedida ? latex.slice(0, latex.lastIndexOf('=') + 1) : latex,
      ...(da && { da: comaEnTex(da) }),
      ...(lastResult?.symbolicLatex && { responde: comaEnTex(lastResult.symbolicLatex) }),
      ...(lastResult?.error && { error: lastResult.error }),
    },
  ];
}
