import type { Bloque } from '../../core/documento/contenido';
import type { ImageRegion } from './region';

export const contenido = ({ data: { src, alt } }: ImageRegion): Bloque[] => [
  src ? { es: 'figura', src: [src], que: alt } : { es: 'figura', vacia: true },
];
