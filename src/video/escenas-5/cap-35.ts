import { escena } from '../escena';
import { lerp } from '../kit/tiempo';
import type { Caja } from '../tipos';
import { toma } from '../toma';
import { PARTE } from './parte';
import { boyle, kepler, peso, tabla, termometros } from './pintores/calor';
import { tarjeta, tema } from './pintores/comun';

const FICHAS = [
  ['Temperatura y gases', 'fa-solid fa-temperature-half', ['Temperatura', 'Gas ideal', 'Calor'], 'Temperatura'],
  ['Temperatura y gases', 'fa-solid fa-temperature-half', ['Temperatura', 'Gas ideal', 'Calor'], 'Gas ideal'],
  ['Sistema solar', 'fa-solid fa-sun', ['Órbitas', 'Kepler', 'Peso'], 'Kepler'],
  ['Sistema solar', 'fa-solid fa-sun', ['Órbitas', 'Kepler', 'Peso'], 'Peso'],
  ['Tabla periódica', 'fa-solid fa-atom', ['Tabla', 'Elemento', 'Propiedades'], 'Tabla'],
] as const;

export const cap35 = escena(35, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      const i = Math.max(
        0,
        [0, 1, 2, 3, 4].findLastIndex((beat) => m.u >= m.en([beat])),
      );
      const [titulo, icono, pestanas, activa] = FICHAS[i]!;
      let hierro: Caja = [0, 0, 0, 0];
      tarjeta(c, {
        titulo,
        icono,
        pestanas,
        activa,
        dibujo: (cc, r, P) => {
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
      tema(c, m, 4, 4, 'Fe, número 26', 'un clic, y sale su ficha', 'hierro');
      return { hierro };
    },
    raton: [[[4, 'hierro'], 'hierro', true]],
  }),
});
