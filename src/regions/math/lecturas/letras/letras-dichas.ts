import { dimDeUnidades } from '../../../../core/evaluador/unidad-de-libro';
import { conHijos, esNumero } from '../../../../core/lenguaje/arbol';
import { medidasDe, type Simbolo } from '../../../../core/lenguaje/medidas';
import type { Nodo, NodoBin, Sentencia } from '../../../../core/lenguaje/tipos';
import { mideComo } from '../../../../core/unidades/de-ley';
import type { Dim } from '../../../../core/unidades/tipos';
import { UNIDADES_DE_LETRA } from '../../../../kits/unidades-de-letra';
import { ecuacion } from '../../definiciones/sitio';
import { loMide } from './letras-de-libro';

/** 50 + 3L */
const sumaNumero = (n: Nodo): boolean =>
  n.type === 'bin' && '+-'.includes(n.op) && [n.left, n.right].some((x) => esNumero(x) || sumaNumero(x));

/**
 * Whether v = 3t is a law. Of a name that is measured so it is a datum: m = 2t, P = 20m. In grams, litres and hours people give
 * anything, a capacity C and an x too: there it takes a name that laws keep for something else, the F of F = 2m.
 */
function esLey(nombre: string, { nombre: letra }: Simbolo, dim: Dim): boolean {
  if (loMide(nombre, dim) !== false) return false;
  return !UNIDADES_DE_LETRA.has(letra) || (/^[A-Z]/.test(nombre) && mideComo(nombre, dim) === false);
}

/**
 * Right behind a number, without a blank, stands the sheet's own letter where another line speaks of it: v = 3t above «t = 2».
 * A unit it is where the name may be measured in it, and where «:=» has given the name that value.
 */
export function conLetrasDichas(s: Sentencia, seDice: (letra: string) => boolean): Sentencia {
  const { left, right } = ecuacion(s) ?? {};
  const [nombre, valor] =
    s.type === 'define' ? [s.params ? '' : s.name, s.expr] : [left?.type === 'id' && left.name, right];
  if (!nombre || !valor) return s;
  const enSuma = sumaNumero(valor);
  const puede = (simbolo: Simbolo): boolean =>
    !simbolo.escrito &&
    simbolo.nombre.length === 1 &&
    simbolo.nombre !== nombre &&
    (enSuma || (s.type !== 'define' && esLey(nombre, simbolo, dimDeUnidades([simbolo]))));
  const suyos = medidasDe(s).flatMap(({ aparte, producto, simbolos }) =>
    !aparte && producto.length === 2 && puede(simbolos[0]!) ? simbolos : [],
  );
  if (suyos.length === 0) return s;
  const trasNumero = suyos.map((x) => x.nombre);
  // nobody takes five tonnes from 100
  const dichas = enSuma ? trasNumero.filter((l) => !UNIDADES_DE_LETRA.has(l)) : [];
  const letras = new Set(suyos.flatMap((x) => (dichas.includes(x.nombre) || seDice(x.nombre) ? x.nodo : [])));
  const leida = { trasNumero, dichas, sonLetras: letras.size > 0 };
  if (letras.size === 0) return { ...s, ...leida };
  // 3·t
  const conSigno = (n: Nodo): Nodo => {
    if (n.type !== 'bin' || !letras.has(n.right)) return conHijos(n, conSigno);
    const { implicit: _, ...producto }: NodoBin = n;
    return producto;
  };
  const otra = conSigno(valor);
  return s.type === 'define'
    ? { ...s, expr: otra, ...leida }
    : { ...ecuacion(s)!, type: 'equation', right: otra, ...leida };
}
