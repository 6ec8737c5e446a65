import { LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { type DatosInstante, LabInstante } from '../../regions/lab-animado';
import { cicloide } from './cicloide';
import { circular } from './circular';
import { tinta } from './dibujo';
import { doppler } from './doppler';
import { meta } from './meta';
import { ondas } from './ondas';
import { oscilador } from './oscilador';
import { parabolico } from './parabolico';
import { pendulos } from './pendulos';
import { rectilineo } from './rectilineo';
import { vertical } from './vertical';

const PESTANAS = { rectilineo, vertical, parabolico, circular, oscilador, pendulos, ondas, doppler, cicloide };

/** Motions that are played, stopped and taken to any instant. */
export class FisicaLab extends LabInstante<DatosInstante, typeof meta> {
  static override readonly META = meta;
  static override readonly BARRA = {
    clase: 'fis',
    vuelve: 'Volver al principio (t = 0)',
    instante: 'Instante de la simulación',
    paso: 'Mover el instante de la simulación',
    cifras: 10,
  } as const;
  /** A tuning fork is over in a blink, and a slow pendulum lasts for minutes. */
  static override readonly VELOCIDADES = [0.001, 0.01, 0.1, 0.25, 0.5, 1, 2, 4, 10, 100];

  calcula({ id }: PestanaDe<typeof meta>): ResultadoLab {
    return PESTANAS[id](this, tinta());
  }
}
LabRegion.registra(FisicaLab);
