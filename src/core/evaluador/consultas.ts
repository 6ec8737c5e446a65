import { dimEq } from '../unidades/dimension';
import type { Ambito } from './contexto';
import { isQuantity, type Valor } from './valores';

/** What the sheet answered for a name: its value, nothing, or why it has none. */
type Respuesta = Valor | Error | undefined;

const pregunta = (ambito: Ambito | null, nombre: string): Respuesta => {
  try {
    return ambito?.get(nombre);
  } catch (error) {
    return error as Error;
  }
};

const fallo = (e: Error): string => ['masAbajo', 'sinValor'].map((k) => !!(e as never)[k]).join();

/** Another number of the same kind changes no reading; `exacta`: it may, as an exponent does. */
function esComo(antes: Respuesta, ahora: Respuesta, exacta: boolean): boolean {
  if (antes === ahora) return true;
  if (antes instanceof Error) return ahora instanceof Error && fallo(antes) === fallo(ahora);
  if (antes === undefined || ahora === undefined || !isQuantity(antes) || !isQuantity(ahora as Valor)) return false;
  const [a, b] = [antes, ahora as typeof antes];
  if (a.dim !== b.dim && !dimEq(a.dim, b.dim)) return false;
  return exacta && a.isDimensionless() ? a.si === b.si : Math.sign(a.si) === Math.sign(b.si);
}

/**
 * The sheet as a reader sees it, with all that it asked: the same reading holds for as long as the names answer alike. So a
 * formula is read once, and not at each value that a slider runs through.
 */
export class Consultas implements Ambito {
  private readonly dicho: { nombre: string; respuesta: Respuesta; exacta: boolean }[] = [];
  private readonly ligadas: { nombre: string; es: boolean }[] = [];
  /** What is asked now hangs on the numbers themselves. */
  exactas = false;
  private sello: number | undefined;

  constructor(private readonly ambito: Ambito | null) {}

  get(nombre: string): Valor | undefined {
    const respuesta = pregunta(this.ambito, nombre);
    const antes = this.dicho.find((d) => d.nombre === nombre);
    if (antes) antes.exacta ||= this.exactas;
    else this.dicho.push({ nombre, respuesta, exacta: this.exactas });
    if (respuesta instanceof Error) throw respuesta;
    return respuesta;
  }

  isLocal(nombre: string): boolean {
    const es = this.ambito?.isLocal?.(nombre) === true;
    this.ligadas.push({ nombre, es });
    return es;
  }

  hint(nombre: string): string | undefined {
    return this.ambito?.hint?.(nombre);
  }

  /** All was asked: where the sheet knows none of the names, only a new one can change anything. */
  acaba(): void {
    const { ambito } = this;
    const libres = ambito?.esLibre && this.dicho.every(({ nombre }) => ambito.esLibre!(nombre));
    this.sello = libres ? ambito.version?.() : undefined;
  }

  /** Whether a sheet, or the same one later, answers all of it alike. */
  siguen(ambito: Ambito | null): boolean {
    if (this.sello !== undefined && ambito === this.ambito && ambito?.version?.() === this.sello) return true;
    return (
      this.dicho.every((d) => esComo(d.respuesta, pregunta(ambito, d.nombre), d.exacta)) &&
      this.ligadas.every(({ nombre, es }) => (ambito?.isLocal?.(nombre) === true) === es)
    );
  }
}
