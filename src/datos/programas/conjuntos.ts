import type { ProgramaGuardado } from './tipos';

export const CONJUNTOS: ProgramaGuardado[] = [
  {
    titulo: '¿Está en el conjunto?',
    d: 'Pregunta si un número es uno de los del conjunto, y lo dibuja.',
    nivel: 1,
    nombre: 'estaDentro',
    params: ['x'],
    codigo: `A := {2, 3, 5, 7}
si x ∈ A
  devolver "{x} está en A"
si no
  devolver "{x} no está en A"`,
    prueba: { x: '5' },
  },
  {
    titulo: 'Múltiplos de 3 o de 5',
    d: 'Suma todos los números menores que 1000 que se dividen entre 3 o entre 5.',
    nivel: 1,
    nombre: 'multiplos',
    codigo: `S := 0
para k desde 1 hasta 999
  si k mod 3 = 0 ∨ k mod 5 = 0
    S := S + k
devolver S`,
  },
  {
    titulo: 'Tabla de verdad',
    d: 'Todas las combinaciones de p y q, y cuándo se cumple «p y no q».',
    nivel: 2,
    nombre: 'tablaVerdad',
    codigo: `ciertas := 0
para cada p en 1, 0
  para cada q en 1, 0
    si p = 1 ∧ ¬(q = 1)
      r := 1
      ciertas := ciertas + 1
    si no
      r := 0
    mostrar "p = {p}   q = {q}   resultado = {r}"
devolver ciertas`,
  },
  {
    titulo: 'Lo que tienen en común',
    d: 'Recorre un conjunto y cuenta los elementos que también están en el otro.',
    nivel: 2,
    nombre: 'enComun',
    codigo: `A := {1, 2, 3, 4, 6, 12}
B := {1, 2, 3, 6, 9, 18}
n := 0
para cada x en A
  si x ∈ B
    n := n + 1
    mostrar x
devolver n`,
  },
  {
    titulo: 'Parejas que suman 10',
    d: 'Dos ciclos, uno dentro de otro, prueban todas las parejas de números distintos.',
    nivel: 2,
    nombre: 'parejas',
    codigo: `cuantas := 0
para a desde 1 hasta 9
  para b desde a + 1 hasta 9
    si a + b ≠ 10
      continuar
    cuantas := cuantas + 1
    mostrar "{a} y {b}"
devolver cuantas`,
  },
];
