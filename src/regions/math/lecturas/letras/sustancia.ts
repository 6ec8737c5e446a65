import { isFn } from '../../../../core/evaluador/valores';
import { isUnit } from '../../../../core/unidades/lee';
import { valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { deSustancias } from './de-que';

/** «5 mol O₂ · 32 g O₂ / 1 mol O₂», as chemistry converts: a name behind a unit only says of what. */

const SUBINDICE = String.raw`_(?:\w|\{\w+\})`;
const NOMBRE = String.raw`[a-zA-Z]+(?:${SUBINDICE}|[a-zA-Z]|\\left\([a-zA-Z]+(?:${SUBINDICE})?\\right\)(?=_))*`;
const TRAS_UNIDAD = new RegExp(
  String.raw`((?<=\d)(?:\\,|\s)*(?:\\mathrm\{)?([a-zA-Z]+)\}?)(?:\\,|\s)+(${NOMBRE})(?![a-zA-Z\d_^]|\\left)`,
  'g',
);

/** N = 25 */
const ASIGNA_UNO = /^([^=]+)=(?=[^=]*[^=\s]$)/;

/** The field joins «g NaCl» to one name. */
const PEGADA = /((?<=\d(?:\\,|\s)*)(?:mmol|mol|[km]?g|m?L))(?=[A-Z])/g;

/** H₂O, NaCl; the V₂ of «3 A V₂» is a voltage. */
const FORMULA = /^(?:[A-Z][a-z]?(?:_(?:\d|\{\d+\}|\{\d*[A-Z]\w*\}))?|\\left\(|\\right\))+$/;
const DE_CANTIDAD = /^[kmµ]?(?:mol|g|L|l)$/;

const esSustancia = (nombre: string, unidad: string): boolean => DE_CANTIDAD.test(unidad) && FORMULA.test(nombre);

/** The formula without the names of what is measured, and the first of them. `falta`: a name that has no value there. */
export function sinSustancias(latex: string, falta?: string): { latex: string; nombre: string } | null {
  const nombres: string[] = [];
  const aparte = latex.replace(PEGADA, '$1\\,');
  const tras = [...aparte.matchAll(TRAS_UNIDAD)].map(([, , , nombre]) => nombre!);
  const otro = aparte.replace(TRAS_UNIDAD, (todo, medida: string, unidad: string, nombre: string) => {
    const esPalabra = nombre === falta && /^[a-z]{3,}$/.test(nombre);
    // the R of «2 mol R T» stands there once
    const esLetra = nombre.length === 1 && tras.indexOf(nombre) === tras.lastIndexOf(nombre);
    if (!isUnit(unidad) || esLetra || !(esPalabra || esSustancia(nombre, unidad))) return todo;
    nombres.push(nombre);
    return medida;
  });
  return nombres[0] === undefined ? null : { latex: otro, nombre: nombres[0] };
}

/** «N = 25 alumnos» and «r := 5 % anual»: the formula without the word that no unit is. */
export function sinPalabra(latex: string, falta: string): string | null {
  if (!/^\p{Ll}{4,}$/u.test(falta)) return null;
  const otro = latex.replace(new RegExp(String.raw`(?<=\d|\\%)(?:\\,|\s)*${falta}(?!\p{L})`, 'gu'), '');
  return otro === latex || otro.includes(falta) ? null : otro.replace(ASIGNA_UNO, '$1\\coloneq ');
}

/** 12 g C below a number C, or among coulombs: the same name stands behind moles and behind grams. */
export function sustanciaComoLetra(e: EstadoFormula): { latex: string; nombre: string } | null {
  const { latex, lastResult } = e;
  if (lastResult?.error || !latex.includes('mol')) return null;
  if (deSustancias(latex)?.nombres.every((n) => valorAqui(n, e) === undefined)) return null;
  const tras = [...latex.matchAll(TRAS_UNIDAD)].filter(([, , unidad]) => isUnit(unidad!));
  const deMoles = tras.filter(([, , unidad]) => /mol$/.test(unidad!)).map(([, , , nombre]) => nombre!);
  const nombre = deMoles.find((n) => /^[A-Z]/.test(n) && tras.some(([, , u, otro]) => otro === n && !/mol$/.test(u!)));
  return nombre === undefined ? null : sinSustancias(latex);
}

/** The mass, the moles or the volume of something: m(H₂O), n(HCl). */
const DE_ALGO = /(?<![a-zA-Z\\])([mnMVcN])\\left\(((?:[^()]|\\left\([^()]*\\right\))*)\\right\)/g;

const ELEMENTOS = /^(?:[A-Z][a-z]?\d*)+$/;

/** «m(H₂O) = 36 g», as chemistry names what it measures, with names that the sheet can keep; null where none stands there. */
export function conSusNombres(
  latex: string,
  e: EstadoFormula,
): { latex: string; nombre: string; escrito: string } | null {
  let primero: { nombre: string; escrito: string } | undefined;
  const otro = latex.replace(DE_ALGO, (todo, letra: string, dentro: string) => {
    const sola = dentro.replace(/\\left\(|\\right\)|[\s{}_]/g, '');
    const valor = valorAqui(letra, e);
    if (sola.length < 2 || !ELEMENTOS.test(sola) || (valor && isFn(valor))) return todo;
    primero ??= { nombre: `${letra}_${sola}`, escrito: `${letra}(${sola})` };
    return `${letra}_{${sola}}`;
  });
  const definida = otro.replace(/^(\s*[mnMVcN]_\{\w+\}\s*)=(?=[^=]*[^=\s][^=]*$)/, '$1\\coloneq ');
  return primero ? { latex: definida, ...primero } : null;
}
