/*
 * Stages five topics on one card: temperature scales, a gas under a piston, Kepler's third law,
 * weight on two worlds and the periodic table. Cues become plain numbers, such as a temperature or
 * a volume, which the painters turn into a picture. In the last beat the table also answers where
 * iron stands; that box leaves through the return value under the name the mouse entry uses, and
 * iron's data panel appears beside the card.
 */
import { porSimbolo } from '../../math/tabla-periodica/elementos';
import { escena } from '../escena';
import { box, vidrio } from '../kit/formas';
import { C } from '../kit/paletas';
import { con } from '../kit/pincel';
import { txt } from '../kit/texto';
import { lerp } from '../kit/tiempo';
import { letreroLab } from '../pintores/letrero-lab';
import type { Caja, Lienzo } from '../tipos';
import { toma } from '../toma';
import { PARTE } from './parte';
import { boyle, kepler, peso, tabla, termometros } from './pintores/calor';
import { num, tarjeta, tema } from './pintores/comun';

const FICHAS = [
  letreroLab('termo', 'escalas'),
  letreroLab('termo', 'gases'),
  letreroLab('solar', 'kepler'),
  letreroLab('solar', 'peso'),
  letreroLab('periodica', 'tabla'),
];

/**
 * Looked up once at load; the assertions here and below rely on the table having iron with its
 * density, melting point and electronegativity.
 */
const HIERRO = porSimbolo('Fe')!;
const DATOS = [
  ['masa atómica', `${num(HIERRO.masa, 3)} u`],
  ['densidad', `${num(HIERRO.densidad!, 3)} g/cm³`],
  ['se funde a', `${num(HIERRO.fusion! - 273.15, 0)} °C`],
  ['electronegatividad', num(HIERRO.electronegatividad!, 2)],
] as const;

/** What a click on an element brings, beside the table. */
function ficha(c: Lienzo, a: number): void {
  con(c, a, () => {
    vidrio(c, 750, 190, 430, 340);
    box(c, 778, 218, 92, 92, { r: 12, fill: C.acento, a: 0.2 });
    txt(c, HIERRO.simbolo, 824, 266, { size: 46, w: 600, align: 'center', color: C.acentoHi });
    txt(c, HIERRO.nombre, 894, 246, { size: 32, w: 600 });
    txt(c, `número ${HIERRO.z}`, 894, 286, { size: 20, w: 500, color: C.mut });
    for (const [i, [que, cuanto]] of DATOS.entries()) {
      const y = 352 + 42 * i;
      txt(c, que, 778, y, { size: 20, w: 500, color: C.mut });
      txt(c, cuanto, 1152, y, { size: 22, w: 600, align: 'right' });
    }
  });
}

export const cap35 = escena(35, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      const i = Math.max(
        0,
        [0, 1, 2, 3, 4].findLastIndex((beat) => m.u >= m.en([beat])),
      );
      // Filled in by `dibujo` when the table is drawn; in the other beats it stays a box of no
      // size.
      let hierro: Caja = [0, 0, 0, 0];
      tarjeta(c, {
        ...FICHAS[i],
        dibujo: (cc, r, P) => {
          // The first number is in °C: it climbs from 20 to 37, and the painter converts it for
          // each scale.
          if (i === 0) termometros(cc, r, P, lerp(20, 37, m.entra([0, 0.2, 0.6])), m.entra([0, 'hierve']));
          else if (i === 1) boyle(cc, r, P, lerp(10, 5, m.entra([1, 'mitad', 0.75])), m.lt);
          else if (i === 2) kepler(cc, r, P, m.entra([2, 0.05, 0.65]), m.entra([2, 'gráfica']));
          else if (i === 3) peso(cc, r, P, m.entra([3, 0.15, 0.5]));
          else hierro = tabla(cc, r, P, m.entra([4, 'hierro']));
        },
      });
      tema(c, m, 0, 4, '37 °C = 98,6 °F', 'el mismo calor, cinco nombres', 0.55);
      tema(c, m, 1, 4, 'P · V = 10 atm·L', 'menos espacio, más golpes', 'doble');
      tema(c, m, 2, 4, 'T² = a³', 'lo descubrió Kepler', 0.35);
      tema(c, m, 3, 4, '589 N y 224 N', 'la masa no cambió', 0.4);
      ficha(c, m.entra([4, 'aparece']));
      return { hierro };
    },
    raton: [[[4, 'hierro'], 'hierro', true]],
  }),
});
