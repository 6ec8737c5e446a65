/*
 * Shows how definitions are written and how a result with its unit follows from them. The sheet
 * writes m, a and F in beats 1 to 3, the variables panel receives each value near the end of its
 * line, and a large formula accompanies the last one. The rows drawn by hoja also supply the zones
 * used by pointer, focus and labels.
 */
import { escena } from '../escena';
import { C } from '../kit/paletas';
import { piezasDe } from '../kit/piezas-de';
import { estado } from '../pintores/estado';
import { filas } from '../pintores/filas';
import { tema } from '../pintores/tema';
import { toma } from '../toma';
import { PARTE } from './parte';

const FUERZA = piezasDe('F = m·a = 49 N');

/** Where the formulas stand on the paper. */
const CUENTAS = [230, 262, 500, 165] as const;

export const cap04 = escena(4, {
  draw: toma(PARTE, {
    // estado receives how many of the three cues have been reached: 1 from 0.72 of beat 0, 2 from
    // beat 2 and 3 from beat 3.
    ventana: (m) => ({
      lateral: 'Variables',
      estado: estado([[0, 0.72], [2], [3]].filter(([beat, en]) => m.u >= m.en([beat!, en])).length),
      variables: [
        ['m', '5 kg', m.entra([1, 0.5, 0.6])],
        ['a', '9.8 m/s²', m.entra([2, 0.55, 0.65])],
        ['F', '49 N', m.entra([3, 0.7, 0.8])],
      ],
    }),
    // All values are fixed text and must agree with each other, with the panel and with FUERZA: 5
    // · 9.8 = 49.
    hoja: (c, m, z) => {
      const [x, y] = z.papel(5, 5);
      const zonas = filas(c, m, x, y, 39, [
        ['m', { def: 'm', val: '5 kg' }, [1, 0.05, 0.45]],
        ['a', { def: 'a', val: '9.8 m/s²' }, [2, 0.05, 0.5]],
        ['F', { def: 'F', val: 'm·a', res: '49 N' }, [3, 0.05, 0.4], [3, 0.55, 0.68]],
      ]);
      // The zone for the decimal sign is measured from the row of a, so it follows that row if the
      // sheet moves. The offset of 42 holds only for this text at this size. The row must keep the
      // name 'a'.
      const [ax, ay, , ah] = zonas.a!;
      return { ...zonas, clic: [x, y - 12, 8, 16], decimal: [ax + 42, ay, 22, ah] };
    },
    encima: (c, m) => {
      // The mark waits until 0.7 of beat 3, exactly where the writing of the formula ends, so it
      // does not point at pieces still to come; -1 stands for no mark.
      const { cajas } = tema(c, FUERZA, {
        p: m.entra([3, 0.1, 0.7]),
        a: m.entra([3, 0.1]),
        marca: m.u > m.en([3, 0.7]) ? [6, 7] : -1,
      });
      return { tema: cajas[0]! };
    },
    cerca: [
      [CUENTAS, [1]],
      [undefined, [2, 'La lista']],
      [CUENTAS, [3]],
    ],
    focos: [
      ['F.res', [3, 0.6], [4]],
      ['decimal', [4, 0.15]],
    ],
    rotulos: [
      ['«:=» se define como', 'm.signo', [1, 0.5], [2], { icono: 'fa-solid fa-equals' }],
      ['el resultado, con su unidad', 'F.res', [3, 0.7], [4], { color: C.cobre }],
      [
        'decimal con punto: 9.8',
        'decimal',
        [4, 0.2],
        undefined,
        { color: C.cobre, icono: 'fa-solid fa-circle', lado: 'der', y: 326 },
      ],
      ['o con coma: 9,8', 'decimal', [4, 'coma'], undefined, { color: C.cobre, lado: 'der', y: 408 }],
    ],
    raton: [[[0, 0.72], 'clic', true, [1, 0.35]]],
  }),
});
