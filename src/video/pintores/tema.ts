import { ESCENARIO } from '../kit/escenario';
import { anchoFormula, formula, type OpcionesFormula } from '../kit/formula';
import type { CajasFormula, Pieza } from '../kit/tipos';
import type { Lienzo } from '../tipos';

/** The formula that a sentence is about, large, at the top right of the stage. It stands still while it is typed. */
export function tema(c: Lienzo, piezas: readonly Pieza[], o: OpcionesFormula = {}): CajasFormula {
  const { x, base } = ESCENARIO.tema;
  const tam = o.tam ?? 34;
  return formula(c, piezas, x - anchoFormula(c, piezas, tam), base, { ...o, tam });
}
