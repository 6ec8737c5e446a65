/*
 * Holds the form data for going between piecewise functions and step functions, one entry for each
 * direction.
 */
import { type Ficha, formula, letra, renglones, texto } from '../campos';

/**
 * There is one cut fewer than pieces: three pieces with cuts 0 and 2 mean x^2, then 2x, then 4. In
 * the reverse example the value at x = 3 is 2 + 3 = 5, and at x = 6 it is 2 - 1 = 1.
 */
export const trozos: Ficha[] = [
  {
    id: 'trozos_a_escalones',
    nombre: 'De trozos a escalones de Heaviside',
    descripcion: 'Escribe una función a trozos en una sola fórmula, con los cuatro pasos de clase y comprobada.',
    alInstante: true,
    campos: [
      renglones('piezas', 'Piezas', 'Una en cada renglón, de izquierda a derecha.'),
      texto('cortes', 'Cortes', 'Donde cambia de pieza, de menor a mayor: 0; 2.'),
      letra('variable', 'Variable'),
    ],
    ejemplo: { piezas: 'x^2\n2x\n4', cortes: '0; 2', variable: 'x' },
  },
  {
    id: 'escalones_a_trozos',
    nombre: 'De escalones a trozos',
    descripcion: 'Convierte en una llave una expresión con heaviside, pulso o rampa.',
    alInstante: true,
    campos: [
      formula('expresion', 'Expresión con escalones', 'heaviside(x − a), pulso(x, a, b) o rampa(x − a).'),
      letra('variable', 'Variable'),
    ],
    ejemplo: { expresion: '2*heaviside(x - 1) + 3*pulso(x, 2, 4) - rampa(x - 5)', variable: 'x' },
  },
];
