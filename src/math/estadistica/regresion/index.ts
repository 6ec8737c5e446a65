/*
 * Gathers the fitting, comparison, axis and simulation functions into one object and registers it
 * under the name Regresion.
 */
import { FiInversa } from '../../../core/numerico/normal';
import { registra } from '../../../torv';
import { ajustar } from './ajusta';
import { banda } from './banda';
import { compara } from './compara';
import { MOD, ORDEN } from './modelos';
import { media, rangos } from './momentos';
import { ORDEN_TRANS, TRANS, transforma } from './papeles';
import { qr } from './qr';
import { azar, simula } from './simula';

export type { Comparado } from './compara';
export type { Linealizado } from './papeles';
export type { Ajuste, Fallo, Recta } from './tipos';

export const Regresion = {
  ORDEN,
  MOD,
  ORDEN_TRANS,
  TRANS,
  ajustar,
  compara,
  banda,
  transforma,
  azar,
  simula,
  qr,
  media,
  rangos,
  normalInv: FiInversa,
};

/**
 * Adds only a type, no code; its key has to match the name registered below.
 */
declare module '../../../torv' {
  interface Modulos {
    Regresion: typeof Regresion;
  }
}
// Runs on import, so loading this module is enough to register it.
registra('Regresion', Regresion);
