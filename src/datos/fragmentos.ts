/*
 * Builds a catalogue of short Python programs, sorted into titled groups, and hands it to the
 * program's registry under one name. The programs are only strings here: nothing in this module
 * runs or checks them, so a Python mistake passes the TypeScript compiler unnoticed. Each one goes
 * through a small helper that trims its text, the groups collect the results in display order, and
 * the last statement registers the finished list. That registration happens as a side effect of
 * importing the module.
 */
import { registra } from '../torv';

/** A Python program for a cell of the sheet. */
export interface Fragmento {
  /**
   * The task in a few Spanish words. No two programs in the list share one, across groups as well
   * as within them.
   */
  nombre: string;
  /** What it shows, in a line. */
  pista: string;
  /**
   * Complete Python source, with its own imports, so that a program does not depend on another
   * having run before. Some assign «resultado», some only print or draw, and two of the algebra
   * ones end in a bare expression instead. Several turn numpy values into plain ones with tolist()
   * or float() before leaving them in «resultado». The programs that use chance fix their seed, so
   * the same libraries give the same numbers on each run.
   */
  codigo: string;
}

/**
 * One titled section of the catalogue. A program belongs to a group only by standing in its list;
 * the program itself carries no reference back.
 */
export interface GrupoFragmentos {
  /**
   * The heading of the group, in Spanish.
   */
  t: string;
  /**
   * The array cannot be extended or reordered through this type, but the fields of each program
   * are not readonly. Known answers help when editing one: the linear system gives x = 2, y = 1;
   * the bisection halves an interval of width 1 until it is at most 1e-10, which takes 34 turns
   * and ends near 1.5214; the fall with drag approaches g/k = 9.8/0.25 = 39.2 and has reached
   * about 38.94 after 20 seconds.
   */
  items: readonly Fragmento[];
}

/**
 * Trimming removes the line breaks next to the backticks, so each program starts at its first
 * statement. The Python lines are written from column zero because their inner indentation is kept
 * as it stands; an indented first line would lose its spaces while the rest kept theirs, and
 * Python would reject the block. The text is a JavaScript template first: the braces of a Python
 * f-string, as in {a:6.2f}, pass through untouched, but a dollar sign before a brace would be
 * evaluated here and a backslash has to be doubled.
 */
const f = (nombre: string, pista: string, codigo: string): Fragmento => ({ nombre, pista, codigo: codigo.trim() });

/** Short programs to start from. What they leave in «resultado» goes back to the sheet. */
export const FRAGMENTOS: readonly GrupoFragmentos[] = [
  {
    t: 'Empezar',
    items: [
      f(
        'Repetir con un bucle',
        'Una tabla de cuadrados, línea a línea.',
        `
for n in range(1, 11):
    print(n, n**2)
`,
      ),
      f(
        'Una función propia',
        'Se define una vez y se usa con cualquier número.',
        `
def area_circulo(radio):
    return 3.141592653589793 * radio**2

resultado = area_circulo(2)
`,
      ),
      f(
        'Decidir con una condición',
        'Clasifica un triángulo por sus lados.',
        `
a, b, c = 3, 4, 5
if a == b == c:
    print("equilátero")
elif a == b or b == c or a == c:
    print("isósceles")
else:
    print("escaleno")
`,
      ),
      f(
        'Números primos',
        'Los que ningún número menor divide.',
        `
hasta = 50
primos = [n for n in range(2, hasta + 1) if all(n % d for d in range(2, int(n**0.5) + 1))]
print(primos)
resultado = primos
`,
      ),
    ],
  },
  {
    t: 'Cálculo numérico',
    items: [
      f(
        'Tabla de valores de una función',
        'Dos listas que la hoja puede usar como columnas.',
        `
import numpy as np

x = np.linspace(0, 2, 9)
y = x**2 - 1
for a, b in zip(x, y):
    print(f"{a:6.2f} {b:8.3f}")
resultado = [list(par) for par in zip(x, y)]
`,
      ),
      f(
        'Sistema de ecuaciones lineales',
        '2x + y = 5 y x − 3y = −1, escritas como matrices.',
        `
import numpy as np

A = np.array([[2, 1], [1, -3]])
b = np.array([5, -1])
resultado = np.linalg.solve(A, b).tolist()
`,
      ),
      f(
        'Raíces de un polinomio',
        'Los coeficientes, del mayor exponente al menor.',
        `
import numpy as np

raices = np.roots([1, -6, 11, -6])
resultado = sorted(raices.real.tolist())
`,
      ),
      f(
        'Valores propios de una matriz',
        'Con sus vectores propios, en columnas.',
        `
import numpy as np

valores, vectores = np.linalg.eigh([[2, 1], [1, 2]])
print(vectores)
resultado = valores.tolist()
`,
      ),
      f(
        'Cero de una función',
        'Bisección: se parte el intervalo hasta encerrar la raíz.',
        `
def f(x):
    return x**3 - x - 2

a, b = 1, 2
while b - a > 1e-10:
    medio = (a + b) / 2
    if f(a) * f(medio) <= 0:
        b = medio
    else:
        a = medio
resultado = (a + b) / 2
`,
      ),
      f(
        'Área bajo una curva',
        'La regla de los trapecios, con mil franjas.',
        `
import numpy as np

x = np.linspace(0, np.pi, 1001)
y = np.sin(x)
resultado = float(((y[1:] + y[:-1]) / 2 * np.diff(x)).sum())
`,
      ),
    ],
  },
  {
    t: 'Gráficas',
    items: [
      f(
        'Gráfica de una función',
        'Con ejes, cuadrícula y nombres.',
        `
import matplotlib.pyplot as plt
import numpy as np

x = np.linspace(-3, 3, 300)
plt.plot(x, x**3 - 3 * x)
plt.axhline(0, color="gray", linewidth=0.8)
plt.xlabel("x")
plt.ylabel("y")
plt.grid(alpha=0.3)
`,
      ),
      f(
        'Dos curvas con leyenda',
        'Seno y coseno en una vuelta.',
        `
import matplotlib.pyplot as plt
import numpy as np

t = np.linspace(0, 2 * np.pi, 300)
plt.plot(t, np.sin(t), label="sen t")
plt.plot(t, np.cos(t), label="cos t")
plt.legend()
plt.grid(alpha=0.3)
`,
      ),
      f(
        'Diagrama de barras',
        'Un valor para cada nombre.',
        `
import matplotlib.pyplot as plt

materias = ["Física", "Química", "Biología", "Historia"]
notas = [7.5, 8.2, 6.9, 8.8]
plt.bar(materias, notas)
plt.ylabel("nota media")
plt.grid(axis="y", alpha=0.3)
`,
      ),
      f(
        'Histograma',
        'Cómo se reparten muchas medidas.',
        `
import matplotlib.pyplot as plt
import numpy as np

azar = np.random.default_rng(1)
alturas = azar.normal(165, 8, 500)
plt.hist(alturas, bins=20, edgecolor="white")
plt.xlabel("altura (cm)")
plt.ylabel("personas")
plt.grid(axis="y", alpha=0.3)
`,
      ),
      f(
        'Curva en coordenadas polares',
        'Una rosa de cuatro pétalos.',
        `
import matplotlib.pyplot as plt
import numpy as np

t = np.linspace(0, 2 * np.pi, 600)
r = np.cos(2 * t)
plt.plot(r * np.cos(t), r * np.sin(t))
plt.axis("equal")
plt.grid(alpha=0.3)
`,
      ),
    ],
  },
  {
    t: 'Datos y ajustes',
    items: [
      f(
        'Media, mediana y desviación',
        'De una lista de medidas.',
        `
import statistics as est

datos = [9.7, 9.9, 9.8, 10.1, 9.6]
print("media", est.mean(datos))
print("mediana", est.median(datos))
resultado = est.stdev(datos)
`,
      ),
      f(
        'Recta que mejor se ajusta',
        'Mínimos cuadrados: la pendiente y el corte.',
        `
import matplotlib.pyplot as plt
import numpy as np

x = np.array([1, 2, 3, 4, 5])
y = np.array([2.1, 3.9, 6.2, 7.8, 10.1])
pendiente, corte = np.polyfit(x, y, 1)
plt.scatter(x, y)
plt.plot(x, pendiente * x + corte, color="firebrick")
resultado = [float(pendiente), float(corte)]
`,
      ),
      f(
        'Ajuste a una exponencial',
        'Los parámetros de una curva de enfriamiento.',
        `
import numpy as np
from scipy.optimize import curve_fit

def modelo(t, salto, k):
    return 20 + salto * np.exp(-k * t)

t = np.array([0, 5, 10, 15, 20, 30])
T = np.array([90, 73, 60, 50.5, 43.5, 33.8])
(salto, k), _ = curve_fit(modelo, t, T, p0=(70, 0.05))
resultado = [float(salto), float(k)]
`,
      ),
    ],
  },
  {
    t: 'Física paso a paso',
    items: [
      f(
        'Caída con rozamiento del aire',
        'Pasos pequeños de tiempo: la velocidad deja de crecer.',
        `
g, k, dt = 9.8, 0.25, 0.01
v = t = 0.0
while t < 20:
    v += (g - k * v) * dt
    t += dt
resultado = v
`,
      ),
      f(
        'Trayectoria de un proyectil',
        'Altura y alcance, con su dibujo.',
        `
import math

import matplotlib.pyplot as plt

v0, angulo, g = 20, math.radians(50), 9.8
vuelo = 2 * v0 * math.sin(angulo) / g
t = [vuelo * i / 100 for i in range(101)]
x = [v0 * math.cos(angulo) * s for s in t]
y = [v0 * math.sin(angulo) * s - g * s**2 / 2 for s in t]
plt.plot(x, y)
plt.xlabel("distancia (m)")
plt.ylabel("altura (m)")
resultado = x[-1]
`,
      ),
      f(
        'Péndulo sin aproximar',
        'Ecuación diferencial con un ángulo grande.',
        `
import matplotlib.pyplot as plt
import numpy as np
from scipy.integrate import solve_ivp

g, largo = 9.8, 1.0

def pendulo(t, estado):
    angulo, giro = estado
    return [giro, -g / largo * np.sin(angulo)]

sol = solve_ivp(pendulo, (0, 10), [2.5, 0], max_step=0.02)
plt.plot(sol.t, np.degrees(sol.y[0]))
plt.xlabel("tiempo (s)")
plt.ylabel("ángulo (grados)")
plt.grid(alpha=0.3)
`,
      ),
      f(
        'Desintegración radiactiva',
        'Cada núcleo decide al azar; entre todos sale la ley.',
        `
import matplotlib.pyplot as plt
import numpy as np

azar = np.random.default_rng(2)
quedan = [1000]
while quedan[-1] > 0:
    quedan.append(int((azar.random(quedan[-1]) > 0.1).sum()))
plt.step(range(len(quedan)), quedan)
plt.xlabel("tiempo")
plt.ylabel("núcleos")
plt.grid(alpha=0.3)
`,
      ),
    ],
  },
  {
    t: 'Álgebra exacta',
    items: [
      f(
        'Derivar e integrar',
        'Con letras, sin redondear.',
        `
import sympy as sp

x = sp.symbols("x")
f = x**2 * sp.exp(x)
print("derivada:", sp.factor(sp.diff(f, x)))
print("integral:", sp.factor(sp.integrate(f, x)))
`,
      ),
      f(
        'Resolver una ecuación',
        'Las soluciones exactas y con decimales.',
        `
import sympy as sp

x = sp.symbols("x")
soluciones = sp.solve(x**2 - 2 * x - 4, x)
print(soluciones)
resultado = [float(s) for s in soluciones]
`,
      ),
      f(
        'Ecuación diferencial',
        'La solución general de un oscilador.',
        `
import sympy as sp

t = sp.symbols("t")
y = sp.Function("y")
sp.dsolve(y(t).diff(t, 2) + 4 * y(t), y(t))
`,
      ),
      f(
        'Polinomio de Taylor',
        'El seno cerca de cero.',
        `
import sympy as sp

x = sp.symbols("x")
sp.series(sp.sin(x), x, 0, 8)
`,
      ),
    ],
  },
  {
    t: 'Azar',
    items: [
      f(
        'Dos dados, mil veces',
        'Cuántas veces sale cada suma.',
        `
import random
from collections import Counter

random.seed(1)
sumas = Counter(random.randint(1, 6) + random.randint(1, 6) for _ in range(1000))
for suma in range(2, 13):
    print(suma, sumas[suma])
resultado = sumas[7] / 1000
`,
      ),
      f(
        'Calcular π con puntos al azar',
        'Los que caen dentro del círculo, entre todos.',
        `
import numpy as np

azar = np.random.default_rng(3)
x, y = azar.random((2, 100_000))
resultado = float(4 * (x**2 + y**2 <= 1).mean())
`,
      ),
    ],
  },
];

/**
 * Since this file has imports of its own, the block adds to the types of the existing module
 * instead of declaring a new one. It has no effect at run time; the call below does the actual
 * registering.
 */
declare module '../torv' {
  // Interfaces of the same name merge, so each file can add its own entry without a central list
  // to edit.
  interface Modulos {
    /**
     * Taken from the constant, so the declared type follows when the shape of the list changes.
     */
    FRAGMENTOS: typeof FRAGMENTOS;
  }
}
// Has to come after the constant: a const cannot be read before its initialiser has run. The
// string repeats the key declared above, and renaming one means renaming the other.
registra('FRAGMENTOS', FRAGMENTOS);
