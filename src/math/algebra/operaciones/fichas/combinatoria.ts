/*
 * Describes the counting operations as data: how many arrangements exist, which ones they are, and
 * related results such as the pigeonhole principle and Pascal's triangle. Every entry sets
 * alInstante, and each sample uses the same keys as its fields. Inputs that a given choice does
 * not need stay in the sample as empty strings.
 */
import { eleccion, type Ficha, numero, texto } from '../campos';

/**
 * Used by grupos_listar only. The subconjuntos entry builds another field with the same key,
 * because its hint differs: there the list may be left empty and n given instead.
 */
const elementos = texto('elementos', 'Elementos', 'Separados por comas, o letras pegadas: abcd.');

/**
 * The tipo keys are spelled the same in conteo and grupos_listar where both offer a case, but
 * grupos_listar has no factorial, circular or repeated-element option. Samples worked out:
 * choosing 3 of 10 gives 120, and pairs from a, b, c, d give 6. Repetitions are entered as the
 * count of each distinct letter: banana has 3, 2 and 1, so 6!/(3!·2!·1!) = 60 anagrams. With 10
 * objects in 3 boxes, some box holds at least 4, since 3 in each would place only 9.
 */
export const combinatoria: Ficha[] = [
  {
    id: 'conteo',
    nombre: 'Contar: variaciones, permutaciones y combinaciones',
    descripcion: 'Cuántas formas hay de elegir u ordenar, con la fórmula y un ejemplo. El número sale entero.',
    alInstante: true,
    campos: [
      eleccion('tipo', 'Qué se cuenta', {
        combinaciones: 'Combinaciones: elegir r de n, sin orden',
        variaciones: 'Variaciones: elegir r de n, con orden',
        permutaciones: 'Permutaciones: ordenar los n',
        combinaciones_con_repeticion: 'Combinaciones con repetición',
        variaciones_con_repeticion: 'Variaciones con repetición',
        permutaciones_con_repeticion: 'Permutaciones con elementos repetidos',
        permutaciones_circulares: 'Permutaciones circulares (mesa redonda)',
        factorial: 'Factorial',
      }),
      numero('n', 'n, cuántos hay'),
      numero('r', 'r, cuántos se eligen', 'En permutaciones y factorial no hace falta.'),
      texto('repeticiones', 'Repeticiones', 'Solo con elementos repetidos. BANANA son 3, 2, 1.'),
    ],
    ejemplo: { tipo: 'combinaciones', n: '10', r: '3', repeticiones: '' },
  },
  {
    id: 'grupos_listar',
    nombre: 'Escribir todos los grupos',
    descripcion: 'Uno por uno, los grupos que se pueden formar con unos pocos elementos.',
    alInstante: true,
    campos: [
      elementos,
      eleccion('tipo', 'Grupos', {
        variaciones: 'Variaciones: importa el orden',
        combinaciones: 'Combinaciones: no importa el orden',
        permutaciones: 'Permutaciones: todos los elementos',
        variaciones_con_repeticion: 'Variaciones con repetición',
        combinaciones_con_repeticion: 'Combinaciones con repetición',
      }),
      numero('r', 'Cuántos en cada grupo'),
    ],
    ejemplo: { elementos: 'a, b, c, d', tipo: 'combinaciones', r: '2' },
  },
  {
    id: 'anagramas',
    nombre: 'Anagramas',
    descripcion: 'Cuántas palabras distintas salen al mover las letras de una, y cuáles son.',
    alInstante: true,
    campos: [texto('palabra', 'Palabra')],
    ejemplo: { palabra: 'banana' },
  },
  {
    id: 'subconjuntos',
    nombre: 'Subconjuntos',
    descripcion: 'Cuántos subconjuntos tiene un conjunto, cuántos de un tamaño y cuáles son.',
    alInstante: true,
    campos: [
      texto('elementos', 'Elementos', 'Separados por comas. Vacío: solo se cuenta.'),
      numero('n', 'n, cuántos elementos', 'Solo si no los has escrito.'),
      numero('k', 'De tamaño k (opcional)'),
    ],
    ejemplo: { elementos: 'a, b, c', n: '', k: '' },
  },
  {
    id: 'palomar',
    nombre: 'Principio del palomar',
    descripcion: 'Cuántos objetos caen por fuerza en una misma caja.',
    alInstante: true,
    campos: [
      numero('objetos', 'Objetos'),
      numero('cajas', 'Cajas'),
      numero('garantizar', 'Para garantizar k juntos (opcional)'),
    ],
    ejemplo: { objetos: '10', cajas: '3', garantizar: '' },
  },
  {
    id: 'triangulo_pascal',
    nombre: 'Triángulo de Pascal',
    descripcion: 'Hasta la fila n, con el desarrollo de (a + b)ⁿ.',
    alInstante: true,
    campos: [numero('n', 'Última fila', 'De 0 a 20.'), numero('k', 'Resaltar el lugar k (opcional)')],
    ejemplo: { n: '6', k: '' },
  },
];
