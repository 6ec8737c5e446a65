import { Evaluator } from '../../../core/evaluador';
import type { Ambito } from '../../../core/evaluador/contexto';
import { esFactor } from '../../../core/evaluador/medidas';
import { isFn, isQuantity, type Valor } from '../../../core/evaluador/valores';
import type { Resultado } from '../../../core/grafo/tipos';
import { type Medida, medidasDe } from '../../../core/lenguaje/medidas';
import { statementReads } from '../../../core/lenguaje/nombres';
import type { Sentencia } from '../../../core/lenguaje/tipos';
import { TORV } from '../../../torv';
import { sinMoneda } from '../lecturas/escrituras/moneda';
import { lecturaEn } from '../lecturas/lectura';
import { nombreAsignado, nombreConTodoDado } from './asigna';
import { comoDefinicion } from './como-definicion';
import { DOS_IGUALES } from './forma';
import { esMedidaDada } from './medida-dada';
import { pedidosDebajo, sePideOtra } from './pregunta';
import { daIgual, primerIgual } from './primer-igual';
import { funcionDeNuevo } from './reglas';
import { ambitoAqui, deDonde, formulaDe, type NodoHoja, nodosAntes, type Sitio } from './sitio';

/** What a name would be if «=» gave it its value. */
interface Dado {
  /** None for a matrix with letters that are still to be found. */
  valor?: Valor;
  esMatriz: boolean;
  /** «M = n/V =» has answered what somebody asked for. */
  esRespuesta: boolean;
  /** The formula that says so, and what was given before and is read there. */
  id: string;
  lee: readonly Dado[];
}

/** What was given with «=» above a place of the sheet. */
export interface LoDado {
  nombres: ReadonlyMap<string, Dado>;
  /** The formula that gives a function another rule; null once something else was given too. */
  regla?: string | null;
}

/** The sheet as it would be if all that counted. `alLeer` hears of each name that is read. */
export function comoSiContara({ nombres }: LoDado, sitio: Sitio, alLeer?: (nombre: string) => void) {
  const base = ambitoAqui(sitio);
  const { graph } = sitio.doc;
  const ambito: Ambito = {
    get(n) {
      const valor = nombres.get(n)?.valor;
      if (valor !== undefined) alLeer?.(n);
      return valor ?? base.get(n);
    },
    isLocal: (n) => base.isLocal?.(n) ?? false,
  };
  const isFunction = (n: string): boolean => {
    const valor = nombres.get(n)?.valor;
    return valor === undefined ? graph.isFunction(n) : isFn(valor);
  };
  const resultaria = (_: string, s: Sentencia): Resultado => Evaluator.runStatement(s, ambito);
  const esMedida: typeof graph.esMedida = (m, desde) => nombres.has(m.nombre) || graph.esMedida(m, desde);
  const seDice: typeof graph.seDice = (n, desde) => graph.seDice(n, desde);
  const supuesta = { nodes: graph.nodes, scopeFor: () => ambito, isFunction, esMedida, seDice, resultaria };
  const doc = { graph: supuesta } as unknown as Sitio['doc'];
  return { ambito, doc, lee: lecturaEn({ id: sitio.id, doc }) };
}

/** The same with what a definition gives, if that is one. */
function con(dado: LoDado, s: Sentencia | null, ambito: Ambito, id: string, esRespuesta = false): LoDado {
  if (s?.type !== 'define') return dado;
  const { value, error } = Evaluator.runStatement(s, ambito);
  const valor = error ? undefined : value;
  const esMatriz = s.expr?.type === 'matrix';
  if (valor === undefined && !esMatriz) return dado;
  const { vars, funcs } = statementReads(s);
  const lee = [...vars, ...funcs].flatMap((n) => dado.nombres.get(n) ?? []);
  return { ...dado, nombres: new Map(dado.nombres).set(s.name, { valor, esMatriz, esRespuesta, id, lee }) };
}

/** The formulas that would have to give their values for some names to have theirs. */
export function quienesDan({ nombres }: LoDado, pedidos: readonly string[]): Set<string> {
  const dados = new Set(pedidos.flatMap((n) => nombres.get(n) ?? []));
  for (const { lee } of dados) for (const otro of lee) dados.add(otro);
  return new Set([...dados].map(({ id }) => id));
}

/** Where a name has its value, be it by «=». */
export function deDondeConIgual(nombre: string, sitio: Sitio, dado: LoDado | null): NodoHoja[] {
  const suyo = sitio.doc.graph.nodes.get(dado?.nombres.get(nombre)?.id ?? '');
  return suyo ? [suyo] : deDonde(nombre, sitio);
}

const sin = (dado: LoDado, nombres: readonly string[]): LoDado => ({
  ...dado,
  nombres: new Map([...dado.nombres].filter(([n]) => !nombres.includes(n))),
});

/**
 * What «=» gives the letters of a datum. V₂ := 2V has two of a volume V, but nobody has a normal force N 200 times: F := 200N are
 * newtons.
 */
export const dadoEnDato =
  (s: Sentencia | null | undefined, { nombres }: LoDado) =>
  (nombre: string): Valor | undefined => {
    const valor = nombres.get(nombre)?.valor;
    const esUnidad = (m: Medida): boolean => m.simbolos[0]!.nombre === nombre && !esFactor(m);
    return s && isQuantity(valor) && !valor.isDimensionless() && medidasDe(s).some(esUnidad) ? undefined : valor;
  };

/** What is given once one more formula has had its say. */
function tras(antes: LoDado, nodo: NodoHoja, { doc }: Sitio): LoDado {
  const { id, writes, statement, hallazgo, result } = nodo;
  const supuesto = comoSiContara(antes, { id, doc });
  // what an equation has found counts by itself, and not what was written before it; f(x) = 4x − x² may be another f
  const esRegla = funcionDeNuevo(formulaDe(id, { id, doc }) ?? '', { id, doc: supuesto.doc, _st: statement }) !== null;
  if (hallazgo?.soluciones && !hallazgo.deLinea && !esRegla && !sePideOtra(nodo, doc))
    return sin(antes, hallazgo.nombres);
  if (writes) {
    const { vars, funcs } = statementReads(statement);
    const depende =
      [...vars, ...funcs].some((n) => antes.nombres.get(n)?.valor !== undefined) &&
      !esMedidaDada(statement, result?.value, { id, doc }, dadoEnDato(statement, antes));
    return con(sin(antes, [writes].flat()), depende ? statement : null, supuesto.ambito, id);
  }
  const escrita = formulaDe(id, { id, doc });
  if (!escrita || !daIgual(escrita)) return antes;
  // x = [1, 2]; y = [3, 4]: below older values both are newer
  const varios = TORV.Remedios?.datosEnLinea(escrita, { id, doc });
  if (varios) {
    const conUna = (dado: LoDado, una: string): LoDado => con(dado, supuesto.lee(una), supuesto.ambito, id);
    return varios.reduce(conUna, { ...antes, regla: antes.regla === undefined ? id : null });
  }
  const lastResult = doc.regions?.get(id)?.lastResult ?? null;
  const sitio = { id, doc: supuesto.doc, _st: statement, lastResult };
  const esDato = !!(nombreAsignado(escrita, sitio) ?? nombreConTodoDado(sitio));
  if (!esDato && funcionDeNuevo(escrita, sitio) === null) return antes;
  const conValor = comoDefinicion(escrita, sitio, true);
  const definida = supuesto.lee(sinMoneda(conValor) ?? conValor);
  const regla = esDato || antes.regla === null ? null : id;
  return con({ ...antes, regla }, definida, supuesto.ambito, id, DOS_IGUALES.test(escrita));
}

/** What was given down to a formula: it holds as long as neither that one, nor any above it, nor what is asked below has changed. */
interface Paso {
  previo: Paso | null;
  de: readonly unknown[];
  dado: LoDado;
}
const pasos = new WeakMap<NodoHoja, Paso>();

/** What was given with «=» above a formula; null where nothing was. All formulas of a sheet ask, and each is read once for them. */
export function loDado(sitio: Sitio): LoDado | null {
  const desde = primerIgual(sitio);
  if (!desde) return null;
  const nodos = nodosAntes(sitio, desde);
  const piden = pedidosDebajo(nodos, sitio);
  let previo = null as Paso | null;
  for (const [i, nodo] of nodos.entries()) {
    const de = [nodo.statement, nodo.result, nodo.hallazgo, piden[i]];
    let paso: Paso | undefined = pasos.get(nodo);
    if (!paso || paso.previo !== previo || de.some((d, i) => d !== paso!.de[i])) {
      paso = { previo, de, dado: tras(previo?.dado ?? { nombres: new Map() }, nodo, sitio) };
      pasos.set(nodo, paso);
    }
    previo = paso;
  }
  return previo && previo.dado.nombres.size > 0 ? previo.dado : null;
}
