/*
 * Joins the equation labs into one region: a tab's id picks its solver, which receives the lab
 * itself and reads its inputs from it. The instance also carries what must outlast one
 * calculation, such as the curves and the exactness test that a drag reuses. Dragging writes
 * rounded coordinates back into input fields.
 */
import type { P2 } from '../../kits/plano/tipos';
import { redondoDesde } from '../../kits/proyeccion3d/marcas';
import { type DatosLab, LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { colores } from '../comun';
import { bernoulli } from './bernoulli';
import type { Sabida } from './comun';
import { type Examen, exactas } from './exactas';
import { lineal1 } from './lineal1';
import { meta } from './meta';
import { segundo } from './segundo';
import { sistema } from './sistema';
import { superior } from './superior';

const PESTANAS = { lineal1, bernoulli, exactas, superior, segundo, sistema };

/** Each equation is solved twice: as in class, and step by step. */
export class EdoLab extends LabRegion<DatosLab, typeof meta> {
  static override readonly META = meta;
  static override readonly RESPUESTAS = {
    lineal1: 'fam y rk',
    bernoulli: 'y rk',
    exactas: 'n sol',
    superior: 'b y rk',
    segundo: 'y',
    sistema: 'orb pf eq eqt',
  };

  /** The solutions beside the one through the point that is dragged. */
  otras: P2[][] = [];
  /**
   * Read again while a point is dragged, and replaced by a fresh test otherwise; null until the
   * first one.
   */
  examen: Examen | null = null;
  /** What the algebra engine said last. */
  sabida: Sabida | null = null;

  calcula({ id }: PestanaDe<typeof meta>): ResultadoLab {
    return PESTANAS[id](this, colores());
  }

  override alArrastrar(_id: string, _k: number, x: number, y = 0): void {
    const v = this.planoVisto?.getView();
    // A view 8 wide gives 8 / 400 = 0.02, the same start as with no view.
    const paso = redondoDesde(v ? (v.x1 - v.x0) / 400 : 0.02);
    const redondo = (q: number): string => LabRegion.cifCampo(Math.round(q / paso) * paso, 6);
    this.pon('ex0', redondo(x));
    this.pon('ey0', redondo(y));
  }
}
LabRegion.registra(EdoLab);
