import { motivoDe } from '../../kits/comun';
import { enClaro } from '../../kits/dibujo/tema';
import { el, esSafari, oyentes, repinta, sigueTamano, vigilaAspecto } from '../../kits/dom';
import { INICIAL, orbitada, saneaCamara } from './camara';
import { conDedos } from './dedos';
import { conMemoria, type HostMotor, type Motor3D } from './motor';
import type { Caja } from './sostiene';
import type { Camara, DatosPlot3D, Formato, Serie3D } from './tipos';
import { construyeDisposicion, temaDe, trazasMotor3D } from './traduce';

/** Pages may hold 16 pictures of this kind; laboratories and copies need some too. */
const MAX_VIVOS = 8;
const CONFIG = {
  responsive: false,
  displaylogo: false,
  displayModeBar: false,
  scrollZoom: false,
  doubleClick: 'reset',
};
/** In Safari a scene at rest for so long is a picture of itself. */
const REPOSO = 800;
/** Smaller, the package draws nothing. */
const MINIMO = 20;

export interface DuenaLienzo {
  /** What is drawn now. */
  escena(): { datos: DatosPlot3D; series: readonly Serie3D[]; camara: Camara | null; caja: Caja | null };
  /** The user turned the scene. */
  alGirar(camara: Camara): void;
  /** Two fingers on the scene. */
  acerca(f: number): void;
  alFallar(texto: string): void;
}

const vivos = new Set<Lienzo>();

/** How far from the middle of the window. */
function lejos({ el: nodo }: Lienzo): number {
  const { top, bottom } = nodo.getBoundingClientRect();
  return Math.abs((top + bottom - innerHeight) / 2);
}

/** A chart in space. Far from what the user looks at, it is a picture of itself. */
export class Lienzo {
  readonly el: HTMLElement;
  private readonly host: HostMotor = el('div', { class: 'torv-p3-host torv-interactive' });
  private readonly foto = el('img', { class: 'torv-p3-foto', alt: '', hidden: true });
  /** What the paper gets: the package cannot paint the scene anew while the page is being printed. */
  private readonly papel = el('img', { class: 'torv-p3-papel', alt: '', hidden: true });
  private readonly vida = oyentes();
  private readonly luego = repinta(() => this.pintaYa());
  private oye = false;
  private enPapel = false;
  private reposo: ReturnType<typeof setTimeout> | undefined;

  constructor(
    private readonly motor: Motor3D,
    private readonly duena: DuenaLienzo,
  ) {
    this.el = el('div', { class: 'torv-p3-lienzo', role: 'img' }, this.papel, this.host, this.foto);
    this.vida.alAcabar(
      vigilaAspecto(({ cambio, enPapel }) => {
        this.enPapel = enPapel;
        if (cambio === 'tema' || (cambio === 'papel' && !enPapel)) this.pinta();
      }),
    );
    const mira = new IntersectionObserver(([v]) => v?.isIntersecting && this.despierta(), { rootMargin: '200px' });
    mira.observe(this.el);
    this.vida.alAcabar(() => mira.disconnect());
    sigueTamano(this.el, this.vida, () => this.pinta());
    this.vida.en(this.el, 'pointerenter', () => this.revive());
    this.vida.en(this.el, 'pointerleave', () => this.descansa());
    this.vida.alAcabar(() => this.enVela());
    conDedos(this.host, this.vida, {
      orbita: (lado, arriba) => {
        const camara = orbitada(duena.escena().camara ?? INICIAL, lado, arriba);
        duena.alGirar(camara);
        this.mira(camara);
      },
      acerca: (f) => duena.acerca(f),
    });
  }

  /** With the next frame. */
  pinta(): void {
    if (vivos.has(this)) this.luego();
  }

  private despierta(): void {
    if (vivos.has(this) || this.vida.signal.aborted) return;
    vivos.add(this);
    if (vivos.size > MAX_VIVOS) {
      const otros = [...vivos].filter((l) => l !== this);
      void otros.reduce((a, b) => (lejos(b) > lejos(a) ? b : a)).duerme();
    }
    this.luego();
  }

  private async duerme(): Promise<void> {
    vivos.delete(this);
    try {
      const src = await this.imagen('png', 1);
      if (vivos.has(this) || this.vida.signal.aborted) return;
      this.foto.src = src;
      this.foto.hidden = false;
    } finally {
      if (!vivos.has(this)) this.suelta();
    }
  }

  /** No picture of what was there before takes the scene's place. */
  private enVela(): void {
    clearTimeout(this.reposo);
    this.reposo = undefined;
  }

  /** The scene itself, in place of its picture at rest. */
  private revive(): void {
    this.enVela();
    if (!this.host.hidden) return;
    this.host.hidden = false;
    this.foto.hidden = vivos.has(this);
  }

  /** Nobody turns it now: soon its picture takes its place, so that the paper is sharp again. */
  private descansa(): void {
    this.enVela();
    if (esSafari() && vivos.has(this)) this.reposo = setTimeout(() => void this.retrata(), REPOSO);
  }

  private async retrata(): Promise<void> {
    const turno = this.reposo;
    const enUso = (): boolean => this.el.matches('.torv-selected *, :hover');
    const src = enUso() ? '' : await this.imagen('png').catch(() => '');
    if (turno !== this.reposo || !vivos.has(this)) return;
    if (!src || enUso()) return this.descansa();
    this.foto.src = src;
    this.foto.hidden = false;
    this.host.hidden = true;
  }

  private suelta(): void {
    this.motor.purge(this.host);
    this.oye = false;
  }

  private pintaYa(): void {
    const { clientWidth: width, clientHeight: height } = this.el;
    if (width < MINIMO || height < MINIMO || !vivos.has(this)) return;
    // the picture for the paper stays until the paper has it
    if (this.enPapel && !this.papel.hidden) return;
    const { datos, series, camara, caja } = this.duena.escena();
    const tema = temaDe(this.el);
    this.papel.hidden = true;
    this.host.hidden = false;
    this.enVela();
    try {
      const trazas = trazasMotor3D(datos, series, tema, caja);
      const disposicion = { ...construyeDisposicion(datos.opts, camara, tema, caja), width, height };
      const hecho = conMemoria(() => this.motor.react(this.host, trazas, disposicion, CONFIG));
      void hecho.then(
        () => {
          this.foto.hidden = true;
          this.descansa();
        },
        (error) => this.falla(error),
      );
      this.escucha();
    } catch (error) {
      this.falla(error);
    }
  }

  private falla(error: unknown): void {
    this.duena.alFallar(`El motor 3D no pudo dibujar: ${motivoDe(error)}`);
  }

  private escucha(): void {
    if (this.oye || !this.host.on) return;
    this.oye = true;
    this.host.on('plotly_relayout', (cambios) => {
      const camara = saneaCamara(cambios['scene.camera']);
      if (camara) this.duena.alGirar(camara);
    });
  }

  /** Only the camera: many times cheaper than painting. */
  mira(camara: Camara): void {
    if (!vivos.has(this) || !this.oye) return;
    this.revive();
    this.descansa();
    const { proyeccion } = this.duena.escena().datos.opts;
    void this.motor.relayout(this.host, { 'scene.camera': { ...camara, projection: { type: proyeccion } } });
  }

  /** All that the package needs for a picture, in the colours that the chart has now, or in those of white paper. */
  private figura(claro: boolean): Parameters<Motor3D['toImage']>[0] {
    const { datos, series, camara, caja } = this.duena.escena();
    const hace = (lugar: Element): Record<string, unknown> => {
      const tema = temaDe(lugar);
      const disposicion = construyeDisposicion(datos.opts, camara, tema, caja);
      // the page's own letters do not reach into a picture, and others would not fit the room of these
      const font = { ...(disposicion.font as object), family: 'sans-serif' };
      const layout = { ...disposicion, font, paper_bgcolor: tema.superficie };
      return { data: trazasMotor3D(datos, series, tema, caja), layout };
    };
    return claro ? enClaro(this.el, hace) : hace(this.el);
  }

  /** The chart as the address of a picture. */
  imagen(format: Formato, scale = 2, claro = false): Promise<string> {
    const { clientWidth: width, clientHeight: height } = this.el;
    return this.motor.toImage(this.figura(claro), { format, width: width || 520, height: height || 400, scale });
  }

  /** Makes the picture that is printed and put into documents; it holds until something changes. */
  async preparaPapel(): Promise<void> {
    if (!this.papel.hidden) return;
    this.papel.src = await this.imagen('png', 2, true);
    await this.papel.decode();
    this.papel.hidden = false;
  }

  /** The picture for documents; until it is made, what is in sight. */
  instantanea(): string {
    if (!this.papel.hidden) return this.papel.src;
    const lienzo = this.host.querySelector('canvas');
    return lienzo && this.foto.hidden ? lienzo.toDataURL('image/png') : this.foto.src;
  }

  destruye(): void {
    this.vida.termina();
    this.luego.cancela();
    if (vivos.delete(this)) this.suelta();
    this.el.remove();
  }
}
