import type { ProgramaRegion } from './region';

const SITIOS = '.torv-pb-campo, .torv-pb-fila input';

const seVe = (nodo: HTMLElement): boolean => nodo.offsetParent !== null;

/** Before the first place and behind the last one there are buttons: no key typed there begins a formula on the sheet. */
function saleDelPrograma(r: ProgramaRegion, sentido: 1 | -1): void {
  if (sentido > 0) {
    [...r.cuerpo.querySelectorAll<HTMLElement>('.torv-pb-mas.es-fin')].at(-1)?.focus();
    return;
  }
  const antes = [...r.el!.querySelectorAll<HTMLElement>('button, input')].filter(
    (nodo) => nodo.compareDocumentPosition(r.cuerpo) & Node.DOCUMENT_POSITION_FOLLOWING && seVe(nodo),
  );
  antes.at(-1)?.focus();
}

/** From one place to write in to the next, formulas and names alike. */
export function tabula(r: ProgramaRegion, desde: Element, sentido: 1 | -1): true {
  const sitios = [...r.cuerpo.querySelectorAll<HTMLElement>(SITIOS)];
  const sitio = sitios[sitios.indexOf(desde as HTMLElement) + sentido];
  const campo = r.campos.find(({ caja }) => caja === sitio);
  if (campo) campo.perezoso.enfoca();
  else if (sitio instanceof HTMLInputElement) {
    sitio.focus();
    sitio.select();
  } else saleDelPrograma(r, sentido);
  return true;
}

/** Tab in a name of a card. Formulas have holes to go through first, and tell when they are done. */
export function alTabular(r: ProgramaRegion, ev: KeyboardEvent): void {
  const campo = ev.target;
  if (ev.key !== 'Tab' || ev.ctrlKey || ev.altKey || ev.metaKey) return;
  if (!(campo instanceof HTMLInputElement) || !campo.matches(SITIOS)) return;
  ev.preventDefault();
  ev.stopPropagation();
  tabula(r, campo, ev.shiftKey ? -1 : 1);
}
