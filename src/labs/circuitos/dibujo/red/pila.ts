import type { P2 } from '../../../../kits/plano/tipos';
import { SimbolosCircuito as S } from '../../../../math/circuito/simbolos';
import type { ObjetoPlano } from '../../../../regions/lab';
import { type ColoresCircuito, letrero, pieza, si } from '../../../comun';

/** The usual scale, in pixels for each unit. */
export const USUAL = 25;

/** A cell from its negative to its positive end. Its signs keep their distance in pixels on small drawings. */
export function pilaEn(A: P2, B: P2, T: ColoresCircuito, p = USUAL): ObjetoPlano[] {
  const marco = S.marco(A, B);
  const [t, s] = [0.8 + 3.9 / p, Math.max(0.62, 0.3 + 8 / p)];
  return [
    ...pieza('fu', S.pila(A, B, { alto: 0.7, lado: -1 }), T, T.V, 'fuente'),
    letrero('fumas', marco.p(s, t), '+', T.V, { size: 13 }),
    letrero('fumen', marco.p(-s, t), '−', T.V, { size: 13 }),
  ];
}

/** What the source gives, to the left of a cell that stands at `xf`. */
export function rotulosPila(
  xf: number,
  ym: number,
  V: number,
  I: number,
  T: ColoresCircuito,
  p = USUAL,
): ObjetoPlano[] {
  const x = xf - Math.max(1.6, 0.8 + 17.8 / p);
  const dy = (0.4 * USUAL) / Math.min(p, USUAL);
  return [
    letrero('fut', [x, ym + dy], `V = ${si(V, 'V')}`, T.V, { align: 'right' }),
    letrero('fui', [x, ym - dy], `I = ${si(I, 'A', 3)}`, T.I, { size: 11, align: 'right' }),
  ];
}
