import { rk4Denso } from '../../../math/calculo/edo-metodos/rk4';
import type { Campo } from '../../../math/calculo/edo-metodos/tipos';
import { curva, punto } from '../../kit/ejes';
import { F } from '../../kit/escenario';
import { box } from '../../kit/formas';
import { A, C, type Paleta } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import { txt } from '../../kit/texto';
import { clamp } from '../../kit/tiempo';
import type { Dominio, MapaEjes } from '../../kit/tipos';
import { plano } from '../../pintores/plano';
import type { Caja, Lienzo, Punto } from '../../tipos';

/**
 * A domain in which a unit up is as long as a unit to the right. Where `ys` has to be seen and the plane is too low for
 * it, there is more room at both sides.
 */
export function domIgual([, , w, h]: Caja, x0: number, x1: number, yc: number, ys?: Punto): Dominio {
  const forma = (h - 8) / (w - 8);
  const e = ((x1 - x0) * forma) / 2;
  if (!ys || ys[1] - ys[0] <= 2 * e) return { x: [x0, x1], y: [yc - e, yc + e] };
  const [xc, ancho] = [(x0 + x1) / 2, (ys[1] - ys[0]) / forma];
  return { x: [xc - ancho / 2, xc + ancho / 2], y: ys };
}

const cubica = (x: number): number => x ** 3 - 3 * x;

/** The cubic x³ − 3x with a tangent and, for a step `dx`, a secant; the window can be moved and enlarged. */
export function planoDer(
  c: Lienzo,
  r: Caja,
  _P: Paleta,
  o: { x0: number; dx?: number; zoom?: number; desp?: Punto },
): MapaEjes {
  const z = o.zoom ?? 1;
  const [dx, dy] = o.desp ?? [0, 0];
  const cx = 0.25 - (dx * 5.1) / r[2];
  const cy = 1 + (dy * 8.8) / r[3];
  const dom: Dominio = { x: [cx - 2.55 / z, cx + 2.55 / z], y: [cy - 4.4 / z, cy + 4.4 / z] };
  const E = plano(c, r, dom, 1, 2);
  const [a, b] = dom.x;
  const y0 = cubica(o.x0);
  const recta = (m: number) => (x: number) => y0 + m * (x - o.x0);
  curva(c, E, cubica, a, b, 1, { color: A.accent, w: 2 });
  curva(c, E, recta(3 * o.x0 ** 2 - 3), a, b, 1, { color: A.copper, w: 1.6, n: 3 });
  punto(c, E.X(o.x0), E.Y(y0), null, { r: 3.4, color: A.copper });
  if (o.dx) {
    const y1 = cubica(o.x0 + o.dx);
    curva(c, E, recta((y1 - y0) / o.dx), a, b, 1, { color: A.ok, w: 1.3, dash: [5, 4], n: 3 });
    punto(c, E.X(o.x0 + o.dx), E.Y(y1), null, { r: 3.4, color: A.ok });
  }
  return E;
}

const PASCAL: readonly (readonly number[])[] = (() => {
  const filas = [[1]];
  for (let n = 1; n <= 16; n++) {
    const previa = filas[n - 1]!;
    filas.push(Array.from({ length: n + 1 }, (_, j) => (previa[j - 1] ?? 0) + (previa[j] ?? 0)));
  }
  return filas;
})();

export interface OpcionesPascal {
  a?: number;
  claro?: boolean;
  fondo?: string;
  numeros?: boolean;
  tamNum?: number;
}

/** The triangle of numbers, row by row; then its odd ones take colour. */
export function pascal(
  c: Lienzo,
  cx: number,
  top: number,
  cw: number,
  ch: number,
  pFila: number,
  pColor: number,
  o: OpcionesPascal = {},
): void {
  const [tinta, claro] = o.claro ? [A, true] : [undefined, false];
  for (const [n, fila] of PASCAL.entries()) {
    con(c, clamp(pFila - n, 0, 1) * (o.a ?? 1), () => {
      const kc = clamp(pColor - n, 0, 1);
      for (const [j, valor] of fila.entries()) {
        const [x, y] = [cx + (j - n / 2) * cw - cw / 2 + 1, top + n * ch + 1];
        const r = Math.min(4, cw / 6);
        const impar = valor % 2 === 1;
        const fuerte = claro ? `rgba(31,79,181,${0.12 + 0.6 * kc})` : `rgba(110,160,245,${0.12 + 0.62 * kc})`;
        const suave = claro ? 'rgba(22,32,43,.03)' : 'rgba(255,255,255,.03)';
        if (o.fondo) box(c, x, y, cw - 2, ch - 2, { r, fill: o.fondo });
        box(c, x, y, cw - 2, ch - 2, { r, fill: impar ? fuerte : suave, stroke: tinta?.lineSoft ?? C.linea, lw: 0.8 });
        if (o.numeros === false || cw <= 14) continue;
        const s = String(valor);
        txt(c, s, x + cw / 2 - 1, y + ch / 2, {
          size: Math.min(o.tamNum ?? 13, (cw - 4) / (s.length * 0.62)),
          w: 500,
          font: F.mono,
          align: 'center',
          color: tinta?.ink ?? (impar && kc > 0.5 ? '#0B1118' : C.mut),
          a: impar ? 1 : 1 - 0.45 * kc,
        });
      }
    });
  }
}

/** Centroid, circumcentre and orthocentre, and how far apart they lie on their line. */
export function notables(
  [ax, ay]: Punto,
  [bx, by]: Punto,
  [cx, cy]: Punto,
): {
  G: Punto;
  O: Punto;
  H: Punto;
  HG: number;
  GO: number;
} {
  const G: Punto = [(ax + bx + cx) / 3, (ay + by + cy) / 3];
  const d = 2 * (ax * (by - cy) + bx * (cy - ay) + cx * (ay - by));
  const [a2, b2, c2] = [ax * ax + ay * ay, bx * bx + by * by, cx * cx + cy * cy];
  const O: Punto = [
    (a2 * (by - cy) + b2 * (cy - ay) + c2 * (ay - by)) / d,
    (a2 * (cx - bx) + b2 * (ax - cx) + c2 * (bx - ax)) / d,
  ];
  const H: Punto = [ax + bx + cx - 2 * O[0], ay + by + cy - 2 * O[1]];
  return { G, O, H, HG: Math.hypot(H[0] - G[0], H[1] - G[1]), GO: Math.hypot(G[0] - O[0], G[1] - O[1]) };
}

/** Prey and predators from (2, 1): x′ = x − xy/2, y′ = −3y/4 + xy/4. Worked out when the film first shows it. */
let orbita: readonly Punto[] | undefined;
export function lotka(): readonly Punto[] {
  if (orbita) return orbita;
  const ts = Array.from({ length: 700 }, (_, i) => 0.02 * (i + 1));
  const campo: Campo = (_, [x = 0, y = 0]) => [x - 0.5 * x * y, -0.75 * y + 0.25 * x * y];
  const { us } = rk4Denso(campo, 0, [2, 1], ts, 0.02);
  orbita = [[2, 1], ...us.map(([x, y]): Punto => [x!, y!])];
  return orbita;
}
