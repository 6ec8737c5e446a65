/*
 * Polar curves whose radius is a wave of the angle. Their ranges stop at the first full return:
 * going on would trace the same petals again and double both length and area. A negative r puts
 * the point on the opposite side, so some curves close after half the angle one would expect. The
 * area integrand is r², which is never negative, so petals add up without being split into loops.
 */
import { elipticaE } from '../../../core/numerico/elipticas';
import { entero, polar, racional, real, SE_CORTA, VUELTA } from './piezas';
import type { Curva } from './tipos';

const familia = 'Rosas';

/** Until cos(kθ) brings the curve back; without that, some twenty turns that end at the tip of a petal. */
function angulo(k: number): number {
  // After an angle πq the wave has advanced by πp. If p and q are both odd, the sign of r and the
  // direction flip together and the point is back: 5/3 closes at 3π, while 3/4 needs 8π.
  const f = racional(k);
  // Makes kθ a whole multiple of π, so |r| = a at the end. For k = √2 that is 57π/√2, about 20.15
  // turns.
  if (!f) return (Math.PI * Math.round(40 * k)) / k;
  return f.p % 2 && f.q % 2 ? Math.PI * f.q : VUELTA * f.q;
}

export const ROSAS: Curva[] = [
  {
    id: 'rosa',
    nombre: 'Rosa',
    familia,
    tipo: 'polar',
    params: [
      real('a', 'a (largo del pétalo)', 3, 0.2, 8),
      entero('n', 'n', 5, 2, 12, 'Con n impar salen n pétalos; con n par, 2n.'),
    ],
    f: (t, { a, n }) => polar(a! * Math.cos(n! * t), t),
    rango: ({ n }) => [0, n! % 2 ? Math.PI : VUELTA],
    cerrada: () => true,
    tex: { polar: 'r = a\\cos n\\theta' },
    exacto: {
      // The speed is a·√(1 − m·sin² nt) with m = 1 − n², a negative parameter for elipticaE. The
      // range holds 2n quarter waves for odd n and 4n for even n.
      L: ({ a, n }) => (n! % 2 ? 2 : 4) * a! * elipticaE(1 - n! * n!),
      A: ({ a, n }) => (Math.PI * a! * a!) / (n! % 2 ? 4 : 2),
      texL: 'L = 2a\\,E(k)\\ (n\\text{ impar}),\\ 4a\\,E(k)\\ (n\\text{ par}),\\ k^2 = 1 - n^2',
      texA: 'A = \\tfrac{\\pi a^2}{4}\\ (n\\text{ impar}),\\ \\tfrac{\\pi a^2}{2}\\ (n\\text{ par})',
    },
    historia:
      'Guido Grandi las estudió desde 1723 y las llamó rodoneas, por las rosas. Todos los pétalos juntos ocupan la mitad del círculo en el que caben cuando n es par, y la cuarta parte cuando es impar: no importa cuántos sean.',
  },
  {
    id: 'rosa-racional',
    nombre: 'Rosa de razón libre',
    familia,
    tipo: 'polar',
    params: [
      real('a', 'a (largo del pétalo)', 3, 0.2, 8),
      real('k', 'k', 0.75, 0.1, 8, 'Una fracción como 3/4 o 5/3 cierra la curva; √2 no la cierra nunca.'),
    ],
    pasos: 6000,
    f: (t, { a, k }) => polar(a! * Math.cos(k! * t), t),
    rango: ({ k }) => [0, angulo(k!)],
    // The same test that angulo uses, so the curve counts as closed exactly when its range came
    // from a fraction.
    cerrada: ({ k }) => !!racional(k!),
    sinArea: ({ k }) => (Number.isInteger(k) ? null : SE_CORTA),
    tex: { polar: 'r = a\\cos k\\theta' },
    exacto: {
      // Valid for unclosed curves too, because angulo ends on a whole number of quarter waves in
      // both cases.
      L: ({ a, k }) => ((2 * angulo(k!)) / Math.PI) * a! * elipticaE(1 - k! * k!),
      // Meant for whole k, the values for which sinArea is null. With k = 1 it is a circle of
      // diameter a.
      A: ({ a, k }) => (Math.PI * a! * a!) / (k! % 2 ? 4 : 2),
      texL: 'L = \\tfrac{2\\theta_1}{\\pi}\\,a\\,E(m),\\ m^2 = 1 - k^2,\\ \\theta_1\\text{ el ángulo recorrido}',
      texA: 'A = \\tfrac{\\pi a^2}{4}\\ (k\\text{ impar}),\\ \\tfrac{\\pi a^2}{2}\\ (k\\text{ par})',
    },
    historia:
      'Si k es la fracción p/q, la rosa vuelve a su principio en q vueltas, o en la mitad cuando p y q son impares, y sus pétalos se solapan. Con k irracional no se cierra nunca: acaba pasando tan cerca como se quiera de cualquier punto del círculo.',
  },
  {
    id: 'bifolio',
    nombre: 'Bifolio',
    familia,
    tipo: 'polar',
    params: [real('a', 'a', 2, 0.2, 6)],
    // Past π/2 the cosine is negative and draws the second leaf below the x axis. Adding π to t
    // flips both r and the direction, so [0, π] already covers the curve.
    f: (t, { a }) => polar(4 * a! * Math.cos(t) * Math.sin(t) ** 2, t),
    rango: () => [0, Math.PI],
    cerrada: () => true,
    tex: { polar: 'r = 4a\\cos\\theta\\sin^2\\theta', cart: '(x^2 + y^2)^2 = 4a\\,xy^2' },
    exacto: { A: ({ a }) => (Math.PI * a! * a!) / 2, texA: 'A = \\tfrac{\\pi a^2}{2}' },
    historia:
      'Folio quiere decir hoja. Kepler describió en 1609 la familia a la que pertenece, que según un parámetro tiene una, dos o tres hojas; esta es la de dos hojas iguales.',
  },
];
