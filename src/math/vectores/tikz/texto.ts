import { numeroEscrito } from '../../../core/comun/bloque';
import { GRIEGA_A_LATEX } from '../../../core/lenguaje/griegas';
import { comaTex } from '../../../kits/comun';
import { buscaDireccion } from '../base/busca-rumbo';
import { tex as numTex } from '../base/escribe';
import type { LecturaBuena } from '../base/modelo';
import { partesRotulo } from '../base/nombre';
import { conAngulo, normaliza, sinNombre } from '../base/texto';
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

/** A vector's text with one minus, and with «∠» for the words that tell an angle. */
const llana = (valor: string): string => conAngulo(sinNombre(normaliza(valor)));

/** Longer numbers nobody typed: what closes a drawing is stored with all its decimals. */
const LARGO = 10;

/** Writes numbers in the digits that a text has for them, with their zeros; those that it has not, as calculated. */
function enSusCifras(texto: string): (x: number, calculado: string) => string {
  const escritos = (texto.match(/\d+(?:[.,]\d+)?/g) ?? []).filter((t) => t.length <= LARGO);
  return (x, calculado) => {
    const talla = Math.abs(x);
    const i = escritos.findIndex((t) => Math.abs(numeroEscrito(t) - talla) <= 1e-9 * talla);
    return i < 0 ? calculado : `${x < 0 ? '-' : ''}${escritos.splice(i, 1)[0]!.replace(/[.,]/, '{,}')}`;
  };
}

/** What a vector's text says of how long it is, and of where it points; nothing of that in its components. */
function porPartes(valor: string): readonly [cuanto: string, hacia: string] {
  const texto = llana(valor);
  const k = texto.indexOf('∠');
  if (k >= 0) return [texto.slice(0, k), texto.slice(k + 1)];
  const dicha = buscaDireccion(texto);
  return dicha ? [dicha.resto, dicha.texto] : [texto, ''];
}

/** Degrees from +x, clockwise when they were written with a minus: −30 and not 330. */
export const gradosVistos = (valor: string, grados: number): number =>
  grados > 0 && /∠\s*\(?\s*-/.test(llana(valor)) ? grados - 360 : grados;

/** The degrees of an arc, as the vector's text has them. */
export const gradosEscritos = (valor: string, grados: number): string =>
  `${enSusCifras(porPartes(valor)[1])(grados, cifra(grados))}^{\\circ}`;

/** «al E», «abajo»: a direction that the text gives in words alone, or nothing. */
export function enPalabras(valor: string, { forma }: LecturaBuena): string {
  const dicha = forma === 'formula' ? (buscaDireccion(llana(valor))?.texto ?? '') : '';
  return /\d/.test(dicha) ? '' : dicha;
}

/** What stands behind a name: as the vector was written. */
export function valorTex(valor: string, r: LecturaBuena): string {
  const { forma, comps, modulo, angulo, unidad } = r;
  const u = unidadTex(unidad) && `\\,${unidadTex(unidad)}`;
  const cifras = enSusCifras(porPartes(valor)[0]);
  if (angulo !== null && comps.length === 2) {
    const rumbo = forma === 'rumbo' ? rumboDe(angulo) : null;
    const palabras = enPalabras(valor, r);
    if (rumbo || palabras || forma === 'polar' || forma === 'azimut') {
      const cuanto = `${cifras(modulo, numTex(modulo))}${u}`;
      if (palabras) return `${cuanto}\\ \\text{${palabras}}`;
      if (rumbo) {
        return `${cuanto}\\ \\mathrm{${rumbo.a}}\\,${gradosEscritos(valor, rumbo.grados)}\\,\\mathrm{${rumbo.b}}`;
      }
      const grados = gradosEscritos(valor, gradosVistos(valor, angulo));
      // in braces a minus is the number's own, and stands close to it
      return `${cuanto}\\angle ${grados.startsWith('-') ? `{${grados}}` : grados}`;
    }
  }
  return `\\langle ${comps.map((c) => cifras(c, numTex(c, 5))).join(';\\,')}\\rangle${u}`;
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
