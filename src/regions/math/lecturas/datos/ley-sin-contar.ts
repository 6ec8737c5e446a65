import { nombreTecleado } from '../../../../core/escritura';
import { letrasDe } from '../../../../core/lenguaje/letras';
import { valorDicho } from '../../../../math/formulas/texfmt/coma';
import { enCorto } from '../../definiciones/forma';
import { pideValor } from '../../definiciones/pregunta';
import { datosSinContar } from '../../definiciones/sin-contar';
import { deQueCuelga, ecuacion, nombrePedido, type Sitio, tomados, valorAqui } from '../../definiciones/sitio';
import { CAMBIA_TODAS, type EstadoFormula } from '../../vista';
import { estropeaDebajo } from '../debajo';
import type { Duda, Otra } from '../lecturas';
import { formulaConDatosNuevos, formulaDeOtroEjercicio } from './formula-con-datos-nuevos';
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
  const { escrita, definida, despejada, en, conDatos, conDatosViejos, antes = [] } = ley;
  if (definida === undefined) return null;
  if (conDatos) return { boton: 'Cambiar todas', ayuda: CAMBIA_TODAS, latex, todas: true };
  const ayuda = conDatosViejos
    ? 'Calcula de nuevo con los datos más nuevos'
    : 'Con «=» la fórmula de arriba no da valor a la letra: pulsa para dárselo';
  const como = { boton: `Usar ${enCorto(escrita)}`, ayuda };
  if (en !== undefined) return { ...como, latex: definida, en };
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
  const otra = ley ? contandoLa(ley, e, nombrePedido(e._st) === nombre ? null : e.id) : null;
  return ley && otra && { dice: porque(ley), otra };
}

/** What is said of a name that still has an older value, and the law by which it has another one above a line. */
function conElDeAntes(nombre: string, ley: Ley, e: EstadoFormula, sobre: string | null): Duda {
  const vale = valorDicho((valorAqui(nombre, { id: sobre ?? e.id, doc: e.doc }) ?? e.lastResult!.value)!);
  const aviso = `Calculado con el valor de antes, ${nombreTecleado(nombre)} = ${vale}: ${porque(ley)}.`;
  const otra = contandoLa(ley, e, sobre);
  return { aviso, aLaVista: true, ...(otra && (otra.todas || !estropeaDebajo(otra, e)) && { otra }) };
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
    // E := ½mv² counts with the v too
    const sueltas = (n: string): string[] => (valorAqui(n, { id, doc }) ? [n] : (letrasDe(n) ?? [n]));
    const nombres = linea ? tomados(linea).flatMap(sueltas) : [];
    for (const nombre of nombres.filter((n) => leyes.has(n) || n === suyo)) {
      const sePide = id === e.id && nombre === suyo;
      const ley = leyAlFrente(nombre, { id, doc }, sePide) ?? (sePide ? otraLey(nombre, e) : null);
      if (!ley || datosSinContar(e)?.nombres.includes(nombre)) continue;
      return [conElDeAntes(nombre, ley, e, sePide ? null : id)];
    }
  }
  return null;
}

/** A second «F = m·a =» below new data for m, v and t: it is still calculated with the a := v/t of the exercise before. */
export function conFormulaDeAntes(e: EstadoFormula): Duda[] | null {
  const { doc, id, lastResult, _st: s } = e;
  const linea = doc.graph.nodes.get(id);
  const calcula = s?.type === 'define' ? !s.params : pideValor(s);
  // what a press would write is asked once it stands there
  if (!calcula || !linea || linea.statement !== s || lastResult?.value === undefined) return null;
  const leidas = tomados(linea).flatMap((n) => (valorAqui(n, e) ? n : (letrasDe(n) ?? [])));
  // who asks for F is answered above
  for (const nombre of leidas.filter((n) => n !== linea.writes && n !== nombrePedido(s))) {
    const ley = formulaDeOtroEjercicio(nombre, e);
    if (ley && !datosSinContar(e)?.nombres.includes(nombre)) return [conElDeAntes(nombre, ley, e, id)];
  }
  return null;
}
