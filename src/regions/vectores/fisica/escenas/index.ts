/*
 * Picks the picture behind the forces from the template and the view. Templates without an entry
 * in the table get nothing from it.
 */
import type { Cuadro } from '../cuadro';
import type { Lienzo } from '../pinta/lienzo';
import { escenaBarra } from './barra';
import { escenaCuerdas } from './cuerdas';
import { escenaMontaje } from './montaje';
import { escenaPlano } from './plano';
import { escenaRio } from './rio';

const ESCENAS: Partial<Record<Cuadro['fisica']['plantilla'], (l: Lienzo, q: Cuadro) => void>> = {
  piso: escenaPlano,
  plano: escenaPlano,
  semaforo: escenaCuerdas,
  nudo: escenaCuerdas,
  bote: escenaRio,
};

/** The picture that the forces belong to. */
export function escena(l: Lienzo, q: Cuadro): void {
  const { plantilla, vista } = q.fisica;
  if (vista === 'escena') ESCENAS[plantilla]?.(l, q);
  // Unlike the scenes of the table, the bar stays in every view but the polygon.
  if (plantilla === 'barra' && vista !== 'poligono') escenaBarra(l, q);
  // This is called for any template, since it returns at once without a set-up of ropes.
  if (vista !== 'dcl') escenaMontaje(l, q);
}
