import type { Comando, Documento } from '../../core/documento/tipos';

/** For so long, in ms, the pieces of one turn may hold the page. */
const TURNO = 40;
/** After so long, in ms, somebody wonders what is going on. */
const LENTO = 500;
/** Between two turns the page shows what came and answers its user. */
const PAUSA = 12;

/**
 * Runs changes to a sheet one after another, as one undo step, with time for the page in between. False when the user took
 * them back meanwhile, or opened another sheet. `espera` runs once, when it takes long.
 */
export async function porTurnos(
  doc: Documento,
  label: string,
  piezas: Iterable<() => void>,
  espera: () => void = () => {},
): Promise<boolean> {
  const { history } = doc;
  const cola = piezas[Symbol.iterator]();
  let suyo: Comando | undefined;
  let otraHoja = false;
  const desde = performance.now();
  let dicho = false;
  const deja = doc.on('load', () => {
    otraHoja = true;
  });
  const turno = (): boolean => {
    const fin = performance.now() + TURNO;
    do {
      const { done, value } = cola.next();
      if (done) return false;
      value();
    } while (performance.now() < fin);
    return true;
  };
  try {
    for (;;) {
      const antes = history.pila.at(-1);
      const sigue = history.batch(label, turno);
      const ultimo = history.pila.at(-1);
      if (ultimo !== antes) {
        // what the user did meanwhile stays a step of its own
        if (suyo && antes === suyo) history.une(label);
        suyo = history.pila.at(-1);
      }
      if (!sigue) return true;
      if (!dicho && performance.now() - desde > LENTO) {
        dicho = true;
        espera();
      }
      await new Promise((listo) => setTimeout(listo, PAUSA));
      if (otraHoja || (suyo && !history.pila.includes(suyo))) return false;
    }
  } finally {
    deja();
  }
}
