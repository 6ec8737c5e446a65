import type { ProgramaGuardado } from './tipos';

export const SUPERPODERES: ProgramaGuardado[] = [
  {
    titulo: 'Un valor por defecto (n = 2)',
    d: 'Si no dices el exponente, es 2: potenciaDe(5) da 25 y potenciaDe(5, 3) da 125.',
    nivel: 1,
    nombre: 'potenciaDe',
    params: ['x', 'n = 2'],
    codigo: `r := 1
repetir n veces
  r := r*x
devolver r`,
    prueba: { x: '5' },
  },
  {
    titulo: 'Todos los datos que quieras (*datos)',
    d: 'mediaDe(4, 8), mediaDe(4, 8, 6)…: el asterisco recoge los que lleguen, como *args en Python.',
    nivel: 2,
    nombre: 'mediaDe',
    params: ['*datos'],
    codigo: `S := 0
n := 0
para cada x en datos
  S := S + x
  n := n + 1
si n = 0
  devolver 0
devolver S/n`,
    prueba: { datos: '4, 8, 6' },
  },
  {
    titulo: 'Datos con nombre (**opciones)',
    d: 'ficha("Ana", edad = 14, nota = 9): cada opción llega con su nombre, como **kwargs en Python.',
    nivel: 2,
    nombre: 'ficha',
    params: ['quien', '**opciones'],
    codigo: `texto := "{quien}"
para cada dato en opciones
  texto := "{texto}; {dato}"
devolver texto`,
    prueba: { quien: '"Ana"', opciones: 'edad = 14, nota = 9' },
  },
  {
    titulo: 'Una función que se llama a sí misma',
    d: 'potenciaRapida(2, 10) parte el exponente por la mitad en cada llamada.',
    nivel: 3,
    nombre: 'potenciaRapida',
    params: ['x', 'n'],
    codigo: `si n = 0
  devolver 1
si n mod 2 = 1
  devolver x*potenciaRapida(x, n - 1)
mitad := potenciaRapida(x, n/2)
devolver mitad*mitad`,
    prueba: { x: '2', n: '10' },
  },
  {
    titulo: 'Una función dentro de otra',
    d: 'La distancia entre dos puntos, con su propia función para elevar al cuadrado.',
    nivel: 2,
    nombre: 'distanciaEntre',
    params: ['x_1', 'y_1', 'x_2', 'y_2'],
    codigo: `función cuadrado(t)
  devolver t*t
devolver sqrt(cuadrado(x_2 - x_1) + cuadrado(y_2 - y_1))`,
    prueba: { x_1: '1', y_1: '2', x_2: '4', y_2: '6' },
  },
];
