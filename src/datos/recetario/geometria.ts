import type { AreaRecetas } from './tipos';

export const GEOMETRIA: AreaRecetas = {
  id: 'geometria',
  t: 'Geometría',
  recetas: [
    {
      t: 'La hipotenusa',
      d: 'El teorema de Pitágoras con los catetos 3 y 4.',
      hoja: 'sqrt(3^2+4^2)=',
      py: `from math import hypot

print(hypot(3, 4))`,
      res: '5.0',
    },
    {
      t: 'Área del círculo',
      d: 'Con un radio de 5.',
      hoja: 'pi*5^2=',
      py: `from math import pi

print(round(pi * 5**2, 4))`,
      res: '78.5398',
    },
    {
      t: 'Volumen de una esfera',
      d: 'Con un radio de 2.',
      hoja: '4*pi*2^3/3=',
      py: `from math import pi

print(round(4 * pi * 2**3 / 3, 4))`,
      res: '33.5103',
    },
    {
      t: 'Distancia entre dos puntos',
      d: 'De (1, 2) a (4, 6).',
      hoja: 'sqrt((4-1)^2+(6-2)^2)=',
      py: `from math import dist

print(dist((1, 2), (4, 6)))`,
      res: '5.0',
    },
    {
      t: 'Área de un triángulo con sus tres lados',
      d: 'La fórmula de Herón con lados 3, 4 y 5.',
      py: `from math import sqrt

a, b, c = 3, 4, 5
s = (a + b + c) / 2
print(sqrt(s * (s - a) * (s - b) * (s - c)))`,
      res: '6.0',
    },
    {
      t: 'Área de un polígono cualquiera',
      d: 'Con sus vértices en orden: la fórmula del cordón.',
      py: `puntos = [(0, 0), (4, 0), (5, 3), (1, 4)]
suma = 0
for (x1, y1), (x2, y2) in zip(puntos, puntos[1:] + puntos[:1]):
    suma += x1 * y2 - x2 * y1
print(abs(suma) / 2)`,
      res: '14.5',
    },
    {
      t: 'Volumen de un cono',
      d: 'Radio 3 y altura 4.',
      hoja: 'pi*3^2*4/3=',
      py: `from math import pi

print(round(pi * 3**2 * 4 / 3, 4))`,
      res: '37.6991',
    },
    {
      t: 'Pendiente entre dos puntos',
      d: 'De (2, 1) a (5, 7).',
      hoja: '(7-1)/(5-2)=',
      py: 'print((7 - 1) / (5 - 2))',
      res: '2.0',
    },
    {
      t: 'Recta por dos puntos',
      d: 'Su pendiente y dónde corta al eje y.',
      py: `x1, y1, x2, y2 = 2, 1, 5, 7
m = (y2 - y1) / (x2 - x1)
print(f'y = {m:g}x {y1 - m * x1:+g}')`,
      res: 'y = 2x -3',
    },
  ],
};

export const TRIGONOMETRIA: AreaRecetas = {
  id: 'trigonometria',
  t: 'Trigonometría',
  recetas: [
    {
      t: 'Seno de 30 grados',
      d: 'En Python los ángulos van en radianes.',
      hoja: 'sen(30º)=',
      py: `from math import radians, sin

print(round(sin(radians(30)), 6))`,
      res: '0.5',
    },
    {
      t: 'Valor exacto de un coseno',
      d: 'Con raíces, en lugar de decimales.',
      py: `from sympy import cos, pi

print(cos(pi / 12))`,
      res: 'sqrt(2)/4 + sqrt(6)/4',
    },
    {
      t: 'De grados a radianes',
      d: 'Media vuelta son π radianes.',
      hoja: '60º=rad',
      py: `from math import radians

print(round(radians(60), 6))`,
      res: '1.047198',
    },
    {
      t: 'El ángulo de una pendiente',
      d: 'Una rampa que sube 1 metro en 4.',
      hoja: 'arctan(1/4)=deg',
      py: `from math import atan, degrees

print(round(degrees(atan(1 / 4)), 4))`,
      res: '14.0362',
    },
    {
      t: 'Altura de un edificio',
      d: 'Se ve a 40° de altura desde 30 metros de distancia.',
      hoja: '30*tan(40º)=',
      py: `from math import radians, tan

print(round(30 * tan(radians(40)), 4))`,
      res: '25.173',
    },
    {
      t: 'Teorema del coseno',
      d: 'El tercer lado de un triángulo con dos lados y el ángulo que forman.',
      hoja: 'sqrt(5^2+7^2-2*5*7*cos(60º))=',
      py: `from math import cos, radians, sqrt

print(round(sqrt(5**2 + 7**2 - 2 * 5 * 7 * cos(radians(60))), 4))`,
      res: '6.245',
    },
    {
      t: 'Teorema del seno',
      d: 'El lado opuesto a 30°, si el opuesto a 45° mide 10.',
      hoja: '10*sen(30º)/sen(45º)=',
      py: `from math import radians, sin

print(round(10 * sin(radians(30)) / sin(radians(45)), 4))`,
      res: '7.0711',
    },
    {
      t: 'Tabla de senos',
      d: 'De 0° a 90°, de 15 en 15.',
      py: `from math import radians, sin

for grados in range(0, 91, 15):
    print(f'{grados:2} {sin(radians(grados)):.4f}')`,
      res: ` 0 0.0000
15 0.2588
30 0.5000
45 0.7071
60 0.8660
75 0.9659
90 1.0000`,
    },
  ],
};
