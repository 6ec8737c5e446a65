import { Evaluator } from '../../core/evaluador';
import type { Ambito } from '../../core/evaluador/contexto';
import { valueText } from '../../core/evaluador/muestra';
import { isFn, type Valor } from '../../core/evaluador/valores';
import type { Resultado } from '../../core/grafo/tipos';
import { AST } from '../../core/lenguaje';
import type { Sentencia } from '../../core/lenguaje/tipos';
import {
  comoDefinicion,
  formulaDe,
  hayIguales,
  iguala,
  nodosAntes,
  nombreAsignado,
  nombreConTodoDado,
  porSuLey,
  valorAqui,
} from './asigna';
import { leeFormula } from './lectura';
import type { EstadoFormula } from './vista';

/** «d = 5 m» and «t = 2 s» give no value: what a formula below them would answer if they did. */
export interface SinContar {
  nombres: string[];
  /** Those with no value at all: the letter was read as a unit, a constant or nothing. */
  sinValor: string[];
}

const PREGUNTA = /=\s*$|=[^=]+=/;

const texto = ({ value, display }: Resultado): string | undefined =>
  value === undefined ? display?.texto : valueText(value, { sig: 6 });

const lee = (s: Sentencia | null): Set<string> => {
  const { vars, funcs } = AST.statementReads(s);
  return new Set([...vars, ...funcs]);
};

/** The names whose last value above was written with «=», if the formula's answer hangs on them. */
export function datosSinContar(e: EstadoFormula): SinContar | null {
  const { id, doc, latex, _st } = e;
  const pregunta = _st?.type === 'define' ? !_st.params : _st?.type === 'eval' && PREGUNTA.test(latex);
  if (!pregunta || id === undefined || !doc?.regions || !hayIguales(doc as { regions: typeof doc.regions }))
    return null;
  // «F =» below F = m·a has a button of its own
  if (_st?.type === 'eval' && _st.expr.type === 'id' && porSuLey(_st.expr.name, e)) return null;
  const escritas = nodosAntes(e).map((n) => ({ ...n, latex: n.writes ? null : formulaDe(n.id, e) }));
  if (!escritas.some((n) => n.latex && iguala(n.latex))) return null;

  const { graph } = doc;
  const base = graph.scopeFor(id);
  const dados = new Map<string, Valor>();
  /** The data that a calculation asked for: «mv» is a product of two of them. */
  const leidos = new Set<string>();
  const ambito: Ambito = {
    get(n) {
      const dado = dados.get(n);
      if (dado !== undefined) leidos.add(n);
      return dado ?? base.get(n);
    },
    isLocal: (n) => base.isLocal?.(n) ?? false,
  };
  const isFunction = (n: string): boolean => {
    const dado = dados.get(n);
    return dado === undefined ? graph.isFunction(n) : isFn(dado);
  };
  const supuesto = { graph: { nodes: graph.nodes, scopeFor: () => ambito, isFunction } } as unknown as typeof doc;
  const da = (s: Sentencia | null): void => {
    if (s?.type !== 'define') return;
    const { value, error } = Evaluator.runStatement(s, ambito, {});
    if (value !== undefined && !error) dados.set(s.name, value);
  };

  for (const { id: suyo, writes, statement, latex: escrita } of escritas) {
    if (writes) {
      const depende = [...lee(statement)].some((n) => dados.has(n));
      for (const n of [writes].flat()) dados.delete(n);
      if (depende) da(statement);
    } else if (escrita && iguala(escrita)) {
      const sitio = { id: suyo, doc: supuesto, _st: statement, lastResult: doc.regions.get(suyo)?.lastResult ?? null };
      if (nombreAsignado(escrita, sitio) !== null || nombreConTodoDado(sitio))
        da(leeFormula(comoDefinicion(escrita, sitio, true), isFunction).sentencia);
    }
  }
  if (dados.size === 0) return null;

  const { sentencia } = leeFormula(latex, isFunction);
  leidos.clear();
  const con = Evaluator.runStatement(sentencia, ambito, {});
  if (leidos.size === 0) return null;
  const sin = Evaluator.runStatement(_st, base, {});
  if (con.needsSymbolic || (con.error ? sin.error : !sin.error && texto(con) === texto(sin))) return null;
  const nombres = [...leidos].filter((n) => !con.unidades?.includes(n));
  return nombres.length > 0 ? { nombres, sinValor: nombres.filter((n) => valorAqui(n, e) === undefined) } : null;
}
