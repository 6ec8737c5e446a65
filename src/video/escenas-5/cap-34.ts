/*
 * Stages the circuits chapter: a charging capacitor, an alternating circuit and its resonance, a
 * filter, resistors in series with their colour code, and an inverting amplifier. The beat picks
 * the painter, and in beats 1 and 3 a spoken cue swaps the drawing halfway. The card's tab has to
 * change at the same cue as its picture, so both read the same flags.
 */
import { escena } from '../escena';
import { letreroLab } from '../pintores/letrero-lab';
import { toma } from '../toma';
import { PARTE } from './parte';
import { bode, colores, esquemaRC, esquemaRLC, opamp, resonancia, serie } from './pintores/circuitos';
import { tarjeta, tema } from './pintores/comun';

export const cap34 = escena(34, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      const i = Math.max(
        0,
        [0, 1, 2, 3, 4].findLastIndex((beat) => m.u >= m.en([beat])),
      );
      // Time since the current beat began, so each animated circuit starts from zero when its beat
      // does.
      const desde = Math.max(0, (m.u - m.en([i])) * m.k.dur);
      // Stays true in later beats, so it means something only together with `i`.
      const pico = m.u >= m.en([1, 'frecuencia']);
      const color = m.u >= m.en([3, 'colores']);
      const pestana = ['rcrl', pico ? 'resonancia' : 'rlcac', 'filtros', color ? 'colores' : 'serpar', 'opamp'][i]!;
      tarjeta(c, {
        ...letreroLab(i === 4 ? 'electronica' : 'circuitos', pestana),
        resultados: i === 4 ? [['ganancia', '−10']] : undefined,
        dibujo: (cc, r, P) => {
          // Circuit time runs at 0.075 of `desde` and stops at 0.6 s, reached when `desde` is 8.
          // That is six time constants of 0.1 s, when the capacitor is practically full.
          if (i === 0) esquemaRC(cc, r, P, Math.min(0.6, desde * 0.075));
          else if (i === 1) {
            if (pico) resonancia(cc, r, P, m.entra([1, 'frecuencia', 0.85]), m.entra([1, 0.88]));
            else esquemaRLC(cc, r, P, desde);
          } else if (i === 2) bode(cc, r, P, m.entra([2, 'marca']));
          else if (i === 3) {
            if (color) colores(cc, r, P, m.entra([3, 'colores', 0.95]));
            else serie(cc, r, P, desde);
          } else opamp(cc, r, P);
        },
      });
      tema(c, m, 0, 4, 'rápido al comienzo', 'después, cada vez más lento', 0.3);
      tema(c, m, 1, 4, 'hay una frecuencia preferida', 'como al empujar un columpio', 'frecuencia');
      tema(c, m, 2, 4, 'deja pasar lo grave', 'y frena lo agudo', 0.3);
      tema(c, m, 3, 4, 'una sola corriente', 'pasa por las tres', 0.15, [3, 'colores']);
      tema(c, m, 3, 4, '4 7 × 100 = 4,7 kΩ', 'amarillo, violeta y rojo', 'dicen');
      tema(c, m, 4, 4, 'diez veces más, y al revés', 'de 0,1 V salen −1 V', 0.3);
      return undefined;
    },
  }),
});
