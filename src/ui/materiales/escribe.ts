import { coma } from '../../core/comun/texto';
import { unidadEnFormula } from '../../core/escritura';
import { Units } from '../../core/unidades';
import { type ClavePropiedad, type Material, type Propiedad, TORV_MATERIALES } from '../../datos/materiales';
import { comaTex } from '../../kits/comun';
import type { Sitio } from '../../regions/math/definiciones/sitio';
import { signosDecimales } from '../../regions/math/lecturas/escrituras/signo-decimal';

const { PROPS } = TORV_MATERIALES;
const CIFRAS = 4;

/** Stems of the names: as they are typed, and in LaTeX where that differs. Other keys are their own. */
const RAICES: Partial<Record<ClavePropiedad, [nombre: string, latex?: string]>> = {
  rho: ['rho', '\\rho'],
  Tf: ['T_f'],
  Te: ['T_e'],
  Lf: ['L_f'],
  Lv: ['L_v'],
  mohs: ['dureza', '\\text{dureza}'],
  rhoe: ['rho_e', '\\rho_e'],
  alfa: ['alpha', '\\alpha'],
};

/** A substance's value of a property; null when it has none. */
export function valorDe(m: Material, { k, escala = 1 }: Propiedad): number | null {
  const v = m[k];
  return v === null || v === undefined ? null : v * escala;
}

const unidades = new Map(PROPS.map((p) => [p.k, p.unidad ? Units.parseUnit(p.unidad).texto : '']));

/** The unit as people read it; empty for a pure number. */
export const unidad = ({ k }: Propiedad): string => Units.bonito(unidades.get(k) ?? '');

/** The number alone, for a column whose head has the unit. */
export function numero(m: Material, p: Propiedad): string {
  const v = valorDe(m, p);
  return v === null ? '—' : coma(Units.bonito(Units.cifras(v, p.sig ?? CIFRAS)));
}

/** For reading: "8960 kg/m³". */
export const texto = (m: Material, p: Propiedad): string =>
  valorDe(m, p) === null || !p.unidad ? numero(m, p) : `${numero(m, p)} ${unidad(p)}`;

/** For a formula: the number with its unit. */
export function latexValor(m: Material, p: Propiedad): string {
  const v = valorDe(m, p);
  if (v === null) return '';
  const cifras = Units.cifras(v, p.sig ?? CIFRAS).replace(/×10\^(-?\d+)$/, '\\times 10^{$1}');
  return cifras + unidadEnFormula(unidades.get(p.k) ?? '');
}

/** The same with the decimal sign of the sheet, a comma unless it shows another: 1.333 beside 2,5 looks like thousands. */
export function valorEnHoja(m: Material, p: Propiedad, sitio: Sitio): string {
  const { coma, punto } = signosDecimales(sitio);
  const valor = latexValor(m, p);
  return punto && !coma ? valor : comaTex(valor);
}

/** The name under which a value is defined: rho_Cu. */
export const nombreVariable = (m: Material, { k }: Propiedad): string => `${RAICES[k]?.[0] ?? k}_${m.sufijo}`;

/** The same name in LaTeX, with one subscript and the substance upright. */
export function latexNombre(m: Material, { k }: Propiedad): string {
  const [nombre, latex = nombre] = RAICES[k] ?? [k];
  const [base, sub] = latex.split('_');
  return `${base}_{${sub ? `${sub},` : ''}\\mathrm{${m.sufijo}}}`;
}
