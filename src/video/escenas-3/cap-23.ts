import { escena } from '../escena';
import { A, C } from '../kit/paletas';
import { con } from '../kit/pincel';
import { txt } from '../kit/texto';
import type { Pieza } from '../kit/tipos';
import { lab } from '../pintores/lab';
import { letreroLab } from '../pintores/letrero-lab';
import { toma } from '../toma';
import { PARTE } from './parte';
import { formInt, type ParteInt } from './pintores/formulas';
import { cam, ejes3d, region3d, solido } from './pintores/solido';

const v = (s: string): Pieza => ({ v: s });
const pi: Pieza = { griega: 'π' };
const int: ParteInt = { int: ['0', '4'] };
const VOLUMEN: readonly ParteInt[] = [
  [v('V'), { op: '=' }, pi],
  int,
  [{ p: '(' }, { raiz: [v('x')] }, { p: ')' }, { sup: [{ n: 2 }] }, { t: ' d' }, v('x')],
];
const CUENTA: readonly ParteInt[] = [
  [{ op: '=' }, pi],
  int,
  [v('x'), { t: ' d' }, v('x')],
  [{ op: '=' }, { n: 8 }, pi, { op: '≈' }, { n: '25,13' }],
];

export const cap23 = escena(23, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      const th = 2 * Math.PI * m.entra([1, 0.1, 0.8]);
      con(c, m.ve([0], [2]), () => {
        const p3 = cam(420, 380, 88, 0.4, 0.3);
        ejes3d(c, p3, 1);
        region3d(c, p3, 0, { a: m.entra([0]), fill: 'transparent' });
        region3d(c, p3, 0, { a: m.entra([0, 'región']) });
        solido(c, p3, th, { a: 0.95 });
        if (th > 0 && th < 6.2) region3d(c, p3, th, { fill: 'rgba(224,144,78,.30)', stroke: C.cobre });
        formInt(c, [[v('y'), { op: '=' }, { raiz: [v('x')] }]], 1010, 250, {
          tam: 44,
          align: 'center',
          color: C.acentoHi,
          a: m.entra([0, 'raíz']),
        });
        txt(c, 'gira alrededor del eje x', 1010, 320, {
          size: 24,
          color: C.mut,
          align: 'center',
          a: m.entra([1, 0.1]),
        });
      });
      con(c, m.entra([2]), () => {
        const giro = 2 * Math.PI * m.entra([2, 0.05, 0.4]);
        lab(c, 60, 132, 634, 456, {
          ...letreroLab('revolucion', 'discos'),
          campos: [
            ['y = f(x)', 'sqrt(x)'],
            ['desde', '0'],
            ['hasta', '4'],
            ['girar alrededor de', 'el eje X'],
          ],
          resultados: [['V', [{ n: 8 }, pi, { op: '=' }, { n: '25,1327412' }], m.u > m.en([3])]],
          dibujo: (cc, [x, y, w, h]) => {
            const p3 = cam(x + 0.3 * w, y + 0.55 * h, h / 6.2, 0.4, 0.3);
            region3d(cc, p3, 0, { n: 20, fill: 'rgba(31,79,181,.15)', stroke: A.accent, lw: 1.5 });
            solido(cc, p3, Math.max(0.01, giro), { a: 0.9 });
          },
          pasos: [
            { pz: [v('r'), { op: '=' }, { raiz: [v('x')] }], nota: 'el radio de cada disco', a: m.entra([3, 0.1]) },
            { pz: [v('A'), { op: '=' }, pi, v('x')], nota: 'su área', a: m.entra([3, 0.35]) },
            { pz: [v('V'), { op: '=' }, { n: 8 }, pi], nota: 'se suman todos, de cero a cuatro', a: m.entra([3, 0.6]) },
          ],
          pasosH: 96,
        });
        con(c, m.ve([2, 0.2], [3]), () => {
          txt(c, 'discos, uno junto al otro', 952, 300, { size: 27, w: 600, align: 'center' });
          txt(c, 'como monedas de distinto tamaño', 952, 344, { size: 21, color: C.mut, align: 'center' });
        });
        formInt(c, VOLUMEN, 952, 290, { tam: 32, align: 'center', a: m.entra([3, 0.1]), p: m.entra([3, 0.1, 0.45]) });
        formInt(c, CUENTA, 952, 390, {
          tam: 32,
          align: 'center',
          a: m.entra([3, 0.4]),
          p: m.entra([3, 0.4, 0.9]),
          marca: 3,
        });
      });
      return undefined;
    },
  }),
});
