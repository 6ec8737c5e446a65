/*
 * Gathers ready-made sums by topic, each with slots to fill and a worked example that the test
 * runs through the sheet. Rows are either written out here, with their own "=", or drawn from the
 * money and geometry templates by deFamilia. That function keeps only templates that have both
 * example values and a result and whose LaTeX holds no "=" yet, then appends one; the rest are
 * dropped silently. A template that gains an example therefore shows up here, and under test,
 * without any change to this list.
 */
import { DINERO } from './simbolos/plantillas/dinero';
import { ANALITICA, GEOMETRIA } from './simbolos/plantillas/geometria';
import type { FuentePlantillas } from './simbolos/tipos';

/** A sum with "#?" slots; behind it, what goes into each slot of an example, separated by " | ", and the result. */
export type Cuenta = readonly [nombre: string, latex: string, paraQue: string, casillas: string, resultado: string];

/** A topic of ready sums. */
export interface GrupoCuentas {
  /**
   * Heading of the topic. A topic can mix both kinds of rows: lengths and areas open with the
   * hypotenuse written by hand and go on with the geometry family, in the order that family gives.
   */
  t: string;
  /**
   * Values fill the slots by their position in the LaTeX, not by meaning, so the hint must name
   * them in that order. The discriminant asks for b, a, c: '5 | 1 | 6' gives 25 − 24 = 1. A
   * quantity used twice is given twice: the mean value takes '3 | 0 | 0 | 3 | x^{2}', that is 1/(3
   * − 0) times the integral 9, which is 3. The result is compared as text, so rounding and units
   * count: 1.33333, 45°, 2.7 g/cm³. Where a unit follows the "=", as in weight and power, the
   * result carries that unit. The deviation example divides by n − 1: 8/2 = 4, whose root is 2.
   */
  filas: readonly Cuenta[];
}

/** The templates of a family that the sheet answers at once, with the "=" that asks. */
const deFamilia = ({ filas }: FuentePlantillas): Cuenta[] =>
  filas.flatMap(([nombre, latex, paraQue, casillas, resultado]) =>
    casillas && resultado && !latex.includes('=') ? [[nombre, `${latex}=`, paraQue, casillas, resultado]] : [],
  );

/** Whole sums with slots: filled in, the sheet answers. */
export const CUENTAS: readonly GrupoCuentas[] = [
  { t: 'Porcentajes y dinero', filas: deFamilia(DINERO) },
  {
    t: 'Longitudes, áreas y volúmenes',
    filas: [['Hipotenusa', '\\sqrt{#?^{2}+#?^{2}}=', 'Los dos catetos.', '3 | 4', '5'], ...deFamilia(GEOMETRIA)],
  },
  {
    t: 'Triángulos y rectas',
    filas: [
      [
        'Cateto opuesto a un ángulo',
        '#?\\cdot\\sin\\left(#?^{\\circ}\\right)=',
        'La hipotenusa y el ángulo.',
        '10 | 30',
        '5',
      ],
      [
        'Cateto contiguo a un ángulo',
        '#?\\cdot\\cos\\left(#?^{\\circ}\\right)=',
        'La hipotenusa y el ángulo.',
        '10 | 60',
        '5',
      ],
      [
        'Altura de lo que no se alcanza',
        '#?\\cdot\\tan\\left(#?^{\\circ}\\right)=',
        'La distancia hasta el pie y el ángulo con que se ve.',
        '10 | 45',
        '10',
      ],
      [
        'Ángulo de una cuesta, en grados',
        '\\operatorname{grados}\\left(\\arctan\\left(\\frac{#?}{#?}\\right)\\right)=',
        'Lo que sube y lo que avanza.',
        '1 | 1',
        '45°',
      ],
      [
        'Distancia entre dos puntos',
        '\\sqrt{\\left(#?-#?\\right)^{2}+\\left(#?-#?\\right)^{2}}=',
        'Las dos x y las dos y.',
        '4 | 1 | 5 | 1',
        '5',
      ],
      ...deFamilia(ANALITICA),
    ],
  },
  {
    t: 'Números',
    filas: [
      ['Máximo común divisor', '\\operatorname{mcd}\\left(#?,#?\\right)=', 'Dos números enteros.', '12 | 18', '6'],
      ['Mínimo común múltiplo', '\\operatorname{mcm}\\left(#?,#?\\right)=', 'Dos números enteros.', '12 | 18', '36'],
      [
        'Divisores de un número',
        '\\operatorname{divisores}\\left(#?\\right)=',
        'Un número entero.',
        '12',
        '[1; 2; 3; 4; 6; 12]',
      ],
      [
        'Discriminante',
        '#?^{2}-4\\cdot #?\\cdot #?=',
        'De ax² + bx + c: b, a y c. Si es negativo, no hay raíces reales.',
        '5 | 1 | 6',
        '1',
      ],
      ['Número en notación científica', '#?\\cdot 10^{#?}=', 'La cifra y el exponente.', '3 | 4', '30000'],
    ],
  },
  {
    t: 'Cálculo',
    filas: [
      ['Área bajo una curva', '\\int_{#?}^{#?}#?\\,dx=', 'De dónde a dónde, y la función de x.', '0 | 3 | x^{2}', '9'],
      [
        'Área entre dos curvas',
        '\\int_{#?}^{#?}\\left(#?-#?\\right)\\,dx=',
        'De dónde a dónde, la de arriba y la de abajo.',
        '0 | 2 | 2x | x^{2}',
        '1.33333',
      ],
      [
        'Valor medio de una función',
        '\\frac{1}{#?-#?}\\cdot\\int_{#?}^{#?}#?\\,dx=',
        'El final y el principio; después, de dónde a dónde y la función de x.',
        '3 | 0 | 0 | 3 | x^{2}',
        '3',
      ],
      ['Suma de una sucesión', '\\sum_{n=#?}^{#?}#?=', 'Del primer n al último, y el término.', '1 | 10 | n', '55'],
    ],
  },
  {
    t: 'Estadística y probabilidad',
    filas: [
      [
        'Media de unos datos',
        '\\operatorname{media}\\left(#?\\right)=',
        'Los datos, separados por comas.',
        '2,4,9',
        '5',
      ],
      [
        'Desviación estándar de unos datos',
        '\\operatorname{desv}\\left(#?\\right)=',
        'Los datos, separados por comas.',
        '2,4,6',
        '2',
      ],
      [
        'Nota con pesos',
        '#?\\cdot\\frac{#?}{100}+#?\\cdot\\frac{#?}{100}=',
        'Cada nota con el tanto por ciento que vale.',
        '8 | 40 | 6 | 60',
        '6.8',
      ],
      [
        'Casos favorables entre posibles',
        '\\frac{#?}{#?}=',
        'La probabilidad cuando todos valen igual.',
        '3 | 12',
        '0.25',
      ],
      ['Grupos que se pueden formar', '\\binom{#?}{#?}=', 'Cuántos hay y cuántos se eligen, sin orden.', '5 | 2', '10'],
      ['Maneras de ordenar', '#?!=', 'Cuántos se ponen en fila.', '5', '120'],
      ['Valor tipificado', '\\frac{#?-#?}{#?}=', 'El valor, la media y la desviación.', '12 | 10 | 2', '1'],
    ],
  },
  {
    t: 'Con unidades',
    filas: [
      [
        'Velocidad media',
        '\\frac{#?\\,\\mathrm{km}}{#?\\,\\mathrm{h}}=',
        'La distancia y el tiempo.',
        '180 | 2',
        '90 km/h',
      ],
      [
        'Densidad de un objeto',
        '\\frac{#?\\,\\mathrm{g}}{#?\\,\\mathrm{cm^{3}}}=',
        'La masa y el volumen.',
        '54 | 20',
        '2.7 g/cm³',
      ],
      ['Peso en la Tierra', '#?\\,\\mathrm{kg}\\cdot 9.8\\,\\mathrm{m/s^{2}}=\\,\\mathrm{N}', 'La masa.', '5', '49 N'],
      [
        'Energía de lo que se mueve',
        '\\frac{1}{2}\\cdot #?\\,\\mathrm{kg}\\cdot\\left(#?\\,\\mathrm{m/s}\\right)^{2}=',
        'La masa y la velocidad.',
        '2 | 3',
        '9 J',
      ],
      [
        'Presión sobre una superficie',
        '\\frac{#?\\,\\mathrm{N}}{#?\\,\\mathrm{m^{2}}}=',
        'La fuerza y el área.',
        '10 | 2',
        '5 Pa',
      ],
      [
        'Corriente en una resistencia',
        '\\frac{#?\\,\\mathrm{V}}{#?\\,\\mathrm{\\Omega}}=',
        'La tensión y la resistencia.',
        '12 | 4',
        '3 A',
      ],
      [
        'Potencia eléctrica',
        '#?\\,\\mathrm{V}\\cdot #?\\,\\mathrm{A}=\\,\\mathrm{W}',
        'La tensión y la corriente.',
        '12 | 2',
        '24 W',
      ],
    ],
  },
];
