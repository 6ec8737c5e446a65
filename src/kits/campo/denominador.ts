import { esDeHidrato, esSustancia, esUnidadDeCantidad } from '../sustancias';
import { UNIDADES_DE_LETRA } from '../unidades-de-letra';
import { NOMBRE_GRIEGO, olvidaEspacio, trasBlanco } from './atajos';
import { esDeDiez, esDeNumero, esProducto, sinEscribir } from './atomos';
import { esCantidad, esNumero, type Final, finalDe, type Unidad } from './cantidad';
import { type Atomo, type Campo, type Nucleo, nucleo } from './nucleo';
import { esDelDivisor, signoDelPaso, sigueElPaso } from './paso';
import { cocienteDe, esNombre, esVariable, sigueMedida, tieneValor } from './sabidas';
import { latexDe, reemplaza } from './trozos';

/** What belongs below a stroke, and is typed there or behind it. */

type Modelo = Nucleo['model'];

const ES_FACTOR = /^(?:mord|group|genfrac|leftright|subsup|spacing)$/;

/**
 * How the dividend ends: the number of «8,3 J/mol» and the «atm·» of «atm·L/mol» may stand before the fraction, and behind
 * «8,3 J/mol =» a unit is asked for.
 */
function dividendo(modelo: Modelo, fraccion: Atomo): Final {
  let previo = fraccion.leftSibling!;
  while (ES_FACTOR.test(previo.type) || esProducto(previo)) previo = previo.leftSibling!;
  const hasta = (desde: Atomo, fin: Atomo): string =>
    desde === fin ? '' : modelo.getValue([modelo.offsetOf(desde), modelo.offsetOf(fin)], 'latex');
  const final = finalDe(`${hasta(previo, fraccion.leftSibling!)} ${latexDe(modelo, fraccion.branch('above')!)}`);
  const pedida = final.antes === 'nada' && previo.type === 'mrel';
  return pedida && esCantidad(finalDe(hasta(previo.firstSibling, previo.leftSibling!)))
    ? { ...final, antes: 'numero' }
    : final;
}

const esCifra = (a: Atomo): boolean => esDeNumero(a) || (a.type === 'subsup' && esDeNumero(a.leftSibling!));

/** Where the number begins whose unit ends in a fraction: «6·10³ J·s». */
function inicioDelNumero(fraccion: Atomo): Atomo {
  let primero = fraccion;
  const sigue = (a: Atomo): boolean =>
    esCifra(primero) || esDeDiez(primero) ? esCifra(a) || esDeDiez(a) : ES_FACTOR.test(a.type) || esProducto(a);
  while (sigue(primero.leftSibling!)) primero = primero.leftSibling!;
  return primero;
}

/**
 * Before the first digit below a stroke: there stands a number of its own. So the number of «30 m³/15 min» goes above with
 * its unit, and the second stroke of «100 km/2 h/4» divides all that stands before it.
 */
export function subeNumero(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const atomo = modelo?.at(mf.position);
  const fraccion = atomo?.parent;
  if (!modelo || fraccion?.type !== 'genfrac' || atomo!.parentBranch !== 'below') return;
  if (!sinEscribir(atomo!.siblings)) return;
  const arriba = latexDe(modelo, fraccion.branch('above')!);
  const primero = finalDe(arriba).antes === 'nada' ? inicioDelNumero(fraccion) : fraccion;
  const numero = primero === fraccion ? '' : latexDe(modelo, [primero, fraccion.leftSibling!]);
  const cantidad = `${numero} ${arriba}`.trim();
  if (!esCantidad(finalDe(cantidad))) return;
  const entera = fraccion.parent!;
  const deNuevo =
    entera.type === 'genfrac' && fraccion.parentBranch === 'below' && primero.leftSibling!.type === 'first';
  if (!deNuevo && !numero) return;
  const [desde, hasta] = deNuevo ? [entera, entera] : [primero, fraccion];
  const dividido = deNuevo ? `\\frac{${latexDe(modelo, entera.branch('above')!)}}{${cantidad}}` : cantidad;
  mf.selection = { ranges: [[modelo.offsetOf(desde.leftSibling!), modelo.offsetOf(hasta)]] };
  mf.executeCommand(['insert', `\\frac{${dividido}}{#?}`]);
}

/**
 * Before the second stroke of «1 m/9.8 m/s^2» and, below the value of d, of «d/90km/h»: it belongs to the unit.
 */
export function unidadConBarra(modelo: Modelo, fraccion: Atomo): boolean {
  const abajo = finalDe(latexDe(modelo, fraccion.branch('below')!));
  if (!esCantidad(abajo)) return false;
  const arriba = latexDe(modelo, fraccion.branch('above')!);
  return (
    !!signoDelPaso(modelo, fraccion.branch('below')!.at(-1)!) ||
    esCantidad(dividendo(modelo, fraccion)) ||
    (!abajo.unidades.at(-1)!.conValor && esNombre(arriba))
  );
}

/** Before the second stroke of «x = ab/cd = 6/2·8/4»: it divides the last factor, as on one line. */
export function parteProducto(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  let ultimo = modelo?.at(mf.position);
  while (ultimo?.isLastSibling && ultimo.parentBranch === 'superscript') ultimo = ultimo.parent;
  const signo = modelo && ultimo?.isLastSibling && signoDelPaso(modelo, ultimo);
  if (!signo || signo === ultimo) return;
  const fraccion = ultimo!.parent!;
  if (unidadConBarra(modelo, fraccion)) return;
  const [primero, antes, fin] = [signo.firstSibling, signo.leftSibling!, ultimo!].map((a) => modelo.offsetOf(a));
  const [abajo, resto] = [modelo.getValue([primero, antes], 'latex'), modelo.getValue([antes, fin], 'latex')];
  const arriba = latexDe(modelo, fraccion.branch('above')!);
  const desde = modelo.offsetOf(fraccion.leftSibling!);
  reemplaza(mf, desde, modelo.offsetOf(fraccion), `\\frac{${arriba}}{${abajo}}${resto}`);
}

/** After «120 km/1,5» a blank goes before another unit, «120 km/1,5 h»; after plain numbers and names it ends the fraction. */
export function esperaUnidad(mf: Campo): boolean {
  const modelo = nucleo(mf)?.model;
  const atomo = modelo?.at(mf.position);
  const fraccion = atomo?.parent;
  if (!modelo || fraccion?.type !== 'genfrac' || atomo?.parentBranch !== 'below') return false;
  // «(9 m − 3 m)/2 v»: half of it, times v
  if (fraccion.branch('above')!.at(-1)!.type === 'leftright') return false;
  return esNumero(latexDe(modelo, atomo.siblings)) && esCantidad(dividendo(modelo, fraccion));
}

/** Before the t of «10 J/2 t», below a value of t: a blank parts a name from the fraction, as in «a/2 t²». */
export function sacaNombre(mf: Campo, tecla: string): void {
  if (!trasBlanco(mf) || UNIDADES_DE_LETRA.has(tecla) || !esVariable(tecla) || !esperaUnidad(mf)) return;
  const modelo = nucleo(mf)!.model;
  mf.position = modelo.offsetOf(modelo.at(mf.position).parent!);
  dejaFraccion(mf);
}

/** Where the fraction ends that a sign or a blank has ended, and no arrow: a unit that follows may still belong to it. */
const dejadas = new WeakMap<Campo, number>();

/** After the caret has left a fraction by itself. */
export function dejaFraccion(mf: Campo): void {
  if (nucleo(mf)?.model.at(mf.position).type === 'genfrac') dejadas.set(mf, mf.position);
}

/** The caret goes elsewhere: what is typed now stands where it is typed. */
export const olvidaFraccion = (mf: Campo): boolean => dejadas.delete(mf);

/** A letter that may as well be a name; nobody calls a factor «K» below a unit, nor squares a mass. */
const DUDOSA = /^(?!K(?:\^|$)|m\^)[a-zA-Z](?:\^|$)/;
const METROS_O_SEGUNDOS = /^[ms](?:\^[23])?$/;
const DE_TIEMPO = /^(?:m?s|min|h|d|d[ií]as?|años?)$/;

const SIGNO = /^\\(?:cdot|times)(?![a-zA-Z])\s*/;
/** «3·10^8» is one number, wherever it stands. */
const POR_DIEZ = /^\\(?:cdot|times)\s*10\^(?:\d|\{-?\d+\})/;

/** Of these nobody takes a part; what one divided by them gives is a period, a conductance and the like. */
const SIN_PARTES = /^[GMkmuµμnp]?(?:Hz|Ω|ohm|F)$/;

/** «0,693/8 días», «ln(2)/5730 años»: the constant of what decays. */
const DE_SEMIVIDA = /^(?:0(?:\{,\}|\.)69\d*|\\ln\\left\(.*\\right\))$/;

/** «1/0,02 s», «1/50 Hz», «2π/24 h»: a period below. But «1/2 s» is half of one, and «10/2,5 s» tells in what the answer is. */
const esFrecuencia = (arriba: string, abajo: string, [unidad, ...mas]: readonly Unidad[]): boolean =>
  mas.length === 0 &&
  ((arriba === '1' && (/\D/.test(abajo) || (SIN_PARTES.test(unidad!.texto) && !unidad!.conValor))) ||
    ((arriba === '2\\pi' || DE_SEMIVIDA.test(arriba)) && DE_TIEMPO.test(unidad!.texto)));

/** «18 g/6,022·10^23», «3·10^8/6·10^14»: one number. In «3/2·10^5» the power may multiply the fraction. */
const esPotenciaDelNumero = (arriba: string, deCantidad: boolean, abajo: string): boolean =>
  deCantidad || /\D/.test(abajo) || /10\^/.test(arriba);

/** «90 km/1 h 15 min»: the measure goes on in a smaller unit. */
function sigueLaMedida(abajo: Final, cola: string): boolean {
  const { unidades, antes } = finalDe(cola);
  const [grande, chica] = [abajo.unidades.at(-1), unidades[0]];
  return (
    abajo.antes === 'numero' &&
    antes === 'numero' &&
    unidades.length === 1 &&
    /^(?:\\,)*\d/.test(cola) &&
    !!grande &&
    sigueMedida(grande.texto, chica!.texto)
  );
}

/** «1 mol/100 g CaCO3»: of what there are so many grams below. */
function nombraLoMedido(abajo: string, cola: string, antes: string): boolean {
  const nombre = cola.replace(/^(?:\\,|\s)+/, '');
  // «1 mol C/12 g C» below a value of C
  const yaDicha = (): boolean => antes.split(/[^a-zA-Z\d]+/).includes(nombre);
  const esDe = nombre === 'de' || esDeHidrato(cola) || esSustancia(nombre, !tieneValor(nombre) || yaDicha());
  return esDe && esUnidadDeCantidad(finalDe(abajo.replace(/\\,de$/, '')).unidades.at(-1)?.texto ?? '');
}

/** Behind a number below: «d/90 km/h», «5 J/2·10^-3 s». */
function vaTrasNumero(arriba: string, deCantidad: boolean, abajo: string, cola: string): boolean {
  const resto = cola.replace(POR_DIEZ, '');
  const { unidades, antes } = finalDe(resto);
  if (unidades.length === 0 || antes !== 'nada' || SIGNO.test(resto)) return false;
  if (deCantidad) return true;
  if (!NOMBRE_GRIEGO.test(arriba) && !/[a-zA-Z]/.test(arriba.replace(/\\[a-zA-Z]+/g, '')))
    return esFrecuencia(arriba, abajo, unidades);
  if (esNombre(arriba) && !unidades.every((u) => u.conValor)) return true;
  // «x²/40 m», «c/600 nm»: nobody multiplies by forty what stands below, but «p²/2 m» has a factor
  return (
    !/^\d$/.test(abajo) &&
    (unidades.length > 1 || !DUDOSA.test(unidades[0]!.texto) || METROS_O_SEGUNDOS.test(unidades[0]!.texto))
  );
}

/** «0,5 M/0,1 M», «6 x/2 x»: what stands behind both numbers belongs to them. */
const seRepite = (arriba: string, cola: string): boolean =>
  /\d(?:\\,)*([a-zA-Z])$/.exec(arriba)?.[1] === cola.replace(/^(?:\\,|\s)+/, '');

/** Behind a unit below: «J/mol·K», as every table writes it, but not «9,8 m/s²·m». */
function vaTrasUnidad({ unidades: arriba, antes }: Final, abajo: Final, cola: string): boolean {
  const { unidades, antes: otra } = finalDe(cola);
  if (arriba.length === 0 || unidades.length === 0 || otra !== 'nada') return false;
  const textos = [arriba, abajo.unidades, unidades].map((us) => us.map((u) => u.texto)) as [
    string[],
    string[],
    string[],
  ];
  // «J/mol·K^-1» has divided already; «36 g/18 g mol^-1» goes on with the unit of its second number
  if (textos[2].some((u) => u.includes('^-'))) return abajo.antes === 'numero';
  const cociente = cocienteDe(...textos);
  // without a number «N/A·m» may be made of names
  if (antes !== 'numero' && [...arriba, ...abajo.unidades].every((u) => DUDOSA.test(u.texto) || u.conValor))
    return false;
  if (cociente === 'de-libro') return true;
  if (cociente === 'repetido' || antes !== 'numero') return false;
  const conValor = unidades.some((u) => u.conValor && !u.texto.startsWith('m^'));
  return !conValor && (cociente === 'de-oficio' || !textos[2].some((u) => DUDOSA.test(u)));
}

interface Cola {
  fraccion: Atomo;
  /** Where it ends. */
  fin: number;
  latex: string;
}

/** What was typed behind the fraction that was left last. */
function colaDe(mf: Campo, modelo: Modelo): Cola | undefined {
  const donde = dejadas.get(mf);
  if (donde === undefined || donde >= mf.position || !mf.selectionIsCollapsed) return undefined;
  const fraccion = modelo.at(donde);
  let ultimo = modelo.at(mf.position);
  // the caret may still stand in the exponent of the unit
  while (ultimo.parent && ultimo.parent !== fraccion.parent && ultimo.isLastSibling) ultimo = ultimo.parent;
  if (fraccion.type !== 'genfrac' || ultimo.parent !== fraccion.parent) return undefined;
  const fin = modelo.offsetOf(ultimo);
  return { fraccion, fin, latex: modelo.getValue([donde, fin], 'latex') };
}

/** «1/f = 1/30 cm + 1/15 cm»: one divided by a quantity on the left, so on the right too. */
const pideInversa = (modelo: Modelo, fraccion: Atomo): boolean =>
  /^\\frac(?:1|\{1\})\{?\\?[a-zA-Z].*=/.test(modelo.getValue([0, modelo.offsetOf(fraccion.leftSibling!)], 'latex'));

/** «20 m/s = x/4 s»: what is looked for there is measured, and its s has no other value. */
const igualaCantidad = (modelo: Modelo, fraccion: Atomo, arriba: string, cola: string): boolean =>
  /^[a-zA-Z]$/.test(arriba) &&
  !finalDe(cola).unidades.some((u) => u.conValor) &&
  fraccion.leftSibling!.type === 'mrel' &&
  esCantidad(finalDe(modelo.getValue([0, modelo.offsetOf(fraccion.leftSibling!.leftSibling!)], 'latex')));

/** Whether what stands behind the fraction belongs below it, as soon as that is sure. */
function vaDebajo(modelo: Modelo, { fraccion, latex }: Cola, arriba: string, abajo: string, tecla: string): boolean {
  const dividido = dividendo(modelo, fraccion);
  const dePaso = POR_DIEZ.test(latex) && /\d$/.test(abajo) && esDelDivisor(modelo, fraccion);
  if (dePaso || esNumero(abajo)) {
    // a quotient goes on with the unit of its number
    if (/[/(]/.test(tecla) && !POR_DIEZ.test(latex)) return false;
    if (seRepite(arriba, latex)) return true;
    const deCantidad =
      dePaso ||
      esCantidad(dividido) ||
      logaritmoDe(fraccion, arriba) !== undefined ||
      (arriba === '1' && pideInversa(modelo, fraccion)) ||
      igualaCantidad(modelo, fraccion, arriba, latex);
    // a unit may follow the blank
    if (latex.replace(POR_DIEZ, '') === '') return tecla !== ' ' && esPotenciaDelNumero(arriba, deCantidad, abajo);
    return vaTrasNumero(arriba, deCantidad, abajo, latex);
  }
  const divisor = finalDe(abajo);
  // «Ca(OH)2» goes on
  if (tecla !== '(' && nombraLoMedido(abajo, latex, modelo.getValue([0, modelo.offsetOf(fraccion)], 'latex')))
    return dividido.unidades.length > 0;
  if (sigueLaMedida(divisor, latex)) return dividido.unidades.length > 0;
  return divisor.unidades.length > 0 && divisor.antes !== 'nombre' && vaTrasUnidad(dividido, divisor, latex);
}

/** «ln 2/5730 año»: no logarithm is taken of years, so it goes above. */
const logaritmoDe = ({ leftSibling }: Atomo, arriba: string): Atomo | undefined =>
  leftSibling?.command === '\\ln' && esNumero(arriba) ? leftSibling : undefined;

/**
 * «d/90 km/h», «v/6 s», below the values of d and v, «(20 m/s − 10 m/s)/5 s» and «8,3 J/mol·K»: the sign or the blank had
 * ended the fraction, as it must in «1/2 m v²», «a/2 t²» and «20 m/s·5 s», but the unit belongs below.
 */
export function bajaMedida(mf: Campo, tecla = ''): void {
  const modelo = nucleo(mf)?.model;
  const cola = modelo && colaDe(mf, modelo);
  if (!cola) return;
  const { fraccion, fin, latex } = cola;
  const [arriba = '', abajo = ''] = ['above', 'below'].map((rama) => latexDe(modelo, fraccion.branch(rama)!));
  if (!vaDebajo(modelo, cola, arriba, abajo, tecla)) return;
  const logaritmo = esNumero(abajo) ? logaritmoDe(fraccion, arriba) : undefined;
  const hueco = SIGNO.test(latex) || latex.startsWith('\\,') ? '' : '\\,';
  olvidaEspacio(mf);
  const desde = modelo.offsetOf((logaritmo ?? fraccion).leftSibling!);
  reemplaza(mf, desde, fin, `\\frac{${logaritmo ? '\\ln ' : ''}${arriba}}{${abajo}${hueco}${latex}}`);
  // the stroke of «6 N/3·10^-4 m/s» is the unit's
  if (tecla === '/' && esNumero(abajo) && latex.replace(POR_DIEZ, '')) mf.position--;
  else dejaFraccion(mf);
  // «h/mv = …/9,1·10^-31 kg·10^6 m/s»
  const nueva = modelo.at(mf.position);
  if (nueva.type === 'genfrac' && sigueElPaso(modelo, nueva.branch('below')!.at(-1)!, tecla)) mf.position--;
}

/** Before the caret goes right: out of the fraction, where the unit has gone; out of an exponent the unit may go on. */
export function antesDeFlecha(mf: Campo): void {
  const cola = nucleo(mf)?.model.at(mf.position);
  const antes = dejadas.get(mf);
  if (cola?.parentBranch === 'superscript') return;
  bajaMedida(mf);
  const despues = dejadas.get(mf);
  if (despues === mf.position && antes !== despues) mf.position--;
  olvidaFraccion(mf);
}

const UNIDAD_ELEGIDA = /^\\,\s*(?:\\frac\{)?\\mathrm/;

/**
 * Before a unit of a key or of the list: it goes where a typed one does behind its blank, out of the exponent of «10^-3» and
 * behind «1/2», but below in «100 m/9,58» and «1/50» Hz.
 */
export function haceSitioAUnidad(mf: Campo, latex: string): void {
  const modelo = nucleo(mf)?.model;
  if (!modelo || !mf.selectionIsCollapsed || !UNIDAD_ELEGIDA.test(latex)) return;
  const exponente = modelo.at(mf.position);
  const enPotencia = exponente.parentBranch === 'superscript' && exponente.isLastSibling;
  if (enPotencia && esNumero(latexDe(modelo, exponente.siblings).replace(/^-/, '')))
    mf.position = modelo.offsetOf(exponente.parent!);
  const atomo = modelo.at(mf.position);
  const fraccion = atomo.parent;
  if (fraccion?.type !== 'genfrac' || atomo.parentBranch !== 'below' || !atomo.isLastSibling) return;
  const [arriba = '', abajo = ''] = ['above', 'below'].map((rama) => latexDe(modelo, fraccion.branch(rama)!));
  if (!esNumero(arriba) || !esNumero(abajo) || esperaUnidad(mf)) return;
  if (!esFrecuencia(arriba, abajo, finalDe(latex).unidades)) mf.position = modelo.offsetOf(fraccion);
}
