import type { AreaRecetas } from './tipos';

export const DERIVADAS: AreaRecetas = {
  id: 'derivadas',
  t: 'Límites y derivadas',
  recetas: [
    {
      t: 'Derivada de una función',
      d: 'Cómo cambia en cada punto.',
      hoja: 'derivada(x^3-2x,x)=',
      py: `from sympy import diff, symbols

x = symbols('x')
print(diff(x**3 - 2*x, x))`,
      res: '3*x**2 - 2',
    },
    {
      t: 'Derivada de un producto',
      d: 'La regla del producto, hecha sola.',
      hoja: 'derivada(x^2*sen(x),x)=',
      py: `from sympy import diff, factor, sin, symbols

x = symbols('x')
print(factor(diff(x**2 * sin(x), x)))`,
      res: 'x*(x*cos(x) + 2*sin(x))',
    },
    {
      t: 'Segunda derivada',
      d: 'La derivada de la derivada: la curvatura, o la aceleración.',
      hoja: 'derivada(x^4,x,2)=',
      py: `from sympy import diff, symbols

x = symbols('x')
print(diff(x**4, x, 2))`,
      res: '12*x**2',
    },
    {
      t: 'Un límite famoso',
      d: 'El seno de un ángulo muy pequeño es casi el ángulo.',
      hoja: 'limite(sen(x)/x,x,0)=',
      py: `from sympy import limit, sin, symbols

x = symbols('x')
print(limit(sin(x) / x, x, 0))`,
      res: '1',
    },
    {
      t: 'Derivada con números',
      d: 'Sin fórmulas: la pendiente entre dos puntos muy cercanos.',
      py: `def f(x):
    return x**3 - 2*x

h = 1e-6
print(round((f(2 + h) - f(2 - h)) / (2 * h), 4))`,
      res: '10.0',
    },
    {
      t: 'Máximo de una función',
      d: 'Donde la derivada es cero.',
      py: `from sympy import diff, solve, symbols

x = symbols('x')
area = x * (20 - 2*x)
puntos = solve(diff(area, x), x)
print('x =', puntos[0], ' área =', area.subs(x, puntos[0]))`,
      res: 'x = 5  área = 50',
    },
    {
      t: 'Regla de la cadena',
      d: 'Se deriva lo de fuera y después lo de dentro.',
      hoja: 'derivada(sen(x^2),x)=',
      py: `from sympy import diff, sin, symbols

x = symbols('x')
print(diff(sin(x**2), x))`,
      res: '2*x*cos(x**2)',
    },
    {
      t: 'Derivadas parciales',
      d: 'Primero respecto de x y después de y.',
      py: `from sympy import diff, symbols

x, y = symbols('x y')
f = x**2*y + y**3
print(diff(f, x), '|', diff(f, y))`,
      res: '2*x*y | x**2 + 3*y**2',
    },
    {
      t: 'Recta tangente',
      d: 'A y = x² en x = 3.',
      py: `from sympy import diff, expand, symbols

x = symbols('x')
f, a = x**2, 3
print('y =', expand(f.subs(x, a) + diff(f, x).subs(x, a)*(x - a)))`,
      res: 'y = 6*x - 9',
    },
  ],
};

export const INTEGRALES: AreaRecetas = {
  id: 'integrales',
  t: 'Integrales',
  recetas: [
    {
      t: 'Primitiva',
      d: 'La función que tiene esa derivada.',
      hoja: 'integral(3x^2,x)=',
      py: `from sympy import integrate, symbols

x = symbols('x')
print(integrate(3*x**2, x))`,
      res: 'x**3',
    },
    {
      t: 'Área bajo una curva',
      d: 'La integral entre dos límites.',
      hoja: 'integral(x^2,x,0,3)=',
      py: `from sympy import integrate, symbols

x = symbols('x')
print(integrate(x**2, (x, 0, 3)))`,
      res: '9',
    },
    {
      t: 'Área de media onda',
      d: 'Bajo un arco del seno.',
      hoja: 'integral(sen(x),x,0,pi)=',
      py: `from sympy import integrate, pi, sin, symbols

x = symbols('x')
print(integrate(sin(x), (x, 0, pi)))`,
      res: '2',
    },
    {
      t: 'Regla de Simpson',
      d: 'Para funciones sin primitiva escrita, como la campana.',
      py: `from math import exp

def simpson(f, a, b, n):
    h = (b - a) / n
    suma = f(a) + f(b)
    for i in range(1, n):
        suma += (4 if i % 2 else 2) * f(a + i * h)
    return suma * h / 3

print(round(simpson(lambda x: exp(-x**2), 0, 1, 100), 6))`,
      res: '0.746824',
    },
    {
      t: 'Volumen de revolución',
      d: 'El de un cono, girando la recta y = x/2 alrededor del eje.',
      py: `from sympy import integrate, pi, symbols

x = symbols('x')
print(pi * integrate((x / 2)**2, (x, 0, 6)))`,
      res: '18*pi',
    },
    {
      t: 'Área entre dos curvas',
      d: 'Entre y = x e y = x², de 0 a 1.',
      hoja: 'integral(x-x^2,x,0,1)=',
      py: `from sympy import integrate, symbols

x = symbols('x')
print(integrate(x - x**2, (x, 0, 1)))`,
      res: '1/6',
    },
    {
      t: 'Una integral sin fin',
      d: 'El área bajo la campana de Gauss es una raíz de π.',
      py: `from sympy import exp, integrate, oo, symbols

x = symbols('x')
print(integrate(exp(-x**2), (x, -oo, oo)))`,
      res: 'sqrt(pi)',
    },
    {
      t: 'Longitud de una curva',
      d: 'La de y = x² entre 0 y 1, sumando mil trozos rectos.',
      py: `from math import hypot

n = 1000
puntos = [(i / n, (i / n)**2) for i in range(n + 1)]
print(round(sum(hypot(c - a, d - b) for (a, b), (c, d) in zip(puntos, puntos[1:])), 4))`,
      res: '1.4789',
    },
  ],
};

export const SERIES: AreaRecetas = {
  id: 'series',
  t: 'Sumas y series',
  recetas: [
    {
      t: 'Sumar del 1 al 100',
      d: 'Lo que Gauss hizo de niño.',
      hoja: 'Sum(k,k,1,100)=',
      py: 'print(sum(range(1, 101)))',
      res: '5050',
    },
    {
      t: 'Suma de cuadrados',
      d: 'Los diez primeros.',
      hoja: 'Sum(k^2,k,1,10)=',
      py: 'print(sum(k**2 for k in range(1, 11)))',
      res: '385',
    },
    {
      t: 'Serie de Taylor',
      d: 'Un polinomio que se parece a la función cerca de un punto.',
      py: `from sympy import exp, series, symbols

x = symbols('x')
print(series(exp(x), x, 0, 5))`,
      res: '1 + x + x**2/2 + x**3/6 + x**4/24 + O(x**5)',
    },
    {
      t: 'Una suma infinita',
      d: 'Los inversos de los cuadrados suman π²/6.',
      py: `from sympy import oo, summation, symbols

k = symbols('k')
print(summation(1 / k**2, (k, 1, oo)))`,
      res: 'pi**2/6',
    },
    {
      t: 'Progresión geométrica',
      d: 'Los granos de trigo del tablero de ajedrez.',
      hoja: '2^64-1=',
      py: 'print(2**64 - 1)',
      res: '18446744073709551615',
    },
    {
      t: 'Progresión aritmética',
      d: 'La suma de 3, 5, 7… hasta 21: cuántos, por la media del primero y el último.',
      hoja: '10*(3+21)/2=',
      py: 'print(sum(range(3, 22, 2)))',
      res: '120',
    },
    {
      t: 'El número e, término a término',
      d: 'Cada uno se divide entre un factorial más grande.',
      py: `from math import factorial

suma = 0
for n in range(8):
    suma += 1 / factorial(n)
    print(n, round(suma, 6))`,
      res: `0 1.0
1 2.0
2 2.5
3 2.666667
4 2.708333
5 2.716667
6 2.718056
7 2.718254`,
    },
  ],
};

export const DIFERENCIALES: AreaRecetas = {
  id: 'diferenciales',
  t: 'Ecuaciones diferenciales',
  recetas: [
    {
      t: 'Crecimiento exponencial',
      d: 'Crece más deprisa cuanto más hay.',
      py: `from sympy import Eq, Function, dsolve, symbols

t, k = symbols('t k')
y = Function('y')
print(dsolve(Eq(y(t).diff(t), k * y(t)), y(t)))`,
      res: 'Eq(y(t), C1*exp(k*t))',
    },
    {
      t: 'Un resorte',
      d: 'La segunda derivada devuelve la masa al centro.',
      py: `from sympy import Eq, Function, dsolve, symbols

t = symbols('t')
x = Function('x')
print(dsolve(Eq(x(t).diff(t, 2) + 4 * x(t), 0), x(t), ics={x(0): 1, x(t).diff(t).subs(t, 0): 0}))`,
      res: 'Eq(x(t), cos(2*t))',
    },
    {
      t: 'Método de Euler',
      d: 'Paso a paso, cuando no hay fórmula: el café que se enfría.',
      py: `temperatura, ambiente, k, paso = 90.0, 20.0, 0.1, 0.5
for minuto in range(0, 21, 5):
    print(f'{minuto:2d} min  {temperatura:.1f} °C')
    for _ in range(int(5 / paso)):
        temperatura += -k * (temperatura - ambiente) * paso`,
      res: ` 0 min  90.0 °C
 5 min  61.9 °C
10 min  45.1 °C
15 min  35.0 °C
20 min  29.0 °C`,
    },
    {
      t: 'Un café que se enfría',
      d: 'De 90 °C a una habitación de 20 °C, cada diez minutos.',
      py: `from math import exp

for t in range(0, 61, 10):
    print(t, 'min', round(20 + 70 * exp(-0.05 * t), 1), '°C')`,
      res: `0 min 90.0 °C
10 min 62.5 °C
20 min 45.8 °C
30 min 35.6 °C
40 min 29.5 °C
50 min 25.7 °C
60 min 23.5 °C`,
    },
    {
      t: 'Método de Runge-Kutta',
      d: "El de Euler con cuatro pendientes en cada paso: y' = y da casi el número e.",
      py: `def f(x, y):
    return y

x, y, h = 0, 1, 0.1
for _ in range(10):
    k1 = f(x, y)
    k2 = f(x + h/2, y + h*k1/2)
    k3 = f(x + h/2, y + h*k2/2)
    k4 = f(x + h, y + h*k3)
    y += h * (k1 + 2*k2 + 2*k3 + k4) / 6
    x += h
print(round(y, 6))`,
      res: '2.71828',
    },
  ],
};
