import { camara } from '../../../kits/proyeccion3d/camara';
import type { BaseCamara, P3, VistaCamara } from '../../../kits/proyeccion3d/tipos';
import { normaliza, por, resta, suma } from '../../../kits/proyeccion3d/vectores';

/** From the eye through a pixel into the scene. */
export interface Rayo {
  o: P3;
  /** Of length 1. */
  d: P3;
  /** The rays of a parallel projection begin anywhere: what lies before their origin counts too. */
  perspectiva: boolean;
}

/** The camera's own frame. */
export const base = (vista: Partial<VistaCamara>): BaseCamara => camara(vista).base();

/** The exact inverse of the camera's projection. */
export function rayo(parcial: Partial<VistaCamara>, px: number, py: number): Rayo {
  const cam = camara(parcial);
  const v = cam.vista();
  const { d, r, u } = cam.base();
  const s = v.escala * v.zoom;
  const x = (px - v.ancho / 2 - v.panX) / s;
  const y = (v.alto / 2 + v.panY - py) / s;
  const enFoco = suma(v.centro, suma(por(r, x), por(u, y)));
  if (v.tipo === 'ortografica') return { o: suma(enFoco, por(d, v.distancia)), d: por(d, -1), perspectiva: false };
  const ojo = suma(v.centro, por(d, v.distancia));
  return { o: ojo, d: normaliza(resta(enFoco, ojo)), perspectiva: true };
}
