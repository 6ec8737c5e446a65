/*
 * Describes the lab as plain data: its tabs, the fields of each tab with their starting text, and
 * the words for help and search. The code that solves each tab reads the fields by their k, and
 * compares selects with the first item of each option pair, so those strings must match on both
 * sides. A few small functions read the current choice of a select, to tie a field or its label to
 * that choice.
 */
import type { LabRegion } from '../../regions/lab';
import type { MetaLab } from '../../regions/lab/tipos';

/**
 * The two proportion problems are the ones that use a third quantity, and the field pzc carries
 * this condition. The solver in porcentajes.ts reads pzc for the same two values, r3d and r3i, so
 * a new problem that needs c has to be added in both places. For the starting choice, de, it is
 * false.
 */
const deTres = (lab: LabRegion): boolean => ['r3d', 'r3i'].includes(lab.val('ptipo2'));
/**
 * Compares the value of the option, not the text beside it, so the wording of the option can
 * change freely while the value cannot. It holds for the starting choice and goes with the four
 * fields of a freely written equation: the equation itself, its unknown and the two ends of the
 * search interval.
 */
const general = (lab: LabRegion): boolean => lab.val('tipo') === 'general';
/**
 * The exact opposite of general, so a field under one condition is never wanted together with a
 * field under the other. Being a negation, it also holds for an option added to tipo later on,
 * which would then bring the fields a, b and c with it. The field d has a narrower test of its
 * own, because a·x + b = c·x + d needs four coefficients and a·x² + b·x + c = 0 just three.
 */
const plantilla = (lab: LabRegion): boolean => !general(lab);

/**
 * The satisfies clause checks the shape against MetaLab while as const keeps ids, keys and option
 * values as literal types. Fields are looked up by key alone, without naming the tab, so keys must
 * differ across the whole lab: tipo, ptipo and ptipo2 are three separate selects. Starting values
 * are strings, even for numbers, and should pass the checks of their tab: crn must lie between 10
 * and 400, pn between 1 and 5000, and lista needs at least two integers. The range in the help of
 * crn repeats the one enforced in primos.ts, so both change together.
 */
export const meta = {
  id: 'aritmetica',
  titulo: 'Aritmética y álgebra',
  corto: 'Aritmética',
  desc: 'Divisores, criba de primos, MCD y MCM con Euclides, fracciones, porcentajes y regla de tres, ecuaciones paso a paso, binomio de Newton, progresiones, notación científica y factorización',
  icono: 'fa-solid fa-calculator',
  grupo: 'Números',
  orden: 1,
  w: 620,
  pestanas: [
    {
      id: 'divisores',
      nombre: 'Divisores',
      ayuda:
        'Un entero positivo: sus divisores por parejas, la descomposición en primos con las divisiones sucesivas y la tabla de criterios de divisibilidad.',
      busca: 'factores primos descomposición factorial criterios de divisibilidad número perfecto',
      dibujo: null,
      campos: [{ k: 'n', rot: 'número n', def: '360' }],
    },
    {
      id: 'primos',
      nombre: 'Primos',
      ayuda:
        'Criba de Eratóstenes: se tachan los múltiplos de 2, de 3, de 5… hasta √n; lo que queda sin tachar es primo. Cada compuesto lleva el color de su primo más pequeño.',
      busca: 'criba de eratóstenes números primos gemelos',
      dibujo: 'plano',
      iguales: true,
      leyenda: false,
      campos: [{ k: 'crn', rot: 'hasta n', def: '100', ayuda: 'Entre 10 y 400 para que quepa en el dibujo.' }],
    },
    {
      id: 'mcdmcm',
      nombre: 'MCD y MCM',
      ayuda:
        'Dos o más enteros separados por comas (los signos no cuentan: MCD(−12, 18) = 6; MCD(0, a) = a). MCD: los primos comunes con el menor exponente; MCM: todos los primos con el mayor. Para dos números, Euclides paso a paso y la identidad de Bézout.',
      busca: 'máximo común divisor mínimo común múltiplo algoritmo de euclides bézout coprimos',
      dibujo: null,
      campos: [
        {
          k: 'lista',
          rot: 'números',
          deVista: true,
          tipo: 'lista',
          def: '24, 36, 60',
          ph: '24, 36, 60',
          ancho: 'medio',
        },
      ],
    },
    {
      id: 'fracciones',
      nombre: 'Fracciones',
      ayuda:
        'Escribe cada fracción como p/q, un entero, un decimal o un número mixto (1 2/3). Se simplifican, se opera con el MCM de los denominadores y se da el resultado como fracción, mixto y decimal.',
      busca: 'suma resta multiplicación división de fracciones número mixto decimal periódico simplificar',
      dibujo: null,
      campos: [
        { k: 'fa', rot: 'fracción a', def: '3/4' },
        {
          k: 'fop',
          rot: 'operación',
          tipo: 'sel',
          def: '+',
          opciones: [
            ['+', 'a + b'],
            ['-', 'a − b'],
            ['*', 'a × b'],
            ['/', 'a ÷ b'],
          ],
        },
        { k: 'fb', rot: 'fracción b', def: '5/6' },
      ],
    },
    {
      id: 'porcentajes',
      nombre: 'Porcentajes',
      ayuda:
        'Porcentajes y regla de tres. Directa: a más, más (si a ↔ b, entonces c ↔ x = b·c/a). Inversa: a más, menos (x = a·b/c).',
      busca: 'tanto por ciento descuento aumento iva proporcionalidad directa inversa regla de tres',
      dibujo: null,
      campos: [
        {
          k: 'ptipo2',
          rot: 'problema',
          tipo: 'sel',
          def: 'de',
          ancho: 'medio',
          opciones: [
            ['de', 'el a % de b'],
            ['que', '¿qué porcentaje es a de b?'],
            ['aum', 'aumentar b en un a %'],
            ['desc', 'descontar a b un a %'],
            ['r3d', 'regla de tres directa: a ↔ b, c ↔ x'],
            ['r3i', 'regla de tres inversa: a ↔ b, c ↔ x'],
          ],
        },
        { k: 'pza', rot: 'a', def: '15' },
        { k: 'pzb', rot: 'b', def: '240' },
        { k: 'pzc', rot: 'c', def: '8', si: deTres },
      ],
    },
    {
      id: 'ecuaciones',
      nombre: 'Ecuaciones',
      ayuda:
        'Cualquier ecuación en una incógnita: polinómica, exponencial, logarítmica, trigonométrica, con raíces… Se buscan TODAS las soluciones reales en el intervalo (bisección afinada, raíces dobles incluidas) y SymPy añade las exactas. Las plantillas lineal y cuadrática van paso a paso con a, b, c, d.',
      busca: 'resolver ecuación de primer grado segundo grado cuadrática lineal fórmula general discriminante',
      dibujo: 'plano',
      iguales: false,
      leyenda: true,
      campos: [
        {
          k: 'tipo',
          rot: 'ecuación',
          tipo: 'sel',
          def: 'general',
          ancho: 'medio',
          opciones: [
            ['general', 'cualquiera (escríbela)'],
            ['lineal', 'lineal  a·x + b = c·x + d'],
            ['cuadratica', 'cuadrática  a·x² + b·x + c = 0'],
          ],
        },
        {
          k: 'gec',
          rot: 'ecuación',
          tipo: 'txt',
          def: 'x^3 - 6x^2 + 11x = 6',
          ph: '2^x = 3x + 1',
          ancho: 'medio',
          ayuda: 'Escribe la ecuación completa con su signo =.',
          si: general,
        },
        { k: 'gvar', rot: 'incógnita', tipo: 'txt', def: 'x', si: general },
        { k: 'gx0', rot: 'buscar desde', def: '-10', si: general },
        { k: 'gx1', rot: 'hasta', def: '10', si: general },
        { k: 'ea', rot: 'a', def: '1', si: plantilla },
        { k: 'eb', rot: 'b', def: '-5', si: plantilla },
        { k: 'ec', rot: 'c', def: '6', si: plantilla },
        { k: 'ed', rot: 'd', def: '0', si: (lab) => lab.val('tipo') === 'lineal' },
      ],
    },
    {
      id: 'binomio',
      nombre: 'Binomio de Newton',
      ayuda:
        '(a + b)ⁿ = Σ C(n, k)·aⁿ⁻ᵏ·bᵏ. Escribe a y b como monomios sencillos (2x, -3, y^2, x²) para ver la expansión desarrollada; el triángulo de Pascal da los coeficientes.',
      busca: 'triángulo de pascal tartaglia números combinatorios potencia de un binomio',
      dibujo: null,
      campos: [
        { k: 'ba', rot: 'a', tipo: 'txt', def: '2x' },
        { k: 'bb', rot: 'b', tipo: 'txt', def: '-3' },
        { k: 'bn', rot: 'n', def: '5' },
      ],
    },
    {
      id: 'progresiones',
      nombre: 'Progresiones',
      ayuda:
        'Aritmética: aₙ = a₁ + (n − 1)d. Geométrica: aₙ = a₁·rⁿ⁻¹. Se calculan el término n, la suma de los n primeros y, si |r| < 1, la suma infinita.',
      busca: 'sucesión aritmética geométrica término general suma infinita razón diferencia',
      dibujo: 'plano',
      iguales: false,
      leyenda: true,
      campos: [
        {
          k: 'ptipo',
          rot: 'progresión',
          tipo: 'sel',
          def: 'aritmetica',
          ancho: 'medio',
          opciones: [
            ['aritmetica', 'aritmética (diferencia d)'],
            ['geometrica', 'geométrica (razón r)'],
          ],
        },
        { k: 'pa1', rot: 'a₁', def: '3' },
        {
          k: 'pd',
          rot: 'd (aritmética) o r (geométrica)',
          def: '4',
          // One field serves both kinds of progression, so its label follows the select ptipo. The
          // solver reads the same key either way and treats the number as a difference or as a
          // ratio: with the starting values 3, 4 and 10, the tenth term is 3 + 9·4 = 39 in the
          // arithmetic case and 3·4⁹ = 786432 in the geometric one.
          rotDin: (lab) => (lab.val('ptipo') === 'geometrica' ? 'razón r' : 'diferencia d'),
        },
        { k: 'pn', rot: 'n', def: '10' },
      ],
    },
    {
      id: 'cientifica',
      nombre: 'Notación científica',
      ayuda:
        'Un número se escribe m × 10ᵉ con 1 ≤ |m| < 10. Al multiplicar se multiplican las mantisas y se suman los exponentes; al dividir, se restan; para sumar hay que igualar los exponentes.',
      busca: 'cifras significativas orden de magnitud potencias de diez mantisa exponente',
      dibujo: null,
      campos: [
        { k: 'nca', rot: 'número a', def: '0.00034' },
        {
          k: 'ncop',
          rot: 'operación',
          tipo: 'sel',
          def: '*',
          opciones: [
            ['*', 'a × b'],
            ['/', 'a ÷ b'],
            ['+', 'a + b'],
            ['-', 'a − b'],
          ],
        },
        { k: 'ncb', rot: 'número b', def: '2.5e6' },
        { k: 'ncs', rot: 'cifras significativas', def: '3' },
      ],
    },
    {
      id: 'factorizar',
      nombre: 'Factorizar',
      ayuda:
        'Un polinomio en x. SymPy lo factoriza y lo desarrolla, y da sus raíces; la gráfica enseña dónde corta al eje x. Prueba x^3 - 6x^2 + 11x - 6 o x^4 - 1.',
      busca: 'factorización de polinomios raíces ruffini productos notables',
      dibujo: 'plano',
      iguales: false,
      leyenda: true,
      campos: [
        {
          k: 'pol',
          rot: 'polinomio p(x)',
          tipo: 'txt',
          def: 'x^3 - 6x^2 + 11x - 6',
          ph: 'x^3 - 6x^2 + 11x - 6',
          ancho: 'medio',
        },
      ],
    },
  ],
} as const satisfies MetaLab;
