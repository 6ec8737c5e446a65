import { coma } from '../../../core/comun/texto';
/** A number in a few characters, with the decimal comma. */
export function num(v: number | null | undefined): string {
  if (v === null || v === undefined || !Number.isFinite(v)) return '';
  const talla = Math.abs(v);
  if (talla >= 1e6 || (talla > 0 && talla < 1e-3)) {
    return coma(v.toExponential(2)).replace('e+', 'E').replace('e', 'E');
  }
  return coma(String(Number(v.toPrecision(6))));
}

export interface Escala {
  lo: number;
  hi: number;
  paso: number;
  ticks: number[];
}

const PASOS = [1, 2, 2.5, 5];
/** A bound on a step adds none because of its rounding. */
const HOLGURA = 1e-9;

/** Two numbers that only rounding tells apart. */
export const casiIguales = (a: number, b: number): boolean =>
  Math.abs(a - b) <= 1e-12 * Math.max(Math.abs(a), Math.abs(b));

/** An axis that shows an interval in about so many round steps. */
export function escala(a: number, b: number, marcas = 5): Escala {
  if (!Number.isFinite(a) || !Number.isFinite(b)) return escala(0, 1, marcas);
  if (casiIguales(a, b)) {
    const margen = Math.abs(a) / 2 || 0.5;
    return escala(a - margen, a + margen, marcas);
  }
  const bruto = (b - a) / marcas;
  const p = 10 ** Math.floor(Math.log10(bruto));
  const paso = p * (PASOS.find((m) => bruto / p <= m) ?? 10);
  const desde = Math.floor(a / paso + HOLGURA);
  const hasta = Math.ceil(b / paso - HOLGURA);
  const ticks = Array.from({ length: hasta - desde + 1 }, (_, i) => Number(((desde + i) * paso).toPrecision(15)) + 0);
  return { lo: ticks[0]!, hi: ticks.at(-1)!, paso, ticks };
}
