import { cientificaVolada } from '../../core/evaluador/frase';
import { LabRegion } from '../lab';
import { dibujaInstante } from '../lab/anim';
import type { AnimLab, DatosLab, MetaLab, ResultadoLab } from '../lab/tipos';
import { type BarraAnim, hazBarra, muestraBarra } from './barra';
import { Reloj, VELOCIDADES } from './reloj';

/** How much of the drawing has to be on the screen. */
const A_LA_VISTA = 0.05;

/**
 * A laboratory that moves by itself and stores nothing of it. Each frame draws the `anim` of its last result at another
 * instant; nothing is calculated or typeset meanwhile. What depends on the moment before is moved on in `alFotograma`,
 * which comes first, and which alone moves a result that is `vivo` without an `anim`. It rests when nobody can see it.
 */
export abstract class LabAnimado<D extends DatosLab = DatosLab, M extends MetaLab = MetaLab> extends LabRegion<D, M> {
  static readonly Reloj = Reloj;
  static readonly VELOCIDADES: readonly number[] = VELOCIDADES;

  _vel = 1;
  /** Model time, in seconds. Laboratories may set it. */
  _tAnim = 0;
  /** The frame that was asked for; null while it rests. */
  _raf: number | null = null;
  _barras: BarraAnim[] = [];
  /** Nothing starts it by itself; at first so for who asked the system for less movement. */
  _pausaUsuario = globalThis.matchMedia?.('(prefers-reduced-motion: reduce)').matches ?? false;
  _visible = true;
  _vivo = false;
  private readonly reloj = new Reloj();
  private mira: IntersectionObserver | null = null;
  private readonly alOcultar = (): void => (document.hidden ? this.para() : this._quizaArranca());

  /** `dt` model seconds later, at `t`: moves the objects of the last result in place. */
  alFotograma?(dt: number, t: number): void;
  /** The time was set back to 0. */
  alReiniciar?(): void;
  /** What the bar tells; without it, the `lectura` of the `anim`. */
  lecturaBarra?(): string;

  /** An `anim` that ends begins again. */
  override instanteDe({ tf }: AnimLab): number {
    return tf > 0 && Number.isFinite(tf) ? this._tAnim % tf : this._tAnim;
  }

  override render(): void {
    super.render();
    document.addEventListener('visibilitychange', this.alOcultar);
  }

  override construyeCuerpo(): void {
    this.para();
    this._barras = [];
    super.construyeCuerpo();
    const { ui } = this;
    if (!ui?.stage || this.pestanaActual().dibujo !== 'plano') return;
    (ui.paleta ?? ui.stage).after(this.creaBarra(false).raiz);
    this._miraVisible();
    this.ponBarras();
  }

  override pinta(res: ResultadoLab | null): void {
    super.pinta(res);
    this._vivo = Boolean((res?.vivo || res?.anim) && !res.error);
    if (this._vivo) this._quizaArranca();
    else this.para();
    this.ponBarras();
  }

  override ampliar(): void {
    super.ampliar();
    const G = this._grande;
    if (!G || G.barraAnim) return;
    G.barraAnim = this.creaBarra(true).raiz;
    const cab = G.raiz.querySelector('.torv-lab-grande-cab');
    cab?.insertBefore(G.barraAnim, cab.querySelector('.torv-lab-grande-hueco'));
    this.ponBarras();
    this._quizaArranca();
  }

  override cerrarGrande(): void {
    const suya = this._grande?.barraAnim;
    this._barras = this._barras.filter((b) => b.raiz !== suya);
    super.cerrarGrande();
    if (!this._visible) this.para();
  }

  protected override beforeUnmount(): void {
    this.para();
    document.removeEventListener('visibilitychange', this.alOcultar);
    this.mira?.disconnect();
    this.mira = null;
    this._barras = [];
    super.beforeUnmount();
  }

  /** Starts it unless the user paused it or nobody could see it. */
  _quizaArranca(): void {
    if (!this._pausaUsuario && !document.hidden && (this._visible || this._grande)) this.anima();
  }

  anima(): void {
    if (this._raf !== null || !this.puede) return;
    this.reloj.arranca();
    this._raf = requestAnimationFrame((ts) => this.alLlegar(ts));
    this.ponBarras();
  }

  para(): void {
    if (this._raf === null) return;
    cancelAnimationFrame(this._raf);
    this._raf = null;
    this.ponBarras();
  }

  private get puede(): boolean {
    return this._vivo && !this._muerto && this.ui !== null;
  }

  private alLlegar(ts: number): void {
    if (this._raf === null) return;
    if (!this.puede) {
      this.para();
      return;
    }
    const dt = this.reloj.paso(ts, this._vel);
    this._tAnim += dt;
    // asked for before the hook runs, which may stop it
    this._raf = requestAnimationFrame((siguiente) => this.alLlegar(siguiente));
    if (dt > 0) this.fotograma(dt);
  }

  fotograma(dt: number): void {
    try {
      this.alFotograma?.(dt, this._tAnim);
      this.redibuja();
    } catch (error) {
      this.para();
      console.error('La animación se detuvo', this.type, error);
    }
  }

  redibuja(): void {
    const anim = this._res?.anim;
    if (anim) dibujaInstante(this, this.instanteDe(anim));
    else for (const plano of [this.plano, this.planoGrafica, this._grande?.plano]) plano?.redraw();
    this.ponBarras();
  }

  creaBarra(enGrande: boolean): BarraAnim {
    const { VELOCIDADES: velocidades } = this.constructor as typeof LabAnimado;
    const barra = hazBarra(
      {
        alterna: () => {
          this._pausaUsuario = this._raf !== null;
          if (this._pausaUsuario) this.para();
          else this.anima();
        },
        reinicia: () => {
          this._tAnim = 0;
          this.alReiniciar?.();
          this.redibuja();
        },
        ponVelocidad: (v) => {
          this._vel = velocidades.includes(v) ? v : 1;
          this.ponBarras();
        },
      },
      velocidades,
      enGrande,
    );
    this._barras.push(barra);
    return barra;
  }

  private lectura(): string {
    try {
      const anim = this._res?.anim;
      return cientificaVolada(this.lecturaBarra?.() ?? anim?.lectura?.(this.instanteDe(anim)) ?? '');
    } catch {
      return '';
    }
  }

  ponBarras(): void {
    const estado = { vivo: this._vivo, corre: this._raf !== null, vel: this._vel, lectura: this.lectura() };
    for (const barra of this._barras) muestraBarra(barra, estado);
  }

  /** Watches whether the drawing is on the screen. */
  _miraVisible(): void {
    this.mira?.disconnect();
    this.mira = new IntersectionObserver(
      (avisos) => {
        this._visible = avisos.at(-1)?.isIntersecting ?? true;
        if (this._visible) this._quizaArranca();
        else if (!this._grande) this.para();
      },
      { threshold: A_LA_VISTA },
    );
    this.mira.observe(this.ui!.stage!);
  }
}
