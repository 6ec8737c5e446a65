/*
 * Changes one value and shows what depends on it. At the word 'diez' in beat 0, m goes from 5 to
 * 10 kg and F from 49 to 98 N, in the panel and on the sheet alike. Beat 2 explains the link with
 * a small graph, and beat 3 adds a row that uses F again. Nothing is calculated, so all the
 * written values have to be kept consistent by hand.
 */
import { escena } from '../escena';
import { C } from '../kit/paletas';
import { con } from '../kit/pincel';
import { estado } from '../pintores/estado';
import { filas } from '../pintores/filas';
import { toma } from '../toma';
import { PARTE } from './parte';
import { nodo, union } from './pintores/hoja';

/**
 * F must stay last: the graph takes the first two entries as the inputs and draws their lines to
 * F's position, which is repeated there as 1060, 400.
 */
const NODOS = [
  ['m', 900, 330],
  ['a', 900, 470],
  ['F', 1060, 400],
] as const;

/** Where the formulas stand on the paper. */
const CUENTAS = [340, 262, 500, 200] as const;

export const cap05 = escena(5, {
  draw: toma(PARTE, {
    ventana: (m) => {
      const diez = m.u > m.en([0, 'diez']);
      return {
        estado: estado(3),
        variables: [
          ['m', diez ? '10 kg' : '5 kg'],
          ['a', '9.8 m/s²'],
          ['F', diez ? '98 N' : '49 N'],
        ],
      };
    },
    hoja: (c, m, z) => {
      // The same test as in ventana, so the sheet and the panel change at the same moment. The
      // rows of m, a and F have cues before beat 0 starts and are therefore already written when
      // the chapter opens. In the last row, 98 N · 0.30 m = 29.4 J, which holds only for the
      // changed mass.
      const diez = m.u > m.en([0, 'diez']);
      return filas(c, m, ...z.papel(5, 5), 44, [
        [
          'm',
          { def: 'm', val: diez ? '10 kg' : '5 kg' },
          [0, -0.4, -0.3],
          undefined,
          { sel: m.u > m.en([0, 'cambie']) && m.u < m.en([1]) },
        ],
        ['a', { def: 'a', val: '9.8 m/s²' }, [0, -0.4, -0.3]],
        ['F', { def: 'F', val: 'm·a', res: diez ? '98 N' : '49 N' }, [0, -0.4, -0.3], [0, -0.4, -0.3]],
        ['W', { def: 'W', val: 'F·30 cm', res: '29.4 J' }, [3, 'escriba'], [3, 'fuerza']],
      ]);
    },
    encima: (c, m) => {
      con(c, m.ve([2], [3]), () => {
        // Lines go first so that the nodes are painted over their ends.
        for (const [i, [, x, y]] of NODOS.slice(0, 2).entries()) {
          // Index 0 is m and waits for 'masa'; index 1 is a and waits for 'aceleración'.
          union(c, x, y, 1060, 400, 40, m.entra([2, i ? 'aceleración' : 'masa', undefined]), C.acento);
        }
        for (const [v, x, y] of NODOS) {
          const brillo = v === 'F' ? m.entra([2, 'fuerza']) : 0;
          // The graph appears in beat 2, after the change in beat 0, so it needs only the new
          // values.
          const valor = { m: '10 kg', a: '9.8 m/s²', F: '98 N' }[v];
          nodo(c, x, y, [{ v }], valor, {
            r: 40,
            brillo,
            color: v === 'F' ? C.cobre : C.acento,
            colorValor: '#1b4290',
          });
        }
      });
      return undefined;
    },
    cerca: [
      [CUENTAS, [0, 'Mire']],
      [undefined, [2]],
      [CUENTAS, [3]],
    ],
    focos: [
      ['m', [0, 'cambie'], [1]],
      ['F.res', [1, 'recalcula'], [2]],
      ['W.res', [3, 'fuerza']],
    ],
    rotulos: [
      ['un dato cambia', 'm', [0, 'diez'], [1], { color: C.cobre, icono: 'fa-solid fa-pen' }],
      ['la hoja responde', 'F.res', [1, 'recalcula'], [2], { color: C.cobre, icono: 'fa-solid fa-bolt' }],
      ['lo de arriba ya tiene nombre', 'W', [3, 'fuerza'], undefined, { lado: 'der' }],
    ],
    raton: [[[0, 'cambie'], 'm', true]],
  }),
});
