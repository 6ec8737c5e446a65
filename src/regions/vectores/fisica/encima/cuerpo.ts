/*
 * Draws the forces that the physics computes for a body on a surface, the normal and the friction,
 * with the turned axes and the friction cone when asked for. World points become pixels through
 * enPx; directions used straight in pixels pass through enPantalla first. Given forces are scaled
 * by `kF` and computed ones by `kF / k`, and the two must not be mixed. In the polygon view the
 * arrows go on from the end of the given forces, and axes and cone are left out.
 */
import type { P2 } from '../../../../kits/plano/tipos';
import type { CuerpoRozado } from '../../../../math/fisica/fuerzas/cuerpo';
import { dot } from '../../../../math/vectores/base/aritmetica';
import { COLOR } from '../colores';
import type { Cuadro } from '../cuadro';
import { busca, enPx, type Lienzo } from '../pinta/lienzo';
import { ANGULO, arco, cubre, figura, flechaFina, raya, rotuloLlano, texto } from '../pinta/trazos';
import { MEDIO, mas, rampaDe } from '../rampa';
import { calculada } from './fuerza';

const GRIS = '#475569';

/** On the screen y grows downwards. */
const enPantalla = ([x, y]: P2): P2 => [x, -y];

/**
 * Degrees from the first point to the second, counterclockwise as seen. From (100, 100) to (100,
 * 60), which is higher on screen, atan2(40, 0) gives 90.
 */
const gradosDesde = ([x, y]: P2, [px, py]: P2): number => (Math.atan2(y - py, px - x) * 180) / Math.PI;

function rotula(l: Lienzo, cerca: P2, sub: string, preferida: number): void {
  rotuloLlano(l, 'w', sub, busca(l, cerca, 26, 18, preferida), GRIS, 12);
}

/** The axes along the surface and out of it, with the weight's components on them. */
function ejesGirados(l: Lienzo, q: Cuadro, r: CuerpoRozado): void {
  const P = enPx(l, q.centro);
  const [x, y] = [enPantalla(r.ejes.x), enPantalla(r.ejes.y)];
  const eje = { color: 'rgba(100,116,139,0.75)', rayas: [4, 4] };
  raya(l, [mas(P, x, -120), mas(P, x, 120)], eje);
  // Up to the edge of the drawing, where its name has to be read.
  const alto = Math.min(120, (P[1] - l.M.caja.y0 - 14) / -y[1]);
  // On a level surface with the body 100 px below the top edge, `alto` is 100 - 14 = 86 instead of
  // 120, which leaves room for the name.
  raya(l, [mas(P, y, -96), mas(P, y, alto)], eje);
  const haciaX = (Math.atan2(-x[1], x[0]) * 180) / Math.PI;
  rotuloLlano(l, 'x′', '', busca(l, mas(P, x, 116), 18, 18, haciaX), GRIS, 12);
  l.cajas.push(rotuloLlano(l, 'y′', '', mas(mas(P, y, alto + 4), x, 12), GRIS, 12));
  const peso = q.lista.find((f) => f.papel === 'w');
  if (!peso) return;
  const px = (k: number, e: P2): P2 => enPx(l, mas(q.centro, e, k * q.kF));
  // The dot product gives the signed length of the weight along an axis, so a component may point
  // against it.
  const [puntaX, puntaY] = [px(dot(peso.comps, r.ejes.x), r.ejes.x), px(dot(peso.comps, r.ejes.y), r.ejes.y)];
  const punta = px(1, peso.comps);
  for (const p of [puntaX, puntaY]) {
    flechaFina(l, P, p, COLOR.comp);
    raya(l, [punta, p], { color: 'rgba(100,116,139,0.45)', ancho: 1, rayas: [2, 3] });
  }
  // On a surface that is almost level the component along it is too short to name. Written with
  // `!`, the test stops on NaN as well.
  if (!(r.theta > 0.5)) return;
  rotula(l, puntaX, 'x′', 200);
  rotula(l, puntaY, 'y′', -20);
  // Its sides are perpendicular to those of the incline.
  const [a, b] = [gradosDesde(P, punta), gradosDesde(P, puntaY)].sort((m, n) => m - n) as [number, number];
  // Takes the short way round when the angles lie on both sides of ±180: -170 and 170 are 340
  // apart, so the arc runs from 170 to 190.
  const [desde, hasta] = b - a > 180 ? [b, a + 360] : [a, b];
  const en = arco(l, P, MEDIO + 10, desde, hasta);
  l.cajas.push(rotuloLlano(l, 'θ', '', en, ANGULO, 12));
}

const TINTES = { quieto: 'rgba(46,125,50,0.10)', limite: 'rgba(245,158,11,0.14)', desliza: 'rgba(198,40,40,0.10)' };

/** What the surface can answer: as long as the reaction lies in the cone, the body stays. */
function cono(l: Lienzo, q: Cuadro, r: CuerpoRozado): void {
  if (r.cono === null) return;
  const P = enPx(l, q.centro);
  const largo = 95;
  const fi = (r.cono * Math.PI) / 180;
  const [x, y] = [enPantalla(r.ejes.x), enPantalla(r.ejes.y)];
  // Cosine along the normal and sine to either side put both edges at the angle φ from it, each 95
  // px long.
  const lados = [1, -1].map((s) => mas(mas(P, y, largo * Math.cos(fi)), x, s * largo * Math.sin(fi)));
  figura(l, [P, ...lados], TINTES[r.estado]);
  for (const p of lados) raya(l, [P, p], { color: 'rgba(46,125,50,0.55)', ancho: 1.1, rayas: [3, 3] });
  // The reaction is the normal plus the friction, and it leans away from the normal as friction
  // grows.
  const [rx, ry]: P2 = [r.normal[0] + r.rozamiento[0], r.normal[1] + r.rozamiento[1]];
  const R = mas(q.centro, [rx, ry], q.kF / q.k);
  calculada(l, P, enPx(l, R), { nombre: 'R', color: COLOR.res, ancho: 2 });
  const rotulo = mas(P, y, largo + 12);
  texto(l, 'cono φ', rotulo, '#2e7d32', 10);
  cubre(l, [rotulo[0] - 20, rotulo[1]], [rotulo[0] + 20, rotulo[1]]);
}

/** The normal and the friction, which nobody drew. */
export function encimaCuerpo(l: Lienzo, q: Cuadro): void {
  const { cuerpo: r, fisica } = q;
  if (!r) return;
  const enEscena = fisica.vista === 'escena';
  if (fisica.verR && !q.poligono) cono(l, q, r);
  if (fisica.ejes && !q.poligono) ejesGirados(l, q, r);
  // In the polygon this moves on with each arrow, so the normal has to be drawn before the
  // friction. In the other views both start from the centre.
  let desde = q.poligono?.fin ?? q.centro;
  const pon = (F: P2, nombre: string, color: string, sale?: P2): void => {
    const hasta = mas(desde, F, q.kF / q.k);
    const [a, b] = [enPx(l, desde), enPx(l, hasta)];
    // Shifts the whole arrow to start at `sale`, keeping its length and direction.
    const corre: P2 = sale ? [sale[0] - a[0], sale[1] - a[1]] : [0, 0];
    calculada(l, mas(a, corre), mas(b, corre), { nombre, color });
    if (q.poligono) desde = hasta;
  };
  pon(r.normal, 'N', COLOR.N);
  if (!enEscena) {
    pon(r.rozamiento, 'f', COLOR.f);
    return;
  }
  const { S, u } = rampaDe(enPx(l, q.centro), fisica);
  // In the scene friction runs along the base of the block, and starts from the end towards which
  // it points.
  const haciaArriba = dot(enPantalla(r.rozamiento), u) >= 0;
  pon(r.rozamiento, 'f', COLOR.f, mas(S, u, haciaArriba ? MEDIO : -MEDIO));
}
