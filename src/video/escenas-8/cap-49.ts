/*
 * Shows one circuit window going from direct to alternating current and then to a series circuit
 * with a capacitor. The moment decides the mode, the text typed for ω and the footer, and all
 * three go to circuito in the same call. Its callback paints both circuits, continua fading out
 * while dibujoSerie fades in. The box of the battery's value comes back out of the callback for
 * the first focus.
 */
import { AVISO_W } from '../../regions/circuito/omega';
import { escena } from '../escena';
import { trazo } from '../kit/formas';
import { formula } from '../kit/formula';
import { A } from '../kit/paletas';
import { con } from '../kit/pincel';
import { dibujoSerie, letrero, pieSerie } from '../pintores/circuito/ejemplos';
import { nudo, pieza, tierra } from '../pintores/circuito/piezas';
import { circuito } from '../pintores/circuito/region';
import { lemas } from '../pintores/rotulo';
import type { Caja, Lienzo, Punto } from '../tipos';
import { toma } from '../toma';
import { PARTE } from './parte';

/**
 * Given to the region and to both circuits, so the parts keep their size through the change.
 */
const S = 1.3;

/** A battery and a resistor; answers where the battery's value stands. */
function continua(c: Lienzo, [lx, ly, lw, lh]: Caja): Caja {
  const [X1, X2, T, B, mY] = [lx + 0.28 * lw, lx + 0.78 * lw, ly + 0.22 * lh, ly + 0.82 * lh, ly + 0.52 * lh];
  const hilo = (pts: readonly Punto[]): void => trazo(c, pts, 1, { color: A.ink, w: 1.8 * S });
  // The loop is left open at the battery and the resistor. These ends repeat the parts' own
  // heights, 0.13 and 0.14 of lh either side of mY, so they must change together.
  hilo([
    [X1, mY - 0.13 * lh],
    [X1, T],
    [X2, T],
    [X2, mY - 0.14 * lh],
  ]);
  hilo([
    [X2, mY + 0.14 * lh],
    [X2, B],
    [X1, B],
    [X1, mY + 0.13 * lh],
  ]);
  pieza(c, 'V', [X1, mY + 0.13 * lh], [X1, mY - 0.13 * lh], { s: S });
  pieza(c, 'R', [X2, mY - 0.14 * lh], [X2, mY + 0.14 * lh], { s: S });
  tierra(c, (X1 + X2) / 2, B, S);
  nudo(c, (X1 + X2) / 2, B, S);
  formula(c, letrero('R', '1', '1 kΩ'), X2 + 20 * S, mY + 5 * S, { tam: 16 * S, color: A.ink });
  const fuente = { tam: 16 * S, color: A.copper, align: 'right' } as const;
  return formula(c, letrero('!E', '1', '10 V'), X1 - 24 * S, mY + 5 * S, fuente).caja;
}

export const cap49 = escena(49, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      const alterna = m.u >= m.en([1, 0.24]);
      // The text has ten characters, so each tenth of the progress adds one: at 0.5 it is «1000»
      // and the space.
      const escrita = '1000 rad/s'.slice(0, Math.floor(10 * m.entra([1, 0.5, 0.8]) + 1e-6));
      // An empty box until continua gives the real one, so that the zone exists even before
      // anything is drawn.
      let fuente: Caja = [0, 0, 0, 0];
      const lista = m.u >= m.en([2]);
      // In alternating mode the footer shows AVISO_W until all ten characters are there, and only
      // then the phasors. With the resistor alone, 10 V over 1 kΩ gives 10 mA, and the angle stays
      // at 0°.
      const z = circuito(c, [60, 132, 1160, 456], {
        s: S,
        a: m.entra([0, 0]),
        paleta: false,
        marca: m.u >= m.en([1, 0.08]) && m.u < m.en([1, 0.34]) ? 'modo' : undefined,
        modo: alterna ? 'CA' : 'CC',
        w: escrita,
        wFoco: m.u >= m.en([1, 0.46]) && m.u < m.en([1, 0.9]),
        pie: lista
          ? pieSerie(1000, 1e-6, 1000)
          : alterna
            ? escrita.length < 10
              ? [AVISO_W]
              : ['V₁ = 10 V ∠0°', 'I₁ (E₁) = 10 mA ∠0° · I₂ (R₁) = 10 mA ∠0°']
            : ['V₁ = 10 V', 'I₁ (E₁) = 10 mA · I₂ (R₁) = 10 mA'],
        dibujo: (cc, r) => {
          // The change takes the first 0.08 of the last moment. The two opacities add up to 1, so
          // one circuit gives way to the other without an empty frame.
          const cambio = m.entra([2, 0, 0.08]);
          con(cc, 1 - cambio, () => {
            fuente = continua(cc, r);
          });
          dibujoSerie(cc, r, { s: S, a: cambio });
        },
      });
      lemas(c, m, [
        ['continua: números', 'battery-full'],
        ['alterna: con su ω', 'wave-square'],
        ['fasores: tamaño y ángulo', 'compass'],
      ]);
      return { ...z, fuente };
    },
    focos: [
      ['fuente', [0, 'diez'], [0, 'miliamperios']],
      ['pie', [0, 'miliamperios'], [1]],
      ['omega', [1, 0.46], [2]],
      ['pie', [2, 0.3]],
    ],
    raton: [
      [[1, 0.1], 'modo', true],
      [[1, 0.44], 'omega', true],
    ],
  }),
});
