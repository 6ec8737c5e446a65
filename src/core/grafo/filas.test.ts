import { expect, test } from 'vitest';
import { enOrdenDeLectura, Filas } from './filas';
import type { Posicion } from './tipos';

test('reading order: rows chain in steps of less than 14 px', () => {
  const lugares: [string, Posicion][] = [
    ['abajo', [34, 0]],
    ['c', [20, 30]],
    ['b', [10, 20]],
    ['a', [0, 10]],
    ['a bis', [0, 10]],
  ];
  expect(enOrdenDeLectura(lugares, (l) => l[1]).map((l) => l[0])).toEqual(['a', 'a bis', 'b', 'c', 'abajo']);
});

test('rows kept one change at a time are the rows made from all heights at once', () => {
  const filas = new Filas<{ y: number }>();
  let cosas: { y: number }[] = [];
  let semilla = 7;
  const al = (n: number): number => {
    semilla = (Math.imul(semilla, 1103515245) + 12345) & 0x7fffffff;
    return (semilla >> 8) % n;
  };
  /** The row of a height, walking outwards from it. */
  const fila = (y: number): [number, number] => {
    const alturas = [...cosas.map((c) => c.y), y].sort((a, b) => a - b);
    let [a, b] = [alturas.indexOf(y), alturas.lastIndexOf(y)];
    while (alturas[a]! - alturas[a - 1]! < 14) a--;
    while (alturas[b + 1]! - alturas[b]! < 14) b++;
    return [alturas[a]!, alturas[b + 1] ?? Infinity];
  };
  for (let paso = 0; paso < 3000; paso++) {
    if (cosas.length > 0 && al(2) === 0) {
      const cosa = cosas[al(cosas.length)]!;
      cosas = cosas.filter((c) => c !== cosa);
      filas.quita(cosa.y, cosa);
    } else {
      const cosa = { y: al(400) };
      cosas.push(cosa);
      filas.pon(cosa.y, cosa);
    }
    const y = al(400);
    const { desde, hasta } = filas.franja(y);
    expect([paso, y, desde, hasta]).toEqual([paso, y, ...fila(y)]);
  }
});
