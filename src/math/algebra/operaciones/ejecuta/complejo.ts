/*
 * Turns what a user types into a complex number, and complex numbers back into formula or plain
 * text. The input is first normalised (blanks, degree signs, minus signs, decimal commas) and then
 * tried as polar form, as a pair, as a sum of terms and finally as a sheet expression. The first
 * reading that succeeds wins, so the order of those attempts decides what ambiguous input means.
 */
import type { ContextoOperacion } from '../../../../core/ajenos';
import { punto } from '../../../../core/comun/texto';
import { isComplex, isQuantity } from '../../../../core/evaluador/valores';
import { type Complejo, complejo, limpia } from '../../../../core/numerico/complejo';
import { valor } from '../../../formulas/lectura-llana';
import { polar, rectGrados } from '../../complejos/operaciones';
import { num, tex } from './escribe';
import { llano } from './lee';

type Escribe = (x: number, cifras?: number) => string;

/** a + bi, in formulas with `tex` and in texts with `num`. */
export function binomica(z: Complejo, cifras: number, escribe: Escribe): string {
  const { re, im } = limpia(z);
  const b = escribe(Math.abs(im), cifras);
  // Compares the written text, not the number, so anything that prints as 1 drops its digit: 3 −
  // 1i comes out as «3 - i».
  const conI = `${b === '1' ? '' : b}i`;
  if (im === 0) return escribe(re, cifras);
  if (re === 0) return `${im < 0 ? '-' : ''}${conI}`;
  return `${escribe(re, cifras)} ${im < 0 ? '-' : '+'} ${conI}`;
}

export const polarTex = (z: Complejo, cifras = 6): string => {
  const { r, grados } = polar(limpia(z));
  return `${tex(r, cifras)}\\angle {${tex(grados, cifras)}}^{\\circ}`;
};

export const polarTexto = (z: Complejo, cifras = 6, cifrasAngulo = 4): string => {
  const { r, grados } = polar(limpia(z));
  return `${num(r, cifras)}∠${num(grados, cifrasAngulo)}°`;
};

const REAL = String.raw`[+-]?(?:\d+\.?\d*|\.\d+)(?:e[+-]?\d+)?`;
const POLAR = new RegExp(`^(${REAL})(?:∠|<|@|cis|ang(?:ulo)?)(${REAL})$`, 'i');
const PAR = new RegExp(`^\\(?(${REAL}),(${REAL})\\)?$`, 'i');
/** (3,5; 4) and (2,5, 1): where a semicolon or a blank parts the two, their commas are decimal. */
const PAR_SEPARADO = /^\s*\(?\s*([+\-−]?\d+(?:[.,]\d+)?)\s*(?:;|,\s)\s*([+\-−]?\d+(?:[.,]\d+)?)\s*\)?\s*$/;
/**
 * Every part is optional, so this can match an empty string; porTerminos has to treat that as a
 * failure or its loop would not advance.
 */
const TERMINO = /([+-]?)(\d+\.?\d*(?:e[+-]?\d+)?|\.\d+)?\*?(i)?/giy;

/** «3,5+2i», «2,5i»: a comma is a decimal one wherever no pair is possible. */
const sinComas = (t: string): string => (/[i∠<@]|cis|ang/i.test(t) ? t.replace(/(\d),(\d)/g, '$1.$2') : t);

/**
 * Adds up signed terms from left to right: «3+4i» gives re = 3, then im = 4. Returns null as soon
 * as something does not fit.
 */
function porTerminos(t: string): Complejo | null {
  const z = { re: 0, im: 0 };
  // The sticky regex is shared and keeps its position after an early return, so it must be rewound
  // here.
  TERMINO.lastIndex = 0;
  while (TERMINO.lastIndex < t.length) {
    const [entero, signo, cifras, i] = TERMINO.exec(t) ?? [];
    const primero = TERMINO.lastIndex === entero?.length;
    // Terms after the first need a sign, so «3i4» is refused; a bare i counts as 1.
    if (!entero || (cifras === undefined && !i) || (!primero && !signo)) return null;
    const valor = Number(`${signo}${cifras ?? 1}`);
    if (i) z.im += valor;
    else z.re += valor;
  }
  return z;
}

/** What only the sheet can work out: √3/2 + i/2, or a name defined there. */
function porLaHoja(escrito: string, { scope }: ContextoOperacion): Complejo | null {
  try {
    const v = valor(llano(escrito), { ambito: scope });
    return isComplex(v) ? complejo(v.re, v.im) : isQuantity(v) ? complejo(v.si) : null;
  } catch {
    return null;
  }
}

const sinBlancos = (escrito: string): string => sinComas(escrito.replace(/[\s°º]/g, '').replaceAll('−', '-'));

/** 5∠30 or 5 cis 45: the modulus, and the angle in degrees. */
export function leePolar(escrito: string): [r: number, grados: number] | null {
  const [, r, grados] = POLAR.exec(sinBlancos(escrito)) ?? [];
  // These are strings, so a modulus or angle of «0» still passes.
  return r && grados ? [Number(r), Number(grados)] : null;
}

/** 3+4i, −2j, 5∠30, 5 cis 45, (3, 4) or 7. Angles are in degrees. */
export function leeComplejo(escrito = '', ctx: ContextoOperacion = {}): Complejo {
  const t = sinBlancos(escrito.replaceAll('·', '*').replace(/[ij]/gi, 'i'));
  if (!t) throw new Error('Escribe un número complejo (por ejemplo 3+4i o 5∠30).');
  const enPolar = leePolar(t);
  if (enPolar) return rectGrados(...enPolar);
  const separado = PAR_SEPARADO.exec(escrito)?.map((n) => punto(n).replace('−', '-'));
  const [, a, b] = separado ?? PAR.exec(t) ?? [];
  if (a && b) return complejo(Number(a), Number(b));
  // The sheet gets the text as typed, not the normalised one.
  const z = porTerminos(t) ?? porLaHoja(escrito, ctx);
  if (!z) throw new Error(`No entiendo «${escrito}» como número complejo. Escríbelo así: 3+4i o 5∠30.`);
  return z;
}
