/*
 * Draws small button icons as SVG text in a box 20 units high. Corner points become path data, the
 * path takes its paint, and the frame goes round it. For solids, a projection supplies the faces
 * and edges to paint.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { proyecta } from '../solidos';

/** The panel reads it as a document of its own: it names its space. */
export const marcoIcono = (contenido: string, ancho = 20, px = 18): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${(ancho * px) / 20}" height="${px}" viewBox="0 0 ${ancho} 20" fill="none" aria-hidden="true">${contenido}</svg>`;

export const caminoDe = (pts: readonly P2[], cifras: number, cerrado = true): string =>
  `M${pts.map(([x, y]) => `${x.toFixed(cifras)} ${y.toFixed(cifras)}`).join('L')}${cerrado ? 'Z' : ''}`;

const TRAZA = 'stroke="currentColor" stroke-linejoin="round" stroke-linecap="round"';

/** A figure's own outline, so that the button shows what a drag will draw. */
export const iconoDe = (pts: readonly P2[], cerrado = true): string =>
  marcoIcono(
    `<path d="${caminoDe(pts, 1, cerrado)}" ${cerrado ? 'fill="currentColor" fill-opacity="0.18" ' : ''}${TRAZA} stroke-width="1.3"/>`,
  );

/**
 * An unknown id gives an icon class name instead of SVG markup, so the caller must cope with both
 * forms.
 */
export function iconoSolido(id: string): string {
  // The radius of 8.6 round the middle leaves 1.4 units free for the strokes.
  const p = proyecta(id, { o: [10, 10], r: 8.6, rot: [0.4, 0.55, 0] });
  if (!p) return 'fa-solid fa-cube';
  const caras = p.caras
    .filter((c) => c.visible)
    .map(
      (c) =>
        `<path d="${caminoDe(c.pts, 2)}" fill="currentColor" fill-opacity="${(0.08 + 0.3 * c.luz).toFixed(2)}" ${TRAZA}/>`,
    );
  // Hidden edges come after the faces, so that their dashes lie over the fill.
  const ocultas = p.aristas
    .filter((a) => !a.visible)
    .map(
      ({ a, b }) =>
        `<path d="${caminoDe([a, b], 2, false)}" ${TRAZA} stroke-width="0.7" stroke-dasharray="1.5 1.2" opacity="0.7"/>`,
    );
  return marcoIcono([...caras, ...ocultas].join(''));
}
