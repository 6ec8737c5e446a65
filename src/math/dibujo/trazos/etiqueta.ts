import { MAX_TXT } from './limites';

/** The text of a label: one line without control characters, perhaps empty. */
export function limpiaTxt(s: unknown): string {
  if (typeof s !== 'string') return '';
  // biome-ignore lint/suspicious/noControlCharactersInRegex: they are what is taken out
  const llano = s.replace(/[\u0000-\u001f\u007f-\u009f\u2028\u2029]/g, ' ').trim();
  return llano.length > MAX_TXT ? [...llano].slice(0, MAX_TXT).join('') : llano;
}

const ESTRECHAS = new Set("iíìïjlIÍ|!.,;:'`´·()[]{}ftrιτ°′″");
const ANCHAS = new Set('mwMW@%—…ΩΦΨωψæœÆŒ∞');

/** Widths in em, the first that matches. */
const ANCHOS: readonly [es: (c: string) => boolean, em: number][] = [
  [(c) => c === ' ', 0.28],
  [(c) => ESTRECHAS.has(c), 0.3],
  [(c) => ANCHAS.has(c), 0.86],
  [(c) => /[\u2070-\u209f¹²³]/.test(c), 0.38],
  [(c) => /[\u2190-\u22ff]/.test(c), 0.82],
  [(c) => /[A-ZÁÉÍÓÚÑ]/.test(c), 0.66],
];

/** How wide a label is, estimated: boxes and handles must not depend on the fonts of a device. */
export function anchoTexto(txt: string | undefined, tam: number, negrita = false): number {
  let em = 0;
  for (const c of txt ?? '') em += ANCHOS.find(([es]) => es(c))?.[1] ?? 0.55;
  return Math.max(0.4 * tam, em * tam * (negrita ? 1.06 : 1));
}

export const altoTexto = (tam: number): number => 1.25 * tam;

const esPictograma = (cp: number): boolean => /^\p{Extended_Pictographic}$/u.test(String.fromCodePoint(cp));

const entre = (cp: number, a: number, b: number): boolean => cp >= a && cp <= b;
const TECLA = 0x20e3;
/** Joiner, variation marks and the frame of a key. */
const ENLACES = new Set([0x200d, 0xfe0f, 0xfe0e, TECLA]);

/** Whether a text is exactly one emoji. */
export function esEmoji(ch: unknown): ch is string {
  if (typeof ch !== 'string' || ch.length === 0 || ch.length > 16) return false;
  const puntos = [...ch].map((c) => c.codePointAt(0)!);
  let fuertes = 0;
  let letras = 0;
  for (const [i, cp] of puntos.entries()) {
    if (entre(cp, 0x1f1e6, 0x1f1ff)) letras++;
    else if (ENLACES.has(cp) || entre(cp, 0x1f3fb, 0x1f3ff) || entre(cp, 0xe0020, 0xe007f)) continue;
    else if (/[0-9#*]/.test(String.fromCodePoint(cp))) {
      if (!puntos.includes(TECLA, i)) return false;
      fuertes++;
    } else if (esPictograma(cp)) fuertes++;
    else return false;
  }
  return fuertes > 0 || (letras === 2 && puntos.length === 2);
}
