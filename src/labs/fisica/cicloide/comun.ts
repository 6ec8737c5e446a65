import type { FisicaLab } from '..';
import { GRAF_CIC } from '../campos/cicloide';

/** The graph that was chosen, where this case has it; else its first one. */
export function graficaElegida(lab: FisicaLab, caso: keyof typeof GRAF_CIC): string {
  const elegida: string = lab.val('ciGraf');
  const suyas = GRAF_CIC[caso].map(([valor]): string => valor);
  return suyas.includes(elegida) ? elegida : suyas[0]!;
}
