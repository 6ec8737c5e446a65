/*
 * Gathers the motion tabs into one lab and registers it as a side effect of being imported. Each
 * calculation hands the lab and a fresh set of colours to the builder of the chosen tab, whose
 * result carries the scene, the figures and the text. Case buttons and drags go the other way:
 * they are passed to the inclined plane or the mass-spring tab, which write new values into the
 * lab's fields.
 */
import { LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { type DatosInstante, LabInstante } from '../../regions/lab-animado';
import { cicloide } from './cicloide';
import { circular } from './circular';
import { tinta } from './dibujo';
import { doppler } from './doppler';
import { inclinado } from './inclinado';
import { arrastraPlano } from './inclinado/arrastra';
import { ponCasoPlano } from './inclinado/casos';
import { masaresorte } from './masaresorte';
import { arrastraMasa } from './masaresorte/arrastra';
import { ponCasoMR } from './masaresorte/casos';
import { meta } from './meta';
import { ondas } from './ondas';
import { oscilador } from './oscilador';
import { parabolico } from './parabolico';
import { pendulos } from './pendulos';
import { rectilineo } from './rectilineo';
import { vertical } from './vertical';

/**
 * The keys are the tab ids from meta, because calcula looks the builder up by id.
 */
const PESTANAS = {
  rectilineo,
  vertical,
  parabolico,
  circular,
  oscilador,
  pendulos,
  ondas,
  doppler,
  cicloide,
  inclinado,
  masaresorte,
};

/** Motions that are played, stopped and taken to any instant. */
export class FisicaLab extends LabInstante<DatosInstante, typeof meta> {
  static override readonly META = meta;
  static override readonly RESPUESTAS = {
    vertical: 'recta ev_cima ev_cimaT',
    cicloide: 'prevista',
    inclinado: 'fz_neta r_neta fz_f r_f',
    parabolico: 'ev_cima ev_cimaT ev_suelo ev_sueloT',
  };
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

  /** Stops, and goes back to the start: what is chosen now is seen from there. */
  desdeCero(): void {
    // Both the run and its instant are reset, as a new set-up seen from an old instant would show
    // the middle of its motion.
    this.para();
    this._t = 0;
  }

  /**
   * Null comes back for a button that is not handled here and for a case value that the tab does
   * not know.
   */
  override alPulsarBoton(k: string, valor: string): string | null {
    if (k === 'piCaso') return ponCasoPlano(this, valor);
    return k === 'mrCaso' ? ponCasoMR(this, valor) : null;
  }

  /**
   * Grips are told apart by their id, so the index goes unused.
   */
  override alArrastrar(id: string, _k: number, x: number, y = 0): void {
    if (this.pestana === 'inclinado') arrastraPlano(this, id, x, y);
    if (this.pestana === 'masaresorte') arrastraMasa(this, id, x, y);
  }
}
LabRegion.registra(FisicaLab);
