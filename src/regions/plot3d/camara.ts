import type { Camara, P3 } from './tipos';

const p3 = (x: number, y: number, z: number): P3 => ({ x, y, z });

const CENTRO = p3(0, 0, 0);
const ARRIBA = p3(0, 0, 1);
const OJO = p3(1.4, 1.4, 1.1);

export const INICIAL: Camara = { eye: OJO, up: ARRIBA, center: CENTRO };

/** How near and how far the viewer may stand. */
const [CERCA, LEJOS] = [0.25, 40];
const MINIMO = 1e-9;
/** The sine of the angle below which two directions are one. */
const PARALELOS = 0.001;

const largo = ({ x, y, z }: P3): number => Math.hypot(x, y, z);

const cruz = (a: P3, b: P3): P3 => p3(a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x);

const casiParalelos = (a: P3, b: P3): boolean => largo(cruz(a, b)) < PARALELOS * largo(a) * largo(b);

function punto(v: unknown): P3 | null {
  if (v === null || typeof v !== 'object') return null;
  const { x, y, z } = v as Record<string, unknown>;
  const suyos = [x, y, z].filter((n): n is number => typeof n === 'number' && Number.isFinite(n));
  return suyos.length === 3 ? p3(suyos[0]!, suyos[1]!, suyos[2]!) : null;
}

/** A view from any record, with its up direction across the line of sight; null when there is none. */
export function saneaCamara(c: unknown): Camara | null {
  if (c === null || typeof c !== 'object') return null;
  const { eye: ojo, up: alto, center: medio } = c as Record<string, unknown>;
  const eye = punto(ojo);
  if (!eye || largo(eye) < MINIMO) return null;
  const center = punto(medio) ?? CENTRO;
  const mira = p3(eye.x - center.x, eye.y - center.y, eye.z - center.z);
  let up = punto(alto) ?? ARRIBA;
  if (largo(up) < MINIMO || casiParalelos(mira, up)) up = ARRIBA;
  if (casiParalelos(mira, up)) up = p3(0, 1, 0);
  return { eye, up, center };
}

export type Vista = 'xy' | 'xz' | 'yz' | 'iso';

export const VISTAS: Readonly<Record<Vista, readonly [menu: string, camara: Camara]>> = {
  xy: ['Planta (XY)', { eye: p3(0, 0, 2.2), up: p3(0, 1, 0), center: CENTRO }],
  xz: ['Alzado (XZ)', { eye: p3(0, -2.2, 0), up: ARRIBA, center: CENTRO }],
  yz: ['Perfil (YZ)', { eye: p3(2.2, 0, 0), up: ARRIBA, center: CENTRO }],
  iso: ['Isométrica', INICIAL],
};

/** The view from nearer (f above 1) or farther; null where the scene would turn inside out or vanish. */
export function acercada(c: Camara, f: number): Camara | null {
  const eye = p3(c.eye.x / f, c.eye.y / f, c.eye.z / f);
  const d = largo(eye);
  return d < CERCA || d > LEJOS ? null : saneaCamara({ ...c, eye });
}

/** The view after a turn about the z axis. */
export function girada(c: Camara, a: number): Camara {
  const { x, y, z } = c.eye;
  const [s, k] = [Math.sin(a), Math.cos(a)];
  return { ...c, eye: p3(x * k - y * s, x * s + y * k, z) };
}

/** The highest that a viewer climbs: straight above, the scene would have no side that is up. */
const CIMA = Math.PI / 2 - 0.01;

/** The view after the viewer walked around the middle, with the z axis upright. */
export function orbitada({ eye, up, center }: Camara, lado: number, arriba: number): Camara {
  const [x, y, z] = [eye.x - center.x, eye.y - center.y, eye.z - center.z];
  const r = Math.hypot(x, y, z);
  const plano = Math.hypot(x, y);
  // from above, what is up in the picture lies before the viewer
  const rumbo = (plano > 1e-6 * r ? Math.atan2(y, x) : Math.atan2(-up.y, -up.x)) + lado;
  const altura = Math.min(CIMA, Math.max(-CIMA, Math.atan2(z, plano) + arriba));
  const [cerca, sube] = [r * Math.cos(altura), r * Math.sin(altura)];
  const ojo = p3(center.x + cerca * Math.cos(rumbo), center.y + cerca * Math.sin(rumbo), center.z + sube);
  return { eye: ojo, up: ARRIBA, center };
}
