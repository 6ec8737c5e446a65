import { nombreTecleado } from '../../../../core/escritura';
import { esConstanteJunto } from '../../../../core/evaluador/constante-o-letra';
import type { Ambito } from '../../../../core/evaluador/contexto';
import { queMiden } from '../../../../core/evaluador/miden';
import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { statementReads } from '../../../../core/lenguaje/nombres';
import type { Nodo, Sentencia } from '../../../../core/lenguaje/tipos';
import { dimEq } from '../../../../core/unidades/dimension';
import { quantity } from '../../../../core/unidades/magnitud';
import { valorDicho } from '../../../../math/formulas/texfmt/coma';
import { conTodoDado } from '../../definiciones/asigna';
import { comoDefinicion } from '../../definiciones/como-definicion';
import { enCorto, paraLetra, sinPregunta } from '../../definiciones/forma';
import { incognitas, NUMEROS, nombresDe, sinMedidas } from '../../definiciones/incognitas';
import { comoSiContara, loDado } from '../../definiciones/lo-dado';
import { leyCon } from '../../definiciones/por-su-ley';
import { datoDe, esDeFisica, letraPedida, nombrePedido, sinPegar, yaSirvio } from '../../definiciones/pregunta';
import { datosSinContar } from '../../definiciones/sin-contar';
import {
  ambitoAqui,
  antes,
  dadaConIgual,
  deQueCuelga,
  ecuacion,
  formulaDe,
  type Igualdad,
  type NodoHoja,
  nodosAntes,
  resultadoAqui,
  type Sitio,
  tomados,
  valorAqui,
  valorCon,
} from '../../definiciones/sitio';
import { CAMBIA_TODAS, type EstadoFormula } from '../../vista';
import { estropeaDebajo } from '../debajo';
import { lecturaEn } from '../lectura';
import type { Duda, Otra } from '../lecturas';
import { loMide } from '../letras/letras-de-libro';

/** A datum comes rounded to three figures. */
const esElMismo = (a: Valor, b: Valor): boolean =>
  isQuantity(a) && isQuantity(b) && dimEq(a.dim, b.dim) && Math.abs(a.si - b.si) <= 0.005 * Math.abs(a.si);

/** Whether both sides of a law are worth the same. */
function seCumple({ left, right }: Igualdad, ambito: Ambito): boolean {
  const [a, b] = [valorCon(left, ambito), valorCon(right, ambito)];
  return !!a && !!b && esElMismo(a, b);
}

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

/** A formula that gives no value to a name, and what it is once it does: A := b·h/2, and d = v·t solved for the v. */
interface Ley {
  escrita: string;
  definida: string;
  despejada?: true;
  /** Its data were given with «=» too. */
  conDatos: boolean;
  /** Another of its letters is out of date as well. */
  mezcla?: boolean;
}

/** Where a name has its value for a formula: what defines it, and what has found it. */
function deDonde(nombre: string, { id, doc: { graph } }: Sitio): NodoHoja[] {
  const aqui = graph.nodes.get(id);
  const { nodo, hallado } = aqui ? graph._resuelve(nombre, aqui.order, id) : {};
  return [nodo, hallado].flatMap((de) => (de && graph.nodes.get(de.id)) ?? []);
}

/** «A = b·h/2» below an A that somebody still counts with, where it would give another one. */
function leySinContar(nombre: string, aqui: Sitio, sePide: boolean): Ley | null {
  const [vale, ley] = [valorAqui(nombre, aqui), dadaConIgual(nombre, aqui)];
  const escrita = ley && formulaDe(ley.id, aqui);
  if (!vale || !escrita) return null;
  if (!deDonde(nombre, aqui).every((de) => antes(de.order, ley.order))) return null;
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
  if ([...statementReads(leida).vars].some((n) => deDonde(n, aqui).some((de) => de.id === ley.id))) return null;
  // who counts with a force may have given it for the a
  if (!sePide && letraPedida(sitio) !== nombre) return null;
  const { value } = resultadoAqui(leida, sitio);
  return value && !esElMismo(vale, value) ? { escrita, definida, conDatos: sitio.doc !== aqui.doc } : null;
}

/** What an equation says, and a definition too: below d := v·t a newer d is another exercise with the same law. */
const comoLey = (s: Sentencia | null | undefined): Igualdad | undefined =>
  s?.type === 'define' && s.expr && !s.params && datoDe(s) === null
    ? { left: { type: 'id', name: s.name }, right: s.expr }
    : s?.type === 'equation'
      ? s
      : ecuacion(s);

/** So many lines are looked at. */
const MAX_LINEAS = 25;

/** A line and those that it counts with. */
function cuentaCon(linea: NodoHoja, doc: Sitio['doc']): ReadonlySet<string> {
  const vistas = new Set([linea.id]);
  for (const una of vistas) {
    const lee = doc.graph.nodes.get(una);
    for (const n of lee && vistas.size < MAX_LINEAS ? tomados(lee) : [])
      for (const de of deDonde(n, { id: una, doc })) vistas.add(de.id);
  }
  return vistas;
}

/** Whether a line counts with what another one gives: who sets d := 2·v·t goes on from the v that d = v·t has found. */
const sigueDe = (linea: NodoHoja, { id, doc }: Sitio): boolean => cuentaCon(linea, doc).has(id);

/** T = C + I below a newer C, where the I still comes of the older one: no press mends both. */
function mezclaria(letras: readonly string[], desde: NodoHoja, aqui: Sitio): boolean {
  const { doc } = aqui;
  const esNueva = (n: string): boolean => deDonde(n, aqui).some((de) => antes(desde.order, de.order));
  const viejas = letras.filter((n) => !esNueva(n)).flatMap((n) => deDonde(n, aqui));
  const deAntes = viejas.flatMap((de) => [...cuentaCon(de, doc)].filter((id) => id !== de.id));
  return deAntes.some((id) => [doc.graph.nodes.get(id)?.writes ?? []].flat().some((n) => esNueva(n)));
}

/**
 * «v =» below an older v and d = v·t, whose other letters were all given after that v and contradict it: the law is to be
 * solved for the v. So is one that has found its v, once any of them is newer.
 */
function leyParaDespejar(nombre: string, aqui: Sitio, conUnidad: boolean): Ley | null {
  const [suyos, dado] = [deDonde(nombre, aqui), loDado(aqui)];
  if (suyos.length === 0 || esDeFisica(nombre, aqui)) return null;
  const tras =
    (viejos: readonly NodoHoja[]) =>
    ({ order }: NodoHoja): boolean =>
      viejos.every((de) => antes(de.order, order));
  for (const conIgual of dado ? [null, dado] : [null]) {
    const sitio = { id: aqui.id, doc: conIgual ? comoSiContara(conIgual, aqui).doc : aqui.doc };
    const vale = (n: string) => valorAqui(n, sitio);
    const ley = leyCon(nombre, sitio, (n) => vale(n) !== undefined, comoLey);
    const suya = ley && formulaDe(ley.id, aqui);
    const loHallo = !!ley && suyos.some(({ id }) => id === ley.id);
    if (!suya || !tras(suyos.filter(({ id }) => id !== ley.id))(ley)) continue;
    // what somebody asked a law for belongs to his exercise, unless it is the answer that stands here
    const deMas = loHallo ? /\\to(?![a-z]).*$/ : /^$/;
    const escrita = sinPregunta(suya.replace(/\\coloneqq?(?![a-z])/, '=').replace(deMas, ''));
    const lados = ecuacion(lecturaEn(sitio)(escrita));
    if (!lados || (lados.left.type === 'id' && lados.left.name === nombre)) continue;
    const daElDato = (n: string): NodoHoja[] => {
      const suyo = aqui.doc.graph.nodes.get(conIgual?.nombres.get(n)?.id ?? '');
      return suyo ? [suyo] : deDonde(n, aqui);
    };
    const datos = incognitas(lados, sitio, nombre)
      .filter((n) => n !== nombre && !esDeFisica(n, sitio))
      .map(daElDato)
      .filter((de) => de.length > 0);
    // F = m·a below an m and an a has given that F itself, and contradicts no m
    if (datos.some((de) => de.some(({ id }) => id === ley.id))) continue;
    // what a law has answered with belongs to its own exercise
    const esNuevo = tras(ley.hallazgo || ley.statement?.type === 'define' ? [ley] : suyos);
    const nuevos = datos.filter((de) => de.some(esNuevo));
    if (nuevos.length === 0 || (nuevos.length < datos.length && !loHallo)) continue;
    if (loHallo && nuevos.flat().some((de) => esNuevo(de) && sigueDe(de, { ...aqui, id: ley.id }))) continue;
    // V = 4/3·π·r³ below a V that has served may give another one
    const { name } = lados.left.type === 'id' ? lados.left : {};
    if (name && daElDato(name).every((de) => antes(de.order, ley.order)) && yaSirvio(name, { ...aqui, id: ley.id }))
      continue;
    const [left, right] = [sinPegar(lados.left, sitio), sinPegar(lados.right, sitio)];
    const ambito = ambitoAqui(sitio);
    const dim = queMiden([{ type: 'cmp', op: '=', left, right }], [nombre], ambito)?.get(nombre)?.dim;
    const viejo = vale(nombre);
    if (!dim || !isQuantity(viejo) || loMide(nombre, dim) === false) continue;
    // V = L asks for the litres of an older volume, and for no voltage
    if (dimEq(viejo.dim, dim, true) ? seCumple({ left, right }, ambito) : conUnidad) continue;
    return { escrita, definida: paraLetra(escrita, nombre).latex, despejada: true, conDatos: conIgual !== null };
  }
  return null;
}

/** What a line calculates for a name: F := m·a, «F = m·a =», and F = m·a where that F was looked for. */
function calculoDe(nombre: string, s: Sentencia | null | undefined): Nodo | null {
  if (s?.type === 'define') return s.name === nombre && !s.params && datoDe(s) === null ? s.expr : null;
  if (s?.type === 'eval' && s.nombre === nombre) return s.expr;
  const { left, right } = ecuacion(s) ?? {};
  return left?.type === 'id' && left.name === nombre && right ? right : null;
}

/** «F =» below F := m·a, whose m has been given anew since: another exercise by the same formula. */
function formulaConDatosNuevos(nombre: string, aqui: Sitio): Ley | null {
  const { doc } = aqui;
  const [suya] = deDonde(nombre, aqui).sort((a, b) => (antes(a.order, b.order) ? 1 : -1));
  const calculo = suya && calculoDe(nombre, suya.statement);
  const formula = calculo && formulaDe(suya.id, aqui);
  if (!formula) return null;
  const alli = { id: suya.id, doc };
  const letras = nombresDe(sinMedidas(calculo, alli), alli);
  const nuevos = letras.flatMap((n) => deDonde(n, aqui)).filter((de) => antes(suya.order, de.order));
  // x := y, where y := x + 1 stands above, goes on from that y
  if (nuevos.length === 0 || nuevos.some((de) => sigueDe(de, alli))) return null;
  const { statement } = suya;
  // «P = V·I = W» asked for watts: who asks anew says his own unit
  const enUnidad = !!statement && 'unit' in statement && !!statement.unit;
  const escrita = enUnidad ? formula.replace(/((?:\\coloneqq?|=).*)=[^=]*$/s, '$1') : sinPregunta(formula);
  const definida = statement?.type === 'define' ? escrita : comoDefinicion(escrita, aqui, true);
  const { value } = resultadoAqui(lecturaEn(aqui)(definida), aqui);
  const vale = valorAqui(nombre, aqui);
  // below r := 5 % the volume of an older radius r is meant
  if (!isQuantity(value) || !isQuantity(vale) || !dimEq(value.dim, vale.dim) || esElMismo(vale, value)) return null;
  // below I_2 := V/R, with the newer R, the I is the older one
  const conOtroNombre = nodosAntes(aqui, suya.order).some(
    ({ id, statement, result }) =>
      id !== suya.id &&
      statement?.type === 'define' &&
      datoDe(statement) === null &&
      !!result?.value &&
      esElMismo(result.value, value),
  );
  return conOtroNombre ? null : { escrita, definida, conDatos: false, mezcla: mezclaria(letras, suya, aqui) };
}

/** What g is worth for who has not written it down. */
const GRAVEDAD = quantity(9.8, 'm/s^2');

/**
 * «P =» below an older P and P = P₀ + d·g·h, whose other letters have their values, some of them newer than that P: only the g
 * is missing, or its units do not fit. The law gives no P, and the older one belongs to another exercise.
 */
function leyQueNoSeCuenta(nombre: string, aqui: Sitio): string | null {
  const [suyos, ley, dado] = [deDonde(nombre, aqui), dadaConIgual(nombre, aqui), loDado(aqui)];
  const [{ right } = {}, viejo] = [ecuacion(ley?.statement), valorAqui(nombre, aqui)];
  // a law that has found one of its letters lacks nothing
  if (!ley || !right || ley.hallazgo || !isQuantity(viejo)) return null;
  if (suyos.length === 0 || !suyos.every((de) => antes(de.order, ley.order))) return null;
  const sitio = { id: aqui.id, doc: dado ? comoSiContara(dado, aqui).doc : aqui.doc };
  const ambito = ambitoAqui(sitio);
  const conG = (n: string): Valor | undefined => valorAqui(n, sitio) ?? (n === 'g' ? GRAVEDAD : undefined);
  const letras = nombresDe(sinMedidas(right, sitio), sitio, undefined, (n) => conG(n) !== undefined);
  const datos = letras.filter((n) => !NUMEROS.has(n));
  const valen = datos.map(conG);
  if (datos.includes(nombre) || !datos.every((n, i) => valen[i] || esConstanteJunto(n, valen))) return null;
  const dan = datos.flatMap((n) => aqui.doc.graph.nodes.get(dado?.nombres.get(n)?.id ?? '') ?? deDonde(n, aqui));
  if (!dan.some(({ order }) => suyos.every((de) => antes(de.order, order)))) return null;
  const calculo = sinPegar(right, sitio);
  const value = valorCon(calculo, { ...ambito, get: (n) => ambito.get(n) ?? conG(n) });
  const leFaltaG = datos.includes('g') && valorAqui('g', sitio) === undefined;
  return (leFaltaG ? value && esElMismo(viejo, value) : valorCon(calculo, ambito)) ? null : formulaDe(ley.id, aqui);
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
        leySinContar(nombre, { id, doc }, sePide) ??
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
