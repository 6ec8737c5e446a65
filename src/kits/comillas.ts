/** Quotes around a whole argument. Behind a digit the sign is the inch's, or seconds. */
const ARGUMENTO = /["“](?<=[(,;=](?:\s|\\,)*["“])([^"”]*)["”](?=(?:\s|\\,)*(?:\\right\)|[),;]))/g;

/** saluda("Ana María") as the field writes it: in a formula the words would run together. */
export const comillasATexto = (latex: string): string =>
  latex.replace(ARGUMENTO, (_, texto: string) => `\\text{“${texto.replace(/(?<!\\)[#$%&_]/g, '\\$&')}”}`);
