import { escena } from '../escena';
import { toma } from '../toma';
import { PARTE } from './parte';
import { tarjeta, tema } from './pintores/comun';
import { cubeta, doppler, lissajous, ondas, pendulo } from './pintores/ondas';

const FICHAS = [
  [
    'Mecánica',
    'fa-solid fa-rocket',
    ['Péndulos', 'Ondas', 'Doppler'],
    'Péndulos',
    [
      ['L', '1 m'],
      ['θ₀', '30°'],
    ],
  ],
  [
    'Mecánica',
    'fa-solid fa-rocket',
    ['Péndulos', 'Ondas', 'Doppler'],
    'Ondas',
    [
      ['amplitud', '0.2 m'],
      ['λ', '2 m'],
    ],
  ],
  [
    'Mecánica',
    'fa-solid fa-rocket',
    ['Péndulos', 'Ondas', 'Doppler'],
    'Doppler',
    [
      ['frecuencia', '4 Hz'],
      ['velocidad', 'la mitad de la onda'],
    ],
  ],
  [
    'Ondas',
    'fa-solid fa-water',
    ['Cubeta de ondas', 'Lissajous'],
    'Cubeta de ondas',
    [
      ['fuentes', '2'],
      ['λ', '4 cm'],
    ],
  ],
  [
    'Ondas',
    'fa-solid fa-water',
    ['Cubeta de ondas', 'Lissajous'],
    'Lissajous',
    [
      ['razón', '3 : 2'],
      ['fase', '45°'],
    ],
  ],
] as const;

export const cap31 = escena(31, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      const i = Math.max(
        0,
        [0, 1, 2, 3, 4].findLastIndex((beat) => m.u >= m.en([beat])),
      );
      const [titulo, icono, pestanas, activa, campos] = FICHAS[i]!;
      /** Seconds since a sentence began. */
      const desde = Math.max(0, (m.u - m.en([i])) * m.k.dur);
      tarjeta(c, {
        titulo,
        icono,
        pestanas,
        activa,
        campos,
        dibujo: (cc, r, P) => {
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
      tema(c, m, 2, 4, '8 Hz y 2,67 Hz', 'el mismo sonido, oído por dos', 'agudo');
      tema(c, m, 3, 4, 'agua más agua: agua quieta', 'donde una sube y la otra baja', 0.35);
      tema(c, m, 4, 4, 'tres contra dos', 'la figura dice la razón', 'figura');
      return undefined;
    },
  }),
});
