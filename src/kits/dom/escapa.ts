const ENTIDADES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' };

/** Text that may stand between tags or inside a quoted attribute. XML has no way to write control characters. */
export const escapaXml = (texto: string): string =>
  // biome-ignore lint/suspicious/noControlCharactersInRegex: they are what is taken out
  texto.replace(/[\u0000-\u0008\u000b\u000c\u000e-\u001f]/g, '').replace(/[&<>"']/g, (c) => ENTIDADES[c]!);
