import { INVERSA, TRIG } from '../../../core/lenguaje/funciones';
import { argParen, argumento, casa, finLeft, finOrdenCompleta, grupo, nombreVar, orden, saltaAire } from './lectores';
import { NOMBRES } from './tablas';
import type { Llamada, Trozo } from './tipos';

const MAX_ATOMOS = 64;
const NUMERO = /[\d.]+/y;
const PRIMA = String.raw`\s*(?:′|'|\^\s*\{?\s*\\prime\s*\}?)`;
const SEGUNDA = String.raw`\s*(?:′′|''|\^\s*\{?\s*(?:\\doubleprime|\\prime\s*\\prime)\s*\}?)`;
/** A degree mark behind a number, with the minutes and seconds that may follow it. */
const GRADO = new RegExp(
  String.raw`(?:\s|\\[,;:! ])*(?:°|\\(?:mathrm|text|operatorname)\s*\{\s*(?:deg|rad|grad)\s*\})(?:\s*[\d.]+${PRIMA}(?:\s*[\d.]+${SEGUNDA})?)?`,
  'y',
);

const finGrado = (s: string, i: number): number => i + (casa(GRADO, s, i)?.[0].length ?? 0);

/** Where one factor of a function's argument ends; -1 when none starts here. */
function finAtomoArg(s: string, i: number): number {
  const k = saltaAire(s, i);
  const c = s[k] ?? '';
  const numero = casa(NUMERO, s, k);
  if (numero) return k + numero[0].length;
  if (c === '{') return grupo(s, k).fin;
  if (c === '(') return argParen(s, k).fin;
  if (c === '|') {
    const fin = s.indexOf('|', k + 1);
    return fin < 0 ? -1 : fin + 1;
  }
  if (c !== '\\') return nombreVar(s, k)?.fin ?? -1;
  const entera = finOrdenCompleta(s, k);
  if (entera > 0) return entera;
  const nombre = orden(s, k);
  return NOMBRES.has(nombre) ? (nombreVar(s, k)?.fin ?? -1) : -1;
}

/** The argument of a function written without parentheses: factors one after another, each with its power. */
export function argFuncion(s: string, i: number): Trozo | null {
  const ini = saltaAire(s, i);
  let fin = ini;
  for (let n = 0; n < MAX_ATOMOS; n++) {
    const atomo = finAtomoArg(s, fin);
    if (atomo < 0) break;
    fin = finGrado(s, atomo);
    const completo = fin > atomo;
    const potencia = saltaAire(s, fin);
    if (s[potencia] === '^') fin = argumento(s, potencia + 1).fin;
    if (completo) break;
  }
  return fin > ini ? { txt: s.slice(ini, fin), fin } : null;
}

function argumentoDe(s: string, i: number): Trozo | null {
  const k = saltaAire(s, i);
  const palabra = orden(s, k);
  if (s[k] === '(' || (palabra === 'left' && s[saltaAire(s, k + 5)] === '(')) return argParen(s, k);
  const fin = palabra === 'left' ? finLeft(s, k) : finOrdenCompleta(s, k);
  return fin > 0 ? { txt: s.slice(k, fin), fin } : argFuncion(s, k);
}

const MENOS_UNO = /^[{\s]*[-−]\s*1[}\s]*$/;

/**
 * A function with what follows its name: sin x, sin²x, sin⁻¹x. Null when nothing readable follows, or when an exponent −1
 * has no agreed meaning, as in ln⁻¹x.
 */
export function funcionSuelta(s: string, i: number, nombre: string, ll: Llamada): Trozo | null {
  let k = saltaAire(s, i);
  if (s[k] === '_') return null;
  let funcion = nombre;
  let exponente: string | null = null;
  if (s[k] === '^') {
    const e = argumento(s, k + 1);
    k = e.fin;
    exponente = e.txt;
    if (MENOS_UNO.test(e.txt)) {
      const inversa = TRIG.has(nombre) && INVERSA.get(nombre);
      if (!inversa) return null;
      funcion = inversa;
      exponente = null;
    }
  }
  const arg = argumentoDe(s, k);
  if (!arg) return null;
  const llamada = `${funcion}(${ll.conv(arg.txt).trim()})`;
  return { txt: exponente === null ? llamada : `(${llamada})**(${ll.conv(exponente).trim()})`, fin: arg.fin };
}

/** log with a base: the argument first, then the base. */
export function logaritmoConBase(s: string, i: number, ll: Llamada): Trozo | null {
  const base = argumento(s, saltaAire(s, i) + 1);
  const k = saltaAire(s, base.fin);
  const e = s[k] === '^' ? argumento(s, k + 1) : null;
  const arg = argumentoDe(s, e?.fin ?? k);
  if (!arg) return null;
  const llamada = `log(${ll.conv(arg.txt).trim()},${ll.conv(base.txt).trim()})`;
  return { txt: e ? `(${llamada})**(${ll.conv(e.txt).trim()})` : llamada, fin: arg.fin };
}
