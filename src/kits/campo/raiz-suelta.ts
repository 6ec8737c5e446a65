import { sinEscribir } from './atomos';
import { CIFRAS } from './cantidad';
import { type Atomo, type Campo, type Nucleo, nucleo } from './nucleo';
import { esRaizSuelta, raizDejada } from './raiz';
import { esUnidad, raizPartida, tieneValor } from './sabidas';
import { latexDe, reemplaza } from './trozos';

/** Roots typed without a parenthesis, «√3/2», «√16+√9», «√2·U»: where they end as books write them. */

type Modelo = Nucleo['model'];

const UN_NUMERO = new RegExp(`^${CIFRAS}$`);
const POR_LETRAS = new RegExp(String.raw`^(${CIFRAS})((?:\\cdot|\\times)?\s*(?=\D).*[a-zA-Z].*)$`, 's');

const hijosDe = (grupo: Atomo, rama: 'body' | 'above'): Atomo[] => (grupo.branch(rama) ?? []).slice(1);

/**
 * Whether a root that holds a number alone ends before the key: «√3/2» is (√3)/2, and the sign of «1/√2+1» ends the fraction.
 * In «√9+16» the line goes on above the sum.
 */
export function acabaRaiz(mf: Campo, modelo: Modelo, atomo: Atomo, tecla: string): boolean {
  if (!/[/+\-−]/.test(tecla) || !esRaizSuelta(mf, modelo, atomo)) return false;
  const raiz = atomo.parent!;
  if (!UN_NUMERO.test(latexDe(modelo, hijosDe(raiz, 'body')))) return false;
  return tecla === '/' || (raiz.parentBranch === 'below' && raiz.isLastSibling);
}

/** Writes something else in the place of a root. */
const cambia = (mf: Campo, modelo: Modelo, raiz: Atomo, latex: string, como: 'after' | 'placeholder'): boolean =>
  reemplaza(mf, modelo.offsetOf(raiz.leftSibling!), modelo.offsetOf(raiz), latex, como);

/** Before the first sign of a root in the root of «√16+√9», «3√2+5√2», «√a/√b»: nobody means one below the other. */
export function separaRaices(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const atomo = modelo?.at(mf.position);
  const nueva = atomo?.parent;
  if (!modelo || nueva?.type !== 'surd' || !nueva.isLastSibling) return;
  if (!sinEscribir(atomo!.siblings)) return;
  const fraccion = nueva.parentBranch === 'below' && nueva.siblings.length === 2 ? nueva.parent! : null;
  const ultimo = fraccion ?? nueva;
  if (!ultimo.isLastSibling || !esRaizSuelta(mf, modelo, ultimo)) return;
  const antes = hijosDe(ultimo.parent!, 'body').slice(0, -1);
  const signo = antes.findLastIndex((a) => a.type === 'mbin');
  const [dentro, fuera] = signo < 0 ? [antes, []] : [antes.slice(0, signo), antes.slice(signo)];
  if (fraccion ? antes.length > 0 : dentro.length === 0) return;
  const latex = fraccion
    ? `\\frac{\\sqrt{${latexDe(modelo, hijosDe(fraccion, 'above'))}}}{\\sqrt{#?}}`
    : `\\sqrt{${latexDe(modelo, dentro)}}${latexDe(modelo, fuera)}\\sqrt{#?}`;
  cambia(mf, modelo, ultimo.parent!, latex, 'placeholder');
}

/** The typed root at whose end the caret stands, also from an exponent or a fraction there. */
function raizAbierta(mf: Campo, modelo: Modelo): Atomo | null {
  for (let a = modelo.at(mf.position); a.parent && a.isLastSibling && a.parent.type !== 'leftright'; a = a.parent) {
    if (a.parent.type === 'surd') return esRaizSuelta(mf, modelo, a) ? a.parent : null;
  }
  return null;
}

/** «√3²+4² m»: behind numbers alone the unit is that of the root. */
const CON_UNIDAD = /^([^a-zA-Z\\]*\^[^a-zA-Z\\]*)((?:\\,)*([a-zA-Z]+))$/;

/** How what stands below a typed root goes on behind it, when it ends there. */
function fueraDeRaiz(dentro: string, nombre?: string): [dentro: string, fuera: string] | null {
  const [, sumas, medida, unidad] = CON_UNIDAD.exec(dentro) ?? [];
  if (sumas && esUnidad(unidad!) && !tieneValor(unidad!)) return [sumas, medida!];
  const [, numero, resto] = POR_LETRAS.exec(dentro) ?? [];
  return numero && raizPartida(dentro, `\\sqrt{${numero}}${resto}`, nombre) ? [numero, resto!] : null;
}

/** «√100 m²», «√9 m²+16 m²»: a squared unit behind the blank belongs below the root, whose number it measures. */
const CUADRADO = String.raw`(?:\\,)*([a-zA-Z]+)\^(?:2|\{2\})`;
const CUADRADA = new RegExp(`^${CUADRADO}$`);
const ESPERA_UNIDAD = new RegExp(`^(?:${CIFRAS}${CUADRADO}[+-])*${CIFRAS}$`);

function alcanzaUnidad(mf: Campo, modelo: Modelo, raiz: Atomo): void {
  let ultimo = modelo.at(mf.position);
  while (ultimo.parent && ultimo.parent !== raiz.parent && ultimo.isLastSibling) ultimo = ultimo.parent;
  if (ultimo === raiz || ultimo.parent !== raiz.parent) return;
  const [fin, hasta] = [modelo.offsetOf(raiz), modelo.offsetOf(ultimo)];
  const unidad = modelo.getValue([fin, hasta], 'latex');
  const numero = latexDe(modelo, hijosDe(raiz, 'body'));
  const [, letras] = CUADRADA.exec(unidad) ?? [];
  if (!letras || !esUnidad(letras) || !ESPERA_UNIDAD.test(numero)) return;
  // the blank that ended the root stands before the unit
  const latex = `\\sqrt{${numero}\\,${unidad.replace(/^(?:\\,)+/, '')}}`;
  reemplaza(mf, modelo.offsetOf(raiz.leftSibling!), hasta, latex);
  // a sum goes on below the line
  mf.position--;
}

/** «A = √3·a²/4»: the root is all of it, or above its stroke. */
const NOMBRADA = /^([^=\\]*?)\s*(?:=|\\coloneqq?(?![a-z]))\s*(?:\\frac\{?)?\\sqrt/;

/**
 * Before what ends «√2·U» and «√3VI», below their values: the root of a voltage measures nothing, so it was that of the
 * number. And the units of a root stand where they measure something.
 */
export function ajustaRaiz(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  if (!modelo || !mf.selectionIsCollapsed) return;
  const dejada = raizDejada(mf, modelo);
  if (dejada) alcanzaUnidad(mf, modelo, dejada);
  const raiz = raizAbierta(mf, modelo);
  if (!raiz) return;
  const [, nombre] = NOMBRADA.exec(mf.value) ?? [];
  const [dentro, fuera] = fueraDeRaiz(latexDe(modelo, hijosDe(raiz, 'body')), nombre) ?? [];
  if (dentro) cambia(mf, modelo, raiz, `\\sqrt{${dentro}}${fuera}`, 'after');
}
