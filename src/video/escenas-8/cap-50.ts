import { escena } from '../escena';
import { lerp } from '../kit/tiempo';
import type { Pieza } from '../kit/tipos';
import { dibujoSerie, pieSerie, valor } from '../pintores/circuito/ejemplos';
import { circuito, menuCircuito } from '../pintores/circuito/region';
import { lemas } from '../pintores/rotulo';
import type { Lienzo, Zonas } from '../tipos';
import { type Cuando, type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { cuadroHoja, filaHoja, type Item, leyenda, rollo } from './pintores/hoja';
import { f, fraccion } from './pintores/numeros';

const S = 1.54;
const X0 = 26;

type Fila = readonly [y: number, izq: readonly Item[], res: readonly Item[] | undefined, chk?: string];
const polar = (s: string): readonly Pieza[] => [{ t: `   [${s}]` }];

/** What the region writes: the parts, the impedance, the powers and the laws. */
const FILAS: readonly Fila[] = [
  [372, [[...f('ω := 1000'), { u: 'rad/s' }]], undefined, '1000 rad/s · velocidad angular'],
  [416, [[...f('Z_R1 := 1'), { u: 'kΩ' }]], undefined, '1 kΩ · resistencia'],
  [460, [[...f('C_1 := 1'), { u: 'µF' }]], undefined, '1 µF · capacitancia'],
  [504, [f('Z_C1 := −i·X_C1')], [[{ n: '−' }, { v: 'i' }, { u: 'kΩ' }], polar('1∠−90°')]],
  [548, [[...f('Z_1 := 100'), { u: 'Ω' }]], undefined, '100 Ω · resistencia'],
  [592, [[...f('E_1 :='), ...valor('10 V∠0°')]], [valor('10 V')]],
  [682, [f('Z_eq := Z_1 + Z_R1 + Z_C1')], [[...f('(1,1 − i)'), { u: 'kΩ' }], polar('1,48661∠−42,2737°')]],
  [738, [[fraccion('E_1', 'Z_eq')]], [[...f('(4,97738 + 4,52489i)'), { u: 'mA' }], polar('6,72673∠42,2737°')]],
  [796, [f('P_E1 := Re(S_E1)')], [valor('24,8869 mW')]],
  [840, [f('P_R1 := Re(S_R1)')], [valor('22,6244 mW')]],
  [884, [f('P_C1 := Re(S_C1)')], [valor('0 mW')]],
  [928, [f('P_Z1 := Re(S_Z1)')], [valor('2,26244 mW')]],
  [1016, [f('P_ent := P_E1')], [valor('24,8869 mW')]],
  [1060, [f('P_cons := P_R1 + P_C1 + P_Z1')], [valor('24,8869 mW')]],
];
const CUADROS = [
  [314, 'resumen', ['Resumen.', 'El circuito resuelto']],
  [620, 'ejemplo', ['Ejemplo 1.', 'Impedancia equivalente vista desde la fuente']],
  [956, 'resumen', ['Resumen.', 'Balance de potencia']],
  [1088, 'importante', ['Importante.', 'Verificación: leyes de Kirchhoff']],
] as const;
const LEYES = [
  [1150, 'LCK en la tierra:', 'I_E1 − I_Z1', 'A'],
  [1196, 'LCK en V₂:', '−I_R1 + I_C1', 'A'],
  [1242, 'LTK en la malla 1 (sentido horario):', '−E_1 + V_R1 + V_C1 + V_Z1', 'V'],
] as const;

const ABRE: Cuando = [1, 'Resolver'];
const ELIGE: Cuando = [1, 'resuelto'];
/** The menu is still there while its order is pressed. */
const CIERRA: Cuando = [1, 0.42];

function hoja(c: Lienzo, m: Momento, visto: (y: number, h?: number) => boolean): Zonas {
  const zonas: Zonas = {};
  if (visto(0, 300)) {
    const z = circuito(c, [X0 - 10, 6, 700, 290], {
      s: 0.9,
      a: 1,
      modo: 'CA',
      w: '1000 rad/s',
      sombra: 6,
      marca: m.u >= m.en(ABRE) && m.u < m.en(ELIGE) ? 'Resolver' : undefined,
      pie: pieSerie(1000, 1e-6, 1000),
      dibujo: (cc, r) => void dibujoSerie(cc, r, { s: 0.9 }),
    });
    const orden = menuCircuito(c, 'Resolver', z.Resolver!, X0 + 690, m.ve(ABRE, CIERRA));
    Object.assign(zonas, { resolver: z.Resolver!, pie: z.pie! }, orden && { orden });
  }
  const a = m.entra(ELIGE);
  for (const [y, tipo, titulo] of CUADROS) {
    if (visto(y)) zonas[titulo[1]] = cuadroHoja(c, X0 - 10, y, 700, tipo, titulo, [], { a });
  }
  for (const [y, izq, res, chk] of FILAS) {
    if (visto(y)) zonas[y] = filaHoja(c, X0, y, izq, res, { tam: 16, a, chk }).caja;
  }
  for (const [y, dice, ley, unidad] of LEYES) {
    if (!visto(y)) continue;
    leyenda(c, dice, X0, y, a);
    zonas[y] = filaHoja(c, X0 + 290, y + 5, [f(ley)], [valor(`0 ${unidad}`)], { tam: 16, a }).res!;
  }
  return zonas;
}

/** Where the sheet stands at each sentence. */
const PARADAS = [
  [0, 0, 0],
  [1, 0.5, 308],
  [2, 0, 604],
  [3, 0, 778],
  [4, 0, 980],
] as const;

export const cap50 = escena(50, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      const sube = PARADAS.reduce((y, [i, de, a]) => lerp(y, a, m.entra([i, de, de + 0.14])), 0);
      const zonas = rollo(c, S, sube, m.entra([0, 0]), (visto) => hoja(c, m, visto));
      lemas(c, m, [
        ['ya está resuelto', 'bolt'],
        ['Resolver lo escribe en la hoja', 'list-check'],
        ['10 V / Z = 6,73 mA', 'calculator'],
        ['24,9 mW entran y 24,9 mW salen', 'scale-balanced'],
        ['cada suma da cero', 'circle-check'],
      ]);
      return zonas;
    },
    focos: [
      ['pie', [0, 0.4], [1]],
      ['682', [2, 0.2], [2, 0.55]],
      ['738', [2, 0.55], [3]],
      ['1016', [3, 0.3], [4]],
      ['1060', [3, 0.5], [4]],
    ],
    raton: [
      [ABRE, 'resolver', true],
      [ELIGE, 'orden', true, [1, 0.48]],
    ],
  }),
});
