import { acota } from '../../../kits/comun';
import { el, porFotograma } from '../../../kits/dom';
import { TORV } from '../../../torv';
import type { TextRegion } from '../region';
import { type Celda, escala } from './lugar';

const AIRE = 4;
const ASA = 10;
/** What fingers drag below a table. */
const DEBAJO = 32;

/** Fingers get the buttons of a cell's row and column side by side: round the table they would not fit on a phone. */
export const tira = (botones: HTMLElement[]): HTMLElement => el('div', { class: 'torv-tt-tira' }, botones);

/**
 * Over the table; where that is out of sight, below it or over the cell. Who fills it in goes on with the next row: that
 * stays free in any case.
 */
function situa(r: TextRegion, tabla: HTMLTableElement, celda: Celda): void {
  const { overlay, env } = r.ui;
  const nodo = overlay.querySelector<HTMLElement>('.torv-tt-tira')!;
  const k = escala(r);
  nodo.style.scale = String(1 / k);
  const marco = overlay.getBoundingClientRect();
  const vista =
    document.getElementById('torv-canvas')?.getBoundingClientRect() ?? document.body.getBoundingClientRect();
  const [t, c] = [tabla.getBoundingClientRect(), celda.getBoundingClientRect()];
  const { offsetWidth: w, offsetHeight: h } = nodo;
  const x = acota(t.left, vista.left + AIRE, Math.max(vista.left + AIRE, vista.right - w - AIRE));
  // the ruler lies over the sheet
  const alto = Math.max(vista.top, document.querySelector('.torv-regla.is-h')?.getBoundingClientRect().bottom ?? 0);
  const recorta = env.classList.contains('es-grande');
  const techo = recorta ? Math.max(alto, marco.top) : alto;
  const suelo = recorta ? Math.min(vista.bottom, marco.bottom) : vista.bottom;
  // the handles on the text's upper edge stay free, where there is room above them
  const texto = r.el!.getBoundingClientRect();
  const borde = texto.top - ASA;
  const cruza = t.top - h - AIRE < borde + 2 * ASA && borde - h >= techo;
  const encima = cruza ? borde - h : t.top - h - AIRE;
  const debajo = t.bottom + DEBAJO * k;
  const lugares = [encima, Math.max(texto.bottom + ASA, debajo), debajo, c.top - h - AIRE];
  const fila = celda.closest('tr')!;
  const siguiente = tabla.rows[fila.rowIndex + 1] ?? fila;
  const y = lugares.find((y) => y >= techo && y + h <= suelo) ?? siguiente.getBoundingClientRect().bottom + AIRE;
  nodo.style.left = `${(x - marco.left) / k}px`;
  nodo.style.top = `${(y - marco.top) / k}px`;
}

/** Puts the buttons in their place and keeps them in sight while the sheet moves; the answer lets them be. */
export function sigueTira(r: TextRegion, tabla: HTMLTableElement, celda: Celda): () => void {
  const sheet = TORV.App?.sheet;
  const coloca = porFotograma(() => r.cuerpo.contains(celda) && situa(r, tabla, celda));
  const dejan = [sheet?.on('zoom', () => coloca()), sheet?.on('view', () => coloca()), coloca.cancela];
  situa(r, tabla, celda);
  return () => {
    for (const deja of dejan) deja?.();
  };
}
