import { EvalError } from '../../../core/comun/errores';
import { crecimiento } from './tasas';
import { redondea } from './textos';

/** Equal capital repayments, interest only with the capital at the end, or equal instalments. */
export type Sistema = 'aleman' | 'americano' | 'frances';

export interface FilaAmortizacion {
  k: number;
  cuota: number;
  interes: number;
  amortizado: number;
  saldo: number;
}

export interface Amortizacion {
  sistema: string;
  C: number;
  i: number;
  n: number;
  /** The level instalment; null in the other systems. */
  cuota: number | null;
  filas: FilaAmortizacion[];
}

export interface AmortizacionRedondeada extends Amortizacion {
  dec: number;
  totales: { cuotas: number; intereses: number; amortizado: number };
}

const MAX_PERIODOS = 12000;

/** The level instalment of a loan. */
export const cuotaConstante = (C: number, i: number, n: number): number =>
  i === 0 ? C / n : (-C * i) / crecimiento(i, -n);

/** The repayment table of a loan of C at the rate i a period over n periods, with all its digits. */
export function amortiza(sistema: Sistema, C: number, i: number, n: number): Amortizacion {
  if (!Number.isInteger(n) || n < 1 || n > MAX_PERIODOS) {
    throw new EvalError(`El número de periodos tiene que ser un entero entre 1 y ${MAX_PERIODOS}.`);
  }
  const cuota = sistema === 'frances' ? cuotaConstante(C, i, n) : null;
  let saldo = C;
  const filas = Array.from({ length: n }, (_, j): FilaAmortizacion => {
    const interes = saldo * i;
    const amortizado = j === n - 1 ? saldo : sistema === 'aleman' ? C / n : cuota === null ? 0 : cuota - interes;
    saldo -= amortizado;
    return { k: j + 1, cuota: interes + amortizado, interes, amortizado, saldo };
  });
  return { sistema, C, i, n, cuota, filas };
}

/** The table as an account runs it: every amount rounded, the last instalment settles the balance to 0. */
export function tablaRedondeada(tabla: Amortizacion, dec = 2): AmortizacionRedondeada {
  const r = (x: number): number => redondea(x, dec);
  const { sistema, C, i, n } = tabla;
  const cuota = tabla.cuota === null ? null : r(tabla.cuota);
  const capital = r(C / n);
  const totales = { cuotas: 0, intereses: 0, amortizado: 0 };
  let saldo = r(C);
  const filas = tabla.filas.map(({ k }, j): FilaAmortizacion => {
    const interes = r(saldo * i);
    let amortizado = r((cuota ?? 0) - interes);
    if (j === tabla.filas.length - 1) amortizado = saldo;
    else if (sistema === 'aleman') amortizado = capital;
    else if (sistema === 'americano') amortizado = 0;
    const fila = { k, cuota: r(interes + amortizado), interes, amortizado, saldo: r(saldo - amortizado) };
    saldo = fila.saldo;
    totales.cuotas = r(totales.cuotas + fila.cuota);
    totales.intereses = r(totales.intereses + interes);
    totales.amortizado = r(totales.amortizado + amortizado);
    return fila;
  });
  return { sistema, C, i, n, dec, cuota, filas, totales };
}
