import type { Bloque } from '../../core/documento/contenido';
import { nombreCorto } from './pinta/nombres';
import type { PlotRegion } from './region';

export function contenido(r: PlotRegion): Bloque[] {
  const curvas = r.ahora.traces.filter((t) => t.visible).map((t) => t.label || nombreCorto(t));
  return [{ es: 'figura', svg: () => r.toSVG(), que: curvas.join(', ') }];
}
