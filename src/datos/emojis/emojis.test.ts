/*
 * Checks the emoji catalogue through the Emojis object it exports: that no picture or name is
 * repeated in any category, how a search matches and ranks, and how the list of recent ones is
 * rebuilt. Nothing is changed between tests, as anadeReciente returns a new list.
 */
import { expect, test } from 'vitest';
import { Emojis } from '.';

/**
 * These can be taken off the object because none of them uses this.
 */
const { TODOS, buscar, busca, anadeReciente } = Emojis;

test('more than 400, each once, with a name', () => {
  expect(TODOS.length).toBeGreaterThan(400);
  // findIndex gives the first emoji with the same picture or the same name, so only the later one
  // of a pair is listed.
  const repetidos = TODOS.filter((e, i) => TODOS.findIndex((o) => o.ch === e.ch || o.n === e.n) !== i);
  expect(repetidos.map((e) => `${e.ch} ${e.n}`)).toEqual([]);
});

test('the search knows no accents, begins words and puts names first', () => {
  const chs = (q: string): string[] => buscar(q).map((e) => e.ch);
  // "erra" is inside "Tierra" but begins no word, so it finds nothing; "¿?" leaves no word at all
  // once split, which gives an empty list and not the whole catalogue.
  expect([chs('IMÁN')[0], chs('iman')[0], chs('erra'), chs('¿?')]).toEqual(['🧲', '🧲', [], []]);
  // Every typed word has to begin some word of the same emoji, so a second word narrows the
  // search.
  expect(chs('corazon azul')).toEqual(['💙']);
  // «Luna» before «Cuarto creciente», which has it among its words
  expect(chs('luna').indexOf('🌙')).toBeLessThan(chs('luna').indexOf('🌓'));
  expect(busca('⚛️')?.n).toBe('Átomo');
});

test('recent ones: the last first, once, and no more than kept', () => {
  // The 7 is dropped for not being a string, the old "b" is taken out before the new one goes
  // first, and the cut to 2 comes last.
  expect(anadeReciente(['a', 'b', 7], 'b', 2)).toEqual(['b', 'a']);
  // A value that is not an array counts as an empty list.
  expect(anadeReciente('nada', '⭐')).toEqual(['⭐']);
});
