import { numeroEscrito } from '../../../core/comun/bloque';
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

/** A number as people type it: 2,5, −3, 3/7, 1 000. NaN when it is none. */
export const numero = (escrito: string | number): number => numeroEscrito(String(escrito));
