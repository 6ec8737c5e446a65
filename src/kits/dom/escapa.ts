const ENTIDADES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' };

// biome-ignore lint/suspicious/noControlCharactersInRegex: they are what is taken out
const ESPECIAL = /[\u0000-\u0008\u000b\u000c\u000e-\u001f&<>"']/;
const ESPECIALES = new RegExp(ESPECIAL, 'g');

/** Text that may stand between tags or inside a quoted attribute. XML has no way to write control characters. */
export const escapaXml = (texto: string): string =>
  // most texts of a drawing have nothing to escape
  ESPECIAL.test(texto) ? texto.replace(ESPECIALES, (c) => ENTIDADES[c] ?? '') : texto;
