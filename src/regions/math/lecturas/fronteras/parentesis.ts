import { isUnit } from '../../../../core/unidades/lee';

/** How tightly a text holds together: a sum 1, a product 2, a power 3, one sign 4. */
function firmeza(dentro: string): number {
  let [hondo, nivel] = [0, 4];
  for (const [i, c] of [...dentro].entries()) {
    if ('([{'.includes(c)) hondo++;
    else if (')]}'.includes(c)) hondo--;
    else if (hondo > 0) continue;
    else if ('+-−±∓'.includes(c)) nivel = 1;
    else if ('·*/ '.includes(c)) nivel = Math.min(nivel, 2);
    else if (c === '^') nivel = Math.min(nivel, 3);
    else if (!/[\p{L}\p{N}_.°µΩ]/u.test(c)) return 0;
    // 2x, 20m, (a)(b): a product without its sign
    if (i > 0 && hondo <= 1 && /[\p{L}(]/u.test(c) && /[\d)]/.test(dentro[i - 1]!)) nivel = Math.min(nivel, 2);
  }
  return nivel;
}

const ANTES: Readonly<Record<string, number>> = { '+': 1, '-': 2, '±': 2, '·': 2, '*': 2, '/': 3, '^': 4 };
const DESPUES: Readonly<Record<string, number>> = { '+': 1, '-': 1, '±': 1, '·': 2, '*': 2, '/': 2, '^': 4 };
/** Nothing stands beside the parentheses that could take a part of what is in them. */
const LIBRE = /^[([{;,:=→>]?$/;
const CIERRA = /^[)\]};,:=→]?$/;

const pide = (c: string, tabla: typeof ANTES, libre: RegExp): number => (libre.test(c) ? 0 : (tabla[c] ?? 5));

/** «(450/1,5)·10^2»: without them the power of ten would belong to what stands below the stroke. */
const ANTE_DIEZ = /^\)\s*[·*]\s*10\^/;

/** The innermost parentheses: what is in them holds no others, or only those of functions and such as must stay. */
function sobran(t: string, i: number, j: number): boolean {
  if (ANTE_DIEZ.test(t.slice(j, j + 8)) && t.slice(i, j).includes('/')) return false;
  const [antes, despues] = [
    t.slice(0, i).trimEnd().slice(-1),
    t
      .slice(j + 1)
      .trimStart()
      .slice(0, 1),
  ];
  const firme = firmeza(t.slice(i + 1, j));
  return firme > 0 && firme >= Math.max(pide(antes, ANTES, LIBRE), pide(despues, DESPUES, CIERRA));
}

/** A formula without the parentheses that only its typed form needed, and with a blank before its units: 20 m/s. */
export function sinSobrantes(texto: string): string {
  let t = texto;
  const abiertos: number[] = [];
  for (let j = 0; j < t.length; j++) {
    if (t[j] === '(') abiertos.push(j);
    if (t[j] !== ')') continue;
    const i = abiertos.pop();
    if (i === undefined) return texto;
    if (!sobran(t, i, j)) continue;
    t = t.slice(0, i) + t.slice(i + 1, j) + t.slice(j + 1);
    j -= 2;
  }
  return t.replace(/(?<=(?<![\p{L}_\d.])[\d.]+)(?=(\p{L}+))/gu, (_, letras: string) => (isUnit(letras) ? ' ' : ''));
}

/** Behind the parenthesis that closes the «\left» at a place of a LaTeX. */
export function trasElPar(latex: string, desde: number): number {
  let abiertos = 0;
  for (const m of latex.slice(desde).matchAll(/\\left|\\right(?![a-z])./g)) {
    abiertos += m[0] === '\\left' ? 1 : -1;
    if (abiertos === 0) return desde + m.index + m[0].length;
  }
  return latex.length;
}
