import {
  absoluto,
  CERO,
  entre,
  esCero,
  esUno,
  type MatrizQ,
  mayor,
  neg,
  por,
  type Q,
  resta,
  sub,
  texto,
  UNO,
} from './fraccion';
import { aplica, copia, type OperacionFila } from './operaciones';

type Lugar = [fila: number, columna: number];

export interface PasoGaussJordan {
  /** Null on the opening, on a column without pivot and on the closing step. */
  op: OperacionFila | null;
  /** After the step. */
  matriz: MatrizQ;
  titulo: string;
  /** The pivot that the step serves. */
  pivote: Lugar | null;
  /** The column that has no pivot. */
  libre?: number;
  fin?: true;
}

/** Each unknown with a pivot as a number plus a part of every free one. */
export interface SolucionLibre {
  libres: number[];
  pivotes: { col: number; cte: Q; coef: Q[] }[];
}

export type Clase = 'unica' | 'infinitas' | 'incompatible' | 'matriz';

export interface Reduccion {
  pasos: PasoGaussJordan[];
  final: MatrizQ;
  rangoA: number;
  rangoAb: number;
  clase: Clase;
  solucion: Q[] | SolucionLibre | null;
  pivotes: Lugar[];
}

export interface OpcionesReduce {
  /** Columns to reduce; all but the last when absent. */
  columnas?: number;
  /** Take the entry of largest absolute value as pivot. */
  pivoteo?: boolean;
  variables?: readonly string[];
}

const entrada = (i: number, c: number): string => `a${sub(i + 1)}${sub(c + 1)}`;

/** The row of the next pivot, from row r down; −1 when the column has none. */
function filaPivote(M: MatrizQ, r: number, c: number, pivoteo: boolean): number {
  let p = -1;
  for (let i = r; i < M.length; i++) {
    const x = M[i]![c]!;
    if (esCero(x)) continue;
    if (p < 0 || (pivoteo && mayor(absoluto(x), absoluto(M[p]![c]!)))) p = i;
  }
  return p;
}

/** The steps of the blackboard, one operation at a time. */
function* camino(M0: MatrizQ, na: number, o: OpcionesReduce): Generator<PasoGaussJordan> {
  let M = copia(M0);
  const paso = (op: OperacionFila, titulo: string, pivote: Lugar): PasoGaussJordan => {
    M = aplica(M, op);
    return { op, matriz: M, titulo, pivote };
  };
  yield { op: null, matriz: M, titulo: 'Formamos la matriz aumentada', pivote: null };
  for (let c = 0, r = 0; c < na && r < M.length; c++) {
    const p = filaPivote(M, r, c, o.pivoteo ?? false);
    if (p < 0) {
      const titulo = `La columna ${c + 1} no tiene pivote${o.variables?.[c] ? `: ${o.variables[c]} queda libre` : ''}`;
      yield { op: null, matriz: M, titulo, pivote: null, libre: c };
      continue;
    }
    const lugar: Lugar = [r, c];
    if (p !== r) {
      const motivo = o.pivoteo ? ' (pivoteo: el de mayor valor absoluto)' : `: en ${entrada(r, c)} había un 0`;
      const titulo = `Intercambiamos F${sub(r + 1)} ↔ F${sub(p + 1)}${motivo}`;
      yield paso({ tipo: 'intercambio', i: r, j: p }, titulo, lugar);
    }
    const pivote = M[r]![c]!;
    if (!esUno(pivote)) {
      yield paso({ tipo: 'escala', i: r, k: entre(UNO, pivote) }, `Convertimos en 1 el pivote ${entrada(r, c)}`, lugar);
    }
    for (let i = 0; i < M.length; i++) {
      const x = M[i]![c]!;
      if (i === r || esCero(x)) continue;
      yield paso({ tipo: 'suma', i, j: r, k: neg(x) }, `Convertimos en 0 el elemento ${entrada(i, c)}`, lugar);
    }
    r++;
  }
}

/** The pivots of a reduced matrix. The steps do not tell them all: the rows may run out first. */
function pivotesDe(M: MatrizQ, na: number): Lugar[] {
  return M.flatMap((f, i): Lugar[] => {
    const c = f.findIndex((x) => !esCero(x));
    return c >= 0 && c < na ? [[i, c]] : [];
  });
}

function conLibres(M: MatrizQ, na: number, pivotes: Lugar[]): SolucionLibre {
  const conPivote = new Set(pivotes.map(([, c]) => c));
  const libres = Array.from({ length: na }, (_, c) => c).filter((c) => !conPivote.has(c));
  return {
    libres,
    pivotes: pivotes.map(([i, col]) => ({ col, cte: M[i]!.at(-1)!, coef: libres.map((c) => neg(M[i]![c]!)) })),
  };
}

const CIERRE: Record<Clase, string> = {
  unica: 'Llegamos a la identidad: se lee la solución',
  infinitas: 'Quedan incógnitas libres: el sistema tiene INFINITAS soluciones',
  incompatible: '',
  matriz: 'Forma escalonada reducida',
};

/** Reduces an augmented matrix step by step and tells what kind of system it is. */
export function resuelve(M: MatrizQ, opciones: OpcionesReduce = {}): Reduccion {
  const nc = M[0]?.length ?? 0;
  const na = opciones.columnas ?? nc - 1;
  const pasos = [...camino(M, na, opciones)];
  const final = pasos.at(-1)!.matriz;
  const pivotes = pivotesDe(final, na);
  const rangoA = pivotes.length;
  const imposible = na < nc ? final.slice(rangoA).find((f) => !esCero(f.at(-1)!)) : undefined;
  const clase: Clase = na === nc ? 'matriz' : imposible ? 'incompatible' : rangoA === na ? 'unica' : 'infinitas';
  const titulo = imposible
    ? `Una fila dice 0 = ${texto(imposible.at(-1)!)}: el sistema es INCOMPATIBLE`
    : CIERRE[clase];
  pasos.push({ op: null, matriz: final, titulo, pivote: null, fin: true });
  const solucion =
    clase === 'unica'
      ? pivotes.map(([i]) => final[i]!.at(-1)!)
      : clase === 'infinitas'
        ? conLibres(final, na, pivotes)
        : null;
  return { pasos, final, rangoA, rangoAb: rangoA + (imposible ? 1 : 0), clase, solucion, pivotes };
}

/** The next operation of the reduction; null when it is finished. */
export function siguiente(M: MatrizQ, opciones: OpcionesReduce = {}): { op: OperacionFila; titulo: string } | null {
  for (const { op, titulo } of camino(M, opciones.columnas ?? (M[0]?.length ?? 0) - 1, opciones)) {
    if (op) return { op, titulo };
  }
  return null;
}

/** Whether the first columns are the identity, with nothing but zeros below it. */
export const esIdentidad = (M: MatrizQ, columnas: number): boolean =>
  M.length >= columnas && M.every((f, i) => f.slice(0, columnas).every((x, j) => (i === j ? esUno(x) : esCero(x))));

/** The inverse by reducing [A | I]; null when A is singular, which the last title says. */
export function inversa(A: MatrizQ): Reduccion & { inversa: MatrizQ | null } {
  const n = A.length;
  if (A.some((f) => f.length !== n)) {
    throw new Error(`La inversa es solo para matrices CUADRADAS (hay ${n} filas y ${A[0]!.length} columnas).`);
  }
  const ampliada = A.map((f, i) => [...f, ...f.map((_, j) => (i === j ? UNO : CERO))]);
  const r = resuelve(ampliada, { columnas: n });
  const hay = esIdentidad(r.final, n);
  r.pasos.at(-1)!.titulo = hay
    ? 'A la izquierda quedó la identidad: a la derecha está A⁻¹'
    : 'No se llegó a la identidad: A es SINGULAR (det = 0) y no tiene inversa';
  return { ...r, inversa: hay ? r.final.map((f) => f.slice(n)) : null };
}

/** The exact determinant of a square matrix. */
export function det(A: MatrizQ): Q {
  const M = copia(A);
  let s = UNO;
  for (let c = 0; c < M.length; c++) {
    const p = filaPivote(M, c, c, false);
    if (p < 0) return CERO;
    if (p !== c) {
      [M[c], M[p]] = [M[p]!, M[c]!];
      s = neg(s);
    }
    const fila = M[c]!;
    s = por(s, fila[c]!);
    for (let i = c + 1; i < M.length; i++) {
      const k = entre(M[i]![c]!, fila[c]!);
      if (!esCero(k)) M[i] = M[i]!.map((x, j) => resta(x, por(k, fila[j]!)));
    }
  }
  return s;
}
