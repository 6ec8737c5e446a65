/*
 * Draws the angle between two arms as an arc in their own plane, with an optional filled sector
 * and a label. Points are computed in space and projected one by one, so perspective bends the arc
 * correctly.
 */
import { hexDe } from '../../color';
import { acota, coma } from '../../comun';
import { cruz, dist, modulo, normaliza, perpendiculares, punto, resta } from '../../proyeccion3d/vectores';
import { ORIGEN } from '../objetos';
import type { Cuadro3D, De, P3 } from '../tipos';
import { rotula } from './rotulos';
import { css, type PtsPx, type Px, realce, rellena, traza } from './trazos';

/**
 * Number drops a trailing zero, so a right angle reads 90° and not 90.0°.
 */
const enGrados = (t: number): string => coma(`${Number(((t * 180) / Math.PI).toFixed(1))}°`);

/** The axis to turn a into b about; null when they point the same way. Opposite ones take any plane. */
function ejeDe(a: P3, b: P3): P3 | null {
  // For unit vectors this length is the sine of the angle, so near zero they are parallel.
  const n = cruz(a, b);
  if (modulo(n) >= 1e-9) return normaliza(n);
  return punto(a, b) > 0 ? null : perpendiculares(a)[0];
}

export function pintaArco(c: Cuadro3D, o: De<'arco'>): void {
  const centro = o.centro ?? ORIGEN;
  const a = normaliza(resta(o.de, centro));
  const b = normaliza(resta(o.a, centro));
  // A proper direction has length 1; under half of that the arm has none, and nothing is drawn.
  const n = modulo(a) < 0.5 || modulo(b) < 0.5 ? null : ejeDe(a, b);
  if (!n) return;
  // Rounding can push the product just past 1, where acos gives NaN.
  const angulo = Math.acos(acota(punto(a, b), -1, 1));
  const estilo = c.estiloDe(o);
  // From the shorter arm, so that the arc stays between the two.
  const brazo = Math.min(dist(o.de, centro), dist(o.a, centro));
  // With an arm of 1 in a box of radius 10, 0.34 loses to 0.4.
  const radio = o.radio || Math.max(0.34 * brazo, 0.04 * c.caja.radio);
  // A unit vector in the plane, square to a and on b's side: t = 0 lies on a, t = angulo on b.
  const lado = cruz(n, a);
  const en = (t: number, r: number): Px | null => {
    const [x, y] = [r * Math.cos(t), r * Math.sin(t)];
    const p = c.cam.proyecta([0, 1, 2].map((k) => centro[k]! + a[k]! * x + lado[k]! * y) as P3);
    return p.detras ? null : [p.x, p.y];
  };
  const cuantos = c.rapido ? 14 : 40;
  const pts: PtsPx = Array.from({ length: cuantos + 1 }, (_, i) => en((angulo * i) / cuantos, radio));
  realce(c, o, pts);
  const rgba = c.rgba(estilo.color);
  const enCentro = c.cam.proyecta(centro);
  if (estilo.sector && !enCentro.detras) {
    rellena(c.ctx, [[enCentro.x, enCentro.y], ...pts.filter((p) => p !== null)], css(rgba, 0.16));
  }
  traza(c.ctx, pts, hexDe(rgba), estilo.grosor);
  // Halfway round and outside the arc, clear of its stroke.
  const rotulo = en(angulo / 2, 1.45 * radio);
  if (rotulo) {
    rotula(c, ...rotulo, o.nombre ?? enGrados(angulo), { color: css(rgba), size: 11.5, anchoHalo: 4.6 });
  }
}
