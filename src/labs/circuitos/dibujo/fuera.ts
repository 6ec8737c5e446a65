import type { P2 } from '../../../kits/plano/tipos';
import { SimbolosCircuito as S } from '../../../math/circuito/simbolos';
import type { ObjetoPlano } from '../../../regions/lab';
import { type ColoresCircuito, letrero, nudo } from '../../comun';

const RENGLON = 0.6;

const lado = (x: number, umbral: number): 'left' | 'right' | 'center' =>
  x > umbral ? 'left' : x < -umbral ? 'right' : 'center';

/** What is written beside a part, on the side that is turned away from the middle of its network. */
export function rotuloFuera(
  id: string,
  A: P2,
  B: P2,
  centro: P2,
  lineas: readonly (readonly [txt: string, color: string])[],
  dist = 1.15,
): ObjetoPlano[] {
  const { c, n } = S.marco(A, B);
  const signo = (c[0] - centro[0]) * n[0] + (c[1] - centro[1]) * n[1] < 0 ? -1 : 1;
  const [nx, ny] = [signo * n[0], signo * n[1]];
  const resto = RENGLON * (lineas.length - 1);
  // below its part it hangs, above it it stands, beside it it is centred
  const sube = ny < -0.6 ? -0.25 : ny > 0.6 ? 0.25 + resto : resto / 2;
  return lineas.map(([txt, color], i) =>
    letrero(`${id}t${i}`, [c[0] + dist * nx, c[1] + dist * ny + sube - RENGLON * i], txt, color, {
      size: i ? 11 : 12,
      align: lado(nx, 0.35),
    }),
  );
}

/** A node with its letter. */
export const nudoEn = (id: string, p: P2, letra: string, T: ColoresCircuito, [dx, dy]: P2): ObjetoPlano[] => [
  nudo(id, p, T.tinta, 4.6),
  letrero(`${id}t`, [p[0] + dx, p[1] + dy], letra, T.tinta, { size: 14, align: lado(dx, 0.1) }),
];
