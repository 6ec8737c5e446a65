import type { P2 } from '../../../kits/plano/tipos';
import { partesRotulo } from '../../../math/vectores/base/nombre';
import { enTema } from '../../../math/vectores/pulido/color';
import { TarjetaVector as T } from '../../../math/vectores/tarjeta';
import { anchosDe, LETRA, letra } from '../rotulos/mide';

type Ctx = CanvasRenderingContext2D;

function traza(ctx: Ctx, pts: readonly P2[], color: string, ancho: number): void {
  ctx.beginPath();
  for (const [i, [x, y]] of pts.entries()) {
    if (i) ctx.lineTo(x, y);
    else ctx.moveTo(x, y);
  }
  ctx.strokeStyle = color;
  ctx.lineWidth = ancho;
  ctx.stroke();
}

function rellena(ctx: Ctx, pts: readonly P2[], color: string): void {
  ctx.beginPath();
  for (const [x, y] of pts) ctx.lineTo(x, y);
  ctx.closePath();
  ctx.fillStyle = color;
  ctx.fill();
}

/** The region's arrow: a border of paper lifts it from what it crosses, and its head is always whole. */
export function flecha(
  ctx: Ctx,
  a: P2,
  b: P2,
  color: string,
  grosor: number,
  trazo: readonly number[] | null | undefined,
  papel: string,
): void {
  const f = T.flecha(a, b);
  if (!f) return;
  const tinta = enTema(color, papel);
  ctx.save();
  ctx.lineCap = 'round';
  ctx.lineJoin = 'round';
  ctx.globalAlpha *= 0.85;
  traza(ctx, f.astil, papel, grosor + 2.4);
  ctx.restore();
  ctx.save();
  ctx.lineCap = 'round';
  if (trazo) ctx.setLineDash([...trazo]);
  traza(ctx, f.astil, tinta, grosor);
  rellena(ctx, f.punta, tinta);
  ctx.restore();
}

/** The head again, over the border of an arrow that starts at its tip. */
export function cabeza(ctx: Ctx, a: P2, b: P2, color: string, papel: string): void {
  const f = T.flecha(a, b);
  if (f) rellena(ctx, f.punta, enTema(color, papel));
}

function conHalo(ctx: Ctx, t: string, x: number, y: number, papel: string): void {
  ctx.strokeStyle = papel;
  ctx.lineWidth = 3.5;
  ctx.lineJoin = 'round';
  ctx.strokeText(t, x, y);
}

export function texto(
  ctx: Ctx,
  t: string,
  [x, y]: P2,
  color: string,
  tam: number,
  papel: string,
  negrita = false,
  align: CanvasTextAlign = 'center',
): void {
  ctx.save();
  ctx.font = letra(tam, negrita);
  ctx.textAlign = align;
  ctx.textBaseline = 'middle';
  conHalo(ctx, t, x, y, papel);
  ctx.fillStyle = enTema(color, papel);
  ctx.fillText(t, x, y);
  ctx.restore();
}

/** What stands around the letter of a label. */
export interface OpRotulo {
  /** Before it: a sign, a coefficient. */
  pre?: string;
  /** Over it: the arrow of a vector, the hat of a unit vector, or nothing. */
  sobre?: 'flecha' | 'sombrero' | '';
}

/** The small arrow or the hat over a letter, on a border of paper. */
function sobreLetra(
  ctx: Ctx,
  sobre: 'flecha' | 'sombrero',
  x0: number,
  ancho: number,
  y: number,
  tintas: string[],
): void {
  const fin = x0 + Math.max(ancho, 8) + 2.5;
  const medio = x0 + ancho / 2 + 1;
  const raya: P2[] =
    sobre === 'flecha'
      ? [
          [x0 + 1.5, y],
          [fin, y],
        ]
      : [
          [medio - 4, y + 3],
          [medio, y - 1],
          [medio + 4, y + 3],
        ];
  const [papel, tinta] = tintas as [string, string];
  ctx.lineCap = 'round';
  traza(ctx, raya, papel, 3.6);
  traza(ctx, raya, tinta, 1.4);
  if (sobre !== 'flecha') return;
  const punta: P2[] = [
    [fin + 1.5, y],
    [fin - 3, y - 2.6],
    [fin - 3, y + 2.6],
  ];
  rellena(ctx, punta, tinta);
}

/** The name of a vector as textbooks print it, centred on a point: letter, subscript, a small arrow over the letter. */
export function rotulo(
  ctx: Ctx,
  nombre: string,
  [cx, cy]: P2,
  color: string,
  papel: string,
  cola = '',
  { pre = '', sobre = 'flecha' }: OpRotulo = {},
): void {
  const { base, sub } = partesRotulo(nombre);
  const ancho = anchosDe(nombre, cola, pre);
  const x0 = cx - (ancho.pre + ancho.base + ancho.sub + ancho.cola) / 2;
  const x1 = x0 + ancho.pre;
  const linea = cy + 4;
  const tinta = enTema(color, papel);
  const partes: [string, string, number, number][] = [
    [pre, LETRA.cola, x0, linea],
    [base, LETRA.base, x1, linea],
    [sub, LETRA.sub, x1 + ancho.base + 1, linea + 4],
    [cola, LETRA.cola, x1 + ancho.base + ancho.sub, linea],
  ];
  ctx.save();
  ctx.textAlign = 'left';
  ctx.textBaseline = 'alphabetic';
  for (const pinta of ['halo', 'tinta']) {
    for (const [t, fuente, x, y] of partes) {
      if (!t) continue;
      ctx.font = fuente;
      ctx.fillStyle = tinta;
      if (pinta === 'halo') conHalo(ctx, t, x, y, papel);
      else ctx.fillText(t, x, y);
    }
  }
  if (base && sobre) sobreLetra(ctx, sobre, x1, ancho.base, linea - 15, [papel, tinta]);
  ctx.restore();
}
