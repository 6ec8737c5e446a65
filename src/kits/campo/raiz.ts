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
