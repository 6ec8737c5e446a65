import { variableOFallo } from '../../core/evaluador/variables';
import type { Hallazgo } from '../../core/grafo/tipos';
import { statementReads } from '../../core/lenguaje/nombres';
import { isUnit } from '../../core/unidades/registro';
import { alcanzable, TORV } from '../../torv';
import { nombreAsignado } from './definiciones/asigna';
import { faltaAqui } from './definiciones/ley';
import { valorAqui } from './definiciones/sitio';
import type { MathRegion } from './region';

/** The letters that the engine may find a value for, before it says which. */
function porHallar({ _st, doc, id }: MathRegion): string[] {
  const ambito = doc.graph.scopeFor(id);
  const letras = [...statementReads(_st).vars];
  const abiertas = letras.filter((n) => variableOFallo(n, ambito, null) === undefined);
  const sinUnidades = abiertas.filter((n) => !isUnit(n));
  const pedidas =
    _st && 'tail' in _st && _st.tail ? letras.filter((n) => _st.tail!.split(/[^\p{L}\p{N}_]+/u).includes(n)) : [];
  return [pedidas, sinUnidades, abiertas, letras].find((l) => l.length > 0) ?? [];
}

/** Until a system is solved, what its letters were worth before it counts no more below it. */
function enSistema(suyo: Hallazgo | null, r: MathRegion): Hallazgo | null {
  const { graph } = r.doc;
  const { letras = [], sonCurvas } = TORV.Remedios?.sistemaDe(r) ?? {};
  const valores = letras.flatMap((n) => {
    const { hallado } = graph._resuelve(n, r.order(), r.id);
    const v = (hallado && graph.nodes.get(hallado.id)?.hallazgo?.soluciones?.[0]?.[n]) ?? valorAqui(n, r);
    return v ? [[n, v] as const] : [];
  });
  if (sonCurvas || valores.length === 0) return suyo;
  const antes = Object.fromEntries(valores);
  const soluciones = (suyo?.soluciones ?? [{}]).map((s) => ({ ...antes, ...s }));
  return { nombres: Object.keys(soluciones[0]!), soluciones, enSistema: true };
}

/** What a formula has found for the lines below it, or that the engine is still to say. */
export function loHallado(r: MathRegion): Hallazgo | null {
  const { _symbolic: s, _st, latex, parseError } = r;
  if (!r.lastResult?.needsSymbolic) return enSistema(null, r);
  // h = ½·g·t² shows no answer before «g = 9,8 m/s²» counts, and gives none
  if (TORV.Remedios?.datosSinContar(r)?.sinValor.length) return enSistema(null, r);
  if (s && !s.pending) return enSistema((s.ok && s.hallazgo) || null, r);
  const pregunta = !parseError && alcanzable('SymPy') && !nombreAsignado(latex, r) && !faltaAqui(r);
  const nombres = pregunta ? porHallar(r) : [];
  return nombres.length > 0 ? { nombres, soluciones: null } : enSistema(null, r);
}
