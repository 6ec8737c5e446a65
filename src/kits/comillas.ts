/** A blank that counts behind another one, or behind a command. */
export const BLANCO_DURO = '\\nobreakspace ';

/** Quotes around a whole argument. Behind a digit the sign is the inch's, or seconds. */
const ARGUMENTO =
  /["“«](?<=[(,;=](?:\s|\\,)*.)(?:(?<!«)([^"”]*)["”]|(?<=«)([^»]*)»)(?=(?:\s|\\,)*(?:\\right\)|[),;]))/g;

const escapa = (texto: string): string => texto.replace(/(?<!\\)[{}#$%&_]/g, '\\$&').replace(/(?<=\s)\s/g, BLANCO_DURO);

/** saluda("Ana María") as the field writes it: in a formula the words would run together. */
export const comillasATexto = (latex: string): string =>
  latex.replace(ARGUMENTO, (_, recto?: string, angular = '') => `\\text{“${escapa(recto ?? angular)}”}`);
