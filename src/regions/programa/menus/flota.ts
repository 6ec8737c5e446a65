import { emerge, recuerdaFoco, repliega } from '../../../kits/dom';
import type { ProgramaRegion } from '../region';

const abiertos = new WeakMap<ProgramaRegion, () => void>();

/** Shows something beside an element until it is closed, another one opens, or somebody presses that element again or elsewhere. */
export function flota(r: ProgramaRegion, ancla: HTMLElement, caja: HTMLElement, ancho?: number): () => void {
  if (repliega(ancla)) return () => {};
  abiertos.get(r)?.();
  const devuelve = recuerdaFoco();
  if (ancho) caja.style.width = `${Math.min(ancho, innerWidth - 16)}px`;
  const cierra = emerge(caja, { ancla, hueco: 4, margen: 8, alCerrar: () => devuelve(caja) });
  r.flotante(caja, cierra);
  abiertos.set(r, cierra);
  return cierra;
}
