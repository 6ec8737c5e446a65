import type { Bloque } from '../../core/documento/contenido';
import { sinResultados } from './pinta/operaciones';
import type { VectoresRegion } from './region';

export function contenido(r: VectoresRegion, { taller = false } = {}): Bloque[] {
  const foto = r.plano ? (taller ? sinResultados(r, () => r.imagen()) : r.imagen()) : '';
  return [{ es: 'figura', ...(foto && { src: [foto] }) }];
}
