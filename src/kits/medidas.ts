const UNIDADES = [
  '%|‰|°[CF]|min|h|rad|rpm|dB|atm|ppm|K',
  '[kMGTmµncdh]?(?:m|g|s|A|V|W|N|J|Pa|Hz|L|mol|eV|F|C|T|H|cal|bar|Wh|VA|var|B|Ω)[²³]?',
].join('|');

/** The space between a number and its unit, or between the thousands of a number. */
const HUECO = new RegExp(`(?<=\\d) (?=(?:${UNIDADES})(?![\\p{L}\\d])|\\d{3}(?!\\d))`, 'gu');

/** A text whose numbers never part from their units at a line's end: 5 m, 8 %, 12,4 km/h, 27 000. */
export const uneMedidas = (texto: string): string => texto.replace(HUECO, '\u00a0');

const FUERA_DE_TEXTO = /(<(code|pre)\b[\s\S]*?<\/\2>|<[^>]*>)/;

/** The same for HTML; what is there to be typed, and what tags hold, stays as it is. */
export const uneMedidasHtml = (html: string): string =>
  html
    .split(FUERA_DE_TEXTO)
    .filter((_, i) => i % 3 !== 2)
    .map((trozo, i) => (i % 2 ? trozo : uneMedidas(trozo)))
    .join('');
