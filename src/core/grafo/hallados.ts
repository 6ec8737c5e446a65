import { mismosDatos } from '../../kits/comun';
import { UNIDADES_DE_LETRA } from '../../kits/unidades-de-letra';
import { constantesDe, hablanDeFisica, pideConstantes } from '../evaluador/constante-o-letra';
import { constanteFisica } from '../evaluador/fisicas';
import { cociente } from '../evaluador/operaciones';
import { isBool, isMatrix, isNumber, isQuantity } from '../evaluador/valores';
import { contiene, recorre } from '../lenguaje/arbol';
import { letrasDe } from '../lenguaje/letras';
import { nombresLibres } from '../lenguaje/libres';
import { cadenaNumerica, freeNames, nodosDe, statementReads } from '../lenguaje/nombres';
import type { Nodo, Sentencia } from '../lenguaje/tipos';
import { letraDeLey, mideComo } from '../unidades/de-ley';
import { dimEq } from '../unidades/dimension';
import { magnitudDe } from '../unidades/familias';
import { isUnit, parseUnit } from '../unidades/lee';
import { scalar } from '../unidades/magnitud';
import { type Calcula, type Ensayo, ensaya, haySuelta, sale, unEnsayo } from './ensayo';
import type { NodoGrafo } from './nodo';
import { nombreUnico } from './nombres';
import { bajoPrueba, deHallado, nuevaPrueba, type Prueba, puedeSerUnidad, SE_ELIGE } from './prueba';
import type { Hallazgo, Resultado } from './tipos';
import { dejanUnaLetra, type PorTomar } from './una-letra';
import { eligeEntre, variasEnEcuacion } from './varias';

/** An equation that has failed, or is false, with the values that its letters have. */
export const sinCumplir = (r: Resultado | null | undefined): boolean => !!r && (!!r.error || isBool(r.value));

/** «v = d/t =» shows a value with its name, which is nobody's definition, and «1/R = 1/R₁ + 1/R₂ =» that of R. */
export function conNombre({ statement: s, result: r }: NodoGrafo): Hallazgo | null {
  const { nombre, inversa } = s?.type === 'eval' ? s : {};
  if (inversa !== undefined && isQuantity(r?.value) && r.value.si !== 0)
    return { nombres: [inversa], soluciones: [{ [inversa]: cociente(scalar(1), r.value) }], deLinea: true };
  // without values of d and t, d/t are days by tonne
  const suelta = r?.avisos?.some((a) => a.lectura?.suelta);
  if (nombre === undefined || !r?.value || isBool(r.value) || r.error || suelta) return null;
  return { nombres: [nombre], soluciones: [{ [nombre]: r.value }], deLinea: true };
}

export const mismoHallazgo = (a: Hallazgo | null, b: Hallazgo | null): boolean => mismosDatos(a, b);

/** «a_n = … =» typed as an: whoever shows a value with that name means no a·n below it, whatever a and n are. */
const esNombreEntero = (nombre: string): boolean => letrasDe(nombre) !== null && !isUnit(nombre);

/** A formula and the functions that it calls, near or far. */
function conFunciones(n: NodoGrafo): Set<NodoGrafo> {
  const todos = new Set([n]);
  for (const { resuelto } of todos)
    for (const { nodo } of resuelto.values()) if (nodo && nodo.funciones.length > 0) todos.add(nodo);
  return todos;
}

/** Whether a formula, or a function that it calls, reads a name that was found above. */
const alcanza = (n: NodoGrafo): boolean =>
  [...conFunciones(n)].some(({ resuelto }) => [...resuelto.values()].some(({ hallado }) => hallado));

/** The letter that a formula speaks of and no other: in «t = min» nobody asks for tonnes. Behind a number it is the unit. */
function letraSola(n: NodoGrafo, s: Sentencia | null): string | null {
  const letras = new Set<string>();
  if (s?.type === 'eval' || (s?.type === 'define' && s.expr && !s.params))
    recorre(s.expr!, (una) => {
      if (una.type === 'id' && una.name !== 'pi') letras.add(una.name);
      return cadenaNumerica(una) ? [] : undefined;
    });
  const [unica, otra] = letras;
  const { nodo, hallado } = (unica !== undefined && !otra && n.resuelto.get(unica)) || {};
  return hallado && !nodo && (unica !== 'e' || comoConstantes(n).includes('e')) ? unica! : null;
}

/** The name that a formula gives its value, or shows with it. */
const nombreDe = (s: Sentencia | null): string | undefined =>
  s?.type === 'eval' ? s.nombre : s?.type === 'define' ? s.name : undefined;

/**
 * x = v·2t below a t that was found: as tonnes it comes to no length. Nor does anybody measure by the tesla, as 1/T would below
 * a period T.
 */
function mideOtraCosa({ resuelto }: NodoGrafo, s: Sentencia | null, { r }: Ensayo): boolean {
  const nombre = nombreDe(s);
  const letra = nombre === undefined ? undefined : letraDeLey(nombre);
  const esHallada = (u: string): boolean => !!resuelto.get(u)?.hallado;
  const { value } = r;
  if (!r.unidades?.some(esHallada) || !isQuantity(value)) return false;
  // «N·m²/C²» is the unit of a datum, also below a C
  const sinNombre = !value.isDimensionless() && !magnitudDe(value.dim);
  if (sinNombre && (s?.type === 'eval' || r.unidades.every(esHallada))) return true;
  return !!letra && letra.mide.every((u) => !dimEq(parseUnit(u).dim, value.dim, true));
}

/** Whether a letter glued to its number was found together with another one that stands there: 2m·n below 3m + n = 7. */
function conSuPareja({ resuelto, unidades }: NodoGrafo, l: string): boolean {
  const { hallado } = resuelto.get(l) ?? {};
  return (
    !!hallado && unidades.get(l) === false && [...resuelto].some(([otra, r]) => otra !== l && r.hallado === hallado)
  );
}

/** Leaves out the letters without which the formula comes to something as well. */
function soloLasQueFaltan(
  n: NodoGrafo,
  todas: Ensayo,
  calcula: Calcula,
  sola: string | null,
  esDudosa: (e: Ensayo) => boolean,
): Ensayo {
  let queda = todas;
  for (const { nombre, antes } of todas.tomados.values()) {
    if (antes || nombre === sola || esNombreEntero(nombre) || conSuPareja(n, nombre)) continue;
    const resto = new Set(queda.tomados.keys());
    resto.delete(nombre);
    const sin = ensaya(calcula, (l) => resto.has(l));
    if (sale(sin) && (!esDudosa(sin) || esDudosa(queda))) queda = sin;
  }
  return queda;
}

const esPotenciaDeE = (n: Nodo): boolean => n.type === 'pow' && n.base.type === 'id' && n.base.name === 'e';

/**
 * The letters that were found above and were read here as a constant of physics, as the imaginary unit or as the number e,
 * which stays what it is wherever it has an exponent.
 */
function comoConstantes(n: NodoGrafo): string[] {
  const esOtra = (l: string): boolean =>
    l === 'e'
      ? ![...conFunciones(n)].some((f) => nodosDe(f.statement).some((expr) => contiene(expr, esPotenciaDeE)))
      : l === 'i' || !!constanteFisica(l);
  return [...n.resuelto].flatMap(([l, { nodo, hallado }]) => (hallado && !nodo && esOtra(l) ? l : []));
}

/** What a formula gives its value to, or the function that it asks: E(2 kg) is an energy. */
function comoSeLlama(s: Sentencia | null): string | undefined {
  const expr = s?.type === 'eval' ? s.expr : null;
  return nombreDe(s) ?? (expr?.type === 'call' && letraDeLey(expr.name)?.solo ? expr.name : undefined);
}

/**
 * The formula with its letters that were found above in the place of constants. S = b·c/2 below a side c and p = q·(1 + i)
 * below a rate i have the letters of the sheet; E = h·f below a height h keeps Planck's constant, since no energy would come
 * of it, and λ = c/f below c = 3 the speed of light. Where a plain number gives way so, it is offered.
 */
function conSusLetras(n: NodoGrafo, s: Sentencia | null, calcula: Calcula, { tomados }: Ensayo): Ensayo | null {
  const suyas = comoConstantes(n);
  const con = (constantes: readonly string[]): Ensayo =>
    ensaya(calcula, (l) => (suyas.includes(l) ? !constantes.includes(l) : tomados.has(l)));
  const todas = suyas.length > 0 ? con([]) : null;
  if (!todas || todas.tomados.size === 0 || todas.r.needsSymbolic) return null;
  if (!sale(todas)) return todas.espera || todas.r.varias ? todas : null;
  const { value } = todas.r;
  if (!isQuantity(value) || value.isDimensionless()) return todas;
  for (const constantes of [...(suyas.length > 1 ? suyas.map((l) => [l]) : []), suyas]) {
    const fisica = con(constantes);
    if (!pideConstantes(comoSeLlama(s), value, fisica.r.value)) continue;
    for (const l of constantes) {
      const hallada = todas.tomados.get(l);
      if (isNumber(hallada?.valor)) fisica.ofrecidos.set(l, { ...hallada!, esConstante: true });
    }
    return fisica;
  }
  return todas;
}

/**
 * The letters that were found above and that stand in functions which speak of plain numbers: the g of ½gx² is no gram there.
 * Apart from its number, 5 m are metres.
 */
function deReglas(n: NodoGrafo): ReadonlySet<string> {
  const suyas = ({ unidades, resuelto, ...f }: NodoGrafo): string[] => {
    const esHallada = (l: string): boolean => !!(resuelto.get(l)?.hallado ?? n.resuelto.get(l)?.hallado);
    const sonLetras = [...unidades].every(([l, aparte]) => !aparte && esHallada(l));
    return sonLetras ? [...f.reads].filter(esHallada) : [];
  };
  return new Set([...conFunciones(n)].flatMap((f) => (f === n ? [] : suyas(f))));
}

/** One letter behind a number that few mean as a unit: 3a are no years below an a, but 0,1 M is a concentration. */
const esRara = (l: string): boolean => l.length === 1 && l !== 'M' && !UNIDADES_DE_LETRA.has(l);

/**
 * 3m = below m = 2 + 3 asks for fifteen, and nobody for three metres: the one name that a formula has, glued to its number.
 * Apart from it, or where it stands twice, it is the unit.
 */
function esPegadaSola({ unidades }: NodoGrafo, s: Sentencia | null, l: string): boolean {
  if (s?.type !== 'eval' || s.unit || unidades.get(l) !== false) return false;
  const nombres: string[] = [];
  recorre(s.expr, (n) => void (n.type === 'id' && nombres.push(n.name)));
  return nombres.length === 1;
}

/** f(2) below f(x) = ½gx² and a plain g that was found is a number: with grams it would be so many of them. */
function comoNumeros(n: NodoGrafo, s: Sentencia | null, calcula: Calcula, sin: Ensayo): Ensayo {
  const { value } = sin.r;
  const nombre = nombreDe(s);
  if (!isQuantity(value) || value.isDimensionless() || (nombre !== undefined && mideComo(nombre, value.dim)))
    return sin;
  const letras = deReglas(n);
  const con = ensaya(calcula, (l, enRegla) =>
    enRegla ? letras.has(l) : esRara(l) || esNombreEntero(l) || esPegadaSola(n, s, l),
  );
  return con.tomados.size > sin.tomados.size && isNumber(con.r.value) ? con : sin;
}

/**
 * What was found above counts in a plot or a table. Only where it speaks of physics, as h·c/x does, the c = 2 of an older
 * parabola is no speed of light.
 */
function enRegion(n: NodoGrafo): Prueba['suelta'] {
  const leidas = new Map([...conFunciones(n)].flatMap(({ resuelto }) => [...resuelto]));
  const valores = new Map(
    [...leidas].map(([nombre, { nodo, hallado }]) => {
      const { valores, value } = nodo?.result ?? {};
      return [nombre, hallado?.hallazgo?.soluciones?.[0]?.[nombre] ?? valores?.[nombre] ?? value] as const;
    }),
  );
  const deFisica = hablanDeFisica(valores);
  const letras = deReglas(n);
  return (nombre, enRegla) =>
    puedeSerUnidad(nombre)
      ? enRegla && letras.has(nombre)
      : nombre !== 'e' && !(deFisica && constanteFisica(nombre) && isNumber(valores.get(nombre)));
}

/** The formula with what was found above for some letters, whatever else they are worth. */
const conEstas = (n: NodoGrafo, nombres: ReadonlySet<string>, calcula: Calcula): Ensayo =>
  unEnsayo(
    () => {
      for (const nombre of nombres) deHallado(nombre, n.resuelto.get(nombreUnico(nombre))!, n);
      return calcula();
    },
    (nombre) => nombres.has(nombre),
    null,
  );

/**
 * The letters that were found above and that an equation means. The h of E = h·f is no height, wherever one was found, and a
 * second P·V = n·R·T asks for its n once more, unless that was given.
 */
function sinConstantes({ ambito }: NodoGrafo, { nombres, dadas, ecuacion, pedida }: PorTomar): ReadonlySet<string> {
  const constantes = (suelta: (nombre: string) => boolean): string[] =>
    ambito ? bajoPrueba(nuevaPrueba(suelta, null), () => constantesDe(ecuacion, ambito, pedida)) : [];
  const suyas = constantes(() => false);
  if (suyas.length > 0) return new Set([...dadas].filter((n) => !suyas.includes(n)));
  const otras = constantes((n) => nombres.has(n));
  return new Set([...nombres].filter((n) => !otras.includes(n)));
}

/**
 * V = ε − I·r below the I: with what was found above one letter is left to look for. Between plain numbers it is only offered.
 */
function conUnaLetra(n: NodoGrafo, s: Sentencia | null, calcula: Calcula, sin: Ensayo): Ensayo {
  const porTomar = dejanUnaLetra(n, s);
  if (!porTomar) return sin;
  const nombres = sinConstantes(n, porTomar);
  if (nombres.size === 0) return sin;
  const con = conEstas(n, nombres, calcula);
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

/** n·[x − 1, y, z] = 0 below «n = u×v =»: among its vectors nobody looks for another one. */
const esVectorDado = ({ deLinea, soluciones }: Hallazgo, nombre: string, s: Sentencia | null): boolean =>
  !!deLinea &&
  isMatrix(soluciones?.[0]?.[nombre]) &&
  nodosDe(s).some((expr) => contiene(expr, ({ type }) => type === 'matrix'));

/**
 * n = lim (f(x) − m·x) below «m = lim f(x)/x =»: the algebra engine is given what a line has shown with its name, and what took
 * the place of an older value. An x that an equation has found stays the letter that it is there. Another equation takes only
 * what has an older value, also where nobody has read it: f′(2) goes to the engine before the x behind it.
 */
function conLoNuevo(n: NodoGrafo, s: Sentencia | null, calcula: Calcula, sin: Ensayo, esCuenta: boolean): Ensayo {
  const nuevos = [...n.reads].map(nombreUnico).filter((nombre) => {
    const { nodo, hallado } = n.resuelto.get(nombre) ?? {};
    const { hallazgo } = hallado ?? {};
    return hallado && (nodo || (hallazgo && (esCuenta ? hallazgo.deLinea : esVectorDado(hallazgo, nombre, s))));
  });
  if (nuevos.every((nombre) => sin.tomados.has(nombre))) return sin;
  const con = conEstas(n, new Set(nuevos), calcula);
  return con.r.error && !con.espera ? sin : con;
}

/**
 * f′(x) = 0 below the a of its rule, which «f(2) = 7» has found: the x is left to look for. «f(3) = 1» asks for the a anew.
 */
function conSuRegla(n: NodoGrafo, s: Sentencia | null, calcula: Calcula): Ensayo | null {
  const propios = new Set(n.nombres());
  const deReglas = new Set([...n.resuelto.keys()].filter((nombre) => !propios.has(nombre)));
  const ecuacion = s?.type === 'equation' || (s?.type === 'eval' && s.alt);
  if (deReglas.size === 0 || (ecuacion && n.reads.size === 0)) return null;
  const con = conEstas(n, deReglas, calcula);
  return con.espera || !con.r.error ? con : null;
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

/** The letters that a formula binds wherever they stand in it: the x of ∫x² dx is no other x of the sheet. */
function ligadas({ statement: s }: NodoGrafo): ReadonlySet<string> {
  const libres = nodosDe(s).flatMap((nodo) => [...nombresLibres(nodo).letras]);
  return new Set([...statementReads(s).vars].filter((nombre) => !libres.includes(nombre)).map(nombreUnico));
}

/** The hour of «d/t = km/h» is no height h: the unit that is asked for counts with no letter. */
function enLoPedido(n: NodoGrafo, { value, needsSymbolic }: Resultado): readonly string[] {
  const s = n.statement;
  if (s?.type !== 'eval' || !s.unit || !value || needsSymbolic) return [];
  const leidos = new Set([...conFunciones(n)].flatMap((f) => [...f.reads]));
  return [...freeNames(s.unit).vars].map(nombreUnico).filter((nombre) => !leidos.has(nombre));
}

/** Notes in the result what it took, and has the formula's own names say the same from now on. */
function conLoTomado(n: NodoGrafo, { r, tomados, ofrecidos }: Ensayo): Resultado {
  const suyos = [...tomados.values()].filter(({ nombre }) => n.resuelto.get(nombre)?.hallado);
  n.tomados = new Map(suyos.map(({ nombre, valor }) => [nombre, valor]));
  // nm are no n·m, though somebody looked whether they may be
  const enUnidad = (nombre: string): boolean =>
    !!r.unidades?.some((u) => u === nombre || (!n.reads.has(nombre) && letrasDe(u)?.includes(nombre)));
  // whether i is a number is asked for each unit
  const leen = [...conFunciones(n)];
  const seLee = (nombre: string): boolean => leen.some(({ resuelto }) => resuelto.has(nombre));
  const propias = tomados.size > 0 ? new Set([...ligadas(n), ...enLoPedido(n, r)]) : tomados;
  const hallados = [...tomados.values()].flatMap((h) => {
    const antes = h.antes ?? constanteFisica(h.nombre);
    return seLee(h.nombre) && !enUnidad(h.nombre) && !propias.has(h.nombre) ? { ...h, ...(antes && { antes }) } : [];
  });
  const enSistema = hallados.filter((h) => h.enSistema);
  if (enSistema.length > 0 && r.value !== undefined && !r.needsSymbolic) return eligeEntre(r, [enSistema]);
  return {
    ...r,
    ...(hallados.length > 0 && !r.varias && { hallados }),
    ...(ofrecidos.size > 0 && { ofrecidos: [...ofrecidos.values()] }),
  };
}

/**
 * A region that computes is asked once, since its calculation may start others. One that looks for letters itself, as the
 * Resolver does, is given no value for them.
 */
function deRegion(n: NodoGrafo, calcula: Calcula): Resultado {
  const hecho = unEnsayo(calcula, n.busca ? () => false : enRegion(n), SE_ELIGE);
  const { porElegir, espera } = hecho;
  const r = { ...conLoTomado(n, hecho), ...(espera && { espera }), ...(porElegir && { varias: porElegir }) };
  n.suelta = hecho.suelta;
  // what is drawn again when the hand lets go of it asks the same
  n.tomados = new Map([...n.tomados!, ...(porElegir?.[0] ?? []).map(({ nombre }) => [nombre, null] as const)]);
  return r;
}

/** The letter that had no value was found above, and the formula fails for another reason. */
const leFaltaba = ({ r: { motivo } }: Ensayo, { tomados }: Ensayo): boolean =>
  motivo?.clase === 'sin-valor' && tomados.has(motivo.nombre);

/** The result of a formula, or of one of those in a text, with what was found above it. */
export function deFormula(n: NodoGrafo, s: Sentencia | null, calcula: Calcula): Resultado {
  if (!alcanza(n)) return calcula();
  const viejas = comoNumeros(n, s, calcula, ensaya(calcula, esNombreEntero));
  if (viejas.espera) return enEspera(n, viejas.r);
  // «h = m» was taken for an equation for want of the height
  const pideUnidad = s?.type === 'eval' && s.expr.type === 'id' && s.unit;
  if (viejas.r.varias) return conLoTomado(n, viejas);
  const enEcuacion = (): Resultado => {
    const deRegla = conSuRegla(n, s, calcula);
    if (deRegla) return deRegla.espera ? enEspera(n, deRegla.r) : conLoTomado(n, deRegla);
    const varias = variasEnEcuacion(n, s);
    if (varias) return conLoTomado(n, { ...viejas, r: eligeEntre(viejas.r, varias) });
    const esCuenta = s?.type === 'define' || s?.type === 'symbolic' || (s?.type === 'eval' && !s.alt);
    const conNuevas = conLoNuevo(n, s, calcula, viejas, esCuenta);
    const una = esCuenta || conNuevas.espera ? conNuevas : conUnaLetra(n, s, calcula, conNuevas);
    return una.espera ? enEspera(n, una.r) : conLoTomado(n, una);
  };
  if (viejas.r.needsSymbolic && !pideUnidad) return enEcuacion();
  const sola = letraSola(n, s);
  const constantes = comoConstantes(n);
  const esDudosa = (e: Ensayo): boolean => haySuelta(e) || mideOtraCosa(n, s, e);
  if (viejas.r.error || sola !== null || esDudosa(viejas)) {
    const entera = ensaya(calcula, () => true);
    // no height h makes joules of h·f
    const deFisica = entera.r.error ? ensaya(calcula, (nombre) => !constantes.includes(nombre)) : entera;
    const todas = sale(deFisica) ? deFisica : entera;
    if (todas.espera) return enEspera(n, viejas.r);
    if (todas.r.varias) return conLoTomado(n, todas);
    if (sale(todas) && !todas.r.needsSymbolic) {
      const justas = soloLasQueFaltan(n, todas, calcula, sola, esDudosa);
      return conLoTomado(n, conSusLetras(n, s, calcula, justas) ?? justas);
    }
    // a + 3 m below an acceleration a: its value is there, and is no length
    if (leFaltaba(viejas, todas)) return conLoTomado(n, todas);
  }
  if (viejas.r.needsSymbolic) return enEcuacion();
  const suyas = viejas.r.error ? null : conSusLetras(n, s, calcula, viejas);
  if (suyas?.espera) return enEspera(n, suyas.r);
  if (suyas) return conLoTomado(n, suyas);
  const sinEllas = viejas.r.error && constantes.length > 0 && ensaya(calcula, (l) => constantes.includes(l));
  // 7 cm + c below c = 5 lacks a unit, and says nothing of light
  if (sinEllas && sinEllas.tomados.size > 0) return conLoTomado(n, sinEllas);
  // the x in centimetres of this line may be another one than the number x that was found
  return viejas.r.error && viejas.tomados.size > 0 ? calcula() : conLoTomado(n, viejas);
}

/** The result of a node with what was found above it. */
export function conHallados(n: NodoGrafo, calcula: Calcula): Resultado {
  n.tomados = null;
  n.suelta = null;
  if (!alcanza(n)) return calcula();
  return n.evalFn ? deRegion(n, calcula) : deFormula(n, n.statement, calcula);
}
