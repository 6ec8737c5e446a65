import { motivoDe } from '../../../kits/comun';
import type { LabRegion } from '../region';
import type { CajasSalida, ResultadoLab } from '../tipos';
import { pintaSalida } from './salida';
import { sostiene } from './sosten';

/** Between two writings of the results while a hand moves something. */
const PASO = 50;

/**
 * Writes results beside the drawing. While a hand moves something, formulas come at a pace of their own, and the plane
 * stays under the hand whatever grows above it.
 */
export class Escriba {
  private escrita = 0;
  private reloj: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly lab: LabRegion) {}

  /** Long steps are written a few at a time, and the card grows with them. */
  get aMedias(): boolean {
    return this.reloj !== undefined && !this.lab.mano.mueve;
  }

  escribe(res: ResultadoLab): void {
    const { lab } = this;
    const { mano, ui } = lab;
    clearTimeout(this.reloj);
    this.reloj = undefined;
    const ahora = performance.now();
    if (mano.mueve && ahora - this.escrita < PASO) {
      this.sigue();
      return;
    }
    this.escrita = ahora;
    const host = ui?.host;
    const antes = lab._arrastrando ? (mano.altura ?? host?.getBoundingClientRect().top) : undefined;
    mano.altura = undefined;
    const grande = lab._grande?.ui;
    if (ui && !(grande && mano.mueve)) lab._pintaSalida(ui, res);
    if (grande) lab._pintaSalida(grande, res);
    if (host && antes !== undefined) sostiene(host, antes);
  }

  private sigue(): void {
    clearTimeout(this.reloj);
    const { mueve } = this.lab.mano;
    // a hand that is gone meanwhile has calculated once more
    const escribe = (): void => {
      this.reloj = undefined;
      if (mueve === this.lab.mano.mueve) this.escribe(this.lab._res ?? {});
    };
    this.reloj = setTimeout(escribe, mueve ? PASO : 0);
  }

  enCajas(ui: CajasSalida, res: ResultadoLab): void {
    if (!pintaSalida(ui, res, this.lab.mano.mueve)) this.sigue();
  }
}

/** The late part of a result, once it is there. Whatever fails leaves the rest as it is. */
export async function tardia(
  { aviso }: ResultadoLab,
  parte: ResultadoLab['pendiente'],
): Promise<Partial<ResultadoLab>> {
  try {
    return (await parte) ?? {};
  } catch (error) {
    return { aviso: [aviso, `Lo simbólico no llegó: ${motivoDe(error)}`].filter(Boolean).join(' ') };
  }
}
