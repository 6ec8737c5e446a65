import { motivoDe } from '../../../kits/comun';
import { descarga, el, oyentes, repinta } from '../../../kits/dom';
import { TORV } from '../../../torv';
import { hazBarra } from '../../plot3d/barra';
import { acercada, INICIAL, orbitada, saneaCamara, VISTAS } from '../../plot3d/camara';
import { conDedos } from '../../plot3d/dedos';
import { cargaMotor3D, conMemoria, type HostMotor, type Motor3D } from '../../plot3d/motor';
import type { Camara } from '../../plot3d/tipos';
import type { LabRegion } from '../region';
import type { ResultadoLab } from '../tipos';
import { Reposo } from './reposo';

/** The package may finish its scene a little after the call that draws it. */
const ASIENTA = 200;

interface Puesta {
  camera?: unknown;
  _scene?: { glplot?: { redraw(): void } };
}
type HostEscena = HostMotor & { _fullLayout?: { width: number; height: number; scene?: Puesta } };

/** Browsers keep 16 scenes alive, and take the oldest away from who goes on using it. */
function sueltaContextos(lienzos: readonly HTMLCanvasElement[]): void {
  for (const lienzo of lienzos) {
    const gl = lienzo.getContext('webgl2') ?? lienzo.getContext('webgl');
    gl?.getExtension('WEBGL_lose_context')?.loseContext();
  }
}

/** Charts in space need some of the 16 too. */
const MAX_VIVAS = 6;
/** The scenes that have a canvas. */
const vivas = new Set<Escena3D>();

function duermeLasLejanas(): void {
  if (vivas.size <= MAX_VIVAS) return;
  const lejos = ({ host }: Escena3D): number => {
    const { top, bottom } = host.getBoundingClientRect();
    return Math.abs((top + bottom - innerHeight) / 2);
  };
  const porCerca = [...vivas].sort((a, b) => lejos(a) - lejos(b));
  for (const s of porCerca.slice(MAX_VIVAS)) if (s.quieta) s.duerme();
}

/**
 * The scene of a "3d" tab: the laboratory draws it, and the user's view of it stays. Far from what the user looks at, where
 * there are many, it is a picture of itself.
 */
export class Escena3D {
  readonly barra = hazBarra('Vista de la escena 3D', {
    acerca: (f) => this.acerca(f),
    inicia: () => {
      this.suya = null;
      this.lleva(this.inicial ?? INICIAL);
    },
    ponVista: (vista) => this.mira(VISTAS[vista][1]),
    exporta: () => void this.exporta(),
  }).el;
  private motor: Motor3D | null = null;
  private inicial: Camara | null = null;
  /** The view that the user chose; the laboratory's own rules while there is none. */
  private suya: Camara | null = null;
  /** The newest result, while the package is on its way. */
  private porPintar: ResultadoLab | null = null;
  private oye = false;
  /** When the package told that all is drawn. */
  private pintada = Number.POSITIVE_INFINITY;
  private enCamino = 0;
  private reloj: ReturnType<typeof setTimeout> | undefined;
  private readonly vida = oyentes();
  /** What it drew last, to draw it again; its picture while it rests. */
  private ultimo: ResultadoLab | null = null;
  private foto: HTMLImageElement | null = null;
  private readonly reposo: Reposo;

  constructor(
    private readonly lab: LabRegion,
    readonly host: HostEscena,
  ) {
    this.barra.classList.add('torv-interactive');
    const redibuja = (): void => host._fullLayout?.scene?._scene?.glplot?.redraw();
    this.reposo = new Reposo(host, () => this.quieta, redibuja, this.vida);
    conDedos(host, this.vida, {
      orbita: (lado, arriba) => this.mira(orbitada(this.actual() ?? INICIAL, lado, arriba)),
      acerca: (f) => this.acerca(f),
    });
    const ajusta = repinta(() => this.ajusta());
    const mira = new ResizeObserver(ajusta);
    mira.observe(host);
    const cerca = new IntersectionObserver(
      ([v]) => v?.isIntersecting && this.foto && this.motor && this.ultimo && this.dibuja(this.motor, this.ultimo),
      { rootMargin: '200px' },
    );
    cerca.observe(host);
    this.vida.alAcabar(() => {
      mira.disconnect();
      cerca.disconnect();
      ajusta.cancela();
      clearTimeout(this.reloj);
    });
  }

  /** The package looks at the room of a scene only when it draws it. */
  private ajusta(): void {
    const { clientWidth: width, clientHeight: height } = this.host;
    const puesto = this.host._fullLayout;
    if (!this.motor || !puesto || !width || (puesto.width === width && puesto.height === height)) return;
    void this.motor.relayout(this.host, { width, height });
  }

  pinta(res: ResultadoLab): void {
    // the package cannot paint anew while the page is being printed: what it has painted stays
    if (matchMedia('print').matches) return;
    if (this.motor) {
      this.dibuja(this.motor, res);
      return;
    }
    const yaPedido = this.porPintar !== null;
    this.porPintar = res;
    if (!yaPedido) void this.carga();
  }

  private async carga(): Promise<void> {
    this.host.classList.add('is-cargando');
    try {
      this.motor = await cargaMotor3D();
      if (!this.vida.signal.aborted && this.porPintar) this.dibuja(this.motor, this.porPintar);
    } catch {
      if (!this.vida.signal.aborted) this.dice('El motor 3D no se pudo cargar (hace falta conexión la primera vez).');
    } finally {
      this.porPintar = null;
      this.host.classList.remove('is-cargando');
    }
  }

  /** A sentence in the place of the scene, until another result draws one. */
  private dice(texto: string): void {
    this.suelta();
    this.host.replaceChildren(el('p', { class: 'torv-lab-sin-escena' }, texto));
  }

  private dibuja(motor: Motor3D, res: ResultadoLab): void {
    this.host.querySelector(':scope > .torv-lab-sin-escena')?.remove();
    duermeLasLejanas();
    vivas.add(this);
    this.reposo.despierta();
    this.pintada = Number.POSITIVE_INFINITY;
    try {
      conMemoria(() => res.escena3d?.(this.host, motor));
    } catch (error) {
      this.dice(`No se pudo dibujar la escena: ${motivoDe(error)}`);
      return;
    }
    this.ultimo = res;
    this.foto?.remove();
    this.foto = null;
    if (!this.barra.isConnected) this.host.after(this.barra);
    this.escucha();
    this.recuerda();
    clearTimeout(this.reloj);
    this.reloj = setTimeout(() => this.asienta(), ASIENTA + 50);
    // drawing the scene anew puts the laboratory's view back
    if (this.suya) this.lleva(this.suya);
  }

  duerme(): void {
    this.reposo.despierta();
    const src = this.host.querySelector('canvas')?.toDataURL();
    this.suelta();
    if (!src) return;
    this.foto = el('img', { class: 'torv-lab-foto', alt: '', src });
    this.host.append(this.foto);
  }

  private suelta(): void {
    vivas.delete(this);
    const lienzos = [...this.host.querySelectorAll('canvas')];
    this.motor?.purge(this.host);
    sueltaContextos(lienzos);
    this.oye = false;
  }

  private actual(): Camara | null {
    return saneaCamara(this.host._fullLayout?.scene?.camera);
  }

  private asienta(): void {
    this.recuerda();
    duermeLasLejanas();
  }

  private recuerda(): void {
    this.inicial ??= this.actual();
  }

  /** The package has ended its work here, and its picture has been on the screen. */
  get quieta(): boolean {
    return this.enCamino === 0 && performance.now() - this.pintada > ASIENTA;
  }

  private escucha(): void {
    if (!this.host.on) this.pintada = performance.now();
    if (this.oye || !this.host.on) return;
    this.oye = true;
    this.host.on('plotly_afterplot', () => {
      this.pintada = performance.now();
      clearTimeout(this.reloj);
      this.reloj = setTimeout(() => this.asienta(), ASIENTA + 50);
    });
    this.host.on('plotly_relayout', (cambios) => {
      if (this.enCamino === 0) this.suya = saneaCamara(cambios['scene.camera']) ?? this.suya;
    });
  }

  private acerca(f: number): void {
    const camara = acercada(this.actual() ?? INICIAL, f);
    if (camara) this.mira(camara);
  }

  private mira(camara: Camara): void {
    this.suya = camara;
    this.lleva(camara);
  }

  /** Turns the scene. What the package tells of it is no choice of the user. */
  private lleva(camara: Camara): void {
    this.reposo.despierta();
    this.enCamino++;
    const llega = (): void => void this.enCamino--;
    this.motor?.relayout(this.host, { 'scene.camera': { ...camara } }).then(llega, llega);
  }

  private async exporta(): Promise<void> {
    const { clientWidth, clientHeight } = this.host;
    const width = Math.max(900, 2 * (clientWidth || 600));
    const height = Math.max(700, 2 * (clientHeight || 450));
    try {
      const src = await this.motor!.toImage(this.host, { format: 'png', width, height });
      descarga(`escena-${this.lab.meta.id}-${this.lab.pestana}.png`, await (await fetch(src)).blob());
    } catch {
      TORV.App?.toast('No se pudo descargar la imagen de la escena.');
    }
  }

  destruye(): void {
    this.vida.termina();
    if (this.motor) this.suelta();
  }
}
