import type { AreaRecetas } from './tipos';

export const NUMEROS: AreaRecetas = {
  id: 'numeros',
  t: 'Números enteros',
  recetas: [
    {
      t: '¿Es primo?',
      d: 'Un número es primo cuando solo lo dividen el 1 y él mismo.',
      hoja: 'esprimo(97)=',
      py: `from sympy import isprime

print(isprime(97))`,
      res: 'True',
    },
    {
      t: 'Los primos hasta 50',
      d: 'La criba: cada primo tacha a sus múltiplos.',
      py: `limite = 50
es_primo = [True] * (limite + 1)
for n in range(2, limite + 1):
    if es_primo[n]:
        for multiplo in range(n * n, limite + 1, n):
            es_primo[multiplo] = False
print([n for n in range(2, limite + 1) if es_primo[n]])`,
      res: '[2, 3, 5, 7, 11, 13, 17, 19, 23, 29, 31, 37, 41, 43, 47]',
    },
    {
      t: 'Descomponer en factores primos',
      d: 'Todo entero es un producto de primos, y de una sola manera.',
      py: `from sympy import factorint

print(factorint(360))`,
      res: '{2: 3, 3: 2, 5: 1}',
    },
    {
      t: 'Los divisores de un número',
      d: 'Todos los que lo dividen sin resto.',
      hoja: 'divisores(28)=',
      py: `from sympy import divisors

print(divisors(28))`,
      res: '[1, 2, 4, 7, 14, 28]',
    },
    {
      t: 'Máximo común divisor',
      d: 'El mayor número que divide a los dos. Sirve para simplificar fracciones.',
      hoja: 'mcd(84,126)=',
      py: `from math import gcd

print(gcd(84, 126))`,
      res: '42',
    },
    {
      t: 'Mínimo común múltiplo',
      d: 'Cuándo vuelven a coincidir dos cosas que se repiten.',
      hoja: 'mcm(12,18)=',
      py: `from math import lcm

print(lcm(12, 18))`,
      res: '36',
    },
    {
      t: 'El resto de una división',
      d: 'Lo que sobra al repartir. Dice si un número es par, o qué día de la semana será.',
      hoja: 'mod(100,7)=',
      py: 'print(100 % 7)',
      res: '2',
    },
    {
      t: 'Sumar fracciones',
      d: 'Python también calcula con fracciones exactas, sin decimales.',
      hoja: '1/2+1/3=',
      py: `from fractions import Fraction

suma = Fraction(1, 2) + Fraction(1, 3)
print(round(float(suma), 6), '=', suma)`,
      res: '0.833333 = 5/6',
    },
    {
      t: 'Escribir en binario',
      d: 'El mismo número en la base de los ordenadores.',
      py: `print(f'{45:b}')
print(int('101101', 2))`,
      res: `101101
45`,
    },
    {
      t: 'La sucesión de Fibonacci',
      d: 'Cada término es la suma de los dos anteriores.',
      hoja: 'fib(12)=',
      py: `a, b = 0, 1
for _ in range(12):
    a, b = b, a + b
print(a)`,
      res: '144',
    },
  ],
};

export const ALGEBRA: AreaRecetas = {
  id: 'algebra',
  t: 'Álgebra',
  recetas: [
    {
      t: 'Factorizar un polinomio',
      d: 'Escribirlo como producto deja ver dónde se anula.',
      hoja: 'factor(x^2-5x+6)=',
      py: `from sympy import factor, symbols

x = symbols('x')
print(factor(x**2 - 5*x + 6))`,
      res: '(x - 3)*(x - 2)',
    },
    {
      t: 'Desarrollar una potencia',
      d: 'Quitar los paréntesis de un binomio al cubo.',
      hoja: 'desarrollar((x+2)^3)=',
      py: `from sympy import expand, symbols

x = symbols('x')
print(expand((x + 2)**3))`,
      res: 'x**3 + 6*x**2 + 12*x + 8',
    },
    {
      t: 'Simplificar una fracción',
      d: 'Se quita lo que se repite arriba y abajo.',
      hoja: 'simplificar((x^2-1)/(x-1))=',
      py: `from sympy import simplify, symbols

x = symbols('x')
print(simplify((x**2 - 1) / (x - 1)))`,
      res: 'x + 1',
    },
    {
      t: 'Fracciones simples',
      d: 'Partir un cociente en una suma de fracciones que se integran solas.',
      hoja: 'apart(1/(x^2-1))=',
      py: `from sympy import apart, symbols

x = symbols('x')
print(apart(1 / (x**2 - 1)))`,
      res: '-1/(2*(x + 1)) + 1/(2*(x - 1))',
    },
    {
      t: 'Dividir polinomios',
      d: 'El cociente y el resto, como con los números.',
      py: `from sympy import div, symbols

x = symbols('x')
cociente, resto = div(x**3 - 2*x + 1, x - 2, x)
print('cociente:', cociente)
print('resto:', resto)`,
      res: `cociente: x**2 + 2*x + 2
resto: 5`,
    },
    {
      t: 'Valor de un polinomio',
      d: 'Cambiar la letra por un número.',
      hoja: '2*3^2-4*3+1=',
      py: `x = 3
print(2*x**2 - 4*x + 1)`,
      res: '7',
    },
  ],
};

export const ECUACIONES: AreaRecetas = {
  id: 'ecuaciones',
  t: 'Ecuaciones',
  recetas: [
    {
      t: 'Ecuación de segundo grado',
      d: 'Sus dos soluciones exactas.',
      hoja: 'x^2-5x+6=0->',
      py: `from sympy import solve, symbols

x = symbols('x')
print(solve(x**2 - 5*x + 6, x))`,
      res: '[2, 3]',
    },
    {
      t: 'Sistema de dos ecuaciones',
      d: 'El punto en que se cortan dos rectas.',
      hoja: 'resolver(x+y=10,x-y=4)=',
      py: `from sympy import solve, symbols

x, y = symbols('x y')
print(solve([x + y - 10, x - y - 4], [x, y]))`,
      res: '{x: 7, y: 3}',
    },
    {
      t: 'Despejar una letra',
      d: 'La misma fórmula, con otra letra sola a la izquierda.',
      hoja: 'despejar(F=m*a,a)=',
      py: `from sympy import Eq, solve, symbols

F, m, a = symbols('F m a')
print(solve(Eq(F, m * a), a))`,
      res: '[F/m]',
    },
    {
      t: 'Ecuación exponencial',
      d: 'Cuántos periodos hacen falta para llegar a una cantidad.',
      hoja: 'ln(2)/ln(1.05)=',
      py: `from math import log

print(round(log(2) / log(1.05), 4))`,
      res: '14.2067',
    },
    {
      t: 'Una ecuación sin fórmula',
      d: 'Por bisección: se parte en dos el intervalo donde cambia el signo.',
      py: `from math import cos

def f(x):
    return cos(x) - x

a, b = 0.0, 1.0
while b - a > 1e-10:
    m = (a + b) / 2
    if f(a) * f(m) <= 0:
        b = m
    else:
        a = m
print(round(a, 6))`,
      res: '0.739085',
    },
    {
      t: 'Inecuación',
      d: 'Los valores de x que la cumplen.',
      py: `from sympy import solveset, symbols, S

x = symbols('x', real=True)
print(solveset(x**2 - 4 < 0, x, S.Reals))`,
      res: 'Interval.open(-2, 2)',
    },
  ],
};
