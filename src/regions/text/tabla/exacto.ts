import { coma as conComa } from '../../../core/comun/texto';
import { format } from '../../../core/unidades/formato';
import { Quantity } from '../../../core/unidades/tipos';

/** A number with all its digits. The exponent makes it clear: 3.375 alone could also be three thousand. */
export function sinDuda(x: number, unidad: string, coma = false): string {
  const n = x.toExponential();
  return `${coma ? conComa(n) : n} ${unidad}`.trim();
}

/** What a sum reads in the place of a value that is shown with few digits. */
export function exactoDe(valor: unknown): string | undefined {
  if (!(valor instanceof Quantity)) return undefined;
  const { valor: n, unidad } = format(valor);
  return sinDuda(n, unidad);
}
