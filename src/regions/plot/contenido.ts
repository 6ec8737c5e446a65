import type { Bloque } from '../../core/documento/contenido';
import { aSVG } from './exporta';
import { nombreCorto } from './pinta/nombres';
import type { PlotRegion } from './region';

export function contenido(r: PlotRegion, { taller = false } = {}): Bloque[] {
  const curvas = r.ahora.traces.filter((t) => t.visible).map((t) => t.label || nombreCorto(t));
  return [{ es: 'figura', svg: () => aSVG(r, taller), que: curvas.join(', ') }];
}
