import { sinGrupo } from '../../../../core/evaluador/corrientes';
import { recorre } from '../../../../core/lenguaje/arbol';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { sumandos } from '../../../../math/formulas/dato-llano';
import { texDe } from './dibujo';
import type { Dibujado } from './mueve';

/** Roots that were typed without a parenthesis: where the line goes on is a matter of the keys, and other ends may be as good. */

const CIFRAS = String.raw`(?:\d|\{,\}|\.)+`;
const NUMERO = new RegExp(`^${CIFRAS}$`);
/** 3²+4²+1, 3+½ and 3·400·10, but not the 2·9,8·5 of what falls */
const DE_NUMEROS = new RegExp(
  String.raw`^(?!2\\cdot\s*(?:10\\|.*9\{,\}8))${CIFRAS}(?:(?:\^2)?(?:[+-](?:${CIFRAS}(?:\^2)?|\\frac\{\d+\}\{\d+\}))+|(?:\\cdot\s*${CIFRAS})+)$`,
);
const DE_CUADRADOS = new RegExp(String.raw`^${CIFRAS}\^2(?:[+-]${CIFRAS}\^2)+$`);
const LETRA = /^(?:[a-zA-Z]|\\[a-z]+\s*)(?:_(?:\w|\{\w+\}))?$/;

/** Whether the form of a root tells that it may as well have ended there. */
export function acabaAhi({ que, de, corto, resto = [] }: Dibujado, conValor: boolean): boolean {
  if (que !== 'raiz') return false;
  const [dentro, fuera] = [texDe(de), texDe(resto)];
  // «√9/4» and «√S/6»; nobody doubts the (√x)/2 of a function, which has no value
  if (corto) return NUMERO.test(fuera) && (NUMERO.test(dentro) || (conValor && LETRA.test(dentro)));
  // 3²+4²+12² has one root
  if (DE_CUADRADOS.test(dentro)) return false;
  if (DE_NUMEROS.test(dentro)) return true;
  const [primera, ...mas] = de;
  // «√a²+b²/2» and «√a²+b²x», but not «√2ax+1»
  if (mas.length > 0)
    return NUMERO.test(fuera)
      ? /[+-]/.test(dentro)
      : !/^[+-]/.test(fuera) && /[+-][a-zA-Z]\^2$/.test(dentro.slice(0, dentro.length - fuera.length));
  // «√a/b» and «√x/(x+1)»
  const letra = primera!.tipo === 'raya' ? texDe(primera!.arriba) : '';
  return LETRA.test(letra) && (LETRA.test(fuera.replace(/\\(?:left|right)\|/g, '')) || /^\\left\(.*[+-]/.test(fuera));
}

/** Of larger numbers the last digits are lost. */
const esCuadrado = (n: number): boolean => Number.isSafeInteger(n) && Number.isInteger(Math.sqrt(n));

/** What plain numbers come to. */
export function valor(nodo: Nodo): number {
  const n = sinGrupo(nodo);
  if (n.type === 'num') return n.value;
  if (n.type === 'neg') return -valor(n.arg);
  if (n.type === 'pow') return valor(n.base) ** valor(n.exp);
  if (n.type !== 'bin') return Number.NaN;
  const [a, b] = [valor(n.left), valor(n.right)];
  return n.op === '/' ? a / b : n.op === '*' ? a * b : n.op === '+' ? a + b : n.op === '-' ? a - b : Number.NaN;
}

const raizDe = (nodo: Nodo): Nodo | null => {
  const n = sinGrupo(nodo);
  return n.type === 'call' && n.name === 'sqrt' ? sinGrupo(n.args[0]!) : null;
};

/** (5 + √(25−24))/2 and (4 − √(4²+20))/2 answer a quadratic equation: all of its discriminant stands under the root. */
function esFormulaGeneral(nodo: Nodo): boolean {
  const arriba = nodo.type === 'bin' && nodo.op === '/' ? sinGrupo(nodo.left) : null;
  if (arriba?.type !== 'bin' || !/^[+-]$/.test(arriba.op) || Number.isNaN(valor(arriba.left))) return false;
  const x = raizDe(arriba.right);
  return x?.type === 'bin' && /^[+-]$/.test(x.op) && valor(x.left) === valor(arriba.left) ** 2;
}

/**
 * What speaks for such a root. In √(9+16) and √(25−9) all are squares; nobody means √(2+1), √(3/2) and √(9/4,5), which don't come
 * out, nor the root of one square, of 3/3 or of 2−1.
 */
export function raicesPosibles(raiz: Nodo): number {
  let suma = 0;
  recorre(raiz, (n) => {
    if (esFormulaGeneral(n)) suma += 3;
    const x = raizDe(n);
    if (x?.type === 'pow' || (x?.type === 'num' && x.value === 1)) suma -= 3;
    if (x?.type !== 'bin') return undefined;
    const [a, b, v] = [valor(x.left), valor(x.right), valor(x)];
    if (v === 1 && !(x.op === '-' && esCuadrado(a))) suma -= 3;
    const sale = esCuadrado(v) || (x.op === '/' && [a, b].every(esCuadrado));
    if (/[+-]/.test(x.op) && !Number.isNaN(v))
      suma += [...sumandos(x).map((t) => Math.abs(valor(t))), v].every(esCuadrado) ? 2 : -Number(!sale);
    if (x.op === '/' && (esCuadrado(a) || [a, b].every(Number.isInteger))) suma -= Number(!sale);
    return undefined;
  });
  return suma;
}
