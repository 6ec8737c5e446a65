/** The drawing by itself: without what the pointer needs, and in colours that hold outside the page. */
export function exporta(svg: SVGSVGElement): string {
  const copia = svg.cloneNode(true) as SVGSVGElement;
  const dibujo = (svg.firstElementChild as SVGGElement).getBBox();
  for (const nodo of copia.querySelectorAll('.torv-cir-gestos, .torv-cir-hit, .torv-cir-toque, .torv-cir-halo')) {
    nodo.remove();
  }
  copia.firstElementChild!.removeAttribute('transform');
  const { x, y, width, height } = dibujo;
  const [w, h] = [Math.ceil(width) + 16, Math.ceil(height) + 16];
  copia.setAttribute('xmlns', 'http://www.w3.org/2000/svg');
  copia.setAttribute('viewBox', `${Math.floor(x) - 8} ${Math.floor(y) - 8} ${w} ${h}`);
  copia.setAttribute('width', String(w));
  copia.setAttribute('height', String(h));
  copia.setAttribute('style', 'color:#111;--torv-circuito-acento:#0E7490;max-width:100%');
  return copia.outerHTML;
}
