import { dimEq, SIN_DIMENSION } from './dimension';
import { parseUnit, resolveSym } from './lee';
import { Quantity } from './tipos';

const N_A = 6.02214076e23;
const MOL = parseUnit('mol').dim;

/** Whether a name says what a number counts: moléculas, átomos. */
export const esRecuento = (nombre: string): boolean =>
  /^(?:moléculas|átomos|partículas)$/.test(resolveSym(nombre)?.sym ?? '');

/** So many moles as what they hold. Who wrote n·6,022·10²³ has multiplied already: nobody has 10²⁰ moles of anything. */
export const contada = (q: Quantity): Quantity =>
  dimEq(q.dim, MOL) ? new Quantity(Math.abs(q.si) < 1e20 ? q.si * N_A : q.si, SIN_DIMENSION) : q;
