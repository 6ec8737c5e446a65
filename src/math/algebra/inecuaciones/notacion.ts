/*
 * Writes relations and lists of intervals in plain text and in LaTeX, and tells whether a sign
 * satisfies a relation. A single table holds both spellings of a relation and its mirror image,
 * and the functions on relations read it. Lists are written in the order given, neither sorted nor
 * merged, with the empty list and the whole line handled apart.
 */
import { esTodo } from './intervalos';
import { finito, igual } from './punto';
import type { Escrito, Intervalo, Rel } from './tipos';

/**
 * vuelta swaps the sides and keeps the equality: '<=' turns into '>='. '=' and '!=' are their own
 * mirror.
 */
const SIGNOS: Record<Rel, Escrito & { vuelta: Rel }> = {
  '<': { txt: '<', tex: '<', vuelta: '>' },
  '>': { txt: '>', tex: '>', vuelta: '<' },
  '<=': { txt: '≤', tex: '\\le', vuelta: '>=' },
  '>=': { txt: '≥', tex: '\\ge', vuelta: '<=' },
  '=': { txt: '=', tex: '=', vuelta: '=' },
  '!=': { txt: '≠', tex: '\\ne', vuelta: '!=' },
};

export const relTxt = (rel: Rel, tex = false): string => SIGNOS[rel][tex ? 'tex' : 'txt'];
/** The relation read from the other side. */
export const voltea = (rel: Rel): Rel => SIGNOS[rel].vuelta;
export const conIgual = (rel: Rel): boolean => rel === '=' || rel === '<=' || rel === '>=';

/** Whether something of this sign stands in the relation to 0. */
export function cumpleSigno(signo: number, rel: Rel): boolean {
  // Zero is settled first, so below it '!=' holds and '=' fails; rel[0] then covers both the
  // strict and the non-strict form.
  if (signo === 0) return conIgual(rel);
  return rel === '!=' || (rel !== '=' && (rel[0] === '<' ? signo < 0 : signo > 0));
}

/** An expression compared with 0. */
export const conCero = (e: Escrito, rel: Rel): Escrito => ({
  txt: `${e.txt} ${relTxt(rel)} 0`,
  tex: `${e.tex} ${relTxt(rel, true)} 0`,
});

/**
 * Both ends must be closed as well as equal.
 */
const esPunto = (i: Intervalo): boolean => i.ai && i.bi && igual(i.a, i.b);

export function texIntervalos(lista: readonly Intervalo[]): string {
  if (!lista.length) return '\\varnothing';
  if (esTodo(lista)) return '\\mathbb{R}';
  // A decimal comma in one end changes the separator of the whole list to a semicolon, so that
  // (0,5; 2] cannot be read as three numbers.
  const coma = lista.some((i) => `${i.a.tex}${i.b.tex}`.includes('{,}'));
  const pieza = (i: Intervalo): string =>
    esPunto(i)
      ? `\\{${i.a.tex}\\}`
      : `\\left${i.ai ? '[' : '('}${i.a.tex}${coma ? ';' : ','}\\ ${i.b.tex}\\right${i.bi ? ']' : ')'}`;
  return lista.map(pieza).join(' \\cup ');
}

export function txtIntervalos(lista: readonly Intervalo[]): string {
  if (!lista.length) return '∅';
  if (esTodo(lista)) return 'ℝ';
  const coma = lista.some((i) => `${i.a.txt}${i.b.txt}`.includes(','));
  const pieza = (i: Intervalo): string =>
    esPunto(i) ? `{${i.a.txt}}` : `${i.ai ? '[' : '('}${i.a.txt}${coma ? ';' : ','} ${i.b.txt}${i.bi ? ']' : ')'}`;
  return lista.map(pieza).join(' ∪ ');
}

/** One interval as an inequality in the variable: "−2 < x ≤ 3". */
function desigDeIv(i: Intervalo, v: string, tex = false): string {
  const cara: keyof Escrito = tex ? 'tex' : 'txt';
  const [a, b] = [i.a[cara], i.b[cara]];
  const signo = (con: boolean): string => (con ? (tex ? ' \\le ' : ' ≤ ') : ' < ');
  if (esPunto(i)) return `${v} = ${a}`;
  if (!finito(i.a) && !finito(i.b)) return `${v}${tex ? ' \\in \\mathbb{R}' : ' ∈ ℝ'}`;
  // An infinite end is left out, and only the finite one decides between strict and not: up to a
  // closed 3 it reads x ≤ 3.
  if (!finito(i.a)) return v + signo(i.bi) + b;
  // The variable goes first here too, so the sign is turned, which signo cannot write.
  if (!finito(i.b)) return v + (i.ai ? (tex ? ' \\ge ' : ' ≥ ') : ' > ') + a;
  return a + signo(i.ai) + v + signo(i.bi) + b;
}

export function txtDesigualdad(lista: readonly Intervalo[], v: string, tex = false): string {
  if (!lista.length) return tex ? '\\text{sin solución}' : 'sin solución';
  // The pieces form a union, hence "o" between them: x < 1 o x > 4.
  return lista.map((i) => desigDeIv(i, v, tex)).join(tex ? '\\ \\text{o}\\ ' : ' o ');
}

export function txtConjunto(lista: readonly Intervalo[], v: string): string {
  // ∅ and ℝ stand alone, without braces or a condition.
  if (!lista.length || esTodo(lista)) return txtIntervalos(lista);
  return `{${v} ∈ ℝ : ${txtDesigualdad(lista, v)}}`;
}

export function texConjunto(lista: readonly Intervalo[], v: string): string {
  if (!lista.length || esTodo(lista)) return texIntervalos(lista);
  return `\\left\\{${v} \\in \\mathbb{R} : ${txtDesigualdad(lista, v, true)}\\right\\}`;
}
