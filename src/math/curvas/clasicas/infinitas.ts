/*
 * Describes open curves as data, nearly all with branches that go on without end. Those share
 * `enElInfinito`, while the catenary and Neile's parabola stop at ends set by a parameter and so
 * can have an exact length. Several rational curves use the slope t = y/x as parameter: `f`
 * computes x and multiplies it by t. Where a point can run off inside the range, `corte` marks the
 * parameter and `hasta` receives a size limit along with the point.
 */
import { entero, hasta, polar, real } from './piezas';
import type { Curva } from './tipos';

const familia = 'Con ramas infinitas';
/**
 * The scale shared by these curves. Its minimum of 0.2 keeps it from being zero where a formula
 * divides by it.
 */
const a = (def: number, rot = 'a') => real('a', rot, def, 0.2, 5);
const nunca = () => false;
/**
 * Spread at the start of an entry, so anything the entry writes afterwards would take precedence.
 */
const enElInfinito = { familia, cerrada: nunca, infinita: true } as const;

export const INFINITAS: Curva[] = [
  {
    ...enElInfinito,
    id: 'folium',
    nombre: 'Folium de Descartes',
    tipo: 'param',
    params: [a(1.5)],
    corte: [-1],
    f: (t, { a }) => {
      // The angle πt/4, so that the loop closes: the slope t itself would have to reach infinity.
      const [c, s] = [Math.cos((Math.PI * t) / 4), Math.sin((Math.PI * t) / 4)];
      // The denominator is zero at t = -1, where sine and cosine are opposite; that is the
      // `corte`. At t = 1 the point is the tip of the loop, (1.5a, 1.5a).
      const r = (3 * a! * s * c) / (s ** 3 + c ** 3);
      // The limit grows with a, so the amount of branch in view keeps its proportion to the loop.
      return hasta(5 * a!, [r * c, r * s]);
    },
    // From -90° to 90° is enough, because a negative r covers the opposite directions. The loop is
    // the half from 0 to 2.
    rango: () => [-2, 2],
    tex: {
      param: 'x = \\dfrac{3am}{1 + m^3},\\quad y = \\dfrac{3am^2}{1 + m^3},\\quad m = \\tan\\tfrac{\\pi t}{4}',
      cart: 'x^3 + y^3 = 3a\\,xy',
    },
    exacto: { texA: 'A = \\tfrac{3}{2}a^2\\ \\text{(el lazo)}' },
    historia:
      'Descartes se la propuso a Fermat en 1638 como desafío, para que trazara sus tangentes; Fermat lo hizo sin esfuerzo. Se acerca a la recta x + y + a = 0, y entre ella y la curva cabe la misma área que dentro del lazo.',
  },
  {
    ...enElInfinito,
    id: 'cisoide',
    nombre: 'Cisoide de Diocles',
    tipo: 'param',
    params: [a(1.5)],
    f: (t, { a }) => {
      // x grows from 0 towards 2a without reaching it. Near t = 0, x goes as t² and y as t³, which
      // makes the cusp at the origin.
      const x = (2 * a! * t * t) / (1 + t * t);
      return [x, x * t];
    },
    // At the ends x is 1.8a, close to the asymptote x = 2a.
    rango: () => [-3, 3],
    tex: {
      param: 'x = \\dfrac{2at^2}{1 + t^2},\\quad y = \\dfrac{2at^3}{1 + t^2}',
      polar: 'r = 2a\\sin\\theta\\tan\\theta',
      cart: 'x\\,(x^2 + y^2) = 2a\\,y^2',
    },
    exacto: { texA: 'A = 3\\pi a^2\\ \\text{(hasta la asíntota)}' },
    historia:
      'Diocles la ideó hacia el año 180 a. C. para duplicar el cubo, uno de los tres problemas que la regla y el compás no resuelven. Su nombre significa «como la hiedra». Su asíntota es x = 2a.',
  },
  {
    ...enElInfinito,
    id: 'estrofoide',
    nombre: 'Estrofoide',
    tipo: 'param',
    params: [a(2)],
    f: (t, { a }) => {
      // x is zero at t = ±1, so the curve passes twice through the origin. Between them x is
      // positive and draws the loop; beyond them it tends to -a.
      const x = (a! * (1 - t * t)) / (1 + t * t);
      return [x, x * t];
    },
    // At t = ±3 x is -0.8a, so both branches are seen approaching the asymptote.
    rango: () => [-3, 3],
    tex: {
      param: 'x = a\\,\\dfrac{1 - t^2}{1 + t^2},\\quad y = a\\,t\\,\\dfrac{1 - t^2}{1 + t^2}',
      polar: 'r = \\dfrac{a\\cos 2\\theta}{\\cos\\theta}',
      cart: 'y^2 (a + x) = x^2 (a - x)',
    },
    exacto: { texA: 'A = \\tfrac{4 - \\pi}{2}a^2\\ \\text{(el lazo)}' },
    historia:
      'Aparece en cartas de Torricelli hacia 1645; el nombre, «como un cinturón retorcido», es del siglo XIX. Cuando un plano gira alrededor de una tangente de un cono, los focos de sus cortes recorren una curva de esta familia.',
  },
  {
    ...enElInfinito,
    id: 'bruja',
    nombre: 'Bruja de Agnesi',
    tipo: 'param',
    params: [a(1.5, 'a (radio del círculo)')],
    // The top is (0, 2a) at t = 0. The denominator is at least 1, so no value of t needs special
    // care.
    f: (t, { a }) => [2 * a! * t, (2 * a!) / (1 + t * t)],
    // Reaches x = ±8a, where the height has fallen to 2a/17.
    rango: () => [-4, 4],
    tex: { param: 'x = 2at,\\quad y = \\dfrac{2a}{1 + t^2}', cart: 'y = \\dfrac{8a^3}{x^2 + 4a^2}' },
    exacto: { texA: 'A = 4\\pi a^2\\ \\text{(hasta la asíntota)}' },
    historia:
      'Maria Gaetana Agnesi la llamó «versiera» en su libro de cálculo de 1748; un traductor leyó «avversiera», bruja, y así se quedó. En estadística es la distribución de Cauchy, la que no tiene media.',
  },
  {
    ...enElInfinito,
    id: 'concoide',
    nombre: 'Concoide de Nicomedes',
    tipo: 'polar',
    params: [
      a(1, 'a (del polo a la recta)'),
      real('b', 'b (de la recta a la curva)', 2, 0.2, 8, 'Mayor que a: la rama izquierda hace un lazo.'),
    ],
    corte: [Math.PI / 2],
    // The term a/cos t reaches the line x = a and b goes on from there along the same ray. With a
    // = 1 and b = 2 the curve crosses the axis at x = 3 for t = 0 and at x = -1 for t = π.
    f: (t, { a, b }) => hasta(2.5 * (a! + b!), polar(a! / Math.cos(t) + b!, t)),
    // One full turn that starts and ends where the cosine is zero, so only the zero at π/2 is left
    // inside, and `corte` names it. The right branch comes before it and the left one after.
    rango: () => [-Math.PI / 2, 1.5 * Math.PI],
    tex: { polar: 'r = \\dfrac{a}{\\cos\\theta} + b', cart: '(x - a)^2 (x^2 + y^2) = b^2x^2' },
    historia:
      'Nicomedes la inventó hacia el año 200 a. C. y construyó un aparato para dibujarla. Con ella dividía un ángulo en tres partes y duplicaba el cubo. Cada rayo que sale del polo la corta a la distancia b de la recta x = a, por un lado y por el otro.',
  },
  {
    ...enElInfinito,
    id: 'maclaurin',
    nombre: 'Trisectriz de Maclaurin',
    tipo: 'param',
    params: [a(1.2)],
    f: (t, { a }) => {
      // x is 3a at t = 0 and zero at t = ±√3, which are the two ends of the loop.
      const x = (a! * (3 - t * t)) / (1 + t * t);
      return [x, x * t];
    },
    // It has to go past ±√3 to show the branches as well; at ±4 x is about -0.76a, on the way to
    // the asymptote x = -a.
    rango: () => [-4, 4],
    tex: {
      param: 'x = a\\,\\dfrac{3 - t^2}{1 + t^2},\\quad y = a\\,t\\,\\dfrac{3 - t^2}{1 + t^2}',
      cart: 'y^2 (a + x) = x^2 (3a - x)',
    },
    exacto: { texA: 'A = 3\\sqrt{3}\\,a^2\\ \\text{(el lazo)}' },
    historia:
      'Colin Maclaurin la estudió en 1742. Divide ángulos en tres: la recta que une un punto de la curva con (2a, 0) forma con el eje un ángulo tres veces mayor que la que lo une con el origen.',
  },
  {
    ...enElInfinito,
    id: 'serpentina',
    nombre: 'Serpentina',
    tipo: 'param',
    params: [a(1.5), real('b', 'b', 4, 0.2, 10)],
    // The highest point is at t = 1: with a = 1.5 and b = 4 it is (1.5, 2). Negative t gives the
    // same shape turned half a circle about the origin.
    f: (t, { a, b }) => [a! * t, (b! * t) / (1 + t * t)],
    // At t = 6 the height is 6b/37, about a third of the maximum, so the descent can be seen.
    rango: () => [-6, 6],
    tex: { param: 'x = at,\\quad y = \\dfrac{bt}{1 + t^2}', cart: 'y\\,(x^2 + a^2) = ab\\,x' },
    historia:
      'L’Hôpital y Huygens la conocían en 1692; Newton le dio nombre y un lugar entre las 72 curvas de tercer grado que clasificó. Sube hasta b/2 en x = a y después baja sin llegar nunca al eje.',
  },
  {
    id: 'catenaria',
    nombre: 'Catenaria',
    familia,
    tipo: 'param',
    params: [a(1.5), real('c', 'c (media distancia entre los clavos)', 3, 0.2, 6)],
    // t is x itself. The lowest point is at height a and not on the axis, as the written equation
    // requires.
    f: (t, { a }) => [t, a! * Math.cosh(t / a!)],
    // The nails are at -c and c, and the exact length uses the same ends: with a = 1.5 and c = 3
    // it is 3·sinh 2, about 10.9.
    rango: ({ c }) => [-c!, c!],
    cerrada: nunca,
    tex: { cart: 'y = a\\cosh\\dfrac{x}{a}' },
    exacto: { L: ({ a, c }) => 2 * a! * Math.sinh(c! / a!), texL: 'L = 2a\\sinh\\dfrac{c}{a}' },
    historia:
      'Es la forma de una cadena colgada de dos clavos. Galileo la tomó por una parábola; Leibniz, Huygens y Johann Bernoulli hallaron la verdadera en 1691. Puesta del revés es el arco que se sostiene solo con su propio peso, y así proyectó Gaudí sus bóvedas, con cadenas y un espejo.',
  },
  {
    ...enElInfinito,
    id: 'tractriz',
    nombre: 'Tractriz',
    tipo: 'param',
    params: [a(3, 'a (largo del hilo)')],
    // Both derivatives vanish at t = 0, which gives the cusp at (0, a). From any point the tangent
    // reaches the axis after a distance a, the length of the thread.
    f: (t, { a }) => [a! * (t - Math.tanh(t)), a! / Math.cosh(t)],
    // At ±4 the height is a/cosh 4, under 4% of a, so the curve already seems to lie on its
    // asymptote.
    rango: () => [-4, 4],
    tex: { param: 'x = a\\,(t - \\tanh t),\\quad y = \\dfrac{a}{\\cosh t}' },
    exacto: { texA: 'A = \\tfrac{\\pi}{2}a^2\\ \\text{(hasta la asíntota)}' },
    historia:
      'Claude Perrault puso su reloj sobre una mesa, tiró de la cadena a lo largo del borde y preguntó qué curva trazaba; Huygens y Leibniz supieron responder. Al girar alrededor de su asíntota da la pseudoesfera, en la que los ángulos de un triángulo suman menos de 180°.',
  },
  {
    id: 'neil',
    nombre: 'Parábola de Neile',
    familia,
    tipo: 'param',
    params: [a(1), entero('T', 'hasta t = T', 2, 1, 4)],
    f: (t, { a }) => [a! * t * t, a! * t ** 3],
    // The sign of t chooses the branch, since x depends on t² and y on t³.
    rango: ({ T }) => [-T!, T!],
    cerrada: nunca,
    // Both derivatives vanish at t = 0. The cut leaves the cusp at the end of two smooth pieces.
    tramos: ({ T }) => [
      [-T!, 0],
      [0, T!],
    ],
    tex: { param: 'x = at^2,\\quad y = at^3', cart: 'a\\,y^2 = x^3' },
    exacto: {
      // Twice the integral of a·t·√(4 + 9t²) from 0 to T; the 8 is the value of 4^1.5 at the lower
      // end. For a = 1 and T = 2 it gives about 18.1.
      L: ({ a, T }) => ((2 * a!) / 27) * ((4 + 9 * T! * T!) ** 1.5 - 8),
      texL: 'L = \\tfrac{2a}{27}\\left((4 + 9T^2)^{3/2} - 8\\right)',
    },
    historia:
      'William Neile midió su longitud en 1657. Fue la primera curva algebraica que alguien consiguió rectificar, cuando muchos creían, como Aristóteles y Descartes, que ninguna podía compararse con una recta.',
  },
];
