import type { VistaHoja } from '../../core/servicios';
import type { Campo } from '../../kits/campo';
import { el, esSafari, pincelDe } from '../../kits/dom';
import { texCampo } from '../../kits/tipografia';

/** How high a page may be for each unit of its width, to fit on the usual papers inside a printer's margins. */
const CABE = { vertical: 1.3, apaisada: 0.69 };
/** Width of the printed pages in pixels: the browser makes it as wide as the paper. */
const ANCHO = { vertical: 816, apaisada: 1000 };
/** What a region shows beyond its own box, such as the label of an arrow. */
const ASOMA = 40;

const parejas = <E extends Element>(de: Element, a: Element, cuales: string): [E, E][] => {
  const copias = a.querySelectorAll<E>(cuales);
  return Array.from(de.querySelectorAll<E>(cuales), (original, i) => [original, copias[i]!]);
};

/** A copy that looks like the original: drawings, choices and fields do not come by themselves. */
function calcaNodo(original: Element): Element {
  const copia = original.cloneNode(true) as Element;
  for (const [de, a] of parejas<HTMLCanvasElement>(original, copia, 'canvas')) {
    if (de.width > 0 && de.height > 0) pincelDe(a)?.drawImage(de, 0, 0);
  }
  for (const [de, a] of parejas<HTMLSelectElement>(original, copia, 'select')) a.selectedIndex = de.selectedIndex;
  for (const [de, a] of parejas<Campo>(original, copia, 'math-field')) {
    const quieta = el('span', { class: 'torv-mf-fallback' });
    if (!de.hidden) texCampo(quieta, de.value);
    a.replaceWith(quieta);
  }
  return copia;
}

/** The paper with what lies between two heights. */
function calcaPapel(papel: HTMLElement, desde: number, hasta: number): HTMLElement {
  const { top, width } = papel.getBoundingClientRect();
  const escala = width / papel.offsetWidth || 1;
  const toca = (nodo: Element): boolean => {
    const caja = nodo.getBoundingClientRect();
    return (caja.top - top) / escala < hasta + ASOMA && (caja.bottom - top) / escala > desde - ASOMA;
  };
  const copia = papel.cloneNode() as HTMLElement;
  for (const capa of papel.children) {
    const suya = capa.cloneNode() as Element;
    suya.append(...[...capa.children].filter(toca).map(calcaNodo));
    copia.append(suya);
  }
  copia.style.position = 'absolute';
  copia.style.top = `${-desde}px`;
  return copia;
}

/**
 * Whether the pages are printed from copies. Firefox leaves out most of a region that goes on on the next page, such as a
 * laboratory, and adds an empty one to A4. What other pages show inside the sheet would be lost in a copy.
 */
export const pideHojas = ({ els }: VistaHoja): boolean =>
  esSafari() || ('mozInnerScreenX' in globalThis && !els.paper.querySelector('iframe'));

/**
 * Safari prints on the paper that its own window names and leaves margins, whatever the sheet asks for: the sheet's pages
 * would end in the middle of the printed ones. So there each is a copy of its own, which begins a new piece of paper and
 * fits on it. Elsewhere a copy is as large as the page. The answer takes them away.
 */
export function enHojas(hoja: VistaHoja): () => void {
  const { paper } = hoja.els;
  const [w, H] = [paper.offsetWidth, paper.offsetHeight];
  const h = hoja.pageMode === 'libre' ? H : hoja.pageSize().h;
  const forma = h > w ? 'vertical' : 'apaisada';
  const ancho = esSafari() ? ANCHO[forma] : w;
  const escala = esSafari() ? ancho / Math.max(w, h / CABE[forma]) : 1;
  const paginas = Array.from({ length: Math.max(1, Math.round(H / h)) }, (_, k) =>
    el(
      'div',
      // a hair less than a page: a whole one may be rounded to more than the paper holds
      { style: { width: `${w * escala}px`, height: `${h * escala - 1}px` } },
      el('div', { style: { scale: escala === 1 ? null : String(escala) } }, calcaPapel(paper, k * h, (k + 1) * h)),
    ),
  );
  const hojas = el('div', { class: 'torv-hojas', 'aria-hidden': 'true', style: { width: `${ancho}px` } }, paginas);
  // before the paper: what its drawings refer to by name is found in the copy, which is shown
  paper.before(hojas);
  return () => hojas.remove();
}
