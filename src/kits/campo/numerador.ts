import { esDeHidrato } from '../sustancias';
import { esDeNumero, esHueco, sinEscribir } from './atomos';
import type { Atomo, Campo, Nucleo } from './nucleo';
import { nucleo } from './nucleo';
import { palabraAntes } from './operadores';
import { esRaizSuelta } from './raiz';
import { otraRaiz } from './raiz-suelta';
import { sigueMedida } from './sabidas';
import { deSustancia } from './sustancia';
import { latexDe, reemplaza } from './trozos';
import { acabaNumero } from './unidades';

type Atomos = Atomo & { isFunction?: boolean };

/** What may stand in a numerator without parentheses; the group is a decimal comma. */
const FACTOR = /^(?:mord|surd|subsup|leftright|mop|group)$/;

/** The function of «sen 2x», or the power of «sen² x». */
const conPotencia = (funcion: Atomo): Atomo =>
  funcion.rightSibling?.type === 'subsup' ? funcion.rightSibling : funcion;

/** «cos(x)»: the function holds on to its parentheses; in «sin 2x» it takes all that follows. */
const conParentesis = (funcion: Atomo): boolean => conPotencia(funcion).rightSibling?.type === 'leftright';

/**
 * Where the numerator of «2cos(x)^2/3» and «ln(2)t/3» begins. The field would leave the function outside and draw
 * 2cos((x)²/3). In «10∠π/4» it is the phase, and in «sen π/2» what follows the function. Nothing when none of them stands
 * there, since the field then does it right.
 */
export function inicioConFuncion(mf: Campo): number | undefined {
  const modelo = nucleo(mf)?.model;
  let atomo: Atomos | undefined = modelo?.at(mf.position);
  let hayFuncion = false;
  let hayPi = false;
  // the angle of «F cos 30°/m» is complete
  let hayGrado = false;
  const entra = (a: Atomos): boolean => (a.isFunction ? hayGrado || conParentesis(a) : FACTOR.test(a.type));
  while (atomo && atomo.type !== 'first' && entra(atomo)) {
    if (hayPi && atomo.command === '\\angle') return modelo!.offsetOf(atomo);
    hayFuncion ||= atomo.isFunction === true;
    hayGrado ||= atomo.command === '\\degree';
    hayPi ||= atomo.command === '\\pi';
    atomo = atomo.leftSibling;
  }
  if (atomo?.isFunction) {
    const desde = modelo!.offsetOf(conPotencia(atomo));
    return desde < mf.position ? desde : undefined;
  }
  return hayFuncion ? modelo!.offsetOf(atomo!) : undefined;
}

/** What stands before a fraction, and before the function that it is the argument of. */
export function antesDeFuncion(fraccion: Atomo): Atomo {
  const previa: Atomos = fraccion.leftSibling!;
  const funcion: Atomos | undefined = previa.type === 'subsup' ? previa.leftSibling : previa;
  return funcion?.isFunction ? funcion.leftSibling! : previa;
}

/** Where the numerator of «∫1/x» begins: the field would raise the sign of the integral with it. */
export function inicioTrasOperador(mf: Campo): number | undefined {
  const modelo = nucleo(mf)?.model;
  let atomo = modelo?.at(mf.position);
  while (atomo?.leftSibling && FACTOR.test(atomo.type)) atomo = atomo.leftSibling;
  return atomo?.type === 'extensible-symbol' ? modelo!.offsetOf(atomo) : undefined;
}

/** Orders whose bracket is what they are about: «derivada de (x+1)», «simplifica (x²−1)». */
const ORDEN =
  /^(?:l[ií]m(?:ite)?|derivadade|factoriza|descompone|simplifica|desarrolla|expande|deriva|integra|resuelve)$/;

/** Whether an order ends with this atom: «lim(x→2)», or the word of «derivada de (x+1)»; of «integral de» the field has made ∫. */
function acabaOrden(modelo: Nucleo['model'], atomo: Atomo): boolean {
  const esLimite =
    atomo.type === 'leftright' && atomo.branch('body')?.some((a) => /^\\(?:to|rightarrow)$/.test(a.command ?? ''));
  if (!esLimite && atomo.rightSibling?.type !== 'leftright') return false;
  const [inicio, palabra] = palabraAntes(modelo, modelo.offsetOf(esLimite ? atomo.leftSibling! : atomo));
  if (palabra === 'de') return modelo.at(inicio).command === String.raw`\int`;
  return ORDEN.test(palabra) && esLimite === palabra.startsWith('l');
}

/** Where what an order is about begins, when the caret stands behind its factors: nothing of the order goes above the stroke. */
export function inicioTrasOrden(mf: Campo): number | undefined {
  const modelo = nucleo(mf)?.model;
  let atomo: Atomos | undefined = modelo?.at(mf.position);
  // the stroke of «lim(x→0) sen x/2» may be the angle's
  while (atomo && (atomo.isFunction ? conParentesis(atomo) : FACTOR.test(atomo.type))) {
    if (acabaOrden(modelo!, atomo)) return modelo!.offsetOf(atomo);
    atomo = atomo.leftSibling;
  }
  return undefined;
}

/** Whether the letters before the blank and those behind it are units of one measure: «5 min 20 s». */
function sonDeUnaMedida(blanco: Atomo): boolean {
  const letras = (a: Atomo | undefined, hacia: 'leftSibling' | 'rightSibling'): string => {
    let texto = '';
    for (; /^[a-zA-Z]$/.test(a?.value ?? ''); a = a![hacia])
      texto = hacia === 'leftSibling' ? a!.value + texto : texto + a!.value;
    return texto;
  };
  let cifra = blanco.rightSibling;
  while (cifra && (esDeNumero(cifra) || cifra.command === '\\,')) cifra = cifra.rightSibling;
  const grande = letras(blanco.leftSibling, 'leftSibling');
  return cifra !== blanco.rightSibling && sigueMedida(grande, letras(cifra, 'rightSibling'));
}

/** Where the numerator of «120 km/» begins: the number goes with its unit, though a thin space parts them. */
export function inicioDeMedida(mf: Campo): number | undefined {
  const modelo = nucleo(mf)?.model;
  let hayMedida = false;
  let atomo = modelo?.at(mf.position);
  while (atomo && atomo.type !== 'first') {
    const hasta = (desde: Atomo): string => modelo!.getValue([modelo!.offsetOf(desde), mf.position], 'latex');
    const esHueco = atomo.command === '\\,' && atomo.leftSibling?.type !== 'genfrac';
    const separa =
      esHueco && (acabaNumero(atomo.leftSibling) || sonDeUnaMedida(atomo) || deSustancia(atomo, hasta(atomo)));
    const esHidrato = atomo.type === 'mbin' && esDeHidrato(hasta(atomo.leftSibling!));
    if (!separa && !esHidrato && !FACTOR.test(atomo.type)) break;
    hayMedida ||= separa;
    atomo = atomo.leftSibling;
  }
  return hayMedida ? modelo!.offsetOf(atomo!) : undefined;
}

const DE_ANGULOS = /^\\(?:operatorname\{(?:\\mathrm\{)?)?(?:sen|sin|cos|tan|tg|cot|ctg|sec|csc)(?![a-z])/;

/** ln 2 and log 5 are numbers that people know, and T = ln 2/λ divides them. */
const esLogaritmo = (nombre: string, numero: string): boolean =>
  /^\\(?:ln|log)(?![a-z])/.test(nombre) && /^(?!1$)(?:\d|\{,\}|\.)+$/.test(numero);

/** What tells that a function stands above the stroke with its angle. */
const DIVIDE_FUNCION = /[\p{L}(]/u;
/** No angle has eleven parts, nor one and a half, nor five: sen θ/1,33, sen A/5. */
const OTRA_CIFRA = /[\d.,]/;
const NO_ES_PARTE = /[5-9]/;

/**
 * Before a letter or a parenthesis below «sen 2θ»: in v² sen 2θ/g and sen i/sen r the fraction divides what the function
 * gives. One digit divides the angle, sen x/2, and so does all that stands below π: cos 2πt/T.
 */
export function subeFuncion(mf: Campo, tecla: string): void {
  const modelo = DIVIDE_FUNCION.test(tecla) || OTRA_CIFRA.test(tecla) ? nucleo(mf)?.model : undefined;
  const atomo = modelo?.at(mf.position);
  const fraccion = atomo?.parent;
  if (!modelo || fraccion?.type !== 'genfrac' || atomo!.parentBranch !== 'below' || !atomo!.isLastSibling) return;
  const abajo = atomo!.siblings
    .filter((a) => a.type !== 'first' && a.type !== 'placeholder')
    .map((a) => a.value ?? '?');
  const previa: Atomos | undefined = fraccion.leftSibling;
  const funcion: Atomos | undefined = previa?.type === 'subsup' ? previa.leftSibling : previa;
  if (!funcion?.isFunction || !abajo.every((c) => /^\d$/.test(c))) return;
  const desde = modelo.offsetOf(funcion.leftSibling!);
  const nombre = modelo.getValue([desde, modelo.offsetOf(previa!)], 'latex');
  const angulo = latexDe(modelo, fraccion.branch('above')!);
  const deAngulo = DE_ANGULOS.test(nombre) && angulo !== '' && !angulo.includes('\\pi');
  if (!deAngulo && !esLogaritmo(nombre, angulo)) return;
  const noEsParte = abajo.length === 1 || (abajo.length === 0 && NO_ES_PARTE.test(tecla));
  if (OTRA_CIFRA.test(tecla) && !(deAngulo && noEsParte)) return;
  mf.selection = { ranges: [[desde, modelo.offsetOf(fraccion)]] };
  mf.executeCommand(['insert', `\\frac{${nombre} ${angulo}}{${abajo.join('') || '#?'}}`]);
  if (abajo.length > 0) mf.position = modelo.offsetOf(modelo.at(mf.position)) - 1;
}

/** A letter alone, neither part of a word nor with an index nor a unit: the x of «x», «2x» and «x²». */
function estaSola(atomos: readonly Atomo[], letra: string): boolean {
  const esLetra = (a?: Atomo): boolean => a?.type === 'mord' && a.command !== '\\pi' && /\p{L}/u.test(a.value ?? '');
  return atomos.some(
    (a) =>
      a.value === letra &&
      !esLetra(a.leftSibling) &&
      !esHueco(a.leftSibling) &&
      !esLetra(a.rightSibling) &&
      !(a.rightSibling?.type === 'subsup' && a.rightSibling.branch('subscript')),
  );
}

/**
 * How to take back what a key has sent above a stroke, and the keys behind it that tell so. Those of `espera` tell nothing
 * yet.
 */
const subidas = new WeakMap<Campo, { baja: () => void; ante: RegExp; espera?: RegExp }>();

/** Changes something before the caret, which stays where it is. */
function sinMoverse(mf: Campo, modelo: Nucleo['model'], hace: () => void): void {
  const sitios = mf.selection.ranges[0]!.map((p) => modelo.at(p));
  hace();
  mf.selection = { ranges: [sitios.map((a) => modelo.offsetOf(a)) as [number, number]] };
}

/** The function before a fraction goes above its stroke, or back. */
function mueve(mf: Campo, modelo: Nucleo['model'], nombre: string, fraccion: Atomo, sube: boolean): void {
  const cuantos = (a: Atomo): number => (a.type === 'subsup' ? 2 : 1);
  sinMoverse(mf, modelo, () => {
    const arriba = (): Atomo => fraccion.branch('above')![0]!;
    const quita = (desde: Atomo, n: number): void => {
      const inicio = modelo.offsetOf(desde);
      reemplaza(mf, inicio, modelo.offsetOf(desde.siblings[desde.siblings.indexOf(desde) + n]!), '');
    };
    const pon = (donde: Atomo): void => {
      const inicio = modelo.offsetOf(donde);
      reemplaza(mf, inicio, inicio, `${nombre} `);
    };
    if (sube) {
      const n = cuantos(fraccion.leftSibling!);
      pon(arriba());
      quita(n === 2 ? fraccion.leftSibling!.leftSibling!.leftSibling! : fraccion.leftSibling!.leftSibling!, n);
    } else {
      const [, , segundo] = fraccion.branch('above')!;
      quita(arriba(), cuantos(segundo!));
      pon(fraccion.leftSibling!);
    }
  });
}

/** «√x/x» typed without a parenthesis: the root of the letter alone. What is answered makes it that of both again. */
function parteRaiz(mf: Campo, modelo: Nucleo['model'], fraccion: Atomo): (() => void) | undefined {
  const lee = (f: Atomo): string[] =>
    ['above', 'below'].map((rama) =>
      latexDe(
        modelo,
        f.branch(rama)!.filter((a) => !/^(?:first|placeholder)$/.test(a.type)),
      ),
    );
  const cambia = (entera: Atomo, latex: string): void => {
    reemplaza(mf, modelo.offsetOf(entera.leftSibling!), modelo.offsetOf(entera), latex);
  };
  const alFinal = (de: Atomo): void => {
    mf.position = modelo.offsetOf(de.branch('below')!.at(-1)!);
  };
  const [arriba, abajo] = lee(fraccion);
  if (fraccion.siblings.length !== 2) return undefined;
  cambia(fraccion.parent!, `\\frac{${otraRaiz(modelo, fraccion.parent!, arriba!)}}{${abajo}}`);
  alFinal(modelo.at(mf.position));
  return () => {
    const partida = modelo.at(mf.position).parent;
    if (partida?.type !== 'genfrac') return;
    const raiz = partida.branch('above')!.at(-1)!;
    cambia(partida, otraRaiz(modelo, raiz, `\\frac{${arriba}}{${lee(partida)[1]}}`));
    alFinal(modelo.at(mf.position).branch('body')!.at(-1)!);
  };
}

/** Whether the caret stands behind the whole name of a function, «cos» but not «cosh», or below a new root. */
const abreFuncion = (aqui: Atomos, tecla: string): boolean =>
  (aqui.isFunction === true && tecla !== 'h') || (aqui.parent?.type === 'surd' && sinEscribir(aqui.siblings));

const sinLetras = (atomos: readonly Atomo[]): boolean =>
  !atomos.some((a) => a.type !== 'first' && /^\p{L}/u.test(a.value ?? ''));

/** «a» and «a_1» alone. */
const esUnaLetra = ([letra, indice, ...mas]: readonly Atomo[]): boolean =>
  /^\p{L}$/u.test(letra?.value ?? '') && mas.length === 0 && (!indice || indice.branch('subscript') !== undefined);

/** What behind a letter over itself says that it was another letter: «ln N/N_0», «ln T/T'», «ln V/Vmax». */
const indiceDe = (letra: string): RegExp => (/^\p{Lu}$/u.test(letra) ? /^[_'′\da-z]$/ : /^[_'′\do]$/);

/**
 * Before what tells that a stroke divides the function or the root before it: a letter over itself, «ln x/x», «arctg x/(x+1)»,
 * «√x/x», which nobody writes below a function; behind the name of another function, «ln x/ln 2»; and, below the root of a
 * letter, a number that does not go on as in «√S/4π».
 */
export function subeSobreSi(mf: Campo, tecla: string): void {
  const modelo = nucleo(mf)?.model;
  const aqui = modelo?.at(mf.position);
  let dentro = aqui;
  let sobreFuncion = !!aqui && abreFuncion(aqui, tecla);
  for (; dentro; dentro = dentro.parent) {
    sobreFuncion &&= sinLetras(dentro.siblings.slice(0, dentro.siblings.indexOf(dentro)));
    if (dentro.parent?.type === 'genfrac') break;
  }
  const fraccion = dentro?.parent;
  if (!modelo || !fraccion || dentro!.parentBranch !== 'below') return;
  const arriba = fraccion.branch('above')!.slice(1);
  const abajo = fraccion.branch('below')!;
  const sobreSi = /^\p{L}$/u.test(tecla) && estaSola(arriba, tecla);
  if (esRaizSuelta(mf, modelo, fraccion)) {
    const sobreNumero = /\d/.test(tecla) && sinEscribir(abajo) && esUnaLetra(arriba);
    if (dentro !== aqui || !(sobreFuncion || sobreNumero || (sobreSi && sinLetras(abajo)))) return;
    const baja = parteRaiz(mf, modelo, fraccion);
    if (!baja || sobreFuncion) return;
    subidas.set(mf, sobreNumero ? { baja, ante: /[\p{L}(√]/u, espera: /[\d,.]/ } : { baja, ante: indiceDe(tecla) });
    return;
  }
  if (!sobreSi && !sobreFuncion) return;
  const previa: Atomos | undefined = fraccion.leftSibling;
  const funcion: Atomos | undefined = previa?.type === 'subsup' ? previa.leftSibling : previa;
  if (!funcion?.isFunction) return;
  const nombre = modelo.getValue([modelo.offsetOf(funcion.leftSibling!), modelo.offsetOf(previa!)], 'latex');
  mueve(mf, modelo, nombre, fraccion, true);
  if (!sobreFuncion) subidas.set(mf, { baja: () => mueve(mf, modelo, nombre, fraccion, false), ante: indiceDe(tecla) });
}

/** Before the key that tells that the function or the root was of all of it. */
export function bajaFuncion(mf: Campo, tecla: string): void {
  const subida = subidas.get(mf);
  if (!subida || subida.espera?.test(tecla)) return;
  subidas.delete(mf);
  if (subida.ante.test(tecla)) subida.baja();
}
