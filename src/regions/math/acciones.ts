import { unidadEnFormula } from '../../core/escritura';
import { Units } from '../../core/unidades';
import { inserta } from '../../kits/campo';
import { textoLlano } from './a-texto';
import type { MathRegion } from './region';

const MARCAS = /#[?@0]/g;

export function esUnidad(latex: string): boolean {
  try {
    Units.parseUnit(textoLlano(latex));
    return true;
  } catch {
    return false;
  }
}

/** Writes "= unit" at the end, in place of a unit that is already there; an equation keeps its right side. */
export function conUnidad(latex: string, unidad: string): string {
  const limpio = latex.trimEnd();
  const i = limpio.lastIndexOf('=');
  const resto = limpio.slice(i + 1).trim();
  const base = i >= 0 && (resto === '' || esUnidad(resto)) ? limpio.slice(0, i).trimEnd() : limpio;
  return `${base}=${unidadEnFormula(unidad)}`;
}

export function appendUnit(r: MathRegion, unidad: string): void {
  const u = unidad.trim();
  if (!u) return;
  const latex = conUnidad(r.latex, u);
  if (latex !== r.data.latex) r.commit({ latex }, `Mostrar en ${u}`);
}

/** Inserts a template at the caret; what is selected goes into it. A step of its own for who undoes it. */
export function insertaPlantilla(r: MathRegion, plantilla: string): void {
  const { mf } = r;
  r._commitNow();
  const conSeleccion = !mf.selectionIsCollapsed;
  if (inserta(mf, conSeleccion ? plantilla.replaceAll('#@', '#0') : plantilla)) r._onInput();
  else r.commit({ latex: r.latex + plantilla.replace(MARCAS, '') }, 'Editar fórmula');
}
