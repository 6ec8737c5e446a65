import { mismosDatos } from '../../kits/comun';
import { type Repinta, repinta } from '../../kits/dom';

/** A pause in typing shows a fresh result; a longer one makes an undo step. */
export const PAUSA_CALCULO = 150;
const PAUSA_PASO = 700;

type Datos = Record<string, unknown>;

export interface AlEscribir {
  calcula(): void;
  guarda(): void;
}

const esObjeto = (v: unknown): boolean => typeof v === 'object' && v !== null;
// Texts are not written out to be compared: one with pictures in it has megabytes.
const igual = (a: unknown, b: unknown): boolean => a === b || (esObjeto(a) && esObjeto(b) && mismosDatos(a, b));

/** What is being typed in a region and is no step yet. */
export class Borrador {
  /** The keys that differ from the record. */
  cambios: Datos = {};
  private relojes: ReturnType<typeof setTimeout>[] = [];
  private porCalcular = false;
  private enFotograma: Repinta | undefined;

  constructor(private readonly al: AlEscribir) {}

  /** There is something to take in. */
  get abierto(): boolean {
    return this.relojes.length > 0 || !this.vacio;
  }

  get vacio(): boolean {
    return Object.keys(this.cambios).length === 0;
  }

  /**
   * Takes what was typed and waits for the pauses. `pausa`: until the result, in ms. `enMano`: a drag whose end takes it
   * in, however long it rests on the way.
   */
  anota(guardado: Datos, parche: Datos, pausa = PAUSA_CALCULO, enMano = false): void {
    const todo = Object.entries({ ...this.cambios, ...parche });
    this.cambios = Object.fromEntries(todo.filter(([clave, valor]) => !igual(valor, guardado[clave])));
    for (const reloj of this.relojes) clearTimeout(reloj);
    this.relojes = enMano ? [] : [setTimeout(this.al.guarda, PAUSA_PASO)];
    this.porCalcular = true;
    if (pausa === 0) (this.enFotograma ??= repinta(() => this.calcula()))();
    else this.relojes.push(setTimeout(() => this.calcula(), pausa));
  }

  /** Another key came, of which the field has not told yet: the result waits for it. */
  aplaza(): void {
    if (!this.porCalcular || this.relojes.length < 2) return;
    clearTimeout(this.relojes.pop());
    this.relojes.push(setTimeout(() => this.calcula(), PAUSA_CALCULO));
  }

  private calcula(): void {
    this.porCalcular = false;
    this.al.calcula();
  }

  /** Ends the wait; whether a result was still to come. */
  para(): boolean {
    const pendiente = this.porCalcular;
    this.enFotograma?.cancela();
    this.porCalcular = false;
    for (const reloj of this.relojes) clearTimeout(reloj);
    this.relojes = [];
    return pendiente;
  }

  /** What another change has settled is no longer being typed. */
  olvida(claves: readonly string[]): void {
    const quedan = Object.entries(this.cambios).filter(([clave]) => !claves.includes(clave));
    this.cambios = Object.fromEntries(quedan);
  }
}
