import type { Documento } from '../../../core/documento/tipos';
import { Evaluator } from '../../../core/evaluador';
import type { Ambito } from '../../../core/evaluador/contexto';
import { isFn, isQuantity, type Valor } from '../../../core/evaluador/valores';
import { loQueVale, variableOFallo } from '../../../core/evaluador/variables';
import { unidadesDeNumeros } from '../../../core/grafo/medidas';
import type { GraphNode, Posicion, Resultado } from '../../../core/grafo/tipos';
import { letrasDe } from '../../../core/lenguaje/letras';
import type { Nodo, Sentencia } from '../../../core/lenguaje/tipos';
import type { Quantity } from '../../../core/unidades/tipos';

/** Where a formula stands. */
export interface Sitio {
  id: string;
  doc: Pick<Documento, 'graph'> & Partial<Pick<Documento, 'regions'>>;
  /** What its calculation came to: whether a letter is still to be found. */
  lastResult?: { needsSymbolic?: boolean; value?: Valor | undefined } | null;
  _st?: Sentencia | null;
}

/**
 * A question about a formula that its notices, its presses and other formulas put again and again: its answer holds until
 * anything on the sheet changes, or somebody asks it `deNuevo`.
 */
export function unaVez<E extends Sitio & { latex: string }, V>(pregunta: (e: E) => V): (e: E, deNuevo?: boolean) => V {
  const sabidas = new WeakMap<object, { cambios: number; latex: string; valor: V }>();
  return (e, deNuevo) => {
    const { lastResult, latex } = e;
    const { cambios } = e.doc.graph;
    const sabida = lastResult && sabidas.get(lastResult);
    if (!deNuevo && sabida && sabida.cambios === cambios && sabida.latex === latex) return sabida.valor;
    const valor = pregunta(e);
    if (lastResult) sabidas.set(lastResult, { cambios, latex, valor });
    return valor;
  };
}

/** The sheet as a formula sees it. */
export const ambitoAqui = ({ id, doc }: Sitio): Ambito => doc.graph.scopeFor(id);

const VACIA: Sentencia = { type: 'empty' };

/** What another reading of a formula comes to once it stands there: a button that names a value gives that one. */
export const resultadoAqui = (s: Sentencia | null | undefined, { id, doc }: Sitio): Resultado =>
  doc.graph.resultaria(id, s ?? VACIA);

/** What an expression comes to with certain values. */
export const valorCon = (expr: Nodo, ambito: Ambito): Valor | undefined =>
  Evaluator.runStatement({ type: 'eval', expr, unit: null }, ambito).value;

/** What a name is worth above: a definition further down changes nothing here. */
export const valorAqui = (nombre: string, sitio: Sitio): Valor | undefined => loQueVale(ambitoAqui(sitio))(nombre);

/** Whether a name is the sheet's, also where its definition above cannot be calculated. */
export const esDeLaHoja = (nombre: string, sitio: Sitio): boolean =>
  valorAqui(nombre, sitio) !== undefined || variableOFallo(nombre, ambitoAqui(sitio), null) !== undefined;

/** What a name measures above, where it has a unit. */
export function medidaAqui(nombre: string, sitio: Sitio): Quantity | null {
  const q = valorAqui(nombre, sitio);
  return isQuantity(q) && !q.isDimensionless() ? q : null;
}

export function esFuncionAqui(f: string, sitio: Sitio): boolean {
  const valor = valorAqui(f, sitio);
  return valor !== undefined && isFn(valor);
}

/** Whether a region stands before this one in reading order. */
export const antes = ([y, x]: Posicion, [suY, suX]: Posicion): boolean => y < suY || (y === suY && x < suX);

export type NodoHoja = Pick<GraphNode, 'id' | 'order' | 'statement' | 'writes'> &
  Partial<Pick<GraphNode, 'result' | 'hallazgo'>>;

/** What stands above a formula, in reading order. */
export function nodosAntes({ id, doc }: Sitio, desde: Posicion): NodoHoja[] {
  const aqui = doc.graph.nodes.get(id);
  if (!aqui) return [];
  const arriba = [...doc.graph.nodes.values()].filter((n) => antes(n.order, aqui.order) && !antes(n.order, desde));
  return arriba.sort((a, b) => (antes(a.order, b.order) ? -1 : 1));
}

/** The last region above that has something to say of a name: a law F = …, or its definition. */
export function ultimoAntes({ id, doc }: Sitio, sirve: (nodo: NodoHoja) => boolean): NodoHoja | undefined {
  const aqui = doc.graph.nodes.get(id);
  if (!aqui) return undefined;
  const vale = [...doc.graph.nodes.values()].filter((n) => antes(n.order, aqui.order) && sirve(n));
  return vale.reduce<NodoHoja | undefined>((a, b) => (a && antes(b.order, a.order) ? a : b), undefined);
}

/** The formula of a region. */
export function formulaDe(id: string, { doc }: Sitio): string | null {
  const latex = doc.regions?.get(id)?.data.latex;
  return typeof latex === 'string' ? latex : null;
}

/** What gives a name its value above, with its formula; null where that is no formula. */
export function dondeSeDa(
  nombre: string,
  e: Sitio,
): { id: string; escrita: string; statement: Sentencia | null } | null {
  const nodo = ultimoAntes(e, ({ writes }) => [writes].flat().includes(nombre));
  const escrita = nodo ? formulaDe(nodo.id, e) : null;
  return nodo && escrita ? { id: nodo.id, escrita, statement: nodo.statement } : null;
}

/** The I of «I =» and «I = mA». */
export const nombrePedido = (s: Sentencia | null | undefined): string | null =>
  s?.type === 'eval' && s.expr.type === 'id' && !s.expr.unitHint ? s.expr.name : null;

/** So many definitions are looked at, the nearest first. */
const MAX_DEFINICIONES = 25;

/** The names that a line takes from the sheet: the s of 3 m/s is a second, whatever else was called so. */
export function tomados({ reads, statement, result }: NodoHoja & Pick<GraphNode, 'reads'>): string[] {
  const { unidades = [] } = result ?? {};
  const deNumeros = unidades.length > 0 ? unidadesDeNumeros(statement) : null;
  return [...reads].filter((n) => !(unidades.includes(n) && deNumeros?.has(n)));
}

/** Where a name has its value for a formula: what defines it, and what has found it. */
export function deDonde(nombre: string, { id, doc: { graph } }: Sitio): NodoHoja[] {
  const aqui = graph.nodes.get(id);
  const { nodo, hallado } = aqui ? graph._resuelve(nombre, aqui.order, id) : {};
  return [nodo, hallado].flatMap((de) => (de && graph.nodes.get(de.id)) ?? []);
}

/** A formula and the definitions above it on which its value hangs; `conHallazgos`: and the equations that found a letter. */
export function deQueCuelga({ id: suyo, doc }: Sitio, conHallazgos = false): string[] {
  const { graph, regions } = doc;
  const vistos = new Set([suyo]);
  for (const id of vistos) {
    const linea = graph.nodes.get(id);
    const { hallados = [] } = regions?.get(id)?.lastResult ?? {};
    // «F = 30 N, a = 3 m/s²» takes no a from above, nor an m
    const propio = conHallazgos ? linea?.hallazgo : null;
    const unidades = propio && unidadesDeNumeros(linea!.statement);
    const esSuya = (n: string): boolean => !!propio?.nombres.includes(n) || !!unidades?.get(n);
    const tomadas = linea && vistos.size < MAX_DEFINICIONES ? tomados(linea).filter((n) => !esSuya(n)) : [];
    // V = IR has found the I with that R
    const pegadas = conHallazgos && linea?.hallazgo ? tomadas.flatMap((n) => letrasDe(n) ?? []) : [];
    for (const nombre of [...tomadas, ...pegadas]) {
      if (!conHallazgos && hallados.some((h) => h.nombre === nombre)) continue;
      const { nodo, hallado } = graph._resuelve(nombre, linea!.order, id);
      for (const de of [nodo, conHallazgos && hallado]) if (de) vistos.add(de.id);
    }
  }
  return [...vistos];
}

export interface Igualdad {
  left: Nodo;
  right: Nodo;
}

/** The equation that somebody wrote; with units alone on its right side it was read as a question. */
export const ecuacion = (s: Sentencia | null | undefined): Igualdad | undefined =>
  s?.type === 'eval' ? s.alt : s?.type === 'equation' && !s.symbolic ? s : undefined;

/** The same, also where an arrow asks it for a letter: F = m·a → a. */
export const igualdadDe = (s: Sentencia | null | undefined): Igualdad | undefined =>
  s?.type === 'equation' ? s : ecuacion(s);

/** What gives a name a value with «=», above a formula. */
export const dadaConIgual = (n: string, e: Sitio): NodoHoja | undefined =>
  ultimoAntes(e, ({ statement }) => {
    const { left } = ecuacion(statement) ?? {};
    return left?.type === 'id' && left.name === n;
  });

/** Whether a line with «=» gives a name another value below its definition. */
export function seDioDeNuevo(n: string, e: Sitio): boolean {
  const dada = dadaConIgual(n, e);
  const suya = dondeSeDa(n, e);
  return !!dada && !!suya && antes(e.doc.graph.nodes.get(suya.id)!.order, dada.order);
}
