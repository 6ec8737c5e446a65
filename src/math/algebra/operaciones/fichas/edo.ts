/*
 * Declares the form data for the differential equation operations; nothing is solved here. An
 * entry joins an id and Spanish texts to a list of input fields and a filled-in example. The first
 * argument of each field builder is the key its value goes by, and the example uses those same
 * keys, so a renamed field must be renamed in its example too. Values are strings throughout,
 * numbers included, and several equations or conditions travel in one string split by line breaks.
 */
import { eleccion, type Ficha, formula, letra, numero, renglones, texto } from '../campos';

/**
 * One field object shared by the first two entries, so a change to its label or its starting
 * letter shows in both.
 */
const incognita = letra('dependiente', 'Función incógnita', '', 'y');
const independiente = letra('independiente', 'Variable independiente', '', 'x');
/**
 * Keeps the key 'independiente' and differs from the field above only in starting at t. An entry
 * takes one or the other, since two fields with one key could not both keep a value.
 */
const tiempo = letra('independiente', 'Variable independiente', '', 't');
/**
 * These strings serve both as the stored choice and as its label, through the map of each name to
 * itself further down. They have to stay exactly as scipy spells its methods, and their order is
 * the order of the options.
 */
const METODOS = ['RK45', 'RK23', 'DOP853', 'Radau', 'BDF', 'LSODA'];

/**
 * Order links the fields of the numerical entry: line i of the derivatives, name i of the
 * functions and value i of y0 belong together, and the lines hold only right-hand sides, as in y -
 * t^2 + 1 for y' with y(0) = 0.5. In the Euler entry the end of the table comes from h and n
 * together: the example's 10 steps of 0.1 go from x = 0 to x = 1, while the field defaults, with
 * 20 steps, reach x = 2.
 */
export const edo: Ficha[] = [
  {
    id: 'edo',
    nombre: 'Resolver una ecuación diferencial (con condiciones iniciales)',
    descripcion:
      'Primer orden, segundo y superior. Separables, lineales, exactas, homogéneas, Bernoulli, coeficientes constantes, Euler-Cauchy… Dice de qué tipo es, resuelve y comprueba.',
    campos: [
      texto('expresion', 'Ecuación', 'Las derivadas con apóstrofos: y’’ + 4y = 0'),
      renglones(
        'condiciones',
        'Condiciones iniciales (opcional)',
        'Una por línea: y(0) = 1 y en la siguiente y’(0) = 0. Sin ellas sale la solución general con C1, C2…',
      ),
      incognita,
      independiente,
    ],
    ejemplo: { expresion: "y'' + 4y = 0", condiciones: "y(0) = 1\ny'(0) = 0", dependiente: 'y', independiente: 'x' },
  },
  {
    id: 'edo_clasificar',
    nombre: '¿Qué tipo de ecuación diferencial es?',
    descripcion:
      'Antes de resolver: el orden, si es lineal, y por qué métodos se puede atacar (separables, exacta, factor integrante, Bernoulli, coeficientes constantes…).',
    campos: [texto('expresion', 'Ecuación', 'y’ + 2xy = x'), incognita, independiente],
    ejemplo: { expresion: "y' + 2*x*y = x", dependiente: 'y', independiente: 'x' },
  },
  {
    id: 'edo_sistema',
    nombre: 'Sistema de ecuaciones diferenciales',
    descripcion: 'Varias funciones a la vez: una ecuación por línea, con apóstrofos.',
    campos: [
      renglones('expresion', 'Ecuaciones', 'Una por línea:  x’ = x + y  /  y’ = x − y'),
      texto('funciones', 'Funciones incógnita', 'Separadas por espacios', 'x y'),
      tiempo,
    ],
    ejemplo: { expresion: "x' = x + y\ny' = x - y", funciones: 'x y', independiente: 't' },
  },
  {
    id: 'edo_scipy',
    nombre: 'Solución numérica con scipy (una ecuación o un sistema)',
    descripcion:
      'Integra y’ = f(t, y) con los métodos de scipy: RK45, RK23, DOP853 y, para ecuaciones rígidas, Radau y BDF. Devuelve la tabla y la curva.',
    campos: [
      renglones('expresion', 'Derivadas', 'Una por línea, en el mismo orden que las funciones: y − t^2 + 1'),
      texto('funciones', 'Funciones', 'Separadas por espacios', 'y'),
      tiempo,
      texto('y0', 'Valores iniciales', 'Separados por comas, en el mismo orden', '0.5'),
      numero('t0', 'Desde t₀', '', '0'),
      numero('t1', 'Hasta t₁', '', '2'),
      numero('puntos', 'Puntos', '', '200'),
      eleccion(
        'metodo',
        'Método',
        Object.fromEntries(METODOS.map((m) => [m, m])),
        'RK45 sirve casi siempre. Radau y BDF son para ecuaciones rígidas, donde los demás se atascan.',
      ),
    ],
    ejemplo: {
      expresion: 'y - t^2 + 1',
      funciones: 'y',
      independiente: 't',
      y0: '0.5',
      t0: '0',
      t1: '2',
      puntos: '200',
      metodo: 'RK45',
    },
  },
  {
    id: 'edo_euler_rk',
    nombre: 'Euler frente a Runge-Kutta 4 (al instante)',
    descripcion: 'Los dos métodos de la pizarra en la misma tabla, para ver el error de Euler.',
    alInstante: true,
    campos: [
      formula('expresion', 'y′ = f(x, y)'),
      numero('x0', 'x₀', '', '0'),
      numero('y0', 'y(x₀)', '', '1'),
      numero('h', 'Paso h', '', '0.1'),
      numero('n', 'Cuántos pasos', '', '20'),
    ],
    ejemplo: { expresion: 'x + y', x0: '0', y0: '1', h: '0.1', n: '10' },
  },
];
