import type { Bloque } from '../../core/documento/contenido';
import { definida } from '../../math/formulas/exporta-tex';
import type { SliderRegion } from './region';

export const contenido = ({ ahora: { name, value, unit } }: SliderRegion): Bloque[] => [
  { es: 'formula', tex: definida(name, value, unit) },
];
