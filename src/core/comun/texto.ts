/** The decimal comma that people read: "2.5" → "2,5". */
export const coma = (texto: string): string => texto.replaceAll('.', ',');

/** The typographic minus: "-3" → "−3". */
export const menos = (texto: string): string => texto.replaceAll('-', '−');

const VOLADOS: Record<string, string> = {
  '0': '⁰',
  '1': '¹',
  '2': '²',
  '3': '³',
  '4': '⁴',
  '5': '⁵',
  '6': '⁶',
  '7': '⁷',
  '8': '⁸',
  '9': '⁹',
  '-': '⁻',
  '−': '⁻',
  '+': '⁺',
  '.': '·',
  '/': 'ᐟ',
  '(': '⁽',
  ')': '⁾',
};

/** Raised digits: -12 → "⁻¹²". */
export const volado = (n: number | string): string => [...String(n)].map((c) => VOLADOS[c] ?? c).join('');

/** Text that may stand between tags or inside a quoted attribute. */
export const escapaXml = (texto: string): string => texto.replace(/[&<>"']/g, (c) => `&#${c.charCodeAt(0)};`);

/** Lower case without accents, for matching what people type. */
export const pelado = (texto: string): string =>
  texto
    .normalize('NFD')
    .replace(/\p{Mn}/gu, '')
    .toLowerCase();
