/** Letters of Spanish and its neighbours, as they stand in a class of a pattern. */
export const LET = 'A-Za-z\\u00C0-\\u00D6\\u00D8-\\u00F6\\u00F8-\\u00FF';
/** What stands for a formula, a live value or the like. */
export const OBJ = '\uFFFC';
export const NBSP = '\u00A0';
/** Blanks that a person types. */
export const HUECO = `[ ${NBSP}]`;

/** Whether a text begins with a character of a kind. */
const empieza =
  (clase: RegExp) =>
  (texto: string | undefined): boolean =>
    texto !== undefined && clase.test(texto);

export const esLetra = empieza(new RegExp(`^[${LET}]`));
export const esDigito = empieza(/^\d/);
export const esEspacio = empieza(/^\s/);
export const minus = empieza(/^\p{Ll}/u);
export const mayus = empieza(/^\p{Lu}/u);

/** Where the word that ends at a place begins; the place itself when there is none. */
export function inicioPalabra(t: string, i: number): number {
  let a = i;
  while (esLetra(t[a - 1])) a--;
  return a;
}

/** Where the word that begins at a place ends. */
export function finPalabra(t: string, i: number): number {
  let b = i;
  while (esLetra(t[b])) b++;
  return b;
}

const SEPARA = new Set([',', '.', '\u2009', '\u202F']);
const PEGADO = /[\p{L}_$#€\uFFFC]/u;

/**
 * Where the number that ends just before a place begins, one blank between them allowed; -1 when there is none, or when it
 * is part of a name such as H2O or v1.5.
 */
export function numeroAntes(t: string, i: number, conEspacio = true): number {
  const fin = conEspacio && t[i - 1] !== '\n' && esEspacio(t[i - 1]) ? i - 1 : i;
  if (!esDigito(t[fin - 1])) return -1;
  let a = fin - 1;
  while (esDigito(t[a - 1]) || (SEPARA.has(t[a - 1] ?? '') && esDigito(t[a - 2]))) a--;
  return PEGADO.test(t[a - 1] ?? '') ? -1 : a;
}

/** Longer than any address that somebody writes in a sentence. */
const LEJOS = 200;

/** What stands around a place without a blank. */
export function sinBlancos(t: string, i: number): string {
  let [a, b] = [i, i];
  while (a > Math.max(0, i - LEJOS) && !esEspacio(t[a - 1])) a--;
  while (b < Math.min(t.length, i + LEJOS) && !esEspacio(t[b])) b++;
  return t.slice(a, b);
}

const DIRECCION =
  /:\/\/|[@\\]|^(?:www\.|[~.]?\/)|\.(?:com|org|net|edu|gob|gov|es|mx|ar|cl|co|pe|html?|pdf|txt|docx?|xlsx?|pptx?|odt|csv|png|jpe?g|gif|svg|zip|exe|py|js|json|torv)(?![A-Za-z])/i;

/** An address of the web or of mail, or the path of a file. */
export const pareceDireccion = (t: string, i: number): boolean => DIRECCION.test(sinBlancos(t, i));

/** The character at a place ends a sentence; the point of 3.5 does not. */
export function cierraFrase(t: string, i: number): boolean {
  const c = t[i]!;
  if ('\n?!…'.includes(c)) return true;
  return '.:;'.includes(c) && (i + 1 >= t.length || esEspacio(t[i + 1]));
}

const ABRE = /[\s«»"“”'‘’()[\]—–•¿¡-]/;

/** A sentence, a line or an item begins at a place. */
export function empiezaFrase(t: string, i: number): boolean {
  let a = i - 1;
  while (a >= 0 && t[a] !== '\n' && ABRE.test(t[a]!)) a--;
  return a < 0 || cierraFrase(t, a);
}

/** The line around a place is written in capitals. */
export function renglonEnMayusculas(t: string, i: number): boolean {
  const fin = t.indexOf('\n', i);
  const renglon = t.slice(t.lastIndexOf('\n', i - 1) + 1, fin < 0 ? undefined : fin);
  return /\p{Lu}{2}/u.test(renglon) && !/\p{Ll}{3}/u.test(renglon);
}

const CITA = /«[^«»\n]*»|“[^“”\n]*”|(?<!\d)"[^"\n]*"/g;

/** The stretches between quotation marks. */
export const citas = (t: string): [a: number, b: number][] =>
  Array.from(t.matchAll(CITA), (m) => [m.index, m.index + m[0].length]);
