import { type DatosLab, LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { colores } from '../comun';
import { ahorro } from './ahorro';
import { comparar } from './comparar';
import { compuesto } from './compuesto';
import { meta } from './meta';
import { prestamo } from './prestamo';
import { proyecto } from './proyecto';
import { simple } from './simple';
import { tasas } from './tasas';

const PESTANAS = { simple, compuesto, tasas, ahorro, prestamo, proyecto, comparar };

export class FinancieraLab extends LabRegion<DatosLab, typeof meta> {
  static override readonly META = meta;
  static override readonly RESPUESTAS = {
    simple: 'm int p rp',
    compuesto: 'm p rp',
    tasas: 'e lim p rp',
    prestamo: 'capital intereses',
    ahorro: 'puesto intereses saldo p rp',
    proyecto: 'van tir rt p rp',
    comparar: 's c k f r',
  };

  calcula({ id }: PestanaDe<typeof meta>): ResultadoLab {
    return PESTANAS[id](this, colores());
  }

  /** The rate that is asked of a project runs along its curve. */
  override alArrastrar(id: string, _k: number, x: number): void {
    if (id === 'p') this.pon('vi', LabRegion.cifCampo(Math.max(x, -99), 3));
  }
}
LabRegion.registra(FinancieraLab);
