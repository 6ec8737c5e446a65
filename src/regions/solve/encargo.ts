import type { ResultadoOperacion } from '../../core/ajenos';
import { motivoDe } from '../../kits/comun';

type Fallo = Extract<ResultadoOperacion, { ok: false }>;

const fallo = (error: unknown): Fallo => ({
  ok: false,
  error: motivoDe(error),
  pasos: [],
});

/** Work whose answer comes later. Only the newest counts: what arrives for an older question is dropped. */
export class Encargo<R> {
  private turno = 0;
  private pedida: string | null = null;
  private hecha: { clave: string; respuesta: R | Fallo } | null = null;

  /** The answer to a question, once it has come. */
  de(clave: string): R | Fallo | null {
    return this.hecha?.clave === clave ? this.hecha.respuesta : null;
  }

  /** Begins the work for a question that was not asked yet. */
  pide(clave: string, trabajo: (sigue: () => boolean) => Promise<R>, alLlegar: () => void): void {
    if (clave === this.pedida) return;
    this.pedida = clave;
    const turno = ++this.turno;
    const sigue = (): boolean => turno === this.turno;
    void trabajo(sigue)
      .catch((error: unknown) => fallo(error))
      .then((respuesta) => {
        if (!sigue()) return;
        this.hecha = { clave, respuesta };
        alLlegar();
      });
  }

  /** The next question is asked whatever it is. */
  olvida(): void {
    this.turno++;
    this.pedida = null;
    this.hecha = null;
  }
}

let libre = Promise.resolve();
let esperan = 0;

/**
 * Short work of many regions, one after another with a pause for the page between them: a sheet that opens with fifty
 * of them answers all the while.
 */
export async function porTurno<T>(trabajo: () => Promise<T>): Promise<T> {
  const antes = libre;
  let suelta = (): void => {};
  libre = new Promise((listo) => {
    suelta = listo;
  });
  if (esperan++ > 0) await antes;
  try {
    return await trabajo();
  } finally {
    setTimeout(() => {
      esperan--;
      suelta();
    });
  }
}
