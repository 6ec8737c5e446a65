import { type DatosLab, LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { colores } from '../comun';
import { analisis } from './analisis';
import { fracciones } from './fracciones';
import { integral } from './integral';
import { interpolacion } from './interpolacion';
import { mueveNodo } from './interpolacion/puntos';
import { limite } from './limite';
import { meta } from './meta';
import { newton } from './newton';
import { sumatoria } from './sumatoria';
import { taylor } from './taylor';

const PESTANAS = { limite, analisis, integral, taylor, sumatoria, fracciones, newton, interpolacion };

export class CalculoLab extends LabRegion<DatosLab, typeof meta> {
  static override readonly META = meta;
  static override readonly RESPUESTAS = {
    limite: 'f hl pl tl',
    analisis: 'f r max min inf tmax tmin tinf',
    interpolacion: 'pz P',
    taylor: 'T e x',
    fracciones: 'f as ta',
    newton: 't v pts raiz tr',
  };

  calcula({ id }: PestanaDe<typeof meta>): ResultadoLab {
    return PESTANAS[id](this, colores());
  }

  override alArrastrar(id: string, k: number, x: number, y = 0): void {
    if (id === 'nodos') mueveNodo(this, k, x, y);
    if (id === 'pat') this.pon('at', LabRegion.cifCampo(x, 3));
    if (id === 'pas') this.pon('as', LabRegion.cifCampo(x, 3));
    if (id === 'a') this.pon('ta', LabRegion.cifCampo(x, 3));
  }
}
LabRegion.registra(CalculoLab);
