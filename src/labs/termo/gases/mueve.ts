import type { P2 } from '../../../kits/plano/tipos';
import { Gases, type Molecula } from '../../../math/fisica/gases';

const { iniciaMoleculas, pasoMoleculas } = Gases;

/** In widths of the box. */
const R_MOL = 0.014;
const SEMILLA = 7;
/** Over how long hits are counted, in s, and how much a new count weighs. */
const [CUENTA, PESO] = [0.5, 0.35];

/** The molecules in the cylinder, and how often they hit the piston. */
export class CajaGas {
  mols: Molecula[] = [];
  h = 1;
  escala = 1;
  golpes = 0;
  tg = 0;
  tasa = 0;
  /** Where they are on the plane: moved in place. */
  readonly pts: P2[] = [];
  private ancho = 1;
  private origen: P2 = [0, 0];

  /** The box as the last calculation has it. New molecules only when there are more or fewer. */
  ajusta(o: { N: number; h: number; escala: number; ancho: number; origen: P2 }): void {
    if (this.mols.length !== o.N) {
      this.mols = iniciaMoleculas(o.N, o.h, SEMILLA, R_MOL);
      this.pts.length = 0;
      this.tasa = 0;
    } else if (o.h !== this.h) {
      // the gas fills the cylinder at once
      for (const m of this.mols) m.y *= o.h / this.h;
    }
    Object.assign(this, o);
    this.coloca();
  }

  avanza(dt: number): void {
    if (!this.mols.length) return;
    this.golpes += pasoMoleculas(this.mols, dt, this.h, this.escala || 1, R_MOL);
    this.coloca();
    this.tg += dt;
    if (this.tg < CUENTA) return;
    const tasa = this.golpes / this.tg;
    this.tasa = this.tasa ? (1 - PESO) * this.tasa + PESO * tasa : tasa;
    this.golpes = 0;
    this.tg = 0;
  }

  private coloca(): void {
    const [x0, y0] = this.origen;
    for (const [i, m] of this.mols.entries()) {
      const p = (this.pts[i] ??= [0, 0]);
      p[0] = x0 + this.ancho * m.x;
      p[1] = y0 + this.ancho * m.y;
    }
  }
}
