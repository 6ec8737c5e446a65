/*
 * Describes the calculus lab as plain data: its tabs and, for each tab, the input fields with
 * their keys, labels, defaults and options. Nothing is calculated here. The small predicates above
 * the object read the current field values through `lab.val` and hang on fields as `si`, so a
 * condition is worked out anew from the lab on each call. The field keys are the contract with the
 * code that calculates: `newton`, for one, reads `h`, `nx0` and `iter` by exactly these names, so
 * a key renamed here must be renamed there too.
 */
import { infinitoDe } from '../../math/calculo/eulerianas/limite';
import type { LabRegion } from '../../regions/lab';
import type { MetaLab, Opcion } from '../../regions/lab/tipos';
import { CATALOGO } from './taylor/catalogo';

/**
 * True only for the option value 'runge' of the selector `imodo`, whose default is 'puntos'. The
 * string has to stay equal to the first member of that option pair; the label beside it may change
 * freely. `porPuntos` is built on this test.
 */
const runge = (lab: LabRegion): boolean => lab.val('imodo') === 'runge';
/**
 * Compares with 'otra', the one option of `tf` that is appended by hand after the entries of
 * `CATALOGO`. With the default 'sin' it is false, and the free formula `tg`, which carries this
 * condition, does not apply.
 */
const otraFuncion = (lab: LabRegion): boolean => lab.val('tf') === 'otra';
/**
 * Both ends of the integral must be finite: a single end for which `infinitoDe` gives something
 * other than null makes this false. Null is all that is tested, so a true result does not say that
 * the text is a valid number. The ends are text fields because they also take oo and −oo.
 */
const finita = (lab: LabRegion): boolean => ['na', 'nb'].every((k) => infinitoDe(lab.val(k)) === null);
/**
 * The number of parts matters only if there is a sum to draw. Looking at `nmet` alone would not
 * do: its default is 'medio', so with an infinite end its value could still name a sum although
 * that selector's own condition, `finita`, fails. Hence both tests, the ends first.
 */
const conSuma = (lab: LabRegion): boolean => finita(lab) && lab.val('nmet') !== 'nada';
/**
 * Defined as the negation of `runge`, so that for any value of `imodo` exactly one of the two
 * field groups of the interpolation tab applies: the given points with their form and evaluation
 * place, or the function with its number of nodes.
 */
const porPuntos = (lab: LabRegion): boolean => !runge(lab);

/**
 * `as const satisfies MetaLab` checks the shape and still keeps the literal types of ids and keys,
 * which a plain annotation would widen. The literal reads the predicates while the module loads,
 * so they have to be defined above it. Field keys differ across all tabs, and the predicates rely
 * on that: they ask for a key without naming its tab. Limits told in a help text are not enforced
 * here; the 1 to 50 iterations, for example, are checked in `newton`.
 */
export const meta = {
  id: 'calculo',
  titulo: 'Cálculo',
  desc: 'Límites con tabla y ε-δ, estudio completo de una función, integrales propias e impropias, polinomios de Taylor, sumatorias, fracciones parciales, Newton e interpolación',
  icono: 'fa-solid fa-infinity',
  grupo: 'Cálculo',
  orden: 10,
  w: 620,
  pestanas: [
    {
      id: 'limite',
      nombre: 'Límites',
      ayuda:
        'La tabla evalúa f cada vez más cerca del punto y decide si los valores se estabilizan, crecen sin cota u oscilan. Para el infinito escribe oo o −oo.',
      busca: 'límite lateral indeterminación l’hôpital asíntota horizontal épsilon delta continuidad',
      dibujo: 'plano',
      iguales: false,
      campos: [
        { k: 'lf', rot: 'f(x)', tipo: 'txt', def: 'sen(x)/x', ancho: 'medio' },
        { k: 'lc', rot: 'x tiende a', tipo: 'txt', def: '0', ancho: 'corto', ayuda: 'Un número, oo o −oo.' },
        {
          k: 'lado',
          rot: 'por',
          tipo: 'sel',
          def: 'ambos',
          opciones: [
            ['ambos', 'los dos lados'],
            ['izquierda', 'la izquierda'],
            ['derecha', 'la derecha'],
          ],
        },
      ],
    },
    {
      id: 'analisis',
      nombre: 'Análisis',
      ayuda:
        'El estudio completo de una función en un intervalo: dominio, asíntotas, dónde crece, máximos y mínimos, hacia dónde se dobla.',
      busca:
        'estudio de funciones recta tangente secante pendiente dominio máximos mínimos monotonía concavidad punto de inflexión asíntota oblicua derivada tabla de variación',
      dibujo: 'plano',
      iguales: false,
      leyenda: true,
      alto: true,
      campos: [
        { k: 'af', rot: 'f(x)', tipo: 'txt', def: 'x^3 - 3x', ancho: 'medio' },
        { k: 'aa', rot: 'desde x =', def: -3, ancho: 'corto' },
        { k: 'ab', rot: 'hasta x =', def: 3, ancho: 'corto' },
        { k: 'at', rot: 'tangente en x =', tipo: 'txt', def: '', ph: 'ninguna', ancho: 'corto' },
        { k: 'as', rot: 'secante hasta x =', tipo: 'txt', def: '', ph: 'ninguna', ancho: 'corto' },
      ],
    },
    {
      id: 'integral',
      nombre: 'Integral',
      ayuda:
        'La integral definida como área: su valor, también cuando un extremo es infinito o f no tiene cota, y las sumas que se acercan a él. Para el infinito escribe oo o −oo.',
      busca: 'integral definida impropia área bajo la curva sumas de riemann trapecio simpson punto medio valor medio',
      dibujo: 'plano',
      iguales: false,
      leyenda: true,
      campos: [
        { k: 'nf', rot: 'f(x)', tipo: 'txt', def: 'x^2', ancho: 'medio' },
        { k: 'na', rot: 'desde', tipo: 'txt', def: '0', ancho: 'corto' },
        { k: 'nb', rot: 'hasta', tipo: 'txt', def: '3', ancho: 'corto' },
        {
          k: 'nmet',
          rot: 'suma',
          tipo: 'sel',
          def: 'medio',
          opciones: [
            ['izq', 'por la izquierda'],
            ['der', 'por la derecha'],
            ['medio', 'por el punto medio'],
            ['trapecio', 'trapecios'],
            ['simpson', 'Simpson'],
            ['infimo', 'suma inferior'],
            ['supremo', 'suma superior'],
            ['nada', 'ninguna: solo el área'],
          ],
          si: finita,
        },
        { k: 'nn', rot: 'partes', def: 6, ancho: 'corto', si: conSuma },
      ],
    },
    {
      id: 'taylor',
      nombre: 'Taylor',
      ayuda:
        'El polinomio que más se parece a una función cerca de un punto: sus coeficientes, el error que deja y hasta dónde acompaña a la curva.',
      busca: 'polinomio de taylor maclaurin serie de potencias aproximación resto radio de convergencia',
      dibujo: 'plano',
      iguales: false,
      leyenda: true,
      campos: [
        {
          k: 'tf',
          rot: 'función',
          tipo: 'sel',
          def: 'sin',
          opciones: [...[...CATALOGO].map(([valor, { texto }]): Opcion => [valor, texto]), ['otra', 'otra: escríbela']],
        },
        { k: 'tg', rot: 'f(x)', tipo: 'txt', def: 'e^(-x^2)', ancho: 'medio', si: otraFuncion },
        { k: 'ta', rot: 'centro a', def: 0, ancho: 'corto' },
        { k: 'tn', rot: 'orden', def: 5, ancho: 'corto', ayuda: 'De 0 a 12.' },
        { k: 'tx', rot: 'valor en x =', def: 2, ph: 'opcional', ancho: 'corto' },
      ],
    },
    {
      id: 'sumatoria',
      nombre: 'Sumatorias',
      ayuda: 'Suma el término de k = a hasta k = b, uno a uno, y busca la fórmula cerrada.',
      busca: 'sumatorio sigma serie suma de potencias fórmula cerrada',
      dibujo: null,
      campos: [
        { k: 'sk', rot: 'término en k', tipo: 'txt', def: 'k^2', ancho: 'medio' },
        { k: 'sa', rot: 'desde k =', def: 1, ancho: 'corto' },
        { k: 'sb', rot: 'hasta k =', def: 10, ancho: 'corto' },
      ],
    },
    {
      id: 'fracciones',
      nombre: 'Fracciones parciales',
      ayuda:
        'Un cociente de polinomios: dónde tiene asíntotas y dónde huecos, su descomposición en fracciones simples y su integral.',
      busca: 'función racional asíntota vertical hueco descomposición integral racional',
      dibujo: 'plano',
      iguales: false,
      campos: [
        { k: 'P', rot: 'numerador P(x)', tipo: 'txt', def: '3x + 5', ancho: 'medio' },
        { k: 'Q', rot: 'denominador Q(x)', tipo: 'txt', def: 'x^2 - x - 6', ancho: 'medio' },
      ],
    },
    {
      id: 'newton',
      nombre: 'Newton',
      ayuda:
        'Una raíz de f por tangentes: cada tangente corta al eje x en la aproximación siguiente. Prueba con otro x₀ y mira qué pasa.',
      busca: 'newton raphson raíz de una ecuación iteraciones tangente método numérico',
      dibujo: 'plano',
      iguales: false,
      campos: [
        { k: 'h', rot: 'f(x)', tipo: 'txt', def: 'x^3 - 2x - 5', ancho: 'medio' },
        { k: 'nx0', rot: 'x₀', def: 3, ancho: 'corto' },
        { k: 'iter', rot: 'iteraciones', def: 20, ancho: 'corto', ayuda: 'Cuántas como mucho, de 1 a 50.' },
      ],
    },
    {
      id: 'interpolacion',
      nombre: 'Interpolación',
      ayuda:
        'El polinomio que pasa por unos puntos, construido a la manera de Lagrange o a la de Newton; y por qué muchos puntos equiespaciados salen mal.',
      busca: 'polinomio interpolador lagrange newton diferencias divididas fenómeno de runge nodos chebyshev',
      dibujo: 'plano',
      iguales: false,
      leyenda: true,
      campos: [
        {
          k: 'imodo',
          rot: 'modo',
          tipo: 'sel',
          def: 'puntos',
          opciones: [
            ['puntos', 'por puntos dados'],
            ['runge', 'fenómeno de Runge'],
          ],
        },
        {
          k: 'iforma',
          rot: 'construido con',
          tipo: 'sel',
          def: 'lagrange',
          opciones: [
            ['lagrange', 'Lagrange'],
            ['newton', 'Newton'],
          ],
          si: porPuntos,
        },
        { k: 'ix', rot: 'valor en x =', def: '', ph: 'opcional', si: porPuntos },
        { k: 'ixs', rot: 'x de los puntos', tipo: 'lista', def: '0, 1, 2, 3', ancho: 'medio', si: porPuntos },
        { k: 'iys', rot: 'y de los puntos', tipo: 'lista', def: '1, 3, 2, 5', ancho: 'medio', si: porPuntos },
        { k: 'irf', rot: 'f(x) en [−1, 1]', tipo: 'txt', def: '1/(1 + 25x^2)', ancho: 'medio', si: runge },
        { k: 'irn', rot: 'nodos', def: 11, ancho: 'corto', si: runge },
      ],
    },
  ],
} as const satisfies MetaLab;
