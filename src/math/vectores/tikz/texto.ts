import { GRIEGA_A_LATEX } from '../../../core/lenguaje/griegas';
import { comaTex } from '../../../kits/comun';
import { tex as numTex } from '../base/escribe';
import type { LecturaBuena } from '../base/modelo';
import { partesRotulo } from '../base/nombre';
import type { RotuloOperacion } from '../resultados/tipos';
import { rumboDe } from '../tarjeta/forma';

/** Names, units and texts may come with somebody's file: nothing of them reaches LaTeX but what is known to be harmless. */

/** One line behind a «%». */
export const comentario = (texto: string): string =>
  texto
    .replace(/[\p{Cc}\p{Zl}\p{Zp}]+/gu, ' ')
    .trim()
    .slice(0, 200);

/** A coordinate or length: four decimals, no exponent. */
export const num = (x: number): string => String(Number(x.toFixed(4)) + 0);

/** A computed number for people, with a comma that TeX puts no blank behind. */
export const cifra = (x: number, decimales = 2): string => comaTex(String(Number(x.toFixed(decimales)) + 0));

export const gradosTex = (x: number): string => `${cifra(x)}^{\\circ}`;

const letra = (c: string): string => {
  const griega = GRIEGA_A_LATEX.get(c);
  return griega ? `\\${griega} ` : /[A-Za-z\d]/.test(c) ? c : '';
};
const letras = (texto: string): string => [...texto].map(letra).join('').trim();

const subTex = (sub: string): string => {
  const limpio = sub === '⊥' ? '\\perp' : letras(sub);
  return limpio && `_{${limpio}}`;
};

function baseTex(base: string): string {
  const limpia = letras(base) || '?';
  return [...base].length > 1 && !limpia.startsWith('\\') ? `\\mathrm{${limpia}}` : limpia;
}

/** A vector's name, with its arrow. */
export function nombreTex(nombre: string): string {
  const { base, sub } = partesRotulo(nombre);
  const flecha = [...base].length > 1 ? 'overrightarrow' : 'vec';
  return `\\${flecha}{${baseTex(base)}}${subTex(sub)}`;
}

/** A component's name. */
export function componenteTex(nombre: string, eje: string): string {
  const { base, sub } = partesRotulo(nombre);
  return `${baseTex(base)}${subTex(sub + eje)}`;
}

const UNIDAD: Readonly<Record<string, string>> = {
  '·': '\\cdot ',
  '⋅': '\\cdot ',
  '*': '\\cdot ',
  '²': '^{2}',
  '³': '^{3}',
  Ω: '\\Omega ',
  '°': '^{\\circ}',
  µ: '\\mu ',
  μ: '\\mu ',
};

export function unidadTex(unidad: string): string {
  const cuerpo = unidad.trim().replace(/\^\(?(-?\d+)\)?|./gsu, (c, potencia: string | undefined) => {
    if (potencia !== undefined) return `^{${potencia}}`;
    return UNIDAD[c] ?? (/[A-Za-z\d /()-]/.test(c) ? c : '');
  });
  return cuerpo.trim() && `\\mathrm{${cuerpo.trim()}}`;
}

/** What stands behind a name: in the form in which the vector was written. */
export function valorTex({ forma, comps, modulo, angulo, unidad }: LecturaBuena): string {
  const u = unidadTex(unidad) && `\\,${unidadTex(unidad)}`;
  if (angulo !== null && comps.length === 2) {
    const r = forma === 'rumbo' ? rumboDe(angulo) : null;
    if (r) return `${numTex(modulo)}${u}\\ \\mathrm{${r.a}}\\,${gradosTex(r.grados)}\\,\\mathrm{${r.b}}`;
    if (forma === 'polar' || forma === 'azimut') return `${numTex(modulo)}${u}\\angle ${gradosTex(angulo)}`;
  }
  return `\\langle ${comps.map((c) => numTex(c, 5)).join(';\\,')}\\rangle${u}`;
}

/** A text of digits and signs, such as «24,24°» or «−0,5». */
const llano = (texto: string): string =>
  [...texto]
    .map((c) => ({ ',': '{,}', '−': '-', '°': '^{\\circ}', '·': '\\cdot ' })[c] ?? (/[\d.-]/.test(c) ? c : letra(c)))
    .join('');

/** The label of an operation; empty when it has none. An angle shows its degrees. */
export function rotuloTex(r: RotuloOperacion | undefined): string {
  if (!r) return '';
  const { texto, base, sub = '', pre = '', vec, sombrero } = r;
  if (texto) return llano(texto);
  if (!base) return '';
  const letraBase = baseTex(base);
  const encima = vec ? `\\vec{${letraBase}}` : sombrero ? `\\hat{${letraBase}}` : letraBase;
  return `${pre && `${llano(pre)}${/\d/.test(pre) ? '\\,' : ''}`}${encima}${subTex(sub)}`;
}
