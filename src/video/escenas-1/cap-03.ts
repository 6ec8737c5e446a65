/*
 * Tours the parts of the screen, described almost wholly as data for toma. The window state and
 * the sheet are computed from the current moment, while camera, focus, labels and pointer are
 * lists of cues. Those lists point to zones by name, so a name changed where the zone is defined
 * must change in them too.
 */
import { escena } from '../escena';
import { C } from '../kit/paletas';
import { estado } from '../pintores/estado';
import { filas } from '../pintores/filas';
import { toma } from '../toma';
import { PARTE } from './parte';

/** Around the screen, in the order of the sentences. */
const PARTES = ['cinta', 'papel', 'lateral', 'barra', 'pie'] as const;

/**
 * In beat 0 the five focuses form a chain in the order of PARTES: zone i lasts from 0.2 + 0.14·i
 * to 0.34 + 0.14·i. The paper, at index 1, has 0.34 to 0.48, and the last zone ends at 0.90.
 */
export const cap03 = escena(3, {
  draw: toma(PARTE, {
    // The open tab changes on the same words as the clicks in raton, so the two lists of cues must
    // move together. From beat 2 on, the tab is 'Inicio' again.
    ventana: (m) => ({
      lateral: m.u < m.en([3, 'teclado']) ? 'Variables' : 'Símbolos',
      variables: [['r', '3 cm', m.entra([2, 'escriba'])]],
      pestana:
        m.u > m.en([1, 'diseño']) && m.u < m.en([1, 'matemáticas'])
          ? 'Diseño'
          : m.u > m.en([1, 'matemáticas']) && m.u < m.en([2])
            ? 'Matemáticas'
            : 'Inicio',
      estado: estado(m.u > m.en([2, 'escriba']) ? 2 : 0),
    }),
    // Fixed zones are given as x, y, width and height; filas adds those of the rows it draws. The
    // results are written text, not calculated: with r = 3 cm, π·9 gives 28.2743, so a new radius
    // needs a new result here and a new value in ventana.
    hoja: (c, m, z) => ({
      cinta: [60, 156, 1160, 71],
      barra: [1000, 134, 216, 21],
      pie: [60, 573, 480, 15],
      ...filas(c, m, ...z.papel(6, 6), 42, [
        ['r', { def: 'r', val: '3 cm' }, [2, 'escriba']],
        ['A', { expr: 'π·r²', res: '28.2743 cm²' }, [2, 'calcula'], [2, 'calcula', 1]],
      ]),
    }),
    cerca: [
      [
        [285, 295, 440, 100],
        [2, 'escriba'],
      ],
      [[1020, 236, 200, 180], [3]],
      ['barra', [4]],
      ['pie', [5]],
    ],
    focos: [
      ...PARTES.map(
        (zona, i) => [zona, [0, 0.2 + 0.14 * i], [0, 0.34 + 0.14 * i], i % 2 ? C.acento : C.cobre] as const,
      ),
      ['cinta', [1], [2], C.acento],
      ['papel', [2], [2, 'escriba']],
      ['lateral', [3], [4], C.acento],
      ['barra', [4], [5]],
      ['pie', [5]],
    ],
    rotulos: [
      ['la cinta: todo lo que se inserta', 'cinta', [1, 0.1], [2], { y: 270 }],
      ['el papel', 'papel', [2, 0.1], [2, 'escriba'], { lado: 'der', color: C.cobre }],
      ['el panel', 'lateral', [3, 0.1], [4], { lado: 'izq' }],
      ['guardar, deshacer, ayuda', 'barra', [4, 0.1], [5], { color: C.cobre, lado: 'izq' }],
      ['guardado solo, cada cinco segundos', 'pie', [5, 0.2], undefined, { color: C.cobre, lado: 'der' }],
    ],
    raton: [
      [[1, 'diseño'], 'pestana:Diseño', true],
      [[1, 'matemáticas'], 'pestana:Matemáticas', true],
    ],
  }),
});
