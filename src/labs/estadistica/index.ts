import { numeroEscrito } from '../../core/comun/bloque';
import type { Simulacion } from '../../math/estadistica/muestreo';
import { type DatosLab, LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import type { ClaveLab } from '../../regions/lab/tipos';
import { colores } from '../comun';
import { agrupada } from './agrupada';
import { combinatoria } from './combinatoria';
import { descriptiva } from './descriptiva';
import { meta } from './meta';
import { muestreo } from './muestreo';
import { FAM_MUESTREO, FAM_PROB, leyDe } from './parametros';
import { probabilidad } from './probabilidad';
import { regresion } from './regresion';
import { siembra, siembraAB, siembraX } from './siembra';

const PESTANAS = { descriptiva, agrupada, probabilidad, regresion, combinatoria, muestreo };
const ASAS = ['kx', 'ka', 'kb', 'ma', 'mb'] as const;
const OTRA: Readonly<Partial<Record<string, 'ka' | 'kb' | 'ma' | 'mb'>>> = { ka: 'kb', kb: 'ka', ma: 'mb', mb: 'ma' };

export class EstadisticaLab extends LabRegion<DatosLab, typeof meta> {
  static override readonly META = meta;
  static override readonly RESPUESTAS = {
    descriptiva: 'b lmed lme ts bigote tope caja med',
    agrupada: 'ojiva po me tme',
    regresion: 'rec res cen tc',
    muestreo: 'media',
    probabilidad: 'bno bsi',
  };

  /** What the fields of each selector held when a law was left. */
  readonly _memoria: Record<'dist' | 'mdist', Record<string, Record<string, string>>> = { dist: {}, mdist: {} };

  /** The last samples that were drawn, and of what. */
  _sorteo: { que: string; sim: Simulacion } | null = null;

  calcula({ id }: PestanaDe<typeof meta>): ResultadoLab {
    return PESTANAS[id](this, colores());
  }

  override alCambiarCampo(k: ClaveLab<typeof meta>, antes: string): void {
    if (k === 'dist') siembra(this, antes, FAM_PROB, siembraX);
    else if (k === 'mdist') siembra(this, antes, FAM_MUESTREO, siembraAB);
    else super.alCambiarCampo(k, antes);
  }

  override alArrastrar(id: string, k: number, x: number): void {
    if (id === 'dato') this.mueveDato(k, x);
    const asa = ASAS.find((a) => a === id);
    if (!asa) return;
    const entera = asa.startsWith('k') && leyDe(this, FAM_PROB).disc;
    const v = entera ? Math.round(x) : Number(x.toPrecision(3));
    // the ends of an interval push no further than each other
    const otra = OTRA[asa] ? numeroEscrito(this.val(OTRA[asa])) : Number.NaN;
    const tope = Number.isNaN(otra) ? v : asa.endsWith('a') ? Math.min(v, otra) : Math.max(v, otra);
    this.pon(asa, LabRegion.cifCampo(tope));
  }

  /** The others stay as they were written. */
  private mueveDato(k: number, x: number): void {
    const trozos = LabRegion.partirLista(this.val('datos'));
    if (k >= trozos.length) return;
    const paso = this.paso;
    trozos[k] = LabRegion.cifCampo(Math.round(x / paso) * paso, 10);
    this.pon('datos', trozos.join(trozos.some((t) => t.includes(',')) ? '; ' : ' '));
  }

  /** A hundredth of what the drawing shows, in round numbers. */
  private get paso(): number {
    const { x0 = 0, x1 = 1 } = this.plano?.getView() ?? {};
    return 10 ** Math.floor(Math.log10((x1 - x0) / 20));
  }
}
LabRegion.registra(EstadisticaLab);
