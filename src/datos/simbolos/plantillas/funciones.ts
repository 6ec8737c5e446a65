/*
 * Holds the function templates as plain data: trigonometry, logarithms, integers and statistics.
 * Three small helpers write the LaTeX of the repeated shapes, and rows that do not fit them are
 * spelled out. The helpers run once, when the module loads, so the families contain finished
 * strings like those written by hand.
 */
import type { FilaPlantilla, FuentePlantillas } from '../tipos';

/**
 * Adds parentheses with one slot after a command, so '\\cos' becomes \cos\left(#0\right).
 */
const de = (escrita: string): string => `${escrita}\\left(#0\\right)`;
/**
 * For functions written by name instead of by a LaTeX command of their own; 'sen' becomes
 * \operatorname{sen}\left(#0\right).
 */
const recta = (nombre: string): string => de(`\\operatorname{${nombre}}`);

/**
 * The degree sign belongs to the value, not to the template: '30^{\\circ}' gives a sine of 0.5,
 * while a bare 30 would be radians. In the squared rows the exponent stands before the argument
 * and applies to the result, so 30° gives 0.5² = 0.25. The two conversions already contain their
 * equals sign, with the wanted unit after it.
 */
export const TRIGONOMETRIA: FuentePlantillas = {
  id: 'trigonometria',
  t: 'Trigonometría',
  ic: '\\operatorname{sen}',
  kw: 'trigonometria seno coseno tangente angulo arco inversa grados radianes',
  filas: [
    ['Seno', recta('sen'), 'De un ángulo: en grados escribe el signo °, sin él son radianes.', '30^{\\circ}', '0.5'],
    ['Coseno', de('\\cos'), 'De un ángulo: en grados escribe el signo °, sin él son radianes.', '60^{\\circ}', '0.5'],
    ['Tangente', de('\\tan'), 'El seno entre el coseno.', '45^{\\circ}', '1'],
    ['Cotangente', de('\\cot'), 'El coseno entre el seno.', '45^{\\circ}', '1'],
    ['Secante', de('\\sec'), 'Uno entre el coseno.', '60^{\\circ}', '2'],
    ['Cosecante', de('\\csc'), 'Uno entre el seno.', '30^{\\circ}', '2'],
    ['Arcoseno', recta('arcsen'), 'El ángulo que tiene ese seno, en radianes. Termina con «=°» para verlo en grados.'],
    [
      'Arcocoseno',
      de('\\arccos'),
      'El ángulo que tiene ese coseno, en radianes. Termina con «=°» para verlo en grados.',
    ],
    [
      'Arcotangente',
      de('\\arctan'),
      'El ángulo que tiene esa tangente, en radianes. Termina con «=°» para verlo en grados.',
    ],
    ['Seno al cuadrado', '\\operatorname{sen}^{2}\\left(#0\\right)', 'El cuadrado del seno.', '30^{\\circ}', '0.25'],
    ['Coseno al cuadrado', '\\cos^{2}\\left(#0\\right)', 'El cuadrado del coseno.', '60^{\\circ}', '0.25'],
    ['Grados a radianes', '#?^{\\circ}=\\,\\mathrm{rad}', 'El mismo ángulo en la otra medida.'],
    ['Radianes a grados', '#?\\,\\mathrm{rad}=\\,\\mathrm{deg}', 'El mismo ángulo en la otra medida.'],
    [
      'Ángulo con minutos y segundos',
      '#?^{\\circ}#?^{\\prime}#?^{\\prime\\prime}',
      'Grados, minutos y segundos de arco.',
    ],
  ],
};

/**
 * The base comes before the argument in the LaTeX, so '2 | 8' asks for the logarithm of 8 in base
 * 2, which is 3. Growth with a rate of 0 stays at its starting value, 50·e⁰ = 50. The natural and
 * hyperbolic examples use 1 or 0, where the results are whole numbers and compare exactly as text.
 */
export const EXPONENCIALES: FuentePlantillas = {
  id: 'exponenciales',
  t: 'Logaritmos y exponenciales',
  ic: '\\ln x',
  kw: 'logaritmo exponencial natural base hiperbolica',
  filas: [
    ['Logaritmo natural', de('\\ln'), 'El de base e.', '1', '0'],
    ['Logaritmo decimal', de('\\log'), 'El de base 10.', '1000', '3'],
    ['Logaritmo en otra base', '\\log_{#?}\\left(#0\\right)', 'La base va en la casilla de abajo.', '2 | 8', '3'],
    ['Exponencial', '\\mathrm{e}^{#0}', 'El número e elevado a lo que pongas.', '0', '1'],
    ['Potencia de diez', '10^{#0}', 'Un uno y tantos ceros como diga el exponente.', '3', '1000'],
    [
      'Crecimiento exponencial',
      '#?\\cdot\\mathrm{e}^{#?\\cdot#?}',
      'El valor inicial, el ritmo y el tiempo. Con ritmo negativo, decae.',
      '50 | 0 | 3',
      '50',
    ],
    ['Seno hiperbólico', recta('senh'), 'La mitad de eˣ menos e⁻ˣ.', '0', '0'],
    ['Coseno hiperbólico', de('\\cosh'), 'La mitad de eˣ más e⁻ˣ: la forma de una cuerda colgada.', '0', '1'],
    ['Tangente hiperbólica', de('\\tanh'), 'El seno hiperbólico entre el coseno hiperbólico.', '0', '0'],
  ],
};

/**
 * Some examples check one another: 17 = 3·5 + 2 ties the quotient to the remainder, and the 20
 * ordered choices of 2 from 5 are the 10 unordered ones times 2!. Results that are not numbers
 * must match the sheet's spelling too, such as 'verdadero' or the semicolons in '[1; 2; 3; 6]'.
 */
export const ENTEROS: FuentePlantillas = {
  id: 'enteros',
  t: 'Enteros y combinatoria',
  ic: '\\binom{n}{k}',
  kw: 'entero divisor multiplo primo factorial combinatoria combinacion permutacion variacion contar binomio',
  filas: [
    ['Factorial', '#@!', 'De cuántas maneras se ordenan n cosas.', '5', '120'],
    ['Número combinatorio', '\\binom{#?}{#?}', 'De cuántas maneras se eligen k cosas de n, sin orden.', '5 | 2', '10'],
    [
      'Variaciones',
      '\\operatorname{variaciones}\\left(#?,#?\\right)',
      'De cuántas maneras se eligen k cosas de n cuando el orden importa.',
      '5 | 2',
      '20',
    ],
    [
      'Máximo común divisor',
      '\\operatorname{mcd}\\left(#?,#?\\right)',
      'El mayor número que divide a los dos.',
      '12 | 18',
      '6',
    ],
    [
      'Mínimo común múltiplo',
      '\\operatorname{mcm}\\left(#?,#?\\right)',
      'El menor múltiplo de los dos.',
      '4 | 6',
      '12',
    ],
    [
      'Resto de la división',
      '\\operatorname{mod}\\left(#?,#?\\right)',
      'Lo que sobra al dividir el primero entre el segundo.',
      '17 | 5',
      '2',
    ],
    [
      'Cociente entero',
      '\\operatorname{cociente}\\left(#?,#?\\right)',
      'Cuántas veces cabe el segundo en el primero.',
      '17 | 5',
      '3',
    ],
    ['¿Es primo?', recta('esprimo'), 'Verdadero cuando solo lo dividen el 1 y él mismo.', '17', 'verdadero'],
    ['Divisores', recta('divisores'), 'Todos los que lo dividen sin resto.', '6', '[1; 2; 3; 6]'],
  ],
};

/**
 * Builds a row whose single slot takes the whole list. The data are joined by commas and not by '
 * | ', so '2, 4, 9' stays one value when the example is split. The sentence about commas is added
 * to each description here.
 */
const estadistica = (nombre: string, funcion: string, paraQue: string, datos: string, r: string): FilaPlantilla => [
  nombre,
  `\\operatorname{${funcion}}\\left(#?\\right)`,
  `${paraQue} Los datos van separados por comas.`,
  datos,
  r,
];

/**
 * The sample deviation divides by one less than the count: for 2, 4, 6 the squares add up to 8,
 * 8/2 = 4 is the variance and 2 the deviation. The population one divides by the count, so 1, 3
 * gives 1. Correlation is written out because it needs two slots, each a list within its own
 * brackets; its example lies on y = 2x and gives 1.
 */
export const DATOS: FuentePlantillas = {
  id: 'datos',
  t: 'Estadística de unos datos',
  ic: '\\bar{x}',
  kw: 'estadistica datos media mediana moda desviacion varianza lista maximo minimo',
  filas: [
    estadistica('Media', 'media', 'La suma de los datos entre cuántos son.', '2, 4, 9', '5'),
    estadistica('Mediana', 'mediana', 'El dato que queda en medio al ordenarlos.', '2, 4, 9', '4'),
    estadistica('Moda', 'moda', 'El dato que más se repite.', '2, 4, 4, 9', '4'),
    estadistica(
      'Desviación estándar',
      'std',
      'Cuánto se apartan los datos de una muestra de su media.',
      '2, 4, 6',
      '2',
    ),
    estadistica(
      'Desviación de la población',
      'stdp',
      'La desviación cuando los datos son todos los que hay.',
      '1, 3',
      '1',
    ),
    estadistica('Varianza', 'varianza', 'El cuadrado de la desviación de la muestra.', '2, 4, 6', '4'),
    estadistica('Máximo', 'max', 'El mayor de los datos.', '2, 9, 4', '9'),
    estadistica('Mínimo', 'min', 'El menor de los datos.', '2, 9, 4', '2'),
    estadistica('Recorrido', 'recorrido', 'El mayor menos el menor.', '2, 9, 4', '7'),
    estadistica('Suma de los datos', 'suma', 'Los suma todos.', '2, 9, 4', '15'),
    estadistica('Ordenar', 'ordena', 'Los pone de menor a mayor.', '9, 2, 4', '[2; 4; 9]'),
    [
      'Correlación',
      '\\operatorname{correl}\\left(\\left[#?\\right],\\left[#?\\right]\\right)',
      'Cuánto se parecen los puntos a una recta: las x en un corchete y las y en el otro.',
      '1, 2, 3 | 2, 4, 6',
      '1',
    ],
  ],
};
