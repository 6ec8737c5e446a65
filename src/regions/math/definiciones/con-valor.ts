import type { GrafoHoja } from '../../../core/documento/tipos';
import { Evaluator } from '../../../core/evaluador';
import { queToma } from '../../../core/evaluador/funciones/toma';
import { isFn, isQuantity, type Valor } from '../../../core/evaluador/valores';
import { AST } from '../../../core/lenguaje';
import { hijos, recorre } from '../../../core/lenguaje/arbol';
import type { Nodo } from '../../../core/lenguaje/tipos';
import { mideComo, puedeMedir } from '../../../core/unidades/de-ley';
import { type Cociente, cocienteDe } from '../../../core/unidades/de-libro';
import { dimKey } from '../../../core/unidades/dimension';
import { isUnit, parseUnit } from '../../../core/unidades/lee';
import type { Quantity } from '../../../core/unidades/tipos';
import type { Toma } from '../../../kits/coma-decimal';
import { TORV } from '../../../torv';
import { leeFormula } from '../lecturas/lectura';
import { datosDeIgualada, nombresIgualados } from './iguales';
import { valorAqui } from './sitio';

/** The formula in which somebody writes. */
const laEscrita = (): string | undefined =>
  (document.activeElement?.closest('[data-id]') as HTMLElement | null)?.dataset.id;

/** Whether a piece of a formula names something that the sheet has given a value. */
export function tieneValor(latex: string): boolean {
  const grafo = TORV.App?.doc?.graph;
  if (!grafo) return false;
  const { sentencia } = leeFormula(
    latex,
    (n) => grafo.isFunction(n),
    (m) => grafo.esMedida(m),
  );
  // below «h := 2 m», «h(x, y) := x + y» makes a function of h
  const esFuncion = (n: string): boolean => grafo.isFunction(n) && isFn(valorDe(n));
  // half of «F/q1 =» was solved in a pause, and «q1» found there is no name of the sheet
  const aqui = laEscrita();
  return [...AST.statementReads(sentencia).vars].some((n) => grafo.tieneValor(n, aqui) && !esFuncion(n));
}

/** Whether a formula of the sheet says what a name is, with «=» alone. */
export function seIguala(nombre: string): boolean {
  const doc = TORV.App?.doc;
  return doc !== undefined && nombresIgualados(doc).has(nombre);
}

/** What a name is worth where somebody writes: below a second f, that one counts. */
function valorDe(nombre: string): Valor | undefined {
  const doc = TORV.App?.doc;
  const id = laEscrita();
  const aqui = id !== undefined && doc?.graph.nodes.has(id) ? valorAqui(nombre, { id, doc }) : undefined;
  return aqui ?? doc?.graph.definitions().findLast((d) => d.name === nombre)?.value;
}

/**
 * What becomes of a quotient when more units go below, where the sheet may have a value for their letters: «5 V/m·s» is
 * multiplied by a distance s, which takes the metre away, and «5 mg/kg·h» by no height.
 */
export function cocienteAqui(arriba: readonly string[], abajo: readonly string[], mas: readonly string[]): Cociente {
  const cociente = cocienteDe(arriba, abajo, mas);
  const valores = cociente === 'de-oficio' ? mas.map(valorDe).filter(isQuantity) : [];
  if (valores.length === 0) return cociente;
  const debajo = new Set(abajo.map((unidad) => dimKey(parseUnit(unidad).dim)));
  return valores.some((v) => debajo.has(dimKey(v.dim))) ? 'raro' : 'de-libro';
}

/** The half of √3·a, the height of a triangle, and its area √3·a²/4, with plain numbers too. */
const DE_TRIANGULO = /^3\s*\\cdot\s*\\frac(?:\{[a-zA-Z](?:\^(?:2|\{2\}))?\}|[a-zA-Z])(?:\d|\{\d\})$/;

/** The first and the last factor of a product or quotient, without their powers. */
const orilla = (n: Nodo, cual: 0 | -1): Nodo => {
  const siguiente = n.type === 'pow' ? n.base : hijos(n).at(cual);
  return siguiente ? orilla(siguiente, cual) : n;
};

/**
 * Whether a letter that has no value yet stands where a name does and no unit, as the g of 2·g·h and 2·h/g: what it will
 * measure is not known. But V is called so in volts too.
 */
function faltaValor(expr: Nodo): boolean {
  let falta = false;
  recorre(expr, (n) => {
    if (n.type !== 'bin' || n.implicit) return undefined;
    const [antes, letra] = [orilla(n.left, -1), orilla(n.right, 0)];
    const trasNombre = antes.type === 'id' ? valorDe(antes.name) !== undefined : n.op === '*';
    if (trasNombre && letra.type === 'id' && valorDe(letra.name) === undefined && isUnit(letra.name))
      falta ||= !puedeMedir(letra.name, parseUnit(letra.name).dim);
    return undefined;
  });
  return falta;
}

/**
 * Whether a root ends behind its number, where its letters have values: √(2·U) of a voltage U has half units, and for an
 * area A the root of 3·a²/4 is a length.
 */
export function raizPartida(dentro: string, fuera: string, nombre?: string): boolean {
  const vale = (latex: string): Quantity | null => {
    const { sentencia } = leeFormula(`${latex}=`, (n) => TORV.App?.doc?.graph.isFunction(n) ?? false);
    // one letter alone is a length, as in the diagonal √2·l
    const varias = AST.statementReads(sentencia).vars.size > 1;
    if (varias && sentencia?.type === 'eval' && faltaValor(sentencia.expr)) return null;
    const { value } = Evaluator.runStatement(sentencia, { get: valorDe });
    return isQuantity(value) ? value : null;
  };
  const raiz = vale(`\\sqrt{${dentro}}`);
  if (!raiz || raiz.isDimensionless()) return DE_TRIANGULO.test(dentro);
  if (!raiz.dim.every(Number.isInteger)) return true;
  const otra = nombre && mideComo(nombre, raiz.dim) !== true ? vale(fuera) : null;
  return !!otra && mideComo(nombre!, otra.dim) === true;
}

/** The parameters of a function of the sheet. One typed a moment ago may have no value yet, and its formula tells them. */
function parametrosDe(nombre: string, graph: GrafoHoja): readonly string[] | null {
  const valor = valorDe(nombre);
  if (valor) return isFn(valor) && !valor.aridadLibre ? valor.params : null;
  const escrita = graph.nodes.get(graph.quienesDefinen(nombre).at(-1) ?? '')?.statement;
  return escrita?.type === 'define' ? escrita.params : null;
}

/** Whether the sheet defines a function called so. */
export const defineFuncion = (nombre: string): boolean => TORV.App?.doc?.graph.isFunction(nombre) ?? false;

/** What a function takes: one of the sheet, or of the language. */
export function tomaAqui(nombre: string): Toma | undefined {
  const doc = TORV.App?.doc;
  if (!doc?.graph.isFunction(nombre)) {
    const caben = doc ? datosDeIgualada(nombre, doc) : 0;
    return caben ? { minimo: caben, maximo: caben } : queToma(nombre);
  }
  const cuantos = parametrosDe(nombre, doc.graph)?.length;
  return cuantos === undefined ? undefined : { minimo: cuantos, maximo: cuantos };
}
