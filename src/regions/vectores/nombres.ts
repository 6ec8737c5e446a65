import { nombreUnico } from '../../core/grafo/nombres';
import { nombresDeOtros } from '../base/filas';
import type { VectoresRegion } from './region';

/** Names that nobody should take again: of the region's vectors, and what the rest of the sheet defines or reads. */
export function tomados(r: VectoresRegion, conPropios = true): Set<string> {
  const { definidos, leidos } = nombresDeOtros(r);
  const propios = conPropios ? Object.keys(r._usados()) : [];
  return new Set([...definidos, ...leidos, ...propios].map(nombreUnico));
}

/** The first of F_1, F_2… that is free; it is taken from then on. */
export function libre(base: string, usados: Set<string>): string {
  let k = 1;
  while (usados.has(nombreUnico(`${base}_${k}`))) k++;
  const nombre = `${base}_${k}`;
  usados.add(nombreUnico(nombre));
  return nombre;
}
