import { escena } from '../escena';
import { punto, vector } from '../kit/ejes';
import { linea } from '../kit/formas';
import { formula } from '../kit/formula';
import { A, C } from '../kit/paletas';
import { piezasDe } from '../kit/piezas-de';
import { con } from '../kit/pincel';
import { txt } from '../kit/texto';
import { lerp } from '../kit/tiempo';
import type { Pieza } from '../kit/tipos';
import { card } from '../pintores/lab';
import { letreroLab } from '../pintores/letrero-lab';
import { plano } from '../pintores/plano';
import { poli } from '../pintores/poli';
import { cif } from '../pintores/rico';
import type { Caja, Lienzo, Punto } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { domIgual, notables } from './pintores/planos';

const X = 952;
const vec = (s: string): Pieza => ({ vec: s });

function vectores(c: Lienzo, r: Caja, m: Momento): void {
  const E = plano(c, r, domIgual(r, -0.8, 6.2, 2), 1, 1);
  const dos = m.u >= m.en([2]);
  const [a, b]: readonly Punto[] = dos
    ? [
        [2, 1],
        [1, 2],
      ]
    : [
        [4, 1],
        [1, 3],
      ];
  const en = ([x, y]: Punto): Punto => [E.X(x), E.Y(y)];
  const suma: Punto = [a![0] + b![0], a![1] + b![1]];
  const flecha = (hasta: Punto, color: string, nombre: readonly Pieza[], p = 1, lado: Punto = [8, -6]): void =>
    vector(c, ...en([0, 0]), ...en(hasta), nombre, { color, w: 2, punta: 8, tam: 18, lado, p });
  poli(
    c,
    [[0, 0], a!, suma, b!].map((p) => en(p as Punto)),
    {
      fill: 'rgba(30,127,92,.12)',
      a: dos ? m.entra([2, 'área']) : m.entra([1, 0.2]),
    },
  );
  flecha(a!, A.accent, [vec('A')], dos ? 1 : m.entra([0, 0.2, 0.4]));
  flecha(b!, A.copper, [vec('B')], dos ? 1 : m.entra([0, 0.4, 0.6]));
  if (!dos) flecha(suma, A.ok, [vec('A'), { op: '+' }, vec('B')], m.entra([1, 'suma', 0.7]), [-4, 30]);
}

/** The third vertex, which is dragged. */
const vertice = (m: Momento): Punto => [lerp(2, 4.2, m.entra([4, 'Arrastre', 0.75])), 4];

function triangulo(c: Lienzo, r: Caja, m: Momento): void {
  const E = plano(c, r, domIgual(r, -0.8, 6.8, 2), 1, 1);
  const Cv = vertice(m);
  const en = ([x, y]: Punto): Punto => [E.X(x), E.Y(y)];
  const N = notables([0, 0], [6, 0], Cv);
  poli(c, [en([0, 0]), en([6, 0]), en(Cv)], { fill: 'rgba(31,79,181,.08)', stroke: A.accent, lw: 1.6 });
  con(c, m.entra([4, 0.1]), () => {
    linea(c, ...en(N.H), ...en(N.O), { color: A.copper, w: 1.4 });
    for (const [p, color] of [
      [N.G, A.ok],
      [N.H, A.optRayo2],
      [N.O, A.accent],
    ] as const) {
      punto(c, ...en(p), null, { r: 3, color });
    }
  });
}

export const cap21 = escena(21, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      const tri = m.u >= m.en([3]);
      const dos = m.u >= m.en([2]);
      const enRecta = m.u >= m.en([4]);
      const N = notables([0, 0], [6, 0], vertice(m));
      const z = card(c, 150, 132, 1.03, 430, 442, {
        ...(tri
          ? letreroLab('triangulos', enRecta ? 'notables' : 'datos')
          : letreroLab('vectores', dos ? 'tres' : 'suma')),
        campos: enRecta
          ? [
              ['vértice A', '0, 0'],
              ['vértice B', '6, 0'],
            ]
          : tri
            ? [
                ['lado a', 'sqrt(32)'],
                ['lado b', 'sqrt(20)'],
                ['lado c', '6'],
              ]
            : dos
              ? [
                  ['A', '(2, 1, 0)'],
                  ['B', '(1, 2, 0)'],
                ]
              : [
                  ['A', '(4, 1)'],
                  ['B', '(1, 3)'],
                ],
        resultados: enRecta
          ? [['|HG| y |GO|', `${cif(N.HG, 4)}; ${cif(N.GO, 4)}`]]
          : tri
            ? [
                ['perímetro', '16,129'],
                ['área (Herón)', '12'],
              ]
            : dos
              ? [['|A×B| = área', '3']]
              : [
                  ['R = A + B', '(5, 4)'],
                  ['|R|', '6,40312'],
                ],
        dibujo: (cc, r) => (tri ? triangulo(cc, r, m) : vectores(cc, r, m)),
      });
      const tema = (beat: number, piezas: readonly Pieza[], dice: string, cuando: number | string): void => {
        con(c, m.ve([beat, cuando], beat < 4 ? [beat + 1] : undefined), () => {
          formula(c, piezas, X, 320, { tam: 38, align: 'center', color: C.acentoHi });
          txt(c, dice, X, 390, { size: 23, w: 500, color: C.mut, align: 'center', max: 490 });
        });
      };
      tema(0, [vec('A'), ...piezasDe('= (4, 1)')], 'cuatro a la derecha, uno arriba', 0.25);
      tema(1, [vec('A'), { op: '+' }, vec('B'), ...piezasDe('= (5, 4)')], 'la diagonal del paralelogramo', 'suma');
      tema(
        2,
        [{ p: '|' }, vec('A'), { op: '×' }, vec('B'), { p: '|' }, ...piezasDe('= 3')],
        'el área entre los dos',
        'área',
      );
      tema(3, piezasDe('6·4/2 = 12'), 'el área: tres datos bastan', 0.3);
      tema(4, piezasDe('HG = 2·GO'), 'siempre, en cualquier triángulo', 0.45);
      return { carta: z.plano! };
    },
  }),
});
