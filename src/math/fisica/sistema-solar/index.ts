/*
 * Joins the table of bodies and the formulas into one object and registers it under a fixed name.
 * Loading the module is what registers it, so an import for its side effect is enough.
 */
import { registra } from '../../../torv';
import { CUERPOS, ENANOS, LUNAS, PLANETAS, SOL, UA } from './cuerpos';
import {
  afelio,
  busca,
  densidad,
  elipse,
  escape,
  G,
  gravedad,
  MASA_SOL,
  perihelio,
  periodoKepler,
  peso,
  por,
  posicion,
  salto,
  semiejeKepler,
  volumen,
} from './formulas';

export type { CuerpoSolar } from './cuerpos';

/** The Sun, planets, dwarf planets and large moons, and what follows from their measures. */
export const SistemaSolar = {
  CUERPOS,
  SOL,
  PLANETAS,
  ENANOS,
  LUNAS,
  G,
  UA,
  MASA_SOL,
  busca,
  por,
  gravedad,
  escape,
  volumen,
  densidad,
  perihelio,
  afelio,
  periodoKepler,
  semiejeKepler,
  peso,
  salto,
  elipse,
  posicion,
};

/**
 * Declaration merging: it adds types only, so the registration below is still needed at run time.
 */
declare module '../../../torv' {
  interface Modulos {
    SistemaSolar: typeof SistemaSolar;
  }
}
registra('SistemaSolar', SistemaSolar);
