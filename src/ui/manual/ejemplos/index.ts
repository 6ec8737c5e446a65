import type { Hojas } from '../tipos';
import { ALGEBRA } from './algebra';
import { CALCULO } from './calculo';
import { CIRCUITOS } from './circuitos';
import { HOJAS_COMENTADAS } from './comentadas';
import { DATOS } from './datos';
import { HERRAMIENTAS } from './herramientas';
import { LABORATORIOS } from './laboratorios';
import { PRIMERAS } from './primeras';
import { VECTORES } from './vectores';

/** What builds each sheet of the catalogue. */
export const HOJAS: Hojas = {
  ...PRIMERAS,
  ...CALCULO,
  ...ALGEBRA,
  ...DATOS,
  ...HERRAMIENTAS,
  ...LABORATORIOS,
  ...CIRCUITOS,
  ...VECTORES,
  ...HOJAS_COMENTADAS,
};
