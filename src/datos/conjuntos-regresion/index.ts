import { exponencial } from './exponencial';
import { hiperbolica } from './hiperbolica';
import { lineal } from './lineal';
import { logaritmica } from './logaritmica';
import { logistica } from './logistica';
import { polinomica } from './polinomica';
import { potencial } from './potencial';
import { sinusoidal } from './sinusoidal';
import type { Conjunto } from './tipos';

export type { Conjunto } from './tipos';

/** In the order of the models. A sheet keeps the place of its set: new ones go to the end. */
export const CONJUNTOS: readonly Conjunto[] = Object.entries({
  lineal,
  polinomica,
  exponencial,
  logaritmica,
  potencial,
  hiperbolica,
  logistica,
  sinusoidal,
}).flatMap(([m, conjuntos]) =>
  conjuntos.map(({ d, t, f, ...resto }) => ({
    ...resto,
    m,
    d: d.replaceAll(' ', '\n'),
    t: `${t} Fuente: ${f}.`,
  })),
);

/** Anscombe's quartet (1973): four clouds with the same line and the same correlation. */
export const ANSCOMBE: readonly { x: readonly number[]; y: readonly number[] }[] = (() => {
  const x = [10, 8, 13, 9, 11, 14, 6, 4, 12, 7, 5];
  return [
    { x, y: [8.04, 6.95, 7.58, 8.81, 8.33, 9.96, 7.24, 4.26, 10.84, 4.82, 5.68] },
    { x, y: [9.14, 8.14, 8.74, 8.77, 9.26, 8.1, 6.13, 3.1, 9.13, 7.26, 4.74] },
    { x, y: [7.46, 6.77, 12.74, 7.11, 7.81, 8.84, 6.08, 5.39, 8.15, 6.42, 5.73] },
    { x: [8, 8, 8, 8, 8, 8, 8, 19, 8, 8, 8], y: [6.58, 5.76, 7.71, 8.84, 8.47, 7.04, 5.25, 12.5, 5.56, 7.91, 6.89] },
  ];
})();
