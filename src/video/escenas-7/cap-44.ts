import { escena } from '../escena';
import { ESCENARIO } from '../kit/escenario';
import { box } from '../kit/formas';
import { formula } from '../kit/formula';
import { icono } from '../kit/iconos';
import { A } from '../kit/paletas';
import { piezasDe } from '../kit/piezas-de';
import { con } from '../kit/pincel';
import { ancho, txt } from '../kit/texto';
import type { Pieza } from '../kit/tipos';
import { estado } from '../pintores/estado';
import { matriz } from '../pintores/matriz';
import { lemas } from '../pintores/rotulo';
import type { Caja, Lienzo, Zonas } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { avisoLargo, region } from './pintores/region';

const X0 = ESCENARIO.papelSolo + 30;
const H10: readonly Pieza[] = [{ v: 'H' }, { sub: [{ n: 10 }] }];
const HILBERT = Array.from({ length: 10 }, (_, i) =>
  Array.from({ length: 10 }, (_, j) => (i + j ? `1/${i + j + 1}` : '1')),
);

const DEL_DETERMINANTE =
  'El determinante es muy sensible al redondeo (su número de condición vale 3,1×10¹²): de las cifras que se enseñan solo son fiables unas 3. La matriz está casi singular.';
const DE_LA_E =
  '«2e-2» se leyó en notación científica: 2·10^(−2) = 0,02. Si querías el número e, escribe el punto: 2·e − 2.';

/** From the left end of one box to the right end of another. */
const hasta = ([x, y, , h]: Caja, [x1, , w1]: Caja): Caja => [x, y, x1 + w1 - x, h];

/** A sign of matrices outside of one. */
function suelto(c: Lienzo, m: Momento, y: number): Zonas {
  const r = (de: number, a: number): number => m.entra([1, de, a]);
  const pz: readonly Pieza[] = [{ n: 2 }, { t: '&' }, { n: 3 }];
  const z = region(c, pz, X0, y, { op: '=', a: r(0.02, 0.04), p: r(0.03, 0.1) });
  const caja: Caja = [z.fin + 12, y - 18, 300, 30];
  con(c, r(0.14, 0.2), () => {
    box(c, ...caja, { r: 5, fill: A.badSoft });
    icono(c, 'fa-solid fa-triangle-exclamation', caja[0] + 11, y - 3, 8.5, A.bad);
    const letra = { size: 8.5, w: 500, color: A.bad };
    txt(c, '«&» separa las columnas de una matriz y solo vale dentro', caja[0] + 22, caja[1] + 10, letra);
    txt(c, 'de una. Para una FILA usa el botón Matriz…', caja[0] + 22, caja[1] + 21.5, letra);
  });
  return { suelto: caja };
}

/** A row times a column. */
function producto(c: Lienzo, m: Momento, y: number): Zonas {
  const p = m.entra([2, 0.03, 0.14]);
  const paso = (de: number, a: number): number => Math.max(0, Math.min(1, (p - de) / (a - de)));
  const trece = { tam: 13, color: A.ink, align: 'left' } as const;
  con(c, m.entra([2, 0.02, 0.04]), () => {
    const [fx, , fw] = matriz(c, X0, y, [['1', '2']], { ...trece, sep: 12, a: paso(0, 0.3) });
    txt(c, '·', fx + fw + 5, y, { size: 16, w: 600, color: A.ink, a: paso(0.3, 0.5) });
    const [cx, , cw] = matriz(c, fx + fw + 14, y, [['3'], ['4']], { ...trece, altF: 16, a: paso(0.5, 0.8) });
    formula(c, [{ op: '=' }], cx + cw, y + 4, { tam: 13, color: A.ink, a: paso(0.9, 1) });
  });
  const res: Caja = [X0 + 92, y - 10, 26, 20];
  con(c, m.entra([2, 0.18, 0.24]), () => {
    box(c, ...res, { r: 4, fill: A.resultBg, stroke: A.resultLine, lw: 1 });
    formula(c, [{ n: 11 }], res[0] + 13, y + 4.5, { tam: 13, color: A.result, align: 'center' });
  });
  return { producto: res };
}

/** A matrix that is nearly singular, and its determinant. */
function hilbert(c: Lienzo, m: Momento, y: number): Zonas {
  const r = (de: number, a: number): number => m.entra([3, de, a]);
  con(c, r(0.02, 0.08), () => {
    formula(c, [...H10, { op: ':=' }], X0 - 2, y + 4, { tam: 12, color: A.ink, colores: { 2: A.define } });
    const o = { tam: 6, altF: 10.6, sep: 6, color: A.ink, align: 'left' } as const;
    const [mx, , mw] = matriz(c, X0 + 34, y, HILBERT, o);
    const dice = 'matriz 10×10';
    const caja: Caja = [mx + mw + 12, y - 8, ancho(c, dice, 8.5, 500) + 24, 15];
    box(c, ...caja, { r: 7.5, fill: A.defineBg });
    icono(c, 'fa-solid fa-check', caja[0] + 9, y - 0.5, 7, A.define);
    txt(c, dice, caja[0] + 16, y, { size: 8.5, w: 500, color: A.define });
  });
  const z = region(c, [{ f: 'det' }, { p: '(' }, ...H10, { p: ')' }], X0, y + 84, {
    op: '=',
    a: r(0.12, 0.14),
    p: r(0.13, 0.22),
    res: [{ n: '2.16432' }, { op: '×' }, { n: 10 }, { sup: [{ n: '−53' }] }],
    pRes: r(0.26, 0.32),
    nota: DEL_DETERMINANTE,
    pNota: r(0.36, 0.42),
    notaW: 400,
  });
  return { det: z.nota!, detTodo: hasta(z.caja, z.nota!), hilbert: [X0, y - 60, 250, 160] };
}

export const cap44 = escena(44, {
  draw: toma(PARTE, {
    ventana: (m) => ({
      estado: estado([1, 2, 3, 3, 4].filter((i, j) => m.u >= m.en([i, j === 3 ? 0.14 : 0.04])).length),
    }),
    hoja: (c, m) => {
      const y = ESCENARIO.papel - 26 * m.entra([4, 0, 0.03]);
      const z = region(c, [{ n: 2 }, { v: 'e' }, ...piezasDe('− 2')], X0, y + 314, {
        op: '=',
        a: m.entra([4, 0.02, 0.04]),
        p: m.entra([4, 0.03, 0.12]),
        res: [{ n: '0.02' }],
        pRes: m.entra([4, 0.16, 0.22]),
        nota: DE_LA_E,
        pNota: m.entra([4, 0.26, 0.32]),
        notaW: 470,
      });
      const zonas = { ...suelto(c, m, y + 36), ...producto(c, m, y + 92), ...hilbert(c, m, y + 196) };
      const [, py, , ph] = zonas.producto!;
      const [sx, sy, sw] = zonas.suelto!;
      const [dx, dy, dw] = zonas.detTodo!;
      return {
        ...zonas,
        cientifica: z.nota!,
        primeras: [X0, sy, sx + sw - X0, py + ph - sy],
        ultimas: [dx, dy, dw, z.caja[1] + z.caja[3] - dy],
      };
    },
    dialogo: (c, m) => {
      const mal = 'El archivo está protegido con contraseña: guárdalo sin ella y vuelve a traerlo.';
      avisoLargo(c, mal, 800, 250, 400, m.ve([0, 0.3], [1]));
      return undefined;
    },
    encima: (c, m) => {
      lemas(c, m, [
        ['qué pasa, y cómo se arregla', 'circle-info'],
        ['un signo fuera de su sitio', 'triangle-exclamation'],
        ['1 · 3 + 2 · 4 = 11', 'circle-check'],
        ['tres cifras fiables', 'scale-balanced'],
        ['¿el número e, o diez a la menos dos?', 'circle-question'],
      ]);
      return undefined;
    },
    cerca: [
      [
        [800, 250, 400, 50],
        [0, 0.36],
      ],
      ['suelto', [1]],
      ['primeras', [2]],
      ['hilbert', [3]],
      ['detTodo', [3, 0.34]],
      ['ultimas', [4, 0.02]],
    ],
    focos: [
      ['suelto', [1, 0.24], [2]],
      ['producto', [2, 0.28], [3]],
      ['det', [3, 0.46], [4]],
      ['cientifica', [4, 0.4]],
    ],
  }),
});
