import { nombreTex } from '../../../core/evaluador/muestra';
import { escribeNumero } from '../../../core/unidades/formato';
import { unidadATex } from './unidad';

/** A value moved by hand, without the digits that only come from its steps. */
const CIFRAS = 10;

/** A name of the sheet with its value: `v := 3\,\mathrm{m}/\mathrm{s}`. */
export const definida = (nombre: string, valor: number, unidad = ''): string =>
  `${nombreTex(nombre)} := ${escribeNumero(valor, { sig: CIFRAS }).latex}${unidad && `\\,${unidadATex(unidad)}`}`;
