import { enSymbol, symbolDeVerdad } from '../../regions/text/kit/symbol';
import { type Indice, trozoDe } from './indice';

const EN_LINEA = /^(?:a|b|code|em|font|i|mark|s|span|strong|sub|sup|u)$/;

/** A text left empty goes, with the formats that held nothing else. */
function quitaVacio(nodo: Text): void {
  let padre = nodo.parentElement;
  nodo.remove();
  while (padre && !padre.firstChild && EN_LINEA.test(padre.localName)) {
    const arriba: HTMLElement | null = padre.parentElement;
    padre.remove();
    padre = arriba;
  }
  // an empty line without a break has no height
  if (padre && !padre.firstChild) padre.append(document.createElement('br'));
}

/** What the Symbol font drew becomes real characters: new letters among them would be drawn in Greek. */
function deVerdad(nodo: Text): void {
  const el = nodo.parentElement?.closest<HTMLElement>('[style*="font-family"]');
  if (!el || !enSymbol(el, false)) return;
  symbolDeVerdad(el, true);
  el.style.removeProperty('font-family');
}

/** A cell with a formula gets its value back with the next calculation. */
export const seCalcula = (nodo: Node): boolean => nodo.parentElement?.closest('[data-f]') != null;

/**
 * Writes over what stands from `a` to `b`, in the format of its first letter. False when it cannot be changed. Positions
 * after it are no longer right: several changes go from the last to the first.
 */
export function cambia(i: Indice, a: number, b: number, por: string): boolean {
  const primero = trozoDe(i, a) ?? (a === b ? trozoDe(i, a - 1) : null);
  if (!primero || seCalcula(primero.nodo)) return false;
  if (por) deVerdad(primero.nodo);
  const desde = i.trozos.indexOf(primero);
  // from the end, so that what is empty can go at once
  for (let n = i.trozos.length - 1; n > desde; n--) {
    const { nodo, ini } = i.trozos[n]!;
    if (ini >= b || !nodo.length) continue;
    nodo.deleteData(0, b - ini);
    if (!nodo.length) quitaVacio(nodo);
  }
  const donde = a - primero.ini;
  // it keeps the ranges of others, which a new text would end
  primero.nodo.replaceData(donde, Math.max(0, Math.min(b - primero.ini, primero.nodo.length) - donde), por);
  if (!primero.nodo.length) quitaVacio(primero.nodo);
  return true;
}
