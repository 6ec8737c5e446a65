import type { ProgramaGuardado } from './tipos';

export const SERIES: ProgramaGuardado[] = [
  {
    titulo: 'Fibonacci',
    d: 'Cada número es la suma de los dos anteriores: 1, 1, 2, 3, 5, 8…',
    nivel: 1,
    nombre: 'fibonacciDe',
    params: ['n'],
    codigo: `a := 0
b := 1
repetir n veces
  c := a + b
  a := b
  b := c
devolver a`,
    prueba: { n: '10' },
  },
  {
    titulo: 'Interés compuesto, año a año',
    d: 'Cómo crece un ahorro cuando los intereses también dan intereses.',
    nivel: 1,
    nombre: 'ahorro',
    params: ['capital', 'interes', 'anos'],
    codigo: `para t desde 1 hasta anos
  capital := capital*(1 + interes/100)
  mostrar "Año {t}: {capital} €"
devolver capital`,
    prueba: { capital: '1000', interes: '5', anos: '10' },
  },
  {
    titulo: 'La suma de 1/k²',
    d: 'Se acerca a π²/6 cuantos más términos se suman.',
    nivel: 1,
    nombre: 'basilea',
    params: ['n'],
    codigo: `S := 0
para k desde 1 hasta n
  S := S + 1/k^2
devolver S`,
    prueba: { n: '1000' },
  },
  {
    titulo: 'π con la serie de Leibniz',
    d: '4·(1 − 1/3 + 1/5 − 1/7 + …): sencilla, y muy lenta.',
    nivel: 2,
    nombre: 'leibniz',
    params: ['n'],
    codigo: `S := 0
signo := 1
para k desde 1 hasta n
  S := S + signo/(2*k - 1)
  signo := -signo
devolver 4*S`,
    prueba: { n: '1000' },
  },
  {
    titulo: 'Raíz cuadrada como en Babilonia',
    d: 'La media entre un número y su cociente se acerca a la raíz a pasos de gigante.',
    nivel: 1,
    nombre: 'raizDe',
    params: ['a'],
    codigo: `x := a
repetir
  anterior := x
  x := (x + a/x)/2
  mostrar x
hasta que abs(x - anterior) < 10^(-9)
devolver x`,
    prueba: { a: '10' },
  },
  {
    titulo: 'sen x por su serie de Maclaurin',
    d: 'x − x³/3! + x⁵/5! − …, con tantos términos como digas.',
    nivel: 2,
    nombre: 'senMaclaurin',
    params: ['x', 'n = 10'],
    codigo: `termino := x
S := x
para k desde 1 hasta n - 1
  termino := -termino*x^2/(2*k*(2*k + 1))
  S := S + termino
devolver S`,
    prueba: { x: '1' },
  },
  {
    titulo: 'eˣ por su serie',
    d: 'Suma xᵏ/k! hasta que lo que falta ya no se nota.',
    nivel: 2,
    nombre: 'expSerie',
    params: ['x'],
    codigo: `termino := 1
S := 1
k := 0
mientras abs(termino) > 10^(-10)
  k := k + 1
  termino := termino*x/k
  S := S + termino
devolver S`,
    prueba: { x: '1' },
  },
  {
    titulo: 'Onda cuadrada con una serie de Fourier',
    d: 'Suma de senos que dibuja una onda cuadrada: prueba a representarla.',
    nivel: 3,
    nombre: 'ondaCuadrada',
    params: ['x', 'n = 15'],
    codigo: `S := 0
para k desde 1 hasta n
  m := 2*k - 1
  S := S + sin(m*x)/m
devolver 4/pi*S`,
    prueba: { x: 'pi/2' },
  },
  {
    titulo: 'Euler contra Runge-Kutta 4 (y′ = y)',
    d: 'Dos maneras de seguir la misma ecuación diferencial: ¿cuál se acerca más a e?',
    nivel: 3,
    nombre: 'rungeKutta',
    codigo: `f(y) := y
h := 0.1
euler := 1
y := 1
repetir 10 veces
  euler := euler + h*f(euler)
  k_1 := f(y)
  k_2 := f(y + h*k_1/2)
  k_3 := f(y + h*k_2/2)
  k_4 := f(y + h*k_3)
  y := y + h*(k_1 + 2*k_2 + 2*k_3 + k_4)/6
mostrar "Euler: {euler}"
mostrar "Runge-Kutta 4: {y}"
devolver y`,
  },
];
