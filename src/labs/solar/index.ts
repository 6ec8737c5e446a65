/*
 * Joins the tabs of the solar laboratory into one region, which runs the function of the open tab
 * with the laboratory and the current colours, and publishes some helpers under the name SolarLab.
 */
import { type DatosLab, LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { registra } from '../../torv';
import { colores } from '../comun';
import { comparar } from './comparar';
import { cuerpo } from './cuerpo';
import { kepler } from './kepler';
import { meta } from './meta';
import { COLOR, orbitas } from './orbitas';
import { peso } from './peso';
import { escSup, gSup, R_ECUATORIAL_1BAR, radioSup } from './superficie';
import { lunasDe, texNum } from './textos';

/**
 * The keys are the tab ids of meta, which is how calcula finds the function.
 */
const PESTANAS = { orbitas, cuerpo, kepler, peso, comparar };

export class SolarLab extends LabRegion<DatosLab, typeof meta> {
  static override readonly META = meta;
  static override readonly RESPUESTAS = {
    kepler: 'ley pts r*',
  };

  calcula({ id }: PestanaDe<typeof meta>): ResultadoLab {
    return PESTANAS[id](this, colores());
  }
}
LabRegion.registra(SolarLab);

const publicas = { COLOR, texNum, gSup, escSup, radioSup, R_ECUATORIAL_1BAR, lunasDe };

/**
 * The type is taken from publicas itself, so what is declared and what is registered cannot drift
 * apart.
 */
declare module '../../torv' {
  interface Modulos {
    SolarLab: typeof publicas;
  }
}
registra('SolarLab', publicas);
