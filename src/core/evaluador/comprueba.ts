import { recorre } from '../lenguaje/arbol';
import { cadenaNumerica } from '../lenguaje/nombres';
import type { Nodo, SentenciaEquation } from '../lenguaje/tipos';
import { dimEq, dimIsZero } from '../unidades/dimension';
import { format } from '../unidades/formato';
import { enUnidad, esDiferencia, unidadDiferencia } from '../unidades/hercio';
import { quantity } from '../unidades/magnitud';
import { isUnit } from '../unidades/registro';
import { Quantity } from '../unidades/tipos';
import { calcula } from './calcula';
import { comparaMagnitudes } from './compara';
import { type Ambito, type Aviso, avisa, type Contexto } from './contexto';
import { evaluate } from './despacho';
import { esProducto, FIJOS, factores } from './factores';
import { enFrase } from './frase';
import { mismoElemento } from './igualdad';
import { Bool, isQuantity, type Valor } from './valores';
import { variableOFallo } from './variables';

/** Equalities without an unknown: 1 h = 60 min is a claim, and its answer is whether it holds. */

const sinCapas = (n: Nodo): Nodo => (n.type === 'group' || n.type === 'neg' ? sinCapas(n.arg) : n);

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

/** In 80 °C − 20 °C = 60 °C the 60 °C are a difference too. */
const comoLaOtra = (q: Quantity, otra: Quantity): Quantity =>
  q.unit?.offset && esDiferencia(otra.unit)
    ? new Quantity(q.value() * q.unit.factor, q.dim, unidadDiferencia(q.unit))
    : q;

/** In 90 − 30 = 60º the numbers are degrees; π/4 = 45º has radians. */
const enGrados = (q: Quantity, otra: Quantity): Quantity =>
  otra.unit?.texto === 'deg' && dimIsZero(q.dim, true) && Math.abs(q.si) > 2 * Math.PI ? quantity(q.si, 'deg') : q;

/** The significant figures of a written measure, as 3 in 27.8 m/s; 0 for everything else. */
function cifrasEscritas(medida: Nodo): number {
  if (!cadenaNumerica(medida)) return 0;
  let n = medida;
  while (n.type === 'group' || n.type === 'neg' || n.type === 'bin') n = n.type === 'bin' ? n.left : n.arg;
  if (n.type !== 'num') return 0;
  return (n.text ?? String(n.value)).replace(/e.*/i, '').replace(/^[0.]+|\./g, '').length;
}

const redondo = (q: Quantity, cifras: number): string => q.value().toPrecision(Math.min(cifras, 15));

/**
 * Whether two values are equal. A measure holds in the figures with which it is written, as in 1 eV = 1.602·10⁻¹⁹ J;
 * a number holds in all of them. Where they are not the same, the reader learns what the left side is.
 */
export function comprueba(izq: Valor, der: Valor, escrito: Nodo, ctx: Contexto): Bool {
  if (!isQuantity(izq) || !isQuantity(der)) return new Bool(mismoElemento(izq, der));
  const [a, b] = [enGrados(comoLaOtra(izq, der), der), comoLaOtra(der, izq)];
  const vista = (b.unit && enUnidad(a, b.unit)) || a;
  if (comparaMagnitudes('=', vista, b)) return new Bool(true);
  const cifras = cifrasEscritas(escrito);
  const redondeada = cifras > 1 && redondo(vista, cifras) === redondo(b, cifras);
  const vale = redondeada && !dimIsZero(b.dim);
  const [izquierda, derecha] = [vista, b].map((q) => format(q, { sig: 6 }).texto);
  if (!vale || izquierda !== derecha) {
    const mas = vale ? 'Con más cifras, lo' : redondeada ? 'Es un redondeo: lo' : 'Lo';
    const todas = izquierda === derecha ? format(vista, { sig: 15 }).texto : izquierda!;
    avisa(ctx, 'igualdad', `${mas} de la izquierda vale ${enFrase(todas)}.`);
  }
  return new Bool(vale);
}

/** v := 72 km/h = 20 m/s: the value in the unit of the measure that was written behind it. */
export function comoLaMedida(valor: Valor, escrita: Nodo, ambito: Ambito | null, ctx: Contexto): Valor {
  const medida = evaluate(escrita, ambito, ctx);
  const avisos: Aviso[] = [];
  // The result stands beside the measure: only a wrong one needs words.
  if (!comprueba(valor, medida, escrita, { avisos }).bool) for (const a of avisos) avisa(ctx, a.clave, a.texto);
  if (!isQuantity(valor) || !isQuantity(medida) || !medida.unit) return valor;
  return enUnidad(enGrados(valor, medida), medida.unit) || valor;
}

/** The answer to an equation that has nothing to solve for; null for every other one. */
export function igualdadDicha({ left, right }: SentenciaEquation, ambito: Ambito | null, ctx: Contexto): Bool | null {
  if (!estaDicho(left, ambito) || !estaDicho(right, ambito)) return null;
  const avisos = ctx.avisos?.length ?? 0;
  try {
    const [a, b] = [calcula(left, ambito, ctx), calcula(right, ambito, ctx)];
    if (isQuantity(a) && isQuantity(b) && dimEq(a.dim, b.dim, true)) return comprueba(a, b, right, ctx);
  } catch {
    // What numbers cannot answer is for the algebra engine, with its own words.
  }
  if (ctx.avisos) ctx.avisos.length = avisos;
  return null;
}
