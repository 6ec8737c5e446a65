import { anotaEspacio, trasBlanco } from './atajos';
import { type Atomo, type Campo, type Nucleo, nucleo } from './nucleo';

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
  if (atomo.siblings.some((a) => a.type !== 'first' && a.type !== 'placeholder')) return false;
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

/** The last key of each field, and where the insides of the roots begin that were opened as «sqrt(». */
const escritas = new WeakMap<Campo, { ultima: string; raices: Set<number> }>();

/** Notes a key about to be typed: «sqrt(» or «√(» opens a root that ends where its parenthesis does. */
export function anotaRaiz(mf: Campo, tecla: string): void {
  const modelo = nucleo(mf)?.model;
  if (!modelo) return;
  const nota = escritas.get(mf) ?? { ultima: '', raices: new Set() };
  const { parent, siblings, firstSibling } = modelo.at(mf.position);
  const inicio = modelo.offsetOf(firstSibling);
  if (parent?.type === 'surd' && siblings.every((a) => /^(?:first|placeholder)$/.test(a.type))) {
    nota.raices[tecla === '(' && /[t√]/.test(nota.ultima) ? 'add' : 'delete'](inicio);
  }
  nota.ultima = tecla;
  escritas.set(mf, nota);
}

/** Whether the root around the atom was opened as «sqrt(», and not filled in as a template. */
export const esRaizEscrita = (mf: Campo, modelo: Modelo, atomo: Atomo): boolean =>
  atomo.parent?.type === 'surd' && !!escritas.get(mf)?.raices.has(modelo.offsetOf(atomo.firstSibling));

/** Where the caret stands behind a root that a blank has ended. */
const dejadas = new WeakMap<Campo, number>();

/** Notes that the blank about to be typed ends a root, or none. */
export function anotaSalida(mf: Campo, esRaiz: boolean): void {
  if (esRaiz) dejadas.set(mf, mf.position);
  else dejadas.delete(mf);
}

const esSigno = ({ type, value }: Atomo): boolean => type === 'mbin' && /^[+−-]$/.test(value ?? '');
/** The letter of «a» and of «a²». */
const nombreDe = (a: Atomo): string | undefined => (a.type === 'subsup' ? a.leftSibling?.value : a.value);
const esLetra = ({ type, value, command }: Atomo): boolean =>
  /^(?:mord|subsup)$/.test(type) && /^(?:[a-z]|\\[a-z]{2,})$/i.test(command || value || '');

/** Whether a sum goes on with a letter: «a² + b² − 2ab», «v² + 2», but not «x² + 1» nor, before another x, «x² + 7». */
function sigue(suma: readonly Atomo[], letra: string): boolean {
  const ultimo = suma.slice(suma.findLastIndex(esSigno) + 1);
  if (ultimo.length === suma.length || ultimo.length === 0 || letra === 'd') return false;
  if (ultimo.some(esLetra)) return true;
  const letras = suma.filter(esLetra);
  // «3² + 4² − 2·3·4 cos 60°», with the first letter of a cosine, sine or tangent
  if (letras.length === 0) return ultimo.some((a) => a.type === 'mbin') && /[cst]/.test(letra);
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
