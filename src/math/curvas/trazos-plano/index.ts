/*
 * Gathers the drawing helpers of the sibling modules in one object and registers it as soon as the
 * module is imported, so loading it has a side effect. Spans from tramosVisibles feed
 * colocaSentidos, whose results give flechita its centre and unit direction.
 */
import { acota } from '../../../kits/comun';
import { distSegmento, recorta } from '../../../kits/plano/geometria';
import { registra } from '../../../torv';
import { sitioDistintivo } from './distintivo';
import { cabezaDardo, dardo, flechita, tamanoSentido } from './flechas';
import { FRACCIONES, MED } from './medidas';
import { rayado } from './rayado';
import { colocaSentidos } from './sentidos';
import { circulo, tramosVisibles } from './tramos';

export type { Estorbos } from './distintivo';
export type { CabezaDardo, Dardo, Tamano } from './flechas';
export type { OpcionesRayado, Rayado } from './rayado';
export type { Circulo, FlechaPuesta, TramoSentido } from './sentidos';
export type { Tramo } from './tramos';

/** The pixel geometry of a plane's finer traces; marks keep their size at any zoom. */
export const TrazosPlano = {
  MED,
  FRACCIONES,
  recorta,
  tramosVisibles,
  distSegmento,
  circulo,
  acota,
  dardo,
  cabezaDardo,
  tamanoSentido,
  flechita,
  colocaSentidos,
  rayado,
  sitioDistintivo,
};

/**
 * Typed from the object itself, so a helper added to it appears here too.
 */
declare module '../../../torv' {
  interface Modulos {
    TrazosPlano: typeof TrazosPlano;
  }
}
registra('TrazosPlano', TrazosPlano);
