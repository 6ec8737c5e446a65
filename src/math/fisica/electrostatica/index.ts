/*
 * Gathers the functions of its sibling modules into one object and passes it to `registra` on
 * loading, so importing it has a side effect. Types are exported separately, since an object
 * cannot carry them.
 */
import { registra } from '../../../torv';
import { campo, energia, escalaDe, fuerza, K, perfil, potencial } from './campo';
import { ejeAlineado, lineaCampo, lineas, psi } from './lineas';
import { equipotenciales, mallaV, niveles } from './niveles';
import { puntosNulos } from './nulos';

export type { Campo, Carga, Fuerza, MuestraPerfil, Parte } from './campo';
export type { Eje, LineaCampo, LineasCampo } from './lineas';
export type { Equipotencial } from './niveles';
export type { FinLinea, LineaTrazada } from './traza';

/** Point charges in a plane: fields, potentials, forces, field lines and equipotentials, in SI units. */
export const Electrostatica = {
  K,
  escalaDe,
  campo,
  potencial,
  fuerza,
  energia,
  ejeAlineado,
  psi,
  lineaCampo,
  lineas,
  puntosNulos,
  mallaV,
  niveles,
  equipotenciales,
  perfil,
};

declare module '../../../torv' {
  interface Modulos {
    /**
     * Declaration merging adds this key to `Modulos`; keep it equal to the name given to
     * `registra`.
     */
    Electrostatica: typeof Electrostatica;
  }
}
registra('Electrostatica', Electrostatica);
