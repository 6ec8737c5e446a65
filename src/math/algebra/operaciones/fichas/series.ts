/*
 * Holds the form data for sums, products, expansions, progressions and recurrences. The sum and
 * the product ask for exactly the same things, so they share their field objects and differ only
 * in texts and example.
 */
import { eleccion, type Ficha, formula, letra, numero, renglones, texto } from '../campos';

const termino = formula('expresion', 'Término general');
/**
 * The index starts as k because n is the default upper limit; with the same letter for both, the
 * limit could not be told from the index.
 */
const indice = letra('variable', 'Índice', '', 'k');
/**
 * A text field, not a number one, since the limit may be a symbol or infinity.
 */
const hasta = texto('hasta', 'Hasta', 'Un número, n o inf.', 'n');

/**
 * The key 'terminos' is a count in the Taylor entry and the list of first terms in the progression
 * entry. Worked answers: the sum of k^2 up to n = 3 is 14, and the product of (k + 1)/k telescopes
 * to n + 1. The progression 3, 7, 11 has step 4, so term 20 is 3 + 19·4 = 79 and the sum of the
 * twenty is 820. The recurrence runs 1, 3, 7, 15, that is 2^(n+1) - 1.
 */
export const series: Ficha[] = [
  {
    id: 'sumatoria',
    nombre: 'Sumatorio',
    descripcion: 'La suma de todos los términos, con fórmula cuando la hay. También series infinitas.',
    campos: [termino, indice, texto('desde', 'Desde', '', '1'), hasta],
    ejemplo: { expresion: 'k^2', variable: 'k', desde: '1', hasta: 'n' },
  },
  {
    id: 'producto_serie',
    nombre: 'Productorio',
    descripcion: 'El producto de todos los factores.',
    campos: [termino, indice, texto('desde', 'Desde', '', '1'), hasta],
    ejemplo: { expresion: '(k + 1)/k', variable: 'k', desde: '1', hasta: 'n' },
  },
  {
    id: 'taylor',
    nombre: 'Serie de Taylor o Maclaurin',
    descripcion: 'El polinomio que se pega a una función cerca de un punto.',
    campos: [
      formula('expresion', 'Función'),
      letra('variable', 'Variable'),
      texto('centro', 'Centro', 'Con 0 es la de Maclaurin.', '0'),
      numero('terminos', 'Términos', '', '6'),
    ],
    ejemplo: { expresion: 'sen(x)', variable: 'x', centro: '0', terminos: '6' },
  },
  {
    id: 'sucesion',
    nombre: 'Progresión aritmética o geométrica',
    descripcion: 'Término general, el término n y la suma, desde los primeros términos o desde a₁ y el paso.',
    campos: [
      texto('terminos', 'Primeros términos', 'Separados por comas, o los datos: a1 = 3, d = 4 (r si es geométrica).'),
      eleccion('tipo', 'Clase', { aritmetica: 'Aritmética: se suma', geometrica: 'Geométrica: se multiplica' }),
      numero('n', 'Término que se pide'),
    ],
    ejemplo: { terminos: '3, 7, 11', tipo: 'aritmetica', n: '20' },
  },
  {
    id: 'recurrencia',
    nombre: 'Recurrencia',
    descripcion: 'Una fórmula para el término n a partir de cómo sale de los anteriores.',
    campos: [
      texto('expresion', 'Recurrencia', 'a(n+1) = 2*a(n) + 1'),
      renglones('condiciones', 'Primeros valores', 'Uno en cada renglón: a(0) = 1.'),
      letra('variable', 'Índice', '', 'n'),
    ],
    ejemplo: { expresion: 'a(n+1) = 2*a(n) + 1', condiciones: 'a(0) = 1', variable: 'n' },
  },
];
