/*
 * Shows five wave experiments, one per beat, in the same card. Each frame finds the current beat,
 * takes its fields from FICHAS and gives the matching painter the seconds since that beat began,
 * so every experiment starts from zero.
 */
import { escena } from '../escena';
import type { OpcionesLab } from '../pintores/lab';
import { letreroLab } from '../pintores/letrero-lab';
import { toma } from '../toma';
import { PARTE } from './parte';
import { tarjeta, tema } from './pintores/comun';
import { cubeta, doppler, lissajous, ondas, pendulo } from './pintores/ondas';

/**
 * Indexed by beat: the order must match the branches in dibujo and the headlines below.
 */
const FICHAS = [
  {
    ...letreroLab('fisica', 'pendulos'),
    campos: [
      ['longitud L (m)', '1'],
      ['ángulo inicial θ₀ (°)', '30'],
    ],
  },
  {
    ...letreroLab('fisica', 'ondas'),
    campos: [
      ['amplitud A (m)', '0.2'],
      ['longitud de onda λ (m)', '2'],
      ['frecuencia f (Hz)', '0.5'],
    ],
  },
  {
    ...letreroLab('fisica', 'doppler'),
    campos: [
      ['rapidez del sonido c (m/s)', '340'],
      ['frecuencia de la fuente f (Hz)', '4'],
      ['vₛ de la fuente (m/s)', '170'],
    ],
  },
  {
    ...letreroLab('ondas', 'cubeta'),
    campos: [
      ['longitud de onda λ (cm)', '4'],
      ['separación a (cm)', '11'],
    ],
  },
  {
    ...letreroLab('ondas', 'lissajous'),
    campos: [
      ['frecuencia fₓ (Hz)', '3'],
      ['frecuencia fᵧ (Hz)', '2'],
    ],
  },
] satisfies readonly OpcionesLab[];

export const cap31 = escena(31, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      // The last beat already begun; the outer 0 covers a moment before the first, where the
      // search gives −1.
      const i = Math.max(
        0,
        [0, 1, 2, 3, 4].findLastIndex((beat) => m.u >= m.en([beat])),
      );
      /** Seconds since a sentence began. */
      const desde = Math.max(0, (m.u - m.en([i])) * m.k.dur);
      tarjeta(c, {
        ...FICHAS[i],
        dibujo: (cc, r, P) => {
          // Each painter gets its own pace. The Doppler one runs at 0.62 speed and freezes at 4.6,
          // after about 7.4 s, while the rest go on as long as the beat does.
          if (i === 0) pendulo(cc, r, P, desde);
          else if (i === 1) ondas(cc, r, P, desde);
          else if (i === 2) doppler(cc, r, P, Math.min(4.6, desde * 0.62), m.entra([2, 'corta']));
          else if (i === 3)
            cubeta(cc, r, P, 3.2 * desde, { aLineas: m.entra([3, 'líneas']), sondas: m.entra([3, 'quieta']) });
          else lissajous(cc, r, P, desde / 6);
        },
      });
      tema(c, m, 0, 4, 'seno del ángulo, no ángulo', 'por eso el de verdad se atrasa', 'fantasma');
      tema(c, m, 1, 4, 'una viaja, otra no', 'los nodos nunca se mueven', 'nodos');
      // With the source at half the speed of sound: 4 · 340/170 = 8 Hz ahead of it and 4 · 340/510
      // ≈ 2.67 Hz behind.
      tema(c, m, 2, 4, '8 Hz y 2,67 Hz', 'el mismo sonido, oído por dos', 'agudo');
      tema(c, m, 3, 4, 'agua más agua: agua quieta', 'donde una sube y la otra baja', 0.35);
      tema(c, m, 4, 4, 'tres contra dos', 'la figura dice la razón', 'figura');
      return undefined;
    },
  }),
});
