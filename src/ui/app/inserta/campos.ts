import type { Region } from '../../../core/documento/tipos';
import type { CampoFormula } from '../../../core/servicios';
import { campoDeTexto, campoFormulaDe, focoHondo } from '../../../kits/dom';
import type { Aplicacion } from '../app';

/** Fields that take plain text where a formula would be no use: laboratories, unknowns, cells, the ends of a table. */
const LLANOS =
  '.torv-lab-in, .torv-lab-area, .torv-solve-find, .torv-hc-editor, .torv-region input, .torv-region textarea';
/** For this long after leaving it, a formula field still takes what panels insert. */
const MEMORIA = 60_000;

export function campoLlanoActivo(): HTMLInputElement | HTMLTextAreaElement | null {
  const foco = campoDeTexto(focoHondo());
  const editable = foco instanceof HTMLInputElement || foco instanceof HTMLTextAreaElement;
  return editable && foco.matches(LLANOS) ? foco : null;
}

/** The editor of plain text in which the user is typing: a program's, or a header's. */
export const editorActivo = (): HTMLElement | null =>
  focoHondo()?.closest<HTMLElement>('.cm-content, .is-editando .torv-hf-t') ?? null;

export function regionOf(app: Pick<Aplicacion, 'doc'>, nodo: Element | null): Region | null {
  // A region marks the panels that it has open elsewhere on the page.
  const suyo = nodo?.closest<HTMLElement>('.torv-region, [data-region]')?.dataset;
  const id = suyo?.region ?? suyo?.id;
  return (id && app.doc.regions.get(id)) || null;
}

/** The formatted text in which the user is writing. */
export function textoActivo(app: Aplicacion): Region | null {
  const cuerpo = focoHondo()?.closest('.torv-tx-body') ?? null;
  return cuerpo && regionOf(app, cuerpo);
}

/** Something else was chosen since: a key on the screen no more changes that formula than one of the keyboard. */
function dejada(app: Aplicacion, campo: Element | null): boolean {
  const { selection } = app.doc;
  const r = regionOf(app, campo);
  return r !== null && selection.size > 0 && !selection.has(r.id);
}

/** The formula field that an insertion should go to; a crosshair on the paper means a new formula instead. */
export function activeMathField(app: Aplicacion): CampoFormula | null {
  const enfocado = campoFormulaDe(focoHondo());
  if (enfocado?.isConnected) return enfocado as CampoFormula;
  if (app.sheet.crosshair || editorActivo()) return null;
  const reciente = app._lastMF?.isConnected && Date.now() - app._lastMFTime < MEMORIA;
  return reciente && !dejada(app, app._lastMF) ? app._lastMF : null;
}

/** Remembers the last formula field that had the focus. */
export function recuerdaCampo(app: Aplicacion): void {
  document.addEventListener(
    'focusin',
    (ev) => {
      const campo = campoFormulaDe((ev.composedPath()[0] ?? null) as EventTarget | null);
      if (!campo) return;
      app._lastMF = campo as CampoFormula;
      app._lastMFTime = Date.now();
    },
    { capture: true },
  );
}
