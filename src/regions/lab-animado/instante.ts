import type { RegionRecord } from '../../core/documento/tipos';
import { cientificaVolada } from '../../core/evaluador/frase';
import { esObjeto } from '../../core/hoja';
import { acota } from '../../kits/comun';
import { TORV } from '../../torv';
import type { OrigenCambio } from '../base';
import { LabRegion } from '../lab';
import { comienzo, dibujaInstante, objetosEn } from '../lab/anim';
import { cif } from '../lab/numeros';
import type { AnimLab, DatosLab, MetaLab, ObjetoPlano, ResultadoLab } from '../lab/tipos';
import { type BarraInstante, HABITOS, hazBarraInstante, muestraInstante, type TextosBarra } from './instante-barra';
import { Reloj, VELOCIDADES } from './reloj';

export interface DatosInstante extends DatosLab {
  /** Where the user left the slider of each tab, in model seconds. */
  tAnim?: Record<string, number>;
}

const MAX_T = 1e9;
/** Real seconds of a motion that can be followed, and of one that shows itself best. */
const [MIN_DURA, MAX_DURA, BUENA_DURA] = [0.5, 300, 6];
/** So near its end, it starts again. */
const FIN = 1e-12;

/** What was stored of each tab's slider, without what no slider can have left. */
function saneaInstantes(v: unknown, { pestanas }: MetaLab): Record<string, number> {
  if (!esObjeto(v)) return {};
  const suyos = pestanas.map(({ id }) => [id, v[id]] as const);
  return Object.fromEntries(
    suyos.filter((par): par is [string, number] => {
      const t = par[1];
      return typeof t === 'number' && t >= 0 && t <= MAX_T;
    }),
  );
}

/**
 * A laboratory whose `anim` waits for ▶ and has a slider. The instant at which the user leaves the slider is stored, one
 * undo step each time; playing stores nothing.
 */
export abstract class LabInstante<
  D extends DatosInstante = DatosInstante,
  M extends MetaLab = MetaLab,
> extends LabRegion<D, M> {
  static readonly BARRA: TextosBarra = {
    clase: 'con',
    vuelve: 'Volver al principio',
    instante: 'Instante de la animación',
    paso: 'Instante de la animación',
    cifras: 8,
  };
  static readonly VELOCIDADES: readonly number[] = VELOCIDADES;

  static override validateData(r: RegionRecord, avisa?: (texto: string) => void): DatosInstante {
    // biome-ignore lint/complexity/noThisInStatic: tabs and fields are those of each laboratory
    return { ...LabRegion.validateData.call(this, r, avisa), tAnim: saneaInstantes(r.tAnim, this.META) };
  }

  /** The instant that is shown, in model seconds; NaN until something moves. */
  _t = Number.NaN;
  _anim: AnimLab | null = null;
  /** The `claveVista` that came with it. */
  private claveAnim: string | number | undefined;
  /** The frame that was asked for; null while it stands still. */
  _reloj: number | null = null;
  _vel = 1;
  private velElegida = false;
  _barras: BarraInstante[] = [];
  private readonly reloj = new Reloj();
  private enMano = false;
  private readonly alOcultar = (): void => {
    if (document.hidden) this.para();
  };

  private get clase(): typeof LabInstante {
    return this.constructor as typeof LabInstante;
  }

  /** Model seconds for each real one, of a motion that lasts `tf`. */
  ritmo(_tf: number): number {
    return 1;
  }

  // --- the instant ---------------------------------------------------------------------------------------------

  override instanteDe(anim: AnimLab): number {
    const t = Number.isFinite(this._t) ? this._t : (this.tGuardado() ?? comienzo(anim));
    return acota(t, 0, anim.tf);
  }

  /** Where the user left the slider of this tab. */
  tGuardado(): number | undefined {
    return this.data.tAnim?.[this.pestana];
  }

  objetosEn(t: number): ObjetoPlano[] {
    return this._anim ? objetosEn(this._anim, t) : [];
  }

  /** Brings the drawing to an instant. */
  ponT(t: number): void {
    if (!this._anim) return;
    this._t = acota(t, 0, this._anim.tf);
    this.dibujaCabezal();
  }

  /** Draws the instant of now, and nothing else. */
  dibujaCabezal(): void {
    if (!this._anim || this._muerto || !this.ui) return;
    dibujaInstante(this, this._t);
    this.ponBarras();
  }

  /** Stores the instant, as an undo step. */
  guardaT(): void {
    if (!this._anim || this._muerto) return;
    const { paso, cifras } = this.clase.BARRA;
    const t = Number(this._t.toPrecision(cifras));
    if (this.data.tAnim?.[this.pestana] === t) return;
    // what is still being typed was done before
    this._commitNow();
    this.comoPropio(() => this.commit({ tAnim: { ...this.data.tAnim, [this.pestana]: t } } as Partial<D>, paso));
  }

  protected override alCambiar(claves: ReadonlySet<string>, antes: Readonly<D>, origen: OrigenCambio): boolean {
    const calcula = super.alCambiar(claves, antes, origen);
    if (claves.has('tAnim') && origen !== 'propio') {
      this.para();
      if (this._anim) this.ponT(this.tGuardado() ?? comienzo(this._anim));
    }
    return calcula;
  }

  // --- the clock -----------------------------------------------------------------------------------------------

  /** Plays, or pauses. At the end it starts again. */
  anima(): void {
    if (this._reloj !== null) {
      this.para();
      return;
    }
    if (!this._anim || this._muerto || !this.ui) return;
    if (this.paletaAbierta()) {
      TORV.App?.toast('Cierra la paleta de estilos para animar.', { tipo: 'info', ms: 2200 });
      return;
    }
    this.eligeRitmo(this._anim.tf);
    if (this._t >= this._anim.tf - FIN) this._t = 0;
    this.reloj.arranca();
    this.pideFotograma();
    this.ponBarras();
  }

  /** Over in the blink of an eye, or so slow that it seems to stand still? The speed at which a motion is followed best. */
  private buenRitmo(tf: number, ahora: number): number {
    const dura = (vel: number): number => tf / (this.ritmo(tf) * vel);
    if (!(tf > 0) || (dura(ahora) >= MIN_DURA && dura(ahora) <= MAX_DURA)) return ahora;
    const lejos = (vel: number): number => Math.abs(Math.log(dura(vel) / BUENA_DURA));
    return this.clase.VELOCIDADES.reduce((a, b) => (lejos(b) < lejos(a) ? b : a));
  }

  /** Takes that speed, unless the user has chosen one: then it only tells of a better one. */
  private eligeRitmo(tf: number): void {
    if (!this.velElegida) {
      this._vel = this.buenRitmo(tf, 1);
      return;
    }
    const mejor = this.buenRitmo(tf, this._vel);
    if (mejor === this._vel) return;
    const dura = cif(tf / (this.ritmo(tf) * this._vel), 2);
    const aviso = `A esta velocidad dura ${dura} s: se sigue mejor a ${cif(mejor, 3)}×.`;
    TORV.App?.toast(aviso, { tipo: 'info', ms: 4000 });
  }

  para(): void {
    if (this._reloj === null) return;
    cancelAnimationFrame(this._reloj);
    this._reloj = null;
    this.ponBarras();
  }

  private pideFotograma(): void {
    this._reloj = requestAnimationFrame((ts) => this.alLlegar(ts));
  }

  private alLlegar(ts: number): void {
    const { _anim: anim } = this;
    if (this._reloj === null) return;
    if (!anim || this._muerto || !this.ui || this.paletaAbierta()) {
      this.para();
      return;
    }
    const t = this._t + this.reloj.paso(ts, this._vel) * this.ritmo(anim.tf);
    if (t < anim.tf) this.pideFotograma();
    else this._reloj = null;
    this._t = Math.min(t, anim.tf);
    try {
      this.dibujaCabezal();
    } catch (error) {
      this.para();
      console.error('La animación se detuvo', this.type, error);
    }
  }

  /** The styles of the drawing are being chosen: new objects with each frame would take them away. */
  protected paletaAbierta(): boolean {
    return [this.plano, this._grande?.plano].some((plano) => plano?.paletaAbierta());
  }

  // --- the card ------------------------------------------------------------------------------------------------

  override render(): void {
    super.render();
    document.addEventListener('visibilitychange', this.alOcultar);
  }

  /** Whether the open tab has something that moves, and with it a bar. */
  protected seAnima(): boolean {
    return this.pestanaActual().dibujo === 'plano';
  }

  override construyeCuerpo(): void {
    this.para();
    this._barras = [];
    this._anim = null;
    this._t = Number.NaN;
    this.velElegida = false;
    super.construyeCuerpo();
    const { ui } = this;
    if (!ui?.stage || !this.seAnima()) return;
    // right under the drawing, and the graph that it also moves comes next
    ui.stage.after(...[ui.paleta, this.creaBarra(false).raiz].filter((parte) => parte !== null));
    this.ponBarras();
  }

  override pinta(res: ResultadoLab | null): void {
    const anim = res?.anim && !Number.isNaN(res.anim.tf) ? res.anim : null;
    if (anim) this.tomaAnim(anim, res!);
    else {
      this.para();
      this._anim = null;
    }
    const vista = (): string => JSON.stringify(this.plano?.getView());
    const antes = vista();
    super.pinta(res);
    // what was placed for the view before it lies elsewhere in this one
    if (anim && vista() !== antes) dibujaInstante(this, this._t);
    this.ponBarras();
  }

  private tomaAnim(anim: AnimLab, { claveVista }: ResultadoLab): void {
    const otro = !this._anim || claveVista !== this.claveAnim;
    if (otro && HABITOS[this.clase.BARRA.clase].reempieza) this._t = Number.NaN;
    this._anim = anim;
    this.claveAnim = claveVista;
    this._t = this.instanteDe(anim);
    if (!this.velElegida && this._reloj === null) this.eligeRitmo(anim.tf);
  }

  override ampliar(): void {
    this.para();
    super.ampliar();
    const G = this._grande;
    if (!G || G.barraFis || !this.seAnima()) return;
    G.barraFis = this.creaBarra(true).raiz;
    const cab = G.raiz.querySelector('.torv-lab-grande-cab');
    cab?.insertBefore(G.barraFis, cab.querySelector('.torv-lab-grande-hueco'));
    this.ponBarras();
  }

  override cerrarGrande(): void {
    const suya = this._grande?.barraFis;
    if (suya) this.para();
    this._barras = this._barras.filter((b) => b.raiz !== suya);
    super.cerrarGrande();
  }

  protected override beforeUnmount(): void {
    this.para();
    document.removeEventListener('visibilitychange', this.alOcultar);
    this._barras = [];
    super.beforeUnmount();
  }

  // --- the bars ------------------------------------------------------------------------------------------------

  creaBarra(enGrande: boolean): BarraInstante {
    const { BARRA, VELOCIDADES: velocidades } = this.clase;
    const barra = hazBarraInstante(
      {
        anima: () => this.anima(),
        vuelve: () => {
          this.para();
          this.ponT(0);
        },
        lleva: (parte) => {
          if (!this._anim) return;
          this.enMano = true;
          this.para();
          this.ponT(this._anim.tf * parte);
        },
        suelta: () => {
          this.enMano = false;
          this.guardaT();
        },
        ponVelocidad: (v) => {
          this._vel = velocidades.includes(v) ? v : 1;
          this.velElegida = true;
          this.ponBarras();
        },
      },
      BARRA,
      velocidades,
      enGrande,
    );
    this._barras.push(barra);
    return barra;
  }

  private lectura(anim: AnimLab, t: number): string {
    const { conVelocidad } = HABITOS[this.clase.BARRA.clase];
    let texto: string;
    try {
      texto = anim.lectura?.(t) ?? '';
    } catch {
      texto = conVelocidad ? `t = ${cif(t, 4)} s` : '';
    }
    return cientificaVolada(conVelocidad ? `${texto} · ${cif(this._vel, 3)}×` : texto);
  }

  ponBarras(): void {
    const { _anim: anim } = this;
    const t = Number.isFinite(this._t) ? this._t : 0;
    const parte = anim && (anim.tf > 0 ? t / anim.tf : 0);
    const lectura = anim ? this.lectura(anim, t) : '—';
    const estado = { parte, corre: this._reloj !== null, vel: this._vel, lectura };
    for (const barra of this._barras) muestraInstante(barra, estado, this.enMano);
  }
}
