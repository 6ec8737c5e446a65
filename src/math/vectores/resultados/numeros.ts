import { volado } from '../../../core/comun/texto';
import { num } from '../base/escribe';
import { plano } from '../tarjeta/nombres';

/** A number in a step: four digits, unless it has to show how near it is. */
export const cif = (x: number, cifras = 4): string =>
  num(x, cifras).replace(/10\^(−?\d+)/, (_, e: string) => `10${volado(e)}`);

/** A name in messages and steps. */
export const bonito = (nombre: string): string => plano(nombre) || '?';

export const conU = (texto: string, unidad: string): string => (unidad ? `${texto} ${unidad}` : texto);

export const vecTexto = (comps: readonly number[], unidad = ''): string =>
  conU(`(${comps.map((c) => cif(c)).join('; ')})`, unidad);

const NUMERO = String.raw`(?:\d+(?:[.,]\d*)?|[.,]\d+)`;
const DECIMAL = new RegExp(`^[+-]?${NUMERO}(?:e[+-]?\\d+)?$`, 'i');
const FRACCION = new RegExp(`^([+-]?${NUMERO})/(${NUMERO})$`);

/** A number as people type it: 2,5, −3, 3/7, 1 000. NaN when it is none. */
export function numero(escrito: string | number): number {
  const texto = String(escrito).replaceAll('−', '-').replace(/\s+/g, '');
  const valor = (t: string): number => Number(t.replace(',', '.'));
  const [, arriba, abajo] = FRACCION.exec(texto) ?? [];
  if (arriba && abajo) return valor(abajo) === 0 ? Number.NaN : valor(arriba) / valor(abajo);
  return DECIMAL.test(texto) ? valor(texto) : Number.NaN;
}
