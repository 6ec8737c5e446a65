import { esDeNumero, esMasOMenos, sinEscribir } from './atomos';
import { CIFRAS } from './cantidad';
import { type Atomo, type Campo, type Nucleo, nucleo } from './nucleo';
import { esRaizEscrita, esRaizSuelta, raizDejada } from './raiz';
import { esUnidad, raizPartida, tieneValor } from './sabidas';
import { latexDe, reemplaza } from './trozos';

/** Roots typed without a parenthesis, «√3/2», «√16+√9», «√2·U»: where they end as books write them. */

type Modelo = Nucleo['model'];

const UN_NUMERO = new RegExp(`^${CIFRAS}$`);
const POR_LETRAS = new RegExp(String.raw`^(${CIFRAS})((?:\\cdot|\\times)?\s*(?=\D).*[a-zA-Z].*)$`, 's');

const hijosDe = (grupo: Atomo, rama: 'body' | 'above' | 'below'): Atomo[] => (grupo.branch(rama) ?? []).slice(1);

const indiceDe = (modelo: Modelo, raiz: Atomo): string => latexDe(modelo, hijosDe(raiz, 'above'));
/** A root of the same kind. */
export function otraRaiz(modelo: Modelo, raiz: Atomo, dentro: string): string {
  const indice = indiceDe(modelo, raiz);
  return `\\sqrt${indice && `[${indice}]`}{${dentro}}`;
}

/** The root below a stroke that the last sign has ended. */
const cortadas = new WeakMap<Campo, Atomo>();

/**
 * Whether a root that holds a number alone ends before the key: «√3/2» is (√3)/2, and the sign of «1/√2+1» ends the fraction.
 * In «√9+16» the line goes on above the sum, and so it does in «1/√1−0,6²»: nobody writes the root of 1.
 */
export function acabaRaiz(mf: Campo, modelo: Modelo, atomo: Atomo, tecla: string): boolean {
  if (!/[/+\-−*·×]/.test(tecla) || !esRaizSuelta(mf, modelo, atomo)) return false;
  const raiz = atomo.parent!;
  const numero = latexDe(modelo, hijosDe(raiz, 'body'));
  // «1/σ√2π·e^-x²/2»
  if (/[*·×]/.test(tecla)) return numero.trim() === '2\\pi' && raiz.parentBranch === 'below';
  if (!UN_NUMERO.test(numero)) return false;
  if (tecla === '/') return true;
  const acaba = numero !== '1' && raiz.parentBranch === 'below' && raiz.isLastSibling;
  if (acaba) cortadas.set(mf, raiz);
  return acaba;
}

/**
 * Before the letter of «1/√4−x²»: who has a letter behind the sign meant all of it below the line, as in «√4−x²». The
 * number of «y/√2+x» is one by itself, as that of «1/√2−cos x».
 */
export function vuelveBajoRaiz(mf: Campo, letra: string): void {
  const modelo = nucleo(mf)?.model;
  const raiz = cortadas.get(mf);
  const fraccion = raiz?.parent;
  if (!modelo || !fraccion || !mf.selectionIsCollapsed) return;
  let signo: Atomo | undefined = modelo.at(mf.position);
  while (signo && esDeNumero(signo)) signo = signo.leftSibling;
  if (!signo || !esMasOMenos(signo) || signo.leftSibling !== fraccion) return;
  const numero = latexDe(modelo, hijosDe(raiz, 'body'));
  const arriba = latexDe(modelo, hijosDe(fraccion, 'above'));
  const esSuya = Number.isInteger(Math.sqrt(Number(numero))) || (/[xyz]/.test(letra) && UN_NUMERO.test(arriba));
  if (!esSuya) return;
  const antes = latexDe(modelo, hijosDe(fraccion, 'below').slice(0, -1));
  const sigue = modelo.getValue([modelo.offsetOf(fraccion), mf.position], 'latex');
  const desde = modelo.offsetOf(fraccion.leftSibling!);
  reemplaza(mf, desde, mf.position, `\\frac{${arriba}}{${antes}${otraRaiz(modelo, raiz, numero + sigue)}}`);
  const nueva = modelo.at(mf.position).branch('below')?.at(-1)?.branch('body')?.at(-1);
  if (nueva) mf.position = modelo.offsetOf(nueva);
}

/**
 * Before the second power of «√(3 N)²+(4 N)²»: the first one ended the root with its parenthesis, as in «√(2x)²+4», but who adds
 * squares means the root of their sum.
 */
export function juntaCuadrados(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  if (!modelo || !mf.selectionIsCollapsed) return;
  let signo: Atomo | undefined = modelo.at(mf.position);
  while (signo && !/^(?:first|mbin|mrel)$/.test(signo.type)) signo = signo.leftSibling;
  const potencia = signo && esMasOMenos(signo) && modelo.offsetOf(signo) < mf.position ? signo.leftSibling : undefined;
  const raiz = potencia?.type === 'subsup' ? potencia.leftSibling : undefined;
  if (raiz?.type !== 'surd' || potencia!.branch('superscript')?.[1]?.value !== '2') return;
  const dentro = hijosDe(raiz, 'body');
  if (dentro.length !== 1 || !esRaizEscrita(mf, modelo, dentro[0]!)) return;
  const suma = modelo.getValue([modelo.offsetOf(raiz), mf.position], 'latex');
  const latex = `\\sqrt{${latexDe(modelo, dentro)}${suma}}`;
  reemplaza(mf, modelo.offsetOf(raiz.leftSibling!), mf.position, latex);
  mf.position = modelo.offsetOf(modelo.at(mf.position).branch('body')!.at(-1)!);
}

/** Writes something else in the place of a root. */
const cambia = (mf: Campo, modelo: Modelo, raiz: Atomo, latex: string, como: 'after' | 'placeholder'): boolean =>
  reemplaza(mf, modelo.offsetOf(raiz.leftSibling!), modelo.offsetOf(raiz), latex, como);

/** Before the first sign of a root in the root of «√16+√9», «√x+1/√x», «√a/√b»: nobody means one below the other. */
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
  if (fraccion && signo < 0 ? antes.length > 0 : dentro.length === 0 || (fraccion && fuera.length > 1)) return;
  const arriba = fraccion && latexDe(modelo, hijosDe(fraccion, 'above'));
  const anterior = (contenido: string): string => otraRaiz(modelo, ultimo.parent!, contenido);
  const otra = fraccion ? `\\frac{${arriba}}{\\sqrt{#?}}` : '\\sqrt{#?}';
  const latex =
    fraccion && signo < 0
      ? `\\frac{${anterior(arriba!)}}{\\sqrt{#?}}`
      : `${anterior(latexDe(modelo, dentro))}${latexDe(modelo, fuera)}${otra}`;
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

/** «√100 m²», «√9 m²+16 m²», «∛27 m³»: a squared unit behind the blank belongs below the root, whose number it measures. */
const CUADRADO = String.raw`(?:\\,)*([a-zA-Z]+)\^\{?(\d)\}?`;
const CUADRADA = new RegExp(`^${CUADRADO}$`);
const ESPERA_UNIDAD = new RegExp(`^(?:${CIFRAS}${CUADRADO}[+-])*${CIFRAS}$`);

function alcanzaUnidad(mf: Campo, modelo: Modelo, raiz: Atomo): void {
  let ultimo = modelo.at(mf.position);
  while (ultimo.parent && ultimo.parent !== raiz.parent && ultimo.isLastSibling) ultimo = ultimo.parent;
  if (ultimo === raiz || ultimo.parent !== raiz.parent) return;
  const [fin, hasta] = [modelo.offsetOf(raiz), modelo.offsetOf(ultimo)];
  const unidad = modelo.getValue([fin, hasta], 'latex');
  const numero = latexDe(modelo, hijosDe(raiz, 'body'));
  const [, letras, potencia] = CUADRADA.exec(unidad) ?? [];
  if (!letras || potencia !== (indiceDe(modelo, raiz) || '2') || !esUnidad(letras) || !ESPERA_UNIDAD.test(numero))
    return;
  // the blank that ended the root stands before the unit
  const latex = otraRaiz(modelo, raiz, `${numero}\\,${unidad.replace(/^(?:\\,)+/, '')}`);
  reemplaza(mf, modelo.offsetOf(raiz.leftSibling!), hasta, latex);
  // a sum goes on below the line
  mf.position--;
}

/** «A = √3·a²/4»: the root is all of it, or above its stroke. */
const NOMBRADA = /^([^=\\]*?)\s*(?:=|\\coloneqq?(?![a-z]))\s*(?:\\frac\{?)?\\sqrt/;

/** «√2·20 m/9,8 m/s²»: behind a digit the comma may be decimal. In the parentheses of a point it parts two values. */
function sigueNumero(atomo: Atomo): boolean {
  for (let p = atomo.parent; p; p = p.parent) if (p.type === 'leftright') return false;
  return esDeNumero(atomo);
}

/** «1/√1−v²/c²−1»: nobody adds a 1 and takes it away again, so it stands behind the root and its stroke. */
function sacaUno(mf: Campo, modelo: Modelo, raiz: Atomo): void {
  for (const _ of '-1') mf.executeCommand('deleteBackward');
  const fraccion = raiz.parentBranch === 'below' && raiz.isLastSibling ? raiz.parent! : raiz;
  mf.position = modelo.offsetOf(fraccion);
  mf.insert('-1', { silenceNotifications: true, selectionMode: 'after' });
}

/**
 * Before what ends «√2·U» and «√3VI», below their values: the root of a voltage measures nothing, so it was that of the
 * number. And the units of a root stand where they measure something.
 */
export function ajustaRaiz(mf: Campo, tecla = ''): void {
  const modelo = nucleo(mf)?.model;
  if (!modelo || !mf.selectionIsCollapsed) return;
  if (tecla === ',' && sigueNumero(modelo.at(mf.position))) return;
  const dejada = raizDejada(mf, modelo);
  if (dejada) alcanzaUnidad(mf, modelo, dejada);
  const raiz = raizAbierta(mf, modelo);
  if (!raiz || indiceDe(modelo, raiz)) return;
  if (/^1[+-].+-1$/s.test(latexDe(modelo, hijosDe(raiz, 'body')))) {
    sacaUno(mf, modelo, raiz);
    return;
  }
  const [, nombre] = NOMBRADA.exec(mf.value) ?? [];
  const [dentro, fuera] = fueraDeRaiz(latexDe(modelo, hijosDe(raiz, 'body')), nombre) ?? [];
  if (dentro) cambia(mf, modelo, raiz, `\\sqrt{${dentro}}${fuera}`, 'after');
}
