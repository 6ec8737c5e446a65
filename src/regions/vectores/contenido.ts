import type { Bloque } from '../../core/documento/contenido';
import type { VectoresRegion } from './region';

export function contenido(r: VectoresRegion): Bloque[] {
  const foto = r.plano ? r.imagen() : '';
  return [{ es: 'figura', ...(foto && { src: [foto] }) }];
}
