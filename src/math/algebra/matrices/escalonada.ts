import { determinanteEntero, esEntera } from '../../../core/numerico/enteras';
import { limpiaCon, RUIDO } from '../../../core/numerico/ruido';
import { entre, esUno, type MatrizQ, neg, por, Q, resta, valor } from '../gauss-jordan/fraccion';
import { type Filas, llano, type MatrizNumerica, revisa, sinMotas } from './revisa';

export interface PasoEscalonada {
  texto: string;
  /** The whole matrix after the operation, cleaned. */
  matriz: MatrizNumerica;
  op: 'swap' | 'div' | 'sub';
  /** The row that changed, and the other one. */
  f: number;
  g?: number;
  /** The pivot divided by, or the multiple of row g that was subtracted, with its sign. */
  k?: number;
}

export interface OpcionesEscalonada {
  /** Record the steps: yes unless false. */
  pasos?: boolean;
  pivoteo?: 'parcial' | 'escolar' | string;
  /** Look for pivots only in so many columns. */
  maxCol?: number;
  /** An absolute threshold for zeros, instead of each entry's own rounding. */
  tol?: number;
  /** The size of what each entry came from, where that was larger than the entry; and the share of it that is noise. */
  tallas?: Filas;
  parte?: number;
}

export interface Escalonada {
  R: MatrizNumerica;
  /** R before cleaning. */
  Rcrudo: MatrizNumerica;
  pasos: PasoEscalonada[];
  /** The pivot columns, one per row, in order. */
  pivotes: number[];
  rango: number;
  intercambios: number;
  /** Only for square matrices. */
  det?: number;
}

/**
 * A matrix under row operations. Beside every entry stands the size of what went into it: an entry is 0 when it is
 * no more than rounding beside that. So neither the units of a row nor those of a column change a decision.
 */
class Reduccion {
  readonly R: MatrizNumerica;
  private readonly talla: MatrizNumerica;
  readonly pasos: PasoEscalonada[] = [];

  constructor(
    A: Filas,
    private readonly tol: number | undefined,
    private readonly anota: boolean,
    tallas: Filas,
    private readonly parte: number,
  ) {
    this.R = A.map((f) => [...f]);
    this.talla = tallas.map((f) => f.map(Math.abs));
  }

  ruido(i: number, j: number): number {
    return this.tol ?? this.parte * this.talla[i]![j]!;
  }
  esCero(i: number, j: number): boolean {
    return Math.abs(this.R[i]![j]!) <= this.ruido(i, j);
  }
  esUno(i: number, j: number, signo = 1): boolean {
    return Math.abs(this.R[i]![j]! - signo) <= Math.max(this.ruido(i, j), RUIDO);
  }
  limpia(): MatrizNumerica {
    return this.R.map((f, i) => f.map((x, j) => limpiaCon(x, this.ruido(i, j))));
  }

  private paso(texto: string, resto: Omit<PasoEscalonada, 'texto' | 'matriz'>): void {
    if (this.anota) this.pasos.push({ texto, matriz: this.limpia(), ...resto });
  }

  cambia(f: number, g: number): void {
    for (const M of [this.R, this.talla]) [M[f], M[g]] = [M[g]!, M[f]!];
    this.paso(`F${f + 1} ↔ F${g + 1}`, { op: 'swap', f, g });
  }

  divide(f: number, c: number): void {
    const k = limpiaCon(this.R[f]![c]!, this.ruido(f, c));
    this.divideFila(f, c);
    this.paso(`F${f + 1} ÷ ${k < 0 ? `(−${llano(-k)})` : llano(k)}`, { op: 'div', f, k });
  }

  resta(f: number, g: number, c: number): void {
    const k = limpiaCon(this.R[f]![c]!, this.ruido(f, c));
    this.restaFila(f, g, c);
    this.paso(`F${f + 1} ${k < 0 ? '+' : '−'} ${llano(Math.abs(k))}·F${g + 1}`, { op: 'sub', f, g, k });
  }

  protected divideFila(f: number, c: number): void {
    const p = this.R[f]![c]!;
    const error = this.talla[f]![c]! / Math.abs(p);
    const [fila, talla] = [this.R[f]!, this.talla[f]!];
    for (let j = 0; j < fila.length; j++) {
      fila[j]! /= p;
      talla[j] = Math.max(talla[j]! / Math.abs(p), Math.abs(fila[j]!) * error);
    }
    fila[c] = 1;
  }

  protected restaFila(f: number, g: number, c: number): void {
    const m = this.R[f]![c]!;
    const error = this.talla[f]![c]!;
    const [fila, talla, pivote, tallaP] = [this.R[f]!, this.talla[f]!, this.R[g]!, this.talla[g]!];
    for (let j = 0; j < fila.length; j++) {
      fila[j]! -= m * pivote[j]!;
      talla[j] = Math.max(talla[j]!, Math.abs(m) * tallaP[j]!, Math.abs(pivote[j]!) * error);
    }
    fila[c] = 0;
  }
}

/** The same of whole numbers: fractions stand behind the entries, and nothing is taken for 0 that is not. */
class ReduccionExacta extends Reduccion {
  private readonly exacta: MatrizQ;

  constructor(A: Filas, anota: boolean) {
    super(A, 0, anota, A, 0);
    this.exacta = A.map((f) => f.map((x) => Q(BigInt(x))));
  }

  override esUno(i: number, j: number, signo = 1): boolean {
    const x = this.exacta[i]![j]!;
    return esUno(signo < 0 ? neg(x) : x);
  }
  override limpia(): MatrizNumerica {
    return this.R.map((f) => [...f]);
  }

  override cambia(f: number, g: number): void {
    const M = this.exacta;
    [M[f], M[g]] = [M[g]!, M[f]!];
    super.cambia(f, g);
  }

  private pon(f: number, fila: Q[]): void {
    this.exacta[f] = fila;
    this.R[f] = fila.map(valor);
  }
  protected override divideFila(f: number, c: number): void {
    const fila = this.exacta[f]!;
    this.pon(
      f,
      fila.map((x) => entre(x, fila[c]!)),
    );
  }
  protected override restaFila(f: number, g: number, c: number): void {
    const [fila, pivote] = [this.exacta[f]!, this.exacta[g]!];
    this.pon(
      f,
      fila.map((x, j) => resta(x, por(fila[c]!, pivote[j]!))),
    );
  }
}

type Eleccion = (m: Reduccion, r: number, c: number) => number;

/** The row of the largest entry, the upper one on ties; −1 when the column has no pivot. */
const parcial: Eleccion = (m, r, c) => {
  let p = -1;
  for (let i = r; i < m.R.length; i++) {
    if (!m.esCero(i, c) && (p < 0 || Math.abs(m.R[i]![c]!) > Math.abs(m.R[p]![c]!))) p = i;
  }
  return p;
};

/** As by hand: the row in place unless it has a 0; then a lower one with ±1, or the first without 0. */
const escolar: Eleccion = (m, r, c) => {
  if (!m.esCero(r, c)) return r;
  const abajo = m.R.map((_, i) => i).filter((i) => i > r && !m.esCero(i, c));
  return abajo.find((i) => m.esUno(i, c) || m.esUno(i, c, -1)) ?? abajo[0] ?? -1;
};

/** Reduced row echelon form, with the row operations that lead to it. */
export function rref(A: Filas, opciones: OpcionesEscalonada = {}): Escalonada {
  const B = sinMotas(revisa(A, 'La escalonada'));
  const [F, C] = [A.length, A[0]!.length];
  const { pasos = true, pivoteo, maxCol = 0, tol = 0, tallas, parte = RUIDO } = opciones;
  const m =
    tol > 0 || tallas || !esEntera(B)
      ? new Reduccion(B, tol > 0 ? tol : undefined, pasos, tallas ?? B, parte)
      : new ReduccionExacta(B, pasos);
  const elige = pivoteo === 'escolar' ? escolar : parcial;
  const limite = maxCol > 0 ? Math.min(maxCol, C) : C;
  const pivotes: number[] = [];
  let [factor, intercambios] = [1, 0];
  for (let c = 0; c < limite && pivotes.length < F; c++) {
    const r = pivotes.length;
    const p = elige(m, r, c);
    if (p < 0) continue;
    if (p !== r) {
      m.cambia(r, p);
      intercambios++;
      factor = -factor;
    }
    if (!m.esUno(r, c)) {
      factor *= m.R[r]![c]!;
      m.divide(r, c);
    }
    for (let i = 0; i < F; i++) if (i !== r && !m.esCero(i, c)) m.resta(i, r, c);
    pivotes.push(c);
  }
  const rango = pivotes.length;
  const det = F === C ? { det: rango === F ? (determinanteEntero(B) ?? limpiaCon(factor, 0)) : 0 } : {};
  return { R: m.limpia(), Rcrudo: m.R, pasos: m.pasos, pivotes, rango, intercambios, ...det };
}

export const rango = (A: Filas): number => rref(revisa(A, 'El rango'), { pasos: false }).rango;
