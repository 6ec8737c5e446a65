/**
 * Replaces entities by their characters, either from their number or from this table of names.
 * Names are looked up exactly as written, so «&AMP;» stays, and one pass is made: «&amp;lt;»
 * becomes «&lt;».
 */
const CON_NOMBRE = new Map(
  Object.entries({
    amp: '&',
    lt: '<',
    gt: '>',
    quot: '"',
    apos: "'",
    nbsp: '\u00a0',
    middot: '·',
    times: '×',
    divide: '÷',
    plusmn: '±',
    minus: '−',
    deg: '°',
    sdot: '⋅',
    ndash: '–',
    mdash: '—',
    hellip: '…',
    infin: '∞',
    pi: 'π',
    alpha: 'α',
    beta: 'β',
    micro: 'µ',
    sup2: '²',
    sup3: '³',
  }),
);

/**
 * «x41» is hexadecimal for 65 and gives «A». String.fromCodePoint throws above 0x10ffff, hence the
 * limit.
 */
function deCodigo(numero: string): string | undefined {
  const codigo = /^x/i.test(numero) ? Number.parseInt(numero.slice(1), 16) : Number(numero);
  return codigo > 0 && codigo <= 0x10ffff ? String.fromCodePoint(codigo) : undefined;
}

/** A text without entities. Those that nobody knows stay as they are. */
export const decodifica = (texto: string): string =>
  texto.includes('&')
    ? texto.replace(/&(?:#(x[\da-f]{1,8}|\d{1,9})|(\w{1,10}));/gi, (todo, numero?: string, nombre?: string) =>
        numero ? (deCodigo(numero) ?? todo) : (CON_NOMBRE.get(nombre!) ?? todo),
      )
    : texto;
