import type { Bloque } from '../../core/documento/contenido';
import type { DibujoRegion } from './region';

const [ANCHO, ALTO] = [400, 260];

/** The strokes as the text of a picture by itself. */
function comoSVG({ svg, w, h }: DibujoRegion): string {
  const copia = svg.cloneNode(true) as SVGSVGElement;
  for (const nodo of copia.querySelectorAll(
    '.torv-dib-hit, .torv-dib-agarres, .torv-dib-marco-hit, .torv-dib-marco, title',
  )) {
    nodo.remove();
  }
  copia.setAttribute('xmlns', 'http://www.w3.org/2000/svg');
  copia.setAttribute('width', String(Math.round(w || ANCHO)));
  copia.setAttribute('height', String(Math.round(h || ALTO)));
  if (!copia.hasAttribute('viewBox')) copia.setAttribute('viewBox', `0 0 ${w || ANCHO} ${h || ALTO}`);
  copia.removeAttribute('class');
  return copia.outerHTML;
}

export const contenido = (r: DibujoRegion): Bloque[] => [
  r.trazos.length > 0 ? { es: 'figura', svg: () => comoSVG(r) } : { es: 'figura', vacia: true },
];
