/*
 * Stages the dipole scene on the laboratory's card. On each draw the last beat reached picks the
 * picture: field lines growing, dots running along them, the field at P built from arrows, and at
 * the end the map of potential. The captions beside the card are drawn after it from the same
 * clock `m`, and nothing is kept here between frames.
 */
import { escena } from '../escena';
import { letreroLab } from '../pintores/letrero-lab';
import { toma } from '../toma';
import { PARTE } from './parte';
import { ficha33, planoCargas, potencial } from './pintores/cargas';
import { tarjeta, tema } from './pintores/comun';

export const cap33 = escena(33, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      // Before beat 0 the search gives −1; the floor of 0 turns that into the first beat.
      const i = Math.max(
        0,
        [0, 1, 2, 3].findLastIndex((beat) => m.u >= m.en([beat])),
      );
      tarjeta(c, {
        ...letreroLab('electro', i === 3 ? 'potencial' : 'cargas'),
        campos: [
          ['plantilla', 'dipolo: dos cargas iguales y opuestas'],
          ...(i === 3
            ? []
            : ([
                ['punto P: x', '0'],
                ['punto P: y', '1'],
              ] as const)),
        ],
        resultados: i === 2 ? [['E en P', [{ n: '12\u202f710' }, { u: 'N/C' }], m.u > m.en([2, 'suma'])]] : undefined,
        dibujo: (cc, r, P) => {
          if (i === 3) potencial(cc, r, P);
          else {
            // Cues that exist in beat 2 alone. The 0 elsewhere keeps P hidden while the lines are
            // being explained.
            const e = (palabra: string): number => (i === 2 ? m.entra([2, palabra]) : 0);
            planoCargas(cc, r, P, {
              aLineas: i === 2 ? 0.35 : 1,
              pLineas: i === 0 ? m.entra([0, 0.62, 0.95]) : 1,
              flujo: i === 1 ? (m.u - m.en([1])) * m.k.dur * 0.8 : undefined,
              aP: e('punto'),
              vec: i === 2 ? [e('positiva'), e('negativa'), e('suma'), e('suma')] : undefined,
            });
          }
        },
      });
      ficha33(c, m.ve([0], [1]), m.u, m.k);
      tema(c, m, 1, 3, 'de la positiva a la negativa', 'las líneas nunca se cruzan', 0.2);
      tema(c, m, 2, 3, 'E = E₁ + E₂', 'como flechas, punta con cola', 'suma');
      tema(c, m, 3, 3, 'curvas de nivel', 'como en el mapa de una montaña', 0.2);
      return undefined;
    },
  }),
});
