import { numeroCsv } from '../../libro/csv';
import { diaEscrito } from '../../libro/fechas';
import { aNumero, aTexto, type ErrorHC, plano, porCeldas, type ValorHC } from '../valores';
import { conArgs, type Funcion, VALOR } from './base';
import { numeroComo } from './mascara';

type Simple = string | number | boolean;

/** A function of texts; a number where it says so, and the rest as it stands. */
const deTextos = (
  min: number,
  max: number,
  fn: (textos: string[], numeros: number[]) => Simple | ErrorHC,
  numericos: readonly number[] = [],
): Funcion =>
  conArgs(min, max, (args) =>
    porCeldas(args, (unos) => {
      const textos: string[] = [];
      const numeros: number[] = [];
      for (const [i, arg] of unos.entries()) {
        const v = numericos.includes(i) ? aNumero(arg) : aTexto(arg);
        if (typeof v === 'object') return v;
        if (typeof v === 'number') numeros.push(Math.trunc(v));
        else textos.push(v);
      }
      return fn(textos, numeros);
    }),
  );

function une(args: readonly ValorHC[], separador = '', sinVacios = false): string | ErrorHC {
  const partes: string[] = [];
  for (const v of args.flatMap(plano)) {
    const t = aTexto(v);
    if (typeof t !== 'string') return t;
    if (t || !sinVacios) partes.push(t);
  }
  return partes.join(separador);
}

/** «?» and «*» stand for one sign and for any; «~» makes a plain sign of them. */
function comodines(texto: string): RegExp {
  const patron = texto.replace(/~([?*~])|[\s\S]/gu, (signo, literal?: string) => {
    if (!literal && signo === '?') return '.';
    if (!literal && signo === '*') return '.*?';
    return (literal ?? signo).replace(/[\\^$.*+?()[\]{}|/]/g, '\\$&');
  });
  return new RegExp(patron, 'isu');
}

function busca(texto: string, desde: number, halla: (resto: string) => number): number | ErrorHC {
  if (desde < 1 || desde > texto.length + 1) return VALOR('la posición está fuera del texto');
  const i = halla(texto.slice(desde - 1));
  return i < 0 ? VALOR('el texto buscado no está') : i + desde;
}

function sustituye([texto = '', viejo = '', nuevo = '']: string[], [cual]: number[]): string | ErrorHC {
  if (!viejo) return texto;
  if (cual === undefined) return texto.replaceAll(viejo, nuevo);
  if (cual < 1) return VALOR('la repetición se cuenta desde 1');
  const partes = texto.split(viejo);
  if (partes.length <= cual) return texto;
  return `${partes.slice(0, cual).join(viejo)}${nuevo}${partes.slice(cual).join(viejo)}`;
}

const MAX_REPETIDO = 32_767;

export const texto: Record<string, Funcion> = {
  CONCATENATE: (args) => une(args),
  CONCAT: (args) => une(args),
  TEXTJOIN: conArgs(3, 255, ([separador, sinVacios, ...partes]) => {
    const sep = aTexto(separador!);
    return typeof sep === 'string' ? une(partes, sep, sinVacios !== false && sinVacios !== 0) : sep;
  }),
  LEFT: deTextos(1, 2, ([t = ''], [n = 1]) => (n < 0 ? VALOR('la cantidad es negativa') : t.slice(0, n)), [1]),
  RIGHT: deTextos(
    1,
    2,
    ([t = ''], [n = 1]) => (n < 0 ? VALOR('la cantidad es negativa') : t.slice(t.length - Math.min(n, t.length))),
    [1],
  ),
  MID: deTextos(
    3,
    3,
    ([t = ''], [i = 1, n = 0]) => (i < 1 || n < 0 ? VALOR('las posiciones empiezan en 1') : t.slice(i - 1, i - 1 + n)),
    [1, 2],
  ),
  LEN: deTextos(1, 1, ([t = '']) => t.length),
  LOWER: deTextos(1, 1, ([t = '']) => t.toLowerCase()),
  UPPER: deTextos(1, 1, ([t = '']) => t.toUpperCase()),
  PROPER: deTextos(1, 1, ([t = '']) =>
    t.toLowerCase().replace(/(^|[^\p{L}])(\p{L})/gu, (_, antes: string, letra: string) => antes + letra.toUpperCase()),
  ),
  TRIM: deTextos(1, 1, ([t = '']) => t.trim().replace(/ {2,}/g, ' ')),
  CLEAN: deTextos(1, 1, ([t = '']) => t.replace(/\p{Cc}/gu, '')),
  SUBSTITUTE: deTextos(3, 4, sustituye, [3]),
  REPLACE: deTextos(
    4,
    4,
    ([t = '', nuevo = ''], [i = 1, n = 0]) =>
      i < 1 || n < 0 ? VALOR('las posiciones empiezan en 1') : t.slice(0, i - 1) + nuevo + t.slice(i - 1 + n),
    [1, 2],
  ),
  FIND: deTextos(2, 3, ([que = '', t = ''], [i = 1]) => busca(t, i, (resto) => resto.indexOf(que)), [2]),
  SEARCH: deTextos(2, 3, ([que = '', t = ''], [i = 1]) => busca(t, i, (resto) => resto.search(comodines(que))), [2]),
  REPT: deTextos(
    2,
    2,
    ([t = ''], [n = 0]) =>
      n < 0 || t.length * n > MAX_REPETIDO ? VALOR('el texto sería demasiado largo') : t.repeat(n),
    [1],
  ),
  EXACT: deTextos(2, 2, ([a, b]) => a === b),
  CHAR: deTextos(
    1,
    1,
    (_, [n = 0]) =>
      n < 1 || n > 255 ? VALOR('el código va de 1 a 255') : new TextDecoder('windows-1252').decode(Uint8Array.of(n)),
    [0],
  ),
  UNICHAR: deTextos(
    1,
    1,
    (_, [n = 0]) =>
      n < 1 || n > 0x10ffff || (n >= 0xd800 && n < 0xe000)
        ? VALOR('no hay ningún signo con ese código')
        : String.fromCodePoint(n),
    [0],
  ),
  CODE: deTextos(1, 1, ([t = '']) => t.codePointAt(0) ?? VALOR('el texto está vacío')),
  UNICODE: deTextos(1, 1, ([t = '']) => t.codePointAt(0) ?? VALOR('el texto está vacío')),
  T: conArgs(1, 1, ([v]) => (typeof v === 'string' ? v : '')),
  VALUE: conArgs(1, 1, ([v]) => aNumero(v!)),
  NUMBERVALUE: deTextos(1, 3, ([t = '', decimal = ',']) => {
    const n = numeroCsv(t.replace(/%+$/, ''), decimal === '.' ? '.' : ',');
    return n === null ? VALOR(`«${t}» no es un número`) : n / 100 ** (/%+$/.exec(t)?.[0].length ?? 0);
  }),
  TEXT: conArgs(2, 2, ([v, mascara]) => {
    const m = aTexto(mascara!);
    if (typeof m !== 'string') return m;
    const dia = typeof v === 'string' ? diaEscrito(v) : null;
    const n = dia ?? aNumero(v!);
    if (typeof n === 'number') return numeroComo(n, m);
    return typeof v === 'string' ? v : n;
  }),
};
