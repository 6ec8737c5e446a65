// Loads the program's modules as classic scripts, which also run on a page opened from disk. The build puts
// the pieces that every start needs behind this text, in one file.
import 'systemjs/dist/system.min.js';

type Pieza = (System: { register(...registro: unknown[]): void }) => void;

interface Cargador {
  /** The packed pieces, by file name. */
  piezas: Record<string, Pieza>;
  instantiate(url: string, ...resto: unknown[]): unknown;
  onload(error: unknown, id: string): void;
  delete(id: string): unknown;
}

declare const System: Cargador;

const base = System.constructor.prototype as Cargador;
const { instantiate } = base;

base.instantiate = function (url, ...resto) {
  const pieza = this.piezas[url.slice(url.lastIndexOf('/') + 1)];
  if (!pieza) return instantiate.call(this, url, ...resto);
  let registro: unknown[] | undefined;
  pieza({
    register: (...partes) => {
      registro = partes;
    },
  });
  return registro;
};

// A module that failed would fail for ever; forgotten, it can be asked for again.
base.onload = (error, id) => {
  if (error) setTimeout(() => System.delete(id));
};
