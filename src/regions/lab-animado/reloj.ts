/** The most real time that one frame may bring, in seconds: after a pause the model does not catch up. */
const TOPE = 0.05;

/** Model seconds for each real one. */
export const VELOCIDADES: readonly number[] = [0.25, 0.5, 1, 2, 4];

/** Tells how far a model moves with each frame. */
export class Reloj {
  /** When the last frame was, in ms; null after a start. */
  ult: number | null = null;

  arranca(): void {
    this.ult = null;
  }

  /** Model seconds for a frame at `ts` ms. The first one after a start only sets the clock. */
  paso(ts: number, vel: number): number {
    if (!Number.isFinite(ts)) return 0;
    const pasado = this.ult === null ? 0 : Math.max(0, (ts - this.ult) / 1000);
    this.ult = ts;
    return Math.min(TOPE, pasado) * (vel > 0 && Number.isFinite(vel) ? vel : 1);
  }
}
