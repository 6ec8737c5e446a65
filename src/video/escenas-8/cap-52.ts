import { complejo } from '../../core/numerico/complejo';
import { escena } from '../escena';
import { lerp } from '../kit/tiempo';
import type { Pieza } from '../kit/tipos';
import { nodosLibro } from '../pintores/circuito/ejemplos';
import { lemas } from '../pintores/rotulo';
import type { Lienzo, Zonas } from '../tipos';
import { type Cuando, type Momento, toma } from '../toma';
import { YN } from './cap-51';
import { PARTE } from './parte';
import { filaHoja, type Item, type OpcionesFila, rollo } from './pintores/hoja';
import { f, fraccion, inversa, polar, rectangular } from './pintores/numeros';

const S = 1.5;
const X0 = 26;

const { V1, V2 } = nodosLibro(500);
const ohmios = (re: number, im: number): readonly Pieza[] => rectangular(complejo(re, im), 'Ω');
const siemens = (re: string, im?: string): readonly Pieza[] =>
  im ? [...f(`(${re} ${im}i)`), { u: 'S' }] : [{ n: re }, { u: 'S' }];
const diez = (n: string): readonly Pieza[] => [{ op: '×' }, { n: 10 }, { sup: [{ n }] }];
const enPolar = (r: string, exponente: string, angulo: string): readonly Pieza[] => [
  { t: `   [${r}` },
  ...diez(exponente),
  { t: `∠${angulo}°]` },
];
const i: Pieza = { v: 'i' };

const DE_INVERSA =
  'La matriz está mal condicionada (número de condición 8×10⁹): de las cifras que se enseñan solo son fiables unas 5.';
const DE_DET =
  'El determinante es muy sensible al redondeo (su número de condición vale 8×10⁹): de las cifras que se enseñan solo son fiables unas 5. La matriz está casi singular.';

type Fila = readonly [
  y: number,
  entra: Cuando,
  izq: readonly Item[],
  res?: readonly Item[],
  o?: Pick<OpcionesFila, 'chk' | 'nota'>,
];
const FILAS: readonly Fila[] = [
  [0, [0], [[...f('Z_XL := (10000i)'), { u: 'Ω' }]], undefined, { chk: '10000i Ω [10000 ∠ 90°]' }],
  [50, [0, 0.5], [[...f('Z_XC := (−5000i)'), { u: 'Ω' }]], undefined, { chk: '−5000i Ω [5000 ∠ −90°]' }],
  [134, [1], [f('Y_n :='), { m: YN, rh: 42 }], undefined, { chk: 'matriz 2×2 compleja' }],
  [
    234,
    [1, 0.15],
    [f('I_n :='), { m: [[[fraccion('E', 'Z_R1')]], [f('−I_s')]], rh: 34 }],
    undefined,
    { chk: '[0,024 A; -4 mA]' },
  ],
  [
    320,
    [1, 0.35],
    [[...f('V_n :='), ...inversa('Y_n'), ...f('·I_n')]],
    [{ m: [[rectangular(V1, 'V')], [rectangular(V2, 'V')]] }, { gap: 10 }, { m: [[polar(V1)], [polar(V2)]] }],
  ],
  [
    396,
    [3, 0.02],
    [f('det(Y_n)')],
    [
      [
        { t: '(' },
        { n: '1,02' },
        ...diez('−6'),
        { op: '+' },
        { n: '4,5' },
        ...diez('−7'),
        i,
        { t: ')' },
        { u: 'S²' },
        ...enPolar('1,11485', '−6', '23,8059'),
      ],
    ],
  ],
  [
    452,
    [3, 0.1],
    [inversa('Y_n')],
    [
      {
        m: [
          [ohmios(482.742, -16.896), ohmios(410.331, -181.028)],
          [ohmios(410.331, -181.028), ohmios(2015.45, -987.207)],
        ],
      },
    ],
  ],
  [
    524,
    [3, 0.18],
    [[{ f: 'ctranspose' }, ...f('(Y_n)')]],
    [
      {
        m: [
          [siemens('0,0025', '+ 0,0001'), siemens('−0,0005')],
          [siemens('−0,0005'), siemens('0,0005', '− 0,0002')],
        ],
      },
    ],
  ],
  [596, [3, 0.74], [[{ f: 'rango' }, ...f('(Y_n)')]], [[{ n: 2 }]]],
  [
    662,
    [4, 0.04],
    [
      f('B :='),
      {
        m: [
          [f('2 + 3i'), f('4 + 6i')],
          ['1', [{ n: '2.000000001' }]],
        ],
      },
    ],
  ],
  [
    732,
    [4, 0.14],
    [inversa('B')],
    [
      {
        m: [
          [f('307692282 − 461538424i'), [{ n: '−1999999835' }]],
          [f('−153846141 + 230769212i'), [{ n: '999999917' }]],
        ],
      },
    ],
    { nota: DE_INVERSA },
  ],
  [
    838,
    [4, 0.3],
    [f('det(B)')],
    [[{ n: 2 }, ...diez('−9'), { op: '+' }, { n: 3 }, ...diez('−9'), i, ...enPolar('3,60555', '−9', '56,3099')]],
    { nota: DE_DET },
  ],
];

function hoja(c: Lienzo, m: Momento, visto: (y: number, h?: number) => boolean): Zonas {
  const zonas: Zonas = {};
  for (const [y, entra, izq, res, o] of FILAS) {
    if (!visto(y)) continue;
    const pRes = y === 320 ? m.entra([1, 0.5, 0.6]) : 1;
    const z = filaHoja(c, X0, y, izq, res, { tam: 17, a: m.entra(entra), pRes, ...o });
    zonas[y] = z.caja;
    if (z.nota) zonas[`${y}.nota`] = z.nota;
  }
  return zonas;
}

const PARADAS = [
  [1, 0, 60],
  [2, 0, 190],
  [3, 0, 356],
  [4, 0, 626],
] as const;

export const cap52 = escena(52, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      const sube = PARADAS.reduce((y, [b, de, a]) => lerp(y, a, m.entra([b, de, de + 0.12])), -40);
      const zonas = rollo(c, S, sube, m.entra([0, 0]), (visto) => hoja(c, m, visto));
      lemas(c, m, [
        ['impedancias con i', 'i'],
        ['voltajes de un golpe', 'bolt'],
        ['a + bi, y también r∠θ', 'compass'],
        ['como con números reales', 'table-cells'],
        ['solo cinco cifras fiables', 'triangle-exclamation'],
      ]);
      return zonas;
    },
    focos: [
      ['320', [2, 0.14], [3]],
      ['732.nota', [4, 'avisa']],
    ],
  }),
});
