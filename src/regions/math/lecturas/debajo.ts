import { isFn, isQuantity, type Valor } from '../../../core/evaluador/valores';
import type { GraphNode, Resultado } from '../../../core/grafo/tipos';
import { AST } from '../../../core/lenguaje';
import { medidasDe, nombresSueltos } from '../../../core/lenguaje/medidas';
import type { Nodo } from '../../../core/lenguaje/tipos';
import { isUnit } from '../../../core/unidades/lee';
import { TORV } from '../../../torv';
import { enSuTurno } from '../../base/turno';
import { esMedidaDada } from '../definiciones/medida-dada';
import { sePideOtra } from '../definiciones/pregunta';
import {
  antes,
  deQueCuelga,
  formulaDe,
  type NodoHoja,
  resultadoAqui,
  type Sitio,
  valorAqui,
} from '../definiciones/sitio';
import type { MathRegion } from '../region';
import { nombreDe } from './con-sentido';
import { conSusListas } from './datos/listas-juntas';
import { lecturaEn } from './lectura';
import type { Otra } from './lecturas';
import { loMide } from './letras/letras-de-libro';

/** What a press writes. */
type Escrita = Pick<Otra, 'latex' | 'en' | 'encima'>;

/** A value with a unit that can have its name. A plain number says nothing: its data may lack their units. */
export const mideAlgo = (valor: Valor | undefined, nombre: string | undefined): boolean =>
  isQuantity(valor) && !valor.isDimensionless() && loMide(nombre, valor) !== false;

const esSistema = (n: Nodo | null | undefined): boolean => n?.type === 'call' && n.name === 'resolver';

/**
 * Whether a press would leave a formula further down with less sense than it has: an error in place of its value, another kind
 * of quantity than its name stands for, or nothing left to look for.
 */
export function estropeaDebajo(escrita: Escrita, sitio: Sitio): boolean {
  const { id, doc, lastResult } = sitio;
  const { latex, en, encima = [] } = conSusListas(escrita, sitio);
  // who writes the last line of a sheet, as one does mostly, waits for nothing
  const aqui = doc.graph.nodes.get(en ?? id);
  const hayDebajo = aqui && [...doc.graph.nodes.values()].some((n) => n.reads.size > 0 && antes(aqui.order, n.order));
  // what reads the letters of a system has no value until that is solved, though it may still show one
  if (!hayDebajo || aqui.hallazgo?.enSistema) return false;
  const lee = lecturaEn({ id: en ?? id, doc });
  const escritas = [...encima, latex].flatMap((l) => lee(l) ?? []);
  // nor what reads the k of k = ln 2/5730, which is looked for again, or the letters of a system with another equation
  const [otra] = escritas.slice(-1);
  const busca = otra?.type === 'equation' || (!!otra && 'expr' in otra && esSistema(otra.expr));
  if (busca && aqui.hallazgo?.nombres.every((n) => AST.statementReads(otra).vars.has(n))) return false;
  const conRespuesta = ({ hallazgo: h }: GraphNode): boolean => !!h?.soluciones && !h.deLinea;
  // A·B without the matrices above it, or with the A of another exercise, is no answer to lose
  const sinDatos = (id: string): boolean => {
    const r = doc.regions?.get(id);
    return r?.type === 'math' && !!TORV.Remedios?.datosSinContar(r as unknown as MathRegion)?.nombres.length;
  };
  // nor are the amperes of |A| above which the matrix A gets its value now
  const nuevas = escritas.flatMap((s) => (s.type === 'define' && isUnit(s.name) ? s.name : []));
  const eraUnidad = ({ statement: s }: GraphNode): boolean =>
    !!s && nombresSueltos(s).some(({ name }) => nuevas.includes(name) && valorAqui(name, { id, doc }) === undefined);
  // below an A := 3 cm² that a law further up needs, the press writes I := 5A anew: it stays a current
  const conEsaUnidad = ({ id, statement: s }: NodoHoja): boolean =>
    !!s &&
    medidasDe(s).some(({ simbolos }) => simbolos.some(({ nombre }) => nuevas.includes(nombre))) &&
    esMedidaDada(s, resultadoAqui(s, { id, doc }).value, { id, doc }, () => undefined);
  const seEscriben = encima.length > 0 ? [...doc.graph.nodes.values()].filter(conEsaUnidad).map((n) => n.id) : [];
  const queda = (id: string): boolean =>
    seEscriben.length > 0 && deQueCuelga({ id, doc }).some((de) => seEscriben.includes(de));
  const vale = (n: GraphNode): boolean => {
    const { id, result: r } = n;
    const valeAlgo = !!r && !r.error && !r.needsSymbolic && r.value !== undefined;
    return valeAlgo && !sinDatos(id) && !eraUnidad(n) && !queda(id);
  };
  const peor = (nodo: GraphNode, ahora: Resultado): boolean => {
    const { value } = nodo.result!;
    const latex = formulaDe(nodo.id, { id, doc }) ?? '';
    const nombre = nombreDe({ _st: nodo.statement, lastResult: nodo.result, latex });
    const mide = mideAlgo(value, nombre);
    if (ahora.error || ahora.value === undefined) return mide || ahora.errorName !== 'ErrorDimensional';
    return (mide && !mideAlgo(ahora.value, nombre)) || isFn(value) !== isFn(ahora.value);
  };
  return doc.graph
    .supone(en ?? id, escritas, (n) => vale(n) || conRespuesta(n))
    .some(({ nodo, ahora, sinPregunta }) =>
      // a datum without value needs it more than an equation that has found it
      vale(nodo) ? peor(nodo, ahora) : sinPregunta && lastResult?.value !== undefined && !sePideOtra(nodo, doc),
    );
}

/** What is offered above may spoil a formula that has changed: those that it reads are asked again. */
export function revisaOfertas({ id, doc }: MathRegion): void {
  const { order, reads = [] } = doc.graph.nodes.get(id) ?? {};
  for (const nombre of order ? reads : []) {
    const { nodo, hallado } = doc.graph._resuelve(nombre, order!, id);
    for (const de of [nodo, hallado]) {
      const r = de && doc.regions.get(de.id);
      if (r?.el?.querySelector('.torv-err-fix')) enSuTurno(r as unknown as MathRegion);
    }
  }
}
