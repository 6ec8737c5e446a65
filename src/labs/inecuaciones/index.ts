/*
 * Registers the lab on loading and hands each tab of meta to the function of the same name in
 * PESTANAS.
 */
import { type DatosLab, LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { colores } from '../comun';
import { meta } from './meta';
import { region } from './region';
import { resolver } from './resolver';
import { signos } from './signos';
import { sistema } from './sistema';

const PESTANAS = { resolver, sistema, signos, region };

export class InecuacionesLab extends LabRegion<DatosLab, typeof meta> {
  static override readonly META = meta;
  static override readonly RESPUESTAS = {
    resolver: 'c rotf v ct emk emt s*',
    sistema: 'emk emt sfd shue slle sseg t efmk efmt sfseg sflle sfhue tf',
    signos: 'c z* v ct s*',
    region: 'r reg rf vl vt',
  };

  /**
   * An id added to meta needs the same key in PESTANAS, or there is no function to call here.
   */
  calcula({ id }: PestanaDe<typeof meta>): ResultadoLab {
    return PESTANAS[id](this, colores());
  }
}
LabRegion.registra(InecuacionesLab);
