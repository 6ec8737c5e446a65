import type { ObjetoPlano, Plano } from '../../../kits/plano/tipos';

function puntosDe(o: ObjetoPlano): readonly (readonly [number, number] | null)[] {
  if (o.tipo === 'vector') return [o.de, o.a];
  return 'pts' in o ? (o.pts ?? []) : [];
}

/** Whether an object has a say in the window that shows all. */
export const seEncuadra = (o: ObjetoPlano): boolean =>
  o.visible !== false &&
  o.encuadrar !== false &&
  puntosDe(o).some((p) => p && Number.isFinite(p[0]) && Number.isFinite(p[1]));

/** Folds a plane's panel with its own button, which knows how it stands. */
export const plegaVista = (plano: Plano | null): void =>
  plano?.el.querySelector<HTMLElement>('.ggl-panel:not(.plegado) .ggl-fold')?.click();
