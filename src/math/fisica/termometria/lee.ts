/*
 * Turns typed text into a number and, if one is written, a scale. The text is normalised, split by
 * one pattern, and its parts are checked in turn, so that each kind of mistake gets its own
 * sentence. The scale is only reported: the value is not converted.
 */
import { numeroEscrito } from '../../../core/comun/bloque';
import type { IdEscala } from './escalas';

export interface Lectura {
  valor: number;
  /** The scale written behind the number. */
  escala: IdEscala | null;
}

/** What may stand behind a number, and what it means: the first that fits decides. */
const SUFIJOS: readonly (readonly [RegExp, IdEscala])[] = [
  [/^[°º]?\s*c$/i, 'C'],
  [/^[°º]?\s*f$/i, 'F'],
  [/^[°º]?\s*k$/i, 'K'],
  [/^[°º]?\s*r[eé]$/i, 'Re'],
  [/^[°º]?\s*ra?$/i, 'R'],
];

/**
 * The number must end in a digit, so «36,» fails while «,5» passes. Up to two letters may follow,
 * known or not, so that an unknown scale gets its own message.
 */
const FORMA = /^([+-]?)([\d., ]*\d)(?:[eE]([+-]?\d+))?\s*([°º]?\s*[A-Za-zéÉ]{0,2})$/;

/**
 * The pattern knows only the plain hyphen and the plain space, so typographic dashes and thin or
 * hard spaces are replaced first.
 */
const normaliza = (texto: string): string =>
  texto
    .trim()
    .replace(/[−–‒]/g, '-')
    .replace(/[\u2009\u202f\u00a0]/g, ' ');

const cuantos = (texto: string, signo: string): number => texto.split(signo).length - 1;

/** A temperature as people write it: 36,6, −40, 98.6 °F, 300 K, 1 000. Throws a sentence when it cannot be read. */
export function lee(texto: string): Lectura {
  const m = FORMA.exec(normaliza(texto));
  if (!m) {
    throw new Error(
      `No entiendo «${texto}». Escribe un número, por ejemplo 36,6 o −40 (puedes poner la escala detrás: 98,6 °F).`,
    );
  }
  const [, signo = '', conBlancos = '', exponente = '0', detras = ''] = m;
  const cifras = conBlancos.replaceAll(' ', '');
  const sufijo = detras.trim();
  const escala = SUFIJOS.find(([que]) => que.test(sufijo))?.[1] ?? null;
  if (sufijo && !escala) {
    throw new Error(`No conozco la escala «${sufijo}» en «${texto}». Usa °C, °F, K, °R (Rankine) o °Ré (Réaumur).`);
  }
  if (cifras.includes(',') && cifras.includes('.')) {
    throw new Error(
      `En «${texto}» hay coma y punto a la vez: no sé cuál es el decimal. Escribe solo uno (36,6 o 36.6).`,
    );
  }
  if (cuantos(cifras, ',') > 1 || cuantos(cifras, '.') > 1) {
    throw new Error(`«${texto}» tiene más de un separador decimal. Escribe un solo número, por ejemplo 36,6.`);
  }
  // The parts are joined again without blanks: «1 000» arrives as 1000e0.
  const valor = numeroEscrito(`${signo}${cifras}e${exponente}`);
  // A well-formed text can still overflow, as 1e999 does.
  if (!Number.isFinite(valor)) throw new Error(`«${texto}» no es un número finito.`);
  return { valor, escala };
}
