/*
 * Shows a column of formulas being written, each followed by = with a decimal number or by → with
 * an exact result, and then a side panel where commands are looked up. The rows are data: FILAS
 * holds their content, place and timing, and one painter turns a row and the present moment into a
 * picture and a zone. Those zones, r1 to r7, are what the highlights point at. The panel, the
 * engine light and the row count in the status bar are worked out from the same moment, so they
 * stay in step with the rows.
 */
import { escena } from '../escena';
import { F } from '../kit/escenario';
import { box } from '../kit/formas';
import { anchoFormula, formula } from '../kit/formula';
import { icono } from '../kit/iconos';
import { A, C } from '../kit/paletas';
import { con } from '../kit/pincel';
import { ancho, txt } from '../kit/texto';
import { seg } from '../kit/tiempo';
import type { Pieza, PintaZona } from '../kit/tipos';
import { estado } from '../pintores/estado';
import type { Caja, Lienzo } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE, PZ } from './parte';
import { rotulo, tarjeta } from './pintores/region';

/**
 * The arguments are laid out flat, so a call has to put its own coma between them.
 */
const llama = (f: string, ...args: readonly Pieza[]): readonly Pieza[] => [{ f }, { p: '(' }, ...args, { p: ')' }];
const x = (n: number): readonly Pieza[] => [{ v: 'x' }, { sup: [{ n }] }];
const coma: Pieza = { op: ',' };
/**
 * Used by the first two rows, which contrast 2,82843 with 2√2, and again to work out where the
 * chip goes.
 */
const RAIZ: readonly Pieza[] = [{ raiz: [{ n: 8 }] }];
const tercio: Pieza = { frac: [[{ n: 1 }], [{ n: 3 }]] };

interface Fila {
  /**
   * Distance from the top of the paper to the baseline of the formula.
   */
  y: number;
  pz: readonly Pieza[];
  op: '=' | '→';
  res: readonly Pieza[];
  beat: number;
  /**
   * Three spans within the beat, as start and end: the row fades in, the formula is written, the
   * result appears. For the first row these are 0.04 to 0.08, 0.05 to 0.18 and 0.2 to 0.28.
   */
  t: readonly [ve: number, ya: number, de: number, a: number, r0: number, r1: number];
  /**
   * Extra room above and below the result, for rows with fractions; 0 when left out.
   */
  alto?: number;
}

/**
 * The order gives the zone names, so a row put in between renames those after it, and the
 * highlights have to follow. The results can be checked by hand: 1/2 + 1/3 is 5/6, and the
 * integral of x² from 0 to 1 is 1/3.
 */
const FILAS: readonly Fila[] = [
  { y: 40, pz: RAIZ, op: '=', res: PZ.de('2,82843'), beat: 0, t: [0.04, 0.08, 0.05, 0.18, 0.2, 0.28] },
  { y: 78, pz: RAIZ, op: '→', res: [{ n: 2 }, { raiz: [{ n: 2 }] }], beat: 0, t: [0.32, 0.36, 0.34, 0.48, 0.66, 0.74] },
  {
    y: 128,
    pz: [{ frac: [[{ n: 1 }], [{ n: 2 }]] }, { op: '+' }, tercio],
    op: '→',
    res: [{ frac: [[{ n: 5 }], [{ n: 6 }]] }],
    beat: 1,
    t: [0, 0.04, 0.02, 0.15, 0.62, 0.7],
    alto: 6,
  },
  {
    y: 176,
    pz: llama('factor', ...PZ.ec.slice(0, 7)),
    op: '→',
    res: [{ p: '(' }, ...PZ.de('x − 3'), { p: ')' }, { p: '(' }, ...PZ.de('x − 2'), { p: ')' }],
    beat: 2,
    t: [0.05, 0.08, 0.06, 0.2, 0.24, 0.3],
  },
  {
    y: 216,
    pz: llama('derivada', ...x(3), coma, { v: 'x' }),
    op: '→',
    res: [{ n: 3 }, ...x(2)],
    beat: 3,
    t: [0, 0.03, 0.01, 0.1, 0.12, 0.18],
  },
  {
    y: 262,
    pz: llama('integral', ...x(2), coma, { v: 'x' }),
    op: '→',
    res: [{ frac: [x(3), [{ n: 3 }]] }, { op: '+' }, { v: 'C' }],
    beat: 3,
    t: [0.3, 0.33, 0.31, 0.4, 0.44, 0.5],
    alto: 6,
  },
  {
    y: 310,
    pz: llama('integral', ...x(2), coma, { v: 'x' }, coma, { n: 0 }, coma, { n: 1 }),
    op: '→',
    res: [tercio],
    beat: 3,
    t: [0.64, 0.67, 0.65, 0.76, 0.78, 0.84],
    alto: 6,
  },
];

/** A formula with its sign and, after it, what that sign brings. */
function fila(c: Lienzo, m: Momento, x0: number, top: number, { y: dy, pz, op, res, beat, t, alto = 0 }: Fila): Caja {
  const y = top + dy;
  const a = m.entra([beat, t[0], t[1]]);
  const p = m.entra([beat, t[2], t[3]]);
  const pRes = m.entra([beat, t[4], t[5]]);
  // Measured over the whole formula, not the part already written, so the sign and the result keep
  // their place during the writing.
  const w = anchoFormula(c, pz, 15);
  formula(c, pz, x0, y, { tam: 15, color: A.ink, a, p });
  const signo: readonly Pieza[] = [{ op }];
  const wop = anchoFormula(c, signo, 15);
  // The sign waits for the last twentieth of the writing, so it does not stand alone behind a
  // half-written formula.
  formula(c, signo, x0 + w, y, { tam: 15, color: op === '→' ? A.accent : A.ink, a: a * seg(p, 0.95, 1) });
  const wr = anchoFormula(c, res, 15);
  con(c, a * pRes, () => {
    // The box leaves 6 on either side of the result, which starts at w + wop + 4. Without alto it
    // is 18.3 high and starts 12.9 above the baseline; with alto = 6 it is 30.3 high and starts
    // 18.9 above.
    const caja: Caja = [x0 + w + wop - 2, y - 0.86 * 15 - alto, wr + 12, 1.22 * 15 + 2 * alto];
    box(c, ...caja, { r: 4, fill: A.resultBg, stroke: A.resultLine, lw: 1 });
    formula(c, res, x0 + w + wop + 4, y, { tam: 15, color: A.result });
  });
  // The zone spans formula, sign and result from the beginning, so a highlight does not change
  // size when the result arrives.
  return [x0 - 4, y - 18 - alto, w + wop + wr + 20, 26 + 2 * alto];
}

/**
 * The last value picks the label: true gives motor, false gives al instante.
 */
const ORDENES = [
  ['derivada', 'derivada(x^3, x)', true],
  ['deriv', 'deriv(x^3, x, 2)', false],
  ['limite', 'limite(sen(x)/x, x, 0)', true],
  ['series', 'series(sen(x), 0, 5)', true],
] as const;

/** The panel where commands are looked for. */
const buscador =
  (m: Momento): PintaZona =>
  (c, [px, py, w], P) => {
    // Colours come from the palette P that is handed in, not from A, so the panel follows whoever
    // paints it.
    box(c, px, py, w, 20, { r: 5, fill: P.surface, stroke: P.line, lw: 1 });
    icono(c, 'fa-solid fa-magnifying-glass', px + 11, py + 10, 9, P.ink3);
    txt(c, 'Buscar un comando…', px + 22, py + 10.5, { size: 9, w: 400, color: P.ink4 });
    txt(c, 'CÁLCULO DIFERENCIAL', px, py + 34, { size: 7.5, w: 600, color: P.ink3 });
    const panel = m.entra([4, 0.05, 0.15]);
    for (const [i, [nombre, ejemplo, motor]] of ORDENES.entries()) {
      // The entries come one after another, 0.05 apart: the first from 0.1 to 0.16, the last from
      // 0.25 to 0.31.
      con(c, panel * m.entra([4, 0.1 + 0.05 * i, 0.16 + 0.05 * i]), () => {
        const y = py + 44 + 46 * i;
        // The first command is picked out from the middle of the beat, shortly before the
        // highlight goes to r5, the row that uses derivada.
        const suya = i === 0 && m.u > m.en([4, 0.5]);
        box(c, px, y, w, 40, { r: 5, fill: P.surface, stroke: suya ? P.copper : P.lineSoft, lw: suya ? 1.6 : 1 });
        txt(c, nombre, px + 8, y + 13, { size: 10, w: 600, font: F.mono, color: P.ink });
        txt(c, ejemplo, px + 8, y + 28, { size: 8.5, w: 400, font: F.mono, color: P.ink3 });
        const dice = motor ? 'motor' : 'al instante';
        // The label is measured first because its pill is set from the right: it ends 6 before the
        // edge, and the text starts 6 inside it.
        const largo = ancho(c, dice, 7.5, 600) + 12;
        box(c, px + w - largo - 6, y + 6, largo, 13, { r: 6.5, fill: motor ? P.accentSoft : P.okSoft });
        txt(c, dice, px + w - largo, y + 13, { size: 7.5, w: 600, color: motor ? P.accent : P.ok });
      });
    }
  };

export const cap11 = escena(11, {
  draw: toma(PARTE, {
    // The light for sympy turns green at 0.66, just as the first exact result begins to appear.
    // The status bar counts the rows whose fade-in has started.
    ventana: (m) => ({
      pestana: 'Matemáticas',
      motores: { sympy: m.u > m.en([0, 0.66]) ? 'verde' : 'gris' },
      lateral: buscador(m),
      estado: estado(FILAS.filter((f) => m.u > m.en([f.beat, f.t[0]])).length),
    }),
    hoja: (c, m, z) => {
      const [px, py] = z.papelRect;
      // Building this map is also what draws the rows, since fila paints and then answers its box.
      const zonas = Object.fromEntries(FILAS.map((f, i) => [`r${i + 1}`, fila(c, m, px + 40, py, f)]));
      // The product of a rise and a fall: the chip comes at 0.48, when √8 → has been written, and
      // goes from 0.66 to 0.7, while the result takes its place.
      const chip = m.entra([0, 0.48, 0.54]) * (1 - m.entra([0, 0.66, 0.7]));
      // The same sum that fila uses for the start of a result, so the chip stands where 2√2 will
      // appear. It must change along with x0 = px + 40 and the 4 in fila.
      const cx = px + 40 + anchoFormula(c, [...RAIZ, { op: '→' }], 15) + 4;
      con(c, chip, () => {
        box(c, cx, py + 64, 96, 18, { r: 9, fill: A.accentSoft, stroke: A.resultLine, lw: 1 });
        icono(c, 'fa-solid fa-wand-magic-sparkles', cx + 12, py + 73, 9, A.accent);
        txt(c, '→ simbólico', cx + 23, py + 73.5, { size: 9, w: 600, color: A.accent });
      });
      return zonas;
    },
    encima: (c, m) => {
      const r: Caja = [640, 262, 362, 190];
      // The card that compares the two signs stays from 0.72 of the first beat until beat 2.
      const dos = m.ve([0, 0.72], [2]);
      tarjeta(c, dos, r);
      con(c, dos, () => {
        rotulo(c, 'Dos signos, dos respuestas', 662, 292, 1, C.mut);
        formula(c, [{ op: '=' }], 662, 350, { tam: 38, color: C.ink });
        txt(c, 'un número', 726, 340, { size: 24, w: 600 });
        formula(c, [{ op: '→' }], 662, 412, { tam: 38, color: C.acentoHi });
        txt(c, 'el valor exacto', 726, 402, { size: 24, w: 600, color: C.acentoHi });
      });
      // The captions share one place at the upper right, so each is given the beat at which it
      // ends, before the next one starts. Without hasta no end is passed, as for the closing
      // caption.
      const letrero = (s: string, en: readonly [number, number], hasta?: number): void =>
        txt(c, s, 1200, 76, {
          size: 26,
          w: 600,
          color: C.acentoHi,
          align: 'right',
          a: m.ve(en, hasta === undefined ? undefined : [hasta]),
        });
      letrero('sin decimales', [1, 0.3], 2);
      letrero('factor: en factores', [2, 0.05], 3);
      letrero('derivada, integral', [3, 0.05], 4);
      letrero('se buscan por nombre', [4, 0.1], 5);
      letrero('= calcula    → razona', [5, 0.1]);
      return undefined;
    },
    cerca: [
      [
        [250, 262, 420, 140],
        [0, 0.04],
      ],
      [[250, 370, 420, 80], [2]],
      [[250, 412, 420, 122], [3]],
      ['lateral', [4]],
      [undefined, [4, 0.5]],
      [[250, 262, 420, 140], [5]],
    ],
    focos: [
      ['r2', [0, 0.72], [1]],
      ['r3', [1, 0.7], [2]],
      ['r4', [2, 0.32], [3]],
      ['r5', [4, 0.55], [5]],
      ['r1', [5, 0.1]],
      ['r2', [5, 0.45], undefined, C.acento],
    ],
  }),
});
