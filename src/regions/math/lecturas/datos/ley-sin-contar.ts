import { nombreTecleado } from '../../../../core/escritura';
import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { statementReads } from '../../../../core/lenguaje/nombres';
import { dimEq } from '../../../../core/unidades/dimension';
import { valorDicho } from '../../../../math/formulas/texfmt/coma';
import { conTodoDado } from '../../definiciones/asigna';
import { comoDefinicion } from '../../definiciones/como-definicion';
import { enCorto } from '../../definiciones/forma';
import { comoSiContara, loDado } from '../../definiciones/lo-dado';
import { letraPedida } from '../../definiciones/pregunta';
import { datosSinContar } from '../../definiciones/sin-contar';
import {
  antes,
  dadaConIgual,
  deQueCuelga,
  ecuacion,
  formulaDe,
  type NodoHoja,
  resultadoAqui,
  type Sitio,
  tomados,
  valorAqui,
} from '../../definiciones/sitio';
import { CAMBIA_TODAS, type EstadoFormula } from '../../vista';
import { estropeaDebajo } from '../debajo';
import { lecturaEn } from '../lectura';
import type { Duda, Otra } from '../lecturas';

/** A datum comes rounded to three figures. */
const esElMismo = (a: Valor, b: Valor): boolean =>
  isQuantity(a) && isQuantity(b) && dimEq(a.dim, b.dim) && Math.abs(a.si - b.si) <= 0.005 * Math.abs(a.si);

/** The names that the equations of a sheet have in front: on most sheets those are few, and every formula asks. */
const alFrente = new WeakMap<object, { cambios: number; nombres: ReadonlySet<string> }>();

function nombresAlFrente({ graph }: Sitio['doc']): ReadonlySet<string> {
  const sabidos = alFrente.get(graph);
  if (sabidos?.cambios === graph.cambios) return sabidos.nombres;
  const nombres = new Set(
    [...graph.nodes.values()].flatMap(({ statement }) => {
      const { left } = ecuacion(statement) ?? {};
      return left?.type === 'id' ? left.name : [];
    }),
  );
  alFrente.set(graph, { cambios: graph.cambios, nombres });
  return nombres;
}

/** A formula that gives no value to the name in front of it, and what it is as a definition. */
interface Ley {
  escrita: string;
  definida: string;
  /** Its data were given with «=» too. */
  conDatos: boolean;
}

/** «A = b·h/2» below an A that somebody still counts with, where it would give another one. */
function leySinContar(nombre: string, aqui: Sitio, sePide: boolean): Ley | null {
  const { graph } = aqui.doc;
  const [vale, ley, linea] = [valorAqui(nombre, aqui), dadaConIgual(nombre, aqui), graph.nodes.get(aqui.id)];
  const escrita = ley && formulaDe(ley.id, aqui);
  if (!vale || !escrita || !linea) return null;
  const deDonde = (n: string): NodoHoja[] => {
    const { nodo, hallado } = graph._resuelve(n, linea.order, aqui.id);
    return [nodo, hallado].flatMap((de) => (de && graph.nodes.get(de.id)) ?? []);
  };
  if (!deDonde(nombre).every((de) => antes(de.order, ley.order))) return null;
  const dado = loDado(aqui);
  const con = (doc: Sitio['doc']) => {
    // v = d/t asked for days by the tonne until both had their values
    const sitio = { id: aqui.id, doc };
    const _st = lecturaEn(sitio)(escrita);
    return { ...sitio, _st, lastResult: resultadoAqui(_st, sitio) };
  };
  const sitio = [con(aqui.doc), ...(dado ? [con(comoSiContara(dado, aqui).doc)] : [])].find(conTodoDado);
  if (!sitio) return null;
  const definida = comoDefinicion(escrita, sitio, true);
  const leida = lecturaEn(sitio)(definida);
  // F = m·a has found its a by that F
  if ([...statementReads(leida).vars].some((n) => deDonde(n).some((de) => de.id === ley.id))) return null;
  // who counts with a force may have given it for the a
  if (!sePide && letraPedida(sitio) !== nombre) return null;
  const { value } = resultadoAqui(leida, sitio);
  return value && !esElMismo(vale, value) ? { escrita, definida, conDatos: sitio.doc !== aqui.doc } : null;
}

/** The name that «A =» and «A = cm²» ask for. */
const pedido = ({ _st }: EstadoFormula): string | null =>
  _st?.type === 'eval' && _st.expr.type === 'id' ? _st.expr.name : null;

/** What makes of a law the definition that a formula counts with. */
function contandoLa({ escrita, definida, conDatos }: Ley, { latex }: EstadoFormula, sobre: string | null): Otra {
  if (conDatos) return { boton: 'Cambiar todas', ayuda: CAMBIA_TODAS, latex, todas: true };
  const ayuda = 'Con «=» la fórmula de arriba no da valor a la letra: pulsa para dárselo';
  const boton = `Usar ${enCorto(escrita)}`;
  return sobre === null
    ? { boton, ayuda, latex: `${definida}=${/=([^=]*)$/.exec(latex)?.[1] ?? ''}` }
    : { boton, ayuda, latex, encima: [definida], sobre };
}

/**
 * «A =» below «A = b·h/2», whose letters all have a value: it still answers with the A of another exercise. So with what is
 * calculated with that A.
 */
export function conLeySinContar(e: EstadoFormula): Duda[] {
  const { doc, lastResult } = e;
  const leyes = nombresAlFrente(doc);
  if (leyes.size === 0 || !lastResult?.display || lastResult.error) return [];
  for (const id of deQueCuelga(e)) {
    const linea = doc.graph.nodes.get(id);
    for (const nombre of linea ? tomados(linea).filter((n) => leyes.has(n)) : []) {
      const sePide = id === e.id && pedido(e) === nombre;
      const ley = leySinContar(nombre, { id, doc }, sePide);
      if (!ley || datosSinContar(e)?.nombres.includes(nombre)) continue;
      const vale = valorDicho(valorAqui(nombre, { id, doc })!);
      const otra = contandoLa(ley, e, sePide ? null : id);
      const aviso = `Calculado con el valor de antes, ${nombreTecleado(nombre)} = ${vale}: «${enCorto(ley.escrita)}» no da todavía otro.`;
      return [{ aviso, aLaVista: true, ...((otra.todas || !estropeaDebajo(otra, e)) && { otra }) }];
    }
  }
  return [];
}
