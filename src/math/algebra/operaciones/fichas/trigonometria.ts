/*
 * Holds the form data for triangles and angles. A blank field means an unknown to be found, so the
 * triangle examples keep a key with an empty string for whatever is not given.
 */
import { eleccion, type Ficha, numero } from '../campos';

/**
 * Keys are case-sensitive: 'a' is a side and 'A' the angle facing it. The first example gives two
 * sides and the angle between them, so c^2 = 49 + 25 - 2·7·5·cos 60° = 39. The right triangle 3, 4
 * gives c = 5 and A ≈ 36.87°. An angle of 135° is 3π/4 radians, 150 gradians or 0.375 turns, and
 * 150° lies in the second quadrant with sine 1/2.
 */
export const trigonometria: Ficha[] = [
  {
    id: 'triangulo',
    nombre: 'Resolver un triángulo',
    descripcion:
      'Escribe tres datos, uno de ellos un lado, y deja vacíos los demás. El ángulo A está enfrente del lado a.',
    alInstante: true,
    campos: [
      numero('a', 'Lado a'),
      numero('b', 'Lado b'),
      numero('c', 'Lado c'),
      numero('A', 'Ángulo A (°)'),
      numero('B', 'Ángulo B (°)'),
      numero('C', 'Ángulo C (°)'),
    ],
    ejemplo: { a: '7', b: '5', c: '', A: '', B: '', C: '60' },
  },
  {
    id: 'triangulo_rectangulo',
    nombre: 'Resolver un triángulo rectángulo',
    descripcion: 'Escribe dos datos, uno de ellos un lado. El ángulo A está enfrente del cateto a.',
    alInstante: true,
    campos: [
      numero('a', 'Cateto a'),
      numero('b', 'Cateto b'),
      numero('c', 'Hipotenusa c'),
      numero('A', 'Ángulo A (°)'),
    ],
    ejemplo: { a: '3', b: '4', c: '', A: '' },
  },
  {
    id: 'angulos_convertir',
    nombre: 'Convertir un ángulo',
    descripcion: 'En grados, radianes, gradianes, vueltas y grados, minutos y segundos.',
    alInstante: true,
    campos: [
      numero('valor', 'Ángulo'),
      eleccion('desde', 'Está en', {
        grados: 'Grados',
        radianes: 'Radianes',
        gradianes: 'Gradianes',
        revoluciones: 'Vueltas',
      }),
    ],
    ejemplo: { valor: '135', desde: 'grados' },
  },
  {
    id: 'razones_trigonometricas',
    nombre: 'Razones trigonométricas de un ángulo',
    descripcion: 'Seno, coseno, tangente y sus inversas, exactas en los ángulos notables, y el cuadrante.',
    alInstante: true,
    campos: [numero('angulo', 'Ángulo'), eleccion('unidad', 'Está en', { grados: 'Grados', radianes: 'Radianes' })],
    ejemplo: { angulo: '150', unidad: 'grados' },
  },
];
