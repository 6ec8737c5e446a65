import { dimDeUnidades } from '../../../../core/evaluador/unidad-de-libro';
import { conHijos, esNumero } from '../../../../core/lenguaje/arbol';
import { medidasDe, type Simbolo } from '../../../../core/lenguaje/medidas';
import type { Nodo, NodoBin, Sentencia } from '../../../../core/lenguaje/tipos';
import { mideComo } from '../../../../core/unidades/de-ley';
import { UNIDADES_DE_LETRA } from '../../../../kits/unidades-de-letra';
import { ecuacion } from '../../definiciones/sitio';
import { loMide } from './letras-de-libro';

/** 50 + 3L */
const sumaNumero = (n: Nodo): boolean =>
  n.type === 'bin' && '+-'.includes(n.op) && [n.left, n.right].some((x) => esNumero(x) || sumaNumero(x));

/**
 * Right behind a number, without a blank, stands the sheet's own letter where another line speaks of it: v = 3t above «t = 2».
 * A unit it is where the name is measured in it: m = 2t, d = 5m.
 */
export function conLetrasDichas(s: Sentencia, seDice: (letra: string) => boolean): Sentencia {
  const { left, right } = ecuacion(s) ?? {};
  const [nombre, valor] =
    s.type === 'define' ? [s.params ? '' : s.name, s.expr] : [left?.type === 'id' && left.name, right];
  if (!nombre || !valor) return s;
  const enSuma = sumaNumero(valor);
  // 4l is the perimeter of a square, and no power
  const mide = nombre === 'P' ? mideComo : loMide;
  const puede = ({ nombre: letra, escrito }: Simbolo, simbolos: readonly Simbolo[]): boolean =>
    !escrito && letra.length === 1 && letra !== nombre && (enSuma || mide(nombre, dimDeUnidades(simbolos)) === false);
  const suyos = medidasDe(s).flatMap(({ aparte, producto, simbolos }) =>
    !aparte && producto.length === 2 && puede(simbolos[0]!, simbolos) ? simbolos : [],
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
