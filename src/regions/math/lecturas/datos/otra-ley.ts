import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { dimEq } from '../../../../core/unidades/dimension';
import { deQueCuelga, type NodoHoja, type Sitio } from '../../definiciones/sitio';

/** A datum comes rounded to three figures. */
export const esElMismo = (a: Valor, b: Valor): boolean =>
  isQuantity(a) && isQuantity(b) && dimEq(a.dim, b.dim) && Math.abs(a.si - b.si) <= 0.005 * Math.abs(a.si);

/** A formula that gives no value to a name, and what it is once it does: A := b·h/2, and d = v·t solved for the v. */
export interface Ley {
  escrita: string;
  definida: string;
  despejada?: true;
  /** Its data were given with «=» too. */
  conDatos: boolean;
  /** Another of its letters is out of date as well. */
  mezcla?: boolean;
}

/** Whether a line counts with what another one gives: who sets d := 2·v·t goes on from the v that d = v·t has found. */
export const sigueDe = ({ id: suya }: NodoHoja, { id, doc }: Sitio): boolean =>
  deQueCuelga({ id: suya, doc }, true).includes(id);
