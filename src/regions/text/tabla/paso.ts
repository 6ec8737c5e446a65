import type { TextRegion } from '../region';
import { di } from './di';

/** A locked text can be looked at and copied; whoever wants more is told. */
export function sePuede(r: TextRegion): boolean {
  if (r.locked) {
    di('El texto de esta tabla está bloqueado: desbloquéalo (Ctrl+L) para cambiarla.');
  }
  return !r.locked;
}

/** Changes a table as one undo step; what was typed before is a step of its own. False when the text is locked. */
export function comoPaso(r: TextRegion, cambia: () => void): boolean {
  if (!sePuede(r)) return false;
  r.commitNow();
  cambia();
  r.onInput();
  r.commitNow();
  return true;
}
