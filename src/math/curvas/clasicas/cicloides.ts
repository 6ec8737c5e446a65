/*
 * Describes the cycloid and the trochoid, both traced by a wheel of radius a rolling along the
 * ground. In both, t is the angle the wheel has turned, so `rango`, `tramos` and the exact lengths
 * all scale with the number of arches n. The point in `rueda` repeats the formula of `f`, and the
 * two must stay equal.
 */
import { elipticaE } from '../../../core/numerico/elipticas';
import { entero, partes, real, VUELTA } from './piezas';
import type { Curva } from './tipos';

const familia = 'Cicloides';
/**
 * One parameter object shared by both curves: 2 arches unless told otherwise, from 1 to 6.
 */
const arcos = entero('n', 'arcos', 2, 1, 6);

export const CICLOIDES: Curva[] = [
  {
    id: 'cicloide',
    nombre: 'Cicloide',
    familia,
    tipo: 'param',
    params: [real('a', 'a (radio de la rueda)', 1, 0.2, 5), arcos],
    // At t = 0, 2π, 4π… both derivatives vanish and the curve has a cusp on the ground.
    f: (t, { a }) => [a! * (t - Math.sin(t)), a! * (1 - Math.cos(t))],
    rango: ({ n }) => [0, VUELTA * n!],
    // Each turn ends 2πa further along than it began, so no number of arches brings the curve
    // back.
    cerrada: () => false,
    // One piece for each arch, so that the cusps lie where pieces meet.
    tramos: ({ n }) => partes(n!, 0, VUELTA * n!),
    tex: { param: 'x = a\\,(t - \\sin t),\\quad y = a\\,(1 - \\cos t)' },
    exacto: {
      // The speed is 2a·|sin(t/2)|, which adds up to 8a per arch: 16 for a = 1 and n = 2. There is
      // no `A`, since the curve does not close; the area under an arch is only written out.
      L: ({ a, n }) => 8 * a! * n!,
      texL: 'L = 8a\\,n',
      texA: 'A = 3\\pi a^2\\ \\text{(bajo cada arco)}',
    },
    // The centre advances a·t, exactly the arc that has rolled, so the wheel does not slip.
    rueda: (t, { a }) => ({
      c: [a! * t, a!],
      r: a!,
      punto: [a! * (t - Math.sin(t)), a! * (1 - Math.cos(t))],
      suelo: true,
    }),
    historia:
      'La traza un punto del borde de una rueda que rueda por el suelo. Galileo le dio nombre hacia 1599; Roberval demostró que bajo cada arco cabe tres veces el círculo, y Wren, en 1658, que el arco mide ocho radios. Boca abajo es la braquistócrona, por la que se baja más deprisa, y la tautócrona, en la que se tarda lo mismo desde cualquier altura.',
  },
  {
    id: 'cicloide-interior-exterior',
    nombre: 'Trocoide (cicloide acortada o alargada)',
    familia,
    tipo: 'param',
    params: [
      real('a', 'a (radio de la rueda)', 1, 0.2, 5),
      real('d', 'd (del centro al punto)', 1.6, 0.1, 10, 'Menor que a: dentro de la rueda. Mayor: fuera.'),
      arcos,
    ],
    // With d = a this is the cycloid. With d > a, x runs backwards near the bottom, where d·cos t
    // exceeds a.
    f: (t, { a, d }) => [a! * t - d! * Math.sin(t), a! - d! * Math.cos(t)],
    rango: ({ n }) => [0, VUELTA * n!],
    cerrada: () => false,
    tramos: ({ n }) => partes(n!, 0, VUELTA * n!),
    tex: { param: 'x = a\\,t - d\\sin t,\\quad y = a - d\\cos t' },
    exacto: {
      // The argument is k²: for a = 1 and d = 1.6 it is 6.4/6.76, about 0.95. At d = a it is 1, E
      // is 1, and the length is the cycloid's 8an.
      L: ({ a, d, n }) => 4 * n! * (a! + d!) * elipticaE((4 * a! * d!) / (a! + d!) ** 2),
      texL: 'L = 4n\\,(a + d)\\,E(k),\\ k^2 = \\tfrac{4ad}{(a + d)^2}',
    },
    rueda: (t, { a, d }) => ({
      c: [a! * t, a!],
      r: a!,
      punto: [a! * t - d! * Math.sin(t), a! - d! * Math.cos(t)],
      suelo: true,
    }),
    historia:
      'La traza un punto que no está en el borde de la rueda. Si está dentro, ondula sin parar: es el camino de la válvula de una bicicleta. Si está fuera, como la pestaña de la rueda de un tren, durante un momento va hacia atrás.',
  },
];
