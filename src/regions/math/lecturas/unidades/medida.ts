import type { Aviso } from '../../../../core/evaluador/contexto';
import { esCorriente } from '../../../../core/evaluador/corrientes';
import { conMedidas, type Dudosa, medidasDudosas } from '../../../../core/evaluador/medidas';
import { comoEsta } from '../../../../core/evaluador/sentencia';
import { conArticulo } from '../../../../core/evaluador/unidad';
import { isMatrix, isNumber, isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { esMarcado, medidasDe } from '../../../../core/lenguaje/medidas';
import { D, dimEq } from '../../../../core/unidades/dimension';
import type { Quantity } from '../../../../core/unidades/tipos';
import { UNIDADES_DE_DATOS, UNIDADES_DE_LETRA } from '../../../../kits/unidades-de-letra';
import { esSoloMedida } from '../../definiciones/incognitas';
import { ambitoAqui, resultadoAqui, type Sitio, valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { mismaMedida } from '../a-la-vista';
import { botonDeValor, esDato, estaSola, expresion, nombreDe } from '../con-sentido';
import type { Duda, Lee } from '../lecturas';
import { loMide, seLlama } from '../letras/letras-de-libro';
import { enRedonda } from '../limpieza';
import { faltaUnidad } from './falta-unidad';

/** A unit's letter that is a variable too was taken for one of the two. */
const LETRA_DOBLE = 'La letra es a la vez una unidad y una variable de la hoja: pulsa si querías la otra';

/** A number, what parts it from its unit, and the words of that; a fraction or a parenthesis may open between them. */
const TRAS_NUMERO = /(?<=[\d})½¼¾])(\\,)?((?:\\frac\{|\\left\()*)(?=\\Omega|\\mu|[a-zA-Z])/g;

/**
 * The formulas that write one of its measures the other way: as a unit, or as the sheet's letters behind a dot. The first one
 * makes units of all that are called so, since 3 t and 5 t are added only as two masses or as two times.
 */
function escritas(latex: string, { medida, otras: cuantas }: Dudosa): string[] {
  const { nombre, escrito = nombre } = medida.simbolos[0]!;
  const cambia = (todo: string, { 0: hueco, 2: abre = '', index }: RegExpExecArray): string => {
    const [antes, detras] = [todo.slice(0, index), todo.slice(index + hueco.length)];
    return cuantas > 0 ? `${antes}\\,${abre}${enRedonda(detras, cuantas)}` : `${antes}\\cdot ${abre}${detras}`;
  };
  const suyas = [...latex.matchAll(TRAS_NUMERO)].filter(({ 0: hueco, index }) => {
    const detras = latex.slice(index + hueco.length);
    const palabra = detras.replace(/^\\mu ?/, 'u').replace('\\', '');
    // no number follows a factor, as it does in 2 h 30 min
    return palabra.startsWith(escrito) && !(cuantas === 0 && /^[a-zA-Z]+(?:\\,|\s)*\d/.test(detras));
  });
  const todas = cuantas > 0 && suyas.length > 1 ? [suyas.reduceRight(cambia, latex)] : [];
  return [...todas, ...suyas.map((una) => cambia(latex, una))];
}

const vale = (n: string, e: Sitio): boolean => valorAqui(n, e) !== undefined;

/** The names whose reading changes, and that the sheet knows: by themselves, or letter by letter. */
function nombres({ medida, unidades, otras }: Dudosa, e: Sitio): string[] {
  const desde = otras > 0 ? unidades : 0;
  const suyos = medida.simbolos.slice(desde, Math.max(unidades, otras)).map((s) => s.nombre);
  return [...new Set(suyos)].filter((n) => vale(n, e) || [...n].every((l) => vale(l, e)));
}

/** Few mean the unit by that letter where it has a value. */
const esRara = (nombre: string): boolean => nombre.length === 1 && !UNIDADES_DE_LETRA.has(nombre);

/**
 * Whether a name behind a number looks like its unit, and not like a letter that is taken so many times. Two of three tell it:
 * a blank before it, a number that laws don't multiply by, and a letter that is no plain number.
 */
const pareceUnidad = ({ medida, factor }: Dudosa, e: Sitio): boolean =>
  [medida.aparte, !factor, !isNumber(valorAqui(medida.simbolos[0]!.nombre, e))].filter(Boolean).length > 1;

/** «carga := 12 t», «3 t + 5 t =»: numbers and what stands behind them, and no question for so many times a letter. */
function soloDaDatos({ _st: s }: EstadoFormula): boolean {
  const expr = expresion(s);
  return !!expr && esSoloMedida(expr) && (s!.type === 'define' || medidasDe(s!).length > 1);
}

/** How many there are of something. */
const esCuenta = (v: Valor | undefined): boolean => isNumber(v) && Number.isInteger(v.si);

/**
 * Whether words about two readings stay in sight: where the other one makes sense too. Who left a blank behind the number
 * wrote a measure, and is surprised only where letters multiply letters, or where the letter is a plain number.
 */
function sorprende(d: Dudosa, valor: Quantity, otro: Quantity, nombre: string | undefined, e: EstadoFormula): boolean {
  if (mismaMedida(valor, otro) || seLlama(nombre, valor)) return false;
  const { simbolos, aparte, producto, numero } = d.medida;
  const deFormula = d.unidades === 0 && !aparte && esCorriente(simbolos[0]!.nombre);
  // the stroke of A = 1/2ha took both letters, which is told by itself
  if (deFormula && producto[numero]!.lado < 0) return false;
  const sola = estaSola(d.medida);
  // «12 V/s» alone may be a measure as a whole; in «n·R·300 K/V» nobody measures in K/V
  if (d.unidades > 0 && d.otras > 0) return sola && !(nombre !== undefined && loMide(nombre, valor));
  // M := 20 N·m is a torque, whatever N and m are worth
  // a weight that is given in tonnes is no mass to books, and in seconds it is nothing
  const esPeso = nombre !== undefined && dimEq(otro.dim, D.masa) && loMide(nombre, D.fuerza) === true;
  if (esPeso && d.unidades === 0 && loMide(nombre, valor) === false && soloDaDatos(e) && pareceUnidad(d, e))
    return !faltaUnidad(e);
  if (loMide(nombre, otro) === false || (d.unidades > 0 && esDato(e) && loMide(nombre, valor))) return false;
  const loDice = (loMide(nombre, valor) !== true && loMide(nombre, otro) === true) || seLlama(nombre, otro);
  if (loDice || (!d.corriente && loMide(nombre, valor) === false)) return true;
  // «3 t =» below t := 5 is algebra, «1,2 t», «6·10²⁴ u» and «carga := 12 t» hardly
  const veces = producto[numero]!.nodo;
  if (d.unidades === 0 && esRara(simbolos[0]!.nombre))
    return (
      veces.type !== 'num' ||
      !Number.isInteger(veces.value) ||
      veces.value > 1000 ||
      (UNIDADES_DE_DATOS.has(simbolos[0]!.nombre) && soloDaDatos(e) && pareceUnidad(d, e))
    );
  // 500mg and 5m³/h, but not 3mg·cos 60°
  if (deFormula) return true;
  if (d.unidades === 0)
    return aparte || (sola && (e._st?.type === 'define' || simbolos[0]!.nombre.length > 1 || d.otras > 1));
  const unidad = simbolos.slice(0, d.unidades);
  const pregunta = e._st?.type === 'eval' && 'right' in e._st.expr && e._st.expr.right === simbolos.at(-1)!.nodo;
  // below a count N, 3 N may be so many; 12 N and 3 N + 5 N are hardly, nor is 3 g below a g of 5 %
  const esUnica = sola && medidasDe(e._st!).length === 1;
  if (unidad.length === 1)
    return (
      pregunta || (d.factor && ((esUnica && esCuenta(valorAqui(unidad[0]!.nombre, e))) || unidad[0]!.nombre === 'l'))
    );
  return d.factor && unidad.every((s) => s.exponente > 0) && vale(unidad.at(-1)!.nombre, e);
}

interface Otra {
  latex: string;
  valor: Quantity;
}

/** What stands for a list of data: the last of them. */
const enLista = (v: Valor | undefined): Valor | undefined => (isMatrix(v) ? v.data.at(-1)?.at(-1) : v);

/** The formula that reads one of its measures the other way, and what it comes to. */
function otraDe(d: Dudosa, latex: string, valor: Quantity, calcula: (latex: string) => Valor | undefined): Otra | null {
  for (const otra of escritas(latex, d)) {
    const suyo = enLista(calcula(otra));
    if (isQuantity(suyo) && !mismaMedida(valor, suyo)) return { latex: otra, valor: suyo };
    // 30 t/15 t are twice as much in either reading
    if (isQuantity(suyo) && d.otras > 0) return null;
  }
  return null;
}

/**
 * m := 270 g below g := 9,8 and ρ := 2,7 g/cm³: what the name says, or that the product measures nothing, leaves no doubt
 * that the unit was meant. Nor is F := 40 N forty times a weight N, or A := 12 A so many times itself.
 */
function esLaUnidad({ unidades, medida }: Dudosa, valor: Quantity, otro: Quantity, e: EstadoFormula): boolean {
  const nombre = nombreDe(e);
  if (unidades === 0) return false;
  if (estaSola(medida) && medida.simbolos[0]!.nombre === nombre) return true;
  if (loMide(undefined, valor) !== false && loMide(undefined, otro) === false) return true;
  if (nombre === undefined || (loMide(nombre, otro) && !esDato(e))) return false;
  return loMide(nombre, valor) === true || seLlama(nombre, valor);
}

/** The words about a letter, where the calculation has none of its own. */
function comoSeLeyo(
  letra: string,
  { unidades, otras }: Dudosa,
  avisos: readonly Aviso[],
  e: Sitio,
): string | undefined {
  if (otras === 0) return `«${letra}» se leyó como ${conArticulo(letra)}, no como tu variable.`;
  const yaSeDice = unidades > 0 || avisos.some((a) => a.clave.endsWith(`:${letra}`));
  const suya = vale(letra, e) ? 'tu variable' : [...letra].join('·');
  return yaSeDice ? undefined : `«${letra}» se leyó como ${suya}, no como ${conArticulo(letra)}.`;
}

/** «h := 5 m» below a mass m, «500mg» below m and g: what stands behind a number was taken for one of two things. */
export function dosLecturas(e: EstadoFormula, lee: Lee): Duda[] | null {
  const { _st: s, lastResult, latex } = e;
  if (!s || !lastResult || lastResult.error || lastResult.needsSymbolic) return null;
  const ambito = ambitoAqui(e);
  const dudosas = medidasDudosas(s, ambito);
  if (dudosas.length === 0) return null;
  // «5 m + 2 kg» below a mass m is no sum of measures: what was taken is told already
  if (comoEsta(conMedidas(s, ambito), ambito).error) return [{ aLaVista: true }];
  const nombre = nombreDe(e);
  const { avisos = [] } = lastResult;
  const esLista = isMatrix(lastResult.value);
  const value = enLista(lastResult.value);
  const calcula = (otra: string): Valor | undefined => resultadoAqui(lee(otra), e).value;
  const dudas = dudosas.flatMap((d): Duda[] => {
    const [letra] = nombres(d, e);
    const hallada =
      letra && isQuantity(value) && !(esLista && d.unidades > 0) ? otraDe(d, latex, value, calcula) : null;
    const otra = hallada && esLaUnidad(d, value as Quantity, hallada.valor, e) ? null : hallada;
    const aLaVista = otra !== null && sorprende(d, value as Quantity, otra.valor, nombre, e);
    // a unit that is written upright is no letter
    const esRedonda = !hallada && d.medida.simbolos.every(({ nodo }) => esMarcado(nodo));
    if (!letra || esRedonda || (d.unidades === 0 && !aLaVista)) return [];
    const aviso = comoSeLeyo(letra, d, avisos, e);
    const boton = otra && {
      boton: esLista ? 'Es la unidad' : botonDeValor(otra.valor),
      latex: otra.latex,
      ayuda: LETRA_DOBLE,
    };
    // «ha» says it of its h too
    const calla = d.unidades === 0 && letra.length > 1 && [...letra].map((l) => `variable:${l}` as const);
    return [{ ...(aviso && { aviso }), aLaVista, ...(boton && { otra: boton }), ...(calla && { calla }) }];
  });
  // 20 N + 5 N
  const distintas = dudas.filter((d, i) => !d.aviso || dudas.findIndex((o) => o.aviso === d.aviso) === i);
  return distintas.length > 0 ? distintas : null;
}
