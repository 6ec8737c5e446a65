import { ErrorDimensional, EvalError } from '../comun/errores';
import { toText } from '../lenguaje/imprime';
import type { Nodo, NodoId } from '../lenguaje/tipos';
import { convert } from '../unidades/convierte';
import { dimEq } from '../unidades/dimension';
import { vueltaDeHercio } from '../unidades/hercio';
import { isUnit, parseUnit } from '../unidades/lee';
import { contada, esRecuento } from '../unidades/recuento';
import { lecturaDudosa } from '../unidades/registro';
import { I_ANG, Quantity, type Unit } from '../unidades/tipos';
import { type Ambito, avisa, type Contexto } from './contexto';
import { COMPUESTAS_CORRIENTES } from './corrientes';
import { mapM } from './matriz/forma';
import { conArticulo } from './unidad';
import { type Celda, Cx, isComplex, isMatrix, isQuantity, type Valor } from './valores';
import { variableOFallo } from './variables';

const SIMBOLO_SOLO = /\((1|[A-Za-z_°µμΩÅΔ][A-Za-z0-9_°µμΩÅΔ]*(?:\^(?:-?\d+(?:\.\d+)?|\(-?\d+(?:\.\d+)?\)))?)\)/g;

/** True when the first parenthesis closes only at the end. */
function envuelveTodo(texto: string): boolean {
  if (!texto.startsWith('(') || !texto.endsWith(')')) return false;
  let abiertos = 0;
  for (let i = 0; i < texto.length; i++) {
    if (texto[i] === '(') abiertos++;
    else if (texto[i] === ')' && --abiertos === 0) return i === texto.length - 1;
  }
  return false;
}

/** A unit text without the parentheses that no person writes: "((m)/(s))" → "m/s". */
export function unidadLimpia(texto: string): string {
  let actual = texto;
  for (let pasada = 0; pasada < 20; pasada++) {
    let limpia = actual.replace(SIMBOLO_SOLO, '$1').replace(/\((\([^()]*\))\)/g, '$1');
    if (envuelveTodo(limpia)) limpia = limpia.slice(1, -1);
    if (limpia === actual) break;
    actual = limpia;
  }
  return actual;
}

/** The names of a target unit, in the order in which they are written. */
function nombresDe(nodo: Nodo): NodoId[] {
  switch (nodo.type) {
    case 'id':
      return [nodo];
    case 'bin':
      return [...nombresDe(nodo.left), ...nombresDe(nodo.right)];
    case 'pow':
      return [...nombresDe(nodo.base), ...nombresDe(nodo.exp)];
    case 'group':
    case 'neg':
      return nombresDe(nodo.arg);
    default:
      return [];
  }
}

/** The names of the target that are units here and variables elsewhere on the sheet. */
function tapadas(nombres: NodoId[], ambito: Ambito | null): string[] {
  const halladas = nombres
    .filter((n) => !n.unitHint && isUnit(n.name) && variableOFallo(n.name, ambito, undefined) !== undefined)
    .map((n) => n.name);
  return [...new Set(halladas)];
}

function explica(nombres: string[]): string {
  const cada = nombres.map((n) => `«${n}» detrás del «=» se leyó como ${conArticulo(n)}, no como tu variable «${n}»`);
  return `${cada.join('; ')}: en la hoja, lo que va detrás del «=» es la unidad en que se enseña el resultado. Si es una ecuación que quieres resolver, termínala en «→» o usa el bloque Resolver.`;
}

/** Between hertz, turns and radians per time the number changes for a reason that must be said. */
function avisoDeGiro(q: Quantity, destino: Unit, ctx: Contexto): void {
  if (!dimEq(q.dim, destino.dim, true)) return;
  const a = q.dim[I_ANG]!;
  const b = destino.dim[I_ANG]!;
  if (Math.abs(a - b) < 1e-9 || !q.dim[2]) return;
  if (vueltaDeHercio(q, destino)) {
    avisa(ctx, 'giro', 'Hz son ciclos (vueltas) por segundo: 1 Hz = 60 rpm = 2π rad/s, o sea ω = 2π·f.');
  } else if (Math.abs(a) < 1e-9 && Math.abs(b - 1) < 1e-9 && Math.abs(destino.factor - 1) > 1e-12) {
    avisa(
      ctx,
      'angular',
      'Este «1/s» se tomó como velocidad angular ω (rad/s). Si es una FRECUENCIA (vueltas por segundo), escríbela en Hz: así 1 Hz = 60 rpm.',
    );
  }
}

function celdaEn(z: Celda, texto: string, ctx: Contexto): Celda {
  const destino = parseUnit(texto);
  if (isQuantity(z)) {
    avisoDeGiro(z, destino, ctx);
    return convert(esRecuento(texto) ? contada(z) : z, destino);
  }
  const { unit } = convert(new Quantity(1, z.dim, z.unit), destino);
  if (unit?.offset) {
    throw new EvalError(`Un número complejo no se enseña en una escala con el cero desplazado (${texto}).`);
  }
  return new Cx(z.re, z.im, z.dim, unit);
}

function convierte(valor: Valor, texto: string, ctx: Contexto): Valor {
  if (isQuantity(valor) || isComplex(valor)) return celdaEn(valor, texto, ctx);
  if (isMatrix(valor)) return mapM(valor, (celda) => celdaEn(celda, texto, ctx));
  throw new EvalError('Solo las magnitudes se convierten de unidad.');
}

/** An error of the same kind that also tells how the target was read. */
function conExplicacion(error: unknown, explicacion: string): unknown {
  if (error instanceof Error) error.message = `${error.message} ${explicacion}`;
  if (error instanceof ErrorDimensional) error.motivo = { clase: 'letra-tapada' };
  return error;
}

const textoUnidad = (nodo: Nodo): string => unidadLimpia(toText(nodo).replace(/\s+/g, ''));

/** A target unit as the list of everyday ones writes it. */
export const textoDestino = (nodo: Nodo): string => textoUnidad(nodo).replaceAll('*', '·');

/** The value shown in the unit written behind "=". */
export function aplicaUnidad(valor: Valor, nodo: Nodo, ambito: Ambito | null, ctx: Contexto): Valor {
  const texto = textoUnidad(nodo);
  const nombres = nombresDe(nodo);
  for (const { name } of nombres) {
    const dudosa = lecturaDudosa(name);
    if (dudosa) avisa(ctx, `dudosa:${name}`, dudosa);
  }
  const conVariable = tapadas(nombres, ambito);
  const explicacion = conVariable.length ? explica(conVariable) : '';
  let convertido: Valor;
  try {
    convertido = convierte(valor, texto, ctx);
  } catch (error) {
    throw explicacion ? conExplicacion(error, explicacion) : error;
  }
  if (explicacion && !COMPUESTAS_CORRIENTES.has(textoDestino(nodo))) {
    avisa(ctx, `destino-tapa:${conVariable.join(',')}`, explicacion);
  }
  return convertido;
}
