import { EvalError } from '../../comun/errores';
import { determinanteJuzgado } from '../../numerico/condicion';
import { rangoIgualado } from '../../numerico/eliminacion';
import { faltanCifras } from '../../numerico/enteras';
import { pow } from '../../unidades/aritmetica';
import { dimEq } from '../../unidades/dimension';
import { scalar } from '../../unidades/magnitud';
import { Quantity, type Unit } from '../../unidades/tipos';
import { avisa, type Contexto } from '../contexto';
import type { Celda, Matrix } from '../valores';
import { esNula } from './forma';
import { celdaDe, filasSI } from './numeros';
import { dimDeterminante, type Plan, planCoherente } from './plan';

/**
 * When all cells share one unit, the determinant is in that unit to the order: Ω³, km². Among several of one class it is
 * the plain one: Ω² for Ω and kΩ.
 */
function unidadDeterminante(m: Matrix, plan: Plan): Unit | null {
  const unidades = m.data.flatMap((fila) => fila.filter((z) => !esNula(z)).map((z) => z.unit));
  const u = unidades.find((v) => v?.factor === 1) ?? unidades[0];
  if (!u || unidades.some((v) => !v || v.offset || !dimEq(v.dim, u.dim))) return null;
  const { unit } = pow(new Quantity(u.factor, u.dim, u), m.rows);
  return unit && dimEq(unit.dim, dimDeterminante(plan)) ? unit : null;
}

/** The determinant with the units that algebra gives it; of a singular matrix, the plain number 0. */
export function determinante(m: Matrix, ctx?: Contexto): Celda {
  if (m.rows !== m.cols || !m.rows) {
    throw new EvalError(`El determinante solo existe para matrices cuadradas (esta es ${m.rows}×${m.cols}).`);
  }
  const plan = planCoherente(m, 'El determinante');
  const { det, aviso } = determinanteJuzgado(filasSI(m), ctx?.avisos !== undefined);
  if (aviso && ctx) avisa(ctx, 'condicion-det', aviso);
  const nulo = typeof det === 'number' ? det === 0 : det.re === 0 && det.im === 0;
  return nulo ? scalar(0) : celdaDe(det, dimDeterminante(plan), unidadDeterminante(m, plan));
}

/** The rank, whatever the units. */
export function rango(m: Matrix, ctx?: Contexto): Quantity {
  if (!m.rows || !m.cols) throw new EvalError('Una matriz vacía no tiene rango.');
  const filas = filasSI(m);
  const r = rangoIgualado(filas);
  if (ctx && r < Math.min(m.rows, m.cols) && faltanCifras(filas, r)) {
    avisa(
      ctx,
      'condicion-det',
      'Los números de esta matriz son tan grandes que han perdido sus últimas cifras: su rango puede ser mayor.',
    );
  }
  return scalar(r);
}
