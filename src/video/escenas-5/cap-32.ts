/*
 * Shows image formation by a mirror and, from beat 2, by a lens, then a gallery. Mirror and lens
 * share one card that stays until beat 4, and their rays are revealed as the narration reaches
 * them.
 */
import { escena } from '../escena';
import { con } from '../kit/pincel';
import { letreroLab } from '../pintores/letrero-lab';
import { toma } from '../toma';
import { PARTE } from './parte';
import { tarjeta, tema } from './pintores/comun';
import { espejo, galeria, lenteDiag } from './pintores/optica';

export const cap32 = escena(32, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      const lente = m.u >= m.en([2]);
      con(c, m.ve([0], [4]), () => {
        // Both cases have a focal length of 10 cm, R/2 for the mirror, and obey 1/p + 1/q = 1/f.
        // They are each other's reverse: 30 gives 15 with m = −0.5, and 15 gives 30 with m = −2.
        tarjeta(c, {
          ...letreroLab('optica', lente ? 'lente' : 'espejo'),
          campos: [
            lente ? ['distancia focal f (cm)', '10'] : ['radio R (cm)', '20'],
            ['distancia del objeto p (cm)', lente ? '15' : '30'],
            ['altura del objeto h (cm)', '5'],
          ],
          resultados: [
            ['distancia q', lente ? '30 cm' : '15 cm', m.u > m.en([3, 'treinta'])],
            ['aumento m', lente ? '−2' : '−0,5'],
          ],
          dibujo: (cc, r, P) => {
            if (!lente) espejo(cc, r, P, m.entra([0, 'rayos', 0.95]));
            else {
              // Starts are 0.22 apart, as long as each ray takes, so one ends as the next begins.
              const p = (a: number): number => m.entra([2, a, a + 0.22]);
              const q = m.entra([3, 'treinta']);
              lenteDiag(cc, r, P, [p(0.2), p(0.42), p(0.64)], m.entra([2, 0.86]), m.entra([3, 'quince']), q);
            }
          },
        });
      });
      tema(c, m, 0, 4, 'cuatro rayos, un punto', 'ahí está la imagen', 0.5);
      tema(c, m, 1, 4, 'real, invertida, menor', 'se puede ver en una hoja', 'invertida');
      tema(c, m, 2, 4, 'tres rayos bastan', 'se cruzan del otro lado', 0.3);
      tema(c, m, 3, 4, '1/15 + 1/30 = 1/10', 'la ecuación de la lente', 0.35);
      galeria(c, m.u, m.k, m.lt);
      return undefined;
    },
  }),
});
