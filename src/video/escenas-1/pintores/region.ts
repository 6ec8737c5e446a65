/*
 * Draws one row of a sheet: a left side and, when there is an answer, an equals sign and a tinted
 * pill with the result. Parts are placed from left to right by the measured width of what precedes
 * them, and `menos` runs after the text because it needs the boxes of the drawn pieces.
 */
import { box } from '../../kit/formas';
import { anchoFormula, conComa, formula } from '../../kit/formula';
import { A, type Paleta } from '../../kit/paletas';
import type { Pieza } from '../../kit/tipos';
import type { Caja, Lienzo } from '../../tipos';
import { menos } from './valores';

export interface OpcionesRegion {
  P?: Paleta;
  tam?: number;
  a?: number;
  p?: number;
  pRes?: number;
  colores?: Readonly<Record<number, string>>;
}

/** A formula of the sheet from pieces made by hand, for what no plain text can say. */
export function region(
  c: Lienzo,
  x: number,
  y: number,
  izq: readonly Pieza[],
  respuesta: readonly Pieza[] | undefined,
  o: OpcionesRegion = {},
): { caja: Caja; res?: Caja; izq: Caja } {
  const P = o.P ?? A;
  const tam = o.tam ?? 17;
  const a = o.a ?? 1;
  const lado = formula(c, izq, x, y, { tam, a, p: o.p, color: P.ink, colores: o.colores });
  // While the left side is still being written, p is below 1 and the opacity passed is 0, so
  // `menos` returns before drawing bars for exponents not yet there.
  menos(c, lado, izq, y, tam, P.ink, (o.p ?? 1) >= 1 ? a : 0);
  const caja: Caja = [x - 4, y - 0.95 * tam, lado.w + 8, 1.4 * tam];
  if (!respuesta) return { caja, izq: lado.caja };
  const res = conComa(respuesta);
  const aRes = a * (o.pRes ?? 1);
  const igual = formula(c, [{ op: '=' }], x + lado.w, y, { tam, a: aRes, color: P.ink });
  const pastilla: Caja = [x + lado.w + igual.w - 2, y - 0.86 * tam, anchoFormula(c, res, tam) + 12, 1.22 * tam];
  box(c, ...pastilla, { r: 4, fill: P.resultBg, stroke: P.resultLine, lw: 1, a: aRes });
  const dicho = formula(c, res, pastilla[0] + 6, y, { tam, a: aRes, color: P.result });
  menos(c, dicho, res, y, tam, P.result, aRes);
  return {
    izq: lado.caja,
    res: pastilla,
    caja: [x - 4, y - 0.95 * tam, pastilla[0] + pastilla[2] - x + 8, 1.4 * tam],
  };
}
