import { el } from '../../kits/dom';
import { TORV } from '../../torv';
import { pintaAgarraderas } from './ancho';
import { diseno, pageSize } from './diseno';
import type { Sheet } from './sheet';

/** Right and bottom edge of everything on the sheet. */
export function extension(hoja: Sheet): { x: number; y: number } {
  let [x, y] = [0, 0];
  for (const r of hoja.doc.regions.values()) {
    const b = r.bounds();
    x = Math.max(x, b.x + b.w);
    y = Math.max(y, b.y + b.h);
  }
  return { x, y };
}

const libre = (hoja: Sheet): boolean => hoja.pageMode === 'libre';

function mide(hoja: Sheet): { W: number; H: number; pages: number } {
  const { w, h } = pageSize(hoja);
  const fin = extension(hoja);
  fin.y = hoja.finImpreso ?? fin.y;
  if (libre(hoja)) return { W: Math.max(w, fin.x + 140), H: Math.max(h, fin.y + 260), pages: 1 };
  const impreso = hoja.els.paper.classList.contains('es-impreso');
  // Room to go on writing is for the screen: printed, it would be an empty page.
  let pages = Math.max(1, Math.ceil((fin.y + (impreso ? 0 : 60)) / h));
  // The crosshair near the end always has paper below it.
  if (!impreso && hoja.crosshair && hoja.crosshair.y > pages * h - 40) pages++;
  return { W: w, H: pages * h, pages };
}

/** The lines between pages. The bands look after themselves: most stay as they are. */
function pintaLineas({ els: { cuts } }: Sheet, ph: number, pages: number): void {
  for (const n of cuts.querySelectorAll(':scope > :not(.torv-hf)')) n.remove();
  const lineas = Array.from({ length: pages - 1 }, (_, k) =>
    el('div', { class: 'torv-cut', style: { top: `${(k + 1) * ph - 1}px` } }, el('span', null, `Página ${k + 2}`)),
  );
  cuts.prepend(...lineas);
}

function pintaCortes(hoja: Sheet, W: number, ph: number, pages: number): void {
  const { cuts } = hoja.els;
  const enPaginas = !libre(hoja);
  const pagina = diseno()?.get();
  pintaLineas(hoja, ph, enPaginas && pagina?.saltos !== false ? pages : 1);
  if (enPaginas && TORV.Encabezados?.pinta(hoja, cuts, { pages, ph, W })) return;
  for (const n of cuts.querySelectorAll(':scope > .torv-hf')) n.remove();
  if (!enPaginas || pagina?.numeracion === false) return;
  for (let k = 1; k <= pages; k++) {
    const texto = pages > 1 ? `${k} de ${pages}` : String(k);
    cuts.append(el('div', { class: 'torv-pagenum', style: { top: `${k * ph - 30}px` } }, texto));
  }
}

/** Sizes the paper to its content and draws what belongs to its pages. `soloSiCambia`: nothing, if it still fits. */
export function fitPages(hoja: Sheet, soloSiCambia = false): void {
  const { W, H, pages } = mide(hoja);
  const cambio = pages !== hoja.pages || W !== hoja._W || H !== hoja._H;
  if (soloSiCambia && !cambio) return;
  hoja.pages = pages;
  hoja._W = W;
  hoja._H = H;
  const { paper } = hoja.els;
  paper.style.width = `${W}px`;
  paper.style.height = `${H}px`;
  paper.classList.toggle('is-libre', libre(hoja));
  pintaCortes(hoja, W, pageSize(hoja).h, pages);
  pintaAgarraderas(hoja, libre(hoja));
  diseno()?.pintaMargenes();
  diseno()?.pintaFondo();
  hoja.aplicaCaja();
  if (cambio) hoja.emit('pages', pages);
}
