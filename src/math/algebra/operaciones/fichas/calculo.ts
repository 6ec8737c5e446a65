/*
 * Describes the calculus operations as data, from limits to integrals, with sample inputs keyed
 * like their fields. The function and variable fields are built once and reused, and both limit
 * entries share one whole field list. None of these entries sets alInstante.
 */
import { eleccion, type Ficha, formula, letra, numero, texto } from '../campos';

const funcion = formula('expresion', 'Función');
const variable = letra('variable', 'Variable');
/**
 * Both limit entries point to this same array, so a field added or reordered here changes the two
 * together, and each ejemplo must then follow. The option keys ambos, izquierda and derecha are
 * what the samples store in lado.
 */
const alPunto = [
  funcion,
  variable,
  texto('punto', 'Tiende a', 'Un número, o inf para el infinito.', '0'),
  eleccion('lado', 'Por', { ambos: 'Los dos lados', izquierda: 'La izquierda', derecha: 'La derecha' }),
];

/**
 * The lhopital sample needs two rounds: (e^x - 1)/(2x) is still 0/0 at 0, and then e^x/2 gives
 * 1/2. Optional inputs appear in ejemplo as empty strings, so the key is present even when nothing
 * is entered. In derivada_parcial the letters apply left to right: x y differentiates by x first,
 * then by y.
 */
export const calculo: Ficha[] = [
  {
    id: 'limite',
    nombre: 'Límite',
    descripcion: 'En un punto o en el infinito, por un lado o por los dos.',
    campos: alPunto,
    ejemplo: { expresion: 'sen(x)/x', variable: 'x', punto: '0', lado: 'ambos' },
  },
  {
    id: 'lhopital',
    nombre: 'Límite por la regla de L’Hôpital',
    descripcion: 'Deriva arriba y abajo mientras queda 0/0 o ∞/∞.',
    campos: alPunto,
    ejemplo: { expresion: '(e^x - 1 - x)/x^2', variable: 'x', punto: '0', lado: 'ambos' },
  },
  {
    id: 'derivada',
    nombre: 'Derivada',
    descripcion: 'Con la regla que se usa en cada paso. También de orden superior y en un punto.',
    campos: [
      funcion,
      variable,
      numero('orden', 'Orden', '', '1'),
      texto('punto', 'En el punto (opcional)', 'Da la pendiente ahí.'),
    ],
    ejemplo: { expresion: 'x^2*sen(x)', variable: 'x', orden: '1', punto: '' },
  },
  {
    id: 'derivada_parcial',
    nombre: 'Derivada parcial',
    descripcion: 'Respecto de una letra, o de varias una tras otra: «x y» es ∂²f/∂y∂x.',
    campos: [funcion, letra('variables', 'Respecto de', 'Una letra, o varias separadas por espacios.')],
    ejemplo: { expresion: 'x^2*y + sen(x*y)', variables: 'x' },
  },
  {
    id: 'derivada_implicita',
    nombre: 'Derivada implícita',
    descripcion: 'dy/dx de una ecuación sin despejar y.',
    campos: [
      formula('expresion', 'Ecuación'),
      letra('independiente', 'Variable independiente', '', 'x'),
      letra('dependiente', 'Variable dependiente', '', 'y'),
    ],
    ejemplo: { expresion: 'x^2 + y^2 = 25', independiente: 'x', dependiente: 'y' },
  },
  {
    id: 'integral',
    nombre: 'Integral',
    descripcion: 'Indefinida, o definida si escribes los dos límites.',
    campos: [funcion, variable, texto('a', 'Desde (opcional)'), texto('b', 'Hasta (opcional)')],
    ejemplo: { expresion: 'x*e^x', variable: 'x', a: '', b: '' },
  },
];
