/*
 * Gathers the camera, axis marks, framing and vector functions into one object and registers it
 * under a name when the module is imported.
 */
import { registra } from '../../torv';
import { camara, EL_MAX } from './camara';
import { encuadra, escalaPara, ordenaPorProfundidad } from './encuadre';
import { bajaEscalon, decimalesDe, marcas, pasoBonito, rotulo, subeEscalon } from './marcas';
import {
  caraVisible,
  cruz,
  dist,
  finito,
  lerp,
  modulo,
  normal,
  normaliza,
  perpendiculares,
  por,
  punto,
  resta,
  suma,
} from './vectores';

export type { Marca, OpcionesMarcas, Paso } from './marcas';
export type { BaseCamara, Caja3, Camara, P3, Proyeccion, VistaCamara } from './tipos';

/** The mathematics of drawing in space: works without a page. */
export const Proyeccion3D = {
  EL_MAX,
  V: { suma, resta, por, punto, cruz, modulo, normaliza, lerp, dist, perpendiculares },
  camara,
  marcas,
  pasoBonito,
  bajaEscalon,
  subeEscalon,
  decimalesDe,
  rotulo,
  encuadra,
  escalaPara,
  ordenaPorProfundidad,
  normal,
  caraVisible,
  finito,
};

/**
 * Adds the name to the registry's type by interface merging. Its type is taken from the object
 * itself, so new members need no second declaration.
 */
declare module '../../torv' {
  interface Modulos {
    Proyeccion3D: typeof Proyeccion3D;
  }
}
// The key has to match the one declared in Modulos.
registra('Proyeccion3D', Proyeccion3D);
