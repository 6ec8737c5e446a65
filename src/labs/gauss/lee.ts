import { fraccionDe } from '../../core/unidades/numero';
import { isUnit } from '../../core/unidades/registro';
import { razon } from '../../kits/color';
import { conDecimales } from '../../kits/coma-decimal';
import {
  type Clase,
  GaussJordan,
  type MatrizQ,
  type OperacionFila,
  type Sistema,
} from '../../math/algebra/gauss-jordan';
import { Matrices } from '../../math/algebra/matrices';
import { LabRegion } from '../../regions/lab';
import { celdasDe, colores as comunes, filasDeMatriz, junta } from '../comun';
import type { GaussLab } from '.';
import type { Formato } from './escribe';

const { decimal, leeNumero, leeSistema, tex, texto } = GaussJordan;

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

/** The denominators of fractions that somebody writes; √2 and π come out with longer ones. */
const ESCRITO = 1e5;

/** Whether a number among these texts has no fraction: what is calculated with it is only near. */
function conIrracionales(lab: GaussLab, lee: (evalua: ReturnType<typeof evaluaEn>) => unknown): boolean {
  let hay = false;
  const evalua = evaluaEn(lab);
  lee((texto) => {
    const v = evalua(texto);
    hay ||= Number.isFinite(v) && fraccionDe(v, undefined, ESCRITO) === null;
    return v;
  });
  return hay;
}

/** Whether the numbers of the field that a tab reads are exact. */
function esExacta(lab: GaussLab): boolean {
  if (lab.pestana !== 'inversa') return !conIrracionales(lab, (evalua) => leeSistema(lab.val('gsis'), evalua));
  const celdas = filasDeMatriz(lab.val('gA')).flatMap(celdasDe);
  return !conIrracionales(lab, (evalua) => celdas.map((c) => leeNumero(c, evalua)));
}

const CERCA =
  'Hay números que no son fracciones, como √2 o π: las cuentas se hacen con sus decimales y los resultados son aproximados.';

/** «10 m» in an equation: m was read as one more unknown. */
function unidadSuelta(lab: GaussLab): string | false {
  const texto = lab.val('gsis');
  const { variables } = sistemaDe(lab);
  const m = variables.find((v) => isUnit(v) && new RegExp(`[\\d.,][ \\t]+${v}(?![\\p{L}\\d_])`, 'u').test(texto));
  return (
    m !== undefined &&
    `«${m}» se ha leído como una incógnita más. Si es una unidad, quítala: aquí los números van sin unidades.`
  );
}

/** Rows such as √2x + 2y and x + √2y: with decimals nobody can tell whether one is a multiple of the other. */
export function exigeClara(lab: GaussLab, M: MatrizQ, na: number): void {
  if (esExacta(lab)) return;
  const A = M.map((f) => f.slice(0, na).map(GaussJordan.valor));
  const { rangoA } = GaussJordan.resuelve(M, { columnas: na });
  const tallas = A.map((f) => f.map(() => Math.max(...f.map(Math.abs))));
  if (Matrices.rref(A, { pasos: false, pivoteo: 'parcial', tallas, parte: 1e-9 }).rango === rangoA) return;
  throw new Error(
    'Con números como √2 o π, que no son fracciones, no se distingue si una fila es múltiplo de otra: quita la raíz de la ecuación o usa el laboratorio de álgebra lineal.',
  );
}

/** What to know before believing the result. */
export const avisoDe = (lab: GaussLab): string | undefined =>
  junta(lab.pestana !== 'inversa' && unidadSuelta(lab), !esExacta(lab) && CERCA) || undefined;

const MAX = 6;

export function sistemaDe(lab: GaussLab, texto = lab.val('gsis')): Sistema {
  const sistema = leeSistema(texto, evaluaEn(lab));
  if (sistema.M.length > MAX || sistema.variables.length > MAX) {
    throw new Error('Hasta 6 ecuaciones y 6 incógnitas: más, la matriz no cabe en el tablero.');
  }
  return sistema;
}

export function formato(lab: GaussLab): Formato {
  if (lab.val('gnum') === 'frac' && esExacta(lab)) return { txt: texto, tex };
  return {
    txt: (q) => decimal(q, 5),
    tex: (q) => conDecimales(decimal(q, 5), '{,}').replace('−', '\\text{−}'),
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
