import { esPapel } from '../../../kits/dom';
import { ponInstante } from '../anim';
import { Escena3D } from '../escena3d/escena';
import { Espacio } from '../escena3d/espacio';
import { pintaGrande } from '../grande/ventana';
import type { LabRegion } from '../region';
import type { ResultadoLab } from '../tipos';
import { Escriba, tardia } from './escriba';
import { pintaError } from './salida';
import { quieto } from './sosten';

/** What a laboratory shows of its results: texts, plane, graph and scene, and what arrives late. */
export class Obra {
  readonly escriba: Escriba;
  /** The drawing in space of a result's `espacio`. */
  espacio: Espacio | null = null;
  private escena: Escena3D | null = null;
  /** What stands in the card is the result of whole fields. */
  private entera = false;
  /** It stays there, although a field says something else by now. */
  deAntes = false;
  /** Moves with each painting, so that a late part knows whether its result is still there. */
  private vez = 0;
  /** The painting whose late part is awaited. */
  private esperada = -1;

  /** What arrived late last, and the painting that shows it. */
  private llegada: { vez: number; parte: Partial<ResultadoLab> } | null = null;

  constructor(private readonly lab: LabRegion) {
    this.escriba = new Escriba(lab);
  }

  get empezada(): boolean {
    return this.vez > 0;
  }

  /** Part of what it shows is still on its way. */
  get aunCalcula(): boolean {
    return this.esperada === this.vez || this.escriba.aMedias;
  }

  /** What is still awaited belongs to a result that is gone. */
  caduca(): void {
    this.vez++;
  }

  pinta(res: ResultadoLab): void {
    const { lab } = this;
    const { ui } = lab;
    if (!ui) return;
    if (this.aMedias(res)) return;
    this.conLoLlegado(res);
    if (res.anim) ponInstante(res, lab.instanteDe(res.anim));
    const p = lab.pestanaActual();
    this.vez++;
    if (res.pendiente) void this.espera(res);
    this.escriba.escribe(res);
    lab.edicion.marca(res.error);
    if (p.dibujo === 'plano') {
      lab.pintaPlano(res, p);
      if (ui.host2) lab.pintaGrafica(res.grafica);
    } else if (p.dibujo === '3d' && ui.host) this.pintaEscena(res, ui.host);
    if (lab._grande) pintaGrande(lab, lab._grande, res);
  }

  /**
   * A field that is half typed says what is wrong with it. What stood in the card stays there, faint, until the field is
   * left or right: else the whole card would collapse and come back between two words.
   */
  private aMedias({ error }: ResultadoLab): boolean {
    const { lab } = this;
    const siguen = error !== undefined && error !== '' && this.entera && lab.escribiendo;
    if (!siguen) this.entera = !error;
    this.deAntes = siguen;
    for (const [raiz, cajas] of [
      [lab.ui!.cuerpo, lab.ui!],
      [lab._grande?.raiz, lab._grande?.ui],
    ] as const) {
      raiz?.classList.toggle('es-a-medias', siguen);
      if (siguen && cajas) quieto(lab, () => pintaError(cajas, error));
    }
    if (!siguen) return false;
    this.vez++;
    lab.edicion.marca(error);
    return true;
  }

  /** Paper does not wait: the same result in its colours keeps what had arrived. */
  private conLoLlegado(res: ResultadoLab): void {
    const { llegada } = this;
    if (!res.pendiente || !llegada || llegada.vez !== this.vez || !esPapel()) return;
    delete res.pendiente;
    Object.assign(res, llegada.parte);
    llegada.vez++;
  }

  private pintaEscena(res: ResultadoLab, host: HTMLElement): void {
    if (res.escena3d) {
      this.escena ??= new Escena3D(this.lab, host);
      this.escena.pinta(res);
    } else if (res.espacio || this.espacio) {
      this.espacio ??= new Espacio(host);
      this.espacio.pinta(res.espacio);
    }
  }

  /** Lays over the result what arrives later, unless another has taken its place. */
  private async espera(res: ResultadoLab): Promise<void> {
    const { lab, vez } = this;
    const { pendiente } = res;
    delete res.pendiente;
    this.esperada = vez;
    const parte = await tardia(res, pendiente);
    if (!lab.ui || lab._muerto || vez !== this.vez) return;
    lab._res = { ...res, ...parte };
    lab.pinta(lab._res);
    this.llegada = { vez: this.vez, parte };
  }

  /** Takes the drawings away; the next result makes new ones. */
  suelta(): void {
    const { lab } = this;
    this.entera = false;
    for (const dibujo of [lab.plano, lab.planoGrafica]) {
      try {
        dibujo?.destroy();
      } catch (error) {
        console.warn('Un plano no se soltó del todo', lab.type, error);
      }
    }
    lab.plano = null;
    lab.planoGrafica = null;
    this.escena?.destruye();
    this.escena = null;
    this.espacio?.destruye();
    this.espacio = null;
  }
}
