import { mismosDatos } from '../../../kits/comun';
import { quieto } from '../pinta/sosten';
import type { LabRegion } from '../region';
import type { ObjetoPlano } from '../tipos';
import { siguenVistas } from './sigue';

/** The last result of a drag is painted after the release, and must not make the plane jump either. */
const TRAS_ARRASTRE = 400;

/** The user's hand on the drawings of a laboratory: dragged points and presses become edits of its fields. */
export class Mano {
  /** A point is being dragged. */
  mueve = false;
  /** Where the drawing stood when the hand moved last, in pixels of the screen. */
  altura: number | undefined;
  private reloj: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly lab: LabRegion) {}

  /** Answers whether a field has changed: what rounds to the same text leaves the point in its place. */
  arrastra(id: string, k: number, x: number, y: number | undefined): boolean {
    const { lab } = this;
    if (!lab.alArrastrar || lab._muerto) return false;
    if (!this.mueve) {
      lab._commitNow();
      this.mueve = true;
      lab._arrastrando = true;
      lab._gesto = true;
      this.sujeta(true);
    }
    clearTimeout(this.reloj);
    // asked before the fields change, it costs nothing
    this.altura = lab.ui?.host?.getBoundingClientRect().top;
    const antes = { ...lab.campos };
    lab.alArrastrar(id, k, x, y, lab);
    lab.sincronizaCampos();
    lab.edicion.apunta('Mover un punto', 0);
    return !mismosDatos(antes, lab.campos);
  }

  suelta(): void {
    if (!this.mueve) return;
    const { lab } = this;
    this.mueve = false;
    lab._commitNow();
    // with all that was left out while the hand moved
    lab.recalcula();
    this.reloj = setTimeout(() => {
      this.acaba();
      siguenVistas(lab);
      lab.doc.apartaDebajo(lab);
    }, TRAS_ARRASTRE);
  }

  /**
   * The results keep at least the height that they had when a drag began. What they grow is made up for by scrolling; at
   * the top of the sheet nothing could make up for what they shrink.
   */
  private sujeta(si: boolean): void {
    const { ui } = this.lab;
    if (!ui) return;
    const alto = si ? `${ui.res.offsetHeight}px` : '';
    if (ui.res.style.minHeight !== alto) quieto(this.lab, () => ui.res.style.setProperty('min-height', alto));
  }

  /** Forgets a drag, also one whose release will never come. */
  acaba(): void {
    clearTimeout(this.reloj);
    this.sujeta(false);
    this.mueve = false;
    this.lab._arrastrando = false;
    this.lab._gesto = false;
  }

  /** True when the press did something. */
  toca(x: number, y: number, objeto: ObjetoPlano | null): boolean {
    return this.responde(() => this.lab.alTocar?.(x, y, objeto, this.lab));
  }

  tocaPunto(id: string, k: number): boolean {
    return this.responde(() => this.lab.alTocarPunto?.(id, k, this.lab));
  }

  private responde(hook: () => string | null | undefined): boolean {
    const { lab } = this;
    if (lab._muerto) return false;
    lab._commitNow();
    const etiqueta = hook();
    if (!etiqueta) return false;
    lab.sincronizaCampos();
    lab.confirmar(etiqueta);
    return true;
  }
}
