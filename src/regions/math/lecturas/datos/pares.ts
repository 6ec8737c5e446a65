import { queToma } from '../../../../core/evaluador/funciones/toma';
import { isMatrix } from '../../../../core/evaluador/valores';
import { AST } from '../../../../core/lenguaje';
import { DE_LIBRO } from '../../../../core/lenguaje/funciones';
import { conDecimales, parecenDecimales, tomaDatos } from '../../../../kits/coma-decimal';
import { textoLlano } from '../../a-texto';
import { valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Duda, Otra } from '../lecturas';
import { listas } from '../otra-lectura';
import { conCorchetes } from './punto';
import { vectoresRedondos } from './vectores-redondos';

/**
 * «(2,3)·(4,5)», «|(3,4)|», «A(1,2)» and «C(5,2)»: numbers alone in round brackets, whose comma was taken for the decimal one.
 */

const PAR = String.raw`\\left\((-?\d+)\{,\}(\d+)\\right\)`;
const PARES = new RegExp(PAR, 'g');
const PUNTO = new RegExp(String.raw`^([A-Z](?:_(?:\w|\{\w+\}))?)${PAR}$`);
const GRUPOS = new RegExp(String.raw`(?<![a-zA-Z\\])([CVP])${PAR}(?!\^)`, 'g');

const GRUPO: Readonly<Record<string, string>> = { C: 'combinaciones', V: 'variaciones', P: 'permutaciones' };

const leido = (escrito: string, otra: Otra): Duda => {
  const visto = textoLlano(escrito).replaceAll('.', ',');
  const [, letra, numero] = /^(\w*)\((.*)\)$/.exec(visto) ?? [];
  const aviso = `«${visto}» se leyó como ${letra ? `${letra} por` : 'el número'} ${numero}.`;
  return { aviso, pide: 'un vector va entre corchetes', otra };
};

/** C(5, 2) in letters that no value of the sheet covers. */
export const cuentaGrupos = (latex: string, letra: string): Otra => ({
  boton: `Son ${GRUPO[letra]}`,
  latex: latex.replace(new RegExp(String.raw`(?<![a-zA-Z\\])${letra}(?=\\left\()`, 'g'), DE_LIBRO.get(letra)!),
  ayuda: `Escribe ${DE_LIBRO.get(letra)} donde dice ${letra}, que aquí es otra cosa`,
});

const CON_INDICE =
  /(?<![a-zA-Z\\])([CVP]R?)_(?:(\d)|\{(?:\\left\()?(\d+)(?:(?:,|\{,\})(\d+))?(?:\\right\))?\})(?:\^(?:(\d)|\{(\d+)\}))?/g;

/** «C10,3» */
const SIN_INDICE = /(?<![a-zA-Z\\])([CVP]R?)(\d+)(?:,|\{,\})(\d+)/g;

/** C₅², V_{5,2} and P₅ with their numbers in parentheses, and how the first one is said. P₅ beside other things is a name. */
export function conGrupos(
  latex: string,
  esVariable: (letra: string) => boolean,
): { latex: string; dicho: string } | null {
  let dicho: string | null = null;
  const otro = latex
    .replace(SIN_INDICE, '$1_{$2,$3}')
    .replace(CON_INDICE, (escrito, letra: string, corto, largo, tras, sobre, arriba) => {
      const k: string | undefined = tras ?? sobre ?? arriba;
      if (!k && !(letra === 'P' && latex.replace(/\s*=\s*$/, '') === escrito)) return escrito;
      const n: string = corto ?? largo;
      dicho ??= k ? `${letra}(${n}, ${k})` : `${n}!`;
      return k ? `${esVariable(letra) ? (DE_LIBRO.get(letra) ?? letra) : letra}\\left(${n},${k}\\right)` : `${n}!`;
    });
  return dicho === null ? null : { latex: otro, dicho };
}

/** «(2,50)» may have two components; (1,05) has none, nor have probabilities: 3(0,2) + 5(0,8). */
function pareceVector(latex: string, e: EstadoFormula): boolean {
  const pares = [...latex.matchAll(PARES)];
  if (pares.length === 0 || pares.some(([, , b]) => /^0\d/.test(b!)) || pares.every(([, a]) => a === '0')) return false;
  if (pares.some(({ 0: todo, index }) => latex.startsWith('^', index + todo.length))) return false;
  if (pares.some(({ index }) => latex.slice(0, index).endsWith('\\left|'))) return true;
  if (e._st && [...AST.statementReads(e._st).vars].some((n) => isMatrix(valorAqui(n, e)))) return true;
  // (−2,5) + (−1,5) has brackets because of its signs
  if (pares.length > 1) return pares.some(([, a]) => !a!.startsWith('-'));
  const [{ 2: b, index }] = pares as [RegExpExecArray];
  return b!.length === 1 && /\d$/.test(latex.slice(0, index));
}

/** What else the brackets may have meant. */
export function paresComoDecimales(e: EstadoFormula): Duda | null {
  const { latex } = e;
  // no unit multiplies a number from the left
  const [, permuta, n] = /^(P\\left\((\d+)\\right\))\s*=\s*$/.exec(latex) ?? [];
  if (permuta && valorAqui('P', e) === undefined)
    return {
      ...leido(permuta, { boton: `Es ${n}!`, latex: `${n}!=`, ayuda: 'Cuenta las permutaciones' }),
      aLaVista: true,
    };
  if (!latex.includes('{,}')) return null;
  const punto = PUNTO.test(latex) ? conCorchetes(latex.replace('{,}', ',')) : null;
  if (punto) return leido(latex, { boton: 'Es un punto', latex: punto, ayuda: 'Escribe los corchetes y «:=»' });
  for (const [escrito, letra, n, k] of latex.matchAll(GRUPOS)) {
    if (Number(n) < Number(k) || !/^[1-9]/.test(k!) || Number(n) < 2) continue;
    return leido(escrito, cuentaGrupos(latex.replace(escrito, escrito.replace('{,}', ',')), letra!));
  }
  const otro = pareceVector(latex, e) ? vectoresRedondos(latex) : null;
  if (!otro) return null;
  const escritos = latex.match(PARES)!;
  const boton = escritos.length > 1 ? 'Son vectores' : 'Es un vector';
  return leido(escritos[0]!, { boton, latex: otro.latex, ayuda: 'Escribe los corchetes' });
}

/** 1, 2, 3 or 0, 5, 10 in the first column: a table of points. */
const enPasos = (filas: readonly string[]): boolean => {
  const xs = filas.map((f) => Number.parseInt(f, 10));
  return xs.every((x, i) => i === 0 || (x > xs[i - 1]! && x - xs[i - 1]! === xs[1]! - xs[0]!));
};

/** «max([4,58; 15,1])»: who asks for the greatest of some values has measured them, and wrote no matrix. */
function sonDatos(filas: readonly string[], latex: string): boolean {
  const antes = latex.slice(0, latex.indexOf(filas.join(';')));
  const [, funcion = ''] = /(?<!\p{L})(\p{L}+)\\left\(\\left(?:\\lbrack|\[)$/u.exec(antes) ?? [];
  return filas.length > 1 && filas.every((f) => f.includes(',')) && tomaDatos(queToma(funcion));
}

/** «[3,5; 4,1; 5,5]» is a matrix of two columns, or three measurements with decimals: how those are written. */
export function listaConComas(latex: string): { primero: string; pares: boolean; latex: string } | undefined {
  const filas = listas(latex).find((f) => parecenDecimales(f) || sonDatos(f, latex));
  if (!filas) return undefined;
  const escrita = filas.join(';');
  return {
    primero: filas[0]!.trim(),
    pares: filas.length > 2 && enPasos(filas),
    latex: latex.replace(escrita, conDecimales(escrita, '{,}')),
  };
}

/** «7,5,6,5» by every second comma, where it may be a decimal one; those that are written so leave no doubt. */
function deDosEnDos(escritos: string): string[] {
  const deDos = /^(?:\d+(?:,|\{,\})\d+(?:,(?=\d)|$)){2,}$/.test(escritos);
  const valores = deDos ? escritos.match(/\d+(?:,|\{,\})\d+/g)! : [];
  return valores.every((v) => v.includes('{')) ? [] : valores.map((v) => v.replace('{,}', ','));
}

/** The marks «7,5,6,5». 5, 25, 5 and 75 may be so many numbers. */
export function mediosPuntos(escritos: string): string[] | null {
  const valores = escritos.includes('{') ? [] : deDosEnDos(escritos);
  const son = valores.every((v) => /^(?:\d+,5|\d,[27]5)$/.test(v)) && valores.some((v) => v.endsWith(',5'));
  return son ? valores : null;
}

/** The heights «1,72,1,65,1,80»: every second number has two figures, and none of the others comes near it. */
export function centesimas(escritos: string): string[] | null {
  const valores = deDosEnDos(escritos);
  const enteros = valores.map((v) => Number.parseInt(v, 10));
  // 3, 12, 4, 15, 5 and 18 are whole numbers; 2,50, 3,75 and 1,20 may be prices
  const cercanos = Math.max(...enteros) - Math.min(...enteros) < 2;
  const precios = /\{|,0\d/.test(escritos) || (valores.every((v) => /[059]$/.test(v)) && !enPasos(valores));
  if (!cercanos && !precios) return null;
  const lejos = (v: string): boolean =>
    /,(?:0\d|[1-9]\d)$/.test(v) && (/,0/.test(v) || Number(v.slice(-2)) > 2 * Math.max(...enteros));
  return valores.length > (new Set(enteros).size > 1 ? 2 : 1) && valores.every(lejos) ? valores : null;
}
