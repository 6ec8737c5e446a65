/** A typed text with one kind of blank, minus and micro sign, and without the LaTeX of arrows. */
export const normaliza = (texto: unknown): string =>
  String(texto ?? '')
    .normalize('NFC')
    .replace(/[\u00A0\u202F\u2007\u2009]/g, ' ')
    .replace(/[−–]/g, '-')
    .replace(/\u03BC/g, 'µ')
    .replace(/\\(?:vec|mathbf|boldsymbol)\s*(?:\{([^{}]*)\}|([A-Za-z]))/g, '$1$2')
    .replace(/\\(?:left|right|[,;:! ])/g, ' ')
    .replace(/\\langle/g, '⟨')
    .replace(/\\rangle/g, '⟩')
    .replace(/\\angle/g, '∠')
    .replace(/\s+/g, ' ')
    .trim();

/** «F_1 = 3i + 4j», as in a notebook: the value alone. */
export const sinNombre = (texto: string): string =>
  texto.replace(/^\s*\|?\p{L}[\p{L}\d_{}]*\|?\s*:?=(?!=)\s*(?=\S)/u, '');

const MODULO = String.raw`((?:[^()[\];,∠°]|(?<=\d),(?=\d))*[^()[\];,∠°\s])`;
const ANGULO = String.raw`-?[\d.,]+\s*(?:[°º](?:\s*\d+\s*['′’])?|grados|rad)`;
/** «5 N a 30,5°», «(5 N; 30°)», «5 N a 30»: a modulus, and an angle that its unit or the words before it tell. */
const A_UN_ANGULO = new RegExp(
  String.raw`^\(?\s*${MODULO}\s*(?:(?:;|(?<!\d),|,(?!\d)|\s(?:con|y)\s)\s*(?:(?:un )?ángulo (?:de )?|[θαφ]\s*=\s*)?(${ANGULO})|\s(?:a|con un ángulo de)\s+(${ANGULO}|-?[\d.,]+))\s*\)?$`,
  'i',
);
const DE_LA_HORIZONTAL =
  /\s+(sobre|bajo|con|desde|por encima de|por debajo de|respecto (?:a|de))\s+(?:la horizontal|el (?:semi)?eje\s*\+?\s*x)$/i;

/** A text that gives modulus and angle in words, with the sign that stands for them. */
export function conAngulo(texto: string): string {
  const [detras = '', como = ''] = DE_LA_HORIZONTAL.exec(texto) ?? [];
  const hallado = texto
    .slice(0, texto.length - detras.length)
    .replace(A_UN_ANGULO, (_, m: string, a?: string, b?: string) => `${m}∠${a ?? b}`);
  if (!hallado.includes('∠')) return texto;
  return /bajo/i.test(como) ? hallado.replace(/∠\s*/, '∠-') : hallado;
}

/** Commas inside numbers as decimal points. */
export const conPunto = (texto: string): string => texto.replace(/(?<=\d),(?=\d)/g, '.');

const ABRE = '([{⟨';
const CIERRA = ')]}⟩';

/** How deep in brackets each character stands. */
function* porNivel(texto: string): Generator<[i: number, c: string, nivel: number]> {
  let nivel = 0;
  for (let i = 0; i < texto.length; i++) {
    const c = texto[i]!;
    if (CIERRA.includes(c)) nivel--;
    yield [i, c, nivel];
    if (ABRE.includes(c)) nivel++;
  }
}

/** Where the bracket that stands at k closes; -1 when it does not. */
export function cierre(texto: string, k: number): number {
  for (const [i, c, nivel] of porNivel(texto.slice(k))) if (i > 0 && nivel === 0 && CIERRA.includes(c)) return k + i;
  return -1;
}

/** The pieces between the separators that stand outside every bracket. */
export function partePorNivel(texto: string, sep: string): string[] {
  const partes: string[] = [];
  let desde = 0;
  for (const [i, c, nivel] of porNivel(texto)) {
    if (c !== sep || nivel > 0) continue;
    partes.push(texto.slice(desde, i).trim());
    desde = i + 1;
  }
  return [...partes, texto.slice(desde).trim()];
}

/** The text with what stands in parentheses blanked out: the commas of functions are not those of the list. */
export function sinParentesis(texto: string): string {
  let fuera = '';
  for (const [, c, nivel] of porNivel(texto)) fuera += nivel > 0 ? '_' : c;
  return fuera;
}
