/*
 * Ties the tabs to the laboratory class and registers it. `calcula` picks the builder whose key
 * equals the tab's id, and builders such as `formas` call back into `complejo` to read their
 * fields.
 */
import { type DatosLab, LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { colores } from '../comun';
import { cuadratica } from './cuadratica';
import type { Z } from './escribe';
import { formas } from './formas';
import { leeComplejo } from './lee';
import { meta } from './meta';
import { operaciones } from './operaciones';
import { potencias } from './potencias';

const PESTANAS = { operaciones, formas, potencias, cuadratica };

export class ComplejosLab extends LabRegion<DatosLab, typeof meta> {
  static override readonly META = meta;
  static override readonly RESPUESTAS = {
    operaciones: 'res rr zt',
    potencias: 'inter w rw arcT arcTt arcN arcNt circ poli',
    cuadratica: 'x r eje',
  };

  calcula({ id }: PestanaDe<typeof meta>): ResultadoLab {
    return PESTANAS[id](this, colores());
  }

  /** The complex number of a field. */
  complejo(k: Parameters<this['val']>[0]): Z {
    // Blank text stops here with the field's label, before the parser could complain about its
    // form.
    const texto = this.val(k);
    if (!texto.trim()) throw new Error(`Falta «${this.rotDe(k)}».`);
    return leeComplejo(this, texto);
  }
}
LabRegion.registra(ComplejosLab);
