import type { Documento, Region } from '../../core/documento/tipos';
import type { Ambito } from '../../core/evaluador/contexto';
import { type Fn, isBool, isFn, isMatrix, isQuantity, isTexto, type Valor } from '../../core/evaluador/valores';
import type { Definicion, GraphNode } from '../../core/grafo/tipos';
import { unidadDerivada } from '../../core/unidades/derivada';
import { bonito } from '../../core/unidades/formato';
import type { Quantity } from '../../core/unidades/tipos';
import type { ValorPy } from '../../math/algebra/sympy/celdas/tipos';
import type { ArbolPrograma } from '../../math/programa/bloques/tipos';
import { pide, TORV } from '../../torv';
import type { Entradas } from './tipos';

const IDENTIFICADOR = /^[\p{L}_][\p{L}\p{Nd}_]*$/u;
const RESERVADAS = new Set(
  'False None True and as assert async await break class continue def del elif else except finally for from global if import in is lambda nonlocal not or pass raise return try while with yield'.split(
    ' ',
  ),
);

/** The name under which a program reads a name of the sheet; null when Python cannot have it. */
function nombreEnCelda(nombre: string): string | null {
  const py = (TORV.SymPy?.nombrePy(nombre) ?? nombre).normalize('NFKC');
  // The engine keeps E, I or pi for its constants: in a program they are names like any other.
  const propio = py === `${nombre}_` && !RESERVADAS.has(nombre) ? nombre : py;
  return IDENTIFICADOR.test(propio) ? propio : null;
}

/** The unit in which Python receives the number, as people read it. */
const unidadSI = (q: Quantity): string => bonito(unidadDerivada(q.dim)?.texto ?? '');

/** 500 nm are 5e-7 m: what the change of unit leaves in the last digits is no number that anybody wrote. */
function sinCola(x: number): number {
  const corto = Number(x.toPrecision(15));
  return String(corto).length + 4 < String(x).length ? corto : x;
}

/** A value as Python takes it, with its unit when it can have one; null for what does not cross over. */
function aPython(v: Valor): { valor: ValorPy; unidad?: string } | null {
  if (isQuantity(v)) return Number.isFinite(v.si) ? { valor: sinCola(v.si), unidad: unidadSI(v) } : null;
  if (isBool(v)) return { valor: v.bool };
  if (isTexto(v)) return { valor: v.texto };
  if (!isMatrix(v)) return null;
  const filas = v.data.map((fila) => fila.map((c) => (isQuantity(c) ? sinCola(c.si) : Number.NaN)));
  const primera = v.data[0]?.[0];
  if (!filas.flat().every(Number.isFinite)) return null;
  return { valor: filas, unidad: isQuantity(primera) ? unidadSI(primera) : '' };
}

/** Python's form of a block program; null when it has none. */
function programa(doc: Documento, id: string, { esPrograma }: Fn, arriba: ReadonlySet<string>): string | null {
  const region = doc.regions.get(id);
  // a line that is being written counts: once it is saved, nothing is calculated again
  const prog = (region?.ahora ?? region?.data)?.prog;
  if (!esPrograma || !prog || !TORV.ProgramaPython) return null;
  try {
    return TORV.ProgramaPython.traduce(prog as ArbolPrograma, {
      soloDef: true,
      isFunction: (n) => doc.graph.isFunction(n),
      arriba,
    }).codigo;
  } catch {
    return null;
  }
}

/** The line that has found a name of the program, or looks for it, since the sheet defined it. */
function quienHalla(celda: Region, nombre: string): Pick<GraphNode, 'hallazgo'> | undefined {
  const { graph } = celda.doc;
  const { hallado } = graph._resuelve(nombre, celda.order(), celda.id);
  const py = hallado && nombreEnCelda(nombre);
  const loNombra =
    py &&
    String(celda.data.code)
      .match(/[\p{L}\p{Nd}_]+/gu)
      ?.includes(py);
  return loNombra ? graph.nodes.get(hallado.id) : undefined;
}

/** Takes for the cell what equations have found. False while one of them is still looking. */
export function tomaHallados(celda: Region, nombres: Iterable<string>, ambito: Ambito): boolean {
  const leidos = [...nombres].filter((n) => quienHalla(celda, n));
  for (const nombre of leidos) {
    try {
      ambito.get(nombre);
    } catch {
      // of several answers the region asks which one is meant
    }
  }
  return leidos.every((n) => quienHalla(celda, n)!.hallazgo!.soluciones);
}

/** What a name is worth in the program; nothing as long as somebody has to choose. */
function valorEnCelda(celda: Region, { name, value }: Definicion): Valor | undefined {
  if (!quienHalla(celda, name)) return value;
  try {
    return celda.doc.graph.scopeFor(celda.id).get(name);
  } catch {
    return undefined;
  }
}

/** What the sheet defines for the cell, with its Python name: of several definitions of one name, the nearest above it. */
function visibles(celda: Region): { nombre: string; id: string; value: Valor }[] {
  const { graph } = celda.doc;
  const lugar = celda.order();
  return graph.definitions().flatMap((d) => {
    const nombre = nombreEnCelda(d.name);
    const value = valorEnCelda(celda, d);
    if (!nombre || value === undefined || d.error || graph._resuelve(d.name, lugar, celda.id).nodo?.id !== d.id) {
      return [];
    }
    return { nombre, id: d.id, value };
  });
}

/** Everything that the cell sees and Python can hold. */
export function entradas(celda: Region): Entradas {
  const r: Entradas = { vars: {}, unidades: {}, preludio: '', funciones: [] };
  const todo = visibles(celda);
  for (const { nombre, value } of todo) {
    const py = isFn(value) ? null : aPython(value);
    if (!py) continue;
    r.vars[nombre] = py.valor;
    if (py.unidad !== undefined) r.unidades[nombre] = py.unidad;
  }
  const arriba = new Set(Object.keys(r.vars));
  const textos = todo.flatMap(({ nombre, id, value }) => {
    const texto = isFn(value) ? programa(celda.doc, id, value, arriba) : null;
    if (texto === null) return [];
    r.funciones.push(nombre);
    return texto;
  });
  r.preludio = textos.join('\n\n');
  return r;
}

/** What writes block programs as Python comes when the sheet has one that can be called; null when nothing is to come. */
export function traeTraductor({ doc }: Region): Promise<unknown> | null {
  const falta = !TORV.ProgramaPython && doc.graph.definitions().some((d) => isFn(d.value) && d.value.esPrograma);
  return falta ? pide('ProgramaPython').catch(() => null) : null;
}

/** Why a program misses a name that the sheet does define above it; null when the sheet does not. */
export function porqueFalta(celda: Region, nombre: string): string | null {
  const valor = visibles(celda).find((v) => v.nombre === nombre)?.value;
  if (!valor) return null;
  return isFn(valor)
    ? `las funciones de la hoja no llegan a Python. Escríbela aquí, con «def ${nombre}(x):»`
    : 'de la hoja solo llegan números, tablas de números y textos. Dale aquí su valor';
}

/** Two gatherings with the same key give the same run. Units take no part: 1 km and 1000 m are one value. */
export const claveDe = ({ vars, preludio }: Entradas): string => `${JSON.stringify(vars)}\u0001${preludio}`;

/** Every name that the cell may come to read. */
export const nombresDeLaHoja = ({ doc, id }: Region): Set<string> =>
  new Set(doc.graph.definitions().flatMap((d) => (d.id === id ? [] : d.name)));
