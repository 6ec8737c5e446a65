import { solapa } from '../../../kits/plano/geometria';
import type { P2, Recuadro } from '../../../kits/plano/tipos';
import { caja, medio, unit } from '../rotulos/cajas';

export interface OpRotulo {
  /** Degrees around the arrow's direction, best first; negative ones to its left. */
  giros?: readonly number[];
  /** Between the tip and the label. */
  distancias?: readonly number[];
  /** The label must stay inside. */
  limites?: Recuadro;
  /** The text already has its place. */
  enSitio?: boolean;
}

const GIROS = [-35, 35, 0, -70, 70, -110, 110, 180];
const DISTANCIAS = [18, 28, 42];

/** The centre of a label near a tip, clear of the boxes; its own box joins them. */
export function colocaRotulo(ancla: P2, dir: P2, w: number, h: number, cajas?: Recuadro[], op: OpRotulo = {}): P2 {
  const { giros = GIROS, distancias = DISTANCIAS, limites: L, enSitio } = op;
  const u = unit(dir, [1, -1]);
  const libre = (c: P2): boolean => {
    const q = caja(c, w, h);
    if (L && (q.x0 < L.x0 || q.x1 > L.x1 || q.y0 < L.y0 || q.y1 > L.y1)) return false;
    return !cajas?.some((otra) => solapa(q, otra));
  };
  const sitio = (giro: number, d: number): P2 => {
    const t = (giro * Math.PI) / 180;
    const r: P2 = [u[0] * Math.cos(t) - u[1] * Math.sin(t), u[0] * Math.sin(t) + u[1] * Math.cos(t)];
    const lejos = d + medio(r, w, h) - 8;
    return [ancla[0] + r[0] * lejos, ancla[1] + r[1] * lejos];
  };
  const sitios = distancias.flatMap((d) => giros.map((g) => sitio(g, d)));
  const todos = enSitio ? [ancla, ...sitios] : sitios;
  const elegido = todos.find(libre) ?? todos[0]!;
  cajas?.push(caja(elegido, w, h));
  return elegido;
}
