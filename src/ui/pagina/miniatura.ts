/*
 * Builds two previews of the paper: a fixed sample of one pattern, and a scaled page with margins
 * and a caption. Both only set a pattern id and style variables on a node, and make no path data.
 * The page's nodes are built once, and each `pinta` rewrites them from the records.
 */
import { coma } from '../../core/comun/texto';
import { PX_CM } from '../../core/medidas';
import { el } from '../../kits/dom';
import { ponVariables, variables } from './fondos';
import { medidas, type Registros, TAMANOS } from './registro';

const ANCHO = 150;
const ALTO = 190;

const dos = (cm: number): string => coma(cm.toFixed(2));

/** A small sample of a pattern, for the buttons that choose it. */
export function muestra(id: string): HTMLElement {
  const nodo = el('span', { class: 'torv-fondo is-muestra', dataset: { fondo: id } });
  // Fixed numbers, not those of `variables`: the wider spacings are three and six steps here, not
  // five and ten.
  ponVariables(nodo, { '--f-paso': '8px', '--f-paso5': '24px', '--f-paso10': '48px', '--f-mm': '3.8px' });
  return el('span', { class: 'torv-pagina-muestra', 'aria-hidden': 'true' }, nodo);
}

/** The page in small, with its pattern and margins, and its measures below. */
export function miniatura(): { el: HTMLElement; pinta(r: Registros): void } {
  const fondo = el('div', { class: 'torv-fondo is-muestra' });
  const margenes = el('div', { class: 'torv-pagina-util' });
  const hoja = el('div', { class: 'torv-pagina-mini', 'aria-hidden': 'true' }, fondo, margenes);
  const pie = el('p', { 'aria-live': 'polite' });
  return {
    el: el('div', { class: 'torv-pagina-vista' }, hoja, pie),
    pinta(r) {
      const { w, h } = medidas(r.pagina);
      // Preview pixels per centimetre. The smaller ratio keeps both sides inside the box: an
      // upright A4 gets 190 / 29.7 ≈ 6.4 and becomes 134 × 190.
      const k = Math.min(ANCHO / w, ALTO / h);
      hoja.style.width = `${Math.round(w * k)}px`;
      hoja.style.height = `${Math.round(h * k)}px`;
      fondo.dataset.fondo = r.fondo.id;
      // From paper pixels to centimetres to preview pixels: 24 on that A4 gives about 4.06. Below
      // 3 it stays at 3.
      const paso = Math.max(3, (r.fondo.paso / PX_CM) * k);
      ponVariables(fondo, { ...variables({ ...r.fondo, paso }), '--f-mm': `${Math.max(1.2, k / 10)}px` });
      const { arriba, der, abajo, izq } = r.pagina.margenes;
      // Margins are in millimetres, and `inset` reads them as top, right, bottom, left.
      margenes.style.inset = [arriba, der, abajo, izq].map((mm) => `${(mm / 10) * k}px`).join(' ');
      const sentido = r.pagina.orientacion === 'apaisada' ? 'horizontal' : 'vertical';
      pie.textContent = `${dos(w)} × ${dos(h)} cm · ${TAMANOS[r.pagina.tamano]!.nombre} ${sentido}`;
    },
  };
}
