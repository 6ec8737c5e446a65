import { anotaEspacio, trasBlanco } from './atajos';
import { esDeNumero, esMasOMenos, sinEscribir } from './atomos';
import { type Atomo, type Campo, type Nucleo, nucleo } from './nucleo';
import { ABRE_UNIDAD } from './unidades';

type Modelo = Nucleo['model'];

function selecciona(mf: Campo, modelo: Modelo, desde: Parameters<Modelo['offsetOf']>[0], hasta = desde): void {
  mf.selection = { ranges: [[modelo.offsetOf(desde.leftSibling ?? desde), modelo.offsetOf(hasta)]] };
}

/** «sqrt[3](27)»: a bracket right behind the root's sign opens its index. */
export function abreIndice(mf: Campo): boolean {
  const modelo = nucleo(mf)?.model;
  const atomo = modelo?.at(mf.position);
  const raiz = atomo?.parent;
  if (!modelo || raiz?.type !== 'surd' || atomo?.parentBranch !== 'body') return false;
  if (!sinEscribir(atomo.siblings)) return false;
  selecciona(mf, modelo, raiz);
  return mf.insert('\\sqrt[#?]{#?}', { insertionMode: 'replaceSelection', selectionMode: 'placeholder' });
}

/** The bracket that closes the index goes on under the root. */
export function cierraIndice(mf: Campo): boolean {
  const modelo = nucleo(mf)?.model;
  const atomo = modelo?.at(mf.position);
  const dentro = atomo?.parent?.type === 'surd' && atomo.parentBranch === 'above' ? atomo.parent.branch('body') : null;
  if (!modelo || !dentro) return false;
  selecciona(mf, modelo, dentro.at(-1)!);
  return true;
}

/**
 * The last key of each field, and where the insides of the roots begin that were typed: as «sqrt(», and as «√» without a
 * parenthesis.
 */
const escritas = new WeakMap<Campo, { ultima: string; raices: Set<number>; sueltas: Set<number> }>();

/** Notes a key about to be typed: «sqrt(» or «√(» opens a root that ends where its parenthesis does. */
export function anotaRaiz(mf: Campo, tecla: string): void {
  const modelo = nucleo(mf)?.model;
  if (!modelo) return;
  const nota = escritas.get(mf) ?? { ultima: '', raices: new Set(), sueltas: new Set() };
  const { parent, siblings, firstSibling } = modelo.at(mf.position);
  const inicio = modelo.offsetOf(firstSibling);
  if (parent?.type === 'surd' && sinEscribir(siblings)) {
    const tecleada = /[tz√]/.test(nota.ultima);
    nota.raices[tecleada && tecla === '(' ? 'add' : 'delete'](inicio);
    // «∛8» has come through the bracket of its index
    nota.sueltas[(tecleada || nota.ultima === ']') && tecla !== '(' ? 'add' : 'delete'](inicio);
  }
  nota.ultima = tecla;
  escritas.set(mf, nota);
}

/** Whether the root around the atom was opened as «sqrt(», and not filled in as a template. */
export const esRaizEscrita = (mf: Campo, modelo: Modelo, atomo: Atomo): boolean =>
  atomo.parent?.type === 'surd' && !!escritas.get(mf)?.raices.has(modelo.offsetOf(atomo.firstSibling));

/** Whether the root around the atom was typed without a parenthesis: only what follows tells where it ends. */
export const esRaizSuelta = (mf: Campo, modelo: Modelo, atomo: Atomo): boolean =>
  atomo.parent?.type === 'surd' && !!escritas.get(mf)?.sueltas.has(modelo.offsetOf(atomo.firstSibling));

/** Whether such a root was typed in this field. */
export const tuvoRaizSuelta = (mf: Campo): boolean => (escritas.get(mf)?.sueltas.size ?? 0) > 0;

/** Before the caret goes right, out of such a root: who leaves it so has said where it ends. */
export function acabaConFlecha(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const atomo = modelo?.at(mf.position);
  if (modelo && atomo?.isLastSibling && esRaizSuelta(mf, modelo, atomo))
    escritas.get(mf)!.sueltas.delete(modelo.offsetOf(atomo.firstSibling));
}

/** Where the caret stands behind a root that a blank has ended. */
const dejadas = new WeakMap<Campo, number>();

/** Notes that the blank about to be typed ends a root, or none. */
export function anotaSalida(mf: Campo, esRaiz: boolean): void {
  if (esRaiz) dejadas.set(mf, mf.position);
  else dejadas.delete(mf);
}

/** The root that the last blank has ended. */
export function raizDejada(mf: Campo, modelo: Modelo): Atomo | null {
  const donde = dejadas.get(mf);
  const raiz = donde === undefined || donde > mf.position ? null : modelo.at(donde);
  return raiz?.type === 'surd' ? raiz : null;
}

const esSigno = (a: Atomo): boolean => a.type === 'mbin' && esMasOMenos(a);
/** The letter of «a» and of «a²». */
const nombreDe = (a: Atomo): string | undefined => (a.type === 'subsup' ? a.leftSibling?.value : a.value);
const esLetra = (a: Atomo): boolean => {
  const { type, value, command } = a.type === 'subsup' ? a.leftSibling! : a;
  return type === 'mord' && /^(?:[a-z]|\\[a-z]{2,})$/i.test(command || value || '');
};

/** Whether a sum goes on with a letter: «a² + b² − 2ab», «v² + 2», but not «x² + 1» nor, before another x, «x² + 7». */
function sigue(suma: readonly Atomo[], letra: string): boolean {
  // «√3·400 V·10 A», «√2·9,8 m/s²·5 m»: the last number has a unit, and where the root ends is seen when all is written
  const factor = suma.slice(suma.findLastIndex((a) => a.type === 'mbin') + 1);
  if (factor.length < suma.length && factor.every(esDeNumero) && !suma.some(esSigno))
    return ABRE_UNIDAD.test(letra) || /[ckP]/.test(letra);
  const ultimo = suma.slice(suma.findLastIndex(esSigno) + 1);
  if (ultimo.length === suma.length || ultimo.length === 0 || letra === 'd') return false;
  if (ultimo.some(esLetra)) return true;
  const letras = suma.filter(esLetra);
  // «3² + 4² − 2·3·4 cos 60°», with the first letter of a cosine, sine or tangent
  if (letras.length === 0 && ultimo.some((a) => a.type === 'mbin'))
    // and «(3 N)² + (4 N)² + 2·3 N·4 N·cos 60°»
    return /[cst]/.test(letra) || (ABRE_UNIDAD.test(letra) && suma.some((a) => a.type === 'leftright'));
  if (letras.length === 0) return false;
  const soloUno = ultimo.length === 1 && ultimo[0]!.value === '1';
  return !soloUno && letras.some((a) => nombreDe(a) !== letra);
}

/**
 * Before a letter: nobody writes a factor behind the root of a sum, so what follows the blank of «√a²+b²−2ab cos C» belongs
 * to its last term. «√3 x» is a product, and → ends every root.
 */
export function vuelveARaiz(mf: Campo, letra: string): void {
  const modelo = nucleo(mf)?.model;
  const raiz = modelo?.at(mf.position);
  if (!modelo || raiz?.type !== 'surd' || dejadas.get(mf) !== mf.position || !trasBlanco(mf)) return;
  const dentro = (raiz.branch('body') ?? []).filter((a) => a.type !== 'first');
  if (!sigue(dentro, letra)) return;
  mf.position = modelo.offsetOf(dentro.at(-1)!);
  anotaEspacio(mf);
}
