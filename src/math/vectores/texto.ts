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

/** «5 N a 30°», «(5 N; 30°)»: a modulus and an angle that says so itself, with the sign that stands for both. */
const A_UN_ANGULO =
  /^\(?\s*((?:[^()[\];,∠°]|(?<=\d),(?=\d))*[^()[\];,∠°\s])\s*(?:[;,]|\s(?:a|con|con un ángulo de)\s)\s*(-?[\d.,]+\s*(?:[°º]|grados|rad))\s*\)?$/i;
export const conAngulo = (texto: string): string => texto.replace(A_UN_ANGULO, '$1∠$2');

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
