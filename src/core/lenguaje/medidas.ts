import { TRAS_NUMERO } from '../unidades/alias';
import { isUnit } from '../unidades/lee';
import { conHijos, esNumero as esDeNumeros, recorre } from './arbol';
import { letrasDe } from './letras';
import type { Nodo, NodoId, Sentencia } from './tipos';

/**
 * Who leaves a blank behind a number writes a measure: «5 m», «2,5·10³ J/(mol·K)», «½ kg». Here stands which names of a
 * formula follow a number so; whether they are units there is told by the values of the sheet.
 */

/** One factor of a product and its quotients. */
export interface Factor {
  nodo: Nodo;
  /** Above the stroke, or below it. */
  lado: 1 | -1;
  /** What stands under one stroke goes together; 0 above it. */
  bajo: number;
  /** How it follows what stands before it: behind a thin space, glued to it, or behind a sign. */
  sigue: 'aparte' | 'pegado' | null;
}

/** A name with its exponent, as a unit is written: s^-2, m2. */
export interface Simbolo {
  nodo: Nodo;
  nombre: string;
  /** Negative below the stroke. */
  exponente: number;
  bajo: number;
  /** The name as it stands there, where it holds its power: «m2». */
  escrito?: string;
}

export interface Medida {
  /** All that is multiplied and divided there. */
  producto: readonly Factor[];
  /** The number in it; its unit follows. */
  numero: number;
  /** The names that may be its unit: at least one. */
  simbolos: readonly Simbolo[];
  /** They were written apart from the number, or chosen as units. */
  aparte: boolean;
  /** The product is all that stands on its side of the formula. */
  entera: boolean;
}

/** 30° */
const sinGrados = (n: Nodo): readonly Nodo[] | undefined =>
  n.type === 'bin' && n.right.type === 'id' && /^(?:unidad_)?deg$/.test(n.right.name) ? [n.left] : undefined;

/** A number in any form, or a vector of them: [3; 4], [10·cos(30°); 5]. */
const esNumero = (n: Nodo): boolean => esDeNumeros(n, n.type === 'matrix' ? sinGrados : undefined);

const esProducto = (n: Nodo): boolean =>
  n.type === 'group' ? esProducto(n.arg) : n.type === 'bin' && (n.op === '*' || n.op === '/');

function despliega(n: Nodo, lado: 1 | -1, bajo: number, sigue: Factor['sigue'], salida: Factor[]): void {
  if (esNumero(n)) salida.push({ nodo: n, lado, bajo, sigue });
  else if (n.type === 'group') despliega(n.arg, lado, bajo, sigue, salida);
  else if (n.type === 'bin' && esProducto(n)) {
    despliega(n.left, lado, bajo, sigue, salida);
    if (n.op === '*') despliega(n.right, lado, bajo, n.aparte ? 'aparte' : n.implicit ? 'pegado' : null, salida);
    else despliega(n.right, -lado as 1 | -1, bajo || salida.length, null, salida);
  } else salida.push({ nodo: n, lado, bajo, sigue });
}

/** Chosen from the list of units. */
export const esMarcado = (n: Nodo): boolean =>
  n.type === 'pow' ? esMarcado(n.base) : n.type === 'id' && n.unitHint === true;

/** The value of an exponent written in figures. */
function cifra(n: Nodo): number | null {
  if (n.type === 'num') return n.value;
  if (n.type === 'group') return cifra(n.arg);
  const valor = n.type === 'neg' ? cifra(n.arg) : null;
  return valor === null ? null : -valor;
}

/** «m2», «C2», as a keyboard writes a power. */
const CON_CIFRA = /^([a-zA-Zμµ]+)([2-4])$/;

/** A factor as a unit with its exponent; null when it can be none. */
export function simboloDe({ nodo, lado, bajo }: Factor): Simbolo | null {
  const base = nodo.type === 'pow' ? nodo.base : nodo;
  const elevado = nodo.type === 'pow' ? cifra(nodo.exp) : 1;
  if (base.type !== 'id' || base.unitHint === false || elevado === null) return null;
  if (isUnit(base.name)) return { nodo, nombre: base.name, exponente: lado * elevado, bajo };
  const [, nombre = '', potencia] = CON_CIFRA.exec(base.name) ?? [];
  return isUnit(nombre)
    ? { nodo, nombre, exponente: lado * elevado * Number(potencia), bajo, escrito: base.name }
    : null;
}

/** 20 As */
const junta = ({ nodo, lado, bajo }: Factor): Simbolo | null =>
  nodo.type === 'id' && TRAS_NUMERO.has(nodo.name) ? { nodo, nombre: nodo.name, exponente: lado, bajo } : null;

function simbolosTras(producto: readonly Factor[], numero: number): Simbolo[] {
  const simbolos: Simbolo[] = [];
  const { bajo } = producto[numero]!;
  for (const factor of producto.slice(numero + 1)) {
    // the unit of what stands below the stroke ends with it
    const simbolo =
      bajo && factor.bajo !== bajo ? null : (simboloDe(factor) ?? (simbolos.length ? null : junta(factor)));
    if (!simbolo) break;
    simbolos.push(simbolo);
  }
  return simbolos;
}

const esLarga = (n: Nodo): boolean => n.type === 'id' && n.name.length > 1;

/** 4π rad/s and 25π m² are measures; in 2π L/T and 25π h, as laws are written, the letters are the sheet's. */
function esMedidaConPi(producto: readonly Factor[], i: number): boolean {
  const [numero, pi, { nodo, sigue }] = [producto[i - 2]?.nodo, producto[i - 1]!.nodo, producto[i]!];
  const esRadian = nodo.type === 'id' && nodo.name === 'rad';
  if ((sigue === 'pegado' && !esRadian) || pi.type !== 'id' || pi.name !== 'pi' || !numero || !esNumero(numero))
    return false;
  const deLey = numero.type === 'num' && numero.value < 10 && Number.isInteger(numero.value);
  // a sign stands before the fraction of 4π (rad/s)
  return nodo.type === 'pow' ? esLarga(nodo.base) || (!deLey && sigue === 'aparte') : esLarga(nodo);
}

/** «10^-5 1/K»: the one that a unit stands below ends the number. */
const acabaEnUno = (n: Nodo): boolean =>
  n.type === 'group' ? acabaEnUno(n.arg) : n.type === 'bin' && n.implicit === true && cifra(n.right) === 1;

/** «0,02 1/s» is written as 0,02 s⁻¹ is: the one says nothing. */
function sinUno(producto: Factor[]): Factor[] {
  const i = producto.findIndex(
    ({ nodo, lado, sigue }, k) =>
      producto[k + 1]?.lado === -lado &&
      (acabaEnUno(nodo) || (sigue && cifra(nodo) === 1 && esNumero(producto[k - 1]!.nodo))),
  );
  const [uno, primero] = producto.slice(i);
  if (i < 0 || esNumero(primero!.nodo)) return producto;
  const debajo = producto
    .slice(i + 1)
    .map((f): Factor => (f.bajo === primero!.bajo ? { ...f, bajo: uno!.bajo } : f))
    .map((f, k): Factor => (k === 0 ? { ...f, sigue: 'aparte' } : f));
  return [...producto.slice(0, acabaEnUno(uno!.nodo) ? i + 1 : i), ...debajo];
}

function medidasEn(raiz: Nodo): Medida[] {
  const medidas: Medida[] = [];
  recorre(raiz, (n) => {
    if (esNumero(n)) return [];
    if (!esProducto(n)) return undefined;
    const factores: Factor[] = [];
    despliega(n, 1, 0, null, factores);
    const producto = sinUno(factores);
    for (const [i, { nodo, sigue }] of producto.entries()) {
      // 9,8·m/s²: the dot tells the sheet's letters
      if (i === 0) continue;
      const conPi = esMedidaConPi(producto, i);
      if (!conPi && !((sigue || esMarcado(nodo)) && esNumero(producto[i - 1]!.nodo))) continue;
      const simbolos = simbolosTras(producto, i - 1);
      const aparte = conPi || sigue === 'aparte' || esMarcado(nodo);
      if (simbolos.length > 0) medidas.push({ producto, numero: i - 1, simbolos, aparte, entera: n === raiz });
    }
    return producto.map((f) => f.nodo);
  });
  return medidas;
}

/** The sides of a statement on which measures may stand. */
function lados(s: Sentencia): Nodo[] {
  if (s.type === 'empty') return [];
  if (s.type === 'equation') return [s.left, s.right];
  const otro = s.type === 'eval' && s.alt ? [s.alt.right] : [];
  return s.expr ? [s.expr, ...otro] : otro;
}

const leidas = new WeakMap<Sentencia, readonly Medida[]>();

/** The measures of a statement, in reading order. */
export function medidasDe(s: Sentencia): readonly Medida[] {
  let medidas = leidas.get(s);
  if (!medidas) leidas.set(s, (medidas = lados(s).flatMap(medidasEn)));
  return medidas;
}

/** The names that stand in no measure. `aparte`: the h of 2h/g, glued to its number, is one of them. */
export function nombresSueltos(s: Sentencia, { aparte = false } = {}): NodoId[] {
  const medidas = medidasDe(s).filter((m) => m.aparte || !aparte);
  const unidades = new Set(medidas.flatMap(({ simbolos }) => simbolos.map(({ nodo }) => nodo)));
  const sueltos: NodoId[] = [];
  for (const lado of lados(s))
    recorre(lado, (n) => {
      if (unidades.has(n)) return [];
      if (n.type === 'id' && !n.unitHint) sueltos.push(n);
      return undefined;
    });
  return sueltos;
}

/** The factor as the unit that it is. */
function enUnidad({ nodo, nombre, escrito }: Simbolo): Nodo {
  const juntas = TRAS_NUMERO.get(nombre)?.map((name): Nodo => ({ type: 'id', name, unitHint: true }));
  if (juntas) return { type: 'group', arg: { type: 'bin', op: '*', left: juntas[0]!, right: juntas[1]! } };
  const unidad: NodoId = { type: 'id', name: nombre, unitHint: true };
  const text = escrito?.at(-1);
  const base: Nodo = text ? { type: 'pow', base: unidad, exp: { type: 'num', value: Number(text), text } } : unidad;
  return nodo.type === 'pow' ? { ...nodo, base } : base;
}

/** The letters of a name as factors, the last with its power: kA² is k·A². */
function enLetras({ nodo, nombre }: Simbolo): Nodo {
  const letras = (letrasDe(nombre) ?? [nombre]).map((name): Nodo => ({ type: 'id', name }));
  const ultima = letras.pop()!;
  return [...letras, nodo.type === 'pow' ? { ...nodo, base: ultima } : ultima].reduce((left, right) => ({
    type: 'bin',
    op: '*',
    left,
    right,
    implicit: true,
  }));
}

/** The same statement with some of its names marked as units, and others parted into their letters. */
export function conUnidades(s: Sentencia, simbolos: readonly Simbolo[], productos: readonly Simbolo[] = []): Sentencia {
  const leidos = new Map([
    ...simbolos.map((x) => [x.nodo, enUnidad(x)] as const),
    ...productos.map((x) => [x.nodo, enLetras(x)] as const),
  ]);
  const cambia = (n: Nodo): Nodo => leidos.get(n) ?? (n.type === 'id' || n.type === 'num' ? n : conHijos(n, cambia));
  if (s.type === 'empty') return s;
  if (s.type === 'equation') return { ...s, left: cambia(s.left), right: cambia(s.right) };
  if (s.type !== 'eval' || !s.alt) return s.expr ? ({ ...s, expr: cambia(s.expr) } as Sentencia) : s;
  const [left, right] = [cambia(s.alt.left), cambia(s.alt.right)];
  return { ...s, expr: left, unit: right, alt: { ...s.alt, left, right } };
}
