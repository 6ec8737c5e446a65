import { registra } from '../../../torv';
import { osciladorLibre, regimen } from '../oscilador-exacto';
import { resuelve } from './resuelve';

export type * from './tipos';

/** A mass on one spring or on two, with a damper and on a rough table or hanging. */
export const MasaResorte = {
  resuelve,
  /** Two springs one after the other, and side by side. */
  kSerie: (k1: number, k2: number): number => (k1 * k2) / (k1 + k2),
  kParalelo: (k1: number, k2: number): number => k1 + k2,
  regimen,
  osciladorLibre,
};

declare module '../../../torv' {
  interface Modulos {
    MasaResorte: typeof MasaResorte;
  }
}
registra('MasaResorte', MasaResorte);
