import type { PDFDocumentLoadingTask, PDFDocumentProxy } from 'pdfjs-dist';
import { Datos } from './datos';

type Paquete = typeof import('pdfjs-dist');

/** Longest wait for a file to open. */
export const PLAZO_MS = 60_000;

/** The same for every file: nothing in it runs, and nothing is fetched. */
const OPCIONES = {
  isEvalSupported: false,
  enableXfa: false,
  disableAutoFetch: true,
  disableStream: true,
  stopAtErrors: false,
  maxImageSize: 4096 * 4096,
  useSystemFonts: true,
} as const;

export class TiempoAgotado extends Error {
  override name = 'TiempoAgotado';
}

export interface PdfAbierto {
  pdf: PDFDocumentProxy;
  /** Frees all that the document holds, and its worker. */
  cierra(): Promise<void>;
}

export interface Lector {
  abre(bytes: Uint8Array, opciones?: { maxImageSize?: number }): Promise<PdfAbierto>;
}

async function trae(): Promise<[paquete: Paquete, trabajador: string]> {
  try {
    const [paquete, { default: texto }] = await Promise.all([
      import('pdfjs-dist/legacy/build/pdf.mjs') as Promise<Paquete>,
      import('pdfjs-dist/legacy/build/pdf.worker.min.mjs?guion') as Promise<{ default: string }>,
    ]);
    return [paquete, texto];
  } catch (error) {
    console.error('lector de PDF', error);
    throw new Error('No se pudo cargar el lector de PDF, que viene con el programa. Prueba a recargar la página.');
  }
}

function conPlazo<T>(promesa: Promise<T>): Promise<T> {
  let reloj: ReturnType<typeof setTimeout>;
  const plazo = new Promise<never>((_, rechaza) => {
    reloj = setTimeout(() => rechaza(new TiempoAgotado()), PLAZO_MS);
  });
  return Promise.race([promesa, plazo]).finally(() => clearTimeout(reloj));
}

/** The PDF reader, which comes with the first document. Each document has a worker of its own. */
export async function lector(): Promise<Lector> {
  const [paquete, texto] = await trae();
  if (typeof paquete.getDocument !== 'function') throw new Error('No se pudo iniciar el lector de PDF.');
  return {
    async abre(bytes, opciones = {}) {
      const url = URL.createObjectURL(new Blob([texto], { type: 'text/javascript' }));
      const hilo = new Worker(url);
      const worker = new paquete.PDFWorker({ port: hilo as unknown as null });
      // the reader takes the bytes for itself
      const data = bytes.slice();
      const tarea: PDFDocumentLoadingTask = paquete.getDocument({
        ...OPCIONES,
        ...opciones,
        data,
        worker,
        BinaryDataFactory: Datos,
        useWorkerFetch: false,
      });
      const cierra = async (): Promise<void> => {
        await tarea.destroy().catch(() => undefined);
        worker.destroy();
        hilo.terminate();
        URL.revokeObjectURL(url);
      };
      try {
        return { pdf: await conPlazo(tarea.promise), cierra };
      } catch (error) {
        await cierra();
        throw error;
      }
    },
  };
}
