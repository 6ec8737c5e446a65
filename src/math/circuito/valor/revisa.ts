/*
 * Writes the Spanish messages for part values that cannot be taken as typed. interpreta calls
 * revisa on the normalised text before the core reads it, and any text it returns ends the
 * reading. When the reading fails later, pista adds a hint to the error, and limpiaMensaje rewords
 * the messages of the core. Except for limpiaMensaje, an empty string means there is nothing to
 * say, which is what lets revisa chain its checks with ||.
 */
import { coma, punto } from '../../../core/comun/texto';
import { esTipoPieza, fichaDe } from '../../../datos/piezas-circuito';
import type { Convenio } from '../comun/tipos';
import { cifras } from './legible';
import { EN_EFICAZ, EN_PICO, PICO_A_PICO } from './marcas';
import { dicho, millarDudoso } from './normaliza';

/**
 * For «1,500» it offers 1,5 and 1500. Trailing zeros go from the decimal reading, but one stays
 * when all three are zeros, so «1,000» offers 1,0.
 */
function millar(texto: string): string {
  const dudoso = millarDudoso(texto);
  if (!dudoso) return '';
  const { entero: a, decimales: ddd } = dudoso;
  const decimal = `${a},${ddd.replace(/0+$/, '') || '0'}`;
  return `«${a},${ddd}» tiene dos lecturas: ¿${decimal} (con la coma decimal) o ${a}${ddd} (con el millar a la inglesa)? Escriba ${decimal} o ${a}${ddd}.`;
}

/** The number of a marked value, by which another one is to be written, and its unit. */
function medida(patron: RegExp, texto: string): { n: string; valor: number; unidad: string } | null {
  // Relies on the patterns capturing number, prefix and base unit in that order. The number may
  // hold several points, as in 1.2.3, and then valor is NaN.
  const [, n, prefijo, base] = patron.exec(texto) ?? [];
  return n ? { n: coma(n), valor: Number(n), unidad: `${prefijo}${base}` } : null;
}

/**
 * 10 V rms gives 14,14 V. A number that is NaN is explained in words instead, with «…» as the
 * suggestion.
 */
function deEficaz(texto: string): string {
  const m = medida(EN_EFICAZ, texto);
  if (!m) return '';
  const legible = Number.isFinite(m.valor);
  const pico = `${cifras(m.valor * Math.SQRT2)} ${m.unidad}`;
  const cuenta = legible ? `${m.n}·√2 = ${pico}` : 'el eficaz por √2';
  // The explanation has a decimal comma, but the text to type goes through punto and has a point:
  // «14.14 V».
  return `«${dicho(texto)}» es un valor EFICAZ y el análisis está en valores de PICO (la casilla «pico» de la barra): la amplitud es ${cuenta}. Escriba «${legible ? punto(pico) : '…'}» o cambie el convenio a «eficaz».`;
}

/**
 * The reverse of deEficaz, for an analysis in effective values: 10 mA pk gives 7,071 mA.
 */
function dePico(texto: string): string {
  const m = medida(EN_PICO, texto);
  if (!m) return '';
  const legible = Number.isFinite(m.valor);
  const eficaz = `${cifras(m.valor / Math.SQRT2)} ${m.unidad}`;
  const cuenta = legible ? `${m.n}/√2 = ${eficaz}` : 'el pico entre √2';
  return `«${dicho(texto)}» es un valor de PICO y el análisis está en valores EFICACES: el eficaz es ${cuenta}. Escriba «${legible ? punto(eficaz) : '…'}» o cambie el convenio a «pico».`;
}

/**
 * Checked under both conventions: 20 Vpp is 10 V of amplitude, and an effective analysis is also
 * told 7,071 V.
 */
function dePicoAPico(texto: string, convenio: Convenio): string {
  const m = medida(PICO_A_PICO, texto);
  if (!m) return '';
  const legible = Number.isFinite(m.valor);
  const mitad = legible ? `, ${cifras(m.valor / 2)} ${m.unidad}` : '';
  const eficaz = legible ? `${cifras(m.valor / 2 / Math.SQRT2)} ${m.unidad}` : 'el pico entre √2';
  const tambien = convenio === 'eficaz' ? `, y el eficaz, ${eficaz}` : '';
  return `«${dicho(texto)}» es un valor PICO A PICO: la amplitud (pico) es la mitad${mitad}${tambien}. Escriba ese valor sin «pp».`;
}

/** What a value cannot mean for sure, or not in this analysis; empty when nothing is wrong. */
export const revisa = (texto: string, convenio: Convenio): string =>
  millar(texto) || (convenio === 'pico' ? deEficaz(texto) : dePico(texto)) || dePicoAPico(texto, convenio);

/** What to write instead, after a message of the core, which may be about a name without value; empty when it says enough. */
export function pista(texto: string, sinValor: string | null, tipo: string): string {
  // Catches «8 + 6i Ω», a sum with no parentheses to give both terms the unit. The lookahead skips
  // names that merely begin with i or j.
  if (/\d\s*[-+−]\s*[\d.]*\s*[ij](?![\p{L}\d_])/u.test(texto) && !texto.includes('(')) {
    return ' Para un número complejo con unidad, enciérrelo entre paréntesis: «(8 + 6i) Ω».';
  }
  // Without a missing name this is empty, so the three name tests below fail and only the bare
  // number check is left.
  const nombre = sinValor ?? '';
  if (/^[pnµumkMG]?[VA](?:rms|ef|pp|p)$/i.test(nombre)) {
    return ' Escriba la unidad sola («10 V») y elija pico o eficaz en la barra del circuito.';
  }
  // «4 k7» has a space that the rule for printed codes does not accept, so k7 is left over as a
  // name.
  if (/^k\d+$/.test(nombre)) return ' Si es el código de una resistencia, escríbalo junto: «4k7» = 4,7 kΩ.';
  const unidad = esTipoPieza(tipo) ? fichaDe(tipo).unidad : '';
  if (unidad && /^[pnµumkMG]$/.test(nombre)) return ` Si es un prefijo, escríbalo con su unidad: «${nombre}${unidad}».`;
  // A bare 100 on a resistor gets «100 Ω». Types without a unit get no hint.
  return unidad && /^[\d.\s]*\d[\d.\s]*$/.test(texto) ? ` Escriba la unidad: «${dicho(texto.trim())} ${unidad}».` : '';
}

/**
 * Turns the familiar forms into the formal address of the other messages. Upper and lower case
 * need separate pairs, as the patterns are case sensitive.
 */
const DE_USTED: readonly (readonly [RegExp, string])[] = [
  [/\bDáselo\b/g, 'Déselo'],
  [/\bSi querías\b/g, 'Si quería'],
  [/\bescribe\b/g, 'escriba'],
  [/\bEscribe\b/g, 'Escriba'],
  [/\bRevisa\b/g, 'Revise'],
  [/\bsepara\b/g, 'separe'],
];

/** A message of the core as it follows a part's name and a colon, in the words of the circuit. */
export const limpiaMensaje = (mensaje: string): string =>
  DE_USTED.reduce((t, [tu, usted]) => t.replace(tu, usted), mensaje.trim()).replace(/^\p{Lu}(?=\p{Ll})/u, (c) =>
    c.toLowerCase(),
  );
