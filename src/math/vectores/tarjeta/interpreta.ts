import { isMatrix, type Valor } from '../../../core/evaluador/valores';
import { redondo } from '../base/aritmetica';
import { juntaComponentes, textoDe } from '../base/junta';
import { lee } from '../base/lee';
import { aMagnitud } from '../base/magnitud';
import type { Lectura } from '../base/modelo';
import { forma, usaNombres } from './forma';
import { legible, polar } from './polar';

export interface OpInterpreta {
  /** 2 in the plane, 3 in space. */
  dim?: 2 | 3;
  /** Reads a piece through the sheet; throws when it cannot. */
  lee?(texto: string, unidad?: string): Valor;
  /** The text is a name or a formula of the sheet. */
  formula?: boolean;
}

const SIN_UNIDAD = /^\s*([+−-]?[\d.,]+)\s*$/;

/** What the user may have meant otherwise: an angle without its unit. */
function avisosDe(texto: string, suya: string): string[] {
  const [, grados] = (suya === 'polar' && SIN_UNIDAD.exec(texto.split('∠')[1] ?? '')) || [];
  return grados
    ? [
        `El ángulo «${grados}» no lleva unidad: lo leí en grados (${grados}°). Si eran radianes, escriba «${grados} rad».`,
      ]
    : [];
}

/** A formula whose value is a vector: «2·F_1 − F_3». */
function deFormula(texto: string, leeHoja: (t: string) => Valor): { comps: number[]; unidad: string } {
  const v = leeHoja(texto);
  if (!isMatrix(v)) throw new Error(`«${texto}» no da un vector.`);
  if (v.rows > 1 && v.cols > 1) throw new Error(`«${texto}» es una matriz de ${v.rows}×${v.cols}, no un vector.`);
  const celdas = v.data.flat();
  const textos = celdas.map((_, i) => `${texto}[${i + 1}]`);
  const { comps, unit } = juntaComponentes(
    celdas.map((c, i) => aMagnitud(c, textos[i]!)),
    textos,
  );
  return { comps: comps.map((c) => redondo(c / (unit?.factor ?? 1))), unidad: textoDe(unit) };
}

/** Reads a vector's text as a region does: components in the unit as written. Never throws. */
export function interpreta(texto: string, op: OpInterpreta = {}): Lectura {
  const { dim = 2, lee: leeHoja, formula = false } = op;
  const suya = formula ? 'formula' : forma(texto);
  let deHoja = formula;
  const evalua =
    leeHoja &&
    ((trozo: string, unidad?: string) => {
      deHoja ||= usaNombres(trozo);
      return leeHoja(trozo, unidad);
    });
  const r = lee(texto, { n: dim, ...(evalua && { evalua }) });
  const avisos = [...new Set([...avisosDe(texto, suya), ...r.avisos])];
  const buena = (comps: number[], unidad: string): Lectura => {
    const { angulo, cuadrante, ...enPlano } = polar(comps);
    const modulo = comps.length === 3 ? Math.hypot(...comps) : enPlano.modulo;
    const escrita = legible(comps, unidad);
    return { ok: true, forma: suya, comps, unidad, modulo, angulo, cuadrante, avisos, deHoja, legible: escrita };
  };
  if (r.ok) return buena(r.valores, r.unidad);
  const falla = (error: string): Lectura => ({ ok: false, forma: suya, error, avisos });
  if (suya !== 'formula' || !leeHoja || !texto.trim()) return falla(r.error);
  try {
    const { comps, unidad } = deFormula(texto, leeHoja);
    return comps.length === dim
      ? buena(comps, unidad)
      : falla(`Tiene ${comps.length} componentes y este plano es de ${dim}.`);
  } catch (error) {
    return falla(formula ? (error as Error).message : r.error);
  }
}
