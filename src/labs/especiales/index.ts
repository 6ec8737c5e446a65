/*
 * Sends each tab of the special functions lab to the function that computes it: calcula looks the
 * tab's id up in PESTANAS and passes the lab, from which fields are read, and a fresh palette.
 * Loading the module registers the class.
 */
import { type DatosLab, LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { type Colores, colores } from '../comun';
import { polinomios } from './familias';
import { gammabeta } from './gammabeta';
import { meta } from './meta';
import { schrodinger } from './schrodinger';
import { tambor } from './tambor';

/**
 * The last argument matches the prefix of that tab's field keys in meta, as 'ch' in chn and chx.
 */
const PESTANAS = {
  hermite: (lab: EspecialesLab, T: Colores) => polinomios(lab, T, 'hermite', 'h'),
  laguerre: (lab: EspecialesLab, T: Colores) => polinomios(lab, T, 'laguerre', 'la'),
  legendre: (lab: EspecialesLab, T: Colores) => polinomios(lab, T, 'legendre', 'le'),
  chebyshev: (lab: EspecialesLab, T: Colores) => polinomios(lab, T, 'chebyshev', 'ch'),
  tambor,
  schrodinger,
  gammabeta,
};

export class EspecialesLab extends LabRegion<DatosLab, typeof meta> {
  static override readonly META = meta;
  static override readonly RESPUESTAS = {
    legendre: 'c',
    hermite: 'c',
    laguerre: 'c',
    chebyshev: 'c',
    gammabeta: 'x tx',
    schrodinger: 'e w t s',
  };

  calcula({ id }: PestanaDe<typeof meta>): ResultadoLab {
    return PESTANAS[id](this, colores());
  }

  /**
   * gux belongs to the gammabeta tab; dragging objects with other ids changes nothing.
   */
  override alArrastrar(id: string, _k: number, x: number): void {
    if (id === 'x') this.pon('gux', LabRegion.cifCampo(x, 3));
  }
}
LabRegion.registra(EspecialesLab);
