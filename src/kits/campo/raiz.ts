import { type Campo, type Nucleo, nucleo } from './nucleo';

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
