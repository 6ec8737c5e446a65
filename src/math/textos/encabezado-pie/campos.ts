/** What fills the fields of one page. */
export interface Valores {
  pagina: string;
  paginas: string;
  titulo: string;
  fecha: string;
  autor: string;
}

/** A field in a text: its name between braces, in capitals or not, with or without its accent. */
export const RE_CAMPO = /\{\s*(p(?:a\u0301?|á)ginas?|t(?:i\u0301?|í)tulo|fecha|autor)\s*\}/giu;

/** The key of a field's name as it was typed. */
export const claveDeCampo = (nombre: string): keyof Valores =>
  nombre.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase() as keyof Valores;

/** A text with its fields filled in; what else stands in braces stays. */
export const campos = (t: string | null | undefined, valores: Valores): string =>
  (t ?? '').replace(RE_CAMPO, (_, nombre: string) => valores[claveDeCampo(nombre)]);
