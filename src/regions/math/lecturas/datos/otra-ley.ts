import type { Ambito } from '../../../../core/evaluador/contexto';
import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { dimEq } from '../../../../core/unidades/dimension';
import { sinPregunta } from '../../definiciones/forma';
import { deQueCuelga, type Igualdad, type NodoHoja, type Sitio, valorCon } from '../../definiciones/sitio';
import { leyConValor } from '../ecuaciones/pasos';

/** A datum comes rounded to three figures. */
const DE_DATO = 0.005;

/** What a formula has come to differs as soon as one sees it. */
export const CALCULADO = 1e-6;

export const esElMismo = (a: Valor, b: Valor, margen = DE_DATO): boolean =>
  isQuantity(a) && isQuantity(b) && dimEq(a.dim, b.dim) && Math.abs(a.si - b.si) <= margen * Math.abs(a.si);

/** Whether both sides of a law are worth the same. */
export function seCumple({ left, right }: Igualdad, ambito: Ambito, margen?: number): boolean {
  const [a, b] = [valorCon(left, ambito), valorCon(right, ambito)];
  return !!a && !!b && esElMismo(a, b, margen);
}

/** A law as an equation, whatever it was asked for: F := m·a and «F = m·a → a» are F = m·a, and F = m·a = 20 N is m·a = 20 N. */
export const leyConIgual = (formula: string): string =>
  leyConValor(formula)?.valor ??
  sinPregunta(formula.replace(/\\coloneqq?(?![a-z])/, '=').replace(/\\to(?![a-z]).*$/, ''));

/** Whether both sides of a law that has found a letter, which measure the same, differ with the values of now. */
export function seContradice({ left, right }: Igualdad, ambito: Ambito): boolean {
  const [a, b] = [valorCon(left, ambito), valorCon(right, ambito)];
  return isQuantity(a) && isQuantity(b) && dimEq(a.dim, b.dim) && !esElMismo(a, b, CALCULADO);
}

/** A formula that could give a name another value. */
export interface Ley {
  escrita: string;
  /** What it is once it does: A := b·h/2, and d = v·t solved for the v. None where no press helps. */
  definida?: string;
  despejada?: boolean;
  /** The line that becomes the definition, where that is not who asks. */
  en?: string;
  /** Its data were given with «=» too. */
  conDatos?: boolean;
  /** It has given the name its value with older data. */
  conDatosViejos?: boolean;
  /** What has to be calculated anew before it. */
  antes?: readonly string[];
}

/** Whether a line counts with what another one gives: who sets d := 2·v·t goes on from the v that d = v·t has found. */
export const sigueDe = ({ id: suya }: NodoHoja, { id, doc }: Sitio): boolean =>
  deQueCuelga({ id: suya, doc }, true).includes(id);
