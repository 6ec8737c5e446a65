import type { Atomo, Campo } from './nucleo';
import { nucleo } from './nucleo';
import { sigueMedida } from './sabidas';
import { latexDe } from './trozos';
import { acabaNumero, esDeNumero } from './unidades';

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

/** Where the numerator of «∫1/x» begins: the field would raise the sign of the integral with it. */
export function inicioTrasOperador(mf: Campo): number | undefined {
  const modelo = nucleo(mf)?.model;
  let atomo = modelo?.at(mf.position);
  while (atomo?.leftSibling && FACTOR.test(atomo.type)) atomo = atomo.leftSibling;
  return atomo?.type === 'extensible-symbol' ? modelo!.offsetOf(atomo) : undefined;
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
    const esHueco = atomo.command === '\\,' && atomo.leftSibling?.type !== 'genfrac';
    const separa = esHueco && (acabaNumero(atomo.leftSibling) || sonDeUnaMedida(atomo));
    if (!separa && !FACTOR.test(atomo.type)) break;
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
