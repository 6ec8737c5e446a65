import { mismosDatos } from '../../kits/comun';
import { UNIDADES_DE_LETRA } from '../../kits/unidades-de-letra';
import { DependencyError } from '../comun/errores';
import { CONSTANTES } from '../evaluador/constantes';
import { valueText } from '../evaluador/muestra';
import { isComplex, isQuantity, type Valor } from '../evaluador/valores';
import { recorre } from '../lenguaje/arbol';
import { cadenaNumerica } from '../lenguaje/nombres';
import type { Sentencia } from '../lenguaje/tipos';
import { isUnit } from '../unidades/registro';
import type { NodoGrafo, Resuelto } from './nodo';
import { nombreUnico } from './nombres';
import type { Hallado, Hallazgo, Resultado } from './tipos';
import { dejanUnaLetra } from './una-letra';

/**
 * How the values that equations have found count in the lines below them. A found value takes the place of an older one.
 * For a letter that has no other it counts only where the line fails without it: E := h·f below a height h keeps Planck's
 * constant.
 */
interface Prueba {
  /** Whether a letter counts that nothing else gives a value. */
  suelta(nombre: string): boolean;
  /** Which answer counts, of a line that has several; null where none of several does. */
  cual: ReadonlyMap<NodoGrafo, number> | null;
  tomados: Map<string, Hallado>;
  ofrecidos: Map<string, Hallado>;
  /** Lines with several answers that were asked for one. */
  varias: Set<NodoGrafo>;
  espera: boolean;
}

/** What a formula came to, and what it took from above. */
interface Ensayo extends Prueba {
  r: Resultado;
}

type Calcula = () => Resultado;

/** So many ways of taking several answers are tried. */
const MAX_ENSAYOS = 12;

let prueba: Prueba | null = null;

/** What computes without reading anything above gives what a hand or the clock moves, and keeps it. */
const seMueve = (n: NodoGrafo): boolean => n.evalFn !== null && [...n.nombres()].length === 0;

/** What was found above for a name, where it counts in what is being calculated. */
export function deHallado(nombre: string, { nodo, hallado }: Resuelto, lector: NodoGrafo | null): Valor | undefined {
  if (!prueba) return lector?.tomados?.get(nombre);
  if (!hallado?.hallazgo || !(nodo || prueba.suelta(nombre))) return undefined;
  const { soluciones, porque, deLinea } = hallado.hallazgo;
  if (nodo && deLinea) return undefined;
  const fija = nodo !== null && seMueve(nodo);
  if (!soluciones) {
    if (fija) return undefined;
    prueba.espera = true;
    throw new DependencyError(`«${nombre}» todavía se está calculando más arriba.`, hallado.id, false, true);
  }
  const valor = soluciones[prueba.cual?.get(hallado) ?? 0]?.[nombre];
  if (valor === undefined || (soluciones.length > 1 && !prueba.cual)) return undefined;
  const r = nodo?.result;
  const antes = r?.valores?.[nombre] ?? r?.value;
  const dicho: Hallado = { nombre, valor, de: hallado.id, ...(antes && { antes }), ...(porque && { porque }) };
  prueba[fija ? 'ofrecidos' : 'tomados'].set(nombre, dicho);
  if (fija) return undefined;
  if (soluciones.length > 1) prueba.varias.add(hallado);
  return valor;
}

/** «v = d/t =» shows a value with its name, which is nobody's definition. */
export function conNombre({ statement: s, result: r }: NodoGrafo): Hallazgo | null {
  const { nombre } = s?.type === 'eval' ? s : {};
  if (nombre === undefined || !r?.value || r.error) return null;
  return { nombres: [nombre], soluciones: [{ [nombre]: r.value }], deLinea: true };
}

export const mismoHallazgo = (a: Hallazgo | null, b: Hallazgo | null): boolean => mismosDatos(a, b);

/** Whether a formula, or a function that it calls, reads a name that was found above. */
function alcanza(n: NodoGrafo, vistos = new Set<NodoGrafo>()): boolean {
  if (vistos.has(n)) return false;
  vistos.add(n);
  for (const { nodo, hallado } of n.resuelto.values())
    if (hallado || (nodo && nodo.funciones.length > 0 && alcanza(nodo, vistos))) return true;
  return false;
}

const nuevaPrueba = (suelta: Prueba['suelta'], cual: Prueba['cual']): Prueba => ({
  suelta,
  cual,
  tomados: new Map(),
  ofrecidos: new Map(),
  varias: new Set(),
  espera: false,
});

function bajoPrueba<T>(suya: Prueba, calcula: () => T): T {
  const antes = prueba;
  prueba = suya;
  try {
    return calcula();
  } finally {
    prueba = antes;
  }
}

function unEnsayo(calcula: Calcula, suelta: Prueba['suelta'], cual: Prueba['cual']): Ensayo {
  const suya = nuevaPrueba(suelta, cual);
  const r = bajoPrueba(suya, calcula);
  return { ...suya, r };
}

const sale = ({ r, espera }: Ensayo): boolean => !r.error && !espera;

const enTexto = ({ value, needsSymbolic }: Resultado): string =>
  needsSymbolic || value === undefined ? '' : valueText(value, { sig: 10 });

/**
 * The formula with what was found, where a line has several answers with each of them. One that gives no real value cannot be
 * meant, as a negative x in log x; where more of them can, none is chosen.
 */
function ensaya(calcula: Calcula, suelta: Prueba['suelta']): Ensayo {
  const hechos: Ensayo[] = [];
  const porHacer: NonNullable<Prueba['cual']>[] = [new Map()];
  for (let cual = porHacer.shift(); cual && hechos.length < MAX_ENSAYOS; cual = porHacer.shift()) {
    const hecho = unEnsayo(calcula, suelta, cual);
    const [otra] = [...hecho.varias].filter((n) => !cual!.has(n));
    if (otra) porHacer.push(...otra.hallazgo!.soluciones!.map((_, i) => new Map([...cual!, [otra, i] as const])));
    else hechos.push(hecho);
  }
  const [primero, ...mas] = hechos;
  if (mas.length === 0) return primero!;
  // an equation has no value that would tell them apart
  if (hechos.some(({ r }) => r.needsSymbolic)) return unEnsayo(calcula, suelta, null);
  const salen = hechos.filter(sale);
  const reales = salen.filter(({ r }) => !(r.value && isComplex(r.value)));
  const [unico = primero!, ...otros] = reales.length > 0 ? reales : salen;
  if (otros.length === 0)
    for (const [nombre, h] of unico.tomados)
      if ([...unico.varias].some((n) => n.id === h.de))
        unico.tomados.set(nombre, { ...h, porque: 'con el otro no hay resultado' });
  if (otros.every(({ r }) => enTexto(r) === enTexto(unico.r))) return unico;
  const varias = [unico, ...otros].map(({ tomados }) => [...tomados.values()].filter((h) => h.de));
  const nombres = [...new Set(varias.flat().map((h) => `«${h.nombre}»`))].join(', ');
  const { writes, kind } = unico.r;
  const error = `${nombres} tiene más arriba ${varias.length} valores: elige con cuál se cuenta.`;
  return { ...unico, r: { writes, display: null, error, needsSymbolic: false, kind, varias, sinValor: true } };
}

/** The letter that a formula speaks of and no other: in «t = min» nobody asks for tonnes. Behind a number it is the unit. */
function letraSola({ resuelto }: NodoGrafo, s: Sentencia | null): string | null {
  const letras = new Set<string>();
  if (s?.type === 'eval' || (s?.type === 'define' && s.expr && !s.params))
    recorre(s.expr!, (n) => {
      if (n.type === 'id' && n.name !== 'pi') letras.add(n.name);
      return cadenaNumerica(n) ? [] : undefined;
    });
  const [unica, otra] = letras;
  const { nodo, hallado } = (unica !== undefined && !otra && resuelto.get(unica)) || {};
  return hallado && !nodo ? unica! : null;
}

/** A letter without value was taken for a unit where nobody writes one. */
const haySuelta = ({ r }: Ensayo): boolean => r.avisos?.some((a) => a.lectura?.suelta) === true;

/** Leaves out the letters without which the formula comes to something as well. */
function soloLasQueFaltan(todas: Ensayo, calcula: Calcula, sola: string | null): Ensayo {
  let queda = todas;
  for (const { nombre, antes } of todas.tomados.values()) {
    if (antes || nombre === sola) continue;
    const resto = new Set(queda.tomados.keys());
    resto.delete(nombre);
    const sin = ensaya(calcula, (n) => resto.has(n));
    if (sale(sin) && (!haySuelta(sin) || haySuelta(queda))) queda = sin;
  }
  return queda;
}

/**
 * V = ε − I·r below the I: with what was found above one letter is left to look for. Between plain numbers it is only offered.
 */
function conUnaLetra(n: NodoGrafo, s: Sentencia | null, calcula: Calcula, sin: Ensayo): Ensayo {
  const porTomar = dejanUnaLetra(n, s);
  if (!porTomar) return sin;
  const { nombres } = porTomar;
  const con = unEnsayo(
    () => {
      for (const nombre of nombres) deHallado(nombre, n.resuelto.get(nombreUnico(nombre))!, n);
      return calcula();
    },
    (nombre) => nombres.has(nombre),
    null,
  );
  const valores = [...nombres].map((nombre) => con.tomados.get(nombre));
  const hayMedidas = porTomar.conMedidas || valores.some((h) => isQuantity(h?.valor) && !h.valor.isDimensionless());
  if (con.espera) return hayMedidas ? con : sin;
  if (!valores.every((h) => h !== undefined) || con.r.error) return sin;
  if (hayMedidas) return con;
  // y = 2x + 1 is a line below any x
  if (s?.type === 'equation' && !s.symbolic && s.left.type !== 'id')
    for (const h of valores) sin.ofrecidos.set(h.nombre, h);
  return sin;
}

const enEspera = ({ writes }: NodoGrafo, { kind }: Resultado): Resultado => ({
  writes,
  display: null,
  error: 'Una fórmula de más arriba todavía se está calculando.',
  needsSymbolic: false,
  kind,
  espera: true,
  sinValor: true,
});

/** Notes in the result what it took, and has the formula's own names say the same from now on. */
function conLoTomado(n: NodoGrafo, { r, tomados, ofrecidos }: Ensayo): Resultado {
  const suyos = [...tomados.values()].filter(({ nombre }) => n.resuelto.get(nombre)?.hallado);
  n.tomados = new Map(suyos.map(({ nombre, valor }) => [nombre, valor]));
  const hallados = [...tomados.values()].filter(({ nombre }) => !r.unidades?.includes(nombre));
  return {
    ...r,
    ...(hallados.length > 0 && !r.varias && { hallados }),
    ...(ofrecidos.size > 0 && { ofrecidos: [...ofrecidos.values()] }),
  };
}

/** What stands alone for nothing else: in a plot y = a·x counts with the a that was found. */
const sinOtroSentido = (nombre: string): boolean =>
  !(nombre.length === 1 ? UNIDADES_DE_LETRA.has(nombre) : isUnit(nombre)) && !Object.hasOwn(CONSTANTES, nombre);

/**
 * A region that computes is asked once, since its calculation may start others. One that looks for letters itself, as the
 * Resolver does, is given no value for them.
 */
function deRegion(n: NodoGrafo, calcula: Calcula): Resultado {
  const hecho = unEnsayo(calcula, n.busca ? () => false : sinOtroSentido, null);
  const r = conLoTomado(n, hecho);
  return hecho.espera ? { ...r, espera: true } : r;
}

/** The result of a formula, or of one of those in a text, with what was found above it. */
export function deFormula(n: NodoGrafo, s: Sentencia | null, calcula: Calcula): Resultado {
  if (!alcanza(n)) return calcula();
  const viejas = ensaya(calcula, () => false);
  if (viejas.espera) return enEspera(n, viejas.r);
  // «h = m» was taken for an equation for want of the height
  const pideUnidad = s?.type === 'eval' && s.expr.type === 'id' && s.unit;
  if (viejas.r.varias) return conLoTomado(n, viejas);
  const enEcuacion = (): Resultado => {
    const una = conUnaLetra(n, s, calcula, viejas);
    return una.espera ? enEspera(n, una.r) : conLoTomado(n, una);
  };
  if (viejas.r.needsSymbolic && !pideUnidad) return enEcuacion();
  const sola = letraSola(n, s);
  if (viejas.r.error || sola !== null || haySuelta(viejas)) {
    const todas = ensaya(calcula, () => true);
    if (todas.espera) return enEspera(n, viejas.r);
    if (todas.r.varias) return conLoTomado(n, todas);
    if (sale(todas) && !todas.r.needsSymbolic) return conLoTomado(n, soloLasQueFaltan(todas, calcula, sola));
  }
  if (viejas.r.needsSymbolic) return enEcuacion();
  // the x in centimetres of this line may be another one than the number x that was found
  return viejas.r.error && viejas.tomados.size > 0 ? calcula() : conLoTomado(n, viejas);
}

/** The result of a node with what was found above it. */
export function conHallados(n: NodoGrafo, calcula: Calcula): Resultado {
  n.tomados = null;
  if (!alcanza(n)) return calcula();
  return n.evalFn ? deRegion(n, calcula) : deFormula(n, n.statement, calcula);
}

/** A value that is asked for at a place of the page, where no node stands. */
export function valorConHallados(calcula: () => Valor): Valor {
  const con = (suelta: Prueba['suelta']): Valor => bajoPrueba(nuevaPrueba(suelta, null), calcula);
  try {
    return con(() => false);
  } catch (error) {
    try {
      return con(() => true);
    } catch {
      throw error;
    }
  }
}
