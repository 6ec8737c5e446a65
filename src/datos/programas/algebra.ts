import type { ProgramaGuardado } from './tipos';

export const ALGEBRA: ProgramaGuardado[] = [
  {
    titulo: 'Ecuación de segundo grado',
    d: 'Dice cuántas soluciones reales tiene ax² + bx + c = 0, y cuáles son.',
    nivel: 1,
    nombre: 'segundoGrado',
    params: ['a', 'b', 'c'],
    codigo: `D := b^2 - 4*a*c
si D < 0
  devolver "No tiene soluciones reales"
si no, si D = 0
  x := -b/(2*a)
  devolver "Una solución doble: x = {x}"
si no
  x_1 := (-b + sqrt(D))/(2*a)
  x_2 := (-b - sqrt(D))/(2*a)
  devolver "x = {x_1} y x = {x_2}"`,
    prueba: { a: '1', b: '-5', c: '6' },
  },
  {
    titulo: 'El punto más bajo de una parábola',
    d: 'Prueba valores de x y se queda con el que da la y más pequeña.',
    nivel: 1,
    nombre: 'masBajo',
    codigo: `menor := 1000
para x desde 0 hasta 5 paso 0.5
  y := x^2 - 4*x + 1
  si y < menor
    menor := y
    donde := x
mostrar "El punto más bajo está en x = {donde}"
devolver menor`,
  },
  {
    titulo: 'Sistema de dos ecuaciones (Cramer)',
    d: 'Resuelve ax + by = e, cx + dy = f con determinantes.',
    nivel: 2,
    nombre: 'cramer',
    params: ['a', 'b', 'c', 'd', 'e_1', 'f_1'],
    codigo: `D := a*d - b*c
si D = 0
  devolver "No tiene una solución única"
x := (e_1*d - b*f_1)/D
y := (a*f_1 - e_1*c)/D
devolver [x, y]`,
    prueba: { a: '2', b: '1', c: '1', d: '-1', e_1: '7', f_1: '2' },
  },
  {
    titulo: 'Una raíz por bisección',
    d: 'Parte el intervalo por la mitad hasta encerrar la solución de x³ − x − 2 = 0.',
    nivel: 2,
    nombre: 'biseccion',
    codigo: `f(x) := x^3 - x - 2
a := 1
b := 2
repetir
  m := (a + b)/2
  si f(a)*f(m) <= 0
    b := m
  si no
    a := m
hasta que b - a < 10^(-8)
devolver (a + b)/2`,
  },
  {
    titulo: 'Método de Newton',
    d: 'Sigue la tangente hasta la raíz de x² − 2: sale √2.',
    nivel: 2,
    nombre: 'newton',
    codigo: `f(x) := x^2 - 2
x := 1
repetir 6 veces
  pendiente := 2*x
  x := x - f(x)/pendiente
  mostrar x
devolver x`,
  },
  {
    titulo: 'Derivada con un cociente pequeño',
    d: 'La pendiente de x³ en un punto, con puntos cada vez más cercanos.',
    nivel: 2,
    nombre: 'pendienteEn',
    params: ['x'],
    codigo: `función cubo(t)
  devolver t^3
h := 1
repetir 5 veces
  h := h/10
  p := (cubo(x + h) - cubo(x - h))/(2*h)
  mostrar "h = {h}   pendiente = {p}"
devolver p`,
    prueba: { x: '2' },
  },
  {
    titulo: 'Área bajo una curva (trapecios)',
    d: 'El área bajo x² entre 0 y 1, sumando trapecios.',
    nivel: 2,
    nombre: 'trapecios',
    params: ['n'],
    codigo: `f(x) := x^2
h := 1/n
S := (f(0) + f(1))/2
para k desde 1 hasta n - 1
  S := S + f(k*h)
devolver S*h`,
    prueba: { n: '100' },
  },
  {
    titulo: 'Área bajo una curva (Simpson)',
    d: 'El área bajo sen x entre 0 y π, con parábolas: casi exacta con muy pocos puntos.',
    nivel: 3,
    nombre: 'simpson',
    params: ['n'],
    codigo: `h := pi/n
S := sin(0) + sin(pi)
para k desde 1 hasta n - 1
  si k mod 2 = 1
    S := S + 4*sin(k*h)
  si no
    S := S + 2*sin(k*h)
devolver S*h/3`,
    prueba: { n: '10' },
  },
];
