import { TablaRejilla } from '../../../math/textos/tabla-rejilla';
import { TORV } from '../../../torv';
import { rejillaDe } from '../kit/rejilla';
import { CELDA_ELEGIDA } from '../limpia/tablas';
import type { TextRegion } from '../region';
import { insertaFila } from './estructura';
import { type Celda, celdaDe, marcadas, ponCaretEnCelda, tablaDe } from './lugar';

/** Makes these the chosen cells of the text. */
export function marcaCeldas(r: TextRegion, celdas: readonly Celda[]): void {
  for (const celda of r._celdaSel) {
    if (celdas.includes(celda)) continue;
    celda.classList.remove(CELDA_ELEGIDA);
    if (!celda.className) celda.removeAttribute('class');
  }
  for (const celda of celdas) celda.classList.add(CELDA_ELEGIDA);
  r._celdaSel = [...celdas];
}

/** Chooses cells for the next command: the first one takes the caret, so that no words are chosen besides. */
export function eligeCeldas(r: TextRegion, celdas: readonly Celda[]): void {
  marcaCeldas(r, celdas);
  const primera = celdas[0];
  if (primera) {
    r.cuerpo.focus({ preventScroll: true });
    r._anclaCelda = primera;
    ponCaretEnCelda(primera);
    r.guardaRango();
  }
  TORV.TablaDisenno?.coloca();
}

/** Adds a cell to the chosen ones, or takes it out. */
export function alternaCelda(r: TextRegion, celda: Celda): void {
  const tabla = tablaDe(celda);
  const otras = marcadas(r).filter((otra) => otra !== celda && tablaDe(otra) === tabla);
  marcaCeldas(r, r._celdaSel.includes(celda) ? otras : [...otras, celda]);
  r._anclaCelda = celda;
  TORV.TablaDisenno?.coloca();
}

/** Chooses the rectangle from the anchor to a cell; false when there is none between them. */
export function eligeHasta(r: TextRegion, celda: Celda | null): boolean {
  const ancla = r._anclaCelda;
  const tabla = tablaDe(celda);
  if (!celda || !tabla || !ancla?.isConnected || ancla === celda || tablaDe(ancla) !== tabla) return false;
  const m = rejillaDe(tabla);
  const [a, b] = [m.de(ancla), m.de(celda)];
  if (a < 0 || b < 0) return false;
  marcaCeldas(
    r,
    TablaRejilla.rectangulo(m, a, b).map((k) => m.els[k]!),
  );
  // the words between them, whole rows of them, were chosen too, and would be cut with the cells
  ponCaretEnCelda(ancla);
  r.guardaRango();
  TORV.TablaDisenno?.coloca();
  return true;
}

/** After the pointer was dragged over words from one cell to another: the cells are meant. */
export function celdasDeArrastre(r: TextRegion): void {
  const s = getSelection();
  if (!s || s.isCollapsed) return;
  const [desde, hasta] = [celdaDe(s.anchorNode), celdaDe(s.focusNode)];
  if (!desde || !hasta || desde === hasta || !r.cuerpo.contains(desde) || tablaDe(desde) !== tablaDe(hasta)) return;
  r._anclaCelda = desde;
  eligeHasta(r, hasta);
}

/** The next cell, or the one before. After the last one a row begins. */
export function saltaCelda(r: TextRegion, celda: Celda, atras = false): void {
  const tabla = tablaDe(celda);
  if (!tabla) return;
  const celdas = Array.from(tabla.rows).flatMap((tr) => Array.from(tr.cells));
  const i = celdas.indexOf(celda) + (atras ? -1 : 1);
  if (i < celdas.length) {
    ponCaretEnCelda(celdas[Math.max(0, i)]);
    return;
  }
  if (r.locked) return;
  const nueva = insertaFila(Array.from(tabla.rows).at(-1), 1);
  ponCaretEnCelda(nueva?.cells[0]);
  r.onInput();
}
