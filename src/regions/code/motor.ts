import type { AyudaPython, EjecutaPython } from '../../math/sympy/celdas/tipos';
import { TORV } from '../../torv';

/** The engine of the page, as Python cells use it. */
type MotorDeCeldas = NonNullable<typeof TORV.SymPy> & { ejecutaPython?: EjecutaPython; ayudaPython?: AyudaPython };

export const motor = (): MotorDeCeldas | undefined => TORV.SymPy;
