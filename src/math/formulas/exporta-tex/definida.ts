import { nombreTex } from '../../../core/evaluador/muestra';
import { escribeNumero } from '../../../core/unidades/formato';
import { comaEnTex } from '../texfmt/coma';
import { unidadATex } from './unidad';

/** A value moved by hand, without the digits that only come from its steps. */
const CIFRAS = 10;

/** A name of the sheet with its value: `v := 3{,}5\,\mathrm{m}/\mathrm{s}`. */
export const definida = (nombre: string, valor: number, unidad = ''): string =>
  `${nombreTex(nombre)} := ${comaEnTex(escribeNumero(valor, { sig: CIFRAS }).latex)}${unidad && `\\,${unidadATex(unidad)}`}`;
