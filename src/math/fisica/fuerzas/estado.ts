/** A body or a system that friction may hold: it stays, is about to slide, or slides. */
export type EstadoRoce = 'quieto' | 'limite' | 'desliza';

const TOL_LIMITE = 1e-9;

/**
 * What moves it against the most that static friction can hold. `partes`: the sizes of what the drive is made of, as two
 * equal pulls that cancel leave their rounding behind.
 */
export function estadoDe(motriz: number, tope: number, partes: number): EstadoRoce {
  const banda = TOL_LIMITE * Math.max(partes, tope, 1e-300);
  if (Math.abs(motriz) < tope - banda) return 'quieto';
  return Math.abs(motriz) <= tope + banda ? 'limite' : 'desliza';
}
