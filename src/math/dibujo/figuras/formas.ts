/*
 * Makes the outlines of the fixed figures as lists of points for the box of a drag. Most are
 * written once in a frame of their own, and `fija` stretches them to the box through `aCaja`. The
 * trapezium, the rounded rectangle and the balloon are computed from the box instead, because
 * their proportions or corners must not simply stretch. Points follow the outline in order,
 * without repeating the first at the end, and y grows downwards.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { aCaja, arco, type CajaArrastre, caja, GRADO } from './caja';

export type Forma = (x0: number, y0: number, x1: number, y1: number, regular?: boolean) => P2[];

/** A shape that is the same in every box, stretched to it. */
const fija =
  (pts: readonly P2[]): Forma =>
  (...a) =>
    aCaja(pts, caja(...a));

/**
 * The frame may have any unit or origin, since `aCaja` measures the points first: this one runs
 * from 0 to 1, the cross from 0 to 3.
 */
export const rectangulo: Forma = fija([
  [0, 0],
  [1, 0],
  [1, 1],
  [0, 1],
]);
export const triangulo: Forma = fija([
  [0.5, 0],
  [1, 1],
  [0, 1],
]);
export const trianguloRectangulo: Forma = fija([
  [0, 0],
  [1, 1],
  [0, 1],
]);
export const rombo: Forma = fija([
  [0.5, 0],
  [1, 0.5],
  [0.5, 1],
  [0, 0.5],
]);
export const paralelogramo: Forma = fija([
  [0.28, 0],
  [1, 0],
  [0.72, 1],
  [0, 1],
]);

export function trapecio(...a: [...Parameters<Forma>, razon?: unknown]): P2[] {
  const [x0, y0, x1, y1, regular, op] = a;
  // The ratio may come as a number or inside an object; anything that is not a number gives 0.55.
  const dada = typeof op === 'object' && op !== null ? (op as { razon?: unknown }).razon : op;
  const razon = typeof dada === 'number' ? Math.min(0.95, Math.max(0.05, dada)) : 0.55;
  const { x, y, w, h } = caja(x0, y0, x1, y1, regular);
  // The ratio is top to base, and each side gives up half the difference: width 100 at 0.55 gives
  // 22.5.
  const i = (w * (1 - razon)) / 2;
  return [
    [x + i, y],
    [x + w - i, y],
    [x + w, y + h],
    [x, y + h],
  ];
}

export const corazon: Forma = fija(
  Array.from({ length: 120 }, (_, i) => {
    const t = (2 * Math.PI * i) / 120;
    const alto = 13 * Math.cos(t) - 5 * Math.cos(2 * t) - 2 * Math.cos(3 * t) - Math.cos(4 * t);
    // Negated because the curve is written with y upwards, while the page has it downwards.
    return [16 * Math.sin(t) ** 3, -alto];
  }),
);

/** Seven bulges, each a half circle on the side away from the middle. */
function bultos(): P2[] {
  // Seven anchors on a flattened ellipse, set half a step off the top, so that a bulge and not a
  // notch crowns the cloud.
  const anclas = Array.from({ length: 7 }, (_, i): P2 => {
    const a = (-90 + ((i + 0.5) * 360) / 7) * GRADO;
    return [Math.cos(a), 0.58 * Math.sin(a)];
  });
  return anclas.flatMap((A, i) => {
    const B = anclas[(i + 1) % 7]!;
    const [mx, my] = [(A[0] + B[0]) / 2, (A[1] + B[1]) / 2];
    const f = Math.atan2(A[1] - my, A[0] - mx);
    // Half a turn from A to B can go either way. The test looks at the direction 90° on from A: if
    // it points away from the middle the sweep is +180, otherwise -180.
    const afuera = -mx * Math.sin(f) + my * Math.cos(f) > 0 ? 180 : -180;
    const r = Math.hypot(B[0] - A[0], B[1] - A[1]) / 2;
    // The last point is the first of the next bulge, so it is dropped: 7 · 12 = 84 points.
    return arco(mx, my, r, f / GRADO, f / GRADO + afuera, 12).slice(0, -1);
  });
}
export const nube: Forma = fija(bultos());

/** How far apart the middles of the moon's two circles are. */
const LUNA_D = 0.62;
function creciente(): P2[] {
  // Two circles of radius 1 cross halfway between their middles, at x = 0.31, y = ±0.95. Those
  // crossings are the tips of the moon.
  const h = Math.sqrt(1 - LUNA_D ** 2 / 4);
  const a = Math.atan2(h, LUNA_D / 2) / GRADO;
  const b = Math.atan2(h, -LUNA_D / 2) / GRADO;
  // The outer edge goes from about 72° to 288° by the left, and the inner one comes back round the
  // second circle. Its two ends are cut because the outer arc already holds both tips.
  return [...arco(0, 0, 1, a, 360 - a, 60), ...arco(LUNA_D, 0, 1, 360 - b, b, 40).slice(1, -1)];
}
export const luna: Forma = fija(creciente());

export function redondeadoEn(x: number, y: number, w: number, h: number, radio: number, porEsquina = 10): P2[] {
  // Never more than half a side, or neighbouring corners would overlap; a negative radius gives
  // square corners.
  const r = Math.max(0, Math.min(radio, w / 2, h / 2));
  const centros: P2[] = [
    [x + w - r, y + r],
    [x + w - r, y + h - r],
    [x + r, y + h - r],
    [x + r, y + r],
  ];
  // Starts at the top right and goes clockwise, a quarter turn each: -90° to 0°, then 0° to 90°.
  // Each corner yields `porEsquina` + 1 points.
  return centros.flatMap(([cx, cy], i) => arco(cx, cy, r, 90 * (i - 1), 90 * i, porEsquina));
}
export const redondeado: Forma = (...a) => {
  const { x, y, w, h } = caja(...a);
  return redondeadoEn(x, y, w, h, 0.18 * Math.min(w, h));
};

const conCola = ({ x, y, w, h }: CajaArrastre): P2[] => {
  // The body takes 78% of the height; the tail reaches down through the rest, so the whole still
  // fills the box.
  const hb = 0.78 * h;
  const cuerpo = redondeadoEn(x, y, w, hb, Math.min(0.2 * w, 0.3 * hb));
  const cola: P2[] = [
    [x + 0.4 * w, y + hb],
    [x + 0.14 * w, y + h],
    [x + 0.22 * w, y + hb],
  ];
  // The first 22 points are the two right-hand corners, 11 each. The tail goes in after them, on
  // the bottom edge, which runs from right to left. Changing `porEsquina` would move this place.
  return cuerpo.toSpliced(22, 0, ...cola);
};
export const globo: Forma = (...a) => conCola(caja(...a));

export const cruz: Forma = fija([
  [1, 0],
  [2, 0],
  [2, 1],
  [3, 1],
  [3, 2],
  [2, 2],
  [2, 3],
  [1, 3],
  [1, 2],
  [0, 2],
  [0, 1],
  [1, 1],
]);

const enRadio = (k: number, grados: number): P2 => [k * Math.cos(grados * GRADO), k * Math.sin(grados * GRADO)];
/**
 * The band runs along radius 1 and back along 0.62. Between them the head widens to 1.2 and 0.42,
 * with its tip at their mean, 0.81, about 24° further on.
 */
export const flechaCurva: Forma = fija([
  ...arco(0, 0, 1, 200, 330, 36),
  enRadio(1.2, 330),
  enRadio(0.81, 330 + 0.42 / GRADO),
  enRadio(0.42, 330),
  ...arco(0, 0, 0.62, 330, 200, 28),
]);

export const rayo: Forma = fija([
  [0.58, 0],
  [0.1, 0.56],
  [0.45, 0.56],
  [0.3, 1],
  [0.9, 0.36],
  [0.54, 0.36],
  [0.8, 0],
]);
/**
 * Lines from the tip touch the circle near -35°, since asin(1 / 1.75) is about 34.9°, so the sides
 * run into the round part without a corner.
 */
export const gota: Forma = fija([[0, -1.75], ...arco(0, 0, 1, -35, 215, 40)]);
export const visto: Forma = fija([
  [0, 0.56],
  [0.14, 0.42],
  [0.37, 0.65],
  [0.86, 0.06],
  [1, 0.19],
  [0.38, 0.94],
]);
export const equis: Forma = fija([
  [0.18, 0],
  [0.5, 0.32],
  [0.82, 0],
  [1, 0.18],
  [0.68, 0.5],
  [1, 0.82],
  [0.82, 1],
  [0.5, 0.68],
  [0.18, 1],
  [0, 0.82],
  [0.32, 0.5],
  [0, 0.18],
]);

/** Two periods of a sine, from the middle line. */
export const onda: Forma = fija(Array.from({ length: 81 }, (_, i) => [i / 80, -Math.sin((4 * Math.PI * i) / 80)]));
/** A brace that opens to the right. */
export const llave: Forma = fija([
  ...arco(1, 0.2, 0.2, 270, 180, 8),
  ...arco(0.6, 0.8, 0.2, 0, 90, 8),
  ...arco(0.6, 1.2, 0.2, 270, 360, 8),
  ...arco(1, 1.8, 0.2, 180, 90, 8),
]);
