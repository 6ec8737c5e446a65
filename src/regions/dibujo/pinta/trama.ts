import { svg } from '../../../kits/dom';
import { colorCSS } from '../../../math/dibujo/trazos';
import type { Trama } from './forma';

/** What stands on a tile of 8 × 8: lines and how wide they are. */
const DIBUJOS: Record<string, readonly [d: string, ancho: number]> = {
  rayado: ['M0 8L8 0', 1.1],
  rayado2: ['M0 0L8 8', 1.1],
  malla: ['M0 4H8M4 0V8', 0.9],
  ladrillo: ['M0 4H8M0 0V4M4 4V8', 0.9],
};

/** The patterns of one drawing: each is made when the first fill asks for it. */
export function tramasDe(lienzo: SVGSVGElement, id: string): Trama {
  const defs = svg('defs');
  const hechas = new Set<string>();
  return (tex, color) => {
    if (!tex || tex === 'ninguna') return null;
    const clave = `torv-tex-${id}-${tex}-${color}`;
    if (!hechas.has(clave)) {
      if (!defs.isConnected && defs.parentNode !== lienzo) lienzo.prepend(defs);
      hechas.add(clave);
      const tinta = colorCSS(color);
      const [d, ancho] = DIBUJOS[tex] ?? ['', 0];
      const dentro =
        tex === 'puntos'
          ? svg('circle', { cx: 4, cy: 4, r: 1.3, fill: tinta })
          : svg('path', { d, stroke: tinta, 'stroke-width': ancho, 'stroke-linecap': 'square', fill: 'none' });
      defs.append(svg('pattern', { id: clave, width: 8, height: 8, patternUnits: 'userSpaceOnUse' }, dentro));
    }
    return `url(#${clave})`;
  };
}
