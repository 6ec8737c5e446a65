import type { ProgramaGuardado } from './tipos';

export const JUEGOS: ProgramaGuardado[] = [
  {
    titulo: 'Piedra, papel o tijera',
    d: 'Dice quién gana con lo que saca cada uno.',
    nivel: 1,
    nombre: 'quienGana',
    params: ['yo', 'rival'],
    codigo: `si yo = rival
  devolver "Empate"
según yo
  caso "piedra"
    pierde := "tijera"
  caso "papel"
    pierde := "piedra"
  caso "tijera"
    pierde := "papel"
  en otro caso
    devolver "Escribe piedra, papel o tijera"
si rival = pierde
  devolver "Ganas: {yo} vence a {rival}"
si no
  devolver "Pierdes: {rival} vence a {yo}"`,
    prueba: { yo: '"papel"', rival: '"piedra"' },
  },
  {
    titulo: 'Fizz Buzz',
    d: 'El juego de contar: «Fizz» si se divide entre 3, «Buzz» si entre 5, y los dos si entre 15.',
    nivel: 1,
    nombre: 'fizzBuzz',
    codigo: `puntos := 0
para k desde 1 hasta 15
  si k mod 15 = 0
    mostrar "Fizz Buzz"
    puntos := puntos + 2
  si no, si k mod 3 = 0
    mostrar "Fizz"
    puntos := puntos + 1
  si no, si k mod 5 = 0
    mostrar "Buzz"
    puntos := puntos + 1
  si no
    mostrar "{k}"
devolver puntos`,
  },
  {
    titulo: 'Adivina el número',
    d: 'Pregunta siempre por el del medio: nunca necesita más de 7 intentos del 1 al 100.',
    nivel: 2,
    nombre: 'adivina',
    params: ['secreto'],
    codigo: `desde := 1
hasta := 100
intentos := 0
repetir
  intentos := intentos + 1
  digo := floor((desde + hasta)/2)
  si digo < secreto
    mostrar "{digo}: es mayor"
    desde := digo + 1
  si no, si digo > secreto
    mostrar "{digo}: es menor"
    hasta := digo - 1
hasta que digo = secreto
mostrar "¡Es el {digo}!"
devolver intentos`,
    prueba: { secreto: '73' },
  },
  {
    titulo: 'El viaje de un número (Collatz)',
    d: 'Si es par, la mitad; si no, el triple más uno. Nadie sabe por qué siempre acaba en 1.',
    nivel: 1,
    nombre: 'collatz',
    params: ['n'],
    codigo: `pasos := 0
mientras n > 1
  si n mod 2 = 0
    n := n/2
  si no
    n := 3*n + 1
  pasos := pasos + 1
devolver pasos`,
    prueba: { n: '27' },
  },
  {
    titulo: 'Torres de Hanói',
    d: 'Cómo pasar los discos de un poste a otro sin poner uno grande sobre uno pequeño.',
    nivel: 3,
    nombre: 'hanoi',
    params: ['n'],
    codigo: `función pasa(discos, de, a, por)
  si discos = 0
    devolver 0
  antes := pasa(discos - 1, de, por, a)
  mostrar "Disco {discos}: de {de} a {a}"
  despues := pasa(discos - 1, por, a, de)
  devolver antes + 1 + despues
devolver pasa(n, "A", "C", "B")`,
    prueba: { n: '3' },
  },
  {
    titulo: 'La liebre y la tortuga',
    d: 'Una carrera con un dado: la tortuga no para, la liebre corre mucho y se duerme. Cambia la semilla.',
    nivel: 3,
    nombre: 'carrera',
    params: ['semilla = 3'],
    codigo: `tortuga := 0
liebre := 0
dormida := 0
turno := 0
azar := semilla
mientras tortuga < 30 ∧ liebre < 30
  turno := turno + 1
  azar := (azar*16807) mod 2147483647
  dado := floor(azar/2147483647*6) + 1
  según dado
    caso 1, 2
      tortuga := tortuga + 1
    caso 3..5
      tortuga := tortuga + 2
    caso 6
      tortuga := tortuga + 3
  si dormida > 0
    dormida := dormida - 1
  si no, si dado = 1
    dormida := 4
    mostrar "Turno {turno}: la liebre se duerme"
  si no
    liebre := liebre + dado
si tortuga >= 30 ∧ liebre >= 30
  devolver "Empate en el turno {turno}"
si no, si tortuga >= 30
  devolver "Gana la tortuga en el turno {turno}"
si no
  devolver "Gana la liebre en el turno {turno}"`,
  },
];
