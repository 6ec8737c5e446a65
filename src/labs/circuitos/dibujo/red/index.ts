/*
 * Turns a solved resistor network into plane objects, the window that frames them and the
 * network's width. Each drawing closes a loop: the cell on the left, the resistors, and wires back
 * to the cell. Positions are in plane units while labels have sizes in pixels, so a layout depends
 * on the scale, and the scale depends on how big the layout gets. Two of the drawings therefore
 * lay out, measure the scale they obtain and lay out again until both agree; the series in two
 * rows uses fixed measures and needs a single pass.
 */
import type { P2 } from '../../../../kits/plano/tipos';
import type { FilaRed, HojaRed, Red, SolucionRed } from '../../../../math/circuito/resistencias';
import { SimbolosCircuito as S } from '../../../../math/circuito/simbolos';
import type { ObjetoPlano, Ventana } from '../../../../regions/lab';
import {
  anchoTxt,
  type ColoresCircuito,
  cable,
  estimaPx,
  letrero,
  nudo,
  pieza,
  si,
  vistaQueCabe,
} from '../../../comun';
import { disposicion, type Modo, medidasHoja } from './mide';
import { pilaEn, rotulosPila, USUAL } from './pila';
import { pintaRed, porHoja, subR } from './pinta';

export { subR } from './pinta';

export interface DibujoRed {
  objs: ObjetoPlano[];
  /** It frames the drawing; its labels may need more. */
  vista: Ventana;
  /** How wide the network is. */
  W: number;
}

/** Voltage and current of the source, and what each resistor has. */
type Solucion = Pick<SolucionRed, 'I' | 'filas'> & { V: number };

/**
 * Abscissa of the cell for networks that begin at x = 0; upright parallels put their cell at 0
 * instead.
 */
const XF = -1.6;
/** Below this scale the readings of a network would touch. */
const ESCALA_COMPLETO = 20;
/**
 * Upper limit of layout passes, so that a scale that keeps changing cannot loop forever.
 */
const VUELTAS = 5;

/** How many pixels a unit has where a drawing is shown with all its labels. */
const aEscala = ({ objs, vista }: DibujoRed): number => estimaPx(vistaQueCabe(objs, vista));

/**
 * Lays the tree out for `p` pixels per unit and closes the loop around it, with the network's own
 * wire at y = 0. In 'completo' the resistors have fixed measures, so there `p` only moves the
 * labels of the cell.
 */
function enModo(arbol: Red, s: Solucion, T: ColoresCircuito, modo: Modo, p: number): DibujoRed {
  const D = disposicion(arbol, modo, p);
  // The return wire runs 0.9 below the lowest label. A lone resistor in 'completo' has dn = 1.72
  // and W = 2.7, which gives yb = -2.62 and fin = 3.6.
  const yb = -(D.dn + 0.9);
  const fin = D.W + 0.9;
  return {
    objs: [
      ...pilaEn([XF, yb], [XF, 0], T, p),
      cable(
        'wt',
        [
          [XF, 0],
          [0, 0],
        ],
        T,
      ),
      ...pintaRed(D, [0, 0], { T, lecturas: porHoja(s.filas) }),
      cable(
        'wd',
        [
          [D.W, 0],
          [fin, 0],
        ],
        T,
      ),
      cable(
        'wd2',
        [
          [fin, 0],
          [fin, yb],
        ],
        T,
      ),
      cable(
        'wb',
        [
          [fin, yb],
          [XF, yb],
        ],
        T,
      ),
      ...rotulosPila(XF, yb / 2, s.V, s.I, T, p),
    ],
    vista: { x0: XF - 6.2, x1: D.W + 2.2, y0: yb - 1, y1: D.up + 0.7 },
    W: D.W,
  };
}

/** A network of series and parallels with its source: with all readings where there is room for them, else with one label each. */
export function esquemaRed(arbol: Red, s: Solucion, T: ColoresCircuito): DibujoRed & { modo: Modo } {
  // The full version is built first because only its finished drawing tells what scale it would
  // get.
  const completo = enModo(arbol, s, T, 'completo', USUAL);
  let p = aEscala(completo);
  if (p >= ESCALA_COMPLETO) return { ...completo, modo: 'completo' };
  let hecho = completo;
  for (let vuelta = 0; vuelta < VUELTAS; vuelta++) {
    // Laying out for 8 % fewer pixels than measured gives the labels some spare room: a measured
    // 15 is laid out as 13.8.
    hecho = enModo(arbol, s, T, 'compacto', 0.92 * p);
    const p2 = aEscala(hecho);
    // A change of at most 3 % counts as settled, and `hecho` is then the drawing just measured.
    // From p = 15, any new scale between 14.55 and 15.45 ends the loop.
    if (Math.abs(p2 - p) <= 0.03 * p) break;
    p = p2;
  }
  return { ...hecho, modo: 'compacto' };
}

/** A long series in two rows: the current comes back through the lower one. */
export function esquemaSerieLazo(hojas: readonly HojaRed[], s: Solucion, T: ColoresCircuito): DibujoRed {
  const H = medidasHoja('completo');
  // An odd resistor goes to the upper row: five make three above and two below, so W = 8.1 and Wb
  // = 5.4.
  const arriba = Math.ceil(hojas.length / 2);
  const W = arriba * H.W;
  const Wb = (hojas.length - arriba) * H.W;
  // Leaves 0.5 between the readings under the upper row and the names over the lower one: -(1.72 +
  // 0.5 + 1.75) = -3.97.
  const yb = -(H.dn + 0.5 + H.up);
  const fin = W + 0.9;
  const tinta = { T, lecturas: porHoja(s.filas) };
  // Lays out one row as a series of its own. The lower row is passed reversed and flush with the
  // right end, because the current enters it from the right: of five resistors it shows the fifth
  // and then the fourth, from left to right.
  const fila = (hijos: HojaRed[], en: P2, desde: number): ObjetoPlano[] =>
    pintaRed(disposicion({ tipo: 'serie', hijos }, 'completo', USUAL), en, tinta, desde);
  return {
    objs: [
      ...pilaEn([XF, yb], [XF, 0], T),
      cable(
        'wt',
        [
          [XF, 0],
          [0, 0],
        ],
        T,
      ),
      ...fila(hojas.slice(0, arriba), [0, 0], 0),
      cable(
        'wd',
        [
          [W, 0],
          [fin, 0],
        ],
        T,
      ),
      cable(
        'wd2',
        [
          [fin, 0],
          [fin, yb],
        ],
        T,
      ),
      cable(
        'wd3',
        [
          [fin, yb],
          [W, yb],
        ],
        T,
      ),
      ...fila(hojas.slice(arriba).toReversed(), [W - Wb, yb], 100),
      cable(
        'wb',
        [
          [W - Wb, yb],
          [XF, yb],
        ],
        T,
      ),
      ...rotulosPila(XF, yb / 2, s.V, s.I, T),
    ],
    vista: { x0: XF - 6.2, x1: W + 2.2, y0: yb - H.dn - 0.5, y1: H.up + 0.6 },
    W,
  };
}

/** What is written beside a branch, from above. */
function renglones(
  valor: number,
  k: number,
  fila: FilaRed | undefined,
  T: ColoresCircuito,
): [string, string, number][] {
  // Text, colour and size of each line. Without a solved row only name and value remain, two lines
  // instead of four.
  return [
    [subR(`R${k + 1}`), T.R, 12],
    [si(valor, 'Ω'), T.tinta, 11],
    ...(fila
      ? ([
          [si(fila.V, 'V', 3), T.V, 10.5],
          [si(fila.I, 'A', 3), T.I, 10.5],
        ] as [string, string, number][])
      : []),
  ];
}

/**
 * Draws the rails for an assumed `p`; spacings that must hold text are divided by it, so they grow
 * in units as the scale shrinks. `lista` needs at least one value, since the rails end at the last
 * resistor.
 */
function paraleloA(lista: readonly number[], s: Solucion, T: ColoresCircuito, p: number): DibujoRed {
  // The position in `lista` must equal the `k` of the solved row, or a resistor would show the
  // readings of another.
  const filas = porHoja(s.filas);
  const textos = lista.map((valor, k) => renglones(valor, k, filas.get(k), T));
  const ancho = Math.max(...textos.flat().map(([txt]) => anchoTxt(txt, 11.5)));
  // Line spacing, never under 0.62: at p = 25 the quotient is 0.56 and the minimum holds, at p =
  // 14 it is 1 and Y becomes 5.9.
  const esp = Math.max(0.62, 14 / p);
  // The widest text of all resistors sets one common step, so the columns stay even.
  const dx = Math.max(4.4, ancho / p + 1.1);
  const Y = Math.max(4.8, 4 * esp + 1.9);
  const xs = lista.map((_, k) => 2.4 + dx * k);
  const fin = xs.at(-1)!;
  // The last resistor gets no nodes, because the rails only turn a corner there.
  return {
    objs: [
      ...pilaEn([0, 0], [0, Y], T, p),
      cable(
        'rs',
        [
          [0, Y],
          [fin, Y],
        ],
        T,
      ),
      cable(
        'ri',
        [
          [0, 0],
          [fin, 0],
        ],
        T,
      ),
      ...xs.flatMap((x, k) => [
        ...pieza(`rk${k}`, S.resistencia([x, Y], [x, 0], { largo: Math.min(1.6, Y - 1.2) }), T, T.R, `R${k + 1}`),
        ...(k < xs.length - 1 ? [nudo(`ns${k}`, [x, Y], T.cable), nudo(`ni${k}`, [x, 0], T.cable)] : []),
        ...textos[k]!.map(([txt, color, size], j) =>
          letrero(`rk${k}t${j}`, [x + 0.55, Y / 2 + (1.5 - j) * esp], txt, color, { size, align: 'left' }),
        ),
      ]),
      ...rotulosPila(0, Y / 2, s.V, s.I, T, p),
    ],
    vista: { x0: -6.4, x1: fin + 3.6, y0: -1, y1: Y + 1 },
    W: fin,
  };
}

/** Resistors upright between two rails, as in textbooks. */
export function esquemaParaleloR(lista: readonly number[], s: Solucion, T: ColoresCircuito): DibujoRed {
  let p = USUAL;
  let hecho = paraleloA(lista, s, T, p);
  for (let vuelta = 0; vuelta < VUELTAS; vuelta++) {
    const p2 = aEscala(hecho);
    if (Math.abs(p2 - p) <= 0.03 * p) break;
    // `p` must be updated before drawing again, as the next pass compares the new scale with the
    // one this drawing was laid out for.
    p = 0.95 * p2;
    hecho = paraleloA(lista, s, T, p);
  }
  return hecho;
}
