import { numeroEscrito } from '../../core/comun/bloque';
import { coma } from '../../core/comun/texto';
import { acota } from '../../kits/comun';

/** So many significant digits are the number; what follows is noise of the arithmetic. */
const CIFRAS = 12;
const MAX_DECIMALES = 10;

/** Without the noise of the arithmetic: 0.1 + 0.2 is 0.3. */
export const redondea = (x: number): number => (Number.isFinite(x) ? Number(x.toPrecision(CIFRAS)) : x);

/** A number as fields and messages write it. */
export const limpia = (x: number): string => coma(String(redondea(x) + 0));

/** The number that a value holds, also a text with a decimal comma; the other one when it holds none. */
export function num(valor: unknown, defecto: number): number {
  if (typeof valor === 'number') return Number.isFinite(valor) ? valor : defecto;
  if (typeof valor !== 'string' || valor.trim() === '') return defecto;
  const n = numeroEscrito(valor);
  return Number.isFinite(n) ? n : defecto;
}

/** The nearest point of a grid that starts at `origen`. */
export const ajustaPaso = (v: number, origen: number, paso: number): number =>
  redondea(origen + Math.round((v - origen) / paso) * paso);

/** How many decimals a step needs: 1 for 0.1, 2 for 0.05. */
export function decimalesDe(paso: number): number {
  const [mantisa = '', exponente = 0] = String(redondea(paso)).split('e');
  const escritos = mantisa.split('.')[1]?.length ?? 0;
  return acota(escritos - Number(exponente), 0, MAX_DECIMALES);
}
