import { razon } from '../../kits/color';
import { type Clase, GaussJordan, type OperacionFila, type Sistema } from '../../math/algebra/gauss-jordan';
import { LabRegion } from '../../regions/lab';
import { colores as comunes } from '../comun';
import type { GaussLab } from '.';
import type { Formato } from './escribe';

const { decimal, leeSistema, tex, texto } = GaussJordan;

export const CLASE: Record<Clase, string> = {
  unica: 'compatible determinado: solución ÚNICA',
  infinitas: 'compatible indeterminado: INFINITAS soluciones',
  incompatible: 'incompatible: NO tiene solución',
  matriz: '',
};

const ORO = '#F2C94C';

/** The usual colours, two that stand behind cells, and the digits of a pivot, which have to be read on its gold. */
export const colores = () => {
  const T = comunes();
  return { ...T, oro: ORO, fila: '#93C5FD', pivote: razon(T.d, ORO) < 3 ? '#8C1D18' : T.d };
};
export type Tinta = ReturnType<typeof colores>;

/** What the sheet makes of a number that the engine cannot read by itself. */
export const evaluaEn =
  (lab: GaussLab) =>
  (texto: string): number => {
    try {
      return LabRegion.aNumero(lab.evalua(texto));
    } catch {
      return Number.NaN;
    }
  };

const MAX = 6;

export function sistemaDe(lab: GaussLab, texto = lab.val('gsis')): Sistema {
  const sistema = leeSistema(texto, evaluaEn(lab));
  if (sistema.M.length > MAX || sistema.variables.length > MAX) {
    throw new Error('Hasta 6 ecuaciones y 6 incógnitas: más, la matriz no cabe en el tablero.');
  }
  return sistema;
}

export function formato(lab: GaussLab): Formato {
  if (lab.val('gnum') === 'frac') return { txt: texto, tex };
  return {
    txt: (q) => decimal(q, 5),
    tex: (q) => decimal(q, 5).replace(',', '{,}').replace('−', '\\text{−}'),
  };
}

/** The step that is shown: what the field says, between the first and the last one. */
export function pasoDe(lab: GaussLab, k: 'gk' | 'gki', ultimo: number): number {
  let paso = 0;
  try {
    paso = lab.entero(k, true) ?? 0;
  } catch {
    // half a number is being typed
  }
  return Math.min(ultimo, Math.max(0, paso));
}

/** The rows that an operation touches. */
export function filasDe(op: OperacionFila | null): { fila?: number; fila2?: number } {
  if (!op) return {};
  return op.tipo === 'intercambio' ? { fila: op.i, fila2: op.j } : { fila: op.i };
}
