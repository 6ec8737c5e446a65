/*
 * Joins two tabs in one animated lab and passes each calculation and drag to the code of the open
 * one. The lab object keeps what must outlast a calculation: the water and the size of the
 * oscilloscope's screen. Frames move the water on only while its tab is open.
 */
import { type DatosLab, LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { LabAnimado } from '../../regions/lab-animado';
import { arrastraCubeta, cubeta } from './cubeta';
import { Agua } from './cubeta/agua';
import { arrastraLis, lissajous } from './lissajous';
import { meta } from './meta';

const PESTANAS = { cubeta, lissajous };

/** Waves that meet: on water, and as the two signals of an oscilloscope. */
export class OndasLab extends LabAnimado<DatosLab, typeof meta> {
  static override readonly META = meta;
  static override readonly RESPUESTAS = {
    cubeta: 'ventrales nodales expoT',
  };

  readonly _agua = new Agua();
  /** Half the size of the oscilloscope's screen, in cm. */
  _pantallaLis = 5;

  calcula({ id }: PestanaDe<typeof meta>): ResultadoLab {
    return PESTANAS[id](this);
  }

  override alFotograma(dt: number): void {
    if (this.pestana === 'cubeta') this._agua.avanza(dt);
  }

  /**
   * The water starts afresh whichever tab is open, but is painted only where it can be seen.
   */
  override alReiniciar(): void {
    this._agua.reinicia();
    if (this.pestana === 'cubeta') this._agua.pinta();
  }

  override alArrastrar(id: string, _k: number, x: number, y = 0): void {
    (this.pestana === 'cubeta' ? arrastraCubeta : arrastraLis)(this, id, x, y);
  }
}
LabRegion.registra(OndasLab);
