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
  ],
};
