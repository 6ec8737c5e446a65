import { mulberry32 } from '../../../core/numerico/azar';
import { acota } from '../../../kits/comun';

/** In a box 1 wide, with its floor at 0 and a piston as its ceiling. Speeds are factors of a common one. */
export interface Molecula {
  x: number;
  y: number;
  vx: number;
  vy: number;
}

const RADIO = 0.025;
/** Faster ones would be too rare to be seen. */
const TOPE = 2.6;

/** Slow and fast molecules as in a real gas, whose squares have a mean of 1; the same seed gives the same ones. */
export function iniciaMoleculas(N: number, h: number, semilla = 7, r = RADIO): Molecula[] {
  const azar = mulberry32(semilla);
  return Array.from({ length: N }, () => {
    const s = Math.min(TOPE, Math.sqrt(-Math.log(Math.max(1e-9, azar()))));
    const rumbo = 2 * Math.PI * azar();
    const x = r + (1 - 2 * r) * azar();
    return { x, y: r + Math.max(0, h - 2 * r) * azar(), vx: s * Math.cos(rumbo), vy: s * Math.sin(rumbo) };
  });
}

/** Moves the molecules and answers how often they hit the piston. They bounce off walls, not off each other. */
export function pasoMoleculas(ms: readonly Molecula[], dt: number, h: number, escala: number, r = RADIO): number {
  const techo = Math.max(r, h - r);
  const avance = escala * dt;
  let golpes = 0;
  for (const m of ms) {
    m.x += m.vx * avance;
    m.y += m.vy * avance;
    if (m.x < r) {
      m.x = 2 * r - m.x;
      m.vx = Math.abs(m.vx);
    } else if (m.x > 1 - r) {
      m.x = 2 * (1 - r) - m.x;
      m.vx = -Math.abs(m.vx);
    }
    if (m.y < r) {
      m.y = 2 * r - m.y;
      m.vy = Math.abs(m.vy);
    } else if (m.y > techo) {
      // one that the falling piston left above it has hit nothing
      if (m.vy > 0) golpes++;
      m.y = 2 * techo - m.y;
      m.vy = -Math.abs(m.vy);
    }
    m.x = acota(m.x, r, 1 - r);
    m.y = acota(m.y, r, techo);
  }
  return golpes;
}

const AZUL = [59, 130, 246];
const VIOLETA = [168, 85, 247];
const NARANJA = [249, 115, 22];

/** From blue at 150 K over violet to orange at 900 K. */
export function colorTermico(T: number): string {
  const u = acota((T - 150) / 750, 0, 1);
  const [de, a, t] = u < 0.5 ? [AZUL, VIOLETA, 2 * u] : [VIOLETA, NARANJA, 2 * u - 1];
  return `rgb(${de.map((c, k) => Math.round(c + (a[k]! - c) * t)).join(', ')})`;
}
