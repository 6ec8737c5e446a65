import type { ClaveInstrumento } from '../../core/ajenos';
import { coma } from '../../core/comun/texto';
import { PX_CM } from '../../core/medidas';
import { acota } from '../../kits/comun';
import type { P2 } from '../../kits/plano/tipos';

export const CLAVES: readonly ClaveInstrumento[] = ['regla', 'transportador', 'escuadra', 'cartabon', 'compas'];
export const UNIDADES = ['cm', 'mm', 'in'] as const;
export type Unidad = (typeof UNIDADES)[number];

/** Width of the ruler across its scale. */
export const REGLA_ALTO = 64;
/** This near, an edge takes the pencil along. */
export const SNAP = 14;
/** How far above the long leg of a set square its closing button begins: over the numbers of the scale. */
export const CIERRA = 46;
export const GRADO = Math.PI / 180;

/** All in paper px; angles in radians, clockwise. The middle, vertex or needle is at (cx, cy). */
interface Comun {
  cx: number;
  cy: number;
  ang: number;
}
export interface Regla extends Comun {
  unidad: Unidad;
  len: number;
}
export interface Transportador extends Comun {
  modo: 180 | 360;
  r: number;
  /** Where the arm stands, in degrees counted as on the scale, and whether it marks an angle. */
  brazoDeg: number;
  brazoOn: boolean;
}
export interface Escuadra extends Comun {
  tipo: 'escuadra' | 'cartabon';
  tam: number;
}
export interface Arco {
  a0: number;
  a1: number;
  anti: boolean;
}
export interface Compas extends Comun {
  /** From the needle to the lead. */
  fi: number;
  r: number;
  barrido: Arco | null;
}

export interface Sobre {
  regla: Regla | null;
  transportador: Transportador | null;
  escuadra: Escuadra | null;
  cartabon: Escuadra | null;
  compas: Compas | null;
}
export type Instrumento = Regla | Transportador | Escuadra | Compas;

export function iMundo({ cx, cy, ang }: Comun, [x, y]: P2): P2 {
  const [cos, sen] = [Math.cos(ang), Math.sin(ang)];
  return [cx + x * cos - y * sen, cy + x * sen + y * cos];
}

export function iLocal({ cx, cy, ang }: Comun, [x, y]: P2): P2 {
  const [dx, dy, cos, sen] = [x - cx, y - cy, Math.cos(ang), Math.sin(ang)];
  return [dx * cos + dy * sen, dy * cos - dx * sen];
}

/** The corner of the right angle, the end of the long leg, the end of the other one. */
export function vertsEsc({ tipo, tam: t }: Pick<Escuadra, 'tipo' | 'tam'>): [P2, P2, P2] {
  const otro = tipo === 'escuadra' ? t : t / Math.sqrt(3);
  const y = tipo === 'escuadra' ? 0.33 * t : otro / 2;
  return [
    [-t / 2, y],
    [t / 2, y],
    [-t / 2, y - otro],
  ];
}

/** Needle, lead and hinge. */
export function compasPts({ cx, cy, r, fi }: Compas): { N: P2; P: P2; B: P2 } {
  const P: P2 = [cx + r * Math.cos(fi), cy + r * Math.sin(fi)];
  const pata = Math.max(170, r / 2 + 70);
  const h = Math.sqrt(Math.max(1, pata ** 2 - (r / 2) ** 2));
  // the hinge always stands above
  const s = Math.cos(fi) > 0 ? -1 : 1;
  const n: P2 = [-Math.sin(fi) * s, Math.cos(fi) * s];
  return { N: [cx, cy], P, B: [(cx + P[0]) / 2 + h * n[0], (cy + P[1]) / 2 + h * n[1]] };
}

export function enTri([x, y]: P2, vertices: readonly P2[]): boolean {
  const lados = vertices.map((a, i) => {
    const b = vertices[(i + 1) % 3]!;
    return (b[0] - a[0]) * (y - a[1]) - (b[1] - a[1]) * (x - a[0]);
  });
  return !(lados.some((l) => l < 0) && lados.some((l) => l > 0));
}

/** The handle that turns a set square stands over its upper corner. */
export const asaRotEsc = (o: Pick<Escuadra, 'tipo' | 'tam'>): P2 => {
  const [x, y] = vertsEsc(o)[2];
  return [x, y - 36];
};

export interface CajaInst {
  x: number;
  y: number;
  w: number;
  h: number;
}

function envuelve(pts: readonly P2[], margen = 0): CajaInst {
  const [xs, ys] = [pts.map((p) => p[0]), pts.map((p) => p[1])];
  const [x, y] = [Math.min(...xs) - margen, Math.min(...ys) - margen];
  return { x, y, w: Math.max(...xs) + margen - x, h: Math.max(...ys) + margen - y };
}

const SOBRA = 44;

/** What a selection frame has to touch: the instrument with its handles. */
export function cajaDeInstrumento(o: Instrumento, clave: ClaveInstrumento): CajaInst {
  if (clave === 'compas') return envuelve(Object.values(compasPts(o as Compas)), 16);
  if (clave === 'regla') {
    const [x, y] = [(o as Regla).len / 2, REGLA_ALTO / 2];
    return envuelve(
      [
        [-x, -y - SOBRA],
        [x, -y - SOBRA],
        [-x, y],
        [x, y],
      ].map((p) => iMundo(o, p as P2)),
    );
  }
  if (clave === 'transportador') {
    const { r, modo } = o as Transportador;
    const [R, b] = [r + SOBRA, modo === 180 ? 0.42 * r + 24 : r + SOBRA];
    return envuelve(
      [
        [-R, -R],
        [R, -R],
        [R, b],
        [-R, b],
      ].map((p) => iMundo(o, p as P2)),
    );
  }
  const v = vertsEsc(o as Escuadra);
  return envuelve([...v, [v[2][0], v[2][1] - 50] as P2].map((p) => iMundo(o, p)));
}

export const radioTransp = (r: number, W: number): number => acota(r, 80, Math.max(80, W / 2 - 46));

/** The row of buttons: below the base of the half circle; inside the full one when there is room. */
export function chipsTransp({ modo, r }: Transportador): { x: number; y: number; dentro: boolean } {
  if (modo === 180) return { x: -51, y: 18, dentro: false };
  const dentro = r >= 180;
  return { x: -51, y: dentro ? 36 : r + 10, dentro };
}

export const asaRotTransp = ({ r }: Transportador): number => r + 32;

/** How far an instrument is turned, as the scale counts. */
export const grados = ({ ang }: Comun): number => {
  const g = Math.round((-ang / GRADO) * 2) / 2;
  return ((g % 360) + 360) % 360 || 0;
};

/** Ticks, finest first: how far apart, and how long. The last ones carry numbers. */
const PASOS: Record<Unidad, readonly (readonly [paso: number, largo: number])[]> = {
  cm: [
    [PX_CM / 10, 6],
    [PX_CM / 2, 10],
    [PX_CM, 15],
  ],
  mm: [
    [PX_CM / 10, 6],
    [PX_CM / 2, 10],
    [PX_CM, 15],
  ],
  in: [
    [6, 6],
    [24, 10],
    [96, 15],
  ],
};
export const pasosUnidad = (u: Unidad) => PASOS[u];
export const valorTick = (u: Unidad, i: number): string => String(u === 'mm' ? 10 * i : i);

const con = (v: number, cifras: number): string => coma(v.toFixed(cifras));
export function longitud(px: number, u: Unidad): string {
  if (u === 'in') return `${con(px / 96, 2)} in`;
  return u === 'mm' ? `${con((10 * px) / PX_CM, 1)} mm` : `${con(px / PX_CM, 2)} cm`;
}

/** Whole units of a scale, for who holds Shift. */
export function aUnidades(px: number, u: Unidad): number {
  const paso = { cm: PX_CM, mm: PX_CM / 10, in: 96 }[u];
  return Math.round(px / paso) * paso;
}

/** The angle of a point on an instrument's scale: degrees, counter-clockwise on the screen, from 0 up to 360. */
export function lecturaDe(o: Comun, p: P2): number {
  const [x, y] = iLocal(o, p);
  return (((-Math.atan2(y, x) / GRADO) % 360) + 360) % 360;
}

/** A step of an angle, the short way round. */
export function pasoAngular(de: number, a: number): number {
  const vuelta = 2 * Math.PI;
  const d = (((a - de) % vuelta) + vuelta) % vuelta;
  return d > Math.PI ? d - vuelta : d;
}
