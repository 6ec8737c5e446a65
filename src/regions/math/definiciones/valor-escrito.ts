import { dimDeUnidades } from '../../../core/evaluador/unidad-de-libro';
import { isQuantity } from '../../../core/evaluador/valores';
import { medidasDe } from '../../../core/lenguaje/medidas';
import type { Sentencia } from '../../../core/lenguaje/tipos';
import { D, dimEq } from '../../../core/unidades/dimension';
import { magnitudDe } from '../../../core/unidades/familias';
import { isUnit } from '../../../core/unidades/lee';
import { seguidoDeUnidad } from '../lecturas/otra-lectura';
import { conFactor, esLeyAqui } from './incognitas';
import { ecuacion, resultadoAqui, type Sitio } from './sitio';

/** 5 kg, −3/4 */
const CON_NUMERO = /^\s*-?(?:\d|\\frac\{?-?\d)[^=]*$/;

/** [1, 2; 3, 4], made of numbers and their units. */
const LISTA = /^\s*(?:\\left\s*)?(?:\[|\\lbrack)(?=[^=]*\d)[^=]*(?:\]|\\rbrack)\s*$/;

/** «d/t =», «n/V = mol/L» and «3·k = eV», but not the «b₂ = c» of a₁ = b₂ = c. */
const pideResultado = (valor: string): boolean =>
  /^\s*[^=\s][^=]*=\s*$/.test(valor) ||
  /^[^=]*(?<!_\{?\w*)\d[^=]*=\s*(?![-\s\d])[^=]+$/.test(valor) ||
  seguidoDeUnidad(valor) !== null;

/** The words of a value, without subscripts, commands and the letters that are numbers. */
const letrasDe = (valor: string): string[] =>
  (
    valor
      .replace(/\\Omega(?![a-zA-Z])/g, 'Ω')
      .replace(/(?<=\d)[eE](?=[-+]\d)/g, ' ')
      .replace(/_(?:\w|\{[^{}]*\})|\\[a-zA-Z]+/g, ' ')
      .match(/\p{L}+/gu) ?? []
  ).filter((l) => l !== 'e' && l !== 'i');

/** «2x + 1» is no value: of the letters behind a number only units may be meant. */
const soloConUnidades = (valor: string): boolean => letrasDe(valor).every((l) => isUnit(l) || l === 'M');

export const conLetras = (valor: string): boolean => letrasDe(valor).length > 0;

/** What stands under a root, with the braces of a fraction and its powers. */
const RAIZ = /\\sqrt(?:\[[^\]]*\])?\{((?:[^{}]|\{(?:[^{}]|\{[^{}]*\})*\})*)\}/g;

/** T = 2π√(L/g): no unit stands under a root. One may stand behind it, as in d = 2√2 m. */
const conLetraEnRaiz = (valor: string): boolean =>
  [...valor.matchAll(RAIZ)].some(([, dentro]) => /[a-zA-Z]/.test(dentro!.replace(/\\[a-zA-Z]+/g, ' ')));

/** «9,8 m/s2», as a keyboard writes it. */
export const SEGUNDOS_2 = /(m\}\{s)_?2\}/;

/** The t of ½·g₀·t²: no unit stands behind a name. */
const TRAS_NOMBRE = /_(?:\w|\{\w+\})\s*\\cdot\s*[a-zA-Z]/;

/** «−92,2 kJ»: a number and, apart from it, a unit in which something is measured. */
function esMedida(s: Sentencia | null | undefined): boolean {
  const { right } = ecuacion(s) ?? {};
  const [medida, ...mas] = right ? medidasDe({ type: 'eval', expr: right, unit: null }) : [];
  if (!medida?.aparte || mas.length > 0) return false;
  const { producto, simbolos } = medida;
  return producto.length === simbolos.length + 1 && magnitudDe(dimDeUnidades(simbolos)) !== '';
}

/** 2π/λ, and «100 − 30·t», where a t without value was taken for tonnes, of which no number can be taken away. */
function faltaLetra(sitio: Sitio): boolean {
  const { right } = ecuacion(sitio._st) ?? {};
  return !!right && resultadoAqui({ type: 'eval', expr: right, unit: null }, sitio).motivo?.clase === 'sin-valor';
}

/** «c = 1 M» and, below another exercise's c, «c = 0,5 M»: what that would define is a concentration, and no equation for an M. */
export function daConcentracion(sitio: Sitio): boolean {
  const { left, right } = ecuacion(sitio._st) ?? {};
  if (left?.type !== 'id' || !/^[cC](?:_|\d|$)/.test(left.name) || right?.type !== 'bin') return false;
  if (right.right.type !== 'id' || !/^[mnuµμ]?M$/.test(right.right.name)) return false;
  const s: Sentencia = { type: 'define', name: left.name, params: null, expr: right, show: false, unit: null };
  const { value } = resultadoAqui(s, sitio);
  return isQuantity(value) && dimEq(value.dim, D.concentracion);
}

/**
 * Whether what stands behind «name =» is a value by itself. Where the name has one already, the letters in it may be looked
 * for: below a matrix A, A = [x, 1; 2, 3] asks for the x, and below a height h, h = ½ g t² for the t.
 */
export function esValor(valor: string, yaVale: boolean, sitio: Sitio): boolean {
  const { _st, lastResult } = sitio;
  if (pideResultado(valor)) return true;
  if (_st?.sonLetras) return false;
  const soloUnidades = soloConUnidades(valor);
  const esConjunto = ecuacion(_st)?.right.type === 'set';
  if (esConjunto || LISTA.test(valor)) return soloUnidades || !yaVale;
  if (!CON_NUMERO.test(valor) || !soloUnidades || conFactor(_st)) return false;
  if (SEGUNDOS_2.test(valor)) return true;
  if (esLeyAqui(sitio)) return false;
  if (TRAS_NOMBRE.test(valor) || faltaLetra(sitio)) return false;
  const busca = yaVale && lastResult?.needsSymbolic && conLetras(valor) && !esMedida(_st);
  return !busca && !conLetraEnRaiz(valor);
}
