import { sinRuido } from '../../../core/numerico/ruido';
import type { P2 } from '../../../kits/plano/tipos';
import { LabRegion, type ObjetoPlano } from '../../../regions/lab';
import { linea, ptsArco, texto } from '../../comun';
import { rad } from './vectores';

interface OpcionesArco {
  grosor?: number;
  /** How far out the name stands, in radii. */
  k?: number;
  size?: number;
}

const mudo = { seleccionable: false, encuadrar: false, leyenda: false };

/** An angle in degrees, as it is read. */
const MEDIA_VUELTA = 180;

export const grados = (a: number): string => `${LabRegion.cif(sinRuido(a, MEDIA_VUELTA), 4)}°`;

/** The arc between two directions in degrees, the shorter way, with the name of its angle. */
export function arcoRot(
  id: string,
  c: P2,
  a0: number,
  a1: number,
  r: number,
  color: string,
  rot?: string,
  { grosor = 1.3, k = 1.45, size }: OpcionesArco = {},
): ObjetoPlano[] {
  const vuelta = (a1 - a0) % 360;
  const d = vuelta > 180 ? vuelta - 360 : vuelta < -180 ? vuelta + 360 : vuelta;
  const arco = linea(id, ptsArco(c, r, rad(a0), rad(a0 + d), 24), color, { ...mudo, grosor });
  if (!rot) return [arco];
  const medio = rad(a0 + d / 2);
  const en: P2 = [c[0] + k * r * Math.cos(medio), c[1] + k * r * Math.sin(medio)];
  return [arco, texto(`${id}t`, en, rot, color, { ...mudo, align: 'center', dx: 0, dy: 0, size })];
}
