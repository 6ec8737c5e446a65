// Loads the program's modules as classic scripts, which also run on a page opened from disk. The build puts
// the pieces that every start needs behind this text, in one file, and those that follow it in another.
import 'systemjs/dist/system.min.js';

type Pieza = (System: { register(...registro: unknown[]): void }) => void;

interface Cargador {
  /** The packed pieces, by file name. */
  piezas: Record<string, Pieza>;
  /** The file that brings more of them, and their names. */
  luego: readonly [archivo: string, piezas: readonly string[]];
  import(url: string): Promise<unknown>;
  instantiate(url: string, ...resto: unknown[]): unknown;
  createScript(url: string): HTMLScriptElement;
  onload(error: unknown, id: string): void;
  delete(id: string): unknown;
}

declare const System: Cargador;

const base = System.constructor.prototype as Cargador;
const { createScript, instantiate } = base;

function registro(pieza: Pieza): unknown[] | undefined {
  let suyo: unknown[] | undefined;
  pieza({
    register: (...partes) => {
      suyo = partes;
    },
  });
  return suyo;
}

base.instantiate = function (url, ...resto) {
  const nombre = url.slice(url.lastIndexOf('/') + 1);
  const pieza = this.piezas[nombre];
  if (pieza) return registro(pieza);
  const [archivo, suyas] = this.luego;
  if (!suyas.includes(nombre)) return instantiate.call(this, url, ...resto);
  return this.import(archivo).then(() => registro(this.piezas[nombre]!));
};

// All pieces lie beside the page. From disk Firefox takes them for another origin's, and refuses what asks for leave.
base.createScript = function (url) {
  const guion = createScript.call(this, url);
  guion.removeAttribute('crossorigin');
  return guion;
};

// A module that failed would fail for ever; forgotten, it can be asked for again.
base.onload = (error, id) => {
  if (error) setTimeout(() => System.delete(id));
};
