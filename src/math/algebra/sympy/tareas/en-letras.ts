import { Evaluator } from '../../../../core/evaluador';
import { isMatrix, isNumber, isQuantity } from '../../../../core/evaluador/valores';
import { conHijos, recorre } from '../../../../core/lenguaje/arbol';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import type { Nodo, NodoId, NodoMatrix } from '../../../../core/lenguaje/tipos';
import { dimKey } from '../../../../core/unidades/dimension';
import { esInequivoca, trasNumeros } from '../formula/medida';
import { CONSTANTES_PY } from '../texto/nombres';
import { type Busca, type Lugar, miraHoja } from '../texto/prepara';
import { pela } from './derivadas';

/** Matrices whose letters have no value: the sheet has no numbers for them, or takes their m for a metre. */

/** The last definition of a name above a place: its expression, and where it stands. */
function definicionDe(nombre: string, region: Lugar): { id: string; expr: Nodo } | null {
  const nodes = region?.doc?.graph.nodes;
  const aqui = region?.id === undefined ? undefined : nodes?.get(region.id)?.order;
  if (!nodes || !aqui) return null;
  let ultima: { order: readonly [number, number]; id: string; expr: Nodo } | null = null;
  const antes = ([y, x]: readonly [number, number], [suY, suX]: readonly [number, number]): boolean =>
    y < suY || (y === suY && x < suX);
  for (const { id, statement: st, order } of nodes.values()) {
    if (st?.type !== 'define' || st.name !== nombre || st.params || !st.expr || !antes(order, aqui)) continue;
    if (!ultima || antes(ultima.order, order)) ultima = { order, id, expr: pela(st.expr) };
  }
  return ultima;
}

/** [2m, 1; 4, 3m]: nobody puts lengths and numbers into one matrix. */
function mezclaMedidas(matriz: NodoMatrix, valorDe: Busca): boolean {
  try {
    const valor = Evaluator.evaluate(matriz, { get: valorDe }, {});
    const celdas = isMatrix(valor) ? valor.data.flat().filter(isQuantity) : [];
    return new Set(celdas.flatMap((c) => (c.si === 0 ? [] : [dimKey(c.dim)]))).size > 1;
  } catch {
    return true;
  }
}

/**
 * Whether a letter stands in a matrix. The m of [m, 1; 4, m] is no metre unless it has a number before it, as in [3 m, 4 m].
 * `conValor`: letters that have a value count too.
 */
function tieneLetras(matriz: NodoMatrix, valorDe: Busca, conValor: boolean): boolean {
  const trasNumero = new Set(trasNumeros(matriz).keys());
  const libres: NodoId[] = [];
  let conUnidad = false;
  recorre(matriz, (n) => {
    if (n.type !== 'id') return undefined;
    const valor = valorDe(n.name);
    const esUnidad = n.unitHint || (valor === undefined && trasNumero.has(n) && esInequivoca(n.name));
    conUnidad ||= esUnidad;
    const esLetra = valor === undefined ? !CONSTANTES_PY.has(n.name) : conValor && isQuantity(valor);
    if (esLetra && !esUnidad) libres.push(n);
    return undefined;
  });
  if (conUnidad || libres.length === 0) return false;
  // nor is the d of [2d, 1; 6, 3] a day below d := 20
  return libres.some((n) => !trasNumero.has(n) || isNumber(valorDe(n.name))) || mezclaMedidas(matriz, valorDe);
}

/** A number as it is written in a formula. */
function comoNodo(x: number): Nodo {
  const num: Nodo = { type: 'num', value: Math.abs(x) };
  return x < 0 ? { type: 'group', arg: { type: 'neg', arg: num } } : num;
}

/** Names that have another value here keep the one that they had where the matrix was written. */
function conSusValores(nodo: Nodo, alli: Busca, aqui: Busca): Nodo {
  if (nodo.type !== 'id' || nodo.unitHint) return conHijos(nodo, (h) => conSusValores(h, alli, aqui));
  const valor = alli(nodo.name);
  const cambia = valor !== aqui(nodo.name) && isNumber(valor);
  return cambia ? comoNodo(valor.si) : nodo;
}

/**
 * What a name says that was defined by a matrix with letters: A := [1, a; 2, 3], and B := 2A below it. Null for any other.
 * `conValor`: letters that have a value stay letters too.
 */
export function enLetras(nombre: string, region: Lugar, conValor = false): Nodo | null {
  const definida = definicionDe(nombre, region);
  if (!region?.doc || !definida) return null;
  const valorAqui = miraHoja(region);
  const valor = valorAqui(nombre);
  if (conValor && !(valor && isMatrix(valor))) return null;
  const alli = { doc: region.doc, id: definida.id };
  const { expr } = definida;
  const abierta = conMatricesDeLetras(expr, alli, conValor);
  let hay = abierta !== expr || (valor === undefined && expr.type === 'matrix');
  const valorAlli = miraHoja(alli);
  recorre(expr, (n) => {
    hay ||= n.type === 'matrix' && tieneLetras(n, valorAlli, conValor);
    return hay ? [] : undefined;
  });
  if (!hay) return null;
  return conValor ? abierta : conSusValores(abierta, valorAlli, valorAqui);
}

/** The same expression with such matrices written out: |A| = 0 is an equation for the a in A. */
function conMatricesDeLetras(nodo: Nodo, region: Lugar, conValor = false): Nodo {
  let hay = false;
  const va = (n: Nodo): Nodo => {
    if (n.type !== 'id' || n.unitHint) return conHijos(n, va);
    const suya = enLetras(n.name, region, conValor);
    hay ||= suya !== null;
    return suya ?? n;
  };
  const otro = va(nodo);
  return hay ? otro : nodo;
}

/** |M| = 0 below M := [k, 1; 4, k] asks for k, again where it has a value and no other letter is left to ask for. */
export function conSusMatrices<N extends Nodo>(nodo: N, region: Lugar): N {
  const escrito = conMatricesDeLetras(nodo, region);
  const valorDe = miraHoja(region);
  const sinIncognita =
    escrito.type === 'cmp' && [...nombresLibres(escrito).letras].every((n) => valorDe(n) !== undefined);
  return (sinIncognita ? conMatricesDeLetras(escrito, region, true) : escrito) as N;
}
