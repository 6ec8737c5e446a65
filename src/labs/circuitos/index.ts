import { acota } from '../../kits/comun';
import { type ClaveLab, type DatosLab, LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { LabAnimado } from '../../regions/lab-animado';
import { unidadTiempo } from '../comun';
import type { Compas } from './animacion';
import { componentes } from './componentes';
import type { CajaBanda } from './dibujo/resistencia';
import { meta } from './meta';
import { cambiaBandas, colores, siguienteColor } from './pestanas/colores';
import { deltaY } from './pestanas/deltaY';
import { filtros } from './pestanas/filtros';
import { rcrl } from './pestanas/rcrl';
import { resonancia } from './pestanas/resonancia';
import { rlcac } from './pestanas/rlcac';
import { rlcdc } from './pestanas/rlcdc';
import { serpar } from './pestanas/serpar';

const PESTANAS = { rcrl, rlcdc, rlcac, resonancia, filtros, colores, serpar, deltaY };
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
  static override readonly RESPUESTAS = {
    rcrl: 'il Rl Cl ful tauF tauX tauP',
    rlcdc: 'il Rl Cl Ll ful',
    rlcac: 'il Rl Cl Ll ful fval fproy fV fVr fI fIr fR fRr fL fLr fC fCr',
    resonancia: 'f fT fx banda bandaT r pf vL vR vC',
    filtros: 'fc fct nivel bode pfs sal',
    colores: 'dice valor vba vbb vbs vp',
    serpar: 'rklv rkli fui',
  };

  /** What was calculated last: other values begin anew. */
  private firma = '';
  private compas: Compas | null = null;
  /** How many units of the resonance's axis make one hertz. */
  porHz = 1;
  /** Where the bands of a resistor that is read can be pressed. */
  bandas: readonly CajaBanda[] = [];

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

  /** Three resistors one below the other need a taller drawing than one. */
  override pinta(res: ResultadoLab | null): void {
    const alta = this.pestanaActual().alto || (this.pestana === 'colores' && this.val('modo6') === 'valor');
    this.ui?.stage?.classList.toggle('es-alto', Boolean(alta));
    super.pinta(res);
  }

  override alCambiarCampo(k: ClaveLab<typeof meta>, antes: string): void {
    if (k === 'nb6') cambiaBandas(this, antes);
    else super.alCambiarCampo(k, antes);
  }

  override alTocar(x: number, y: number): string | null {
    if (this.pestana !== 'colores') return null;
    const caja = this.bandas.find((b) => x >= b.x0 && x <= b.x1 && y >= b.y0 && y <= b.y1);
    return caja ? siguienteColor(this, caja.i) : null;
  }

  /** Only what moves has a bar. */
  override ponBarras(): void {
    super.ponBarras();
    for (const { raiz } of this._barras) raiz.hidden = !this._vivo;
  }

  override alArrastrar(id: string, _k: number, x: number): void {
    if (id === 'curP' && this.compas) this.llevaCursor(x);
    if (id === 'pf' && x > 0) this.pon('f4', cifCampo(x / this.porHz, 4));
    if (id === 'pfs') this.pon('fs5', cifCampo(10 ** x, 4));
  }

  /** `x` in the unit of the graph. */
  private llevaCursor(x: number): void {
    const { ventana, cuando } = this.compas!;
    this.para();
    this._pausaUsuario = true;
    this._tAnim = cuando(acota(x / unidadTiempo(ventana)[0], 0, ventana));
  }

  override alPulsarBoton(k: string, valor: string): string | null {
    try {
      if (k === 'reg2') return this.llevaAlRegimen(valor);
      return k === 'res3' ? this.llevaAResonancia() : null;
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

  private llevaAResonancia(): string | null {
    const { L, C } = componentes(this, 3, ['L', 'C']);
    const RL = this.val('con3') === 'paralelo' ? Math.max(0, this.numeroEn('RL3', 'ohm', true) ?? 0) : 0;
    const w2 = 1 / (L * C) - (RL / L) ** 2;
    if (!(w2 > 0)) return null;
    // with six digits a reactive power would remain
    this.pon('f3', cifCampo(Math.sqrt(w2) / (2 * Math.PI), 12));
    return 'Llevar a resonancia';
  }
}
LabRegion.registra(CircuitosLab);
