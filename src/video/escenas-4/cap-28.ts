import { escena } from '../escena';
import { F } from '../kit/escenario';
import { box, linea } from '../kit/formas';
import { formula } from '../kit/formula';
import { C, type Paleta } from '../kit/paletas';
import { piezasDe } from '../kit/piezas-de';
import { con } from '../kit/pincel';
import { txt } from '../kit/texto';
import type { Pieza } from '../kit/tipos';
import { lab } from '../pintores/lab';
import { letreroLab } from '../pintores/letrero-lab';
import { rico } from '../pintores/rico';
import type { Caja, Lienzo, Zonas } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { digitos } from './pintores/digitos';

const COLUMNAS = [
  ['medida', 54],
  ['valor', 58],
  ['u(xᵢ)', 56],
  ['u relativa', 70],
  ['cᵢ = ∂f/∂xᵢ', 86],
  ['|cᵢ·uᵢ|', 66],
  ['% de u²', 70],
] as const;
const FILAS = [
  ['T', '2,243', '0,005', '0,223 %', '−8,746', '0,0437', '88,6 %'],
  ['L', '1,25', '0,002', '0,16 %', '7,847', '0,0157', '11,4 %'],
];

function presupuesto(c: Lienzo, r: Caja, P: Paleta, z: Zonas): void {
  const x0 = r[0] + (r[2] - 460) / 2;
  const y0 = r[1] + 16;
  txt(c, '¿De dónde viene la incertidumbre?', x0, y0 + 2, { size: 11, w: 600, color: P.ink2 });
  box(c, x0, y0 + 14, 460, 24, { r: 3, fill: P.chassis2 });
  let cx = x0;
  for (const [j, [nombre, w]] of COLUMNAS.entries()) {
    txt(c, nombre, cx + 6, y0 + 26, { size: 9.5, w: 600, color: P.ink2 });
    for (const [i, fila] of FILAS.entries()) {
      const y = y0 + 52 + 28 * i;
      const letra = j ? { size: 10.5, w: 400, font: F.mono } : { size: 11.5, w: 600, font: F.math, style: 'italic' };
      txt(c, fila[j]!, cx + 6, y, { ...letra, color: P.ink });
    }
    cx += w;
  }
  for (const i of [0, 1]) linea(c, x0, y0 + 67 + 28 * i, x0 + 460, y0 + 67 + 28 * i, { color: P.lineSoft, w: 1 });
  z.periodo = [x0 - 2, y0 + 38, 464, 26];
}

const v = (s: string): Pieza => ({ v: s });
const LEY: readonly Pieza[] = [
  v('g'),
  { op: '=' },
  {
    frac: [
      [{ n: 4 }, { griega: 'π' }, { sup: [{ n: 2 }] }, v('L')],
      [v('T'), { sup: [{ n: 2 }] }],
    ],
  },
];

/** A pendulum, its length and its time. */
function pendulo(c: Lienzo, m: Momento): void {
  const [x, y] = [963, 170];
  const ang = 0.3 * Math.cos((2 * Math.PI * m.lt) / 2.243);
  const [bx, by] = [x + 220 * Math.sin(ang), y + 220 * Math.cos(ang)];
  linea(c, x - 60, y, x + 60, y, { color: C.eje, w: 4 });
  linea(c, x, y, bx, by, { color: C.ink, w: 2 });
  box(c, bx - 15, by - 15, 30, 30, { r: 15, fill: C.cobre });
  rico(c, '*L* = 1,25 m', x + 80, y + 90, { size: 22, color: C.acentoHi });
  rico(c, '*T* = 2,243 s', x, y + 300, { size: 24, color: C.cobre, align: 'center', a: m.entra([0, 'tiempo']) });
}

export const cap28 = escena(28, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      const zonas: Zonas = {};
      lab(c, 60, 132, 634, 456, {
        ...letreroLab('incertidumbre', 'propaga'),
        campos: [
          ['resultado =', '4*pi^2*L/T^2'],
          ['medidas', 'L = 1.250 ± 0.002; T = 2.243 ± 0.005', m.u > m.en([1]) && m.u < m.en([2])],
          ['se llama', 'g'],
          ['unidad', 'm/s^2'],
        ],
        resultados: [
          ['valor sin redondear', '9,8086944'],
          ['uc (k = 1)', '0,04646', m.u > m.en([2])],
        ],
        deco: false,
        dibujo: (cc, r, P) => presupuesto(cc, r, P, zonas),
      });
      con(c, m.ve([0], [1]), () => pendulo(c, m));
      con(c, m.ve([1], [2]), () => {
        formula(c, LEY, 963, 290, { tam: 44, align: 'center', color: C.acentoHi });
        txt(c, 'dos medidas, cada una con su duda', 963, 390, { size: 22, color: C.mut, align: 'center' });
      });
      con(c, m.ve([2], [3]), () => {
        txt(c, '88,6 %', 963, 300, { size: 62, w: 700, color: C.cobre, align: 'center', a: m.entra([2, 'periodo']) });
        txt(c, 'de la duda viene del tiempo', 963, 362, {
          size: 23,
          color: C.mut,
          align: 'center',
          a: m.entra([2, 'periodo']),
        });
      });
      con(c, m.entra([3]), () => {
        const p = m.entra([3, 'dos cifras', 0.75]);
        txt(c, 'la duda, con dos cifras', 963, 220, { size: 21, color: C.mut, align: 'center' });
        digitos(c, '0,04646', 880, 280, 46, p, { 5: 'cae', 6: 'cae' });
        txt(c, 'el valor, hasta el mismo lugar', 963, 342, { size: 21, color: C.mut, align: 'center' });
        digitos(c, '9,8087', 880, 402, 46, p, { 4: ['rueda', '9'], 5: 'cae' });
        formula(c, piezasDe('g = 9,809 ± 0,046 m/s²'), 963, 490, {
          tam: 34,
          align: 'center',
          color: C.ok,
          a: m.entra([3, 'Así']),
        });
      });
      return zonas;
    },
    focos: [['periodo', [2, 'periodo'], [3]]],
  }),
});
