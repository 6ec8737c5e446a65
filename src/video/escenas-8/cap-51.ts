import { complejo, conjugado, entre, modulo, opuesto, por, resta } from '../../core/numerico/complejo';
import { escena } from '../escena';
import { A } from '../kit/paletas';
import { lerp } from '../kit/tiempo';
import type { Pieza } from '../kit/tipos';
import { dibujoLibro, fasor, LIBRO, nodosLibro, valor } from '../pintores/circuito/ejemplos';
import { circuito, menuCircuito } from '../pintores/circuito/region';
import { lemas } from '../pintores/rotulo';
import type { Lienzo, Zonas } from '../tipos';
import { type Cuando, type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { cuadroHoja, filaHoja, type Item, rollo } from './pintores/hoja';
import { f, fraccion, inversa, polar, rectangular, seis } from './pintores/numeros';

const S = 1.54;
const X0 = 26;

const uno = (z: string): Pieza => fraccion('1', z);
/** The admittances of the two nodes. */
export const YN = [
  [
    [uno('Z_R1'), { op: '+' }, uno('Z_R2'), { op: '+' }, uno('Z_XL')],
    [{ op: '−' }, uno('Z_R2')],
  ],
  [
    [{ op: '−' }, uno('Z_R2')],
    [uno('Z_R2'), { op: '+' }, uno('Z_XC')],
  ],
] as const satisfies readonly (readonly (readonly Pieza[])[])[];

const NOTA: readonly (readonly Item[])[] = [
  [[{ t: 'Nodo conocido (lo fija una fuente a tierra):  ' }, ...f('V_3 = E')]],
  [
    [
      { t: 'LCK en ' },
      ...f('V_1'),
      { t: ':  (' },
      ...YN[0][0],
      { t: ')' },
      ...f('V_1 −'),
      uno('Z_R2'),
      ...f('V_2 ='),
      fraccion('E', 'Z_R1'),
    ],
  ],
  [
    [
      { t: 'LCK en ' },
      ...f('V_2'),
      { t: ':  −' },
      uno('Z_R2'),
      ...f('V_1 +'),
      { t: '(' },
      ...YN[1][1],
      { t: ')' },
      ...f('V_2 = −I_s'),
    ],
  ],
];

/** Powers of the two sources and the two resistors: what goes in is what is used. */
function potencias(R1: number): Record<'E' | 'Is' | 'R1' | 'R2', number> {
  const { V1, V2 } = nodosLibro(R1);
  const i1 = entre(resta(LIBRO.E, V1), complejo(R1));
  const i2 = entre(resta(V1, V2), complejo(LIBRO.R2));
  return {
    E: por(LIBRO.E, conjugado(i1)).re,
    Is: por(opuesto(V2), conjugado(LIBRO.IS)).re,
    R1: modulo(i1) ** 2 * R1,
    R2: modulo(i2) ** 2 * LIBRO.R2,
  };
}

const ABRE: Cuando = [2, 'Ecuaciones'];
const ELIGE: Cuando = [2, 'el programa'];
/** The menu is still there while its order is pressed. */
const CIERRA: Cuando = [2, 0.345];

function hoja(c: Lienzo, m: Momento, visto: (y: number, h?: number) => boolean): Zonas {
  const cambia = m.entra([3, 'quinientos', 'ohmios']);
  const R1 = cambia > 0.5 ? 1000 : 500;
  const { V1, V2 } = nodosLibro(R1);
  const zonas: Zonas = {};
  if (visto(0, 300)) {
    const z = circuito(c, [X0 - 10, 6, 700, 290], {
      s: 0.9,
      paleta: false,
      modo: 'CA',
      w: '1000 rad/s',
      sombra: 6,
      marca: m.u >= m.en(ABRE) && m.u < m.en(ELIGE) ? 'Ecuaciones' : undefined,
      pie: [`V₃ = 12 V ∠0° · V₁ = ${fasor(V1, 'V')} · V₂ = ${fasor(V2, 'V')}`],
      dibujo: (cc, r) => {
        const marcaV1 = m.u >= m.en([1, 0.1]) && m.u < m.en([1, 0.95]);
        const vR1 = R1 > 750 ? '1 kΩ' : '500 Ω';
        zonas.V1 = dibujoLibro(cc, r, { s: 0.9, marcaV1, vR1, colR1: cambia > 0.5 ? A.copper : A.ink });
      },
    });
    const orden = menuCircuito(c, 'Ecuaciones', z.Ecuaciones!, X0 + 690, m.ve(ABRE, CIERRA));
    Object.assign(zonas, { ecuaciones: z.Ecuaciones!, pie: z.pie! }, orden && { orden });
  }
  const a = m.entra(ELIGE);
  const fila = (y: number, izq: readonly Item[], res?: readonly Item[], chk?: string): void => {
    if (visto(y)) zonas[y] = filaHoja(c, X0, y, izq, res, { tam: 16, a, chk }).caja;
  };
  if (visto(314, 160)) {
    const titulo = ['Nota.', 'Análisis nodal · todas las corrientes SALEN del nodo'] as const;
    zonas.nota = cuadroHoja(c, X0 - 10, 314, 700, 'nota', titulo, NOTA, { a, tam: 14, lh: 38 });
  }
  const mil = R1 > 750;
  fila(514, [[...f('Z_R1 :='), ...valor(mil ? '1 kΩ' : '500 Ω')]], undefined, `${R1} Ω · resistencia`);
  fila(560, [[...f('Z_XL := (10000i)'), { u: 'Ω' }]], undefined, '10000i Ω [10000 ∠ 90°]');
  fila(640, [f('Y_n :='), { m: YN, rh: 40 }], undefined, 'matriz 2×2 compleja');
  const columnas: readonly Item[] = [
    { m: [[rectangular(V1, 'V')], [rectangular(V2, 'V')]] },
    { gap: 10 },
    { m: [[polar(V1)], [polar(V2)]] },
  ];
  fila(732, [[...f('V_n :='), ...inversa('Y_n'), ...f('·I_n')]], columnas);
  fila(802, [f('V_1 := V_n[1]')], [[...rectangular(V1, 'V'), { t: '   [' }, ...polar(V1), { t: ']' }]]);
  if (visto(840)) {
    const dice = ['Las fuentes ENTREGAN; las resistencias CONSUMEN.'];
    cuadroHoja(c, X0 - 10, 840, 700, 'lab', ['Laboratorio 1.', 'Balance de potencia'], dice, { a });
  }
  const p = potencias(R1);
  const vatios = (x: number): readonly Item[] => [[{ n: seis(x) }, { u: 'W' }]];
  fila(923.5, [f('P_E := Re(E·conj(I_E))')], vatios(p.E));
  fila(969.5, [f('P_Is := Re(−V_2·conj(I_s))')], vatios(p.Is));
  fila(1015.5, [f('P_ent := P_E + P_Is')], vatios(p.E + p.Is));
  fila(1061.5, [f('P_cons := P_R1 + P_R2')], vatios(p.R1 + p.R2));
  return zonas;
}

const PARADAS = [
  [2, 0.36, 308],
  [2, 0.68, 570],
  [3, 0, 0],
  [3, 0.6, 570],
  [4, 0, 800],
] as const;

export const cap51 = escena(51, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      const sube = PARADAS.reduce((y, [i, de, a]) => lerp(y, a, m.entra([i, de, de + 0.12])), 0);
      const zonas = rollo(c, S, sube, m.entra([0, 0]), (visto) => hoja(c, m, visto));
      lemas(c, m, [
        ['un ejercicio de libro', 'book-open'],
        ['V₁ = 9,95 V', 'location-dot'],
        ['dos ecuaciones, una matriz', 'table-cells'],
        ['V₁ = 8,085 V', 'rotate'],
        ['entra lo mismo que se gasta', 'scale-balanced'],
      ]);
      return zonas;
    },
    focos: [
      ['V1', [1, 0.1], [2]],
      ['pie', [1, 'pie'], [2]],
      ['nota', [2, 0.46], [2, 0.66]],
      ['732', [2, 0.8], [3]],
      ['732', [3, 0.74], [4]],
      ['1015.5', [4, 0.3]],
      ['1061.5', [4, 0.55]],
    ],
    raton: [
      [ABRE, 'ecuaciones', true],
      [ELIGE, 'orden', true, [2, 0.36]],
    ],
  }),
});
