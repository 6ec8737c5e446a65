import { coma } from '../../kits/comun';

export { coma };

/** The same back, for the fields that read a decimal point. */
// biome-ignore lint/plugin: the one place
export const punto = (texto: string): string => texto.replaceAll(',', '.');

/** One number without its blanks: «− 2,5», «12 500», «2,5 · 10³». Those that part two, as in «2 1/2», stay. */
export const sinAire = (numero: string): string =>
  numero
    .trim()
    .replace(/(?<!\d)\s+|\s+(?!\d)/g, '')
    .replace(/^[+\-−]?[1-9]\d{0,2}(?:\s\d{3})+(?!\d)/, (cifras) => cifras.replace(/\s/g, ''));

/** «a, b y c». */
export function lista(cosas: readonly string[]): string {
  const antes = cosas.slice(0, -1).join(', ');
  return antes ? `${antes} y ${cosas.at(-1)}` : (cosas[0] ?? '');
}

/** The typographic minus: "-3" → "−3". */
export const menos = (texto: string): string => texto.replaceAll('-', '−');

/** At most so many characters, the last of them a sign that there was more. */
export const abrevia = (texto: string, largo: number): string =>
  texto.length > largo ? `${texto.slice(0, largo - 1)}…` : texto;

/** The first characters of a text, without half an emoji at the end. */
export function principio(texto: string, tope: number): string {
  const media = /[\uD800-\uDBFF]/.test(texto[tope - 1] ?? '') && texto.length > tope;
  return texto.slice(0, media ? tope - 1 : tope);
}

let separador: Intl.Segmenter | undefined;

/** The characters that people see: a letter with its accent, or a family emoji, is one. */
export function grafemas(texto: string): string[] {
  separador ??= new Intl.Segmenter('es');
  return Array.from(separador.segment(texto), (s) => s.segment);
}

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

const BAJADOS = new Map(Object.entries(VOLADOS).map(([llano, alto]) => [alto, llano]));

/** The opposite: "⁻¹²" → "-12". */
export const bajado = (texto: string): string =>
  [...texto].map((c) => (c === '⁻' ? '-' : (BAJADOS.get(c) ?? c))).join('');

export { escapaXml } from '../../kits/dom/escapa';

/** Lower case without accents, for matching what people type. */
export const pelado = (texto: string): string =>
  texto
    .normalize('NFD')
    .replace(/\p{Mn}/gu, '')
    .toLowerCase();

/** A number as messages and step texts insert it: the shortest decimal that reads back as the same double. */
export const numeroLlano = (x: number): string => String(x);

/** A number inside a Spanish sentence, with so many significant digits: 12,3457, −0,5, 2,4×10⁻¹⁰. */
export function numEs(x: number, cifras = 6): string {
  if (typeof x !== 'number' || Number.isNaN(x)) return 'indefinido';
  if (!Number.isFinite(x)) return x > 0 ? '∞' : '−∞';
  const talla = Math.abs(x);
  if (talla === 0 || (talla >= 1e-4 && talla < 1e6)) return menos(coma(String(Number(x.toPrecision(cifras)) + 0)));
  const [mantisa, exponente] = x.toExponential(cifras - 1).split('e') as [string, string];
  return `${menos(coma(mantisa))}×10${volado(Number(exponente))}`;
}

/** A table of texts, each row on a line of its own: «km/h: kilómetros por hora». */
export const filasDe = (tabla: string): [string, string][] =>
  tabla.split('\n').map((fila) => fila.split(': ') as [string, string]);
