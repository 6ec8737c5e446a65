import { escena } from '../escena';
import { ESCENARIO } from '../kit/escenario';
import { box } from '../kit/formas';
import { C } from '../kit/paletas';
import { con } from '../kit/pincel';
import { txt } from '../kit/texto';
import { logo } from '../kit/ventana';
import { estado } from '../pintores/estado';
import { filas } from '../pintores/filas';
import { miniReproductor } from '../pintores/mini-reproductor';
import { lemas } from '../pintores/rotulo';
import type { Lienzo } from '../tipos';
import { type Cuando, type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { manual, menuEjemplos } from './pintores/ayuda';

const ABRE_MANUAL: Cuando = [0, 'pulse'];
const ABRE_VIDEO: Cuando = [1, 'el capítulo'];
const ACHICA: Cuando = [1, 'Hágalo'];
const ABRE_EJEMPLOS: Cuando = [2, 0.08];

/** The ribbon's first groups, and the sheet without what stands around it. */
const CINTA = [60, 150, 620, 190] as const;
const HOJA = [230, 243, 820, 312] as const;

/** The program's sign over everything: the film ends as it began. */
function despedida(c: Lienzo, a: number): void {
  con(c, a, () => {
    box(c, 60, 132, 1160, 456, { r: 10, fill: C.bg2, a: 0.95 });
    logo(c, 640, 270, 130);
    txt(c, '¡Buena clase!', 640, 400, { size: 54, w: 600, align: 'center' });
    txt(c, 'Torvaly, la hoja donde la ciencia calcula sola', 640, 460, { size: 24, color: C.mut, align: 'center' });
  });
}

const practica = (m: Momento): boolean => m.u >= m.en(ACHICA) && m.u < m.en([2]);

export const cap63 = escena(63, {
  draw: toma(PARTE, {
    ventana: (m) => ({
      pestana: m.u < m.en(ACHICA) || (m.u >= m.en([2]) && m.u < m.en([3])) ? 'Ayuda' : 'Inicio',
      estado: estado(practica(m) ? 1 : m.u < m.en([3, 'escriba']) ? 0 : 3),
    }),
    hoja: (c, m, z) => {
      const [x, y] = z.papel(4, 5);
      if (practica(m)) {
        return filas(c, m, x, y, 46, [
          ['largo', { expr: '4 m + 23 cm', res: '4.23 m' }, [1, 'pequeño', 'practique'], [1, 'mientras']],
        ]);
      }
      if (m.u < m.en([3])) return {};
      return {
        papelito: [x, y - 14, 8, 16],
        ...filas(c, m, x, y, 46, [
          ['v', { def: 'v', val: '72 km/h' }, [3, 'y escriba', 'su primera']],
          ['t', { def: 't', val: '5 s' }, [3, 'su primera', 'fórmula']],
          ['d', { expr: 'v·t', res: '100 m' }, [3, 'fórmula', 0.78], [3, 0.78]],
        ]),
      };
    },
    encima: (c, m, _, zonas) => {
      const enManual = manual(c, m.ve(ABRE_MANUAL, ABRE_VIDEO), m.entra([0, 'búsquelo', 'sus palabras']));
      const grande = m.ve(ABRE_VIDEO, ACHICA);
      const { achica } = miniReproductor(c, ESCENARIO.ventana, grande, m.lt);
      miniReproductor(c, [830, 306, 380, 272], m.ve(ACHICA, [2]), m.lt);
      const ejemplos = zonas['cinta:Ejemplos'];
      const marca = m.u >= m.en([2, 'una hoja']) ? 1 : undefined;
      if (ejemplos) menuEjemplos(c, ejemplos, m.ve(ABRE_EJEMPLOS, [2, 'Y en']), marca);
      despedida(c, m.entra([3, 'Buena']));
      lemas(c, m, [
        ['el manual responde', 'book-open'],
        ['mire y practique', 'clapperboard'],
        ['hojas listas, también sin red', 'layer-group'],
        ['ahora usted', 'pencil'],
      ]);
      return { ...enManual, achica: achica! };
    },
    cerca: [
      [CINTA, [0, 'la pestaña']],
      [HOJA, ACHICA],
      [CINTA, [2]],
      [HOJA, [3]],
    ],
    focos: [
      ['pestana:Ayuda', [0, 'la pestaña'], ABRE_MANUAL],
      ['cinta:Preparar para clase sin conexión', [2, 'Sin conexión'], [3]],
    ],
    raton: [
      [ABRE_MANUAL, 'cinta:Manual', true],
      [ABRE_VIDEO, 'video', true],
      [ACHICA, 'achica', true],
      [ABRE_EJEMPLOS, 'cinta:Ejemplos', true],
      [[2, 'Sin conexión'], 'cinta:Preparar para clase sin conexión', false],
      [[3, 'haga clic'], 'papelito', true],
    ],
  }),
});
