import { escena } from '../escena';
import { linea } from '../kit/formas';
import { formula } from '../kit/formula';
import { A, C } from '../kit/paletas';
import { piezasDe } from '../kit/piezas-de';
import { con } from '../kit/pincel';
import { puntos, txt } from '../kit/texto';
import type { Pieza } from '../kit/tipos';
import { lemas } from '../pintores/rotulo';
import { A1, ANGULO, B1, caminata, MODULO, R } from '../pintores/vectores/caminata';
import { COL, coma, frases, nom } from '../pintores/vectores/comun';
import { regionVec } from '../pintores/vectores/region';
import { filaVec } from '../pintores/vectores/tabla';
import type { Lienzo } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { ARRIBA, hoja, IZQ } from './pintores/columna';

const SUMA: readonly Pieza[] = [...nom('R'), { op: '=' }, ...nom('A_1'), { op: '+' }, ...nom('B_1')];
const X = 790;

/** The numbers of the drawing, large enough for the last row. */
function cuentas(c: Lienzo, m: Momento): void {
  const sale = 1 - m.entra([4, 0, 0.08]);
  const colores = { 0: '#56bdf0', 2: C.acentoHi, 3: C.acentoHi, 5: C.cobre, 6: C.cobre };
  const linea1 = (s: string, y: number, a: number): void => {
    formula(c, piezasDe(s), X, y, { tam: 32, a: Math.min(a, sale) });
  };
  formula(c, SUMA, X, 216, { tam: 42, colores, a: Math.min(m.entra([1, 0.1]), sale) });
  linea1(`|R| = ${MODULO} km`, 296, m.entra([2, 'mide']));
  linea1(`θ = ${ANGULO}`, 356, m.entra([2, 'a veinticuatro']));
  const otro = Math.min(m.entra([3, 'entre']), sale);
  txt(c, 'Entre los dos vectores', X, 420, { size: 20, w: 500, color: C.mut, a: otro });
  formula(c, piezasDe('θ = 105°'), X, 464, { tam: 32, a: otro });
}

const FILAS = [
  ['A_1', ...A1],
  ['B_1', ...B1],
  ['Σ', ...R],
] as const;

/** The first steps of the solution that the region writes on the sheet. */
function solucion(c: Lienzo, m: Momento): void {
  const a = m.entra([4, 0.08, 0.16]);
  if (!(a > 0)) return;
  hoja(c, [X - 14, 160, 444, 420], 'En la hoja, debajo del dibujo', a);
  const [x, w] = [X + 10, 396];
  const titulo = (s: string, y: number, a: number): void => txt(c, s, x, y, { size: 18, w: 600, color: A.accent, a });
  const tabla = m.entra([4, 0.24, 0.32]);
  titulo('Las componentes, en km', 190, tabla);
  con(c, tabla, () => {
    for (const [i, s] of ['x', 'y'].entries()) {
      formula(c, [{ v: s }], x + 200 + 150 * i, 226, { tam: 20, color: A.ink2, align: 'right' });
    }
    for (const [i, [nombre, ...comps]] of FILAS.entries()) {
      const y = 260 + 34 * i;
      if (i === 2) linea(c, x, y - 24, x + w, y - 24, { color: A.lineStrong, w: 1.4, cap: 'butt' });
      formula(c, piezasDe(nombre), x + 6, y, { tam: 21, color: A.ink });
      for (const [j, v] of comps.entries()) {
        const color = i === 2 ? A.result : A.ink;
        formula(c, piezasDe(coma(v, 3)), x + 220 + 150 * j, y, { tam: 21, color, align: 'right' });
      }
    }
  });
  const fin = m.entra([4, 'paso', 0.72]);
  titulo('Módulo y dirección', 376, fin);
  formula(c, piezasDe(`|R| = ${MODULO} km`), x + 6, 418, { tam: 24, color: A.ink, a: fin });
  formula(c, piezasDe(`θ = ${ANGULO}`), x + 6, 458, { tam: 24, color: A.ink, a: fin });
  const prueba = m.entra([4, 0.78, 0.84]);
  titulo('Comprobación, por otro camino', 506, prueba);
  txt(c, 'La ley del coseno da lo mismo.', x + 6, 540, { size: 18, w: 400, color: A.ink, a: prueba });
}

export const cap55 = escena(55, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      const hecha = m.entra([0, 0.97]);
      const suma = m.entra([1, 0.06, 0.8]);
      const entre = m.entra([3, 'entre', 0.6]);
      const sel = (en: number): boolean => m.u >= m.en([0, en]) && m.u < m.en([4]);
      const zonas = regionVec(c, IZQ, ARRIBA, 690, {
        alturaPlano: 198,
        alto: 464,
        tam: 12,
        plano: (c, r) => caminata(c, r, suma, entre),
        tabla: {
          filas: [
            filaVec('A_1', COL.A, A1, { u: 'km', sel: sel(0.56) }),
            filaVec('B_1', COL.B, B1, { u: 'km', sel: sel(0.68) }),
          ],
        },
        res: [
          {
            piezas: frases(
              [...piezasDe(`R = A_1 + B_1 = (${coma(R[0], 3)}; ${coma(R[1], 3)})`), { u: 'km' }],
              piezasDe(`|R| = ${MODULO} km`),
              piezasDe(`θ = ${ANGULO}`),
            ),
            a: hecha,
          },
          {
            piezas: [
              { t: 'el ángulo entre ' },
              ...nom('A_1', false),
              { t: ' y ' },
              ...nom('B_1', false),
              ...piezasDe(': θ = 105°'),
            ],
            a: m.entra([3, 'entre']),
          },
        ],
      });
      const pasos = [
        ['fa-solid fa-square-check', 'Marque el primero', C.acentoHi],
        ['fa-solid fa-square-check', 'Marque el segundo', C.cobre],
        ['fa-solid fa-plus', 'Pulse A + B', C.ok],
      ] as const;
      const con1 = { lh: 72, size: 26, a: 1 - m.entra([1, 0, 0.06]), max: 380 };
      puntos(c, pasos, X, 240, m.u, m.en([0, 0.5]), m.en([0, 0.98]), con1);
      cuentas(c, m);
      solucion(c, m);
      lemas(c, m, [
        ['sumar como en el cuaderno', 'plus'],
        ['uno detrás del otro', 'arrow-trend-up'],
        ['cuánto mide y hacia dónde', 'ruler'],
        ['el ángulo entre los dos', 'angle-right'],
        ['la solución, paso a paso', 'list-ol'],
      ]);
      return zonas;
    },
    focos: [['linea-0', [2, 'mide'], [3]]],
    raton: [
      [[0, 0.56], 'chk-0', true],
      [[0, 0.68], 'chk-1', true],
      [[0, 0.92], 'A + B', true],
      [[3, 'Ángulo'], 'Ángulo', true],
      [[4, 0.06], 'resolver', true],
    ],
  }),
});
