/*
 * Writes numbers and SI values for people and for TeX, reads typed numbers, and converts complex
 * values between polar and rectangular form. `coma` is the base of the writing: `comaTex` rewrites
 * its output, and `siTex` and `legibleSI` first split the value with `conPrefijo`. Angles are in
 * degrees throughout.
 */
import { numeroEscrito } from '../../../core/comun/bloque';
import { bajado, coma as conComa, menos, sinAire, volado } from '../../../core/comun/texto';
import { argumento, type Complejo, modulo } from '../../../core/numerico/complejo';
import { conDecimales } from '../../../kits/coma-decimal';
import { exponenteDe, prefijoDe } from '../comun/si';

/** A number for reading: 4700 as «4700», 1.2e-7 as «1,2×10⁻⁷». */
export function coma(x: number, cifras = 4): string {
  if (!Number.isFinite(x)) return '—';
  // Adding 0 turns −0 into 0. An exponent appears only where JavaScript itself writes one, so
  // 1234567 gives «1235000» and 1.5e22 gives «1,5×10²²». Asking for 0 figures means 4.
  const [mantisa, exponente] = String(Number(x.toPrecision(cifras || 4)) + 0).split('e');
  return menos(conComa(mantisa!)) + (exponente ? `×10${volado(Number(exponente))}` : '');
}

/**
 * ¹, ² and ³ are listed one by one because Unicode keeps them apart from the run ⁴ to ⁹.
 */
const VOLADO = /×10([⁻⁰¹²³⁴-⁹]+)/;

export const comaTex = (x: number, cifras?: number): string =>
  conDecimales(coma(x, cifras), '{,}')
    .replace('−', '-')
    .replace(VOLADO, (_, e: string) => `\\times10^{${bajado(e)}}`);

/** A typed number, with decimal comma or point, also as `coma` writes it; null when it is none. */
export function leeNumero(texto: string): number | null {
  const x = numeroEscrito(sinAire(texto));
  return Number.isFinite(x) ? x : null;
}

const entre = (x: number, min: number, max: number): number => Math.max(min, Math.min(x, max));

/** A value as a number and an SI prefix: 4700 as 4.7 k. */
export function conPrefijo(v: number): { numero: number; prefijo: string } {
  if (!v || !Number.isFinite(v)) return { numero: v === 0 ? 0 : Number.NaN, prefijo: '' };
  // The exponent goes down to a multiple of 3 and stays from −12 to 9, so 1e13 is 10000 G and
  // 1e-15 is 0.001 p.
  let e = entre(3 * Math.floor(Math.log10(Math.abs(v)) / 3), -12, 9);
  // A function because `e` may still rise: 999.9999999999 rounds to 1000 at first and is then read
  // again as 1 k.
  const numero = (): number => Number((v / 10 ** e).toPrecision(12));
  // the logarithm of 999.9999999999 falls short of its thousand
  if (Math.abs(numero()) >= 1000 && e < 9) e += 3;
  return { numero: numero(), prefijo: prefijoDe(e) };
}

/** The factor of a prefix. */
export const escalaDe = (prefijo: string): number => 10 ** (exponenteDe(prefijo) ?? 0);

const PREFIJO_TEX: Readonly<Record<string, string>> = { µ: '\\mu ' };

export function siTex(v: number, unidad: string): string {
  const { numero, prefijo } = conPrefijo(v);
  const p = PREFIJO_TEX[prefijo] ?? prefijo;
  return `${comaTex(numero)}\\,${unidad === 'Ω' ? `\\mathrm{${p}}\\Omega` : `\\mathrm{${p}${unidad}}`}`;
}

/** «10 Ω». */
export function legibleSI(v: number, unidad: string, cifras?: number): string {
  const { numero, prefijo } = conPrefijo(v);
  return `${coma(numero, cifras)} ${prefijo}${unidad}`.trimEnd();
}

const RECTO = 180 / Math.PI;

export function rect(mod: number, grados: number): Complejo {
  // The cosine of 90° is not exactly 0 in floating point; what is negligible beside the modulus
  // becomes 0.
  const parte = (x: number): number => (Math.abs(x) < 1e-13 * Math.abs(mod) ? 0 : x);
  return { re: parte(mod * Math.cos(grados / RECTO)), im: parte(mod * Math.sin(grados / RECTO)) };
}

/** Modulus, and angle in degrees from −180 to 180. */
export const polar = (z: Complejo): { mod: number; ang: number } => ({ mod: modulo(z), ang: argumento(z) * RECTO });

export interface DosFormas {
  polar: string;
  rect: string;
  mod: number;
  ang: number;
}

/** «10 Ω ∠ 36,87°» and «8 + j6 Ω». */
export function dosFormas(z: Complejo | null, unidad = 'Ω'): DosFormas {
  if (!z || !Number.isFinite(z.re) || !Number.isFinite(z.im)) {
    return { polar: '—', rect: '—', mod: Number.NaN, ang: Number.NaN };
  }
  const { mod, ang } = polar(z);
  // Both parts share the prefix of the largest magnitude: 800 + 800i has modulus 1131 and is
  // written «0,8 + j0,8 kΩ».
  const { prefijo } = conPrefijo(Math.max(Math.abs(z.re), Math.abs(z.im), mod));
  const [re, im] = [z.re / escalaDe(prefijo), z.im / escalaDe(prefijo)];
  // A real part of 0 is left out unless the imaginary one is 0 too, so that zero still reads «0
  // Ω».
  const real = re !== 0 || im === 0 ? coma(re) : '';
  const signo = im < 0 ? '−' : '+';
  const union = real ? ` ${signo} ` : im < 0 ? signo : '';
  // Six figures keep both decimals of an angle such as −126,87°, which the usual four would cut.
  // Zero has no angle to show.
  const angulo = mod === 0 ? '' : ` ∠ ${coma(Number(ang.toFixed(2)), 6)}°`;
  return {
    polar: legibleSI(mod, unidad) + angulo,
    rect: `${real}${im === 0 ? '' : `${union}j${coma(Math.abs(im))}`} ${prefijo}${unidad}`.trimEnd(),
    mod,
    ang,
  };
}
