import { escena } from '../escena';
import { F } from '../kit/escenario';
import { box, linea } from '../kit/formas';
import { anchoFormula, formula } from '../kit/formula';
import { icono } from '../kit/iconos';
import { A, C } from '../kit/paletas';
import { con } from '../kit/pincel';
import { regionMat } from '../kit/region';
import { txt } from '../kit/texto';
import type { Pieza } from '../kit/tipos';
import { estado } from '../pintores/estado';
import { matriz } from '../pintores/matriz';
import type { Caja, Lienzo, Zonas } from '../tipos';
import { toma } from '../toma';
import { PARTE, PZ } from './parte';
import { llave } from './pintores/llave';
import { bloque, campo, etq, rotulo, tarjeta } from './pintores/region';

const BARRA = [
  ['mas', 'fa-solid fa-plus'],
  ['menos', 'fa-solid fa-minus'],
  null,
  ['masC', 'fa-solid fa-plus'],
  ['menosC', 'fa-solid fa-minus'],
  null,
  ['rel', 'fa-solid fa-wand-magic-sparkles'],
  ['aug', 'fa-solid fa-table-columns'],
  ['calc', 'fa-solid fa-calculator'],
] as const;

/** The head of a matrix region: name, size and its buttons. */
function cabMat(c: Lienzo, x: number, y: number, nombre: string, filas: number, columnas: number, a: number): Zonas {
  const zonas: Zonas = {};
  con(c, a, () => {
    etq(c, 'Nombre', x, y);
    campo(c, x + 46, y - 10, 30, 20);
    formula(c, [{ v: nombre }], x + 61, y + 5, { tam: 14, color: A.ink, align: 'center' });
    formula(c, [{ op: ':=' }], x + 78, y + 5, { tam: 14, color: A.define });
    for (const [i, n] of [filas, columnas].entries()) {
      campo(c, x + 106 + 42 * i, y - 10, 26, 20);
      txt(c, n, x + 119 + 42 * i, y + 0.5, { size: 11, w: 400, font: F.mono, color: A.ink, align: 'center' });
    }
    txt(c, '×', x + 140, y, { size: 11, color: A.ink3, align: 'center' });
  });
  let bx = x + 196;
  for (const boton of BARRA) {
    if (!boton) {
      linea(c, bx + 2, y - 7, bx + 2, y + 7, { color: A.line, w: 1, cap: 'butt', a });
      bx += 7;
      continue;
    }
    box(c, bx, y - 10, 20, 20, { r: 4, fill: A.surface, stroke: A.lineSoft, lw: 1, a });
    icono(c, boton[1], bx + 10, y, 9, A.ink2, { a });
    zonas[boton[0]] = [bx, y - 10, 20, 20];
    bx += 23;
  }
  return zonas;
}

interface OpcionesRejilla {
  a?: number;
  cw?: number;
  aug?: number;
  extra?: number;
  aCelda?(i: number, j: number): number;
  aFila?(i: number): number;
}

function rejilla(
  c: Lienzo,
  x: number,
  y: number,
  celdas: readonly (readonly string[])[],
  o: OpcionesRejilla = {},
): Caja {
  const { a = 1, cw = 40, aug, extra = 0 } = o;
  const n = celdas[0]!.length;
  const llenas = celdas.filter((fila) => fila.some(Boolean)).length;
  const H = llenas * 28 - 4 + extra * 28;
  con(c, a, () => {
    for (const [i, fila] of celdas.entries()) {
      for (const [j, s] of fila.entries()) {
        const cx = x + 6 + j * (cw + 4) + (aug !== undefined && j >= aug ? 4 : 0);
        const cy = y + 28 * i;
        const ac = o.aCelda?.(i, j) ?? 1;
        campo(c, cx, cy, cw, 24, { a: ac * (o.aFila?.(i) ?? 1) });
        if (s) formula(c, PZ.de(s), cx + cw / 2, cy + 17, { tam: 14, color: A.ink, align: 'center', a: ac });
      }
    }
    for (const [bx, d] of [
      [x, 6],
      [x + n * (cw + 4) + 6, -6],
    ] as const) {
      for (const [x0, y0, x1, y1] of [
        [bx, y - 3, bx, y + H + 3],
        [bx, y - 3, bx + d, y - 3],
        [bx, y + H + 3, bx + d, y + H + 3],
      ] as const) {
        linea(c, x0, y0, x1, y1, { color: A.ink, w: 1.6 });
      }
    }
    if (aug !== undefined) {
      const bx = x + 6 + aug * (cw + 4) - 1;
      linea(c, bx, y - 2, bx, y + H + 2, { color: A.ink3, w: 1.2, dash: [3, 3], cap: 'butt' });
    }
  });
  return [x - 4, y - 6, n * (cw + 4) + 18, H + 12];
}

function chips(
  c: Lienzo,
  x: number,
  y: number,
  lista: readonly (readonly [readonly Pieza[], readonly Pieza[]])[],
  a: number,
): Caja[] {
  let cx = x;
  return lista.map(([rot, valor]): Caja => {
    const wr = anchoFormula(c, rot, 12);
    const w = wr + anchoFormula(c, valor, 12) + 24;
    box(c, cx, y, w, 22, { r: 11, fill: A.resultBg, stroke: A.resultLine, lw: 1, a });
    formula(c, rot, cx + 9, y + 15, { tam: 12, color: A.ink2, a });
    formula(c, valor, cx + 15 + wr, y + 15, { tam: 12, color: A.result, a });
    const caja: Caja = [cx, y, w, 22];
    cx += w + 6;
    return caja;
  });
}

const junta = (cajas: readonly Caja[]): Caja => {
  const [x, y, , h] = cajas[0]!;
  const [ux, , uw] = cajas.at(-1)!;
  return [x, y, ux + uw - x, h];
};

const igual = (s: string): readonly Pieza[] => [{ op: '=' }, ...PZ.de(s)];
const SISTEMA = ['x + y + z = 6', '2x − y + z = 3', 'x + 2y − z = 2'];
const S = [
  ['1', '1', '1', '6'],
  ['2', '−1', '1', '3'],
  ['1', '2', '−1', '2'],
];

export const cap14 = escena(14, {
  draw: toma(PARTE, {
    ventana: (m) => ({
      pestana: 'Matemáticas',
      marcar: m.u > m.en([0, 0.08]) && m.u < m.en([0, 0.2]) ? 'Matriz editable' : undefined,
      estado: estado(m.u > m.en([2, 0.1]) ? 3 : m.u > m.en([1]) ? 2 : m.u > m.en([0, 0.14]) ? 1 : 0),
    }),
    hoja: (c, m, z) => {
      const sube = 130 * m.entra([2, 0, 0.1]);
      const [x, y] = [z.papelRect[0] + 13, z.papelRect[1] + 13 - sube];
      const hay = m.entra([0, 0.15, 0.2]);
      const tercera = m.entra([0, 0.5, 0.56]) * (1 - m.entra([0, 0.7, 0.76]));
      const sistema = m.entra([2, 0.1, 0.16]);
      bloque(c, x, y, 430, 136 + 28 * tercera, { a: hay, sel: sistema === 0 });
      const barra = cabMat(c, x + 12, y + 20, 'A', tercera > 0.5 ? 3 : 2, 2, hay);
      const datos = [
        ['1', '2'],
        ['3', '4'],
      ];
      const rej = rejilla(c, x + 16, y + 42, tercera > 0 ? [...datos, ['', '']] : datos, {
        a: hay,
        extra: tercera,
        aCelda: (i, j) => (i < 2 ? m.entra([0, 0.28 + 0.04 * (2 * i + j), 0.31 + 0.04 * (2 * i + j)]) : 1),
        aFila: (i) => (i === 2 ? tercera : 1),
      });
      const deA = chips(
        c,
        x + 12,
        y + 104 + 28 * tercera,
        [
          [[{ f: 'det' }, { v: 'A' }], igual('−2')],
          [[{ f: 'tr' }, { v: 'A' }], igual('5')],
          [[{ f: 'rango' }, { v: 'A' }], igual('2')],
        ],
        m.entra([0, 0.82, 0.9]),
      );
      const det = regionMat(
        c,
        x + 16,
        y + 176,
        { expr: [{ f: 'det' }, { p: '(' }, { v: 'A' }, { p: ')' }], res: '−2' },
        {
          a: m.entra([1, 0.05, 0.1]),
          p: m.entra([1, 0.06, 0.2]),
          pRes: m.entra([1, 0.22, 0.3]),
        },
      );
      const sy = y + 236;
      bloque(c, x, sy, 430, 160, { a: sistema, sel: true });
      cabMat(c, x + 12, sy + 20, 'S', 3, 4, sistema);
      const rejS = rejilla(c, x + 16, sy + 40, S, {
        a: sistema,
        cw: 36,
        aug: 3,
        aCelda: (i) => m.entra([2, 0.24 + 0.12 * i, 0.32 + 0.12 * i]),
      });
      const deS = chips(
        c,
        x + 12,
        sy + 130,
        [
          [PZ.de('det(S)'), igual('7')],
          [[{ t: 'Sistema' }], [{ t: 'compatible determinado' }]],
        ],
        m.entra([2, 0.62, 0.7]),
      );
      return {
        ...barra,
        rejilla: rej,
        chips: junta(deA),
        det: det.caja,
        detres: det.res!,
        rejillaS: rejS,
        clase: deS[1]!,
      };
    },
    encima: (c, m) => {
      const a = m.entra([0, 0.3]);
      tarjeta(c, a);
      con(c, m.ve([0, 0.3], [2]), () => {
        rotulo(c, 'La matriz A', 896, 224, 1, C.mut, 'fa-solid fa-table-cells');
        matriz(
          c,
          1041,
          310,
          [
            ['1', '2'],
            ['3', '4'],
          ],
          { tam: 38 },
        );
        formula(c, PZ.de('1·4 − 2·3 = −2'), 1041, 430, { tam: 28, align: 'center', a: m.entra([1, 0.35]), marca: 8 });
        txt(c, 'el determinante', 1041, 470, { size: 19, color: C.mut, align: 'center', a: m.entra([1, 0.35]) });
      });
      con(c, m.entra([2, 0.1]), () => {
        rotulo(c, 'Tres ecuaciones', 896, 224, 1, C.mut, 'fa-solid fa-equals');
        llave(c, 912, 256, 388, { w: 12, lw: 2.4 });
        for (const [i, s] of SISTEMA.entries()) {
          formula(c, PZ.de(s), 936, 284 + 44 * i, {
            tam: 26,
            a: m.entra([2, 0.2 + 0.12 * i]),
          });
        }
        formula(c, PZ.de('x = 1, y = 2, z = 3'), 1041, 452, {
          tam: 26,
          align: 'center',
          color: C.ok,
          a: m.entra([3, 'uno']),
        });
        txt(c, 'una sola solución', 1041, 492, { size: 19, color: C.mut, align: 'center', a: m.entra([2, 0.75]) });
      });
      return undefined;
    },
    focos: [
      ['cinta:Matriz editable', [0, 0.02], [0, 0.2]],
      ['mas', [0, 0.44], [0, 0.6]],
      ['menos', [0, 0.64], [0, 0.8]],
      ['chips', [0, 0.88], [1]],
      ['detres', [1, 0.3], [2]],
      ['clase', [2, 0.72], [3]],
      ['rejillaS', [3, 0.1], undefined, C.acento],
    ],
    raton: [
      [[0, 0.12], 'cinta:Matriz editable', true],
      [[0, 0.48], 'mas', true],
      [[0, 0.68], 'menos', true, [0, 0.8]],
    ],
  }),
});
