/*
 * Declares the forms for triangles, angle conversion and trigonometric ratios as plain data;
 * nothing is calculated here. The first argument of each field is its key, and `ejemplo` fills the
 * same keys, with an empty string for what is left unknown.
 */
import { eleccion, type Ficha, numero } from '../campos';

const EN_GRADOS = 'En grados.';

/**
 * Keys differ by case alone: `a` is a side and `A` the angle facing it, so they must not be folded
 * together. One datum has to be a side because angles alone fix the shape but not the size. The
 * first example gives two sides and the angle between them, 7, 5 and 60°, which leaves c = √39;
 * the second gives legs 3 and 4, so c = 5. In a choice, the example holds the option's key, such
 * as `grados`, not its label.
 */
export const trigonometria: Ficha[] = [
  {
    id: 'triangulo',
    nombre: 'Resolver un triángulo',
    descripcion: 'Con tres datos, uno de ellos un lado, calcula los demás lados y ángulos, el área y las alturas.',
    alInstante: true,
    campos: [
      numero('a', 'Lado a', 'Deja vacío lo que no conozcas.'),
      numero('b', 'Lado b'),
      numero('c', 'Lado c'),
      numero('A', 'Ángulo A', 'Enfrente del lado a, en grados.'),
      numero('B', 'Ángulo B', EN_GRADOS),
      numero('C', 'Ángulo C', EN_GRADOS),
    ],
    ejemplo: { a: '7', b: '5', c: '', A: '', B: '', C: '60' },
  },
  {
    id: 'triangulo_rectangulo',
    nombre: 'Resolver un triángulo rectángulo',
    descripcion: 'Con dos datos, uno de ellos un lado, y las razones trigonométricas de A.',
    alInstante: true,
    campos: [
      numero('a', 'Cateto a', 'Deja vacío lo que no conozcas.'),
      numero('b', 'Cateto b'),
      numero('c', 'Hipotenusa c'),
      numero('A', 'Ángulo A', 'Enfrente del cateto a, en grados.'),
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
