import type { Bloque } from '../../core/documento/contenido';
import { comaEnTex } from '../../math/formulas/texfmt/coma';
import { nombreAsignado } from './asigna';
import type { MathRegion } from './region';

/** The formula up to its "=", where the unit that was asked for stands in the result; V = 12 V has no result. */
export function sinUnidadPedida(r: MathRegion): string {
  const { latex, lastResult, _st: leida } = r;
  const pedida = leida && 'unit' in leida && leida.unit && lastResult?.display && nombreAsignado(latex, r) === null;
  return pedida ? latex.slice(0, latex.lastIndexOf('=') + 1) : latex;
}

/** A formula with its result, as they stand on the sheet. */
export function contenido(r: MathRegion): Bloque[] {
  const { latex, frase, lastResult } = r;
  if (frase) return [{ es: 'texto', trozos: [frase] }];
  if (!latex.trim()) return [];
  const da = nombreAsignado(latex, r) === null && lastResult?.display?.latex;
  return [
    {
      es: 'formula',
      tex: sinUnidadPedida(r),
      ...(da && { da: comaEnTex(da) }),
      ...(lastResult?.symbolicLatex && { responde: comaEnTex(lastResult.symbolicLatex) }),
      ...(lastResult?.error && { error: lastResult.error }),
    },
  ];
}
