import type { Bloque } from '../../core/documento/contenido';
import { redondeaTex } from '../../kits/campo';
import { comaEnTex } from '../../math/formulas/texfmt/coma';
import { nombreAsignado } from './asigna';
import type { MathRegion } from './region';

/** Up to the sign behind which a unit is asked for: 2 m = cm, 20 °C → K. */
const HASTA_SIGNO = /^.*(?:=|\\(?:to|rightarrow)(?![a-zA-Z]))/s;

/** The formula up to that sign, where the unit stands in the result; V = 12 V has no result. */
export function sinUnidadPedida(r: MathRegion): string {
  const { latex, lastResult, _st: leida } = r;
  const pedida = leida && 'unit' in leida && leida.unit && lastResult?.display && nombreAsignado(latex, r) === null;
  return (pedida && HASTA_SIGNO.exec(latex)?.[0]) || latex;
}

/** A formula with its result, as they stand on the sheet. */
export function contenido(r: MathRegion): Bloque[] {
  const { latex, frase, lastResult } = r;
  if (frase) return [{ es: 'texto', trozos: [frase] }];
  if (!latex.trim()) return [];
  const tex = sinUnidadPedida(r);
  const rectas = new Set(r.rectas());
  const unidad = latex.slice(tex.length).trim();
  const da = nombreAsignado(latex, r) === null && lastResult?.display?.latex;
  return [
    {
      es: 'formula',
      tex: redondeaTex(tex, rectas),
      ...(unidad && { unidad: redondeaTex(unidad, rectas) }),
      ...(da && { da: comaEnTex(da) }),
      ...(lastResult?.symbolicLatex && { responde: comaEnTex(lastResult.symbolicLatex) }),
      ...(lastResult?.error && { error: lastResult.error }),
    },
  ];
}
