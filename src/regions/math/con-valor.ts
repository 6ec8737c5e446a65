import { queToma } from '../../core/evaluador/funciones/toma';
import { isFn } from '../../core/evaluador/valores';
import { AST } from '../../core/lenguaje';
import type { Toma } from '../../kits/coma-decimal';
import { TORV } from '../../torv';
import { nombresIgualados } from './asigna';
import { leeFormula } from './lectura';

/** Whether a piece of a formula names something that the sheet has given a value. */
export function tieneValor(latex: string): boolean {
  const grafo = TORV.App?.doc?.graph;
  if (!grafo) return false;
  const { sentencia } = leeFormula(latex, (n) => grafo.isFunction(n));
  return [...AST.statementReads(sentencia).vars].some((n) => grafo.esVariable(n));
}

/** Whether a formula of the sheet says what a name is, with «=» alone. */
export function seIguala(nombre: string): boolean {
  const doc = TORV.App?.doc;
  return doc !== undefined && nombresIgualados(doc).has(nombre);
}

/** What a function takes: one of the sheet, or of the language. */
export function tomaAqui(nombre: string): Toma | undefined {
  const grafo = TORV.App?.doc?.graph;
  if (!grafo?.isFunction(nombre)) return queToma(nombre);
  const valor = grafo.definitions().find((d) => d.name === nombre)?.value;
  return isFn(valor) && !valor.aridadLibre ? { minimo: valor.params.length, maximo: valor.params.length } : undefined;
}
