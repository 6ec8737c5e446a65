import { COMENTADAS } from '../../ui/manual/comentadas';
import { escena } from '../escena';
import { F } from '../kit/escenario';
import { formula } from '../kit/formula';
import { A } from '../kit/paletas';
import { menuApp } from '../kit/piezas';
import { piezasDe } from '../kit/piezas-de';
import { con } from '../kit/pincel';
import { parrafo, txt } from '../kit/texto';
import type { Pieza } from '../kit/tipos';
import { estado } from '../pintores/estado';
import { lemas } from '../pintores/rotulo';
import type { Lienzo, Zonas } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { region } from './pintores/region';
import { documento } from './pintores/sin-red';

const W0 = 560;
const cuadrado = (s: string): Pieza[] => [{ v: s }, { sup: [{ n: 2 }] }];
type Limite = readonly [y: number, variable: string, fraccion: Pieza, res: Pieza];
const LIMITES: readonly Limite[] = [
  [222, 'x → 2', { frac: [[...cuadrado('x'), ...piezasDe('− 4')], piezasDe('x − 2')] }, { n: 4 }],
  [
    272,
    'x → 0',
    { frac: [[{ n: 1 }, { op: '−' }, { f: 'cos' }, { v: 'x' }], cuadrado('x')] },
    { frac: [[{ n: 1 }], [{ n: 2 }]] },
  ],
];
/** The first one, when its numbers are others. */
const CAMBIADO: Limite = [
  222,
  'x → 3',
  { frac: [[...cuadrado('x'), ...piezasDe('− 9')], piezasDe('x − 3')] },
  { n: 6 },
];

/** The top of a sheet of examples, with its words and its formulas. */
function ejemplos(c: Lienzo, m: Momento, x0: number, y0: number, a: number): Zonas {
  const zonas: Zonas = { porque: [x0 - 4, y0 + 136, W0 + 8, 36], limites: [x0, y0 + 200, 240, 96] };
  con(c, a, () => {
    const titulo = { w: 700, font: F.serif, color: A.ink };
    const letra = { size: 10.5, w: 400, font: F.serif, lh: 14, color: A.ink2 };
    txt(c, 'Ejemplos comentados: cálculo', x0, y0 + 26, { ...titulo, size: 12.5 });
    const que =
      'Cada ejemplo trae su explicación y sus regiones: cambia un número, mueve un deslizador o un control, y todo lo que depende de él se recalcula.';
    parrafo(c, que, x0, y0 + 46, W0, letra);
    txt(c, 'Límites', x0, y0 + 92, { ...titulo, size: 12 });
    txt(c, '1. La indeterminación 0/0: factorizar y simplificar', x0, y0 + 122, { ...titulo, size: 11.5 });
    const porque =
      'En x = 2 numerador y denominador valen 0: «0/0» no es un número, es una señal de que hay un factor común. Como x² − 4 = (x − 2)(x + 2), al simplificar queda x + 2, que en 2 vale 4.';
    parrafo(c, porque, x0, y0 + 142, W0, letra);
    const otro = m.u >= m.en([2, 'número']);
    for (const [i, [dy, variable, fraccion, res]] of (otro ? [CAMBIADO, LIMITES[1]!] : LIMITES).entries()) {
      const y = y0 + dy;
      txt(c, 'lím', x0, y - 4, { size: 13, w: 400, font: F.main, color: A.ink });
      formula(c, piezasDe(variable), x0 + 9, y + 12, { tam: 8, color: A.ink, align: 'center' });
      const o = { op: '=', tam: 13, alto: 5, sim: true } as const;
      const z = region(c, [fraccion], x0 + 24, y, {
        ...o,
        res: [res],
        pRes: i || !otro ? 1 : m.entra([2, 'resultado']),
      });
      zonas[`limite-${i}`] = z.res!;
    }
    txt(c, '2. La indeterminación ∞/∞: manda el término dominante', x0, y0 + 318, { ...titulo, size: 11.5 });
  });
  return zonas;
}

const MENU = COMENTADAS.map(({ icono, nombre }) => [icono, nombre] as const);
const CALCULO = COMENTADAS.findIndex(({ id }) => id === 'comentados-calculo');

export const cap45 = escena(45, {
  draw: toma(PARTE, {
    ventana: (m) => {
      if (m.u >= m.en([3, 0.1])) return undefined;
      const abierta = m.u >= m.en([0, 0.66]);
      return {
        a: Math.min(m.entra([0, 0]), 1 - m.entra([3, 0, 0.1])),
        pestana: m.u < m.en([1]) ? 'Ayuda' : 'Inicio',
        marcar: m.u >= m.en([0, 0.4]) && !abierta ? 'Ejemplos' : undefined,
        titulo: abierta ? 'Ejemplos comentados: cálculo' : undefined,
        estado: abierta ? estado(28) : estado(0),
      };
    },
    hoja: (c, m, { papelRect: [x, y] }) => {
      const aH = m.entra([0, 0.7, 0.78]);
      const baja = 26 * m.entra([2, 0, 0.06]);
      return ejemplos(c, m, x + 36, y - baja, aH);
    },
    dialogo: (c, m, z) => {
      const [bx, by, , bh] = z.cintaBoton.Ejemplos ?? [500, 180, 40, 30];
      const a = m.ve([0, 0.42], [0, 0.7]);
      const filas = menuApp(c, bx, by + bh + 4, MENU, {
        w: 320,
        a,
        marca: m.u > m.en([0, 0.56]) ? CALCULO : undefined,
      });
      const fila = filas[CALCULO];
      return { abierto: [bx, by, 320, bh + 12 + 20 * MENU.length], ...(fila && { fila }) };
    },
    encima: (c, m) => {
      const copia = m.entra([3, 0.06]);
      documento(c, 450, 330, 2.2, 'Ejemplos comentados: cálculo', copia, { sub: 'sigue igual' });
      const mia = m.entra([3, 'nombre']);
      documento(c, 830, 330, 2.2, 'Límites, grupo 11', mia, { sub: 'su copia, con sus números', borde: A.accent });
      lemas(c, m, [
        ['en la pestaña Ayuda', 'book-open'],
        ['el porqué, con palabras', 'comment'],
        ['hojas vivas, no fotos', 'bolt'],
        ['guarde su copia', 'floppy-disk'],
      ]);
      return {};
    },
    focos: [
      ['porque', [1, 0.1], [2]],
      ['limite-0', [2, 'resultado'], [3]],
    ],
    cerca: [
      ['abierto', [0, 0.2]],
      [undefined, [0, 0.66]],
      ['porque', [1]],
      ['limites', [2]],
      [undefined, [3]],
    ],
    raton: [
      [[0, 0.4], 'cinta:Ejemplos', true],
      [[0, 0.62], 'fila', true],
    ],
  }),
});
