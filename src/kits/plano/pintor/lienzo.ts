import type { OpcionesTexto, Pintor, Pts, Relleno } from '../tipos';
import { lienzoDe } from './imagen';
import { ANCHO_HALO, conSubindices, escribeTrozos, guiones, LETRA, peso, TAM } from './letra';

function camino(ctx: CanvasRenderingContext2D, pts: Pts): void {
  let sigue = false;
  ctx.beginPath();
  for (const p of pts) {
    if (!p) sigue = false;
    else if (sigue) ctx.lineTo(p[0], p[1]);
    else {
      ctx.moveTo(p[0], p[1]);
      sigue = true;
    }
  }
}

/** Fills and outlines the current path. */
function cubre(ctx: CanvasRenderingContext2D, { fill, stroke, width = 1 }: Relleno): void {
  ctx.globalAlpha = 1;
  if (fill) {
    ctx.fillStyle = fill;
    ctx.fill();
  }
  if (stroke) {
    ctx.setLineDash([]);
    ctx.strokeStyle = stroke;
    ctx.lineWidth = width;
    ctx.stroke();
  }
}

function escribe(ctx: CanvasRenderingContext2D, x: number, y: number, t: string, o: OpcionesTexto): void {
  const { size = TAM, align = 'left', base = 'middle', halo } = o;
  const trozos = conSubindices(t, o.sub);
  const fuente = (tam: number): string =>
    `${o.italic ? 'italic ' : ''}${peso(o.bold)} ${tam}px ${o.font ? `${o.font}, ${LETRA}` : LETRA}`;
  ctx.globalAlpha = 1;
  ctx.textBaseline = base;
  ctx.setLineDash([]);
  ctx.lineJoin = 'round';
  ctx.lineWidth = ANCHO_HALO;
  if (halo) ctx.strokeStyle = halo;
  ctx.fillStyle = o.color;
  if (!trozos) {
    ctx.font = fuente(size);
    ctx.textAlign = align;
    if (halo) ctx.strokeText(t, x, y);
    ctx.fillText(t, x, y);
    return;
  }
  escribeTrozos(ctx, x, y, trozos, { size, align, halo: !!halo, fuente });
}

/** Draws on a canvas whose transform is set already. */
export function pintorCanvas(ctx: CanvasRenderingContext2D): Pintor {
  return {
    line(pts, { color, width = 1, dash, dashOffset = 0, cap = 'round', glow, alpha = 1 }) {
      camino(ctx, pts);
      ctx.strokeStyle = color;
      ctx.lineJoin = 'round';
      if (glow) {
        // A band, not a shadow: a blurred curve costs as much as all the others together.
        ctx.setLineDash([]);
        ctx.lineCap = 'round';
        ctx.lineWidth = width + glow;
        ctx.globalAlpha = 0.28 * alpha;
        ctx.stroke();
      }
      ctx.setLineDash(guiones(dash, width));
      ctx.lineDashOffset = dashOffset;
      ctx.lineCap = cap;
      ctx.lineWidth = width;
      ctx.globalAlpha = alpha;
      ctx.stroke();
    },
    poly(pts, o) {
      if (pts.length < 2) return;
      camino(ctx, pts);
      ctx.closePath();
      ctx.lineJoin = o.join ?? 'round';
      ctx.miterLimit = o.join ? 8 : 10;
      cubre(ctx, o);
    },
    circle(x, y, r, o) {
      ctx.beginPath();
      ctx.arc(x, y, Math.max(0, r), 0, 2 * Math.PI);
      cubre(ctx, o);
    },
    rect(x, y, w, h, o) {
      ctx.beginPath();
      ctx.rect(x, y, w, h);
      cubre(ctx, o);
    },
    image(x, y, w, h, o) {
      const dibujo = lienzoDe(o);
      if (!dibujo) return;
      ctx.save();
      ctx.imageSmoothingEnabled = o.suave !== false;
      ctx.imageSmoothingQuality = 'high';
      ctx.globalAlpha = o.alpha ?? 1;
      ctx.drawImage(dibujo, x, y, w, h);
      ctx.restore();
    },
    text: (x, y, t, o) => escribe(ctx, x, y, String(t ?? ''), o),
    clip(x, y, w, h) {
      // An edge between two points would be blended into everything that is painted inside.
      const { a, d } = ctx.getTransform();
      const [x0, y0] = [Math.round(x * a) / a, Math.round(y * d) / d];
      ctx.save();
      ctx.beginPath();
      ctx.rect(x0, y0, Math.round((x + w) * a) / a - x0, Math.round((y + h) * d) / d - y0);
      ctx.clip();
    },
    unclip: () => ctx.restore(),
  };
}
