/*
 * Builds the schematic of a single loop on a fixed rectangle, 10 wide and 6 high. Four functions
 * draw one side each, and a side whose part is missing becomes plain wire, so the outline stays
 * whole. The result joins those still objects with the readings and the current's dots, which are
 * also handed out separately so that they can be changed later.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { SimbolosCircuito as S } from '../../../math/circuito/simbolos';
import type { ObjetoPlano, Ventana } from '../../../regions/lab';
import { type ColoresCircuito, cable, letrero, nudo, pieza } from '../../comun';
import { corriente, lectura } from './piezas';
import type { Esquema, Valores } from './tipos';

/**
 * A part left out is replaced by wire; only a missing source is also announced with a text.
 */
interface Piezas {
  R?: boolean;
  L?: boolean;
  C?: boolean;
  fuente?: 'pila' | 'alterna';
  interruptor?: 'abierto' | 'cerrado';
}

/**
 * 'mas' and 'menos' are the signs at the capacitor, present only when there is one.
 */
type Clave = 'fuente' | 'R' | 'L' | 'C' | 'mas' | 'menos' | 'i';

/**
 * Corners in clockwise order from the bottom left: source on AB, switch and resistor on BC, coil
 * on CD, capacitor on DA.
 */
const [A, B, C, D]: [P2, P2, P2, P2] = [
  [0, 0],
  [0, 6],
  [10, 6],
  [10, 0],
];
const PUNTOS = 24;

/**
 * Wider than the loop on both sides, because the source's texts end at x = -1.2 and the coil's
 * begin at 11.2.
 */
export const VISTA_SERIE: Ventana = { x0: -4.2, x1: 14.5, y0: -2.2, y1: 8 };

function fuente({ fuente: cual }: Piezas, val: Valores, T: ColoresCircuito): ObjetoPlano[] {
  if (!cual)
    return [cable('wf', [A, B], T), letrero('fut', [-1.2, 3.75], 'sin fuente', T.V, { align: 'right', ancho: 2.9 })];
  // Both symbols take the same ends, size and side, so the texts beside them need no other place.
  const sim = cual === 'pila' ? S.pila(A, B, { alto: 0.75, lado: -1 }) : S.alterna(A, B, { radio: 0.75, lado: -1 });
  return [
    ...pieza('fu', sim, T, T.V, 'fuente'),
    ...(sim.mas && sim.menos
      ? [letrero('fumas', sim.mas, '+', T.V, { size: 14 }), letrero('fumen', sim.menos, '−', T.V, { size: 14 })]
      : []),
    letrero('fut', [-1.2, 3.75], val.fuente ?? '', T.V, { align: 'right', ancho: 2.9 }),
    ...(val.fuente2 ? [letrero('fut2', [-1.2, 2.95], val.fuente2, T.V, { align: 'right', ancho: 2.9 })] : []),
  ];
}

/** From the source to the right, with the switch and the resistor. */
function arriba({ R, interruptor }: Piezas, val: Valores, T: ColoresCircuito): ObjetoPlano[] {
  const objs: ObjetoPlano[] = [];
  // Start of the next wire: the corner B, or the far end of the switch once one is drawn.
  let desde = B;
  if (interruptor) {
    const [a, b]: [P2, P2] = [
      [0.4, 6],
      [2.2, 6],
    ];
    const sim = S.interruptor(a, b, { largo: 1.2, abierto: interruptor === 'abierto' });
    objs.push(cable('w0', [B, a], T), ...pieza('sw', sim, T, T.tinta, 'interruptor', 2.4));
    objs.push(...sim.bornes!.map((p, k) => nudo(`swn${k}`, p, T.tinta)));
    desde = b;
  }
  // Without a resistor one wire runs to the corner; it can reuse the id 'w1' because the other
  // 'w1' is made only when there is a resistor.
  if (!R) return [...objs, cable('w1', [desde, C], T)];
  const [a, b]: [P2, P2] = [
    [3, 6],
    [7, 6],
  ];
  return [
    ...objs,
    cable('w1', [desde, a], T),
    ...pieza('R', S.resistencia(a, b, { largo: 2.4 }), T, T.R, 'resistencia'),
    cable('w2', [b, C], T),
    letrero('Rt', [5, 7.25], val.R ?? '', T.R),
  ];
}

const derecha = ({ L }: Piezas, val: Valores, T: ColoresCircuito): ObjetoPlano[] =>
  L
    ? [
        ...pieza('L', S.bobina(C, D, { largo: 2.6, lado: -1 }), T, T.L, 'bobina'),
        letrero('Lt', [11.2, 3.5], val.L ?? '', T.L, { align: 'left', ancho: 3.2 }),
      ]
    : [cable('w3', [C, D], T)];

const abajo = ({ C: condensador }: Piezas, val: Valores, T: ColoresCircuito): ObjetoPlano[] =>
  condensador
    ? [
        ...pieza('C', S.condensador(D, A, { alto: 0.8, hueco: 0.34, lado: -1 }), T, T.C, 'condensador', 3),
        letrero('Ct', [5, -1.3], val.C ?? '', T.C),
      ]
    : [cable('w4', [D, A], T)];

/** Source, switch, resistor, coil and capacitor around one loop, which the current runs through clockwise. */
export function esquemaSerie(piezas: Piezas, T: ColoresCircuito, val: Valores): Esquema<Clave> {
  // The source's reading moves down from 2.6 to 2.1 when a second text is given, which stands at
  // 2.95. A part that is absent adds no key, so callers must expect gaps.
  const lect: Esquema<Clave>['lect'] = {
    fuente: lectura('ful', [-1.2, val.fuente2 === undefined ? 2.6 : 2.1], T.V, { align: 'right', ancho: 2.9 }),
    i: lectura('il', [5, 3.4], T.I, { size: 12 }),
    ...(piezas.R && { R: lectura('Rl', [5, 4.9], T.R) }),
    ...(piezas.L && { L: lectura('Ll', [11.2, 2.45], T.L, { align: 'left', ancho: 3.2 }) }),
    ...(piezas.C && {
      C: lectura('Cl', [5, 1.15], T.C),
      // the current comes from D
      mas: lectura('Cmas', [5.65, 0.42], T.C, { align: 'left', size: 13 }),
      menos: lectura('Cmen', [4.35, 0.42], T.C, { align: 'right', size: 13 }),
    }),
  };
  // The path starts and ends at B, which closes it, and it stays the same whichever parts are
  // present.
  const vuelta = corriente('ipts', [B, C, D, A, B], T.I, PUNTOS, 'puntos de corriente');
  const partes = [fuente, arriba, derecha, abajo].flatMap((parte) => parte(piezas, val, T));
  // `objs` holds the very objects that `lect` and `caminos` refer to; replacing one by a copy
  // would cut the drawing off from later changes.
  return { objs: [...partes, vuelta.puntos, ...Object.values(lect)], lect, caminos: [vuelta] };
}
