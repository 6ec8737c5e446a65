import { el, pincelDe } from '../../kits/dom';
import type { P2 } from '../../kits/plano/tipos';

/** So much of the sheet around what is seen is covered too: a hand draws on while it scrolls. */
const MARGEN = 64;
const REPOSO = 2000;

/**
 * The ink of a stroke on its way. It lies over what is seen of the paper, and takes only what is new: what is drawn
 * already, on the sheet or by this stroke, costs nothing.
 */
export class Tinta {
  private readonly lienzo = el('canvas', { class: 'torv-inst-tinta', 'aria-hidden': 'true' });
  private readonly ctx = pincelDe(this.lienzo);
  private hasta: P2 | null = null;
  private reposo: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly paper: HTMLElement) {}

  empieza(vista: DOMRect, zoom: number, color: string, grosor: number): void {
    const { lienzo, ctx } = this;
    clearTimeout(this.reposo);
    if (!ctx) return;
    const papel = this.paper.getBoundingClientRect();
    const [x, y] = [(vista.left - papel.left - MARGEN) / zoom, (vista.top - papel.top - MARGEN) / zoom];
    const [w, h] = [(vista.width + 2 * MARGEN) / zoom, (vista.height + 2 * MARGEN) / zoom];
    const escala = zoom * Math.min(3, Math.max(1, devicePixelRatio || 1));
    const [ancho, alto] = [Math.ceil(w * escala), Math.ceil(h * escala)];
    // a canvas that keeps its size is only wiped
    if (lienzo.width !== ancho || lienzo.height !== alto) Object.assign(lienzo, { width: ancho, height: alto });
    else {
      ctx.setTransform(1, 0, 0, 1, 0, 0);
      ctx.clearRect(0, 0, ancho, alto);
    }
    Object.assign(lienzo.style, { left: `${x}px`, top: `${y}px`, width: `${w}px`, height: `${h}px` });
    ctx.setTransform(escala, 0, 0, escala, -x * escala, -y * escala);
    Object.assign(ctx, { strokeStyle: color, lineWidth: grosor, lineCap: 'round', lineJoin: 'round' });
    this.hasta = null;
    if (!lienzo.isConnected) this.paper.append(lienzo);
  }

  /** Goes on to the next places. */
  sigue(pts: readonly P2[]): void {
    const { ctx } = this;
    if (!ctx || pts.length === 0) return;
    ctx.beginPath();
    ctx.moveTo(...(this.hasta ?? pts[0]!));
    for (const p of pts) ctx.lineTo(...p);
    ctx.stroke();
    this.hasta = pts.at(-1)!;
  }

  /**
   * Wipes the ink: the drawing has it now. The canvas itself stays while a hand goes on writing, since the browser goes
   * through the whole sheet when such a layer comes or goes.
   */
  acaba(): void {
    const { lienzo, ctx } = this;
    ctx?.setTransform(1, 0, 0, 1, 0, 0);
    ctx?.clearRect(0, 0, lienzo.width, lienzo.height);
    this.reposo = setTimeout(() => lienzo.remove(), REPOSO);
  }
}
