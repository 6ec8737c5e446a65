/*
 * Describes three limaçons as data: each entry joins a point function of t to its range, its
 * pieces and its written formulas, and some add exact measures or the rolling wheel that traces
 * them. `caracol` serves both the drawing and the wheel of the general curve, and `dosLazos` finds
 * the loop limits for the two curves that can have them. Formulas that appear both in `f` and in
 * `rueda` have to change together, or the wheel's point leaves the curve.
 */
import { elipticaE } from '../../../core/numerico/elipticas';
import { polar, real, VUELTA } from './piezas';
import type { Curva, Valores } from './tipos';

const familia = 'Caracoles';

/** The outer and the inner loop of r = b + a·cos θ; none where the curve has only one. */
function dosLazos(a: number, b: number): [number, number][] {
  // With b at least a, r never goes below zero, so there is no second loop. This also keeps the
  // argument of acos from falling under -1.
  if (b >= a) return [];
  // The angle where r = 0. For a = 2 and b = 1 it is 2π/3: the outer loop runs from -2π/3 to 2π/3,
  // and the inner one from there to 4π/3, where r is negative.
  const th = Math.acos(-b / a);
  return [
    [-th, th],
    [th, VUELTA - th],
  ];
}

const caracol = (t: number, { a, b }: Valores) => polar(b! + a! * Math.cos(t), t);

export const CARACOLES: Curva[] = [
  {
    id: 'cardioide',
    nombre: 'Cardioide',
    familia,
    tipo: 'param',
    params: [real('a', 'a', 1.5, 0.2, 5)],
    // Equal to r = 2a(1 - cos t) at the angle π - t, so the cusp is at the origin for t = 0 and
    // the far end at x = 4a for t = π.
    f: (t, { a }) => [a! - 2 * a! * Math.cos(t) + a! * Math.cos(2 * t), 2 * a! * Math.sin(t) - a! * Math.sin(2 * t)],
    rango: () => [0, VUELTA],
    cerrada: () => true,
    tex: {
      polar: 'r = 2a\\,(1 + \\cos\\theta)',
      param: 'x = a - 2a\\cos t + a\\cos 2t,\\quad y = 2a\\sin t - a\\sin 2t',
      cart: '(x^2 + y^2 - 2ax)^2 = 4a^2 (x^2 + y^2)',
    },
    exacto: { L: ({ a }) => 16 * a!, A: ({ a }) => 6 * Math.PI * a! * a!, texL: 'L = 16a', texA: 'A = 6\\pi a^2' },
    // Both circles have radius a and their centres stay 2a apart, so they touch at every t.
    rueda: (t, { a }) => ({
      c: [a! - 2 * a! * Math.cos(t), 2 * a! * Math.sin(t)],
      r: a!,
      punto: [a! - 2 * a! * Math.cos(t) + a! * Math.cos(2 * t), 2 * a! * Math.sin(t) - a! * Math.sin(2 * t)],
      fija: { c: [a!, 0], r: a! },
    }),
    historia:
      'Tiene forma de corazón, y de ahí su nombre, que le dio Castillon en 1741. Es el caracol de Pascal con b = a y también la epicicloide de un solo pico. Con una luz en el borde de la taza, es la línea brillante que se ve en el fondo.',
  },
  {
    id: 'trisectriz',
    nombre: 'Trisectriz (caracol)',
    familia,
    tipo: 'polar',
    params: [real('a', 'a', 1.5, 0.2, 5)],
    // At t = π the radius is -a, which puts the tip of the inner loop at x = a, on the same side
    // as the outer tip at x = 3a.
    f: (t, { a }) => polar(a! * (1 + 2 * Math.cos(t)), t),
    rango: () => [0, VUELTA],
    cerrada: () => true,
    // The curve is r = a + 2a·cos θ, so the factor of the cosine is 2a. It is always the larger,
    // and there are always two loops.
    lazos: ({ a }) => dosLazos(2 * a!, a!),
    tex: { polar: 'r = a\\,(1 + 2\\cos\\theta)', cart: '(x^2 + y^2 - 2ax)^2 = a^2 (x^2 + y^2)' },
    historia:
      'Es el caracol de Pascal con un lazo interior de la mitad de largo. Con ella se divide cualquier ángulo en tres partes iguales, algo que la regla y el compás no consiguen.',
  },
  {
    id: 'caracol',
    nombre: 'Caracol de Pascal',
    familia,
    tipo: 'polar',
    params: [
      real('a', 'a', 2, 0.2, 6),
      real('b', 'b', 3, 0.2, 6, 'Menor que a: aparece un lazo. Igual: la cardioide. Desde 2a: sin hendidura.'),
    ],
    f: caracol,
    rango: () => [0, VUELTA],
    cerrada: () => true,
    // Cut at π because r = b - a there: when a equals b that is the cusp, and it then falls at the
    // end of a piece instead of inside one.
    tramos: () => [
      [0, Math.PI],
      [Math.PI, VUELTA],
    ],
    lazos: ({ a, b }) => dosLazos(a!, b!),
    tex: { polar: 'r = b + a\\cos\\theta', cart: '(x^2 + y^2 - ax)^2 = b^2 (x^2 + y^2)' },
    exacto: {
      // `elipticaE` is given k² and not k. For a = 2 and b = 3 that is 24/25; it reaches 1 when a
      // = b, where the length becomes 8a.
      L: ({ a, b }) => 4 * (a! + b!) * elipticaE((4 * a! * b!) / (a! + b!) ** 2),
      // The integral of r²/2 over a full turn, which counts the inner loop twice when b is less
      // than a.
      A: ({ a, b }) => Math.PI * (b! * b! + (a! * a!) / 2),
      texL: 'L = 4\\,(a + b)\\,E(k),\\ k^2 = \\tfrac{4ab}{(a + b)^2}',
      texA: 'A = \\pi\\left(b^2 + \\tfrac{a^2}{2}\\right)',
    },
    // Two circles of radius b/2 with centres b apart. The point sits a/2 from the moving centre,
    // on an arm that turns through 2t.
    rueda: (t, p) => ({
      c: [p.a! / 2 + p.b! * Math.cos(t), p.b! * Math.sin(t)],
      r: p.b! / 2,
      punto: caracol(t, p),
      fija: { c: [p.a! / 2, 0], r: p.b! / 2 },
    }),
    historia:
      'El Pascal de su nombre es Étienne, el padre de Blaise, que la estudió hacia 1630; Durero ya había enseñado a trazarla en 1525. La dibuja un punto unido a una rueda que gira alrededor de otra igual.',
  },
];
