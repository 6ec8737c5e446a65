import { recorre } from './arbol';
import { freeNames, nodosDe } from './nombres';
import type { Nodo, Sentencia } from './tipos';

/** «2E+1» is 20, but 2·E + 1 where E is a letter of the formula. */

const CON_SIGNO = /(?<![\p{L}_][\p{L}\d_]*)(\d+\.?\d*|\.\d+)([eE])(?=[+\-−]\d)/gu;

/** The letters e and E that stand in numbers of a text, as in 2E+1. */
const enNumeros = (texto: string): string[] => [...new Set([...texto.matchAll(CON_SIGNO)].map((m) => m[2]!))];

/** Whether a letter of its own stands in the statement: as a parameter, under ∫ or Σ, or beside others in the calculation. */
function esDeLaFormula(letra: string, s: Sentencia): boolean {
  if (s.type === 'define' && s.params?.includes(letra)) return true;
  return nodosDe(s).some((lado) => {
    // who writes e^x beside 2e-3 has both, and «E = 2E-19 J» gives E a value
    if (letra === 'E' && lado.type !== 'id' && freeNames(lado).vars.has(letra)) return true;
    let ligada = false;
    recorre(lado, (n) => {
      const [, variable] = n.type === 'call' ? n.args : [];
      ligada ||= variable?.type === 'id' && variable.name === letra;
      return undefined;
    });
    return ligada;
  });
}

/** 2E+3 = 7 and 2E−1 < 5 without any other letter ask for E: nobody compares two numbers so. */
const preguntaPorE = (s: Sentencia): boolean =>
  (s.type === 'equation' || (s.type === 'eval' && s.expr.type === 'cmp')) &&
  nodosDe(s).every((lado) => freeNames(lado).vars.size === 0);

/** The text with those numbers as products, where their letter is one; null where all of them are numbers. */
export function conLetraE(texto: string, s: Sentencia, liga: (nombre: string) => boolean): string | null {
  const letras = enNumeros(texto).filter(
    (letra) => liga(letra) || esDeLaFormula(letra, s) || (letra === 'E' && preguntaPorE(s)),
  );
  return letras.length === 0
    ? null
    : texto.replace(CON_SIGNO, (todo, n: string, letra: string) => (letras.includes(letra) ? `${n} ${letra}` : todo));
}

/** 2E+10 as 2·E + 10; null for any other node. */
export function sumaConE(n: Nodo): { veces: number; resto: number; suma: Nodo } | null {
  const [, numero, signo, resto] = (n.type === 'num' && /^(\d+)E([+-])(\d+)$/.exec(n.text ?? '')) || [];
  if (!numero || !signo || !resto) return null;
  const num = (text: string): Nodo => ({ type: 'num', value: Number(text), text });
  const producto: Nodo = {
    type: 'bin',
    op: '*',
    left: num(numero),
    right: { type: 'id', name: 'E', unitHint: false },
    implicit: true,
  };
  return {
    veces: Number(numero),
    resto: Number(signo + resto),
    suma: { type: 'bin', op: signo as '+' | '-', left: producto, right: num(resto) },
  };
}
