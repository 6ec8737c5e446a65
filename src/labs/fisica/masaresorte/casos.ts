import { LabRegion } from '../../../regions/lab';
import type { FisicaLab } from '..';
import { bDe, CASOS_MR } from '../campos/masaresorte';

/** Digits with which a critical damping is written: with fewer it would swing. */
const JUSTO = 15;

/** Writes a case into the fields, and has its motion begin anew. */
export function ponCasoMR(lab: FisicaLab, valor: string): string | null {
  const fila = CASOS_MR.find(([suyo]) => suyo === valor);
  if (!fila) return null;
  const [, caso, texto] = fila;
  lab.pon('mrMont', caso.mont);
  lab.pon('mrRes', caso.res);
  lab.pon('mrM', caso.m);
  if (caso.res === 'uno') lab.pon('mrK', caso.k);
  else {
    lab.pon('mrK1', caso.k1);
    lab.pon('mrK2', caso.k2);
  }
  lab.pon('mrX0', caso.x0);
  lab.pon('mrV0', caso.v0);
  lab.pon('mrB', LabRegion.cifCampo(bDe(caso), JUSTO));
  lab.pon('mrMus', caso.mus);
  lab.pon('mrMuk', caso.muk);
  lab.desdeCero();
  return `Masa-resorte: ${texto}`;
}
