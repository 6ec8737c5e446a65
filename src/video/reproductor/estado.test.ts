/*
 * Checks the time steps of the player on a small film of two chapters, with sentences of 3, 5 and
 * 4 seconds. The film runs in a plain loop with a pretended voice, so no sound and no real waiting
 * is needed. The last test tries chapters and stored times out of range.
 */
import { expect, test } from 'vitest';
import { construye } from '../linea';
import { avanza, type Estado, entradaDe, posicion, reloj } from './estado';

const nada = (): void => {};
const film = construye({
  partes: {},
  guion: [
    {
      ch: 'a',
      icono: '',
      beats: [
        { t: 'x', d: 3 },
        { t: 'y', d: 5 },
      ],
    },
    { ch: 'b', icono: '', beats: [{ t: 'z', d: 4 }] },
  ],
  pendiente: nada,
  borrador: nada,
});
const estado = (o: Partial<Estado>): Estado => ({
  ...film,
  t: 0,
  reproduciendo: true,
  vel: 1,
  voz: true,
  cc: true,
  modo: 'grande',
  hablada: '',
  espera: 0,
  ...o,
});

/** Runs the film; answers when it gets past a time, at most so many seconds later. */
function corre(e: Estado, hasta: number, suena: (segundos: number) => boolean, paso = 0.05): number {
  // The limit of 60 seconds ends the loop if the film never gets to hasta. The steps add up
  // inexactly, hence the rounding.
  let [ahora, segundos] = [e, 0];
  while (ahora.t < hasta && segundos < 60) {
    ahora = { ...ahora, ...avanza(ahora, paso, suena(segundos)) };
    segundos += paso;
  }
  return Math.round(segundos * 10) / 10;
}

test('the picture waits for a voice, but not for ever', () => {
  const primera = estado({ t: 0.6, hablada: '0:0' });
  expect(corre(primera, 3.7, () => false)).toBe(3.1);
  expect(corre(primera, 3.7, (s) => s < 4)).toBeCloseTo(4.1, 0);
  // the voice never says that it is done: the sentence takes twice its time
  expect(corre(primera, 3.7, () => true)).toBeCloseTo(6.1, 0);
  // The wait is counted in seconds, not in frames: steps of 1/120 give the same result.
  expect(corre(primera, 3.7, () => true, 1 / 120)).toBeCloseTo(6.1, 0);
  expect(corre({ ...primera, voz: false }, 3.7, () => true)).toBe(3.1);
  expect(corre({ ...primera, hablada: '' }, 3.7, () => true)).toBe(3.1);
});

test('a page that stood still goes on where it was, and the film ends', () => {
  // The 2 seconds are cut to 0.1 and doubled by the speed: 1 + 0.2.
  expect(avanza(estado({ t: 1, vel: 2 }), 2, false).t).toBeCloseTo(1.2);
  expect(avanza(estado({ t: film.total - 0.01 }), 0.1, false)).toEqual({ t: film.total - 0.001, espera: 0, fin: true });
});

test('places to enter it', () => {
  // Chapters out of range become the last or the first, and each is entered 0.4 seconds after its
  // start.
  expect([0, 1, 99, -3].map((n) => entradaDe(film, n))).toEqual([0.4, 9.9, 9.9, 0.4]);
  expect([3, '3', Number.NaN, 1e9, -1].map((t) => posicion(t, 10))).toEqual([3, 0.4, 0.4, 9.999, 0.4]);
  expect([0, 61.9, 3600].map(reloj)).toEqual(['0:00', '1:01', '60:00']);
});
