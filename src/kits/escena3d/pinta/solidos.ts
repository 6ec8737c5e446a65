import { acota } from '../../comun';
import { cruz, normaliza, perpendiculares, punto } from '../../proyeccion3d/vectores';
import type { Camara, Cuadro3D, P3 } from '../tipos';
import { css, type Px } from './trazos';

/** Light that is everywhere, light that falls on a face, and how small and strong its gleam is. */
export const AMB = 0.74;
export const DIF = 0.4;
const BRILLO = 26;
const ESP = 0.26;

/** Towards the light, which comes over the viewer's left shoulder and turns with the viewer. */
export function luz(cam: Camara): P3 {
  const { d, r, u } = cam.base();
  return normaliza([0, 1, 2].map((k) => 0.62 * d[k]! + 0.62 * u[k]! - 0.48 * r[k]!) as P3);
}

/** A colour on a surface with normal N. */
export function sombra(rgb: readonly number[], N: P3, L: P3, vista: P3): string {
  const lam = Math.max(0, punto(N, L));
  const H = normaliza([L[0] + vista[0], L[1] + vista[1], L[2] + vista[2]]);
  const gleam = 255 * ESP * Math.max(0, punto(N, H)) ** BRILLO;
  const k = AMB + DIF * lam;
  return css([rgb[0]! * k + gleam, rgb[1]! * k + gleam, rgb[2]! * k + gleam]);
}

const PARADAS = [-0.97, -0.72, -0.36, 0, 0.36, 0.72, 0.97];
const PARADAS_RAPIDAS = [-0.85, 0, 0.85];

/**
 * The shading across a round body with axis `e`: on the screen its middle is at `centro`, it reaches `medio` pixels to
 * each side along `n`. `vuelo` leans its side towards the tip, as a cone's does.
 */
export function degradadoCuerpo(
  c: Cuadro3D,
  rgb: readonly number[],
  e: P3,
  centro: Px,
  n: Px,
  medio: number,
  vuelo: number,
): string | CanvasGradient {
  const vista = c.cam.mira();
  const proy = punto(vista, e);
  const crudo: P3 = [vista[0] - e[0] * proy, vista[1] - e[1] * proy, vista[2] - e[2] * proy];
  const s0 = Math.hypot(...crudo);
  // Seen end-on there is no lit side, only the end.
  if (s0 < 0.2) return sombra(rgb, proy >= 0 ? e : [-e[0], -e[1], -e[2]], c.luz, vista);
  const c2: P3 = [crudo[0] / s0, crudo[1] / s0, crudo[2] / s0];
  let c1 = normaliza(cruz(e, c2));
  const { r, u } = c.cam.base();
  if (punto(c1, r) * n[0] - punto(c1, u) * n[1] < 0) c1 = [-c1[0], -c1[1], -c1[2]];
  const degradado = c.ctx.createLinearGradient(
    centro[0] - n[0] * medio,
    centro[1] - n[1] * medio,
    centro[0] + n[0] * medio,
    centro[1] + n[1] * medio,
  );
  for (const s of c.rapido ? PARADAS_RAPIDAS : PARADAS) {
    const q = Math.sqrt(1 - s * s);
    const N = normaliza([0, 1, 2].map((k) => c1[k]! * s + c2[k]! * q + e[k]! * vuelo) as P3);
    degradado.addColorStop(acota((s + 1) / 2, 0, 1), sombra(rgb, N, c.luz, vista));
  }
  return degradado;
}

/** A circle of the world on the screen, each of its points projected: in perspective it is no simple ellipse. */
export function circulo3D(c: Cuadro3D, centro: P3, radio: number, e: P3, lados = c.rapido ? 10 : 26): Px[] {
  const [p, q] = perpendiculares(e);
  const pts: Px[] = [];
  for (let i = 0; i < lados; i++) {
    const t = (2 * Math.PI * i) / lados;
    const [a, b] = [radio * Math.cos(t), radio * Math.sin(t)];
    const en = c.cam.proyecta([
      centro[0] + p[0] * a + q[0] * b,
      centro[1] + p[1] * a + q[1] * b,
      centro[2] + p[2] * a + q[2] * b,
    ]);
    if (!en.detras) pts.push([en.x, en.y]);
  }
  return pts;
}

/** The outline around points: their convex hull. */
export function envolvente(puntos: readonly (Px | null | undefined)[]): Px[] {
  const pts = puntos.filter((p): p is Px => !!p && Number.isFinite(p[0]) && Number.isFinite(p[1]));
  pts.sort((a, b) => a[0] - b[0] || a[1] - b[1]);
  if (pts.length < 3) return pts;
  const cadena = (orden: readonly Px[]): Px[] => {
    const lista: Px[] = [];
    for (const p of orden) {
      while (lista.length > 1) {
        const [a, b] = [lista.at(-2)!, lista.at(-1)!];
        if ((b[0] - a[0]) * (p[1] - a[1]) - (b[1] - a[1]) * (p[0] - a[0]) > 0) break;
        lista.pop();
      }
      lista.push(p);
    }
    lista.pop();
    return lista;
  };
  return [...cadena(pts), ...cadena(pts.toReversed())];
}
