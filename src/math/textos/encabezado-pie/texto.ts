import { TOPE_TEXTO } from './limites';

// biome-ignore lint/suspicious/noControlCharactersInRegex: they are what is taken out
const RE_CONTROL = /[\u0000-\u001f\u007f]/g;

let separador: Intl.Segmenter | undefined;

/** At most so many characters, and never half of one that is made of several. */
export function corta(texto: string, tope: number): string {
  if (texto.length <= tope) return texto;
  separador ??= new Intl.Segmenter('es');
  // a flag, or a face with its colour: it is whole well before this
  const trozo = texto.slice(0, tope + 40);
  let fin = 0;
  for (const { index, segment } of separador.segment(trozo)) {
    if (index + segment.length > tope) break;
    fin = index + segment.length;
  }
  return texto.slice(0, fin);
}

/** Any value as one line; what is neither text nor number is empty. */
export function llano(v: unknown): string {
  const texto = typeof v === 'string' ? v : typeof v === 'number' || typeof v === 'boolean' ? String(v) : '';
  return texto.replace(RE_CONTROL, ' ');
}

export const texto = (v: unknown): string => corta(llano(v), TOPE_TEXTO);
