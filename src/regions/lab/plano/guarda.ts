import { mismosDatos } from '../../../kits/comun';
import type { LabRegion } from '../region';
import type { DibujoPestana } from '../tipos';

/** Changes that follow each other more closely are one undo step. */
const CALMA = 500;
const AJUSTAR = 'Ajustar el dibujo';

/** What the user does to the drawings of a laboratory, on its way into the record. */
export class GuardaDibujo {
  /** Saved state is being shown: what the plane tells of it is no news. */
  aplicando = false;
  private pendiente: { id: string; etiqueta: string; cambios: DibujoPestana } | null = null;
  private reloj: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly lab: LabRegion) {}

  get abierta(): boolean {
    return this.pendiente !== null;
  }

  /** The drawing of a tab as it is now, also what has not reached the record. */
  de(id: string): DibujoPestana {
    const guardado = this.lab.data.plano?.porPestana[id];
    return this.pendiente?.id === id ? { ...guardado, ...this.pendiente.cambios } : { ...guardado };
  }

  anota(cambios: DibujoPestana, etiqueta: string | undefined, id: string): void {
    if (this.aplicando || !this.lab.enHoja) return;
    if (this.pendiente && this.pendiente.id !== id) this.vuelca();
    const antes = this.pendiente;
    this.pendiente = {
      id,
      etiqueta: antes?.etiqueta ?? etiqueta ?? AJUSTAR,
      cambios: { ...antes?.cambios, ...cambios },
    };
    clearTimeout(this.reloj);
    this.reloj = setTimeout(() => this.vuelca(), CALMA);
  }

  vuelca(): void {
    clearTimeout(this.reloj);
    const { lab, pendiente } = this;
    if (!pendiente) return;
    if (!lab.enHoja) {
      this.olvida();
      return;
    }
    // a step made while another is taken back would end what can be made again
    if (lab.mostrando || lab.doc.history.recorriendo) {
      this.reloj = setTimeout(() => this.vuelca());
      return;
    }
    const antes = lab.data.plano?.porPestana ?? {};
    const suyo = { ...antes[pendiente.id], ...pendiente.cambios };
    this.pendiente = null;
    if (mismosDatos(suyo, antes[pendiente.id] ?? {})) return;
    const plano = { porPestana: { ...antes, [pendiente.id]: suyo } };
    lab.comoPropio(() => lab.commit({ plano }, pendiente.etiqueta));
  }

  olvida(): void {
    clearTimeout(this.reloj);
    this.pendiente = null;
  }
}
