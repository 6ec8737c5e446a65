/*
 * Projects a regular solid on the sheet and tells its edge, area and volume. The table supplies
 * vertices on the unit sphere; they are turned, scaled and flattened, and the turned faces decide
 * what is seen, how bright it is and in which order it is painted. Unknown ids give null, or 0 for
 * the edge. Loading the module registers it as 'Solidos'.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { registra } from '../../../torv';
import {
  claveArista,
  cruz,
  ladosDe,
  PHI,
  punto,
  resta,
  SOLIDOS,
  type SolidoPlatonico,
  solido,
  unidad,
  type V3,
} from './tabla';

export type { SolidoPlatonico } from './tabla';

export interface ProyeccionSolido {
  /** From back to front. */
  caras: { idx: number; pts: P2[]; z: number; visible: boolean; luz: number; n: V3; v: number[] }[];
  aristas: { a: P2; b: P2; visible: boolean }[];
  /**
   * In the order of the solid's vertices, so the indices in a face's `v` fit here too.
   */
  puntos: P2[];
  solido: SolidoPlatonico;
}

export interface OpcionesProyeccion {
  o?: P2;
  /**
   * Radius on the sheet of the sphere round the solid; 0 counts as 100.
   */
  r?: number;
  /**
   * Radians about x, y and z; y is applied first, then x, then z.
   */
  rot?: V3;
  /**
   * Points towards the light; its length does not matter.
   */
  luz?: V3;
}

/** Turned about its upright axis, then tipped towards the viewer, then on the sheet: whoever drags it sees it follow. */
function rota([x, y, z]: V3, [rx, ry, rz]: V3): V3 {
  const x1 = x * Math.cos(ry) + z * Math.sin(ry);
  const z1 = z * Math.cos(ry) - x * Math.sin(ry);
  const y2 = y * Math.cos(rx) - z1 * Math.sin(rx);
  const z2 = y * Math.sin(rx) + z1 * Math.cos(rx);
  return [x1 * Math.cos(rz) - y2 * Math.sin(rz), x1 * Math.sin(rz) + y2 * Math.cos(rz), z2];
}

/** A solid as it is seen on the sheet, without perspective. */
export function proyecta(id: string, op: OpcionesProyeccion = {}): ProyeccionSolido | null {
  const s = solido(id);
  if (!s) return null;
  const { o = [0, 0], rot = [0, 0, 0], luz = [-0.4, 0.7, 0.9] } = op;
  const r = op.r || 100;
  const foco = unidad(luz);
  const girados = s.vertices.map((v) => rota(v, rot));
  // Depth is dropped, and y changes sign because it grows downwards on the sheet.
  const puntos = girados.map(([x, y]): P2 => [o[0] + r * x, o[1] - r * y]);
  const caras = s.caras.map((v, idx) => {
    const [p0, p1, p2] = v.map((i) => girados[i]!) as [V3, V3, V3];
    // Corners run counter-clockwise seen from outside, so this normal points outwards. The reverse
    // order would swap visible and hidden faces.
    const n = unidad(cruz(resta(p1, p0), resta(p2, p0)));
    const z = v.reduce((suma, i) => suma + girados[i]![2], 0) / v.length;
    // Faces turned away from the light keep 0.35; a cosine of 0.5 gives 0.675.
    const claro = Math.min(1, 0.35 + 0.65 * Math.max(0, punto(n, foco)));
    // The small threshold keeps faces seen edge-on hidden despite rounding.
    return { idx, pts: v.map((i) => puntos[i]!), z, visible: n[2] > 1e-9, luz: claro, n, v };
  });
  // An edge is seen when at least one of its faces is.
  const vistas = new Set(
    caras.filter((c) => c.visible).flatMap((c) => ladosDe(c.v).map(([a, b]) => claveArista(a, b))),
  );
  const aristas = new Map<string, ProyeccionSolido['aristas'][number]>();
  for (const [a, b] of s.caras.flatMap(ladosDe)) {
    const clave = claveArista(a, b);
    // Two faces share an edge and run along it in opposite directions; the common key lets it in
    // once.
    if (!aristas.has(clave)) aristas.set(clave, { a: puntos[a]!, b: puntos[b]!, visible: vistas.has(clave) });
  }
  // Sorting changes the places of the faces, which is why `idx` keeps the original one.
  return { caras: caras.sort((a, b) => a.z - b.z), aristas: [...aristas.values()], puntos, solido: s };
}

/** Area and volume for an edge of 1. */
const MEDIDAS: Record<string, [area: number, volumen: number]> = {
  tetraedro: [Math.sqrt(3), 1 / (6 * Math.SQRT2)],
  cubo: [6, 1],
  octaedro: [2 * Math.sqrt(3), Math.SQRT2 / 3],
  dodecaedro: [3 * Math.sqrt(25 + 10 * Math.sqrt(5)), (15 + 7 * Math.sqrt(5)) / 4],
  icosaedro: [5 * Math.sqrt(3), (5 * (3 + Math.sqrt(5))) / 12],
};

export function medidas(id: string, arista: number): { area: number; volumen: number } | null {
  if (!solido(id)) return null;
  // An edge of 0 or NaN counts as 1. Area grows with the square of the edge and volume with its
  // cube.
  const a = arista || 1;
  const [area, volumen] = MEDIDAS[id]!;
  return { area: area * a ** 2, volumen: volumen * a ** 3 };
}

/** The edge of the solid that stands in a sphere of radius R. */
export function arista(id: string, R: number): number {
  const s = solido(id);
  if (!s) return 0;
  // All edges of a regular solid are equal, so the first one of the first face will do.
  const [a, b] = s.caras[0]!;
  return R * Math.hypot(...resta(s.vertices[a!]!, s.vertices[b!]!));
}

export const Solidos = { SOLIDOS, solido, proyecta, rota, medidas, arista, PHI };

declare module '../../../torv' {
  interface Modulos {
    Solidos: typeof Solidos;
  }
}
registra('Solidos', Solidos);
