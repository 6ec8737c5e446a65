import { vigilaAspecto } from '../../kits/dom';
import { enSuTurno } from '../base/turno';
import { Colores, conColores } from './colores';
import type { LabRegion } from './region';

const PAUSA_TEMA = 60;

/** Colours travel inside results: another theme needs another result, and paper needs it at once. */
export class Aspecto {
  /** The result shown has the colours of another theme. */
  private viejo = false;
  private enPapel = false;
  private reloj: ReturnType<typeof setTimeout> | undefined;
  private suelta: (() => void) | undefined;
  private readonly colores = new Colores(() => this.lab.el);

  constructor(private readonly lab: LabRegion) {}

  vigila(): void {
    this.suelta = vigilaAspecto(({ cambio, enPapel }) => {
      if (cambio === 'letras') return;
      // the theme changes for paper too, and that is told when the pages are cut: what is painted then would be lost
      if (enPapel && this.enPapel) return;
      this.enPapel = enPapel;
      this.olvida();
      clearTimeout(this.reloj);
      if (enPapel) this.lab.recalcula();
      else this.reloj = setTimeout(() => this.pideTurno(), PAUSA_TEMA);
    });
  }

  private pideTurno(): void {
    this.viejo = true;
    enSuTurno(this.lab);
  }

  /** True once for each change of theme. */
  tomaCambio(): boolean {
    const { viejo } = this;
    this.viejo = false;
    return viejo;
  }

  /** The card has another look. */
  olvida(): void {
    this.colores.olvida();
  }

  /** Runs a calculation that asks for colours. */
  con<T>(fn: () => T): T {
    return conColores(this.colores, fn);
  }

  /** What the colours of the drawing are at another place. */
  en(lugar: Element): (color: string) => string {
    return this.colores.en(lugar);
  }

  termina(): void {
    clearTimeout(this.reloj);
    this.suelta?.();
  }
}
