import { fuerza, type Huella, type Punto, type Trazo, vida } from './trazos';

/** As a paper highlighter, which leaves what it covers readable. */
const ALFA_RES = 0.45;
const ROJO = '#ff2a2a';
const HALO = 'rgba(255, 40, 40, 0.9)';

type Ctx = CanvasRenderingContext2D;

function linea(ctx: Ctx, pts: readonly Pick<Punto, 'x' | 'y'>[]): void {
  ctx.beginPath();
  for (const { x, y } of pts) ctx.lineTo(x, y);
  ctx.stroke();
}

function pintaTrazo(ctx: Ctx, trazo: Trazo, t: number): void {
  const [p] = trazo.pts;
  if (!p) return;
  ctx.globalAlpha = ALFA_RES * fuerza(trazo, t);
  ctx.strokeStyle = trazo.color;
  ctx.lineWidth = trazo.ancho;
  // a line of one point shows nothing; a very short one shows its round ends
  linea(ctx, trazo.pts.length > 1 ? trazo.pts : [p, { x: p.x + 0.1, y: p.y }]);
}

function pintaEstela(ctx: Ctx, estela: readonly Punto[], t: number): void {
  ctx.strokeStyle = ctx.fillStyle = ROJO;
  ctx.shadowColor = HALO;
  ctx.shadowBlur = 10;
  for (const [i, p] of estela.entries()) {
    const antes = estela[i - 1];
    if (!antes || p.llega) continue;
    const queda = vida(p, t);
    ctx.globalAlpha = queda;
    ctx.lineWidth = 2 + 4 * queda;
    linea(ctx, [antes, p]);
  }
  const punta = estela.at(-1);
  if (!punta) return;
  ctx.globalAlpha = vida(punta, t);
  ctx.shadowBlur = 14;
  ctx.beginPath();
  ctx.arc(punta.x, punta.y, 6, 0, 2 * Math.PI);
  ctx.fill();
}

/** One frame; `ratio`: points of the screen in a pixel of the page. */
export function pinta(ctx: Ctx, { trazos, estela }: Huella, t: number, ratio: number): void {
  ctx.setTransform(1, 0, 0, 1, 0, 0);
  ctx.clearRect(0, 0, ctx.canvas.width, ctx.canvas.height);
  ctx.save();
  ctx.scale(ratio, ratio);
  ctx.lineCap = ctx.lineJoin = 'round';
  for (const trazo of trazos) pintaTrazo(ctx, trazo, t);
  pintaEstela(ctx, estela, t);
  ctx.restore();
}
