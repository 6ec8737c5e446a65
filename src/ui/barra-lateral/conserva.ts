import { focoHondo } from '../../kits/dom';

type Escribible = HTMLInputElement | HTMLTextAreaElement;
const escribible = (e: Element | null): e is Escribible =>
  e instanceof HTMLInputElement || e instanceof HTMLTextAreaElement;

const clave = (e: HTMLElement): string => `${e.tagName}·${e.ariaLabel ?? ''}·${e.ariaLabel ? '' : e.textContent}`;

/** The caret, or null where the kind of field has none. */
function corte(campo: Escribible): [number, number] | null {
  const { selectionStart: desde, selectionEnd: hasta } = campo;
  return desde === null || hasta === null ? null : [desde, hasta];
}

/**
 * Runs a repaint of an element. The control that had the focus inside it has it again, and a field keeps what is
 * being typed in it.
 */
export function conserva(host: HTMLElement, repinta: () => void): void {
  const foco = focoHondo();
  const antes = foco instanceof HTMLElement && host.contains(foco) ? foco : null;
  const iguales = (): HTMLElement[] =>
    antes ? [...host.querySelectorAll<HTMLElement>(antes.tagName)].filter((e) => clave(e) === clave(antes)) : [];
  const lugar = antes ? iguales().indexOf(antes) : -1;
  const seleccion = escribible(antes) ? corte(antes) : null;
  repinta();
  if (!antes || antes.isConnected) return;
  const nuevos = iguales();
  const nuevo = nuevos[Math.min(lugar, nuevos.length - 1)];
  if (!nuevo) return;
  nuevo.focus({ preventScroll: true });
  if (!escribible(antes) || !escribible(nuevo) || antes.type !== nuevo.type) return;
  nuevo.value = antes.value;
  if (seleccion) nuevo.setSelectionRange(...seleccion);
}
