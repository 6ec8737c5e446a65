import { recorre } from '../lenguaje/arbol';
import { cadenaNumerica } from '../lenguaje/nombres';
import type { Nodo, NodoBin, SentenciaEquation } from '../lenguaje/tipos';
import { dimEq } from '../unidades/dimension';
import { format } from '../unidades/formato';
import { enUnidad } from '../unidades/hercio';
import { isUnit } from '../unidades/registro';
import { calcula } from './calcula';
import { comparaMagnitudes } from './compara';
import { type Ambito, avisa, type Contexto } from './contexto';
import { marcado } from './corrientes';
import { enFrase } from './frase';
import { mismoElemento } from './igualdad';
import { Bool, isQuantity, type Valor } from './valores';
import { variableOFallo } from './variables';

/** Equalities without an unknown: 1 h = 60 min is a claim, and its answer is whether it holds. */

const sinCapas = (n: Nodo): Nodo => (n.type === 'group' ? sinCapas(n.arg) : n);

/**
 * A measure and no unit behind "=": 60 min, ½ h. A number under the bar is part of a unit, as in L/(100 km), and so is
 * the 1 of 1/s.
 */
export function esMedidaEscrita(unidad: Nodo): boolean {
  let n = sinCapas(unidad);
  let sobre: Nodo | null = null;
  while (n.type === 'bin') {
    sobre = n.op === '/' ? sinCapas(n.right) : null;
    n = sinCapas(n.left);
  }
  if (n.type === 'pow') return sinCapas(n.base).type === 'num';
  return n.type === 'num' && (n.value !== 1 || sobre === null || sobre.type === 'num');
}

const FIJOS = new Set(['pi', 'π', 'e', 'i', 'iu']);

const esProducto = (n: Nodo): n is NodoBin => n.type === 'bin' && (n.op === '*' || n.op === '/');

/** The factors of a product. Those that go on with the measure of a number, as the s of 3 m/s, are added to `unidades`. */
function factores(producto: NodoBin, unidades: Set<Nodo>): Nodo[] {
  const espina: NodoBin[] = [];
  let hoja: Nodo = producto;
  for (; esProducto(hoja); hoja = hoja.left) espina.push(hoja);
  const todos = unidades.has(producto);
  let sigue = cadenaNumerica(hoja);
  const derechos = espina.reverse().map(({ op, right, implicit }) => {
    sigue &&= op === '/' || implicit === true || marcado(right);
    if (sigue || todos) unidades.add(right);
    return right;
  });
  if (todos) unidades.add(hoja);
  return [hoja, ...derechos];
}

/** True when a side is made of numbers and measures only, so that there is nothing to solve for. */
function estaDicho(lado: Nodo, ambito: Ambito | null): boolean {
  const unidades = new Set<Nodo>();
  let dicho = true;
  recorre(lado, (n) => {
    if (!dicho) return [];
    if (esProducto(n)) return factores(n, unidades);
    if ((n.type === 'group' || n.type === 'pow') && unidades.has(n)) unidades.add(n.type === 'group' ? n.arg : n.base);
    if (n.type === 'id' && !n.unitHint) {
      const conocido = FIJOS.has(n.name) || (unidades.has(n) && isUnit(n.name));
      dicho = conocido && variableOFallo(n.name, ambito, null) === undefined;
    } else if (n.type === 'matrix' || n.type === 'cmp' || n.type === 'prime') dicho = false;
    return undefined;
  });
  return dicho;
}

/**
 * Whether two values are equal. When they are not, the reader learns what the left side is. 1 atm = 760 mmHg holds in
 * every figure that the sheet shows, and is told so.
 */
export function comprueba(a: Valor, b: Valor, ctx: Contexto): Bool {
  if (!isQuantity(a) || !isQuantity(b)) return new Bool(mismoElemento(a, b));
  if (comparaMagnitudes('=', a, b)) return new Bool(true);
  const [izquierda, derecha] = [(b.unit && enUnidad(a, b.unit)) || a, b].map((q) => format(q, { sig: 6 }).texto);
  const aLaVista = izquierda === derecha;
  const aviso = aLaVista
    ? 'Coinciden en las 6 cifras que se muestran, no en todas.'
    : `Lo de la izquierda vale ${enFrase(izquierda!)}.`;
  avisa(ctx, 'igualdad', aviso);
  return new Bool(aLaVista);
}

/** v := 72 km/h = 20 m/s: the value in the unit of the measure that was written behind it. */
export function comoLaMedida(valor: Valor, medida: Valor, ctx: Contexto): Valor {
  comprueba(valor, medida, ctx);
  return (isQuantity(valor) && isQuantity(medida) && medida.unit && enUnidad(valor, medida.unit)) || valor;
}

/** The answer to an equation that has nothing to solve for; null for every other one. */
export function igualdadDicha({ left, right }: SentenciaEquation, ambito: Ambito | null, ctx: Contexto): Bool | null {
  if (!estaDicho(left, ambito) || !estaDicho(right, ambito)) return null;
  const avisos = ctx.avisos?.length ?? 0;
  try {
    const [a, b] = [calcula(left, ambito, ctx), calcula(right, ambito, ctx)];
    if (isQuantity(a) && isQuantity(b) && dimEq(a.dim, b.dim, true)) return comprueba(a, b, ctx);
  } catch {
    // What numbers cannot answer is for the algebra engine, with its own words.
  }
  if (ctx.avisos) ctx.avisos.length = avisos;
  return null;
}
