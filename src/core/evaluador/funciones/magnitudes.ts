/*
 * Answers what number a magnitude shows, what it is in SI units, and what its unit is worth. The
 * first two go cell by cell through a matrix, while the unit of a matrix is a single one common to
 * its cells.
 */
import { EvalError } from '../../comun/errores';
import { siRegistro } from '../../unidades/dimension';
import { format } from '../../unidades/formato';
import { scalar } from '../../unidades/magnitud';
import { Quantity, Unit } from '../../unidades/tipos';
import { esEscalar } from '../escalares';
import { mapM } from '../matriz/forma';
import { unidadComunM } from '../matriz/vectores';
import { type Celda, Cx, isComplex, isMatrix, type Valor } from '../valores';
import type { Interna } from './tipos';

const deCada =
  (f: (z: Celda) => Celda): Interna[2] =>
  ([v], { nombre }) => {
    if (v && isMatrix(v)) return mapM(v, f);
    if (v && esEscalar(v)) return f(v);
    throw new EvalError(`${nombre} es de una magnitud.`);
  };

/** The number that is shown, without its unit. */
function sinUnidad(z: Celda): Celda {
  if (!isComplex(z)) return scalar(format(z).valor);
  // The parts are stored in SI, so dividing by the factor gives the shown ones: 3000 with a factor
  // of 1000 is 3.
  const k = 1 / (z.unit?.factor ?? 1);
  return new Cx(z.re * k, z.im * k, scalar(0).dim);
}

function enSI(z: Celda): Celda {
  const unidad = new Unit(z.dim, 1, 0, siRegistro(z.dim));
  return isComplex(z) ? new Cx(z.re, z.im, z.dim, unidad) : new Quantity(z.si, z.dim, unidad);
}

function unidad([v]: Valor[], nombre: string): Valor {
  if (v && isMatrix(v)) return unidadComunM(v, nombre);
  if (!v || !esEscalar(v)) throw new EvalError(`${nombre} es de una magnitud.`);
  const unit = v.unit ?? (v.dim.some(Boolean) ? new Unit(v.dim, 1, 0, siRegistro(v.dim)) : null);
  // One of the unit, in SI: 1000 for km, and for °C 1 + 273.15, because its scale does not start
  // at zero.
  return new Quantity((unit?.factor ?? 1) + (unit?.offset ?? 0), v.dim, unit);
}

export const MAGNITUDES: Record<string, Interna> = {
  value: [1, 1, deCada(sinUnidad)],
  SI: [1, 1, deCada(enSI)],
  unit: [1, 1, (args, { nombre }) => unidad(args, nombre)],
};
