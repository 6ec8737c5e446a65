import { LabRegion } from '../../../regions/lab';
import type { FisicaLab } from '..';
import { CASOS_PLANO, enPlano } from '../campos/inclinado';
import { numeroCampo } from '../campos/lee';

/** Digits with which an angle at the limit is written: with fewer the block would begin to slide. */
export const JUSTO = 15;

/** Writes a case into the fields, and has its motion begin anew. */
export function ponCasoPlano(lab: FisicaLab, valor: string): string | null {
  const fila = CASOS_PLANO.find(([suyo]) => suyo === valor);
  if (!fila) return null;
  const [, caso, texto] = fila;
  const [th, s0] = enPlano(caso, numeroCampo(lab, 'piL'));
  lab.pon('piTh', LabRegion.cifCampo(th, JUSTO));
  lab.pon('piMus', caso.mus);
  lab.pon('piMuk', caso.muk);
  lab.pon('piV0', caso.v0);
  lab.pon('piS0', LabRegion.cifCampo(s0));
  lab.pon('piF', 'no');
  lab.pon('piPol', 'no');
  lab.desdeCero();
  return `Plano inclinado: ${texto}`;
}
