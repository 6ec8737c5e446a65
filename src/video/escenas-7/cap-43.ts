import { escena } from '../escena';
import { ESCENARIO, F } from '../kit/escenario';
import { box } from '../kit/formas';
import { anchoFormula, formula } from '../kit/formula';
import { A } from '../kit/paletas';
import { piezasDe } from '../kit/piezas-de';
import { con } from '../kit/pincel';
import { txt } from '../kit/texto';
import type { Pieza } from '../kit/tipos';
import { estado } from '../pintores/estado';
import { matriz } from '../pintores/matriz';
import { lemas } from '../pintores/rotulo';
import type { Caja, Lienzo, Zonas } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { boton, type OpcionesRegion, type Paso, pasos, region } from './pintores/region';

const X0 = ESCENARIO.papelConLateral + 20;

const f: readonly Pieza[] = [{ v: 'f' }, { p: '(' }, { v: 'x' }, { p: ')' }];
const prima: Pieza = { op: '′' };
const ln: readonly Pieza[] = [{ f: 'ln' }, { p: '|' }, { v: 'x' }, { p: '|' }];
const inversa: Pieza = { frac: [[{ n: 1 }], [{ v: 'x' }]] };
const pasosDe = (n: number) => ['fa-solid fa-list-ol', `Pasos (${n})`] as const;
const GRAFICA = ['fa-solid fa-chart-line', 'Gráfica'] as const;

type Tramo = readonly [de: number, a: number];
type Renglon = readonly [
  id: string,
  alto: number,
  escrito: readonly Pieza[],
  beat: number,
  entra: Tramo,
  teclea: Tramo,
  responde: Tramo,
  o: OpcionesRegion,
  botones?: Tramo,
];

/** What stands on the sheet below the definition of x, with its moments. */
const RENGLONES: readonly Renglon[] = [
  [
    'f',
    70,
    [...f, { op: ':=' }, { v: 'x' }, { sup: [{ n: 3 }] }, ...piezasDe('− 3x')],
    0,
    [0.1, 0.12],
    [0.11, 0.24],
    [0.25, 0.29],
    { chip: 'f(x)' },
  ],
  [
    'derivada',
    106,
    [{ f: 'deriv' }, { p: '(' }, ...f, ...piezasDe(', x, 2)')],
    0,
    [0.3, 0.32],
    [0.31, 0.48],
    [0.52, 0.57],
    { op: '=', res: [{ n: 9 }] },
  ],
  [
    'tercera',
    142,
    [{ v: 'f' }, prima, prima, prima, ...piezasDe('(2)')],
    2,
    [0.02, 0.04],
    [0.03, 0.13],
    [0.16, 0.22],
    { op: '=', res: [{ n: 6 }] },
  ],
  [
    'integral',
    178,
    [{ f: 'integ' }, { p: '(' }, ...f, ...piezasDe(', x, 0, 2)')],
    2,
    [0.46, 0.48],
    [0.47, 0.62],
    [0.66, 0.72],
    { op: '=', res: [{ n: '−2' }] },
  ],
  [
    'primitiva',
    226,
    [{ op: '∫' }, inversa, { v: 'dx' }],
    3,
    [0.02, 0.04],
    [0.03, 0.12],
    [0.18, 0.26],
    {
      op: '→',
      alto: 5,
      botones: [pasosDe(2), GRAFICA],
      res: [...ln, ...piezasDe('+ C')],
    },
    [0.24, 0.28],
  ],
  [
    'vuelta',
    276,
    [{ frac: [[{ v: 'd' }], [{ v: 'dx' }]] }, ...ln],
    3,
    [0.54, 0.56],
    [0.55, 0.66],
    [0.7, 0.76],
    { op: '→', alto: 5, res: [inversa], botones: [pasosDe(2), GRAFICA] },
    [0.74, 0.78],
  ],
];

const M0 = [
  ['1', '1', '1', '6'],
  ['2', '-1', '1', '3'],
  ['1', '2', '-1', '2'],
];
const M1 = [
  ['1', '0', '0', '1'],
  ['0', '1', '0', '2'],
  ['0', '0', '1', '3'],
];
const PASOS: readonly Paso[] = [
  { n: 'Matriz', m: M0, h: 40 },
  {
    n: 'F2 → F2 − 2·F1, F3 → F3 − F1',
    m: [M0[0]!, ['0', '-3', '-1', '-9'], ['0', '1', '-2', '-4']],
    h: 40,
  },
  {
    n: 'F2 → F2 : (−3), F1 → F1 − F2, F3 → F3 − F2',
    m: [
      ['1', '0', '2/3', '3'],
      ['0', '1', '1/3', '3'],
      ['0', '0', '-7/3', '-7'],
    ],
    h: 66,
    af: 19,
  },
  { n: 'F3 → F3 : (−7/3), F1 → F1 − (2/3)·F3,\nF2 → F2 − (1/3)·F3', m: M1, h: 40 },
];

/** The elimination: the matrix that is written, its reduced form and the steps between them. */
function elimina(c: Lienzo, m: Momento, y: number): Zonas {
  const r = (de: number, a: number): number => m.entra([4, de, a]);
  const nombre: readonly Pieza[] = [{ f: 'gaussjordan' }];
  formula(c, nombre, X0, y + 4, { tam: 13, color: A.ink, p: r(0.03, 0.08), a: r(0.02, 0.03) });
  const w = anchoFormula(c, nombre, 13);
  const entra = r(0.08, 0.18);
  const once = { tam: 11, altF: 15, sep: 9, align: 'left' } as const;
  const [mx, , mw] = matriz(c, X0 + w + 12, y, M0, { ...once, color: A.ink, a: entra });
  const parentesis = { size: 34, w: 300, font: F.main, color: A.ink, a: entra };
  txt(c, '(', X0 + w - 1, y, parentesis);
  txt(c, ')', mx + mw + 2, y, parentesis);
  const ix = mx + mw + 16;
  formula(c, [{ op: '=' }], ix, y + 4, { tam: 13, color: A.ink, a: entra });

  const cabeza: readonly Pieza[] = [{ op: '→' }];
  const wc = anchoFormula(c, cabeza, 13);
  const [, , rw] = matriz(c, 0, 0, M1, { ...once, a: 0 });
  const pill: Caja = [ix + 20, y - 27, wc + rw + 22, 54];
  const aRes = r(0.22, 0.3);
  con(c, aRes, () => {
    box(c, ...pill, { r: 4, fill: A.resultBg, stroke: A.resultLine, lw: 1 });
    formula(c, cabeza, pill[0] + 8, y + 4, { tam: 13, color: A.result });
    matriz(c, pill[0] + 12 + wc, y, M1, { ...once, color: A.result });
  });
  const aPas = m.entra([4, 0.42, 0.5]);
  const abre = boton(c, ...pasosDe(4), pill[0] + pill[2] + 9, y - 7, aRes, aPas > 0.5);
  const card = pasos(c, X0 - 4, y + 38, 400, PASOS, { a: aPas, col1: 214 });
  const linea: Caja = [X0, pill[1], abre[0] + abre[2] - X0, pill[3]];
  return { reducida: pill, abre, linea, card: card.caja, ...(card.fila[1] && { operacion: card.fila[1] }) };
}

export const cap43 = escena(43, {
  draw: toma(PARTE, {
    ventana: (m) => {
      const x5 = m.u >= m.en([1]);
      return {
        estado: estado(
          RENGLONES.filter(([, , , i, [de]]) => m.u >= m.en([i, de])).length +
            (x5 ? 1 : 0) +
            (m.u >= m.en([4]) ? 1 : 0),
        ),
        lateral: 'Variables',
        variables: [
          ...(x5 ? [['x', '5'] as const] : []),
          ...(m.u > m.en([0, 0.27]) ? [['f(x)', 'x³ − 3x'] as const] : []),
        ],
      };
    },
    hoja: (c, m) => {
      const y0 = ESCENARIO.papel - 308 * m.entra([4, 0, 0.03]);
      const zonas: Zonas = { arriba: [X0, y0 + 20, 300, 96] };
      const aX = m.entra([1, 0.04]);
      const x = region(c, piezasDe('x := 5'), X0, y0 + 34 + 12 * (1 - aX), { a: aX, chip: '5' });
      zonas.x = x.caja;
      for (const [id, alto, pz, i, entra, teclea, responde, o, botones = responde] of RENGLONES) {
        const r = ([de, a]: Tramo): number => m.entra([i, de, a]);
        const z = region(c, pz, X0, y0 + alto, {
          ...o,
          a: r(entra),
          p: r(teclea),
          pRes: r(responde),
          aBot: r(botones),
        });
        zonas[id] = z.caja;
        if (z.res) zonas[`${id}.res`] = z.res;
      }
      return m.u < m.en([4]) ? zonas : elimina(c, m, y0 + 342);
    },
    encima: (c, m) => {
      lemas(c, m, [
        ['la pendiente en 2 es 9', 'chart-line'],
        ['la x de la función es otra', 'shield-halved'],
        ['primas e integrales', 'superscript'],
        ['con su valor absoluto y su + C', 'circle-check'],
        ['cada operación entre filas', 'list-ol'],
      ]);
      return undefined;
    },
    focos: [
      ['derivada.res', [0, 0.58], [1, 0.1]],
      ['x', [1, 0.16], [1, 0.56]],
      ['derivada.res', [1, 0.56], [2]],
      ['primitiva.res', [3, 0.3], [3, 0.52]],
      ['vuelta.res', [3, 0.78], [4]],
      ['reducida', [4, 0.3], [4, 0.42]],
      ['operacion', [4, 'operación']],
    ],
    cerca: [
      ['arriba', [0, 0.06]],
      ['integral', [2]],
      ['primitiva', [3]],
      ['vuelta', [3, 0.5]],
      ['linea', [4]],
      ['card', [4, 0.46]],
    ],
    raton: [[[4, 0.4], 'abre', true, [4, 0.46]]],
  }),
});
