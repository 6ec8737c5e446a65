import { TOPE_TEXTO } from './limites';

// biome-ignore lint/suspicious/noControlCharactersInRegex: they are what is taken out
const RE_CONTROL = /[\u0000-\u001f\u007f]/g;

let separador: Intl.Segmenter | undefined;

/** Where whole characters end. Browsers that cannot tell at least keep the two halves of an emoji together. */
function* finales(texto: string): Generator<number> {
  if ('Segmenter' in Intl) {
    separador ??= new Intl.Segmenter('es');
    for (const { index, segment } of separador.segment(texto)) yield index + segment.length;
    return;
  }
  let fin = 0;
  for (const letra of texto) yield (fin += letra.length);
}

/** At most so many characters, and never half of one that is made of several. */
export function corta(texto: string, tope: number): string {
  if (texto.length <= tope) return texto;
  let cabe = 0;
  // a flag, or a face with its colour: it is whole well before this
  for (const fin of finales(texto.slice(0, tope + 40))) {
    if (fin > tope) break;
    cabe = fin;
  }
  return texto.slice(0, cabe);
}

/** Any value as one line; what is neither text nor number is empty. */
export function llano(v: unknown): string {
  const texto = typeof v === 'string' ? v : typeof v === 'number' || typeof v === 'boolean' ? String(v) : '';
  return texto.replace(RE_CONTROL, ' ');
}

export const texto = (v: unknown): string => corta(llano(v), TOPE_TEXTO);
