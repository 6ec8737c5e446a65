/*
 * Turns any value of the evaluator into text and LaTeX, and drawings into SVG. A chain of type
 * checks picks the writer for each kind of value. Sets and drawings receive a writer that leads
 * back to the same chain, so nested values are written by the same rules, though without their
 * polar form. The options travel unchanged otherwise.
 */
import { format } from '../../unidades/formato';
import { Quantity } from '../../unidades/tipos';
import type { Contexto } from '../contexto';
import {
  type Celda,
  type Conjunto,
  type DibujoGrupos,
  type DibujoVenn,
  isBool,
  isComplex,
  isConjunto,
  isDibujo,
  isFn,
  isLetra,
  isMatrix,
  isQuantity,
  isTexto,
  type Matrix,
  type Valor,
} from '../valores';
import { nombreTex } from './arbol';
import { complejo, polarDeVector, rectangular } from './complejo';
import { type Escritor, muestraConjunto } from './conjunto';
import { type Escrito, escrito, junta, lista, prosa } from './escrito';
import { muestraGrupos, svgGrupos } from './grupos';
import { muestraVenn, svgVenn } from './venn';

/**
 * The type guard is what lets the caller read `dim` and `unit`. A complex number counts by its
 * modulus, not part by part.
 */
const esNada = (v: Valor, nada: number): v is Celda =>
  (isQuantity(v) && Math.abs(v.si) <= nada) || (isComplex(v) && Math.hypot(v.re, v.im) <= nada);

/** A value as people read it, in text and in LaTeX at once. */
export function muestra(v: Valor, opts: Contexto = {}): Escrito {
  // The zero keeps the dimension and unit of the value it replaces. With `nada` absent or 0 this
  // step is skipped.
  if (opts.nada && esNada(v, opts.nada)) return format(new Quantity(0, v.dim, v.unit), opts);
  if (isQuantity(v)) return format(v, opts);
  if (isComplex(v)) return complejo(v, opts);
  if (isMatrix(v)) return matriz(v, opts);
  if (isBool(v)) return prosa(v.bool ? 'verdadero' : 'falso');
  if (isTexto(v)) return prosa(v.texto);
  if (isConjunto(v)) return muestraConjunto(v, dentro(opts));
  if (isLetra(v)) return escrito(v.letra, nombreTex(v.letra));
  if (isFn(v)) {
    return escrito(`${v.name}(${v.params.join(', ')})`, `${nombreTex(v.name)}(${v.params.map(nombreTex).join(', ')})`);
  }
  return isDibujo(v) ? dibujo(v.dibujo, opts) : escrito(String(v));
}

/** Values inside another one go without the polar form beside them. */
const dentro = (opts: Contexto): Escritor => {
  // A copy, so the caller's options still ask for the polar form after the set or drawing is
  // written.
  const sinPolar = { ...opts, sinPolar: true };
  return (v) => muestra(v, sinPolar);
};

function matriz(m: Matrix, opts: Contexto): Escrito {
  // Complex cells go in rectangular form only; the polar form, where there is one, follows the
  // whole matrix.
  const celda = (c: Celda): Escrito => (isComplex(c) ? rectangular(c, opts) : format(c, opts));
  const filas = m.data.map((fila) => lista(fila.map(celda), escrito(', ', ' & ')));
  return junta(
    escrito('[', '\\begin{bmatrix}'),
    lista(filas, escrito('; ', ' \\\\ ')),
    escrito(']', '\\end{bmatrix}'),
    polarDeVector(m, opts),
  );
}

const dibujo = (d: DibujoVenn | DibujoGrupos, opts: Contexto): Escrito =>
  d.tipo === 'venn' ? muestraVenn(d, dentro(opts)) : muestraGrupos(d, dentro(opts));

/**
 * Both forms are built in each of these calls; whoever needs the two should call `muestra` once.
 */
export const valueText = (v: Valor, opts: Contexto = {}): string => muestra(v, opts).texto;
export const valueLatex = (v: Valor, opts: Contexto = {}): string => muestra(v, opts).latex;
export const textoConjunto = (c: Conjunto, opts: Contexto = {}): string => muestra(c, opts).texto;

/** A drawing as SVG text, every name in it escaped; empty for any other value. */
export function svgDibujo(v: Valor, opts: Contexto = { sig: 6 }): string {
  // The default of 6 digits applies only when no options are passed: an object without `sig` does
  // not receive it.
  if (!isDibujo(v)) return '';
  return v.dibujo.tipo === 'venn' ? svgVenn(v.dibujo, dentro(opts)) : svgGrupos(v.dibujo, dentro(opts));
}
