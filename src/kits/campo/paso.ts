import { trasBlanco } from './atajos';
import { esDeDiez, esDeNumero, esHueco, esLetra, esMasOMenos, esProducto } from './atomos';
import { type Atomo, type Campo, type Nucleo, nucleo } from './nucleo';

/**
 * The numbers of a chain follow the step before them: in «T = 2π·√L/g = 2π·√1/9,8» and «N = N₀·2^-t/T = 800·2^-15/5» the root
 * and the exponent go on where they went on with letters.
 */

type Modelo = Nucleo['model'];

/** A root or a power: what stands below the line, or in the exponent. */
interface Grupo {
  /** How the base of a power is written; a root has none. */
  base?: string;
  dentro: Atomo[];
}

/** The figures of a number are one base. */
function baseDe(modelo: Modelo, potencia: Atomo): string {
  let primero = potencia.leftSibling!;
  while (esDeNumero(primero) && esDeNumero(primero.leftSibling!)) primero = primero.leftSibling!;
  return modelo.getValue([modelo.offsetOf(primero.leftSibling!), modelo.offsetOf(potencia.leftSibling!)], 'latex');
}

function grupoDe(modelo: Modelo, a: Atomo): Grupo | null {
  if (a.type === 'surd') return { dentro: a.branch('body')! };
  const dentro = a.type === 'subsup' ? a.branch('superscript') : undefined;
  return dentro ? { base: baseDe(modelo, a), dentro } : null;
}

/** A number or a parenthesis may stand for a letter, but neither e nor ten. */
const sustituye = (base = ''): boolean => !/^(?:e|\\exponentialE|10|[a-zA-Z])$/.test(base);
const seSustituye = (base = ''): boolean => !/^(?:e|\\exponentialE|10)$/.test(base);

/** The step that the caret stands in and the one before, as the places where they begin and end; only of a chain. */
function pasos(modelo: Modelo, atomo: Atomo): [antes: [number, number], desde: number] | null {
  let a = atomo;
  while (a.parent?.parent) a = a.parent;
  const signos: Atomo[] = [];
  for (; a.type !== 'first' && signos.length < 2; a = a.leftSibling!) {
    if (a.type === 'mpunct') return null;
    if (a.type === 'mrel') signos.push(a);
  }
  const [ultimo, anterior] = signos.map((s) => modelo.offsetOf(s));
  return anterior === undefined ? null : [[anterior, ultimo!], ultimo!];
}

/** The group of the step before that stands where this one does: with the same base, or the n-th of its kind. */
function grupoAnterior(modelo: Modelo, este: Atomo): Grupo | undefined {
  const donde = pasos(modelo, este);
  const grupo = donde && grupoDe(modelo, este);
  if (!grupo) return undefined;
  const inicio = (g: Grupo): number => modelo.offsetOf(g.dentro[0]!);
  const entre = (desde: number, hasta: number): Grupo[] => {
    const grupos: Grupo[] = [];
    for (let i = desde + 1; i <= hasta; i++) {
      const g = grupoDe(modelo, modelo.at(i));
      if (g && (g.base === undefined) === (grupo.base === undefined)) grupos.push(g);
    }
    return grupos.sort((a, b) => inicio(a) - inicio(b));
  };
  const [[desde, hasta], ahora] = donde;
  const [antes, previos] = [entre(desde, hasta), entre(ahora, inicio(grupo) - 1)];
  const esMisma = ({ base }: Grupo): boolean => base === grupo.base;
  const misma = antes.filter(esMisma)[previos.filter(esMisma).length];
  if (misma || !sustituye(grupo.base)) return misma;
  return antes.filter((g) => seSustituye(g.base))[previos.filter((g) => sustituye(g.base)).length];
}

/** How many factors a product has, written with a sign or without: those of «−λt», «2·9,8 m/s²·20 m» and «(2·10⁻³)». */
function factores(atomos: readonly Atomo[]): number {
  let cuantos = 0;
  let enMedida = false;
  atomos.forEach((a, i) => {
    if (esProducto(a)) enMedida = false;
    else if (esHueco(a)) enMedida = true;
    else if (a.type === 'genfrac') cuantos += factores(a.branch('above')!);
    else if (esDeNumero(a)) {
      const deDiez = a.value === '1' && atomos[i + 1]?.value === '0' && atomos[i + 2]?.type === 'subsup';
      if (!(atomos[i - 1] && esDeNumero(atomos[i - 1]!)) && !(deDiez && cuantos > 0)) cuantos++;
    } else if (/^(?:mord|leftright|surd)$/.test(a.type) && !enMedida) cuantos++;
  });
  return cuantos;
}

/** The terms of a sum; a sign before the first one is its own. */
function terminos(atomos: readonly Atomo[]): Atomo[][] {
  const todos: Atomo[][] = [[]];
  for (const a of atomos) {
    if (a.type === 'first' || a.type === 'placeholder') continue;
    if (!esMasOMenos(a)) todos.at(-1)!.push(a);
    else if (todos.at(-1)!.length > 0) todos.push([]);
  }
  return todos;
}

/** Whether what is written goes on with this sign where the step before did. */
function continua(escrito: readonly Atomo[], antes: readonly Atomo[], tecla: string, alFinal = false): boolean {
  const [mios, suyos] = [terminos(escrito), terminos(antes)];
  const [mio, suyo] = [mios.at(-1)!, suyos[mios.length - 1]];
  if (!suyo) return false;
  if (/[+\-−]/.test(tecla)) return suyos.length > mios.length;
  const faltaLaRaya = [suyo, mio].map((t) => t.some((a) => a.type === 'genfrac')).join() === 'true,false';
  // «2^-2·10^3/500», but not «e^-2·cos 3» behind «e^-t/T·cos x»
  return (faltaLaRaya && (tecla === '/' || alFinal)) || (tecla !== '/' && factores(suyo) > factores(mio));
}

/** What stands in a root or an exponent, also in parentheses: «2π·√(L/g)». */
function dentroDe({ dentro }: Grupo): Atomo[] {
  const [, solo, ...mas] = dentro;
  return solo?.type === 'leftright' && mas.length === 0 ? solo.branch('body')! : dentro;
}

/** Whether nothing stands behind it: a sign behind its numbers is theirs, as in «√3kT/m=√3·…/5·10^-26». */
const acabaElPaso = ({ dentro }: Grupo): boolean => {
  const sigue = dentro[0]!.parent!.rightSibling;
  return !sigue || sigue.type === 'mrel';
};

/** What follows a root in the step before, as the key that writes it. */
function trasRaiz({ dentro }: Grupo): RegExp | null {
  const raiz = dentro[0]!.parent!;
  const sigue = raiz.rightSibling;
  if (!sigue) return raiz.parent?.type === 'genfrac' && raiz.parentBranch === 'above' ? /\// : null;
  if (esMasOMenos(sigue)) return /[+\-−]/;
  return sigue.type === 'mrel' || sigue.type === 'subsup' ? null : /[*·×]/;
}

/** What stands below the stroke of a fraction. */
const abajoDe = (fraccion: Atomo): Atomo[] => fraccion.branch('below')!.slice(1);

const tieneNumero = (atomos: readonly Atomo[]): boolean =>
  atomos.some((a) => esDeNumero(a) || a.command === '\\pi' || /^(?:surd|leftright|genfrac)$/.test(a.type));

/**
 * The fractions of a step that stand in no root, exponent or other fraction, without the strokes of units: what is divided has
 * a blank before its unit, «9,8 m/s²», and among numbers no letters stand alone below.
 */
function fracciones(modelo: Modelo, desde: number, hasta: number, deNumeros: boolean): Atomo[] {
  const todas: Atomo[] = [];
  for (let i = desde + 1; i <= hasta; i++) {
    const a = modelo.at(i);
    let fuera = a.parent;
    while (fuera?.type === 'leftright') fuera = fuera.parent;
    if (a.type !== 'genfrac' || fuera?.parent) continue;
    if (tieneNumero(abajoDe(a)) || !(deNumeros || a.branch('above')!.some(esHueco))) todas.push(a);
  }
  return todas;
}

/** The fraction of the step before that stands where this one does, whose numbers are below the stroke. */
function fraccionAnterior(modelo: Modelo, esta: Atomo): Atomo | undefined {
  const donde = pasos(modelo, esta);
  if (!donde || !tieneNumero(abajoDe(esta))) return undefined;
  const [[desde, hasta], ahora] = donde;
  const cual = fracciones(modelo, ahora, modelo.offsetOf(esta), true).indexOf(esta);
  return fracciones(modelo, desde, hasta, false)[cual];
}

/** «h = v²/2g = 20²/2·9,8»: whether the sign goes on below the stroke, as the letters of the step before do. */
function sigueDebajo(modelo: Modelo, esta: Atomo, tecla: string): boolean {
  const antes = tecla === '/' ? undefined : fraccionAnterior(modelo, esta);
  if (!antes) return false;
  const [mio, suyo] = [abajoDe(esta), abajoDe(antes)];
  // who has typed the parentheses has closed them
  const cerrado = mio.length === 1 && mio[0]!.type === 'leftright';
  if (cerrado && (suyo.length === 1 || suyo[0]!.type !== 'leftright')) return false;
  // those of «2 kg·30 K» are units, and so is the stroke of «0,082 atm·L/mol»; the m of «1/2m·v²» is a factor
  const factor = (a: Atomo, i: number): boolean =>
    !(esLetra(a) || (a.type === 'genfrac' && !tieneNumero(abajoDe(a)) && mio.slice(0, i).some(esHueco))) ||
    (!!mio[i - 1] && esDeNumero(mio[i - 1]!) && !esLetra(mio[i + 1]));
  // ω goes on as 2π·f
  const conPi = mio.some((a) => a.command === '\\pi');
  const ley = cerrado ? suyo : dentroDe({ dentro: antes.branch('below')! });
  return continua(
    mio.filter(factor),
    conPi ? ley.flatMap((a) => (a.command === '\\omega' ? [a, a, a] : a)) : ley,
    tecla,
  );
}

/** «a = (v_f−v_0)/t = 20−5/3»: where the sum begins that the step before has above its stroke. */
export function inicioDeSuma(mf: Campo): number | undefined {
  const modelo = nucleo(mf)?.model;
  const atomo = modelo?.at(mf.position);
  const donde = atomo?.parent && !atomo.parent.parent && atomo.isLastSibling && pasos(modelo!, atomo);
  if (!donde) return undefined;
  const [[antes], desde] = donde;
  const ley = modelo!.at(antes).rightSibling!;
  if (ley.type !== 'genfrac' || ley.rightSibling?.type !== 'mrel') return undefined;
  const paso = atomo.siblings.slice(atomo.siblings.indexOf(modelo!.at(desde)) + 1);
  // the stroke may be a unit's, and «6/2−4/2» divides each
  if (paso.some((a) => esHueco(a) || a.type === 'genfrac')) return undefined;
  const mios = terminos(paso);
  const suyos = terminos(dentroDe({ dentro: ley.branch('above')! }));
  return mios.length > 1 && mios.length === suyos.length ? desde : undefined;
}

/** The sign with which the numbers below a stroke went on as the step before does; that of «6·10³» is the number's. */
export function signoDelPaso(modelo: Modelo, { parent: esta, parentBranch: rama, siblings }: Atomo): Atomo | undefined {
  if (esta?.type !== 'genfrac' || rama !== 'below' || !fraccionAnterior(modelo, esta)) return undefined;
  return siblings.find((a) => esMasOMenos(a) || (esProducto(a) && !(esDeDiez(a) && esDeNumero(a.leftSibling!))));
}

/** «T = F/(2·sen α) = 10/2·sen 30°»: whether the letter begins a function that the step before has below its stroke. */
export function empiezaFuncion(modelo: Modelo, { parent: esta }: Atomo, letra: string): boolean {
  const abajo = fraccionAnterior(modelo, esta!)?.branch('below');
  const nombre = (a: Atomo): string =>
    a.command === '\\operatorname' ? (a.branch('body')?.[1]?.value ?? '') : (a.command?.[1] ?? '');
  return !!abajo && dentroDe({ dentro: abajo }).some((a) => /^(?:mop|operator)$/.test(a.type) && nombre(a) === letra);
}

/** «R = ρL/A = 1,7·10⁻⁸·100/2·10⁻⁶»: nothing stood behind the fraction, so the power of ten is of its number. */
export function esDelDivisor(modelo: Modelo, fraccion: Atomo): boolean {
  const antes = fraccionAnterior(modelo, fraccion);
  return !!antes && (!antes.rightSibling || antes.rightSibling.type === 'mrel');
}

/** Whether a blank stands before a unit or a sign of the root or the exponent, which goes on there: «√100 W/4 Ω». */
export function sigueTrasBlanco(mf: Campo): boolean {
  const modelo = nucleo(mf)?.model;
  const atomo = modelo?.at(mf.position);
  if (!atomo?.isLastSibling || !esDeNumero(atomo)) return false;
  // «h = v²/2g = (20 m/s)²/2·9,8 m/s²»
  if (signoDelPaso(modelo!, atomo)) return true;
  return ['/', '*', '+'].some((tecla) => sigueElPaso(modelo!, atomo, tecla));
}

/** Before a letter: the unit of «2^-15 min/5 min», behind the blank. */
export const esUnidadDelPaso = (mf: Campo, tecla: string): boolean =>
  /\p{L}/u.test(tecla) && trasBlanco(mf) && sigueTrasBlanco(mf);

/**
 * Whether a sign about to be typed at the end of a root, an exponent or a fraction in them goes on there, as the step before
 * tells; nothing when it tells nothing.
 */
export function sigueElPaso(modelo: Modelo, atomo: Atomo, tecla: string): boolean | undefined {
  if (!/^[+\-−*·×/]$/.test(tecla)) return undefined;
  const fraccion = atomo.parent?.type === 'genfrac' && atomo.parentBranch === 'below' ? atomo.parent : undefined;
  if (fraccion && sigueDebajo(modelo, fraccion, tecla)) return true;
  const este = (fraccion ?? atomo).parent;
  // the whole formula is no group
  const antes = este?.parent && grupoAnterior(modelo, este);
  if (!antes) return undefined;
  if (fraccion) {
    const suya = dentroDe(antes).find((a) => a.type === 'genfrac');
    const sigue = suya && tecla !== '/' && continua(atomo.siblings, suya.branch('below')!, tecla);
    return sigue || (suya?.isLastSibling && /[*·×]/.test(tecla) && acabaElPaso(antes)) || undefined;
  }
  if (continua(atomo.siblings, dentroDe(antes), tecla, acabaElPaso(antes))) return true;
  // «v = √3·R = √3·5»
  const completo = antes.base === undefined && terminos(antes.dentro).length === terminos(atomo.siblings).length;
  return completo && trasRaiz(antes)?.test(tecla) ? false : undefined;
}
