import type { P2 } from '../../../kits/plano/tipos';
import type { AsaVector } from '../../../math/vectores/tarjeta';
import { TarjetaVector as T } from '../../../math/vectores/tarjeta';
import { ajeno } from '../ajenos';
import type { Escena } from '../pinta/capa';
import { geometriaDe } from '../pinta/geometria';
import type { VectoresRegion } from '../region';
import { bajo } from '../rotulos/corrimientos';
import type { MapaPlano } from '../tipos';

/** Without what reckoning with pixels leaves behind. */
export const diez = (x: number): number => Number(x.toFixed(10)) + 0;

/** What a press would take: a part of a vector, or the label of an operation by its key. */
export interface Bajo {
  asa: AsaVector | 'rotuloOp';
  id: string;
}

/** Half the size of a target, on the screen. */
export const RADIO = { raton: 10, dedo: 22 };

/** What lies under a point of the plane. Tips come before labels. */
export function busca({ M, geo, plan }: Escena, p: P2, radio: number): Bajo | null {
  const { x0, x1, y0, y1 } = M.caja;
  if (p[0] < x0 || p[0] > x1 || p[1] < y0 || p[1] > y1) return null;
  const asa = T.asaBajo(p, geo, radio);
  if (asa?.asa === 'punta') return asa;
  const rotulo = bajo(plan, p);
  if (!rotulo) return asa;
  return rotulo.tipo === 'v' ? { id: rotulo.id, asa: 'rotulo' } : { id: rotulo.clave, asa: 'rotuloOp' };
}

/** The nearest tail or tip within reach of a pixel, in units of the plane: what is drawn begins and ends exactly there. */
export function iman(r: VectoresRegion, M: MapaPlano, p: P2, radio: number): P2 | null {
  let cerca = radio;
  let hallado: P2 | null = null;
  for (const q of geometriaDe(r, M).flatMap(({ a, b }) => [a, b])) {
    const d = Math.hypot(p[0] - q[0], p[1] - q[1]);
    if (d < cerca) [cerca, hallado] = [d, q];
  }
  return hallado && [diez(M.iX(hallado[0])), diez(M.iY(hallado[1]))];
}

/** What moves a part of a physics scene, when one lies under a point. */
export const tiradorDe = (r: VectoresRegion, M: MapaPlano, p: P2, radio: number) =>
  r.modelo.fisica && !r._esp ? (ajeno('VectoresFisicaUI')?.tirador(r, M, p, radio) ?? null) : null;

export const claveDe = ({ asa, id }: Bajo): string => (asa === 'rotuloOp' ? id : `v:${id}`);
