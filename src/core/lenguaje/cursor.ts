import type { Motivo } from '../comun/errores';
import { ErrorLectura, type Ficha, fichas } from './lexico';

/** A place in a text cut into pieces: what stands there, how to go on, and how to complain about it. */
export class Cursor {
  protected readonly fichas: Ficha[];
  protected i = 0;

  constructor(protected readonly texto: string) {
    this.fichas = fichas(texto);
  }

  get actual(): Ficha {
    return this.fichas[this.i]!;
  }

  mira(n: number): Ficha {
    return this.fichas[Math.min(this.i + n, this.fichas.length - 1)]!;
  }

  avanza(): Ficha {
    return this.fichas[this.i++]!;
  }

  es(op: string, ficha = this.actual): boolean {
    return ficha.type === 'op' && ficha.value === op;
  }

  /** Steps over the operator when it comes next. */
  toma(op: string): boolean {
    if (!this.es(op)) return false;
    this.i++;
    return true;
  }

  espera(op: string): void {
    if (this.toma(op)) return;
    const { type } = this.actual;
    this.falla(
      `Esperaba «${op}» y ${type === 'end' ? 'el texto se acaba antes' : `encontré «${this.escrita()}»${this.pistaDecimal()}`}`,
      { clase: 'esperaba-otro', signo: this.actual.value },
    );
  }

  falla(mensaje: string, motivo?: Motivo): never {
    throw new ErrorLectura(mensaje, this.actual.pos, motivo);
  }

  /** The rest of the line as written, or null. */
  resto(): string | null {
    return this.texto.slice(this.actual.pos).trim() || null;
  }

  acabo(): boolean {
    return this.actual.type === 'end';
  }

  alFinal(): void {
    if (this.acabo()) return;
    this.falla(`Sobra texto al final: «${this.resto()}»${this.pistaDecimal()}`, {
      clase: 'sobra',
      signo: this.actual.value,
    });
  }

  /** How to write the decimal, where a comma stands between two numbers. */
  private pistaDecimal(): string {
    const [previa, siguiente] = [this.fichas[this.i - 1], this.mira(1)];
    if (!this.es(',') || previa?.type !== 'num' || siguiente.type !== 'num') return '';
    // 1.000,5 has the thousands apart too
    const entera = previa.value.replace(/^(\d{1,3})\.(\d{3})$/, '$1$2');
    return `. En la hoja el decimal va con PUNTO: ${entera}.${siguiente.value}`;
  }

  /** The current piece as the user wrote it. */
  protected escrita(): string {
    const { pos, value } = this.actual;
    return this.texto.slice(pos, this.mira(1).pos).trim() || value;
  }
}
