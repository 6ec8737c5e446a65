/*
 * Ties the triangle lab together: calcula looks up the tab's id in PESTANAS and runs that function
 * with the lab and the current colours. The keys of PESTANAS must therefore match the tab ids in
 * meta. Dragging goes the opposite way, from the plane into the text of a vertex field.
 */
import { type DatosLab, LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { colores } from './dibuja';
import { meta } from './meta';
import { aplicaciones } from './pestanas/aplicaciones';
import { datos } from './pestanas/datos';
import { notables } from './pestanas/notables';
import { recto } from './pestanas/rectangulo';
import { semejantes } from './pestanas/semejanza';
import { porVertices } from './pestanas/vertices';

const PESTANAS = {
  datos,
  vertices: porVertices,
  rectangulo: recto,
  notables,
  aplicaciones,
  semejanza: semejantes,
};

/** The fields of the vertices, in their order. */
const MANDOS = ['vA', 'vB', 'vC'] as const;

/** Fine enough for hundredths near 123.4. */
const CIFRAS = 5;

export class TriangulosLab extends LabRegion<DatosLab, typeof meta> {
  static override readonly META = meta;
  static override readonly RESPUESTAS = {
    notables: 'ext* alt* esc* med* mtz* bis* pG tG pH tH pO tO pI tI pN tN euler nueve* ins cir',
  };

  calcula({ id }: PestanaDe<typeof meta>): ResultadoLab {
    return PESTANAS[id](this, colores());
  }

  override alArrastrar(id: string, k: number, x: number, y = 0): void {
    // A point is known by its index when id is 'V', or else by its own id: 'VB' finds 'vB'. Other
    // ids change nothing.
    const campo = id === 'V' ? MANDOS[k] : MANDOS.find((v) => v.toUpperCase() === id);
    if (campo) this.pon(campo, [x, y].map((v) => LabRegion.cifCampo(v, CIFRAS)).join(', '));
  }
}
LabRegion.registra(TriangulosLab);
