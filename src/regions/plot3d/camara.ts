import type { Camara, P3 } from './tipos';

const p3 = (x: number, y: number, z: number): P3 => ({ x, y, z });

const CENTRO = p3(0, 0, 0);
const ARRIBA = p3(0, 0, 1);
export const OJO = p3(1.4, 1.4, 1.1);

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
