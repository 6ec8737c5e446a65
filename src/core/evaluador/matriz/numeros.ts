import { EvalError } from '../../comun/errores';
import type { Complejo } from '../../numerico/complejo';
import type { Filas, Numero } from '../../numerico/eliminacion';
import { type Dim, Quantity, type Unit } from '../../unidades/tipos';
import { bajaCx } from '../escalares';
import { describeC } from '../muestra';
import { type Celda, Cx, isComplex, type Matrix } from '../valores';

/** The SI values of the cells, for the numeric kernels. */
export const filasSI = (m: Matrix): Filas => m.data.map((fila) => fila.map((z): Numero => (isComplex(z) ? z : z.si)));

/** The same for an operation that knows real numbers only. */
export const numMat = (m: Matrix, quien = 'Esta operación'): number[][] =>
  m.data.map((fila) =>
    fila.map((z) => {
      if (!isComplex(z)) return z.si;
      throw new EvalError(
        `${quien} todavía no se calcula con números complejos (una celda es ${describeC(z)}). Con complejos la hoja hace la suma, el producto, la inversa (A^{-1} o inv), el determinante (det o |A|), el rango, la traspuesta y la conjugada (ctranspose), A^{-1}·B y resolver(A, b).`,
      );
    }),
  );

export const celdaDe = (z: number | Complejo, dim: Dim, unit: Unit | null = null): Celda =>
  typeof z === 'number' ? new Quantity(z, dim, unit) : bajaCx(new Cx(z.re, z.im, dim, unit));
