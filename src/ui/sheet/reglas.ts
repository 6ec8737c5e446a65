import { TORV } from '../../torv';
import type { Sheet } from './sheet';

const GRUESO = 20;
const PASO = 24;

/** Simple rulers for a page without the ruler module: a tick every square, a number every five. */
export function dibujaReglas(hoja: Sheet): void {
  // Its own module may have come meanwhile.
  if (!hoja.rulers || TORV.Regla?.sheet) return;
  const { canvas, paper, rulerH, rulerV } = hoja.els;
  const vista = canvas.getBoundingClientRect();
  const papel = paper.getBoundingClientRect();
  traza(rulerH, canvas.clientWidth, papel.left - vista.left, hoja.zoom, false);
  traza(rulerV, canvas.clientHeight, papel.top - vista.top, hoja.zoom, true);
}

function traza(lienzo: HTMLCanvasElement, largo: number, origen: number, zoom: number, vertical: boolean): void {
  const estilo = getComputedStyle(lienzo);
  const color = (token: string, def: string): string => estilo.getPropertyValue(token).trim() || def;
  const dpr = devicePixelRatio || 1;
  const [w, h] = vertical ? [GRUESO, largo] : [largo, GRUESO];
  lienzo.width = w * dpr;
  lienzo.height = h * dpr;
  lienzo.style.width = `${w}px`;
  lienzo.style.height = `${h}px`;
  const g = lienzo.getContext('2d');
  if (!g) return;
  g.scale(dpr, dpr);
  g.strokeStyle = color('--line', '#CBD3DC');
  g.fillStyle = color('--ink-3', '#5E7085');
  g.font = `9px ${color('--mono', 'monospace')}`;
  const paso = PASO * zoom;
  for (let i = Math.max(0, Math.ceil(-origen / paso)); origen + i * paso < largo; i++) {
    const p = Math.round(origen + i * paso) + 0.5;
    const largoMarca = i % 5 === 0 ? 8 : 14;
    g.beginPath();
    if (vertical) {
      g.moveTo(largoMarca, p);
      g.lineTo(GRUESO, p);
    } else {
      g.moveTo(p, largoMarca);
      g.lineTo(p, GRUESO);
    }
    g.stroke();
    if (i % 5 !== 0) continue;
    g.save();
    g.translate(vertical ? 8 : p + 2, vertical ? p + 2 : 8);
    if (vertical) g.rotate(Math.PI / 2);
    g.fillText(String(i * PASO), 0, 0);
    g.restore();
  }
}
