/*
 * Draws circuit symbols as flat lists of strokes around the origin, passing the caller's options
 * on to each stroke. Pieces with two ends run along y = 0 from −60 to 60, so they join end to end;
 * hilos draws their leads where the body leaves room.
 */
import type { TrazoNuevo } from '../../../core/ajenos';
import type { P2 } from '../../../kits/plano/tipos';
import { arco, circ, type OpcionesPieza, poli, seg, texto } from './hijos';

/** From one end to the other of every piece with two: joined, they line up. */
export const BORNES = 120;
/**
 * Bodies have fixed sizes, so a change of BORNES alters only the leads.
 */
const M = BORNES / 2;
const GRADO = Math.PI / 180;

/** The leads on both sides of what stands in the middle. */
const hilos = (medio: number, op?: OpcionesPieza): TrazoNuevo[] => [seg(-M, 0, -medio, 0, op), seg(medio, 0, M, 0, op)];

const lleno = (op?: OpcionesPieza) => ({ relleno: op?.c ?? 'tinta', ra: 1 });

/**
 * Drawn open: the lever is 42 long at 30 degrees and ends near (16.4, −21), clear of the right
 * contact.
 */
export function interruptor(op?: OpcionesPieza): TrazoNuevo[] {
  return [
    seg(-M, 0, -20, 0, op),
    circ(-20, 0, 3, op, { g: 1.6 }),
    seg(-20, 0, -20 + 42 * Math.cos(30 * GRADO), -42 * Math.sin(30 * GRADO), op),
    circ(20, 0, 3, op, { g: 1.6 }),
    seg(20, 0, M, 0, op),
  ];
}

export function resistencia(op?: OpcionesPieza): TrazoNuevo[] {
  // Peaks lie 11 apart from −27.5 to 27.5, half a step inside the leads at ±33.
  const picos = Array.from({ length: 6 }, (_, j): P2 => [-27.5 + 11 * j, j % 2 ? 11 : -11]);
  return [poli([[-M, 0], [-33, 0], ...picos, [33, 0], [M, 0]], false, op)];
}

export const pila = (op?: OpcionesPieza): TrazoNuevo[] => [
  ...hilos(5, op),
  seg(-5, -20, -5, 20, op),
  seg(5, -10, 5, 10, op, { g: 4 }),
  ...texto('+', -18, -14, 16, op),
  ...texto('−', 18, -14, 16, op),
];

export const condensador = (op?: OpcionesPieza): TrazoNuevo[] => [
  ...hilos(6, op),
  seg(-6, -18, -6, 18, op),
  seg(6, -18, 6, 18, op),
];

/**
 * Radius 8 and centres 16 apart make the arcs touch and fill exactly the gap from −32 to 32.
 */
export const bobina = (op?: OpcionesPieza): TrazoNuevo[] => [
  ...hilos(32, op),
  ...[-24, -8, 8, 24].map((x) => arco(x, 0, 8, 180 * GRADO, 360 * GRADO, false, op)),
];

export const bombilla = (op?: OpcionesPieza): TrazoNuevo[] => {
  // Puts the ends of the cross on the circle, at about 12.73 on each axis.
  const k = 18 * Math.SQRT1_2;
  return [...hilos(18, op), circ(0, 0, 18, op), seg(-k, -k, k, k, op), seg(-k, k, k, -k, op)];
};

const medidor =
  (letra: string) =>
  (op?: OpcionesPieza): TrazoNuevo[] => [...hilos(18, op), circ(0, 0, 18, op), ...texto(letra, 0, 0, 20, op)];
export const amperimetro = medidor('A');
export const voltimetro = medidor('V');

export const diodo = (op?: OpcionesPieza): TrazoNuevo[] => [
  ...hilos(13, op),
  poli(
    [
      [-13, -14],
      [13, 0],
      [-13, 14],
    ],
    true,
    op,
    lleno(op),
  ),
  seg(13, -14, 13, 14, op),
];

/**
 * Has a single end, at (0, −24), so BORNES does not apply.
 */
export const tierra = (op?: OpcionesPieza): TrazoNuevo[] => [
  seg(0, -24, 0, 0, op),
  seg(-20, 0, 20, 0, op),
  seg(-13, 8, 13, 8, op),
  seg(-6, 16, 6, 16, op),
];
