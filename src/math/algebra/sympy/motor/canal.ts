import { motivoDe } from '../../../../kits/comun';
import type { Pedido, Respuesta } from '../tipos';

/** The part of a worker that the engine uses. */
export interface Trabajador {
  onmessage: ((ev: MessageEvent<Respuesta>) => void) | null;
  onerror: ((ev: ErrorEvent) => void) | null;
  postMessage(pedido: Pedido): void;
  terminate(): void;
}

/** `parada`: why the request was stopped, when it answered all the same. */
export type Contestacion = { ok: true; res?: unknown; parada?: string } | { ok: false; msg: string; muerto?: true };

type SinId<P> = P extends unknown ? Omit<P, 'id'> : never;
export type Peticion = SinId<Pedido>;

export interface Oyentes {
  progreso(msg: string, pct: number): void;
  /** The worker broke down; its message may be empty. */
  caida(msg: string): void;
}

/** One worker and the requests that wait for its replies. */
export class Canal {
  private sig = 1;
  private readonly esperan = new Map<number, (r: Contestacion) => void>();

  constructor(
    private readonly trabajador: Trabajador,
    private oyentes: Oyentes,
  ) {
    trabajador.onmessage = ({ data }) => {
      // a Python cell can send messages of its own
      if (typeof data !== 'object' || data === null) return;
      if ('evento' in data) this.oyentes.progreso(data.msg, data.pct);
      else this.contesta(data.id, data);
    };
    trabajador.onerror = (ev) => this.oyentes.caida(ev.message ?? '');
  }

  /** From now on somebody else hears of the worker. */
  pasaA(oyentes: Oyentes): void {
    this.oyentes = oyentes;
  }

  get ocupado(): boolean {
    return this.esperan.size > 0;
  }

  pide(peticion: Peticion): Promise<Contestacion> {
    const id = this.sig++;
    return new Promise((contesta) => {
      this.esperan.set(id, contesta);
      try {
        this.trabajador.postMessage({ ...peticion, id });
      } catch (error) {
        this.contesta(id, { ok: false, msg: motivoDe(error) });
      }
    });
  }

  /** Ends the worker; whoever waits gets the reason. */
  cierra(motivo: string): void {
    this.trabajador.onmessage = null;
    this.trabajador.onerror = null;
    this.trabajador.terminate();
    for (const id of [...this.esperan.keys()]) this.contesta(id, { ok: false, msg: motivo });
  }

  private contesta(id: number, r: Contestacion): void {
    const espera = this.esperan.get(id);
    this.esperan.delete(id);
    espera?.(r);
  }
}
