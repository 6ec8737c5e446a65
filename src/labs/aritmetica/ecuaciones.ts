import type { ResultadoLab } from '../../regions/lab';
import type { Colores } from '../comun';
import type { AritmeticaLab } from '.';
import { cuadratica } from './cuadratica';
import { general } from './general';
import { lineal } from './lineal';

/** An equation: any one, or one of two templates that go step by step. */
export function ecuaciones(lab: AritmeticaLab, T: Colores): ResultadoLab {
  const tipo = lab.val('tipo');
  return tipo === 'lineal' ? lineal(lab, T) : tipo === 'cuadratica' ? cuadratica(lab, T) : general(lab, T);
}
