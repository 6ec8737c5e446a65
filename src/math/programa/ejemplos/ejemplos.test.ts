/*
 * Runs each example of the gallery and compares what it gives with a table of expected results,
 * keyed by title. The first test holds table and gallery together, so an example cannot be added
 * or renamed on one side alone. The second runs each program twice: as it was built, and again
 * after the text of its fields has been made anew from their LaTeX.
 */
import { expect, test } from 'vitest';
import { sinPrisa } from '../../../../tools/reloj';
import { recorre, renueva } from '../bloques/arbol';
import { compila } from '../bloques/compila';
import { leido, prueba } from '../bloques/corre.prueba';
import { camposDe, textoDeCampo } from '../bloques/tex';
import { ProgramaEjemplos } from '.';

sinPrisa();

/**
 * The results are compared as strings, so their format counts too: lists are parted by semicolons,
 * and decimals are cut as shown. The dice entry holds exact counts, which add up to 600, so its
 * throws have to come out the same on each run.
 */
const ESPERADO: Record<string, string> = {
  'Sumar del 1 al n': '5050',
  'Tabla de multiplicar': '70',
  Factorial: '3628800',
  '¿Es primo?': '97 es primo',
  'Criba de Eratóstenes': '[2; 3; 5; 7; 11; 13; 17; 19; 23; 29; 31; 37; 41; 43; 47]',
  'Máximo común divisor (Euclides)': '12',
  'Descomponer en factores primos': '2 · 2 · 3 · 7',
  'Pasar a binario': '1101',
  'Números perfectos': '28 es perfecto',
  'Ecuación de segundo grado': 'x = 3 y x = 2',
  'El punto más bajo de una parábola': '-3',
  'Sistema de dos ecuaciones (Cramer)': '[3; 1]',
  'Una raíz por bisección': '1.52138',
  'Método de Newton': '1.41421',
  'Derivada con un cociente pequeño': '12',
  'Área bajo una curva (trapecios)': '0.33335',
  'Área bajo una curva (Simpson)': '2.00011',
  Fibonacci: '55',
  'Interés compuesto, año a año': '1628.89',
  'La suma de 1/k²': '1.64393',
  'π con la serie de Leibniz': '3.14059',
  'Raíz cuadrada como en Babilonia': '3.16228',
  'sen x por su serie de Maclaurin': '0.841471',
  'eˣ por su serie': '2.71828',
  'Onda cuadrada con una serie de Fourier': '1.0212',
  'Euler contra Runge-Kutta 4 (y′ = y)': '2.71828',
  'Caída libre, medio segundo a medio segundo': '0.4 m',
  'La misma pila, tres resistencias': '0.0255319 A',
  '¿Vas demasiado deprisa?': 'Solo por autopista',
  'El péndulo: periodo y longitud': '1 m',
  'El ángulo que llega más lejos': '45',
  '¿Para a tiempo?': 'Choca',
  'El café que se enfría': '22',
  'Tiro con rozamiento del aire': '51.503',
  'La media, a mano': '7',
  'El mayor y el menor de una lista': '26',
  'Ordenar una lista (burbuja)': '[1; 2; 5; 7; 9]',
  'Desviación típica': '2',
  'El dato que más se repite': '3',
  'Tirar un dado 600 veces': '[95; 96; 87; 103; 111; 108]',
  'Recta de regresión': '2',
  '¿Está en el conjunto?': '5 está en A',
  'Múltiplos de 3 o de 5': '233168',
  'Tabla de verdad': '1',
  'Lo que tienen en común': '4',
  'Parejas que suman 10': '4',
  'La nota, con palabras': 'Notable',
  'Saludo según la hora': 'Buenas tardes, Ana',
  '¿Hay clase?': '¡Fin de semana!',
  'Año bisiesto': '2024 es bisiesto',
  'Precio de la entrada': '4.5',
  'Contar las vocales': '5',
  '¿Se lee igual al revés?': '«reconocer» se lee igual al revés',
  'Piedra, papel o tijera': 'Ganas: papel vence a piedra',
  'Fizz Buzz': '8',
  'Adivina el número': '6',
  'El viaje de un número (Collatz)': '111',
  'Torres de Hanói': '7',
  'La liebre y la tortuga': 'Gana la tortuga en el turno 22',
  'Un valor por defecto (n = 2)': '25',
  'Todos los datos que quieras (*datos)': '6',
  'Datos con nombre (**opciones)': 'Ana; edad = 14; nota = 9',
  'Una función que se llama a sí misma': '1024',
  'Una función dentro de otra': '5',
};

// Titles are sorted first, so the order of the gallery is free, but a title used twice fails
// because the table has it once. The number is fixed on purpose of the check: a new example needs
// its entry above and a new count here. The areas match only if none of them is empty.
test('the gallery has them all', () => {
  expect(ProgramaEjemplos.map((e) => e.titulo).toSorted()).toEqual(Object.keys(ESPERADO).toSorted());
  expect(ProgramaEjemplos).toHaveLength(64);
  expect(new Set(ProgramaEjemplos.map((e) => e.area))).toEqual(new Set(ProgramaEjemplos.AREAS));
});

// The title goes first in each pair because `%s` takes it as the name of the test.
test.each(ProgramaEjemplos.map((e) => [e.titulo, e] as const))('%s', (titulo, { prog, prueba: valores }) => {
  const corrida = prueba(prog, valores);
  expect(leido(corrida)).toBe(ESPERADO[titulo]);
  // Neither reading nor running an example may give a warning, even when its result is right.
  expect(compila(prog).avisos).toEqual([]);
  expect(corrida.avisos).toEqual([]);

  // What the fields show and give back is the same program.
  const vuelta = renueva(structuredClone(prog));
  // The walk writes into the fields, so it needs the clone: `prog` is built once and shared by all
  // who ask for it.
  recorre(vuelta.cuerpo, (r, padre) => {
    for (const [campo, que] of camposDe(r, padre)) {
      // Cases and the «en» of a «para cada» are read back as lists, the other fields as single
      // expressions. The `!` relies on `programaDe` having given each field its LaTeX.
      campo.txt = textoDeCampo(campo.tex!, { lista: que === 'caso' || que === 'en' });
    }
  });
  // The text made from the LaTeX may differ from the first one; the result may not.
  expect(leido(prueba(vuelta, valores))).toBe(ESPERADO[titulo]);
});
