import { conMedidas } from '../../../core/evaluador/medidas';
import { esLey } from '../../../core/evaluador/sentencia';
import { dimDeUnidades } from '../../../core/evaluador/unidad-de-libro';
import { isNumber } from '../../../core/evaluador/valores';
import { conHijos, contiene } from '../../../core/lenguaje/arbol';
import { letrasDe as letrasDeProducto } from '../../../core/lenguaje/letras';
import { conUnidades, esMarcado, type Medida, medidasDe } from '../../../core/lenguaje/medidas';
import { freeNames } from '../../../core/lenguaje/nombres';
import type { Nodo, Sentencia } from '../../../core/lenguaje/tipos';
import { magnitudDe } from '../../../core/unidades/familias';
import { isUnit } from '../../../core/unidades/lee';
import { unidadesDe } from '../graficas/dibuja';
import { ambitoAqui, ecuacion, type Igualdad, type Sitio, valorAqui } from './sitio';

/** Letters that are numbers. */
export const NUMEROS: ReadonlySet<string> = new Set(['e', 'pi', 'π']);

/** Letters that algebra looks for, whatever another exercise called so. */
export const DE_ALGEBRA = /^[xyz]$/;

/** An equation as it is read here, with the units of its measures: the m of 35 kg·m/s is no mass. */
export const ecuacionAqui = (s: Sentencia | null | undefined, sitio: Sitio): Igualdad | undefined =>
  ecuacion(s && conMedidas(s, ambitoAqui(sitio)));

/** The names of an expression, where «mv» below values of m and v is two of them; so is «kx» for who asks for the k. */
export function nombresDe(
  n: Nodo,
  sitio: Sitio,
  pedido?: string,
  vale = (l: string): boolean => valorAqui(l, sitio) !== undefined,
): string[] {
  return [...freeNames(n).vars].flatMap((nombre) => {
    const letras = vale(nombre) || NUMEROS.has(nombre) ? null : letrasDeProducto(nombre);
    const juntas = letras?.every((l) => l === pedido || vale(l)) || (letras?.some(vale) && !isUnit(nombre));
    return juntas ? letras! : [nombre];
  });
}

/** The letters of an equation that are neither numbers nor units. */
export function incognitas(
  { left, right }: Igualdad,
  sitio: Sitio,
  pedida?: string,
  vale?: (n: string) => boolean,
): string[] {
  // the s of h = ½·9,8 m/s²·t² is no time, and the h of t² = 2h/g no hour where one is given
  const lados = [left, right].map((n) => sinMedidas(n, sitio, vale));
  // W/t = 30 W holds a work too
  const unidades = new Set(lados.flatMap((n) => [...unidadesDe(n)]));
  const todas = lados.flatMap((n) => nombresDe(n, sitio, pedida, vale));
  // x·(x + 10) = A below «A = 600» is no question in amperes
  const esUnidad = (n: string): boolean =>
    isUnit(n) && unidades.has(n) && !(right.type === 'id' && right.name === n && vale?.(n));
  return [...new Set(todas)].filter((n) => !NUMEROS.has(n) && !esUnidad(n));
}

const esUnidadMarcada = (n: Nodo): boolean => n.type === 'id' && n.unitHint === true;

const SIN_UNIDAD: Nodo = { type: 'num', value: 1, text: '1' };

const sinUnidades = (n: Nodo): Nodo => (n.type === 'id' && n.unitHint ? SIN_UNIDAD : conHijos(n, sinUnidades));

/**
 * How many of the symbols behind a number are its unit: in F = 4 kg·a and x = 20 m/s·t the last, which would make of a mass
 * and of a speed something that nobody measures, is a letter.
 */
function cuantasUnidades({ simbolos }: Medida): number {
  const menos = simbolos.length - 1;
  const mide = (k: number): boolean => magnitudDe(dimDeUnidades(simbolos.slice(0, k))) !== '';
  const { nodo, nombre, exponente } = simbolos[menos]!;
  if (menos === 0 || exponente < 0 || esMarcado(nodo)) return simbolos.length;
  // behind the stroke nobody goes on with metres or tonnes
  const trasRaya = /^[a-z]$/.test(nombre) && simbolos.some((s) => s.exponente < 0);
  return mide(menos) && (trasRaya || !mide(menos + 1)) ? menos : simbolos.length;
}

/** F = 4 kg·a: behind its measure stands a letter that has a unit of the same name. */
export const conFactor = (s: Sentencia | null | undefined): boolean => {
  const { right } = ecuacion(s) ?? {};
  const medidas = right ? medidasDe({ type: 'eval', expr: right, unit: null }) : [];
  return medidas.some((m) => cuantasUnidades(m) < m.simbolos.length);
};

/** E = ½CV²: behind the number of a law stand letters. */
export function esLeyAqui(sitio: Sitio): boolean {
  const ambito = ambitoAqui(sitio);
  const s = sitio._st && conMedidas(sitio._st, ambito);
  return s?.type === 'eval' && esLey(s, ambito);
}

/**
 * An expression without the units of its measures: m = P/9,8 m/s² asks for no other m. `vale`: which names are letters right
 * behind a number.
 */
export function sinMedidas(expr: Nodo, sitio: Sitio, vale?: (n: string) => boolean): Nodo {
  if (esLeyAqui(sitio)) return expr;
  const s: Sentencia = { type: 'eval', expr, unit: null };
  const esUnidad = (nombre: string, trasBlanco: boolean): boolean => {
    const v = valorAqui(nombre, sitio);
    return isUnit(nombre) && (v === undefined || (trasBlanco && !isNumber(v)));
  };
  const unidades = medidasDe(s).flatMap((medida) =>
    medida.simbolos
      .slice(0, cuantasUnidades(medida))
      .filter(({ nombre }, i) => esUnidad(nombre, medida.aparte && i === 0) && (medida.aparte || !vale?.(nombre))),
  );
  const marcada = conUnidades(s, unidades);
  return sinUnidades('expr' in marcada && marcada.expr ? marcada.expr : expr);
}

function soloMide(expr: Nodo): boolean {
  const s: Sentencia = { type: 'eval', expr, unit: null };
  const marcada = conUnidades(
    s,
    medidasDe(s).flatMap((m) => m.simbolos),
  );
  if (!('expr' in marcada) || !marcada.expr) return false;
  // √(2h/g) is no measure of hours and grams
  const enRaiz = contiene(marcada.expr, (n) => n.type === 'call' && n.name === 'sqrt' && contiene(n, esUnidadMarcada));
  return !enRaiz && [...freeNames(sinUnidades(marcada.expr)).vars].every((n) => NUMEROS.has(n));
}

const sabidas = new WeakMap<Nodo, boolean>();

/** 12 V, 288π cm³: a number and its unit. Each line of a sheet asks it of all those above it. */
export function esSoloMedida(expr: Nodo): boolean {
  let es = sabidas.get(expr);
  if (es === undefined) sabidas.set(expr, (es = soloMide(expr)));
  return es;
}
