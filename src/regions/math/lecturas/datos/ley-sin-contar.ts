import { nombreTecleado } from '../../../../core/escritura';
import { valorDicho } from '../../../../math/formulas/texfmt/coma';
import { enCorto } from '../../definiciones/forma';
import { datosSinContar } from '../../definiciones/sin-contar';
import { deQueCuelga, ecuacion, nombrePedido, type Sitio, tomados, valorAqui } from '../../definiciones/sitio';
import { CAMBIA_TODAS, type EstadoFormula } from '../../vista';
import { estropeaDebajo } from '../debajo';
import type { Duda, Otra } from '../lecturas';
import { formulaConDatosNuevos } from './formula-con-datos-nuevos';
import { leyAlFrente } from './ley-al-frente';
import { leyParaDespejar } from './ley-para-despejar';
import { leyQueNoSeCuenta } from './ley-que-no-se-cuenta';
import type { Ley } from './otra-ley';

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

/** What makes of a law the definition that a formula counts with. */
function contandoLa(ley: Ley, { latex }: EstadoFormula, sobre: string | null): Otra | null {
  const { escrita, definida, despejada, conDatos, conDatosViejos, antes = [] } = ley;
  if (definida === undefined) return null;
  if (conDatos) return { boton: 'Cambiar todas', ayuda: CAMBIA_TODAS, latex, todas: true };
  const ayuda = conDatosViejos
    ? 'Calcula de nuevo con los datos más nuevos'
    : 'Con «=» la fórmula de arriba no da valor a la letra: pulsa para dárselo';
  const como = { boton: `Usar ${enCorto(escrita)}`, ayuda };
  const unidad = /=([^=]*)$/.exec(latex)?.[1] ?? '';
  const aqui = sobre === null && (!despejada || !unidad.trim());
  if (!aqui) return { ...como, latex, encima: [...antes, definida], ...(sobre !== null && { sobre }) };
  return {
    ...como,
    latex: despejada ? definida : `${definida}=${unidad}`,
    ...(antes.length > 0 && { encima: antes }),
  };
}

/** What else could give another value to a name that a line asks for. */
const otraLey = (nombre: string, e: EstadoFormula): Ley | null =>
  leyParaDespejar(nombre, e, !!e._st && 'unit' in e._st && !!e._st.unit) ??
  formulaConDatosNuevos(nombre, e) ??
  leyQueNoSeCuenta(nombre, e);

const porque = ({ escrita, conDatosViejos }: Ley): string =>
  conDatosViejos ? `los datos de «${enCorto(escrita)}» son más nuevos` : `«${enCorto(escrita)}» no da todavía otro`;

/** «s =» below K = s² and a newer K: none of the answers that the older one had is meant, and the law is solved again. */
export function resueltaConDatosViejos(nombre: string, e: EstadoFormula): { dice: string; otra: Otra } | null {
  const ley = leyParaDespejar(nombre, e, false);
  const otra = ley?.conDatosViejos ? contandoLa(ley, e, nombrePedido(e._st) === nombre ? null : e.id) : null;
  return ley && otra && { dice: porque(ley), otra };
}

/**
 * «A =» below «A = b·h/2», whose letters all have a value: it still answers with the A of another exercise. So with what is
 * calculated with that A.
 */
export function conLeySinContar(e: EstadoFormula): Duda[] | null {
  const { doc, lastResult, _st } = e;
  const leyes = nombresAlFrente(doc);
  if (!lastResult?.display || lastResult.error) return null;
  const suyo = nombrePedido(_st);
  if (leyes.size === 0 && suyo === null) return null;
  for (const id of deQueCuelga(e)) {
    const linea = doc.graph.nodes.get(id);
    for (const nombre of linea ? tomados(linea).filter((n) => leyes.has(n) || n === suyo) : []) {
      const sePide = id === e.id && nombre === suyo;
      const ley = leyAlFrente(nombre, { id, doc }, sePide) ?? (sePide ? otraLey(nombre, e) : null);
      if (!ley || datosSinContar(e)?.nombres.includes(nombre)) continue;
      const vale = valorDicho((valorAqui(nombre, { id, doc }) ?? lastResult.value)!);
      const aviso = `Calculado con el valor de antes, ${nombreTecleado(nombre)} = ${vale}: ${porque(ley)}.`;
      const otra = contandoLa(ley, e, sePide ? null : id);
      return [{ aviso, aLaVista: true, ...(otra && (otra.todas || !estropeaDebajo(otra, e)) && { otra }) }];
    }
  }
  return null;
}
