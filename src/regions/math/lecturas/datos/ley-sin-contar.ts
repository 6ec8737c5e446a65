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
function contandoLa(ley: Ley, { latex }: EstadoFormula, sobre: string | null): Otra {
  const { escrita, definida, despejada, conDatos } = ley;
  if (conDatos) return { boton: 'Cambiar todas', ayuda: CAMBIA_TODAS, latex, todas: true };
  const ayuda = 'Con «=» la fórmula de arriba no da valor a la letra: pulsa para dárselo';
  const boton = `Usar ${enCorto(escrita)}`;
  const unidad = /=([^=]*)$/.exec(latex)?.[1] ?? '';
  if (despejada && !unidad.trim()) return { boton, ayuda, latex: definida };
  return sobre === null && !despejada
    ? { boton, ayuda, latex: `${definida}=${unidad}` }
    : { boton, ayuda, latex, encima: [definida], ...(sobre !== null && { sobre }) };
}

/**
 * «A =» below «A = b·h/2», whose letters all have a value: it still answers with the A of another exercise. So with what is
 * calculated with that A.
 */
export function conLeySinContar(e: EstadoFormula): Duda[] {
  const { doc, lastResult, _st } = e;
  const leyes = nombresAlFrente(doc);
  if (!lastResult?.display || lastResult.error) return [];
  const suyo = nombrePedido(_st);
  if (leyes.size === 0 && suyo === null) return [];
  for (const id of deQueCuelga(e)) {
    const linea = doc.graph.nodes.get(id);
    for (const nombre of linea ? tomados(linea).filter((n) => leyes.has(n) || n === suyo) : []) {
      const sePide = id === e.id && nombre === suyo;
      const ley =
        leyAlFrente(nombre, { id, doc }, sePide) ??
        (sePide
          ? (leyParaDespejar(nombre, e, !!_st && 'unit' in _st && !!_st.unit) ?? formulaConDatosNuevos(nombre, e))
          : null);
      const escrita = ley?.escrita ?? (sePide ? leyQueNoSeCuenta(nombre, e) : null);
      if (escrita === null || datosSinContar(e)?.nombres.includes(nombre)) continue;
      const vale = valorDicho(valorAqui(nombre, { id, doc })!);
      const aviso = `Calculado con el valor de antes, ${nombreTecleado(nombre)} = ${vale}: «${enCorto(escrita)}» no da todavía otro.`;
      if (!ley || ley.mezcla) return [{ aviso, aLaVista: true }];
      const otra = contandoLa(ley, e, sePide ? null : id);
      return [{ aviso, aLaVista: true, ...((otra.todas || !estropeaDebajo(otra, e)) && { otra }) }];
    }
  }
  return [];
}
