import '../../../core/evaluador';
import '../../formulas/latex';
import type { FilasDeBloques } from '../../../core/ajenos';
import type { Valor } from '../../../core/evaluador/valores';
import { Graph } from '../../../core/grafo';
import { latexToPlain } from '../../../core/lenguaje/latex';
import { parse } from '../../../core/lenguaje/sentencia';
import { isUnit } from '../../../core/unidades/registro';

export interface Calculada {
  latex: string;
  /** What is defined or asked, in plain text. */
  que: string;
  texto: string;
  error: string;
  avisos: string[];
}

/** Puts what was written on a sheet, below other formulas, and calculates. */
export function enHoja(filas: FilasDeBloques, antes: readonly string[] = []) {
  const g = new Graph();
  const escritas = filas.flat().filter((b) => b.tipo === 'math');
  const formulas = [...antes.map((latex) => ({ latex, formato: null })), ...escritas];
  const ids = formulas.map(({ latex, formato = null }, k) => {
    const id = `f${k}`;
    const texto = latexToPlain(latex);
    const statement = parse(texto, { isUnit, isFunction: (f) => g.isFunction(f) });
    g.set(id, { statement, formato, order: [100 * k, 0] });
    return { id, latex, que: texto.split(/:?=/)[0]!.trim() };
  });
  g.recompute();
  const hechas = ids.map(({ id, latex, que }): Calculada => {
    const { error, display, avisos } = g.nodes.get(id)!.result as unknown as {
      error?: string;
      display?: { texto: string };
      avisos?: string[];
    };
    return { latex, que, texto: display?.texto ?? '', error: error ?? '', avisos: avisos ?? [] };
  });
  const valor = (nombre: string): Valor | undefined =>
    g.definitions().findLast((d) => d.name === nombre)?.value as Valor | undefined;
  return { hechas: hechas.slice(antes.length), valor };
}
