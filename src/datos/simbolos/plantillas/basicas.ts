/*
 * Holds the basic templates as plain data: fractions and powers, grouping and rounding,
 * definitions. Each row is a name, LaTeX with slots and a description, and some add example values
 * with the result they must give. The tests evaluate those examples, and nombres turns the same
 * rows into tooltips and recipes, so an edit to a row changes both.
 */
import type { FuentePlantillas } from '../tipos';

/**
 * Example values are split at ' | ' and go into the slots from left to right as the LaTeX is
 * written. The root with an index therefore takes the index first: '4 | 16' is the fourth root of
 * 16, which is 2. In the mixed number, '2 | 1 | 2' must be read as 2 + 1/2 = 2.5, not as a
 * product, which would be 1. Results keep a decimal point here; nombres changes it to a comma.
 */
export const FRACCIONES: FuentePlantillas = {
  id: 'fracciones',
  t: 'Fracciones, potencias y raíces',
  ic: '\\frac{a}{b}',
  kw: 'fraccion quebrado division potencia exponente raiz indice subindice basico',
  filas: [
    [
      'Fracción',
      '\\frac{#@}{#?}',
      'Divide lo de arriba entre lo de abajo. También sale al escribir «/».',
      '3 | 4',
      '0.75',
    ],
    ['Número mixto', '#?\\,\\frac{#?}{#?}', 'Un entero y una fracción que se suman.', '2 | 1 | 2', '2.5'],
    [
      'Fracción de fracciones',
      '\\frac{\\frac{#?}{#?}}{\\frac{#?}{#?}}',
      'Divide una fracción entre otra.',
      '1 | 2 | 1 | 4',
      '2',
    ],
    ['Potencia', '#@^{#?}', 'Eleva la base al exponente. También sale al escribir «^».', '2 | 10', '1024'],
    ['Cuadrado', '#@^{2}', 'Multiplica la base por sí misma.', '7', '49'],
    ['Cubo', '#@^{3}', 'El producto de tres factores iguales.', '2', '8'],
    ['Inverso', '#@^{-1}', 'Uno entre el número, o la inversa de una matriz.', '4', '0.25'],
    [
      'Potencia de una fracción',
      '\\left(\\frac{#?}{#?}\\right)^{#?}',
      'Eleva la fracción entera.',
      '3 | 2 | 2',
      '2.25',
    ],
    ['Exponente fraccionario', '#@^{\\frac{#?}{#?}}', 'La raíz de una potencia.', '8 | 2 | 3', '4'],
    ['Subíndice', '#@_{#?}', 'Pone apellido a un nombre: v₀, T₁. También sale al escribir «_».'],
    ['Subíndice y exponente', '#@_{#?}^{#?}', 'El nombre con su apellido, elevado a una potencia: v₀².'],
    [
      'Raíz cuadrada',
      '\\sqrt{#0}',
      'La raíz cuadrada de lo que va dentro. También sale al escribir «sqrt».',
      '144',
      '12',
    ],
    ['Raíz cúbica', '\\sqrt[3]{#0}', 'El número que elevado al cubo da lo de dentro.', '27', '3'],
    ['Raíz n-ésima', '\\sqrt[#?]{#0}', 'El índice va en la casilla pequeña.', '4 | 16', '2'],
    [
      'Raíz de una suma de cuadrados',
      '\\sqrt{#?^{2}+#?^{2}}',
      'La hipotenusa de un triángulo, o el módulo de un vector del plano.',
      '3 | 4',
      '5',
    ],
    ['Notación científica', '#?\\cdot10^{#?}', 'Un número muy grande o muy pequeño.', '1.5 | 3', '1500'],
    ['Porcentaje de una cantidad', '#?\\%\\cdot#?', 'La parte de una cantidad.', '15 | 80', '12'],
    ['Razón de proporción', '\\frac{#?}{#?}=\\frac{#?}{x}', 'Una regla de tres: escribe los tres datos y pide x.'],
  ],
};

/**
 * The commas inside round are part of the template, while ' | ' in the example separates slots, so
 * '3.14159 | 2' fills two arguments and gives 3.14. The two integer parts use values that tell
 * them apart from plain rounding: 2.7 goes down to 2 and 2.1 goes up to 3.
 */
export const AGRUPAR: FuentePlantillas = {
  id: 'agrupar',
  t: 'Paréntesis, valor absoluto y redondeo',
  ic: '\\left|x\\right|',
  kw: 'parentesis corchete llave valor absoluto modulo redondeo parte entera suelo techo',
  filas: [
    ['Paréntesis que crecen', '\\left(#0\\right)', 'Crecen con lo que lleven dentro.', '2+3', '5'],
    ['Corchetes', '\\left[#0\\right]', 'Un vector o una matriz: los datos van separados por comas.'],
    ['Valor absoluto', '\\left|#0\\right|', 'El número sin su signo, o el módulo de un complejo.', '-5', '5'],
    ['Parte entera por debajo', '\\left\\lfloor#0\\right\\rfloor', 'El mayor entero que no lo pasa.', '2.7', '2'],
    ['Parte entera por arriba', '\\left\\lceil#0\\right\\rceil', 'El menor entero que no se queda corto.', '2.1', '3'],
    [
      'Redondear a decimales',
      '\\operatorname{round}\\left(#?,#?\\right)',
      'El número y cuántos decimales quieres.',
      '3.14159 | 2',
      '3.14',
    ],
    ['Signo', '\\operatorname{signo}\\left(#0\\right)', 'Da 1, 0 o −1.', '-8', '-1'],
  ],
};

/**
 * Only the last row has an example; the definitions are checked just by parsing. In the piecewise
 * rows '&' parts a value from its condition and the doubled backslashes end a row. Each breakpoint
 * is typed twice: with three pieces, slots 2 and 4 hold the first and slots 5 and 7 the second,
 * and unequal copies would leave a gap or an overlap.
 */
export const DEFINIR: FuentePlantillas = {
  id: 'definir',
  t: 'Definir y preguntar',
  ic: 'x\\coloneq',
  kw: 'definir definicion variable asignar funcion valor unidad convertir',
  filas: [
    ['Definir un valor', '#?\\coloneq#?', 'A la izquierda el nombre y a la derecha su valor, con unidad si la tiene.'],
    ['Definir una función', '#?\\left(x\\right)\\coloneq#?', 'Después puedes pedir f(3) o derivarla con f′(3).'],
    ['Función de dos variables', '#?\\left(x,y\\right)\\coloneq#?', 'Los dos datos van entre paréntesis y con coma.'],
    ['Definir un vector', '#?\\coloneq\\left[#?,#?,#?\\right]', 'Las tres componentes, separadas por comas.'],
    ['Definir un conjunto', '#?\\coloneq\\left\\{#?,#?\\right\\}', 'Los elementos, separados por comas.'],
    [
      'Función a trozos',
      '#?\\left(x\\right)\\coloneq\\begin{cases}#?&x<#?\\\\#?&x\\ge#?\\end{cases}',
      'En cada fila, lo que vale y cuándo lo vale.',
    ],
    [
      'Tres trozos',
      '#?\\left(x\\right)\\coloneq\\begin{cases}#?&x<#?\\\\#?&#?\\le x<#?\\\\#?&x\\ge#?\\end{cases}',
      'Una función que cambia de fórmula en dos puntos.',
    ],
    [
      'Según una condición',
      '\\operatorname{si}\\left(#?,#?,#?\\right)',
      'La condición, el valor si se cumple y el valor si no.',
      '3>2 | 10 | 20',
      '10',
    ],
  ],
};
