import { VIDEO_PARTES } from '../../datos/partes-video';
import { piezasDe } from '../kit/piezas-de';
import type { Pieza } from '../kit/tipos';

export const PARTE = VIDEO_PARTES[1]!.nombre;

const v = (nombre: string): Pieza => ({ v: nombre });
const x2: readonly Pieza[] = [v('x'), { sup: [{ n: 2 }] }];

/** Formulas that several chapters write. */
export const PZ = {
  /** x² − 5x + 6 = 0; the first seven pieces are its left side. */
  ec: [...x2, { op: '−' }, { n: 5 }, v('x'), { op: '+' }, { n: 6 }, { op: '=' }, { n: 0 }] as readonly Pieza[],
  sol: [v('x'), { op: '=' }, { n: 2 }, { op: ',' }, v('x'), { op: '=' }, { n: 3 }] as readonly Pieza[],
  v0: [v('v'), { sub: [{ n: 0 }] }] as readonly Pieza[],
  v: (nombre: string): readonly Pieza[] => [v(nombre)],
  de: piezasDe,
};
