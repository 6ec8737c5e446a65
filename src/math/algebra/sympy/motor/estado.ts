import type { EstadoMotor } from '../tipos';

export type Oyente = (estado: EstadoMotor, msg: string, pct: number) => void;

/** The engine's state, the last thing it announced and those who follow it. */
export class Anuncios {
  estado: EstadoMotor = 'apagado';
  ultimo = { msg: '', pct: 0 };
  private readonly oyentes = new Set<Oyente>();

  /** The answer takes the listener away. */
  escucha(fn: Oyente): () => void {
    this.oyentes.add(fn);
    return () => void this.oyentes.delete(fn);
  }

  anuncia(msg: string, pct: number, estado = this.estado): void {
    this.estado = estado;
    this.ultimo = { msg, pct };
    for (const fn of this.oyentes) {
      try {
        fn(estado, msg, pct);
      } catch (error) {
        console.error('motor simbólico', error);
      }
    }
  }
}
