/*
 * Polygonal chains, where f takes a whole vertex number k instead of a continuous parameter. The
 * measuring code joins f(k) to f(k + 1) with straight sides, so the range has to run from 0 to the
 * number of sides: pasos, or 360 when it is not given. If the two disagreed, the samples would
 * fall between vertices. Closed chains return to vertex 0 at the last k.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { entero, GRADO, polar, real, SE_CORTA } from './piezas';
import type { Curva } from './tipos';

const familia = 'Poligonales';

/** Three sides, each of 4³ parts. */
const LADOS_KOCH = 192;
/**
 * Headings of the four parts that replace a side, in degrees from the direction of that side. The
 * outline runs clockwise, so the turn of +60 points outwards.
 */
const GIROS_KOCH = [0, 60, -60, 0];

/** The vertex number k of the snowflake after n steps; what those steps leave straight is cut into equal parts. */
function koch(k: number, a: number, n: number): P2 {
  // Distance from the centre to a corner of the triangle. Side 0 leaves the top corner at 90° with
  // heading −60°, and each later side is turned by −120°.
  const alto = a / Math.sqrt(3);
  let [x, y] = polar(alto, (90 - 120 * Math.floor(k / 64)) * GRADO);
  let rumbo = -60 - 120 * Math.floor(k / 64);
  let [largo, resto] = [a, k % 64];
  // Reads the position within the side as three digits in base 4, the largest first: parte is 16,
  // then 4, then 1. It stops as soon as nothing remains, so a corner with resto 0 is returned
  // untouched.
  for (let nivel = 0, parte = 16; resto; nivel++, parte /= 4) {
    // No more steps to build: the current segment is straight and spans 4·parte positions. With a
    // = 4, n = 0 and k = 16, d = 4·16/64 = 1.
    if (nivel >= n) {
      const d = (largo * resto) / (4 * parte);
      return [x + d * Math.cos(rumbo * GRADO), y + d * Math.sin(rumbo * GRADO)];
    }
    largo /= 3;
    const cual = Math.floor(resto / parte);
    // Walks the parts already completed; cual is at most 3 because resto is below 4·parte. The
    // heading then turns into the part that holds the vertex.
    for (const giro of GIROS_KOCH.slice(0, cual)) {
      x += largo * Math.cos((rumbo + giro) * GRADO);
      y += largo * Math.sin((rumbo + giro) * GRADO);
    }
    rumbo += GIROS_KOCH[cual]!;
    resto %= parte;
  }
  return [x, y];
}

export const POLIGONALES: Curva[] = [
  {
    id: 'rosa-maurer',
    nombre: 'Rosa de Maurer',
    familia,
    tipo: 'poligonal',
    params: [
      real('a', 'a (largo del pétalo)', 3, 0.2, 8),
      entero('n', 'n (de la rosa)', 6, 2, 12),
      entero('d', 'd (grados de cada salto)', 71, 1, 179),
    ],
    // The degrees are reduced while still whole numbers, so k = 360 lands exactly on k = 0. With n
    // = 6, d = 71 and k = 1, 426 becomes 66 and r = 3·sin 66° ≈ 2.74.
    f: (k, { a, n, d }) => polar(a! * Math.sin(((n! * d! * k) % 360) * GRADO), ((d! * k) % 360) * GRADO),
    rango: () => [0, 360],
    cerrada: () => true,
    sinArea: SE_CORTA,
    tex: { polar: 'r = a\\sin n\\theta,\\quad \\theta = k\\,d^\\circ,\\quad k = 0, 1, \\ldots, 360' },
    historia:
      'Peter M. Maurer la presentó en 1987. Se recorre una rosa a saltos de d grados y cada punto se une al siguiente con un segmento. Después de 360 saltos está siempre de vuelta, y un solo grado de diferencia cambia el dibujo entero.',
  },
  {
    id: 'teodoro',
    nombre: 'Espiral de Teodoro',
    familia,
    tipo: 'poligonal',
    params: [real('a', 'a (cateto exterior)', 1, 0.2, 3)],
    pasos: 16,
    // Adds up the angles of the first k triangles, whose legs are a√j and a. The outer leg is a
    // side of the chain, hence a length of 16a. Vertex 1 lies at 45° and distance a√2.
    f: (k, { a }) => {
      let th = 0;
      for (let j = 1; j <= k; j++) th += Math.atan(1 / Math.sqrt(j));
      return polar(a! * Math.sqrt(k + 1), th);
    },
    rango: () => [0, 16],
    cerrada: () => false,
    tex: { polar: 'r_k = a\\sqrt{k + 1},\\quad k = 0, 1, \\ldots, 16' },
    exacto: { L: ({ a }) => 16 * a!, texL: 'L = 16a' },
    historia:
      'Una cadena de triángulos rectángulos cuyas hipotenusas miden √2, √3, √4… hasta √17. Platón cuenta que Teodoro de Cirene demostró que las raíces de los números hasta 17 que no son cuadrados son irracionales. El siguiente triángulo ya taparía al primero.',
  },
  {
    id: 'koch',
    nombre: 'Copo de nieve de Koch',
    familia,
    tipo: 'poligonal',
    params: [real('a', 'a (lado del triángulo)', 4, 0.2, 10), entero('n', 'pasos de la construcción', 3, 0, 3)],
    pasos: LADOS_KOCH,
    // The remainder makes vertex 192 the very same point as vertex 0, without rounding.
    f: (k, { a, n }) => koch(k % LADOS_KOCH, a!, n!),
    rango: () => [0, LADOS_KOCH],
    cerrada: () => true,
    tex: {},
    exacto: {
      L: ({ a, n }) => 3 * a! * (4 / 3) ** n!,
      // With a = 4 and n = 3 the bracket is about 1.547 and the area about 10.72.
      A: ({ a, n }) => (Math.sqrt(3) / 4) * a! * a! * (1 + 0.6 * (1 - (4 / 9) ** n!)),
      texL: 'L = 3a\\left(\\tfrac{4}{3}\\right)^n',
      texA: 'A = \\tfrac{\\sqrt{3}}{4}a^2\\left(1 + \\tfrac{3}{5}\\left(1 - \\left(\\tfrac{4}{9}\\right)^n\\right)\\right)',
    },
    historia:
      'Helge von Koch la describió en 1904. En cada paso crece una punta en medio de cada lado, y el contorno se alarga un tercio. Si se sigue sin fin, su longitud es infinita, y sin embargo encierra un área que no pasa de 8/5 de la del triángulo.',
  },
];
