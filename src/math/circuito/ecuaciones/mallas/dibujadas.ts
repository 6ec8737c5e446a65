import type { Lazo, P2 } from '../../comun/tipos';
import type { Medias } from '../plano/caras';

/** Whether a point lies inside a face's border. */
function dentroDe(hs: readonly number[], { desde, hasta }: Medias, [x, y]: P2): boolean {
  let dentro = false;
  for (const h of hs) {
    const [A, B] = [desde(h), hasta(h)];
    if (A[1] > y !== B[1] > y && x < A[0] + ((y - A[1]) * (B[0] - A[0])) / (B[1] - A[1])) dentro = !dentro;
  }
  return dentro;
}

/** The mesh current that the teacher drew inside a face: its name and sense hold in the equations too. */
export const lazoEn = (lazos: readonly Lazo[], hs: readonly number[], medias: Medias): Lazo | undefined =>
  lazos.find((l) => dentroDe(hs, medias, l.c));
