import { conHijos } from '../lenguaje/arbol';
import type { Nodo, NodoId, NodoNum } from '../lenguaje/tipos';
import { D, dimEq } from '../unidades/dimension';
import { isUnit, parseUnit } from '../unidades/lee';
import { Quantity, type Unit } from '../unidades/tipos';
import type { Ambito, Contexto } from './contexto';
import { evaluate } from './despacho';
import { isQuantity, type Valor } from './valores';

/** By how much the zero of the scale is moved to see whether an answer hangs on it, in kelvin. */
const CORRE = 10;

/** An expression and its sheet with another zero for every temperature in °C or °F, and the first of their scales. */
class OtroCero {
  escala: Unit | null = null;

  private corre(unidad: Unit): boolean {
    if (unidad.offset) this.escala ??= unidad;
    return unidad.offset !== 0;
  }

  expr = (n: Nodo): Nodo => {
    const esMedida = n.type === 'bin' && n.op === '*' && n.left.type === 'num' && n.right.type === 'id';
    if (!esMedida || !isUnit((n.right as NodoId).name)) return conHijos(n, this.expr);
    const unidad = parseUnit((n.right as NodoId).name);
    const value = (n.left as NodoNum).value + CORRE / unidad.factor;
    return this.corre(unidad) ? { ...n, left: { type: 'num', value, text: String(value) } } : n;
  };

  hoja = (ambito: Ambito | null): Ambito => ({
    get: (nombre) => {
      const v = ambito?.get(nombre);
      return isQuantity(v) && v.unit && this.corre(v.unit) ? new Quantity(v.si + CORRE, v.dim, v.unit) : v;
    },
    isLocal: (nombre) => ambito?.isLocal?.(nombre) ?? false,
    hint: (nombre) => ambito?.hint?.(nombre),
  });
}

/**
 * How an answer takes another zero of the scale: the heat m·c·T₂ − m·c·T₁ stays as it is, and the temperature of a mixture
 * moves along. Null where it hangs on the zero, as in the gas laws, and where nothing is in °C or °F.
 */
export function conOtroCero(expr: Nodo, valor: Quantity, ambito: Ambito | null): 'queda' | Unit | null {
  const cero = new OtroCero();
  let otro: Valor;
  try {
    otro = evaluate(cero.expr(expr), cero.hoja(ambito), {});
  } catch {
    return null;
  }
  if (!isQuantity(otro) || !cero.escala) return null;
  const cambia = otro.si - valor.si;
  const poco = 1e-9 * Math.max(Math.abs(valor.si), Math.abs(otro.si));
  if (Math.abs(cambia) <= poco) return 'queda';
  return dimEq(valor.dim, D.temperatura) && Math.abs(cambia - CORRE) <= poco ? cero.escala : null;
}

/** The temperature of a mixture, (m₁T₁ + m₂T₂)/(m₁ + m₂), in the scale of its data; any other value as it is. */
export function enSuEscala(valor: Valor, expr: Nodo, ambito: Ambito | null, { avisos }: Contexto): Valor {
  if (!isQuantity(valor) || valor.unit?.texto !== 'K' || !avisos?.some((a) => a.lectura?.absoluta)) return valor;
  const escala = conOtroCero(expr, valor, ambito);
  return escala && escala !== 'queda' ? new Quantity(valor.si, valor.dim, escala) : valor;
}
