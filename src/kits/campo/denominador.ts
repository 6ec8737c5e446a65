import { olvidaEspacio } from './atajos';
import { esCantidad, esNumero, type Final, finalDe, type Unidad } from './cantidad';
import { type Atomo, type Campo, type Nucleo, nucleo } from './nucleo';
import { sonMagnitud, tieneValor } from './sabidas';
import { esDeNumero } from './unidades';

/** What belongs below a stroke, and is typed there or behind it. */

type Modelo = Nucleo['model'];

function latexDe(modelo: Modelo, atomos: readonly Atomo[]): string {
  const [desde, hasta] = [atomos[0]!, atomos.at(-1)!].map((a) => modelo.offsetOf(a)) as [number, number];
  return desde === hasta ? '' : modelo.getValue([desde, hasta], 'latex');
}

/** Where the number begins that ends before a thin space: «6·10³». */
function primeroDelNumero(hueco: Atomo): Atomo {
  let primero = hueco;
  const esDeDiez = (a: Atomo): boolean => a.rightSibling?.value === '1' && a.rightSibling.rightSibling?.value === '0';
  for (let a = hueco.leftSibling; a; a = a.leftSibling) {
    const sigue = esDeNumero(a) || a.type === 'subsup' || (/^\\(?:cdot|times)$/.test(a.command ?? '') && esDeDiez(a));
    if (!sigue) break;
    primero = a;
  }
  return primero;
}

const ES_FACTOR = /^(?:mord|group|genfrac|leftright|subsup|spacing)$/;

/** How the dividend ends: the number of «8,3 J/mol» and the «atm·» of «atm·L/mol» may stand before the fraction. */
function dividendo(modelo: Modelo, fraccion: Atomo): Final {
  let primero = fraccion;
  for (let a = fraccion.leftSibling; a && (ES_FACTOR.test(a.type) || /^\\(?:cdot|times)$/.test(a.command ?? '')); ) {
    primero = a;
    a = a.leftSibling;
  }
  const antes = primero === fraccion ? '' : latexDe(modelo, [primero.leftSibling!, fraccion.leftSibling!]);
  return finalDe(`${antes} ${latexDe(modelo, fraccion.branch('above')!)}`);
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
  if (atomo!.siblings.some((a) => !/^(?:first|placeholder)$/.test(a.type))) return;
  const hueco = fraccion.leftSibling?.command === '\\,' ? fraccion.leftSibling : undefined;
  const primero = hueco ? primeroDelNumero(hueco) : fraccion;
  const numero = hueco ? latexDe(modelo, [primero.leftSibling!, hueco]) : '';
  const cantidad = numero + latexDe(modelo, fraccion.branch('above')!);
  if (!esCantidad(finalDe(cantidad))) return;
  const entera = fraccion.parent!;
  const deNuevo =
    entera.type === 'genfrac' && fraccion.parentBranch === 'below' && primero.leftSibling!.type === 'first';
  if (!deNuevo && !hueco) return;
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
  return esCantidad(dividendo(modelo, fraccion)) || (!abajo.unidades.at(-1)!.conValor && tieneValor(arriba));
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

/** Where the fraction ends that a sign or a blank has ended, and no arrow: a unit that follows may still belong to it. */
const dejadas = new WeakMap<Campo, number>();

/** After the caret has left a fraction by itself. */
export function dejaFraccion(mf: Campo): void {
  if (nucleo(mf)?.model.at(mf.position).type === 'genfrac') dejadas.set(mf, mf.position);
}

/** The caret goes elsewhere: what is typed now stands where it is typed. */
export const olvidaFraccion = (mf: Campo): boolean => dejadas.delete(mf);

/** «x²/40 m» below a mass m: nobody multiplies by forty what stands below, but «p²/2 m» has a factor. */
const METROS_O_SEGUNDOS = /^[ms](?:\^[23])?$/;
const dePorMedio = (abajo: string, unidades: readonly Unidad[]): boolean =>
  !/^\d$/.test(abajo) && unidades.length === 1 && METROS_O_SEGUNDOS.test(unidades[0]!.texto);

const SIGNO = /^\\(?:cdot|times)(?![a-zA-Z])\s*/;
/** «3·10^8» is one number, wherever it stands. */
const POR_DIEZ = /^\\(?:cdot|times)\s*10\^(?:\d|\{-?\d+\})/;

/** Behind a number below: «d/90 km/h», «5 J/2·10^-3 s». */
function vaTrasNumero(arriba: string, dividido: Final, abajo: string, cola: string): boolean {
  const resto = cola.replace(POR_DIEZ, '');
  const { unidades, antes } = finalDe(resto);
  if (unidades.length === 0 || antes !== 'nada' || SIGNO.test(resto)) return false;
  if (esCantidad(dividido)) return true;
  const conNombre = /[a-zA-Z]/.test(arriba.replace(/\\[a-zA-Z]+/g, ''));
  return dePorMedio(abajo, unidades) ? conNombre : !unidades.every((u) => u.conValor) && tieneValor(arriba);
}

/** A letter that may as well be a name; nobody calls a factor «K» there. */
const DUDOSA = /^[a-zA-Z](?:\^|$)/;

/** Behind a unit below: «J/mol·K», as every table writes it, but not «9,8 m/s²·m». */
function vaTrasUnidad({ unidades: arriba, antes }: Final, abajo: Final, cola: string): boolean {
  const { unidades, antes: otra } = finalDe(cola);
  if (arriba.length === 0 || unidades.length === 0 || otra !== 'nada') return false;
  const segura = ({ texto, conValor }: Unidad): boolean => !conValor && (texto === 'K' || !DUDOSA.test(texto));
  if (antes === 'numero' && unidades.every(segura)) return true;
  const texto = (u: Unidad): string => u.texto;
  const todas = [...abajo.unidades, ...unidades];
  return sonMagnitud(arriba.map(texto), todas.map(texto), antes !== 'numero' || unidades.some((u) => u.conValor));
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
  const [dividido, divisor] = [dividendo(modelo, fraccion), finalDe(abajo)];
  const trasNumero = esNumero(abajo);
  const sigue = tecla === '/' && POR_DIEZ.test(latex);
  // a quotient goes on with the unit of its number
  if (trasNumero ? /[/(]/.test(tecla) && !sigue : divisor.unidades.length === 0 || divisor.antes === 'nombre') return;
  const va = trasNumero ? vaTrasNumero(arriba, dividido, abajo, latex) : vaTrasUnidad(dividido, divisor, latex);
  if (!va) return;
  olvidaEspacio(mf);
  mf.selection = { ranges: [[modelo.offsetOf(fraccion.leftSibling!), fin]] };
  const junto = SIGNO.test(latex) || latex.startsWith('\\,');
  mf.insert(`\\frac{${arriba}}{${abajo}${junto ? '' : '\\,'}${latex}}`, {
    silenceNotifications: true,
    insertionMode: 'replaceSelection',
    selectionMode: 'after',
  });
  if (trasNumero && sigue) mf.position--;
  else dejaFraccion(mf);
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
