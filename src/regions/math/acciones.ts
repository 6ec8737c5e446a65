import { volado } from '../../core/comun/texto';
import { inserta } from '../../kits/campo';
import type { RegionFormula } from './tipos';

const MARCAS = /#[?@0]/g;
const VOLADOS = /[⁰¹²³⁴⁵⁶⁷⁸⁹⁻]+/g;
const NORMALES = new Map([...'0123456789-'].map((c) => [volado(c), c]));

/** A unit as typed ("m/s²", "kg*m^-1") as LaTeX of the formula. */
export function unidadALatex(unidad: string): string {
  const plano = unidad.trim().replace(VOLADOS, (t) => `^${[...t].map((c) => NORMALES.get(c) ?? c).join('')}`);
  return plano
    .replace(
      /[a-zA-ZµμΩ°%]+/g,
      (letras) => `\\mathrm{${letras.replace(/[µμ]/g, 'u').replaceAll('Ω', 'ohm').replaceAll('°', 'deg')}}`,
    )
    .replace(/\^\(?([−-]?\d+)\)?/g, '^{$1}')
    .replace(/[·*]/g, '\\cdot ');
}

const RE_UNIDAD = /^(?:\\,|\\mathrm\{[^{}]*\}|\\cdot|\\frac|\\left|\\right|\^\{?[−-]?\d+\}?|[\s{}()/·*^\d-])*$/;

/** Writes "= unit" at the end, in place of a unit that is already there; an equation keeps its right side. */
export function conUnidad(latex: string, unidad: string): string {
  const limpio = latex.trimEnd();
  const i = limpio.lastIndexOf('=');
  const resto = i < 0 ? '' : limpio.slice(i + 1);
  const sobra = i >= 0 && (resto.trim() === '' || (resto.includes('\\mathrm') && RE_UNIDAD.test(resto)));
  return `${sobra ? limpio.slice(0, i).trimEnd() : limpio} = ${unidadALatex(unidad)}`;
}

export function appendUnit(r: RegionFormula, unidad: string): void {
  const u = unidad.trim();
  if (!u) return;
  const latex = conUnidad(r.latex, u);
  if (latex !== r.data.latex) r.commit({ latex }, `Mostrar en ${u}`);
}

/** Inserts a template at the caret; what is selected goes into it. A step of its own for who undoes it. */
export function insertaPlantilla(r: RegionFormula, plantilla: string): void {
  const { mf } = r;
  r._commitNow();
  const conSeleccion = !mf.selectionIsCollapsed;
  if (inserta(mf, conSeleccion ? plantilla.replaceAll('#@', '#0') : plantilla)) r._onInput();
  else r.commit({ latex: r.latex + plantilla.replace(MARCAS, '') }, 'Editar fórmula');
}
