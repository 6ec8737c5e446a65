import type { AreaRecetas } from './tipos';

export const PROGRAMACION: AreaRecetas = {
  id: 'programacion',
  t: 'Programar',
  recetas: [
    {
      t: 'Tabla de multiplicar',
      d: 'Un bucle que cuenta.',
      py: `numero = 7
for n in range(1, 11):
    print(numero, 'x', n, '=', numero * n)`,
      res: `7 x 1 = 7
7 x 2 = 14
7 x 3 = 21
7 x 4 = 28
7 x 5 = 35
7 x 6 = 42
7 x 7 = 49
7 x 8 = 56
7 x 9 = 63
7 x 10 = 70`,
    },
    {
      t: 'Una función propia',
      d: 'Se define una vez y se usa muchas.',
      py: `def imc(peso, altura):
    return peso / altura**2

print(round(imc(70, 1.75), 1))`,
      res: '22.9',
    },
    {
      t: 'Si esto, entonces aquello',
      d: 'Decidir según una condición.',
      py: `for nota in (4, 6, 9):
    if nota < 5:
        print(nota, 'suspenso')
    elif nota < 9:
        print(nota, 'aprobado')
    else:
        print(nota, 'sobresaliente')`,
      res: `4 suspenso
6 aprobado
9 sobresaliente`,
    },
    {
      t: 'Calcular π al azar',
      d: 'Puntos que caen dentro de un cuarto de círculo.',
      py: `import random

random.seed(1)
total = 100_000
dentro = sum(random.random()**2 + random.random()**2 <= 1 for _ in range(total))
print(4 * dentro / total)`,
      res: '3.13784',
    },
    {
      t: 'Ordenar una lista',
      d: 'De menor a mayor, y al revés.',
      py: `datos = [5, 2, 9, 1, 7]
print(sorted(datos))
print(sorted(datos, reverse=True))`,
      res: `[1, 2, 5, 7, 9]
[9, 7, 5, 2, 1]`,
    },
    {
      t: 'Buscar por la mitad',
      d: 'En una lista ordenada, cada mirada descarta la mitad.',
      py: `lista, busca = list(range(0, 1000, 7)), 343
a, b, pasos = 0, len(lista) - 1, 0
while a <= b:
    medio = (a + b) // 2
    pasos += 1
    if lista[medio] == busca:
        print('está en el lugar', medio, 'y costó', pasos, 'pasos')
        break
    if lista[medio] < busca:
        a = medio + 1
    else:
        b = medio - 1`,
      res: 'está en el lugar 49 y costó 7 pasos',
    },
    {
      t: 'Una función que se llama a sí misma',
      d: 'El factorial es el número por el factorial del anterior.',
      py: `def factorial(n):
    return 1 if n < 2 else n * factorial(n - 1)

print(factorial(10))`,
      res: '3628800',
    },
    {
      t: 'Contar palabras',
      d: 'Cuántas veces sale cada una.',
      py: `from collections import Counter

texto = 'la suma de la serie y la suma de los cuadrados'
for palabra, veces in Counter(texto.split()).most_common(3):
    print(palabra, veces)`,
      res: `la 3
suma 2
de 2`,
    },
    {
      t: 'Una lista a partir de otra',
      d: 'Los cuadrados de los pares, en un renglón.',
      py: 'print([n**2 for n in range(1, 11) if n % 2 == 0])',
      res: '[4, 16, 36, 64, 100]',
    },
  ],
};
