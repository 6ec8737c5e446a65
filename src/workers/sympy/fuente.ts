import type { PyodideAPI, PyodideConfig } from 'pyodide';
import { deBase64 } from '../../math/algebra/sympy/base64';
import type { Entrega, Procedencia } from '../../math/algebra/sympy/tipos';

/** What starts the Python runtime, wherever its files are. */
export interface Fuente {
  inicia(opciones: PyodideConfig): Promise<PyodideAPI>;
  /** The packed libraries: SymPy and its companions, the largest of the files. */
  bibliotecas(alLlegar: Llegada): Promise<ArrayBuffer>;
  /** The memory of an interpreter that has SymPy imported; missing where it would have to come from afar. */
  memoria?(): Promise<ArrayBuffer>;
}

/** The part that has arrived, up to 1. */
type Llegada = (parte: number) => void;

declare const loadPyodide: Fuente['inicia'];

const TIPOS: Record<string, string> = { wasm: 'application/wasm', json: 'application/json' };

/** Keeps the files that the page hands over until the runtime asks for them. */
export function creaBuzon() {
  const llegados = new Map<string, Entrega['datos']>();
  const esperan = new Map<string, (datos: Entrega['datos']) => void>();
  return {
    deja({ archivo, datos }: Entrega): void {
      llegados.set(archivo, datos);
      esperan.get(archivo)?.(datos);
    },
    toma: (archivo: string): Promise<Entrega['datos']> =>
      new Promise((listo) => {
        if (llegados.has(archivo)) listo(llegados.get(archivo)!);
        else esperan.set(archivo, listo);
      }),
  };
}

type Buzon = ReturnType<typeof creaBuzon>;

/** Answers the runtime's requests for its own files from what the page hands over. */
function sirve(archivos: readonly string[], carpeta: string, buzon: Buzon): void {
  const deLaRed = globalThis.fetch;
  globalThis.fetch = async (pedido, opciones) => {
    const url = pedido instanceof Request ? pedido.url : String(pedido);
    const nombre = url.slice(url.lastIndexOf('/') + 1);
    if (url !== carpeta + nombre || !archivos.includes(nombre)) return deLaRed(pedido, opciones);
    const datos = await buzon.toma(nombre);
    if (!datos) throw new TypeError(`Failed to fetch ${nombre}`);
    const tipo = TIPOS[nombre.slice(nombre.lastIndexOf('.') + 1)] ?? 'application/octet-stream';
    return new Response(deBase64(new TextDecoder().decode(datos)), { headers: { 'content-type': tipo } });
  };
}

/** Tells a download each time that so much more of it has arrived. */
const TRAMO = 0.05;

async function lee(url: string, alLlegar: Llegada): Promise<ArrayBuffer> {
  const respuesta = await fetch(url);
  if (!respuesta.ok) throw new Error(`Failed to fetch ${url} (${respuesta.status})`);
  const total = Number(respuesta.headers.get('content-length'));
  if (!respuesta.body || !total) return respuesta.arrayBuffer();
  const trozos: BlobPart[] = [];
  let bytes = 0;
  let dicho = 0;
  for (const lector = respuesta.body.getReader(); ; ) {
    const { done, value } = await lector.read();
    if (done) {
      alLlegar(1);
      return new Blob(trozos).arrayBuffer();
    }
    trozos.push(value as BlobPart);
    bytes += value.length;
    if (bytes / total < dicho + TRAMO) continue;
    dicho = bytes / total;
    if (dicho < 1) alLlegar(dicho);
  }
}

async function infla(url: string): Promise<ArrayBuffer> {
  const { ok, body, status } = await fetch(url);
  if (!ok || !body) throw new Error(`Failed to fetch ${url} (${status})`);
  return new Response(body.pipeThrough(new DecompressionStream('gzip'))).arrayBuffer();
}

/**
 * Starts the runtime, and fails with the first of its files that does not arrive: it would only log that, and wait for ever
 * or end in words of its own.
 */
async function iniciaEntero(opciones: PyodideConfig): Promise<PyodideAPI> {
  const trae = globalThis.fetch;
  const falta = new Promise<never>((_, falla) => {
    globalThis.fetch = async (...pedido) => {
      try {
        const respuesta = await trae(...pedido);
        if (!respuesta.ok) throw new Error(`Failed to fetch ${respuesta.url} (${respuesta.status})`);
        return respuesta;
      } catch (error) {
        falla(error);
        throw error;
      }
    };
  });
  try {
    return await Promise.race([falta, loadPyodide(opciones)]);
  } finally {
    globalThis.fetch = trae;
  }
}

/** The runtime of a folder. On a page opened from disk its code already stands in front of this script. */
export function fuenteDe({ indexURL, archivos, memoria }: Procedencia, buzon: Buzon): Fuente {
  if (archivos) sirve(archivos, indexURL, buzon);
  return {
    async inicia(opciones) {
      if (!archivos) importScripts(`${indexURL}pyodide.js`);
      return iniciaEntero({ ...opciones, indexURL });
    },
    bibliotecas: (alLlegar) => lee(`${indexURL}libs.zip`, alLlegar),
    ...(memoria && { memoria: () => infla(`${indexURL}memoria.bin`) }),
  };
}
