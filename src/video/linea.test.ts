/*
 * Checks the film's timeline with small scripts whose seconds can be added by hand: the order of
 * chapters, the length of sentences, the beat clock and the lookup of a moment.
 */
import { expect, test } from 'vitest';
import { construye, ENTRADA, type Fuentes, ordenPartes, PAUSA_VOZ, ubica } from './linea';
import type { Beat, EscenaVideo } from './tipos';

const nada = (): void => {};
const otra = (): void => {};
const capitulo = (ch: string, ...beats: Beat[]) => ({ ch, icono: '', beats });
const linea = (o: Partial<Fuentes>) => construye({ partes: {}, pendiente: otra, borrador: otra, ...o });

test('the script gives each chapter its place, drawn or not', () => {
  const escena = (n: number, ch: string): EscenaVideo => ({ n, ...capitulo(ch), draw: nada });
  // The keys are out of order on purpose, and number 9 has no place in a script of three chapters,
  // so it drops out.
  const partes = { '10': [escena(3, 'c')], '2': [escena(9, 'fuera'), escena(1, 'a')] };
  const { escenas } = linea({ partes, guion: ['a', 'b', 'c'].map((ch) => capitulo(ch)) });
  expect(escenas.map(({ n, ch, pendiente }) => [n, ch, !!pendiente])).toEqual([
    [1, 'a', false],
    [2, 'b', true],
    [3, 'c', false],
  ]);
  expect(ordenPartes(partes)).toEqual(['2', '10']);
});

test('a sentence lasts as long as its recording, what the script says, or its letters', () => {
  const letras = (n: number): string => 'a'.repeat(n);
  // The 29 letters would take 2 seconds and are raised to 3.4, with d = 0 counting as no length;
  // 145 spoken letters take 10.
  const beats: Beat[] = [{ t: 'clip' }, { t: letras(29), d: 0 }, { t: 'x', v: letras(145) }, { t: 'x', d: 7 }];
  const { escenas } = linea({
    guion: [capitulo('a', ...beats)],
    clipDe: (b) => (b.t === 'clip' ? ['f.mp3', 4.2] : undefined),
  });
  expect(escenas[0]!.beats.map(({ d }) => d)).toEqual([4.2 + PAUSA_VOZ, 3.4, 10, 7]);
});

test('the beat clock and the places of the film', () => {
  const { escenas, total } = linea({
    guion: [capitulo('a', { t: 'x', d: 3 }, { t: 'y', d: 5 }), capitulo('vacío'), capitulo('z', { t: 'z', d: 4 })],
  });
  const [a, vacio, z] = escenas;
  // The first chapter lasts 0.6 + 3 + 5 + 0.9 = 9.5; one without sentences keeps only the two
  // margins.
  expect([a!.dur, vacio!.dur, vacio!.inicio, z!.inicio, total]).toEqual([9.5, 1.5, 9.5, 11, 16.5]);
  const { k } = a!;
  // Sentence 7 falls back to the last one, and nine lengths into a sentence stop at the chapter's
  // end.
  expect([k.b(0), k.b(1), k.b(1, 1), k.b(7), k.b(1, 9)].map((u) => u * 9.5)).toEqual([ENTRADA, 3.6, 8.6, 3.6, 9.5]);
  expect(vacio!.k.b(0)).toBe(0.6 / 1.5);
  const en = (t: number) => {
    const { i, lt, beat } = ubica({ escenas }, t);
    return [i, lt, beat];
  };
  // A chapter owns its first instant, so 9.5 already belongs to the second; times past the end
  // stay in the last.
  expect([0, 3.6, 9.4, 9.5, 11, 99].map(en)).toEqual([
    [0, 0, 0],
    [0, 3.6, 1],
    [0, 9.4, 1],
    [1, 0, -1],
    [2, 0, 0],
    [2, 88, 0],
  ]);
});
