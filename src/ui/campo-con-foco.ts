import type { ServiciosApp } from '../core/servicios';
import { type Campo, enfocaCampo } from '../kits/campo';
import { campoDeTexto, campoFormulaDe, focoDentro } from '../kits/dom';
import { TORV } from '../torv';

/**
 * The formula field that is being typed in: the active one, when its region really holds the focus. The application
 * also remembers the last field for a while after the focus has left it.
 */
export function campoConFoco(app: Pick<ServiciosApp, 'activeMathField'>): Campo | null {
  const campo = app.activeMathField();
  const region = campo?.isConnected ? campo.closest('.torv-region') : null;
  return focoDentro(region) ? (campo as Campo) : null;
}

/** Gives the focus back to what had it: a formula or a text goes on where it was. False when nothing can take it. */
export function devuelveFoco(antes: Element | null): boolean {
  const formula = campoFormulaDe(antes);
  const texto = TORV.TextRegion?._enfocada;
  if (formula?.isConnected) enfocaCampo(formula as Campo);
  // the browser forgets its caret once another field has one
  else if (antes?.isConnected && texto?.cuerpo === antes && !antes.contains(getSelection()?.anchorNode ?? null))
    texto.restaura();
  else if (antes instanceof HTMLElement && antes !== document.body && antes.isConnected) {
    antes.focus({ preventScroll: true });
  } else return false;
  return true;
}

/** The same, unless it is out of sight by now: whoever has looked for something stays there. */
export function devuelveFocoSiSeVe({ sheet }: Pick<ServiciosApp, 'sheet'>, antes: Element | null): boolean {
  const { canvas } = sheet.els;
  const campo = campoFormulaDe(antes) ?? antes;
  const [vista, suya] = [canvas, campo].map((n) => n?.getBoundingClientRect());
  const seVe = !canvas.contains(campo) || (suya!.bottom > vista!.top && suya!.top < vista!.bottom);
  return seVe && devuelveFoco(antes);
}

/** For a field beside the sheet. The answer tells where somebody was writing when it took the focus. */
export function escritoAntes(campo: HTMLElement): () => Element | null {
  let antes: Element | null = null;
  campo.addEventListener('focus', ({ relatedTarget }) => {
    antes = campoDeTexto(relatedTarget);
  });
  return () => antes;
}
