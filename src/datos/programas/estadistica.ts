import type { ProgramaGuardado } from './tipos';

export const ESTADISTICA: ProgramaGuardado[] = [
  {
    titulo: 'La media, a mano',
    d: 'Suma los datos uno a uno y divide entre cuántos son.',
    nivel: 1,
    nombre: 'notaMedia',
    codigo: `suma := 0
cuantos := 0
para cada x en 7, 5, 9, 6, 8
  suma := suma + x
  cuantos := cuantos + 1
devolver suma/cuantos`,
  },
  {
    titulo: 'El mayor y el menor de una lista',
    d: 'Recorre los datos y guarda el más grande y el más pequeño.',
    nivel: 1,
    nombre: 'extremos',
    codigo: `datos := [12, 5, 31, 8, 27]
mayor := datos[1]
menor := datos[1]
para cada x en datos
  si x > mayor
    mayor := x
  si x < menor
    menor := x
mostrar "Del {menor} al {mayor}"
devolver mayor - menor`,
  },
  {
    titulo: 'Ordenar una lista (burbuja)',
    d: 'Cambia de sitio los vecinos que están al revés, hasta que no queda ninguno.',
    nivel: 2,
    nombre: 'ordenada',
    codigo: `v := [5, 2, 9, 1, 7]
n := length(v)
para i desde 1 hasta n - 1
  para j desde 1 hasta n - i
    si v[j] > v[j + 1]
      guardado := v[j]
      v[j] := v[j + 1]
      v[j + 1] := guardado
devolver v`,
  },
  {
    titulo: 'Desviación típica',
    d: 'Cuánto se separan los datos de su media.',
    nivel: 2,
    nombre: 'desviacionDe',
    codigo: `datos := [2, 4, 4, 4, 5, 5, 7, 9]
n := length(datos)
S := 0
para cada x en datos
  S := S + x
m := S/n
Q := 0
para cada x en datos
  Q := Q + (x - m)^2
devolver sqrt(Q/n)`,
  },
  {
    titulo: 'El dato que más se repite',
    d: 'Cuenta cada dato y se queda con el que más veces sale.',
    nivel: 2,
    nombre: 'masRepetido',
    codigo: `datos := [3, 5, 3, 8, 5, 3]
record := 0
para cada x en datos
  veces := 0
  para cada y en datos
    si y = x
      veces := veces + 1
  si veces > record
    record := veces
    ganador := x
mostrar "El {ganador} sale {record} veces"
devolver ganador`,
  },
  {
    titulo: 'Tirar un dado 600 veces',
    d: 'Cuenta cuántas veces sale cada cara. Cambia la semilla y saldrán otras tiradas.',
    nivel: 3,
    nombre: 'dado',
    params: ['semilla = 7'],
    codigo: `caras := [0, 0, 0, 0, 0, 0]
azar := semilla
repetir 600 veces
  azar := (azar*16807) mod 2147483647
  cara := floor(azar/2147483647*6) + 1
  caras[cara] := caras[cara] + 1
devolver caras`,
  },
  {
    titulo: 'Recta de regresión',
    d: 'La recta que pasa más cerca de todos los puntos.',
    nivel: 3,
    nombre: 'regresion',
    codigo: `x := [1, 2, 3, 4, 5]
y := [3, 5, 7, 9, 11]
n := length(x)
A := 0
B := 0
C := 0
D := 0
para k desde 1 hasta n
  A := A + x[k]
  B := B + y[k]
  C := C + x[k]*y[k]
  D := D + x[k]^2
m := (n*C - A*B)/(n*D - A^2)
b := (B - m*A)/n
mostrar "y = {m}·x + {b}"
devolver m`,
  },
];
