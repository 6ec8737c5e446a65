/** Counts the time of an exercise; it keeps it until it is set to zero. */
export class Crono {
  private t0 = 0;
  private acumulado = 0;
  corriendo = false;

  arranca(): void {
    if (this.corriendo) return;
    this.t0 = Date.now();
    this.corriendo = true;
  }

  para(): void {
    this.acumulado = this.ms();
    this.corriendo = false;
  }

  reinicia(): void {
    this.corriendo = false;
    this.acumulado = 0;
  }

  private ms(): number {
    return this.acumulado + (this.corriendo ? Date.now() - this.t0 : 0);
  }

  /** Minutes and seconds: 05:09, and 75:03 after an hour and a quarter. */
  texto(): string {
    const s = Math.floor(this.ms() / 1000);
    return [Math.floor(s / 60), s % 60].map((n) => String(n).padStart(2, '0')).join(':');
  }
}
