import type { FisicaLab } from '..';
import { GRAF_PEN } from '../campos/pendulos';

const hechos = new WeakMap<FisicaLab, Map<string, { clave: string; hecho: unknown }>>();

/** What takes long to integrate, kept for each card until its data change: another graph or theme asks for the same. */
export function recordado<P, R>(lab: FisicaLab, cual: string, p: P, hazlo: (p: P) => R): R {
  const suyos = hechos.get(lab) ?? new Map();
  hechos.set(lab, suyos);
  const clave = JSON.stringify(p);
  if (suyos.get(cual)?.clave !== clave) suyos.set(cual, { clave, hecho: hazlo(p) });
  return suyos.get(cual).hecho;
}

/** The graph that was chosen, where this set-up has it. */
export function graficaElegida(lab: FisicaLab, caso: keyof typeof GRAF_PEN): string {
  const elegida = lab.val('peGraf');
  return GRAF_PEN[caso].some(([valor]) => valor === elegida) ? elegida : 'th';
}
