import type { Ambito } from '../../core/evaluador/contexto';
import { evaluate } from '../../core/evaluador/despacho';
import { conHijos, recorre } from '../../core/lenguaje/arbol';
import type { Nodo } from '../../core/lenguaje/tipos';
import { isUnit } from '../../core/unidades/registro';
import type { LectorValor } from '../../math/circuito/valor';
import { type Hoja, hojaDe, leeMedidas } from '../../math/formulas/lectura-llana';

/** A number in parentheses, with nothing of the sheet in it: (8 + 6i), (10∠30°). */
function esNumero(n: Nodo): boolean {
  let solo = n.type === 'group';
  recorre(n, (m) => {
    if (m.type === 'id' && m.name !== 'i' && !m.unitHint) solo = false;
  });
  return solo;
}

/** In «(8 + 6i) V» the V is the volt, as it is in «10 V», whatever the sheet calls V. */
function conUnidades(n: Nodo): Nodo {
  const nodo = conHijos(n, conUnidades);
  if (nodo.type !== 'bin' || !nodo.implicit || nodo.right.type !== 'id' || !esNumero(nodo.left)) return nodo;
  return isUnit(nodo.right.name) ? { ...nodo, right: { ...nodo.right, unitHint: true } } : nodo;
}

/** The expression that a field of a circuit holds. */
export function expresion(texto: string, hoja: Hoja, ambito: Ambito | null = null): Nodo {
  const s = leeMedidas(texto, ambito, hoja);
  if (s.type === 'eval') return conUnidades(s.expr);
  throw new Error(`«${texto}» no es un valor: escribe un número con su unidad o una variable de la hoja.`);
}

/** Reads values with the names that a place of the sheet sees. */
export const lectorEn =
  (ambito: Ambito | null, hoja: Hoja = hojaDe(ambito)): LectorValor =>
  (texto, ctx) =>
    evaluate(expresion(texto, hoja, ambito), ambito, ctx);
