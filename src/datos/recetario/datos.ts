import type { AreaRecetas } from './tipos';

export const ESTADISTICA: AreaRecetas = {
  id: 'estadistica',
  t: 'Estadística',
  recetas: [
    {
      t: 'Media, mediana y moda',
      d: 'Tres maneras de decir cuál es el centro de unos datos.',
      hoja: 'media(4,8,6,5,3,8)=',
      py: `from statistics import mean, median, mode

datos = [4, 8, 6, 5, 3, 8]
print(round(mean(datos), 4), median(datos), mode(datos))`,
      res: '5.6667 5.5 8',
    },
    {
      t: 'Desviación estándar',
      d: 'Cuánto se apartan los datos de su media.',
      hoja: 'std(4,8,6,5,3,8)=',
      py: `from statistics import stdev

print(round(stdev([4, 8, 6, 5, 3, 8]), 4))`,
      res: '2.0656',
    },
    {
      t: 'Recta de regresión',
      d: 'La que pasa más cerca de todos los puntos.',
      py: `from statistics import linear_regression

x = [1, 2, 3, 4, 5]
y = [2.1, 3.9, 6.2, 7.8, 10.1]
recta = linear_regression(x, y)
print(f'y = {recta.slope:.2f}x + {recta.intercept:.2f}')`,
      res: 'y = 1.99x + 0.05',
    },
    {
      t: 'Correlación',
      d: 'De −1 a 1: cuánto se parecen los puntos a una recta.',
      hoja: 'correl([1,2,3,4],[2,4,5,8])=',
      py: `from statistics import correlation

print(round(correlation([1, 2, 3, 4], [2, 4, 5, 8]), 4))`,
      res: '0.9812',
    },
    {
      t: 'Tabla de frecuencias',
      d: 'Cuántas veces sale cada valor.',
      py: `from collections import Counter

notas = [7, 5, 9, 7, 6, 5, 7, 8, 9, 5]
for nota, veces in sorted(Counter(notas).items()):
    print(nota, '█' * veces, veces)`,
      res: `5 ███ 3
6 █ 1
7 ███ 3
8 █ 1
9 ██ 2`,
    },
    {
      t: 'Media ponderada',
      d: 'Un 7 que cuenta triple y un 9.',
      hoja: '(7*3+9*1)/4=',
      py: `notas, pesos = [7, 9], [3, 1]
print(sum(n * p for n, p in zip(notas, pesos)) / sum(pesos))`,
      res: '7.5',
    },
    {
      t: 'A cuántas desviaciones está',
      d: 'Un 130 cuando la media es 100 y la desviación 15.',
      hoja: '(130-100)/15=',
      py: 'print((130 - 100) / 15)',
      res: '2.0',
    },
    {
      t: 'Cuartiles',
      d: 'Parten los datos en cuatro grupos iguales.',
      py: `from statistics import quantiles

print(quantiles([1, 2, 3, 4, 5, 6, 7, 8, 9], n=4, method='inclusive'))`,
      res: '[3.0, 5.0, 7.0]',
    },
  ],
};

export const PROBABILIDAD: AreaRecetas = {
  id: 'probabilidad',
  t: 'Combinatoria y probabilidad',
  recetas: [
    {
      t: 'De cuántas maneras se ordenan',
      d: 'Cinco libros en un estante.',
      hoja: '5!=',
      py: `from math import factorial

print(factorial(5))`,
      res: '120',
    },
    {
      t: 'De cuántas maneras se eligen',
      d: 'Tres alumnos de diez, sin importar el orden.',
      hoja: 'comb(10,3)=',
      py: `from math import comb

print(comb(10, 3))`,
      res: '120',
    },
    {
      t: 'Cuando el orden importa',
      d: 'Oro, plata y bronce entre ocho atletas.',
      hoja: 'perm(8,3)=',
      py: `from math import perm

print(perm(8, 3))`,
      res: '336',
    },
    {
      t: 'Distribución binomial',
      d: 'Sacar justo 3 caras en 5 monedas.',
      hoja: 'comb(5,3)*0.5^3*0.5^2=',
      py: `from math import comb

n, k, p = 5, 3, 0.5
print(comb(n, k) * p**k * (1 - p)**(n - k))`,
      res: '0.3125',
    },
    {
      t: 'Dos cumpleaños el mismo día',
      d: 'En una clase de 23, más fácil que difícil.',
      py: `distintos = 1.0
for n in range(23):
    distintos *= (365 - n) / 365
print(f'{1 - distintos:.4f}')`,
      res: '0.5073',
    },
    {
      t: 'Lanzar dos dados',
      d: 'De cuántas maneras sale cada suma.',
      py: `from collections import Counter

sumas = Counter(a + b for a in range(1, 7) for b in range(1, 7))
for suma in range(2, 13):
    print(f'{suma:2d}', '■' * sumas[suma])`,
      res: ` 2 ■
 3 ■■
 4 ■■■
 5 ■■■■
 6 ■■■■■
 7 ■■■■■■
 8 ■■■■■
 9 ■■■■
10 ■■■
11 ■■
12 ■`,
    },
    {
      t: 'La campana de Gauss',
      d: 'Qué parte queda a menos de una desviación de la media.',
      py: `from statistics import NormalDist

normal = NormalDist()
print(round(normal.cdf(1) - normal.cdf(-1), 4))`,
      res: '0.6827',
    },
    {
      t: 'Ordenar con letras repetidas',
      d: 'De cuántas maneras se ordena MAMA.',
      hoja: 'PR(2,2)=',
      py: `from math import factorial

print(factorial(4) // (factorial(2) * factorial(2)))`,
      res: '6',
    },
    {
      t: 'Una prueba médica',
      d: 'Aunque acierte casi siempre, un positivo de algo raro suele ser falso.',
      py: `enfermos, acierta = 0.01, 0.95
positivos = enfermos * acierta + (1 - enfermos) * (1 - acierta)
print(round(enfermos * acierta / positivos, 4))`,
      res: '0.161',
    },
  ],
};

export const FINANZAS: AreaRecetas = {
  id: 'finanzas',
  t: 'Dinero e interés',
  recetas: [
    {
      t: 'Interés compuesto',
      d: 'Mil euros al 5 % durante diez años.',
      hoja: '1000*(1+0.05)^10=',
      py: 'print(round(1000 * (1 + 0.05)**10, 2))',
      res: '1628.89',
    },
    {
      t: 'Cuota de un préstamo',
      d: 'Diez mil a un año, al 1 % mensual.',
      hoja: '10000*0.01/(1-1.01^(-12))=',
      py: `capital, interes, meses = 10000, 0.01, 12
print(round(capital * interes / (1 - (1 + interes)**-meses), 2))`,
      res: '888.49',
    },
    {
      t: 'Descuento y después impuesto',
      d: 'Da igual en qué orden se apliquen.',
      hoja: '80*0.75*1.21=',
      py: 'print(round(80 * (1 - 0.25) * (1 + 0.21), 2))',
      res: '72.6',
    },
    {
      t: 'Tabla de un préstamo',
      d: 'Cuánto de cada cuota son intereses.',
      py: `deuda, interes, cuota = 1000.0, 0.02, 262.62
for mes in range(1, 5):
    intereses = deuda * interes
    deuda -= cuota - intereses
    print(f'mes {mes}  intereses {intereses:6.2f}  quedan {abs(deuda):7.2f}')`,
      res: `mes 1  intereses  20.00  quedan  757.38
mes 2  intereses  15.15  quedan  509.91
mes 3  intereses  10.20  quedan  257.49
mes 4  intereses   5.15  quedan    0.02`,
    },
    {
      t: 'Interés simple',
      d: 'Mil al 5 % durante tres años.',
      hoja: '1000*0.05*3=',
      py: 'print(1000 * 0.05 * 3)',
      res: '150.0',
    },
    {
      t: 'Cuánto tarda en doblarse',
      d: 'Un capital al 7 % cada año.',
      hoja: 'ln(2)/ln(1.07)=',
      py: `from math import log

print(round(log(2) / log(1.07), 4))`,
      res: '10.2448',
    },
    {
      t: 'Ahorrar cada mes',
      d: 'Cien al mes durante dos años, al 0,3 % mensual.',
      py: `ahorro = 0
for _ in range(24):
    ahorro = ahorro * 1.003 + 100
print(round(ahorro, 2))`,
      res: '2484.65',
    },
  ],
};
