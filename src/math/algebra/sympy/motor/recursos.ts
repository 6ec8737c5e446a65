import { desdeDisco } from '../../../../kits/gemelo';
import { alcanzable, pide } from '../../../../torv';
import { indiceLocal } from '../../../sin-red/sin-red';
import type { Entrega } from '../tipos';
import type { Peticion, Trabajador } from './canal';
import { type Gemelos, gemelos } from './gemelos';
import { hayMemoria } from './memoria';

/** What one start of the engine needs. */
export interface Recursos {
  crea(): Trabajador;
  /** The first request of the new worker. */
  inicio: Peticion;
}

/** Only on pages that the server isolates from other sites. */
const creaSenal = (): SharedArrayBuffer | undefined =>
  globalThis.crossOriginIsolated ? new SharedArrayBuffer(1) : undefined;

/** Hands the runtime's files to a worker, each as soon as it is read. On such a page Safari's workers read no blob. */
function reparte({ archivos }: Gemelos, trabajador: Worker): void {
  const entrega = (archivo: string, datos: ArrayBuffer | null): void =>
    trabajador.postMessage({ archivo, datos } satisfies Entrega, datos ? [datos] : []);
  for (const [archivo, llega] of Object.entries(archivos)) {
    llega
      .then((blob) => blob.arrayBuffer())
      .then(
        (datos) => entrega(archivo, datos),
        () => entrega(archivo, null),
      );
  }
}

/**
 * Gathers the worker's text, the operations and the runtime's files. Null when the program has no worker or no runtime
 * to start. `despacio`: the engine doesn't begin with a stored memory.
 */
export async function reune(indexURL = indiceLocal(), deDonde?: string, despacio = false): Promise<Recursos | null> {
  const [piezas, catalogo, ficheros, memoria] = await Promise.all([
    alcanzable('PiezasMotor') ? pide('PiezasMotor').then((trae) => trae()) : null,
    pide('SIN_RED_CATALOGO').catch(() => null),
    indexURL && desdeDisco() ? gemelos(indexURL) : null,
    !despacio && hayMemoria(indexURL),
  ]);
  if (!piezas || !indexURL) return null;
  const paquetes = deDonde ?? catalogo?.paquetes;
  const senal = creaSenal();
  return {
    crea() {
      const texto = new Blob([...(ficheros?.codigo ?? []), piezas.TRABAJADOR], { type: 'text/javascript' });
      const url = URL.createObjectURL(texto);
      try {
        const trabajador = new Worker(url);
        if (ficheros) reparte(ficheros, trabajador);
        return trabajador as Trabajador;
      } finally {
        // The worker reads its address after this turn.
        setTimeout(() => URL.revokeObjectURL(url), 10_000);
      }
    },
    inicio: {
      accion: 'init',
      py: piezas.CATALOGO_PY,
      indexURL,
      ...(paquetes && { paquetes }),
      ...(ficheros && { archivos: Object.keys(ficheros.archivos) }),
      ...(memoria && { memoria }),
      ...(senal && { senal }),
    },
  };
}
