/*
 * A table of closed curves given as formulas in one parameter, with the intervals that let them be
 * measured well. The drawing code samples f over rango; longitud integrates the speed over tramos,
 * or over the whole range when there are none; areaInfo adds the areas of the lazos when there are
 * at least two. The parameter bounds matter as much as the formulas, since they keep roots and
 * powers within the reals. The closed forms in exacto take the same parameter values and do not go
 * through the numerical integration.
 */
import { elipticaE } from '../../../core/numerico/elipticas';
import { gamma } from '../../../core/numerico/gamma';
import { partes, polar, real, SE_CORTA, VUELTA } from './piezas';
import type { Curva } from './tipos';

const familia = 'Óvalos y lazos';
/**
 * The lower bound of 0.2 keeps the size away from zero. Inside the formulas below, the
 * destructured a is the value of this parameter and hides this function.
 */
const a = (def: number, max = 8) => real('a', 'a', def, 0.2, max);
const siempre = () => true;
/** Each half of a figure of eight. */
const ocho = (): [number, number][] => partes(2, -Math.PI / 2, 1.5 * Math.PI);

export const OVALOS: Curva[] = [
  {
    id: 'lemniscata',
    nombre: 'Lemniscata de Bernoulli',
    familia,
    tipo: 'param',
    params: [a(4)],
    // The denominator runs from 1 to 2, so it never vanishes. The curve passes through the origin
    // at t = −π/2, π/2 and 3π/2, which are just the ends that ocho gives its two loops. The loops
    // are traced in opposite senses, so one integral over the whole range would cancel to zero.
    f: (t, { a }) => {
      const k = a! / (1 + Math.sin(t) ** 2);
      return [k * Math.cos(t), k * Math.sin(t) * Math.cos(t)];
    },
    rango: () => [0, VUELTA],
    cerrada: siempre,
    lazos: ocho,
    tex: {
      param: 'x = \\dfrac{a\\cos t}{1 + \\sin^2 t},\\quad y = \\dfrac{a\\sin t\\cos t}{1 + \\sin^2 t}',
      polar: 'r^2 = a^2\\cos 2\\theta',
      cart: '(x^2 + y^2)^2 = a^2 (x^2 - y^2)',
    },
    exacto: {
      // About 5.244·a, so a = 4 gives a length near 20.98.
      L: ({ a }) => (a! * gamma(0.25) ** 2) / Math.sqrt(VUELTA),
      // Both loops together: with a = 4 each one holds 8 and the sum is 16.
      A: ({ a }) => a! * a!,
      texL: 'L = \\dfrac{\\Gamma(1/4)^2}{\\sqrt{2\\pi}}\\,a',
      texA: 'A = a^2',
    },
    historia:
      'Jakob Bernoulli la publicó en 1694; su nombre significa cinta. El producto de las distancias a dos focos vale lo mismo en todos sus puntos. Quien quiso medir su longitud, primero Fagnano y luego Euler y Gauss, abrió el camino a las funciones elípticas.',
  },
  {
    id: 'gerono',
    nombre: 'Ocho de Gerono',
    familia,
    tipo: 'param',
    params: [a(3)],
    // It crosses itself at the same values of t as the lemniscate, which is why both can share
    // ocho.
    f: (t, { a }) => [a! * Math.cos(t), a! * Math.sin(t) * Math.cos(t)],
    rango: () => [0, VUELTA],
    cerrada: siempre,
    lazos: ocho,
    tex: { param: 'x = a\\cos t,\\quad y = a\\sin t\\cos t', cart: 'x^4 = a^2 (x^2 - y^2)' },
    exacto: { A: ({ a }) => (4 / 3) * a! * a!, texA: 'A = \\tfrac{4}{3}a^2' },
    historia:
      'Lleva el nombre de Camille-Christophe Gerono, matemático del siglo XIX. Es también la figura de Lissajous de razón 1 : 2: la que dibuja un punto que oscila en vertical el doble de deprisa que en horizontal.',
  },
  {
    id: 'cassini',
    nombre: 'Óvalo de Cassini',
    familia,
    tipo: 'polar',
    params: [
      real('a', 'a (del centro a cada foco)', 2, 0.2, 6),
      real('e', 'b/a', 1.1, 1.02, 3, 'Cerca de 1 se estrecha por el centro; con 1 sería la lemniscata.'),
    ],
    // Both roots need e above 1. Then e⁴ exceeds sin² 2t, and the inner root is larger than |cos
    // 2t|, so r stays positive even across the waist. With a = 2 and e = 1.1 the inner root is
    // 1.21 at t = 0 and at t = π/2, which gives r ≈ 2.97 and r ≈ 0.92.
    f: (t, { a, e }) => {
      const s = Math.sin(2 * t);
      return polar(a! * Math.sqrt(Math.cos(2 * t) + Math.sqrt(e! ** 4 - s * s)), t);
    },
    rango: () => [0, VUELTA],
    cerrada: siempre,
    tex: {
      polar: 'r^4 - 2a^2r^2\\cos 2\\theta = b^4 - a^4',
      cart: '(x^2 + y^2)^2 - 2a^2 (x^2 - y^2) = b^4 - a^4',
    },
    exacto: {
      // elipticaE takes the parameter m = k², not the modulus k of the printed formula: k = a²/b²
      // = e⁻², hence e⁻⁴ here. The product a·e is b.
      A: ({ a, e }) => 2 * (a! * e!) ** 2 * elipticaE(e! ** -4),
      texA: 'A = 2b^2\\,E(k),\\ k = \\tfrac{a^2}{b^2}',
    },
    historia:
      'Giovanni Domenico Cassini los propuso en 1680 como órbitas de los astros. En la elipse la suma de las distancias a los focos es fija; aquí lo es el producto, b². Con b menor que a se parten en dos óvalos.',
  },
  {
    id: 'superelipse',
    nombre: 'Superelipse de Lamé',
    familia,
    tipo: 'polar',
    params: [
      real('a', 'a (semieje en x)', 3, 0.2, 8),
      real('b', 'b (semieje en y)', 2.5, 0.2, 8),
      real('n', 'n', 2.5, 2, 10, 'Con 2 es una elipse; cuanto mayor, más se acerca al rectángulo.'),
    ],
    // Here t is the true polar angle, so r is a at t = 0 and b at t = π/2. The absolute values are
    // needed because a negative base with a fractional n would give NaN.
    f: (t, { a, b, n }) => polar((Math.abs(Math.cos(t) / a!) ** n! + Math.abs(Math.sin(t) / b!) ** n!) ** (-1 / n!), t),
    rango: () => [0, VUELTA],
    cerrada: siempre,
    // Cut at the axes, where the absolute values have their corners and higher derivatives may
    // break. The quadrature nodes and their difference steps stay inside a quarter, so no speed is
    // computed across a cut.
    tramos: () => partes(4, 0, VUELTA),
    tex: { cart: '\\left|\\dfrac{x}{a}\\right|^n + \\left|\\dfrac{y}{b}\\right|^n = 1' },
    exacto: {
      // With n = 2 it reduces to πab, since Γ(3/2)² = π/4 and Γ(2) = 1.
      A: ({ a, b, n }) => (4 * a! * b! * gamma(1 + 1 / n!) ** 2) / gamma(1 + 2 / n!),
      texA: 'A = 4ab\\,\\dfrac{\\Gamma(1 + 1/n)^2}{\\Gamma(1 + 2/n)}',
    },
    historia:
      'Gabriel Lamé la describió en 1818. Ni óvalo ni rectángulo: con n = 2,5 la usó Piet Hein en 1959 para una plaza de Estocolmo con mucho tráfico, y desde entonces tienen su forma mesas, platos e iconos de pantallas.',
  },
  {
    id: 'hipopeda',
    nombre: 'Hipopeda',
    familia,
    tipo: 'polar',
    params: [real('a', 'a', 2.2, 2, 5), real('b', 'b', 1.9, 0.2, 1.9)],
    // The bounds keep a (at least 2) above b (at most 1.9), so the radicand never falls below b(a
    // − b) > 0 and the curve stays off the origin. Lowering the one or raising the other could
    // bring NaN.
    f: (t, { a, b }) => polar(2 * Math.sqrt(b! * (a! - b! * Math.sin(t) ** 2)), t),
    rango: () => [0, VUELTA],
    cerrada: siempre,
    tex: { polar: 'r^2 = 4b\\,(a - b\\sin^2\\theta)', cart: '(x^2 + y^2)^2 + 4b\\,(b - a)(x^2 + y^2) = 4b^2x^2' },
    exacto: { A: ({ a, b }) => VUELTA * b! * (2 * a! - b!), texA: 'A = 2\\pi b\\,(2a - b)' },
    historia:
      'Su nombre es el de la traba con la que se atan las patas de un caballo. Proclo la obtuvo en el siglo V al cortar un toro, la superficie de una rosquilla, con un plano paralelo a su eje que roza el borde del agujero.',
  },
  {
    id: 'corazon',
    nombre: 'Corazón',
    familia,
    tipo: 'param',
    params: [real('a', 'a', 0.3, 0.02, 1)],
    // It runs from the notch at y = 5a (t = 0) to the tip at y = −17a (t = π); with a = 0.3 these
    // are 1.5 and −5.1.
    f: (t, { a }) => [
      16 * a! * Math.sin(t) ** 3,
      a! * (13 * Math.cos(t) - 5 * Math.cos(2 * t) - 2 * Math.cos(3 * t) - Math.cos(4 * t)),
    ],
    rango: () => [0, VUELTA],
    cerrada: siempre,
    // The velocity is zero at t = 0 and t = π, the notch and the tip, so the speed has a corner
    // there and the integral is split at both.
    tramos: () => partes(2, 0, VUELTA),
    tex: { param: 'x = 16a\\sin^3 t,\\quad y = a\\,(13\\cos t - 5\\cos 2t - 2\\cos 3t - \\cos 4t)' },
    exacto: { A: ({ a }) => 180 * Math.PI * a! * a!, texA: 'A = 180\\pi a^2' },
    historia:
      'No viene de ningún problema antiguo: se popularizó con los ordenadores. Enseña una idea moderna, la de Fourier: sumando unas pocas ondas, cada una más rápida que la anterior, se dibuja la forma que uno quiera.',
  },
  {
    id: 'mariposa',
    nombre: 'Mariposa de Fay',
    familia,
    tipo: 'param',
    params: [real('a', 'a', 1, 0.1, 3)],
    pasos: 4800,
    // The angle is measured from the y axis, so x takes the sine and y the cosine. The t/12 term
    // has a period of 24π, which sets the range of twelve turns.
    f: (t, { a }) => {
      const r = a! * (Math.exp(Math.cos(t)) - 2 * Math.cos(4 * t) - Math.sin(t / 12) ** 5);
      return [r * Math.sin(t), r * Math.cos(t)];
    },
    // The 4800 steps spread over this range leave 400 for each turn; a longer range would need
    // more of them.
    rango: () => [0, 12 * VUELTA],
    // It almost stops at places: short pieces.
    tramos: () => partes(3000, 0, 12 * VUELTA),
    cerrada: siempre,
    sinArea: SE_CORTA,
    tex: {
      param:
        'x = r\\sin t,\\quad y = r\\cos t,\\quad r = a\\left(e^{\\cos t} - 2\\cos 4t - \\sin^5\\tfrac{t}{12}\\right)',
    },
    historia:
      'Temple H. Fay la publicó en 1989. Da doce vueltas antes de volver a su principio, cada una un poco distinta de la anterior por el último término.',
  },
];
