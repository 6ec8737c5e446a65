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
    {
      t: 'De binario a decimal',
      d: 'Cada cifra vale el doble que la de su derecha.',
      py: "print(int('101101', 2))",
      res: '45',
    },
    {
      t: 'Un decimal como fracción',
      d: 'Con el numerador y el denominador más pequeños.',
      py: `from fractions import Fraction

print(Fraction('0.375'))`,
      res: '3/8',
    },
    {
      t: 'El método de Euclides',
      d: 'Se divide una y otra vez hasta que no sobra nada.',
      py: `a, b = 252, 105
while b:
    print(a, '=', a // b, '·', b, '+', a % b)
    a, b = b, a % b
print('mcd:', a)`,
      res: `252 = 2 · 105 + 42
105 = 2 · 42 + 21
42 = 2 · 21 + 0
mcd: 21`,
    },
    {
      t: 'Números perfectos',
      d: 'Los que son la suma de sus otros divisores.',
      py: `for n in range(2, 1000):
    if sum(d for d in range(1, n) if n % d == 0) == n:
        print(n)`,
      res: `6
28
496`,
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
    {
      t: 'Juntar dos fracciones',
      d: 'Con su común denominador.',
      hoja: 'together(1/x+1/(x+1))=',
      py: `from sympy import symbols, together

x = symbols('x')
print(together(1/x + 1/(x + 1)))`,
      res: '(2*x + 1)/(x*(x + 1))',
    },
    {
      t: 'Quitar la raíz de abajo',
      d: 'Se multiplica arriba y abajo por lo mismo.',
      py: `from sympy import radsimp, sqrt

print(radsimp(1/(sqrt(3) - 1)))`,
      res: '(1 + sqrt(3))/2',
    },
    {
      t: 'Las raíces de un polinomio',
      d: 'Cada una con cuántas veces se repite.',
      py: `from sympy import roots, symbols

x = symbols('x')
print(roots(x**3 - 5*x**2 + 7*x - 3, x))`,
      res: '{3: 1, 1: 2}',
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
    {
      t: 'Sistema de tres ecuaciones',
      d: 'Con tres incógnitas.',
      hoja: 'linsolve(x+y+z=6,x-y=0,z=2,x,y,z)=',
      py: `from sympy import linsolve, symbols

x, y, z = symbols('x y z')
print(linsolve([x + y + z - 6, x - y, z - 2], x, y, z))`,
      res: '{(2, 2, 2)}',
    },
    {
      t: 'Una proporción',
      d: 'Qué número es a 20 como 3 es a 4.',
      hoja: 'solve(3/4=x/20,x)=',
      py: `from sympy import Rational, solve, symbols

x = symbols('x')
print(solve(Rational(3, 4) - x/20, x))`,
      res: '[15]',
    },
    {
      t: 'Partir por la mitad',
      d: 'Se encierra la solución de x³ = x + 1 entre dos números cada vez más cercanos.',
      py: `def f(x):
    return x**3 - x - 1

a, b = 1.0, 2.0
while b - a > 1e-6:
    medio = (a + b) / 2
    if f(a) * f(medio) <= 0:
        b = medio
    else:
        a = medio
print(round(a, 4))`,
      res: '1.3247',
    },
  ],
};
