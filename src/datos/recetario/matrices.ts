import type { AreaRecetas } from './tipos';

export const MATRICES: AreaRecetas = {
  id: 'matrices',
  t: 'Matrices y vectores',
  recetas: [
    {
      t: 'Determinante',
      d: 'Si no es cero, la matriz tiene inversa.',
      hoja: 'det([2,1;5,3])=',
      py: `from sympy import Matrix

print(Matrix([[2, 1], [5, 3]]).det())`,
      res: '1',
    },
    {
      t: 'Matriz inversa',
      d: 'La que multiplicada por ella da la identidad.',
      hoja: '[2,1;5,3]^(-1)=',
      py: `from sympy import Matrix

print(Matrix([[2, 1], [5, 3]]).inv().tolist())`,
      res: '[[3, -1], [-5, 2]]',
    },
    {
      t: 'Producto de matrices',
      d: 'Filas por columnas.',
      hoja: '[1,2;3,4]*[0,1;1,0]=',
      py: `from sympy import Matrix

print((Matrix([[1, 2], [3, 4]]) * Matrix([[0, 1], [1, 0]])).tolist())`,
      res: '[[2, 1], [4, 3]]',
    },
    {
      t: 'Rango',
      d: 'Cuántas filas dicen algo nuevo.',
      hoja: 'rango([1,2,3;2,4,6;1,0,1])=',
      py: `from sympy import Matrix

print(Matrix([[1, 2, 3], [2, 4, 6], [1, 0, 1]]).rank())`,
      res: '2',
    },
    {
      t: 'Valores propios',
      d: 'Los factores por los que la matriz solo estira.',
      py: `from sympy import Matrix

print(Matrix([[4, 1], [2, 3]]).eigenvals())`,
      res: '{5: 1, 2: 1}',
    },
    {
      t: 'Sistema por el método de Gauss',
      d: 'La matriz ampliada, hasta que se lee la solución.',
      hoja: 'rref([1,1,10;1,-1,4])=',
      py: `from sympy import Matrix

escalonada, pivotes = Matrix([[1, 1, 10], [1, -1, 4]]).rref()
print(escalonada.tolist())`,
      res: '[[1, 0, 7], [0, 1, 3]]',
    },
    {
      t: 'Producto escalar',
      d: 'Cero cuando los vectores son perpendiculares.',
      hoja: 'dot([1,2,3],[4,5,6])=',
      py: `u = [1, 2, 3]
v = [4, 5, 6]
print(sum(a * b for a, b in zip(u, v)))`,
      res: '32',
    },
    {
      t: 'Producto cruz',
      d: 'Un vector perpendicular a los dos.',
      hoja: 'cross([1,2,3],[4,5,6])=',
      py: `from sympy import Matrix

print(list(Matrix([1, 2, 3]).cross(Matrix([4, 5, 6]))))`,
      res: '[-3, 6, -3]',
    },
    {
      t: 'Módulo de un vector',
      d: 'Su longitud.',
      hoja: 'norm([2,3,6])=',
      py: `from math import sqrt

print(sqrt(sum(c**2 for c in [2, 3, 6])))`,
      res: '7.0',
    },
    {
      t: 'Ángulo entre dos vectores',
      d: 'En grados.',
      hoja: 'angulo([1,0],[1,1])=deg',
      py: `from math import acos, degrees, hypot

u, v = (1, 0), (1, 1)
escalar = u[0] * v[0] + u[1] * v[1]
print(round(degrees(acos(escalar / (hypot(*u) * hypot(*v)))), 4))`,
      res: '45.0',
    },
    {
      t: 'Regla de Cramer',
      d: 'Cada incógnita es un cociente de determinantes.',
      py: `from sympy import Matrix

A, b = Matrix([[2, 1], [1, 3]]), Matrix([5, 10])
for i, letra in enumerate('xy'):
    Ai = A.copy()
    Ai[:, i] = b
    print(letra, '=', Ai.det() / A.det())`,
      res: `x = 1
y = 3`,
    },
    {
      t: 'Potencia de una matriz',
      d: 'Las de esta dan los números de Fibonacci.',
      py: `from sympy import Matrix

print((Matrix([[1, 1], [1, 0]])**10).tolist())`,
      res: '[[89, 55], [55, 34]]',
    },
  ],
};

export const COMPLEJOS: AreaRecetas = {
  id: 'complejos',
  t: 'Números complejos',
  recetas: [
    {
      t: 'Multiplicar complejos',
      d: 'Como binomios, con i² = −1.',
      hoja: '(2+3i)*(1-i)=',
      py: 'print((2 + 3j) * (1 - 1j))',
      res: '(5+1j)',
    },
    {
      t: 'Módulo de un complejo',
      d: 'Su distancia al cero.',
      hoja: '|3+4i|=',
      py: 'print(abs(3 + 4j))',
      res: '5.0',
    },
    {
      t: 'Forma polar',
      d: 'El módulo y el ángulo.',
      py: `from cmath import polar
from math import degrees

modulo, angulo = polar(1 + 1j)
print(round(modulo, 4), round(degrees(angulo), 4))`,
      res: '1.4142 45.0',
    },
    {
      t: 'Raíces de la unidad',
      d: 'Los tres números que al cubo dan 1.',
      py: `from sympy import solve, symbols

x = symbols('x')
print(solve(x**3 - 1, x))`,
      res: '[1, -1/2 - sqrt(3)*I/2, -1/2 + sqrt(3)*I/2]',
    },
    {
      t: 'Conjugado',
      d: 'Cambia el signo de la parte imaginaria.',
      hoja: 'conj(3-4i)=',
      py: 'print((3 - 4j).conjugate())',
      res: '(3+4j)',
    },
    {
      t: 'Soluciones imaginarias',
      d: 'Una ecuación sin soluciones reales.',
      py: `from sympy import solve, symbols

x = symbols('x')
print(solve(x**2 + 2*x + 5, x))`,
      res: '[-1 - 2*I, -1 + 2*I]',
    },
  ],
};

export const CONJUNTOS: AreaRecetas = {
  id: 'conjuntos',
  t: 'Conjuntos y lógica',
  recetas: [
    {
      t: 'Unión e intersección',
      d: 'Lo que hay en uno u otro, y lo que comparten.',
      hoja: '{1,2,3}∪{3,4}=',
      py: `a = {1, 2, 3}
b = {3, 4}
print('unión:', a | b)
print('intersección:', a & b)`,
      res: `unión: {1, 2, 3, 4}
intersección: {3}`,
    },
    {
      t: 'Diferencia de conjuntos',
      d: 'Lo que está en el primero y no en el segundo.',
      hoja: '{1,2,3}∖{2}=',
      py: 'print({1, 2, 3} - {2})',
      res: '{1, 3}',
    },
    {
      t: 'Conjunto de las partes',
      d: 'Todos los subconjuntos.',
      py: `from itertools import combinations

elementos = ['a', 'b', 'c']
for tamano in range(4):
    for parte in combinations(elementos, tamano):
        print('{' + ', '.join(parte) + '}')`,
      res: `{}
{a}
{b}
{c}
{a, b}
{a, c}
{b, c}
{a, b, c}`,
    },
    {
      t: 'Tabla de verdad',
      d: 'Cuándo es falsa una implicación.',
      py: `print('p      q      p ⇒ q')
for p in (True, False):
    for q in (True, False):
        print(f'{p!s:6} {q!s:6} {(not p) or q}')`,
      res: `p      q      p ⇒ q
True   True   True
True   False  False
False  True   True
False  False  True`,
    },
    {
      t: 'Los que están en uno solo',
      d: 'La diferencia simétrica de dos conjuntos.',
      py: `a, b = {1, 2, 3}, {3, 4}
print(a ^ b)`,
      res: '{1, 2, 4}',
    },
  ],
};
