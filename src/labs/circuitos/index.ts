import { acota } from '../../kits/comun';
import { type DatosLab, LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { LabAnimado } from '../../regions/lab-animado';
import type { Compas } from './animacion';
import { componentes } from './componentes';
import { unidadDe } from './dibujo/tiempo';
import { meta } from './meta';
import { rcrl } from './pestanas/rcrl';
import { rlcdc } from './pestanas/rlcdc';

const PESTANAS = { rcrl, rlcdc };
const { cifCampo } = LabRegion;

/** Shares of the critical resistance, how many digits it is written with, and the name of each regime. */
const REGIMENES: Readonly<Record<string, readonly [veces: number, cifras: number, nombre: string]>> = {
  sub: [0.15, 6, 'subamortiguado'],
  // with six digits it would just oscillate
  critico: [1, 12, 'crítico'],
  sobre: [4, 6, 'sobreamortiguado'],
};

export class CircuitosLab extends LabAnimado<DatosLab, typeof meta> {
  static override readonly META = meta;

  /** What was calculated last: other values begin anew. */
  private firma = '';
  private compas: Compas | null = null;

  calcula({ id }: PestanaDe<typeof meta>): ResultadoLab {
    return PESTANAS[id](this);
  }

  /** The second on the screen at which a drawing goes on: where the last one was, when its values are the same. */
  sigue(valores: readonly unknown[], compas: Compas): number {
    const firma = valores.join('|');
    if (firma !== this.firma) this._tAnim = 0;
    this.firma = firma;
    this.compas = compas;
    return this._tAnim;
  }

  /** Stopped, the texts tell of the same instant as the drawing. */
  override para(): void {
    const corria = this._raf !== null;
    super.para();
    if (corria && this._pausaUsuario && this.enHoja) this.recalcula();
  }

  override alArrastrar(id: string, _k: number, x: number): void {
    if (id === 'curP' && this.compas) this.llevaCursor(x);
  }

  /** `x` in the unit of the graph. */
  private llevaCursor(x: number): void {
    const { ventana, cuando } = this.compas!;
    this.para();
    this._pausaUsuario = true;
    this._tAnim = cuando(acota(x / unidadDe(ventana)[0], 0, ventana));
  }

  override alPulsarBoton(k: string, valor: string): string | null {
    try {
      return k === 'reg2' ? this.llevaAlRegimen(valor) : null;
    } catch {
      // what cannot be read says so already
      return null;
    }
  }

  private llevaAlRegimen(cual: string): string | null {
    const [veces, cifras, nombre] = REGIMENES[cual]!;
    const { L, C } = componentes(this, 2, ['L', 'C']);
    this.pon('R2', cifCampo(veces * 2 * Math.sqrt(L / C), cifras));
    return `Llevar R al régimen ${nombre}`;
  }
}
LabRegion.registra(CircuitosLab);
