import type { ObjetoPlano } from '../../regions/lab';
import { rgba } from './colores';
import { area } from './objetos';

/** One bar of a histogram, from a to b. Those of a `grupo` are one thing for the style palette. */
export const barra = (
  id: string,
  [a, b]: readonly [a: number, b: number],
  alto: number,
  color: string,
  alfa: number,
  o: { nombre: string; grupo: string; leyenda: boolean },
): ObjetoPlano =>
  area(
    id,
    [
      [a, 0],
      [a, alto],
      [b, alto],
      [b, 0],
    ],
    color,
    { fill: rgba(color, alfa, color), borde: true, ...o },
  );
