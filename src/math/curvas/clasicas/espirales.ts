/*
 * Describes eight spirals as data, none of which closes. Most are governed by a number of turns n,
 * which `rango` converts to the parameter of each curve: the angle itself, or its square root
 * where the angle is t². Curves that run off to infinity start a little away from t = 0, and the
 * exact lengths are worked out for the same ends that `rango` gives, so the two have to change
 * together.
 */
import { fresnel } from './fresnel';
import { entero, polar, real, VUELTA } from './piezas';
import type { Curva } from './tipos';

const familia = 'Espirales';
/**
 * Builds the parameter for whole turns, from 1 to `max`. The smaller maximum is for curves that
 * ask for it.
 */
const giros = (def: number, max = 8) => entero('n', 'vueltas', def, 1, max);
const nunca = () => false;

export const ESPIRALES: Curva[] = [
  {
    id: 'arquimedes',
    nombre: 'Espiral de Arquímedes',
    familia,
    tipo: 'polar',
    params: [real('a', 'a', 0.3, 0.05, 2), giros(3)],
    f: (t, { a }) => polar(a! * t, t),
    rango: ({ n }) => [0, VUELTA * n!],
    cerrada: nunca,
    tex: { polar: 'r = a\\,\\theta' },
    exacto: {
      // Integrates a·√(1 + θ²) from 0 to T. With a = 0.3 and n = 3, T is 6π and the length about
      // 53.9.
      L: ({ a, n }) => {
        const T = VUELTA * n!;
        return (a! / 2) * (T * Math.hypot(1, T) + Math.asinh(T));
      },
      texL: 'L = \\tfrac{a}{2}\\left(T\\sqrt{1 + T^2} + \\operatorname{arsinh} T\\right),\\ T = 2\\pi n',
    },
    historia:
      'Arquímedes le dedicó un libro hacia el año 225 a. C.; con ella dividió ángulos en partes iguales y cuadró el círculo. De una vuelta a la siguiente hay siempre la misma distancia, 2πa, como en una cuerda enrollada o en el surco de un disco.',
  },
  {
    id: 'logaritmica',
    nombre: 'Espiral logarítmica',
    familia,
    tipo: 'polar',
    params: [real('a', 'a', 0.5, 0.05, 3), real('b', 'b (crecimiento)', 0.15, 0.02, 0.5), giros(3, 5)],
    // The radius is never zero: going back in t only shrinks it, so the curve winds around the
    // pole without touching it.
    f: (t, { a, b }) => polar(a! * Math.exp(b! * t), t),
    // Runs n turns inwards from angle 0 and one outwards, so n = 3 draws four turns in all.
    rango: ({ n }) => [-VUELTA * n!, VUELTA],
    cerrada: nunca,
    tex: { polar: 'r = a\\,e^{b\\theta}' },
    exacto: {
      // Length is proportional to the difference between the end radii. The division holds because
      // b is at least 0.02, and the two exponents must match the ends of `rango`.
      L: ({ a, b, n }) => (Math.hypot(1, b!) / b!) * a! * (Math.exp(VUELTA * b!) - Math.exp(-VUELTA * b! * n!)),
      texL: 'L = \\tfrac{\\sqrt{1 + b^2}}{b}\\,(r_2 - r_1)',
    },
    historia:
      'Descartes la describió en 1638. Jakob Bernoulli la llamó «espiral maravillosa» y la quiso en su lápida, porque ampliada sigue siendo ella misma. Corta todos sus radios con el mismo ángulo, y se le parecen las conchas de los nautilos y los brazos de muchas galaxias.',
  },
  {
    id: 'hiperbolica',
    nombre: 'Espiral hiperbólica',
    familia,
    tipo: 'polar',
    params: [real('a', 'a', 2, 0.2, 5), giros(4)],
    pasos: 2400,
    infinita: true,
    f: (t, { a }) => polar(a! / t, t),
    // At angle 0 the radius would be infinite. Starting at 0.15 with a = 2 gives r of about 13.3,
    // already close to the line y = 2.
    rango: ({ n }) => [0.15, VUELTA * n!],
    cerrada: nunca,
    tex: { polar: 'r = \\dfrac{a}{\\theta}' },
    historia:
      'Pierre Varignon la estudió en 1704. Por un lado se acerca sin fin a la recta y = a; por el otro da infinitas vueltas alrededor del polo sin llegar a él. Una escalera de caracol vista desde abajo, junto a su eje, se ve así.',
  },
  {
    id: 'fermat',
    nombre: 'Espiral de Fermat',
    familia,
    tipo: 'param',
    params: [real('a', 'a', 0.8, 0.1, 3), giros(3)],
    // With t as parameter and t² as angle, the radius a·t changes sign at the pole and both arms
    // form one smooth line. Written with √θ, the speed would be infinite there.
    f: (t, { a }) => polar(a! * t, t * t),
    // The angle t² must reach 2πn on each arm, hence the root: n = 3 gives ±4.34.
    rango: ({ n }) => [-Math.sqrt(VUELTA * n!), Math.sqrt(VUELTA * n!)],
    cerrada: nunca,
    tex: { param: 'x = a\\,t\\cos t^2,\\quad y = a\\,t\\sin t^2', polar: 'r^2 = a^2\\theta' },
    historia:
      'Fermat la describió en 1636. Sus dos brazos se unen en el polo, y cada vuelta añade la misma área que la anterior. Por eso las pipas de un girasol, que ocupan todas lo mismo, se reparten a lo largo de una espiral como esta.',
  },
  {
    id: 'lituus',
    nombre: 'Lituus',
    familia,
    tipo: 'param',
    params: [real('a', 'a', 2, 0.2, 5), giros(4)],
    infinita: true,
    // The radius times the root of the angle is constant, so the curve closes in on the pole
    // slowly and flies off as t nears 0.
    f: (t, { a }) => polar(a! / t, t * t),
    // The start at 0.2 keeps clear of the division by zero: for a = 2 the first radius is 10.
    rango: ({ n }) => [0.2, Math.sqrt(VUELTA * n!)],
    cerrada: nunca,
    tex: {
      param: 'x = \\dfrac{a\\cos t^2}{t},\\quad y = \\dfrac{a\\sin t^2}{t}',
      polar: 'r^2 = \\dfrac{a^2}{\\theta}',
    },
    historia:
      'Es de Roger Cotes, y se publicó en 1722, después de su muerte. El lituus era el bastón curvo de los augures romanos. El sector de círculo que va del eje a cualquiera de sus puntos tiene siempre la misma área, a²/2.',
  },
  {
    id: 'evolvente',
    nombre: 'Evolvente del círculo',
    familia,
    tipo: 'param',
    params: [real('a', 'a (radio del carrete)', 0.5, 0.1, 3), giros(2, 6)],
    // The first terms are the point where the thread leaves the reel, and those with t the free
    // thread, of length a·t. The speed is also a·t, which gives the length 2a(πn)², about 39.5 for
    // a = 0.5 and n = 2.
    f: (t, { a }) => [a! * (Math.cos(t) + t * Math.sin(t)), a! * (Math.sin(t) - t * Math.cos(t))],
    rango: ({ n }) => [0, VUELTA * n!],
    cerrada: nunca,
    tex: { param: 'x = a\\,(\\cos t + t\\sin t),\\quad y = a\\,(\\sin t - t\\cos t)' },
    exacto: { L: ({ a, n }) => 2 * a! * (Math.PI * n!) ** 2, texL: 'L = 2\\pi^2 a\\,n^2' },
    historia:
      'Es el camino del extremo de un hilo que se desenrolla, siempre tenso, de un carrete. Huygens la estudió cuando buscaba relojes que sirvieran en el mar. Los dientes de casi todos los engranajes tienen hoy esta forma: así la velocidad pasa de una rueda a otra sin tirones.',
  },
  {
    id: 'clotoide',
    nombre: 'Clotoide (espiral de Euler)',
    familia,
    tipo: 'param',
    params: [real('a', 'a', 5, 0.5, 10), real('T', 'T (hasta t = T)', 4, 0.5, 7)],
    // The two integrands have squares that add up to 1, so the speed is a everywhere and t
    // measures arc length in units of a. That is why the total is simply 2aT, or 40 with the
    // defaults.
    f: (t, { a }) => {
      const [c, s] = fresnel(t);
      return [a! * c, a! * s];
    },
    // Both signs are needed for the two coils; they are joined at the origin, where the curvature
    // is zero.
    rango: ({ T }) => [-T!, T!],
    cerrada: nunca,
    tex: {
      param: 'x = a\\int_0^t \\cos\\tfrac{\\pi u^2}{2}\\,du,\\quad y = a\\int_0^t \\sin\\tfrac{\\pi u^2}{2}\\,du',
    },
    exacto: { L: ({ a, T }) => 2 * a! * T!, texL: 'L = 2aT' },
    historia:
      'Su curvatura crece en proporción al camino recorrido: quien conduce por ella a velocidad constante gira el volante a ritmo constante. Por eso une las rectas con las curvas en carreteras y vías de tren. Euler la halló en 1744 al doblar un muelle, y Cornu la usó en 1874 para la difracción de la luz.',
  },
  {
    id: 'cocleoide',
    nombre: 'Cocleoide',
    familia,
    tipo: 'polar',
    params: [real('a', 'a', 4, 0.5, 10), giros(2, 6)],
    // At t = 0 the quotient would be 0/0. Its limit is a, and the point lies in the middle of the
    // range, so it does get asked for.
    f: (t, { a }) => polar(t === 0 ? a! : (a! * Math.sin(t)) / t, t),
    // r is the same for t and -t, so the negative half is the mirror image in the axis. The radius
    // is zero at every other multiple of π.
    rango: ({ n }) => [-VUELTA * n!, VUELTA * n!],
    cerrada: nunca,
    tex: { polar: 'r = \\dfrac{a\\sin\\theta}{\\theta}' },
    historia:
      'Se conoce desde 1700; su nombre, «como una concha de caracol», es de 1884. Tiene infinitos lazos, y todos pasan por el polo. El centro de gravedad de un arco de circunferencia que se va abriendo desde un extremo se mueve por ella.',
  },
];
