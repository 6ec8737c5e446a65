import { box } from '../kit/formas';
import { anchoFormula, formula } from '../kit/formula';
import type { Paleta } from '../kit/paletas';
import { piezasDe } from '../kit/piezas-de';
import { con } from '../kit/pincel';
import type { Caja, Lienzo } from '../tipos';

/** A live value in a line of text; answers its box also before it is seen. */
export function valorVivo(c: Lienzo, s: string, x: number, y: number, P: Paleta, a: number, tam = 13): Caja {
  const piezas = piezasDe(s);
  const caja: Caja = [x, y - 0.725 * tam, anchoFormula(c, piezas, tam) + 0.9 * tam, 1.45 * tam];
  con(c, a, () => {
    box(c, ...caja, { r: caja[3] / 2, fill: P.accentSoft, stroke: P.accent, lw: 1 });
    formula(c, piezas, x + 0.45 * tam, y + 0.36 * tam, { tam, color: P.accent });
  });
  return caja;
}
