/*
 * Gathers the number, scale, colour, toolbar and label helpers into one object and registers it
 * under the name `VectoresPulido` when the module loads.
 */
import { rgbaDe } from '../../../kits/color';
import { registra } from '../../../torv';
import { planBarra } from './barra';
import { aHsl, contraste, deHsl, enTema, esOscuro } from './color';
import { alto3d, autoEscala, barritaEscala, escalaFuerzas, paso125, serie125 } from './escala';
import { lecturaCoord, numCorto } from './numero';
import { colocaRotulo } from './rotulo';

export type { PlanBarra } from './barra';
export type { FuerzaEscala } from './escala';

/** How drawings of vectors look right: colours on dark paper, round scales, bars that fit. */
export const VectoresPulido = {
  numCorto,
  lecturaCoord,
  planBarra,
  paso125,
  serie125,
  autoEscala,
  escalaFuerzas,
  barritaEscala,
  alto3d,
  colocaRotulo,
  aHsl,
  deHsl,
  enTema,
  rgbaDe,
  contraste,
  esOscuro,
};

/**
 * Adds the module's type to the shared `Modulos` interface; the key matches the name registered
 * below.
 */
declare module '../../../torv' {
  interface Modulos {
    VectoresPulido: typeof VectoresPulido;
  }
}
registra('VectoresPulido', VectoresPulido);
