import type { P2, Recuadro } from '../../../../kits/plano/tipos';
import { enTema } from '../../../../math/vectores/pulido/color';
import { tintaDeTrazo } from '../../operar/pinta/pluma';
import { texto as textoLlano } from '../../pinta/trazos';
import { letra, mide } from '../../rotulos/mide';
import { mas } from '../rampa';
import { cajaDe, type Lienzo } from './lienzo';

const CADA = 12;
/** More strokes than any screen is wide. */
const MUCHAS = 1000;

/** Tells the badge that something is drawn between two points. */
export function cubre({ muestras }: Lienzo, a: P2, b: P2): void {
  const n = Math.min(200, Math.max(1, Math.ceil(Math.hypot(b[0] - a[0], b[1] - a[1]) / CADA)));
  for (let i = 0; i <= n; i++) muestras.push([a[0] + ((b[0] - a[0]) * i) / n, a[1] + ((b[1] - a[1]) * i) / n]);
}

/** An arrow stands between two points: neither the badge nor a name covers it. */
export function ocupa(l: Lienzo, a: P2, b: P2): void {
  cubre(l, a, b);
  const n = Math.min(60, Math.ceil(Math.hypot(b[0] - a[0], b[1] - a[1]) / CADA));
  for (let i = 0; i <= n; i++) l.cajas.push(cajaDe(mas(a, [b[0] - a[0], b[1] - a[1]], n && i / n), 8, 8));
  cubreCaja(l, cajaDe(b, 14, 14));
}

/** A label weighs more than the lines round it. */
export function cubreCaja({ muestras, M: { caja } }: Lienzo, { x0, y0, x1, y1 }: Recuadro): void {
  if (x1 < caja.x0 || x0 > caja.x1 || y1 < caja.y0 || y0 > caja.y1) return;
  for (let x = x0; x <= x1; x += 5) for (let y = y0; y <= y1; y += 5) muestras.push([x, y]);
}

function camino(ctx: CanvasRenderingContext2D, pts: readonly P2[]): void {
  ctx.beginPath();
  for (const [x, y] of pts) ctx.lineTo(x, y);
}

export interface Trazo {
  color: string;
  ancho?: number;
  rayas?: readonly number[];
  /** The colour was chosen for this paper. */
  tal?: boolean;
}

/** A line through points; its colour is made to read on the paper. */
export function raya(l: Lienzo, pts: readonly P2[], { color, ancho = 1.2, rayas = [], tal }: Trazo): void {
  const { ctx, papel } = l;
  ctx.save();
  ctx.lineCap = 'round';
  ctx.lineJoin = 'round';
  ctx.strokeStyle = tal ? color : tintaDeTrazo(color, 0.999, papel).color;
  ctx.lineWidth = ancho;
  ctx.setLineDash([...rayas]);
  camino(ctx, pts);
  ctx.stroke();
  ctx.restore();
  for (const [i, p] of pts.slice(1).entries()) cubre(l, pts[i]!, p);
}

/** A filled shape, with a border when it has one. Its colours are drawn as they are. */
export function figura(l: Lienzo, pts: readonly P2[], relleno: string | null, borde?: string, ancho = 1.6): void {
  const { ctx } = l;
  ctx.save();
  ctx.lineJoin = 'round';
  camino(ctx, pts);
  ctx.closePath();
  if (relleno) {
    ctx.fillStyle = relleno;
    ctx.fill();
  }
  if (borde) {
    ctx.strokeStyle = borde;
    ctx.lineWidth = ancho;
    ctx.stroke();
  }
  ctx.restore();
  if (borde) for (const [i, p] of pts.entries()) cubre(l, pts.at(i - 1)!, p);
}

export function disco({ ctx }: Lienzo, [x, y]: P2, radio: number, relleno: string, borde?: string, ancho = 1.6): void {
  ctx.save();
  ctx.beginPath();
  ctx.arc(x, y, radio, 0, 2 * Math.PI);
  ctx.fillStyle = relleno;
  ctx.fill();
  if (borde) {
    ctx.strokeStyle = borde;
    ctx.lineWidth = ancho;
    ctx.stroke();
  }
  ctx.restore();
}

export function texto(l: Lienzo, t: string, p: P2, color: string, tam = 12, alinea: CanvasTextAlign = 'center'): void {
  textoLlano(l.ctx, t, p, color, tam, l.papel, true, alinea);
}

const SERIF = '"IBM Plex Serif", "Times New Roman", serif';

/** A letter with its subscript, and no arrow over it: θ₁, m₂. Answers the room that it takes. */
export function rotuloLlano(l: Lienzo, base: string, sub: string, [x, y]: P2, color: string, tam = 13): Recuadro {
  const { ctx, papel } = l;
  const chica = Math.round(0.72 * tam);
  const fuente = `italic 700 ${tam}px ${SERIF}`;
  const ancho = mide(base, fuente);
  const total = ancho + (sub ? 1 + mide(sub, letra(chica, true)) : 0);
  const x0 = x - total / 2;
  const partes: [string, string, number, number][] = [
    [base, fuente, x0, y + 4],
    [sub, letra(chica, true), x0 + ancho + 1, y + 8],
  ];
  ctx.save();
  ctx.textAlign = 'left';
  ctx.textBaseline = 'alphabetic';
  ctx.lineJoin = 'round';
  ctx.lineWidth = 3.5;
  ctx.strokeStyle = papel;
  ctx.fillStyle = enTema(color, papel);
  for (const halo of [true, false]) {
    for (const [t, f, px, py] of partes) {
      ctx.font = f;
      if (halo) ctx.strokeText(t, px, py);
      else ctx.fillText(t, px, py);
    }
  }
  ctx.restore();
  return { x0: x0 - 2, x1: x0 + total + 2, y0: y - tam / 2 - 2, y1: y + tam / 2 + 5 };
}

const APERTURA = (28 * Math.PI) / 180;

/** The thin arrow of a component. */
export function flechaFina(l: Lienzo, a: P2, b: P2, color: string, rayas: readonly number[] = [5, 4]): void {
  const largo = Math.hypot(b[0] - a[0], b[1] - a[1]);
  if (largo < 4) return;
  const c = Math.min(9, 0.4 * largo);
  const rumbo = Math.atan2(b[1] - a[1], b[0] - a[0]);
  const hacia = (giro: number): P2 => [Math.cos(rumbo + giro), Math.sin(rumbo + giro)];
  raya(l, [a, mas(b, hacia(0), -c)], { color, ancho: 1.6, rayas });
  figura(l, [b, mas(b, hacia(APERTURA), -c), mas(b, hacia(-APERTURA), -c)], enTema(color, l.papel, 3));
}

const enArco = ([x, y]: P2, radio: number, grados: number): P2 => {
  const a = (grados * Math.PI) / 180;
  return [x + radio * Math.cos(a), y - radio * Math.sin(a)];
};

const AMBAR = '#ff9f1c';
export const ANGULO = '#b45309';

/** An arc from one angle to the next, counterclockwise as it is seen, and the point where its label stands. */
export function arco(l: Lienzo, c: P2, radio: number, desde: number, hasta: number, color = AMBAR, ancho = 1.8): P2 {
  const fin = hasta < desde ? hasta + 360 : hasta;
  const n = Math.max(2, Math.ceil((fin - desde) / 6));
  const pts = Array.from({ length: n + 1 }, (_, i) => enArco(c, radio, desde + ((fin - desde) * i) / n));
  raya(l, pts, { color, ancho });
  return enArco(c, radio + 13, (desde + fin) / 2);
}

/** An angle inside itself, with its name and value. */
export function anguloRotulado(
  l: Lienzo,
  c: P2,
  [desde, hasta]: P2,
  { sub = '', valor, donde = 'dentro' }: { sub?: string; valor: string; donde?: 'dentro' | 'fuera' | 'debajo' },
): void {
  const radio = 34;
  arco(l, c, radio, desde, hasta);
  const izquierda = desde < 90;
  // Outside the wedge, where the forces on a block do not come.
  const [x, y] = {
    dentro: enArco(c, radio + 30, (desde + hasta) / 2),
    fuera: [c[0] + (izquierda ? -44 : 38), c[1] - 12],
    debajo: [c[0] + (izquierda ? 18 : -28), c[1] + 17],
  }[donde] as P2;
  const caja = rotuloLlano(l, 'θ', sub, [x - 18, y], ANGULO, 12);
  texto(l, `= ${valor}°`, [caja.x1 + 2, y + 1], ANGULO, 11.5, 'left');
  const entera = { ...caja, x1: caja.x1 + 44 };
  l.cajas.push(entera);
  cubreCaja(l, entera);
}

/** Ground: short strokes under a level line, or over it. */
export function achurado({ ctx, M: { caja } }: Lienzo, a: P2, b: P2, color: string, arriba = false): void {
  // A scene may reach far beyond the view.
  const desde = a[0] + 6 + 10 * Math.max(0, Math.ceil((caja.x0 - 10 - a[0] - 6) / 10));
  const hasta = Math.min(b[0], caja.x1 + 10);
  const y = a[1];
  ctx.save();
  ctx.strokeStyle = color;
  ctx.lineWidth = 1;
  ctx.beginPath();
  for (let i = 0, x = desde; x < hasta && i < MUCHAS; i++, x += 10) {
    ctx.moveTo(x, arriba ? y - 1 : y + 1);
    ctx.lineTo(arriba ? x + 8 : x - 8, arriba ? y - 9 : y + 9);
  }
  ctx.stroke();
  ctx.restore();
}
