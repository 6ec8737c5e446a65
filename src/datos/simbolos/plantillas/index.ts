/*
 * Registers the template families and their descriptions with torv, and declares both in Modulos
 * so that their types are known there.
 */
import { registra } from '../../../torv';
import { NombresPlantillas, TEMPLATE_FAMILIES } from './nombres';

export { NombresPlantillas, TEMPLATE_FAMILIES };

declare module '../../../torv' {
  interface Modulos {
    TEMPLATE_FAMILIES: typeof TEMPLATE_FAMILIES;
    NombresPlantillas: typeof NombresPlantillas;
  }
}
registra('NombresPlantillas', NombresPlantillas);
registra('TEMPLATE_FAMILIES', TEMPLATE_FAMILIES);
