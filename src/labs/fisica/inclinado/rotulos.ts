import { recorta } from '../../../kits/plano/geometria';
import { anchoDeTexto } from '../../../kits/plano/pintor/letra';
import type { P2, Recuadro } from '../../../kits/plano/tipos';
import type { ObjetoPlano } from '../../../regions/lab';
import { texto } from '../../comun';

export const ROT_TAM = 12;
const ALTO = 14;

/** An arrow from `de` to `a` that carries a name. */
export interface Rotulado {
  id: string;
  de: P2;
  a: P2;
  txt: string;
  color: string;
}

let medidor: CanvasRenderingContext2D | null = null;

/** The width of a label in pixels; a fair guess where nothing can measure it. */
export function anchoRotulo(txt: string): number {
  if (typeof document !== 'undefined') medidor ??= document.createElement('canvas').getContext('2d');
  return medidor ? anchoDeTexto(medidor, txt, ROT_TAM, false, true) : 0.55 * ROT_TAM * txt.length;
}

/** The common area of two boxes. */
export const solapa = (a: Recuadro, b: Recuadro): number =>
  Math.max(0, Math.min(a.x1, b.x1) - Math.max(a.x0, b.x0)) * Math.max(0, Math.min(a.y1, b.y1) - Math.max(a.y0, b.y0));

/** Whether a segment meets a box; touching counts. */
export const cortaCaja = (p: P2, q: P2, { x0, y0, x1, y1 }: Recuadro): boolean =>
  recorta(...p, ...q, x0, y0, x1, y1) !== null;

const R = Math.SQRT1_2;
const VUELTA = Array.from({ length: 12 }, (_, j): P2 => [Math.cos((j * Math.PI) / 6), Math.sin((j * Math.PI) / 6)]);

/** Places for a label, the best first: the point of the arrow that it stands by, the way from there, and how far. */
function candidatos(A: P2, B: P2): [ancla: P2, hacia: P2, hueco: number][] {
  const largo = Math.hypot(B[0] - A[0], B[1] - A[1]) || 1;
  const u: P2 = [(B[0] - A[0]) / largo, (B[1] - A[1]) / largo];
  const m: P2 = [-u[1], u[0]];
  const contra: P2 = [-m[0], -m[1]];
  const M: P2 = [(A[0] + B[0]) / 2, (A[1] + B[1]) / 2];
  return [
    [B, u, 6],
    [B, m, 6],
    [B, contra, 6],
    [M, m, 6],
    [M, contra, 6],
    [B, u, 18],
    [B, [R * (u[0] + m[0]), R * (u[1] + m[1])], 8],
    [B, [R * (u[0] - m[0]), R * (u[1] - m[1])], 8],
    [B, m, 22],
    [B, contra, 22],
    [M, m, 22],
    [M, contra, 22],
    ...VUELTA.map((v): [P2, P2, number] => [B, v, 30]),
    ...VUELTA.map((v): [P2, P2, number] => [B, v, 46]),
  ];
}

/** What a place costs: a covered label cannot be read, nor one that the window cuts; a crossed line can. */
const [TAPA, CRUZA, LEJOS] = [400, 120, 0.5];

const seSale = (c: Recuadro, marco: Recuadro): boolean =>
  c.x0 < marco.x0 || c.x1 > marco.x1 || c.y0 < marco.y0 || c.y1 > marco.y1;

/**
 * Puts each label where it covers no other, crosses few lines and is near its arrow. `ppm` are pixels for each metre; the
 * world's origin is pixel (0, 0). `obstaculos` are segments in metres, `fijas` boxes in pixels, `marco` what is in sight.
 */
export function colocaRotulos(
  items: readonly Rotulado[],
  ppm: number,
  { obstaculos, fijas, marco }: { obstaculos: readonly [P2, P2][]; fijas: readonly Recuadro[]; marco?: Recuadro },
): { textos: ObjetoPlano[]; cajas: Recuadro[] } {
  const px = ([x, y]: P2): P2 => [x * ppm, -y * ppm];
  const flechas = items.map(({ de, a }): [P2, P2] => [px(de), px(a)]);
  const lineas = [...flechas, ...obstaculos.map(([p, q]): [P2, P2] => [px(p), px(q)])];
  const cajas: Recuadro[] = [];
  const textos = items.map(({ id, txt, color, a }, i) => {
    const [A, B] = flechas[i]!;
    const w = anchoRotulo(txt);
    let mejor = { puntos: Infinity, centro: B, caja: { x0: 0, y0: 0, x1: 0, y1: 0 } };
    for (const [k, [ancla, v, hueco]] of candidatos(A, B).entries()) {
      const lejos = hueco + (Math.abs(v[0]) * w + Math.abs(v[1]) * ALTO) / 2;
      const [x, y] = [ancla[0] + v[0] * lejos, ancla[1] + v[1] * lejos];
      const caja = { x0: x - w / 2, y0: y - ALTO / 2, x1: x + w / 2, y1: y + ALTO / 2 };
      const aire = { x0: caja.x0 - 2, y0: caja.y0 - 1, x1: caja.x1 + 2, y1: caja.y1 + 1 };
      let puntos = LEJOS * k + (marco && seSale(aire, marco) ? TAPA : 0);
      for (const otra of [...fijas, ...cajas]) {
        const comun = solapa(aire, otra);
        if (comun > 0) puntos += TAPA + 4 * comun;
      }
      for (const [p, q] of lineas) if (cortaCaja(p, q, caja)) puntos += CRUZA;
      if (puntos < mejor.puntos) mejor = { puntos, centro: [x, y], caja };
    }
    cajas.push(mejor.caja);
    return texto(`r_${id}`, a, txt, color, {
      dx: mejor.centro[0] - B[0],
      dy: B[1] - mejor.centro[1],
      size: ROT_TAM,
      sub: true,
      align: 'center',
      seleccionable: false,
      leyenda: false,
      encuadrar: false,
    });
  });
  return { textos, cajas };
}
