/*
 * Describes algebra operations as plain data: each entry pairs an id and Spanish wording with its
 * input fields and a sample input. Nothing is computed here, and the builders from campos run
 * once, when the module loads. An entry holds together through its field keys: the first argument
 * of each field builder reappears as a key in that entry's ejemplo, so renaming one means renaming
 * the other.
 */
import { type Ficha, formula, letra, texto } from '../campos';

/**
 * One field object shared by several entries, so changing it in place would show in all of them.
 * Entries that want the label "Fracción" or "Dividendo" build their own field but keep the key
 * expresion.
 */
const expresion = formula('expresion', 'Expresión');
const variable = letra('variable', 'Variable');

/**
 * The samples are picked so the result can be checked by hand. In cancelar, (x - 2)(x + 2) over (x
 * + 2)(x + 3) leaves (x - 2)/(x + 3); in division_polinomios, the quotient is x^2 + x + 3 with
 * remainder 13. Coefficients for raices_polinomio run from the highest power down and need their
 * zeros: 1, 0, -4 means x^2 - 4, while 1, -4 would mean x - 4.
 */
export const algebra: Ficha[] = [
  {
    id: 'simplificar',
    nombre: 'Simplificar',
    descripcion: 'La forma más corta de una expresión.',
    campos: [expresion],
    ejemplo: { expresion: '(x^2 - 1)/(x - 1) + 2x' },
  },
  {
    id: 'desarrollar',
    nombre: 'Desarrollar',
    descripcion: 'Quita los paréntesis: efectúa productos y potencias y reúne los términos semejantes.',
    campos: [expresion],
    ejemplo: { expresion: '(x + 2)^3 - x(x - 1)' },
  },
  {
    id: 'factorizar',
    nombre: 'Factorizar',
    descripcion: 'Escribe una expresión, o un número, como producto de factores.',
    campos: [expresion],
    ejemplo: { expresion: 'x^3 - 6x^2 + 11x - 6' },
  },
  {
    id: 'cancelar',
    nombre: 'Simplificar una fracción algebraica',
    descripcion: 'Factoriza arriba y abajo y tacha lo que se repite.',
    campos: [formula('expresion', 'Fracción')],
    ejemplo: { expresion: '(x^2 - 4)/(x^2 + 5x + 6)' },
  },
  {
    id: 'juntar',
    nombre: 'Sumar fracciones algebraicas',
    descripcion: 'Las pone con el mismo denominador y deja una sola fracción.',
    campos: [expresion],
    ejemplo: { expresion: '1/(x - 1) + 2/(x + 1)' },
  },
  {
    id: 'racionalizar',
    nombre: 'Racionalizar',
    descripcion: 'Quita las raíces del denominador.',
    campos: [formula('expresion', 'Fracción')],
    ejemplo: { expresion: '1/(sqrt(3) - sqrt(2))' },
  },
  {
    id: 'trig',
    nombre: 'Simplificar con identidades trigonométricas',
    descripcion: 'Usa sen²x + cos²x = 1 y las demás identidades para acortar la expresión.',
    campos: [expresion],
    ejemplo: { expresion: 'sen(x)^4 - cos(x)^4' },
  },
  {
    id: 'expandir_trig',
    nombre: 'Desarrollar una expresión trigonométrica',
    descripcion: 'Abre los ángulos dobles, las sumas y las diferencias: sen(a + b) = sen a cos b + cos a sen b.',
    campos: [expresion],
    ejemplo: { expresion: 'sen(a + b)' },
  },
  {
    id: 'fracciones_parciales',
    nombre: 'Fracciones parciales',
    descripcion: 'Descompone una fracción en una suma de fracciones más sencillas, listas para integrar.',
    campos: [formula('expresion', 'Fracción'), variable],
    ejemplo: { expresion: '(3x + 5)/(x^2 - x - 6)', variable: 'x' },
  },
  {
    id: 'division_polinomios',
    nombre: 'División de polinomios',
    descripcion: 'Cociente y resto, con la comprobación dividendo = divisor · cociente + resto.',
    campos: [formula('expresion', 'Dividendo'), formula('divisor', 'Divisor'), variable],
    ejemplo: { expresion: 'x^3 - 2x^2 + 4', divisor: 'x - 3', variable: 'x' },
  },
  {
    id: 'raices_polinomio',
    nombre: 'Raíces de un polinomio',
    descripcion: 'Todas las raíces, también las complejas, a partir de los coeficientes.',
    alInstante: true,
    campos: [
      texto('coeficientes', 'Coeficientes', 'De la mayor potencia al término independiente, con los ceros: 1, 0, −4.'),
    ],
    ejemplo: { coeficientes: '1, -3, 2' },
  },
];
