import { NOMBRES } from './tablas';
import type { Trozo } from './tipos';

const ORDEN = /\\([A-Za-z]+)/y;
const AIRE = /(?:\s|~|\\(?:[,;:!> ]|quad(?![A-Za-z])|qquad(?![A-Za-z])|enspace(?![A-Za-z])|thinspace(?![A-Za-z])))*/y;
const DELIMITADOR = /\s*(?:\\[A-Za-z]+|\\?[^\s\\])/y;

/** Runs a sticky pattern at a position. */
export function casa(patron: RegExp, s: string, i: number): RegExpExecArray | null {
  patron.lastIndex = i;
  return patron.exec(s);
}

/** The command that starts here, without its backslash; empty when there is none or it is a sign, as in "\{". */
export const orden = (s: string, i: number): string => (s[i] === '\\' && casa(ORDEN, s, i)?.[1]) || '';

/** The first position from here on that is neither a blank nor a spacing command. */
export const saltaAire = (s: string, i: number): number => i + (casa(AIRE, s, i)?.[0].length ?? 0);

const saltaBlancos = (s: string, i: number): number => {
  let k = i;
  while (s[k] === ' ') k++;
  return k;
};

/**
 * Walks over balanced groups and answers where `para` is true at the top level, or where something closes that was not
 * opened here. With `sigue`, a stray closing sign is one more character.
 */
export function hastaNivel(s: string, i: number, para: (k: number) => boolean, sigue = false): number {
  let hondo = 0;
  for (let k = i; k < s.length; ) {
    if (hondo === 0 && para(k)) return k;
    const palabra = orden(s, k);
    const c = s[k];
    if (palabra === 'left' || palabra === 'begin' || '{(['.includes(c!)) hondo++;
    else if (palabra === 'right' || palabra === 'end' || '})]'.includes(c!)) {
      if (hondo > 0) hondo--;
      else if (!sigue) return k;
    }
    k += palabra ? palabra.length + 1 : c === '\\' ? 2 : 1;
  }
  return s.length;
}

/** The group that opens at i with "{" or "[". Only its own pair counts; one that never closes runs to the end. */
export function grupo(s: string, i: number): Trozo {
  const abre = s[i];
  const cierra = abre === '{' ? '}' : ']';
  for (let k = i + 1, hondo = 1; k < s.length; k++) {
    if (s[k] === '\\') k++;
    else if (s[k] === abre) hondo++;
    else if (s[k] === cierra && --hondo === 0) return { txt: s.slice(i + 1, k), fin: k + 1 };
  }
  return { txt: s.slice(i + 1), fin: s.length };
}

/** What follows a command or a script sign: a group, a command with its own arguments, or one character. */
export function argumento(s: string, i: number): Trozo {
  const k = saltaBlancos(s, i);
  if (s[k] === '{') return grupo(s, k);
  const fin = s[k] === '\\' ? Math.max(finOrdenCompleta(s, k), k + 1 + orden(s, k).length) : Math.min(k + 1, s.length);
  return { txt: s.slice(k, fin), fin };
}

/** Commands that take one or two groups and are one operand with them. */
const CON_ARGUMENTOS: Readonly<Record<string, number>> = {
  ...Object.fromEntries(['frac', 'dfrac', 'tfrac', 'cfrac', 'binom', 'dbinom', 'tbinom'].map((n) => [n, 2])),
  ...Object.fromEntries(
    (
      'sqrt vec hat bar dot ddot tilde overline widehat widetilde overrightarrow mathrm mathit mathbf mathsf mathtt mathcal ' +
      'text textrm boldsymbol bm boxed'
    )
      .split(' ')
      .map((n) => [n, 1]),
  ),
};

/** Where a command ends together with its arguments, when they make one whole operand; else 0. */
export function finOrdenCompleta(s: string, i: number): number {
  const nombre = orden(s, i);
  const fin = i + 1 + nombre.length;
  if (nombre === 'begin') {
    const entorno = argumento(s, fin);
    return buscaEnd(s, entorno.fin, entorno.txt.replace(/[*\s]/g, '')).fin;
  }
  if (nombre === 'left') return finLeft(s, i);
  if (!Object.hasOwn(CON_ARGUMENTOS, nombre)) return 0;
  const indice = saltaBlancos(s, fin);
  let k = nombre === 'sqrt' && s[indice] === '[' ? grupo(s, indice).fin : fin;
  for (let n = CON_ARGUMENTOS[nombre]; n! > 0; n!--) k = argumento(s, k).fin;
  return k;
}

const PAREJA = /\\(left|right)(?![A-Za-z])/g;

/** Where the `\right` that closes the `\left` at i ends, its delimiter included. */
export function finLeft(s: string, i: number): number {
  PAREJA.lastIndex = i;
  for (let hondo = 0, m = PAREJA.exec(s); m; m = PAREJA.exec(s)) {
    hondo += m[1] === 'left' ? 1 : -1;
    if (hondo === 0) return PAREJA.lastIndex + (casa(DELIMITADOR, s, PAREJA.lastIndex)?.[0].length ?? 0);
  }
  return s.length;
}

/** A function's parenthesis, whole, with or without `\left`; without one, the same as `argumento`. */
export function argParen(s: string, i: number): Trozo {
  let k = saltaBlancos(s, i);
  if (orden(s, k) === 'left') k = saltaBlancos(s, k + 5);
  if (s[k] !== '(') return argumento(s, k);
  for (let n = k + 1, hondo = 1; n < s.length; n++) {
    if (s[n] === '\\') n += Math.max(orden(s, n).length, 1);
    else if (s[n] === '(') hondo++;
    else if (s[n] === ')' && --hondo === 0) return { txt: s.slice(k + 1, n).replace(/\\right$/, ''), fin: n + 1 };
  }
  return { txt: s.slice(k + 1), fin: s.length };
}

/** The pieces between the commas of the first level. */
function separaComas(txt: string): string[] {
  const trozos: string[] = [];
  for (let i = 0; ; ) {
    const fin = hastaNivel(txt, i, (k) => txt[k] === ',', true);
    trozos.push(txt.slice(i, fin));
    if (fin >= txt.length) return trozos;
    i = fin + 1;
  }
}

export const comaArriba = (txt: string): boolean => separaComas(txt).length > 1;

/** Where the `\end` of an environment stands; the end of the text, twice, when it never closes. */
export function buscaEnd(s: string, desde: number, entorno: string): { ini: number; fin: number } {
  const nombre = entorno.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
  const marca = new RegExp(`\\\\(begin|end)\\s*\\{\\s*${nombre}\\*?\\s*\\}`, 'g');
  marca.lastIndex = desde;
  for (let hondo = 1, m = marca.exec(s); m; m = marca.exec(s)) {
    hondo += m[1] === 'begin' ? 1 : -1;
    if (hondo === 0) return { ini: m.index, fin: marca.lastIndex };
  }
  return { ini: s.length, fin: s.length };
}

/** The `\rangle` that closes a `\langle`; null when it has no partner. */
export function buscaRangle(s: string, desde: number): { ini: number; fin: number } | null {
  for (let k = desde, hondo = 1; k < s.length; k++) {
    if (s[k] !== '\\') continue;
    const palabra = orden(s, k);
    if (palabra === 'langle') hondo++;
    else if (palabra === 'rangle' && --hondo === 0) return { ini: k, fin: k + 7 };
    k += Math.max(palabra.length, 1);
  }
  return null;
}

const LETRA = /[A-Za-zÀ-ÖØ-öø-ɏ]/;
/** A run of letters, with the digits behind them: one name. */
export const LETRAS = /[A-Za-zÀ-ÖØ-öø-ɏ][A-Za-zÀ-ÖØ-öø-ɏ\d]*/y;

/** The name that a subscript writes: v_{\text{máx}} is v_máx, T_{f,Cu} T_f_Cu, and the half-life t_{1/2} t_frac12. Null for x_{n-1}, which is no name. */
export function nombreSubindice(txt: string): string | null {
  const nombre = txt
    .replace(/\\([A-Za-z]+) ?/g, (_, n: string) => (ENVOLTORIOS.has(n) ? '' : (NOMBRES.get(n) ?? n)))
    .replace(/\\[,;:! ]|[{}()\s]|\\[{}]/g, '')
    .replace(/^(\d)\/(\d)$/, 'frac$1$2')
    .replace(/[,;]/g, '_')
    .replace(/^_+|_+$/g, '');
  return /^[\p{L}\d_]+$/u.test(nombre) ? nombre : null;
}

/** Commands that leave no letters of their own in a name. */
const ENVOLTORIOS = new Set(
  (
    'left right mathrm mathit mathbf mathsf mathtt mathcal mathnormal text textrm textit textbf textsf texttt operatorname ' +
    'vec hat boldsymbol bm lbrace rbrace displaystyle textstyle scriptstyle quad'
  ).split(' '),
);

/** The variable of a differential or an operator: a letter with its subscript, a Greek letter or a group. */
export function nombreVar(s: string, i: number): Trozo | null {
  const k = saltaAire(s, i);
  const palabra = orden(s, k);
  let txt = palabra ? (NOMBRES.get(palabra) ?? palabra) : '';
  let fin = k + palabra.length + 1;
  if (s[k] === '{') {
    const g = grupo(s, k);
    // a long group is no name: it is not read twice
    const dentro = g.txt.length <= 40 ? nombreSubindice(g.txt) : null;
    return dentro && LETRA.test(dentro[0]!) ? { txt: dentro, fin: g.fin } : null;
  }
  if (!palabra) {
    if (!LETRA.test(s[k] ?? '')) return null;
    txt = s[k]!;
    fin = k + 1;
  }
  if (s[fin] !== '_') return { txt, fin };
  const sub = argumento(s, fin + 1);
  return { txt: `${txt}_${nombreSubindice(sub.txt) ?? ''}`, fin: sub.fin };
}
